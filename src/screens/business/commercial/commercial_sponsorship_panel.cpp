#include "screens/business/commercial/commercial_sponsorship_panel.h"

#include "engine/text/terms.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/sponsors/advertising_space.h"
#include "goals/store/exchange.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/money/money_views.h"
#include "presentation/sound/sound_manager.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kKindsOfDeal = static_cast<int>(SponsorshipType::NamingRights); // which counts as advertising

/// <sponsored-shirt>
void ShowShirt(View shirt, const Club* club, int sponsor)
{
    shirt["kit"].As<KitColorer>().SetHomeKit(club);
    shirt["logo"].Show(sponsor != FinanceController::kNoSponsor).As<SponsorLogo>().SetSponsor(sponsor);
}

/// <sponsor-terms>
void ShowTerms(View terms, const SponsorshipOffer& offer)
{
    const Date end(DateManager::gameDate.Year() + offer.offerLength, 6, 30);
    terms["revenue"].Money(Money::Times(offer.amount, Money::kWeeks));
    terms["ends"].Text(Utils::ToLongDateString(end));
    terms["lapses"].Term(offer.daysRemaining == 1 ? "SponsorsOneDay" : "NumDays", offer.daysRemaining);
    terms["lapses"]["text"].Style(offer.daysRemaining <= SponsorshipManager::daysToTriggerOfferExpiring ? "warn" : "");
    const bool isLast = SponsorshipManager::HasEverybodyCalled(offer.sponsorshipType);
    terms["only"].Show(isLast || SponsorshipManager::AreOthersSilentUntilJuly());
    terms["only"].Term(isLast ? "SponsorsLastOffer" : "SponsorsOnlyOffer");
    const bool isInCoins =
        SponsorshipManager::GetSponsorUserRewardType(offer.sponsorshipType) == Reward::RewardItemType::Coins;
    const int reward = isInCoins ? Exchange::CoinsThatFit(offer.userRewardAmount) : offer.userRewardAmount;
    isInCoins ? terms["reward"].Coins(reward) : terms["reward"].DirectorPoints(reward);
    terms["limit"].Show(reward < offer.userRewardAmount);
}

void OpenOffer(SponsorshipType type)
{
    if (const SponsorshipOffer* offer = SponsorshipManager::GetPendingSponsorshipOffer(type))
        PanelManager::Get<SponsorshipOfferPopUp>()->ShowPanel(*offer);
}

void ShowDeal(View row, const Club& club, SponsorshipType type)
{
    const FinanceController& accounts = *club._financeController;
    const int sponsor = accounts.GetSponsor(type), level = SponsorshipManager::GetFacilitiesLevelRequired(type);
    const bool isTaken = sponsor != FinanceController::kNoSponsor, isLocked = !isTaken && club._facilitiesLevel < level;
    const SponsorshipOffer* offer = isTaken ? nullptr : SponsorshipManager::GetPendingSponsorshipOffer(type);
    row.Text(SponsorshipManager::GetSponsorShipTypeString(type));
    row["logo"].Show(isTaken).As<SponsorLogo>().SetSponsor(sponsor);
    row["vacancy"].Show(!isTaken);
    row["sign"].Icon(isLocked ? "lock" : "handshake");
    row["revenue"].Show(isTaken).Money(accounts.GetSponsorshipRevenue(type, true));
    row["offer"].Show(offer).OnClick([type] { OpenOffer(type); });
    if (isTaken)
        row["caption"].Term("SponsorsUntil", Utils::ToLongDateString(accounts.GetSponsorExpiry(type)));
    else if (offer)
        row["caption"].Term("SponsorsOfferWaits", offer->daysRemaining);
    else
        row["caption"].Term(isLocked                                       ? "Clublevelreq"
                            : SponsorshipManager::HasEverybodyCalled(type) ? "SponsorsLeftToClub"
                                                                           : "SponsorsVacant",
                            level);
}
}

void CommercialSponsorshipPanel::Fill(View screen, Club& club)
{
    const FinanceController& accounts = *club._financeController;
    int deals = 0, advertising = accounts.GetSponsorshipRevenue(SponsorshipType::NamingRights, true);
    for (int kind = 0; kind < kKindsOfDeal; ++kind)
        Money::Add(deals, accounts.GetSponsorshipRevenue(static_cast<SponsorshipType>(kind), true));
    for (int board = 0; board < FinanceController::kAdvertisingBoards; ++board)
        Money::Add(advertising, accounts.GetStadiumAdvertiserRevenue(board));
    screen["total"].Money(accounts.GetSponsorshipRevenue(SponsorshipType::Max, true));
    screen["sources"].Facts(
        {MoneyViews::MoneyFact("SponsorsMain", deals), MoneyViews::MoneyFact("SponsorsAdvertising", advertising)});

    screen["stage"].Tone(Utils::HexToColor(club._color1));
    // A free shirt tries on what is offered.
    const int onShirt = accounts.GetSponsor(SponsorshipType::Shirt);
    const SponsorshipOffer* offer = onShirt == FinanceController::kNoSponsor
                                        ? SponsorshipManager::GetPendingSponsorshipOffer(SponsorshipType::Shirt)
                                        : nullptr;
    screen["proposal"].Show(offer);
    for (const char* shirt : {"shirt", "smallShirt"})
        ShowShirt(screen[shirt], &club, offer ? offer->sponsor : onShirt);
    screen["deals"].Repeat(kKindsOfDeal,
                           [&club](View row, int kind) { ShowDeal(row, club, static_cast<SponsorshipType>(kind)); });
    RefreshOffers(screen);
}

void CommercialSponsorshipPanel::RefreshOffers(View screen)
{
    const std::vector<SponsorshipOffer>& offers = User().userMessageData.sponsorshipOffers;
    screen["noOffers"]
        .Show(offers.empty())
        .Term(!UserRunsBusiness()                             ? "SponsorsByBoard"
              : AdvertisingSpace::IsAnybodySelling(*MyClub()) ? "SponsorsNoOffers"
                                                              : "SponsorsNobodyLooks");
    screen["offers"].Show(!offers.empty()).Rows(offers, [this](View card, const SponsorshipOffer& offer) {
        card["logo"].As<SponsorLogo>().SetSponsor(offer.sponsor);
        card["company"].Text(SponsorshipManager::GetSponsorName(offer.sponsor));
        card["kind"].Text(SponsorshipManager::GetSponsorShipTypeString(offer.sponsorshipType));
        ShowTerms(card["terms"], offer);
        card["accept"].OnClick([this, offer] {
            IgnoreDoubleTap(); // another offer moves up into its place
            SponsorshipManager::AcceptOffer(offer);
            RefreshSoon();
        });
    });
}

void SponsorshipOfferPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Accept", [this] {
        Dismiss();
        SponsorshipManager::AcceptOffer(_offer);
    });
}

void SponsorshipOfferPopUp::ShowPanel(const SponsorshipOffer& offer)
{
    _offer = offer;
    const View screen = *this;
    const bool isForShirt = offer.sponsorshipType == SponsorshipType::Shirt;
    screen["popUp"]["title"].Text(SponsorshipManager::GetSponsorName(offer.sponsor));
    screen["popUp"]["subtitle"].Text(SponsorshipManager::GetSponsorShipTypeString(offer.sponsorshipType));
    screen["stage"].Tone(Utils::HexToColor(MyClub()->_color1));
    ShowShirt(screen["shirt"].Show(isForShirt), MyClub(), offer.sponsor);
    screen["board"].Show(!isForShirt).As<SponsorLogo>().SetSponsor(offer.sponsor);
    ShowTerms(screen["terms"], offer);
    SoundManager::Get().PlaySoundEffect(SFX::Panelshoosh);
    BringIn();
}
