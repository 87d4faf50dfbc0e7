#pragma once
// The building site of one ground, and the trades that work on it.

#include "engine/core/random.h"
#include "engine/space/model.h"
#include "engine/space/shapes.h"
#include "tools/models/grounds/plans.h"

namespace grounds
{
using engine::Blend;
using engine::Color;
using engine::Rgb;
using glm::vec2;
using glm::vec3;
using space::Face;
using space::kUp;
using space::Mesh;

// For what is dyed.
inline constexpr Color kFirstColour{1, 0, 0}, kSecondColour{0, 1, 0}, kDyedWhite{0, 0, 1};
inline constexpr Color kWhite = Rgb(0xF4F6F8), kSteel = Rgb(0xD5DAE0), kDark = Rgb(0x1E2530);

/// Where the tunnel comes out behind the goal at -z.
inline constexpr float kTunnelX = -20;

/// A part of a ground, as one mesh for each kind of surface.
struct Lot
{
    Mesh painted, grass, dyed, seats, flags; // these get their light and shade afterwards
    Mesh shining, adverts, halos, shadows;

    void Paint(const Mesh& part, Color color, const space::Place& at = {}) { painted.Add(part, at, color); }
    void Dye(const Mesh& part, Color dye, const space::Place& at = {}) { dyed.Add(part, at, dye); }
    /// A face of four corners shows the board of this sponsor, any number.
    void Advertise(Mesh face, int sponsor);
    void FlyFlag(vec3 foot, float height, float size, Color dye);
};

/// Where spectators are: the first and last seat of the front row and of the back row, as seen from the pitch.
struct SeatBlock
{
    vec3 frontLeft, frontRight, backLeft, backRight;
};

struct Site
{
    GroundScene scene;
    const Plan& plan = PlanOf(scene);
    engine::RandomStream chance{static_cast<std::uint64_t>(scene.stadium) + 1};
    Lot pitch = {}, stands = {}, surroundings = {};
    std::vector<SeatBlock> blocks = {};

    /// Dark by day, and often lit by night.
    void Glaze(Lot& lot, Mesh window, float shareLit, const space::Place& at = {});
};

/// A line of posts, from left to right as seen from the pitch, along which things are built. A point of a cross-section
/// is (how far behind the line, how high). A surface from one point to another is seen from its left: from the pitch
/// when it rises, from above when it leads away.
class Frontage
{
public:
    enum Side { North, Main, South, Opposite };

    static Frontage Along(Side side, int bays = 12);
    /// The one to the right of that side.
    static Frontage Corner(Side side, int bays = 5);
    static Frontage AllRound(int cornerBays = 5);
    /// How far behind the line a place is; negative on the pitch.
    static float DepthOf(vec3 place);

    int Bays() const { return static_cast<int>(_posts.size()) - 1; }
    /// Also between posts: 2.5 is the middle of the third bay.
    vec3 At(float post, vec2 point) const;
    /// `inset` metres into a bay from its left post, or with a negative one from its right post.
    vec3 Within(int bay, vec2 point, float inset) const;
    /// Its z looks at the pitch.
    space::Place Facing(float post, vec2 point) const;
    Mesh Strip(vec2 from, vec2 to) const;
    Mesh Panel(int bay, vec2 from, vec2 to, float inset = 0) const;

private:
    struct Post
    {
        vec3 at, outwards;
    };
    std::vector<Post> _posts;
};

/// Thin and square, with few vertices and no ends.
Mesh Strut(vec3 from, vec3 to, float thickness);
Mesh BothSides(Mesh mesh);
/// Flat and round, facing +z, and fading from its middle to nothing.
Mesh Smudge(float radius, Color color, int sides = 8);

/// How far back a stand reaches, and how high.
vec2 SizeOf(const Stand& stand);

void LayPitch(Site& site);
void FurnishPitch(Site& site);
void BuildStands(Site& site);
void RaiseFloodlights(Site& site);
/// A bank of lamps whose z points where they shine.
void HangLamps(Site& site, const space::Place& at, int across, int down, float size);
void BuildSurroundings(Site& site);
Mesh Sky(GroundScene scene);
space::Model MakeGround(GroundScene scene);
}
