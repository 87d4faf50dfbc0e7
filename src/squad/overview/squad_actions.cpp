#include "squad/overview/squad_actions.h"

#include "messages/ticker_tape_list.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "transfers/market_mail.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
bool PlaysForUs(const Player& player) { return MyClub() && player.GetClub() == MyClub(); }

bool IsSquadTooSmallToSell()
{
    return MyClub()->_squadController->GetPlayerCount() < SquadController::GetMinSquadSize();
}

bool IsMailWaiting(Player& player, MailType one, MailType other)
{
    return MailManager::DoesMailForPlayerExist(one, &player) || MailManager::DoesMailForPlayerExist(other, &player);
}

/// A coach may need his board's leave, and has to ask for it each time.
bool DoesBoardOverrule()
{
    return User().userRole == UserRole::Coach && !User().userMessageData.WillClubLetPlayerManagerHandleTransaction();
}

std::string About(const Player& player, const char* term)
{
    return Utils::StringFormat(engine::Terms::Get(term), player._playerName);
}

void Unlist(Player& player)
{
    if (DoesBoardOverrule())
        return TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::DirectorRefusedKeep, "", "ButtonOkay");
    player.ResetPlayerTransferState();
    Send({.type = MailType::TransferListRemoval,
          .sender = MailManager::GetFromMyClubAddress(),
          .expiry = 14,
          .player = &player});
}

void List(Player& player)
{
    if (player._squadStatus != SquadStatus::Surplus && DoesBoardOverrule())
        return TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::TransferlistingRefDir, "", "ButtonOkay");

    const int valuation = player.GetGenericPlayerValuation();
    if (IsSquadTooSmallToSell())
    {
        const bool isDirector = User().userRole == UserRole::Director;
        return Send({.type = isDirector ? MailType::TransferListBlocked : MailType::TransferBlockedChairman,
                     .sender = MailManager::GetFromMyClubAddress(),
                     .expiry = 14,
                     .player = &player,
                     .club = MyClub(),
                     .values = {isDirector ? valuation : 0}});
    }
    player.TransferListPlayer(valuation);
    Show::Notification(MailManager::GetFromMyClubAddress(), About(player, "PlayerNameTransferListed"), false);
    if (!IsMailWaiting(player, MailType::TransferOfferReceived1, MailType::OfferWithNoFee))
        TransferMarket::FindImmediateBuyersForPlayer(&player, valuation, false);
}

/// In January only half a season is left, so there is no term to ask about.
void SeekLoan(Player& player)
{
    constexpr int kJanuary = 1;
    if (User().GetNumLoanOffersForPlayer(&player) == 0)
    {
        Staff* assistant = MyClub()->GetAssistantManager();
        if (assistant && DateManager::GetDate().Month() != kJanuary)
            return TickerTapeList::NewMessage(assistant, TickerTapePanelType::LoantermQ, "", "ButtonOkay", 0,
                                              player._pID);
        TransferMarket::FindLoanTargetsForPlayer(&player, TransferMarket::LoanLengthRestriction::NoRestriction, 1,
                                                 false);
    }
    Show::Notification(player._playerName, engine::Terms::Get("SquadLoanSought"), false);
}
}

const char* SquadActions::WhyNoListing(Player& player)
{
    constexpr int kDaysToSettle = 91;
    if (player.IsOnLoan())
        return "SquadWhyOnLoan";
    if (!PlaysForUs(player))
        return "SquadWhyNotOurs";
    if (!TransferMarket::IsOpen())
        return "SquadWhyWindowClosed";
    if (player.IsTransferLocked())
        return "SquadWhyNotForSale";
    if (player.GetTimeInJob() < kDaysToSettle)
        return "SquadWhyJustSigned";
    if (IsSquadTooSmallToSell() &&
        IsMailWaiting(player, MailType::TransferListBlocked, MailType::TransferBlockedChairman))
        return "SquadWhyTooSmall";
    return nullptr;
}

const char* SquadActions::WhyNoLoan(const Player& player)
{
    if (player.IsOnLoan())
        return player.IsOnLoanFromUser() && player._canRecallFromLoan ? nullptr : "SquadWhyOnLoan";
    if (!PlaysForUs(player))
        return "SquadWhyNotOurs";
    if (!TransferMarket::IsOpen())
        return "SquadWhyWindowClosed";
    return player.IsInjured() ? "SquadInjured" : nullptr;
}

void SquadActions::OnTransferList(Player& player)
{
    if (!WhyNoListing(player))
        player.IsTransferListed() ? Unlist(player) : List(player);
}

void SquadActions::OnLoan(Player& player)
{
    if (WhyNoLoan(player))
        return;
    Club* club = MyClub();
    if (player.IsOnLoan())
    {
        club->_squadController->RetrieveLoan(&player, LoanRecallReason::userRecalled);
        return Show::Notification(player._playerName, About(player, "SquadLoanRecalled"), false);
    }

    const LoanRequestResult answer = club->_squadController->CanLoanOutPlayer(&player);
    if (answer == LoanRequestResult::CanLoan)
        return SeekLoan(player);
    if (answer != LoanRequestResult::BlockSquadStatus)
        return TickerTapeList::ShowWarning(club, About(player, "E_TransferBlockedChairman"));

    const bool isDirecting = User().userRole == UserRole::Director || User().userRole == UserRole::Chairman;
    if (Staff* manager = isDirecting ? club->GetStaffMember(StaffType::Manager) : nullptr)
        return TickerTapeList::ShowWarning(manager, About(player, "E_LoanEnquiryPlayerBlocked"));
    TickerTapeList::ShowWarning(club, About(player, "SquadLoanFirstChoice"));
}
