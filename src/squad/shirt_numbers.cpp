#include "squad/shirt_numbers.h"

#include "engine/core/log.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

#include <algorithm>
#include <bitset>

using enum PlayingPosition;

namespace
{
constexpr int kNone = 0, kLowestFree = -1;

/// What the nth player of a line wears by tradition, where `inLine` play beside each other.
int NumberOfCentreBack(int nth, int inLine)
{
    if (inLine != 2 && inLine != 3)
        return kNone; // he gets whatever is left once the others have theirs
    return 7 - inLine + nth;
}

int NumberOfMidfielder(int nth, int inLine)
{
    constexpr int kBesideTwoCentreBacks[] = {4, 8, 10}, kBesideThree[] = {8, 10};
    if (inLine == 2 && nth < 3)
        return kBesideTwoCentreBacks[nth];
    return inLine == 3 && nth < 2 ? kBesideThree[nth] : kLowestFree;
}

class FirstElevenNumbers
{
public:
    explicit FirstElevenNumbers(const Eleven& positions)
        : _centreBacks(static_cast<int>(std::ranges::count(positions, CB)))
    {
    }

    /// Called slot by slot, also for an empty place.
    int Preferred(PlayingPosition position)
    {
        switch (position)
        {
        case GK:
            return 1;
        case RB:
        case RWB:
            return 2;
        case LB:
        case LWB:
            return 3;
        case CB:
            return NumberOfCentreBack(_centreBacksSeen++, _centreBacks);
        case CDM:
        case CM:
        case CAM:
            return NumberOfMidfielder(_midfieldersSeen++, _centreBacks);
        case RM:
        case RW:
            return 7;
        case LM:
        case LW:
            return 11;
        default:
            return kLowestFree;
        }
    }

    /// The number itself when nobody has it yet, else the lowest that is free.
    int Take(int number)
    {
        if (_free.empty())
        {
            engine::Log::Warning("Check squad numbers!");
            return kNone;
        }
        auto taken = std::ranges::find(_free, number);
        if (taken == _free.end())
            taken = _free.begin();
        number = *taken;
        _free.erase(taken);
        return number;
    }

private:
    int _centreBacks;
    int _centreBacksSeen = 0, _midfieldersSeen = 0;
    std::vector<int> _free = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
};

void SetNumber(const SquadController& squad, Player& player)
{
    player._shirtNumber = static_cast<std::int8_t>(squad.GetNewShirtNumber(&player));
}

template <class Belongs>
void NumberBestFirst(const SquadController& squad, Belongs belongs)
{
    std::vector<Player*> players;
    std::ranges::copy_if(squad._allPlayers, std::back_inserter(players), belongs);
    std::ranges::stable_sort(players, std::greater(), &Player::GetRoundedOverallRating);
    for (Player* player : players)
        SetNumber(squad, *player);
}
}

void NumberSquad(const SquadController& squad, const Eleven& positions, const FirstTeam& firstTeam)
{
    for (Player* player : squad._allPlayers)
        player->_shirtNumber = kNone;

    FirstElevenNumbers numbers(positions);
    for (std::size_t slot = 0; slot < positions.size(); ++slot)
    {
        const int preferred = numbers.Preferred(positions[slot]);
        if (firstTeam[slot] && preferred != kNone)
            firstTeam[slot]->_shirtNumber = static_cast<std::int8_t>(numbers.Take(preferred));
    }

    const auto isCover = [](const Player* player) { return player->_squadStatus == SquadStatus::Reserves; };
    NumberBestFirst(squad, isCover);
    NumberBestFirst(squad, [&](const Player* player) {
        return player->_squadStatus != SquadStatus::FirstString && !isCover(player);
    });
    for (Player* player : squad._allPlayers)
        if (player->_shirtNumber == kNone)
            SetNumber(squad, *player);
}

/// A goalkeeper wears 1, or a number that no outfield player of the first team would want.
bool SquadController::IsShirtNumberAppropriateForPosition(int shirtNumber, PlayingPosition position)
{
    return shirtNumber == 1 || shirtNumber > 11 || (shirtNumber > 1 && position != GK);
}

std::vector<int> SquadController::GetUsedShirtNumbers() const
{
    std::vector<int> used;
    std::ranges::transform(_allPlayers, std::back_inserter(used), &Player::_shirtNumber);
    return used;
}

int SquadController::GetNewShirtNumber(const Player* player, const std::vector<int>& excludeList) const
{
    std::bitset<256> taken;
    for (const Player* wearer : _allPlayers)
        taken.set(static_cast<std::uint8_t>(wearer->_shirtNumber));
    for (const int excluded : excludeList)
        taken.set(static_cast<std::uint8_t>(excluded));
    int number = 1;
    while (!IsShirtNumberAppropriateForPosition(number, player->_position) || taken.test(number))
        ++number;
    return number;
}

void AssignShirtNumber(Player& player, int number)
{
    player._shirtNumber = static_cast<std::int8_t>(number);
    const SquadController* squad = player.GetClub() ? player.GetClub()->_squadController.get() : nullptr;
    if (!squad)
        return;
    for (Player* holder : squad->_allPlayers)
        if (holder != &player && holder->_shirtNumber == number)
            holder->_shirtNumber = static_cast<std::int8_t>(squad->GetNewShirtNumber(holder));
}
