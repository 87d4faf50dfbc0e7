#pragma once

#include "engine/core/bytes.h"
#include "engine/core/color.h"
#include "engine/core/date.h"
#include "engine/core/event.h"
#include "engine/core/ordered_map.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

using engine::Bytes;
using engine::Color;
using engine::Date;
using engine::Event;
using engine::OrderedMap;

/// Told once when an operation with a later outcome has ended.
template <class... Arguments>
using Callback = std::function<void(Arguments...)>;

/// The version of the save files that the game writes. Readers are told the version of what they read.
inline constexpr int kSaveVersion = 14;

/// Makes a record's Fields, written in its .cpp file, known to the writer and the reader of save files.
#define RECORD_FIELDS(Record)                                                                                          \
    template void Record::Fields(engine::ByteWriter&);                                                                 \
    template void Record::Fields(engine::ByteReader&)

/// The archive, told what the next field is called if it keeps names.
template <class Archive>
auto& Named(Archive& io, [[maybe_unused]] const char* name)
{
    if constexpr (requires { io.Name(name); })
        return io.Name(name);
    else
        return io;
}

/// FIELD(Int32, _coins) is io.Int32(_coins), and names the field where the record is kept as text. Whatever belongs to
/// the user's record is written so.
#define FIELD(Kind, field, ...) Named(io, #field).Kind(field __VA_OPT__(, ) __VA_ARGS__)
/// The same for each place of a list of fixed length.
#define FIELD_EACH(Kind, list)                                                                                         \
    for (auto& place : list)                                                                                           \
    Named(io, #list).Kind(place)

/// After reading: a value that the enumeration doesn't have would lead the game's tables astray.
template <class Enum>
void ReplaceUnknown(Enum& value, Enum last, Enum otherwise)
{
    if (value < Enum{} || value > last)
        value = otherwise;
}

/// A date that files keep as a text, "6/23/2026". A text that is no date leaves the date as it is.
template <class Archive>
void DateText(Archive& io, Date& date)
{
    std::string text = date.ToText();
    FIELD(Text, text);
    if constexpr (Archive::kReading)
        date = Date::Parse(text).value_or(date);
}
