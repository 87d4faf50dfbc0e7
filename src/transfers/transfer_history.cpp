/*
 * Records moves in two lists, one for the user's club and one for the news, both filled through
 * TransferHistory::AddTransfer. A paid move of the user's club also updates his totals and record
 * fees, and a purchase reaches his targets. Later questions are answered from the first list by
 * comparing clubs and dates with the current game date.
 */
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "goals/targets_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kDaysOfNews = 7;

// The total grows by every fee, but only a higher one takes the record, so on a tie the earlier
// player keeps it.
void NoteSale(ClubRecord& record, const Player& player, int fee)
{
    record.transfersOutValue += fee;
    if (fee <= record.recordSaleFee)
        return;
    record.recordSaleFee = fee;
    record.recordSaleAvatar = player._avatarID;
    record.recordSaleName = player._playerName;
}

void NotePurchase(ClubRecord& record, const Player& player, int fee)
{
    record.transfersInValue += fee;
    if (fee <= record.recordSigningFee)
        return;
    record.recordSigningFee = fee;
    record.recordSigningAvatar = player._avatarID;
    record.recordSigningName = player._playerName;
}

/// In the user's spell at the club and in his whole career, each with a record fee of its own.
void NoteInUsersRecords(void (*note)(ClubRecord&, const Player&, int), const Player& player, int fee)
{
    // With bests of 3 million for the spell and 8 million for the career, a fee of 5 million
    // replaces only the first.
    for (std::optional<ClubRecord>* record : {&User()._currentClubRecords, &User()._currentManagerRecords})
        note(ClubRecord::Started(*record), player, fee);
}

/// Top divisions make news everywhere, others only in their own country.
bool MakesNews(const Club* club, const League& home)
{
    const League* league = club ? club->_currentLeague : nullptr;
    return league && (league->_tier == 1 || league->_country == home._country);
}

/// In winter the look back reaches to the summer window.
bool IsRecentMove(const TransferHistory& row)
{
    // 1 July lies 61 days before 31 August and 214 before 31 January, within both limits. Without
    // a club nothing is recent, so a null MyClub() can't match rows whose from is null.
    const Date today = DateManager::gameDate;
    return MyClub() && today - row.timeStamp < (today.Month() <= February ? 220 : 70);
}
}

void TransferMarket::AddToTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom,
                                          Club* transferTo, int transferFee)
{
    const Club* myClub = MyClub();
    // Free moves and the negative markers, such as Loan, leave records and targets alone but still
    // get their row below.
    if (myClub && transferFee > 0 && transferFrom == myClub)
        NoteInUsersRecords(NoteSale, *transferPlayer, transferFee);
    else if (myClub && transferFee > 0 && transferTo == myClub)
    {
        NoteInUsersRecords(NotePurchase, *transferPlayer, transferFee);
        User().targets.OnSignPlayer(transferFee);
    }
    transferHistory.emplace_back().AddTransfer(transferPlayer, transferDate, transferFrom, transferTo, transferFee);
}

void TransferMarket::AddToGlobalTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom,
                                                Club* transferTo, int transferFee)
{
    if (!transferTo)
        return;
    // Without a club the English top division serves as home. When home is null, nothing becomes
    // news.
    const League* home = MyClub() ? MyClub()->_currentLeague : CompetitionManager::GetLeague(Country::England, 1);
    if (home && (MakesNews(transferTo, *home) || MakesNews(transferFrom, *home)))
        globalTransferHistory.emplace_back().AddTransfer(transferPlayer, transferDate, transferFrom, transferTo,
                                                         transferFee);
}

void TransferMarket::UpdateGlobalTransferHistory()
{
    // A row of 1 August survives a run on the 8th and is dropped by one on the 9th.
    std::erase_if(globalTransferHistory,
                  [](const TransferHistory& row) { return DateManager::gameDate - row.timeStamp > kDaysOfNews; });
}

bool TransferMarket::HasPlayerBeenSoldByUsThisSeason(const Player* transferPlayer)
{
    return std::ranges::any_of(transferHistory, [&](const TransferHistory& row) {
        return row.playerID == transferPlayer->_pID && row.from == MyClub() && IsRecentMove(row);
    });
}

/// The window that is open or was the last. Loans count too.
int TransferMarket::GetNumPlayersBoughtByUsThisWindow()
{
    // On 10 October this counts from 1 June, on 10 March from 1 January.
    const Date today = DateManager::gameDate, opening(today.Year(), today.Month() >= June ? June : January, 1);
    return static_cast<int>(std::ranges::count_if(
        transferHistory, [&](const TransferHistory& row) { return row.to == MyClub() && row.timeStamp >= opening; }));
}
