#pragma once

#include "engine/core/date.h"
#include "engine/core/ordered_map.h"

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace engine
{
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
/// The text stands on one line. A member that equals the record's start value is left out and read back as that value;
/// with `static constexpr bool kMissingIsZero = true` it is left out when it is zero, and reads back as zero.
template <class Record>
std::string ToJson(const Record& record);

/// Fills a record from its text. Members may come in any order and unknown ones are skipped; malformed text throws.
template <class Record>
void FromJson(std::string_view text, Record& record);
}
