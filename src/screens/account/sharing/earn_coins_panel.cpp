#include "screens/account/sharing/earn_coins_panel.h"

#include "goals/store/exchange.h"
#include "online/sharing/social_manager.h"
#include "online/support.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/ui_manager.h"

/// The screen blinks like a camera.
void ShareWhenStill(bool asPost)
{
    constexpr float kShutter = 0.08f;
    PanelManager* screens = PanelManager::Instance();
    screens->StartRoutine([screens, asPost]() -> engine::Routine {
        co_await engine::Until([screens] { return !screens->IsAnyTransitioning(); });
        asPost ? SocialManager::Get().Tweet() : SocialManager::Get().ShareScreenshot();
        co_await engine::NextFrame(); // the picture is taken at the end of this one
        UIManager::Instance()->Hide();
        co_await engine::Seconds(kShutter);
        UIManager::Instance()->Show();
    });
}

void EarnCoins_Panel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Post", [this] {
        Dismiss();
        ShareWhenStill(true);
    });
    layout.On("Follow", [] { Support::Open(Support::Address::SocialFeed); });
    layout.On("Like", [] { Support::Open(Support::Address::SocialPage); });
}

/// Who has had this month's coins may post all the same, but is told first that it pays nothing.
void EarnCoins_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    const int days = SocialManager::DaysUntilReward();
    const int coins = Exchange::CoinsThatFit(SocialManager::TweetGameReward);
    screen["reward"].Term("PlusAmount", coins > 0 ? coins : SocialManager::TweetGameReward);
    if (days > 0)
        screen["hint"].Term(days == 1 ? "EarnAgainTomorrow" : "EarnAgainInDays", days);
    else
        screen["hint"].Term(coins > 0 ? "EarnPostHint" : "EarnWalletFull");
    screen["post"].Show(days < SocialManager::kDaysBetweenRewards);
    screen["follow"].Show(Support::Has(Support::Address::SocialFeed));
    screen["like"].Show(Support::Has(Support::Address::SocialPage));
}
