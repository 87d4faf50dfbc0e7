#include "squad/overview/dressing_room.h"

#include "squad/overview/highest.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/player.h"

static float Character(const Player* player)
{
    return player->GetWorkRate() + player->_personality + player->_behaviour;
}

std::vector<Player*> DressingRoom::Leaders(const Club& club)
{
    constexpr int kDeputies = 2;
    const SquadController& squad = *club._squadController;
    std::vector<Player*> leaders;
    if (Player* captain = squad.GetCaptain())
        leaders.push_back(captain);
    for (int i = 0; i < kDeputies; ++i)
        if (Player* deputy = squad.GetNextBestCaptain(leaders))
            leaders.push_back(deputy);
    return leaders;
}

std::vector<Player*> DressingRoom::Influential(std::vector<Player*> players)
{
    constexpr float kOutstandingAbove = 80;
    std::erase_if(players, [](const Player* player) {
        return player->_squadStatus != SquadStatus::FirstString || Character(player) / 3 <= kOutstandingAbove;
    });
    return HighestFirst(std::move(players), Character, 8);
}

std::vector<Player*> DressingRoom::Concerns(std::vector<Player*> players)
{
    constexpr int kBehavesFrom = 40, kContentFrom = 36;
    std::erase_if(players, [](const Player* player) {
        return player->_behaviour >= kBehavesFrom && player->_morale >= kContentFrom;
    });
    return HighestFirst(std::move(players), &Player::_behaviour, 4);
}
