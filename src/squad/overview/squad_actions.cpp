#include "squad/overview/squad_actions.h"

#include "transfers/loans/loan_desk.h"
#include "transfers/profile/player_contracts.h"
#include "world/records/player.h"

static const char* WhyHeIsNotOurs(const Player& player)
{
    return player.IsAcademyPlayer() ? "SquadWhyScholar" : "SquadWhyNotOurs";
}

const char* SquadActions::WhyNoListing(Player& player)
{
    if (player.IsOnLoan())
        return "SquadWhyOnLoan";
    return PlaysForUser(player) ? PlayerContracts::Listing(player).obstacle : WhyHeIsNotOurs(player);
}

const char* SquadActions::WhyNoLoan(const Player& player)
{
    if (player.IsOnLoan())
        return LoanDesk::CanRecall(player) ? nullptr : "SquadWhyOnLoan";
    return PlaysForUser(player) ? PlayerContracts::ObstacleToLoan(player) : WhyHeIsNotOurs(player);
}

void SquadActions::OnLoan(Player& player)
{
    if (WhyNoLoan(player))
        return;
    if (player.IsOnLoan())
        LoanDesk::Recall(player);
    else
        PlayerContracts::Lend(player);
}
