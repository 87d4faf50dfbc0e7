/*
 * Dresses the upper body in one of sixteen numbered outfits, sewn in layers by a Tailor. Outfit
 * looks up a function by gender and number, runs it on a new tailor and returns the garment that
 * gathered there. Small helpers sew a shirt front, collar, tie, jacket or knitted top, and some
 * return the cloth so that buttons and trimmings can follow its shape. Layers fit because each is
 * cut at its own distance from the body, and what lies beneath is reduced to little more than what
 * shows. A neckline serves as a field that is negative on the cloth side, so the same value can
 * cut a garment, its edging and the layer below.
 */
#include "tools/models/bodies/garments.h"

namespace bodies
{
namespace
{
// Heights of hems above the ground. A tucked shirt ends at 1.03, which the belt covers as it spans
// 1.008 to 1.042.
constexpr float kTuckedIn = 1.03f, kWornLoose = 0.96f, kJacketHem = 0.875f;
constexpr float kShortSleeve = 0.19f, kLongSleeve = kWrist - 0.012f;
// Distances from the body, rising from shirt to knitwear to jacket so that outer layers clear
// inner ones.
constexpr float kShirtEase = 0.003f, kKnitEase = 0.009f, kJacketEase = 0.014f;
constexpr Neckline kCrewNeck{}, kButtonedUp{1.497f, 0.06f, 1.3f}, kOpenNeck{1.452f, 0.058f, 1},
    kScoopNeck{1.445f, 0.074f, 2.6f, 1.526f}, kJacketFront{1.19f, 0.072f, 1.25f, 1.528f};

void Belt(Tailor& tailor)
{
    const Surface belt = tailor.Body().Between(Y, 1.008f, 1.042f).Where(DownTheArm).Lifted(0.006f);
    tailor.Sew(kLeather, belt);
    // The buckle stops 0.003 inside both edges of the belt.
    tailor.Detail(kSteel, Placket(belt, 0.019f, 1.039f, 1.011f), 0.003f);
}

/// Its points are what is left when the gap for a tie has been cut out.
void ShirtCollar(Tailor& tailor, Swatch swatch, bool isOpen)
{
    const Neckline top = isOpen ? Neckline{1.44f, 0.054f, 1, 1.562f} : Neckline{1.497f, 0.052f, 1.2f, 1.562f};
    // Cloth is kept above `meets - |x| / spread`, so the points hang lower away from the middle.
    // Closed, the edge is at 1.5 in the centre and 1.46 at x 0.034; a larger spread makes the open
    // collar's edge flatter.
    const float spread = isOpen ? 2.2f : 0.85f, meets = isOpen ? 1.478f : 1.5f;
    const Surface collar =
        tailor.Collar(0.0125f, top, {isOpen ? 1.41f : 1.435f, isOpen ? 0.074f : 0.068f, 2.6f, 1.532f});
    tailor.Sew(swatch,
               collar.Where([&](const Point& point) { return meets - point.at.y - std::abs(point.at.x) / spread; }));
}

void Necktie(Tailor& tailor, float tip)
{
    // The strip reaches 0.01 below the tip, so the outline of the tie falls wholly on cloth.
    const Surface chest = Placket(tailor.Body(), 0.04f, 1.52f, tip - 0.01f).Lifted(kShirtEase);
    tailor.Trim(kTie,
                chest.Patch({{-0.009f, 1.476f},
                             {0.009f, 1.476f},
                             {0.024f, 1.36f},
                             {0.031f, tip + 0.035f},
                             {0, tip},
                             {-0.031f, tip + 0.035f},
                             {-0.024f, 1.36f}}),
                0.003f);
    // The knot overlaps the top of the blade, from 1.468 to 1.476, and stands further out so that
    // it covers the join.
    tailor.Trim(kTie,
                chest.Patch({{-0.009f, 1.502f},
                             {0.009f, 1.502f},
                             {0.017f, 1.488f},
                             {0.009f, 1.468f},
                             {-0.009f, 1.468f},
                             {-0.017f, 1.488f}}),
                0.0085f);
}

/// Only what shows of it in the opening of the garment above.
Surface Underneath(Tailor& tailor, Swatch swatch, Neckline neck, Neckline above)
{
    // Keeps the front inside the upper garment's opening, widened by 0.015 so that its edge is
    // tucked out of sight.
    const Surface front = tailor.Top(Fit::Slim, kShirtEase, neck, kTuckedIn).Outside(above.Wider(0.015f));
    tailor.Skin(neck);
    tailor.Sew(swatch, front.With([&](Point& point) {
        // Darkens the shirt by up to a quarter beside the upper garment's edge, as if in its
        // shadow. This fades out 0.05 into the opening and towards the neck, where nothing is left
        // above 1.5.
        point.shade *= 1 - 0.25f * Ease(0.05f, 0, above(point)) * Ease(1.5f, 1.45f, point.at.y);
    }),
               0.004f);
    // Shirt cuffs start 0.04 before the wrist and a jacket sleeve ends 0.022 before it, so 0.018
    // of the cuff stays hidden and the rest shows.
    tailor.Sew(swatch, tailor.Body(Fit::Slim).Between(DownTheArm, kWrist - 0.04f, 1), 0.008f);
    return front;
}

Surface Jacket(Tailor& tailor)
{
    const Surface cloth =
        tailor.Top(Fit::Loose, kJacketEase, kJacketFront, kJacketHem, kWrist - 0.022f).Where([](const Point& point) {
            // The smaller of two fields joins their regions: the back is kept whole, and the front
            // only outside a wedge that opens below height 1. At the hem, 0.875, the wedge reaches
            // 0.044 either side of the middle.
            return std::min(point.at.z, (1.0f - point.at.y) * 0.35f - std::abs(point.at.x));
        });
    tailor.Sew(kSuit, cloth);
    // Her lapels and collar are a tenth narrower.
    const float breadth = tailor.physique.IsWoman() ? 0.9f : 1;
    tailor.TrimPair(
        kSuitDark, cloth,
        {{-0.002f, 1.18f}, {0.002f, 1.47f}, {0.074f, 1.462f}, {0.122f * breadth, 1.432f}, {0.084f * breadth, 1.32f}},
        0.004f);
    const Surface collar = tailor.Collar(0.021f, {1.19f, 0.066f, 1.25f, 1.546f}, {1.25f, 0.098f * breadth, 1, 1.514f});
    tailor.Sew(kSuitDark, collar.Where([](const Point& point) {
        return 1.452f + (std::abs(point.at.x) - 0.09f) * 0.25f - point.at.y;
    }));
    tailor.Detail(kSuitDark, Placket(cloth, 0.0012f, 1.19f, 0.99f), 0.0006f);
    tailor.Buttons(kSuitDark, cloth, 1.16f, 0.08f, 2, 0.009f);
    // Without the sleeves, the pocket outlines can only fall on the trunk, even where an arm hangs
    // beside it.
    const Surface hips = cloth.Where(DownTheArm);
    for (float side : kSides)
        tailor.Detail(kSuitDark, hips.Patch(OnSide(side, Oblong({0.075f, 1.0f}, {0.15f, 1.012f}))), 0.003f);
    return cloth;
}

// Sews the top with ribs at cuffs and hem but no skin, so the caller must add the neck itself,
// directly or through Underneath.
Surface LongSleeved(Tailor& tailor, Swatch swatch, Swatch ribs, Fit sleeves, Neckline neck = kCrewNeck,
                    float ease = kKnitEase)
{
    const Surface cloth = tailor.Top(sleeves, ease, neck, kWornLoose, kLongSleeve);
    tailor.Sew(swatch, cloth);
    tailor.Cuffs(ribs, cloth, kLongSleeve, 0.032f);
    tailor.Trim(ribs, cloth.Where(DownTheArm).Between(Y, 0, kWornLoose + 0.035f));
    return cloth;
}

Surface ShortSleeved(Tailor& tailor, Swatch swatch, Neckline neck)
{
    const Surface cloth = tailor.Top(Fit::Loose, 0.005f, neck, kWornLoose, kShortSleeve);
    tailor.Skin(neck, kShortSleeve);
    tailor.Sew(swatch, cloth);
    return cloth;
}

/// With a collar that stands up, and a zip down to `zipTo`.
Surface ZippedTop(Tailor& tailor, Swatch swatch, Swatch ribs, Swatch collar, Swatch zip, float zipTo)
{
    const Surface cloth = LongSleeved(tailor, swatch, ribs, Fit::Loose);
    tailor.Skin(kCrewNeck);
    tailor.Sew(collar, tailor.Collar(0.014f, {1.512f, 0.03f, 1, 1.562f}));
    // A `zipTo` below the hem, such as TrackTop's 0, carries the zip all the way down, as the
    // strip ends with the cloth.
    tailor.Trim(zip, Placket(cloth, 0.003f, 1.51f, zipTo), 0.003f);
    tailor.Detail(zip, Placket(cloth, 0.006f, 1.488f, 1.462f), 0.006f);
    return cloth;
}

// A tucked-in shirt with its cuffs, belt and neck, but without a collar, which callers add in the
// style they need.
Surface Shirtsleeves(Tailor& tailor, Neckline neck)
{
    const Surface cloth = tailor.Top(Fit::Loose, kShirtEase, neck, kTuckedIn, kLongSleeve);
    tailor.Skin(neck);
    tailor.Sew(kShirt, cloth);
    tailor.Cuffs(kShirt, cloth, kLongSleeve, 0.05f);
    Belt(tailor);
    return cloth;
}

void Waistcoat(Tailor& tailor, Swatch swatch, const Surface& cloth, Swatch buttons)
{
    tailor.Sew(swatch, cloth, 0.007f);
    tailor.Buttons(buttons, cloth, 1.29f, 0.052f, 6);
}
constexpr Neckline kWaistcoatFront{1.32f, 0.074f, 1.15f, 1.526f};

Surface Necklace(const Tailor& tailor, float lowest, float width)
{
    const Neckline chain{lowest, 0.052f, 1.9f, 1.538f};
    // The chain is the thin band between a neckline and the same one widened by `width`; being cut
    // from the body, it follows the chest.
    return tailor.Body().Where(chain).Outside(chain.Wider(width));
}

void GoldChain(Tailor& tailor)
{
    tailor.Detail(kGold, Necklace(tailor, 1.478f, 0.0022f), 0.001f);
    // One button serves as a pendant, 0.007 below the lowest point of the chain.
    tailor.Buttons(kGold, tailor.Body(), 1.471f, 0, 1, 0.0065f);
}

void Polo(Tailor& tailor)
{
    constexpr Neckline kNeck{1.468f, 0.058f, 1};
    const Surface cloth = ShortSleeved(tailor, kFirst, kNeck), placket = Placket(cloth, 0.013f, 1.48f, 1.375f);
    ShirtCollar(tailor, kSecond, true);
    tailor.Cuffs(kSecond, cloth, kShortSleeve, 0.016f);
    tailor.Trim(kFirstDark, placket);
    tailor.Buttons(kSecond, placket.Lifted(0.002f), 1.44f, 0.035f, 2);
}

void TrackTop(Tailor& tailor)
{
    const Surface cloth = ZippedTop(tailor, kFirst, kFirstDark, kFirstDark, kSteel, 0);
    tailor.Trim(kSecond, ShoulderLine(cloth, 0.022f, 0.012f), 0.001f);
    tailor.Badge(kSecond, cloth);
}

void TrainingShirt(Tailor& tailor)
{
    const Surface cloth = ShortSleeved(tailor, kCharcoal, kCrewNeck);
    tailor.Trim(kFirst, cloth.Where([](const Point& point) {
        // The larger of two fields keeps only what satisfies both: no more than 0.11 down the arm,
        // and above a line that falls outwards from the neck. At x 0.135 that line is at 1.415.
        return std::max(point.arm - 0.11f, 1.53f - 1.15f * (std::abs(point.at.x) - 0.035f) - point.at.y);
    }),
                0.001f);
    tailor.Edging(kFirst, cloth, kCrewNeck, 0.014f);
}

void BandedTop(Tailor& tailor)
{
    const Surface cloth = ZippedTop(tailor, kFirst, kSecond, kSecond, kFirstDark, 1.395f);
    tailor.Trim(
        kSecond,
        cloth.Between(
            [](const Point& point) { return point.at.y + std::max(std::abs(point.at.x) - 0.17f, 0.0f) * -0.45f; },
            1.35f, 1.39f),
        0.001f);
}

void PaddedCoat(Tailor& tailor)
{
    const auto padding = [](const Point& point) {
        // Falls to zero every 0.105, down the arm on the sleeves and by height on the trunk. The
        // 0.01 offset puts a zero at 0.955, where the first trunk seam is sewn.
        return std::abs(std::sin(glm::pi<float>() * (point.arm > 0.02f ? point.arm : point.at.y - 0.01f) / 0.105f));
    };
    const Surface cloth = tailor.Top(Fit::Baggy, 0.018f, kCrewNeck, 0.86f, kLongSleeve);
    tailor.Skin(kCrewNeck);
    tailor.Sew(kSuit, cloth.With([&](Point& point) { point.shade *= 0.9f + 0.1f * padding(point); }), 0.02f);
    const Surface trunk = cloth.Where(DownTheArm);
    // Seams sit in the dark troughs of the padding, so start and step must match its formula. Six
    // go round the trunk, from 0.955 to 1.48.
    for (float level = 0.955f; level < 1.49f; level += 0.105f)
        tailor.Detail(kSuitDark, trunk.Between(Y, level - 0.002f, level + 0.002f), 0.0005f);
    // Four seams cross each sleeve, at 0.105, 0.21, 0.315 and 0.42.
    for (float seam = 0.105f; seam < 0.5f; seam += 0.105f)
        tailor.Detail(kSuitDark, cloth.Between(DownTheArm, seam - 0.002f, seam + 0.002f), 0.0005f);
    const Surface collar = tailor.Collar(0.025f, {1.512f, 0.035f, 1, 1.564f});
    tailor.Sew(kSuitDark, collar, 0.022f);
    tailor.Sew(kFirst, tailor.Collar(0.029f, {1.513f, 0.035f, 1, 1.566f}, {1.501f, 0.04f, 1, 1.557f}), 0.006f);
    tailor.Trim(kFirst, Placket(cloth, 0.004f, 1.52f, 0), 0.003f);
    tailor.Badge(kFirst, cloth);
}

void HoodedTop(Tailor& tailor)
{
    const Surface cloth = LongSleeved(tailor, kSuit, kSuitDark, Fit::Baggy);
    tailor.Skin(kCrewNeck);
    tailor.Sew(kSuitDark, NeckRoll(tailor.physique, 0.014f, 0.042f, 0.045f));
    tailor.TrimPair(kShirt, cloth, {{0.024f, 1.48f}, {0.03f, 1.48f}, {0.035f, 1.36f}, {0.029f, 1.36f}}, 0.004f);
    tailor.Detail(kSuitDark, cloth.Patch({{-0.11f, 1.01f}, {0.11f, 1.01f}, {0.07f, 1.14f}, {-0.07f, 1.14f}}), 0.004f);
}

void ShirtAndTie(Tailor& tailor)
{
    Shirtsleeves(tailor, kButtonedUp);
    ShirtCollar(tailor, kShirt, false);
    // Nothing covers this tie, so its tip stops just above the belt, whose upper edge is at 1.042.
    Necktie(tailor, 1.07f);
}

// Layers shirt front, collar, buttons and jacket, and returns the jacket's cloth for additions
// such as a handkerchief. With no buttons asked for, the shirt front stays plain.
Surface SuitOverShirt(Tailor& tailor, bool isOpen, int buttons = 0)
{
    const Surface shirt = Underneath(tailor, kShirt, isOpen ? kOpenNeck : kButtonedUp, kJacketFront);
    ShirtCollar(tailor, kShirt, isOpen);
    tailor.Buttons(kShirtDark, shirt, 1.43f, 0.055f, buttons, 0.0038f);
    return Jacket(tailor);
}

void Suit(Tailor& tailor)
{
    SuitOverShirt(tailor, false);
    // The tip at 1.15 lies below the jacket's opening, which ends at 1.19, so it is hidden.
    Necktie(tailor, 1.15f);
}

void ThreePieceSuit(Tailor& tailor)
{
    const Surface jacket = SuitOverShirt(tailor, false);
    // The shorter tie still ends well inside the waistcoat, whose opening stops at 1.36.
    Necktie(tailor, 1.25f);
    Waistcoat(tailor, kSuitDark,
              tailor.Top(Fit::Slim, 0.0095f, {1.36f, 0.085f, 1}, kTuckedIn).Outside(kJacketFront.Wider(0.015f)), kSuit);
    tailor.Detail(kTie, jacket.Patch({{-0.098f, 1.33f}, {-0.142f, 1.335f}, {-0.135f, 1.352f}, {-0.113f, 1.358f}}),
                  0.005f);
}

void Blazer(Tailor& tailor) { SuitOverShirt(tailor, true, 4); }

void ClubScarf(Tailor& tailor)
{
    Underneath(tailor, kShirt, kButtonedUp, kJacketFront);
    Jacket(tailor);
    const Surface roll = NeckRoll(tailor.physique, 0.027f, 0.025f, 0.02f);
    // Just one end hangs down the front, lifted 0.028 to clear the jacket's 0.014.
    const Surface end =
        tailor.Body().Patch({{-0.012f, 1.5f}, {-0.078f, 1.5f}, {-0.092f, 1.15f}, {-0.018f, 1.15f}}).Lifted(0.028f);
    tailor.Sew(kFirst, roll);
    tailor.Sew(kFirst, end);
    tailor.TrimPair(kSecond, roll, {{0.026f, 1.6f}, {0.042f, 1.6f}, {0.066f, 1.45f}, {0.046f, 1.45f}}, 0.001f);
    // Four stripes, starting at 1.18, 1.255, 1.33 and 1.405, each 0.032 high.
    for (float level = 1.18f; level < 1.45f; level += 0.075f)
        tailor.Trim(kSecond, end.Between(Y, level, level + 0.032f), 0.001f);
}

void Jumper(Tailor& tailor)
{
    // One neckline cuts the jumper, places its edging and decides how much shirt shows, so the
    // three agree.
    constexpr Neckline kNeck{1.41f, 0.07f, 1.25f, 1.538f};
    Underneath(tailor, kShirt, kButtonedUp, kNeck);
    ShirtCollar(tailor, kShirt, false);
    tailor.Edging(kSuitDark, LongSleeved(tailor, kSuit, kSuitDark, Fit::Loose, kNeck, 0.007f), kNeck, 0.013f, 0.002f);
}

void RollNeck(Tailor& tailor)
{
    Underneath(tailor, kCharcoal, kCrewNeck, kJacketFront);
    tailor.Sew(kCharcoal, tailor.Collar(0.008f, {1.7f, 1, 1, 1.568f}));
    Jacket(tailor);
}

void WaistcoatAndTie(Tailor& tailor)
{
    ShirtAndTie(tailor);
    Waistcoat(tailor, kSuit, tailor.Top(Fit::Loose, 0.01f, kWaistcoatFront, 0.99f).Where([](const Point& point) {
        // Drops the sleeves, then keeps everything below 1.29 but above that only a panel around
        // the middle, which shapes the armholes. Its half width is 0.135 at the top and grows
        // downwards.
        return std::max(
            point.arm,
            std::min(std::abs(point.at.x) - 0.135f - 0.6f * Ease(1.42f, 1.2f, point.at.y) * 0.12f, point.at.y - 1.29f));
    }),
              kShirtDark);
}

void BowTie(Tailor& tailor)
{
    SuitOverShirt(tailor, false, 4);
    const Surface throat = tailor.Body().Between(Y, 1.45f, 1.53f).Lifted(0.013f);
    // Only one wing is outlined, from the middle outwards, and TrimPair adds its mirror image; the
    // disc then covers where they meet.
    tailor.TrimPair(kTie, throat, {{0, 1.49f}, {0.036f, 1.508f}, {0.04f, 1.488f}, {0.036f, 1.468f}, {0, 1.483f}},
                    0.005f);
    tailor.Trim(kTie, throat.Patch(Disc({0, 1.487f}, 0.009f)), 0.009f);
}

void ReportersJacket(Tailor& tailor)
{
    Underneath(tailor, kShirt, kOpenNeck, kJacketFront);
    Jacket(tailor);
}

void HerSuit(Tailor& tailor)
{
    Underneath(tailor, kShirt, kScoopNeck, kJacketFront);
    GoldChain(tailor);
    Jacket(tailor);
}

void HerShirt(Tailor& tailor)
{
    // Shirtsleeves runs first, as an argument, so the shirt is already sewn when its cloth is used
    // to place the buttons.
    tailor.Buttons(kShirtDark, Shirtsleeves(tailor, kOpenNeck), 1.425f, 0.07f, 6, 0.004f);
    ShirtCollar(tailor, kShirt, true);
}

void HerNeckerchief(Tailor& tailor)
{
    Underneath(tailor, kShirt, kScoopNeck, kJacketFront);
    Jacket(tailor);
    tailor.Sew(kTie, NeckRoll(tailor.physique, 0.011f, 0.009f, 0.014f));
    tailor.Trim(kTie, tailor.Body().Patch({{-0.022f, 1.515f}, {-0.036f, 1.515f}, {-0.078f, 1.455f}, {-0.045f, 1.44f}}),
                0.024f);
    tailor.Trim(kTie, tailor.Body().Patch({{-0.018f, 1.515f}, {-0.032f, 1.515f}, {-0.026f, 1.43f}, {0.002f, 1.445f}}),
                0.014f);
}

void HerCardigan(Tailor& tailor)
{
    // The opening's lowest point, 0.6, is below the hem at 0.96, so the cardigan hangs open all
    // the way down.
    constexpr Neckline kFront{0.6f, 0.07f, 3.5f, 1.526f};
    tailor.Skin(kScoopNeck);
    // The blouse is cut here rather than by Underneath because it needs a longer hem and no cuffs,
    // which is why Skin is called separately.
    tailor.Sew(kShirt, tailor.Top(Fit::Slim, kShirtEase, kScoopNeck, 0.99f).Outside(kFront.Wider(0.015f)), 0.004f);
    GoldChain(tailor);
    tailor.Edging(kFirstDark, LongSleeved(tailor, kFirst, kFirstDark, Fit::Loose, kFront, 0.011f), kFront, 0.012f);
}

void HerPearls(Tailor& tailor)
{
    constexpr float kSleeve = 0.4f;
    const Surface cloth = tailor.Top(Fit::Slim, 0.004f, kScoopNeck, 0.99f, kSleeve),
                  chest = tailor.Body().Where(Above(1.45f));
    tailor.Skin(kScoopNeck, kSleeve);
    tailor.Sew(kFirst, cloth);
    // Sets fifteen pearls along an arc centred at height 1.53, from -1.35 to about 1.35 radians.
    // The middle one is lowest, at about 1.474.
    for (float angle = -1.35f; angle < 1.4f; angle += 0.193f)
        tailor.Detail(kPearl, chest.Patch(Disc({0.055f * std::sin(angle), 1.53f - 0.056f * std::cos(angle)}, 0.0036f)),
                      0.004f);
}

using Cut = void (*)(Tailor&);
// The position in the table is the outfit's number, which also names its file, so reordering
// changes what each number means. Every place must be filled, as a missing entry would be a null
// function.
constexpr Cut kHis[kOutfits] = {Polo,     TrackTop,        TrainingShirt,  BandedTop,      PaddedCoat, HoodedTop,
                                Suit,     ShirtAndTie,     ThreePieceSuit, Blazer,         ClubScarf,  Jumper,
                                RollNeck, WaistcoatAndTie, BowTie,         ReportersJacket};
/// Women wear a blouse and a necklace where men wear a tie.
const std::map<int, Cut> kHers = {{6, HerSuit}, {7, HerShirt}, {8, HerNeckerchief}, {13, HerCardigan}, {14, HerPearls}};
}

// A woman gets her own cut where kHers has one and otherwise shares his. `clothes` must be from 0
// to kOutfits - 1, since the table is read without a check.
Garment Outfit(Physique physique, int clothes)
{
    Tailor tailor(physique);
    (physique.IsWoman() && kHers.contains(clothes) ? kHers.at(clothes) : kHis[clothes])(tailor);
    return tailor.garment;
}
}
