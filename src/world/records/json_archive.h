#pragma once

#include "world/records/record.h"

#include <map>
#include <nlohmann/json_fwd.hpp>
#include <source_location>
#include <span>
#include <variant>

/// A record's Fields as text that a person can read and change. Each stands under its name in the code; the second of a
/// name is "name 2". What is missing keeps the value of a new record.
class JsonFields
{
public:
    using Json = nlohmann::ordered_json;
    using Place = std::source_location;
    using Value = std::variant<bool, std::int64_t, double, std::string>;

    /// `version` says how old the layout of the text is.
    explicit JsonFields(Json& record, int version = kSaveVersion) : _open{{&record}}, _version(version) {}
    bool Has(int sinceVersion) const { return _version >= sinceVersion; }
    [[noreturn]] void Refuse(const std::string& reason, Place field = Place::current()) const;

    /// A call that reads or writes a field, and what it calls it. The build finds them in the sources.
    struct FieldName
    {
        std::string_view file;
        unsigned line, column;
        std::string_view name;
    };
    static std::span<const FieldName> Names();

protected:
    void Put(Value value, Place field);
    /// Leaves the value as it is when there is none.
    void Get(Value& value, Place field);
    void PutList(std::size_t count, const std::function<void()>& each, Place field);
    void GetList(const std::function<void()>& each, Place field);

private:
    struct Open
    {
        Json* record;
        std::map<std::string, int> seen = {};
    };

    Json* Next(Place field, bool adds);

    std::vector<Open> _open; // the innermost entry of a list last
    int _version;
};

/// Stands beside ByteWriter and ByteReader, and takes what they take.
template <bool kReads>
class JsonArchive : public JsonFields
{
public:
    static constexpr bool kReading = kReads;
    using JsonFields::JsonFields;

    template <class T>
    void Byte(T& value, Place field = Place::current())
    {
        Whole<std::uint8_t>(value, field);
    }
    template <class T>
    void SignedByte(T& value, Place field = Place::current())
    {
        Whole<std::int8_t>(value, field);
    }
    template <class T>
    void Int16(T& value, Place field = Place::current())
    {
        Whole<std::int16_t>(value, field);
    }
    template <class T>
    void Int32(T& value, Place field = Place::current())
    {
        Whole<std::int32_t>(value, field);
    }
    template <class T>
    void Int64(T& value, Place field = Place::current())
    {
        Whole<std::int64_t>(value, field);
    }
    void Bool(bool& value, Place field = Place::current()) { As<bool>(value, field); }
    void Real(float& value, Place field = Place::current())
    {
        double shown = std::stod(fmt::format("{}", value)); // 0.1, and not 0.10000000149
        As<double>(shown, field);
        if constexpr (kReads)
            value = static_cast<float>(shown);
    }
    void Real64(double& value, Place field = Place::current()) { As<double>(value, field); }
    void Text(std::string& value, Place field = Place::current()) { As<std::string>(value, field); }

    template <class List, class Each>
    void ByteList(List& list, const Each& each, Place field = Place::current())
    {
        if constexpr (kReads)
            GetList(
                [&] {
                    typename List::value_type entry{};
                    each(entry);
                    list.push_back(std::move(entry));
                },
                field);
        else
            PutList(
                std::size(list), [&, entry = std::begin(list)]() mutable { each(*entry++); }, field);
    }
    template <class List, class Each>
    void Int16List(List& list, const Each& each, Place field = Place::current())
    {
        ByteList(list, each, field);
    }
    template <class List, class Each>
    void Int32List(List& list, const Each& each, Place field = Place::current())
    {
        ByteList(list, each, field);
    }

private:
    template <class Stored, class T>
    void As(T& value, Place field)
    {
        Value stored = static_cast<Stored>(value);
        if constexpr (kReads)
        {
            Get(stored, field);
            value = static_cast<T>(std::get<Stored>(stored));
        }
        else
            Put(std::move(stored), field);
    }
    /// A number has the room that it has in a save.
    template <class Word, class T>
    void Whole(T& value, Place field)
    {
        auto number = static_cast<std::int64_t>(static_cast<Word>(value));
        As<std::int64_t>(number, field);
        if constexpr (kReads)
        {
            if (!std::in_range<Word>(number))
                Refuse(fmt::format("{} is out of range", number), field);
            value = static_cast<T>(number);
        }
    }
};

/// RECORD_FIELDS for all that belongs to the user's record, which can be read as text too.
#define USER_FIELDS(Record)                                                                                            \
    RECORD_FIELDS(Record);                                                                                             \
    template void Record::Fields(JsonArchive<false>&);                                                                 \
    template void Record::Fields(JsonArchive<true>&)
