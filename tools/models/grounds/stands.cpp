// Stands: a cross-section of tiers and a roof, drawn along a frontage.
#include "tools/models/grounds/site.h"

#include <cmath>

namespace grounds
{
namespace
{
constexpr Color kConcrete = Rgb(0xB9B8B2), kRiser = Rgb(0x9C9C9A);
constexpr Color kDeepFirstColour{0.55f, 0, 0}; // for walls against which banners have to stand out
constexpr int kFirstWithLattice = 4;           // of the seven stadiums
constexpr float kGangway = 0.88f, kParapet = 0.75f;

/// Two cameras hang over the ends: 10 m up and 3.5 m behind the front, and at most 5.5 m behind it at 19 m. A roof
/// whose front edge is between these heights begins behind them.
constexpr struct
{
    // A range includes its lowest height but not its highest: a front edge at exactly 15 m goes by
    // the second entry, 6 m behind the line.
    float lowest, highest, front;
} kRoofsInTheWay[] = {{5.6f, 15, 4.4f}, {15, 20.5f, 6}};

struct Finish
{
    Color wall, cladding, roof;
};
constexpr Finish kFinishes[GroundScene::kStadiums] = {
    {Rgb(0xA8654A), Rgb(0x5F7F6C), Rgb(0x7C8F8A)}, {Rgb(0xA85F48), Rgb(0x8A959C), Rgb(0x8793A0)},
    {Rgb(0xB06E50), Rgb(0xB8C0C8), Rgb(0x9DA9B6)}, {Rgb(0xBC9C78), Rgb(0xCDD3DA), Rgb(0xB4BEC9)},
    {Rgb(0x8C96A2), Rgb(0xDDE1E6), Rgb(0xC3CBD4)}, {Rgb(0x6C7888), Rgb(0xE2E5E9), Rgb(0xC9D1DA)},
    {Rgb(0x566274), Rgb(0xEEF0F2), Rgb(0xDDE2E8)},
};

// Points are those of a Frontage cross-section: x behind the line, y above the grass. Each floor
// is step.x deep, and the next lies step.y higher.
struct Tier
{
    int rows;
    vec2 front; // of the floor of its first row
    vec2 step;

    vec2 Row(int row) const { return front + step * static_cast<float>(row); }
    // Row(rows) would be the front of one more row, so its rise is taken off again. This is the
    // rear edge of the last floor, at the height of that floor.
    vec2 Back() const { return Row(rows) - vec2(0, step.y); }
};

/// Each tier is steeper than the one below, and hangs over its last rows. The steps are as long as it takes for the
/// crowd to find exactly so many rows between the first and the last.
std::vector<Tier> TiersOf(const Stand& stand)
{
    // One for each entry of Stand::rows, as the number of tiers made so far picks the slope.
    constexpr float kSlopes[] = {24, 29, 33};
    std::vector<Tier> tiers;
    for (const int rows : stand.rows)
    {
        if (rows == 0)
            break;
        // Between the first and the last of 12 rows lie 11 steps of 12.1 / 11 spacings, 12.1
        // spacings in all; the 0.1 keeps rounding from losing a row. A tier needs at least two
        // rows, or this divides by zero.
        const float slope = glm::radians(kSlopes[tiers.size()]), length = ySpacing * (rows + 0.1f) / (rows - 1);
        // An upper tier begins 1.6 m in front of the rear edge below it and 3.5 m higher.
        const vec2 front = tiers.empty() ? vec2(0.25f, 0.55f) : tiers.back().Back() + vec2(-1.6f, 3.5f);
        tiers.push_back({rows, front, length * vec2(std::cos(slope), std::sin(slope))});
    }
    return tiers;
}

// Draws one stand into Site::stands and adds its places for people to Site::blocks. The
// constructor works out the cross-section, Build sweeps it along the line, and CloseEnd then walls
// up an end that stays in view. Build takes numbers from Site::chance as it goes, so another order
// of its steps changes the banners, windows and sheets here and in whatever is built later.
class StandBuilder
{
public:
    StandBuilder(Site& site, const Stand& stand, Frontage line, bool isEnd)
        : _site(site), _lot(site.stands), _stand(stand), _line(std::move(line)), _tiers(TiersOf(stand)),
          _finish(kFinishes[site.scene.stadium]), _eaves(SizeOf(stand))
    {
        const float depth = _eaves.x;
        // The roof rises towards the pitch. For a stand 20 m deep the front edge is 2.9 m behind
        // the line and 2 m above the eaves, or 0.8 m above them with a shed roof. On shallow
        // stands it stays 0.6 m behind the line.
        _brow = {std::max(depth * 0.22f - 1.5f, 0.6f), _eaves.y + depth * (stand.roof == Roof::Shed ? 0.04f : 0.1f)};
        // Only the distance changes, never the height that is tested, and the ranges don't
        // overlap, so at most one of them applies.
        for (const auto& roofs : kRoofsInTheWay)
            if (isEnd && _brow.y >= roofs.lowest && _brow.y < roofs.highest)
                _brow.x = roofs.front;
    }

    void Build()
    {
        for (std::size_t tier = 0; tier < _tiers.size(); ++tier)
        {
            // A balcony needs the tier below as well, because its boxes stand on the rear edge of
            // that tier.
            tier == 0 ? FrontWall() : Balcony(_tiers[tier - 1], _tiers[tier]);
            Terrace(_tiers[tier]);
        }
        BackWall();
        if (_stand.roof != Roof::None)
            Cover();
    }

    // Fills the outline of the stand at one post, tier by tier from the bottom, with a coloured
    // strut along each slope.
    void CloseEnd(int post)
    {
        const auto wall = [&](vec2 a, vec2 b, vec2 c, vec2 d, Color color) {
            _lot.Paint(BothSides(Face({_line.At(post, a), _line.At(post, b), _line.At(post, c), _line.At(post, d)})),
                       color);
        };
        const vec2 up(0, kParapet + 0.3f);
        float from = 0;
        for (const Tier& tier : _tiers)
        {
            const vec2 low = tier.front + up - vec2(0.25f, 0.3f), high = tier.Back() + up + vec2(0.3f, 0);
            // The wall down to the ground begins where that of the tier below ended, or the two
            // would overlap in one plane. For the first tier this is low itself. An upper tier
            // reaches 1.85 m in front of the rear edge below it, and its full wall begins 0.3 m
            // behind that edge.
            const vec2 start = glm::mix(low, high, std::max((from - low.x) / (high.x - low.x), 0.0f));
            wall(start, high, {high.x, 0}, {start.x, 0}, &tier == &_tiers[0] ? _finish.wall : _finish.cladding);
            // The remaining 2.15 m hang over the tier below. They get a strip 1.6 m high, which
            // leaves the boxes beneath open to view.
            if (start != low)
                wall(low, start, {start.x, low.y - 1.6f}, low - vec2(0, 1.6f), _finish.cladding);
            _lot.Dye(Strut(_line.At(post, low), _line.At(post, high), 0.3f), kFirstColour);
            from = high.x;
        }
    }

private:
    void FrontWall()
    {
        // This is 1.1 m above the grass and 0.55 m above the first floor.
        const float top = _tiers[0].front.y + 0.55f;
        // Begins 10 cm below the grass, so that no gap shows under the wall.
        _lot.Dye(_line.Strip({0, -0.1f}, {0, top}), _stand.seated ? kDeepFirstColour : kDyedWhite);
        _lot.Paint(_line.Strip({0, top}, {0.25f, top}), kWhite);
        _lot.Paint(_line.Strip({0.25f, top}, _tiers[0].front), kRiser);
        for (int bay = 0; bay < _line.Bays(); ++bay)
            if (_site.chance.Between(0, 2) == 0)
                Banner(bay, {-0.08f, top});
    }

    /// Boxes behind glass at the back of one tier, and the front of the next above them.
    void Balcony(const Tier& below, const Tier& tier)
    {
        // Measured from the rear edge below, the lip is 1.85 m nearer to the pitch and 2.75 m up,
        // and the top is 4.25 m up. The strips climb the rear wall of the boxes, come forward as
        // their ceiling, climb the front and drop to the first floor of the upper tier. Their
        // direction decides which face is seen, so from and to can't be swapped.
        const vec2 floor = below.Back(), lip = tier.front - vec2(0.25f, 0.75f), top = lip + vec2(0, 0.75f + kParapet);
        _lot.Paint(_line.Strip(floor, {floor.x, lip.y}), _finish.cladding);
        _lot.Paint(_line.Strip({floor.x, lip.y}, lip), kConcrete);
        _lot.Dye(_line.Strip(lip, top), kDeepFirstColour);
        _lot.Paint(_line.Strip(top, {tier.front.x, top.y}), kWhite);
        _lot.Paint(_line.Strip({tier.front.x, top.y}, tier.front), kRiser);
        for (int bay = 0; bay < _line.Bays(); ++bay)
        {
            _site.Glaze(_lot, _line.Panel(bay, floor + vec2(-0.1f, 0.9f), {floor.x - 0.1f, lip.y - 0.2f}, 0.4f), 1);
            // Bays along sides and ends are over 8 m wide and pass, while those of a corner do so
            // only from about 12.4 m behind the line. In a tier of 8 rows, bays 0, 2 and 4 ask for
            // sponsors 8, 15 and 22.
            if (bay % 2 == 0 && Width(bay, lip.x) > 7)
                _lot.Advertise(_line.Panel(bay, lip + vec2(-0.1f, 0.15f), top - vec2(0.1f, 0.15f), 0.3f),
                               bay / 2 * 7 + tier.rows);
            else if (_site.chance.Between(0, 1) == 0)
                Banner(bay, top - vec2(0.1f, 0));
        }
    }

    /// What supporters hang over a wall: three bands, upright or across.
    void Banner(int bay, vec2 top)
    {
        // A share of the bay, since At counts in bays. In a bay of 8.75 m it is 0.25 to 0.39. At
        // the front wall of a corner it is over 0.7, and the loop below then draws nothing, though
        // the random numbers are used up all the same.
        const float width = _site.chance.Real(2.2f, 3.4f) / Width(bay, top.x);
        const float left = bay + _site.chance.Real(0, 1 - width);
        const bool isUpright = _site.chance.Between(0, 1) == 0;
        for (int band = 0; band < 3 && width < 0.6f; ++band)
            _lot.Dye(space::Surface(1, 1,
                                    [&](float u, float v) {
                                        const vec2 on = isUpright ? vec2((band + u) / 3, v) : vec2(u, (band + v) / 3);
                                        return _line.At(left + width * on.x, top - vec2(0, 1.15f * on.y));
                                    }),
                     band != 1   ? kFirstColour
                     : isUpright ? kSecondColour
                                 : kDyedWhite);
    }

    void Terrace(const Tier& tier)
    {
        for (int row = 0; row < tier.rows; ++row)
        {
            const vec2 front = tier.Row(row), back = front + vec2(tier.step.x, 0);
            _lot.Paint(_line.Strip(front, back), kConcrete);
            // Behind the last row a balcony or the back wall rises instead.
            if (row + 1 < tier.rows)
                _lot.Paint(_line.Strip(back, tier.Row(row + 1)), kRiser);
            // Of 12 rows, row 8 has the second colour; tiers of seven rows or fewer have no such
            // stripe. Without seats, rows 1, 4, 7 and so on get barriers.
            for (int bay = 0; bay < _line.Bays(); ++bay)
                if (_stand.seated)
                    Seats(bay, back, row == tier.rows * 2 / 3 && tier.rows > 7 ? kSecondColour : kFirstColour);
                else if (row % 3 == 1)
                    CrushBarrier(bay, front);
        }
        // People are placed 0.68 m in front of the rear edge of their floor, on the first row and
        // on the last.
        const vec2 first = tier.front + vec2(tier.step.x - 0.68f, 0),
                   last = first + tier.Row(tier.rows - 1) - tier.front;
        // Half a gangway leads to the edge of the seats, and half a seat more to the middle of the
        // outermost one, which is where a block has its corners.
        const float inset = (kGangway + xSpacing) / 2;
        for (int bay = 0; bay < _line.Bays(); ++bay)
            _site.blocks.push_back({_line.Within(bay, first, inset), _line.Within(bay, first, -inset),
                                    _line.Within(bay, last, inset), _line.Within(bay, last, -inset)});
    }

    /// One slope with the picture of a seat on it, again and again.
    void Seats(int bay, vec2 back, Color dye)
    {
        Mesh seats = _line.Panel(bay, back + vec2(-0.55f, 0.02f), back + vec2(-0.05f, 0.78f), kGangway / 2);
        // Repeats the picture a whole number of times, so that no seat is cut. As the number is
        // rounded down, the seats come out slightly wider than xSpacing rather than narrower.
        for (space::Vertex& vertex : seats.vertices)
            vertex.uv.x *= std::floor((Width(bay, back.x) - kGangway) / xSpacing);
        _lot.seats.Add(seats, {}, dye);
    }

    void CrushBarrier(int bay, vec2 foot)
    {
        const vec2 top = foot + vec2(0, 1);
        // The rail takes up the middle half of the bay, and people pass on either side.
        const float inset = Width(bay, foot.x) / 4;
        _lot.Dye(Strut(_line.Within(bay, top, inset), _line.Within(bay, top, -inset), 0.1f), kFirstColour);
        for (const float side : {inset, -inset})
            _lot.Dye(Strut(_line.Within(bay, foot, side), _line.Within(bay, top, side), 0.1f), kFirstColour);
    }

    /// From outside: a plinth with gates, storeys of windows, a band in the club's colour, and piers.
    void BackWall()
    {
        const vec2 floor = _tiers.back().Back();
        // A wall 18 m high has its plinth up to 4.5 m and its coloured band from 16 m; for one of
        // 7 m these are 3.85 m and about 6.2 m.
        const float out = _eaves.x, top = _eaves.y, plinth = std::min(top * 0.55f, 4.5f), band = top - top / 9;
        // Up the inside, across the top and down the outside: a strip that falls is seen from
        // outside the ground.
        _lot.Paint(_line.Strip(floor, {floor.x, top}), _finish.cladding);
        _lot.Paint(_line.Strip({floor.x, top}, {out, top}), kWhite);
        _lot.Dye(_line.Strip({out, top}, {out, band}), kFirstColour);
        _lot.Paint(_line.Strip({out, band}, {out, plinth}), _finish.cladding);
        _lot.Paint(_line.Strip({out, plinth}, {out, -0.1f}), _finish.wall);
        // Low walls stay plain, without gates, windows or piers.
        if (top < 6)
            return;
        if (_site.scene.stadium >= kFirstWithLattice)
            return Lattice(out, plinth, band);
        for (int bay = 0; bay < _line.Bays(); ++bay)
        {
            // This inset leaves a gate of 2.8 m in the middle of the bay. It lies 10 cm in front
            // of the wall, so that the two surfaces don't fight.
            _site.Glaze(_lot, _line.Panel(bay, {out + 0.1f, 2.6f}, {out + 0.1f, 0}, Width(bay, out) / 2 - 1.4f), 1);
            // Windows are 2.4 m high and need 0.6 m more below the band. With a plinth of 4.5 m
            // and a band at 16 m, the sills are at 5.7 and 10.3 m; the next, at 14.9 m, no longer
            // fits.
            for (float sill = plinth + 1.2f; sill + 3 < band; sill += 4.6f)
                _site.Glaze(_lot, _line.Panel(bay, {out + 0.1f, sill + 2.4f}, {out + 0.1f, sill}, 0.9f), 0.7f);
        }
        // There is one more post than bays, so both ends of the wall get a pier. On a wall of 18 m
        // it is 0.75 m thick.
        for (int post = 0; post <= _line.Bays(); ++post)
            _lot.Paint(Strut(_line.At(post, {out + 0.2f, 0}), _line.At(post, {out + 0.2f, top}), 0.3f + top / 40),
                       kSteel);
    }

    /// The great grounds are wrapped in glass, lit from within, behind white diagonals and the club's banners.
    void Lattice(float out, float low, float high)
    {
        // Keeps a storey below 9 m: a height of 19.5 m gives three storeys of 6.5 m.
        const int storeys = static_cast<int>((high - low) / 9) + 1;
        for (int bay = 0; bay < _line.Bays(); ++bay)
        {
            _site.Glaze(_lot, _line.Panel(bay, {out + 0.1f, 3}, {out + 0.1f, 0}, Width(bay, out) / 2 - 2), 1);
            // Coloured here rather than by Glaze, with one gradient over the whole height and no
            // luck involved: at night the glass of every bay shines.
            Mesh glass = _line.Panel(bay, {out + 0.1f, high}, {out + 0.1f, low});
            const bool night = _site.scene.night;
            for (space::Vertex& vertex : glass.vertices)
                vertex.color = space::Packed(vertex.uv.y > 0 ? Rgb(night ? 0x1C2438 : 0x86AECC)
                                                             : Rgb(night ? 0xF0C27E : 0x3F5F80));
            (night ? _lot.shining : _lot.painted).Add(glass);
            // A point on the lattice, 0.5 m in front of the glass; storey may be anything from 0
            // to storeys.
            const auto knot = [&](float post, int storey) {
                return _line.At(post, {out + 0.6f, std::lerp(low, high, static_cast<float>(storey) / storeys)});
            };
            // Storey 0 goes from level 0 at the posts up to level 1 in the middle of the bay, and
            // storey 1 from level 2 at the posts down to that same middle. So the struts meet from
            // storey to storey and from bay to bay, and form diamonds.
            for (int storey = 0; storey < storeys; ++storey)
                for (const int post : {bay, bay + 1})
                    _lot.Paint(Strut(knot(post, storey + storey % 2), knot(bay + 0.5f, storey + 1 - storey % 2), 0.55f),
                               kWhite);
            // Every third bay has a banner 3.2 m wide over the upper 60 per cent of the glass. It
            // hangs 0.5 m in front of the diagonals, so that they don't cut through it.
            if (bay % 3 == 1)
                _lot.Dye(_line.Panel(bay, {out + 1.1f, high}, {out + 1.1f, std::lerp(low, high, 0.4f)},
                                     Width(bay, out + 1.1f) / 2 - 1.6f),
                         kFirstColour);
        }
    }

    void Cover()
    {
        const bool isShed = _stand.roof == Roof::Shed;
        // The points rear and _brow are on the underside of the roof. Adding thick at the front or
        // skin at the rear leads to its upper side.
        const vec2 rear = _eaves + vec2(0.6f, 0), thick(0, isShed ? 0.6f : 1.1f), skin(0, 0.25f);
        const vec2 middle = (rear + _brow) / 2.0f;
        // Runs from the rear towards the pitch, which makes the strips visible from below.
        for (const auto& [from, to] : {std::pair(rear, middle), std::pair(middle, _brow)})
            _lot.Paint(_line.Strip(from, to), Blend(_finish.roof, kWhite, 0.4f));
        for (const float share : {0.3f, 0.6f, 0.85f})
        {
            const vec2 purlin = glm::mix(rear, _brow, share);
            _lot.Paint(_line.Strip(purlin - vec2(0, isShed ? 0.15f : 0.35f), purlin), kSteel);
        }
        // Stands are compared by their design, which another side could share, so the place is
        // tested too: the line of the main side has x = 44.5, that of the opposite side -44.5, and
        // an end begins no further out than 34.5.
        if (isShed && _site.plan.main == _stand && _line.At(0, {}).x > 40)
            Gable(_brow + thick);
        _lot.Dye(_line.Strip(_brow, _brow + thick), kFirstColour);
        _lot.Paint(_line.Strip(rear + skin, rear), kWhite);
        for (int post = 0; post <= _line.Bays(); ++post)
        {
            const auto at = [&](vec2 point) { return _line.At(post, point); };
            // Lies below the underside, so that the frame at each post is deepest next to the back
            // wall.
            const vec2 knee = _eaves - vec2(0.3f, isShed ? 0.5f : 1.6f);
            _lot.Paint(BothSides(Face({at(_brow), at(_brow + thick), at(rear + skin), at(knee)})), kSteel);
            if (isShed)
                _lot.Paint(Strut(at({_brow.x + 0.2f, 0}), at(_brow + vec2(0.2f, 0)), 0.2f), kSteel);
            else if (_stand.roof == Roof::Cantilever)
                Mast(post, glm::mix(rear + skin, _brow + thick, 0.7f));
            // Posts 1, 5 and 9 fly the first colour, posts 3, 7 and 11 the second. The first
            // stadium has no flags.
            if (post % 2 == 1 && _site.scene.stadium > 0)
                _lot.FlyFlag(at(_brow + thick), 3.2f, 1.2f, post % 4 == 1 ? kFirstColour : kSecondColour);
        }
        for (int bay = 0; bay < _line.Bays(); ++bay)
        {
            _stand.roof == Roof::Canopy ? Vault(bay, _brow + thick, rear + skin)
                                        : Sheets(bay, _brow + thick, rear + skin);
            // Leaves out narrow corner bays, where the banks would crowd together: they reach 4 m
            // only if the roof begins about 2.8 m or more behind the line.
            if (_site.plan.lights == Lights::OnRoofs && Width(bay, _brow.x) > 4)
            {
                space::Place lamps = _line.Facing(bay + 0.5f, _brow + vec2(-0.3f, -0.3f));
                // Multiplied on the right, so the tilt is about the lamps' own axis, whichever way
                // their bay faces.
                lamps.rotation *= space::Turned(0, 25);
                HangLamps(_site, lamps, 4, 1, 0.8f);
            }
        }
    }

    /// With a clock, over the middle of an old main stand.
    void Gable(vec2 foot)
    {
        // With an odd number of bays this is the middle of a bay, with an even number a post, so
        // the gable is centred either way.
        const space::Place at = _line.Facing(_line.Bays() / 2.0f, foot);
        // In the frame of Facing, z points to the pitch: the gable is 6.8 m wide, and its little
        // roof runs back 4 m to a point.
        const vec3 left(3.4f, 0, 0), right(-3.4f, 0, 0), peak(0, 2.3f, 0), back(0, -0.2f, -4);
        _lot.Paint(Face({left, peak, right}), kWhite, at);
        _lot.Paint(Face({left, back, peak}).Add(Face({peak, back, right})), _finish.roof, at);
        for (const vec3 eave : {left, right})
            _lot.Dye(Strut(eave, peak, 0.35f), kFirstColour, at);
        const vec3 dial(0, 0.95f, 0.05f);
        _lot.Paint(Mesh().Add(space::Ball(0.7f, 12), {.position = dial, .scale = {1, 1, 0.1f}}), kDark, at);
        for (const vec3 hand : {vec3(0, 0.55f, 0), vec3(-0.4f, 0, 0)}) // three o'clock
            _lot.Paint(Strut(dial + vec3(0, 0, 0.1f), dial + vec3(0, 0, 0.1f) + hand, 0.1f), kWhite, at);
    }

    void Mast(int post, vec2 held)
    {
        // For a stand 20 m deep the head is 6 m above the eaves and 0.9 m behind them.
        const vec3 head = _line.At(post, _eaves + vec2(0.9f, 2 + _eaves.x * 0.2f));
        _lot.Paint(Strut(_line.At(post, _eaves), head, 0.42f), kWhite);
        _lot.Paint(Strut(head, _line.At(post, held), 0.22f), kWhite);
    }

    /// Ribbed sheeting; over the front rows of the larger stands it lets the light through.
    void Sheets(int bay, vec2 front, vec2 rear)
    {
        constexpr int kSheets = 4;
        // On a shed roof this is exactly front, so the test below fails and the sheets cover the
        // whole slope. Other roofs keep the front 28 per cent for the clear part.
        const vec2 clear = glm::mix(front, rear, _stand.roof == Roof::Shed ? 0.0f : 0.28f);
        if (clear != front)
        {
            _lot.Paint(_line.Panel(bay, front, clear), kWhite);
            // The pane lies 6 cm above the white panel and is smaller on every side, which leaves
            // a white frame around it.
            _lot.Paint(_line.Panel(bay, glm::mix(front, clear, 0.1f) + vec2(0, 0.06f),
                                   glm::mix(front, clear, 0.94f) + vec2(0, 0.06f), 0.25f),
                       Rgb(0x93B8CE));
        }
        // Odd sheets are 7 per cent darker, which draws the ribs, and each differs by up to 3 per
        // cent more by chance.
        for (int sheet = 0; sheet < kSheets; ++sheet)
        {
            const float left = bay + static_cast<float>(sheet) / kSheets, right = left + 1.0f / kSheets;
            _lot.Paint(
                Face({_line.At(left, rear), _line.At(right, rear), _line.At(right, clear), _line.At(left, clear)}),
                Blend(_finish.roof, kDark, sheet % 2 * 0.07f + _site.chance.Real(0, 0.03f)));
        }
    }

    void Vault(int bay, vec2 front, vec2 rear)
    {
        const Mesh cloth = space::Surface(4, 4, [&](float u, float v) {
            // Both are 1 at their highest. The middle of the bay rises 3.3 m above the straight
            // slope. At the posts swell is 0 and only the arch of 1.6 m is left, so neighbouring
            // vaults meet along the same curve.
            const float swell = 16 * u * (1 - u) * v * (1 - v), arch = 4 * v * (1 - v);
            return _line.At(bay + u, glm::mix(rear, front, v) + vec2(0, 1.7f * std::sqrt(swell) + 1.6f * arch));
        });
        _lot.Paint(cloth, Rgb(0xDADDE1));
        // Only the ends of the line need closing, as between two bays the vaults touch.
        for (const int post : {bay, bay + 1})
            if (post == 0 || post == _line.Bays())
            {
                // The same arch as that of the cloth, since 6.4 is 4 times 1.6. It is taken at
                // quarters because the cloth has four steps, and other points would leave gaps
                // between the two.
                const auto at = [&](float v) {
                    return _line.At(post, glm::mix(rear, front, v) + vec2(0, 6.4f * v * (1 - v)));
                };
                _lot.Paint(BothSides(Face({at(0), at(0.25f), at(0.5f), at(0.75f), at(1)})), kSteel);
            }
    }

    float Width(int bay, float depth) const
    {
        // The same at every depth on a side or an end. In a corner the posts fan out, and a bay of
        // 3.13 m at the line is 6.26 m wide 10 m behind it.
        return glm::distance(_line.At(bay, {depth, 0}), _line.At(bay + 1, {depth, 0}));
    }

    Site& _site;
    Lot& _lot;
    // Refers to the caller's stand, which has to outlive the builder.
    const Stand& _stand;
    Frontage _line;
    std::vector<Tier> _tiers;
    Finish _finish;
    vec2 _eaves, _brow; // the top of the back wall, and the front edge of the roof
};

/// Where no stand is, one row of people has a step behind the railing.
void LineRailing(Site& site, Frontage::Side side, int baysBuilt)
{
    const Frontage line = Frontage::Along(side);
    // The people stand 3.1 m on the pitch side of the line, and both rows of the block are at the
    // same height.
    const vec2 row(-3.1f, 0.3f), behind = row + vec2(ySpacing + 0.05f, 0);
    for (int bay = 0; bay < line.Bays(); ++bay)
    {
        const vec3 middle = line.At(bay + 0.5f, row);
        // At that end the middles of the bays are at about 4.3, 12.9, 21.6 and 30.2 m to either
        // side, so just the one at -21.6 is kept free.
        const bool isAtTunnel = side == Frontage::South && std::abs(middle.x - kTunnelX) < 6;
        // Counts half bays from the middle, where a stand takes up its bays. If 4 of 8 are built,
        // bays 2 to 5 give 3, 1, 1 and 3 and are skipped, while bays 1 and 6 give 5 and get
        // people. A stand of 12 bays skips all 8 of an end.
        if (std::abs(2 * bay + 1 - line.Bays()) <= baysBuilt || isAtTunnel)
            continue;
        site.stands.Paint(
            space::Box(line.Within(bay, {row.x - 0.4f, -0.1f}, 0.2f), line.Within(bay, row + vec2(0.6f, 0), -0.2f)),
            kConcrete);
        site.blocks.push_back({line.Within(bay, row, 0.7f), line.Within(bay, row, -0.7f),
                               line.Within(bay, behind, 0.7f), line.Within(bay, behind, -0.7f)});
    }
}

/// Until a stand has room for them, the teams change in a hut behind the tunnel.
void ChangingHut(Site& site)
{
    // Puts the front wall at z = -62.6, just behind the line. The hut needs no turning, as at this
    // end +z looks at the pitch.
    const space::Place at{{kTunnelX - 4, 0, -65.1f}};
    Lot& lot = site.stands;
    lot.Paint(space::Box({-6, 0, -2.5f}, {6.4f, 3, 2.5f}), Rgb(0xE9E2D0), at);
    lot.Paint(Face({{6.8f, 4.4f, 0}, {-6.4f, 4.4f, 0}, {-6.4f, 2.9f, 3}, {6.8f, 2.9f, 3}}), Rgb(0x9A5540), at);
    lot.Paint(Face({{-6.4f, 4.4f, 0}, {6.8f, 4.4f, 0}, {6.8f, 2.9f, -3}, {-6.4f, 2.9f, -3}}), Rgb(0x9A5540), at);
    for (const float x : {-6.0f, 6.4f})
        lot.Paint(BothSides(Face({{x, 3, -2.5f}, {x, 4.3f, 0}, {x, 3, 2.5f}})), Rgb(0xE9E2D0), at);
    // The windows are 6 cm in front of the wall so as not to sink into it, and a share of 1 lights
    // them on any night.
    for (const float x : {-4.8f, -2.6f, -0.4f})
        site.Glaze(lot, Face({{x + 1.3f, 2.4f, 2.56f}, {x, 2.4f, 2.56f}, {x, 1.3f, 2.56f}, {x + 1.3f, 1.3f, 2.56f}}), 1,
                   at);
}
}

vec2 SizeOf(const Stand& stand)
{
    // A place without a stand has no tiers, and back() on an empty list is undefined. A stand with
    // bays therefore needs at least one tier.
    if (stand.bays == 0)
        return {0, 0};
    // The wall stands 0.3 m behind the last floor. Under a roof it is higher, to leave headroom
    // for the last row.
    return TiersOf(stand).back().Back() + vec2(0.3f, stand.roof == Roof::None   ? 1.1f
                                                     : stand.roof == Roof::Shed ? 2.8f
                                                                                : 3.6f);
}

void BuildStands(Site& site)
{
    const Plan& plan = site.plan;
    // One builder goes all the way round, without railings, end walls or a hut.
    if (plan.IsBowl())
        return StandBuilder(site, plan.main, Frontage::AllRound(), false).Build();

    // All the way round, sides and corners by turns. No wall stands between neighbours of one design.
    const Stand ring[] = {plan.north, plan.nearCorners, plan.main,     plan.nearCorners,
                          plan.south, plan.farCorners,  plan.opposite, plan.farCorners};
    // The places run in the order of Frontage::Side: half the place is the side, and an odd place
    // is the corner to the right of it.
    for (int place = 0; place < 8; ++place)
    {
        const Stand& stand = ring[place];
        const auto side = static_cast<Frontage::Side>(place / 2);
        const bool isCorner = place % 2 == 1;
        // Comes before empty stands are skipped, because a side without a stand needs its railing
        // lined most of all.
        if (!isCorner)
            LineRailing(site, side, stand.bays);
        if (stand.bays == 0)
            continue;
        // A side takes its length from the stand, but a corner is always filled by its five bays.
        const Frontage line = isCorner ? Frontage::Corner(side) : Frontage::Along(side, stand.bays);
        // Places 0 and 4 are the two ends, where the roof may have to make way for a camera.
        StandBuilder builder(site, stand, line, place % 4 == 0);
        builder.Build();
        // Adding 7 is one step back round the ring without a negative remainder, so place 0 looks
        // at place 7. Where designs differ, each of the two neighbours gets its own wall, since
        // their outlines don't match.
        if (ring[(place + 7) % 8] != stand)
            builder.CloseEnd(0);
        if (ring[(place + 1) % 8] != stand)
            builder.CloseEnd(line.Bays());
    }
    // The hut reaches from x = -30 to -17.6. A stand of 4 bays ends at -17.25 and leaves it room,
    // while one of 6 would reach -25.9 and run into it.
    if (plan.south.bays < 6)
        ChangingHut(site);
}
}
