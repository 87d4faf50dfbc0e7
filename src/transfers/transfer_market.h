#pragma once

#include "transfers/transfer_records.h"
#include "world/of_career.h"

#include <optional>

class Staff;
enum class MailType : int;

/// How players change clubs. While a window is open the clubs go round three steps: they plan their squads and file
/// searches, the searches make offers, and the offers are decided. The user's bids, scouts and shortlist live here too.
class TransferMarket
{
public:
    using Searches = std::vector<PlayerSearch>;
    using ScoutSearch = std::optional<UserPlayerSearchRequest>;

    enum class LoanLengthRestriction { NoRestriction = 0, ShortLoan = 1, LongLoan = 2 };
    /// What a club would give for one of the user's players here and now.
    struct ImmediateOffer
    {
        Club* club = nullptr;
        int fullOffer = 0;
        int wageOffer = 0;
    };

    static constexpr const char* kFileName = "PlayerTransfers.txt";
    static constexpr int maxDailyOffers = 3;

    static inline auto& s_transferList = OfCareer<std::vector<Player*>>(); // in the order of listing
    static inline int& s_IDIter = OfCareer(0);                             // the next search's id
    static inline int& s_searchDay = OfCareer(0);                          // the next of the three steps
    static inline auto& s_searchRequests = OfCareer<OrderedMap<PlayingPosition, Searches>>();
    static inline auto& s_activeOffers = OfCareer<OrderedMap<int, PlayerOfferList>>();  // by player id
    static inline auto& openPlayerBids = OfCareer<OrderedMap<int, PlayerBidDetails>>(); // the user's, by player id
    static inline ScoutSearch& headScoutSearch = OfCareer<ScoutSearch>();
    static inline ScoutSearch& overseasScoutSearch = OfCareer<ScoutSearch>();
    static inline ScoutSearch& youthScoutSearch = OfCareer<ScoutSearch>();
    /// This window's, the oldest first.
    static inline auto& _prevManagerRequests = OfCareer<std::vector<SearchRequest>>();
    static inline SearchRequest& _currentManagerRequest = OfCareer<SearchRequest>();
    static inline int& _manReqDeadline = OfCareer(0);                               // search steps left for it
    static inline auto& transferHistory = OfCareer<std::vector<TransferHistory>>(); // the user's club, this season
    static inline auto& globalTransferHistory = OfCareer<std::vector<TransferHistory>>(); // the news of the last week
    static inline Date& strangersOnFrontPage = OfCareer<Date>();                          // the day of the latest
    static inline auto& playerShortlist = OfCareer<OrderedMap<int, ShortlistInfo>>();     // by player id
    static inline auto& scoutReports = OfCareer<std::vector<PlayerScoutReport>>();
    static inline auto& preOffers = OfCareer<std::vector<Player*>>(); // the user has registered his interest in them
    static inline Event<> OnScoutSearchCreated, OnScoutReportCreated;
    /// A club has signed a free agent, or bought or borrowed from another: the fee, or `TransferHistory::Loan`.
    static inline Event<const Club*, int> PlayerSigned;

    // The market's days and its lists: transfers/market_state.cpp
    static void Reset();
    static void DailyUpdate();
    static void ListPlayer(Player* player);
    static void UnlistPlayer(Player* player);
    static bool IsPlayerTransferListed(const Player* player);
    /// Without a filter: the free agents, then the transfer list.
    static std::vector<Player*> GetAvailablePlayers(const PlayerFilter* filter);

    // Its file: transfers/market_file.cpp
    static bool Save();
    /// From the text of the file, or from none when the save has no such file. Throws when it is damaged.
    static void Load(const std::optional<std::string>& file);

    // Windows: transfers/transfer_windows.cpp
    static Date GetSummerWindowStartDate();
    static Date GetSummerWindowEndDate();
    static Date GetWinterWindowStartDate();
    static Date GetWinterWindowEndDate();
    static bool IsOpen();
    /// The first day of the next one that opens.
    static Date GetNextWindowStartDate();
    /// Both are 0 outside the windows.
    static int GetDaysLeftOfTransferWindow();
    static int DaysIntoWindow();

    // What happened: transfers/transfer_history.cpp
    static void AddToTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom, Club* transferTo,
                                     int transferFee);
    static void AddToGlobalTransferHistory(Player* transferPlayer, Date transferDate, Club* transferFrom,
                                           Club* transferTo, int transferFee);
    static void UpdateGlobalTransferHistory();
    static bool HasPlayerBeenSoldByUsThisSeason(const Player* transferPlayer);
    static int GetNumPlayersBoughtByUsThisWindow();
    static void ClearTransferHistory() { transferHistory.clear(); }
    static void ClearGlobalTransferHistory() { globalTransferHistory.clear(); }
    static const std::vector<TransferHistory>& GetGlobalTransferHistory() { return globalTransferHistory; }

    // The three steps: transfers/clubs/transfer_cycle.cpp
    static void TransferWindowUpdate();
    static void OutOfTransferWindowUpdate();
    static void ExpediteSearches();

    // The clubs' needs: transfers/clubs/search_requests.cpp
    static int GetNextRequestID();
    /// The club has made it its active search before.
    static void AddSearchRequest(PlayerSearch request);
    static void RemoveSearchRequest(PlayerSearch request);
    static void SwapToBackupSearch(PlayerSearch request);
    static Searches GetSearchRequestsForClub(const Club* forClub);
    static Searches GetSearchRequestsForPosition(PlayingPosition position);
    static void WipeSearches();

    // Whom they find: transfers/clubs/player_searches.cpp
    /// A search that has made an offer rests until a run that wakes it.
    static void ProcessSearches(bool wakeSearches);

    // Who gets him: transfers/clubs/offers.cpp, offer_decisions.cpp
    static void MakeOffer(Player* offeree, const PlayerTransferOffer& offer);
    static void ProcessOffers(bool endOfWindow);
    static int GetBidAmount(Player* player, const PlayerTransferOffer& offer, int numBids);
    static int GetGenericBidAmount(Player* player, const PlayerTransferOffer& offer, int numBids);
    static void InformMyClubIfNeeded(Club* oldClub, Club* joiningClub, Player* player,
                                     const PlayerTransferOffer* ourOffer, const PlayerTransferOffer* winningOffer);
    static void ClearActiveOffers(bool endOfWindow);
    static bool HasOfferBeenMadeForPlayer(const Player* player);

    // Whom the user's manager asks for: transfers/clubs/manager_requests.cpp
    static bool SetManagerRequest(Player* target, TransferPrio status, const PlayerSearch& searchRequest);
    static bool IsManagerReqActive() { return _currentManagerRequest.playerID >= 0; }
    static void ClearManagerRequest(bool adjustMorale);
    static bool WasPlayerRecentManagerRequest(int playerID, TransferPrio* priority = nullptr);
    static bool WasU23ManagerRequest(int playerID);

    // Youngsters: transfers/clubs/young_players.cpp
    static void CheckForAndProcessAcademyPlayerApproaches();
    static void MakeApproachForAcademyPlayer(Player* player, Club* interestedClub);
    /// Whether the bidder may take a scholar without his academy's consent.
    static bool DoEPRRulesApply(const Club* academyPlayersClub, const Club* biddingClub);
    static void DistributeFreeYouth();

    // Loans: transfers/loans/loan_proposals.cpp, loan_market.cpp
    static LoanType GetDefaultLoanType(Player* forPlayer, Club* interestedClub);
    static int GetRandomLoanExpireMonth(const Player* forPlayer, LoanType loanType,
                                        LoanLengthRestriction loanLengthRestriction);
    static void SendLoanOfferForMyPlayer(Player* player, Club* fromClub, LoanLengthRestriction loanLength,
                                         LoanType loanType);
    /// `delay` is that of the manager's mail, when the staff decide.
    static void FindLoanTargetsForPlayer(Player* player, LoanLengthRestriction loanLength, int delay,
                                         bool forceLeaveToStaff);
    static void QuickLoanPlayer(Player* player);
    static void FindLoaneeOffer();

    // The scouts' searches: transfers/scouting/scout_searches.cpp, scout_finds.cpp
    static void AddScoutSearch(Staff* scout, const UserPlayerSearchRequest& request);
    static void CancelScoutSearch(StaffType scoutRole);
    static void ClearScoutSearches();
    /// None when that scout isn't looking for anybody.
    static UserPlayerSearchRequest* GetScoutSearch(StaffType scoutRole);
    static bool DoesScoutSearchAlreadyExist(StaffType scoutRole) { return GetScoutSearch(scoutRole) != nullptr; }
    static int GetActiveScoutSearchCount(const Staff* scout);
    static int GetSearchDuration(StaffType scoutRole, Club* club);
    static int GetYouthScoutSearchDuration() { return 60; }
    static int GetNumScoutSearchResults(const UserPlayerSearchRequest& request, StaffType scoutRole, Club* club);
    static int GetScoutSearchRange(const UserPlayerSearchRequest& request, StaffType scoutRole, Club* club);
    static int GetScoutWonderkidSearchMin(StaffType scoutRole, Club* club);
    static void UpdateScoutSearches();
    /// One step each; true when the search has ended.
    static bool UpdateScoutSearch(UserPlayerSearchRequest& request, StaffType scoutRole, Club* club);
    /// The last one does as well.
    static bool BringsNames(int step);
    static bool UpdateYouthScoutSearch(UserPlayerSearchRequest& request, StaffType scoutRole, Club* club);

    // Their reports: transfers/scouting/scout_reports.cpp
    static void AddScoutReport(int playerID, PlayerScoutReportType type, StaffType scoutsRole, int duration);
    static void UpdateScoutReports();
    static void ExpediteScoutingReport(int playerID, PlayerScoutReportType type);
    static bool IsScoutReportInProgress(int playerID, PlayerScoutReportType type);
    static bool IsScoutReportAvailable(int playerID, PlayerScoutReportType type);
    static int GetRemainingScoutingReportDuration(int playerID, PlayerScoutReportType type);
    static const std::vector<PlayerScoutReport>& GetScoutReportList() { return scoutReports; }
    static void RemoveScoutReportForRetiredPlayer(int playerID);
    static void SendScoutingCompleteEmail(Player* player);
    static void SendScoutingPotentialCompleteEmail(Player* player, StaffType scoutingStaff);
    static bool IsOverseasPlayer(const Player* player);
    /// A report that the user buys is ready at once.
    static int GetScoutReportCost(const Player* player, StaffType scoutRole);           // in coins
    static int GetScoutReportCashBundleCost(const Player* player, StaffType scoutRole); // in director points
    static void GetScoutReportAndPotentialCost(const Player* player, StaffType scoutRole, int& cost, int& duration);

    // Whom the staff bring up unasked: transfers/scouting/recommendations.cpp
    static void RecommendOverseasPlayer();
    static void FindU23PlayerToRecommend(bool inTransferWindow);
    static void FindYouthPlayerToRecommend();

    // The shortlist: transfers/scouting/shortlist.cpp
    static void AddShortlistedPlayer(Player* player, StaffType staff);
    /// For whom the user has been told that he is on it, or has paid.
    static void KeepOnShortlist(Player* player, StaffType staff);
    static void RemoveShortlistedPlayer(Player* player);
    static void ClearShortlistedPlayers() { playerShortlist.Clear(); }
    static bool IsShortlisted(const Player* player);
    /// Max for the user's own marks, and for a player who isn't on it.
    static StaffType GetShortlistedBy(const Player* player);
    static std::vector<int> GetShortlistedPlayerIDs() { return playerShortlist.Keys(); }
    static void UpdateShortListedPlayers();

    // The user's interest and the filter of his lists: transfers/deals/interest.cpp, player_filter.cpp
    static void RegisterInterest(Player* target);
    static void CancelInterest(Player* target);
    static bool HasInterest(const Player* target);
    /// His agent writes that he won't come, and the user's interest ends.
    static void AnswerInterestInRetired(Player& retired);
    static void ClearPreOffers() { preOffers.clear(); }
    static void CheckPreOffersOnWindowOpening();
    static void CheckShortlistOnWindowOpening();
    static bool WasTransferTarget(int transferredPlayerID);
    static std::vector<Player*> FilterPlayers(const std::vector<Player*>& availablePlayers, const PlayerFilter& filter);

    // The user's bids: transfers/deals/bid_book.cpp
    static void PlayerTransferBidAccepted(Player* player, int fee);
    static void PlayerTransferBidFailed(Player* player, int fee, bool newBid);
    static void PlayerWagesProposed(Player* player, bool rejectedOutright);
    static void PlayerWagesRejected(Player* player);
    static void StopPlayerTransferBidsThisWindow(Player* player);
    static int GetNumPlayerBids(const Player* player);
    static bool HasHadBidAccepted(const Player* player);
    /// His club or agent has the user's terms beside those of others, and will decide.
    static bool IsPlayerWeighingTerms(const Player* player);
    static int GetLastPlayerBidAmount(const Player* player);
    static bool IsPlayerBidOpen(const Player* player, PlayerBidState& bidState);
    /// Until then the user can talk terms with a player whose fee was agreed on that day.
    static Date GetLastDayOfDeal(Date agreed);
    static Date GetDeadlineOfDeal(const Player* player);
    static void ClearPlayerBid(Player* player);
    static void ClearPlayerBids();
    /// The window has shut on them.
    static void FailOpenDeals();
    static void UpdatePlayerBids();
    static void ResetDailyOffers();
    static void PlayerOrStaffOfferMade();
    static bool HasReachedMaxDailyOffers();
    static bool NeedToAdvanceNow();

    // Selling his players: transfers/deals/buyers_price.cpp, buyers.cpp
    /// True when the club can afford it now.
    static bool GetImmediateBuyerOffer(Player* player, int valuation, bool sellByBoard, Club* offerClub, int& fullOffer,
                                       int& wageOffer);
    static bool FindImmediateBuyersForPlayer(Player* player, int valuation, bool sellByBoard);
    /// True when the director has settled the offer over the head of a user who only runs the team.
    static bool HandleTransferForManagerRole(Player* offeree, Club* offerClub, int fullOffer, int offerWage,
                                             int genericValuation);
    static bool AreBoardSellingPlayer(Club* biddingClub, Player* player, int offer, int wage);
    static int GetTransferNegotiationPayment(MailType forMailType, int fullOffer, int offerType);
};
