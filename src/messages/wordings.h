#pragma once

#include <string>
#include <string_view>

/// What is told again and again has several wordings: the terms KEY, KEY/2, KEY/3 and so on, with the same values.
namespace Wordings
{
/// Counts how often something has been told. Where it begins changes from day to day.
int Turn(const std::string& subject);
/// The term of that turn.
std::string Of(std::string_view key, int turn);
/// The term whose turn it is now.
std::string Next(const std::string& key);
/// "one year", "3 years".
std::string Years(int count);
}
