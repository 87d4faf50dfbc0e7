#include "presentation/user/user_widgets.h"

#include "calendar/game_controller.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "show/career.h"
#include "show/start.h"
#include "ui/kit/view.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static bool HasUser() { return DataManager::Instance() && DataManager::Instance()->CurrentUser; }

void UserAvatar::Enabled()
{
    _whileEnabled += Show::OnUserAvatarChanged.Subscribe([this] { SetupAvatar(); });
    _whileEnabled += GameController::ClubChanged.Subscribe([this] { SetupAvatar(); });
    SetupAvatar();
}

void UserAvatar::SetupAvatar()
{
    if (!HasUser())
        return;
    if (auto* figure = Get<Avatar3D>())
        figure->SetFromSeed(User()._avatar, MyClub());
    else
        View(*this).As<Avatar>().SetFromUser();
}

void UserName::Enabled()
{
    _whileEnabled = Show::OnYourNameChanged.Subscribe([this] { SetupName(); });
    SetupName();
}

void UserName::SetupName()
{
    if (HasUser())
        View(*this).Text(User().GetFullName());
}

void MyClub_QuickDisplay::Bind(engine::Binder& layout)
{
    _displayValue = layout.Values().Text("shows") == "ground" ? DisplayOption::Ground : DisplayOption::ClubName;
}

void MyClub_QuickDisplay::Enabled()
{
    if (const Club* club = MyClub())
        View(*this).Text(_displayValue == DisplayOption::Ground ? club->_ground : club->_clubName);
}
