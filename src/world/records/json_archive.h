#pragma once

#include "world/records/record.h"

#include <map>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <variant>

/// A record's Fields as text that a person can read and change. Each stands under its name in the code; the second of a
/// name is "name 2". What is missing keeps the value of a new record.
class JsonFields
{
public:
    using Json = nlohmann::ordered_json;
    using Value = std::variant<bool, std::int64_t, double, std::string>;

    explicit JsonFields(Json& record) : _open{{&record}} {}
    /// The text is always of the present version.
    static constexpr bool Has(int) { return true; }
    [[noreturn]] void Refuse(const std::string& reason) const;

protected:
    void Put(Value value);
    /// Leaves the value as it is when there is none.
    void Get(Value& value);
    void PutList(std::size_t count, const std::function<void()>& each);
    void GetList(const std::function<void()>& each);

    std::string _name; // of the field that comes next

private:
    struct Open
    {
        Json* record;
        std::map<std::string, int> seen = {};
    };

    Json* Next(bool adds);

    std::vector<Open> _open; // the innermost entry of a list last
};

/// A field that has been named. Takes what ByteWriter and ByteReader take.
template <bool kReads>
class JsonField : public JsonFields
{
public:
    using JsonFields::JsonFields;

    template <class T>
    void Byte(T& value)
    {
        Whole<std::uint8_t>(value);
    }
    template <class T>
    void SignedByte(T& value)
    {
        Whole<std::int8_t>(value);
    }
    template <class T>
    void Int16(T& value)
    {
        Whole<std::int16_t>(value);
    }
    template <class T>
    void Int32(T& value)
    {
        Whole<std::int32_t>(value);
    }
    template <class T>
    void Int64(T& value)
    {
        Whole<std::int64_t>(value);
    }
    void Bool(bool& value) { As<bool>(value); }
    void Real(float& value)
    {
        double shown = std::stod(fmt::format("{}", value)); // 0.1, and not 0.10000000149
        As<double>(shown);
        if constexpr (kReads)
            value = static_cast<float>(shown);
    }
    void Real64(double& value) { As<double>(value); }
    void Text(std::string& value) { As<std::string>(value); }

    template <class List, class Each>
    void ByteList(List& list, const Each& each)
    {
        if constexpr (kReads)
            GetList([&] {
                typename List::value_type entry{};
                each(entry);
                list.push_back(std::move(entry));
            });
        else
            PutList(std::size(list), [&, entry = std::begin(list)]() mutable { each(*entry++); });
    }
    template <class List, class Each>
    void Int16List(List& list, const Each& each)
    {
        ByteList(list, each);
    }
    template <class List, class Each>
    void Int32List(List& list, const Each& each)
    {
        ByteList(list, each);
    }

private:
    template <class Stored, class T>
    void As(T& value)
    {
        Value stored = static_cast<Stored>(value);
        if constexpr (kReads)
        {
            Get(stored);
            value = static_cast<T>(std::get<Stored>(stored));
        }
        else
            Put(std::move(stored));
    }
    /// A number has the room that it has in a save.
    template <class Word, class T>
    void Whole(T& value)
    {
        auto number = static_cast<std::int64_t>(static_cast<Word>(value));
        As<std::int64_t>(number);
        if constexpr (kReads)
        {
            if (!std::in_range<Word>(number))
                Refuse(fmt::format("{} is out of range", number));
            value = static_cast<T>(number);
        }
    }
};

/// Stands beside ByteWriter and ByteReader. Only a field with a name can be read or written, so that none is forgotten.
template <bool kReads>
class JsonArchive : private JsonField<kReads>
{
public:
    static constexpr bool kReading = kReads;
    using JsonField<kReads>::JsonField, JsonFields::Has, JsonFields::Refuse;

    JsonField<kReads>& Name(const char* name)
    {
        this->_name = name;
        return *this;
    }
};

/// RECORD_FIELDS for all that belongs to the user's record, which can be read as text too.
#define USER_FIELDS(Record)                                                                                            \
    RECORD_FIELDS(Record);                                                                                             \
    template void Record::Fields(JsonArchive<false>&);                                                                 \
    template void Record::Fields(JsonArchive<true>&)
