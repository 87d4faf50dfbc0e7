#include "screens/match_day/widgets/user_standing.h"

#include "engine/core/numbers.h"
#include "presentation/people/avatar.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <fmt/format.h>

UserStanding UserStanding::Now()
{
    const UserMoraleData& trust = User().userMoraleData;
    return {engine::Truncate(trust.boardConfidenceInYou), engine::Truncate(trust.fansConfidenceInYou)};
}

void UserStanding::ShowTrust(View row, int now, int change)
{
    row["rating"].Value(now);
    row["change"].Text(change == 0 ? "" : fmt::format("{:+}", change)).Style(change > 0 ? "good" : "bad");
}

bool UserStanding::ShowChanges(View effect) const
{
    const UserStanding now = Now();
    ShowTrust(effect["board"].Show(now.board != board), now.board, now.board - board);
    ShowTrust(effect["fans"].Show(now.fans != fans), now.fans, now.fans - fans);
    effect["board"].As<Avatar>().SetFromBoard(MyClub());
    effect["fans"].As<Avatar>().SetFromFans(MyClub());
    const bool hasChanged = now.board != board || now.fans != fans;
    effect.Show(hasChanged);
    return hasChanged;
}
