#include "engine/core/enum_names.h"

#include <algorithm>
#include <cctype>

namespace engine::enum_names
{
constexpr std::string_view kBeforeValues = "Values = ";

std::vector<std::string_view> Split(std::string_view spelled)
{
    std::vector<std::string_view> names;
    names.reserve(kCount);
    const std::size_t start = spelled.find(kBeforeValues) + kBeforeValues.size() + 1;
    spelled = spelled.substr(start, spelled.size() - 2 - start);
    while (!spelled.empty())
    {
        const std::string_view value = spelled.substr(0, spelled.find(','));
        const std::string_view name = value.substr(value.find_last_of(":)") + 1);
        const bool isNumber = name.front() == '-' || std::isdigit(static_cast<unsigned char>(name.front()));
        names.push_back(isNumber ? std::string_view() : name);
        spelled.remove_prefix(std::min(value.size() + 2, spelled.size()));
    }
    return names;
}

std::string_view Find(const std::vector<std::string_view>& names, long long value)
{
    const long long at = value - kFirst;
    return at >= 0 && at < static_cast<long long>(names.size()) ? names[static_cast<std::size_t>(at)]
                                                                : std::string_view();
}

std::string Name(const std::vector<std::string_view>& names, long long value)
{
    const std::string_view name = Find(names, value);
    return name.empty() ? std::to_string(value) : std::string(name);
}

std::optional<int> Value(const std::vector<std::string_view>& names, std::string_view name)
{
    const auto found = std::find(names.begin(), names.end(), name);
    if (name.empty() || found == names.end())
        return std::nullopt;
    return kFirst + static_cast<int>(found - names.begin());
}
}
