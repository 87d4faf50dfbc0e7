#pragma once

#include "presentation/emblems/club_badge.h"
#include "ui/kit/view.h"
#include "world/records/club.h"

/// Fills the "badge", "name", "rank" and "form" of a club. It has no rank before its first league match.
inline void ShowClubStanding(View view, const Club& club, const std::string& form)
{
    view["badge"].As<ClubBadge>().SetBadge(&club);
    view["name"].Text(club._clubName);
    view["rank"]
        .Show(club.GetCurrentLeague() && club._leagueInfo.played > 0)
        .Term("PlaceInTheLeague", club.GetCurrentPositionString());
    view["form"].Form(club.GetCurrentLeague() ? form : "");
}
