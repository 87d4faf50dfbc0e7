#include "presentation/competitions/diary_day.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "presentation/emblems/club_badge.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/util/utils.h"

static std::string ShowOpponentOfDay(View sign, const Fixture& match)
{
    const Club* opponent = match._homeTeam == MyClub() ? match._awayTeam : match._homeTeam;
    sign.Mode("match")["badge"].As<ClubBadge>().SetBadge(opponent);
    const std::string name = opponent ? opponent->_clubName : engine::Terms::Get("TBC");
    const Club* host = CompetitionManager::GetHost(match);
    if (!host)
        return name;
    return Utils::StringFormat(engine::Terms::Get(host == MyClub() ? "HubOpponentAtHome" : "HubOpponentAway"), name);
}

struct WorkSign
{
    const char *term, *icon;
};

static WorkSign SignOfTraining(TrainingIntensity kind)
{
    switch (kind)
    {
    case TrainingIntensity::gamePrepHome:
        return {"DiaryMatchPreparation", "board"};
    case TrainingIntensity::gamePrepAwayNational:
        return {"HubTravel", "coach"};
    case TrainingIntensity::gamePrepAwayInternational:
        return {"HubTravel", "plane"};
    case TrainingIntensity::dayOff:
        return {"DayOff", "rest"};
    default:
        return {"Training", "cone"}; // how hard it gets depends on the sessions
    }
}

/// Gives the term for what the icon shows.
static const char* ShowWorkIcon(View picture, const DiaryEntry& entry, bool brief)
{
    const auto kind = static_cast<TrainingIntensity>(entry.eventParam);
    const bool isWork = kind != TrainingIntensity::dayOff && !entry.IsTravelDay();
    const auto [term, icon] =
        entry.todaysEvent == DiaryEvent::recovery ? WorkSign{"Recovery", "heart"} : SignOfTraining(kind);
    picture.Icon(icon).Tone(DiaryManager::GetTrainingIntensityColour(entry));
    return brief && isWork && entry.todaysEvent == DiaryEvent::training ? "Training" : term;
}

static std::string ShowWorkOfDay(View sign, const DiaryEntry& entry, bool brief)
{
    const char* term = ShowWorkIcon(sign.Mode("work")["work"], entry, brief);
    return entry.IsTravelDay() && !brief ? DiaryManager::GetDiarySessionDetails(entry.GetTravel())
                                         : engine::Terms::Get(term);
}

std::string ShowDiaryDay(View sign, const DiaryEntry* entry, const Fixture* match, bool brief)
{
    if (match)
        return ShowOpponentOfDay(sign, *match);
    if (const DiaryEvent event = entry ? entry->RunningEvent() : DiaryEvent::none; event != DiaryEvent::none)
    {
        sign.Mode("event")["event"].Image(engine::FormatText("diary/{0}", event));
        return DiaryManager::GetEventStr(event);
    }
    if (entry && (entry->todaysEvent == DiaryEvent::recovery || entry->todaysEvent == DiaryEvent::training))
        return ShowWorkOfDay(sign, *entry, brief);
    sign.Mode("free");
    return {};
}

void ShowDiaryKey(View key)
{
    const auto planned = [](TrainingIntensity kind) {
        DiaryEntry day;
        day.Replan(DiaryEvent::training, static_cast<int>(kind));
        return day;
    };
    DiaryEntry recovery;
    recovery.Replan(DiaryEvent::recovery, -1);
    // What a sign means is the same in each of its colours.
    const std::vector<std::vector<DiaryEntry>> meanings = {
        {planned(TrainingIntensity::low), planned(TrainingIntensity::medium), planned(TrainingIntensity::high)},
        {planned(TrainingIntensity::gamePrepHome)},
        {planned(TrainingIntensity::gamePrepAwayNational)},
        {planned(TrainingIntensity::dayOff)},
        {recovery},
    };
    key.Rows(meanings, [](View row, const std::vector<DiaryEntry>& days) {
        row["signs"].Rows(
            days, [=](View sign, const DiaryEntry& day) { row["means"].Term(ShowWorkIcon(sign["work"], day, false)); });
    });
}
