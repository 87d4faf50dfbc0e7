#include "squad/tactics/lost_points.h"

#include "calendar/training/drills.h"
#include "competitions/leagues/league.h"
#include "squad/development/play_styles.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace LostPoints
{
/// A mean that falls short of what opponents have.
static float Shortfall(const std::vector<Player*>& players, float Player::*figure, float usual)
{
    float sum = 0;
    int count = 0;
    for (const Player* player : players)
        if (!player->IsInjured())
        {
            sum += player->*figure;
            ++count;
        }
    return count ? std::max(usual - sum / static_cast<float>(count), 0.0f) : 0;
}

static std::vector<Player*> Regulars(const Club& club)
{
    const std::vector<Player*> regulars = club._squadController->GetFirstStringPlayers();
    return regulars.empty() ? club._squadController->_allPlayers : regulars;
}

float ThroughDrills()
{
    constexpr float kEach = 2.4f, kOpponents = 1, kCounting = 10;
    float sum = 0;
    for (int area = 0; area < DiaryManager::kTacticalAreas; ++area)
        if (Drills::CountsInMatches(static_cast<DiaryManager::TacticalArea>(area)))
            sum += User().diary.tacticalEffectiveness[area];
    return std::max(kOpponents - sum / kCounting, 0.0f) * kEach;
}

float ThroughFitness(const Club& club) { return Shortfall(Regulars(club), &Player::_fitness, 90) * 0.012f; }
float ThroughSharpness(const Club& club) { return Shortfall(Regulars(club), &Player::_matchSharpness, 92) * 0.01f; }
float ThroughMorale(const Club& club) { return Shortfall(Regulars(club), &Player::_morale, 78) * 0.003f; }
float ThroughInjuries(const Club& club)
{
    return static_cast<float>(std::ranges::count_if(Regulars(club), &Player::IsInjured)) * 0.04f;
}

float ThroughSquad(Club& club)
{
    const League* league = club._currentLeague;
    return league ? static_cast<float>(std::max(league->GetAverageSquadRating() - club.GetClubRating(), 0)) * 0.11f : 0;
}

/// Nobody is advised to play what his players like less.
static BetterTactic BestChange(const Club& club, bool mayCrossBoard)
{
    const Staff* manager = IsFootballRole(User().userRole) ? club.GetStaffMember(StaffType::Manager) : nullptr;
    if (!manager)
        return {};
    const TacticSettings tactics = TacticSettings::Of(*manager);
    const bool isBoardsWish = tactics.playStyle == static_cast<PlayStyle>(club._playingStyle);
    const std::vector<Player*> players = club._squadController->GetFirstStringPlayers();
    return FindBetterTactic(tactics, [&](PlayStyle style) {
        return (mayCrossBoard || !isBoardsWish) &&
               StyleFit(club, players, style) >= StyleFit(club, players, tactics.playStyle);
    });
}

BetterTactic ThroughTactics(const Club& club) { return BestChange(club, false); }

BetterTactic ThroughBoardsStyle(const Club& club)
{
    const BetterTactic change = BestChange(club, true);
    return change.points > ThroughTactics(club).points ? change : BetterTactic();
}

DiarySession WeakestDrill()
{
    const auto& drills = User().diary.tacticalEffectiveness;
    int weakest = 0;
    for (int area = 1; area < DiaryManager::kTacticalAreas; ++area)
        if (Drills::CountsInMatches(static_cast<DiaryManager::TacticalArea>(area)) && drills[area] < drills[weakest])
            weakest = area;
    return static_cast<DiarySession>(weakest + static_cast<int>(DiarySession::attackingSetPlays));
}
}
