#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "staff/contract_terms.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/player/renewal_mood.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

/// Contracts end on 30 June.
void Player::InitialiseContract()
{
    if (_contractEnd >= 1)
        _contractEndDate = Date(_contractEnd, 6, 30);
}

void Player::SetContract(Date startDate, Date endDate)
{
    _contractStartDate = startDate;
    _contractEndDate = endDate;
    _contractEnd = static_cast<std::int16_t>(endDate.Year());
    _wontRenew = false;
}

/// `withAlternateSigningOnFee` is what he gets for signing; below 1 the usual fee. A club that has only
/// borrowed him pays none of it.
void Player::ExtendContract(int years, int withAlternateSigningOnFee)
{
    SetContract(_contractStartDate, _contractEndDate.AddYears(years));
    Settle(*this, CareerStep::Renews);
    const Club* owner = IsOnLoan() ? LoanOwner() : _currentClub;
    if (!owner)
        return;
    FinanceController& accounts = *owner->_financeController;
    accounts.PayAgentFee(WageAtOwnClub(), years, Utils::GetAgent(this));
    if (withAlternateSigningOnFee < 1)
        accounts.PaySigningOnFee(WageAtOwnClub(), years, false);
    else
        accounts.PaySigningOnFee(withAlternateSigningOnFee);
}

int Player::GetRemainingContractDays() const
{
    return _clubID == Club::FREE_AGENT ? 0 : std::max(_contractEndDate - DateManager::gameDate, 0);
}

int Player::GetRemainingContractWeeks() const { return GetRemainingContractDays() / 7; }
int Player::GetRemainingContractMonths() const { return GetRemainingContractDays() / 30; }

/// How many days before the end a renewal must be agreed: the better and older, the earlier he makes up his mind.
/// Those whom the user's club has outgrown wait until the last day.
int Player::GetDaysToContractDeadline() const
{
    if (!_currentClub)
        return 0;
    const int rating = GetRoundedOverallRating();
    if (_currentClub == MyClub() && !GetWontRenewContract() && rating < _currentClub->GetClubRating())
        return 0;
    return rating + 15 + GetAge();
}

int Player::GetTimeInJob() const
{
    return _clubID == Club::FREE_AGENT ? -1 : DateManager::gameDate - _contractStartDate;
}

int Player::GetContractExpiryYear() const { return _contractEndDate.Year(); }

std::string Player::GetContractExpiryYearString() const
{
    return _currentClub || IsAcademyPlayer() ? std::to_string(GetContractExpiryYear()) : "-";
}

/// In summer he joins another club, whatever he signs at his own.
static bool IsPromised(const Player& player)
{
    return PreContractManager::DoesPlayerHavePreContractAgreement(player._pID) ||
           LoanAgreementManager::WillBeBought(player._pID);
}

bool Player::GetWontRenewContract() const { return _wontRenew || _retiring || IsPromised(*this); }

void Player::SetWontRenewContract()
{
    _wontRenew = true;
    if (SocialMediaNews::IsOfInterest(_currentClub))
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsNoRenew, _currentClub, nullptr, this, nullptr);
}

ContractStatus Player::GetContractStatus() const
{
    using enum ContractStatus;
    if (!_currentClub)
        return IsAcademyPlayer() ? YouthPlayer : FreeAgent;
    if (IsOnLoan())
        return OnLoan;
    if (IsTransferListed())
        return TransferListed;
    if (_retiring)
        return Retiring;
    if (!GetWontRenewContract() && GetRemainingContractDays() >= GetDaysToContractDeadline())
        return GetRemainingContractMonths() < 12 ? Expiring : UnderContract;
    return IsPromised(*this) ? PreContractAgreed : WontRenew;
}

bool DoesLastSeasonCount()
{
    const Date today = DateManager::gameDate;
    return today > Date(today.Year(), June, kSeasonChangeDay) && today.Month() <= August;
}

float ShareOfMatches(const Player& player)
{
    constexpr float kMatchesOfASeason = 40;
    if (DoesLastSeasonCount())
        return player._seasonStatsHistorical._matchesPlayed / kMatchesOfASeason;
    const int available = player._seasonStats._matchesAvailableForSelection;
    return available ? static_cast<float>(player._seasonStats._matchesPlayed) / static_cast<float>(available) : 0;
}

/// The young forgive a bad mood.
AgainstRenewal WhatKeepsFromRenewing(const Player& player)
{
    using enum AgainstRenewal;
    Club& club = *MyClub();
    if (player._wontRenew || IsPromised(player))
        return HasDecidedToLeave;
    if (!club.GetStaffMember(StaffType::Manager))
        return NoManager;
    if (player._morale < 50 && player.GetAge() > 20)
        return Unhappy;
    return club.GetClubRating() + 6 < player.GetRoundedOverallRatingWithPotential() ? TooGoodForTheClub : Nothing;
}

bool Player::IsPlayerAttractedToNewContract() const
{
    const Club* club = IsOnLoanFromUser() ? MyClub() : _currentClub;
    return club && club == MyClub() && WhatKeepsFromRenewing(*this) == AgainstRenewal::Nothing;
}

int Player::GetRandomTerm() const
{
    const ContractTerms::Range terms = ContractTerms::GetClubsPlayerTerms(*this);
    return engine::Random::Between(terms.minimum, terms.maximum);
}
