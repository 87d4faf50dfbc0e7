#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>
#include <ranges>
#include <span>

using engine::Random;

namespace
{
/// How many players of each role a new club starts with; the end is not included.
struct Places
{
    PlayerRole role;
    int from, end;
};
constexpr Places kPlaces[] = {
    {PlayerRole::GoalKeeper, 1, 2},
    {PlayerRole::Defender, 4, 5},
    {PlayerRole::Midfielder, 4, 6},
    {PlayerRole::Forward, 2, 4},
};

/// By how many points he is too weak or too strong.
float OutOfClass(const Player& player, int min, int max)
{
    return std::max({min - player._overall, player._overall - max, 0.0f});
}

/// Four in five are locals, as far as there are any.
Player* TakeOne(std::vector<Player*>& free, Country country)
{
    const auto isLocal = [country](const Player* player) { return player->_countryID == country; };
    const auto foreigners = std::ranges::stable_partition(free, isLocal);
    const std::span<Player*> locals(free.begin(), foreigners.begin());
    const bool wantsForeigner = Random::Below(0, 1000) > 799;
    const std::span<Player*> from =
        locals.empty() || (wantsForeigner && !foreigners.empty()) ? std::span<Player*>(foreigners) : locals;
    Player* player = from[static_cast<std::size_t>(Random::Below(0, static_cast<int>(from.size())))];
    std::erase(free, player);
    return player;
}

/// Those above the average of the new squad cost much more.
int WageFor(const Player& player, float average, int averageWage)
{
    const float above = player._overall - average;
    const bool isStar = above > 0;
    const float band = isStar ? Random::Real(1.24f, 1.28f) : Random::Real(0.98f, 1.02f);
    const float slope = isStar ? Random::Real(0.10f, 0.11f) : Random::Real(0.045f, 0.05f);
    const float factor = std::clamp(1 + above * slope, 0.1f, isStar ? 3 : 1.9f);
    return engine::Truncate(band * static_cast<float>(averageWage) * factor);
}

int TermFor(int age)
{
    if (age > 32)
        return 1;
    return Random::Below(2, age <= 21 ? 5 : 4);
}
}

/// A new club starts with free agents of its class. Where these are too few, the nearest to it come: nobody can play
/// without a goalkeeper.
void SquadController::RandomizeRoster(int min, int max)
{
    const std::vector<Player*> old = _allPlayers;
    for (Player* player : old | std::views::reverse)
    {
        if (Club* owner = player->LoanOwner())
            owner->_squadController->RetrieveLoan(player, LoanRecallReason::loanExpired);
        else
            ReleasePlayer(player, false, nullptr, 0);
    }

    std::vector<Player*> pool = DataManager::Instance()->PlayersOfClub(Club::FREE_AGENT), chosen;
    std::ranges::stable_sort(pool, {}, [&](const Player* player) { return OutOfClass(*player, min, max); });
    for (const Places& places : kPlaces)
    {
        const int count = Random::Below(places.from, places.end);
        std::vector<Player*> free;
        for (Player* player : pool)
            if (player->GetRole() == places.role && (std::ssize(free) < count || OutOfClass(*player, min, max) == 0))
                free.push_back(player);
        for (int taken = 0; taken < count && !free.empty(); ++taken)
            chosen.push_back(TakeOne(free, _club->_countryID));
    }
    if (chosen.empty())
        return;

    float average = 3;
    for (const Player* player : chosen)
        average += player->_overall / static_cast<float>(chosen.size());
    const Date today = DateManager::gameDate;
    for (Player* player : chosen)
    {
        Hire(player, WageFor(*player, average, _club->_financeController->GetAverageWage()), 0, -1, -1);
        player->SetContract(today.AddYears(-1), ContractTerms::EndAfter(TermFor(player->GetAge())));
    }
}
