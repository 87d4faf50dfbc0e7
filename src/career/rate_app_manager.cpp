#include "career/rate_app_manager.h"

#include "engine/storage/settings.h"
#include "online/support.h"

static constexpr const char* kWinsSinceAsked = "RatingWins";
static constexpr const char* kHasAnswered = "RatingAnswered";
static constexpr int kWinsBeforeAsking = 10;

bool RateAppManager::CanRateOurApp()
{
    return Support::Has(Support::Address::StorePage) && !engine::Settings::Has(kHasAnswered) &&
           engine::Settings::GetInt(kWinsSinceAsked) >= kWinsBeforeAsking;
}

void RateAppManager::RateOurApp()
{
    if (CanRateOurApp())
        ratingPending = true;
}

void RateAppManager::IncreaseCustomEvents()
{
    if (const int wins = engine::Settings::GetInt(kWinsSinceAsked); wins < kWinsBeforeAsking)
        engine::Settings::SetInt(kWinsSinceAsked, wins + 1);
}

void RateAppManager::DoRateOurApp()
{
    ratingPending = false;
    engine::Settings::Delete(kWinsSinceAsked);
}

void RateAppManager::OnLikeApp()
{
    engine::Settings::SetInt(kHasAnswered, 1);
    Support::Open(Support::Address::StorePage);
}

void RateAppManager::OnRefuseRateApp() { engine::Settings::SetInt(kHasAnswered, 0); }
