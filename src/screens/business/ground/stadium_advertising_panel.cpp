#include "screens/business/ground/stadium_advertising_panel.h"

#include "engine/text/terms.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/sponsors/advertising_space.h"
#include "presentation/emblems/sponsor_logo.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Boards that nobody has taken are one tile, and so are those for which the stadium is too small.
struct Tile
{
    AdvertisingSpace space;
    int slot;
    int spaces = 1;
};

std::vector<Tile> TilesFor(const std::vector<AdvertisingSpace>& spaces)
{
    std::vector<Tile> tiles;
    for (int slot = 0; const AdvertisingSpace& space : spaces)
    {
        const auto same = std::ranges::find_if(tiles, [&](const Tile& tile) {
            return space.kind == AdvertisingSpace::Kind::Billboard && space.state != AdvertisingSpace::State::Sold &&
                   tile.space.state == space.state;
        });
        if (same != tiles.end())
            ++same->spaces;
        else
            tiles.push_back({space, slot});
        ++slot;
    }
    return tiles;
}

void ShowSpace(View tile, const AdvertisingSpace& space, int spaces)
{
    using State = AdvertisingSpace::State;
    using Kind = AdvertisingSpace::Kind;
    constexpr const char* kNames[] = {"scoreboardPartner", "Digital Sponsorship Partner", "StadiumNamingRights"};
    const bool isSold = space.state == State::Sold, isLocked = space.state == State::NeedsStadium;
    const bool isAwaited = space.state == State::OffersPending;
    const bool isHis = space.kind != Kind::Billboard || AdvertisingSpace::DoesUserSellBillboards();
    if (space.kind != Kind::Billboard)
        tile["name"].Show().Term(kNames[static_cast<int>(space.kind)]);
    else
        tile["name"].Show(!isSold).Term(isLocked ? "AdvertsBoardsLocked" : "AdvertsBoardsFree", spaces);
    tile["logo"].Show(isSold).As<SponsorLogo>().SetSponsor(space.sponsor);
    tile["vacancy"].Show(!isSold);
    tile["sign"].Icon(isLocked ? "lock" : isAwaited && isHis ? "mail" : "tag");
    tile["income"].Show(isSold).Money(space.income);
    const bool isForNextSeason = space.state == State::WaitsForNewSeason;
    tile["state"]
        .Show(isLocked || isAwaited || isForNextSeason)
        .Term(isLocked          ? "StadiumUpgradeRequired"
              : isForNextSeason ? "AdvertsNextSeason"
              : isHis           ? "AdvertsOffersComing"
                                : "AdvertsWanted");
    tile["push"]
        .Show(space.state == State::Free && AdvertisingSpace::IsAnybodySelling(*MyClub()))
        .Coins(space.PriceOfPush());
    if (isSold && space.kind == Kind::NamingRights)
        tile["note"].Show().Term(
            "SponsorsUntil",
            Utils::ToLongDateString(MyClub()->_financeController->GetSponsorExpiry(SponsorshipType::NamingRights)));
    else
        tile["note"]
            .Show(!isSold && space.possibleIncome > 0)
            .Term("PotentialIncome", Utils::GetFormattedCurrency(space.possibleIncome));
}
}

int StadiumAdvertisingPanel::ShowSpaces(View card, const std::vector<AdvertisingSpace>& spaces,
                                        Sale (*push)(Club&, int))
{
    int income = 0, sold = 0, usable = 0;
    card["spaces"].Rows(TilesFor(spaces), [this, push](View view, const Tile& tile) {
        ShowSpace(view, tile.space, tile.spaces);
        view["push"].OnClick(
            [this, push, slot = tile.slot] { Settle(push(*MyClub(), slot), CoinPopUpReason::NotEnoughCoins); });
    });
    for (const AdvertisingSpace& space : spaces)
    {
        const bool isSold = space.state == AdvertisingSpace::State::Sold;
        Money::Add(income, isSold ? space.income : 0);
        sold += isSold;
        usable += space.state != AdvertisingSpace::State::NeedsStadium;
    }
    card["sold"].Term("AdvertsSold", sold, usable, Utils::GetFormattedCurrency(income));
    return income;
}

void StadiumAdvertisingPanel::Fill(View screen, Club& club)
{
    screen["page"]["subtitle"].Text(club.GetGroundName());
    const bool isAnybodySelling = AdvertisingSpace::IsAnybodySelling(club);
    const char* seller = !isAnybodySelling                            ? "SponsorsNobodyLooks"
                         : !UserRunsBusiness()                        ? "SponsorsByBoard"
                         : AdvertisingSpace::DoesUserSellBillboards() ? "AdvertsByUser"
                                                                      : "AdvertsByStaff";
    const std::vector<AdvertisingSpace> billboards = AdvertisingSpace::Billboards(club),
                                        premium = AdvertisingSpace::Premium(club);
    const auto isFree = [](const AdvertisingSpace& space) { return space.state == AdvertisingSpace::State::Free; };
    const bool canPay = isAnybodySelling && (std::ranges::any_of(billboards, isFree) ||
                                             (UserRunsBusiness() && std::ranges::any_of(premium, isFree)));
    screen["hint"].Text(canPay ? engine::Terms::Join(engine::Terms::Get("AdvertsHint"), engine::Terms::Get(seller))
                               : engine::Terms::Get(seller));
    const int boards = ShowSpaces(screen["billboards"], billboards, AdvertisingSpace::PushBillboard);
    const int partners = ShowSpaces(screen["premium"].Show(UserRunsBusiness()), premium, AdvertisingSpace::PushPremium);
    screen["total"].Money(Money::Sum(boards, partners));
}
