#include "ui/panels/catalogue.h"

#include "screens/competitions/diary/diary_add_remove_event_pop_up.h"
#include "screens/competitions/diary/diary_panel.h"
#include "screens/competitions/diary/friendly_team_select.h"
#include "show/competitions.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

static constexpr const char* kBeforePreSeason = "manager 2026-06-23";

/// Opens next month's plan, and gives its first day that is like this.
static Date PlanAndFind(const std::function<bool(DiaryPlan&, Date)>& isLikeThis)
{
    Show::NextMonthsDiary();
    DiaryPlan& plan = *PanelManager::Get<DiaryPanel>()->PlanFor(DateManager::GetDate().AddMonths(1));
    Date day = plan.FirstDay();
    while (!isLikeThis(plan, day))
        day = day.AddDays(1);
    return day;
}

static void ListDiary(Catalogue& area)
{
    const auto isFree = [](DiaryPlan& plan, Date day) { return plan.GetPotentialEvents(day).size() > 4; };
    const auto isTravel = [](DiaryPlan& plan, Date day) { return plan.On(day).IsTravelDay(); };
    const auto openDay = [](auto isLikeThis) {
        return [=](auto&) { PanelManager::Get<DiaryPanel>()->OnSelectEntry(PlanAndFind(isLikeThis)); };
    };

    area.Screen<DiaryPanel>(Layer::Overlay, SceneID::Hub)
        .SetUp(&DiaryPanel::ShowDiaryReadOnly)
        .Variant("plan")
        .From(kBeforePreSeason)
        .SetUp([=](DiaryPanel& diary) {
            const Date day = PlanAndFind(isFree);
            diary.PlanFor(day)->OnSetEvent(day, DiaryEvent::trainingCamp);
            diary.RefreshPanel();
        });
    area.Step("plan-next-month", [](auto&) { User().diary.SetupNextMonthsDiary(DateManager::GetDate()); });
    area.Answer(Show::Diary, &DiaryPanel::ShowDiaryReadOnly);
    area.Answer(Show::NextMonthsDiary, &DiaryPanel::ShowNextMonthsDiary);
    area.Answer<DiaryPanel>(Show::TodaysBoosts, [](DiaryPanel& diary) { diary.SetOpenOnEditingToday(false); });
    area.Answer<DiaryPanel>(Show::SquadDayOff, [](DiaryPanel& diary) { diary.SetOpenOnEditingToday(true); });

    area.Screen<DiaryAddRemoveEventPopUp>(Layer::PopUp, SceneID::Hub)
        .From(kBeforePreSeason)
        .SetUp(openDay(isFree))
        .Variant("travel")
        .SetUp(openDay(isTravel))
        .Variant("today")
        .Before([] {
            DateManager::SetDate(Date(2026, 7, 2));
            User().diary.InitialiseDiary();
        })
        .SetUp([](auto&) { Show::SquadDayOff(); });

    area.Screen<FriendlyTeamSelect>(Layer::Overlay, SceneID::Hub).From(kBeforePreSeason).SetUp([=](auto& choice) {
        const Date day = PlanAndFind(isFree);
        choice.SetGameDate(*PanelManager::Get<DiaryPanel>()->PlanFor(day), day);
    });
}

static const Catalogue::Entry kDiaryScreens("competitions/diary", ListDiary);
