#include "messages/club/club_talk.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/training/training_intensity.h"
#include "engine/core/numbers.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "squad/injury_data.h"

using namespace club_talk;

namespace
{
constexpr int kInjuryCrisis = 5; // players

/// The last result and the table decide; where they disagree, the last four matches do.
bool IsMonthGood(const Club& club, const Matches& lastFour)
{
    const bool isBelow = club.GetRankDifference() > 0, hasLost = lastFour.front()->GetLoser() == &club;
    if (isBelow == hasLost)
        return !hasLost;
    return static_cast<float>(PointsFrom(club, lastFour)) / static_cast<float>(lastFour.size()) >=
           (isBelow ? 1.6f : 1.4f);
}

void TalkToManager(Club& club)
{
    Staff& manager = ManagerOf(club);
    if (!HasHiredManager() || !InPost(StaffType::Manager) || !IsFrom(November, April) || Today().Weekday() != Friday ||
        DaysLeftInMonth() >= 7)
        return;
    const Matches lastFour = LastMatches(club, 4);
    if (lastFour.empty() || !lastFour.front()->IsCompetitive() || manager.GetTimeInJob() < 90)
        return;
    Say(&manager, TalkToManagerMonthly, IsMonthGood(club, lastFour));
    if (IsFrom(January, April) && StaffController::IsReal(&manager) && manager.GetRemainingContractMonths() <= 11 &&
        !manager._wontRenew && !manager._retiring && manager._morale > 50 &&
        manager.IsStaffMemberAttractedToNewContract() &&
        manager.GetRemainingContractDays() >= manager.GetDaysToContractDeadline())
        Say(&manager, ManagerContractReq, 0);
}

Kind MoodInTraining(const Players& bestFirst)
{
    const std::size_t count = std::min<std::size_t>(bestFirst.size(), 12);
    float morale = 0;
    for (std::size_t i = 0; i < count; ++i)
        morale += bestFirst[i]->_morale;
    morale /= static_cast<float>(count);
    return morale > 75    ? ManagerTrainingVeryGood
           : morale > 60  ? ManagerTrainingGood
           : morale >= 45 ? ManagerTrainingOkay
                          : ManagerTrainingPoor;
}

/// The squad's list stays sorted afterwards, and so decides ties elsewhere.
void ReportTrainingAfterDefeat(Club& club)
{
    if (Today().Weekday() != Thursday || !HasMatchesLeft(club))
        return;
    const Matches last = LastMatches(club, 1);
    if (last.empty() || !last.front()->IsCompetitive() || last.front()->GetLoser() != &club || !Chance(40))
        return;
    SquadController& squad = *club._squadController;
    std::ranges::stable_sort(squad._allPlayers, std::greater(), &Player::GetRoundedOverallRating);

    std::vector<Kind> reports;
    if (const Players fit = Those(squad._allPlayers, IsFit); !fit.empty())
        reports.push_back(MoodInTraining(fit));
    if (squad.GetNumInjuredPlayers() >= kInjuryCrisis)
        reports.push_back(ManagerTrainingInjuries);
    reports.push_back(ManagerTrainingGeneric1);
    if (HasHiredManager())
        reports.push_back(ManagerTrainingGeneric2);
    reports.push_back(ManagerTrainingGeneric3);
    Say(ManagerOr(club.GetStaffMember(StaffType::HeadCoach)), Random::AnyOf(reports));
}

void RunUnder23s(Club& club) { club.RunUnder23Week(); }

void SuggestBadge(Club& club)
{
    if (User().Reputation() > static_cast<float>(User().GetXPLevel() + 60) && MayRepeat(UpgradeCoachingBadge))
        Offer(&club, UpgradeCoachingBadge, "BtnNo", "ShowBadges");
}

bool AreBudgetsStretched(const FinanceController& accounts)
{
    return Memory().BudgetChangedRequested > 0 || !accounts.CanAffordWageBudgetIncrease() ||
           (accounts.GetProjectedSurplusDeficit() < 0 &&
            accounts.GetRemainingWageBudget(true) < 2LL * accounts.GetAveragePlayerWageBill());
}

void AskForInvestment(Club& club)
{
    const FinanceController& accounts = *club._financeController;
    if (IsChairman() || (!IsWeekday(Tuesday, 8, August) && !IsWeekday(Tuesday, 22, January)) ||
        accounts._balance >= club._fanbase * (club._tier == 1 ? 10LL : 5LL))
        return;
    if ((User().userRole == UserRole::Director && AreBudgetsStretched(accounts)) ||
        accounts.GetCurrentFinancialHealth() >= 4)
        Say(&club, BoardInvestmentReq);
}

/// Whether what is left in the budgets would pay for anything that helps the team or seats more fans.
bool CanAffordUpgrade(const Club& club)
{
    constexpr ConstructionType kWishes[] = {ConstructionType::trainingGround, ConstructionType::academy,
                                            ConstructionType::seating,        ConstructionType::medical,
                                            ConstructionType::fitness,        ConstructionType::scouting};
    const int surplus = club._financeController->GetProjectedSurplusDeficit();
    return std::ranges::any_of(kWishes, [&](ConstructionType type) {
        const bool isPossible =
            type == ConstructionType::academy ? club._youthLevel < club._trainingLevel : club.CanUpgradeFacility(type);
        return isPossible && club.GetUpgradeCost(type) < surplus;
    });
}

void UrgeImprovements(Club& club)
{
    if (User().userRole == UserRole::Director && IsWeekday(Tuesday, 12, September) && CanAffordUpgrade(club) &&
        !ConstructionController::AnyJobExists(club._clubID))
        Offer(&club, Boardurgesimprovements, "ButtonOkay", "SeeFacilities",
              club._financeController->GetProjectedSurplusDeficit());
}

void SuggestCheaperTickets(Club& club)
{
    if (!IsWeekday(Tuesday, 25, October) || !club.HasEmptySeats() || User().GatePrice() <= RUDUser::Default)
        return;
    if (const int best = club.GetOptimalTicketPrice(); best != User().GatePrice())
        Offer(club.GetStaffMember(StaffType::CommercialManager), LowerPricesRequest, "NotNow", "BtnYes", best);
}

/// Said on the first Tuesday on which the price can be changed, if there is a better one.
void RemindOfTicketPrice(Club& club)
{
    if (UserRunsBusiness() && IsWeekday(Tuesday, 1, December) && club.GetOptimalTicketPrice() != User().GatePrice())
        Offer(club.GetStaffMember(StaffType::CommercialManager), Setticketpricing, "NotNow", "SET TICKET PRICE");
}

/// Only where the user doesn't take training himself. The harder it is, the likelier.
void InjureInTraining(Club& club)
{
    constexpr int kRiskIn75[] = {18, 8, 3};
    const SquadController& squad = *club._squadController;
    if (Today().Weekday() != Thursday || !HasHiredManager() ||
        Random::Below(0, 75) >= kRiskIn75[std::clamp(User().trainingIntensity, 0, 2)])
        return;
    const Players present = Those(squad.GetPlayers(), DiaryManager::IsPlayerAvailableForTodaysActivity);
    Player* victim = OneOf(present);
    if (!victim)
        return;
    victim->InjurePlayer(InjuryData::GetRandomInjury(true));
    Say(club.GetStaffMember(StaffType::Physiotherapist), PlayerInjuredTraining, victim->_pID);
    if (squad.GetSquadFitness() > 70 && User().trainingIntensity == kVeryIntenseTraining)
        Say(OneOf(present), PlayerMoansAboutTrainingToHard);
}

void QuestionIntensity(Club& club)
{
    const SquadController& squad = *club._squadController;
    if (User().trainingIntensity == kRelaxedTraining && IsFrom(September, March) &&
        MayRepeat(PlayersMoansAboutTrainingToRelaxed) && squad.GetSquadFitness() < 70)
        Say(OneOf(squad.GetFirstStringPlayers()), PlayersMoansAboutTrainingToRelaxed);
    if (User().trainingIntensity == kVeryIntenseTraining && MayRepeat(SportsScientistTrainingAdvice) &&
        squad.GetNumInjuredPlayers() >= kInjuryCrisis)
        Say(club.GetStaffMember(StaffType::SportsScientist), SportsScientistTrainingAdvice);
}

/// A camp if one fits in today; or else the blame falls on a weak sports scientist.
void WorryAboutFitness(Club& club, const Players& firstTeam)
{
    float fitness = 0;
    for (const Player* player : firstTeam)
        fitness += player->_fitness;
    fitness /= static_cast<float>(firstTeam.size());

    const Staff* scientist = InPost(StaffType::SportsScientist);
    if (fitness < 55 && MayRepeat(ManagerRequestFitnessCamp) &&
        User().diary.HasRoomFor(DiaryEvent::squadRecoveryResort, Today()))
        Offer(ManagerOr(club.GetStaffMember(StaffType::HeadCoach)), ManagerRequestFitnessCamp, "BtnNo", "BtnYes",
              StoreManager::GetBasePrice(StoreManager::PurchaseID::FitnessCamp));
    else if (fitness < 65 && MayRepeat(ManagerConcernsSportsS) && scientist &&
             scientist->GetRating() < club.GetClubRating() - 4)
        Say(ManagerOr(club.GetAssistantManager()), ManagerConcernsSportsS);
}

void AdviseBeforeMatch(Club& club)
{
    const int days = DaysToNextMatch(club);
    if ((IsIn(August) && Today().Day() < 15) || (days != 2 && days != 3))
        return;
    const Players firstTeam = Those(club._squadController->GetFirstStringPlayers(), IsFit);
    Staff* scientist = InPost(StaffType::SportsScientist);
    if (days == 3)
    {
        for (const Player* player : firstTeam)
            if (player->_fitness < 30)
                Say(scientist, SportsScientistPlayerFitnessLow, player->_pID);
        return;
    }
    if (HasHiredManager() && scientist && MayRepeat(SSSquadAdvice) &&
        club._squadController->RequestPlayerBoostPreMatch() && Chance(40))
        Offer(scientist, SSSquadAdvice, "ButtonOkay", "ViewPlayers");
    if (!firstTeam.empty())
        WorryAboutFitness(club, firstTeam);
}

constexpr void (*kDuringTheSeason[])(Club&) = {
    TalkToManager,    ReportTrainingAfterDefeat, RunUnder23s,           SuggestBadge,
    AskForInvestment, UrgeImprovements,          SuggestCheaperTickets, RemindOfTicketPrice,
    InjureInTraining, QuestionIntensity,         AdviseBeforeMatch,
};
}

void club_talk::CheckSeasonDay(Club& club)
{
    for (const auto rule : kDuringTheSeason)
        rule(club);
}

bool Club::HasEmptySeats() const
{
    const int demand = engine::Truncate(FanDesire() * static_cast<float>(_fanbase));
    return static_cast<float>(demand) < 0.7f * static_cast<float>(GetCapacity(false));
}
