#include "competitions/competition_manager.h"
#include "competitions/cups/cup_data.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "goals/targets_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"

#include <algorithm>

namespace
{
using CupRound = TargetsController::CupTarget;

/// The four best rated clubs should reach the final, the next four the semi-finals, and so on: `bands` holds the last
/// place of each round.
CupRound RoundForRating(std::vector<Club*> clubs, std::initializer_list<int> bands)
{
    if (!MyClub())
        return CupRound::FirstRound;
    std::ranges::stable_sort(clubs, std::greater(), &Club::GetClubRating);
    const auto mine = std::ranges::find(clubs, MyClub());
    const auto place = mine == clubs.end() ? 1 : mine - clubs.begin() + 1;
    const auto band = std::ranges::lower_bound(bands, place);
    return band == bands.end() ? CupRound::FirstRound : static_cast<CupRound>(band - bands.begin());
}

int RoundToReach(CompetitionID cup, CupRound target)
{
    constexpr int kChampionsLeaguePhase = 3; // behind two qualifying rounds
    if (target >= CupRound::Final && target <= CupRound::Last16)
        return CompetitionManager::GetRoundCount(cup) - static_cast<int>(target);
    if (target == CupRound::ThirdRound)
        return 3;
    return cup == CompetitionID::ChampionsLeague ? kChampionsLeaguePhase : 1;
}

/// The one in which the clubs of the user's division join a domestic cup.
int RoundOfEntry(CompetitionID cup)
{
    const CupData* rounds = CompetitionManager::GetCupByID(cup);
    if (!rounds || !MyClub())
        return 1;
    for (const CupData::Round& round : rounds->_rounds)
        if (std::ranges::count(round._addParticipants, MyClub()->_tier, &CupData::Participants::_tier) > 0)
            return round._roundIndex;
    return 1;
}
}

TargetsController::CupTarget TargetsController::GetDomesticCupTarget()
{
    std::vector<Club*> compatriots;
    for (Club* club : DataManager::Instance()->Clubs)
        if (MyClub() && club->_countryID == MyClub()->_countryID)
            compatriots.push_back(club);
    return GetDomesticCupTarget(compatriots);
}

TargetsController::CupTarget TargetsController::GetDomesticCupTarget(const std::vector<Club*>& teams)
{
    return RoundForRating(teams, {4, 8, 16, 32, 50});
}

TargetsController::CupTarget TargetsController::GetContinentalCupTarget(const std::vector<Club*>& qualifiedTeams,
                                                                        CompetitionID cupID)
{
    const bool isForChampions = cupID == CompetitionID::ChampionsLeague || cupID == CompetitionID::Copa;
    return RoundForRating(qualifiedTeams, {4, 8, 16, isForChampions ? 26 : 32});
}

CompetitionID TargetsController::GetCupOfTarget(TargetType target)
{
    switch (target)
    {
    case TargetType::CupTarget:
        return MyClub() ? CompetitionManager::GetCupID(MyClub()->_countryID, 1) : CompetitionID::None;
    case TargetType::ChampsLeagueTarget:
        return CompetitionID::ChampionsLeague;
    case TargetType::EuropaLeagueTarget:
        return CompetitionID::EuropaLeague;
    case TargetType::CopaLibertadoresTarget:
        return CompetitionID::Copa;
    default:
        return CompetitionID::None;
    }
}

/// A round is reached as soon as the club has a match in it, played or not.
bool TargetsController::HasHitCupTarget(CompetitionID compID, CupTarget cupTarget, std::string& current)
{
    current.clear();
    if (!MyClub() || compID == CompetitionID::None)
        return false;
    if (CompetitionManager::GetCompetitionWinner(compID) == MyClub())
    {
        current = engine::Terms::Get("RewardCupWin");
        return true;
    }

    int reached = -1;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClubInCompetition(MyClub()->_clubID, compID))
        reached = std::max<int>(reached, match->_round);
    if (reached >= 0)
        current = CompetitionManager::GetRoundName(compID, reached);
    return reached >= RoundToReach(compID, cupTarget);
}

std::string TargetsController::GetCompetitionTargetString(CupTarget cupTarget)
{
    constexpr const char* kRounds[] = {"Final", "Semifinals", "Quarterfinals", "Last16", "ThirdRound", "FirstRound"};
    return engine::Terms::Get(kRounds[std::min(static_cast<std::size_t>(cupTarget), std::size(kRounds) - 1)]);
}

std::string TargetsController::GetCupTargetString(CompetitionID cup, CupTarget cupTarget)
{
    return cup != CompetitionID::None && cupTarget == CupRound::ThirdRound
               ? CompetitionManager::GetRoundName(cup, std::max(RoundToReach(cup, cupTarget), RoundOfEntry(cup)))
               : GetCompetitionTargetString(cupTarget);
}
