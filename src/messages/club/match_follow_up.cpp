#include "messages/club/club_talk.h"

#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "match/tactics/forced_tactics.h"
#include "squad/morale/morale_manager.h"

using namespace club_talk;

namespace
{
/// Those with a long ban explain themselves to a coach; a strict manager fines them when it cost the win.
void DealWithRedCards(const AfterMatch& after)
{
    for (Player* player : after.eleven)
    {
        if (player->_lastMatchStats._redCards == 0 || player->GetBanDuration(after.match._compID) <= 2)
            continue;
        if (User().userRole == UserRole::Coach)
            Say(player, player->_behaviour > 60 ? RedCardExplGoodBeh : RedCardExplBadBeh);
        else if (after.result <= 0 && Random::Below(0, 14) < ManagerOf(after.club)._personality * 2 + 2)
            after.club.FinePlayerForBadDiscipline(*player);
    }
}

bool RunsOut(std::int8_t& matches) { return matches > 0 && --matches == 0; }

/// The last six matches against the six before; early in the season the table has to do.
void JudgeForcedTactics(Club& club)
{
    if (!RunsOut(Memory().MatchesRemainingForManagersForcedChange))
        return;
    Staff& manager = ManagerOf(club);
    const Matches lately = LastMatches(club, 12);
    const bool canCompare = lately.size() == 12;
    const bool hasWorked = canCompare ? 10 * PointsFrom(club, std::span(lately).first(6)) >
                                            11 * PointsFrom(club, std::span(lately).last(6))
                                      : PlacesBehind(club) <= 0;
    Say(&manager, hasWorked ? ManagerTacticsChangeWorked : ManagerTacticsChangeNotWorked);
    if (!hasWorked)
        ForcedTactics::Undo(manager);
    manager.AdjustMorale((hasWorked ? 1 : -1) * (canCompare ? 5 : 15));
}

/// Set for league matches only, as its points are.
void JudgeSixGameTarget(const AfterMatch& after)
{
    Club& club = after.club;
    struct Stakes
    {
        float players, staff;
    };
    // By the target's difficulty: missed, and met.
    constexpr Stakes kStakes[][2] = {{{-4, -40}, {2, 10}}, {{-3, -20}, {4, 25}}, {{-4, -10}, {8, 40}}};
    if (!after.IsLeague() || !RunsOut(Memory().MatchesRemainingForSetTarget) || !club._currentLeague)
        return;
    const Matches six =
        FixtureManager::GetLastXFixturesForClubAndCompetition(club._clubID, club._currentLeague->_compID, 6);
    // In whole tenths, as it was named: 1.0 is met by six points from six matches.
    const int tenths = engine::Truncate(engine::Rounded(10 * Memory().PtsPerGameSetTarget));
    const bool isMet = !six.empty() && tenths * static_cast<int>(six.size()) <= 10 * PointsFrom(club, six);
    if (const int difficulty = Memory().SetTargetDifficulty; difficulty >= 1 && difficulty <= 3)
    {
        using enum StaffType;
        const Stakes& stakes = kStakes[difficulty - 1][isMet];
        if (UserRunsFootball())
            MoraleManager::AdjustAllPlayersMoraleByPercentage(&club, stakes.players);
        else
            for (const StaffType role : {Manager, AssistantManager1, AssistantManager2, HeadCoach})
                MoraleManager::AdjustStaffMoraleByPercentage(&club, role, stakes.staff);
    }
    Say(UserRunsFootball() ? DialogueSpeaker(club._squadController->GetCaptain()) : &ManagerOf(club),
        isMet ? SixGameTargetAchieved : SixGameTargetFailed);
}

/// It adds up, and fades with every match that he is left alone. The firmer he is, the sooner he threatens, then goes.
void ResentMeddling(Club& club, int cost)
{
    int& toDate = User().TeamMeddlingCostToDate;
    if (cost < 1)
    {
        toDate = std::max(toDate - 10, 0);
        return;
    }
    toDate += Memory().LastMatchMeddlingCost;
    Staff& manager = ManagerOf(club);
    const bool hasThreatened = Memory().ManagerQuitThreatInterferenceIssued;
    if (hasThreatened && toDate > 79 - 7 * manager._personality)
    {
        toDate = 0;
        Say(&manager, ManagerQuitsInterference);
    }
    else if (!hasThreatened && toDate > 55 - 5 * manager._personality)
        Say(&manager, ManagerQuitThreatInterference);
}

/// Once a season each, and no more than two with the same complaint after one match.
void ComplainOfBeingLeftOut(const AfterMatch& after)
{
    std::vector<int>& heard = Memory().playersComplainedAboutPlayTimeThisSeason;
    std::map<Kind, int> complaints;
    for (Player* player : after.club._squadController->GetPlayers())
    {
        if (!player->IsAvailableFor(after.match._compID) || std::ranges::count(after.eleven, player) > 0 ||
            player->_seasonStats._matchesAvailableForSelection <= 8 || std::ranges::count(heard, player->_pID) > 0)
            continue;
        const auto complain = [&](Kind kind, int delay, int param = -1) {
            TellInDays(delay, player, kind, param);
            heard.push_back(player->_pID);
            ++complaints[kind];
        };
        const auto poorRival = std::ranges::find_if(after.eleven, [&](const Player* starter) {
            return starter->_position == player->_position && starter->IsAvailableFor(after.match._compID) &&
                   SquadController::GetPlayerMatchPoints(starter) < 6.5f && starter->GetAverageMatchRating() < 6.5f;
        });
        if (complaints[PLLowGames] < 2 && player->_matchSharpness < 70)
        {
            if (ShareOfStarts(*player) < 0.5f)
                complain(PLLowGames, 2);
        }
        else if (complaints[PLNotPicked] < 2 && player->_squadStatus == SquadStatus::FirstString &&
                 player->Condition() > 85)
        {
            if (ShareOfStarts(*player) > 0.6f)
                complain(PLNotPicked, 1, after.result);
        }
        else if (complaints[PLIambetter] < 2 && player->Condition() > 94 && poorRival != after.eleven.end())
            complain(PLIambetter, 2, (*poorRival)->_pID);
    }
}
}

void club_talk::JudgeAgreements(const AfterMatch& after)
{
    JudgeForcedTactics(after.club);
    JudgeSixGameTarget(after);
}

void club_talk::FollowUpMatch(const AfterMatch& after, int meddlingCost)
{
    DealWithRedCards(after);
    if (HasHiredManager() && InPost(StaffType::Manager)) // a stand-in has no team of his own
        ResentMeddling(after.club, meddlingCost);
    else if (!HasHiredManager() && HasMatchesLeft(after.club))
        ComplainOfBeingLeftOut(after);
}
