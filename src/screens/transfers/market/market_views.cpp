#include "screens/transfers/market/market_views.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "show/players.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

void MarketViews::ShowPosition(View tag, PlayingPosition position)
{
    tag.Text(Player::GetExactRoleString(position)).Tone(Utils::GetRoleColour(position));
}

void MarketViews::ShowOwnPlayer(View view, Player* player)
{
    view.Text(player->_playerName).OnClick([player] { Show::PlayerProfile(player); });
    const std::string nation = Utils::GetNationality(player->_countryID);
    if (player->GetClub() == MyClub())
        view["caption"].Term("MarketAboutOurs", player->GetAge(), nation, player->GetSquadStatusString());
    else // on loan, his role is the one that he has there
        view["caption"].Term("MarketAgeAndNation", player->GetAge(), nation);
    view["face"].As<Avatar>().SetFromPlayer(player);
    ShowPosition(view["position"], player->_position);
    view["rating"].Value(player->GetRoundedOverallRating());
    view["morale"].Value(player->_morale);
    view["trend"].Value(player->_moraleChange);
    view["fitness"].Value(player->_fitness);
    view["sharpness"].Value(player->_matchSharpness);
    view["captain"].Show(player->IsCaptain());
    view["injured"].Show(player->IsInjured());
    view["suspended"].Show(player->MatchesToMiss() > 0);
    view["listed"].Show(player->IsTransferListed());
}

void MarketViews::ShowOtherClub(View row, Club* club)
{
    const League* league = club->_currentLeague;
    row.Text(club->_clubName).OnClick([club] { Show::SquadOfClub(club); });
    row["caption"].Text(league ? CompetitionManager::GetCompetitionName(league->_compID)
                               : Utils::GetCountryString(club->_countryID));
    row["badge"].As<ClubBadge>().SetBadge(club);
    row["level"].Value(club->GetClubRating());
}
