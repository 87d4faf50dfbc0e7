#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <numeric>
#include <ranges>

using engine::Truncate;
using enum SquadStatus;

namespace
{
enum class Judged { ByRating, ByPotential };

/// A club keeps a player of this status who is less than `below` points below its own rating, for so many years.
struct Renewal
{
    SquadStatus status;
    Judged judged;
    int below;
    int years;
};
constexpr Renewal kFebruary[] = {
    {FirstString, Judged::ByPotential, 3, 3}, {FirstString, Judged::ByRating, 2, 3},
    {FirstString, Judged::ByRating, 5, 2},    {SecondString, Judged::ByRating, 3, 2},
    {SecondString, Judged::ByRating, 5, 1},   {Reserves, Judged::ByRating, 3, 2},
    {Reserves, Judged::ByRating, 5, 1},       {Prospects, Judged::ByPotential, 3, 2},
    {Surplus, Judged::ByRating, 2, 1},
};
constexpr Renewal kSummer[] = {
    {FirstString, Judged::ByPotential, 2, 3}, {FirstString, Judged::ByRating, 5, 2},
    {SecondString, Judged::ByRating, 3, 2},   {Reserves, Judged::ByRating, 3, 2},
    {Prospects, Judged::ByPotential, 2, 2},   {Surplus, Judged::ByRating, 0, 2},
};

// Wages follow the club to another division.
constexpr float WageAdjustmentOnPromotion = 1.2f;
constexpr float WageAdjustmentOnPromotionToTier1 = 1.5f;
constexpr float WageAdjustmentOnRelegation = 0.8f;
constexpr float WageAdjustmentOnRelegationFromTier1 = 0.5f;
constexpr int kDaysToEarnARise = 60;

constexpr float topPlayerWageIncreases[] = {1.2f, 1.35f, 1.5f};

/// 0 lets him go.
int YearsOffered(const Player& player, int clubRating, std::span<const Renewal> renewals, int oldestTalent)
{
    const SquadStatus status = player._squadStatus;
    const bool isTalent = status == Prospects || (status == FirstString && player.GetAge() <= oldestTalent);
    const Judged judged = isTalent ? Judged::ByPotential : Judged::ByRating;
    const float rating = isTalent ? player.GetPotential() : player._overall;
    const auto offer = std::ranges::find_if(renewals, [&](const Renewal& renewal) {
        return renewal.status == status && renewal.judged == judged && rating > clubRating - renewal.below;
    });
    return offer == renewals.end() ? 0 : offer->years;
}

bool HasAgreedToLeave(const Player& player)
{
    return PreContractManager::DoesPlayerHavePreContractAgreement(player._pID);
}

/// He joins another club, or the one that borrows him must or may buy him. His contract waits for that.
bool IsSpokenFor(const Player& player)
{
    return HasAgreedToLeave(player) ||
           LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(LoanAgreementManager::kAnyClub, player._pID);
}

/// What the club would pay him, when that is enough for him; else 0.
int AcceptableWage(const Player& player, Club* club)
{
    const int wage = player.GetWageEstimateForClub(club, false);
    return wage > player.GetMinimumWage() ? wage : 0;
}

bool EndsThisYear(const Player& player) { return player.GetContractExpiryYear() <= DateManager::gameDate.Year(); }

void Renew(Player& player, int wage, int years)
{
    player.SetWage(static_cast<float>(wage));
    player.ExtendContract(years, -1);
}

float WageFactorAfter(int oldTier, int newTier)
{
    if (newTier > oldTier)
        return oldTier == 1 ? WageAdjustmentOnRelegationFromTier1 : WageAdjustmentOnRelegation;
    return newTier == 1 ? WageAdjustmentOnPromotionToTier1 : WageAdjustmentOnPromotion;
}

/// Computer clubs don't let a wage fall far behind what the player is worth to them.
void AdjustWageToDivision(Player& player, Club& club)
{
    const int newTier = club.GetTier(false);
    const bool isPromoted = newTier < club._lastTier;
    if (newTier == club._lastTier || (isPromoted && player.GetTimeInJob() <= kDaysToEarnARise))
        return;
    int wage = Utils::RoundFigure(player.Wage() * WageFactorAfter(club._lastTier, newTier));
    if (&club != MyClub())
    {
        const int worth = Utils::RoundFigure(player.GetWageEstimateForClub(&club, false));
        if (wage * 1.5f < worth)
            wage = Truncate(worth * 0.7f);
    }
    player.SetWage(static_cast<float>(wage));
}
}

/// A great club keeps everybody; others only those who haven't outgrown them.
bool SquadController::IsClubGoodEnoughToRetainPlayer(const Player* player) const
{
    return _club->GetClubRating() > 84 || player->_overall < _club->GetClubAttractiveness() + 5;
}

/// Every February computer clubs talk to those whose contracts end. A small squad keeps whom it can.
void SquadController::RenegotiateContracts()
{
    UpdateSquadStatuses(false);
    if (_club == MyClub())
        return;
    const int clubRating = _club->GetClubRating();
    int staying = GetPlayerCount();
    for (Player* player : _allPlayers | std::views::reverse)
    {
        if (player->IsOnLoan() || HasAgreedToLeave(*player))
        {
            --staying;
            continue;
        }
        if (player->_retiring || !EndsThisYear(*player))
            continue;
        const int years = staying < GetMinSquadSize() ? 2 : YearsOffered(*player, clubRating, kFebruary, 21);
        const int wage = years && IsClubGoodEnoughToRetainPlayer(player) ? AcceptableWage(*player, _club) : 0;
        if (wage)
            Renew(*player, wage, years);
        else if (player->_squadStatus != None)
            --staying;
    }
    RenegotiateWithLoanedOut(staying);
}

/// Those at other clubs are kept to fill a small squad; of a full one just the first who is promising or good enough.
void SquadController::RenegotiateWithLoanedOut(int staying)
{
    const int clubRating = _club->GetClubRating();
    for (Player* player : _loanedOut | std::views::reverse)
    {
        const int borrower = player->_clubID;
        if (HasAgreedToLeave(*player) || LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(borrower, player->_pID))
        {
            --staying;
            continue;
        }
        if (player->_retiring || !EndsThisYear(*player))
            continue;

        const bool isSquadFull = staying >= GetMinSquadSize();
        const bool isYoung = player->GetAge() <= 20;
        const bool isWanted =
            !isSquadFull || (isYoung ? player->GetPotential() > clubRating - 2 : player->_overall > clubRating);
        const int wage = isWanted ? AcceptableWage(*player, _club) : 0;
        if (wage)
        {
            player->SetWageAtOwnClub(wage);
            player->ExtendContract(isSquadFull && !isYoung ? 1 : 2, -1);
        }
        if (isSquadFull)
            return;
        staying -= wage == 0;
    }
}

/// When a season starts, wages follow the club to its new division, and who has no contract for the season gets one or
/// goes. The user's players have until 30 June.
void SquadController::ResolveContracts()
{
    const std::vector<int> worn = GetUsedShirtNumbers();
    UpdateSquadStatuses(true);
    const bool isUsers = _club == MyClub();
    if (isUsers && DateManager::gameDate.Year() > DateManager::startYear && worn != GetUsedShirtNumbers())
        TickerTapeList::ShowWarning(_club->GetAssistantManager(), engine::Terms::Get("NewShirtNumbers"));
    const int clubRating = _club->GetClubRating();
    const std::vector<Player*> squad = _allPlayers;
    for (Player* player : squad | std::views::reverse)
    {
        if (ShouldCullPlayer(player))
        {
            player->_retiring = true;
            ReleasePlayer(player, false, nullptr, 0);
            continue;
        }
        if (IsSpokenFor(*player))
            continue;
        if (!EndsThisYear(*player))
        {
            if (DateManager::gameDate.Year() > DateManager::startYear)
                AdjustWageToDivision(*player, *_club);
            continue;
        }

        if (isUsers)
            continue;
        const int years = player->_retiring ? 0 : YearsOffered(*player, clubRating, kSummer, 20);
        if (const int wage = years && IsClubGoodEnoughToRetainPlayer(player) ? AcceptableWage(*player, _club) : 0)
            Renew(*player, wage, years);
        if (EndsThisYear(*player) && !player->IsOnLoan())
            ReleasePlayer(player, false, nullptr, 0);
    }
}

/// On 30 June whoever has no contract for the next season goes.
void SquadController::ResolveRemainingContracts()
{
    std::vector<std::string> released;
    const std::vector<Player*> squad = _allPlayers;
    for (Player* player : squad | std::views::reverse)
    {
        const bool isNobody = player->_pID < 0;
        if (!isNobody && (!EndsThisYear(*player) || player->IsOnLoan() || IsSpokenFor(*player)))
            continue;
        if (!isNobody && _club == MyClub())
            released.push_back(player->_playerName);
        player->_retiring |= isNobody;
        ReleasePlayer(player, false, nullptr, 0);
    }
    if (!released.empty())
        Letter{.kind = MailType::ContractExpired, .text = engine::Terms::Row(released)}.Send();
}

/// Up to three players who stand out. At the user's club they must impress the manager.
std::vector<Player*> SquadController::GetTopPlayers() const
{
    constexpr std::size_t kMost = 3;
    const bool isUsers = _club == MyClub();
    const int clubRating = _club->GetClubRating();
    const float attractiveness = _club->GetClubAttractiveness();
    const auto standsOut = [&](const Player& player) {
        const int rating = player.GetRoundedOverallRating();
        if (player.IsOnLoan() || rating <= clubRating + 2)
            return false;
        if (isUsers)
            return rating > _club->GetStaffMember(StaffType::Manager)->GetRating() && player.GetAge() <= 31;
        return player._squadStatus == FirstString && player.GetAge() <= 32 && player._overall < attractiveness + 5;
    };

    std::vector<Player*> top;
    for (Player* player : _allPlayers)
    {
        if (!standsOut(*player))
            continue;
        top.push_back(player);
        std::ranges::stable_sort(top, std::greater(), &Player::GetRoundedOverallRating);
        if (top.size() > kMost)
            top.pop_back();
    }
    return top;
}

/// A year before their contracts end, the best get better ones. At the user's club the manager asks for it.
void SquadController::ExtendTopPlayerDeals()
{
    const Date today = DateManager::gameDate;
    for (Player* player : GetTopPlayers())
    {
        if (player->GetContractExpiryYear() != today.Year() + 1 || player->GetWontRenewContract())
            continue;
        if (_club == MyClub() && !IsFootballRole(User().userRole))
        {
            Letter{.kind = MailType::ManagerKeyPlayerDealRequest,
                   .sender = _club->GetStaffMember(StaffType::Manager)->_name,
                   .player = player,
                   .expiry = 14}
                .Send();
            continue;
        }
        const float rise = topPlayerWageIncreases[engine::Random::Below(0, std::size(topPlayerWageIncreases))];
        const int years = player->GetAge() < 31 ? 2 : 1;
        Renew(*player, Truncate(player->Wage() * rise), years);
        if (_club == MyClub()) // the board has settled it over his head
            Letter{.kind = MailType::ContractRenewalAccepted,
                   .player = player,
                   .values = {years, player->Wage()},
                   .urgency = Urgency::None,
                   .expiry = 5}
                .Send();
        TransferMarket::AddToGlobalTransferHistory(player, today, _club, _club, player->Wage());
    }
}

/// Before Christmas computer clubs pay off those whom they won't need any more: the surplus first, then cover that
/// hardly plays.
void SquadController::ForceReleaseSurplus()
{
    constexpr int kEnoughPlayers = 20, kFewMatches = 9;
    UpdateSquadStatuses(false);
    if (_club == MyClub() || GetPlayerCount() < kEnoughPlayers)
        return;
    const int clubRating = _club->GetClubRating(), target = GetTargetSquadSize();
    const auto release = [&](int leastSquad, auto isDispensable) {
        const std::vector<Player*> squad = _allPlayers;
        for (Player* player : squad)
        {
            if (GetPlayerCount() < leastSquad)
                return;
            const bool endsSoon = player->GetContractExpiryYear() <= DateManager::gameDate.Year() + 1;
            if (!player->IsOnLoan() && endsSoon && isDispensable(*player))
                ReleasePlayer(player, true, nullptr, 0);
        }
    };
    release(kEnoughPlayers,
            [&](const Player& player) { return player._squadStatus == Surplus && player._overall < clubRating - 1; });
    if (GetPlayerCount() > target)
        release(target, [&](const Player& player) {
            return (player._squadStatus == Reserves || player._squadStatus == SecondString) &&
                   player._overall < clubRating - 3 && player._seasonStats._matchesPlayed <= kFewMatches;
        });
}

int SquadController::GetAverageWage() const
{
    const std::int64_t sum = std::transform_reduce(_allPlayers.begin(), _allPlayers.end(), std::int64_t{0}, std::plus(),
                                                   [](const Player* player) { return player->Wage(); });
    return _allPlayers.empty() ? 0 : static_cast<int>(sum / GetPlayerCount());
}
