#pragma once

#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <memory>

class Club;
class Player;

// The market's file keeps ids; the players, clubs and searches behind them are looked up again after loading.
// Ratings are rounded overall ratings, wages are for a week.

/// Why a club wants a player.
enum class TransferPrio { FirstString = 0, Reserve = 1, FirstStringUpgrade = 2, ReserveUpgrade = 3, U23Squad = 4 };
/// How far the user's own deal for a player has come.
enum class PlayerBidState { none = 0, feeAccepted = 1, wagesProposed = 2 };
enum class PlayerFilterStatus { All, Listed, Free, Loanable, Expiring };
enum class InterestedFilterStatus { Interested, NotInterested, Persuadable };

/// A player whom the user's manager has asked for.
struct SearchRequest
{
    static constexpr const char* kJsonType = "SearchRequest";
    static constexpr int kNobody = -1;

    int playerID = kNobody;
    TransferPrio priority = TransferPrio::FirstString;

    template <class Archive>
    void JsonFields(Archive& io);
};

/// A club's need for a player.
struct PlayerSearchRequest
{
    static constexpr const char* kJsonType = "PlayerSearchRequest";

    PlayingPosition _position{};       // Count asks for a youngster of any position, judged by his potential
    PlayingPosition _backupPosition{}; // looked for instead after a fruitless spell
    TransferPrio _requestPriority{};
    int _minRating = 0;
    int _targetRating = 0; // candidates stay below it
    int _maxPrice = 0;     // below 1 the club has no money for transfers
    int _requestID = 0;
    int _requesteeID = 0;
    Club* _requestee = nullptr;
    int _searchDuration = 0; // search steps so far
    bool _active = false;    // may make an offer in the next search step
    bool _transferNotLoan = false;
    int _contractStatus = 0;
    int _maxWage = 0;
    Country _country{}; // listed players of this nation are preferred
    bool expedited = false;
    std::vector<int> playersFound; // the user's players for whom it has bid: he is asked once

    PlayerSearchRequest() = default;
    PlayerSearchRequest(Club* club, PlayingPosition position, PlayingPosition backupPosition, TransferPrio priority,
                        int minRating, int targetRating, int maxPrice);
    PlayerSearchRequest(Club* club, PlayingPosition position, PlayingPosition backupPosition, bool transferNotLoan,
                        int minRating, int targetRating, int maxWage, int maxPrice, int contractStatus,
                        Country country);
    template <class Archive>
    void JsonFields(Archive& io);
};
using PlayerSearch = std::shared_ptr<PlayerSearchRequest>; // the market, the club and its offers all hold it

/// One club's offer for a player.
struct PlayerTransferOffer
{
    static constexpr const char* kJsonType = "PlayerTransferOffer";

    int _linkedRequestID = 0; // -1 for an offer that the user made himself
    PlayerSearch _linkedRequest;
    int _clubID = 0;
    Club* _club = nullptr;
    int _wageAmount = 0;
    int _agreedFee = 0; // what the club's former boss agreed before he left; 0 for none
    // As the user talked them over; -1 for what is usual
    int years = -1;
    int signingOnFee = -1;

    PlayerTransferOffer() = default;
    PlayerTransferOffer(Club& club, int wage, const PlayerSearch& search = nullptr);
    template <class Archive>
    void JsonFields(Archive& io);
};

/// The offers for one player, in the order in which they came.
struct PlayerOfferList
{
    static constexpr const char* kJsonType = "PlayerOfferList";

    Player* offeree = nullptr;
    std::vector<PlayerTransferOffer> offers;
    // What the user has said in this window
    bool isNotForLoan = false, isNotForSale = false;
    std::vector<int> notForSaleTo; // clubs, at what they offered

    template <class Archive>
    void JsonFields(Archive& io);
};

/// The user's bid for one player.
struct PlayerBidDetails
{
    static constexpr const char* kJsonType = "PlayerBidDetails";

    PlayerBidState state{};
    Date timeStamp; // of the last change
    int fee = 0;    // the last one bid
    int numBids = 0;

    template <class Archive>
    void JsonFields(Archive& io);
};

/// One move of a player, as he was on that day.
struct TransferHistory
{
    static constexpr const char* kJsonType = "TransferHistory";
    static constexpr int kNoClub = -1;

    /// What stands in place of the fee when the move is not, or not yet, for good. The last two are still being dealt
    /// for, and are never saved.
    enum PreTransferHistoryType {
        Loan = -1,
        PreContract = -2,
        ObligationToBuy = -3,
        OptionToBuy = -4,
        FeeAgreed = -5,
        TermsOffered = -6,
    };

    int playerID = 0;
    Player* player = nullptr;
    Date timeStamp;
    int fromClubID = 0;
    Club* from = nullptr;
    int toClubID = 0;
    Club* to = nullptr;
    int fee = 0; // the new wage where a player stays at his club
    int playerAvatar = 0;
    std::string _playerName;
    std::string playerRole;

    void AddTransfer(Player* transferPlayer, Date transferDate, Club* transferFrom, Club* transferTo, int transferFee);
    template <class Archive>
    void JsonFields(Archive& io);
};

struct ShortlistInfo
{
    static constexpr const char* kJsonType = "ShortlistInfo";

    StaffType listedBy{}; // Max is the user himself
    Date timeStamp;

    void AddShortlist(StaffType staffType, Date shortlistDate);
    template <class Archive>
    void JsonFields(Archive& io);
};

struct PlayerScoutReport
{
    static constexpr const char* kJsonType = "PlayerScoutReport";

    enum class PlayerScoutReportType { ScoutReport = 0, PotentialReport = 1 };

    int playerID = 0;
    int daysRemaining = 0; // ready below 1
    PlayerScoutReportType reportType{};
    StaffType staffRole{};

    template <class Archive>
    void JsonFields(Archive& io);
};
using PlayerScoutReportType = PlayerScoutReport::PlayerScoutReportType;

/// What the user has sent one of his scouts to look for.
struct UserPlayerSearchRequest
{
    static constexpr const char* kJsonType = "UserPlayerSearchRequest";

    enum class Contract { Any = 0, Expiring = 1, WontRenew = 2 };
    enum class Age { Any = 0, Veteran = 1, Prime = 2, Young = 3, Academy = 4 };
    enum class Character { Any = 0, Leader = 1, Professional = 2, HardWorker = 3 };

    std::vector<PlayingPosition> _positions; // Count stands for any
    Country _country{};                      // of the player's club; Count stands for any
    int tier = 0;                            // of the player's club, within a country; 0 stands for any
    bool _transferNotLoan = false;
    Contract _contractStatus{};
    Age _age{};
    Character _mentalityAttributes{};
    int _maxPrice = 0; // no limit below 1
    int _maxWage = 0;  // no limit below 1
    PlayStyle playStyle = PlayStyle::max;
    bool expedited = false;  // every step brings results
    int _searchDuration = 0; // steps so far
    std::vector<int> playersFound;

    template <class Archive>
    void JsonFields(Archive& io);
};

/// What the lists of the market and the shortlist show.
struct PlayerFilter
{
    static constexpr int kMonthsOfExpiringContract = 12;

    std::string _name;
    InterestedFilterStatus _interested = InterestedFilterStatus::Persuadable;
    int _minAge = 0;
    int _maxAge = 100;
    int _minRating = 0;
    int _maxRating = 100;
    PlayingPosition _playingPosition = PlayingPosition::Count;
    PlayerFilterStatus _status = PlayerFilterStatus::All;
    PlayStyle _playStyle = PlayStyle::max;
    Country region = Country::Count; // a country, a region, or all: on the market, that the scouts can reach
    int sortOrder = 0;
    int shortlistedBy = -1; // a StaffType, -1 for anybody
    bool transferWindowNotShortlist = true;
    bool includeSecondaryPosition = false;
};
