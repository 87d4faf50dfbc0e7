#include "screens/hub/user_summary.h"

#include "career/creation/user_creation.h"
#include "engine/core/numbers.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void UserSummary::ShowBriefly(View summary)
{
    const RUDUser& user = User();
    summary["face"].As<Avatar>().SetFromUser();
    summary["name"].Text(user.GetFullName());
    summary["role"].Text(Utils::GetRoleString(user.userRole));
    summary["level"].Term("HubLevel", user.GetXPLevel());
    summary["experience"].Value(user.GetProgressTowardsNextXPLevel());
}

void UserSummary::Show(View summary)
{
    const RUDUser& user = User();
    Club* club = MyClub();
    ShowBriefly(summary);
    summary["licence"].Text(user.GetCurrentBadgeString());
    summary["nationality"].Text(club ? "" : UserCreation::GetNationality());
    summary["rating"].Value(engine::Truncate(user.GetRating()));
    summary["reputation"].Value(engine::Truncate(user.GetReputation(true)));
    if (summary["employer"].Show(club).IsShown())
    {
        summary["badge"].As<ClubBadge>().SetBadge(club);
        summary["appeal"].Value(engine::Truncate(club->GetClubAttractiveness()));
    }
}
