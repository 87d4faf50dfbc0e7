/*
 * Runs a staff contract from signing through renewal to retirement. Each contract is held twice,
 * as dates for calculation and as a start text and end year for saving, and the setters update
 * both. The status is worked out afresh on each call from the club, the flags and the days left
 * until the end date.
 */
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

/// From the saved text and year. Contracts end on 30 June.
void Staff::InitialiseContract()
{
    constexpr int kYearOfNoContract = 2001;
    _contractStartDate = Date::Parse(_contractStart).value_or(Date());
    // A saved year of 0 stands for no contract and becomes a date in 2001, so the days remaining
    // come out as 0.
    _contractEndDate = Date(_contractEnd ? _contractEnd : kYearOfNoContract, 6, 30);
}

// Only the year of the end date is saved, so an end other than 30 June becomes 30 June of that
// year once InitialiseContract has run. Signing also takes back an earlier refusal to renew.
void Staff::SetContract(Date startDate, Date endDate)
{
    _contractStartDate = startDate;
    _contractStart = startDate.ToText();
    _contractEndDate = endDate;
    _contractEnd = static_cast<std::uint16_t>(endDate.Year());
    _wontRenew = false;
}

/// `withAlternateSigningOnFee` is what he gets for signing; below 1 the usual fee.
void Staff::ExtendContract(int years, int withAlternateSigningOnFee)
{
    // The years are added to the old end, not to today, and the start date stays, so GetTimeInJob
    // keeps counting from the first signing.
    _contractEndDate = _contractEndDate.AddYears(years);
    _contractEnd = static_cast<std::uint16_t>(_contractEndDate.Year());
    _wontRenew = _retiring = false;
    Settle(*this, CareerStep::Renews);
    // Without a club there is nobody to pay the fees, but the contract has been extended all the
    // same.
    if (!_currentClub)
        return;
    FinanceController& accounts = *_currentClub->_financeController;
    accounts.PayAgentFee(Wage(), years, Utils::GetAgent(this));
    if (withAlternateSigningOnFee < 1)
        accounts.PaySigningOnFee(Wage(), years, false);
    else
        accounts.PaySigningOnFee(withAlternateSigningOnFee);
}

void Staff::SetWontRenewContract()
{
    _wontRenew = true;
    if (SocialMediaNews::IsOfInterest(_currentClub))
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsNoRenew, _currentClub, nullptr, nullptr, this);
}

std::string Staff::GetContractExpiryYearString() const
{
    return _currentClub && _contractEndDate.IsSet() ? std::to_string(GetContractExpiryYear()) : "-";
}

std::string Staff::GetContractExpiryMonthYearString() const
{
    return _currentClub ? Utils::ToDateString(_contractEndDate, "MMMM yyyy") : "-";
}

std::string Staff::GetContractStartDateString() const
{
    constexpr Date kLongAgo(2017, 6, 7);
    if (!_currentClub)
        return "-";
    return Utils::ToDateString(_contractStartDate.IsSet() ? _contractStartDate : kLongAgo, "d MMM yyyy");
}

int Staff::GetRemainingContractDays() const
{
    // Never negative: a contract past its end counts as 0 days, like having no club.
    return _clubID == Club::FREE_AGENT ? 0 : std::max(_contractEndDate - DateManager::gameDate, 0);
}

int Staff::GetRemainingContract() const { return GetRemainingContractDays() / 7; }
// Months are blocks of 30 days, so 360 days make 12 and 359 make 11, which GetContractStatus
// already calls Expiring.
int Staff::GetRemainingContractMonths() const { return GetRemainingContractDays() / 30; }

/// How many days before the end a renewal must be agreed: the better and older, the earlier he makes up his mind.
int Staff::GetDaysToContractDeadline() const { return _rating + GetAge() - 20; }

int Staff::GetTimeInJob() const
{
    // In days; -1 marks somebody without a club, since 0 is a valid first day.
    return _clubID == Club::FREE_AGENT ? -1 : DateManager::gameDate - _contractStartDate;
}

// The first match wins, so retiring hides a refusal to renew, and a refusal hides an expiring
// contract.
ContractStatus Staff::GetContractStatus() const
{
    using enum ContractStatus;
    if (!_currentClub)
        return FreeAgent;
    if (_retiring)
        return Retiring;
    // The deadline binds only at the user's club and never the user's own record. Rated 70 at age
    // 50 he needs 70 + 50 - 20 = 100 days, so with 99 left he won't renew.
    const bool isTooLate =
        _currentClub == MyClub() && _staffID != kUser && GetRemainingContractDays() < GetDaysToContractDeadline();
    if (_wontRenew || isTooLate)
        return WontRenew;
    return GetRemainingContractMonths() < 12 ? Expiring : UnderContract;
}

/// From 56 on somebody may retire each time he is asked, from 67 on he does.
bool Staff::RetirementRoll() const { return GetAge() > 55 && engine::Random::Below(0, 100) < 9 * GetAge() - 495; }

void Staff::Retire()
{
    // Settled while the record still points to the club he leaves; StaffRetired comes last, when
    // the record already shows him as retired.
    Settle(*this, CareerStep::Retires);
    _currentClub = nullptr;
    _retiring = false;
    _clubID = kRetired;
    DataManager::Instance()->StaffRetired(this);
}
