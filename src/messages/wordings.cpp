#include "messages/wordings.h"

#include "engine/text/terms.h"
#include "world/date_manager.h"
#include "world/persistence/career_file.h"
#include "world/util/utils.h"

#include <fmt/format.h>

static auto& told = OfCareer<OrderedMap<std::string, int>>("wordings");

int Wordings::Turn(const std::string& subject)
{
    if (int* last = told.Find(subject))
        return ++*last;
    return told[subject] = std::max(DateManager::gameDate - Date(DateManager::startYear, 1, 1), 0);
}

std::string Wordings::Of(std::string_view key, int turn)
{
    const auto wording = [&](int number) { return number == 1 ? std::string(key) : fmt::format("{}/{}", key, number); };
    int count = 1;
    while (engine::Terms::Has(wording(count + 1)))
        ++count;
    return wording(turn % count + 1);
}

std::string Wordings::Next(const std::string& key) { return Of(key, Turn(key)); }

std::string Wordings::Years(int count)
{
    return Utils::StringFormat(engine::Terms::Get(count == 1 ? "MailOneYear" : "MailYears"), count);
}
