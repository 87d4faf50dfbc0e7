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
inline constexpr int kSaveVersion = 10;

/// Makes a record's Fields, written in its .cpp file, known to the writer and the reader of save files.
#define RECORD_FIELDS(Record)                                                                                          \
    template void Record::Fields(engine::ByteWriter&);                                                                 \
    template void Record::Fields(engine::ByteReader&)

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
    io.Text(text);
    if constexpr (Archive::kReading)
        date = Date::Parse(text).value_or(date);
}
