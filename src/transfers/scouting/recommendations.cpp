#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
using Response = Player::ClubApproachResponse;

const Staff* Adviser(StaffType role) { return MyClub() ? MyClub()->GetStaffMember(role) : nullptr; }

/// The class of player that somebody on the staff has an eye for.
struct Band
{
    int floor, ceiling;
};

/// A little above what he, the manager and the team are themselves. At the very top there is no ceiling to speak of.
Band BandOf(const Staff& adviser, Club& club)
{
    const int team = club.GetClubRating();
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const int mean = (team + adviser.GetRating() + (manager ? manager->GetRating() : team)) / 3;
    int ceiling = std::clamp(mean + 6, team - 3, team + 5);
    if (ceiling > 80)
        ceiling += 15;
    return {std::min(ceiling - 7, 80), ceiling};
}

template <class Test>
Player* AnyPlayerWho(Test test)
{
    const std::vector<Player*> players = PlayersWho(test);
    return players.empty() ? nullptr : engine::Random::AnyOf(players);
}

void ShortlistWithReport(Player* player, StaffType adviser)
{
    TransferMarket::KeepOnShortlist(player, adviser);
    TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::ScoutReport, adviser, 0);
}
}

/// A good overseas scout comes up with somebody every ten days, a weak one more seldom.
void TransferMarket::RecommendOverseasPlayer()
{
    const Staff* scout = Adviser(StaffType::OverseasScout);
    if (!scout)
        return;
    Club& club = *MyClub();
    const int interval = std::max(club.GetClubRating() - scout->GetRating() + 25, 10);
    if (DateManager::dayIndex < 1 || DateManager::dayIndex % interval != 0)
        return;
    const Band band = BandOf(*scout, club);
    const int budget = club._financeController->GetProjectedSurplusDeficitWithThreshold(1.1f, 1.1f);
    Player* pick = AnyPlayerWho([&](Player& player) {
        const int rating = player.GetRoundedOverallRating();
        return rating > band.floor && rating < band.ceiling && player.IsPoachable() && IsOverseasPlayer(&player) &&
               player._listedValue < budget && IsElsewhereAndCanBeSpared(player, club) && MaySign(club, player) &&
               player.GetApproachResponseForRole(&club) == Response::Interested;
    });
    if (!pick)
        return;
    Letter{.kind = MailType::ScoutPlayerRecommend, .sender = scout->_name, .player = pick}.Send();
    ShortlistWithReport(pick, StaffType::OverseasScout);
}

/// Between the windows he can only want somebody without a club, and he knows of players abroad only through an
/// overseas scout.
void TransferMarket::FindU23PlayerToRecommend(bool inTransferWindow)
{
    constexpr int kOldest = 23;
    const Staff* manager = Adviser(StaffType::U23Manager);
    if (!manager)
        return;
    Club& club = *MyClub();
    const std::vector<PlayingPosition> needed = club._squadController->GetU23Requirements(StaffType::U23Manager);
    const int budget = club._financeController->GetRemainingTransferBudget(true);
    const Band band = BandOf(*manager, club);
    const bool looksAbroad = Adviser(StaffType::OverseasScout) != nullptr;
    Player* pick = AnyPlayerWho([&](Player& player) {
        const bool isToBeHad =
            player.GetClub() ? inTransferWindow && player.GetClub() != &club && !player.IsOnLoan() : player._clubID > 0;
        return isToBeHad && std::ranges::count(needed, player._position) > 0 &&
               (looksAbroad || WhereHeIs(player) == club._countryID) && player.GetAge() <= kOldest &&
               player.GetPotential() > band.floor && player.GetPotential() <= band.ceiling &&
               !WasU23ManagerRequest(player._pID) && player.GetApproachResponseForRole(&club) == Response::Interested &&
               MaySign(club, player) && player.GetGenericPlayerValuation() < budget;
    });
    if (!pick)
        return;
    if (!IsFootballRole(User().userRole))
        Letter{.kind = WhereHeIs(*pick) == club._countryID ? MailType::U23ManagerSigningReq
                                                           : MailType::U23ManagerSigningReqSS,
               .sender = manager->_name,
               .player = pick,
               .urgency = Urgency::None}
            .Send();
    ShortlistWithReport(pick, StaffType::U23Manager);
    _prevManagerRequests.push_back({pick->_pID, TransferPrio::U23Squad});
}

/// A teenager in the last year of his contract, who may become as good a player as the scout is a scout.
void TransferMarket::FindYouthPlayerToRecommend()
{
    constexpr int kOldest = 17;
    const Staff* scout = Adviser(StaffType::HeadScout);
    if (!scout)
        return;
    Club& club = *MyClub();
    const int budget = club._financeController->GetRemainingTransferBudget(true);
    Player* pick = AnyPlayerWho([&](Player& player) {
        return player.GetClub() && player.GetClub() != &club && !player.IsOnLoan() &&
               player.GetRemainingContractDays() < 365 && player.GetAge() <= kOldest &&
               player.GetPotential() >= scout->GetRating() - 1 && player.GetPotential() <= scout->GetRating() + 10 &&
               player.GetApproachResponseForRole(&club) != Response::NotInterested && MaySign(club, player) &&
               player.GetGenericPlayerValuation() < budget;
    });
    if (pick)
        Letter{.kind = MailType::ScoutYouthPlayerRecommend2,
               .sender = scout->_name,
               .player = pick,
               .urgency = Urgency::MustBeAnswered}
            .Send();
}
