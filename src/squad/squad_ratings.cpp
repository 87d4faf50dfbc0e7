#include "engine/core/numbers.h"
#include "goals/achievement_manager.h"
#include "goals/store_manager.h"
#include "match/match_squad.h"
#include "squad/development/play_styles.h"
#include "squad/eleven.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>
#include <numeric>
#include <ranges>

/// A club is as good as its best fifteen players.
int SquadController::GetClubRating() const
{
    constexpr std::size_t kPlayersWhoCount = 15;
    std::vector<float> best(_allPlayers.size());
    std::ranges::transform(_allPlayers, best.begin(), &Player::_overall);
    std::ranges::sort(best, std::greater());
    best.resize(std::min(best.size(), kPlayersWhoCount));
    const float rating = best.empty() ? 0 : std::accumulate(best.begin(), best.end(), 0.0f) / best.size();
    if (rating >= 90 && _club == MyClub())
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Have90PlusRatedSquad);
    return engine::Truncate(rating);
}

int SquadController::GetActiveSquadRating()
{
    if (!_matchSquad->_initialised && _sideRatingBefore > 0)
        return _sideRatingBefore;
    if (!_matchSquad->_initialised)
        AutoSelectSquad(SelectionPreference::Default);
    return engine::Truncate(engine::Rounded(_matchSquad->GetTeamRating() * _matchSquad->GetStaffMod()));
}

/// How good the cover is. A place of the manager's formation without any cover counts as a player rated 0.
float SquadController::GetSquadDepthRating(float& top11Rating) const
{
    top11Rating = MeanOf(GetFirstStringPlayers(), &Player::GetRoundedOverallRating);

    int sum = 0, count = 0;
    for (const Player* player : GetSurplusAndReservePlayers())
    {
        sum += player->GetRoundedOverallRating();
        ++count;
    }
    for (const auto& [role, places] : PlacesWithoutCover(*_club))
        count += std::max(places, 0);
    return static_cast<float>(sum) / static_cast<float>(count);
}

/// How far his staff and the first eleven on the squad list share the manager's idea of football.
float SquadController::GetStyleRating() const
{
    const Staff* manager = _club->GetStaffMember(StaffType::Manager);
    if (!manager)
        return 0;
    const PlayStyle style = manager->GetPreferredPlaystyle();
    const auto share = [](bool agrees) { return agrees ? 0.2f : -0.2f; };
    float fit = 0;
    for (const Staff* staff : {_club->GetAssistantManager(), _club->GetStaffMember(StaffType::HeadCoach)})
        if (staff)
            fit += share(staff->GetPreferredPlaystyle() == style);
    for (const Player* player : _allPlayers | std::views::take(MatchSquad::kSlots))
        fit += share(Prefers(*player, style));
    return fit;
}

/// The style that most players like; between equals the manager's.
PlayStyle SquadController::GetSquadsPreferredPlayStyle() const
{
    const Staff* manager = _club->GetStaffMember(StaffType::Manager);
    PlayStyle favourite = PlayStyle::max;
    std::ptrdiff_t most = 0;
    for (int value = 0; value < static_cast<int>(PlayStyle::max); ++value)
    {
        const auto style = static_cast<PlayStyle>(value);
        const std::ptrdiff_t fans = std::ranges::count(_allPlayers, value, &Player::_preferredPlaystyle);
        if (fans > most || (fans == most && manager && manager->GetPreferredPlaystyle() == style))
        {
            favourite = style;
            most = fans;
        }
    }
    return favourite;
}

int SquadController::GetSquadAverageAge() const { return engine::Truncate(MeanOf(_allPlayers, &Player::GetAge)); }

/// Other clubs' players catch up on their training only before a match, so copies of them run ahead.
static float MeanBeforeMatch(const Club& club, float Player::*figure)
{
    const std::vector<Player*>& players = club._squadController->_allPlayers;
    if (&club == MyClub())
        return MeanOf(players, figure);
    return MeanOf(players, [figure](Player player) {
        player.UpdateFitnessLevelAndSharpness();
        return player.*figure;
    });
}

int SquadController::GetAverageSquadSharpness() const
{
    return engine::Truncate(std::ceil(MeanBeforeMatch(*_club, &Player::_matchSharpness)));
}

int SquadController::GetAverageSquadCondition() const
{
    return engine::Truncate(MeanBeforeMatch(*_club, &Player::_fitness));
}

float SquadController::GetAverageSquadMoraleChange() const { return MeanOf(_allPlayers, &Player::_moraleChange); }
float SquadController::GetSquadFitness() const { return MeanOf(GetFirstStringPlayers(), &Player::_fitness); }
float SquadController::GetSquadMorale() const { return MeanOf(_allPlayers, &Player::_morale); }

/// The characters of the squad, in which the weakest and the captain weigh most, and its mood.
float SquadController::GetDressingRoomRating() const
{
    int sum = 0, lowest = 100;
    for (const Player* player : _allPlayers)
    {
        sum += player->_personality;
        lowest = std::min<int>(lowest, player->_personality);
    }
    const Player* captain = GetCaptain();
    const int leader = captain ? captain->_personality : 0;
    const float character =
        static_cast<float>(lowest * 6 + sum + leader * 4) / static_cast<float>(GetPlayerCount() + 10);
    return character * (GetSquadMorale() * 0.005f + 0.65f);
}

std::string SquadController::GetDressingRoomRatingString() const
{
    return Utils::GetDressingRoomString(GetDressingRoomRating());
}

std::string SquadController::GetDressingRoomRatingExtraInfoString() const
{
    return Utils::GetDressingRoomExtraInfoString(GetDressingRoomRating());
}

int SquadController::GetHighestWage() const
{
    const Player* bestPaid = HighestScoring(_allPlayers, &Player::Wage);
    return bestPaid ? bestPaid->Wage() : -1;
}

void SquadController::GetTotalCards(int& yellowCards, int& redCards) const
{
    yellowCards = redCards = 0;
    for (const Player* player : _allPlayers)
    {
        yellowCards += player->_seasonStats._yellowCards;
        redCards += player->_seasonStats._redCards;
    }
}

/// Somebody of the first team would gain from extra work before the match.
bool SquadController::RequestPlayerBoostPreMatch() const
{
    return std::ranges::any_of(GetFirstStringPlayers(), [](const Player* player) {
        return !player->IsInjured() && !player->_onInternationalDuty &&
               (player->_matchSharpness < StoreManager::sharpnessRequiredForBoost ||
                player->_fitness < StoreManager::fitnessRequiredForBoost);
    });
}
