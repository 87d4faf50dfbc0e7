// The user talks to his manager: about results, style, tactics and targets.

#include "messages/dialogues/table/row.h"

#include "match/tactics/forced_tactics.h"
#include "messages/dialogues/manager_talks.h"
#include "show/match_day.h"
#include "squad/morale/morale_manager.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
constexpr int kControlling = 5; // of a manager's personality
constexpr int kMatchesOnTrial = 6;

/// Nobody talks about results before there are any.
Captions Subjects(const Talk&)
{
    const Date today = DateManager::gameDate;
    if (today >= Date(today.Year(), 6, 1) && today <= Date(today.Year(), 8, 15))
        return {"Suggest_Tactics", "TM_ForcePlaystyle"};
    return {"Suggest_Tactics", "TM_ForcePlaystyle", "TM_Performance", "TM_PoorDiscipline"};
}

Captions MonthlySubjects(const Talk& talk)
{
    const bool wentWell = talk.param1 != 0;
    return {wentWell ? "TM_PraisePerformance" : "TM_DemandImprovements", "TM_PoorDiscipline", "Suggest_Tactics",
            "Nothing"};
}

void RaiseSubject(Talk& talk)
{
    Staff& manager = talk.SpeakingStaff();
    if (talk.pressed == "Suggest_Tactics")
        talk.Open(Show::ForceTactics, &manager);
    else if (talk.pressed == "TM_ForcePlaystyle")
        ManagerTalks::AskForUsersStyle(manager);
    else if (talk.pressed == "TM_PraisePerformance")
        ManagerTalks::DoPraisePerformance(manager);
    else if (talk.pressed == "TM_DemandImprovements")
        ManagerTalks::DoDemandImprovement(manager);
    else if (talk.pressed == "TM_Performance")
        Tell(&manager, TalkToManagerPerformance);
    else if (talk.pressed == "TM_PoorDiscipline")
    {
        Memory().ManagerQuestionDisciplineWeek = static_cast<std::int8_t>(DateManager::GetWeek());
        Tell(&manager, TalkToManagerDiscipline);
    }
    else
        Tell(&manager, ManagerNothing);
}

bool IsNoCaretaker(const Talk& talk) { return StaffController::IsReal(talk.GetMsgStaff()); }
/// They may have come to agree while he was thinking it over.
bool PlaysAnotherStyle(const Talk& talk)
{
    return IsNoCaretaker(talk) &&
           static_cast<int>(talk.SpeakingStaff().GetPreferredPlaystyle()) != User().PreferredPlaystyle;
}

void ImposeStyleOnManager(Talk& talk)
{
    User().ForceManagerToMatchYourPlayStyle = 1;
    Tell(talk.Speaker(), ManagerAdoptPlaystyleYes);
}

/// He gives way only when his own ideas bring in no more than a point and a half a game. The last result weighs most.
void ArgueForTactics(Talk& talk)
{
    constexpr float kFormOfAWinner = 1.5f;
    if (talk.SpeakingStaff()._personality >= kControlling)
        return;
    const int lastPoints = Memory().GetPointsFromLastFewFixtures(1);
    const float form = Memory().GetPointsPerGameFromHistory(6) * (lastPoints == 3   ? 1.25f
                                                                  : lastPoints == 0 ? 0.75f
                                                                                    : 1);
    if (form > kFormOfAWinner)
        Tell(talk.Speaker(), ManagerRefusesTacticChange);
    else
        Ask(talk.Speaker(), ManagerTacticsChangeAccept, "Cancel", "ButtonOkay", talk.param1, talk.param2, talk.param3);
}

DialoguePrice PriceOfNewTactics(const Talk& talk)
{
    return {.directorPoints = StoreManager::GetPersuadeManagerChangeTacticsCost(&talk.SpeakingStaff())};
}

/// Each tactic has a run of bits, one for each of its values.
template <class Tactic>
void TakeFromBits(int bits, int firstBit, Tactic& tactic, std::int8_t& before)
{
    before = static_cast<std::int8_t>(tactic);
    for (int value = 0; value < static_cast<int>(Tactic::Count); ++value)
        if (bits >> (firstBit + value) & 1)
            tactic = static_cast<Tactic>(value);
}

/// The parameters are the tactics' bits, the formation and the style. He remembers his own, to go back to them.
void TryUsersTactics(Talk& talk)
{
    Staff& manager = talk.SpeakingStaff();
    UserMessageData& memory = Memory();
    ForcedTactics::EndTrial(manager);
    User().ForceManagerToMatchYourPlayStyle = 0;
    memory.MatchesRemainingForManagersForcedChange = kMatchesOnTrial;
    memory.ManagerPreferredFormationBeforeForceChange =
        std::exchange(manager._preferredFormation, static_cast<FormationID>(talk.param2));
    memory.ManagerPreferredPlaystyleBeforeForceChange = manager.GetPreferredPlaystyle(true);
    manager.SetPreferredPlaystyle(static_cast<PlayStyle>(talk.param3));
    TakeFromBits(talk.param1, 0, manager._mentality, memory.ManagerMentalityBeforeForceChange);
    TakeFromBits(talk.param1, 3, manager._tactic, memory.ManagerTacticBeforeForceChange);
    TakeFromBits(talk.param1, 6, manager._shootingTactic, memory.ManagerShootingTacticBeforeForceChange);
    TakeFromBits(talk.param1, 9, manager._final3rdTactic, memory.ManagerFinal3rdTacticBeforeForceChange);
    TakeFromBits(talk.param1, 12, manager._exploitTactic, memory.ManagerExploitTacticBeforeForceChange);
    MoraleManager::AdjustMoraleAfterForcingTactics(&manager);
    Dialogues::OnTacticsChanged.Raise();
}

/// Points a game, for a difficulty of 1 to 3. A user who picks the side goes by what is expected of the club.
float SixGameTarget(int difficulty)
{
    const auto step = static_cast<float>(difficulty - 1);
    if (!UserRunsFootball())
        return 1.5f + 0.5f * step;
    const auto expected = static_cast<float>(OurClub().GetExpectedFinishLowerBound());
    return std::clamp(2.4f - 0.1f * expected, 0.8f, 2.3f) + 0.2f * step;
}

Captions SixGameTargets(const Talk&)
{
    Captions captions = {"Back"};
    for (int difficulty = 1; difficulty <= 3; ++difficulty)
    {
        const std::string points =
            engine::FormatValue(SixGameTarget(difficulty)).ToText(UserRunsFootball() ? "0.0" : "");
        captions.push_back(Utils::StringFormat(engine::Terms::Get("AveragePtsPerGame"), points));
    }
    return captions;
}

DialoguePrice PriceOfTarget(const Talk& talk)
{
    return talk.button == 0 || UserRunsFootball() ? DialoguePrice() : DirectorsAction(talk);
}

void SquadHearsTarget(const Talk& talk)
{
    constexpr std::pair<Kind, float> kReactions[] = {
        {SixGameTargetGood, 2}, {SixGameTargetMed, 1}, {SixGameTargetHard, -2}};
    const auto [reply, morale] = kReactions[talk.button - 1];
    Tell(talk.Speaker(), reply);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&OurClub(), morale);
}

float RecentForm() { return Memory().GetPointsPerGameFromHistory(6); }
bool IsOutOfReach(float target) { return target > 1.7f * RecentForm(); }

const char* HowTargetsSound(const Talk&)
{
    const bool hasResults = !UserRunsFootball() && Memory().GetMatchHistoryLength() > 0;
    return hasResults && IsOutOfReach(SixGameTarget(1)) ? "6GameTargetOutOfReach" : "6GameTargetSet";
}

/// They resent a target far above the recent form.
void StaffHearTarget(float target)
{
    using enum StaffType;
    const float morale = IsOutOfReach(target) ? -20 : target > 1.5f * RecentForm() ? -5 : 5;
    for (const StaffType role : {Manager, AssistantManager1, AssistantManager2, HeadCoach})
        MoraleManager::AdjustStaffMoraleByPercentage(&OurClub(), role, morale);
}

void SetSixGameTarget(Talk& talk)
{
    if (talk.button == 0)
        return;
    const float target = SixGameTarget(talk.button);
    if (UserRunsFootball())
        SquadHearsTarget(talk);
    else
        StaffHearTarget(target);
    Memory().SetTargetDifficulty = static_cast<std::int8_t>(talk.button);
    Memory().MatchesRemainingForSetTarget = kMatchesOnTrial;
    Memory().PtsPerGameSetTarget = target;
    Dialogues::OnStaffDataChange.Raise();
}
}

// clang-format off
constinit const Rows kManagerAndUser = {
    Row(TalkToManagerIntro, Who::Manager).Text("TM_Intro").Buttons(Subjects).Accept(RaiseSubject),
    Row(TalkToManagerMonthly, Who::Manager).Text("TM_IntroMonthly").Buttons(MonthlySubjects).Accept(RaiseSubject),
    Row(TalkToManagerPerformance, Who::Manager).Text("TM_PerformIntro")
        .Buttons("TM_PraisePerformance", "TM_DemandImprovements").Accept(RaiseSubject),
    Row(TalkToManagerPraisePerformanceAbove, Who::Manager).Gladly().Text("TM_PraisePerf1"),
    Row(TalkToManagerPraisePerformanceBelow, Who::Manager).Gladly().Text("TM_PraisePerf2"),
    Row(TalkToManagerPraiseDemandImprovementsAbove, Who::Manager).Crossly().Text("TM_PraisePerf3"),
    Row(TalkToManagerPraiseDemandImprovementsBelowWageLower, Who::Manager).Crossly().Text("TM_PraisePerf4"),
    Row(TalkToManagerPraiseDemandImprovementsBelowWageHigher, Who::Manager).Text("TM_PraisePerf5"),
    Row(TalkToManagerDiscipline, Who::Manager).Text("TM_PoorDiscipline1"),
    Row(ManagerNothing, Who::Manager),

    Row(TalkToManagerMatchPlaystyle, Who::Manager).Gladly().Text("TM_Playstylematch").With(UsersStyle),
    Row(ManagerAdoptPlaystyle, Who::Manager).With(UsersStyle, SpeakersStyle, UsersStyle).When(PlaysAnotherStyle)
        .Accept(ImposeStyleOnManager).Decline(Replies<ManagerAdoptPlaystyleNo>),
    Row(ManagerAdoptPlaystyleYes, Who::Manager).When(IsNoCaretaker),
    Row(ManagerAdoptPlaystyleNo, Who::Manager).When(IsNoCaretaker),
    Row(ManagerWontAdoptPlaystyle, Who::Manager).Crossly().With(UsersStyle, SpeakersStyle).When(PlaysAnotherStyle),

    Row(ManagerForceTacticsAgree, Who::Manager),
    Row(ManagerForceTacticsDisagree, Who::Manager).Accept(ArgueForTactics),
    Row(ManagerRefusesTacticChange, Who::Manager),
    Row(ManagerTacticsChangeAccept, Who::Manager).Buttons("ButtonOkay").Costs(PriceOfNewTactics)
        .Accept(TryUsersTactics),
    Row(ManagerTacticsChangeWorked, Who::Manager).Gladly(),
    Row(ManagerTacticsChangeNotWorked, Who::Manager),
    Row(SelectionChangeOkay, Who::Manager).Gladly(),
    Row(SelectionChangeNotHappy, Who::Manager).Crossly(),
    Row(SelectionChangeNo, Who::Manager).Crossly(),

    Row(SixGameTargetSet, Who::Manager).Text(HowTargetsSound).Buttons(SixGameTargets).Costs(PriceOfTarget)
        .Accept(SetSixGameTarget),
    Row(SixGameTargetHard, Who::Player).Text("6GameTargetHard"),
    Row(SixGameTargetMed, Who::Player).Text("6GameTargetMed"),
    Row(SixGameTargetGood, Who::Player).Gladly().Text("6GameTargetGood"),
    Row(SixGameTargetAchieved, Who::Manager).Gladly().Text("6GameTargetAchieved"),
    Row(SixGameTargetFailed, Who::Manager).Crossly().Text("6GameTargetFailed"),
};
// clang-format on
}
