#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/sponsors/advertising_space.h"
#include "finance/sponsorship_manager.h"
#include "goals/store_manager.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
/// Partners stand behind the boards; any other kind, behind the end.
int EntryOf(PremiumAdvertisingType type)
{
    return SponsorshipManager::stadiumAdvertisers + std::min(static_cast<unsigned>(type), 2u);
}

bool IsEntry(int index) { return index >= 0 && index < FinanceController::kAdvertisingBoards; }

/// He pays for the rest of the season at once.
void SignAdvertiser(FinanceController& accounts, int entry, int sponsor, int weeklyRevenue)
{
    if (!IsEntry(entry))
        return;
    const int revenue = Money::Times(weeklyRevenue, DateManager::GetWeeksUntilEndOfSeason());
    accounts._stadiumAdvertisingIds[entry] = sponsor;
    accounts._stadiumAdvertisingRevenue[entry] = revenue;
    accounts.ReceiveSponsorshipBonus(revenue);
}

/// About every ninth day, and never while the last offer of the kind lies in the inbox.
bool DoesSomebodyCall(MailType offer) { return !MailManager::DoesMailExist(offer) && Random::Below(0, 100) <= 10; }

Letter FromCommercialManager(Club& club, MailType kind, std::array<int, 5> values = {})
{
    Staff* manager = club.GetStaffMember(StaffType::CommercialManager);
    return {.kind = kind, .sender = manager ? manager->_name : "", .staff = manager, .club = &club, .values = values};
}

void ReportBoardSold(const FinanceController& accounts, int sponsor, int revenue)
{
    Club& club = *accounts._parentClub;
    const int paid = Money::Times(revenue, DateManager::GetWeeksUntilEndOfSeason());
    FromCommercialManager(club, MailType::CommManagerAgreesAdvertisingOffer, {sponsor, revenue, paid}).Send();
    if (accounts._remainingStadiumAdvertisingOffers > 0 || !accounts.IsStadiumAdvertisingSlotAvailable())
        return;
    const int price = StoreManager::GetBasePrice(StoreManager::PurchaseID::StadiumAdvertisingPush);
    Letter idea = FromCommercialManager(club, MailType::AdvertisingSpaceAvailable, {price});
    idea.delay = 2;
    idea.Send();
}

/// A board is worth up to a twentieth of all sponsorship.
void LookForAdvertiser(FinanceController& accounts, int negotiatorsRating)
{
    if (!accounts.IsStadiumAdvertisingSlotAvailable() || accounts._remainingStadiumAdvertisingOffers <= 0 ||
        MailManager::DoesMailExist(MailType::AdvertisingOfferIncrease) || !DoesSomebodyCall(MailType::AdvertisingOffer))
        return;
    const int sponsor = SponsorshipManager::GenerateRandomSponsor(accounts._parentClub);
    const float worth =
        Random::Real(0.8f, 1.2f) * 0.05f * accounts.GetBaseSponsorshipAmount(SponsorshipType::Max, false);
    const int revenue = std::max(Utils::RoundFigure(negotiatorsRating / 100.0f * worth), 10);
    accounts.UseAdvertisingOffer();
    if (AdvertisingSpace::DoesUserSellBillboards())
    {
        Letter{.kind = MailType::AdvertisingOffer,
               .sender = SponsorshipManager::GetSponsorAgentName(sponsor),
               .club = accounts._parentClub,
               .values = {sponsor, revenue},
               .urgency = Urgency::MustBeAnswered}
            .Send();
        return;
    }
    accounts.UpdateStadiumAdvertiser(sponsor, revenue);
    if (UserRunsBusiness())
        ReportBoardSold(accounts, sponsor, revenue);
}

void PassOnOffer(Club& club, MailType kind, int usualAmount, int detail)
{
    const int sponsor = SponsorshipManager::GenerateRandomSponsor(&club);
    const int amount = Utils::RoundFigure(Random::Real(0.8f, 1.2f) * usualAmount);
    Letter offer = FromCommercialManager(club, kind, {sponsor, amount, detail});
    offer.urgency = Urgency::MustBeAnswered;
    offer.Send();
}

/// At most one offer a day: for the scoreboard, the club's digital side, or the stadium's name for three seasons.
void LookForPartner(const FinanceController& accounts)
{
    Club& club = *accounts._parentClub;
    for (const auto type : {PremiumAdvertisingType::ScoreboardPartner, PremiumAdvertisingType::DigitalPartner})
    {
        const int usual = accounts.GetPremiumSponsorshipAmount(type, false);
        if (accounts.GetStadiumAdvertiser(type) == FinanceController::kNoSponsor && usual > 0 &&
            accounts.GetRemainingPremiumAdvertisingOffers(type) > 0 &&
            DoesSomebodyCall(MailType::PremiumAdvertisingOffer))
            return PassOnOffer(club, MailType::PremiumAdvertisingOffer, usual, static_cast<int>(type));
    }
    const Date today = DateManager::gameDate;
    if (accounts._remainingStadiumNamingRightsOffers > 0 &&
        accounts.GetSponsor(SponsorshipType::NamingRights) == FinanceController::kNoSponsor &&
        DoesSomebodyCall(MailType::NamingRightsOffer))
        PassOnOffer(club, MailType::NamingRightsOffer,
                    accounts.GetBaseSponsorshipAmount(SponsorshipType::NamingRights, true),
                    today.Year() + (today.Month() < June ? 2 : 3));
}
}

int FinanceController::GetNumStadiumAdvertisingSlots() const
{
    return std::min(_parentClub->GetStadiumTier() + 2, SponsorshipManager::stadiumAdvertisers);
}

int FinanceController::GetStadiumAdvertisingSlotsAvailable() const
{
    const auto boards = _stadiumAdvertisingIds.begin();
    return static_cast<int>(std::count(boards, boards + GetNumStadiumAdvertisingSlots(), kNoSponsor));
}

/// One to three offers for each board: by the negotiator's skill, or after a new push by the boards that are empty.
int FinanceController::RecalculateRemainingAdvertisingOffers(bool renewal)
{
    const int boards = GetNumStadiumAdvertisingSlots();
    const std::optional<int> rating = GetNegotiatorsRating();
    if (!renewal && !rating)
        return 0;
    const int offers = renewal ? 4 * GetStadiumAdvertisingSlotsAvailable()
                               : engine::Truncate((*rating - _parentClub->GetClubRating()) * 0.5f + 2 * boards);
    return _remainingStadiumAdvertisingOffers = std::clamp(offers, boards, 3 * boards);
}

void FinanceController::UseAdvertisingOffer()
{
    if (_remainingStadiumAdvertisingOffers > 0)
        --_remainingStadiumAdvertisingOffers;
}

void FinanceController::SetRemainingAdvertisingOffers(PremiumAdvertisingType type, int amount)
{
    if (type == PremiumAdvertisingType::ScoreboardPartner)
        _remainingStadiumScoreboardPartnerOffers = amount;
    else if (type == PremiumAdvertisingType::DigitalPartner)
        _remainingStadiumDigitalPartnerOffers = amount;
}

int FinanceController::GetRemainingPremiumAdvertisingOffers(PremiumAdvertisingType type) const
{
    if (type == PremiumAdvertisingType::ScoreboardPartner)
        return _remainingStadiumScoreboardPartnerOffers;
    return type == PremiumAdvertisingType::DigitalPartner ? _remainingStadiumDigitalPartnerOffers : 0;
}

void FinanceController::ClearAllAdvertisingSlots()
{
    _stadiumAdvertisingIds.fill(kNoSponsor);
    _stadiumAdvertisingRevenue.fill(0);
}

void FinanceController::UpdateStadiumAdvertiser(int sponsor, int weeklyRevenue)
{
    const auto entry = std::ranges::find(_stadiumAdvertisingIds, kNoSponsor) - _stadiumAdvertisingIds.begin();
    SignAdvertiser(*this, static_cast<int>(entry), sponsor, weeklyRevenue);
}

void FinanceController::UpdatePremiumStadiumAdvertiser(PremiumAdvertisingType type, int sponsor, int weeklyRevenue)
{
    SignAdvertiser(*this, EntryOf(type), sponsor, weeklyRevenue);
}

int FinanceController::GetStadiumAdvertiser(int index) const
{
    return IsEntry(index) ? _stadiumAdvertisingIds[index] : kNoSponsor;
}
int FinanceController::GetStadiumAdvertiser(PremiumAdvertisingType type) const
{
    return GetStadiumAdvertiser(EntryOf(type));
}
int FinanceController::GetStadiumAdvertiserRevenue(int index) const
{
    return IsEntry(index) ? _stadiumAdvertisingRevenue[index] : 0;
}

int FinanceController::GetStadiumAdvertiserRevenue(PremiumAdvertisingType type) const
{
    return GetStadiumAdvertiserRevenue(EntryOf(type));
}

/// The stadium's name pays its next part, unless it ends this June.
void FinanceController::StartSeasonSponsorship()
{
    const bool isGoodYear = RecalculateRemainingAdvertisingOffers(false) > 1.4f * GetNumStadiumAdvertisingSlots();
    _remainingStadiumScoreboardPartnerOffers = _remainingStadiumDigitalPartnerOffers = 0;
    if (UserRunsBusiness() && GetNegotiatorsRating())
        FromCommercialManager(*_parentClub, isGoodYear ? MailType::AdvertisingEmailGood : MailType::AdvertisingEmailBad)
            .Send();
    if (GetSponsorExpiry(SponsorshipType::NamingRights).Year() > DateManager::gameDate.Year())
        ReceiveSponsorshipBonus(GetSponsorshipRevenue(SponsorshipType::NamingRights, true));
}

void FinanceController::UpdateStadiumAdvertiserEmails()
{
    const std::optional<int> rating = GetNegotiatorsRating();
    if (!rating || AdvertisingSpace::IsTooLateForPush())
        return;
    LookForAdvertiser(*this, *rating);
    if (UserRunsBusiness())
        LookForPartner(*this);
}
