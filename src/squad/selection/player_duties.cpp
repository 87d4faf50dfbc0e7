#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
/// The user's choice for a duty holds for as long as the player is at his club. A scholar may take kicks, but doesn't
/// lead the squad.
Player* UsersChoice(const SquadController& squad, int UserMessageData::*duty)
{
    if (!squad._club || squad._club != MyClub())
        return nullptr;
    const bool isCaptaincy = duty == &UserMessageData::UserSetClubCaptain;
    const std::vector<Player*> players = isCaptaincy ? squad._allPlayers : squad.PlayersAndScholars();
    const auto chosen = std::ranges::find(players, User().userMessageData.*duty, &Player::_pID);
    return chosen == players.end() ? nullptr : *chosen;
}

Player* ShotTaker(const SquadController& squad, int UserMessageData::*duty)
{
    if (Player* chosen = UsersChoice(squad, duty))
        return chosen;
    return HighestScoring(squad._allPlayers,
                          [](const Player& player) { return player.GetFinishing() * player.GetNewStatModifier(); });
}

Player* CornerTaker(const SquadController& squad, int UserMessageData::*duty)
{
    if (Player* chosen = UsersChoice(squad, duty))
        return chosen;
    return HighestScoring(
        squad._allPlayers, [](const Player& player) { return player.GetMidfielding() * player.GetNewStatModifier(); },
        [](const Player& player) { return !player.IsInjured() && player._position != PlayingPosition::GK; });
}

/// Character first, then experience and class. Below 0 he is no captain at all.
int Leadership(const Player& player)
{
    return player._personality * 5 + player.GetAge() * 15 + player.GetRoundedOverallRating() * 4 - 675;
}
}

Player* SquadController::GetCaptain() const
{
    Player* chosen = UsersChoice(*this, &UserMessageData::UserSetClubCaptain);
    return chosen ? chosen : GetNextBestCaptain({});
}

Player* SquadController::GetSpokesman() const
{
    Player* captain = GetCaptain();
    if (!captain || !captain->_onInternationalDuty)
        return captain;
    std::vector<Player*> away = _allPlayers;
    std::erase_if(away, [](const Player* player) { return !player->_onInternationalDuty; });
    return GetNextBestCaptain(away);
}

Player* SquadController::GetNextBestCaptain(const std::vector<Player*>& excludingPlayers) const
{
    Player* best = HighestScoring(_allPlayers, Leadership, [&](const Player& player) {
        return std::ranges::find(excludingPlayers, &player) == excludingPlayers.end();
    });
    return best && Leadership(*best) >= 0 ? best : nullptr;
}

Player* SquadController::GetPenaltyTaker() const { return ShotTaker(*this, &UserMessageData::UserSetClubPenaltyTaker); }

Player* SquadController::GetFreeKickTaker(int /*ballYLoc*/) const
{
    return ShotTaker(*this, &UserMessageData::UserSetClubFreeKickTaker);
}

Player* SquadController::GetCornerLeftTaker() const
{
    return CornerTaker(*this, &UserMessageData::UserSetClubCornerLeftTaker);
}

Player* SquadController::GetCornerRightTaker() const
{
    return CornerTaker(*this, &UserMessageData::UserSetClubCornerRightTaker);
}

/// The strongest character of those who started speaks to the press.
Player* SquadController::GetLastMatchSpokesman(bool useCaptainIfPlayed) const
{
    Player* captain = GetCaptain();
    if (useCaptainIfPlayed && WasPlayerInLastStartingEleven(captain))
        return captain;
    Player* starter = HighestScoring(_lastStartingEleven, &Player::_personality);
    return starter ? starter : captain;
}

Player* SquadController::GetHighestRatedPlayer() const
{
    return HighestScoring(_allPlayers, &Player::GetRoundedOverallRating);
}

Player* SquadController::GetBiggestPersonality() const { return HighestScoring(_allPlayers, &Player::_personality); }
