/*
 * Lists the reward screens for the catalogue with the game state each one needs, and answers the
 * hub when it asks whose turn it is to show something. The answers go through TakeTurn, which
 * opens a screen if something is due and no reward screen is up. They report whether one is up, so
 * a turn that was used can be told from one with nothing to show.
 */
#include "ui/panels/catalogue.h"
#include "engine/core/enum_names.h"
#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "screens/goals/rewards/daily_reward_pop_up.h"
#include "screens/goals/rewards/end_season_user_rewards.h"
#include "screens/goals/rewards/rewards_pop_up.h"
#include "show/dialogues.h"
#include "show/goals.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

// The result is also true when another reward screen was up already, so true doesn't mean that
// this Screen was opened.
template <class Screen>
static bool TakeTurn(bool isPending)
{
    if (isPending && !RewardScreen::IsShowingMsg())
        PanelManager::Open<Screen>();
    return RewardScreen::IsShowingMsg();
}

static bool TurnOfQueue()
{
    const Reward* next = RewardsList::GetNextEntry();
    // Honours and payments share one queue but not one screen. An empty queue falls to the second
    // branch, where false opens nothing and only the check for a screen that is up remains.
    return next && Reward::IsHonour(next->rewardtype) ? TakeTurn<BadgeAchievementRewardPopUp>(true)
                                                      : TakeTurn<RewardsPopUp>(next != nullptr);
}

static void EndSeasonInPlace(int place)
{
    Sample::OwnClub().SetCurrentRank(place);
    User().hitTargetBonus = 10000;
    User().targets.SetupSeasonTargets();
    SeasonRewards::endSeasonRewardsPending = true;
}

static void ListRewards(Catalogue& area)
{
    using enum RewardType;
    // The inner function captures copies, since it may run long after number and words have gone
    // out of scope.
    const auto earned = [](RewardType type, int number = 0, const std::string& words = {}) {
        return [=](auto&) { RewardsList::NewReward(type, number, words); };
    };
    const auto gifts = [](int agent) {
        return [=](auto&) {
            User().currentAgent = agent;
            DailyRewards::SetAwardsPending();
        };
    };

    // clang-format off
    area.Screen<RewardsPopUp>(Layer::PopUp, SceneID::Hub).SetUp(earned(MonthlyWage))
        .Variant("points").SetUp(earned(SportsClothingAmbassador))
        .Variant("level").SetUp(earned(XPLevelUP))
        .Variant("full").Before([] { User()._coins = User().GetCoinLimit() - 100; })
        .Variant("job").SetUp([](auto&) { RewardsList::NewReward(JobChange, 3, Sample::OwnClub()._clubName); })
        .Variant("sacked").Before([] { User().firedFromJob = true; }).SetUp(earned(JobChange, -5));
    area.Screen<BadgeAchievementRewardPopUp>(Layer::PopUp, SceneID::Hub)
        .SetUp([](auto&) { RewardsList::NewReward(Trophy, 5, CompetitionID::ChampionsLeague); })
        .Variant("badge").SetUp(earned(Badge, 4))
        .Variant("achievement").SetUp([](auto&) {
            RewardsList::NewReward(Achievement, 20, AchievementManager::GetRewardString(AchievementRewardType::Coins, 500));
        })
        .Variant("sponsor").SetUp(earned(SponsorUnlocked, 28));
    // Taps alternate between opening a gift and wrapping the next one. With two gifts or more, one
    // tap shows the first opened, and three show the second: open, wrap, open.
    area.Screen<DailyRewardPopUp>(Layer::PopUp, SceneID::Hub).SetUp(gifts(4))
        .Variant("coins").Then("tap #claim")
        .Variant("boost").Then("tap #claim").Then("tap #claim").Then("tap #claim");
    // Continue does nothing while lines are being paid, so the reputation variant keeps pushing
    // until the second page is there.
    area.Screen<EndSeasonUserRewards>(Layer::Overlay, SceneID::Hub)
        .SetUp([](auto&) { EndSeasonInPlace(1); })
        .Variant("paid").Then("wait 9")
        .Variant("reputation").Then("push #continue until #reputation").Then("wait 7")
        .Variant("relegated").SetUp([](auto&) { EndSeasonInPlace(24); User().hitTargetBonus = 0; }).Then("wait 5")
        .Variant("jobless").From("jobless").SetUp([](auto&) { SeasonRewards::endSeasonRewardsPending = true; });
    // clang-format on

    Show::TurnOfSeasonRewards.Answer([] { return TakeTurn<EndSeasonUserRewards>(SeasonRewards::IsPending()); });
    Show::TurnOfDailyReward.Answer([] { return TakeTurn<DailyRewardPopUp>(DailyRewards::IsRewardPending()); });
    Show::TurnOfReward.Answer(TurnOfQueue);
    Show::NextReward.Answer(TurnOfQueue);

    area.Step("reward",
              [](const std::string& kind) { RewardsList::NewReward(engine::FromName<RewardType>(kind).value(), -1); });
    // The awards are pending before the ticker is asked for its next message, the same call a
    // reward screen makes when it has gone.
    area.Step("new-day-online", [](const std::string&) {
        DailyRewards::SetAwardsPending();
        TickerTapeList::ShowNextMessage();
    });
}
static const Catalogue::Entry kRewards("goals/rewards", ListRewards);
