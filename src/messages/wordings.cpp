#include "messages/wordings.h"

#include "engine/text/terms.h"
#include "world/date_manager.h"
#include "world/of_career.h"
#include "world/util/utils.h"

#include <fmt/format.h>
#include <map>

int Wordings::Turn(std::string_view subject)
{
    static auto& told = OfCareer<std::map<std::string, int, std::less<>>>();
    const auto found = told.find(subject);
    if (found != told.end())
        return ++found->second;
    return told[std::string(subject)] = std::max(DateManager::gameDate - Date(DateManager::startYear, 1, 1), 0);
}

std::string Wordings::Of(std::string_view key, int turn)
{
    const auto wording = [&](int number) { return number == 1 ? std::string(key) : fmt::format("{}/{}", key, number); };
    int count = 1;
    while (engine::Terms::Has(wording(count + 1)))
        ++count;
    return wording(turn % count + 1);
}

std::string Wordings::Years(int count)
{
    return Utils::StringFormat(engine::Terms::Get(count == 1 ? "MailOneYear" : "MailYears"), count);
}
