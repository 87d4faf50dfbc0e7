#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "goals/challenges/challenge.h"
#include "goals/row_of_kind.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using engine::Truncate;

/// What a challenge asks the first time, and how that moves with each success or failure.
struct Ladder
{
    float first;
    float harder = 0, easier = 0;
    float least = first, most = first;
};

struct Prize
{
    AchievementRewardType type;
    int amount;
};
constexpr Prize CoinPrize(int coins) { return {AchievementRewardType::Coins, coins}; }
constexpr Prize PointPrize(int points) { return {AchievementRewardType::DirectorsPoints, points}; }
constexpr Prize kMystery{AchievementRewardType::XP, 1};

struct PrimaryKind
{
    PrimaryTargetType kind;
    const char* term;
    Ladder ladder;
};
constexpr PrimaryKind kPrimaryKinds[] = {
    {PrimaryTargetType::EarnPoints, "TargetPrimaryEarnPoints", {12, +2, -1, 3, 15}},
    {PrimaryTargetType::ScoreGoals, "TargetScoreGoals", {10, +2, -1, 5, 20}},
    {PrimaryTargetType::GoStreak, "TargetPrimaryGoStreak", {6}},
    {PrimaryTargetType::CleanSheets, "TargetPrimaryCleanSheets", {3, +1, -1, 1, 6}},
};

enum class Measure { Count, YesOrNo, GoalsPerGame, ShareWon };

struct WeeklyKind
{
    WeeklyTargetType kind;
    const char* term;
    Prize prize;
    Measure measure = Measure::YesOrNo;
    Ladder ladder = {1};
};
using Weekly = WeeklyTargetType;
// clang-format off
constexpr WeeklyKind kWeeklyKinds[] = {
    {Weekly::Play50GamesConcedingLessThanGoals, "TargetPlay50GamesConcedingLessThanGoals",
                                                                      PointPrize(2),  Measure::GoalsPerGame, {2, -1, +1, 1, 3}},
    {Weekly::PlayMatches,            "TargetPlayMatches",             PointPrize(1),  Measure::Count,    {50}},
    {Weekly::SpendCoins,             "TargetSpendCoins",              PointPrize(2),  Measure::Count,    {50000, +25000, -25000, 25000, 500000}},
    {Weekly::WinRate,                "TargetWinRate",                 PointPrize(2),  Measure::ShareWon, {0.4f, +0.1f, -0.1f, 0.2f, 0.9f}},
    {Weekly::WinMatches,             "TargetWinMatches",              PointPrize(1),  Measure::Count,    {50}},
    {Weekly::ScoreGoals,             "TargetScoreGoals",              PointPrize(1),  Measure::Count,    {75, +25, -25, 25, 250}},
    {Weekly::ManagerOfTheWeek,       "TargetManagerOfTheWeek",        CoinPrize(300)},
    {Weekly::ManagerOfTheMonth,      "TargetManagerOfTheMonth",       CoinPrize(500)},
    {Weekly::PlayersInTeamOfTheWeek, "TargetPlayersInTeamOfTheWeek",  CoinPrize(500), Measure::Count,    {1, +1, -1, 1, 5}},
    {Weekly::PromoteYouthPlayer,     "TargetPromoteYouthPlayer",      CoinPrize(500)},
    {Weekly::PositiveTeamTalk,       "TargetPositiveTeamTalk",        CoinPrize(500)},
    {Weekly::WinAfterBeingBehind,    "TargetWinAfterBeingBehind",     CoinPrize(500)},
    {Weekly::WinningStreak,          "TargetWinningStreak",           kMystery,       Measure::Count,    {4, +1, -1, 2, 20}},
    {Weekly::ScoreMatchesStreak,     "TargetScoreMatchesStreak",      kMystery,       Measure::Count,    {6, +2, -2, 2, 20}},
    {Weekly::CleanSheetStreak,       "TargetCleanSheetStreak",        kMystery,       Measure::Count,    {4, +1, -1, 2, 20}},
    {Weekly::UnbeatenStreak,         "TargetUnbeatenStreak",          kMystery,       Measure::Count,    {8, +2, -2, 2, 20}},
    {Weekly::SignTransferFee,        "TargetSignTransferFee",         kMystery},
    {Weekly::HireAgent,              "TargetHireAgent",               kMystery},
    {Weekly::RetrainPlayer,          "TargetRetrainPlayer",           kMystery},
    {Weekly::BoostPlayersAttribute,  "TargetBoostPlayersAttribute",   kMystery},
    {Weekly::WatchU23Match,          "TargetWatchU23Match",           kMystery},
    {Weekly::TransferWindowProfit,   "TargetTransferWindowProfit",    kMystery,       Measure::YesOrNo,  {0}},
    {Weekly::StartFanbaseCampaign,   "TargetStartFanbaseCampaign",    kMystery},
    {Weekly::TrainStaffMember,       "TargetTrainStaffMember",        kMystery},
    {Weekly::ScoreGoalsInAMatch,     "TargetScoreGoalsInAMatch",      kMystery,       Measure::YesOrNo,  {4}},
};
// clang-format on
static_assert(std::size(kWeeklyKinds) == static_cast<std::size_t>(Weekly::Max));

/// In whole tenths, or 35 wins in 50 would fall a hair short of a share that reads 70 %.
float NextRung(const Ladder& ladder, const TargetRecord& record)
{
    if (record.timesTargetSet == 0)
        return ladder.first;
    const float next = record.lastTargetValue + (record.GetLastTargetCompleted() ? ladder.harder : ladder.easier);
    return std::clamp(engine::Rounded(next * 10) / 10, ladder.least, ladder.most);
}

CurrentTarget NewChallenge(float value, Prize prize)
{
    return {.targetValue = value, .reward = prize.amount, .rewardType = prize.type};
}

Prize DrawPrimaryPrize()
{
    const int luck = engine::Random::Below(0, 1000);
    return luck < 100 ? PointPrize(1) : luck < 300 ? kMystery : CoinPrize(500);
}

std::string OutOf(float done, float wanted)
{
    return Utils::StringFormat(engine::Terms::Get("ChallengeDoneOfWanted"), done, wanted);
}
float Ratio(float part, float whole) { return whole > 0 ? part / whole : 0; }
}

PrimaryTarget PrimaryTarget::After(const TargetRecord& record, PrimaryTargetType type)
{
    return {NewChallenge(NextRung(RowOfKind(kPrimaryKinds, type)->ladder, record), DrawPrimaryPrize()), type};
}

std::string PrimaryTarget::GetPrimaryTargetString() const
{
    const PrimaryKind* kind = RowOfKind(kPrimaryKinds, targetType);
    return kind ? Utils::StringFormat(engine::Terms::Get(kind->term), Truncate(targetValue)) : "";
}

ChallengeProgress PrimaryTarget::Progress() const
{
    if (targetType == PrimaryTargetType::Max)
        return {};
    return {GetPrimaryTargetString(), Ratio(progress1, targetValue), OutOf(progress1, targetValue), {}};
}

WeeklyTarget WeeklyTarget::After(const TargetRecord& record, WeeklyTargetType type)
{
    const WeeklyKind& kind = *RowOfKind(kWeeklyKinds, type);
    return {NewChallenge(NextRung(kind.ladder, record), kind.prize), type};
}

std::string WeeklyTarget::GetWeeklyTargetString() const
{
    const WeeklyKind* kind = RowOfKind(kWeeklyKinds, targetType);
    if (!kind)
        return {};
    const std::string& text = engine::Terms::Get(kind->term);
    if (kind->measure == Measure::ShareWon)
        return Utils::StringFormat(text, longTargetMatches, Truncate(engine::Rounded(targetValue * 100)));
    if (kind->measure == Measure::GoalsPerGame)
        return Utils::StringFormat(text, longTargetMatches, Truncate(targetValue));
    return Utils::StringFormat(text, Truncate(targetValue));
}

ChallengeProgress WeeklyTarget::Progress() const
{
    const WeeklyKind* kind = RowOfKind(kWeeklyKinds, targetType);
    if (!kind)
        return {};
    const std::string description = GetWeeklyTargetString();
    switch (kind->measure)
    {
    case Measure::YesOrNo:
        return {description, completed ? 1.0f : 0.0f, OutOf(completed, 1), {}};
    case Measure::GoalsPerGame:
        return {description, progress1 / longTargetMatches, OutOf(progress1, longTargetMatches),
                Utils::StringFormat(engine::Terms::Get("GoalsPerGameSoFar"), Ratio(progress2, progress1))};
    case Measure::ShareWon:
        return {description, progress1 / longTargetMatches,
                engine::PerCent(Truncate(Ratio(progress2 * 100, progress1))), OutOf(progress1, longTargetMatches)};
    default:
        return {description, Ratio(progress1, targetValue), OutOf(progress1, targetValue), {}};
    }
}
