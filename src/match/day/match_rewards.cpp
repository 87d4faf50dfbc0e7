#include "match/day/match_rewards.h"

#include "engine/core/numbers.h"
#include "goals/store/exchange.h"
#include "match/match_engine.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Random;

namespace
{
constexpr int kLastTickBeforeTeamTalk = 459;
constexpr int kXPForWatchingADefeat = 25;

MatchPrize FewCoins() { return {MatchPrize::Coins, Random::Below(20, 60)}; }

/// Who stays longer may draw more.
MatchPrize DrawTacticalBonus(float modifier)
{
    if (modifier <= 0.7f)
        return {};
    const float luck = Random::Real(70, modifier * 100);
    return luck < 110   ? FewCoins()
           : luck < 125 ? MatchPrize{MatchPrize::Coins, Random::Below(50, 100)}
                        : MatchPrize{MatchPrize::DirectorPoints, 1};
}
}

void MatchPrize::Pay()
{
    if (amount <= 0 || std::exchange(isPaid, true))
        return;
    if (kind == Coins)
        User().AddCoins(amount = Exchange::CoinsThatFit(amount));
    else if (kind == XP)
        User().AddXP(amount);
    else
        User().AddDP(amount);
}

void MatchRewards::Follow(MatchEngine& match)
{
    _skipped = match.SkipMatch_Event.Subscribe([this, &match] { MatchSkipped(match.GetMatchTicks()); });
}

void MatchRewards::MatchSkipped(int matchTicks)
{
    matchSkipTime = matchTicks;
    if (matchTicks <= kLastTickBeforeTeamTalk)
        HalfTimeTeamTalkSkipped();
}

float MatchRewards::GetMatchSkippedModifier() const
{
    const float minutes = matchSkipTime < 0 ? 90 : std::min(static_cast<float>(matchSkipTime) / 10, 90.0f);
    return (minutes / (halfTimeTeamTalksSkipped ? 1.2f : 1) + 40) / 100;
}

void MatchRewards::Award(const Fixture& match)
{
    if (std::exchange(_isAwarded, true))
        return;
    const bool runsSide = IsFootballRole(User().userRole);
    const float modifier = runsSide ? GetMatchSkippedModifier() : 1;
    const auto experience = [&](int full) {
        return engine::Truncate(Utils::RoundToIncrement(modifier * static_cast<float>(full), 10));
    };
    const Club* winner = match.GetWinner();
    coinsAwarded = {MatchPrize::Coins, winner && winner == MyClub() ? User().GetWinBonus() : 0};
    xpAwarded = {MatchPrize::XP, !winner              ? experience(RUDUser::GetDrawBonusXP())
                                 : winner == MyClub() ? experience(RUDUser::GetWinBonusXP())
                                 : modifier > 1       ? kXPForWatchingADefeat
                                                      : 0};
    if (runsSide)
        tacticalBonus = DrawTacticalBonus(modifier);
}

void MatchRewards::DrawDailyBonus()
{
    if (dailyBonus)
        return;
    const int luck = Random::Below(0, 100);
    dailyBonus = luck < 55   ? FewCoins()
                 : luck < 85 ? MatchPrize{MatchPrize::XP, Random::Below(10, 30)}
                             : MatchPrize{MatchPrize::DirectorPoints, 1};
}

void MatchRewards::PayAll()
{
    for (MatchPrize* prize : {&coinsAwarded, &xpAwarded, &tacticalBonus, &dailyBonus})
        prize->Pay();
}
