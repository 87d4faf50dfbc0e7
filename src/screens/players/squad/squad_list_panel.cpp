#include "screens/players/squad/squad_list_panel.h"

#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/players/care_widgets.h"
#include "screens/players/squad/squad_figures.h"
#include "screens/players/squad/squad_pages.h"
#include "show/career.h"
#include "show/match_day.h"
#include "show/start.h"
#include "show/transfers.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

namespace
{
using Columns = PlayerInfoEntry::ToggleState;

// In the order in which the layout offers them.
constexpr SquadList kParts[] = {SquadList::All, SquadList::FirstTeam, SquadList::U23};
constexpr std::pair<Columns, const char*> kColumns[] = {{Columns::stats, "SquadStats"},
                                                        {Columns::condition, "Condition"},
                                                        {Columns::contract, "SquadContract"},
                                                        {Columns::attributes, "SquadAttributes"},
                                                        {Columns::personality, "CardPersonality"},
                                                        {Columns::actions, "SquadActions"}};

void BindSquadWays(engine::Binder& layout)
{
    layout.On("ByRole", [] { PanelManager::Open<SquadDisplay_Panel>(); });
    layout.On("DressingRoom", [] { PanelManager::Open<SquadInfoPanel>(); });
    layout.On("TeamStats", [] { PanelManager::Open<TeamStatsPanel>(); });
    layout.On("LoanWatch", std::cref(Show::LoanWatch));
    layout.On("SquadReport", [] { Show::ManagersAdvice(MyClub()); });
}

void ShowHeader(View screen, const Club* club)
{
    screen.Mark("ours", club && club == MyClub());
    screen["page"]["subtitle"].Text(club ? club->_clubName : "");
    screen["crest"].As<ClubBadge>().SetBadge(club);
}
}

void SquadList_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    BindSquadWays(layout);
    layout.On("Overview", [] { PanelManager::Open<SquadOverviewPanel>(); });
    layout.On("Part", [this](int chosen) {
        squadList = kParts[chosen];
        RefreshPanel();
        View(*this)["players"].ScrollTo(0);
    });
    layout.On("Columns", [this](int chosen) { SetColumns(kColumns[chosen].first); });
}

void SquadList_Panel::SetColumns(PlayerInfoEntry::ToggleState columns)
{
    currentToggleState = columns;
    ShowColumns();
}

void SquadList_Panel::SetClub(Club* showDetailsForClub)
{
    showClub = showDetailsForClub;
    squadList = SquadList::All;
    if (IsShown())
        RefreshPanel();
    BringIn();
    View(*this)["players"].ScrollTo(0);
}

Club* SquadList_Panel::GetClub() const { return showClub ? showClub : MyClub(); }

std::vector<Player*> SquadList_Panel::GetPlayerList() const
{
    return GetClub() ? PlayersOf(*GetClub(), squadList) : std::vector<Player*>();
}

void SquadList_Panel::RefreshPanel()
{
    ReviewUsersSquad();
    const View screen = *this;
    Club* club = GetClub();
    const bool hasUnder23s = club && club->GetStaffMember(StaffType::U23Manager);
    if (!hasUnder23s)
        squadList = SquadList::All;
    ShowHeader(screen, club);
    screen.Mark("whole", !hasUnder23s).Mark("clubless", !club).Mark("under23", squadList == SquadList::U23);
    for (const char* id : {"part", "partFolded"})
        screen[id].Choose(static_cast<int>(std::ranges::find(kParts, squadList) - kParts));
    ShowColumns();
    PopulateList();
    if (!club)
        return;

    const SquadSummary summary(*club, squadList);
    SquadFigures::ShowBrief(screen["brief"], summary);
    SquadFigures::ShowStrength(screen["strength"], *club, summary);
    SquadFigures::ShowAvailability(screen["availability"], summary);
    SquadFigures::ShowUnder23Manager(screen["under23Manager"], *club, squadList);
}

void SquadList_Panel::PopulateList()
{
    const View table = View(*this)["players"];
    const Club* club = GetClub();
    PlayerInfoEntry::SetPlayers(table, club ? PlayersInList(*club, squadList) : std::vector<Player*>(),
                                [this] { RefreshSoon(); });
    table["nobody"].Term(club ? "SquadNobody" : "SquadNoClub");
    table["nobody"]["hint"].Term(club ? "SquadNoUnder23sHint" : "SquadNoClubHint");
}

/// Only the user's own players can be acted on.
void SquadList_Panel::ShowColumns()
{
    const View screen = *this;
    const bool isOurs = GetClub() && GetClub() == MyClub();
    const std::span offered(kColumns, std::size(kColumns) - !isOurs);
    if (!isOurs && currentToggleState == Columns::actions)
        currentToggleState = Columns::stats;
    const auto chosen = std::ranges::find(offered, currentToggleState, [](const auto& set) { return set.first; });
    for (const char* id : {"columns", "columnsBelow"})
        screen[id]
            .Options(offered, [](const auto& set) { return engine::Terms::Get(set.second); })
            .Choose(static_cast<int>(chosen - offered.begin()));
    PlayerInfoEntry::UpdateToggleState(screen["players"], currentToggleState, isOurs);
}

void SquadPage::RefreshPanel()
{
    ReviewUsersSquad();
    const SquadList_Panel& list = *PanelManager::Get<SquadList_Panel>();
    Club* club = list.GetClub();
    ShowHeader(*this, club);
    if (View(*this)["page"]["body"].Show(club).IsShown())
        Fill(*this, *club, list);
}

void SquadOverviewPanel::Bind(engine::Binder& layout)
{
    SquadPage::Bind(layout);
    BindSquadWays(layout);
}

void SquadOverviewPanel::Fill(View screen, Club& club, const SquadList_Panel& list)
{
    const SquadSummary summary(club, list.GetPart());
    screen.Mark("under23", list.GetPart() == SquadList::U23);
    SquadFigures::ShowStrength(screen["strength"], club, summary);
    SquadFigures::ShowAvailability(screen["availability"], summary);
    SquadFigures::ShowUnder23Manager(screen["under23Manager"], club, list.GetPart());
    SquadFigures::ShowCondition(screen["condition"], summary);
    SquadFigures::ShowMoney(screen["money"], summary);
    screen["depthVerdict"].Text(WordsOnDepth(club, summary.DepthVerdict()));
}

void SquadListEditor_Panel::SetClub(Club* club)
{
    showClub = club;
    if (IsShown())
        RefreshPanel();
    BringIn();
    View(*this)["players"].ScrollTo(0);
}

void SquadListEditor_Panel::RefreshPanel()
{
    if (!showClub)
        return;
    ShowHeader(*this, showClub);
    View(*this)["players"].Rows(PlayersInList(*showClub, SquadList::All), [](View row, Player* player) {
        ShowPlayerInRow(row, *player);
        row["rename"].OnClick([=] { Show::TextEntryForPlayer(player); });
        row["restyle"].OnClick([=] { Show::AvatarEditorForPlayer(player); });
    });
}
