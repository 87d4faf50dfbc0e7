#include "ui/kit/figures/pitch_view.h"

using engine::Bounds;

namespace kit
{
namespace
{
// In metres; the areas from the goal line, and to either side of the middle.
constexpr glm::vec2 kField{105, 68}, kPenaltyArea{16.5f, 20.16f}, kGoalArea{5.5f, 9.16f};
constexpr float kCircle = 9.15f, kPenaltySpot = 11;

constexpr float kVerge = 10; // units around the field
constexpr int kStripes = 12;
constexpr float kLeastShare = 0.6f; // of the height that its shape asks for

/// From the pitch's upper left corner.
struct Standing
{
    engine::Rect* rect;
    glm::vec2 middle, size;

    void MoveBy(glm::vec2 step, glm::vec2 pitch)
    {
        middle = glm::max(glm::min(middle + step, pitch - size / 2.0f), size / 2.0f);
    }
};

/// Two who are in each other's way each step aside by the shorter way, and from exactly the same line to either side of
/// it. All move at once, so a shape stays symmetrical. In a line that is too long for the pitch that frees nobody: then
/// whoever is hemmed in most leaves it by the longer way, and two rounds let the others close up before the next does.
/// Where that goes round in circles, some do so by lot.
void StepApart(std::vector<Standing>& all, glm::vec2 pitch)
{
    constexpr int kMostRounds = 4000, kPatience = 200, kLots = 11;
    constexpr float kOvershoot = 0.3f;
    float deepest = 1;
    for (int round = 0; round < kMostRounds && deepest > 0; ++round)
    {
        const int patienceLost = round / kPatience;
        const bool isStuck = patienceLost > 0 && round % 3 == 0;
        const float deep = std::exchange(deepest, 0.0f) / 2;
        const std::vector<Standing> before = all;
        for (std::size_t one = 0; one < all.size(); ++one)
            for (std::size_t other = 0; other < all.size(); ++other)
            {
                const glm::vec2 away = before[one].middle - before[other].middle;
                const glm::vec2 overlap = (before[one].size + before[other].size) / 2.0f - glm::abs(away);
                const float depth = std::min(overlap.x, overlap.y);
                if (one == other || depth <= 0)
                    continue;
                deepest = std::max(deepest, depth);
                const bool isNext = patienceLost % 2 == 1
                                        ? depth >= deep
                                        : (round / 3 * 7 + static_cast<int>(one + other) * 5) % kLots == 0;
                const bool leavesLine = isStuck && isNext;
                const int axis = (overlap.x < overlap.y) != leavesLine ? 0 : 1;
                glm::vec2 step(0);
                const bool isFirst = away[axis] != 0 ? away[axis] < 0 : one < other;
                step[axis] = (overlap[axis] / 2 + kOvershoot) * (isFirst ? -1 : 1);
                all[one].MoveBy(step, pitch);
            }
    }
}
}

void PitchView::Shape(engine::LayoutValues& values)
{
    _lines = values.Color("lines", {});
    _stripes = values.Color("stripes", {});
    _upright = values.Bool("upright", false);
    _turns = values.Bool("turns", false);
    _keepsApart = values.Bool("apart", false);
    GetRect().Changed();
}

float PitchView::PreferredHeight(float forWidth) const
{
    return (forWidth - 2 * kVerge) * (_upright ? kField.x / kField.y : kField.y / kField.x) + 2 * kVerge;
}

float PitchView::LeastHeight(float forWidth) const
{
    return GetRect().GetWish().minHeight > 0 ? 0 : kLeastShare * PreferredHeight(forWidth);
}

glm::vec2 PitchView::FromUpperLeft(glm::vec2 spot, glm::vec2 size) const
{
    return kVerge + (size - 2 * kVerge) * (IsUpright(size) ? glm::vec2(spot.y, 1 - spot.x) : spot);
}

glm::vec2 PitchView::ToLocal(glm::vec2 spot) const
{
    const Bounds all = GetRect().LocalBounds();
    const glm::vec2 place = FromUpperLeft(spot, all.Size());
    return {all.low.x + place.x, all.high.y - place.y};
}

// Whoever stands near a line is moved in far enough to be seen whole.
void PitchView::Arrange(glm::vec2 size)
{
    std::vector<Standing> all;
    for (engine::Rect* child : GetRect().Children())
        if (child->StandsInLine())
        {
            const Spot* spot = child->Get<Spot>();
            const float width = std::min(child->PreferredWidth(), size.x);
            const glm::vec2 own(width, child->PreferredHeight(width));
            const glm::vec2 middle = FromUpperLeft(spot ? spot->Where() : glm::vec2(0.5f), size);
            all.emplace_back(child, middle, own).MoveBy({0, 0}, size);
        }
    if (_keepsApart)
        StepApart(all, size);
    for (const Standing& each : all)
        each.rect->PutAt(each.middle - each.size / 2.0f, each.size);
}

void PitchView::Draw(engine::Painter& painter) const
{
    const Bounds all = GetRect().LocalBounds();
    for (float stripe = 1; stripe < kStripes - 1; stripe += 2)
    {
        const glm::vec2 from = ToLocal({stripe / (kStripes - 1), 0}), to = ToLocal({(stripe + 1) / (kStripes - 1), 0});
        painter.Fill(IsUpright(all.Size()) ? Bounds{{all.low.x, from.y}, {all.high.x, to.y}}
                                           : Bounds{{from.x, all.low.y}, {to.x, all.high.y}},
                     _stripes.Get());
    }
    DrawLines(painter);
}

// However the pitch is stretched, circles stay round.
void PitchView::DrawLines(engine::Painter& painter) const
{
    const auto between = [&](glm::vec2 one, glm::vec2 other) {
        const glm::vec2 a = ToLocal(one), b = ToLocal(other);
        return Bounds{glm::min(a, b), glm::max(a, b)};
    };
    const auto outline = [&](const Bounds& bounds, float radius = 0) {
        painter.Box(
            bounds.Inset({-0.5f, -0.5f}),
            {.top = {0, 0, 0, 0}, .bottom = {0, 0, 0, 0}, .radius = radius, .border = _lines.Get(), .borderWidth = 1});
    };
    const float radius = glm::distance(ToLocal({0, 0}), ToLocal({kCircle / kField.x, 0}));
    const auto circle = [&](float along) {
        outline(Bounds::Around(ToLocal({along, 0.5f}), glm::vec2(2 * radius)), radius + 1);
    };

    outline(between({0, 0}, {1, 1}));
    outline(between({0.5f, 0}, {0.5f, 1}));
    circle(0.5f);
    for (const float goal : {0.0f, 1.0f})
    {
        const auto along = [&](float metres) { return std::abs(goal - metres / kField.x); };
        for (const glm::vec2 area : {kPenaltyArea, kGoalArea})
            outline(between({goal, 0.5f - area.y / kField.y}, {along(area.x), 0.5f + area.y / kField.y}));
        painter.Dot(ToLocal({along(kPenaltySpot), 0.5f}), 1.5f, _lines.Get());
        painter.BeginClip(between({along(kPenaltyArea.x), 0}, {0.5f, 1}));
        circle(along(kPenaltySpot));
        painter.EndClip();
    }
}

void Spot::Set(glm::vec2 spot)
{
    _spot = spot;
    if (engine::Rect* pitch = Get<engine::Rect>()->Parent())
        pitch->Changed();
}

void Drawing::Draw(engine::Painter& painter) const
{
    const PitchView* pitch = Get<PitchView>();
    const Bounds all = GetRect().LocalBounds();
    if (_draw)
        _draw(Sketch(painter, [&](glm::vec2 point) { return pitch ? pitch->ToLocal(point) : all.At(point); }));
}
}
