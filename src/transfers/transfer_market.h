#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Player;

enum class PlayerScoutReportType { ScoutReport, PotentialReport };

/// A transfer of the user's club.
struct TransferHistory
{
    int playerID = 0;
    int from = 0;
    int to = 0;
};

/// How players change clubs.
class TransferMarket
{
public:
    static inline bool loadComplete = false;
    static inline std::vector<TransferHistory> transferHistory;

    // The market's file: transfers/transfer_market_record.cpp
    static void Load(bool loadLocal);
    static bool Save();
    static void HardReset();

    // Windows: transfers/transfer_windows.cpp
    static bool IsOpen();
    static Date GetSummerWindowStartDate();
    static Date GetSummerWindowEndDate();
    static Date GetWinterWindowStartDate();
    static Date GetWinterWindowEndDate();
    static void Reset();
    static void TransferWindowUpdate();
    static void OutOfTransferWindowUpdate();
    static void CheckShortlistOnWIndowOpening();
    static void CheckPreOffersOnWIndowOpening();
    static void ClearTransferHistory();

    /// What stands in place of a fee when no money changed hands for good.
    enum PreTransferHistoryType { Loan = -1, PreContract = -2, ObligationToBuy = -3, OptionToBuy = -4 };
    // What happened: transfers/transfer_history.cpp
    static void AddToTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom, Club* transferTo,
                                     int transferFee);
    static void AddToGlobalTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom,
                                           Club* transferTo, int transferFee);

    // Computer clubs: transfers/computer_transfers.cpp
    static void DailyUpdate();
    static void ExpediteSearches();
    static void ProcessOffers(bool endOfWindow);
    static void WipeSearches();
    static void DistributeFreeYouth();
    static void QuickLoanPlayer(Player* player);
    static void CheckForAndProcessAcademyPlayerApproaches();

    // Lists, bids and scouting: transfers/transfer_lists.cpp, scouting.cpp
    static void ListPlayer(Player* player);
    static void UnlistPlayer(Player* player);
    static void ClearPlayerBids();
    static void ClearManagerRequest(bool adjustMorale);
    static bool IsScoutReportAvailable(int playerID, PlayerScoutReportType reportType);
    static void RemoveScoutReportForRetiredPlayer(int playerID);
    static void AddScoutReport(int playerID, PlayerScoutReportType type, StaffType scoutsRole, int duration);
    static void AddShortlistedPlayer(Player* player, StaffType staff);
    static void RemoveShortlistedPlayer(Player* player);
    static bool WasPlayerRecentManagerRequest(int playerID);
    static bool WasTransferTarget(int transferredPlayerID);
    static void SendLoanOfferForMyPlayer(Player* player, Club* fromClub, LoanType loanType);
    static void UpdateScoutReports();
    static void CancelScoutSearch(StaffType scout);
    static void FindYouthPlayerToRecommend();
    static void FindLoaneeOffer();
    static void FindU23PlayerToRecommend(bool inTransferWindow);
    static void RecommendOverseasPlayer();
};
