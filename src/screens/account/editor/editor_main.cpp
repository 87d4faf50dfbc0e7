#include "screens/account/editor/editor_main.h"

#include "competitions/competition_manager.h"
#include "competitions/overview/browsing.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "screens/account/editor/club_editor_panels.h"
#include "screens/account/editor/pack_panels.h"
#include "show/account.h"
#include "show/career.h"
#include "show/hub.h"
#include "show/notices.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

static bool& s_saveOnReturnHome = OfCareer(false);

void Edits::Made()
{
    static engine::Subscription returnHome;
    s_saveOnReturnHome = true;
    returnHome = Show::OnReturnHome.Subscribe([] {
        if (s_saveOnReturnHome)
            Save();
    });
}

void Edits::Save()
{
    s_saveOnReturnHome = false;
    Show::NotifiedSave();
}

void Edits::OfferSave(View screen) { screen["save"].Show(DataManager::Instance()->CanBeSaved()); }

static void ShowCompetition(View row, const Browsing::Place& entry)
{
    const CompetitionID id = entry.competition;
    const Country continent = id == CompetitionID::Copa ? Country::RestOfWorld : Country::RestOfEurope;
    const bool isDomestic = entry.country != Country::Count;
    row["name"].Text(CompetitionManager::GetCompetitionName(id));
    row["emblem"].As<CompetitionBadge>().SetCompetition(id);
    row["flag"].As<Flag>().SetCountry(isDomestic ? entry.country : continent);
    row["where"].Text(isDomestic ? CompetitionManager::GetCountryName(entry.country)
                                 : engine::Terms::Get("EditorContinental"));
    row["rename"].OnClick([id] { Show::TextEntryForCompetition(id); });
    row["teams"].Show(CompetitionManager::GetLeagueByID(id)).OnClick([id] {
        PanelManager::Get<CompetitionDisplayEditor_Panel>()->ShowLeague(id);
    });
}

void EditorMain::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("OwnClub", [] { Show::ClubOverviewEditor(MyClub()); });
    layout.On("Import", [] { Show::EditorImport(); });
    layout.On("Export", [] { PanelManager::Open<EditorExport>(); });
    layout.On("Save", Edits::Save);
}

void EditorMain::Created()
{
    for (engine::Event<>* edit : {&Show::OnTeamNameChanged, &Show::OnGroundNameChanged, &Show::OnPlayerNameChanged,
                                  &Show::OnStaffNameChanged, &Show::OnCompetitionNameChanged, &Show::OnYourNameChanged,
                                  &Show::OnPlayerAvatarChanged, &Show::OnStaffAvatarChanged, &Show::OnKitChanged})
        _edits += edit->Subscribe(Edits::Made);
}

void EditorMain::RefreshPanel()
{
    const View screen = *this;
    Edits::OfferSave(screen);
    screen["competitions"].Rows(Browsing::CompetitionsWithOwnNames(), ShowCompetition);
    if (const Club* club = MyClub(); screen["ownClub"].Show(club).IsShown())
    {
        screen["ownClub"].Text(club->_clubName);
        screen["ownBadge"].As<ClubBadge>().SetBadge(club);
    }
}

void EditorMain::GoBack() { PanelManager::EndVisit(); }
