#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Random;

namespace
{
/// Those that pay by the week: all but the stadium's name.
constexpr SponsorshipType kWeeklyDeals[] = {
    SponsorshipType::Shirt,
    SponsorshipType::Regional,
    SponsorshipType::Matchday,
    SponsorshipType::PrimaryPartner,
    SponsorshipType::MainClubSponsor,
    SponsorshipType::GlobalSponsor,
    SponsorshipType::MajorGlobalSponsor,
};
constexpr int kDaysOfNotice = 7;

std::size_t SlotOf(SponsorshipType type) { return static_cast<std::size_t>(type); }
int ThisYear() { return DateManager::gameDate.Year(); }
int& OffersToCome(SponsorshipType type) { return User().userMessageData.sponsorshipOffersRemaining.at(SlotOf(type)); }

void SetDeal(FinanceController& accounts, SponsorshipType type, int sponsor, int expiryYear, int revenue)
{
    accounts._sponsorshipIds.at(SlotOf(type)) = sponsor;
    accounts._sponsorshipExpiryYears[SlotOf(type)] = expiryYear;
    accounts._sponsorshipRevenueWeekly[SlotOf(type)] = revenue;
}

/// From the commercial manager, or from his empty desk.
Letter LetterAbout(Club& club, MailType kind, SponsorshipType type, int detail)
{
    const Staff* manager = club.GetStaffMember(StaffType::CommercialManager);
    return {.kind = kind,
            .sender = manager ? manager->_name : engine::Terms::Get("Commercial_Manager"),
            .club = &club,
            .values = {static_cast<int>(type), detail}};
}

void TellOfLostSponsor(const FinanceController& accounts, MailType kind, SponsorshipType type)
{
    if (UserRunsBusiness())
        LetterAbout(*accounts._parentClub, kind, type, accounts.GetSponsor(type)).Send();
}

void LookForSponsor(FinanceController& accounts, SponsorshipType type)
{
    const Date today = DateManager::gameDate;
    const auto [opening, deadline] = SponsorshipManager::GetSummerOfOffers();
    if (today == opening || today == deadline)
    {
        SponsorshipManager::ClearSponsorshipOffers(type);
        accounts.GenerateNewSponsorshipOffers(type, today == deadline);
    }
    else if (today > opening && today < deadline && OffersToCome(type) > 0 &&
             !SponsorshipManager::GetPendingSponsorshipOffer(type))
        accounts.CreateSponsorOffer(type, SponsorshipManager::GenerateRandomSponsor(accounts._parentClub), false);
}

/// A sponsor leaves after a dreadful season and pays less after a poor one. After a good one he often thinks the club
/// too dear. By then the new season has its own table and target, so he goes by the board's review of the last. A deal
/// that has fallen behind the usual ones catches up first.
void DiscussRenewal(FinanceController& accounts, SponsorshipType type)
{
    Club& club = *accounts._parentClub;
    const int placesBehind = -User().LastSeasonTargetRankDiff; // none at a new club
    if (placesBehind > 6)
        return TellOfLostSponsor(accounts, MailType::SponsorNoRenewal, type);
    if (placesBehind <= 0 && Random::Below(0, 100) < 60)
        return TellOfLostSponsor(accounts, MailType::SponsorNoRenewalTargetsHit, type);
    if (UserRunsBusiness())
        return SponsorshipManager::FinaliseSponsorshipOffer(type, accounts.GetSponsor(type), true);

    const float change = placesBehind > 0 ? Random::Real(0.7f, 0.9f) : Random::Real(0.9f, 1.05f);
    const int years = Random::Between(1, 2);
    const int worth = std::max(accounts.GetSponsorshipRevenue(type, false), accounts.GetBaseAmountForNewContract(type));
    const int revenue = FinanceController::RoundSponsorship(change * worth);
    accounts.UpdateSponsorship(type, accounts.GetSponsor(type), ThisYear() + years, revenue);
    Letter letter = LetterAbout(club, MailType::SponsorshipRenewalAgreed, type, revenue);
    letter.values[2] = years;
    letter.delay = 1;
    letter.Send();
}

/// A deal whose last day has passed unnoticed ends as well: no sponsor pays for ever.
bool HasRunOut(const FinanceController& accounts, SponsorshipType type)
{
    return accounts.GetSponsor(type) != FinanceController::kNoSponsor &&
           accounts._sponsorshipExpiryYears[SlotOf(type)] >= 0 &&
           accounts.GetSponsorExpiry(type) <= DateManager::gameDate;
}
}

Date FinanceController::GetSponsorExpiry(SponsorshipType type) const
{
    return Date(std::clamp(_sponsorshipExpiryYears.at(SlotOf(type)), 1, 9999), 6, 30);
}

/// The papers notice a shirt, a regional partner or a stadium's name that fetches more than usual.
void FinanceController::UpdateSponsorship(SponsorshipType type, int sponsor, int expiryYear, int revenue)
{
    SetDeal(*this, type, sponsor, expiryYear, revenue);
    if (sponsor == kNoSponsor)
        return;

    const bool isName = type == SponsorshipType::NamingRights;
    const int value = isName ? revenue : Money::Times(revenue, Money::kWeeks);
    if (!isName)
        CheckForSponsorshipAchievements(value);
    const bool isWatched = isName || (type <= SponsorshipType::Regional && UserRunsBusiness());
    if (isWatched && value > GetBaseSponsorshipAmount(type, true))
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::MajorSponsorshipDeal, static_cast<int>(type), {}, value);
}

void FinanceController::CheckForSponsorshipAchievements(int annualRevenue)
{
    if (annualRevenue >= 10'000'000)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Sign10MillSponsorshipDeal);
    if (annualRevenue >= 100'000'000)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Sign100MillSponsorshipDeal);
}

/// The deals that the user finds at his new club end in different years, some of them this June if it isn't over. He
/// has signed none of them, so they are neither news nor an achievement.
void FinanceController::SetSponsorsForNewManager()
{
    const int nextJune = ThisYear() + (DateManager::gameDate.Month() > June);
    std::vector<int> yearsLeft = {0, 1, 2, 1, 2, 0, 1};
    for (const SponsorshipType type : kWeeklyDeals)
    {
        if (!SponsorshipManager::IsSponsorAvailable(type))
            continue;
        const auto years = yearsLeft.begin() + Random::Below(0, static_cast<int>(yearsLeft.size()));
        SetDeal(*this, type, SponsorshipManager::GenerateRandomSponsor(_parentClub),
                std::max(ThisYear() + *years, nextJune), GetBaseSponsorshipAmount(type, false));
        yearsLeft.erase(years);
    }
}

void FinanceController::CheckSponsorshipRenewals()
{
    SponsorshipManager::UpdateSponsorshipOffers();
    for (const SponsorshipType type : kWeeklyDeals)
    {
        if (HasRunOut(*this, type))
        {
            TellOfLostSponsor(*this, MailType::SponsorshipExpired, type);
            UpdateSponsorship(type, kNoSponsor, ThisYear(), 0);
        }
        else if (!SponsorshipManager::IsSponsorAvailable(type))
            continue;
        else if (GetSponsor(type) == kNoSponsor)
            LookForSponsor(*this, type);
        else if (GetSponsorExpiry(type) - DateManager::gameDate == kDaysOfNotice)
            DiscussRenewal(*this, type);
    }
    if (HasRunOut(*this, SponsorshipType::NamingRights))
    {
        UpdateSponsorship(SponsorshipType::NamingRights, kNoSponsor, ThisYear(), 0);
        _remainingStadiumNamingRightsOffers = 0;
    }
}

std::optional<int> FinanceController::GetNegotiatorsRating() const
{
    if (!UserRunsBusiness())
        return _parentClub->GetClubRating();
    const Staff* manager = _parentClub->GetStaffMember(StaffType::CommercialManager);
    return manager ? std::optional(manager->GetRating()) : std::nullopt;
}

/// The better the negotiator, the more offers he finds in a summer. Without one, a few wait for his successor.
void FinanceController::GenerateNewSponsorshipOffers(SponsorshipType type, bool finalOffer)
{
    const int rating = GetNegotiatorsRating().value_or(0);
    if (!finalOffer)
        OffersToCome(type) = 2 + (rating >= 55) + (rating >= 70) + (rating >= 85) + Random::Between(0, 2);
    CreateSponsorOffer(type, SponsorshipManager::GenerateRandomSponsor(_parentClub), finalOffer);
}

/// A director or chairman is asked; for a manager or coach the board signs the first offer.
void FinanceController::CreateSponsorOffer(SponsorshipType type, int sponsor, bool finalOffer)
{
    if (!IsMyClub() || !GetNegotiatorsRating())
        return;
    const auto usual = static_cast<float>(GetBaseAmountForNewContract(type));
    if (finalOffer)
    {
        UpdateSponsorship(type, sponsor, ThisYear() + 1, RoundSponsorship(usual));
        if (Staff* manager = UserRunsBusiness() ? _parentClub->GetStaffMember(StaffType::CommercialManager) : nullptr)
            Letter{.kind = MailType::SponsorOfferFinal,
                   .sender = manager->_name,
                   .staff = manager,
                   .club = _parentClub,
                   .values = {static_cast<int>(type), sponsor, RoundSponsorship(usual), 1},
                   .expiry = 2}
                .Send();
    }
    else if (UserRunsBusiness())
        SponsorshipManager::FinaliseSponsorshipOffer(type, sponsor, false);
    else
    {
        const int revenue = RoundSponsorship(usual + Random::Real(0, 0.3f) * usual);
        UpdateSponsorship(type, sponsor, ThisYear() + Random::Between(1, 2), revenue);
    }
}
