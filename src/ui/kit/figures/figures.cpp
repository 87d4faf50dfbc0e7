#include "ui/kit/figures/figures.h"

#include "engine/core/numbers.h"
#include "engine/ui/layout/theme.h"
#include "squad/match_practice.h"
#include "ui/kit/motion/entrances.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

using engine::Bounds;

namespace kit
{
namespace
{
struct Band
{
    double from;
    const char* style;
};
constexpr Band kRatingBands[] = {{90, "rating-gold"},  {85, "rating-silver"}, {80, "rating-bronze"},
                                 {70, "rating-green"}, {60, "rating-yellow"}, {50, "rating-orange"},
                                 {0, "rating-red"}};
constexpr Band kGradeBands[] = {{6.95, "good"}, {5.95, "warn"}, {0, "bad"}}; // as the mark is written, to one decimal

constexpr int kStarCount = 5;

const char* BandOf(std::span<const Band> bands, double value)
{
    return std::find_if(bands.begin(), bands.end() - 1, [&](const Band& band) { return value >= band.from; })->style;
}

std::string WholeOrUnknown(std::optional<double> value)
{
    return value ? std::to_string(engine::Truncate(*value)) : "?";
}
}

void Bar::SetRange(double lowest, double highest)
{
    _lowest = lowest;
    _highest = highest;
}

float Bar::Share() const
{
    const double share = _highest > _lowest ? (_value - _lowest) / (_highest - _lowest) : 0;
    return share > 0 ? static_cast<float>(std::min(share, 1.0)) : 0;
}

void Bar::Shape(engine::LayoutValues& values)
{
    _fill = values.Look().color.Get();
    _track = values.Color("track", {});
    if (values.Text("graded") == "sharpness")
        _graded = true, _fairAt = kFairSharpness / 100;
    else
        _graded = values.Bool("graded", false);
    _round = values.Bool("round", false);
    _parted = values.Bool("parted", false);
    const float most = values.Real("most", 100), value = values.Real("value", 0);
    if (std::exchange(_isNew, false))
        _highest = most, _value = value;
}

engine::Color Bar::FillColor() const
{
    if (_sides)
        return _sides->first;
    if (!_graded)
        return _fill.Get();
    constexpr float kBad = 0.3f;
    const float share = Share();
    if (share < _fairAt)
        return Blend(engine::Theme::Get("bad"), engine::Theme::Get("warn"),
                     std::max(share - kBad, 0.0f) / (_fairAt - kBad));
    return Blend(engine::Theme::Get("warn"), engine::Theme::Get("good"), (share - _fairAt) / (1 - _fairAt));
}

void Bar::Draw(engine::Painter& painter) const
{
    constexpr float kRingWidth = 7, kPartedBy = 4;
    const Bounds all = GetRect().LocalBounds();
    if (_round)
    {
        const float radius = std::min(all.Size().x, all.Size().y) / 2;
        painter.Box(Bounds::Around(all.Middle(), glm::vec2(2 * radius)), {.top = {0, 0, 0, 0},
                                                                          .bottom = {0, 0, 0, 0},
                                                                          .radius = radius,
                                                                          .border = _track.Get(),
                                                                          .borderWidth = kRingWidth});
        if (Share() > 0)
            painter.Arc(all.Middle(), radius - kRingWidth / 2, 90, 90 - 360 * Share(), kRingWidth, FillColor());
        return;
    }
    const float height = all.Size().y;
    const float ends = all.low.x + (Share() > 0 ? std::max(height, all.Size().x * Share()) : -kPartedBy);
    if (const float rest = _parted ? ends + kPartedBy : all.low.x; rest < all.high.x)
        painter.Fill({{rest, all.low.y}, all.high}, _sides ? _sides->second : _track.Get(), height);
    if (Share() > 0)
        painter.Fill({all.low, {ends, all.high.y}}, FillColor(), height);
}

float Stars::PreferredWidth() const { return kStarCount * GetRect().GetWish().height; }

void Stars::Draw(engine::Painter& painter) const
{
    const Bounds all = GetRect().LocalBounds();
    const auto draw = [&](engine::Color color) {
        for (float star = 0; star < kStarCount; ++star)
            painter.Picture({all.At({star / kStarCount, 0}), all.At({(star + 1) / kStarCount, 1})}, "icons/star-filled",
                            color);
    };
    draw(_track.Get());
    painter.BeginClip({all.low, all.At({Share(), 1})});
    draw(FillColor());
    painter.EndClip();
}

void StatBar::SetValue(std::optional<double> value)
{
    View(*this)["bar"].Value(value);
    View(*this)["text"].Text(WholeOrUnknown(value)).Style(value ? "" : "muted");
}

void StatBar::SetRange(double lowest, double highest) { View(*this)["bar"].Range(lowest, highest); }

void Rating::SetValue(std::optional<double> value)
{
    View(*this).Text(WholeOrUnknown(value)).Style(value ? BandOf(kRatingBands, *value) : "");
}

void Grade::SetValue(std::optional<double> value)
{
    View(*this)
        .Text(value ? engine::FormatValue(*value).ToText("0.0") : "–")
        .Style(value ? BandOf(kGradeBands, *value) : "");
}

void Morale::SetValue(std::optional<double> value)
{
    constexpr const char* kFaces[] = {"morale-very-happy", "morale-happy", "morale-okay", "morale-unhappy",
                                      "morale-very-unhappy"};
    const auto morale = static_cast<float>(value.value_or(0));
    View(*this).Icon(value ? kFaces[static_cast<int>(Utils::GetMoraleState(morale))] : "help");
    if (engine::Node* word = engine::Styled::FindPart(GetNode(), "text"))
        View(*word).Text(value ? Utils::GetMoraleString(morale) : "");
}

void Trend::SetValue(std::optional<double> value)
{
    const double change = value.value_or(0);
    View(*this).Icon(change > 0 ? "trend-up" : change < 0 ? "trend-down" : "trend-level");
    View(*this).Style(change > 0 ? "good" : change < 0 ? "bad" : "muted");
}

void Count::SetValue(std::optional<double> value)
{
    constexpr int kMostWritten = 99;
    const int before = std::exchange(_count, engine::Truncate(value.value_or(0)));
    if (auto* swelling = Get<UIPopupAnimator>(); swelling && _count > before)
        swelling->Play();
    View(*this).Text(_count > kMostWritten ? std::to_string(kMostWritten) + "+" : std::to_string(_count));
}
}
