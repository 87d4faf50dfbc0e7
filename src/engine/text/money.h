#pragma once

#include <cstdint>
#include <string>

/// Money as people of the language write and say it. No line ends within a sum.
namespace engine
{
/// "£10,052,000", "10.052.000 €".
std::string MoneyInFull(std::int64_t amount);
/// As lists show it: "£4.7m", "£45k", "£500", "4,7 Mio. €", "€470万".
std::string ShortMoney(std::int64_t amount);
/// In speech and letters: "4,7 Millionen Euro". English says it as it is written in full.
std::string SpokenMoney(std::int64_t amount);
/// In whole thousands or millions: "£45k", "£2m", "2 Millionen".
std::string HeadlineMoney(std::int64_t amount);
}
