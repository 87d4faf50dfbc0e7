#include "screens/business/commercial/fanbase_homepage_panel.h"

#include "engine/text/terms.h"
#include "finance/club_post.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/fans/fan_concerns.h"
#include "finance/fans/ticket_office.h"
#include "goals/store_manager.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "screens/business/business_views.h"
#include "show/staff.h"
#include "squad/morale/trust_points.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using Campaign = FanbaseCampaignController::CampaignType;

struct ConcernLook
{
    const char *icon, *term, *why;
};
// clang-format off
constexpr ConcernLook kConcernLooks[] = {
    {"chart",    "ConcernForm",         "ConcernFormWhy"},         {"table",    "ConcernPosition", "ConcernPositionWhy"},
    {"whistle",  "ConcernManager",      "ConcernManagerWhy"},      {"staff",    "ConcernStaff",    "ConcernStaffWhy"},
    {"shirt",    "ConcernDepth",        "ConcernDepthWhy"},        {"injury",   "ConcernInjuries", "ConcernInjuriesWhy"},
    {"people",   "ConcernDressingRoom", "ConcernDressingRoomWhy"}, {"youth",    "ConcernAcademy",  "ConcernAcademyWhy"},
    {"stadium",  "ConcernStadium",      "ConcernStadiumWhy"},      {"cone",     "ConcernTraining", "ConcernTrainingWhy"},
    {"ticket",   "ConcernSeats",        "ConcernSeatsWhy"},        {"tag",      "ConcernPrices",   "ConcernPricesWhy"},
    {"bank",     "ConcernFinances",     "ConcernFinancesWhy"},     {"swap",     "ConcernSignings", "ConcernSigningsWhy"},
    {"contract", "ConcernContracts",    "ConcernContractsWhy"},    {"star",     "ConcernTalents",  "ConcernTalentsWhy"},
};
// clang-format on
static_assert(std::size(kConcernLooks) == static_cast<std::size_t>(FanConcerns::max));

/// The gravest first.
void UpdateFanbaseConcerns(View rows, Club& club)
{
    std::vector<std::pair<int, ConcernLook>> concerns;
    for (int area = 0; area < static_cast<int>(FanConcerns::max); ++area)
        if (const int level = GetFanConcernLevel(&club, static_cast<FanConcerns>(area)))
            concerns.emplace_back(level, kConcernLooks[area]);
    std::ranges::stable_sort(concerns, std::greater(), [](const auto& concern) { return concern.first; });
    rows.Rows(concerns, [](View row, const auto& concern) {
        const auto& [level, look] = concern;
        row.Term(look.term).Icon(look.icon)["caption"].Term(look.why);
        row["level"].Term(level > 1 ? "FansVeryConcerned" : "FansConcerned").Style(level > 1 ? "bad" : "warn");
    });
}

/// <fan-campaign>
void ShowCampaign(View card, Club& club, Campaign campaign, int fansWon)
{
    const FanbaseCampaignController& campaigns = User().campaignController;
    const bool isRunning = campaigns.IsCampaignRunning(campaign), isAbroad = campaign == Campaign::EmergingMarkets;
    const int cost = FanbaseCampaignController::GetCampaignCost(&club, campaign);
    card["running"].Show(isRunning);
    card["cost"].Show(!isAbroad).Term("CampaignCosts", Utils::GetFormattedCurrency(cost));
    card["won"].Show(isRunning || fansWon > 0).Text(MoneyViews::Grouped(fansWon));
    card["won"]["label"].Term(isAbroad ? "FansWonInAll" : "FansWonThisMonth");
    card["start"].Show(campaigns.CanPropose(club, campaign)).Coins(isAbroad ? cost : 0).OnClick([campaign] {
        User().campaignController.Propose(*MyClub(), campaign);
    });
}

void ShowCampaigns(View screen, Club& club)
{
    const FanbaseCampaignController& campaigns = User().campaignController;
    const Staff* manager = club.GetStaffMember(StaffType::CommercialManager);
    screen["face"].As<Avatar>().SetFromStaff(manager);
    screen["organiser"].Text(manager ? manager->_name : engine::Terms::Get("FansNoOrganiser"));
    screen["organiser"]["caption"].Term(manager ? "FansOrganiser" : "FansNoOrganiserHint");
    ShowCampaign(screen["socialMedia"], club, Campaign::SocialMedia, campaigns.socialMediaCampaignMonthlyFanbase);
    ShowCampaign(screen["community"], club, Campaign::Community, campaigns.communityCampaignMonthlyFanbase);
    ShowCampaign(screen["abroad"], club, Campaign::EmergingMarkets, campaigns.emergingMarketsCampaignTotalFanbase);
}
}

void FanbaseHomepagePanel::Bind(engine::Binder& layout)
{
    BusinessPanel::Bind(layout);
    layout.On("Organiser", [] {
        Staff* manager = MyClub()->GetStaffMember(StaffType::CommercialManager);
        manager ? Show::StaffProfile(manager) : Show::StaffOfClub(MyClub());
    });
}

/// Each visit meets another fan.
void FanbaseHomepagePanel::BringIn(bool calledByManager)
{
    BusinessPanel::BringIn(calledByManager);
    const Club* club = MyClub();
    if (!calledByManager || !club)
        return;
    const View screen = *this;
    Avatar3D& fan = screen["fan"].As<Avatar3D>();
    fan.SetFromSeed(GetRandomFanAvatarSeed(*club), club);
    fan.WearKit(club->_kitStyle + 1, Utils::HexToColor(club->_color1), Utils::HexToColor(club->_color2),
                Utils::HexToColor(club->_color3));
    screen["stage"].Tone(Utils::HexToColor(club->_color1));
    screen["tabs"].Choose(0);
}

void FanbaseHomepagePanel::Fill(View screen, Club& club)
{
    using enum BusinessViews::Judge;
    const int counted = User().campaignController.lastMonthsFanbase, lastMonth = counted > 0 ? counted : club._fanbase;
    screen["fanbase"].Text(MoneyViews::Grouped(club._fanbase));
    screen["lastMonth"].Term("LastMonthsFB", MoneyViews::Grouped(lastMonth));
    screen["growth"].Value(club._fanbase - lastMonth);
    BusinessViews::ShowConfidence(screen["confidence"], club,
                                  UserRunsBusiness() ? std::vector{FansOfUser, FansOfManager}
                                                     : std::vector{FansOfUser});
    BusinessViews::ShowReasons(screen, club, WhatFansWeigh(club));
    screen["fan"].As<Avatar3D>().SetMood(Avatar3D::MoodAt(User().userMoraleData.fansConfidenceInYou));
    BusinessViews::ShowTickets(screen["tickets"], TicketOffice::Of(club));
    UpdateFanbaseConcerns(screen["concerns"], club);

    const bool mayCampaign = User().userRole != UserRole::Coach;
    screen["campaigns"].Show(mayCampaign);
    screen["notForCoaches"].Show(!mayCampaign);
    ShowCampaigns(screen, club);
    screen["drive"].Show(StoreManager::IsOnSale(StoreManager::PurchaseID::FanbaseIncrease));
}
