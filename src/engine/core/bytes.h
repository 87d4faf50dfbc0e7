#pragma once

#include "engine/core/date.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>
#include <limits>
#include <source_location>
#include <span>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

namespace engine
{
using Bytes = std::vector<std::uint8_t>;

/// Writes record fields: little-endian, no padding. A record names its fields once, for writer and reader alike:
///
///     template <class Archive>
///     void MatchBan::Fields(Archive& io)
///     {
///         io.Int32(_playerID);
///         io.Byte(_compID);
///         io.Int16(_duration);
///     }
class ByteWriter
{
public:
    static constexpr bool kReading = false;
    /// For fields that came later: `if (io.Has(4)) io.Real(mediaRating);`. What is written is always the newest.
    static constexpr bool Has(int) { return true; }

    template <class T>
    void Byte(const T& value)
    {
        Put(static_cast<std::uint8_t>(value));
    }
    template <class T>
    void SignedByte(const T& value)
    {
        Put(static_cast<std::uint8_t>(value));
    }
    template <class T>
    void Int16(const T& value)
    {
        Put(static_cast<std::uint16_t>(value));
    }
    template <class T>
    void UInt16(const T& value)
    {
        Put(static_cast<std::uint16_t>(value));
    }
    template <class T>
    void Int32(const T& value)
    {
        Put(static_cast<std::uint32_t>(value));
    }
    template <class T>
    void Int64(const T& value)
    {
        Put(static_cast<std::uint64_t>(value));
    }
    void Bool(bool value) { Put(std::uint8_t{value}); }
    /// Up to eight in one byte, the first in its lowest bit.
    template <class... Flag>
    void Flags(const Flag&... flags)
    {
        int bits = 0, next = 0;
        ((bits |= int{flags} << next++), ...);
        Byte(bits);
    }
    void Real(float value) { Put(std::bit_cast<std::uint32_t>(value)); }
    void Real64(double value) { Put(std::bit_cast<std::uint64_t>(value)); }
    void Day(Date value) { Int32(value.DayNumber()); }
    /// A 16-bit count of UTF-8 bytes, then the bytes. A longer text is cut at the last whole character that fits.
    void Text(const std::string& value);

    /// A count, then each entry as `each` writes it. A list that outgrew its count keeps its newest entries: better a
    /// forgotten old one than a game that can't be saved any more.
    template <class List, class Each>
    void ByteList(List& list, const Each& each)
    {
        PutList(list, each, 0xff, [this](std::size_t n) { Byte(n); });
    }
    template <class List, class Each>
    void Int16List(List& list, const Each& each)
    {
        PutList(list, each, 0x7fff, [this](std::size_t n) { Int16(n); });
    }
    template <class List, class Each>
    void Int32List(List& list, const Each& each)
    {
        PutList(list, each, 0x7fffffff, [this](std::size_t n) { Int32(n); });
    }

    const Bytes& Data() const { return _data; }
    Bytes Take() { return std::move(_data); }
    void Clear() { _data.clear(); }

private:
    template <class Word>
    void Put(Word word)
    {
        static_assert(std::endian::native == std::endian::little, "swap the bytes here");
        const std::size_t at = _data.size();
        _data.resize(at + sizeof word);
        std::memcpy(_data.data() + at, &word, sizeof word);
    }
    template <class List, class Each, class Count>
    void PutList(List& list, const Each& each, std::size_t most, const Count& count)
    {
        const std::size_t kept = std::min(std::size(list), most);
        count(kept);
        for (auto entry = std::end(list) - static_cast<std::ptrdiff_t>(kept); entry != std::end(list); ++entry)
            each(*entry);
    }

    Bytes _data;
};

/// Reads what ByteWriter wrote, from memory that may hold anything: it never reads past the end, and says which file
/// is damaged, where, and which field was being read.
class ByteReader
{
public:
    static constexpr bool kReading = true;
    using Place = std::source_location;
    static constexpr int kNewest = std::numeric_limits<int>::max();

    /// `version` says how old the data's layout is.
    ByteReader(std::string name, std::span<const std::uint8_t> data, std::size_t from = 0, int version = kNewest)
        : _name(std::move(name)), _data(data), _at(from), _version(version)
    {
    }
    bool Has(int sinceVersion) const { return _version >= sinceVersion; }

    template <class T>
    void Byte(T& value, Place field = Place::current())
    {
        Get<std::uint8_t>(value, field);
    }
    template <class T>
    void SignedByte(T& value, Place field = Place::current())
    {
        Get<std::int8_t>(value, field);
    }
    template <class T>
    void Int16(T& value, Place field = Place::current())
    {
        Get<std::int16_t>(value, field);
    }
    template <class T>
    void UInt16(T& value, Place field = Place::current())
    {
        Get<std::uint16_t>(value, field);
    }
    template <class T>
    void Int32(T& value, Place field = Place::current())
    {
        Get<std::int32_t>(value, field);
    }
    template <class T>
    void Int64(T& value, Place field = Place::current())
    {
        Get<std::int64_t>(value, field);
    }
    void Bool(bool& value, Place field = Place::current()) { value = Take<std::uint8_t>(field) != 0; }
    template <class... Flag>
    void Flags(Flag&... flags)
    {
        int bits = Take<std::uint8_t>(Place::current());
        ((flags = bits & 1, bits >>= 1), ...);
    }
    void Real(float& value, Place field = Place::current())
    {
        value = std::bit_cast<float>(Take<std::uint32_t>(field));
    }
    void Real64(double& value, Place field = Place::current())
    {
        value = std::bit_cast<double>(Take<std::uint64_t>(field));
    }
    void Day(Date& value, Place field = Place::current());
    void Text(std::string& value, Place field = Place::current());

    /// Appends the stored entries. `each` fills a fresh one.
    template <class List, class Each>
    void ByteList(List& list, const Each& each, Place field = Place::current())
    {
        GetList(list, each, Take<std::uint8_t>(field), field);
    }
    template <class List, class Each>
    void Int16List(List& list, const Each& each, Place field = Place::current())
    {
        GetList(list, each, Take<std::int16_t>(field), field);
    }
    template <class List, class Each>
    void Int32List(List& list, const Each& each, Place field = Place::current())
    {
        GetList(list, each, Take<std::int32_t>(field), field);
    }

    std::size_t At() const { return _at; }
    bool AtEnd() const { return _at >= _data.size(); }
    /// Refuses the file with a sentence that names it and this place in it.
    [[noreturn]] void Refuse(const std::string& reason, Place field = Place::current()) const;

private:
    template <class Word>
    Word Take(Place field)
    {
        if (_data.size() < _at || _data.size() - _at < sizeof(Word))
            Refuse("it ends too early", field);
        Word word;
        std::memcpy(&word, _data.data() + _at, sizeof word);
        _at += sizeof word;
        return word;
    }
    template <class Word, class T>
    void Get(T& value, Place field)
    {
        value = static_cast<T>(Take<Word>(field));
    }
    template <class List, class Each>
    void GetList(List& list, const Each& each, int count, Place field)
    {
        if (count > 0 && static_cast<std::size_t>(count) > _data.size() - _at)
            Refuse("it names more entries than it holds", field);
        for (int i = 0; i < count; ++i)
        {
            typename List::value_type entry{};
            each(entry);
            list.push_back(std::move(entry));
        }
    }

    std::string _name;
    std::span<const std::uint8_t> _data;
    std::size_t _at;
    int _version;
};

template <class Record>
Bytes ToBytes(const Record& record)
{
    ByteWriter writer;
    const_cast<Record&>(record).Fields(writer); // writing only reads the fields
    return writer.Take();
}

/// `name` is what an error calls the data.
template <class Record>
Record FromBytes(std::string name, std::span<const std::uint8_t> data)
{
    ByteReader reader(std::move(name), data);
    Record record;
    record.Fields(reader);
    return record;
}
}
