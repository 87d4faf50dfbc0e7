#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

#include <memory>

class Club;
class Staff;

/// Where a club's search stands.
enum class TransferStage { Searching, ApplicantsFound, OfferMade, ResponseMade, AwaitingDeletion };

/// How far the user's own approach to somebody has come.
enum class StaffTransferState { none, feeAccepted, wagesProposed };

// The staff market's file keeps ids; the people and clubs behind them are looked up again after loading.

struct StaffKeyPair
{
    static constexpr const char* kJsonType = "StaffKeyPair";
    static constexpr bool kMissingIsZero = true;

    int _staffID = 0;
    Staff* _staff = nullptr;

    StaffKeyPair() = default;
    explicit StaffKeyPair(Staff* staff);
    template <class Archive>
    void JsonFields(Archive& io);
};

/// One club looks for somebody in one role.
struct StaffSearchRequest
{
    static constexpr const char* kJsonType = "StaffSearchRequest";
    static constexpr bool kMissingIsZero = true;

    int _requestID = 0;
    bool _active = false; // looks for applicants; else they wait for the club's choice, or an offer is out
    int _requesteeID = 0;
    Club* _requestee = nullptr;
    TransferStage _stage{};
    StaffType _type{};
    std::vector<StaffKeyPair> _applicants;
    std::vector<int> _rejectees; // whom the club doesn't consider again
    int _searchDuration = 0;     // days since the search last started
    int _totalDays = 0;          // days since it first did

    StaffSearchRequest() = default;
    StaffSearchRequest(Club& club, StaffType role);
    bool IsRejected(int staffID) const;
    /// The search starts again; who is named here is out of it.
    void SearchOn(const Staff* without);
    template <class Archive>
    void JsonFields(Archive& io);
};
using StaffSearch = std::shared_ptr<StaffSearchRequest>; // the club and the market both hold it

struct StaffTransferOffer
{
    static constexpr const char* kJsonType = "StaffTransferOffer";
    static constexpr bool kMissingIsZero = true;

    int _linkedRequestID = -1; // -1 for an offer that answers no search
    StaffSearch _linkedRequest;
    int _clubID = 0;
    Club* _club = nullptr;
    int _wageAmount = 0; // a week
    int _feeAmount = 0;  // for his present club
    StaffType role{};
    int yearsFromOne = 0; // as the user talked them over, 1 for the rest of the season; 0 for what is usual

    StaffTransferOffer() = default;
    StaffTransferOffer(Club& club, StaffType role, const StaffSearch& search);
    template <class Archive>
    void JsonFields(Archive& io);
};

/// The offers for one person, in the order in which they came.
struct StaffOfferList
{
    static constexpr const char* kJsonType = "StaffOfferList";

    Staff* offeree = nullptr;
    std::vector<StaffTransferOffer> offers;

    template <class Archive>
    void JsonFields(Archive& io);
};

struct StaffBidDetails
{
    static constexpr const char* kJsonType = "StaffBidDetails";
    static constexpr bool kMissingIsZero = true;

    StaffTransferState state{};
    Date timeStamp;
    int fee = 0;
    int numBids = 0;
    StaffType role{}; // Max while only a fee is agreed

    template <class Archive>
    void JsonFields(Archive& io);
};

struct PriceOfStaff
{
    int wages = 0; // a week
    int fees = 0;  // on the day that they sign
};

/// A manager was appointed or dismissed: the news bar tells of it.
struct StaffTransferHistory
{
    static constexpr const char* kJsonType = "StaffTransferHistory";
    static constexpr bool kMissingIsZero = true;

    Staff* staff = nullptr;
    int staffID = -1;
    int fromID = 0; // 0 without a club
    int toID = 0;   // 0 for a dismissal
    Date timeStamp;
    Club* from = nullptr;
    Club* to = nullptr;
    int term = 0; // contract years

    template <class Archive>
    void JsonFields(Archive& io);
};
