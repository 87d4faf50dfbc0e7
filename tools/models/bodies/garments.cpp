/*
 * Cuts the lower garments, shoes, hands, kits and microphone from the surfaces of a body, and the
 * digits that go on a kit's back. Each pattern takes a Tailor, derives surfaces from its physique
 * and sews them under swatches, so the result gathers in `tailor.garment` and little is returned.
 * A helper that does return a surface hands it on to be trimmed further. In the fields used here a
 * value below zero means inside: `Where` keeps that part and `Outside` keeps the rest. PatternsFor
 * lists the patterns by name, while Digit works apart from them and keeps its cut cloth between
 * calls.
 */
#include "tools/models/bodies/garments.h"

#include "presentation/bodies/cloth_layout.h"

namespace bodies
{
namespace
{
constexpr float kKitEase = 0.006f, kKitHem = 0.965f, kKitSleeve = 0.2f, kShortsHem = 0.62f;

// The field is negative where x is further than 0.1 from the middle, so the inner side of each leg
// drops out and a stripe of `width` stays on the outer side.
Surface OutsideLeg(const Surface& legs, float width)
{
    return legs.Between(Z, -width / 2, width / 2).Where([](const Point& point) { return 0.1f - std::abs(point.at.x); });
}

void TightTrousers(Tailor& tailor) { tailor.Sew(kTrousers, LowerBody(tailor.physique, Fit::Slim)); }

/// The crease catches the light.
void SuitTrousers(Tailor& tailor)
{
    // Cloth facing straight ahead or back keeps its shade, and cloth turned aside loses up to a
    // tenth, which leaves a bright line down each leg. The effect fades in from a height of 0.9 to
    // 0.75.
    tailor.Sew(kTrousers, LowerBody(tailor.physique, Fit::Loose).With([](Point& point) {
        point.shade *= 1 - 0.1f * Ease(0.9f, 0.75f, point.at.y) * Ease(1, 0.85f, std::abs(point.normal.z));
    }));
}

void TracksuitBottoms(Tailor& tailor)
{
    // The two ramps multiply, so the cloth stands out by the full 0.007 only between heights 0.2
    // and 0.7 and lies close again at waist and ankle.
    const Surface legs = LowerBody(tailor.physique, Fit::Slim).Lifted([](const Point& point) {
        return 0.007f * Ease(0.9f, 0.7f, point.at.y) * Ease(0.08f, 0.2f, point.at.y);
    });
    tailor.Sew(kTrousers, legs);
    tailor.Trim(kFirst, OutsideLeg(legs, 0.022f), 0.001f);
}

// Returns the sock before it is sewn, so that Kit can put a band round its top.
Surface ShortsAndSocks(Tailor& tailor, Swatch socks, float socksTo)
{
    const Surface shorts = LowerBody(tailor.physique, Fit::Baggy).Where(Above(kShortsHem));
    const Surface legs = LowerBody(tailor.physique, Fit::Bare), sock = legs.Between(Y, 0, socksTo).Lifted(0.003f);
    tailor.garment[kTrousers].Add(shorts.Hemmed(0.02f));
    tailor.Trim(kFirst, OutsideLeg(shorts, 0.02f), 0.001f);
    // Bare leg runs 0.01 down into the sock and 0.03 up into the shorts, so no gap opens at either
    // edge. With socks to 0.19 it spans 0.18 to 0.65.
    tailor.Sew(kSkin, legs.Between(Y, socksTo - 0.01f, kShortsHem + 0.03f), 0);
    tailor.Sew(socks, sock, 0.004f);
    return sock;
}

void Shorts(Tailor& tailor) { ShortsAndSocks(tailor, kSteel, 0.19f); }

void PencilSkirt(Tailor& tailor)
{
    tailor.Sew(kTrousers, Skirt(tailor.physique), 0.02f);
    tailor.Sew(kSkin, LowerBody(tailor.physique, Fit::Bare).Between(Y, 0, 0.62f), 0);
}

// Sews the whole foot as shoe and lays the sole over its lowest part; -1 is merely a bound below
// the ground. The bare shape goes back to the caller for further details.
Surface Shoes(Tailor& tailor, float sole)
{
    const Surface feet = Feet(tailor.physique);
    tailor.Sew(kShoe, feet);
    tailor.Detail(kSole, feet.Between(Y, -1, sole), 0.003f);
    return feet;
}

void Trainers(Tailor& tailor)
{
    const Surface feet = Shoes(tailor, 0.02f);
    tailor.Detail(kShoeTrim, feet.Between(Y, 0.035f, 0.052f).Between(Z, -0.1f, 0.08f), 0.001f);
}

void Brogues(Tailor& tailor) { Shoes(tailor, 0.012f); }

void Loafers(Tailor& tailor)
{
    tailor.Detail(kShoeTrim, Shoes(tailor, 0.016f).Where(Above(0.045f)).Between(Z, 0.09f, 0.1f));
}

void CourtShoes(Tailor& tailor)
{
    // Negative where skin shows: behind z 0.115 and above a line at height 0.045 that climbs
    // towards the heel, reaching 0.054 at z -0.05. One field cuts both skin and shoe, so their
    // edges meet.
    const Field instep = [](const Point& point) {
        return std::max(0.045f - 0.18f * std::min(point.at.z, 0.0f) - point.at.y, point.at.z - 0.115f);
    };
    const Surface feet = Feet(tailor.physique);
    tailor.Sew(kSkin, feet.Where(instep), 0);
    tailor.Trim(kShoe, feet.Outside(instep));
}

void BareHands(Tailor& tailor) { tailor.Sew(kSkin, Hands(tailor.physique), 0); }
void Gloves(Tailor& tailor)
{
    tailor.Sew(kSteel, Hands(tailor.physique).Lifted(tailor.physique.isNear ? 0.003f : 0.008f), 0);
}

/// Front and back show the same half of the drawing; his left is on its right.
void PrintOnTrunk(Point& point)
{
    // The clamp keeps the arcsine within its domain for points wider than 0.184.
    const float across = std::clamp(-point.at.x / 0.184f, -1.0f, 1.0f);
    // Blends a flat projection with one that unrolls a cylinder, so the drawing is squeezed less
    // at the sides. For x -0.092, `across` is 0.5 and the arcsine share 0.333, giving 0.35 + 0.1 =
    // 0.45 and a place 0.7385 of the way over the drawing.
    const float unrolled = 0.7f * across + 0.3f * std::asin(across) / glm::half_pi<float>();
    point.uv = OnCloth({25.3f, 6}, {49.4f, 89}, {0.5f + 0.53f * unrolled, (1.54f - point.at.y) / (1.54f - kKitHem)});
}

// Sews the printed shirt, the skin it leaves bare, its trimmings, and the shorts and socks.
// Sleeves longer than kKitSleeve make the whole shirt slim.
void Kit(Tailor& tailor, Neckline neck, float sleeve)
{
    const Surface shirt = tailor.Top(sleeve > kKitSleeve ? Fit::Slim : Fit::Loose, kKitEase, neck, kKitHem, sleeve);
    // Splits the shirt where the arm begins, because trunk and sleeves take their print from
    // different parts of the cloth.
    const Field seam = [](const Point& point) { return point.arm - 0.002f; };
    const Surface whole = tailor.physique.isNear ? shirt.Hemmed(0.012f) : shirt;
    tailor.Skin(neck, sleeve);
    tailor.Sew(kPrinted, whole.Where(seam).With(PrintOnTrunk), 0);
    tailor.Sew(kPrinted, whole.Outside(seam).With([&](Point& point) {
        const float round = RoundTheArm(tailor.physique, point);
        // Each sleeve has its own column of the drawing, and the way round is reversed for one of
        // them so that the two mirror each other.
        point.uv =
            OnCloth({point.at.x > 0 ? 9 : 77, 15}, {14, 42}, {point.at.x > 0 ? round : 1 - round, point.arm / 0.28f});
    }),
               0);
    tailor.Edging(kSecond, shirt, neck, 0.017f);
    tailor.Cuffs(kSecond, shirt, sleeve, 0.02f);
    tailor.Badge(kGold, shirt);
    tailor.Trim(kSecond, ShortsAndSocks(tailor, kFirst, 0.44f).Where(Above(0.395f)));
}

void MatchKit(Tailor& tailor) { Kit(tailor, {1.458f, 0.06f, 1}, kKitSleeve); }
void TrainingKit(Tailor& tailor) { Kit(tailor, {}, kKitSleeve); }
void KeepersKit(Tailor& tailor) { Kit(tailor, {}, kWrist - 0.01f); }

/// It lies across the left palm and leaves the fist beside the thumb.
void Microphone(Tailor& tailor)
{
    const Place hand = ModelledPlace(tailor.physique.gender, figure::LeftHand);
    // Builds a solid from rings along the hand's z axis; each step of `profile` gives a position
    // and a radius. It needs at least one step, since the last ring is closed too.
    const auto turned = [&](int corners, std::initializer_list<glm::vec2> profile, int rounds) {
        Cage cage;
        Cage::Loop last;
        for (glm::vec2 step : profile)
        {
            const Cage::Loop ring = cage.Ring(corners, {hand * glm::vec3(0.028f, -0.092f, step.x), figure::LeftHand},
                                              hand.turn * kAcross * step.y, hand.turn * kUpward * step.y);
            // The first ring is closed with side -1 because that end faces backwards, against the
            // growth of the shape.
            last.empty() ? cage.Close(ring, -1) : cage.Bridge(last, ring);
            last = ring;
        }
        cage.Close(last);
        return cage.Rounded(rounds);
    };
    tailor.Sew(kCharcoal, turned(6, {{-0.08f, 0.011f}, {-0.07f, 0.012f}, {0.12f, 0.015f}}, 1));
    tailor.Sew(kSlate, turned(6, {{0.112f, 0.02f}, {0.13f, 0.028f}, {0.17f, 0.029f}, {0.195f, 0.018f}}, 2));
    // Two rings 0.002 apart at each end keep the rims fairly sharp when the shape is rounded.
    const Surface flag = turned(8, {{0.07f, 0.03f}, {0.072f, 0.033f}, {0.116f, 0.033f}, {0.118f, 0.03f}}, 1);
    tailor.Sew(kSteel, flag);
    tailor.Trim(kChannel, flag.Between(Z, 0.087f, 0.101f), 0.0006f);
}
}

// The names become file names in `SaveWardrobe`, so within one gender a repeated name would
// overwrite an earlier file.
std::vector<Pattern> PatternsFor(Gender gender)
{
    std::vector<Pattern> patterns = {{"Hands", BareHands},
                                     {"Tracksuit", TracksuitBottoms},
                                     {"Shorts", Shorts},
                                     {"Trainers", Trainers},
                                     {"Microphone", Microphone}};
    if (gender == Gender::Woman)
        patterns.insert(patterns.end(), {{"Skirt", PencilSkirt}, {"CourtShoes", CourtShoes}});
    else
        patterns.insert(patterns.end(), {{"Tight", TightTrousers},
                                         {"Suit", SuitTrousers},
                                         {"Brogues", Brogues},
                                         {"Loafers", Loafers},
                                         {"MatchKit", MatchKit},
                                         {"TrainingKit", TrainingKit},
                                         {"KeepersKit", KeepersKit},
                                         {"Gloves", Gloves}});
    return patterns;
}

Surface Digit(Physique physique, int place, int digit)
{
    constexpr glm::vec2 kCell{0.125f, 0.27f};
    // Places the cell by its left edge: x runs from -0.125 to 0 for the tens, 0 to 0.125 for the
    // units and -0.0625 to 0.0625 for a lone digit.
    const glm::vec2 corner((place - 1) * kCell.x / 2, 1.14f);
    static std::map<std::pair<bool, int>, Surface> cells;
    // The ten digits of a place share one piece of cloth, cut on first use. The key holds nearness
    // and place but no gender, so calls must keep to one gender, as `SaveWardrobe` does.
    Surface& cell = cells[{physique.isNear, place}];
    if (cell.points.empty())
        cell = Tailor(physique).Top(Fit::Loose, kKitEase, {}, kKitHem).Patch(Oblong(corner, corner + kCell), -1);
    return cell.With([&](Point& point) {
        const glm::vec2 share = (glm::vec2(point.at) - corner) / kCell;
        // Moves the digit off the back so that it does not coincide with the shirt; the coarser
        // far shape gets a wider gap.
        point.at.z -= physique.isNear ? 0.001f : 0.004f;
        // Picks the digit's cell in a row of cells. The shares stop short of 0 and 1 to stay clear
        // of neighbouring digits, and the vertical one is reversed because the drawing is measured
        // from its top.
        point.uv = OnCloth(cloth::kDigits + glm::vec2(digit * cloth::kDigitSize.x, 0), cloth::kDigitSize,
                           {glm::mix(0.02f, 0.98f, share.x), glm::mix(0.94f, 0.06f, share.y)});
    });
}
}
