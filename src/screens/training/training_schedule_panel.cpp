#include "screens/training/training_schedule_panel.h"

#include "calendar/training/training_intensity.h"
#include "calendar/training/training_policy.h"
#include "calendar/training/training_texts.h"
#include "calendar/training/user_training.h"
#include "engine/text/terms.h"
#include "screens/training/training_look.h"
#include "show/training.h"
#include "squad/match_practice.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void TrainingSchedulePanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Intensity", [this](int intensity) {
        TrainingPolicy::OnToggleIntensity(intensity);
        RefreshSoon();
    });
    layout.On("Take", [] { TrainingPolicy::OnTakeTraining(); });
    layout.On("Plan", std::cref(Show::TrainingPlanner));
    layout.On("Effectiveness", std::cref(Show::TacticalEffectiveness));
}

void TrainingSchedulePanel::RefreshPanel()
{
    const Club* club = MyClub();
    if (!club)
        return;
    const View screen = *this;
    screen.Mark("coaching", IsFootballRole(User().userRole));
    TrainingLook::ShowHost(screen["host"], StaffType::HeadCoach);
    screen["squad"].Bars({{"Fitness", club->_squadController->GetAverageSquadCondition()},
                          {"Sharpness", club->_squadController->GetAverageSquadSharpness(), kFairSharpness}});

    const DiaryEntry* planned = User().diary.GetScheduleForToday();
    const DiaryEntry today = planned ? *planned : DiaryEntry();
    TrainingLook::ShowDay(screen["today"], DateManager::GetDate(), today, 0);
    screen["today"]["date"].Term("TrainingToday");
    screen["taken"].Show(User().userMessageData.managerTookTodaysTraining);
    const bool mayTake = UserTraining::IsPossible(), isDayOff = today.IsDayOff();
    screen["take"].Show(mayTake).Term(isDayOff ? "CancelDayOff" : "TakeTraining").Style(isDayOff ? "" : "primary");
    screen["plan"].Style(mayTake && !isDayOff ? "" : "primary");
    ShowIntensity();
    ShowFocus();
}

void TrainingSchedulePanel::ShowIntensity()
{
    struct Look
    {
        const char *info, *icon, *style;
    };
    constexpr Look kIntensities[] = {
        {"VeryIntenseInfo", "heat", "bad"}, {"BalancedInfo", "pulse", "warn"}, {"RelaxedInfo", "rest", "good"}};
    const View screen = *this;
    const int intensity = std::clamp(User().trainingIntensity, 0, 2);
    screen["intensity"].Choose(intensity);
    if (const std::optional<Date> day = GetDayOfPreSeasonIntensity())
        screen["intensityInfo"].Term("TrainingHardFrom", Utils::ToDateString(*day, "d MMMM"));
    else if (const std::optional<Date> monday = GetDayOfNewSeasonIntensity())
        screen["intensityInfo"].Term("TrainingBalancedFrom", Utils::ToDateString(*monday, "d MMMM"));
    else
        screen["intensityInfo"].Term(kIntensities[intensity].info);
    screen["intensitySign"].Icon(kIntensities[intensity].icon).Style(kIntensities[intensity].style);
}

void TrainingSchedulePanel::ShowFocus()
{
    // In the order of TrainingFocus.
    constexpr const char* kIcons[] = {"cone", "shield", "ball", "bolt", "goal", "board", "flag", "people", "weights"};
    const auto chosen = static_cast<TrainingFocus>(User().TrainingFocus);
    const bool isAboutPlayers = TrainingPolicy::IsAboutPlayers(chosen);
    const char* info = isAboutPlayers                      ? "TrainingFocusOnPlayers"
                       : chosen == TrainingFocus::Balanced ? "TrainingFocusBalanced"
                                                           : "TrainingFocusWeekly";
    if (chosen == TrainingFocus::Defending ||
        chosen == TrainingFocus::Attacking) // their set pieces are trained elsewhere
        info = "TrainingFocusWeeklyNoSetPieces";
    if (!IsFootballRole(User().userRole)) // his staff drill the squad for one match at a time
        info = isAboutPlayers ? "TrainingFocusOnPlayersOnly" : "TrainingFocusByStaff";
    const View words = View(*this)["focusInfo"].Term(info);
    const Date start = TrainingPolicy::FocusCountsFrom();
    if (IsFootballRole(User().userRole) && start > DateManager::gameDate.AddDays(7))
    {
        // What the focus does to the drills it does every week all the same.
        const std::string sessions =
            Utils::StringFormat(engine::Terms::Get("TrainingFocusFrom"), Utils::ToDateString(start, "d MMMM"));
        words.Text(engine::Terms::Join(engine::Terms::Get(info), sessions));
    }
    View(*this)["focus"].Rows(kIcons, [this](View tool, const char* icon, int focus) {
        tool.Text(GetTrainingFocusText(focus)).Icon(icon).Mark("chosen", focus == User().TrainingFocus);
        tool.OnClick([this, focus] {
            User().TrainingFocus = focus;
            RefreshSoon();
        });
    });
}
