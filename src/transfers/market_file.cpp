#include "engine/core/json.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <fmt/core.h>

namespace
{
constexpr int kMostOfAnything = 1'000'000; // ratings, steps, days and bids: far beyond the game, far below overflow
constexpr int kMostMoney = 2'000'000'000;
constexpr int kMostWage = 20'000'000; // a year of it is still a sum
constexpr int kMostYears = 5;
constexpr int kSameID = -2; // older games don't say whether it is a player's or a member of staff's

/// The file's own names of the positions, by value: they stay whatever the code calls them. The last stands for
/// youngsters, who are sought wherever they play.
constexpr std::string_view kPositions[] = {"GK", "CB", "LB",  "RB", "LWB", "RWB", "CDM",  "CM",
                                           "LM", "RM", "CAM", "LW", "RW",  "CF",  "Count"};
static_assert(std::size(kPositions) == static_cast<std::size_t>(PlayingPosition::Count) + 1);

/// A field whose value the rules count with or look up in a table. One outside its range fails the load.
template <class Archive, class Value>
void Bounded(Archive& io, const char* name, Value& value, Value lowest, Value highest)
{
    io(name, value);
    if (Archive::kReading && (value < lowest || value > highest))
        throw std::runtime_error(fmt::format("{} holds an impossible {}", TransferMarket::kFileName, name));
}

template <class Archive, class Value>
void UpTo(Archive& io, const char* name, Value& value, Value highest)
{
    Bounded(io, name, value, Value{}, highest);
}

/// The whole market as the file keeps it.
struct TransferSaveData
{
    static constexpr const char* kJsonType = "TransferSaveData";

    OrderedMap<std::string, TransferMarket::Searches> _searchRequests; // by position
    OrderedMap<int, PlayerOfferList> _activeOffers;
    OrderedMap<int, PlayerBidDetails> _openPlayerBids;
    int IDIter = 0;
    int searchDay = 0;
    std::vector<SearchRequest> searchRequests;
    std::vector<TransferHistory> transferHistory, globalTransferHistory;
    OrderedMap<int, ShortlistInfo> playerShortlist;
    std::vector<PlayerScoutReport> scoutReports;
    TransferMarket::ScoutSearch headScoutSearchNew, overseasScoutSearchNew, youthScoutSearchNew;
    std::vector<int> preOffers;
    int paidToApproach = -1, paidToApproachStaff = kSameID; // the user's record has no room for them
    Date strangersOnFrontPage;
    SearchRequest managerRequest;
    int managerRequestDeadline = 0;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("_searchRequests", _searchRequests);
        io("_activeOffers", _activeOffers);
        io("_openPlayerBids", _openPlayerBids);
        io("IDIter", IDIter);
        UpTo(io, "searchDay", searchDay, 2);
        io("searchRequests", searchRequests);
        io("transferHistory", transferHistory);
        io("globalTransferHistory", globalTransferHistory);
        io("playerShortlist", playerShortlist);
        io("scoutReports", scoutReports);
        io("headScoutSearchNew", headScoutSearchNew);
        io("overseasScoutSearchNew", overseasScoutSearchNew);
        io("youthScoutSearchNew", youthScoutSearchNew);
        io("preOffers", preOffers);
        io("paidToApproach", paidToApproach);
        io("paidToApproachStaff", paidToApproachStaff);
        io("strangersOnFrontPage", strangersOnFrontPage);
        io("managerRequest", managerRequest);
        io("managerRequestDeadline", managerRequestDeadline);
    }
};

PlayingPosition PositionCalled(const std::string& name)
{
    const auto found = std::ranges::find(kPositions, name);
    if (found == std::end(kPositions))
        throw std::runtime_error(fmt::format("{} holds the unknown position {}", TransferMarket::kFileName, name));
    return static_cast<PlayingPosition>(found - std::begin(kPositions));
}

/// Each club takes its search back. One whose club is gone is dropped.
void RelinkSearches()
{
    for (auto& [position, searches] : TransferMarket::s_searchRequests)
    {
        for (const PlayerSearch& search : searches)
        {
            if (!search || search->_position != position)
                throw std::runtime_error(fmt::format("{} holds a misfiled search", TransferMarket::kFileName));
            search->_requestee = DataManager::Instance()->FindClub(search->_requesteeID);
            if (search->_requestee)
                search->_requestee->_squadController->SetActiveSearch(search);
        }
        std::erase_if(searches, [](const PlayerSearch& search) { return !search->_requestee; });
    }
}

/// Under whatever position it is filed: an offer without its search would know no limit to its price.
PlayerSearch FindSearch(int requestID)
{
    for (const auto& [position, searches] : TransferMarket::s_searchRequests)
        for (const PlayerSearch& search : searches)
            if (search->_requestID == requestID)
                return search;
    return nullptr;
}

/// An offer whose club is gone is dropped.
void RelinkOffers()
{
    const DataManager& world = *DataManager::Instance();
    for (auto& [playerID, list] : TransferMarket::s_activeOffers)
    {
        list.offeree = world.FindPlayer(playerID);
        for (PlayerTransferOffer& offer : list.offers)
        {
            offer._club = world.FindClub(offer._clubID);
            offer._linkedRequest = FindSearch(offer._linkedRequestID);
        }
        std::erase_if(list.offers, [](const PlayerTransferOffer& offer) { return !offer._club; });
    }
}

void RelinkHistory(std::vector<TransferHistory>& history)
{
    const DataManager& world = *DataManager::Instance();
    for (TransferHistory& row : history)
    {
        row.player = world.FindPlayer(row.playerID);
        row.from = world.FindClub(row.fromClubID);
        row.to = world.FindClub(row.toClubID);
    }
}
}

template <class Archive>
void SearchRequest::JsonFields(Archive& io)
{
    io("playerID", playerID);
    UpTo(io, "priority", priority, TransferPrio::U23Squad);
}

template <class Archive>
void PlayerSearchRequest::JsonFields(Archive& io)
{
    UpTo(io, "_position", _position, PlayingPosition::Count);
    UpTo(io, "_backupPosition", _backupPosition, PlayingPosition::Count);
    UpTo(io, "_requestPriority", _requestPriority, TransferPrio::U23Squad);
    Bounded(io, "_minRating", _minRating, -kMostOfAnything, kMostOfAnything);
    Bounded(io, "_targetRating", _targetRating, -kMostOfAnything, kMostOfAnything);
    io("_maxPrice", _maxPrice);
    io("_requestID", _requestID);
    io("_requesteeID", _requesteeID);
    UpTo(io, "_searchDuration", _searchDuration, kMostOfAnything);
    io("_active", _active);
    io("_transferNotLoan", _transferNotLoan);
    io("_contractStatus", _contractStatus);
    io("_maxWage", _maxWage);
    io("_country", _country);
    io("expedited", expedited);
    io("playersFound", playersFound);
}

template <class Archive>
void PlayerTransferOffer::JsonFields(Archive& io)
{
    io("_linkedRequestID", _linkedRequestID);
    io("_clubID", _clubID);
    UpTo(io, "_wageAmount", _wageAmount, kMostWage);
    UpTo(io, "_agreedFee", _agreedFee, kMostMoney);
    Bounded(io, "years", years, -1, kMostYears);
    Bounded(io, "signingOnFee", signingOnFee, -1, kMostMoney);
}

template <class Archive>
void PlayerOfferList::JsonFields(Archive& io)
{
    io("offers", offers);
    io("isNotForLoan", isNotForLoan);
    io("isNotForSale", isNotForSale);
    io("notForSaleTo", notForSaleTo);
}

template <class Archive>
void PlayerBidDetails::JsonFields(Archive& io)
{
    UpTo(io, "state", state, PlayerBidState::wagesProposed);
    io("timeStamp", timeStamp);
    UpTo(io, "fee", fee, kMostMoney);
    UpTo(io, "numBids", numBids, kMostOfAnything);
}

template <class Archive>
void TransferHistory::JsonFields(Archive& io)
{
    io("playerID", playerID);
    io("timeStamp", timeStamp);
    io("fromClubID", fromClubID);
    io("toClubID", toClubID);
    io("fee", fee);
    io("playerAvatar", playerAvatar);
    io("_playerName", _playerName);
    io("playerRole", playerRole);
}

template <class Archive>
void ShortlistInfo::JsonFields(Archive& io)
{
    UpTo(io, "listedBy", listedBy, StaffType::Max);
    io("timeStamp", timeStamp);
}

template <class Archive>
void PlayerScoutReport::JsonFields(Archive& io)
{
    io("playerID", playerID);
    io("daysRemaining", daysRemaining);
    UpTo(io, "reportType", reportType, PlayerScoutReportType::PotentialReport);
    UpTo(io, "staffRole", staffRole, StaffType::Max);
}

template <class Archive>
void UserPlayerSearchRequest::JsonFields(Archive& io)
{
    io("_positions", _positions);
    if constexpr (Archive::kReading)
        for (PlayingPosition& position : _positions)
            ReplaceUnknown(position, PlayingPosition::Count, PlayingPosition::Count);
    UpTo(io, "_country", _country, Country::Count);
    io("tier", tier);
    io("_transferNotLoan", _transferNotLoan);
    UpTo(io, "_contractStatus", _contractStatus, Contract::WontRenew);
    UpTo(io, "_age", _age, Age::Academy);
    UpTo(io, "_mentalityAttributes", _mentalityAttributes, Character::HardWorker);
    if (Archive::kReading && _mentalityAttributes == Character::Any)
        UpTo(io, "_mentalityAtributes", _mentalityAttributes, Character::HardWorker); // as older games spell it
    io("_maxPrice", _maxPrice);
    io("_maxWage", _maxWage);
    UpTo(io, "playStyle", playStyle, PlayStyle::max);
    io("expedited", expedited);
    UpTo(io, "_searchDuration", _searchDuration, kMostOfAnything);
    io("playersFound", playersFound);
}

bool TransferMarket::Save()
{
    TransferSaveData save = {{},
                             s_activeOffers,
                             openPlayerBids,
                             s_IDIter,
                             s_searchDay,
                             _prevManagerRequests,
                             transferHistory,
                             globalTransferHistory,
                             playerShortlist,
                             scoutReports,
                             headScoutSearch,
                             overseasScoutSearch,
                             youthScoutSearch,
                             {},
                             User().paidToApproachPlayer,
                             User().paidToApproachStaff,
                             strangersOnFrontPage,
                             _currentManagerRequest,
                             _manReqDeadline};
    for (const auto& [position, searches] : s_searchRequests)
        save._searchRequests[std::string(kPositions[static_cast<std::size_t>(position)])] = searches;
    for (const Player* player : preOffers)
        save.preOffers.push_back(player->_pID);
    return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(save));
}

/// The transfer list is not in the file: every player knows whether he is on it.
void TransferMarket::Load(const std::optional<std::string>& file)
{
    TransferSaveData save;
    if (file)
        engine::FromJson(*file, save);
    s_searchRequests.Clear();
    for (auto& [position, searches] : save._searchRequests)
        s_searchRequests[PositionCalled(position)] = std::move(searches);
    s_activeOffers = std::move(save._activeOffers);
    openPlayerBids = std::move(save._openPlayerBids);
    s_IDIter = save.IDIter;
    s_searchDay = save.searchDay;
    _prevManagerRequests = std::move(save.searchRequests);
    transferHistory = std::move(save.transferHistory);
    globalTransferHistory = std::move(save.globalTransferHistory);
    playerShortlist = std::move(save.playerShortlist);
    scoutReports = std::move(save.scoutReports);
    headScoutSearch = std::move(save.headScoutSearchNew);
    overseasScoutSearch = std::move(save.overseasScoutSearchNew);
    youthScoutSearch = std::move(save.youthScoutSearchNew);
    User().paidToApproachPlayer = save.paidToApproach;
    User().paidToApproachStaff = save.paidToApproachStaff == kSameID ? save.paidToApproach : save.paidToApproachStaff;
    strangersOnFrontPage = save.strangersOnFrontPage;
    _currentManagerRequest = save.managerRequest;
    _manReqDeadline = save.managerRequestDeadline;

    RelinkSearches();
    RelinkOffers();
    RelinkHistory(transferHistory);
    RelinkHistory(globalTransferHistory);
    ClearPreOffers();
    for (const int playerID : save.preOffers)
        if (Player* player = DataManager::Instance()->FindPlayer(playerID))
            RegisterInterest(player);
    s_transferList = PlayersWho([](const Player& player) { return player.IsTransferListed(); });
}
