#include "calendar/training/training_intensity.h"

#include "calendar/diary/diary_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

void SetIntensityForPreSeason()
{
    if (!MyClub())
        return;
    ChangeTrainingIntensity(kVeryIntenseTraining);
    if (!HasHiredManager())
        TickerTapeList::NewMessage(MyClub()->GetStaffMember(StaffType::HeadCoach),
                                   TickerTapePanelType::CoachTrainingInfo, "ButtonOkay", "Training Schedule", 0,
                                   kVeryIntenseTraining);
}

std::optional<Date> GetDayOfPreSeasonIntensity()
{
    const Date day = User().diary.GetPreSeasonStartDate().AddDays(-kDaysBeforePreSeason);
    return DateManager::gameDate < day ? std::optional(day) : std::nullopt;
}

void SetIntensityForNewSeason()
{
    if (User().trainingIntensity == kVeryIntenseTraining)
        User().trainingIntensity = kBalancedTraining;
}
