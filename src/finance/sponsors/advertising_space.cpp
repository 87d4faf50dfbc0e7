#include "finance/sponsors/advertising_space.h"

#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/store_manager.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using State = AdvertisingSpace::State;

State StateOfSpace(int sponsor, bool areOffersPending)
{
    using enum State;
    return sponsor != FinanceController::kNoSponsor ? Sold : areOffersPending ? OffersPending : Free;
}

/// Only the ground's name is sold for longer, and so at any time.
State StateUntilSeasonEnds(int sponsor, bool areOffersPending)
{
    const State state = StateOfSpace(sponsor, areOffersPending);
    return state == State::Free && AdvertisingSpace::IsTooLateForPush() ? State::WaitsForNewSeason : state;
}

bool AreAdvertisingOffersPending(const FinanceController& accounts)
{
    return accounts._remainingStadiumAdvertisingOffers > 0 || MailManager::DoesMailExist(MailType::AdvertisingOffer) ||
           MailManager::DoesMailExist(MailType::AdvertisingOfferIncrease);
}

bool ArePremiumAdvertisingOffersPending(const FinanceController& accounts, PremiumAdvertisingType type)
{
    return accounts.GetRemainingPremiumAdvertisingOffers(type) > 0 ||
           MailManager::DoesAdvertisingOfferExistForTypeMailExist(type);
}

void ConfirmPush(Club& club, MailType kind, int detail = 0)
{
    if (Staff* manager = club.GetStaffMember(StaffType::CommercialManager))
        Letter{
            .kind = kind, .sender = manager->_name, .staff = manager, .club = &club, .values = {detail}, .expiry = 14}
            .Send();
}
}

std::vector<AdvertisingSpace> AdvertisingSpace::Billboards(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    std::vector<AdvertisingSpace> boards(SponsorshipManager::stadiumAdvertisers,
                                         {Kind::Billboard, State::NeedsStadium});
    for (int slot = 0; slot < accounts.GetNumStadiumAdvertisingSlots(); ++slot)
    {
        const int sponsor = accounts.GetStadiumAdvertiser(slot);
        boards[slot] = {Kind::Billboard, StateUntilSeasonEnds(sponsor, AreAdvertisingOffersPending(accounts)), sponsor,
                        accounts.GetStadiumAdvertiserRevenue(slot)};
    }
    return boards;
}

std::vector<AdvertisingSpace> AdvertisingSpace::Premium(const Club& club)
{
    constexpr SponsorshipType kName = SponsorshipType::NamingRights;
    const FinanceController& accounts = *club._financeController;
    const auto partner = [&](Kind kind, PremiumAdvertisingType type) {
        const int sponsor = accounts.GetStadiumAdvertiser(type);
        return AdvertisingSpace{kind, StateUntilSeasonEnds(sponsor, ArePremiumAdvertisingOffersPending(accounts, type)),
                                sponsor, accounts.GetStadiumAdvertiserRevenue(type),
                                accounts.GetPremiumSponsorshipAmount(type, true)};
    };
    const int namesake = accounts.GetSponsor(kName);
    return {partner(Kind::ScoreboardPartner, PremiumAdvertisingType::ScoreboardPartner),
            partner(Kind::DigitalPartner, PremiumAdvertisingType::DigitalPartner),
            {Kind::NamingRights, StateOfSpace(namesake, accounts._remainingStadiumNamingRightsOffers > 0), namesake,
             accounts.GetSponsorshipRevenue(kName, true),
             Utils::RoundFigure(accounts.GetBaseSponsorshipAmount(kName, true) / FinanceController::kSeasonsOfName)}};
}

bool AdvertisingSpace::DoesUserSellBillboards() { return UserRunsBusiness() && !User().leaveAddBoardsToStaff; }

bool AdvertisingSpace::IsAnybodySelling(const Club& club)
{
    return !UserRunsBusiness() || club.GetStaffMember(StaffType::CommercialManager);
}

bool AdvertisingSpace::IsTooLateForPush() { return DateManager::GetDaysUntilEndOfSeason() < 7; }

int AdvertisingSpace::PriceOfPush() const
{
    using Push = StoreManager::PurchaseID;
    constexpr Push kPushes[] = {Push::ScoreboardPartner, Push::DigitalPartner, Push::NamingRights,
                                Push::StadiumAdvertisingPush};
    return StoreManager::GetBasePrice(kPushes[static_cast<int>(kind)]);
}

/// One push is for all the boards that are empty.
Sale AdvertisingSpace::PushBillboard(Club& club, int slot)
{
    if (Billboards(club).at(slot).state != State::Free || !IsAnybodySelling(club))
        return Sale::NotOnOffer;
    if (!StoreManager::PurchaseAdvertisingPush())
        return Sale::CannotPay;
    club._financeController->RecalculateRemainingAdvertisingOffers(true);
    ConfirmPush(club, MailType::AdvertisingEmailGreat);
    return Sale::Done;
}

Sale AdvertisingSpace::PushPremium(Club& club, int slot)
{
    const AdvertisingSpace space = Premium(club).at(slot);
    if (space.state != State::Free || !IsAnybodySelling(club))
        return Sale::NotOnOffer;
    const bool isPaid = space.kind == Kind::NamingRights     ? StoreManager::PurchaseNamingRights()
                        : space.kind == Kind::DigitalPartner ? StoreManager::PurchaseDigitalPartner()
                                                             : StoreManager::PurchaseScoreboardPartner();
    if (!isPaid)
        return Sale::CannotPay;
    if (space.kind == Kind::NamingRights)
    {
        club._financeController->_remainingStadiumNamingRightsOffers = 1;
        ConfirmPush(club, MailType::StadiumNamingRights);
    }
    else
    {
        club._financeController->SetRemainingAdvertisingOffers(static_cast<PremiumAdvertisingType>(slot), 1);
        ConfirmPush(club, MailType::ScoreboardOrDigitalPartner, slot);
    }
    return Sale::Done;
}
