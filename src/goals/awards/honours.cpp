#include "goals/awards/honours.h"

#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "goals/awards/awards_ceremony.h"
#include "goals/awards/team_award.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

Staff* FindManager(int staffID)
{
    return staffID == Staff::kUser ? User().GetYourselfAsManager(-1, -1) : DataManager::Instance()->FindStaff(staffID);
}

std::optional<NewSigning> NewSigning::TakePending()
{
    UserMessageData& waiting = User().userMessageData;
    if (const int id = std::exchange(waiting.ShowNewSigningPlayerID, 0))
        if (Player* player = DataManager::Instance()->FindPlayer(id); player && player->_currentClub)
            return NewSigning{player, nullptr, player->_currentClub};

    const int id = std::exchange(waiting.ShowNewRecruitStaffID, 0);
    Staff* staff = id != 0 ? FindManager(id) : nullptr;
    Club* club = id == Staff::kUser ? MyClub() : staff ? staff->_currentClub : nullptr;
    return club ? std::optional(NewSigning{nullptr, staff, club}) : std::nullopt;
}

std::string NewSigning::Announcement() const
{
    if (player)
        return Utils::StringFormat(Terms::Get("NewSigning"), player->_playerName, club->_clubName);

    const UserRole role = staff->_staffID == Staff::kUser ? User().userRole : UserRole::Manager;
    if (!IsFootballRole(role))
        return Utils::StringFormat(Terms::Get(role == UserRole::Director ? "NewSigningDirector" : "NewSigningChairman"),
                                   club->_clubName, staff->_name);
    return Utils::StringFormat(Terms::Get("NewSigningManager"), club->_clubName, staff->_name,
                               staff->_staffID == Staff::kUser ? Utils::GetRoleString(role)
                                                               : Utils::GetRoleString(StaffType::Manager));
}

void CollectHonours()
{
    if (std::optional<TeamAward> award = TeamAward::TakePending())
        award->PayTheRest();
    if (AchievementManager::GetNumUnclaimedAchievementRewards() > 0)
        for (const auto achievement : AchievementManager::GetAvailableAchievements())
            AchievementManager::Claim(achievement);

    AwardsCeremony::awardsPending = false;
    User().userMessageData.ShowNewSigningPlayerID = User().userMessageData.ShowNewRecruitStaffID = 0;
}
