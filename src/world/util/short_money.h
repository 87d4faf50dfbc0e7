#pragma once

#include <string>

/// Money as lists show it: "£4.7m", "£45k", "£1.5k", "£500".
std::string ShortMoney(int value);
