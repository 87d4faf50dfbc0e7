#include "calendar/diary/diary_manager.h"

#include "world/records/json_archive.h"

template <class Archive>
void DiaryEntry::Fields(Archive& io)
{
    FIELD(Byte, todaysEvent);
    FIELD(Int32, eventParam);
    FIELD_EACH(Byte, todaysSessions);
    for (std::vector<int>& players : playersInvolved)
        FIELD(Int16List, players, [&](int& id) { FIELD(Int16, id); });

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
    const auto day = [&io](DiaryEntry& entry) { entry.Fields(io); };
    FIELD(Int16List, thisMonthsDiary, day);
    FIELD(Int16List, nextMonthsDiary, day);
    FIELD(Byte, preSeasonStart);
    FIELD(Int32, squadRehabCooldownDaysRemaining);
    FIELD_EACH(Real, tacticalEffectiveness);
}
USER_FIELDS(DiaryManager);
