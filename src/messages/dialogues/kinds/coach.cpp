// The head coach, and what he and the captain say after training.

#include "messages/dialogues/table/row.h"

#include "calendar/training/training_intensity.h"
#include "calendar/training/training_policy.h"
#include "calendar/training/training_texts.h"
#include "show/hub.h"
#include "show/training.h"
#include "squad/morale/morale_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace dialogue
{
namespace
{
Values Intensity(const Talk& talk) { return {Within(GetTrainingIntensityString(talk.param1))}; }
Values OldAndNewFocus(const Talk& talk)
{
    return {Within(GetCurrentFocusText()), Within(GetTrainingFocusText(talk.param1))};
}
/// Tactics are forgotten meanwhile, unless a manager sees to them by himself.
const char* WhatNewFocusCosts(const Talk& talk)
{
    const bool isAboutPlayers = TrainingPolicy::IsAboutPlayers(static_cast<TrainingFocus>(talk.param1));
    return isAboutPlayers && UserRunsFootball() ? "TrainingFocusChangeToPlayers" : nullptr;
}
Values HisPosition(const Talk& talk) { return {Within(Player::GetPositionName(OurPlayer(talk.param1)._position))}; }
Values NewPosition(const Talk& talk)
{
    return {Within(Player::GetPositionName(static_cast<PlayingPosition>(talk.param2)))};
}

void ChangeFocus(Talk& talk) { User().TrainingFocus = talk.param1; }
void KeepIntensity(Talk&) { Dialogues::OnUserDataChange.Raise(); }

void ChangeIntensity(Talk& talk)
{
    ChangeTrainingIntensity(talk.param1);
    Dialogues::OnUserDataChange.Raise();
}

void ImposeStyleOnCoach(Talk& talk)
{
    User().ForceCoachToMatchYourPlayStyle = 1;
    MoraleManager::AdjustMoraleAfterForcingPlayStyle(&talk.SpeakingStaff());
    Tell(talk.Speaker(), CoachAdoptPlaystyleYes);
}

void BookRecoveryResort(Talk&)
{
    Buy(Product::FitnessCamp);
    if (!UserRunsFootball())
        Tell(&OurManager(), ManagerThanksSupport);
    TellInDays(2, OurClub().GetStaffMember(StaffType::HeadCoach), SquadRecovery);
}

/// A captain says it to whoever has encouraged the squad, however training goes.
const char* OnTrainingOrThanks(const Talk& talk)
{
    return talk.GetMsgPlayer() ? "SquadEncouraged" : "ManagerTrainingVeryGood";
}

constexpr Row AfterTraining(Kind comment, Who who) { return Row(comment, who).Opens(Show::HomeScreen); }
}

// clang-format off
constinit const Rows kCoach = {
    Row(CoachIntro, Who::Coach).Gladly().With(UsersFirstName),
    Row(CoachResigns, Who::Coach).Until(Renews).Accept(SpeakerLeaves),
    Row(CoachAdoptPlaystyle, Who::Coach).With(UsersStyle, SpeakersStyle).Accept(ImposeStyleOnCoach)
        .Decline(Replies<CoachAdoptPlaystyleNo>),
    Row(CoachAdoptPlaystyleYes, Who::Coach),
    Row(CoachAdoptPlaystyleNo, Who::Coach),
    Row(CoachWontAdoptPlaystyle, Who::Coach).With(UsersStyle, SpeakersStyle),
    Row(CoachAgreesWithPlaystyle, Who::Coach).Gladly().With(UsersStyle),

    Row(CoachTrainingInfo, Who::Coach).TextForManager("CoachTrainingInfoManager").With(Intensity),
    Row(CoachThemeRequest, Who::Coach).Opens(Show::TrainingSchedule),
    Row(CoachSessionPlanned, Who::Coach).Opens(Show::TrainingPlanner),
    Row(CoachTrainingAmend, Who::Coach).Buttons("Persuade").Costs(DirectorsAction).Accept(ChangeIntensity)
        .Decline(KeepIntensity),
    Row(CoachCancelDayOff, Who::Coach).Opens(Show::TakeTraining),
    Row(TrainingFocusChange, Who::Coach).Text(WhatNewFocusCosts).With(OldAndNewFocus).Accept(ChangeFocus),
    Row(SpecialistTrainingCommence, Who::Coach).With(OurPlayerName, NewPosition),
    Row(SpecialistAttTrainingCom, Who::Coach).With(OurPlayerName),
    Row(PlayerTrainedNewPos, Who::Coach).Gladly().With(OurPlayerName, HisPosition),
    Row(ManagerRequestFitnessCamp, Who::Coach).With(CoinsAsked, PaidByClub<Product::FitnessCamp>)
        .Quotes(PriceOf<Product::FitnessCamp>).Accept(BookRecoveryResort),
    Row(SquadRecovery, Who::Coach).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(TrainingCampReturn, Who::Coach).Gladly(),

    Row(ManagerTrainingVeryGood, Who::Coach).Gladly().Text(OnTrainingOrThanks),
    Row(ManagerTrainingGood, Who::Coach).Gladly(),
    Row(ManagerTrainingOkay, Who::Coach),
    Row(ManagerTrainingPoor, Who::Coach).Crossly(),
    Row(ManagerTrainingGeneric1, Who::Coach),
    Row(ManagerTrainingGeneric2, Who::Manager),
    Row(ManagerTrainingGeneric3, Who::Coach),
    Row(ManagerTrainingInjuries, Who::Coach),

    AfterTraining(TrainingComment1, Who::Player).Crossly(),
    AfterTraining(TrainingComment2, Who::Player),
    AfterTraining(TrainingComment3, Who::Coach),
    AfterTraining(TrainingComment4, Who::Player),
    AfterTraining(TrainingComment5, Who::Coach),
    AfterTraining(TrainingComment6, Who::Player).Gladly(),
    AfterTraining(TrainingComment7, Who::Player).Gladly(),
    AfterTraining(TrainingComment8, Who::Player).Gladly(),
    AfterTraining(TrainingComment9, Who::Coach).Gladly(),
    AfterTraining(TrainingComment10, Who::Player).Gladly(),
    AfterTraining(TrainingComment11, Who::Player).Gladly(),
    AfterTraining(TrainingComment12, Who::Coach),
    AfterTraining(TrainingComment13, Who::Player),
    AfterTraining(TrainingComment14, Who::Coach),
    AfterTraining(TrainingComment15, Who::Player),
    AfterTraining(TrainingComment16, Who::Player),
    AfterTraining(TrainingComment17, Who::Coach),
    AfterTraining(TrainingComment18, Who::Coach),
    AfterTraining(TrainingComment19, Who::Coach),
    AfterTraining(TrainingComment20, Who::Coach),
    AfterTraining(TrainingComment21, Who::Player),
    AfterTraining(TrainingComment22, Who::Player).Gladly(),
    AfterTraining(TrainingComment23, Who::Player).Gladly(),
    AfterTraining(TrainingComment24, Who::Coach).Gladly(),
    AfterTraining(TrainingComment25, Who::Player),
    AfterTraining(TrainingComment26, Who::Coach),
    AfterTraining(TrainingComment27, Who::Coach).Gladly(),
    AfterTraining(TrainingComment28, Who::Coach),
    AfterTraining(TrainingComment29, Who::Coach),
    AfterTraining(TrainingComment30, Who::Coach),
    AfterTraining(TrainingComment31, Who::Coach),
    AfterTraining(TrainingComment32, Who::Coach),
    AfterTraining(TrainingComment33, Who::Coach).Gladly(),
};
// clang-format on
}
