#pragma once

#include "engine/core/date.h"
#include "engine/core/ordered_map.h"

#include <array>
#include <functional>
#include <limits>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Records kept as JSON text. A record names its type and its fields once, for writer and reader alike:
///
///     struct ScoutReport
///     {
///         static constexpr const char* kJsonType = "ScoutReport";
///         template <class Archive> void JsonFields(Archive& io)
///         {
///             io("playerID", playerID);
///             io("fullReport", fullReport);
///         }
///     };
///
///     std::string text = ToJson(reports);         // a record, or a list or map of them
///     FromJson(text, reports);
///
/// Fields are numbers, enumerations, texts, dates, records, and lists, arrays, maps and pointers of all these. A map's
/// keys are numbers or texts.
///
/// The text stands on one line. Members that are zero or none are left out, and a missing member reads back as the
/// start value of the record; so a zero is written where the start value is something else. With
/// `static constexpr bool kMissingIsZero = true` every zero is left out, and a missing member reads back as zero.
namespace engine
{
template <class Value>
std::string ToJson(const Value& value);

/// Fills a fresh record from its text. Members may come in any order and unknown ones are skipped; malformed text, and
/// a value of another kind than its field, throw.
template <class Value>
void FromJson(std::string_view text, Value& value);

namespace json
{
template <class T>
concept Record = requires
{
    T::kJsonType;
};
template <class T>
concept Pointer = requires(const T& value)
{
    *value;
    static_cast<bool>(value);
};
template <class T, template <class...> class Template>
inline constexpr bool kIs = false;
template <template <class...> class Template, class... Args>
inline constexpr bool kIs<Template<Args...>, Template> = true;
template <class T>
inline constexpr bool kIsArray = false;
template <class T, std::size_t Count>
inline constexpr bool kIsArray<std::array<T, Count>> = true;
template <class T>
concept List = kIs<T, std::vector> || kIsArray<T>;
template <class T>
concept Map = kIs<T, OrderedMap>;

template <class T>
constexpr bool MissingIsZero()
{
    if constexpr (requires { T::kMissingIsZero; })
        return T::kMissingIsZero;
    else
        return false;
}

template <class T>
bool IsZero(const T& value)
{
    if constexpr (Pointer<T>)
        return !value;
    else if constexpr (Record<T> || List<T> || Map<T>)
        return false; // written even when empty
    else
        return value == T();
}

template <class T>
std::string TypeName()
{
    if constexpr (Record<T>)
        return T::kJsonType;
    else if constexpr (Pointer<T>)
        return TypeName<std::remove_cvref_t<decltype(*std::declval<T>())>>();
    else if constexpr (List<T>)
        return "List<" + TypeName<typename T::value_type>() + ">";
    else if constexpr (Map<T>)
        return "Map<" + TypeName<typename T::Entry::second_type>() + ">";
    else if constexpr (std::is_same_v<T, std::string>)
        return "Text";
    else if constexpr (std::is_same_v<T, Date>)
        return "Date";
    else
        return std::is_floating_point_v<T> ? "Real" : "Number";
}

class Writer
{
public:
    static constexpr bool kReading = false;

    template <class T>
    void operator()(const char* name, const T& member)
    {
        if (_starts)
        {
            if (!IsZero(member))
                _starts->push_back(name);
        }
        else if (!IsLeftOut(name, IsZero(member)) && !IsBeingWritten(member))
        {
            Name(name);
            Write(member);
        }
    }

    template <class T>
    void Write(const T& value)
    {
        if constexpr (Record<T>)
            WriteRecord(value);
        else if constexpr (Pointer<T>)
            value ? Write(*value) : Null();
        else if constexpr (Map<T>)
        {
            Open(TypeName<T>());
            for (const auto& [key, entry] : value)
            {
                Name(KeyText(key));
                Write(entry);
            }
            Close('}');
        }
        else if constexpr (List<T>)
        {
            Open(TypeName<T>());
            OpenValues();
            for (const auto& element : value)
                if (!IsBeingWritten(element))
                    Write(element);
            Close(']');
            Close('}');
        }
        else if constexpr (std::is_enum_v<T>)
            Write(static_cast<std::underlying_type_t<T>>(value));
        else if constexpr (std::is_same_v<T, bool>)
            Bool(value);
        else if constexpr (std::is_unsigned_v<T>)
            Whole(std::uint64_t{value});
        else if constexpr (std::is_integral_v<T>)
            Whole(std::int64_t{value});
        else
            Plain(value);
    }

    std::string Take() { return std::move(_text); }

private:
    /// The members whose start value isn't zero.
    using Starts = std::vector<std::string_view>;

    template <class T>
    static const Starts& StartsOf()
    {
        static const Starts starts = [] {
            Starts found;
            if constexpr (!MissingIsZero<T>())
            {
                Writer finder;
                finder._starts = &found;
                T().JsonFields(finder);
            }
            return found;
        }();
        return starts;
    }

    template <class T>
    void WriteRecord(const T& record)
    {
        const Starts* outer = std::exchange(_writtenZeros, &StartsOf<T>());
        _beingWritten.push_back(&record);
        Open(T::kJsonType);
        const_cast<T&>(record).JsonFields(*this); // writing only reads the fields
        Close('}');
        _beingWritten.pop_back();
        _writtenZeros = outer;
    }

    template <class T>
    bool IsBeingWritten(const T& member) const
    {
        if constexpr (Pointer<T>)
            return member && Contains(&*member);
        else
            return false;
    }

    template <class Key>
    static std::string KeyText(const Key& key)
    {
        if constexpr (std::is_integral_v<Key>)
            return std::to_string(key);
        else
            return key;
    }

    bool IsLeftOut(std::string_view name, bool isZero) const;
    bool Contains(const void* record) const;
    void Open(std::string_view type);
    void OpenValues();
    void Close(char bracket);
    void Name(std::string_view name);
    void Separate();
    void Null();
    void Bool(bool value);
    void Whole(std::int64_t value);
    void Whole(std::uint64_t value);
    void Plain(float value);
    void Plain(double value);
    void Plain(const std::string& value);
    void Plain(Date value);

    std::string _text;
    std::vector<const void*> _beingWritten;
    const Starts* _writtenZeros = nullptr;
    Starts* _starts = nullptr;
};

class Reader
{
public:
    using Node = nlohmann::ordered_json;
    static constexpr bool kReading = true;

    Reader(const Node& record, const char* type, bool missingIsZero);

    template <class T>
    void operator()(const char* name, T& member)
    {
        _member = name;
        if (const Node* node = Find(name))
            Read(*node, member);
        else if (_missingIsZero)
            member = T();
    }

    template <class T>
    void Read(const Node& node, T& value) const
    {
        if (IsNull(node))
            value = T();
        else if constexpr (Record<T>)
        {
            Reader reader(node, T::kJsonType, MissingIsZero<T>());
            value.JsonFields(reader);
        }
        else if constexpr (Pointer<T>)
            Read(node, MakeIn(value));
        else if constexpr (Map<T>)
        {
            value.Clear();
            ForEachEntry(node, [&](const std::string& key, const Node& entry) {
                Read(entry, value[ReadKey<typename T::Entry::first_type>(key)]);
            });
        }
        else if constexpr (kIsArray<T>)
        {
            value = T();
            std::size_t at = 0;
            ForEachElement(node, [&](const Node& element) {
                if (at < value.size())
                    Read(element, value[at++]);
            });
        }
        else if constexpr (List<T>)
        {
            value.clear();
            ForEachElement(node, [&](const Node& element) {
                typename T::value_type fresh{};
                Read(element, fresh);
                value.push_back(std::move(fresh));
            });
        }
        else if constexpr (std::is_enum_v<T>)
        {
            std::underlying_type_t<T> number{};
            Read(node, number);
            value = static_cast<T>(number);
        }
        else if constexpr (std::is_same_v<T, bool>)
            value = Bool(node);
        else if constexpr (std::is_unsigned_v<T>)
            value = static_cast<T>(Unsigned(node, std::numeric_limits<T>::max()));
        else if constexpr (std::is_integral_v<T>)
            value = static_cast<T>(Signed(node, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
        else if constexpr (std::is_floating_point_v<T>)
            value = static_cast<T>(Real(node));
        else
            Plain(node, value);
    }

private:
    template <class T>
    static auto& MakeIn(std::optional<T>& value)
    {
        return value.emplace();
    }
    template <class T>
    static auto& MakeIn(std::unique_ptr<T>& value)
    {
        return *(value = std::make_unique<T>());
    }
    template <class T>
    static auto& MakeIn(std::shared_ptr<T>& value)
    {
        return *(value = std::make_shared<T>());
    }

    template <class Key>
    Key ReadKey(const std::string& text) const
    {
        if constexpr (std::is_integral_v<Key>)
            return static_cast<Key>(KeyNumber(text));
        else
            return text;
    }

    [[noreturn]] void Refuse(const char* expected) const;
    const Node* Find(const char* name) const;
    void ForEachEntry(const Node& node, const std::function<void(const std::string&, const Node&)>& read) const;
    void ForEachElement(const Node& node, const std::function<void(const Node&)>& read) const;
    std::int64_t KeyNumber(const std::string& text) const;
    static bool IsNull(const Node& node);
    bool Bool(const Node& node) const;
    std::int64_t Signed(const Node& node, std::int64_t lowest, std::int64_t highest) const;
    std::uint64_t Unsigned(const Node& node, std::uint64_t highest) const;
    double Real(const Node& node) const;
    void Plain(const Node& node, std::string& value) const;
    void Plain(const Node& node, Date& value) const;

    const Node& _record;
    const char* _type;
    const char* _member = nullptr;
    bool _missingIsZero;
};

void Parse(std::string_view text, const std::function<void(const Reader::Node&)>& read);
}

template <class Value>
std::string ToJson(const Value& value)
{
    json::Writer writer;
    writer.Write(value);
    return writer.Take();
}

template <class Value>
void FromJson(std::string_view text, Value& value)
{
    json::Parse(text, [&](const json::Reader::Node& root) { json::Reader(root, "the text", false).Read(root, value); });
}
}
