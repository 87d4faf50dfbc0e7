/*
 * Gives the user a job according to a word for who leads the club. For "computer" the user becomes
 * a director at a club in a low English division, which leaves the given club to the computer; an
 * unknown word throws.
 */
#include "bench/levers/leaders.h"

#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "world/records/club.h"

static Club& ClubFarBelow()
{
    // Tries tiers 6, 5 and 4 and takes the first club in the table of the lowest that exists. If
    // the world ends at tier 5, that is the one.
    for (int tier = 6; tier > 3; --tier)
        if (const League* league = CompetitionManager::GetLeague(Country::England, tier))
            return *league->GetLeagueTable().front();
    throw std::runtime_error("England has too few divisions");
}

void TakeJobAt(Club& club, const std::string& leader)
{
    if (leader == "computer")
        UnattendedPlay::TakeJob(UserRole::Director, &ClubFarBelow());
    else if (leader == "director" || leader == "chairman")
        UnattendedPlay::TakeJob(leader == "director" ? UserRole::Director : UserRole::Chairman, &club);
    else if (leader == "manager")
        UnattendedPlay::TakeJob(club.GetManagerRoleAtClub(), &club);
    else
        throw std::invalid_argument("Nobody is called \"" + leader + "\"");
}
