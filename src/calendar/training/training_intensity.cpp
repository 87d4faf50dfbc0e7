/*
 * Sets the training intensity for pre-season and for the new season, and tells on which days these
 * changes are still to come.
 */
#include "calendar/training/training_intensity.h"

#include "calendar/diary/diary_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/calendar_days.h"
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
                                   TickerTapePanelType::CoachTrainingInfo, "", "ButtonOkay", 0, kVeryIntenseTraining);
}

void SetIntensityForNewSeason() { ChangeTrainingIntensity(kBalancedTraining); }

Date DayOfNewSeasonIntensity()
{
    const Date july(SeasonYear(DateManager::gameDate), July, 1);
    // The later of the two dates, moved on to a Monday: if it is a Thursday, the change comes four
    // days later.
    return OnOrAfter(std::max(july, User().diary.GetPreSeasonStartDate()), Monday);
}

static std::optional<Date> IfToCome(Date day)
{
    // Strictly before, so on the day itself there is nothing to come any more.
    return DateManager::gameDate < day ? std::optional(day) : std::nullopt;
}

std::optional<Date> GetDayOfPreSeasonIntensity()
{
    return IfToCome(User().diary.GetPreSeasonStartDate().AddDays(-kDaysBeforePreSeason));
}

std::optional<Date> GetDayOfNewSeasonIntensity() { return IfToCome(DayOfNewSeasonIntensity()); }
