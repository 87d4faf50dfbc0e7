#include "calendar/training/training_policy.h"

#include "calendar/training/training_intensity.h"
#include "calendar/training/user_training.h"
#include "messages/ticker_tape_list.h"
#include "show/training.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

void TrainingPolicy::OnToggleIntensity(int newIntensity)
{
    if (!MyClub() || newIntensity == User().trainingIntensity)
        return;
    if (IsFootballRole(User().userRole))
        ChangeTrainingIntensity(newIntensity);
    else if (Staff* coach = MyClub()->GetStaffMember(StaffType::HeadCoach))
        TickerTapeList::NewMessage(coach, TickerTapePanelType::CoachTrainingAmend, "ButtonOkay", "Persuade",
                                   TickerTapeList::kFirst, newIntensity);
}

void TrainingPolicy::OnTakeTraining()
{
    if (!UserTraining::IsPossible())
        return;
    if (!User().diary.GetScheduleForToday()->IsDayOff())
        return Show::TakeTraining();
    Staff* coach = MyClub()->GetStaffMember(StaffType::HeadCoach);
    if (!TickerTapeList::IsTickerTapePending(TickerTapePanelType::CoachCancelDayOff))
        TickerTapeList::NewMessage(coach ? DialogueSpeaker(coach) : MyClub(), TickerTapePanelType::CoachCancelDayOff,
                                   "BtnNo", "BtnYes");
}
