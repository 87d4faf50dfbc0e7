/*
 * Decides whether one kind of building at a club can be upgraded, what that costs, and who may
 * order it. GetState looks at running jobs and at the levels of related buildings, while BlockOn
 * looks at the calendar and the bank. Order passes through both before it takes cash or coins, and
 * Expedite pays to speed up a job already running.
 */
#include "finance/ground/building_site.h"

#include "engine/core/log.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "goals/store_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

/// There should be one at most.
static ConstructionJob* LatestJob(const Club& club, ConstructionType type)
{
    // Each match replaces the one before, so the last in the list is returned. The exchange yields
    // the previous match, so the error is logged from the second one on.
    ConstructionJob* latest = nullptr;
    for (ConstructionJob* job : ConstructionController::GetActiveJobsForClub(club._clubID))
        if (job->_jobType == type && std::exchange(latest, job))
            engine::Log::Error("{}", engine::Terms::Get("MultipleBuildingJobsOfSameTypeActive"));
    return latest;
}

int BuildingSite::Level() const { return club.GetFacilityLevel(type); }

int BuildingSite::HighestLevel() const
{
    return type == ConstructionType::stadium      ? Club::GetMaxStadiumTier()
           : type == ConstructionType::seating    ? Club::GetMaxSeatingTier()
           : type == ConstructionType::facilities ? Club::GetMaxClubFacilitiesLevel()
                                                  : Club::GetMaxFacilityTier();
}

/// Training ground and academy take turns, the training ground first. Seats and club facilities end where the stadium
/// does.
BuildingSite::State BuildingSite::GetState() const
{
    using enum ConstructionType;
    if (Job())
        return State::BeingBuilt;
    // While the stadium can still grow, full seating waits for it instead of counting as complete.
    if (type == seating && club.CanUpgradeStadium())
        return Level() < HighestLevel() ? State::Open : State::NeedsStadium;
    // Seating that gets this far has a stadium that cannot be upgraded, so it is complete at
    // whatever level.
    if (type == seating || Level() >= HighestLevel())
        return State::Complete;
    if (type == facilities && Level() >= Club::GetMaxClubFacilitiesLevelFromStadiumLevel(club.GetStadiumTier()))
        return State::NeedsStadium;
    // With both at 3 the training ground is open and the academy waits; at 4 and 3 it is the other
    // way round.
    if (type == trainingGround && club._trainingLevel > club._youthLevel)
        return State::NeedsAcademy;
    return type == academy && club._youthLevel >= club._trainingLevel ? State::NeedsTrainingGround : State::Open;
}

ConstructionJob* BuildingSite::Job() const
{
    // A stadium job stands in for a seating job, so seats cannot be ordered while the stadium is
    // being built.
    ConstructionJob* stadium = type == ConstructionType::seating ? LatestJob(club, ConstructionType::stadium) : nullptr;
    return stadium ? stadium : LatestJob(club, type);
}

// Depends on the order of ConstructionType: kinds after facilities are open even to a user who
// does not run the business.
bool BuildingSite::CanUserHandleUpgrade() const { return UserRunsBusiness() || type > ConstructionType::facilities; }

int BuildingSite::FundsOnShow() const { return FundsAvailableAt(club); }

FacilityUpgrade BuildingSite::Plan(int toLevel) const
{
    int cost = type == ConstructionType::stadium ? Club::GetNewStadiumCost(toLevel) : club.GetUpgradeCost(type);
    // Seating takes its cost from the level aimed at; the number of extra seats is not used here.
    if (int extraSeats = 0; type == ConstructionType::seating)
        club.GetSeatingUpgradeDetails(toLevel, extraSeats, cost);
    return {type, Level(), toLevel, cost};
}

int BuildingSite::DaysToBuild(int toLevel) const
{
    return ConstructionController::GetDefaultJobDuration(type, toLevel, false, club.GetStadiumTier(),
                                                         toLevel - Level());
}

/// Club facilities are paid in coins, so the bank has no say in them; a stadium can be paid off in instalments.
BuildingSite::Block BuildingSite::BlockOn(int cost) const
{
    const UserMessageData& bank = User().userMessageData;
    if (DateManager::IsOutOfSeason())
        return Block::OutOfSeason;
    if (type == ConstructionType::facilities)
        return Block::None;
    if (bank.IsSpendingLocked())
        return Block::BankLock;
    // A stadium skips only this check of the amount; the season and the bank lock have already
    // applied to it.
    return type == ConstructionType::stadium || bank.WillBankSanctionSpendingOnFacilities(cost) ? Block::None
                                                                                                : Block::NoFunds;
}

/// Only a stadium and its seats may skip levels.
Sale BuildingSite::Order(int toLevel, Payment payment) const
{
    // Also depends on the enum's order. Other kinds at level 2 can go only to 3.
    const int furthest = type <= ConstructionType::seating ? HighestLevel() : Level() + 1;
    if (GetState() != State::Open || !CanUserHandleUpgrade() || toLevel <= Level() || toLevel > furthest)
        return Sale::NotOnOffer;
    const FacilityUpgrade plan = Plan(toLevel);
    // The bank is asked about the discounted cost, not the full one.
    if (BlockOn(plan.discountedCost) != Block::None)
        return Sale::NotOnOffer;
    // A failed cash payment reports NotOnOffer; CannotPay is kept for coins that fall short.
    if (payment == Payment::Cash)
        return plan.HasCashPrice() && plan.PayWithCash() ? Sale::Done : Sale::NotOnOffer;
    if (!plan.CanFinanceUpgrade())
        return Sale::NotOnOffer;
    return plan.PayWithCoins() ? Sale::Done : Sale::CannotPay;
}

Sale BuildingSite::Expedite() const
{
    ConstructionJob* job = Job();
    // Each job can be expedited once. The cost passed is 0 because the price is charged through
    // the store. For seating, this may be the stadium's job.
    if (!job || job->_expedited || BlockOn(0) != Block::None)
        return Sale::NotOnOffer;
    const bool isPaid = StoreManager::PurchaseExpeditedConstruction(*job, FacilityUpgrade::GetExpediteCost(*job));
    return isPaid ? Sale::Done : Sale::CannotPay;
}
