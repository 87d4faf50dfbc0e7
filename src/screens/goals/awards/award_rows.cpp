#include "screens/goals/awards/award_rows.h"

#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "show/career.h"
#include "show/players.h"
#include "show/staff.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

static View ShowClubOf(View row, const Club* club)
{
    row["caption"].Text(club ? club->_clubName : "");
    return row.Mark("chosen", club && club == MyClub());
}

View ShowWinner(View row, Player* player)
{
    if (!row.Show(player).IsShown())
        return row;
    row["face"].As<Avatar>().SetFromPlayer(player);
    row.Text(player->_playerName).OnClick([player] { Show::PlayerProfile(player); });
    return ShowClubOf(row, player->_currentClub);
}

View ShowWinner(View row, Staff* manager)
{
    if (!row.Show(manager).IsShown())
        return row;
    row["face"].As<Avatar>().SetFromStaff(manager);
    row.Text(manager->_name).OnClick([id = manager->_staffID, manager] {
        if (id >= 0) // the user and caretakers have no card
            Show::StaffProfile(manager);
    });
    return ShowClubOf(row, manager->_currentClub);
}

View ShowWinner(View row, Club* club)
{
    if (!row.Show(club).IsShown())
        return row;
    row["badge"].As<ClubBadge>().SetBadge(club);
    return row.Text(club->_clubName).Mark("chosen", club == MyClub()).OnClick([club] { Show::ClubOverview(club); });
}
