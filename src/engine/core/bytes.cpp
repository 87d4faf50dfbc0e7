#include "engine/core/bytes.h"

#include "engine/core/log.h"

#include <limits>

namespace engine
{
void ByteWriter::Text(const std::string& value)
{
    std::size_t length = std::min<std::size_t>(value.size(), std::numeric_limits<std::int16_t>::max());
    const auto isInsideCharacter = [&](std::size_t at) {
        return (static_cast<std::uint8_t>(value[at]) & 0xc0) == 0x80;
    };
    while (length > 0 && length < value.size() && isInsideCharacter(length))
        --length;
    Int16(length);
    _data.insert(_data.end(), value.begin(), value.begin() + static_cast<std::ptrdiff_t>(length));
}

void ByteReader::Day(Date& value, Place field)
{
    const auto days = Take<std::int32_t>(field);
    value = Date::FromDayNumber(days);
    if (value < Date() || value > Date(9999, 12, 31))
        Refuse("it holds a date that no calendar has", field);
}

void ByteReader::Text(std::string& value, Place field)
{
    const int length = Take<std::int16_t>(field);
    value.clear();
    if (length < 1)
        return;
    if (static_cast<std::size_t>(length) > _data.size() - _at)
        Refuse("it ends inside a text", field);
    value.assign(_data.begin() + static_cast<std::ptrdiff_t>(_at),
                 _data.begin() + static_cast<std::ptrdiff_t>(_at) + length);
    _at += static_cast<std::size_t>(length);
}

void ByteReader::Refuse(const std::string& reason, Place field) const
{
    throw std::runtime_error(
        fmt::format("The file {} is damaged: {} (byte {}, field read at {})", _name, reason, _at, Describe(field)));
}
}
