#include "ui/small/night_match.h"

#include "engine/ui/painting/painter.h"

#include <algorithm>

using engine::Bounds;

// Where things are in the drawings, in their own units.
constexpr glm::vec2 kStadium{640, 415};
constexpr float kRoof = 45; // below the upper edge
constexpr float kTopRow = 80;
constexpr float kFarEndOfPitch = 149;
constexpr glm::vec2 kFloodlight{260, 640};
constexpr glm::vec2 kLamps{130, 122}; // from the upper left corner

// Where they stand on the screen, as shares of its height and width.
constexpr float kPitchHeight = 0.44f;
constexpr float kLowestPitchHeight = 0.2f;
constexpr float kRoofHeight = 0.64f;
constexpr float kLampsHeight = 0.83f;
constexpr float kLampsFromSide = 0.13f;

constexpr engine::Color kPlain{1, 1, 1, 1};

static void DrawFloodlight(engine::Painter& painter, glm::vec2 lamps, float scale)
{
    const glm::vec2 low = lamps - glm::vec2(kLamps.x, kFloodlight.y - kLamps.y) * scale;
    painter.Picture({low, low + kFloodlight * scale}, "start/floodlight", kPlain);
}

Bounds NightMatch::DrawGround(engine::Painter& painter, bool isLit) const
{
    const Bounds all = GetRect().LocalBounds();
    const glm::vec2 size = all.Size();
    const float middle = (all.low.x + all.high.x) / 2;
    painter.BeginClip(all);

    const glm::vec2 lamps{size.x * (0.5f - kLampsFromSide), all.low.y + size.y * kLampsHeight};
    const float lampScale = std::clamp(std::min(size.x, size.y) / 800, 0.5f, 2.0f);
    DrawFloodlight(painter, {middle - lamps.x, lamps.y}, lampScale);
    DrawFloodlight(painter, {middle + lamps.x, lamps.y}, lampScale);

    // The stands reach both sides and the pitch reaches the lower edge. The wider the screen, the higher the stands:
    // then the pitch sinks, so that the sky keeps its share.
    const float stands = (kFarEndOfPitch - kRoof) * size.x / kStadium.x;
    const float pitch = std::clamp(size.y * kRoofHeight - stands, size.y * kLowestPitchHeight, size.y * kPitchHeight);
    const float scale = std::max(size.x / kStadium.x, pitch / (kStadium.y - kFarEndOfPitch));
    const glm::vec2 low{middle - kStadium.x * scale / 2, all.low.y + pitch - (kStadium.y - kFarEndOfPitch) * scale};
    painter.Picture({low, low + kStadium * scale}, "start/stadium", kPlain);

    // The light falls from the lamps to the far end of the pitch.
    if (isLit)
        painter.Picture({{middle - lamps.x, all.low.y + pitch}, {middle + lamps.x, lamps.y}}, "start/beams", kPlain);
    painter.EndClip();
    const float seats = (kFarEndOfPitch - kTopRow) * scale;
    return {{all.low.x, all.low.y + pitch}, {all.high.x, all.low.y + pitch + seats}};
}
