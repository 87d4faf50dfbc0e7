#include "calendar/game_controller.h"
#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "finance/sponsors/advertising_space.h"
#include "finance/sponsorship_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;
using engine::Terms;

namespace
{
using Item = Reward::RewardItemType;

/// A kind of deal: the level of the club's facilities that opens it, and what the user gets for signing one.
struct DealKind
{
    const char* term;
    int facilitiesLevel;
    Item rewardItem;
    int reward;
};
constexpr DealKind kDealKinds[] = {
    {"Shirt Sponsor", 1, Item::Coins, 4000},     {"RegionalPartner", 6, Item::Coins, 2000},
    {"SecondaryPartner", 10, Item::Coins, 1000}, {"PrimaryPartner", 14, Item::Coins, 3000},
    {"Main Sponsor", 18, Item::Dp, 2},           {"GlobalSponsor", 22, Item::Coins, 6000},
    {"MajorGlobalSponsor", 28, Item::Dp, 4},     {"StadiumNamingRights", 0, Item::None, 0},
};
static_assert(std::size(kDealKinds) == static_cast<std::size_t>(SponsorshipType::Max));

DealKind KindOf(SponsorshipType type)
{
    return Money::Step(kDealKinds, static_cast<int>(type) + 1, DealKind{"", 0, Item::None, 0});
}

std::vector<SponsorshipOffer>& Offers() { return User().userMessageData.sponsorshipOffers; }
}

std::string SponsorshipManager::GetSponsorShipTypeString(SponsorshipType type) { return Terms::Get(KindOf(type).term); }

std::string SponsorshipManager::GetSponsorShipTypeString(int type)
{
    return GetSponsorShipTypeString(static_cast<SponsorshipType>(type));
}

std::string SponsorshipManager::GetPremiumAdTypeString(PremiumAdvertisingType type)
{
    constexpr const char* kPartners[] = {"scoreboardPartner", "Digital Sponsorship Partner"};
    return Terms::Get(Money::Step(kPartners, static_cast<int>(type) + 1, ""));
}

int SponsorshipManager::GetFacilitiesLevelRequired(SponsorshipType type) { return KindOf(type).facilitiesLevel; }

SponsorshipType SponsorshipManager::GetTypeUnlockedAtLevel(int faclevel)
{
    const auto kind = std::ranges::find(kDealKinds, faclevel, &DealKind::facilitiesLevel);
    return faclevel > 0 ? static_cast<SponsorshipType>(kind - kDealKinds) : SponsorshipType::Max;
}

std::string SponsorshipManager::GetSponsorStringforLevel(int faclevel)
{
    return GetSponsorShipTypeString(GetTypeUnlockedAtLevel(faclevel));
}

/// The stadium's name is for sale only while the user has people looking for a buyer.
bool SponsorshipManager::IsSponsorAvailable(SponsorshipType type)
{
    const Club* club = MyClub();
    if (club && type == SponsorshipType::NamingRights)
        return club->_financeController->_remainingStadiumNamingRightsOffers > 0;
    const int level = GetFacilitiesLevelRequired(type);
    return club && level > 0 && club->_facilitiesLevel >= level;
}

Reward::RewardItemType SponsorshipManager::GetSponsorUserRewardType(SponsorshipType type)
{
    return KindOf(type).rewardItem;
}

/// Nobody can wait beyond the day on which the club signs with somebody itself.
static int DaysToAnswer()
{
    constexpr int kUsual = 7;
    const int untilDeadline = SponsorshipManager::GetSummerOfOffers().second - DateManager::gameDate;
    return untilDeadline > 0 ? std::min(kUsual, untilDeadline) : kUsual;
}

/// No letter tells of an offer that lapses within days, so the days stop when it comes and on its last day.
static void StopForUser()
{
    if (GameController* game = GameController::Instance())
        game->HaltAdvance();
}

/// The less a sponsor offers the club, the more he offers the user; and half as much again for a second year.
void SponsorshipManager::FinaliseSponsorshipOffer(SponsorshipType type, int sponsor, bool renewal)
{
    if (!MyClub() || type == SponsorshipType::Max)
        return;
    const int usual = MyClub()->_financeController->GetBaseAmountForNewContract(type);
    const float generosity = Random::Real(0.7f, 1.2f);
    const int years = Random::Below(0, 100) < 50 ? 1 : 2;
    const float reward = engine::Rounded((2 - generosity) * KindOf(type).reward * (years == 2 ? 1.5f : 1));
    engine::Log::Info("Adding sponsorship offer for {} on {}", engine::NameOf(type), DateManager::gameDate.ToText());
    Offers().push_back({.sponsorshipType = type,
                        .sponsor = sponsor,
                        .daysRemaining = DaysToAnswer(),
                        .offerLength = years,
                        .amount = FinanceController::RoundSponsorship(generosity * usual),
                        .userRewardAmount = reward > 50 ? Utils::RoundFigure(reward) : engine::Truncate(reward),
                        .renewalOffer = renewal});
    StopForUser();
    if (!renewal)
        Money::Take(User().userMessageData.sponsorshipOffersRemaining[static_cast<std::size_t>(type)], 1);
}

void SponsorshipManager::AcceptOffer(SponsorshipOffer offer)
{
    if (!MyClub() || std::ranges::find(Offers(), offer) == Offers().end())
        return;
    const int expiryYear = Money::Sum(DateManager::gameDate.Year(), offer.offerLength);
    MyClub()->_financeController->UpdateSponsorship(offer.sponsorshipType, offer.sponsor, expiryYear, offer.amount);
    ClearSponsorshipOffers(offer.sponsorshipType);
    if (GetSponsorUserRewardType(offer.sponsorshipType) == Item::Coins)
        User().AddCoins(offer.userRewardAmount);
    else
        User().AddDP(offer.userRewardAmount);
    TickerTapeList::NewMessage(Money::Sum(kFirstAgent, offer.sponsor), TickerTapePanelType::SponsorAcceptedMsg, "",
                               "ButtonOkay");
}

void SponsorshipManager::UpdateSponsorshipOffers()
{
    if (!MyClub())
        return;
    for (SponsorshipOffer& offer : Offers())
        Money::Take(offer.daysRemaining, 1);
    std::erase_if(Offers(), [](const SponsorshipOffer& offer) {
        return offer.daysRemaining <= 0 || !IsSponsorAvailable(offer.sponsorshipType);
    });
    if (std::ranges::count(Offers(), 1, &SponsorshipOffer::daysRemaining) > 0)
        StopForUser();
}

void SponsorshipManager::ClearSponsorshipOffers(SponsorshipType type)
{
    std::erase_if(Offers(), [type](const SponsorshipOffer& offer) { return offer.sponsorshipType == type; });
}

int SponsorshipManager::GetNumberPendingSponsorshipOffers() { return static_cast<int>(Offers().size()); }

int SponsorshipManager::GetNumberPendingSponsorshipOffers(SponsorshipType type)
{
    return static_cast<int>(std::ranges::count(Offers(), type, &SponsorshipOffer::sponsorshipType));
}

bool SponsorshipManager::AreOthersSilentUntilJuly()
{
    return DateManager::gameDate.Month() < July || DateManager::gameDate.Month() > September;
}

std::pair<Date, Date> SponsorshipManager::GetSummerOfOffers()
{
    const int year = DateManager::gameDate.Year();
    return {Date(year, 7, 3), Date(year, 9, 30)};
}

bool SponsorshipManager::HasEverybodyCalled(SponsorshipType type)
{
    const auto [opening, deadline] = GetSummerOfOffers();
    const Date today = DateManager::gameDate;
    if (today < opening || today >= deadline || !MyClub() || !AdvertisingSpace::IsAnybodySelling(*MyClub()))
        return false;
    const SponsorshipOffer* offer = GetPendingSponsorshipOffer(type); // the next one comes when it has lapsed
    return User().userMessageData.sponsorshipOffersRemaining[static_cast<std::size_t>(type)] == 0 ||
           (offer && today.AddDays(offer->daysRemaining) >= deadline);
}

int SponsorshipManager::GetNumOffersExpiring()
{
    return static_cast<int>(std::ranges::count_if(
        Offers(), [](const SponsorshipOffer& offer) { return offer.daysRemaining <= daysToTriggerOfferExpiring; }));
}

const SponsorshipOffer* SponsorshipManager::GetPendingSponsorshipOffer(SponsorshipType type)
{
    const auto offer = std::ranges::find(Offers(), type, &SponsorshipOffer::sponsorshipType);
    return offer != Offers().end() ? &*offer : nullptr;
}
