#include "engine/core/log.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/settled.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
void MailUser(MailType mail, int expiry, Player* player, Club* club, Urgency urgency = Urgency::None)
{
    Letter{.kind = mail, .player = player, .club = club, .urgency = urgency, .expiry = expiry}.Send();
}

void ReportToUser(const Player& player)
{
    TransferMarket::AddScoutReport(player._pID, PlayerScoutReportType::ScoutReport, StaffType::HeadScout, 0);
}

bool IsDue(const Player& player, bool endOfSeason)
{
    const int month = player._loanExpiryMonth;
    return (endOfSeason && (month == kToEndOfSeason || month == June)) || month == DateManager::gameDate.Month();
}

/// The user gives a borrowed player back, and his head scout keeps an eye on him.
void TellUserAsBorrower(Player& player, Club& owner, LoanRecallReason reason)
{
    if (reason == LoanRecallReason::loanExpired)
        MailUser(MailType::LoanExpired, 7, &player, &owner);
    else if (reason == LoanRecallReason::playerNeededToFillSquad)
        MailUser(MailType::LoanPlayerClubRecall, 7, &player, &owner);
    else if (reason == LoanRecallReason::playerInjured)
        MailUser(MailType::InjuredLoanBackToAIClub, 7, &player, nullptr);
    TransferMarket::AddShortlistedPlayer(&player, StaffType::HeadScout);
    ReportToUser(player);
}

/// Somebody of the club's staff explains why a player comes back early.
void AnnounceRecall(const Player& player)
{
    Club& club = *MyClub();
    const auto say = [&](auto* speaker) {
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::RetrieveLoan, "", "ButtonOkay", 0, player._pID,
                                   player._clubID);
    };
    const UserRole role = User().userRole;
    if (role == UserRole::Coach)
        say(&club);
    else if (Staff* speaker =
                 role == UserRole::Manager ? club.GetAssistantManager() : club.GetStaffMember(StaffType::Manager))
        say(speaker);
}
}

void SquadController::ReturnLoanee(Player* loanee)
{
    if (std::erase(_allPlayers, loanee) == 0)
        engine::Log::Error("Trying to retrieve loaned player from club who doesn't have him");
    _club->UpdateClubRating();
}

/// He is the owner's player again, with his old wage.
void SquadController::TakeBack(Player* loanee)
{
    _club->_financeController->RemoveLoaneeWage(loanee->OwnersShareOfWage());
    if (loanee->_currentClub)
        loanee->_currentClub->_squadController->ReturnLoanee(loanee);
    else
        engine::Log::Error("loanee is not at a club");
    const int wage = loanee->WageAtOwnClub();
    loanee->SetClub(_club);
    loanee->SetWage(static_cast<float>(wage));
    loanee->RemoveFromLoan();
}

/// Ends a loan early. A scholar goes back to the academy.
void SquadController::RetrieveLoan(Player* loanedPlayer, LoanRecallReason reason)
{
    Club* borrower = loanedPlayer->_currentClub;
    if (borrower && borrower == MyClub())
        TellUserAsBorrower(*loanedPlayer, *_club, reason);
    else if (_club == MyClub())
    {
        if (reason == LoanRecallReason::playerInjured)
            MailUser(MailType::InjuredLoanBackToOurClub, 7, loanedPlayer, borrower);
        User().RecallLoanedPlayer(loanedPlayer);
    }

    const int cameFrom = loanedPlayer->_lastClubID;
    TakeBack(loanedPlayer);
    Settle(*loanedPlayer, CareerStep::ReturnsEarly);
    std::erase(_loanedOut, loanedPlayer);
    if (cameFrom == Player::kFirstYearScholar || cameFrom == Player::kSecondYearScholar)
    {
        loanedPlayer->SetAsUserYouth(cameFrom == Player::kFirstYearScholar ? 1 : 2);
        return;
    }
    AddPlayer(loanedPlayer);
    _club->UpdateClubRating();
    loanedPlayer->_shirtNumber = static_cast<std::int8_t>(GetNewShirtNumber(loanedPlayer));
    UpdateSquadStatuses(false);
}

/// Every month's end the loans that were agreed until then end; those for the season end with it. By then a scholar is
/// ready for the first team.
void SquadController::RetrieveLoans(bool endOfSeason)
{
    std::vector<Player*> returned;
    std::ranges::copy_if(_loanedOut, std::back_inserter(returned),
                         [&](const Player* player) { return IsDue(*player, endOfSeason); });
    for (Player* player : returned)
    {
        Club* borrower = player->_currentClub;
        if (borrower && borrower == MyClub())
            TellUserOfExpiredLoan(player, endOfSeason);
        TakeBack(player);
        std::erase(_loanedOut, player);
        AddPlayer(player);
        player->_shirtNumber = static_cast<std::int8_t>(GetNewShirtNumber(player));
        if (_club == MyClub())
        {
            if (DateManager::gameDate.Month() == December)
                AskForLongerLoan(player, borrower);
            User().RecallLoanedPlayer(player);
        }
    }
    if (returned.empty())
        return;
    _club->UpdateClubRating();
    UpdateSquadStatuses(false);
}

/// With an option to buy the player, the user is asked whether he wants him for good.
void SquadController::TellUserOfExpiredLoan(Player* player, bool endOfSeason)
{
    if (!LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(MyClub()->_clubID, player->_pID))
    {
        MailUser(MailType::LoanExpired, 3, player, _club);
        TransferMarket::AddShortlistedPlayer(player, StaffType::HeadScout);
    }
    else if (endOfSeason)
        SendLoanToBuyMail(player, _club);
    ReportToUser(*player);
}

void SquadController::AskForLongerLoan(Player* player, Club* borrower)
{
    if (WouldClubBeInterestedInExtendingLoanDeal(player, borrower))
    {
        MailUser(MailType::LoanFinishedNewOffer, 3, player, borrower, Urgency::MustBeRead);
        TransferMarket::SendLoanOfferForMyPlayer(player, borrower, TransferMarket::LoanLengthRestriction::NoRestriction,
                                                 LoanType::standard);
    }
    else
        MailUser(MailType::LoanFinishedNoOffer, 3, player, borrower);
}

/// The player's agent writes when the next window opens; in winter nobody signs a loanee for good.
void SquadController::SendLoanToBuyMail(Player* forPlayer, Club* parentClub)
{
    const Date today = DateManager::gameDate;
    const bool isSummerNext = today.Month() < August;
    const int delay = TransferMarket::IsOpen() ? 0 : TransferMarket::GetNextWindowStartDate() - today;
    const LoanAgreement* agreement =
        LoanAgreementManager::GetClubsOptionToBuyPlayer(MyClub()->_clubID, forPlayer->_pID);
    if ((isSummerNext || !parentClub) && (!agreement || agreement->loanType == LoanType::standard))
        Letter{.kind = MailType::LoanToBuyOutOfContract,
               .sender = Utils::GetAgentName(forPlayer, false),
               .player = forPlayer,
               .urgency = Urgency::None,
               .delay = delay}
            .Send();
}

/// Who played most of the time, and well, is asked for again.
bool SquadController::WouldClubBeInterestedInExtendingLoanDeal(Player* player, Club* atClub)
{
    constexpr float kGoodRating = 6.7f;
    if (!player || !atClub || player->GetRoundedOverallRating() < atClub->GetClubRating() - 5)
        return false;
    const auto& loans = User().loanedPlayerData;
    const auto loan = std::ranges::find(loans, player->_pID, &LoanedPlayerData::playerID);
    if (loan == loans.end())
        return false;

    int minutes = 0, played = 0;
    float ratings = 0;
    for (const LoanedPlayerMatchStats& match : loan->matchStats)
    {
        minutes += match.minutesPlayed;
        if (match.minutesPlayed <= 0)
            continue;
        ++played;
        ratings += match.rating;
    }
    const bool playedMost = minutes > 0.6f * 90 * static_cast<float>(loan->matchStats.size());
    return played > 0 && playedMost && ratings / static_cast<float>(played) >= kGoodRating;
}

/// Whom the borrower must buy stays there all the same.
void SquadController::CheckLoanedPlayersForLongInjuries()
{
    const std::vector<Player*> loanedOut = _loanedOut;
    for (Player* player : loanedOut)
        if (IsHurtTooLongForLoan(*player) && !LoanAgreementManager::WillBeBought(player->_pID))
            RetrieveLoan(player, LoanRecallReason::playerInjured);
}

/// Short of players for a match, a club calls back the best of those it lent out who can play in it.
void SquadController::CheckSquadSizeAndRecallLoanPlayersIfLess18(CompetitionID compID)
{
    for (int missing = LoanDesk::kFewestForMatch - GetAvailablePlayerCount(compID); missing > 0; --missing)
    {
        std::vector<Player*> recallable;
        std::ranges::copy_if(_loanedOut, std::back_inserter(recallable),
                             [compID](const Player* player) { return LoanDesk::CanHelpOut(*player, compID); });
        const auto best = std::ranges::max_element(recallable, {}, &Player::GetRoundedOverallRating);
        if (best == recallable.end())
            return;
        if (_club == MyClub())
            AnnounceRecall(**best);
        RetrieveLoan(*best, LoanRecallReason::playerNeededToFillSquad);
    }
}
