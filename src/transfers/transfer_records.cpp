/*
 * Fills the market's records when they are created: a club's search, an offer that may be tied to
 * one, a row of history and a shortlist entry. Ids are set beside the pointers they belong to, so
 * that both name the same club, player or search.
 */
#include "transfers/transfer_records.h"

#include "transfers/transfer_market.h"
#include "world/records/club.h"
#include "world/records/player.h"

PlayerSearchRequest::PlayerSearchRequest(Club* club, PlayingPosition position, PlayingPosition backupPosition,
                                         TransferPrio priority, int minRating, int targetRating, int maxPrice)
    : _position(position), _backupPosition(backupPosition), _requestPriority(priority), _minRating(minRating),
      _targetRating(targetRating), _maxPrice(maxPrice), _requestID(TransferMarket::GetNextRequestID()),
      _requesteeID(club->_clubID), _requestee(club), _active(true)
{
}

// Delegates, so the request draws just one id from the market and starts active; the remaining
// fields can then only be set in the body. The club must not be null, as its id is read.
PlayerSearchRequest::PlayerSearchRequest(Club* club, PlayingPosition position, PlayingPosition backupPosition,
                                         bool transferNotLoan, int minRating, int targetRating, int maxWage,
                                         int maxPrice, int contractStatus, Country country)
    : PlayerSearchRequest(club, position, backupPosition, TransferPrio::FirstString, minRating, targetRating, maxPrice)
{
    _transferNotLoan = transferNotLoan;
    _maxWage = maxWage;
    _contractStatus = contractStatus;
    _country = country;
}

PlayerTransferOffer::PlayerTransferOffer(Club& club, int wage, const PlayerSearch& search)
    : _linkedRequestID(search ? search->_requestID : -1), _linkedRequest(search), _clubID(club._clubID), _club(&club),
      _wageAmount(wage)
{
}

void TransferHistory::AddTransfer(Player* transferPlayer, Date transferDate, Club* transferFrom, Club* transferTo,
                                  int transferFee)
{
    playerID = transferPlayer->_pID;
    player = transferPlayer;
    timeStamp = transferDate;
    // A former scholar who comes from no club keeps his _lastClubID in fromClubID, while others
    // get kNoClub. So from can be null although fromClubID isn't kNoClub.
    const bool wasScholar = transferPlayer->_lastClubID <= Player::kSecondYearScholar;
    fromClubID = transferFrom ? transferFrom->_clubID : wasScholar ? transferPlayer->_lastClubID : kNoClub;
    from = transferFrom;
    toClubID = transferTo ? transferTo->_clubID : kNoClub;
    to = transferTo;
    // Stored as given, including the negative values of PreTransferHistoryType.
    fee = transferFee;
    playerAvatar = transferPlayer->_avatarID;
    _playerName = transferPlayer->_playerName;
    playerRole = Player::GetRoleString(transferPlayer->_position);
}

void ShortlistInfo::AddShortlist(StaffType staffType, Date shortlistDate)
{
    listedBy = staffType;
    timeStamp = shortlistDate;
}
