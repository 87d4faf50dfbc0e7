#pragma once

#include "tools/models/bodies/anatomy.h"

#include <map>
#include <string>

namespace bodies
{
/// The role of a piece. The game colours the roles it knows for each wearer; the others keep the colour given here.
struct Swatch
{
    const char* name;
    unsigned colour;

    bool operator<(const Swatch& other) const { return std::string_view(name) < other.name; }
};
constexpr Swatch kSkin{"skin", 0xE8B68A}, kFirst{"first", 0x2F7FE0}, kFirstDark{"firstDark", 0x2565B4},
    kSecond{"second", 0xF3F6FB}, kSuit{"suit", 0x26385C}, kSuitDark{"suitDark", 0x1B2944}, kShirt{"shirt", 0xEEF2F8},
    kShirtDark{"shirtDark", 0xC9D1DE}, kTie{"tie", 0x2F7FE0}, kTrousers{"trousers", 0x3F3F3F}, kShoe{"shoe", 0x222222},
    kSole{"sole", 0xFFFFFF}, kShoeTrim{"shoeTrim", 0xFFFFFF}, kPrinted{"printed", 0xFFFFFF},
    kCharcoal{"charcoal", 0x2A303C}, kSlate{"slate", 0x3A4660}, kSteel{"steel", 0xDDE3EC}, kGold{"gold", 0xF2C14E},
    kPearl{"pearl", 0xF7F2E8}, kLeather{"leather", 0x33261F}, kChannel{"channel", 0x4DA3FF};

using Garment = std::map<Swatch, Surface>;

/// The opening at the top of a garment. As a field it is negative on the cloth.
struct Neckline
{
    float lowest = 1.505f;  // at the front
    float half = 0.062f;    // its width at the shoulders
    float roundness = 2.5f; // 1 is a V
    float nape = 1.533f;

    float operator()(const Point& point) const;
    /// So much further from the neck.
    Neckline Wider(float by) const;
};

/// Cuts the pieces of one garment.
class Tailor
{
public:
    explicit Tailor(Physique physique) : physique(physique) {}

    const Physique physique;
    Garment garment;

    /// A piece that lies where it is, with a hem of that depth.
    void Sew(Swatch swatch, const Surface& piece, float hem = 0.012f);
    /// A piece on top of what it was cut from.
    void Trim(Swatch swatch, const Surface& piece, float thickness = 0.002f);
    /// A trim that nobody would see from afar.
    void Detail(Swatch swatch, const Surface& piece, float thickness = 0.002f);
    /// One on either side; the outline is his right one.
    void TrimPair(Swatch swatch, const Surface& cloth, const Outline& outline, float thickness);
    void Buttons(Swatch swatch, const Surface& cloth, float top, float apart, int count, float radius = 0.0045f);
    void Edging(Swatch swatch, const Surface& cloth, Neckline neck, float width, float thickness = 0.003f);
    void Cuffs(Swatch swatch, const Surface& cloth, float sleeve, float width);
    /// The club's shield, over the heart.
    void Badge(Swatch swatch, const Surface& cloth);

    /// The neck down to the neckline, and the arms from the end of the sleeves.
    void Skin(Neckline neck, float sleeve = kWrist);
    /// The cloth of a top, `ease` off the body, from the neckline to the hem and the end of the sleeves.
    Surface Top(Fit sleeves, float ease, Neckline neck, float hem, float sleeve = kWrist) const;
    /// What lies round the neck between two lines.
    Surface Collar(float ease, Neckline top, Neckline foot = Neckline{}.Wider(0.012f)) const;
    const Surface& Body(Fit sleeves = Fit::Bare) const;
};

/// The middle of the front, so wide.
Surface Placket(const Surface& cloth, float half, float top, float bottom);
/// A line from the neck along the shoulder and down the sleeve, `ahead` of the seam.
Surface ShoulderLine(const Surface& cloth, float ahead, float width);
/// For Point::uv: a place given as shares of a stretch of the texture.
glm::vec2 OnCloth(glm::vec2 corner, glm::vec2 size, glm::vec2 shares);
/// 0 on the outside of the arm, 1 on its inside, whichever way round.
float RoundTheArm(Physique physique, const Point& point);
}
