/*
 * Takes a competition from the last league match to the trophy. Each method here that closes a
 * round before the final collects the clubs that go on, pays prize money and draws the next round
 * through DrawKnockout. The order of the list given to DrawKnockout settles who meets whom, so it
 * is either built from table places or shuffled. The final draws nothing: it records the new
 * holder and sets off the celebration or the news.
 */
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "competitions/trophies.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kWon = 1, kLost = -1;

// Changes in percent for morale and confidence. Going out of the league phase costs more than
// losing the play-off, and most of all if the club is rated above the table's average.
constexpr float kOutInPlayoff = -9;
constexpr float kOutInLeaguePhase = -14, kOutAmongWeakerClubs = -17;

void Tell(CompetitionID competition, TickerTapePanelType news)
{
    TickerTapeList::NewMessage(MyClub(), news, "", "ButtonOkay", 0, static_cast<int>(competition));
}

/// Nobody at the club is happy about going out.
void TellExit(CompetitionID competition, float change)
{
    MoraleManager::AdjustAllStaffMoraleByPercentage(MyClub(), change);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(MyClub(), change);
    MoraleManager::UpdateBoardConfidenceInYou(change);
    MoraleManager::UpdateBoardConfidenceInManager(change);
    MoraleManager::UpdateFansConfidenceInYou(change);
    MoraleManager::UpdateFansConfidenceInManager(change);
    Tell(competition, TickerTapePanelType::MajorCompExit);
}

bool IsBetterThanAverage(Club& club, const std::vector<CupEntry>& table)
{
    int total = 0;
    for (const CupEntry& row : table)
        total += row._club->GetClubRating();
    // Multiplying instead of dividing keeps the comparison exact in integers. With 36 clubs and a
    // total of 2520 the average is 70: a rating of 71 gives 2556 and counts as better, while 70
    // gives 2520 and does not.
    return total < club.GetClubRating() * static_cast<int>(table.size());
}
}

void ContinentalCompetition::DrawKnockout(int round, const std::vector<Club*>& clubs)
{
    const FixtureManager::Fixtures matches = GetRound(_format.id, round);
    DrawRound(matches, clubs);
    MakeRoomFor(matches);
}

/// The ninth meets the 24th, the tenth the 23rd and so on. The better club is at home in the second leg.
void ContinentalCompetition::LeaguePhaseComplete()
{
    const int round = _format.leaguePhase;
    std::vector<Club*> playoff;
    // The list has two halves that line up: 24th down to 17th, then ninth up to 16th. Index 0 is
    // the 24th and index 8 the ninth, index 1 the 23rd and index 9 the tenth. The table must have
    // at least 24 rows.
    for (int place = kLastPlayoffPlace; place > kLastPlayoffPlace - 8; --place)
        playoff.push_back(_leagueData[static_cast<std::size_t>(place - 1)]._club);
    for (int place = kStraightThrough + 1; place <= kStraightThrough + 8; ++place)
        playoff.push_back(_leagueData[static_cast<std::size_t>(place - 1)]._club);
    DrawKnockout(round + 1, playoff);

    int place = 0;
    for (const CupEntry& row : _leagueData)
    {
        ++place;
        // The first 24 are paid for going on, at one rate for the first eight and another for the
        // rest. The payment for the final place comes on top and goes to every club, so the 25th
        // gets only that one.
        if (place <= kLastPlayoffPlace)
            Pay(*row._club, round,
                place <= kStraightThrough ? CompetitionManager::groupStageTop : CompetitionManager::groupStageMid);
        Pay(*row._club, round, CompetitionManager::leaguePositionStart + place);
        if (row._club != MyClub())
            continue;
        if (place <= kStraightThrough)
            Tell(_format.id, TickerTapePanelType::MajorCompKOQualification);
        else if (place <= kLastPlayoffPlace)
            Tell(_format.id, TickerTapePanelType::MajorCompPlayoff);
        else
            TellExit(_format.id,
                     IsBetterThanAverage(*row._club, _leagueData) ? kOutAmongWeakerClubs : kOutInLeaguePhase);
    }
}

/// The first of the table meets the winner of ninth against 24th, and so on.
void ContinentalCompetition::PlayoffComplete(int round)
{
    std::vector<Club*> clubs;
    // The winners must come in the order in which the play-off was drawn, as they are matched by
    // position with places 1 to 8 added below. The table still holds the league phase, since Load
    // counts no other round.
    for (const auto& [winner, loser] : GetTieResults(_format.id, round))
    {
        clubs.push_back(winner);
        Pay(*winner, round, kWon);
        if (winner == MyClub())
            Tell(_format.id, TickerTapePanelType::MajorCompKOQualification);
        else if (loser == MyClub())
            TellExit(_format.id, kOutInPlayoff);
    }
    for (int place = 1; place <= kStraightThrough; ++place)
        clubs.push_back(_leagueData[static_cast<std::size_t>(place - 1)]._club);
    DrawKnockout(round + 1, clubs);
}

void ContinentalCompetition::KnockoutRoundComplete(int round)
{
    std::vector<Club*> clubs;
    for (const auto& [winner, loser] : GetTieResults(_format.id, round))
    {
        clubs.push_back(winner);
        Pay(*winner, round, kWon);
    }
    // From here on table places no longer count, so the pairs are left to chance.
    Utils::Shuffle(clubs);
    DrawKnockout(round + 1, clubs);
}

void ContinentalCompetition::FinalPlayed(const Fixture& final)
{
    Club *winner = final.GetWinner(), *loser = final.GetLoser();
    // This is checked before anything is written, so a final without a winner leaves the holder,
    // the history and the money as they were.
    if (!winner || !loser)
        throw std::runtime_error("The final has no winner: " + engine::NameOf(_format.id));

    // The format's member pointer selects the field of the user's record. The entry lists read the
    // holders from there, so who qualifies can change from this line on.
    User().*_format.holder = winner->_clubID;
    User().competitionHistoryManager.AddCupWinner(_format.id, winner->_clubID, true);
    Pay(*winner, final._round, kWon);
    Pay(*loser, final._round, kLost);
    CountCup(*winner);
    if (winner == MyClub())
    {
        CelebrateCup(_format.id, RewardType::WinChampionsLeague, winner->HasWonDomesticCup());
        AchievementManager::UnlockAchievement(_format.winningIt);
    }
    else if (loser != MyClub())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::TeamWinsCups, _format.id, winner->_clubID, 1);
}
