#include "engine/core/numbers.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
/// The user may let their cover go. Staff who decide for him don't.
std::vector<Player*> KeptByStaff()
{
    const bool isLeftToStaff = MyClub() && User().leaveLoaningOutPlayersToStaff;
    return isLeftToStaff ? SquadAdvice(*MyClub())._wantedPlayers : std::vector<Player*>();
}

/// Of the search's class, and their clubs would let them go; the best first.
std::vector<Player*> FindLoanees(const PlayerSearchRequest& search, PlayerSupply& supply, bool compatriotsOnly)
{
    const Club& club = *search._requestee;
    const std::vector<Player*> kept = KeptByStaff();
    std::vector<Player*> loanees;
    for (const Candidate& candidate : supply.Loanable())
    {
        if (candidate.grade <= search._minRating)
            break;
        Player& player = *candidate.player;
        if (candidate.grade < search._targetRating && (!compatriotsOnly || player._countryID == club._countryID) &&
            player._clubID != club._clubID && player._lastClubID != club._clubID &&
            player.GetClub()->_squadController->CanLoanOutPlayer(&player) == LoanRequestResult::CanLoan &&
            (player.GetClub() != MyClub() || !IsKeptFromLoans(player)) && std::ranges::count(kept, &player) == 0 &&
            MaySign(club, player))
            loanees.push_back(&player);
    }
    return loanees;
}

/// What the club would pay of his wage, reckoned in twentieths of it; none when that is less than a fifth, or less
/// than a player of his class ever gets.
std::optional<int> ShareOfWage(Player& player, Club& club)
{
    const int step = player.Wage() / 20;
    if (step <= 0)
        return std::nullopt;
    float share = Utils::RoundToIncrement(player.GetWageEstimateForClub(&club, false) * 1.3f, step);
    if (share < player.GetMinimumWage() || share < 4.0f * step)
        return std::nullopt;
    share = std::min(share, 40.0f * step);
    const float round = share > 100'000 ? 5'000 : share > 10'000 ? 500 : share > 1'000 ? 100 : 50;
    return std::min(engine::Truncate(Utils::RoundToIncrement(share, round)), player.Wage());
}

/// Only top divisions are watched from abroad. True when the user's staff have agreed the loan at once.
bool AskUserForLoan(Player& player, Club& borrower)
{
    constexpr int kMostOffers = 3;
    constexpr auto kAnyLength = TransferMarket::LoanLengthRestriction::NoRestriction;
    const Club& myClub = *MyClub();
    if (borrower._countryID != myClub._countryID && myClub.GetTier(true) != 1)
        return false;
    const LoanType type = TransferMarket::GetDefaultLoanType(&player, &borrower);
    if (User().leaveLoaningOutPlayersToStaff)
        return LetStaffAgreeLoan(player, borrower, GetLoanFeeBaseOffer(player, borrower, type).firstOffer, type,
                                 kAnyLength, 0);

    const int offers = User().GetNumLoanOffersForPlayer(&player);
    if (offers < kMostOffers && borrower.GetStaffMember(StaffType::Manager))
    {
        TransferMarket::SendLoanOfferForMyPlayer(&player, &borrower, kAnyLength, type);
        if (offers == 0) // the letter about the first leads to them all
            TellUserOfLoanOffers();
    }
    return false;
}
}

void TryToBorrow(const PlayerSearch& search, PlayerSupply& supply)
{
    Club& club = *search->_requestee;
    if (!club._squadController->CanLoan())
        return;
    const bool atHome = LooksAtHomeFirst(search->_targetRating);
    std::vector<Player*> loanees = FindLoanees(*search, supply, atHome);
    if (atHome && loanees.empty() && TransferMarket::DaysIntoWindow() >= kLateInWindow)
        loanees = FindLoanees(*search, supply, false);

    for (Player* player : loanees)
    {
        const auto share =
            TransferMarket::HasOfferBeenMadeForPlayer(player) ? std::nullopt : ShareOfWage(*player, club);
        if (!share)
            continue;
        supply.Remove(*player);
        if (player->GetClub() != MyClub())
            club._squadController->Loan(player, *share, true, LoanType::standard, kToEndOfSeason, nullptr);
        else if (!AskUserForLoan(*player, club))
            return;
        TransferMarket::RemoveSearchRequest(search);
        return;
    }
}
