#include "ui/panels/catalogue.h"

#include "screens/transfers/market/club_requirements_panel.h"
#include "screens/transfers/market/loan_panels.h"
#include "screens/transfers/market/market_samples.h"
#include "screens/transfers/market/scout_hub_panel.h"
#include "screens/transfers/market/scout_search_panel.h"
#include "screens/transfers/market/transfer_market_main_panel.h"
#include "screens/transfers/market/transfer_market_panel.h"
#include "screens/transfers/market/transfer_market_shortlist_panel.h"
#include "show/transfers.h"
#include "transfers/transfer_market.h"

namespace
{
/// A profile or a staff card from which the user comes would hide the page.
void OpenMarketPage(BasePanel& page)
{
    PanelManager::DismissOverlays();
    page.BringIn();
}

void ListPlayerLists(Catalogue& area)
{
    // clang-format off
    area.Screen<TransferMarketMain_Panel>(Layer::Main, SceneID::Hub).Before(MarketSamples::DoBusiness)
        .Variant("pending").Then("tap #view/segment:3")
        .Variant("quiet").Before(TransferMarket::ClearTransferHistory);
    area.Screen<TransferMarket_Panel>(Layer::Main, SceneID::Hub).Before(MarketSamples::FillShortlist)
        .Variant("jobless").From("jobless").Before([] {})
        .Variant("named").SetUp([](auto&) { Show::PlayersNamed("son"); })
        .Variant("nobody").SetUp([](auto& market) { market._filter._minAge = market._filter._minRating = 40, market._filter._maxRating = 40; });
    area.Screen<TransferFilter_Panel>(Layer::PopUp, SceneID::Hub).SetUp([](auto&) {
        Show::PlayerMarketForRole(PlayingPosition::CF);
        PanelManager::Get<TransferMarket_Panel>()->BringInFilters();
    });
    area.Screen<TransferMarketShortlist_Panel>(Layer::Main, SceneID::Hub).Before(MarketSamples::FillShortlist)
        .Variant("empty").Before(TransferMarket::ClearShortlistedPlayers);
    area.Screen<ShortlistRemoval>(Layer::PopUp, SceneID::Hub).Before(MarketSamples::FillShortlist);
    // clang-format on

    area.Answer<TransferMarketMain_Panel>(Show::Transfers, OpenMarketPage);
    area.Answer<TransferMarketShortlist_Panel>(Show::Shortlist, [](auto& shortlist) {
        shortlist.ResetFilter(); // a scout's finds would be missing
        OpenMarketPage(shortlist);
    });
    area.Answer<TransferMarket_Panel>(Show::PlayerMarket, [](auto& market) {
        market.ClearSearchString();
        OpenMarketPage(market);
    });
    area.Answer<TransferMarket_Panel>(Show::PlayerMarketForRole, [](auto& market, PlayingPosition role) {
        market.SetStartFilter(role);
        OpenMarketPage(market);
    });
    area.Answer<TransferMarket_Panel>(Show::PlayersNamed, [](auto& market, const std::string& search) {
        market.SetPlayerSearchString(search);
        OpenMarketPage(market);
    });
}

void ListScoutsAndLoans(Catalogue& area)
{
    const auto briefing = [](StaffType role) {
        return [role](ScoutSearch_Panel& form) { form.SetStaff(&MarketSamples::Scout(role)); };
    };
    // clang-format off
    area.Screen<ScoutHubPanel>(Layer::Main, SceneID::Hub)
        .Variant("busy").Before(MarketSamples::SendScouts);
    area.Screen<ScoutSearch_Panel>(Layer::Overlay, SceneID::Hub).SetUp(briefing(StaffType::HeadScout))
        .Variant("youth").SetUp(briefing(StaffType::YouthScout));
    area.Screen<LoanOffersPanel>(Layer::Main, SceneID::Hub).Before(MarketSamples::ReceiveLoanOffers)
        .Variant("empty").Before([] {});
    area.Screen<LoanWatchPanel>(Layer::Main, SceneID::Hub).Before(MarketSamples::LendPlayers)
        .Variant("empty").Before([] {});
    area.Screen<ClubRequirementsPanel>(Layer::Main, SceneID::Hub).Before(MarketSamples::FileSearches)
        .Variant("chosen").Then("tap #searches/badge")
        .Variant("empty").Before([] {});
    // clang-format on

    area.Answer<ScoutHubPanel>(Show::ScoutHub, OpenMarketPage);
    area.Answer(Show::ScoutSearch, &ScoutSearch_Panel::SetStaff);
    area.Answer<LoanOffersPanel>(Show::LoanOffers, OpenMarketPage);
    area.Answer<LoanWatchPanel>(Show::LoanWatch, OpenMarketPage);
    area.Answer<ClubRequirementsPanel>(Show::ClubRequirements, OpenMarketPage);
    area.Step("empty-shortlist", [](const std::string&) { TransferMarket::ClearShortlistedPlayers(); });
    area.Step("fill-squad", [](const std::string&) { MarketSamples::FillSquad(); });
    area.Step("loan-offers", [](const std::string&) { MarketSamples::ReceiveLoanOffers(); });
    area.Step("clubs-search", [](const std::string&) { MarketSamples::FileSearches(); });
}

const Catalogue::Entry kMarket("transfers/market", [](Catalogue& area) {
    ListPlayerLists(area);
    ListScoutsAndLoans(area);
});
}
