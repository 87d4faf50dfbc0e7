#pragma once

#include <string>

/// Chinese and Korean names do, without a blank. They have four signs at most: a longer one in these letters is a
/// foreigner's, such as "罗宾 阿什格罗夫".
bool HasSurnameFirst(const std::string& first, const std::string& last);
/// "Robin Ashgrove", but "张伟".
std::string FullName(const std::string& first, const std::string& last);
/// "R.Ashgrove", and "张伟" again.
std::string FormalName(const std::string& first, const std::string& last);
