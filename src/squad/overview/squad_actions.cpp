#include "squad/overview/squad_actions.h"

#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
/// In January only half a season is left, so there is no term to ask about.
void SeekLoan(Player& player)
{
    constexpr int kJanuary = 1;
    if (User().GetNumLoanOffersForPlayer(&player) == 0)
    {
        Staff* assistant = MyClub()->GetAssistantManager();
        if (assistant && DateManager::GetDate().Month() != kJanuary)
            return TickerTapeList::NewMessage(assistant, TickerTapePanelType::LoantermQ, "", "ButtonOkay", 0,
                                              player._pID);
        TransferMarket::FindLoanTargetsForPlayer(&player, TransferMarket::LoanLengthRestriction::NoRestriction, 1,
                                                 false);
    }
    Show::Notification(player._playerName, engine::Terms::Get("SquadLoanSought"), false);
}
}

const char* SquadActions::WhyNoListing(Player& player)
{
    if (player.IsOnLoan())
        return "SquadWhyOnLoan";
    return PlaysForUser(player) ? PlayerContracts::Listing(player).obstacle : "SquadWhyNotOurs";
}

const char* SquadActions::WhyNoLoan(const Player& player)
{
    if (player.IsOnLoan())
        return LoanDesk::CanRecall(player) ? nullptr : "SquadWhyOnLoan";
    return PlaysForUser(player) ? PlayerContracts::ObstacleToLoan(player) : "SquadWhyNotOurs";
}

void SquadActions::OnTransferList(Player& player) { PlayerContracts::ToggleListing(player); }

void SquadActions::OnLoan(Player& player)
{
    if (WhyNoLoan(player))
        return;
    if (player.IsOnLoan())
    {
        MyClub()->_squadController->RetrieveLoan(&player, LoanRecallReason::userRecalled);
        Show::Notification(player._playerName,
                           Utils::StringFormat(engine::Terms::Get("SquadLoanRecalled"), player._playerName), false);
    }
    else if (!PlayerContracts::IsLendingRefused(player))
        SeekLoan(player);
}
