#pragma once

#include "staff/market/staff_market_records.h"
#include "world/of_career.h"

#include <optional>

struct StaffFilter;

/// Whom a club considers for its staff. One who is hired by force is modest.
struct StaffWanted
{
    bool interestedOnly = false, freeAgentsOnly = false, byForce = false, likesFacilities = false;
};

/// How clubs look for staff and win them from each other. Searches find applicants, clubs make them offers, and every
/// third day each of them joins the club that offers most.
class StaffTransferMarket
{
public:
    using Searches = std::vector<StaffSearch>;

    static constexpr const char* kFileName = "StaffTransfers.txt";
    static constexpr int ApplicantCount = 10;
    static constexpr int MatchingNationalityApplicants = 3;
    static constexpr int MatchingRegionApplicants = 2;
    static constexpr int daysRequiredForDrasticRecruitment = 60;

    static inline auto& SearchRequests = OfCareer<std::array<Searches, static_cast<int>(StaffType::Max)>>(); // by role
    static inline auto& ActiveOffers = OfCareer<OrderedMap<int, StaffOfferList>>();    // by staff id
    static inline auto& openPlayerBids = OfCareer<OrderedMap<int, StaffBidDetails>>(); // the user's
    static inline auto& globalStaffTransferHistory = OfCareer<std::vector<StaffTransferHistory>>();
    static inline int& IDIter = OfCareer(0); // the next search's id
    static inline Event<> StaffCompensationAgreed;

    // The market's books and its file: staff/market/staff_market_record.cpp
    static void AddSearchRequest(const StaffSearch& search);
    static void RemoveSearchRequest(const StaffSearch& search);
    static void ClearSearchRequests();
    /// Somebody has the club's offer, or the user has its letter. Neither may be there any more: the man has left, or
    /// the user has.
    static bool AwaitsAnswer(const StaffSearchRequest& search);
    static StaffSearch DoesRequestExistForClub(const Club& club, StaffType role);
    static bool HasOfferBeenMadeForStaffMember(const Staff& staff);
    static void AddToGlobalTransferHistory(Staff& staff, Date date, Club* from, Club* to, int term);
    static void DailyUpdate();
    /// From the text of the file, or from none when the save has no such file. Throws when it is damaged.
    static void Load(const std::optional<std::string>& file, int saveVersion = kSaveVersion);
    static bool Save();

    // Applicants: staff/market/staff_searches.cpp
    static void ProcessSearches();
    static void GetSearchRequestMinMaxRating(const StaffSearchRequest& search, float& lowest, float& highest);

    // Offers: staff/market/staff_offers.cpp; for the user's own staff: staff/market/offers_for_my_staff.cpp
    static bool MakeOffer(Staff* staff, const StaffTransferOffer& offer);
    /// Whether other clubs can tempt one of the user's own staff. Only key roles are ever sought.
    static bool CanBeTempted(const Staff& staff);
    static void ProcessOffers();
    static void ProcessOffersForMyStaff();
    /// One assistant's seat is as good as the other.
    static StaffType FreeSeat(const StaffTransferOffer& offer);
    static bool HasSeat(const StaffTransferOffer& offer) { return FreeSeat(offer) != StaffType::Max; }
    static int GetLongestHireTerm(const Staff& staff, Club& club, StaffType role);
    static int GetStaffHireTermForAIClub(const Staff& staff, Club& club, StaffType role);
    static void InformMyClubIfNeeded(const Club* joined, bool userBid, Staff& staff);
    /// He was hired outside the market: the clubs that wait for his answer search on.
    static void NotifyActiveOffersOfStaffMovementWhenForceHiring(Staff& staff);

    // Who suits a club: staff/market/staff_candidates.cpp
    static Staff* FindNextBestStaffMemberForClub(Club* club, StaffType role, const std::vector<int>& rejectees,
                                                 bool forceHire);
    static std::vector<Staff*> GetPotentialStaffForRole(Club& club, StaffType role, StaffWanted wanted);
    static std::vector<Staff*> FilterPotentialStaffForRole(StaffType role, std::vector<Staff*> pool, Club& club,
                                                           StaffWanted wanted);
    /// The lower, the better.
    static int GetStaffSuitability(Staff& staff, Club& club, StaffType role);
    /// Whom the papers link with the job.
    static Staff* FindRumouredManagerForRole(Club& club);

    // The list that the user browses: staff/market/staff_filter.cpp
    /// Without a filter: everybody who hasn't retired.
    static std::vector<Staff*> GetAvailableStaff(const StaffFilter* filter);

    // The user's vacancies: staff/market/my_vacancies.cpp
    static void ProcessSearchesForMyClub();
    /// The user's last day to fill the seat before the club does. None where it leaves that to him or to his manager.
    static std::optional<Date> LastDayToFill(StaffType role);
    /// That day as a sentence or, once the club has tried in vain, what is left to the user. Empty where there is none.
    static std::string WhoFills(StaffType role);
    /// What those would cost with whom a new manager fills the seats that he was promised, at today's prices.
    static PriceOfStaff ForeseeManagersHires(Staff& manager, Club& club, int years);
    /// A club can't do without these, so an overspent budget doesn't stop an approach; only the bank does.
    static bool IsIntegralStaffRole(StaffType role);
    static bool NeedToSetUpStaffApplicantsForRole(StaffType role, Club* club);
    static void SetUpStaffApplicants(StaffType role);
    /// Whether he has asked for this post at the user's club: then he is keen on it, whatever he thinks of the club.
    static bool HasApplied(const Staff& person, StaffType role);
    /// Offers of the user's club; those for either assistant's seat count for both.
    static int NumOpenOffersForStaffInThisRole(StaffType role);

    // The user's bids: staff/market/staff_bids.cpp
    /// The compensation that he offers the man's club.
    static void PlayerBidMade(const Staff& staff, int fee, bool accepted);
    static void PlayerWagesProposed(const Staff& staff, bool rejectedOutright, StaffType role);
    static int GetNumPlayerBids(const Staff* staff);
    static int GetLastPlayerBidAmount(const Staff* staff);
    static bool HasHadBidAccepted(const Staff* staff);
    static bool IsPlayerBidOpen(const Staff* staff, StaffTransferState& state);
    /// The user has put terms to him, and the market has yet to decide.
    static bool IsWeighingTerms(const Staff& staff);
    static void ClearPlayerBid(const Staff& staff);
    static void ClearPlayerBids();
    static void UpdatePlayerBids();
};
