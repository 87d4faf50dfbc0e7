#include "screens/transfers/market/club_requirements_panel.h"

#include "engine/text/money.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/scouting/scout_widgets.h"
#include "screens/transfers/market/market_views.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

void ClubRequirementsPanel::BringIn(bool calledByManager)
{
    if (calledByManager)
        View(*this)["both"].Mark("open", false);
    RefreshingPanel::BringIn(calledByManager);
}

void ClubRequirementsPanel::RefreshPanel()
{
    const View screen = *this;
    const std::vector<SearchRequirementMatch> searchMatches = ClubRequirements::MyPlayersThatFillRequirements();
    screen.Mode(searchMatches.empty() ? "unwanted" : "wanted");
    auto chosen = std::ranges::find(searchMatches, _chosen, &SearchRequirementMatch::searchRequest);
    if (chosen == searchMatches.end())
    {
        screen["both"].Mark("open", false);
        chosen = searchMatches.begin();
    }
    if (chosen != searchMatches.end())
        SetUpList(*chosen);
    screen["searches"].Rows(searchMatches, std::bind_front(&ClubRequirementsPanel::SetUpEntry, this));
}

void ClubRequirementsPanel::SetUpEntry(View row, const SearchRequirementMatch& match)
{
    const PlayerSearch& search = match.searchRequest;
    const int count = static_cast<int>(match.players.size());
    row.Text(search->_requestee->_clubName).Mark("chosen", search == _chosen).OnClick([this, search] {
        _chosen = search;
        View(*this)["both"].Mark("open");
        RefreshSoon();
    });
    row["caption"].Term(count == 1 ? "WantedOneFits" : "WantedManyFit", count);
    row["badge"].As<ClubBadge>().SetBadge(search->_requestee);
    row["price"].Text(engine::ShortMoney(search->_maxPrice));
    MarketViews::ShowPosition(row["position"], search->_position);
}

void ClubRequirementsPanel::SetUpList(const SearchRequirementMatch& match)
{
    const View screen = *this;
    _chosen = match.searchRequest;
    Club* club = _chosen->_requestee;
    MarketViews::ShowOtherClub(screen["buyer"], club);
    screen["wish"].Facts({{"WantedLookingFor", BriefWords::Of(_chosen->_position)},
                          {"LoanHisRole", engine::Terms::Get("First_String")},
                          {"WantedHighestPrice", engine::ShortMoney(_chosen->_maxPrice)}});
    screen["least"].Value(ClubRequirements::GetClampedMinRating(*_chosen));
    screen["players"].Rows(match.players, [this, club](View row, Player* player) {
        MarketViews::ShowOwnPlayer(row["player"], player);
        row["worth"].Money(player->GetGenericPlayerValuation());
        row["tooDear"].Show(ClubRequirements::GetBid(*player, *club) == 0);
        row["offer"].OnClick([this, club, player] {
            if (ClubRequirements::OfferPlayer(*player, *club))
                View(*this)["both"].Mark("open", false);
            RefreshSoon();
        });
    });
}
