/*
 * Keeps the books of the staff market and carries them through a save. Searches stand in one list
 * per role, offers and the user's bids under the person's id, and the clubs share ownership of
 * their searches with these lists. The file holds ids instead of pointers, so Load reads into a
 * separate record, takes over the data and then links it again. Searches have to be restored
 * before offers, because an offer finds its search by request id among those that are left.
 */
#include "staff/market/staff_transfer_market.h"

#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "messages/mail_manager.h"
#include "staff/caretakers.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
constexpr int kHighestID = 1'000'000;
constexpr int kDaysOfHistory = 3;
constexpr int kLongestSearch = 1'000'000; // days: far beyond the game, far below overflow

/// The whole market as the file keeps it.
struct StaffTransferSave
{
    static constexpr const char* kJsonType = "StaffTransferSave";
    static constexpr bool kMissingIsZero = true;

    // A list's position is the number of its role, and loading goes by that rather than by the
    // stored _type. A new role placed in front of others would therefore shift the searches of
    // existing files.
    std::array<StaffTransferMarket::Searches, static_cast<int>(StaffType::Max)> searches;
    OrderedMap<int, StaffOfferList> offers;
    OrderedMap<int, StaffBidDetails> bids;
    std::vector<StaffTransferHistory> history;
    int nextID = 0;
    std::vector<engine::Bytes> caretakers;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("_searchRequests", searches);
        io("_activeOffers", offers);
        io("_openPlayerBids", bids);
        io("globalStaffTransferHistory", history);
        io("IDIter", nextID);
        io("caretakers", caretakers);
    }
};

Club* FindClub(int clubID) { return DataManager::Instance()->FindClub(clubID); }
Staff* FindStaff(int staffID) { return DataManager::Instance()->FindStaff(staffID); }

/// Each club takes its searches back. A second one for the same role is dropped, and so is one without a club.
/// One whose applicants have all gone starts again.
void RestoreSearches(StaffTransferMarket::Searches& searches, StaffType role)
{
    std::erase_if(searches, [role](const StaffSearch& search) {
        // The predicate also does the linking: the assignment stores the club that was found, and
        // the search goes if there is none under its id.
        if (!search || !(search->_requestee = FindClub(search->_requesteeID)))
            return true;
        search->_type = role;
        for (StaffKeyPair& applicant : search->_applicants)
            applicant._staff = FindStaff(applicant._staffID);
        // Starting again needs both: somebody was lost here, and nobody is left. A search that was
        // stored without applicants keeps its stage.
        if (std::erase_if(search->_applicants, [](const StaffKeyPair& applicant) { return !applicant._staff; }) &&
            search->_applicants.empty())
            search->SearchOn(nullptr);
        return !search->_requestee->_staffController->AddSearchRequest(search);
    });
}

StaffSearch FindSearch(int requestID)
{
    for (const StaffTransferMarket::Searches& searches : StaffTransferMarket::SearchRequests)
        for (const StaffSearch& search : searches)
            if (search->_requestID == requestID)
                return search;
    return nullptr;
}

// An enum read from a file can hold a number outside its names. Max passes, because a bid carries
// it while only a fee is agreed.
bool IsKnownRole(StaffType role) { return role >= StaffType::Manager && role <= StaffType::Max; }

void DropBidsWithoutRole()
{
    auto& bids = StaffTransferMarket::openPlayerBids;
    for (const int staffID : bids.Keys())
        if (!IsKnownRole(bids[staffID].role))
            bids.Remove(staffID);
}

void RestoreOffers()
{
    for (auto& [staffID, list] : StaffTransferMarket::ActiveOffers)
    {
        list.offeree = FindStaff(staffID);
        std::erase_if(list.offers, [](const StaffTransferOffer& offer) { return !IsKnownRole(offer.role); });
        for (StaffTransferOffer& offer : list.offers)
        {
            // Either lookup may give null. BestOffer passes over an offer without a club, and an
            // offer without a search is treated as one that answers none.
            offer._club = FindClub(offer._clubID);
            offer._linkedRequest = FindSearch(offer._linkedRequestID);
        }
    }
}

void RestoreHistory()
{
    // A move whose person is gone is dropped, while a club that isn't found stays null, just as
    // for a dismissal or somebody who had no club.
    std::erase_if(StaffTransferMarket::globalStaffTransferHistory, [](StaffTransferHistory& move) {
        move.staff = FindStaff(move.staffID);
        move.from = FindClub(move.fromID);
        move.to = FindClub(move.toID);
        return !move.staff;
    });
}

/// Top divisions make news everywhere, others only in their own country.
bool IsNews(const Club* club)
{
    const Club* myClub = MyClub();
    // Without a club of the user's, England counts as home.
    const League* home = myClub ? myClub->_currentLeague : CompetitionManager::GetLeague(Country::England, 1);
    const League* league = club ? club->_currentLeague : nullptr;
    return league && (league->_tier == 1 || (home && league->_country == home->_country));
}
}

StaffKeyPair::StaffKeyPair(Staff* staff) : _staffID(staff ? staff->_staffID : 0), _staff(staff) {}

StaffSearchRequest::StaffSearchRequest(Club& club, StaffType role)
    : _active(true), _requesteeID(club._clubID), _requestee(&club), _type(role)
{
}

StaffTransferOffer::StaffTransferOffer(Club& club, StaffType role, const StaffSearch& search)
    : _linkedRequestID(search ? search->_requestID : -1), _linkedRequest(search), _clubID(club._clubID), _club(&club),
      role(role)
{
}

bool StaffSearchRequest::IsRejected(int staffID) const
{
    return std::ranges::find(_rejectees, staffID) != _rejectees.end();
}

void StaffSearchRequest::SearchOn(const Staff* without)
{
    // With null nobody is ruled out, as when a restored search has lost its applicants. The
    // counted days stay as they are; Lose resets _searchDuration itself.
    if (without)
        _rejectees.push_back(without->_staffID);
    _stage = TransferStage::Searching;
    _active = true;
}

template <class Archive>
void StaffKeyPair::JsonFields(Archive& io)
{
    io("_staffID", _staffID);
}

template <class Archive>
void StaffSearchRequest::JsonFields(Archive& io)
{
    io("_requestID", _requestID);
    io("_active", _active);
    io("_requesteeID", _requesteeID);
    io("_stage", _stage);
    io("_type", _type);
    io("_applicants", _applicants);
    io("_rejectees", _rejectees);
    io("_searchDuration", _searchDuration);
    io("_totalDays", _totalDays);
    // A negative or huge number of days stops the reading. The limits themselves, 0 and 1,000,000,
    // pass.
    if (Archive::kReading)
        for (const int days : {_searchDuration, _totalDays})
            if (days < 0 || days > kLongestSearch)
                throw std::runtime_error(
                    fmt::format("{} holds a search of {} days", StaffTransferMarket::kFileName, days));
}

template <class Archive>
void StaffTransferOffer::JsonFields(Archive& io)
{
    io("_linkedRequestID", _linkedRequestID);
    io("_clubID", _clubID);
    io("_wageAmount", _wageAmount);
    io("_feeAmount", _feeAmount);
    io("role", role);
    io("yearsFromOne", yearsFromOne);
}

template <class Archive>
void StaffOfferList::JsonFields(Archive& io)
{
    io("offers", offers);
}

template <class Archive>
void StaffBidDetails::JsonFields(Archive& io)
{
    io("state", state);
    io("timeStamp", timeStamp);
    io("fee", fee);
    io("numBids", numBids);
    io("role", role);
}

template <class Archive>
void StaffTransferHistory::JsonFields(Archive& io)
{
    io("staffID", staffID);
    io("fromID", fromID);
    io("toID", toID);
    io("timeStamp", timeStamp);
    io("term", term);
}

void StaffTransferMarket::AddSearchRequest(const StaffSearch& search)
{
    search->_stage = TransferStage::Searching;
    search->_requestID = IDIter;
    // After 1,000,000 the ids start again at 0. The role picks the list below, so it must be a
    // real one, lower than Max.
    IDIter = IDIter < kHighestID ? IDIter + 1 : 0;
    SearchRequests[static_cast<std::size_t>(search->_type)].push_back(search);
}

void StaffTransferMarket::RemoveSearchRequest(const StaffSearch& search)
{
    const StaffSearch removed = search; // the argument may stand in the list
    // Offers may still hold this search after it leaves the list. The stage tells them that it is
    // over, and BestOffer then passes them over.
    removed->_stage = TransferStage::AwaitingDeletion;
    std::erase(SearchRequests[static_cast<std::size_t>(removed->_type)], removed);
}

void StaffTransferMarket::ClearSearchRequests()
{
    for (Searches& searches : SearchRequests)
        searches.clear();
}

bool StaffTransferMarket::AwaitsAnswer(const StaffSearchRequest& search)
{
    const auto isItsOwn = [&](const StaffTransferOffer& offer) { return offer._linkedRequest.get() == &search; };
    // Offers are matched to this very search, but the letter is looked up by club, so one open
    // approach makes the club's other searches wait as well.
    return std::ranges::any_of(ActiveOffers,
                               [&](const auto& entry) { return std::ranges::any_of(entry.second.offers, isItsOwn); }) ||
           MailManager::DoesMailForClubExist(MailType::StaffApproachRequest, search._requestee, true);
}

StaffSearch StaffTransferMarket::DoesRequestExistForClub(const Club& club, StaffType role)
{
    const Searches& searches = SearchRequests[static_cast<std::size_t>(role)];
    // Runs from the back, so the club's latest request for the role wins.
    const auto found = std::find_if(searches.rbegin(), searches.rend(),
                                    [&](const StaffSearch& search) { return search->_requestee == &club; });
    return found == searches.rend() ? nullptr : *found;
}

bool StaffTransferMarket::HasOfferBeenMadeForStaffMember(const Staff& staff)
{
    return ActiveOffers.Contains(staff._staffID);
}

void StaffTransferMarket::AddToGlobalTransferHistory(Staff& staff, Date date, Club* from, Club* to, int term)
{
    if (GameController::Instance() && (IsNews(from) || IsNews(to)))
        globalStaffTransferHistory.push_back(
            {&staff, staff._staffID, from ? from->_clubID : 0, to ? to->_clubID : 0, date, from, to, term});
}

void StaffTransferMarket::DailyUpdate()
{
    UpdatePlayerBids();
    // A move three days old stays, one four days old goes.
    std::erase_if(globalStaffTransferHistory, [](const StaffTransferHistory& move) {
        return DateManager::gameDate - move.timeStamp > kDaysOfHistory;
    });
}

bool StaffTransferMarket::Save()
{
    // The values fill the fields by position, so their order must follow the declaration of
    // StaffTransferSave.
    const StaffTransferSave save = {SearchRequests, ActiveOffers,         openPlayerBids, globalStaffTransferHistory,
                                    IDIter,         Caretakers::Records()};
    return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(save));
}

void StaffTransferMarket::Load(const std::optional<std::string>& file, int saveVersion)
{
    if (!file)
        return;
    // Reading into a local record first means that an exception in the next line leaves the market
    // in memory as it was.
    StaffTransferSave save;
    engine::FromJson(*file, save);
    SearchRequests = std::move(save.searches);
    ActiveOffers = std::move(save.offers);
    openPlayerBids = std::move(save.bids);
    globalStaffTransferHistory = std::move(save.history);
    IDIter = save.nextID;
    Caretakers::Remember(save.caretakers, saveVersion);
    for (std::size_t role = 0; role < SearchRequests.size(); ++role)
        RestoreSearches(SearchRequests[role], static_cast<StaffType>(role));
    // FindSearch looks through the restored lists, so an offer whose search was dropped above gets
    // null and not a dead request.
    RestoreOffers();
    DropBidsWithoutRole();
    RestoreHistory();
    engine::Log::Info("Staff Transfers Deserialized");
}
