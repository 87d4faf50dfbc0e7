#include "engine/core/numbers.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Truncate;

/// Fans, division and stadium decide. What computer clubs make of it depends on who does their business.
int FinanceController::GetBaseSponsorshipAmount(SponsorshipType type, bool annual) const
{
    constexpr float kShares[] = {0.2f, 0.06f, 0.04f, 0.1f, 0.12f, 0.2f, 0.25f}; // from the shirt upwards
    constexpr int kForAnybody = 3000, kMostAWeek = 7'500'000;
    if (type == SponsorshipType::NamingRights)
        return GetPremiumSponsorshipAmount(PremiumAdvertisingType::max, annual);

    const auto fans = static_cast<float>(_parentClub->_fanbase);
    const auto tier = static_cast<float>(std::max(_parentClub->GetFinancialTier(), 1));
    const float reach = fans / 30 + fans / tier / ((tier - 0.5f) * 5) / tier * (0.5f * _parentClub->GetStadiumTier());
    auto amount = static_cast<float>(std::min(Money::Sum(Truncate(reach), kForAnybody), kMostAWeek));
    if (!IsMyClub())
        amount *= _parentClub->_staffController->GetCommercialLevel();
    if (annual)
        amount *= Money::kWeeks;
    return RoundSponsorship(amount * Money::Step(kShares, static_cast<int>(type) + 1, 1.0f));
}

/// The two partners pay a part of what the stadium's name is worth, for which `max` stands.
int FinanceController::GetPremiumSponsorshipAmount(PremiumAdvertisingType type, bool annual) const
{
    constexpr float kShares[] = {0.15f, 0.1f};
    const Club& club = *_parentClub;
    const float year = (club._fanbase + 200'000.0f) * 1.6f * (8 - club.GetTier(true)) * (0.5f * club.GetStadiumTier());
    return RoundSponsorship((annual ? year : year / Money::kWeeks) *
                            Money::Step(kShares, static_cast<int>(type) + 1, 1.0f));
}

int FinanceController::RoundSponsorship(float amount)
{
    return Truncate(Utils::RoundToIncrement(amount, amount < 200 ? 10 : amount < 1000 ? 50 : 100));
}

/// A commercial manager gets two percent for each point that he is better than the squad, up to a quarter more or less.
int FinanceController::GetBaseAmountForNewContract(SponsorshipType type) const
{
    const int usual = GetBaseSponsorshipAmount(type, false);
    const Staff* negotiator = UserRunsBusiness() ? _parentClub->GetStaffMember(StaffType::CommercialManager) : nullptr;
    if (!negotiator)
        return usual;
    const int percent = std::clamp(2 * (negotiator->GetRating() - _parentClub->GetClubRating()), -25, 25);
    return Truncate(usual * ((100 + percent) / 100.0f));
}

/// The stadium's name and the advertising boards pay by the season, and count only towards a year's figure.
int FinanceController::GetSponsorshipRevenue(SponsorshipType type, bool annual) const
{
    constexpr auto kName = static_cast<std::size_t>(SponsorshipType::NamingRights);
    const bool isAll = type == SponsorshipType::Max;
    int revenue = 0;
    for (std::size_t deal = 0; deal < kName; ++deal)
        if (isAll || deal == static_cast<std::size_t>(type))
            Money::Add(revenue, _sponsorshipRevenueWeekly[deal]);
    if (!annual)
        return revenue;

    if (revenue > 0)
        revenue = Money::Times(revenue, Money::kWeeks);
    const int seasonsLeft = _sponsorshipExpiryYears[kName] - DateManager::GetEndOfSeasonDate().Year();
    const bool isNamePaid = _sponsorshipIds[kName] != kNoSponsor && seasonsLeft >= 0 && seasonsLeft < kSeasonsOfName;
    if (isNamePaid && (isAll || type == SponsorshipType::NamingRights))
        Money::Add(revenue, _sponsorshipRevenueWeekly[kName] / kSeasonsOfName);
    if (isAll)
        for (const int board : _stadiumAdvertisingRevenue)
            Money::Add(revenue, board);
    return revenue;
}
