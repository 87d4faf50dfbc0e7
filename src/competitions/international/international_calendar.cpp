#include "competitions/competition_manager.h"
#include "competitions/national_teams/national_players.h"
#include "engine/core/random.h"
#include "messages/club/club_talk.h"
#include "messages/letter.h"
#include "squad/injury_data.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using InternationalType = CompetitionManager::InternationalType;
using Manager = CompetitionManager;

// Mondays of a season, by fixture week. Finals end in the summer, which is counted in weeks from 7 June.
constexpr int kQualifiersDrawn = 20, kFinalsStart = 47;
constexpr int kFinalsEndInSummer = 3, kEveryoneIsBackInSummer = 5;
constexpr int kYearOfFirstFinals = 2027;

constexpr float kTired = 70; // nobody comes back weaker than this
constexpr float kSharpnessGained = 15;

/// What happens in each year of the four-year cycle, counted from a year that four divides.
using Steps = std::array<void (*)(), 2>;
struct TournamentYear
{
    Steps drawQualifiers, startFinals, endFinals;
};
constexpr TournamentYear kTournaments[] = {
    {{Manager::SelectAfricanCupOfNationsQualifiers},
     {Manager::StartEuropeanChamps, Manager::StartCopaAmerica},
     {Manager::EndCopaAmerica, Manager::EndEuropeanChamps}},
    {{Manager::SelectWorldCupQualifiers}, {Manager::StartAfricanCupOfNations}, {Manager::EndAfricanCupOfNations}},
    {{Manager::SelectAfricanCupOfNationsQualifiers}, {Manager::StartWorldCup}, {Manager::EndWorldCup}},
    {{Manager::SelectEuropeanChampsQualifiers, Manager::SelectCopaAmericaQualifiers},
     {Manager::StartAfricanCupOfNations},
     {Manager::EndAfricanCupOfNations}},
};

void RunAll(const Steps& steps)
{
    for (const auto step : steps)
        if (step)
            step();
}

/// Matches for the country cost strength and keep sharp. In a big squad somebody may have hurt himself.
void Return(const std::vector<Player*>& squad)
{
    constexpr std::size_t kBigSquad = 11;
    const int injuries = squad.size() >= kBigSquad ? engine::Random::Between(0, 1) : 0;
    for (Player* player : squad)
    {
        if (player->_fitness <= kTired)
            continue;
        const int effort = engine::Random::Between(10, player->GetAge() / 2 + 7);
        player->_fitness = std::max(player->_fitness - static_cast<float>(effort), kTired);
        player->AdjustMatchSharpness(kSharpnessGained);
    }
    for (int i = 0; i < injuries; ++i)
    {
        Player* unlucky = engine::Random::AnyOf(squad);
        unlucky->InjurePlayer(InjuryData::GetRandomInjury(true));
    }
}

bool IsAtHome(const Player* player) { return !player->_onInternationalDuty; }

void EndBreak(InternationalType internationalType)
{
    for (auto& [nation, players] : GetPlayersByNation())
        if (TakesPart(nation, internationalType))
        {
            std::erase_if(players, IsAtHome);
            Return(players);
        }
    Manager::ReturnInternationalPlayersAndCheckInjures(internationalType);
}
}

void CompetitionManager::CheckInternationalSchedule(Date today)
{
    if (today.Weekday() != Monday)
        return;
    const int week = DateManager::GetFixtureWeek(today);
    const TournamentYear& tournaments = kTournaments[today.Year() % 4];

    if (IsWeekInternationalBreak(week))
        StartInternationalBreakForAllNations();
    else if (IsWeekInternationalBreak(week - 1))
        EndInternationalBreakForAllNations(InternationalType::Friendly);

    if (week == kQualifiersDrawn)
        RunAll(tournaments.drawQualifiers);
    else if (week == kFinalsStart)
        RunAll(tournaments.startFinals);
    else if (DateManager::GetWeek() == kFinalsEndInSummer && today.Year() >= kYearOfFirstFinals)
        RunAll(tournaments.endFinals);
    else if (DateManager::GetWeek() == kEveryoneIsBackInSummer)
        ForceEndAllInternationals();
}

void CompetitionManager::StartInternationalBreakForAllNations()
{
    for (const auto& [nation, players] : GetPlayersByNation())
    {
        SelectInternationalSquad(players, InternationalType::Friendly, true);
        SendSquadEmail(nation, InternationalType::Friendly);
        SelectInternationalSquad(players, InternationalType::Friendly, false);
    }
    CheckForInternationalCallUpsForTournament(InternationalType::Friendly);
}

void CompetitionManager::EndInternationalBreakForAllNations(InternationalType internationaltype)
{
    EndBreak(internationaltype);
}

void CompetitionManager::EndInternationalBreakForEuroChampionships() { EndBreak(InternationalType::EuroChamps); }

void CompetitionManager::EndInternationalBreakForAfricanCupNations()
{
    EndBreak(InternationalType::AfricanCupOfNations);
}

void CompetitionManager::EndInternationalBreakForCopaAmerica() { EndBreak(InternationalType::CopaAmerica); }

void EndInternationalBreakForNation(Country nation)
{
    std::vector<Player*> squad = GetPlayersOf(nation);
    std::erase_if(squad, IsAtHome);
    Return(squad);
}

void CompetitionManager::ReturnInternationalPlayersAndCheckInjures(InternationalType internationaltype)
{
    Club* myClub = MyClub();
    bool someAreFit = false;
    for (Player* player : DataManager::Instance()->Players)
    {
        if (!player->_onInternationalDuty || !TakesPart(player->_countryID, internationaltype))
            continue;
        player->_onInternationalDuty = false;
        if (!myClub || player->_currentClub != myClub)
            continue;
        if (player->IsInjured())
            club_talk::Say(myClub->GetStaffMember(StaffType::Physiotherapist), TickerTapePanelType::InjuredOnDuty,
                           player->_pID);
        else
            someAreFit = true;
    }
    if (const Staff* assistant = someAreFit ? myClub->GetAssistantManager() : nullptr)
        Letter{.kind = MailType::PlayersReturn, .sender = assistant->_name}.Send();
}

void CompetitionManager::ForceEndAllInternationals()
{
    for (Player* player : DataManager::Instance()->Players)
        player->_onInternationalDuty = false;
    User().IntTournamentQualifiers.clear();
}
