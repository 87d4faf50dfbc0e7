#include "messages/club/injury_reports.h"

#include "messages/club/club_talk.h"
#include "transfers/loan_agreement_manager.h"
#include "world/player/loan_term.h"

using namespace club_talk;

namespace
{
int DaysOut(const Player& player) { return player.IsInjured() ? player.GetEstimatedDaysLeftUntilRecovery() : 0; }

bool IsNoUseOnLoan(const Player& player) { return player.IsOnLoan() && IsHurtTooLongForLoan(player); }

/// Unless we have promised to buy him.
void SendBack(const Club& club, Player& player)
{
    const Club* owner = player.LoanOwner();
    const LoanAgreement* deal = LoanAgreementManager::GetClubsOptionToBuyPlayer(club._clubID, player._pID);
    if (owner && owner->_squadController->IsLoanedOutFromThisClub(&player) &&
        (!deal || deal->loanType != LoanType::ObligationToBuy))
        owner->_squadController->RetrieveLoan(&player, LoanRecallReason::playerInjured);
}

/// For a first-team player who is out for long, where the club's own medical centre isn't up to it.
void SuggestClinic(const Club& club, const Player& player)
{
    if (player._squadStatus == SquadStatus::FirstString &&
        DaysOut(player) >= Player::injuryLengthNeededForSpecialistRehab &&
        club._medicalLevel < Club::medicalLevelForFreeSpecialistRehab)
        TickerTapeList::NewMessage(ManagerOr(club.GetStaffMember(StaffType::Physiotherapist)),
                                   ManagerRequestPlayerRehab, "BtnNo", "BtnYes", 3, player._pID,
                                   StoreManager::GetPlayerRehabPrice(&player));
}
}

/// A director or chairman isn't troubled with the knocks of those who started.
void ReportInjuries(const Club& club, bool inFriendly)
{
    const auto isThere = [](const Player* player) { return player != nullptr; };
    const Players eleven = Those(club._squadController->GetLastStartingEleven(), isThere);
    const Players substitutes = Those(club._squadController->GetLastStartingSubs(), isThere);
    const auto endsLoan = [&](const Player& player) { return !inFriendly && IsNoUseOnLoan(player); };
    const auto report = [&](const Player& player) {
        TellInDays(1, club.GetStaffMember(StaffType::Physiotherapist), PlayerInjured1, player._pID);
    };
    for (Player* player : eleven)
    {
        if (DaysOut(*player) > (UserRunsFootball() ? 1 : 14))
            report(*player);
        endsLoan(*player) ? SendBack(club, *player) : SuggestClinic(club, *player);
    }
    if (HasHiredManager() && club._squadController->GetNumInjuredPlayers() > 4 &&
        PrintIfFresh(Headline::ManagerBemoansInjuries) && InPost(StaffType::Physiotherapist))
        Offer(InPost(StaffType::Manager), ManagerMoanInjuries, "ButtonOkay", "ViewProfile");
    for (Player* player : substitutes)
        if (endsLoan(*player))
            SendBack(club, *player);
        else if (DaysOut(*player) > 1)
        {
            report(*player);
            SuggestClinic(club, *player);
        }
}
