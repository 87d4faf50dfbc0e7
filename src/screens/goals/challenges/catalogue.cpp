#include "ui/panels/catalogue.h"
#include "calendar/diary/diary_manager.h"
#include "goals/weekly_targets_controller.h"
#include "screens/goals/challenges/targets_display_panel.h"
#include "screens/goals/challenges/targets_reward_pop_up.h"
#include "show/goals.h"
#include "ui/panels/samples.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// A week that is the same whenever it is played: 1,000 coins short of a reward, 20 matches into the fifty, and a
/// mystery reward to be claimed.
static void SetKnownChallenges(const std::string& = {})
{
    WeeklyTargetsController& challenges = User().weeklyTargets;
    challenges.CheckForChallengeExpirationAndGeneration();
    auto& [spending, defending, signing] = challenges.weeklyTargets;
    spending = WeeklyTarget::After({}, WeeklyTargetType::SpendCoins);
    spending.progress1 = spending.targetValue - 1000;
    defending = WeeklyTarget::After({}, WeeklyTargetType::Play50GamesConcedingLessThanGoals);
    defending.progress1 = 20;
    defending.progress2 = 27;
    signing = WeeklyTarget::After({}, WeeklyTargetType::SignTransferFee);
    challenges.OnSignPlayer(1);
    WeeklyTargetsController::TargetsUpdated.Raise();
}

static void ListChallenges(Catalogue& area)
{
    using enum MysteryRewardType;
    const auto won = [](MysteryRewardType type, int value) {
        return [=](auto& popUp) { popUp.ShowReward({type, value, DateManager::gameDate.AddDays(3)}); };
    };

    // clang-format off
    area.Screen<TargetsDisplayPanel>(Layer::Main, SceneID::Hub).Before([] { SetKnownChallenges(); })
        .Variant("claimed").Before([] { SetKnownChallenges(); User().weeklyTargets.OnCoinsSpent(4000); }).Then("tap #claim")
        .Variant("early").Before([] { User().weeklyTargets = {}; DateManager::SetDate(Date(2026, 7, 20)); });
    area.Screen<TargetsRewardPopUp>(Layer::PopUp, SceneID::Hub)
        .SetUp(won(DiaryEvent, static_cast<int>(::DiaryEvent::squadStaffLuxuryBreak)))
        .Variant("youth").SetUp([](auto& popUp) { popUp.ShowReward({YouthPlayerDiscovered, Sample::OwnPlayer()._pID}); })
        .Variant("staff").SetUp([](auto& popUp) {
            popUp.ShowReward({StaffUpgrade, Sample::OwnClub().GetStaffMember(StaffType::HeadCoach)->_staffID});
        })
        .Variant("budget").SetUp(won(BudgetBoost, 1'250'000))
        .Variant("fans").SetUp(won(FanConfidenceBoost, 5));
    // clang-format on
    area.Answer<TargetsDisplayPanel>(Show::Challenges);
    area.Step("known-challenges", SetKnownChallenges);
}
static const Catalogue::Entry kChallenges("goals/challenges", ListChallenges);
