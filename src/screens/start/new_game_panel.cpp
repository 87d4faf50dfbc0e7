#include "screens/start/new_game_panel.h"

#include "career/creation/user_creation.h"
#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "presentation/user/flag_lists.h"
#include "presentation/user/name_field.h"
#include "screens/start/looks/avatar_creation_panel_3d.h"
#include "show/start.h"
#include "ui/panels/panel_group.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/persistence/restart.h"
#include "world/user/rud_user.h"

void NewGame_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.Get("firstName", _firstName);
    layout.Get("lastName", _lastName);
    layout.Get("nationality", _nationality);
    layout.On("Typed", [this] { ShowPass(); });
    layout.On("Continue", [this] { NewGame_Pressed(); });
}

void NewGame_Panel::RefreshPanel()
{
    const RUDUser& user = User();
    const View screen = *this;
    const bool isKnown = UserCreation::IsUserCreated();
    _firstName->ProposeUnlessTyped(isKnown ? user._firstName : UserCreation::kFirstName);
    _lastName->ProposeUnlessTyped(isKnown ? user._lastName : UserCreation::kLastName);
    _nationality->ProposeUnlessTyped(UserCreation::GetNationality());
    FlagList::Countries(screen["country"], UserCreation::kPreferredCountries, user._prefCountry,
                        [](Country country) { User()._prefCountry = country; });
    FlagList::Languages(screen["language"]);
    if (user._avatar != 0)
        screen["face"].As<Avatar>().SetFromUser();
    ShowPass();
}

void NewGame_Panel::GoBack()
{
    if (!GetParentGroup()->m_panelHistory.empty())
        BasePanel::GoBack();
    else
        Restart::QuitToTitle();
}

/// The face that he has designed on the next page.
bool NewGame_Panel::HasUnkeptChanges() const
{
    const auto* looks = PanelManager::GetBuilt<AvatarCreationPanel_3D>();
    return looks && looks->HasFirstFace();
}

bool NewGame_Panel::CanProceed() const
{
    return _firstName->Name().IsFit() && _lastName->Name().IsFit() && _nationality->Name().IsFit();
}

void NewGame_Panel::ShowPass()
{
    const View screen = *this;
    screen["passName"].Text(FullName(_firstName->Name().Text(), _lastName->Name().Text()));
    screen["passNationality"].Text(_nationality->Name().Text());
    screen["continue"].Usable(CanProceed());
}

void NewGame_Panel::NewGame_Pressed()
{
    if (!CanProceed())
        return;
    UserCreation::CreateUser(_firstName->Name().Text(), _lastName->Name().Text(), User()._prefCountry,
                             _nationality->Name().Text());
    Show::AvatarEditorForUser();
}
