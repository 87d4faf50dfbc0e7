#include "engine/core/numbers.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/money.h"
#include "goals/store_manager.h"
#include "goals/targets_controller.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

bool FanbaseCampaignController::CanPropose(const Club& club, CampaignType campaign) const
{
    return club.GetStaffMember(StaffType::CommercialManager) && !IsCampaignRunning(campaign);
}

void FanbaseCampaignController::Propose(const Club& club, CampaignType campaign) const
{
    using enum TickerTapePanelType;
    if (CanPropose(club, campaign))
        TickerTapeList::NewMessage(club.GetStaffMember(StaffType::CommercialManager),
                                   campaign == CampaignType::EmergingMarkets ? EMCampaignConf : CampaignConf, "BtnNo",
                                   "BtnYes", TickerTapeList::kFirst, static_cast<int>(campaign));
}

void FanbaseCampaignController::StartCampaign(CampaignType campaign)
{
    switch (campaign)
    {
    case CampaignType::SocialMedia:
        socialMediaCampaignRunning = true;
        socialMediaCampaignTotalFanbase = socialMediaCampaignDurationMonths = 0;
        break;
    case CampaignType::Community:
        communityCampaignRunning = true;
        communityCampaignTotalFanbase = communityCampaignDurationMonths = 0;
        break;
    case CampaignType::EmergingMarkets:
        emergingMarketsCampaignDaysLeft = emergingMarketsCampaignLength;
        emergingMarketsCampaignTotalFanbase = 0;
        break;
    case CampaignType::Max:
        return;
    }
    User().targets.OnStartFanbaseCampaign(campaign);
}

bool FanbaseCampaignController::IsCampaignRunning(CampaignType campaign) const
{
    return (campaign == CampaignType::SocialMedia && socialMediaCampaignRunning) ||
           (campaign == CampaignType::Community && communityCampaignRunning) ||
           (campaign == CampaignType::EmergingMarkets && emergingMarketsCampaignDaysLeft > 0);
}

int FanbaseCampaignController::GetCampaignCost(const Club* club, CampaignType campaign)
{
    if (campaign == CampaignType::EmergingMarkets)
        return StoreManager::GetBasePrice(StoreManager::PurchaseID::EmergingMarketsCampaign);
    if (!club || campaign == CampaignType::Max)
        return 0;
    return club->_fanbase / (campaign == CampaignType::SocialMedia ? 200 : 350);
}

int FanbaseCampaignController::GetWeeklyCosts(const Club* club) const
{
    int costs = 0;
    for (const CampaignType campaign : {CampaignType::SocialMedia, CampaignType::Community})
        costs += IsCampaignRunning(campaign) ? GetCampaignCost(club, campaign) : 0;
    return costs;
}

float FanbaseCampaignController::GetCommercialManagerInfluence(Club* club)
{
    const Staff* manager = club ? club->GetStaffMember(StaffType::CommercialManager) : nullptr;
    return manager ? 1 + (manager->GetRating() - club->GetClubRating()) / 100.0f : 1;
}

/// New markets bring a hundredth more fans each week. The campaigns at home bring a tenth less with every month.
void FanbaseCampaignController::ApplyFanbaseIncrease(Club& club, CampaignType campaign)
{
    const auto win = [&club](float share, int& latest, int& total) {
        latest = club.AdjustFanbase(engine::Truncate(share * GetCommercialManagerInfluence(&club) * club._fanbase));
        Money::Add(total, latest);
    };
    const auto freshness = [](int& months) {
        const float left = std::clamp(1 - 0.1f * months, 0.1f, 1.0f);
        Money::Add(months, 1);
        return left;
    };
    if (campaign == CampaignType::SocialMedia)
        win(freshness(socialMediaCampaignDurationMonths) * 0.005f, socialMediaCampaignMonthlyFanbase,
            socialMediaCampaignTotalFanbase);
    else if (campaign == CampaignType::Community)
        win(freshness(communityCampaignDurationMonths) * 0.001f, communityCampaignMonthlyFanbase,
            communityCampaignTotalFanbase);
    else
        win(0.01f, emergingMarketsCampaignWeeklyFanbase, emergingMarketsCampaignTotalFanbase);
}

void FanbaseCampaignController::DailyUpdate(Club* club)
{
    constexpr int kDaysResultIsShown = 30;
    if (!club)
        return;
    Money::Take(emergingMarketsCampaignDaysLeft, 1);
    const int daysLeft = emergingMarketsCampaignDaysLeft;
    if (daysLeft >= 0 && daysLeft % 7 == 0)
        ApplyFanbaseIncrease(*club, CampaignType::EmergingMarkets);
    if (daysLeft == -kDaysResultIsShown)
        emergingMarketsCampaignTotalFanbase = 0;

    if (Staff* manager = daysLeft == 0 ? club->GetStaffMember(StaffType::CommercialManager) : nullptr)
        Letter{.kind = MailType::CampaignReport,
               .sender = manager->_name,
               .staff = manager,
               .club = club,
               .values = {static_cast<int>(CampaignType::EmergingMarkets), emergingMarketsCampaignTotalFanbase},
               .expiry = 14}
            .Send();
}

void FanbaseCampaignController::MonthlyUpdate(Club* club)
{
    if (!club)
        return;
    lastMonthsFanbase = club->_fanbase;
    socialMediaCampaignMonthlyFanbase = communityCampaignMonthlyFanbase = 0;
    for (const CampaignType campaign : {CampaignType::SocialMedia, CampaignType::Community})
        if (IsCampaignRunning(campaign))
            ApplyFanbaseIncrease(*club, campaign);
}

void FanbaseCampaignController::EndOfSeason(Club*) { socialMediaCampaignRunning = communityCampaignRunning = false; }

void FanbaseCampaignController::ChangeClub(Club* club)
{
    *this = {};
    lastMonthsFanbase = club ? club->_fanbase : 0;
}
