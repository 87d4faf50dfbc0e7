#include "career/creation/avatar_target.h"

#include "career/creation/user_creation.h"
#include "online/cloud_data_manager.h"
#include "show/start.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

int AvatarTarget::Seed() const
{
    return editPlayer ? editPlayer->_avatarID : editStaff ? editStaff->_avatarID : User()._avatar;
}

std::string AvatarTarget::Name() const
{
    return editPlayer ? editPlayer->_playerName : editStaff ? editStaff->_name : User().GetFullName();
}

std::string AvatarTarget::Nationality() const
{
    return IsUser() ? UserCreation::GetNationality()
                    : Utils::GetNationality(editPlayer ? editPlayer->_countryID : editStaff->_countryID);
}

const Club* AvatarTarget::GetClub() const
{
    return editPlayer ? editPlayer->GetClub() : editStaff ? editStaff->GetClub() : MyClub();
}

void AvatarTarget::Store(int seed) const
{
    if (editPlayer)
    {
        editPlayer->_avatarID = seed;
        return Show::OnPlayerAvatarChanged.Raise();
    }
    if (editStaff)
    {
        editStaff->_avatarID = seed;
        Show::OnStaffAvatarChanged.Raise();
    }
    if (!editStaff || editStaff == User().youAsManager.get())
    {
        User().SetAvatarID(seed);
        Show::OnUserAvatarChanged.Raise();
        CloudDataManager::UpdateDisplayName();
    }
}
