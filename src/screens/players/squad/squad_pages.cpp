#include "screens/players/squad/squad_pages.h"

#include "competitions/overview/standings.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "presentation/players/care_widgets.h"
#include "presentation/players/player_advice_display.h"
#include "show/players.h"
#include "squad/overview/dressing_room.h"
#include "squad/overview/highest.h"
#include "squad/overview/player_rankings.h"
#include "squad/squad_controller.h"
#include "transfers/profile/player_reports.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
std::string Figure(float value, std::string_view format) { return engine::FormatValue(value).ToText(format); }
std::string PerCent(float value) { return Utils::StringFormat(engine::Terms::Get("SquadPerCent"), value); }

void ShowPlayerCard(View card, Player* player)
{
    const auto known = [player](std::string words) {
        return IfKnown(*player, PlayerReports::Detail::Contract, std::move(words));
    };
    ShowPlayerInRow(card, *player);
    card.OnClick([player] { Show::PlayerProfile(player); });
    card["terms"].Term(player->IsOnLoan() ? "SquadLoanWageUntil" : "SquadWageUntil",
                       known(Utils::GetFormattedCurrency(player->Wage())),
                       known(player->GetContractExpiryYearString()));
    card["fitness"].Value(player->_fitness);
}

void ShowMood(View card, const Club& club)
{
    const SquadController& squad = *club._squadController;
    const Staff* assistant = club.GetStaffMember(StaffType::AssistantManager1);
    const Player* captain = squad.GetCaptain();
    card["verdict"].Text(squad.GetDressingRoomRatingString());
    card["shirt"].As<KitColorer>().SetHomeKit(&club);
    const View remark = card["remark"].Text(squad.GetDressingRoomRatingExtraInfoString());
    remark["who"].Text(assistant ? assistant->_name : captain ? captain->_playerName : "");
    Avatar& face = remark["face"].As<Avatar>();
    assistant ? face.SetFromStaff(assistant) : face.SetFromPlayer(captain);
}

void ShowAgainstExpected(View card, int goals, float expected, const char* gain, float better)
{
    card.Facts({{"SquadGoalsActual", goals},
                {"SquadGoalsExpected", Figure(expected, "0.0")},
                {gain, (better >= 0 ? "+" : "") + Figure(better, "0.0"), better >= 0 ? "good" : "bad"}});
}

void ShowInDressingRoom(View row, Player* player, const std::string& character)
{
    const bool isKnown = IsKnown(*player, PlayerReports::Detail::Mood);
    row["face"].As<Avatar>().SetFromPlayer(player);
    row.Text(player->_playerName).OnClick([player] { Show::PlayerProfile(player); });
    row["caption"].Text(IfKnown(*player, PlayerReports::Detail::Character, character));
    row["morale"].Show(isKnown).Value(player->_morale);
}

template <class Words>
void ShowStandout(View card, Player* player, Words figure)
{
    card["figure"].Text(player ? engine::FormatValue(figure(*player)) : "");
    card["notYet"].Show(!player);
    if (card["player"].Show(player).IsShown())
        card["player"].As<PlayerAdvice_Display>().SetPlayer(player);
}
}

void SquadDisplay_Panel::Fill(View screen, Club& club, const SquadList_Panel&)
{
    for (int role = 0; const char* section : {"keepers", "defenders", "midfielders", "forwards"})
    {
        const std::vector<Player*> players = PlayersInRole(club, static_cast<PlayerRole>(role++));
        screen[section]["count"].Text(static_cast<int>(players.size()));
        screen[section]["cards"].Rows(players, ShowPlayerCard);
    }
}

void SquadInfoPanel::Bind(engine::Binder& layout)
{
    SquadPage::Bind(layout);
    layout.On("Filter", [this] {
        RefreshPanel();
        View(*this)["players"].ScrollTo(0);
    });
}

void SquadInfoPanel::BringIn(bool calledByManager)
{
    if (calledByManager)
        View(*this)["filter"].Choose(0);
    SquadPage::BringIn(calledByManager);
}

void SquadInfoPanel::Fill(View screen, Club& club, const SquadList_Panel& list)
{
    const std::vector<Player*> players = list.GetPlayerList();
    ShowMood(screen["mood"], club);
    const auto byPersonality = [](View row, Player* player) {
        ShowInDressingRoom(row, player, player->GetPersonalityString());
    };
    screen["leaders"].Rows(DressingRoom::Leaders(club), byPersonality);
    screen["influential"].Rows(DressingRoom::Influential(players), byPersonality);
    screen["concerns"].Rows(DressingRoom::Concerns(players), [](View row, Player* player) {
        ShowInDressingRoom(row, player, player->GetBehaviourString());
    });
    UpdatePlayers(players);
}

/// The filters are everybody, the four roles, and the expiring contracts.
void SquadInfoPanel::UpdatePlayers(std::vector<Player*> players)
{
    constexpr int kEverybody = 0, kExpiring = 5;
    const int filter = View(*this)["filter"].Chosen();
    std::erase_if(players, [=](const Player* player) {
        return filter == kExpiring ? !IsContractExpiring(*player)
                                   : filter != kEverybody && player->GetRole() != static_cast<PlayerRole>(filter - 1);
    });
    const View table = View(*this)["players"];
    using enum PlayerInfoEntry::ToggleState;
    PlayerInfoEntry::UpdateToggleState(table, filter == kExpiring ? contract : personality, false);
    PlayerInfoEntry::SetPlayers(table, HighestFirst(players, &Player::GetRoundedOverallRating),
                                [this] { RefreshSoon(); });
    table["nobody"]["hint"].Term(filter == kExpiring ? "SquadNoneExpiringHint" : "SquadNoneInRoleHint");
}

void TeamStatsPanel::Fill(View screen, Club& club, const SquadList_Panel&)
{
    const Club::SeasonStats& season = club._seasonStats;
    int scored = 0, conceded = 0;
    club.GetGoalsScoredAndConcededThisSeason(scored, conceded);
    ShowAgainstExpected(screen["scored"], scored, season.xG, "SquadGoalsDifference",
                        static_cast<float>(scored) - season.xG);
    ShowAgainstExpected(screen["conceded"], conceded, season.xGAgainst, "SquadGoalsPrevented",
                        season.xGAgainst - static_cast<float>(conceded));

    const Standings::ClubFigures figures(club);
    screen["shots"].Facts({{"SquadShotsPerMatch", Figure(figures.shots, "0.0")},
                           {"SquadOnTargetPerMatch", Figure(figures.shotsOnTarget, "0.0")}});
    screen["passes"].Facts({{"SquadPassesPerMatch", Figure(figures.passes, "0")},
                            {"SquadCrossesPerMatch", Figure(figures.crosses, "0.0")}});
    const std::pair<const char*, float> shares[] = {
        {"shotsAccuracy", figures.shots > 0 ? 100 * figures.shotsOnTarget / figures.shots : 0},
        {"passAccuracy", figures.passCompletion},
        {"possession", figures.possession}};
    for (const auto& [id, share] : shares)
        screen[id].Text(PerCent(share)).Value(share);

    const PlayerRankings::Standouts best(club);
    ShowStandout(screen["topScorer"], best.topScorer, PlayerRankings::GoalsOf);
    ShowStandout(screen["topAssister"], best.topAssister, [](Player& player) { return player._seasonStats._assists; });
    ShowStandout(screen["topPerformer"], best.topPerformer, std::mem_fn(&Player::GetAverageMatchRatingString));
    ShowStandout(screen["mostAppearances"], best.mostAppearances,
                 [](Player& player) { return int{player._seasonStats._matchesPlayed}; });
    screen["key"].Show(&club == MyClub() && best.topScorer);
}
