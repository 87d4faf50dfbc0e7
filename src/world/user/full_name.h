#pragma once

#include <string>

/// "张伟" and "김민준" have it first, without a blank. Such names have four signs at most: a longer one in these
/// letters is a foreigner's.
bool HasSurnameFirst(const std::string& first, const std::string& last);
/// "Robin Ashgrove", but "张伟" and "罗宾·阿什格罗夫".
std::string FullName(const std::string& first, const std::string& last);
/// "R.Ashgrove". Chinese characters and Hangul make no initials: there it is the full name.
std::string FormalName(const std::string& first, const std::string& last);
