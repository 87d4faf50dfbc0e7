#include "squad/overview/squad_summary.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/enum_names.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "squad/eleven.h"
#include "squad/match_practice.h"
#include "squad/overview/highest.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool AreFresh(std::vector<Player*> players)
{
    constexpr float kFreshAbove = 80;
    std::erase_if(players, std::mem_fn(&Player::IsInjured));
    float condition = 0;
    for (const Player* player : players)
        condition += player->Condition();
    return condition > kFreshAbove * static_cast<float>(players.size());
}

/// Those who have played, and those who stood on the last team sheet.
std::vector<Player*> ScholarsInFirstTeam(const Club& club)
{
    if (&club != MyClub())
        return {};
    const SquadController& squad = *club._squadController;
    return Those(YouthManager::GetAllScholars(), [&squad](const Player& scholar) {
        return scholar._seasonStats._matchesPlayed > 0 || squad.WasPlayerInLastStartingEleven(&scholar) ||
               squad.WasPlayerOnLastSubsBench(&scholar);
    });
}
}

std::vector<Player*> PlayersOf(const Club& club, SquadList part)
{
    SquadController& squad = *club._squadController;
    if (part == SquadList::All)
        return HighestFirst(squad._allPlayers, &Player::_overall);
    return part == SquadList::FirstTeam ? squad.GetFirstTeamSquad() : squad.GetU23Squad();
}

std::vector<Player*> PlayersInList(const Club& club, SquadList part)
{
    std::vector<Player*> players = PlayersOf(club, part);
    if (part == SquadList::All)
        for (const std::vector<Player*>& others : {ScholarsInFirstTeam(club), club._squadController->_loanedOut})
            std::ranges::copy(HighestFirst(others, &Player::_overall), std::back_inserter(players));
    return players;
}

std::vector<Player*> PlayersInRole(const Club& club, PlayerRole role)
{
    std::vector<Player*> players = PlayersOf(club, SquadList::All);
    std::erase_if(players, [=](const Player* player) { return player->GetRole() != role; });
    std::ranges::stable_sort(players, {}, [](const Player* player) { return engine::NameOf(player->_position); });
    return players;
}

void ReviewUsersSquad()
{
    if (const Club* club = MyClub(); club && club->GetStaffMember(StaffType::Manager))
        club->_squadController->UpdateSquadStatuses(false);
}

bool IsContractExpiring(const Player& player) { return player.GetRemainingContractMonths() < 12; }

bool ArePlayersOnHoliday()
{
    const Date today = DateManager::gameDate;
    return today.Month() >= June && !User().diary.IsTrainingAvailable(today);
}

bool IsSharpnessGoneInSummer()
{
    if (SharpnessOfFringe(*MyClub()) >= kMatchSharp)
        return false;
    const int month = DateManager::gameDate.Month();
    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    return ArePlayersOnHoliday() || (month >= June && month <= August && next && !next->IsCompetitive());
}

SquadSummary::SquadSummary(const Club& club, SquadList part)
{
    const SquadController& squad = *club._squadController;
    std::vector<Player*> everybody = PlayersOf(club, part);
    for (Player* player : everybody)
    {
        injured += player->IsInjured();
        const bool isBanned = player->MatchesToMiss() > 0;
        suspended += isBanned;
        available += !player->IsInjured() && !isBanned;
        contractsExpiring += IsContractExpiring(*player);
        if (player->Wage() > (highestEarner ? highestEarner->Wage() : 0))
            highestEarner = player;
    }

    float eleven = 0;
    depthRating = engine::Truncate(squad.GetSquadDepthRating(eleven));
    best11Rating = engine::Truncate(eleven);
    areKeyPlayersFresh = AreFresh(squad.GetFirstStringPlayers());

    loanedOut = squad.GetNumLoanedPlayers();
    for (const Player* player : everybody)
        averageWage += player->Wage();
    wages = averageWage;
    for (Player* player : squad._loanedOut)
    {
        averageWage += player->WageAtOwnClub();
        wages += player->OwnersShareOfWage();
        everybody.push_back(player);
    }
    players = static_cast<int>(everybody.size());
    for (const Player* player : everybody)
    {
        ++inRole.at(static_cast<std::size_t>(player->GetRole()));
        value += player->GetGenericPlayerValuation();
        averageAge += player->GetAge();
        morale += player->_morale;
        fitness += player->_fitness;
        sharpness += player->_matchSharpness;
    }
    const int heads = std::max(players, 1);
    averageWage /= heads;
    averageAge /= heads;
    for (float* sum : {&morale, &fitness, &sharpness})
        *sum /= static_cast<float>(heads);
}

float SharpnessOfFringe(const Club& club)
{
    constexpr std::size_t kFringe = 15;
    std::vector<Player*> players = club._squadController->_allPlayers;
    std::ranges::stable_sort(players, {}, &Player::GetRoundedOverallRating);
    players.resize(std::min(players.size(), kFringe));
    return MeanOf(players, &Player::_matchSharpness);
}

/// Cover is good above 96 % of the first eleven, and will do above 92 %.
const char* SquadSummary::DepthVerdict() const
{
    if (depthRating * 100 > best11Rating * 96)
        return "SquadDepthGood";
    return depthRating * 100 > best11Rating * 92 ? "SquadDepthAverage" : "SquadDepth";
}

const char* SquadSummary::FitnessVerdict() const
{
    if (areKeyPlayersFresh)
        return "MPKeyPlayersConditionGOOD";
    return ArePlayersOnHoliday() ? "SquadFitnessInSummer" : "MPKeyPlayersCondition";
}

/// The regulars play, so a low mean tells of the others.
const char* SquadSummary::SharpnessVerdict() const
{
    if (sharpness > kMatchSharp)
        return sharpness > 90 ? "SquadSharpExc" : "SquadSharpGood";
    return IsSharpnessGoneInSummer() ? "SquadSharpnessInSummer" : "SquadSharpImp";
}

std::map<PlayerRole, int> PlacesWithoutCover(const Club& club)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    std::map<PlayerRole, int> uncovered;
    for (const PlayingPosition place : PositionsOf(manager ? manager->_preferredFormation : FormationID::Preset_442))
        ++uncovered[Player::GetRole(place)];
    for (const Player* player : club._squadController->GetSurplusAndReservePlayers())
        --uncovered[player->GetRole()];
    return uncovered;
}

/// Whether “Team and tactics” shows an empty place, in the first eleven or behind it.
static bool HasGap(Club& club)
{
    const std::vector<SquadAdvice::AdvicePriority> urgent = SquadAdvice(club)._priorities;
    return !urgent.empty() && urgent.front() <= SquadAdvice::AdvicePriority::ReserveHoles;
}

/// Poor cover may be good men, of whom there are too few.
std::string WordsOnDepth(Club& club, std::string_view verdict)
{
    constexpr float kDecent = 0.9f; // of the first eleven
    const SquadController& squad = *club._squadController;
    const std::vector<Player*> cover = squad.GetSurplusAndReservePlayers();
    if (verdict != "SquadDepth")
        return engine::Terms::Get(verdict);
    if (cover.empty())
        return engine::Terms::Get("SquadDepthNobody");
    const bool areDecent = MeanOf(cover, &Player::GetRoundedOverallRating) >=
                           kDecent * MeanOf(squad.GetFirstStringPlayers(), &Player::GetRoundedOverallRating);
    return engine::Terms::Get(!areDecent ? "SquadDepth" : HasGap(club) ? "SquadDepthFew" : "SquadDepthMore");
}
