/*
 * Paints the parts of a drawing onto an easel in plain colours, then reads the pixels back to tell
 * where they are solid. An Outline samples that once for each of its angles, and can then be
 * smoothed, altered and read between the samples. The walk through nested shapes stands apart and
 * needs no easel.
 */
#include "tools/models/heads/tracing.h"

namespace heads
{
Tracing::Tracing(const engine::Sheet& sheet, const std::vector<std::string>& parts)
{
    for (const char* swatch : {"hair", "hairDark", "hairLight", "dye", "band"})
        _easel.SetColor(swatch, {1, 1, 1, 1});
    // Covers reads only the red channel, so skin is solid for a head and a hole in anything else.
    // The first part decides for the whole list, which must not be empty.
    const bool isOfSkin = parts.front().starts_with("head");
    _easel.SetColor("skin", {isOfSkin ? 1.0f : 0.0f, 0, 0, 1});
    _easel.LookAt({{0, 0}, {100, 100}});
    for (const std::string& part : parts)
        if (sheet.Has(part))
            _easel.Draw(sheet, part);
}

bool Tracing::Covers(vec2 point) const
{
    constexpr int kSolid = 200; // stubble and shaved sides stay below it, and are only painted
    // The point {0, 0} becomes (50, 44), then pixel (200, 176). Points off the drawing take the
    // value of the nearest edge pixel.
    const glm::ivec2 pixel = glm::clamp(glm::ivec2(Flipped(point) * float(kPixelsAUnit)), 0, kSize - 1);
    return _easel.Result()[4 * (pixel.y * kSize + pixel.x)] > kSolid;
}

float Tracing::Reach(vec2 from, vec2 direction) const
{
    // From the outside in, so that a gap nearer the middle doesn't cut the length short.
    for (float reach = 48; reach > 0; reach -= 0.125f)
        if (Covers(from + direction * reach))
            return reach;
    return 0;
}

Outline::Outline(const Tracing& tracing)
{
    Change([&](float angle, float) { return tracing.Reach({0, 0}, Towards(angle)); });
}

float Outline::At(float angle) const
{
    // The added turn keeps angles down to -2 pi from giving a negative index: -pi / 2 becomes 0.75
    // * 120 = 90.
    const float place = (angle / (2 * kPi) + 1) * kAngles;
    const int before = static_cast<int>(place);
    return glm::mix(_lengths[before % kAngles], _lengths[(before + 1) % kAngles], place - before);
}

Outline& Outline::Soften(int rounds)
{
    while (rounds-- > 0)
    {
        // The means need the old neighbours, and the loop overwrites them as it goes.
        const auto was = _lengths;
        for (int i = 0; i < kAngles; ++i)
            _lengths[i] = (was[(i + kAngles - 1) % kAngles] + was[i] + was[(i + 1) % kAngles]) / 3;
    }
    return *this;
}

Outline& Outline::Change(const std::function<float(float, float)>& change)
{
    for (int i = 0; i < kAngles; ++i)
        _lengths[i] = change(2 * kPi * i / kAngles, _lengths[i]);
    return *this;
}

void ForEachShape(const engine::Sheet& sheet, const engine::Sheet::Part& part,
                  const std::function<void(const engine::Sheet::Part&, const engine::Placing&)>& visit,
                  engine::Placing placing)
{
    // Placings build up from the outside in, and both the used part and the inner ones start from
    // this product.
    placing = placing * part.placing;
    visit(part, placing);
    if (!part.uses.empty())
        ForEachShape(sheet, sheet.GetPart(part.uses), visit, placing);
    for (const engine::Sheet::Part* inner : part.parts)
        ForEachShape(sheet, *inner, visit, placing);
}
}
