#include "messages/mail_manager.h"
#include "show/transfers.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/deals/talks.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/profile/player_approach.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/profile/player_reports.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace PlayerContracts
{
namespace
{
/// Passers and long-ball sides don't trust each other with a player whom they still want.
bool DoStylesClash(const Player& player)
{
    using enum PlayStyle;
    const PlayStyle ours = PlayerReports::UsersPlayStyle();
    const auto theirs = static_cast<PlayStyle>(player.GetClub()->_playingStyle);
    return player._squadStatus != SquadStatus::Surplus &&
           (theirs == Possession ? ours == LongBall : theirs != Counter && ours == Possession);
}

void Borrow(Player& player)
{
    if (PlayerApproach::IsNewcomerRefused(player))
        return;
    if (!MyClub()->_squadController->CanLoan())
        BoardSays("UnableToLoan");
    else if (DoStylesClash(player))
        TellUser(player.GetClub(), TickerTapePanelType::LoanApproachDeclined, player._pID);
    else
        Show::LoanTalks(&player);
}

/// True, once the user has been told why, when the club can't spare him. A scholar is in no squad to be missed from.
bool IsLendingRefused(Player& player)
{
    Club& club = *MyClub();
    const LoanRequestResult verdict = club._squadController->CanLoanOutPlayer(&player);
    if (verdict == LoanRequestResult::CanLoan || player.IsAcademyPlayer())
        return false;
    const auto about = [&](const char* term) { return Sentence{term, {SpokenName(player)}}.Text(); };
    if (verdict != LoanRequestResult::BlockSquadStatus)
        TickerTapeList::ShowWarning(&club, about("E_TransferBlockedChairman"));
    else if (Staff* manager = HasHiredManager() ? club.GetStaffMember(StaffType::Manager) : nullptr)
        TickerTapeList::ShowWarning(manager, about("E_LoanEnquiryPlayerBlocked"));
    else
        TickerTapeList::ShowWarning(&club, about("SquadLoanFirstChoice"));
    return true;
}

void ReportSearch(Player& player)
{
    const int offers = User().GetNumLoanOffersForPlayer(&player);
    Sentence outcome =
        player.IsOnLoanFromUser() ? Sentence{"LoanOutSettled", {SpokenName(player), player.GetClub()->_clubName}}
        : offers == 0             ? Sentence{"LoanOutNobody", {SpokenName(player)}}
                      : Sentence{offers == 1 ? "LoanOutOneOffer" : "LoanOutOffers", {SpokenName(player), offers}};
    if (Staff* assistant = MyClub()->GetAssistantManager())
    {
        outcome.term = engine::Terms::Variant(outcome.term, "staff");
        TickerTapeList::ShowWarning(assistant, outcome.Text());
    }
    else
        TickerTapeList::ShowWarning(MyClub(), outcome.Text());
}

/// A scholar's loan runs to the end of the season, and in January every loan does, so nobody asks for how long.
void LookForBorrowers(Player& player)
{
    Staff* assistant = MyClub()->GetAssistantManager();
    if (User().GetNumLoanOffersForPlayer(&player) > 0)
        return BoardSays("E_LoanAcceptedRepeat");
    if (!HasBorrowers(player))
        return ReportSearch(player);
    if (assistant && !player.IsAcademyPlayer() && DateManager::gameDate.Month() != January)
        return TellUser(assistant, TickerTapePanelType::LoantermQ, player._pID);
    FindBorrowers(player, TransferMarket::LoanLengthRestriction::NoRestriction, false);
}
}

/// Somebody rings round, and says at once what has come of it.
void FindBorrowers(Player& player, TransferMarket::LoanLengthRestriction length, bool leaveToStaff)
{
    KeepFromLoans(player, false);
    TransferMarket::FindLoanTargetsForPlayer(&player, length, 1, leaveToStaff);
    ReportSearch(player);
}

const char* ObstacleToLoan(const Player& player)
{
    if (!TransferMarket::IsOpen())
        return "SquadWhyWindowClosed";
    if (player.IsInjured())
        return "SquadInjured";
    if (BelongsToUser(player) || player.IsPlayerLoanableByClub(MyClub(), true))
        return nullptr;
    return player.IsPlayerLoanable() ? "LoanNotInterested" : "LoanNotOnOffer";
}

Deed Loan(Player& player)
{
    if (!MyClub())
        return {};
    if (player.IsOnLoan() && !BelongsToUser(player))
        return {};
    if (player.IsOnLoan())
        return {player.IsOnLoanFromUser() ? "Recall Player" : "returnplayer",
                LoanDesk::MayReturnEarly(player) ? nullptr : "LoanRunsItsCourse"};
    const bool isOldEnough = player.GetClub() || player._clubID == Player::kSecondYearScholar;
    if (!isOldEnough || MailManager::DoesMailForPlayerExist(MailType::AcademyPlayerSearch, &player))
        return {};
    return {BelongsToUser(player) ? "LoanPlayerOut" : "Loan Player", ObstacleToLoan(player)};
}

void OnClickLoanOutPlayer(Player& player)
{
    if (!Loan(player).IsPossible())
        return;
    if (player.IsOnLoanFromUser())
        LoanDesk::Recall(player);
    else if (player.IsOnLoan())
        AskUser(MyClub(), TickerTapePanelType::ReturnPlayerFee, "Dismiss", "AGREE", player._pID,
                GetLoanCancelationCost(player));
    else if (!BelongsToUser(player))
        Borrow(player);
    else
        Lend(player);
}

void Lend(Player& player)
{
    if (!IsLendingRefused(player))
        LookForBorrowers(player);
}

int GetLoanCancelationCost(const Player& player)
{
    const int fortnights = (player.GetLoanExpiryDate() - DateManager::gameDate) / 14;
    return Utils::RoundFigure(static_cast<float>(player.Wage()) * std::max(fortnights, 4));
}
}
