#include "screens/match_day/live/flow_of_play.h"

#include "engine/ui/layout/theme.h"
#include "presentation/inks.h"
#include "screens/match_day/match_look.h"
#include "ui/kit/figures/sketch.h"

#include <glm/geometric.hpp>

namespace
{
constexpr float kSecondsToFade = 0.1f, kSecondsOfTrail = 0.3f;
constexpr float kBallsPace = 12; // shares of the way that is left, in a second

glm::vec2 SizeOf(const Sketch& pitch) { return glm::abs(pitch.ToLocal({1, 1}) - pitch.ToLocal({0, 0})); }
}

glm::vec2 FlowOfPlay::ChevronSpot(int team, int chevron)
{
    const float along = 0.24f + 0.17f * static_cast<float>(chevron);
    return {team == 0 ? along : 1 - along, 0.5f};
}

void FlowOfPlay::PlaceBall(glm::vec2 spot)
{
    _ball = _target = spot;
    _trail.clear();
}

void FlowOfPlay::ShowTeam(int team)
{
    teamOnShow = team;
    _alpha[1 - team] = 0;
}

void FlowOfPlay::Step(float seconds)
{
    constexpr float kArrived = 0.001f;
    for (int team = 0; team < 2; ++team)
    {
        const float change = (team == teamOnShow ? seconds : -seconds) / kSecondsToFade;
        _alpha[team] = std::clamp(_alpha[team] + change, 0.0f, 1.0f);
    }
    for (Trace& trace : _trail)
        trace.age += seconds;
    while (!_trail.empty() && _trail.back().age > kSecondsOfTrail)
        _trail.pop_back();
    if (glm::distance(_ball, _target) < kArrived || seconds <= 0)
        return;
    _trail.push_front({_ball, 0});
    _ball = glm::mix(_ball, _target, std::min(kBallsPace * seconds, 1.0f));
}

/// The foremost is the brightest, and has an edge that sets any shirt off from the grass.
void FlowOfPlay::DrawChevrons(const Sketch& pitch) const
{
    const float height = std::min(0.34f * SizeOf(pitch).y, 0.21f * SizeOf(pitch).x);
    for (int team = 0; team < 2; ++team)
    {
        if (_alpha[team] == 0)
            continue;
        const std::string image = (team == 0) != flipped ? "match_day/chevron-right" : "match_day/chevron-left";
        const Ink tone = MatchLook::Tone(team);
        for (int chevron = 0; chevron <= lit[team]; ++chevron)
        {
            const auto bounds =
                engine::Bounds::Around(pitch.ToLocal(OnScreen(ChevronSpot(team, chevron))), {height * 2 / 3, height});
            const float alpha = _alpha[team] * (1 - 0.22f * static_cast<float>(lit[team] - chevron));
            pitch.painter.Picture(bounds, image, tone.WithAlpha(alpha));
            pitch.painter.Picture(bounds, image + "-edge", kPaper.WithAlpha(chevron == lit[team] ? alpha : alpha / 4));
        }
    }
}

void FlowOfPlay::DrawBall(const Sketch& pitch) const
{
    const float size = std::clamp(SizeOf(pitch).x / 36, 13.0f, 24.0f);
    const auto onShow = [this](glm::vec2 spot) {
        return glm::vec2{OnScreen(spot).x, onTouchline ? 0 : OnScreen(spot).y};
    };
    glm::vec2 from = onShow(_ball);
    if (showsDanger)
        pitch.Glow(from, engine::Theme::Get("warn").WithAlpha(0.8f), 0.08f);
    for (const Trace& trace : _trail)
    {
        const float freshness = 1 - trace.age / kSecondsOfTrail;
        pitch.Line(from, onShow(trace.spot), kPaper.WithAlpha(0.45f * freshness), 0.3f * size * freshness + 1);
        from = onShow(trace.spot);
    }
    pitch.Picture(onShow(_ball), "icons/football", size);
}
