#include "ui/panels/catalogue.h"

#include "engine/storage/settings.h"
#include "online/sharing/social_manager.h"
#include "screens/account/sharing/earn_coins_panel.h"
#include "show/account.h"

static void ListSharing(Catalogue& area)
{
    area.Screen<EarnCoins_Panel>(Layer::Coins,
                                 {SceneID::Hub, SceneID::MatchDay, SceneID::Stadium, SceneID::UserCreation})
        .Variant("paid")
        .Before([] {
            SocialManager::GiveShareReward(engine::ShareSheet::Result::Shared, engine::Date::Today().AddDays(-10));
            engine::Settings::SetText("SocialFeedAddress", "https://example.org/news");
            engine::Settings::SetText("SocialPageAddress", "https://example.org");
        });
    area.Answer<EarnCoins_Panel>(Show::EarnCoins);
    Show::ShareScreenshot.Answer([] { ShareWhenStill(false); });
}

static const Catalogue::Entry kSharing("account/sharing", ListSharing);
