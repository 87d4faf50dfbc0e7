#include "goals/rewards/season_rewards.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/text/format.h"
#include "engine/text/terms.h"
#include "finance/board/board_expectations.h"
#include "goals/rewards_list.h"
#include "goals/targets_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/user/user_reputation.h"

#include <algorithm>

namespace
{
using engine::Terms;
using SeasonLines = std::vector<SeasonRewardLine>;

const std::string& PromotionText(const Club& club)
{
    const bool throughPlayoffs = club._leagueRank > club._currentLeague->GetPromotionCount(true);
    return Terms::Get(throughPlayoffs ? "JustPromotion" : "Promotion");
}

void AddTargetCoins(SeasonLines& lines)
{
    const TargetsController& targets = User().targets;
    for (int slot = 0; targets.GetTargetReward(slot) > 0; ++slot)
    {
        SeasonRewardLine& line = lines.emplace_back();
        line.amount = static_cast<float>(targets.GetTargetReward(slot));
        targets.GetTargetInfo(slot, line.title, line.expectation, line.current, line.complete);
        if (targets.GetTarget(slot) == TargetsController::TargetType::LeagueTarget && !line.complete &&
            MyClub()->CheckForPromotion())
            line.current = engine::FormatText(Terms::Get("SeasonTableDecides"), line.current);
    }
}

void AddLeagueCoins(SeasonLines& lines, const Club& club)
{
    SeasonRewardLine line{.title = CompetitionManager::GetCompetitionName(club._currentLeague->_compID),
                          .complete = true};
    if (club._leagueRank == 1)
    {
        const int tier = club.GetTier(true);
        line.expectation = Terms::Get("RewardWinLeague");
        line.leagueMilestone = true;
        line.amount = tier == 1 ? 5000 : tier == 2 ? 3000 : 2000;
    }
    else if (club.CheckForPromotion())
    {
        line.expectation = PromotionText(club);
        line.amount = static_cast<float>(Reward::GetRewardAmount(RewardType::Promotion));
    }
    else
        return;
    lines.push_back(line);
}

/// A season's work adds to a name until the club ends eleven places lower than expected. The dugout is judged harder.
float ReputationForFinish(const Club& club)
{
    const float change = std::clamp((club._expectedRank - club._leagueRank + 11) / 10.0f, -3.0f, 2.0f);
    return IsFootballRole(User().userRole) ? 1.5f * change : change;
}

float ReputationForTitle(int tier) { return tier == 1 ? 5 : tier == 2 ? 3 : tier <= 4 ? 2 : 1.5f; }

float ReputationForPromotion(int tier)
{
    if (IsFootballRole(User().userRole))
        return 4;
    return tier <= 2 ? 5 : tier <= 4 ? 2.5f : 1.5f;
}

/// Nobody blames a man who has only just come.
float ReputationForRelegation()
{
    if (User().GetTimeAtClub() < 30)
        return 0;
    return IsFootballRole(User().userRole) ? -6 : -5;
}

void AddReputation(SeasonLines& lines, const Club& club)
{
    constexpr auto kReputation = EndSeasonUserRewardsType::reputation;
    if (const float change = ReputationForFinish(club); change != 0)
    {
        const bool isHit = HasReachedTarget(club);
        lines.push_back({.pays = kReputation,
                         .title = Terms::Get("RewardHitSeasonTarget"),
                         .expectation = !isHit && change > 0 ? Terms::Get("SeasonMissedByLittle") : "",
                         .complete = isHit,
                         .amount = change});
    }

    const std::string league = CompetitionManager::GetCompetitionName(club._currentLeague->_compID);
    const auto milestone = [&](const std::string& title, bool isGood, float change) {
        lines.push_back({kReputation, title, league, {}, isGood, true, change});
    };
    if (club._leagueRank == 1)
        milestone(Terms::Get("RewardWinLeague"), true, ReputationForTitle(club.GetTier(true)));
    if (club.CheckForPromotion())
        milestone(PromotionText(club), true, ReputationForPromotion(club.GetTier(true)));
    else if (club.CheckForRelegation())
        milestone(Terms::Get("Relegation"), false, ReputationForRelegation());
}
}

int& SeasonRewards::clubID = OfCareer("seasonRewardsClub", -1);

Club* SeasonRewards::GetClub() { return clubID < 0 ? MyClub() : DataManager::Instance()->FindClub(clubID); }

engine::Date SeasonRewards::GetDay(int year) { return OnOrAfter({year, May, 29}, Wednesday); }

void SeasonRewards::SetPending() { endSeasonRewardsPending = User().targets.AreTargetsSet(); }

void SeasonRewards::SettleContract()
{
    if (const engine::Date today = DateManager::gameDate; today <= GetDay(today.Year()))
        SetPending();
    Open();
    User().targets.ClearTargets();
}

/// A contract without a target bonus brings no coins at all, not even for a title.
void SeasonRewards::Open()
{
    if (!endSeasonRewardsPending)
        return;
    endSeasonRewardsPending = false;
    lines.clear();
    paid = 0;
    clubID = User()._club;
    AddTargetCoins(lines);
    const Club* club = MyClub();
    if (!club || !club->_currentLeague)
        return;
    if (!lines.empty())
        AddLeagueCoins(lines, *club);
    AddReputation(lines, *club);
}

bool SeasonRewards::PayNext()
{
    if (paid >= lines.size())
        return false;
    const SeasonRewardLine& line = lines[paid++];
    if (line.pays == EndSeasonUserRewardsType::coins && line.complete)
        User().AddCoins(engine::Truncate(line.amount));
    else if (line.pays == EndSeasonUserRewardsType::reputation && line.amount != 0)
        AdjustReputationAt(GetClub(), line.amount);
    return true;
}
