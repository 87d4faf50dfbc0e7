/*
 * Cuts the pieces of a garment out of a body surface and collects them by swatch. A piece starts
 * from Body or from cloth already cut, is narrowed by fields such as a Neckline, and ends in Sew,
 * which merges it into the garment. Trim lifts a piece before sewing it, and Detail passes it on
 * only for near figures. Edging and Cuffs expect cloth that already ends at the neckline and the
 * sleeve, since they cut only their inner border.
 */
#include "tools/models/bodies/tailor.h"

#include "presentation/bodies/cloth_layout.h"

namespace bodies
{
float Neckline::operator()(const Point& point) const
{
    // The scoop rises from `lowest` in the middle to `nape` at `half`. With the defaults, x =
    // 0.031 gives about 1.510.
    const float scoop = lowest + std::max(nape - lowest, 0.0f) * std::pow(std::abs(point.at.x) / half, roundness);
    // The sloping nape limit holds all round, but the scoop only where z is positive; behind, min
    // picks the negative z and lets the cloth pass.
    return std::max(point.at.y - nape + 0.3f * point.at.z, std::min(point.at.y - scoop, point.at.z));
}

Neckline Neckline::Wider(float by) const
{
    // Moving a slanted line sideways by some distance lowers it by more than that, by the
    // hypotenuse of its slope; this matters for a V, while rounder necks are nearly level at the
    // bottom.
    const float steepness = roundness > 1.5f ? 1 : std::hypot(1.0f, (nape - lowest) / half);
    return {lowest - by * steepness * 0.85f, half + by, roundness, nape - by * 0.6f};
}

const Surface& Tailor::Body(Fit sleeves) const
{
    // Shared by all tailors, so each kind of body is built once. References handed out stay valid
    // because a std::map does not move its entries.
    static std::map<std::tuple<Gender, bool, Fit>, Surface> bodies;
    Surface& body = bodies[{physique.gender, physique.isNear, sleeves}];
    if (body.points.empty())
        body = UpperBody(physique, sleeves);
    return body;
}

void Tailor::Sew(Swatch swatch, const Surface& piece, float hem)
{
    // Swatches compare by name alone, so pieces of one name merge under the colour that came
    // first.
    garment[swatch].Add(hem > 0 && physique.isNear ? piece.Hemmed(hem) : piece);
}

/// From afar a trim stands further off, or it would flicker.
void Tailor::Trim(Swatch swatch, const Surface& piece, float thickness)
{
    // The hem is 0.001 deeper than the lift, so near trims reach just below the cloth and show no
    // gap.
    Sew(swatch, piece.Lifted(thickness + (physique.isNear ? 0 : 0.002f)), thickness + 0.001f);
}

void Tailor::Detail(Swatch swatch, const Surface& piece, float thickness)
{
    if (physique.isNear)
        Trim(swatch, piece, thickness);
}

void Tailor::TrimPair(Swatch swatch, const Surface& cloth, const Outline& outline, float thickness)
{
    for (float side : kSides)
        Trim(swatch, cloth.Patch(OnSide(side, outline)), thickness);
}

void Tailor::Buttons(Swatch swatch, const Surface& cloth, float top, float apart, int count, float radius)
{
    // A narrow strip is cut first, so that each disc is cut from a few points instead of the whole
    // cloth.
    const Surface row = Placket(cloth, 2 * radius, 2, 0);
    for (int button = 0; button < count; ++button)
        Detail(swatch, row.Patch(Disc({0, top - button * apart}, radius)), 0.003f);
}

void Tailor::Edging(Swatch swatch, const Surface& cloth, Neckline neck, float width, float thickness)
{
    // The cloth already ends at `neck`, so what lies in the wider opening is a band along its
    // edge.
    Trim(swatch, cloth.Outside(neck.Wider(width)), thickness);
}

void Tailor::Cuffs(Swatch swatch, const Surface& cloth, float sleeve, float width)
{
    Trim(swatch, cloth.Between(DownTheArm, sleeve - width, 1));
}

void Tailor::Badge(Swatch swatch, const Surface& cloth)
{
    const float x = physique.IsWoman() ? -0.082f : -0.095f;
    Detail(swatch, cloth.Patch({{x - 0.019f, 1.41f},
                                {x + 0.019f, 1.41f},
                                {x + 0.019f, 1.384f},
                                {x + 0.012f, 1.369f},
                                {x, 1.361f},
                                {x - 0.012f, 1.369f},
                                {x - 0.019f, 1.384f}}));
}

void Tailor::Skin(Neckline neck, float sleeve)
{
    // Skin goes on a little beneath the neckline, and below by 0.035 under the sleeve, so that no
    // gap opens between it and the cloth.
    Sew(kSkin, Body().Outside(neck.Wider(0.01f)).With([](Point& point) {
        point.uv =
            OnCloth(cloth::kNeckTattoo, cloth::kNeckTattooSize, {-point.at.x / 0.07f, (1.585f - point.at.y) / 0.08f});
    }),
        0);
    if (sleeve > kWrist - 0.05f)
        return;
    Sew(kSkin, Body().Between(DownTheArm, sleeve - 0.035f, 1).With([&](Point& point) {
        point.uv = OnCloth(cloth::kArmTattoo, cloth::kArmTattooSize,
                           {RoundTheArm(physique, point), (point.arm - 0.14f) / 0.41f});
    }),
        0.006f);
}

/// What is worn loose stands off the trousers.
Surface Tailor::Top(Fit sleeves, float ease, Neckline neck, float hem, float sleeve) const
{
    const float flare = hem < 1 ? 0.007f : 0;
    return Body(sleeves)
        .Lifted([&](const Point& point) {
            // Sleeves keep the full ease at the seam and half of it from 0.2 down. On the trunk
            // the flare grows from height 1.16 down to 1.02.
            return ease +
                   (point.arm > 0 ? -ease * 0.5f * Ease(0, 0.2f, point.arm) : flare * Ease(1.16f, 1.02f, point.at.y));
        })
        .Where(neck)
        .Where([&](const Point& point) { return point.arm > 0 ? point.arm - sleeve : hem - point.at.y; });
}

/// It widens rather than lifts, which would fold it where neck and shoulder meet.
Surface Tailor::Collar(float ease, Neckline top, Neckline foot) const
{
    return Body().Outside(foot).Where(top).With([&](Point& point) {
        const glm::vec3 away = glm::normalize(glm::vec3(point.at.x, 0, point.at.z));
        // A normal straight up leans to about 0.51 outwards and 0.86 up, so the push widens the
        // ring.
        point.normal = glm::normalize(point.normal + away * 0.6f);
        point.at += point.normal * ease;
        point.shade = 1;
    });
}

Surface Placket(const Surface& cloth, float half, float top, float bottom)
{
    return cloth.Patch(Oblong({-half, bottom}, {half, top}));
}

Surface ShoulderLine(const Surface& cloth, float ahead, float width)
{
    return cloth.Between(Z, ahead - width / 2, ahead + width / 2).Where([](const Point& point) {
        const float outward = point.normal.x * (point.at.x < 0 ? -1 : 1);
        // On the sleeve this keeps the side that faces up or outwards; on the trunk, what is above
        // 1.44.
        return point.arm > 0.03f ? -(outward + point.normal.y) : 1.44f - point.at.y;
    });
}

glm::vec2 OnCloth(glm::vec2 corner, glm::vec2 size, glm::vec2 shares)
{
    // Clamping holds points beyond the stretch at its border instead of letting them reach
    // neighbouring parts of the texture.
    return (corner + size * glm::clamp(shares, 0.0f, 1.0f)) / cloth::kSize;
}

float RoundTheArm(Physique physique, const Point& point)
{
    const float side = point.at.x < 0 ? -1 : 1;
    const Place shoulder = ModelledPlace(physique.gender, OnSide(side, figure::RightArm));
    const glm::vec3 spoke = glm::inverse(shoulder.turn) * (point.at - shoulder.at);
    // In the shoulder's own frame, outwards gives 0, straight ahead or behind 0.5 and inwards 1.
    // Dropping the sign of z mirrors front and back, so the value has no jump.
    return std::atan2(std::abs(spoke.z), side * spoke.x) / glm::pi<float>();
}
}
