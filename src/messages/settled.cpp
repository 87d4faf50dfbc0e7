#include "messages/settled.h"

#include "messages/dialogues/table/row.h"
#include "messages/mail_manager.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool IsAway(CareerStep step)
{
    return step == CareerStep::Leaves || step == CareerStep::IsLent || step == CareerStep::Retires;
}

template <class Test>
void DropDialogues(CareerStep step, Test isAboutHim)
{
    std::erase_if(TickerTapeList::tickerMessages, [&](const TickerTapeEntry& entry) {
        return IsEndedBy(step, dialogue::RowOf(entry.panelType).settledBy) && isAboutHim(entry);
    });
}

/// His record will serve a youngster, who must not inherit the user's marks and deals.
void TakeOffTheMarket(Player& player)
{
    TransferMarket::RemoveScoutReportForRetiredPlayer(player._pID);
    TransferMarket::RemoveShortlistedPlayer(&player);
    TransferMarket::AnswerInterestInRetired(player);
    TransferMarket::openPlayerBids.Remove(player._pID);
    std::erase_if(User()._retrainingTimers,
                  [&](const PlayerRetrainingTimer& course) { return course.pID == player._pID; });
}
}

void Settle(Player& player, CareerStep step)
{
    using enum CareerStep;
    MailManager::DropSettled(player, step);
    DropDialogues(step, [&](const TickerTapeEntry& entry) { return entry.playerID == player._pID; });
    if (IsAway(step))
        TickerTapeList::RemoveEntriesFromPlayer(&player);
    if (step == Renews)
        return;
    RUDUser& user = User();
    user.ClearLoanOffersForPlayer(&player);
    if (step != IsLent)
        user.loanAgreementManager.ClearLoanAgreementsForPlayer(player);
    if (step == Joins || step == Retires)
        user.preContractManager.ClearAgreementsForPlayer(player);
    if (step == Retires)
        TakeOffTheMarket(player);
}

/// When the board speaks of somebody's contract it names him first.
void Settle(Staff& person, CareerStep step)
{
    MailManager::DropSettled(person, step);
    DropDialogues(step, [&](const TickerTapeEntry& entry) {
        return entry.IsSaidBy(person) || (entry.clubID != TickerTapeEntry::kNone && entry.param1 == person._staffID);
    });
    if (IsAway(step))
        TickerTapeList::RemoveEntriesFromStaff(&person);
}
