#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"

/// A match as the user's club saw it. A shoot-out has a winner and a loser, but its kicks are no goals.
struct WeeklyTargetsController::Result
{
    FixtureType type;
    int scored, conceded;
    bool won, lost;
};

namespace
{
template <class Person>
bool IsOneOfOurs(const Person* person)
{
    return person && MyClub() && person->GetClub() == MyClub();
}

/// Counts a match for a challenge over fifty of them. True for the fiftieth, at which it is judged.
bool IsLastOfFifty(WeeklyTarget* challenge, int figure)
{
    if (!challenge || challenge->progress1 >= WeeklyTarget::longTargetMatches)
        return false;
    challenge->progress2 += figure;
    return ++challenge->progress1 >= WeeklyTarget::longTargetMatches;
}
}

void WeeklyTargetsController::OnMatchFinished(Fixture* fixture)
{
    if (!fixture || !MyClub())
        return;
    const bool atHome = fixture->_homeTeam == MyClub();
    const Club* winner = fixture->GetWinner();
    const Result result{.type = fixture->_fixtureType,
                        .scored = atHome ? fixture->HomeGoals() : fixture->AwayGoals(),
                        .conceded = atHome ? fixture->AwayGoals() : fixture->HomeGoals(),
                        .won = winner == MyClub(),
                        .lost = winner && winner != MyClub()};
    CountForPrimary(result);
    CountForWeekly(result);
}

/// Friendlies don't count, and only league matches do where points are wanted.
void WeeklyTargetsController::CountForPrimary(const Result& result)
{
    const PrimaryTargetType kind = primaryTarget.targetType;
    if (result.type == FixtureType::Friendly ||
        (kind == PrimaryTargetType::EarnPoints && result.type != FixtureType::League))
        return;

    if (primaryTarget.IsRunning())
    {
        float& progress = primaryTarget.progress1;
        if (kind == PrimaryTargetType::EarnPoints)
            progress += PointsFor(result.won - result.lost);
        else if (kind == PrimaryTargetType::ScoreGoals)
            progress += result.scored;
        else if (kind == PrimaryTargetType::GoStreak)
            progress = result.lost ? 0 : progress + 1;
        else
            progress += result.conceded == 0;
        if (progress >= primaryTarget.targetValue)
            PrimaryTargetCompleted();
    }

    if (primaryTargetMatchesRemaining > 0 && --primaryTargetMatchesRemaining == 0)
    {
        if (primaryTarget.IsRunning())
            RecordOf(kind).TargetFailed();
        primaryTargetMatchesRemaining = -1;
    }
}

void WeeklyTargetsController::CountForWeekly(const Result& result)
{
    using enum WeeklyTargetType;
    Count(PlayMatches, result.type != FixtureType::Friendly);
    Count(WinMatches, result.won);
    Count(ScoreGoals, result.scored);
    CountStreak(WinningStreak, result.won);
    CountStreak(ScoreMatchesStreak, result.scored > 0);
    CountStreak(CleanSheetStreak, result.conceded == 0);
    CountStreak(UnbeatenStreak, !result.lost);

    if (WeeklyTarget* rout = Running(ScoreGoalsInAMatch); rout && result.scored > rout->targetValue)
    {
        rout->progress1 = rout->targetValue;
        WeeklyTargetCompleted(*rout);
    }
    WeeklyTarget* defence = Running(Play50GamesConcedingLessThanGoals);
    if (IsLastOfFifty(defence, result.conceded) && defence->progress2 / defence->progress1 < defence->targetValue)
        WeeklyTargetCompleted(*defence);
    WeeklyTarget* wins = Running(WinRate);
    if (IsLastOfFifty(wins, result.won) && wins->progress2 / wins->progress1 >= wins->targetValue)
        WeeklyTargetCompleted(*wins);
}

void WeeklyTargetsController::OnTeamOfTheWeekAnnounced(const std::vector<Player*>& teamOfTheWeek,
                                                       const std::vector<Player*>& subs, Staff* manager)
{
    for (const auto* players : {&teamOfTheWeek, &subs})
        for (const Player* player : *players)
            Count(WeeklyTargetType::PlayersInTeamOfTheWeek, IsOneOfOurs(player));
    Count(WeeklyTargetType::ManagerOfTheWeek, IsOneOfOurs(manager));
}

void WeeklyTargetsController::OnManagerOfTheMonthAnnounced(Staff* manager)
{
    Count(WeeklyTargetType::ManagerOfTheMonth, IsOneOfOurs(manager));
}

void WeeklyTargetsController::OnSignPlayer(int transferFee)
{
    if (transferFee <= 0)
        return;
    Count(WeeklyTargetType::SignTransferFee);
    if (WeeklyTarget* profit = Running(WeeklyTargetType::TransferWindowProfit))
        profit->progress1 -= transferFee;
}

void WeeklyTargetsController::OnSellPlayer(int transferFee)
{
    if (WeeklyTarget* profit = Running(WeeklyTargetType::TransferWindowProfit); profit && transferFee > 0)
        profit->progress1 += transferFee;
}

void WeeklyTargetsController::OnTransferWindowOpen()
{
    if (WeeklyTarget* profit = Running(WeeklyTargetType::TransferWindowProfit))
        profit->progress1 = 0;
}

void WeeklyTargetsController::OnTransferWindowClosed() { Count(WeeklyTargetType::TransferWindowProfit, 0); }

WeeklyTarget* WeeklyTargetsController::Running(WeeklyTargetType type)
{
    for (WeeklyTarget& challenge : weeklyTargets)
        if (challenge.targetType == type && challenge.IsRunning())
            return &challenge;
    return nullptr;
}

void WeeklyTargetsController::Count(WeeklyTargetType type, int amount)
{
    WeeklyTarget* challenge = Running(type);
    if (!challenge)
        return;
    challenge->progress1 += amount;
    if (challenge->progress1 >= challenge->targetValue)
        WeeklyTargetCompleted(*challenge);
}

void WeeklyTargetsController::CountStreak(WeeklyTargetType type, bool goesOn)
{
    if (goesOn)
        Count(type);
    else if (WeeklyTarget* challenge = Running(type))
        challenge->progress1 = 0;
}

void WeeklyTargetsController::PrimaryTargetCompleted()
{
    constexpr auto kPraise = TickerTapePanelType::PrimaryTargetAchieved;
    primaryTarget.completed = true;
    RecordOf(primaryTarget.targetType).TargetCompleted();
    if (!TickerTapeList::IsTickerTapePending(kPraise))
        TickerTapeList::NewMessage(MyClub(), kPraise, "ButtonOkay", "SeeChallenges", 0, -1, -1, -1,
                                   primaryTarget.GetPrimaryTargetString());
    TargetCompleted.Raise();
}

void WeeklyTargetsController::WeeklyTargetCompleted(WeeklyTarget& challenge)
{
    challenge.completed = true;
    RecordOf(challenge.targetType).TargetCompleted();
    TargetCompleted.Raise();
}
