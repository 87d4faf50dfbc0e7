#include "engine/core/log.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Log;

// A loan stands on the records of those who take part: the player names his owner as his last club and keeps the wage
// agreed there as his listed value, while his wage is what the borrower pays.

namespace
{
Date Today() { return DateManager::gameDate; }

/// The league reads for how long a player has gone; odd lengths are not worth a line.
void TellLeague(Player& player, Club& owner, Club& borrower, int monthExpires)
{
    using enum SocialMediaEntryType;
    if (!SocialMediaNews::IsOfInterest(&borrower, &owner))
        return;
    const auto tell = [&](SocialMediaEntryType news) {
        SocialMediaNews::NewMessage(news, &borrower, &owner, &player, nullptr);
    };
    const int month = Today().Month();
    const bool isForSeason =
        monthExpires == kToEndOfSeason || monthExpires == DateManager::GetEndOfSeasonDate().Month();
    if (isForSeason)
        tell(month == July || month == August ? NewsBarLoan : NewsBarEndofSeason);
    else if (monthExpires == December)
        tell(NewsBarEndofDec);
    else if (monthExpires == month % 12 + 1)
        tell(NewsBarLoan1m);
    else if (monthExpires == (month + 2) % 12 + 1)
        tell(NewsBarLoan3m);
}
}

void SquadController::Loan(Player* loanee, int wagePortion, bool canRecall, LoanType loanType, int monthExpires,
                           const LoanAgreement* optionToBuyAgreement)
{
    Club* owner = loanee->HomeClub();
    if (!owner)
    {
        Log::Error("Loaning player with no club");
        return;
    }
    const int wage = Utils::RoundFigure(Player::RoundWage(static_cast<float>(wagePortion), 0));
    loanee->LoanOut();
    owner->_squadController->LoanOutPlayer(loanee, wage);

    loanee->SetClub(_club);
    loanee->SetWage(static_cast<float>(wage));
    loanee->_seasonStats = {};
    loanee->_loanExpiryMonth = static_cast<std::int8_t>(monthExpires);
    loanee->_canRecallFromLoan = canRecall;
    if (loanType != LoanType::standard && optionToBuyAgreement)
        User().loanAgreementManager.AddLoanAgreement(*optionToBuyAgreement);
    AddPlayer(loanee);
    loanee->_shirtNumber = static_cast<std::int8_t>(GetNewShirtNumber(loanee));
    UpdateSquadStatuses(false);

    if (owner == MyClub())
        User().LoanOutPlayer(loanee);
    if (_club == MyClub())
    {
        TransferMarket::AddToTransferHistory(loanee, Today(), owner, _club, TransferHistory::Loan);
        Letter{.kind = MailType::LoanOfferClubAccept,
               .player = loanee,
               .club = owner,
               .urgency = Urgency::None,
               .expiry = 14}
            .Send();
        TransferMarket::RemoveShortlistedPlayer(loanee);
        PositionFilled(loanee->_position);
        _club->CheckBudgets(false);
    }
    TransferMarket::AddToGlobalTransferHistory(loanee, Today(), owner, _club, TransferHistory::Loan);
    TransferMarket::PlayerSigned.Raise(_club, TransferHistory::Loan);
    TellLeague(*loanee, *owner, *_club, monthExpires);
    _club->UpdateClubRating();
    Settle(*loanee, CareerStep::IsLent);
}

/// The owner keeps his contract and pays what the borrower doesn't.
void SquadController::LoanOutPlayer(Player* loanee, int reducedWage)
{
    _club->_financeController->AddLoaneeWage(std::max(loanee->WageAtOwnClub() - reducedWage, 0));
    _loanedOut.push_back(loanee);
    if (std::erase(_allPlayers, loanee) > 0)
        return;
    if (std::ranges::count(YouthManager::youthPlayers, loanee) > 0)
        YouthManager::RemoveYouth(loanee);
    else
        Log::Error("Trying to loan player from club he doesn't play at");
}

void SquadController::ReregisterLoans()
{
    for (Player* player : _allPlayers)
    {
        if (!player->IsOnLoan())
            continue;
        if (Club* owner = player->LoanOwner())
            owner->_squadController->ReregisterLoan(player);
        else
            player->RemoveFromLoan();
    }
}

void SquadController::ReregisterLoan(Player* loanee)
{
    _club->_financeController->AddLoaneeWage(loanee->OwnersShareOfWage());
    _loanedOut.push_back(loanee);
}

void SquadController::AdoptLentScholars()
{
    for (Player* player : _loanedOut)
        player->_lastClubID = _club->_clubID;
}

int SquadController::GetNumLoanedPlayers() const { return static_cast<int>(_loanedOut.size()); }

bool SquadController::IsLoanedOutFromThisClub(const Player* player) const
{
    return std::ranges::find(_loanedOut, player) != _loanedOut.end();
}

/// How many more players the club may borrow.
int SquadController::GetAvailableLoanCount() const
{
    constexpr int kMostLoanees = 5;
    return kMostLoanees - static_cast<int>(std::ranges::count_if(_allPlayers, &Player::IsOnLoan));
}

/// Nobody lends his best players, nor anybody once the squad is small.
LoanRequestResult SquadController::CanLoanOutPlayer(Player* player) const
{
    constexpr int kSmallSquad = 20;
    if (std::ranges::find(_allPlayers, player) == _allPlayers.end() || player->IsOnLoan())
        return LoanRequestResult::BlockOther;
    const SquadStatus status = player->_squadStatus;
    if (status == SquadStatus::FirstString || (status == SquadStatus::Reserves && _club != MyClub()))
        return LoanRequestResult::BlockSquadStatus;
    return GetPlayerCount() < kSmallSquad ? LoanRequestResult::BlockSquadSizeLow : LoanRequestResult::CanLoan;
}
