#include "ui/panels/catalogue.h"

#include "calendar/unattended_play.h"
#include "presentation/user/backup_card.h"
#include "presentation/user/name_field.h"
#include "presentation/user/user_widgets.h"
#include "screens/start/load_progress.h"
#include "screens/start/load_save_game_panel.h"
#include "screens/start/new_game_panel.h"
#include "screens/start/role_selection_panel.h"
#include "screens/start/select_data_set_panel.h"
#include "screens/start/title_screen.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/persistence/save_slots.h"

/// The career stays on the device, as after a quit.
static void PutCareerAway() { Restart::GoBackToTitleScreen(); }

static void CopyCareerIntoSecondSlot()
{
    DataManager& data = *DataManager::Instance();
    data.currentSaveSlot = 2;
    data.SaveGame();
}

/// Cuts the user's file of the first slot's newest save short, or of both its saves.
static void DamageSave(const std::string& which)
{
    for (int folder = 1; folder <= DataManager::SaveCount; ++folder)
        if (which == "both" || folder == save_slot::Newest(1))
            std::filesystem::resize_file(save_slot::Folder(1, folder) + DataManager::userBinary, 100);
}

static void ListSlots(Catalogue& area)
{
    area.Screen<TitleScreen>(Layer::Main, SceneID::Startup).First();

    area.Widget<BackupCard>();
    area.Screen<LoadSaveGamePanel>(Layer::Main, SceneID::Startup)
        .Variant("one")
        .From("manager")
        .Before(PutCareerAway)
        .Variant("backup")
        .From("manager")
        .Before([] {
            PutCareerAway();
            Catalogue::Do("sample-account", "up");
        })
        .Variant("elsewhere")
        .Before([] { Catalogue::Do("sample-account", "up"); })
        .Variant("unreachable")
        .Before([] { Catalogue::Do("sample-account", "gone"); })
        .Variant("damaged")
        .From("jobless")
        .Before([] {
            CopyCareerIntoSecondSlot();
            DamageSave("newest");
            PutCareerAway();
        });
    area.Answer<LoadSaveGamePanel>(Show::SaveSlots, [](BasePanel& slots) { return slots.BringIn(), true; });
    area.Step("damage-save", DamageSave);

    area.Screen<SelectDataSetPanel>(Layer::Main, SceneID::Startup)
        .SetUp([](auto& worlds) { worlds.ShowFor(1); })
        .Variant("in-use")
        .From("manager")
        .Before(PutCareerAway);
    area.Answer(Show::DataSetSelection, &SelectDataSetPanel::ShowFor);
    area.Screen<StartNewGameWarning>(Layer::PopUp, SceneID::Startup)
        .From("manager")
        .Before(PutCareerAway)
        .SetUp([](auto& warning) { warning.ShowFor(1); });
    area.Screen<LoadProgress>(Layer::PopUp, SceneID::Startup).SetUp([](auto&) {
        LoadProgress::Run("StartBuildingWorld", [] { DataManager::LoadingStep.Raise("LoadingStaff"); });
    });
}

static void ListNewUser(Catalogue& area)
{
    area.Widget<NameField>();
    area.Widget<UserAvatar>();
    area.Widget<UserName>();
    area.Widget<MyClub_QuickDisplay>();
    area.Step("create-user", [](const std::string&) { UnattendedPlay::CreateUser(); });

    area.Screen<NewGame_Panel>(Layer::Main, SceneID::UserCreation)
        .First()
        .Variant("refused")
        .Then("tap #firstName/input")
        .Then("type <color=red>");
    area.Screen<RoleSelectionPanel>(Layer::Main, SceneID::UserCreation).Before(UnattendedPlay::CreateUser);
    area.Answer<RoleSelectionPanel>(Show::RoleSelection);
    area.Screen<LeaveSetUpWarning>(Layer::PopUp, SceneID::UserCreation);
    Show::LeaveSetUp.Answer([] {
        const bool isAsked = PanelManager::GetShown<LeaveSetUpWarning>();
        if (!isAsked)
            PanelManager::Open<LeaveSetUpWarning>();
        return !isAsked;
    });
}

static void ListStart(Catalogue& area)
{
    ListSlots(area);
    ListNewUser(area);
}

static const Catalogue::Entry kStart("start", ListStart);
