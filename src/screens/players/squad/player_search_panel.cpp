#include "screens/players/squad/player_search_panel.h"

#include "engine/text/text_util.h"
#include "presentation/players/person_cards.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "transfers/browsing/player_lists.h"
#include "ui/kit/view.h"

void PlayerSearchPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("SearchPlayers", [this] { OnSubmitPlayerSearch(); });
    layout.On("SearchStaff", [this] { OnSubmitStaffSearch(); });
    View(*this)["search"].OnTyped([this](const std::string&) {
        RefreshPanel();
        View(*this)["found"].ScrollTo(0);
    });
}

std::string PlayerSearchPanel::SearchString() const
{
    constexpr std::size_t kShortestSearch = 3;
    const std::string& typed = View(*this)["search"].Typed();
    return engine::CharacterCount(typed) >= kShortestSearch ? typed : "";
}

void PlayerSearchPanel::RefreshPanel()
{
    const View screen = *this;
    const std::string search = SearchString();
    screen["found"].Rows(PlayerLists::Named(search),
                         [](View row, Player* player) { row.As<SquadComparerEntry>().SetPlayer(player); });
    screen["nobody"].Term(search.empty() ? "NameSearchPrompt" : "NameSearchNobody");
    screen["nobody"]["hint"].Term(search.empty() ? "NameSearchPromptHint" : "NameSearchNobodyHint");
    screen["searchPlayers"].Usable(!search.empty());
    screen["searchStaff"].Usable(!search.empty());
}

void PlayerSearchPanel::OnSubmitPlayerSearch()
{
    if (!SearchString().empty())
        Show::PlayersNamed(SearchString());
}

void PlayerSearchPanel::OnSubmitStaffSearch() { Show::StaffNamed(SearchString()); }
