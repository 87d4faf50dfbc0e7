#include "engine/core/random.h"
#include "finance/accounts/season_closing.h"
#include "finance/board/board_expectations.h"
#include "finance/board/season_review.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>
#include <optional>

using engine::Random;

namespace
{
struct Upgrade
{
    ConstructionType type{};
    int level = 0, cost = 0;
};

/// What the board of the user's club has decided to build: at most one of these.
struct BuildingPlans
{
    int spentAtOnce = 0; // of the user's transfer budget
    bool newStadium = false;
    std::optional<Upgrade> requested{}, proposed{};
};

bool IsTrusted(float atLeast)
{
    const UserMoraleData& mood = User().userMoraleData;
    return std::min(mood.boardConfidenceInYou, mood.boardConfidenceInFinances) >= atLeast;
}

/// A healthy club that did better than expected and turns fans away gets a new stadium. A director must first have
/// filled the old one with seats and saved half the price; for a manager whom it trusts the board finds most of it.
/// Nobody can do better than a champion, whatever was expected.
bool WillBoardDevelopNewStadiumAfterReview(const Club& club)
{
    const UserRole role = User().userRole;
    const bool isBuilding = ConstructionController::JobExists(club._clubID, ConstructionType::seating) ||
                            ConstructionController::JobExists(club._clubID, ConstructionType::stadium);
    if (role == UserRole::Chairman || isBuilding || club.IsLeavingTheLeagues() || !club.CanUpgradeStadium())
        return false;

    const bool isDirector = role == UserRole::Director;
    const UserMoraleData& mood = User().userMoraleData;
    const bool isReady = isDirector ? club.GetSeatingTier() == Club::GetMaxSeatingTier()
                                    : std::min(mood.boardConfidenceInYou, mood.boardConfidenceInFinances) > 70 &&
                                          club.GetStadiumTier() < Club::GetMaxStadiumTier() - club.GetTier(true);
    const int savings = club.GetUpgradeCost(ConstructionType::stadium) / (isDirector ? 2 : 10);
    return isReady && club.GetTicketDemand() > club.GetCapacity(false) * (isDirector ? 1.3f : 1.4f) &&
           club._financeController->_balance >= savings && club._financeController->_financialHealth <= 2 &&
           (club._leagueRank < club._expectedRank || club._leagueRank == 1);
}

/// The board builds what the user asked for if he kept to his budgets and the club could pay for it four times over.
bool WillBoardApproveUpgradeRequestFromManagerAfterReview(const Club& club, bool newStadium, int& nextLevel, int& cost)
{
    const ConstructionType request = User().userMessageData.pendingConstructionRequest;
    cost = 0;
    nextLevel = -1;
    if (request == ConstructionType::max || request == ConstructionType::stadium || !club.CanUpgradeFacility(request))
        return false;
    cost = club.GetUpgradeCost(request);
    nextLevel = club.GetFacilityLevel(request) + 1;

    const FinanceController& accounts = *club._financeController;
    return !newStadium && accounts.GetProjectedSurplusDeficit() >= 0 && accounts.GetRemainingWageBudget(true) >= 0 &&
           accounts._financialHealth <= 2 && IsTrusted(50) && accounts._balance >= Money::Times(cost, 4);
}

/// After a good season a board that is happy with the books may improve something unasked; the more restless, the
/// sooner.
std::optional<Upgrade> ProposeUpgrade(const Club& club)
{
    const RUDUser& user = User();
    const FinanceController& accounts = *club._financeController;
    if (user.userMessageData.pendingConstructionRequest != ConstructionType::max || user.playingAnyClubMode ||
        accounts._financialHealth > 3 || user.userMoraleData.boardConfidenceInYou <= 50 ||
        user.userMoraleData.boardConfidenceInFinances <= 80 || club._leagueRank > club.GetExpectedFinishLowerBound() ||
        accounts.GetProjectedSurplusDeficit() <= 0)
        return {};

    std::vector<Upgrade> ideas;
    for (const auto type : {ConstructionType::facilities, ConstructionType::trainingGround, ConstructionType::academy,
                            ConstructionType::fitness, ConstructionType::medical, ConstructionType::scouting})
    {
        const int level = club.GetFacilityLevel(type), cost = club.GetUpgradeCost(type);
        if (level != -1 && club.CanUpgradeFacility(type) && !ConstructionController::JobExists(club._clubID, type) &&
            level < 7 - club.GetTier(true) && cost < accounts._balance)
            ideas.push_back({type, level + 1, cost});
    }
    if (ideas.empty() || Random::Real(1, 100) <= 60.0f / (club._boardStyle + 1))
        return {};
    return Random::AnyOf(ideas);
}

/// Part of what the user left of his transfer budget goes into the club before the board thinks of building.
BuildingPlans HoldBoardMeeting(const Club& club)
{
    FinanceController& accounts = *club._financeController;
    if (accounts.GetTransferProfitLoss() >= 10'000'000)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Generate10MillTransferProfit);
    if (accounts.GetTransferProfitLoss() >= 50'000'000)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Generate50MillTransferProfit);

    BuildingPlans plans = {.spentAtOnce = GetBoardsPartOfBudget(accounts)};
    accounts.SpendDevFunds(plans.spentAtOnce);
    plans.newStadium = WillBoardDevelopNewStadiumAfterReview(club);
    Upgrade request{User().userMessageData.pendingConstructionRequest};
    if (WillBoardApproveUpgradeRequestFromManagerAfterReview(club, plans.newStadium, request.level, request.cost))
        plans.requested = request;
    else if (!plans.newStadium)
        plans.proposed = ProposeUpgrade(club);
    return plans;
}

void Begin(Club& club, const Upgrade& upgrade)
{
    ConstructionController::BeginNewConstructionJob(&club, upgrade.type, upgrade.level, upgrade.cost, false, 1);
}

/// The user hears of a new stadium before his review, which doesn't count it yet. The club pays for it until it is a
/// threshold in debt, and the owners pay the rest. Smaller buildings cost it nothing.
void ReviewAndBuild(Club& club, const BuildingPlans& plans)
{
    FinanceController& accounts = *club._financeController;
    const Upgrade stadium{ConstructionType::stadium, club.GetStadiumTier() + 1,
                          club.GetUpgradeCost(ConstructionType::stadium)};
    if (plans.newStadium)
        TellUser(&club, TickerTapePanelType::BoardAnnouncesStadiumBuild, GetDaysUntilReview(), stadium.cost);
    EndOfSeasonReview(club, plans.spentAtOnce);
    if (plans.newStadium)
    {
        accounts.UpdateBalance(-std::clamp(Money::Sum(accounts._balance, accounts.GetThreshold()), 0, stadium.cost));
        Begin(club, stadium);
    }
    if (plans.requested)
    {
        Letter{.kind = MailType::UpgradeRequestApproved,
               .values = {static_cast<int>(plans.requested->type)},
               .urgency = Urgency::None,
               .expiry = 5}
            .Send();
        Begin(club, *plans.requested);
    }
    User().userMessageData.pendingConstructionRequest = ConstructionType::max;
    if (plans.proposed)
    {
        Begin(club, *plans.proposed);
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::UpgradeAnnounced, static_cast<int>(plans.proposed->type), {},
                                       -1, -1, 1);
    }
}

void DisbandUnaffordableUnder23s(Club& club)
{
    Staff* manager = club.GetStaffMember(StaffType::U23Manager);
    if (!manager || club._staffController->CanHireU23Manager())
        return;
    if (&club == MyClub())
        TellUser(&club, TickerTapePanelType::CantAffordU23Squad);
    club._staffController->Fire(manager);
}

/// Success raises the bar for the user and failure never lowers it; only a lack of money does.
void ExpectMoreOfUser(Club& club)
{
    if (club._leagueRank <= club._expectedRank)
    {
        club._staffController->AdjustStaffRatings(0.5f, 0.25f);
        const std::int8_t bolder = GetNextHighestExpectedRank(club);
        club._expectedRank = club._leagueRank < club._expectedRank ? std::min(club._leagueRank, bolder) : bolder;
    }
    else
        club._staffController->AdjustStaffRatings(-0.5f, -0.25f);
    if (club._financeController->_financialHealth >= 4 && !HasHumblestTarget(club))
        club._expectedRank = GetNextLowestExpectedRank(club);
}

/// Other boards meet the last table half way, and in doubt hope for the better place.
void ExpectWhatWasShown(Club& club)
{
    club._expectedRank = static_cast<std::int8_t>((club._expectedRank + club._leagueRank) / 2);
}
}

/// Closes the books. Also notes the division, so that the summer knows who went up or down.
void Club::FinalWeeklyUpdate()
{
    const bool isMine = this == MyClub();
    const BuildingPlans plans = isMine ? HoldBoardMeeting(*this) : BuildingPlans();
    FinanceController& accounts = *_financeController;
    const int before = accounts._balance;
    if (isMine)
        accounts.ProcessEndOfSeasonCostsForOurClub(plans.newStadium);
    else
        accounts.ProcessEndOfSeasonCostsForAIClubs();
    const int change = Money::Less(accounts._balance, before);
    accounts.UpdateWeeklyFinances();
    if (isMine) // the settlement has begun a new statement
        Money::Add(change < 0 ? accounts._lwLoanRepayments : accounts._lwLoansReceived, std::abs(change));
    accounts.ProcessTaxAndDividends(plans.newStadium);
    _staffController->ClearSearchRequests(false);
    if (isMine)
        ReviewAndBuild(*this, plans);

    accounts.AdjustFinancialHealth(isMine);
    DisbandUnaffordableUnder23s(*this);
    if (isMine)
        ExpectMoreOfUser(*this);
    else
        ExpectWhatWasShown(*this);
    _lastTier = _tier;
    ClearAllNonLeagueSuspensions();
    ResetJobDifficulty();
}
