#include "engine/core/random.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <ranges>

namespace
{
/// Outfield players think of the end from 33 on and are gone at 38; goalkeepers last up to four years longer.
bool WantsToRetire(const Player& player)
{
    const int age = player.GetAge();
    const int chance = player._position == PlayingPosition::GK ? age * 10 - 320 : age * 18 - 576;
    return age >= 33 && engine::Random::Below(0, 100) < chance;
}

/// He has signed for the summer, or may be bought because he was on loan.
bool IsExpectedElsewhere(const Player& player)
{
    return PreContractManager::DoesPlayerHavePreContractAgreement(player._pID) || IsOptioned(player);
}
}

/// Ids above the limit belong to players whom the world has no room for. They go as soon as nobody has plans for them.
bool SquadController::ShouldCullPlayer(const Player* player)
{
    const int id = static_cast<std::uint16_t>(player->_pID);
    const bool isUsers = player->_currentClub && player->_currentClub == MyClub();
    return id > DataManager::AllPlayersLimit && !isUsers && !IsExpectedElsewhere(*player);
}

void SquadController::RetirePlayers()
{
    const std::vector<Player*> squad = _allPlayers;
    for (Player* player : squad | std::views::reverse)
    {
        if (!ShouldCullPlayer(player))
            continue;
        player->_retiring = true;
        ReleasePlayer(player, false, nullptr, 0);
    }
}

/// Whoever is on loan, or expected elsewhere in the summer, thinks of it next year.
void SquadController::DetermineRetirees()
{
    for (Player* player : _allPlayers | std::views::reverse)
    {
        if (player->IsOnLoan() || IsExpectedElsewhere(*player))
            continue;
        player->_retiring = player->_retiring || ShouldCullPlayer(player) || WantsToRetire(*player);
        const bool isLastYear = player->GetRemainingContractMonths() <= 12 && player->GetRemainingContractDays() > 30;
        if (player->_retiring && isLastYear && _club == MyClub())
            Letter{.kind = MailType::PersonRetiring,
                   .sender = Utils::GetAgentName(player, false),
                   .player = player,
                   .club = _club}
                .Send();
    }
}
