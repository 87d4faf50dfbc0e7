#include "transfers/profile/player_contracts.h"

#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "transfers/deals/transfer_listing.h"
#include "transfers/profile/player_approach.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/player/renewal_mood.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace PlayerContracts
{
namespace
{
bool IsOurOwn(const Player& player) { return PlaysForUser(player) && !player.IsOnLoan(); }
bool IsSquadShort() { return MyClub()->_squadController->GetPlayerCount() < SquadController::GetMinSquadSize(); }

/// A coach whom the board trusts too little has no say in who leaves.
bool HasNoSay()
{
    return User().userRole == UserRole::Coach && !User().userMessageData.WillClubLetPlayerManagerHandleTransaction();
}

const char* AnswerOfHisAgent(AgainstRenewal reason)
{
    using enum AgainstRenewal;
    switch (reason)
    {
    case HasDecidedToLeave:
        return "ThanksForInterestClientLeaveEndOfDeal";
    case NoManager:
        return "RenewalAwaitsManager";
    case Unhappy:
        return "RenewalUnhappy";
    case TooGoodForTheClub:
        return "RenewalOutgrown";
    case Nothing:
        break;
    }
    return nullptr;
}

/// A player who hasn't played enough by then leaves. Most make up their minds a month before their deadline.
engine::Date LastDayToAskAgain(const Player& player)
{
    constexpr int kMakesUpHisMind = 31, kNoLongerWaits = 120;
    int daysBeforeEnd = player.GetDaysToContractDeadline();
    if (daysBeforeEnd > 0 && player.GetRemainingContractDays() >= daysBeforeEnd + kMakesUpHisMind)
        daysBeforeEnd += kMakesUpHisMind;
    return std::max(player.GetContractExpiry().AddDays(-std::max(daysBeforeEnd, kNoLongerWaits)),
                    DateManager::gameDate.AddDays(1));
}

void AskForMoreFootball(Player& player)
{
    const char* const answer =
        DoesLastSeasonCount() ? "RenewalPlayedLittleLastSeason" : "ThanksforInterestwillreviewgametime";
    TickerTapeList::ShowWarning(
        Utils::GetAgent(&player),
        Utils::StringFormat(engine::Terms::Get(answer), Utils::ToDateString(LastDayToAskAgain(player), "d MMMM")));
}

/// True, once his agent has said why, when one of the user's players won't talk about a new contract.
bool DeclinesToRenew(Player& player)
{
    const int months = player.GetRemainingContractMonths();
    const bool hasPaid = PlayerApproach::HasPaidToApproach(player);
    const bool isLeaving =
        player.GetWontRenewContract() || player.GetRemainingContractDays() < player.GetDaysToContractDeadline();
    const bool wantsMoreFootball = WantsMoreFootball(player);

    if (const char* answer = AnswerOfHisAgent(WhatKeepsFromRenewing(player)))
        AgentSays(player, answer);
    else if (isLeaving && !hasPaid)
        AgentSays(player, "ThanksForInterestClientLeaveEndOfDeal", true);
    else if (months >= 19)
        AgentSays(player, "ThanksForInterestFewYearsLeft");
    else if (wantsMoreFootball && months >= 13)
        AgentSays(player, "ThanksforInterestbutnotplayedenough");
    else if (wantsMoreFootball && months > 3)
        AskForMoreFootball(player);
    else if (wantsMoreFootball && !hasPaid)
        AgentSays(player, "ThanksForInterestClientLeaveEndOfDeal", true);
    else
        return false;
    return true;
}

const char* ObstacleToListing(Player& player)
{
    constexpr int kDaysToSettleIn = 91;
    if (!TransferMarket::IsOpen())
        return "SquadWhyWindowClosed";
    if (player.GetTimeInJob() < kDaysToSettleIn)
        return "SquadWhyJustSigned";
    if (player.IsTransferLocked())
        return "SquadWhyNotForSale";
    const bool wasBlocked = MailManager::DoesMailForPlayerExist(MailType::TransferListBlocked, &player) ||
                            MailManager::DoesMailForPlayerExist(MailType::TransferBlockedChairman, &player);
    return IsSquadShort() && wasBlocked ? "SquadWhyTooSmall" : nullptr;
}

void PutOnList(Player& player)
{
    if (HasNoSay() && player._squadStatus != SquadStatus::Surplus)
        return TellUser(MyClub(), TickerTapePanelType::TransferlistingRefDir);
    TransferListing::List(player, player.GetGenericPlayerValuation());
}

void TakeOffList(Player& player)
{
    if (HasNoSay())
        return TellUser(MyClub(), TickerTapePanelType::DirectorRefusedKeep);
    player.ResetPlayerTransferState();
    Letter{.kind = MailType::TransferListRemoval, .player = &player, .expiry = 14}.Send();
}
}

bool WantsMoreFootball(const Player& player)
{
    return ShareOfMatches(player) < 0.5f && player._squadStatus != SquadStatus::Prospects && player.GetAge() >= 22;
}

bool NoLongerWaits(const Player& player)
{
    return WantsMoreFootball(player) && player.GetRemainingContractMonths() <= 3;
}

bool MayStopWaiting(const Player& player)
{
    constexpr int kSoonAtOurLevel = 3;
    return PlaysForUser(player) && player.GetContractStatus() == ContractStatus::Expiring &&
           player.GetDaysToContractDeadline() == 0 &&
           player.GetRoundedOverallRating() >= MyClub()->GetClubRating() - kSoonAtOurLevel;
}

Deed Renewal(Player& player)
{
    if (MyClub() && player.IsAcademyPlayer())
        return {"OfferFirstContract"};
    const bool isWithinReach =
        player.IsOnLoanFromUser() && player._canRecallFromLoan && player._lastClubID > Player::kSecondYearScholar;
    if (!IsOurOwn(player) && !isWithinReach)
        return {};
    return {"RenewPlayersContract", player.IsRetiring() ? "ApproachRetiring" : nullptr};
}

void OnClickRenewContract(Player& player)
{
    if (!MyClub())
        return;
    if (player.IsAcademyPlayer()) // neither the board's budget nor the summer break stands in a scholar's way
        return User().userMessageData.IsSpendingLocked() ? BoardSays("BankBlockSpend")
                                                         : Show::PlayerContractTalks(&player);
    if (DateManager::IsOutOfSeason())
        return BoardSays("NoTransactions");
    if (PlayerApproach::IsSpendingRefused() || (BelongsToUser(player) && DeclinesToRenew(player)))
        return;
    if (User().userRole == UserRole::Coach)
        AskUser(MyClub(), TickerTapePanelType::ExtendPlayerDealAsCoach, "Back", "", player._pID);
    else
        Show::PlayerContractTalks(&player);
}

Deed Release(Player& player) { return IsOurOwn(player) ? Deed{"ReleaseThePlayer"} : Deed{}; }

void OnClickTerminateContract(Player& player)
{
    if (!IsOurOwn(player))
        return;
    if (DateManager::IsOutOfSeason())
        BoardSays("NoTransactions");
    else if (HasNoSay() && (player._squadStatus == SquadStatus::FirstString || player.IsStarPlayer()))
        TellUser(MyClub(), TickerTapePanelType::DirectorTerminateConfirmRefuse, player._pID);
    else
        AskUser(Utils::GetAgent(&player), TickerTapePanelType::TerminateClientContractPlayer, "Reject", "Accept",
                player._pID, MyClub()->_squadController->GetDefaultSeverance(&player));
}

Deed Listing(Player& player)
{
    if (!IsOurOwn(player))
        return {};
    return {player.IsTransferListed() ? "RemoveFromTransferList" : "Transfer List", ObstacleToListing(player)};
}

/// A head coach names no price.
void OnClickTransferListPlayer(Player& player)
{
    if (player.IsTransferListed() || User().userRole == UserRole::Coach)
        ToggleListing(player);
    else if (Listing(player).IsPossible())
        Show::TransferListPlayer(&player);
}

void ToggleListing(Player& player)
{
    if (Listing(player).IsPossible())
        player.IsTransferListed() ? TakeOffList(player) : PutOnList(player);
}
}
