#include "messages/club/club_talk.h"

#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/cups/two_legged_tie.h"
#include "messages/club/injury_reports.h"
#include "messages/press_question.h"
#include "staff/desk/selection_orders.h"

using namespace club_talk;

namespace
{
void AskIfFresh(Question question)
{
    if (UserRunsFootball() && Memory().CanAskPreMatchQuestion(question))
        AskAtNextMatch(question);
}

bool IsFarAheadOfTarget(const Club& club)
{
    switch (club.GetExpectedFinish())
    {
    case ExpectedFinish::AvoidRelegation:
        return PlacesBehind(club) < -10;
    case ExpectedFinish::MidTable:
        return PlacesBehind(club) < -6;
    case ExpectedFinish::Playoffs:
        return club._leagueRank <= 3;
    case ExpectedFinish::Promotion:
        return club._leagueRank <= 2;
    default:
        return false;
    }
}

void PrintPraise(const AfterMatch& after)
{
    using enum NewsPaperHeadline;
    constexpr Headline kPraise[] = {SuperPerformance,
                                    TeamLookingGood,
                                    SoFarSoGood,
                                    PlayersAndManagementDeserveCredit,
                                    AnotherSolidPerformance,
                                    FansHailGoodTeam,
                                    FansHopeTeamCanKeepPerforming,
                                    ManagerDoingFineJob,
                                    StillMoreToCome,
                                    WeWillKeepImproving,
                                    FansSupportAmazing,
                                    HailsTheManagerAndThePlayers,
                                    ManagementAndPlayersFocused};
    const Headline praise = Random::AnyOf(kPraise);
    Print(praise, after.opponent._clubID);
    if (praise == PlayersAndManagementDeserveCredit)
        AskAtNextMatch(Question::PressConfQ5);
}

void CelebrateWin(const AfterMatch& after)
{
    Club& club = after.club;
    const int wins = club.GetCurrentWinningStreak(0);
    if (wins >= 4 && wins % 2 == 0)
        Print(Headline::WinStreak, wins);
    if (club._seasonStats.won == 1)
        Say(&club, FirstWin);
    if (IsWeekOfVerdicts() && (DateManager::GetWeek() == 20 || wins >= 2) && IsFarAheadOfTarget(club))
        PrintPraise(after);
    if (IsFrom(September, April) && club.GetCurrentUnbeatenStreak(3) == 3)
        AskIfFresh(Question::PressConfTeamGoodLastFew);
}

void CountMatchesWithoutWin(const AfterMatch& after)
{
    Club& club = after.club;
    const Matches matches = LastMatches(club, 0);
    const auto lastWin = std::ranges::find(matches, &club, &Fixture::GetWinner);
    const auto run = static_cast<int>(lastWin - matches.begin());
    if (run >= 5 && (run - 5) % 3 == 0)
        Print(Headline::WinlessRun, run);
    if (run >= 10 && HasMatchesLeft(club) && ManagerOf(club).GetRating() < 40 && PlacesBehind(club) > 0 &&
        MayRepeat(PlayersAskforChange))
        TellInDays(1, OneOf(after.eleven), PlayersAskforChange);
    if (matches.size() >= 3 && club.GetPointsEarnedInLastXGames(3, false) <= 2)
        AskIfFresh(Question::PressConfTeamPoorLastFew);
}

/// Every eighth match, board, fans and press look at the last six.
void ReviewForm(Club& club)
{
    const int played = club.GetGamesPlayed(), points = club.GetPointsEarnedInLastXGames(6, false);
    if (played == 0 || played % 8 != 0 || User().GetTimeInCurrentJob() <= 7 || !HasMatchesLeft(club) || points < 0)
        return;
    if (!IsChairman() && (points >= 12 || points <= 5))
        Say(&club, points >= 12 ? BoardPleasedWithForm : BoardConcernedWithForm);
    if (points < 5)
    {
        AskAtNextMatch(Question::Points2);
        Print(Headline::FansUnrest);
    }
    else if (points <= 7 && Random::Between(1, 99) <= 40)
        AskAtNextMatch(Random::Between(1, 99) <= 50 ? Question::Points1 : Question::Points3);
}

void YawnAtGoalDrought(const AfterMatch& after)
{
    const Matches lately = LastMatches(after.club, after.result < 0 ? 20 : 0);
    if (after.club.GetGamesPlayed() > 10 && PlacesBehind(after.club) > 0 && lately.size() >= 10 &&
        GoalsOf(after.club, lately) <= 7)
        PrintIfFresh(Headline::BoringFootball);
}
}

/// A match that is caught up on a later day passes without a word.
void Club::CheckForPostMatchMessages(int result, int /*matchDurationInMins*/, int meddlingCost)
{
    Fixture* match = GameController::Instance() ? GameController::Instance()->GetTodaysFixture() : nullptr;
    if (!match || !match->Involves(this) || !match->_played || match->GetMatchDate() != Today())
        return;
    Memory().pendingScoutReport = -1;
    Memory().UpdateMatchHistory(result);
    SelectionOrders::EndWithMatch();

    const auto rankOf = [&](Club& club) {
        return match->_fixtureType == FixtureType::League ? club._leagueRank : 100 - club.GetClubRating();
    };
    Club& opponent = *OpponentOf(*this, *match);
    const AfterMatch after = {
        *this, *match, opponent, result, rankOf(*this), rankOf(opponent), _squadController->GetLastStartingEleven()};
    KeepRecords(after);
    // Trophies first: the paper has room for three stories only.
    CheckForCompetitionMessages(result, *match, after.ourRank, opponent, after.theirRank);
    result > 0 ? CelebrateWin(after) : CountMatchesWithoutWin(after);
    const int unbeaten = GetCurrentUnbeatenStreak(0);
    if (unbeaten >= 6 && unbeaten % 3 == 0)
        Print(Headline::UnbeatenRun, unbeaten);
    ReportInjuries(*this, false);
    ReviewForm(*this);
    YawnAtGoalDrought(after);
    ReactToResult(after, meddlingCost);
}

/// Leagues and national cups have their own words; the continental cups have these.
void Club::CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club& opponent, int opponentRank)
{
    const CompetitionID cup = fixture._compID;
    if (!CompetitionManager::GetContinental(cup))
        return CompetitionManager::CheckForCompetitionMessages(result, fixture, ourRank, &opponent, opponentRank);

    const int roundsToCome = CompetitionManager::GetRoundCount(cup) - fixture._round;
    const bool isOut = fixture._replay >= 0 && DecideTie(fixture).loser == this;
    if (roundsToCome == 0 && result > 0)
        Newspaper::SetPendingNewspaper(Headline::TeamWinsCups, cup, _clubID, 1);
    else if (roundsToCome == 0 && result < 0)
        Newspaper::SetPendingNewspaper(Headline::CupFinalLoss, cup, opponent._clubID, 1);
    else if (isOut && roundsToCome == 1)
        Newspaper::SetPendingNewspaper(Headline::TeamLosesInSemiFinalOfAnyCup, cup, -1, 1);
    else if (isOut && ourRank < opponentRank - 10)
        Newspaper::SetPendingNewspaper(Headline::TeamLosesCupGameToLowRankedTeam, cup, -1, 1);
}

void Club::CheckForBasicMatchHeadline(int result, const Fixture& fixture, Club& opponent,
                                      const std::vector<Player*>& lastEleven)
{
    using enum NewsPaperHeadline;
    // By the result, and by whether the opponent is much weaker, a match for us, or much stronger.
    constexpr Headline kReports[3][3] = {
        {LosevSmallTeam, Loss, LosevBigTeam}, {DrawvSmallTeam, Draw, DrawvBigTeam}, {WinvSmallTeam, Win, WinvBigTeam}};
    const bool isTieDecidedOtherwise = fixture._replay >= 0 && (DecideTie(fixture).loser == this) != (result < 0);
    if (Newspaper::IsPendingNewsPaperHeadline() || isTieDecidedOtherwise)
        return;
    const int theirEdge = opponent.GetClubRating() - GetClubRating();
    const Headline report = kReports[std::clamp(result, -1, 1) + 1][theirEdge > 5 ? 2 : theirEdge < -5 ? 0 : 1];
    const auto goalsOf = [](const Player* player) { return player->_lastMatchStats._goals; };
    const auto scorer = std::ranges::max_element(lastEleven, {}, goalsOf);
    const bool namesScorer = report == Win && scorer != lastEleven.end() && goalsOf(*scorer) > 0;
    Newspaper::SetPendingNewspaper(report, opponent._clubID, CompetitionManager::GetFixtureVenue(fixture),
                                   namesScorer ? (*scorer)->_pID : -1, fixture._gameID);
}
