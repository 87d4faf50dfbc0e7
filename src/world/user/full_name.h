#pragma once

#include <string>

/// "Robin Ashgrove". Chinese and Korean names have the surname first, without a blank: "张伟".
std::string FullName(const std::string& first, const std::string& last);
/// "R.Ashgrove", and "张伟" again.
std::string FormalName(const std::string& first, const std::string& last);
