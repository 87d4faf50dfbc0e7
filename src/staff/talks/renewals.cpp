#include "engine/core/random.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/morale_manager.h"
#include "staff/contract_terms.h"
#include "staff/staff_controller.h"
#include "transfers/deals/signing_forecast.h"
#include "world/my_club.h"
#include "world/player/wage_estimate.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
// What a head coach's director offers: this times the board's usual wage, and this part of all wages for signing.
constexpr float kLeastForKeyPlayer = 1.3f, kMostForKeyPlayer = 1.8f, kForOthers = 1.25f;
constexpr float kLowestSigningOn = 0.05f, kHighestSigningOn = 0.1f;

void ConfirmRenewal(Player* player, Staff* staff, int wage, int term)
{
    Letter{.kind = MailType::ContractRenewalAccepted,
           .player = player,
           .staff = staff,
           .values = {term, wage},
           .urgency = Urgency::None,
           .expiry = 5,
           .delay = 1}
        .Send();
}

/// It is news when somebody far better than his club commits himself to it.
void PrintMajorRenewal(NewsPaperHeadline headline, int id, int rating, Club* club, int term)
{
    if (club && term >= 2 && rating > club->GetClubRating() + 4)
        Newspaper::SetPendingNewspaper(headline, id, {}, term, -1, 1);
}
}

void ContractTerms::AcceptContractOffer(Player& player, int wage, int term, int signingOnFee)
{
    ConfirmRenewal(&player, nullptr, wage, term);
    player.SetWageAtOwnClub(wage);
    player.ExtendContract(term, signingOnFee);
    MoraleManager::UpdatePlayerMoraleAfterGettingNewContract(&player);
    PrintMajorRenewal(NewsPaperHeadline::MajorRenewalPlayer, player._pID, player.GetRoundedOverallRating(),
                      player.GetClub(), term);
}

void ContractTerms::AcceptContractOffer(Staff& staff, int wage, int term, int signingOnFee, StaffType role)
{
    ConfirmRenewal(nullptr, &staff, wage, term);
    staff.SetWage(static_cast<float>(wage));
    staff.ExtendContract(term, signingOnFee);
    MoraleManager::UpdateStaffMoraleAfterGettingNewContract(&staff);
    Club* club = staff.GetClub();
    PrintMajorRenewal(NewsPaperHeadline::MajorRenewalStaff, staff._staffID, staff.GetRating(), club, term);
    if (club && role != staff._position && role != StaffType::Max)
        club->_staffController->ChangeStaffRole(staff, club->_staffController->SeatFor(role));
}

/// His own demand, if he asks for less than he has; else what a player like him earns here.
int ContractTerms::GetBoardRenewalWage(Player& player)
{
    int demand = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), demand, least);
    return Utils::RoundFigure(demand < player.WageAtOwnClub() ? demand : SteadyWageEstimate(player, *MyClub()));
}

/// The director makes one offer, a generous one to a key player. When it falls short but not by far, he asks the coach.
void ContractTerms::ExtendPlayerContractAsDirectorForCoach(Player& player, int term, bool keyPlayer)
{
    using engine::Random;
    if (!MyClub() || (player.IsOnLoan() ? !player.IsOnLoanFromUser() : player.GetClub() != MyClub()))
        return;
    int demand = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), demand, least);
    const float share = keyPlayer ? Random::Real(kLeastForKeyPlayer, kMostForKeyPlayer) : kForOthers;
    const int wage = Utils::RoundFigure(GetBoardRenewalWage(player) * share);
    const int signingOnFee = Utils::RoundFigure(Random::Real(kLowestSigningOn, kHighestSigningOn) * term * wage * 52);
    if (wage >= least)
        return AcceptContractOffer(player, wage, term, signingOnFee);

    Letter mail{.kind = MailType::ContractRenewalRejected, .player = &player, .expiry = 5};
    if (1.6f * wage >= least)
    {
        mail.kind = MailType::ContractNotAgreedHC;
        mail.values = {least, term, signingOnFee};
    }
    mail.Send();
}

SigningCost ContractTerms::DearestRenewalForCoach(Player& player, int term)
{
    const int wage = Utils::RoundFigure(GetBoardRenewalWage(player) * kMostForKeyPlayer);
    return CostOfRenewal(player, wage, term, Utils::RoundFigure(kHighestSigningOn * term * wage * 52));
}
