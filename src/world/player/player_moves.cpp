#include "engine/core/random.h"
#include "messages/settled.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
enum TransferState : std::int8_t { kNone, kListed, kBlocked, kOnLoan, kOnLoanAndBlocked };
}

Club* Player::HomeClub() const { return IsAcademyPlayer() ? MyClub() : _currentClub; }

Club* Player::LoanOwner() const
{
    if (!IsOnLoan())
        return nullptr;
    const bool isScholar = _lastClubID == kFirstYearScholar || _lastClubID == kSecondYearScholar;
    return DataManager::Instance()->FindClub(isScholar ? User()._club : _lastClubID);
}

bool Player::IsOnLoanFromUser() const
{
    const Club* myClub = MyClub();
    return myClub && myClub->_squadController->IsLoanedOutFromThisClub(this);
}

void Player::TransferListPlayer(int askingPrice)
{
    if (_transferState > kNone)
        return;
    _listedValue = askingPrice;
    _transferState = kListed;
    TransferMarket::ListPlayer(this);
}

void Player::Unlist()
{
    _transferState = kNone;
    TransferMarket::UnlistPlayer(this);
}

void Player::BlockTransfers()
{
    if (IsTransferListed())
        Unlist();
    _transferState = IsOnLoan() ? kOnLoanAndBlocked : kBlocked;
}

/// The price of a player whom nobody has priced by hand.
void Player::UpdateValue()
{
    if (!IsTransferListed() && !IsOnLoan())
        _listedValue = GetMinTransferFee(false);
}

void Player::LoanOut()
{
    if (IsTransferListed())
        Unlist();
    _listedValue = _wages;
    _transferState = _transferState == kBlocked ? kOnLoanAndBlocked : kOnLoan;
}

void Player::RemoveFromLoan()
{
    if (IsOnLoan())
        _transferState = _transferState == kOnLoanAndBlocked ? kBlocked : kNone;
}

/// Opens him to offers again; a loan goes on.
void Player::ResetPlayerTransferState()
{
    if (IsTransferListed())
        Unlist();
    _transferState = IsOnLoan() ? kOnLoan : kNone;
}

Date LastDayOfLoan(int expiryMonth)
{
    const Date seasonEnd = DateManager::GetEndOfSeasonDate();
    if (expiryMonth <= 0 || expiryMonth > 12 || expiryMonth == seasonEnd.Month())
        return Date(seasonEnd.Year(), 5, 31);
    const Date today = DateManager::gameDate;
    const int year = today.Year() + (expiryMonth < today.Month());
    return Date(year, expiryMonth, Date::DaysInMonth(year, expiryMonth));
}

int MonthsOfLoan(Date begins, int expiryMonth)
{
    constexpr int kMidMonth = 15;
    return (LastDayOfLoan(expiryMonth).Month() - begins.Month() + 12) % 12 + (begins.Day() <= kMidMonth);
}

bool IsHurtTooLongForLoan(const Player& player)
{
    constexpr int kLongInjury = 42; // days
    return player.IsInjured() && player.GetEstimatedDaysLeftUntilRecovery() > kLongInjury;
}

Date Player::GetLoanExpiryDate() const { return LastDayOfLoan(_loanExpiryMonth); }

/// Takes his bans along to a new club. Released without one, he starts from a middling mood and no wage.
void Player::SetClub(Club* club)
{
    if (IsAcademyPlayer())
        YouthManager::RemoveYouth(this);
    if (club)
    {
        if (_clubID != Club::FREE_AGENT && _clubID != club->_clubID)
            _lastClubID = _clubID;
        if (_currentClub && _currentClub != club)
            _currentClub->MoveSuspensionsToNewClub(_pID, *club);
        _clubID = club->_clubID;
    }
    else
    {
        _lastClubID = _clubID;
        _clubID = Club::FREE_AGENT;
        _morale = engine::Random::Between(40, 60);
        SetWage(0);
        if (_currentClub)
            _currentClub->RemoveAnySuspensionsForPlayer(_pID);
    }
    _currentClub = club;
}

void Player::Retire()
{
    Settle(*this, CareerStep::Retires);
    _currentClub = nullptr;
    _retiring = false;
    _clubID = kRetired;
    DataManager::Instance()->PlayerRetired(this);
}

/// Without a club the old give up, outfield players sooner than goalkeepers.
bool Player::FreeAgentRetirementCheck(bool beAggressive)
{
    const int yearsTooOld = GetAge() - (beAggressive ? 29 : 32);
    const int chance = yearsTooOld * 2 * (_position == PlayingPosition::GK ? 5 : 9);
    if (yearsTooOld <= 0 || engine::Random::Below(0, 100) >= chance)
        return false;
    Retire();
    return true;
}

int Player::GetKitStyle() const
{
    const Club* club = HomeClub();
    return club ? club->_kitStyle + 1 : 1;
}

Color Player::GetKitColor(int index) const
{
    constexpr Color kGrey = {0.5f, 0.5f, 0.5f, 1}, kWhite = {1, 1, 1, 1};
    const Club* club = HomeClub();
    if (!club)
        return index == 1 ? kGrey : kWhite;
    if (index == 1)
        return Utils::HexToColor(club->_color1);
    return Utils::HexToColor(index == 2 ? club->_color2 : club->_color3);
}

bool Player::IsCaptain() const { return _currentClub && _currentClub->_squadController->GetCaptain() == this; }

/// Whether the user knows him well enough to see everything about him.
bool Player::PlayerScouted() const
{
    const Club* myClub = MyClub();
    if ((_currentClub && _currentClub == myClub) || IsOnLoanFromUser())
        return true;
    if (!_currentClub && (IsAcademyPlayer() || !myClub))
        return true;
    return TransferMarket::IsScoutReportAvailable(_pID, PlayerScoutReportType::ScoutReport);
}
