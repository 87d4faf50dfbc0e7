#include "screens/hub/calendar_display.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/input.h"
#include "engine/ui/rect.h"
#include "engine/ui/tweener.h"
#include "messages/ticker_tape_list.h"
#include "presentation/competitions/diary_day.h"
#include "presentation/emblems/competition_badge.h"
#include "ui/kit/view.h"
#include "ui/panels/ui_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"

namespace
{
constexpr int kDayCards = 10; // yesterday, today, and enough to fill the row while it slides

bool IsWindowMonth(Date day) { return day.Month() == July || day.Month() == August || day.Month() == January; }

void SetDate(View card, Date day)
{
    card.Mode("free");
    card["date"].Text(DateLabel(day, "ddd dd"));
    card["what"].Text("");
    card["window"].Show(IsWindowMonth(day));
    card["break"].Show(CompetitionManager::IsInternationalBreak(day, false));
    if (!MyClub())
        return;
    const Fixture* match = FixtureManager::GetFixtureForClubOnDate(MyClub(), day);
    card["what"].Text(ShowDiaryDay(card, User().diary.GetDaysEvent(day), match, true));
    if (match)
        card["competition"].As<CompetitionBadge>().SetCompetition(match->_compID);
}

bool WantsToStop()
{
    using engine::Input;
    return !Input::Touches().empty() || Input::IsHeld(engine::MouseButton::Left) || !Input::Presses().empty();
}
}

void CalendarDisplay::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    m_allowBackOnEsc = false;
    _isActive = true;
    _displayDate = DateManager::gameDate;
    _tweenProgress.reset();
    View(*this).Mode("running");
    ShowDays();
}

void CalendarDisplay::BringInCompleteEvent()
{
    BasePanel::BringInCompleteEvent();
    if (!IsShown() || std::exchange(_isRunning, true))
        return;
    UIManager::Instance()->LockInput();
    GameController::Instance()->Advance();
}

void CalendarDisplay::ShowDays()
{
    const View strip = *this;
    strip["month"].Text(DateLabel(_displayDate, "MMMM yyyy"));
    strip["windowOpen"].Show(IsWindowMonth(_displayDate));
    strip["internationals"].Show(CompetitionManager::IsInternationalBreak(_displayDate, false));
    _entries.clear();
    strip["days"].Repeat(kDayCards, [this](View card, int index) {
        _entries.emplace_back(card.GetNode());
        SetDate(card, _displayDate.AddDays(index - 1));
    });
}

/// Today's card is half as wide again as the others, and a quarter higher. In a slide it hands both to tomorrow's.
void CalendarDisplay::PlaceCards()
{
    constexpr float kCardsAcross = 8, kCardsAcrossUpright = 5.25f, kGap = 4;
    const glm::vec2 row = View(*this)["days"].As<engine::Rect>().Size();
    const float standard = row.x / (engine::Screen::IsLandscape() ? kCardsAcross : kCardsAcrossUpright);
    const float slid = engine::Tweener::Ease(engine::Tweener::Type::Quadratic_EaseInOut, _tweenProgress.value_or(0));
    float left = -standard * slid;
    for (int index = 0; engine::Node * card : _entries)
    {
        const float today = index == 1 ? 1 - slid : index == 2 ? slid : 0;
        const glm::vec2 size(standard * (1 + 0.5f * today), row.y * (0.8f + 0.2f * today));
        card->Get<engine::Rect>()->PutAt({left, (row.y - size.y) / 2}, {size.x - kGap, size.y});
        View(*card).Mark("chosen", today > 0.5f);
        left += size.x;
        ++index;
    }
}

/// Without a club the days don't wait for the strip, so it hurries when it has fallen behind.
void CalendarDisplay::Slide(float seconds)
{
    const int daysBehind = DateManager::gameDate - _displayDate;
    if (daysBehind <= 0)
        return;
    _tweenProgress = _tweenProgress.value_or(0) + seconds * static_cast<float>(daysBehind) / _dayLength;
    if (*_tweenProgress < 1)
        return;
    _tweenProgress.reset();
    _displayDate = _displayDate.AddDays(1);
    ShowDays();
}

void CalendarDisplay::ActivePanelUpdate()
{
    GameController* game = GameController::Instance();
    if (_isRunning && game)
    {
        if (WantsToStop() && game->IsAdvancing())
        {
            game->HaltAdvance();
            View(*this).Mode("stopping");
        }
        Slide(static_cast<float>(engine::Time::FrameSeconds()));
        if (_displayDate >= DateManager::gameDate)
        {
            game->ResumeAdvance();
            if (!game->IsAdvancing()) // it has stopped, or never started
                StartRoutine(Exit());
        }
    }
    PlaceCards();
}

engine::Routine CalendarDisplay::Exit()
{
    _isRunning = false;
    co_await engine::Seconds(0.3);
    UIManager::Instance()->UnlockInput();
    Dismiss();
}

void CalendarDisplay::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    if (std::exchange(_isRunning, false)) // sent away from outside
        UIManager::Instance()->UnlockInput();
    _isActive = false;
    TickerTapeList::ShowNextMessage();
}
