#include "online/sharing/social_manager.h"

#include "engine/scene/screenshot.h"
#include "engine/scene/stage.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "show/notices.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Settings;
using engine::ShareSheet;
using engine::Terms;

static constexpr const char* kDayOfLastReward = "TwitterShareReceived";

static std::string WordsOfShare(bool isPost)
{
    const std::string address = Settings::GetText("MakersAddress");
    if (!isPost)
        return address;
    return address.empty() ? "#Corvallen" : "#Corvallen " + address;
}

/// A user who has closed the sheet himself needs no word of it.
static void TellOutcome(const ShareSheet::Outcome& outcome, int coins)
{
    if (outcome.result == ShareSheet::Result::Shared)
        Show::Notification(coins > 0 ? Utils::StringFormat(Terms::Get("ShareSavedAndPaid"), coins)
                                     : Terms::Get("ShareSaved"),
                           Utils::StringFormat(Terms::Get("ShareSavedWhere"), outcome.target), true);
    else if (!outcome.target.empty())
        Show::Notification(Terms::Get("ShareFailed"), outcome.target, true);
}

SocialManager& SocialManager::Get()
{
    SocialManager* manager = engine::Stage::Survivors().GetBelow<SocialManager>();
    return manager ? *manager : engine::Stage::Survivors().AddChild("SocialManager").Add<SocialManager>();
}

void SocialManager::Share(bool isPost)
{
    if (!std::exchange(SharePending, true))
        StartRoutine(TakeAndShare(isPost));
}

engine::Routine SocialManager::TakeAndShare(bool isPost)
{
    co_await engine::EndOfFrame();
    const auto done = [self = engine::Ref<SocialManager>(this), isPost](const ShareSheet::Outcome& outcome) {
        if (self)
            self->SharePending = false;
        const bool hasUser = DataManager::Instance() && DataManager::Instance()->CurrentUser;
        TellOutcome(outcome, isPost && hasUser ? GiveShareReward(outcome.result) : 0);
    };
    const engine::Files::Path picture = engine::Files::LogFolder() / "shared img.png";
    try
    {
        engine::Files::CreateFolder(picture.parent_path());
        engine::Screenshot::Write(picture);
    }
    catch (const std::exception& error)
    {
        done({ShareSheet::Result::NotShared, error.what()});
        co_return;
    }
    ShareSheet::Open(picture, WordsOfShare(isPost), done);
}

/// Only the day of the year is remembered, and every year counts as 365 days.
int SocialManager::DaysUntilReward(engine::Date today)
{
    constexpr int kYear = 365;
    if (!Settings::Has(kDayOfLastReward))
        return 0;
    const int since = today.DayOfYear() - std::clamp(Settings::GetInt(kDayOfLastReward), 0, kYear + 1);
    return std::max(0, kDaysBetweenRewards - (since < 0 ? since + kYear : since));
}

int SocialManager::GiveShareReward(ShareSheet::Result result, engine::Date today)
{
    if (result != ShareSheet::Result::Shared || DaysUntilReward(today) > 0)
        return 0;
    const int before = User().GetCoinBalance();
    User().AddCoins(TweetGameReward);
    const int paid = User().GetCoinBalance() - before;
    if (paid > 0) // a full wallet doesn't cost him the month's coins
        Settings::SetInt(kDayOfLastReward, today.DayOfYear());
    return paid;
}
