/*
 * Paints a sky, the ground over it and, at night, one camera flash at a time in the stands.
 * RefreshBackground picks the sky and restarts the wait for a flash; Step counts that wait down
 * and moves the flash; Draw only reads what they left behind.
 */
#include "ui/small/rud_background.h"

#include "engine/scene/stage.h"
#include "engine/ui/painting/painter.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"

void RUDBackground::Created()
{
    // The day's number is the seed, so the same date gives the same run of draws.
    _chance.Seed(static_cast<std::uint64_t>(DateManager::gameDate.DayNumber()));
    _dateChanged = DateManager::DateChanged.Subscribe([this] { OnDateChanged(); });
}

void RUDBackground::FirstRun()
{
    const int weekday = DateManager::gameDate.Weekday();
    nightTime = weekday >= Monday && weekday <= Friday;
    RefreshBackground();
}

void RUDBackground::OnDateChanged()
{
    nightTime = false;
    RefreshBackground();
}

void RUDBackground::RefreshBackground()
{
    const bool isClear = _chance.Between(0, 99) >= 50;
    sky = engine::Color::FromHex(nightTime ? (isClear ? "182B6C" : "1E212C") : (isClear ? "8ADBFD" : "6DABC6"));
    timeToNextFlash = nightTime ? _chance.Real(0.5f, 2.5f) : 0;
    cameraFlash.reset();
}

void RUDBackground::Step()
{
    // By day the test ends before the countdown, so no flash is set.
    if (!nightTime || (timeToNextFlash -= static_cast<float>(engine::Time::FrameSeconds())) > 0)
        return;
    timeToNextFlash = _chance.Real(0.1f, 0.6f);
    cameraFlash = glm::vec2{_chance.Real(0, 1), _chance.Real(0, 1)};
}

void RUDBackground::Draw(engine::Painter& painter) const
{
    constexpr float kZenith = 0.45f, kFlashRadius = 1.5f;
    constexpr engine::Color kWhite{1, 1, 1, 1};
    painter.Box(GetRect().LocalBounds(),
                {.top = {sky.r * kZenith, sky.g * kZenith, sky.b * kZenith, 1}, .bottom = sky});
    const engine::Bounds stands = DrawGround(painter, nightTime);
    if (!cameraFlash)
        return;
    // A share of 0.5 in both directions lies in the middle of the stands, whatever size they are
    // drawn at.
    const glm::vec2 flash = stands.low + stands.Size() * *cameraFlash;
    painter.Box({flash - kFlashRadius, flash + kFlashRadius},
                {.top = kWhite, .bottom = kWhite, .radius = kFlashRadius, .shadow = kWhite, .shadowBlur = 6});
}
