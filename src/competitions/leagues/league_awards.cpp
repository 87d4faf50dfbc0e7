/*
 * Turns the end of a league season or of a play-off into headlines, achievements, morale and
 * bonuses for the user's club, and finds the managers of the month and the season.
 * CheckForCompetitionMessages is the way in for the messages: a play-off match goes to
 * TellAboutPlayoff, and any other match counts only once the league has played them all. Both
 * paths share the small helpers for promotion, safety and pay. The manager awards stand apart and
 * both rest on MostSuccessful.
 */
#include "career/rate_app_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <optional>

namespace
{
using Achievement = AchievementManager::Achievement;
using Fixtures = FixtureManager::Fixtures;

struct TitleAchievement
{
    Country country;
    int tier;
    Achievement achievement;
};
// Each pair of country and tier appears once, so a title unlocks one achievement at most. A
// division without a row, such as England's sixth tier, unlocks none.
constexpr TitleAchievement kTitles[] = {
    {Country::England, 1, Achievement::WinE1},     {Country::England, 2, Achievement::WinE2},
    {Country::England, 3, Achievement::WinE3},     {Country::England, 4, Achievement::WinE4},
    {Country::England, 5, Achievement::WinE5},     {Country::France, 1, Achievement::WinF1},
    {Country::France, 2, Achievement::WinF2},      {Country::Germany, 1, Achievement::WinG1},
    {Country::Germany, 2, Achievement::WinG2},     {Country::Italy, 1, Achievement::WinI1},
    {Country::Italy, 2, Achievement::WinI2},       {Country::Spain, 1, Achievement::WinS1},
    {Country::Spain, 2, Achievement::WinS2},       {Country::Scotland, 1, Achievement::WinSco1},
    {Country::Scotland, 2, Achievement::WinSco2},  {Country::Argentina, 1, Achievement::WinA1},
    {Country::Brazil, 1, Achievement::WinB1},      {Country::Mexico, 1, Achievement::WinM1},
    {Country::US, 1, Achievement::WinUS1},         {Country::Russia, 1, Achievement::WinR1},
    {Country::Turkey, 1, Achievement::WinT1},      {Country::Belgium, 1, Achievement::WinBE1},
    {Country::Netherlands, 1, Achievement::WinN1}, {Country::Portugal, 1, Achievement::WinP1},
    {Country::Serbia, 1, Achievement::WinSE1},     {Country::RestOfEurope, 1, Achievement::WinRE1},
    {Country::RestOfWorld, 1, Achievement::WinW1},
};

void UnlockTitle(const Club& champion)
{
    for (const TitleAchievement& title : kTitles)
        if (title.country == champion._countryID && title.tier == champion._tier)
            AchievementManager::UnlockAchievement(title.achievement);
}

// Meant for a club that has just won its league, which isn't checked here. One cup of either kind
// makes the double; with both, the double and the treble are unlocked together.
void UnlockDoubleAndTreble(const Club& champion)
{
    const bool hasCup = champion.HasWonDomesticCup(), hasContinentalCup = champion.HasWonInternationalCup();
    if (hasCup || hasContinentalCup)
        AchievementManager::UnlockAchievement(Achievement::WinLeagueAndCupDouble);
    if (hasCup && hasContinentalCup)
        AchievementManager::UnlockAchievement(Achievement::DoTheTreble);
}

void QueueHeadline(NewsPaperHeadline headline, CompetitionID competition, const Club* club)
{
    // Headlines that name no club carry -1 in its place.
    Newspaper::SetPendingNewspaper(headline, competition, club ? club->_clubID : -1, 1);
}

void CelebratePromotion(CompetitionID competition)
{
    QueueHeadline(NewsPaperHeadline::TeamPromoted, competition, nullptr);
    MoraleManager::UpdateConfidenceImmediatelyAfterPromotion();
}

void CelebrateSafety()
{
    // Staying up is news only if the user has admitted fears of relegation; otherwise this does
    // nothing.
    if (User().userMessageData.RelegationFearsAdmitted)
        QueueHeadline(NewsPaperHeadline::AvoidRelegation, CompetitionID::None, nullptr);
}

/// Promotion is always worth the squad's bonus, and relegation never is.
void PayForTarget(const Club& club)
{
    if (club.CheckForPromotion() || HasReachedTarget(club))
        club._financeController->PayEndOfSeasonRewardBonus();
}

/// Of those in the running, the one whose club took the greatest share of the possible points since that day, if it is
/// more than this.
template <class IsInTheRunning>
Staff* MostSuccessful(const std::vector<Club*>& clubs, Date since, float share, IsInTheRunning isInTheRunning)
{
    // Stays null when nobody in the running beats the given share, so callers must expect no
    // winner.
    Staff* best = nullptr;
    for (const Club* club : clubs)
    {
        Staff* manager = club->GetStaffMember(StaffType::Manager);
        if (!manager || !isInTheRunning(*club, *manager))
            continue;
        const Fixtures played = FixtureManager::GetFixturesForClubFromDate(club, since, true);
        const float possible = static_cast<float>(kPointsForWin * played.size());
        // A club without matches counts as 0, which also avoids dividing by zero. If a win is
        // worth 3 points, 10 points from 5 matches give 10 / 15, about 0.67.
        const float his = played.empty() ? 0 : static_cast<float>(PointsFrom(*club, played)) / possible;
        // Strictly greater, so of equal shares the club that comes first in the list keeps the
        // award.
        if (his > share)
        {
            best = manager;
            share = his;
        }
    }
    return best;
}
}

void League::CheckForCompetitionMessages(int /*result*/, Fixture& fixture, int /*ourRank*/, Club* opponent,
                                         int /*opponentRank*/)
{
    if (fixture._compID == _playoffID)
        TellAboutPlayoff(fixture, opponent);
    else if (AllPlayed())
        TellAboutSeason();
}

/// A club of the league above that wins only keeps its place, which makes no headline.
std::optional<NewsPaperHeadline> League::PlayoffHeadline(const Fixture& match, const Club* club) const
{
    // Null until the deciding match, so semi-finals and first legs yield no headline.
    const Club* beaten = BeatenFinalist(match);
    if (!beaten)
        return {};
    if (club == beaten)
        return NewsPaperHeadline::CupFinalLoss;
    return club == GetPlayoffOutcome().up ? std::optional(NewsPaperHeadline::TeamPromoted) : std::nullopt;
}

void League::TellAboutPlayoff(const Fixture& fixture, const Club* opponent) const
{
    // PlayoffHeadline also returns nothing for an undecided play-off. Without this check the last
    // branch below would take that for safety and celebrate too early.
    if (!BeatenFinalist(fixture))
        return;
    const std::optional<NewsPaperHeadline> headline = PlayoffHeadline(fixture, MyClub());
    if (headline == NewsPaperHeadline::TeamPromoted)
        CelebratePromotion(fixture._compID);
    else if (headline)
        QueueHeadline(*headline, fixture._compID, opponent);
    else
        CelebrateSafety();
    // For the club that had to defend its place this is the first look at the bonus, since
    // TellAboutSeason returns before paying it.
    PayForTarget(*MyClub());
}

/// When the league's last match has been played. Who has to defend his place in a play-off isn't safe yet.
void League::TellAboutSeason() const
{
    Club& club = *MyClub();
    if (club._leagueInfo.lost == 0)
        AchievementManager::UnlockAchievement(Achievement::SeasonUnbeaten);

    // The title is tested before promotion, so a champion who also goes up gets the headline of
    // the title. It also works in a top division, where no place is promoted.
    if (club._leagueRank == 1)
    {
        MoraleManager::UpdateConfidenceImmediatelyAfterWinningCompetition();
        QueueHeadline(NewsPaperHeadline::TeamwinsLeague, _compID, &club);
        RateAppManager::RateOurApp();
        UnlockTitle(club);
        UnlockDoubleAndTreble(club);
    }
    else if (club._leagueRank <= _automaticPromotion)
    {
        // With two automatic places only the runner-up arrives here, as the first has been dealt
        // with above.
        CelebratePromotion(_compID);
        RateAppManager::RateOurApp();
    }
    else if (club.CheckForRelegation())
        TickerTapeList::ShowWarning(&club, engine::Terms::Get("SeasonEndsInDropZone"));
    else if (HasRelegationPlayoff() && AtPlayoffPlace() == &club)
        return;
    else
        CelebrateSafety();
    PayForTarget(club);
}

Staff* League::GetManagerOfTheMonth() const
{
    const Date firstDay(DateManager::gameDate.Year(), DateManager::gameDate.Month(), 1);
    // A share of -1 lets even a manager without a point win, since 0 is greater than -1. Early in
    // a month, before anybody has played, the first club's manager who isn't a caretaker is
    // chosen.
    return MostSuccessful(_teams, firstDay, -1,
                          [](const Club&, const Staff& manager) { return manager._staffID != Staff::kCaretaker; });
}

Staff* League::GetManagerOfTheSeason() const
{
    // Starting from 0, a manager needs at least one point to be considered.
    return MostSuccessful(_teams, Date(), 0, [this](const Club& club, const Staff&) {
        // The club needs at least half as many fixtures as the league has clubs: 10 for 20 clubs.
        // Doubling instead of halving keeps odd numbers exact, so 21 clubs ask for 11.
        return 2 * FixtureManager::GetAllFixturesForClub(&club).size() >= _teams.size();
    });
}
