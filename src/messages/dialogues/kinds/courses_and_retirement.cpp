// Anybody at the club may want to learn something, or to stop.

#include "messages/dialogues/table/row.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "goals/store/coaching_badge.h"
#include "goals/weekly_targets_controller.h"
#include "staff/contract_terms.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/staff_controller.h"
#include "staff/summer_review.h"
#include "transfers/deals/signing_forecast.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
/// He asks for himself, or the board asks about him.
Staff& Student(const Talk& talk)
{
    return talk.panelType == TrainingConf ? OurStaff(talk.param1) : talk.SpeakingStaff();
}

Values NextLicence(const Talk& talk) { return {Staff::GetNextQualification(Student(talk))}; }
bool IsNotStudying(const Talk& talk) { return !TickerTapeList::IsStaffTrainingInProgress(&Student(talk)); }
DialoguePrice PriceOfCourse(const Talk& talk) { return {StoreManager::GetStaffTrainingPrice(&Student(talk))}; }

/// The course is over when the message of its end comes due.
void Enrol(Staff& student, int days)
{
    Require(StoreManager::PurchaseStaffTraining(&student));
    User().weeklyTargets.OnTrainStaffMember();
    Tell(&student, StaffTrainingConfirm);
    student._morale = std::min(student._morale + 25, 100.0f);
    TellInDays(days, &student, StaffTrainingComplete);
}

/// As long as the user would study for that licence.
int DaysOfCourse(const Staff& student)
{
    const int badge = Staff::GetCoachingLevelFromRating(student.GetRating() + Staff::maxStaffTrainingStatIncrease);
    return CoachingBadge::GetBadgeTrainingTimeInDays(badge);
}

constexpr int kDaysOfOrderedCourse = 60;

/// Whoever hasn't signed again leaves when the club looks through its staff, weeks before his contract runs out.
std::string WhetherContractOutlasts(const Staff& student, int days, const char* warning)
{
    const Date lastDay(student.GetContractExpiryYear(), June, kStaffReviewDay);
    return lastDay - DateManager::gameDate < days ? engine::Terms::Get(warning) : "";
}

/// How long it takes, and what speaks against it.
Values MonthsOfCourse(const Talk& talk)
{
    const Staff& student = Student(talk);
    const int days = DaysOfCourse(student);
    const bool hasShorter =
        days > kDaysOfOrderedCourse && OwnStaff::CanBeTrained(student) && !OwnStaff::ObstacleToCourse(student);
    const std::string shorter = hasShorter ? engine::Terms::Get("CourseShorterFromPage") : "";
    const std::string worth = student._position == StaffType::GKCoach ? engine::Terms::Get("CourseHelpsNoKeeper") : "";
    return {days / 30, WhetherContractOutlasts(student, days, "CourseOutlastsMyContract") + shorter + worth};
}

Values GainFromCourse(const Talk& talk)
{
    const Staff& student = Student(talk);
    const std::string worth =
        student._position == StaffType::GKCoach ? " " + engine::Terms::Get("StaffKeepersCoachCounts") : "";
    return {student.GetStaffTrainingStatIncrease(),
            WhetherContractOutlasts(student, kDaysOfOrderedCourse, "CourseOutlastsHisContract") + worth};
}

void GrantCourse(Talk& talk)
{
    Staff& student = Student(talk);
    Enrol(student, DaysOfCourse(student));
}

void OrderCourse(Talk& talk)
{
    Enrol(Student(talk), kDaysOfOrderedCourse);
    Dialogues::OnStaffDataChange.Raise();
}

/// The number of the button is that of the years for which he signs; the second is worth a rise.
int WageAfterCourse(const Staff& student, int years)
{
    if (years == 1)
        return student.Wage();
    const float raised = Utils::RoundToIncrement(1.2f * static_cast<float>(student.Wage()), 50);
    return engine::Truncate(Utils::RoundToSignificantFigure(raised));
}

Values FeesAfterCourse(const Talk& talk)
{
    Staff& student = Student(talk);
    const auto fees = [&](int years) {
        return MoneyText(CostOfRenewal(student, WageAfterCourse(student, years), years).paidAtOnce);
    };
    return {fees(1), fees(2)};
}

void Graduate(Talk& talk)
{
    Staff& student = Student(talk);
    student.IncreaseStaffRatingAfterTraining();
    if (talk.button == 0)
        return;
    ContractTerms::AcceptContractOffer(student, WageAfterCourse(student, talk.button), talk.button, -1,
                                       student.GetStaffRole(true));
}

std::vector<StaffType> JobsFor(const Talk& talk)
{
    const Player* player = talk.GetMsgPlayer();
    return player ? OurClub().GetAvailableStaffRoleForRetiringPlayer(*player) : std::vector<StaffType>();
}

/// A club that can't keep an under-23 side lets its manager go when the season ends.
const char* WhatUnder23JobIsWorth(const Talk& talk)
{
    const std::vector<StaffType> jobs = JobsFor(talk);
    const bool isShort =
        std::ranges::count(jobs, StaffType::U23Manager) > 0 && !OurClub()._staffController->CanHireU23Manager();
    return isShort ? "StaffRoleWantedNoU23" : nullptr;
}

Captions WaysToKeepVeteran(const Talk& talk)
{
    if (JobsFor(talk).empty())
        return {"ButtonOkay", "PlayAnotherSeason"};
    return {"ButtonOkay", "OfferStaffRole", "PlayAnotherSeason"};
}

/// In percent: the happier and the younger, the likelier; less so for one who has put it off before.
template <class Person>
int ChanceOfStaying(const Person& veteran, int id, const std::vector<int>& talkedOut)
{
    return engine::Truncate(veteran._morale) - veteran.GetAge() - (std::ranges::count(talkedOut, id) > 0 ? 25 : 0);
}

void AnswerRetirement(Talk& talk)
{
    if (talk.pressed == "OfferStaffRole")
        Tell(talk.Speaker(), engine::Random::Below(0, 100) < 10 ? NoStaffRoleWanted : StaffRoleWanted);
    if (talk.pressed != "PlayAnotherSeason")
        return;
    const int chance =
        talk.GetMsgPlayer()
            ? ChanceOfStaying(talk.SpeakingPlayer(), talk.playerID, Memory().playersTalkedOutOfRetirement)
            : ChanceOfStaying(talk.SpeakingStaff(), talk.staffID, Memory().staffTalkedOutOfRetirement);
    if (engine::Random::Below(0, 100) < chance)
        Ask(talk.Speaker(), PostponeRetiring, "Reject", "ButtonOkay");
    else
        Tell(talk.Speaker(), StillRetiring);
}

float WageToStay(const Talk& talk)
{
    const int wage = talk.GetMsgPlayer() ? talk.SpeakingPlayer().Wage() : talk.SpeakingStaff().Wage();
    return Utils::RoundToSignificantFigure(1.2f * static_cast<float>(wage));
}

DialoguePrice PriceOfStaying(const Talk& talk)
{
    return talk.GetMsgPlayer() ? PriceOfAgent(talk.SpeakingPlayer()) : PriceOfAgent(talk.SpeakingStaff());
}

/// He signs before his wage rises.
Values TermsToStay(const Talk& talk)
{
    Player* player = talk.GetMsgPlayer();
    const SigningCost cost = player ? CostOfRenewal(*player, player->WageAtOwnClub(), 1)
                                    : CostOfRenewal(talk.SpeakingStaff(), talk.SpeakingStaff().Wage(), 1);
    return {MoneyText(engine::Truncate(WageToStay(talk))), PriceOfStaying(talk).directorPoints,
            MoneyText(cost.paidAtOnce)};
}

/// It is news when he is one of the club's best.
void StayAnotherYear(Talk& talk)
{
    const float wage = WageToStay(talk);
    if (Player* player = talk.GetMsgPlayer())
    {
        player->ExtendContract(1, -1);
        player->SetWage(wage);
        Memory().playersTalkedOutOfRetirement.push_back(talk.playerID);
        if (player->GetRoundedOverallRating() > OurClub().GetClubRating())
            Print(NewsPaperHeadline::PersonOneMoreYear, -1, talk.playerID);
        return;
    }
    Staff& staff = talk.SpeakingStaff();
    staff.ExtendContract(1, -1);
    staff.SetWage(wage);
    Memory().staffTalkedOutOfRetirement.push_back(talk.staffID);
    if (staff.GetStaffRole(true) == StaffType::Manager || staff.GetRating() > OurClub().GetClubRating())
        Print(NewsPaperHeadline::PersonOneMoreYear, talk.staffID);
}

void ChangeYourMind(Talk& talk)
{
    (talk.GetMsgPlayer() ? talk.SpeakingPlayer()._morale : talk.SpeakingStaff()._morale) = 25;
}

bool HasJobForHim(const Talk& talk) { return !JobsFor(talk).empty(); }

Captions Jobs(const Talk& talk)
{
    Captions jobs;
    for (const StaffType role : JobsFor(talk))
        jobs.push_back(StaffNotes::TitleOf(role, MyClub()));
    return jobs;
}

void JoinTheStaff(Talk& talk)
{
    const StaffType role = JobsFor(talk).at(static_cast<std::size_t>(talk.button));
    Staff& member = Still(OurClub()._staffController->MovePlayerIntoStaffRoleWithinClub(talk.SpeakingPlayer(), role));
    Print(NewsPaperHeadline::PlayerJoinsStaff, member._staffID);
    Tell(&member, RoleAccepted);
}

Values HisRole(const Talk& talk)
{
    return {Within(StaffNotes::TitleOf(talk.SpeakingStaff().GetStaffRole(true), MyClub()))};
}
Values HisWage(const Talk& talk) { return {MoneyText(talk.SpeakingStaff().Wage())}; }
}

// clang-format off
constinit const Rows kCoursesAndRetirement = {
    Row(StaffWantsTraining, Who::Coach).With(NextLicence, CoinsAsked, MonthsOfCourse).When(IsNotStudying).Quotes(PriceOfCourse)
        .Accept(GrantCourse),
    Row(TrainingConf, Who::Board).With(NextLicence, GainFromCourse).When(IsNotStudying).Buttons("ButtonOkay")
        .Quotes(PriceOfCourse).Accept(OrderCourse),
    Row(StaffTrainingConfirm, Who::Coach).Gladly().With(NextLicence),
    Row(StaffTrainingComplete, Who::Coach).Gladly().With(NextLicence, FeesAfterCourse)
        .Buttons("NotNow", "1Year", "2Year").Accept(Graduate),

    Row(RetiringPerson, Who::Player).Buttons(WaysToKeepVeteran).Accept(AnswerRetirement),
    Row(StillRetiring, Who::Player),
    Row(PostponeRetiring, Who::Player).Gladly().With(TermsToStay).Costs(PriceOfStaying).Accept(StayAnotherYear)
        .Decline(ChangeYourMind),
    Row(NoStaffRoleWanted, Who::Player),
    Row(StaffRoleWanted, Who::Player).Gladly().Text(WhatUnder23JobIsWorth).When(HasJobForHim).Buttons(Jobs).Accept(JoinTheStaff),
    Row(RoleAccepted, Who::Coach).Gladly().With(HisRole, HisWage),
    Row(PlayerRetiresDueToInjury, Who::Outsider).Text("Playerretiresduetoinjury").With(HisRole),
};
// clang-format on
}
