#include "calendar/diary/diary_manager.h"

#include "world/records/json_archive.h"

template <class Archive>
void DiaryEntry::Fields(Archive& io)
{
    io.Byte(todaysEvent);
    io.Int32(eventParam);
    for (DiarySession& session : todaysSessions)
        io.Byte(session);
    for (std::vector<int>& players : playersInvolved)
        io.Int16List(players, [&](int& id) { io.Int16(id); });

    if constexpr (Archive::kReading)
    {
        ReplaceUnknown(todaysEvent, DiaryEvent::friendly, DiaryEvent::none);
        for (DiarySession& session : todaysSessions)
            ReplaceUnknown(session, DiarySession::travelFirstClassInternational, DiarySession::none);
    }
}
USER_FIELDS(DiaryEntry);

void DiaryEntry::SetEvent(DiaryEvent activity, int param)
{
    todaysEvent = activity;
    eventParam = param;
}

DiaryManager::DiaryManager() { tacticalEffectiveness.fill(0.9f); }

template <class Archive>
void DiaryManager::Fields(Archive& io)
{
    for (MonthDiary* month : {&thisMonthsDiary, &nextMonthsDiary})
        io.Int16List(*month, [&](DiaryEntry& day) { day.Fields(io); });
    io.Byte(preSeasonStart);
    io.Int32(squadRehabCooldownDaysRemaining);
    for (float& effectiveness : tacticalEffectiveness)
        io.Real(effectiveness);
}
USER_FIELDS(DiaryManager);
