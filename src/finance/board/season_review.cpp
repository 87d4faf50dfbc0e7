#include "finance/board/season_review.h"
#include "career/rate_app_manager.h"
#include "competitions/competition_manager.h"
#include "engine/core/random.h"
#include "finance/board/board_expectations.h"
#include "finance/board/contract_verdict.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "goals/targets_controller.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using Dialogue = TickerTapePanelType;

constexpr Dialogue kDismissals[] = {Dialogue::EndSeasonContractDismiss, Dialogue::EndSeasonExpireDismiss,
                                    Dialogue::EndSeasonExpireDismissRep};

/// The board goes through the user's season, point by point, on the day on which it ends.
class SeasonReview
{
public:
    explicit SeasonReview(Club& club, int spentByBoard = 0) : _club(club), _spentByBoard(spentByBoard) {}

    bool HasHitTarget() const { return HasReachedTarget(_club) || _club.CheckForPromotion(); }
    bool HasKeptToBudgets() const { return Money::Sum(_accounts.GetFinalSurplusDeficit(), _spentByBoard) >= 0; }
    bool HasOverspent() const;
    bool HasHealthWorsened() const { return _accounts.GetCurrentFinancialHealth() > _accounts._financialHealth; }
    /// Nobody judges a chairman, or somebody who came after January.
    bool IsDue() const
    {
        const int daysSinceJanuary = DateManager::gameDate - Date(DateManager::gameDate.Year(), 2, 1);
        return _user.userRole != UserRole::Chairman &&
               (_user.GetTimeInCurrentJob() > daysSinceJanuary || _club.IsLeavingTheLeagues());
    }
    ContractVerdict GetVerdict(int score) const;
    bool EndsInDismissal(int score) const;
    void Hold();

private:
    void Say(Dialogue point, int param = -1) const { TellUser(&_club, point, GetDaysUntilReview(), param); }
    void ReviewFinances() const;
    void ReviewLeague(int score) const;
    void ReviewBuildings() const;
    void ReviewCups() const;
    void DecideContract(int score);

    Club& _club;
    const FinanceController& _accounts = *_club._financeController;
    RUDUser& _user = User();
    int _spentByBoard;
};

/// The board remembers half of last season's merit and a fifth of that of the season before.
ContractVerdict SeasonReview::GetVerdict(int score) const
{
    const float goodwill =
        0.5f * std::max(_user.reviewScoreOneYearAgo, 0) + 0.2f * std::max(_user.reviewScoreTwoYearsAgo, 0);
    const int tierChange = _club.CheckForPromotion() ? 1 : _club.CheckForRelegation() ? -1 : 0;
    return ContractVerdict::Of(_club, score, goodwill, tierChange);
}

/// Not a coach, who spends nothing. Who came in October or later answers only for what he has bought himself.
bool SeasonReview::HasOverspent() const
{
    return _accounts.GetFinalSurplusDeficit() < 0 && _user.userRole != UserRole::Coach &&
           (GetMidSeasonTakeOverConsolationPoints() <= 0 || _user.HasSpentOnTransfers());
}

bool SeasonReview::EndsInDismissal(int score) const
{
    return (_club.IsLeavingTheLeagues() && !_user.OwnsHisClub()) ||
           std::ranges::count(kDismissals, GetVerdict(score).dialogue) > 0;
}

void SeasonReview::Hold()
{
    const int score = GetSeasonReviewScore(_club);
    Say(Dialogue::EndSeasonReviewIntro);
    ReviewFinances();
    ReviewLeague(score);
    if (!WillBeFiredOrReleased(_club, score))
    {
        ReviewBuildings();
        RateAppManager::RateOurApp();
    }
    ReviewCups();
    if (const int badge = RUDUser::GetBadgeRequiredForJob(&_club, false); _user.currentBadge < badge)
        Say(Dialogue::EndSeasonReviewBadge, badge);
    if (const std::optional<int> target = GetMissedMajorCupTarget())
        Say(Dialogue::EndSeasonReviewCupTargetMissed, *target);
    if (!HasHitTarget() && GetMidSeasonTakeOverConsolationPoints() > 0)
        Say(Dialogue::EndSeasonReviewMidSeasonStart);
    if (!_club.IsCustomClub())
        Say(Dialogue::EndSeasonReviewSummary);
    if (_club.IsLeavingTheLeagues())
        Say(Dialogue::EndSeasonExpireDismiss, /* out of the league */ 1);
    else
        DecideContract(score);
}

void SeasonReview::ReviewFinances() const
{
    if (const int net = _accounts.GetAnnualNet(); _user.userRole == UserRole::Director)
    {
        if (net > 0)
            Say(net > _accounts.GetThreshold() ? Dialogue::EndSeasonReviewFinance1 : Dialogue::EndSeasonReviewFinance2);
        else
            Say(HasHealthWorsened() ? Dialogue::EndSeasonReviewFinance4 : Dialogue::EndSeasonReviewFinance3);
    }
    if (HasOverspent())
        Say(Dialogue::EndSeasonReviewFinance5, HasKeptToBudgets());
}

void SeasonReview::ReviewLeague(int score) const
{
    if (!HasHitTarget())
        Say(_club.GetRankDifference() <= 4 ? Dialogue::EndSeasonReviewTarget2 : Dialogue::EndSeasonReviewTarget3,
            EndsInDismissal(score));
    else if (_club._leagueRank == 1)
        Say(Dialogue::EndSeasonReviewLgeWon);
    else
        Say(_club.CheckForPromotion() ? Dialogue::EndSeasonReviewPromotion : Dialogue::EndSeasonReviewTarget1);
}

void SeasonReview::ReviewBuildings() const
{
    const int points = IsFootballRole(_user.userRole) ? GetSeasonReviewUpgradesScore() : 0;
    if (_user.userRole == UserRole::Director && _user.upgradesThisSeason.front())
        Say(Dialogue::EndSeasonReviewUpgradedStad);
    else if (points > 0)
        Say(points >= 10 ? Dialogue::EndSeasonReviewUpgrades2 : Dialogue::EndSeasonReviewUpgrades1);
}

/// The dialogue knows a cup by its place in this list.
void SeasonReview::ReviewCups() const
{
    std::vector<CompetitionID> cups = {CompetitionID::ChampionsLeague, CompetitionID::EuropaLeague,
                                       CompetitionID::Copa};
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(_club._countryID); ++tier)
        cups.push_back(CompetitionManager::GetCupID(_club._countryID, tier));
    const auto isWon = [this](CompetitionID cup) { return CompetitionManager::GetCompetitionWinner(cup) == &_club; };
    if (const auto won = std::ranges::count_if(cups, isWon); won == 1)
        Say(Dialogue::EndSeasonReviewCupWin1, static_cast<int>(std::ranges::find_if(cups, isWon) - cups.begin()));
    else if (won > 1)
        Say(Dialogue::EndSeasonReviewCupWin2);
}

void SeasonReview::DecideContract(int score)
{
    const ContractVerdict verdict = GetVerdict(score);
    _user.reviewScoreTwoYearsAgo = std::exchange(_user.reviewScoreOneYearAgo, score);
    TickerTapeList::NewMessage(&_club, verdict.dialogue, verdict.mayDecline ? "Decline" : "",
                               verdict.mayDecline ? "Accept" : "ButtonOkay", GetDaysUntilReview(), verdict.params[0],
                               verdict.params[1], verdict.params[2]);
}

void LetManagerComplainOfBudgetCut(const Club& club, int delay)
{
    Staff* manager = club.GetStaffMember(StaffType::Manager);
    if (StaffController::IsReal(manager) && manager->_staffID != Staff::kUser && !manager->GetWontRenewContract() &&
        manager->GetRemainingContractDays() > 60)
        TickerTapeList::NewMessage(manager, Dialogue::ManagerUnhappyAtBudgetCut, "", "ButtonOkay", delay,
                                   manager->_staffID);
}

/// A director may haggle over the money and the league target. A head coach only hears what there is, and a manager
/// reads it.
void PresentSeason(Club& club, int delay)
{
    const UserRole role = User().userRole;
    if (role == UserRole::Chairman)
    {
        TellUser(&club, Dialogue::AdvisorTargets, delay);
        TellUser(&club, Dialogue::AdvisorBudgets, delay);
        TickerTapeList::NewMessage(&club, Dialogue::AdvisorSetBudgets, "ButtonOkay", "Budgets", delay);
        TellUser(&club, Dialogue::AdvisorBoardTargets, delay);
        return;
    }
    TellUser(&club, Dialogue::BoardIntroShort, delay);
    Letter{.kind = MailType::BudgetIntro, .urgency = Urgency::None, .expiry = 30, .delay = delay}.Send();
    if (role == UserRole::Director)
        TellUser(&club, Dialogue::BoardTargetsIntro, delay);
    for (const int slot : {0, 1})
    {
        const bool isLeague = User().targets.GetTarget(slot) == TargetsController::TargetType::LeagueTarget;
        TellUser(&club, isLeague ? Dialogue::BoardTargetSet : Dialogue::BoardTargetForSlot, delay, slot);
    }
    if (role == UserRole::Director)
        TickerTapeList::NewMessage(&club, Dialogue::BoardBudgetsSet, "BtnNo", "BtnYes", delay);
    else if (role == UserRole::Coach)
        TellUser(&club, Dialogue::BoardBudgetsSetHC, delay);
}

/// The club pays for the next badge when the user is two behind what his job asks for; for one behind, a loyal board
/// sometimes does.
void OfferBadge(Club& club, int delay, bool promoted)
{
    RUDUser& user = User();
    const int badgesBehind = RUDUser::GetBadgeRequiredForJob(&club, promoted) - user.currentBadge;
    const bool isOffered = badgesBehind > 0 && user.GetTimeInCurrentJob() > 30 &&
                           (badgesBehind > 1 || engine::Random::Real(0, 100) < 30.0f / club._boardStyle + 15);
    user.userMessageData.freeBadgeUpgradeOfferedForPromotion = isOffered;
    if (isOffered)
        TellUser(&club, Dialogue::CoachingBadgeFree, delay, user.currentBadge + 1);
}
}

int GetDaysUntilReview()
{
    return Date(DateManager::gameDate.Year(), Club::endSeasonReviewMonth, Club::endSeasonReviewDay) -
           DateManager::gameDate;
}

/// Once the season is closed its verdict waits for its day, and the club's target is next season's already.
bool IsUsersJobAtRisk(Club& club)
{
    if (std::ranges::any_of(kDismissals, TickerTapeList::IsTickerTapePending))
        return true;
    const SeasonReview review(club);
    return DateManager::gameDate.Month() >= March && GetDaysUntilReview() > 0 && review.IsDue() &&
           !TickerTapeList::IsTickerTapePending(Dialogue::EndSeasonReviewIntro) &&
           review.EndsInDismissal(GetSeasonReviewScore(club, ForeseeClosing(*club._financeController)));
}

void EndOfSeasonReview(Club& club, int spentByBoard)
{
    RUDUser& user = User();
    SeasonReview review(club, spentByBoard);
    if (review.IsDue())
        review.Hold();

    const int days = GetDaysUntilReview();
    ShowNewSeasonMessagesFromClub(club, days + 1, club.CheckForPromotion());
    ShowNewSeasonMessagesFromMisc();
    if (review.HasHealthWorsened() && user.userRole != UserRole::Chairman)
        LetManagerComplainOfBudgetCut(club, days + 5);

    user.HitTargets = review.HasHitTarget();
    user.FinanceSuitableForJobOffers =
        review.IsDue() && user.userRole == UserRole::Director && club._financeController->GetAnnualNet() > 0;
    user.LastSeasonTargetRankDiff = club._expectedRank - club._leagueRank;
}

void ShowNewSeasonMessagesFromClub(Club& club, int delay, bool promoted)
{
    const Date today = DateManager::gameDate;
    PresentSeason(club, delay);
    if (!UserRunsBusiness() && User().IsPlayingCareerMode() && today.Year() == DateManager::careerModeEndYear - 1)
        TellUser(&club, Dialogue::CareerRetireIntro, delay);
    if (UserRunsBusiness() && today.Month() == June && today.Day() < 30)
        club._staffController->ManagerContractReminder(delay);
    OfferBadge(club, delay, promoted);
}

void ShowNewSeasonMessagesFromMisc()
{
    if (User().GetAgent() < Utils::GetDefaultAgent())
        User().SetAgent(Utils::GetDefaultAgent());
}
