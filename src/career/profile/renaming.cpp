#include "career/profile/renaming.h"

#include "competitions/competition_manager.h"
#include "online/cloud_data_manager.h"
#include "show/career.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

static std::string& StoredName(const Renaming& target)
{
    if (target.editClub)
        return target.editMainName ? target.editClub->_clubName : target.editClub->_ground;
    if (target.HasInitial())
        return target.editPlayer ? target.editPlayer->_playerName : target.editStaff->_name;
    return target.editMainName ? User()._lastName : User()._firstName;
}

static void TellOfUsersNewName()
{
    if (Staff* himself = User().youAsManager.get())
        himself->_name = User().GetFormalName();
    Show::OnYourNameChanged.Raise();
    CloudDataManager::UpdateDisplayName();
}

std::string Renaming::Initial() const
{
    const std::string& name = StoredName(*this);
    return HasInitial() && name.find('.') != name.npos ? name.substr(0, name.find('.')) : std::string();
}

std::string Renaming::Name() const
{
    if (competitionID != CompetitionID::None)
        return CompetitionManager::GetCompetitionName(competitionID);
    const std::string& name = StoredName(*this);
    return HasInitial() && name.find('.') != name.npos ? name.substr(name.find('.') + 1) : name;
}

bool Renaming::Store(std::string_view typedName, std::string_view typedInitial) const
{
    const TypedName name = Read(typedName), initial(typedInitial, !HasInitial());
    if (!name.IsFit() || !initial.IsFit())
        return false;
    if (competitionID != CompetitionID::None)
    {
        CompetitionManager::SetCompetitionName(competitionID, name.Text());
        Show::OnCompetitionNameChanged.Raise();
        return true;
    }

    StoredName(*this) = HasInitial() ? initial.Text() + "." + name.Text() : name.Text();
    if (editClub)
        (editMainName ? Show::OnTeamNameChanged : Show::OnGroundNameChanged).Raise();
    else if (HasInitial())
        (editPlayer ? Show::OnPlayerNameChanged : Show::OnStaffNameChanged).Raise();
    else
        TellOfUsersNewName();

    if (editStaff && editStaff == User().youAsManager.get())
    {
        User()._firstName = initial.Text();
        User()._lastName = name.Text();
        TellOfUsersNewName();
    }
    return true;
}
