#include "screens/account/editor/club_editor_panels.h"

#include "career/profile/renaming.h"
#include "competitions/competition_manager.h"
#include "competitions/overview/standings.h"
#include "engine/ui/controls/input_field.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "screens/account/editor/editor_main.h"
#include "show/account.h"
#include "show/career.h"
#include "show/start.h"
#include "squad/squad_controller.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"

void ClubNameInput::SetClub(Club& club)
{
    auto& input = View(*this)["clubNameInput"].As<engine::InputField>();
    input.SetMostCharacters(TypedName::kLongestInWorld);
    input.SetText(club._clubName);
    _ended = input.Ended.Subscribe([&club, &input](const std::string& typed) {
        if (typed == club._clubName)
            return;
        const Renaming renaming{.editClub = &club};
        if (renaming.Store(typed))
            return;
        Toast::Warn(renaming.Read(typed).Refusal());
        input.SetText(club._clubName);
    });
}

void CompetitionDisplayEditor_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Save", Edits::Save);
}

void CompetitionDisplayEditor_Panel::ShowLeague(CompetitionID league)
{
    _league = league;
    View(*this)["clubs"].ScrollTo(0);
    BringIn();
}

void CompetitionDisplayEditor_Panel::RefreshPanel()
{
    const View screen = *this;
    Edits::OfferSave(screen);
    screen["page"]["title"].Text(CompetitionManager::GetCompetitionName(_league));
    screen["emblem"].As<CompetitionBadge>().SetCompetition(_league);
    screen["clubs"].Rows(Standings::Of(_league), [](View row, const Standings::Row& entry) {
        row["rank"].Text(entry.rank);
        row["badge"].As<ClubBadge>().SetBadge(entry.club);
        row.As<ClubNameInput>().SetClub(*entry.club);
        row["edit"].OnClick([club = entry.club] { Show::ClubOverviewEditor(club); });
    });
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
    layout.On("Save", Edits::Save);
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
    Edits::OfferSave(screen);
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
