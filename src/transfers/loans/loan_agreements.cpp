#include "competitions/leagues/league.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Only a club that is sound and has stayed up thinks of buying.
bool CanThinkOfBuying(const Club& club)
{
    constexpr int kOkayHealth = 3;
    const League* league = club._currentLeague;
    return league && club._financeController->_financialHealth <= kOkayHealth &&
           club._leagueRank <= league->GetTeamCount() - league->GetRelegationCount(false);
}

/// He was a regular, is better than the team, or is a bargain.
bool IsWorthKeeping(const Player& player, Club& borrower, int price)
{
    const int played = player._seasonStats._matchesPlayed;
    const int available = player._seasonStats._matchesAvailableForSelection;
    const bool wasRegular = 5 * played > 3 * available;
    return wasRegular || player._overall > borrower.GetClubRating() + 2 ||
           0.8f * player.GetBaseValueToClub(&borrower) > price;
}

std::string ManagerOrAgent(const Club& club, Player* player)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    return manager ? manager->_name : Utils::GetAgentName(player, false);
}

bool IsBinding(const LoanAgreement& agreement)
{
    return agreement.agreementAccepted || agreement.loanType == LoanType::ObligationToBuy;
}

bool IsUsersLoanOut(const LoanAgreement& agreement) { return MyClub() && MyClub()->_clubID == agreement.fromClubID; }

void AnnouncePurchase(const LoanAgreement& agreement, Player* player, Club& borrower)
{
    const bool isObligation = agreement.loanType == LoanType::ObligationToBuy;
    const int price = agreement.signingFee;
    if (isObligation && &borrower == MyClub())
    {
        const int agentsFee = agreement.fee == -1 ? FinanceController::GetAgentFee(agreement.wage, agreement.term,
                                                                                   Utils::GetAgent(player))
                                                  : agreement.fee;
        Letter{.kind = MailType::ObligationToBuy,
               .sender = ManagerOrAgent(borrower, player),
               .player = player,
               .values = {price, agreement.wage, agreement.term, agentsFee}}
            .Send();
    }
    else if (IsUsersLoanOut(agreement))
        Letter{.kind = isObligation ? MailType::OTBhitAIclub : MailType::OptionTakenAIClub,
               .sender = isObligation ? ManagerOrAgent(borrower, player) : borrower._clubName,
               .player = player,
               .club = &borrower,
               .values = {price}}
            .Send();
}

void CompletePurchase(const LoanAgreement& agreement, Player* player, Club& borrower)
{
    AnnouncePurchase(agreement, player, borrower);
    borrower._squadController->Hire(player, agreement.wage, agreement.signingFee, agreement.term, agreement.fee);
}

/// The user decides on his own options himself; of another club's he only hears that it has lapsed.
void SettleOpenOption(const LoanAgreement& agreement, Player* player, Club& borrower)
{
    if (&borrower == MyClub())
        Letter{.kind = MailType::LoanToBuy,
               .sender = ManagerOrAgent(borrower, player),
               .player = player,
               .club = player->GetClub(),
               .values = {agreement.signingFee},
               .urgency = Urgency::MustBeAnswered}
            .Send();
    else if (IsUsersLoanOut(agreement))
    {
        Letter{.kind = MailType::OptionNotTakenAIClub,
               .sender = borrower._clubName,
               .player = player,
               .club = &borrower,
               .values = {agreement.signingFee}}
            .Send();
        User().loanAgreementManager.RemoveLoanAgreement(agreement);
    }
}

/// The agreement has kept him from his club's round of contracts. Only the user's club holds on to a modest player who
/// would stay.
void ReleaseIfOutOfContract(Player& player)
{
    Club* club = player.GetClub();
    if (!club || player.IsOnLoan() || player._contractEndDate > DateManager::gameDate)
        return;
    const bool stays =
        club == MyClub() && !player.GetWontRenewContract() && player.GetRoundedOverallRating() < club->GetClubRating();
    if (!stays)
        club->_squadController->ReleasePlayer(&player, false, nullptr, 0);
}
}

LoanAgreement::LoanAgreement(const Player& player, const Club* fromClub, const Club& toClub, int fee, int wage,
                             int term, int signingFee, LoanType loanType)
    : playerID(player._pID), fromClubID(fromClub ? fromClub->_clubID : std::int16_t{-1}), toClubID(toClub._clubID),
      fee(fee), wage(wage), term(static_cast<std::int8_t>(term)), signingFee(signingFee), loanType(loanType)
{
}

LoanAgreement* LoanAgreementManager::GetClubsOptionToBuyPlayer(int clubID, int playerID)
{
    RUDUser* user = DataManager::Instance()->CurrentUser;
    if (!user)
        return nullptr;
    auto& book = user->loanAgreementManager.loanAgreements;
    const auto found = std::ranges::find_if(book, [&](const LoanAgreement& agreement) {
        return agreement.playerID == playerID && (clubID == kAnyClub || agreement.toClubID == clubID);
    });
    return found == book.end() ? nullptr : &*found;
}

bool LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(int clubID, int playerID)
{
    return GetClubsOptionToBuyPlayer(clubID, playerID) != nullptr;
}

bool LoanAgreementManager::WillBeBought(int playerID)
{
    const LoanAgreement* agreement = GetClubsOptionToBuyPlayer(kAnyClub, playerID);
    return agreement && IsBinding(*agreement);
}

void LoanAgreementManager::RemoveLoanAgreement(const LoanAgreement& agreement)
{
    if (const auto place = std::ranges::find(loanAgreements, agreement); place != loanAgreements.end())
        loanAgreements.erase(place);
}

void LoanAgreementManager::ClearLoanAgreementsForPlayer(const Player& player)
{
    std::erase_if(loanAgreements, [&](const LoanAgreement& agreement) { return agreement.playerID == player._pID; });
}

void LoanAgreementManager::LetOptionLapse(Player& player)
{
    if (!MyClub() || !DoesClubHaveOptionToBuyPlayer(MyClub()->_clubID, player._pID))
        return;
    User().loanAgreementManager.ClearLoanAgreementsForPlayer(player);
    ReleaseIfOutOfContract(player);
}

/// An agreement lasts only while the player is on loan at the club that holds it.
void LoanAgreementManager::ClearUnusedLoanAgreements()
{
    std::vector<Player*> unsold;
    std::erase_if(User().loanAgreementManager.loanAgreements, [&](const LoanAgreement& agreement) {
        Player* player = DataManager::Instance()->FindPlayer(agreement.playerID);
        const bool isUnused = !player || !player->IsOnLoan() || player->_clubID != agreement.toClubID;
        if (player && isUnused)
            unsold.push_back(player);
        return isUnused;
    });
    for (Player* player : unsold)
        ReleaseIfOutOfContract(*player);
}

void LoanAgreementManager::CheckOptionsToBuyUsingSeasonStats()
{
    for (LoanAgreement& agreement : User().loanAgreementManager.loanAgreements)
    {
        const Player* player = DataManager::Instance()->FindPlayer(agreement.playerID);
        Club* borrower = DataManager::Instance()->FindClub(agreement.toClubID);
        if (agreement.loanType == LoanType::optionToBuy && player && borrower && borrower != MyClub() &&
            CanThinkOfBuying(*borrower) && IsWorthKeeping(*player, *borrower, agreement.signingFee))
            agreement.AcceptedAgreement();
    }
}

/// The newest agreement first. A purchase takes all agreements of its player out of the book.
void LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements()
{
    const auto& book = User().loanAgreementManager.loanAgreements;
    for (std::size_t place = book.size(); place-- > 0;)
    {
        if (place >= book.size())
            continue;
        const LoanAgreement agreement = book[place];
        Player* player = DataManager::Instance()->FindPlayer(agreement.playerID);
        Club* borrower = DataManager::Instance()->FindClub(agreement.toClubID);
        if (!player || !borrower || player->IsRetired())
            continue;
        if (IsBinding(agreement))
            CompletePurchase(agreement, player, *borrower);
        else if (agreement.loanType == LoanType::optionToBuy)
            SettleOpenOption(agreement, player, *borrower);
        if (borrower != MyClub()) // the user may still take up his option
            ReleaseIfOutOfContract(*player);
    }
}

std::vector<TransferHistory> LoanAgreementManager::GetLoanAgreementsListAsTransferHistory() const
{
    const DataManager& world = *DataManager::Instance();
    std::vector<TransferHistory> rows;
    for (const LoanAgreement& agreement : loanAgreements)
    {
        Player* player = world.FindPlayer(agreement.playerID);
        if (!player || agreement.loanType == LoanType::standard)
            continue;
        const bool isObligation = agreement.loanType == LoanType::ObligationToBuy;
        rows.emplace_back().AddTransfer(player, TransferMarket::GetSummerWindowStartDate(),
                                        world.FindClub(agreement.fromClubID), world.FindClub(agreement.toClubID),
                                        isObligation ? TransferHistory::ObligationToBuy : TransferHistory::OptionToBuy);
    }
    return rows;
}
