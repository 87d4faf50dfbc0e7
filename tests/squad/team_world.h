#pragma once

#include "world/small_world.h"

/// A small world with whole teams.
class TeamWorld : public SmallWorld
{
protected:
    using enum PlayingPosition;
    using enum SquadStatus;

    /// A club whose manager plays 4-4-2, with as many players for each position as asked for.
    Club& AddTeam(int id, std::initializer_list<std::pair<PlayingPosition, int>> players, float rating = 70)
    {
        Club& club = AddClub(id);
        AddStaff(id, &club, StaffType::Manager)._preferredFormation = FormationID::Preset_442;
        for (const auto& [position, count] : players)
            for (int i = 0; i < count; ++i)
            {
                Player& player = AddPlayer(++_lastPlayer, &club, position, rating - static_cast<float>(i));
                if (position != GK)
                    player.m_goalkeeping = 0;
            }
        return club;
    }
    Club& AddFullTeam(int id)
    {
        return AddTeam(id, {{GK, 2}, {RB, 2}, {CB, 4}, {LB, 2}, {RM, 2}, {CM, 4}, {LM, 2}, {CF, 4}});
    }
    /// Nobody is any good away from his own positions.
    static void MakeSpecialists(Club& club)
    {
        for (Player* player : club._squadController->_allPlayers)
            player->m_goalkeeping = player->m_defending = player->m_midfielding = player->m_attacking =
                player->m_finishing = 0;
    }
    static Staff& ManagerOf(Club& club) { return *club.GetStaffMember(StaffType::Manager); }
    static Player& PlayerOf(Club& club, PlayingPosition position, int nth = 0)
    {
        for (Player* player : club._squadController->_allPlayers)
            if (player->_position == position && nth-- == 0)
                return *player;
        throw std::out_of_range("nobody plays there");
    }

private:
    int _lastPlayer = 1000;
};
