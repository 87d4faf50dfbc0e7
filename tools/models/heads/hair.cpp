/*
 * Builds one hairstyle as meshes. The Barber's constructor reads which parts the style's drawing
 * uses, finds their rows in the tables and models a top, a fall and a knot into one shared clay,
 * where values below 0 are hair. Finish then skins that clay for the near mesh and probes it from
 * outside for the coarse far mesh and the headband. The top goes first, because it sets the locks
 * that a fall may borrow and that give the near hair its sheen.
 */
#include "tools/models/heads/cuts.h"
#include "tools/models/heads/parts.h"
#include "tools/models/heads/thinning.h"

#include <algorithm>
#include <map>
#include <ranges>

namespace heads
{
namespace
{
constexpr vec3 kLowest{-36, -51, -36}, kHighest{36, 41, 31};
constexpr float kAboveEars = 1.5f, kNape = -17;

/// The grooves between locks, as a share of their depth: 0 on a lock's back, 1 between two.
class Locks
{
public:
    Locks(const Combing& combing, float side) : _combing(combing)
    {
        _whorl = glm::normalize(combing.whorl * vec3(side, 1, 1));
        _across = glm::normalize(glm::cross(_whorl, vec3(0.01f, 0.6f, -1)));
    }

    // Added to a signed distance, so above 0 it carves and below 0 it raises. With a depth of 1 a
    // lock's back stands out by 0.3 and a groove cuts in by 0.7.
    float Depth(vec3 point) const { return _combing.locks == 0 ? 0 : _combing.depth * (Groove(point) - 0.3f); }
    float Groove(vec3 point) const
    {
        if (_combing.locks == 0)
            return 0.5f;
        // A height of -10 counts as -2, while heights above 0 stay as they are.
        point.y = std::max(point.y, 0.2f * point.y); // below the ears all hair hangs straight
        const vec2 around{glm::dot(point, _across), glm::dot(point, glm::cross(_whorl, _across))};
        const float off = std::atan2(glm::length(around), glm::dot(point, _whorl));
        float angle = std::atan2(around.y, around.x);
        angle += 0.07f * std::sin(5 * angle + 1) + 0.1f * _combing.wave * std::sin(7 * off);
        // The sine is 0 once for each lock in a full turn, so 40 locks put a groove at about every
        // 9 degrees. A whole number of locks leaves no seam where atan2 jumps.
        const float groove = 1 - std::abs(std::sin(angle * _combing.locks / 2));
        return glm::mix(0.45f, groove, glm::smoothstep(0.05f, 0.5f, std::sin(off)));
    }

private:
    Combing _combing;
    vec3 _whorl, _across;
};

/// Makes one style from the parts that its drawing uses.
class Barber
{
public:
    Barber(const Skull& skull, const std::string& style);
    Hair Finish() const;

private:
    template <class Row, std::size_t Count>
    const Row* Used(const Row (&rows)[Count]) const;
    bool Uses(std::string_view part) const { return std::ranges::count(_parts, part) != 0; }
    /// -1 where the drawing has it mirrored.
    float SideOf(std::string_view part) const { return _sides.at(std::string(part)); }

    void AddTop(const Top& top);
    bool CoversBack(const Tracing& drawn, vec3 point, float lowest) const;
    void AddFall(const Fall& fall);
    void AddKnot(const Knot& knot, float side);
    void AddWithTufts(const Field& shape, const Tufts& tufts, float side, float blend);
    space::Mesh Band() const;
    space::Mesh Far() const;
    float Bleach(vec3 point) const { return Uses("bleached") ? glm::smoothstep(19.0f, 24.0f, point.y) : 0; }
    std::optional<vec3> Outermost(vec3 onSkull) const;

    const Skull& _skull;
    const std::string _style;
    const engine::Sheet& _sheet = engine::Sheet::Get("hair");
    std::vector<std::string> _parts;
    std::map<std::string, float> _sides;
    Locks _locks{{}, 1};
    Clay _clay{kLowest, kHighest, 0.95f};
};

// Takes the parts from the style's own layer and then from the one behind it, skipping a layer
// that the sheet lacks. A part used twice keeps the side of its last use.
Barber::Barber(const Skull& skull, const std::string& style) : _skull(skull), _style(style)
{
    for (const std::string& layer : {style, style + "-behind"})
        if (_sheet.Has(layer))
            for (const engine::Sheet::Part* use : _sheet.GetPart(layer).parts)
            {
                _parts.push_back(use->uses);
                _sides[use->uses] = use->placing.x.x;
            }

    if (const Top* top = Used(kTops))
        AddTop(*top);
    if (const Fall* fall = Used(kFalls))
        AddFall(*fall);
    if (const Knot* knot = Used(kKnots))
    {
        AddKnot(*knot, SideOf(knot->part));
        if (knot->isOneOfTwo)
            AddKnot(*knot, -SideOf(knot->part));
    }
}

template <class Row, std::size_t Count>
const Row* Barber::Used(const Row (&rows)[Count]) const
{
    // Goes from the last part to the first, so that of two parts in one table the later wins. The
    // result points into that table.
    for (const std::string& part : _parts | std::views::reverse)
        if (const auto row = std::ranges::find(rows, part, &Row::part); row != std::end(rows))
            return row;
    return nullptr;
}

/// The front has the drawing's hairline, and the hair is as thick as it takes to fill the drawing's outline.
void Barber::AddTop(const Top& top)
{
    const bool isInRows = top.part == "cornrows";
    const Tracing drawn(_sheet, {isInRows ? "buzz" : _style});
    const Tufts& tufts = top.tufts;
    // Tufts will stand out from the coat, so the coat is made thinner to match. Tufts of radius 2
    // and length 3 take off 0.9 + 1.2 = 2.1.
    const float underTufts = 0.45f * tufts.radius + 0.4f * tufts.length;
    Outline thickness(drawn);
    thickness.Change([&](float angle, float reach) {
        // With a reach of 40, a rim of 34 and 2.1 under tufts the hair is 3.9 thick; a reach of 35
        // would give -1.1 and is raised to the minimum. Low down the outline isn't asked, and the
        // minimum holds.
        const float standing = std::sin(angle) < -0.3f ? 0 : reach - _skull.Rim().At(angle) - underTufts;
        return std::max(standing, isInRows ? 1.3f : 0.9f);
    });
    thickness.Soften(tufts.radius > 0 ? 14 : 4);

    float lowest = 30;
    // Looks along the rim for the lowest point that is covered on both sides, so hair hanging down
    // on one side alone doesn't count. Without such a point 30 stays.
    for (float angle = -0.5f; angle < kPi / 2; angle += 0.02f)
        if (const vec3 rim = _skull.At({angle, 1.45f}); drawn.Covers(rim) && drawn.Covers(rim * vec3(-1, 1, 1)))
            lowest = std::min(lowest, rim.y);
    const auto covers = [&](vec3 point, Bearing bearing) {
        // The drawing can't tell what lies behind the outline, so CoversBack decides from a little
        // before the quarter turn.
        if (bearing.back >= 1.45f)
            return CoversBack(drawn, point, lowest);
        return drawn.Covers(point) && !(Uses("plait") && point.y < -2);
    };
    const float behind = 0.35f * thickness.At(kPi / 2) + 0.45f * thickness.At(0.3f);
    const Coat coat(_skull, covers, [&](Bearing bearing) {
        const float atRim = thickness.At(bearing.around);
        // Both branches give `atRim` at the quarter turn, so the coat has no step there. Behind,
        // the thickness passes into `behind`, of which a fade leaves 0.3 low down.
        if (bearing.back < kPi / 2)
            return atRim * glm::mix(top.inFront, 1.0f, glm::smoothstep(0.6f, 1.4f, bearing.back));
        const float taper =
            Uses("fade") ? glm::smoothstep(-0.35f, 0.6f, std::sin(bearing.around) * std::sin(bearing.back)) : 1;
        return glm::mix(atRim, behind * glm::mix(0.3f, 1.0f, taper), glm::smoothstep(1.6f, 2.7f, bearing.back));
    });

    _locks = Locks(top.combing, SideOf(top.part));
    const Field grooves = [&](vec3 point) {
        const float combed = Uses("sides") ? glm::mix(0.35f, 1.0f, glm::smoothstep(2.0f, 12.0f, point.y)) : 1;
        return _locks.Depth(point) * combed;
    };
    AddWithTufts([&](vec3 point) { return coat.Outside(point, grooves); }, tufts, SideOf(top.part), 0.3f);
}

/// `lowest` is how far down the hair comes at the temples. From there it passes over the ears and sinks to the nape.
bool Barber::CoversBack(const Tracing& drawn, vec3 point, float lowest) const
{
    if (Uses("hawk"))
        return std::abs(point.x) < 10.5f - 0.12f * (24 - point.y) && point.y > -8;
    // A `lowest` of 10 without a fall ends the hair at 10 by the ears and at 1 on the nape. With a
    // fall, or a `lowest` of 4 or less, it goes down to -17 at the back.
    const float atEars = std::max(lowest, kAboveEars), nape = lowest > 4 && !Used(kFalls) ? lowest - 9 : kNape;
    if (point.y < glm::mix(atEars, nape, glm::smoothstep(3.0f, 13.0f, -point.z)))
        return false;
    const bool isBaldOnTop = !drawn.Covers({3, 19}) || Uses("tuft") || Uses("comb-over");
    // On a bald top the back is covered up to a line that sinks backwards: 14.5 at the middle, 9.5
    // at 20 behind it.
    return !isBaldOnTop || point.y < 14.5f + 0.25f * point.z;
}

// Models a curtain around the head whose width at each height comes from the drawing of the fall.
// Row 0 is at a height of 12 and the last at -51, the floor of the clay.
void Barber::AddFall(const Fall& fall)
{
    constexpr int kHighestRow = 12, kRows = 64;
    const Tracing drawn(_sheet, {std::string(fall.part)});
    std::array<float, kRows> widths{};
    float end = 0, widest = 0;
    for (int row = 0; row < kRows; ++row)
    {
        const float y = kHighestRow - row, reach = drawn.Reach({0, y}, {1, 0});
        end = reach > 0 ? y : end;
        widest = std::max(widest, reach);
        // A row counts when it reaches beyond 0.8 of the widest so far; otherwise the width above
        // it is kept. After a reach of 20 a row of 15 is ignored, so tapering tips don't narrow
        // the curtain, and `end` limits it instead.
        widths[row] = reach > 0.8f * widest && reach > 0 ? reach - 0.5f * fall.tufts.radius
                      : row > 0                          ? widths[row - 1]
                                                         : 15;
    }
    for (int round = 0; round < 6; ++round)
        for (int row = 1; row < kRows - 1; ++row)
            widths[row] = (widths[row - 1] + widths[row] + widths[row + 1]) / 3;

    const Locks locks = fall.combing.locks > 0 ? Locks(fall.combing, 1) : _locks;
    const auto curtain = [&](vec3 point) {
        // Stops just short of the last row, so that `int(row) + 1` stays within the array.
        const float row = glm::clamp(kHighestRow - point.y, 0.0f, kRows - 1.001f);
        const float width = glm::mix(widths[int(row)], widths[int(row) + 1], glm::fract(row));
        const float depth = 11 + 0.55f * width - 0.07f * std::max(-point.y, 0.0f);
        const float round = (glm::length(vec2(point.x / width, (point.z + 1.5f) / (depth - 1))) - 1) * width;
        if (round > 7)
            return round;
        // The hollow leaves the face free: in the middle hair starts only behind z = -10, while 20
        // to the side it comes forward to -2.
        const float groove = locks.Depth(point), hollow = point.z + 10 - 8 * std::pow(point.x / 20, 2.0f);
        const float ends = std::max(end + 1.5f * groove - point.y, 0.6f * (point.y - kHighestRow));
        return Common(Common(round + groove, hollow * 0.8f, 3), ends, 5);
    };
    AddWithTufts(curtain, fall.tufts, 1, 2.5f);
}

// Turns the balls that have a radius into a string, mirrored by `side`. A knot that isn't plaited
// needs at least one such ball, since `lump` starts from the first.
void Barber::AddKnot(const Knot& knot, float side)
{
    std::vector<space::Bend> string;
    for (const glm::vec4& ball : knot.balls)
        if (ball.w > 0)
            string.push_back({vec3(ball) * vec3(side, 1, 1), ball.w});

    // Each round cuts the corners of the string.
    for (int round = 0; round < 2 && string.size() > 1; ++round)
    {
        // Both ends stay and each stretch gives two points, so 3 balls become 6 and then 12.
        std::vector<space::Bend> finer{string.front()};
        for (std::size_t i = 1; i < string.size(); ++i)
            for (const float share : {0.25f, 0.75f})
                finer.push_back({glm::mix(string[i - 1].at, string[i].at, share),
                                 glm::mix(string[i - 1].radius, string[i].radius, share)});
        finer.push_back(string.back());
        string = finer;
    }

    if (knot.isPlaited)
    {
        for (std::size_t i = 1; i < string.size(); ++i)
        {
            const vec3 aside = space::kRight * string[i].radius * (i % 2 == 0 ? 0.45f : -0.45f);
            _clay.Add({string[i - 1].at + aside, string[i].radius * 0.7f}, {string[i].at, string[i].radius * 0.6f});
        }
        return;
    }
    const Locks locks(knot.combing, side);
    const auto lump = [&](vec3 point) {
        const auto outside = [&](const space::Bend& ball) { return glm::distance(point, ball.at) - ball.radius; };
        space::Bend nearest = string.front();
        for (std::size_t i = 1; i < string.size(); ++i)
            nearest = std::ranges::min(nearest, NearestOn(string[i - 1], string[i], point), {}, outside);
        // The grooves run around the nearest place on the string, not around the middle of the
        // head.
        return outside(nearest) > 7 ? outside(nearest) : outside(nearest) + locks.Depth(point - nearest.at);
    };
    AddWithTufts(lump, knot.tufts, side, 0.8f);
}

void Barber::AddWithTufts(const Field& shape, const Tufts& tufts, float side, float blend)
{
    _clay.Add(shape, blend);
    if (tufts.radius == 0)
        return;
    // Holds this shape alone, so that its tufts aren't set on parts that the shared clay already
    // has.
    Clay rough(kLowest, kHighest, 1.3f);
    rough.Add(shape);
    std::vector<space::Vertex> places = rough.Skin([&](vec3 point) { return _skull.Outside(point) - 2; }).vertices;
    // High and forward places come first and so keep their neighbours from getting a tuft. Equal
    // places stay in the order of the mesh.
    std::ranges::stable_sort(places, {},
                             [](const space::Vertex& place) { return -place.position.y - place.position.z; });

    const bool keepsToTop = Uses("sides") && !Uses("big-curls");
    std::vector<vec3> taken;
    for (const space::Vertex& place : places)
    {
        const vec3 at = place.position, out = glm::normalize(at);
        const auto crowds = [&](vec3 other) { return glm::distance(at, other) < 1.4f * tufts.radius; };
        // Refuses places close to the skin, low ones if tufts keep to the top, front ones whose
        // surface turns away from outward, and those too near a taken one. With a radius of 2 the
        // places lie at least 2.8 apart.
        if (_skull.Outside(at) < 0.7f || (keepsToTop && at.y < 11 + 0.3f * std::min(at.z, 0.0f)) ||
            (at.z > 0 && glm::dot(place.normal, out) < 0.55f) || std::ranges::any_of(taken, crowds))
            continue;
        taken.push_back(at);
        // The size varies between 0.88 and 1.12, but it follows from the count alone, so the same
        // places get the same tufts in each run.
        const float whim = std::sin(12.9f * taken.size()), size = 1 + 0.12f * whim;
        const vec3 way = glm::normalize(out + tufts.lean * vec3(side, 1, 1) + 0.2f * vec3(whim, 0, 0));
        const float length = tufts.length * size * glm::mix(0.5f, 1.0f, glm::smoothstep(8.0f, 22.0f, at.y));
        const vec3 root = at - place.normal * 0.45f * tufts.radius;
        _clay.Add({root, tufts.radius * size}, {root + way * length, tufts.tipRadius * size}, 0.4f);
    }
}

// Steps inwards from 26 above the skin and returns the first place found inside the clay, so
// hollows underneath are passed over. The place can lie up to 0.25 below the hair's surface. Bare
// skin gives nothing.
std::optional<vec3> Barber::Outermost(vec3 onSkull) const
{
    const vec3 out = glm::normalize(onSkull);
    for (float above = 26; above > 0; above -= 0.25f)
        if (_clay.At(onSkull + out * above) < 0)
            return onSkull + out * above;
    return std::nullopt;
}

/// From behind one ear over the top to the other.
space::Mesh Barber::Band() const
{
    if (!Uses("headband"))
        return {};
    std::vector<space::Bend> band;
    for (int step = 0; step <= 36; ++step)
    {
        const vec2 way = Towards(glm::mix(-0.25f, kPi + 0.25f, step / 36.0f));
        const vec3 under = glm::normalize(vec3(way.x, 0.85f * way.y + 0.05f, 0.55f * way.y)) * 19.0f;
        band.push_back({Outermost(under).value_or(under), 1.15f});
    }
    // Averaging pulls the arc inwards, which the factor of 1.006 counters. The two ends stay.
    for (int round = 0; round < 4; ++round)
        for (std::size_t i = 1; i + 1 < band.size(); ++i)
            band[i].at = (band[i - 1].at + band[i].at + band[i + 1].at) / 3.0f * 1.006f;
    return space::Tube(band, 6).Paint(engine::Rgb(0xF3F6FB));
}

/// A coarse ball, drawn over the hair where there is some. Elsewhere it is the back of the head, or hides behind the
/// face.
space::Mesh Barber::Far() const
{
    // Starting at 0.55 leaves the middle of the face open. One ring lies exactly on the quarter
    // turn, where the front half of a skull ends.
    constexpr float kRings[] = {0.55f, 0.8f, 1.05f, 1.3f, kPi / 2, 1.85f, 2.1f, 2.35f, 2.6f, 2.85f, kPi};
    constexpr int kLast = std::size(kRings) - 1;
    const bool isFaded = Uses("fade") || Uses("cornrows");
    space::Mesh far = space::Surface(kFarAround, kLast, [&](float u, float v) {
        const Bearing bearing{2 * kPi * (0.25f - u), kRings[std::lround(v * kLast)]};
        const vec3 skin = _skull.At(bearing);
        const float bare = bearing.back < 1.5f ? 0.95f : 1;
        if (!Outermost(skin))
            return skin * bare;
        float reach = 0; // evened out, or a single spike would become a horn
        for (const vec2 aside : {vec2(-0.07f, 0), vec2(0.07f, 0), vec2(0, -0.07f), vec2(0, 0.07f)})
            reach += glm::length(Outermost(_skull.At({bearing.around + aside.x, std::min(bearing.back + aside.y, kPi)}))
                                     .value_or(skin)) /
                     4;
        // Keeps at least 0.4 above the skin, as the loop below tells hair from skin by a distance
        // of more than 0.1.
        return glm::normalize(skin) * std::max(reach, glm::length(skin) + 0.4f);
    });
    for (space::Vertex& vertex : far.vertices)
    {
        const vec3 at = vertex.position;
        const bool isShaved = isFaded && at.y > glm::mix(-2.0f, kNape, glm::smoothstep(3.0f, 13.0f, -at.z));
        const bool isHair = std::abs(_skull.Outside(at)) > 0.1f;
        const float hair = isHair ? 1 : isShaved ? 0.55f : 0, bleach = Bleach(at);
        // The three dyes add up to 1: a shaved place without bleach gets 0.55 of hair and 0.45 of
        // skin.
        vertex.color = space::Packed({hair * (1 - bleach), 1 - hair, hair * bleach, 1});
    }
    for (const float side : {-1.0f, 1.0f})
        far.Add(space::Ball(1, 6), {{side * 20, -5, -1}, {1, 0, 0, 0}, {3, 5, 3}}, {0, 1, 0, 1});
    return far;
}

Hair Barber::Finish() const
{
    space::Mesh near = _clay.Skin([&](vec3 point) { return _skull.Outside(point); });
    // Dyes before thinning, because Thinned weighs differences in colour.
    DyeAsHair(
        near, [&](vec3 point) { return 1 - glm::smoothstep(0.0f, 0.35f, _locks.Groove(point)); },
        [&](vec3 point) { return Bleach(point); });
    return {Thinned(near, 0.3f), Far(), Band()};
}
}

// Overwrites the shade that it reads from red, so it must run just once on a mesh: a second run
// would take the dye for the shade.
space::Mesh& DyeAsHair(space::Mesh& mesh, const Field& sheen, const Field& bleach)
{
    for (space::Vertex& vertex : mesh.vertices)
    {
        const float behindNeck = glm::smoothstep(0.0f, 0.7f, vertex.normal.z) *
                                 glm::smoothstep(1.0f, 7.0f, -vertex.position.z) *
                                 glm::smoothstep(0.0f, 8.0f, -vertex.position.y);
        const float open = space::Unpacked(vertex.color).r,
                    light = glm::mix(0.7f, 1.0f, open) * (1 - 0.3f * behindNeck);
        const float bleached = bleach(vertex.position);
        const float shine =
            (0.2f + 0.5f * sheen(vertex.position)) * open * glm::smoothstep(-0.4f, 0.7f, vertex.normal.y);
        // The dyes add up to `light`: with a light of 1, a shine of 0.7 and no bleach they are
        // 0.3, 0.7 and 0. Full bleach leaves only blue.
        const vec3 dyes = light * vec3((1 - bleached) * (1 - shine), (1 - bleached) * shine, bleached);
        vertex.color = space::Packed({dyes.r, dyes.g, dyes.b, 1});
    }
    return mesh;
}

Hair MakeHair(const Skull& skull, const std::string& style) { return Barber(skull, style).Finish(); }
}
