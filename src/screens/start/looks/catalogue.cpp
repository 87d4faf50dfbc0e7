#include "ui/panels/catalogue.h"

#include "calendar/unattended_play.h"
#include "screens/start/looks/avatar_creation_panel_3d.h"
#include "screens/start/looks/club_creation_panel.h"
#include "screens/start/looks/create_avatar_panel.h"
#include "screens/start/looks/kit_editor.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

static void ListLooks(Catalogue& area)
{
    constexpr Scenes kWhereEdited = {SceneID::UserCreation, SceneID::Hub, SceneID::EditorAndComps};

    area.Screen<AvatarCreationPanel_3D>(Layer::Overlay, kWhereEdited)
        .SetUp([](auto& editor) { editor.EditUser(); })
        .Variant("player")
        .SetUp([](auto& editor) { editor.EditPlayer(&Sample::OwnPlayer()); });
    area.Answer(Show::AvatarEditorForUser, &AvatarCreationPanel_3D::EditUser);
    area.Answer(Show::AvatarEditorForPlayer, &AvatarCreationPanel_3D::EditPlayer);
    area.Answer(Show::AvatarEditorForStaff, &AvatarCreationPanel_3D::EditStaff);

    area.Screen<CreateAvatar_Panel>(Layer::Overlay, kWhereEdited)
        .SetUp([](auto& editor) { editor.Edit({}, User()._avatar); })
        .Variant("hair")
        .Then("tap #chip:3");

    area.Screen<ClubCreation_Panel>(Layer::Main, SceneID::UserCreation)
        .Before([] {
            UnattendedPlay::CreateUser();
            User().userRole = UserRole::Manager;
        })
        .Variant("too-dear")
        .Then("tap #country")
        .Then("tap #rows/toggle:2")
        .Then("tap #role/segment:3")
        .Variant("kit")
        .Then("tap #apply")
        .Variant("badge")
        .Then("tap #apply")
        .Then("tap #tab-button:2");
    area.Answer<ClubCreation_Panel>(Show::ClubCreation);

    area.Screen<KitEditor>(Layer::Overlay, {SceneID::Hub, SceneID::EditorAndComps}).SetUp([](auto& editor) {
        editor.SetEditClub(&Sample::OwnClub(), true);
    });
    area.Answer(Show::KitEditor, &KitEditor::SetEditClub);
}

static const Catalogue::Entry kLooks("start/looks", ListLooks);
