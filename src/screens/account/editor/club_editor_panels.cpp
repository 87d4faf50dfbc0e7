#include "screens/account/editor/club_editor_panels.h"

#include "competitions/competition_manager.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "show/account.h"
#include "show/career.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"

void CompetitionDisplayEditor_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Save", [] { Show::NotifiedSave(); });
}

void CompetitionDisplayEditor_Panel::ShowLeague(CompetitionID league)
{
    _league = league;
    View(*this)["table"].As<LeagueTable_Display>().SetCompetition(league);
    BringIn();
}

void CompetitionDisplayEditor_Panel::RefreshPanel()
{
    const View screen = *this;
    screen["page"]["title"].Text(CompetitionManager::GetCompetitionName(_league));
    screen["emblem"].As<CompetitionBadge>().SetCompetition(_league);
    auto& table = screen["table"].As<LeagueTable_Display>();
    table.Pressed = [](Club* club) { Show::ClubOverviewEditor(club); };
    table.ScheduleUpdate();
}

void ClubOverviewEditorPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Name", [this] { Show::TextEntryForClub(clubEditor, true); });
    layout.On("Ground", [this] { Show::TextEntryForClub(clubEditor, false); });
    layout.On("HomeKit", [this] { Show::KitEditor(clubEditor, true); });
    layout.On("AwayKit", [this] { Show::KitEditor(clubEditor, false); });
    layout.On("Players", [this] { Show::SquadEditor(clubEditor); });
    layout.On("Staff", [this] { Show::StaffEditor(clubEditor); });
    layout.On("Save", [] { Show::NotifiedSave(); });
}

void ClubOverviewEditorPanel::SetupEditClub(Club* club)
{
    if (!club)
        return engine::Log::Warning("No valid club to display on overview panel");
    clubEditor = club;
    View(*this)["page"]["body"].ScrollTo(0);
    BringIn();
}

void ClubOverviewEditorPanel::RefreshPanel()
{
    const View screen = *this;
    Club& club = *clubEditor;
    const League* league = club.GetCurrentLeague();
    screen.Mark("ours", &club == MyClub());
    screen["badge"].As<ClubBadge>().SetBadge(&club);
    screen["clubName"].Text(club._clubName);
    screen["league"].Text(league ? CompetitionManager::GetCompetitionName(league->_compID) : "");
    screen["position"].Show(league && club._leagueInfo.played > 0);
    screen["position"].Term("PlaceInTheLeague", club.GetCurrentPositionString());
    screen["rating"].Value(club.GetClubRating());
    screen["name"].Text(club._clubName);
    screen["ground"].Text(club.GetGroundName());
    screen["homeKit"].As<KitColorer>().SetHomeKit(&club);
    screen["awayKit"].As<KitColorer>().SetAwayKit(&club);

    const auto& players = club._squadController->GetPlayers();
    screen["playerFace"].As<Avatar>().SetFromPlayer(players.empty() ? nullptr : players.front());
    screen["staffFace"].As<Avatar>().SetFromStaff(club.GetStaffMember(StaffType::Manager));
}
