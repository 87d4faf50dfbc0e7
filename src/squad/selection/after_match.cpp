#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr float kRustFromWatching = -4;

bool HasPlayed(const Player& player) { return player._lastClubMatchStartTime >= 0; }

/// A point for every ten minutes on the pitch.
float SharpnessFromPlaying(const Player& player, int matchDuration)
{
    const int start = player._lastClubMatchStartTime;
    const int end = player._lastMatchStats._endTime > start ? player._lastMatchStats._endTime : matchDuration;
    return static_cast<float>(std::clamp((end - start) / 600, 0, 10));
}

/// The user's young players grow by playing, also while they are on loan.
bool IsUsersYoungster(const Player& player, const Club* playsFor, int oldest)
{
    const bool isUsers =
        playsFor == MyClub() || player.IsAcademyPlayer() || (player.IsOnLoan() && player.IsOnLoanFromUser());
    return MyClub() && isUsers && player.GetAge() <= oldest;
}

void NoteScoringRecord(ClubHistoryStats& records, const Player& player)
{
    const int goals = player._seasonStats._leagueGoals + player._seasonStats._nlGoals;
    if (goals <= records._topScorerInASeasonGoals)
        return;
    records._topScorerInASeasonGoals = engine::Truncate<std::uint8_t>(static_cast<float>(goals));
    records._topScorerInASeasonName = player._playerName;
}
}

void SquadController::PostMatchUpdate(CompetitionID compID, int matchDuration, Player* starPlayer, int goalsConceded)
{
    const bool counts = compID != CompetitionID::Friendly && compID != CompetitionID::Under23;
    const std::vector<Player*> players = PlayersAndScholars();
    if (counts)
    {
        for (Player* player : players)
        {
            player->UpdateAvailabilityStat(compID);
            if (player->IsSuspended(compID))
                player->DecrementSuspension(compID);
        }
        if (starPlayer && starPlayer->_currentClub == _club)
            starPlayer->IncrementStarPlayerStat();
    }

    if (compID == CompetitionID::Under23)
        AfterUnder23Match(matchDuration);
    else
        for (Player* player : players)
            AfterFirstTeamMatch(*player, matchDuration, player == starPlayer, goalsConceded);

    if (counts)
    {
        const bool wasLeague = CompetitionManager::GetCompetitionType(compID) == FixtureType::League;
        for (const std::vector<Player*>* list : {&_lastStartingEleven, &_lastStartingSubs})
            for (Player* player : *list)
                if (player && HasPlayed(*player))
                {
                    player->UpdateSeasonStats(wasLeague, player == starPlayer, matchDuration);
                    // A starter who is sent off for his second one has his ban already. A substitute is banned for
                    // both.
                    if (list == &_lastStartingSubs || player->_lastMatchStats._yellowCards == 1)
                        BanForYellowCards(*player);
                }
    }
    for (const Player* player : _allPlayers)
        NoteScoringRecord(_club->_clubHistoryStats, *player);
}

void SquadController::AfterUnder23Match(int matchDuration)
{
    for (const std::vector<Player*>* list : {&_lastStartingU23Eleven, &_lastStartingU23Subs})
        for (Player* player : *list)
        {
            if (!player || !HasPlayed(*player) || (!player->IsAcademyPlayer() && player->_currentClub != _club))
                continue;
            if (_club == MyClub())
                player->AdjustMatchSharpness(SharpnessFromPlaying(*player, matchDuration));
            if (IsUsersYoungster(*player, _club, 20))
                User().userMessageData.AddToMonthlyPlayerGrowth(player->_pID,
                                                                player->IsAcademyPlayer() ? 0.06f : 0.02f);
        }
}

void SquadController::AfterFirstTeamMatch(Player& player, int matchDuration, bool wasStar, int goalsConceded)
{
    if (HasPlayed(player))
    {
        if (goalsConceded == 0)
            player.IncrementCleanSheetsStat();
        player.AdjustMatchSharpness(SharpnessFromPlaying(player, matchDuration));
        if (IsUsersYoungster(player, _club, 21))
        {
            // He learns most from a long match among better players.
            const float minutes = std::max((matchDuration - player._lastClubMatchStartTime) / 60.0f, 0.0f);
            const float company = std::max((GetClubRating() - player.GetRoundedOverallRating() + 10) / 200.0f, 0.001f);
            User().userMessageData.AddToMonthlyPlayerGrowth(player._pID, minutes / 1000 + company);
        }
    }
    else
    {
        player.AdjustMatchSharpness(kRustFromWatching);
        if (_club == MyClub() && !player.IsInjured()) // a lay-off lasts as long as the user was told
            player.ApplyFitnessChange(DiaryManager::GetDailyFitnessChange(&player) * 0.5f);
    }
    player.UpdateLoanPlayerStats(wasStar, matchDuration);
}

/// The 5th, 10th and 15th yellow card of a season cost one, two and three league matches.
void SquadController::BanForYellowCards(Player& player)
{
    const int cards = player._seasonStats._yellowCards;
    const League* league = _club->GetCurrentLeague();
    if (player._lastMatchStats._yellowCards > 0 && league && (cards == 5 || cards == 10 || cards == 15))
        player.SuspendPlayer(cards / 5, league->_compID, false, cards);
}
