#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/development/play_styles.h"
#include "squad/squad_controller.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
/// What a borrower usually pays of a player's wage.
float UsualShare(const Player& player) { return 0.6f * player.Wage(); }

/// League clubs of about his class that look for a player of his position, may sign him and have room for a loan.
std::vector<Club*> ClubsThatNeed(Player& player)
{
    constexpr int kSameClass = 5;
    std::vector<Club*> clubs;
    for (const PlayerSearch& search : TransferMarket::GetSearchRequestsForPosition(player._position))
    {
        Club* club = search->_requestee;
        if (club != player.HomeClub() && club->_currentLeague && club->_squadController->CanLoan() &&
            std::abs(club->GetClubRating() - player.GetRoundedOverallRating()) <= kSameClass && MaySign(*club, player))
            clubs.push_back(club);
    }
    return clubs;
}

/// The clubs that can pay him; from abroad only for a player of a top division.
std::vector<Club*> FindBorrowers(Player& player, const Club& owner)
{
    std::vector<Club*> clubs = ClubsThatNeed(player);
    std::erase_if(clubs, [&](Club* club) {
        const float wage = player.IsAcademyPlayer() ? player.GetWageEstimateForClub(club, false) : UsualShare(player);
        return wage > club->_financeController->GetRemainingWageBudget(false) ||
               (club->_countryID != owner._countryID && owner.GetTier(false) != 1);
    });
    return clubs;
}

/// Up to three.
std::vector<Club*> DrawBorrowers(Player& player, const Club& owner)
{
    std::vector<Club*> clubs = FindBorrowers(player, owner);
    const int wanted = engine::Random::Below(2, std::min(static_cast<int>(clubs.size()), 4));
    while (std::ssize(clubs) > wanted)
        clubs.erase(clubs.begin() + engine::Random::Below(0, static_cast<int>(clubs.size())));
    return clubs;
}
}

bool HasBorrowers(Player& player)
{
    const Club* owner = player.HomeClub();
    return owner && !FindBorrowers(player, *owner).empty();
}

/// The user gets their offers; or his staff take the best of them at once, as a plain loan.
void TransferMarket::FindLoanTargetsForPlayer(Player* player, LoanLengthRestriction loanLength, int delay,
                                              bool forceLeaveToStaff)
{
    const Club* owner = player && MyClub() ? player->HomeClub() : nullptr;
    const std::vector<Club*> borrowers = owner ? DrawBorrowers(*player, *owner) : std::vector<Club*>();
    if (borrowers.empty())
        return;
    const auto typeFor = [&](Club* club) {
        return loanLength == LoanLengthRestriction::ShortLoan ? LoanType::standard : GetDefaultLoanType(player, club);
    };
    if (forceLeaveToStaff)
    {
        std::vector<int> wages;
        for (Club* club : borrowers)
            wages.push_back(GetLoanFeeBaseOffer(*player, *club, typeFor(club)).firstOffer);
        const auto best = std::ranges::max_element(wages);
        LetStaffAgreeLoan(*player, *borrowers[best - wages.begin()], *best, LoanType::standard, loanLength, delay);
        return;
    }
    for (Club* club : borrowers)
        SendLoanOfferForMyPlayer(player, club, loanLength, typeFor(club));
    TellUserOfLoanOffers();
}

/// Between computer clubs, and abroad only when nobody at home has room. Who has offers is about to be sold.
void TransferMarket::QuickLoanPlayer(Player* player)
{
    const Club* owner = player ? player->GetClub() : nullptr;
    if (!owner || owner == MyClub() || HasOfferBeenMadeForPlayer(player))
        return;
    const float share = UsualShare(*player);
    std::vector<Club*> clubs = ClubsThatNeed(*player);
    std::erase_if(clubs, [&](const Club* club) {
        return club == MyClub() || club->_financeController->GetRemainingWageBudget(true) < share;
    });
    const auto isAbroad = [&](const Club* club) { return club->_countryID != owner->_countryID; };
    if (!std::ranges::all_of(clubs, isAbroad))
        std::erase_if(clubs, isAbroad);
    if (clubs.empty())
        return;
    SquadController& borrower = *engine::Random::AnyOf(clubs)->_squadController;
    borrower.Loan(player, engine::Truncate(share), true, LoanType::standard, kToEndOfSeason, nullptr);
    RemoveSearchRequest(borrower._activeSearch);
}

/// A club of the user's country, no lower than his, offers a prospect who is just above what the user's club attracts
/// and plays as its manager likes.
void TransferMarket::FindLoaneeOffer()
{
    constexpr int kOldest = 21;
    Club* club = MyClub();
    const Staff* manager = club ? club->GetStaffMember(StaffType::Manager) : nullptr;
    if (!manager || !club->_squadController->CanLoan())
        return;
    const int attraction = club->GetManagerAttractivenessRating();
    const int wageRoom = club->_financeController->GetRemainingWageBudget(true);
    const std::vector<Player*> prospects = PlayersWho([&](Player& player) {
        const Club* owner = player.GetClub();
        const int rating = player.GetRoundedOverallRating();
        return owner && owner != club && owner->_countryID == club->_countryID &&
               owner->GetTier(true) <= club->GetTier(true) && player._squadStatus == SquadStatus::Prospects &&
               rating > attraction && rating < attraction + 5 && player.GetAge() <= kOldest &&
               Prefers(player, manager->GetPreferredPlaystyle()) && !player.IsTransferListed() && !player.IsOnLoan() &&
               UsualShare(player) < wageRoom && MaySign(*club, player);
    });
    if (prospects.empty())
        return;
    Player* player = engine::Random::AnyOf(prospects);
    const float share = std::min<float>(2.5f * club->_financeController->GetAveragePlayerWageBill(), player->Wage());
    if (const Staff* sender = player->GetClub()->GetStaffMember(StaffType::Manager))
        Letter{.kind = MailType::LoanOfferClub,
               .sender = sender->_name,
               .player = player,
               .club = player->GetClub(),
               .values = {Utils::RoundFigure(share)},
               .urgency = Urgency::MustBeAnswered}
            .Send();
}
