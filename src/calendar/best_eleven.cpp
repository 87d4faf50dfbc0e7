#include "calendar/best_eleven.h"

#include "calendar/game_controller.h"
#include "match/formation_manager.h"
#include "squad/neighbouring_position.h"
#include "world/records/player.h"

#include <fmt/ranges.h>

using Players = std::vector<Player*>;
using enum PlayingPosition;

namespace
{
constexpr int kSlots = 11;
constexpr int kSubstitutes = 7;
constexpr int kSubstitutesForPosition = 2;
constexpr int kPlayersThatSetFormation = 5;

/// The best five outfield players set the shape.
FormationID ChooseFormation(const Players& candidates)
{
    int wide = 0, attacking = 0, defensive = 0, outfield = 0;
    for (const Player* player : candidates)
    {
        const PlayingPosition pos = player->_position;
        if (pos == LWB || pos == RWB)
            return FormationID::Preset_352;
        wide += pos == LM || pos == RM;
        attacking += pos == CAM;
        defensive += pos == CDM;
        outfield += pos != GK;
        if (outfield == kPlayersThatSetFormation)
            break;
    }
    if (wide > 0 && attacking == 0)
        return FormationID::Preset_442;
    return defensive >= 2 ? FormationID::Preset_4231 : FormationID::Preset_433;
}

int CountOfClub(const Players& players, const Club* club)
{
    return static_cast<int>(
        std::ranges::count_if(players, [&](const Player* player) { return player && player->_currentClub == club; }));
}

bool IsClubFull(const Players& players, const Club* club)
{
    return CountOfClub(players, club) >= GameController::maxPlayersFromTeamInTeamOfTheWeekAndSeason;
}

/// Somebody who plays there by nature comes before anybody who only could.
Player* GetBestPlayerForPosition(const Players& candidates, PlayingPosition pos,
                                 const std::function<bool(const Player*)>& mayPlay)
{
    const auto best = [&](const auto& fits) -> Player* {
        const auto found =
            std::ranges::find_if(candidates, [&](const Player* player) { return mayPlay(player) && fits(player); });
        return found == candidates.end() ? nullptr : *found;
    };
    if (Player* natural = best([&](const Player* player) { return player->_position == pos; }))
        return natural;
    return best([&](const Player* player) {
        return player->GetPositionalEffectiveness(pos) > FormationManager::outOfPositionAllowance;
    });
}

class Selection
{
public:
    Selection(Players candidates, const std::function<int(const Player&)>& score)
        : _remaining(std::move(candidates)), _score(score)
    {
        _side.formation = ChooseFormation(_remaining);
    }

    BestEleven Run()
    {
        for (int slot = 0; slot < kSlots; ++slot)
            _side.players.push_back(ChooseForSlot(slot));
        while (std::ssize(_side.substitutes) < kSubstitutes)
            if (!AddSubstitute())
                break;
        std::ranges::stable_sort(_side.substitutes, {}, &Player::_position);
        return std::move(_side);
    }

private:
    PlayingPosition PositionOf(int slot) const { return FormationManager::GetRoleForPos(_side.formation, slot); }

    Player* Take(Player* player)
    {
        std::erase(_remaining, player);
        return player;
    }

    Player* ChooseForSlot(int slot)
    {
        const auto anybody = [](const Player*) { return true; };
        while (true)
        {
            Player* chosen = GetBestPlayerForPosition(_remaining, PositionOf(slot), anybody);
            const PlayingPosition backup = GetNeighbouringPosition(PositionOf(slot));
            if (!chosen && backup != Count)
                chosen = GetBestPlayerForPosition(_remaining, backup, anybody);
            if (!chosen || !IsClubFull(_side.players, Take(chosen)->_currentClub) || MakeRoomFor(*chosen))
                return chosen;
        }
    }

    /// His weakest team-mate gives way to somebody from a club with room. False when he is the weakest himself.
    bool MakeRoomFor(const Player& chosen)
    {
        int weakest = -1;
        for (int slot = 0; slot < std::ssize(_side.players); ++slot)
        {
            const Player* mate = _side.players[slot];
            if (mate && mate->_currentClub == chosen._currentClub &&
                (weakest < 0 || _score(*mate) < _score(*_side.players[weakest])))
                weakest = slot;
        }
        if (_score(chosen) < _score(*_side.players[weakest]))
            return false;
        _side.players[weakest] =
            Take(GetBestPlayerForPosition(_remaining, PositionOf(weakest), [&](const Player* player) {
                return !IsClubFull(_side.players, player->_currentClub);
            }));
        return true;
    }

    bool AddSubstitute()
    {
        while (true)
        {
            const auto found = std::ranges::find_if(_remaining, [&](const Player* player) {
                return std::ranges::count(_side.substitutes, player->_position, &Player::_position) <
                       kSubstitutesForPosition;
            });
            if (found == _remaining.end())
                return false;
            Player* player = Take(*found);
            const int teamMates =
                CountOfClub(_side.players, player->_currentClub) + CountOfClub(_side.substitutes, player->_currentClub);
            if (teamMates < GameController::maxPlayersFromTeamInTeamOfTheWeekAndSeason)
            {
                _side.substitutes.push_back(player);
                return true;
            }
        }
    }

    Players _remaining;
    const std::function<int(const Player&)>& _score;
    BestEleven _side;
};
}

BestEleven BestEleven::Choose(Players candidates, const std::function<int(const Player&)>& score)
{
    return Selection(std::move(candidates), score).Run();
}

std::string BestEleven::ToText() const
{
    std::vector<int> ids;
    for (const Players* group : {&players, &substitutes})
        for (const Player* player : *group)
            ids.push_back(player ? player->_pID : -1);
    return fmt::format("{}", fmt::join(ids, ","));
}
