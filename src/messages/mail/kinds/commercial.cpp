// Sponsors, advertisers, tickets and campaigns. Of an advertiser's offer the values are the company and its money.

#include "messages/mail/table/mail_row.h"

#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"
#include "finance/sponsors/advertising_space.h"
#include "finance/sponsorship_manager.h"
#include "show/business.h"
#include "world/date_manager.h"

namespace letters
{
namespace
{
FinanceController& OurAccounts() { return *OurClub()._financeController; }
Staff* Contact(const Mail& mail)
{
    return mail.GetStaff() ? mail.GetStaff() : OurClub().GetStaffMember(StaffType::CommercialManager);
}

int PresentSponsor(const Mail& mail)
{
    Require(mail._value1 >= 0 && mail._value1 < FinanceController::kSponsorSlots);
    return TheClub(mail)._financeController->GetSponsor(static_cast<SponsorshipType>(mail._value1));
}

template <int (*Which)(const Mail&)>
Values Company(const Mail& mail)
{
    return {SponsorshipManager::GetSponsorName(Which(mail))};
}
Values Deal(const Mail& mail) { return {SponsorshipManager::GetSponsorShipTypeString(mail._value1)}; }
Values DealWithin(const Mail& mail) { return {Within(SponsorshipManager::GetSponsorShipTypeString(mail._value1))}; }
template <int N>
Values Partnership(const Mail& mail)
{
    return {Within(SponsorshipManager::GetPremiumAdTypeString(static_cast<PremiumAdvertisingType>(Value<N>(mail))))};
}
template <int N>
Values AYear(const Mail& mail)
{
    return {MoneyText(std::int64_t{Value<N>(mail)} * Money::kWeeks)};
}
int SumForRestOfSeason(const Mail& mail) { return Money::Times(mail._value2, DateManager::GetWeeksUntilEndOfSeason()); }
Values ForRestOfSeason(const Mail& mail) { return {MoneyText(SumForRestOfSeason(mail))}; }
Values LastSeasonOfName(const Mail& mail)
{
    return {fmt::format("{}/{}", std::int64_t{mail._value3} - 1, mail._value3)};
}
/// Of what the club is paid.
template <int (*Sum)(const Mail&)>
Values AfterRunningCosts(const Mail& mail)
{
    return {MoneyText(Money::Less(Sum(mail), RunningCostsOf(OurAccounts(), Sum(mail))))};
}
template <int (*Sum)(const Mail&)>
std::string LeavesClub(const Mail& mail)
{
    return Phrase("E_LeftAfterRunningCosts", AfterRunningCosts<Sum>(mail).front());
}
/// Each better offer takes the place of another company's, as long as there is one to come.
std::string PriceOfHaggling(const Mail& mail)
{
    const std::string left = LeavesClub<SumForRestOfSeason>(mail);
    return OurAccounts()._remainingStadiumAdvertisingOffers > 0 ? engine::Terms::Join(Phrase("E_HagglingCosts"), left)
                                                                : left;
}
/// In the margin of a letter from outside, whose writer can't know.
template <int (*Sum)(const Mail&)>
std::string FinanceNotes(const Mail& mail)
{
    return Phrase("E_FinanceNotesLeft", AfterRunningCosts<Sum>(mail).front());
}
Values SeasonTicketNow(const Mail&) { return {MoneyText(OurAccounts().GetDefaultSeasonTicketPrice())}; }

const char* CampaignOf(const Mail& mail)
{
    return mail._value1 == 0   ? "SocialMediaCampaign"
           : mail._value1 == 1 ? "CommunityCampaign"
                               : "EmergingMarketsCampaign";
}
Values Campaign(const Mail& mail) { return {Phrase(CampaignOf(mail))}; }
Values CampaignWithin(const Mail& mail) { return {Within(Phrase(CampaignOf(mail)))}; }

bool HasBoardToSell(const Mail& mail)
{
    return IsForOurClub(mail) && OurAccounts().IsStadiumAdvertisingSlotAvailable();
}
/// It takes empty boards and nobody left to call. The user may have paid for a push since one was proposed.
bool IsPushWorthwhile(const Mail& mail)
{
    return HasBoardToSell(mail) && OurAccounts()._remainingStadiumAdvertisingOffers == 0 &&
           !AdvertisingSpace::IsTooLateForPush();
}
int PriceOfPush() { return StoreManager::GetBasePrice(StoreManager::PurchaseID::StadiumAdvertisingPush); }

Letter FromContact(const Mail& mail, MailType kind)
{
    Staff& contact = Still(Contact(mail));
    return {.kind = kind, .sender = contact._name, .staff = &contact, .club = MyClub()};
}

void ProposePush(const Mail& mail)
{
    if (!IsPushWorthwhile(mail))
        return;
    Letter idea = FromContact(mail, AdvertisingSpaceAvailable);
    idea.values = {PriceOfPush()};
    idea.delay = 2;
    idea.Send();
}

void SellBoard(Mail& mail)
{
    OurAccounts().UpdateStadiumAdvertiser(mail._value1, mail._value2);
    ProposePush(mail);
}

/// An advertiser who offered less than a twentieth of all sponsorship tries a little more.
void RefuseAdvertiser(Mail& mail)
{
    Letter reply = FromContact(mail, AdvertisingOfferNotInterested);
    reply.values = {mail._value1};
    reply.delay = 1;
    if (OurAccounts().GetBaseSponsorshipAmount(SponsorshipType::Max, false) * 0.05 <= mail._value2)
    {
        reply.Send();
        return ProposePush(mail);
    }
    reply.kind = AdvertisingOfferIncrease;
    reply.values[1] = mail._value2 + std::max(mail._value2 / 20, 1);
    reply.urgency = Urgency::MustBeAnswered;
    reply.Send();
    OurAccounts().UseAdvertisingOffer();
}

void PayForPush(Mail& mail)
{
    Require(StoreManager::PurchaseAdvertisingPush());
    OurAccounts().RecalculateRemainingAdvertisingOffers(true);
    Letter thanks = FromContact(mail, AdvertisingEmailGreat);
    thanks.expiry = 14;
    thanks.Send();
}

void TakePartner(Mail& mail)
{
    OurAccounts().UpdatePremiumStadiumAdvertiser(static_cast<PremiumAdvertisingType>(mail._value3), mail._value1,
                                                 mail._value2);
}

/// The third value is the year in which it ends.
void SellStadiumsName(Mail& mail)
{
    OurAccounts().UpdateSponsorship(SponsorshipType::NamingRights, mail._value1, mail._value3, mail._value2);
    OurAccounts().ReceiveSponsorshipBonus(mail._value2 / FinanceController::kSeasonsOfName);
}

Way TicketOffice(const Mail& mail) { return To(Show::SeasonTicketPrice, const_cast<Mail*>(&mail)); }

constexpr Row AboutDeal(MailType kind)
{
    return Row(kind, From::Commercial, {"EH_Re-{0}", Deal}).Shows(Value<2>).With(DealWithin, Company<Value<2>>);
}
constexpr Row Advertising(MailType kind, From from = From::Commercial)
{
    return Row(kind, from, "EH_StadiumAdvertising");
}
}

// clang-format off
constexpr Rows kCommercial = {
    AboutDeal(SponsorNoRenewal).Gravely(),
    AboutDeal(SponsorNoRenewalTargetsHit).Gravely(),
    AboutDeal(SponsorshipExpired).Gravely(),
    AboutDeal(SponsorOfferFinal).With(DealWithin, AYear<3>, Years<4>, Company<Value<2>>),
    AboutDeal(SponsorshipDealAgreed).With(DealWithin, AYear<3>, Years<4>, Company<Value<2>>),
    AboutDeal(SponsorshipRenewalAgreed).With(DealWithin, AYear<2>, Years<3>).Shows(PresentSponsor),

    Advertising(AdvertisingEmailGreat),
    Advertising(AdvertisingEmailGood),
    Advertising(AdvertisingEmailBad).Gravely(),
    Advertising(AdvertisingOffer, From::Sponsor).With(Company<Value<1>>, ForRestOfSeason).Adds(FinanceNotes<SumForRestOfSeason>).Shows(Value<1>)
        .When(HasBoardToSell).Decline("Decline", RefuseAdvertiser).Accept("Accept", SellBoard),
    Advertising(AdvertisingOfferIncrease).With(ForRestOfSeason, Company<Value<1>>).Adds(PriceOfHaggling).Shows(Value<1>)
        .When(HasBoardToSell).Decline("Decline", RefuseAdvertiser).Accept("Accept", SellBoard),
    Advertising(AdvertisingOfferNotInterested).Gravely().With(Company<Value<1>>).Shows(Value<1>),
    Advertising(CommManagerAgreesAdvertisingOffer).With(Company<Value<1>>, Sum<3>).Adds(LeavesClub<Value<3>>).Shows(Value<1>),
    Advertising(AdvertisingSpaceAvailable).When(IsPushWorthwhile).Decline("Decline")
        .Accept({.caption = "Accept", .consequence = PayForPush, .removesMail = true, .coins = PriceOfPush}),
    Advertising(ScoreboardOrDigitalPartner).With(Partnership<1>),
    Advertising(PremiumAdvertisingOffer).With(ForRestOfSeason, Partnership<3>, Company<Value<1>>)
        .Adds(LeavesClub<SumForRestOfSeason>).Shows(Value<1>)
        .When(IsForOurClub).Decline("Decline").Accept("Accept", TakePartner),
    Advertising(StadiumNamingRights),
    Advertising(NamingRightsOffer).With(Sum<2>, LastSeasonOfName, Company<Value<1>>).Adds(LeavesClub<Value<2>>).Shows(Value<1>)
        .When(IsForOurClub).Decline("Decline").Accept("Accept", SellStadiumsName),

    Row(SetSeasonTicketPrice, From::Commercial, "EH_TicketPrices").Text("SetSeasonTicketPrice").With(SeasonTicketNow)
        .WaitsForDeed().Decline("CURRENT PRICE").Opens("SET TICKET PRICE", TicketOffice),
    Row(SeasonTicketSales, From::Board, "EH_SeasonTicketSales").With(Number<1>, Sum<2>, AfterRunningCosts<Value<2>>),
    Row(CampaignReport, From::Commercial, {"EH_Re-{0}", Campaign}).With(CampaignWithin, Number<2>),
};
// clang-format on
}
