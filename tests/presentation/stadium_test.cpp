#include "engine/core/log.h"
#include "engine/drawing/drawn_pictures.h"
#include "engine/storage/files.h"
#include "finance/sponsorship_manager.h"
#include "presentation/stadium/crowd_picture.h"
#include "presentation/stadium/crowd_placer.h"
#include "presentation/stadium/stadium_hl.h"
#include "test_folders.h"

#include <fstream>
#include <gmock/gmock.h>
#include <set>

namespace
{
using glm::vec3;

/// Ten metres wide, at z = 60 and facing the pitch.
space::Object& AddBlockOfSeats(space::Object& placer, float depth, bool swapped = false)
{
    space::Object& block = placer.Add("Crowd_North", {{0, 0, 60}});
    block.Add("BL");
    block.Add("BR", {{10, 0, 0}});
    block.Add(swapped ? "TR" : "TL", {{0, 0.6f * depth, 0.8f * depth}});
    block.Add(swapped ? "TL" : "TR", {{10, 0.6f * depth, 0.8f * depth}});
    return block;
}

struct SightLine
{
    const char* camera;
    vec3 from, to;
};

/// Each camera of a match where it comes nearest to the stands, and what it has to see from there.
std::vector<SightLine> SightLines(vec3 tv)
{
    std::vector<SightLine> lines;
    for (const float end : {-1, 1})
    {
        const vec3 corner(34.7f, 0.3f, 53 * end), goal(0, 0.3f, 53 * end);
        lines.push_back({"television", {tv.x, tv.y, 13.3f * end}, corner});
        lines.push_back({"high television", {40, 23.8f, 32 * end}, corner});
        lines.push_back({"low detail", {37.6f, 18.2f, 51.7f * end}, corner});
        lines.push_back({"top down", {24.3f, 19, 68 * end}, corner});
        lines.push_back({"top down, low detail", {24.3f, 30, -56.6f}, {34.7f, 0.3f, -53}});
        lines.push_back({"above the goal", {0, 10, 66 * end}, goal + vec3(0, 0, 2 * end)});
        lines.push_back({"above the goal, upwards", {0, 10, 66 * end}, {0, 16, 48 * end}});
        for (const float side : {-1, 1})
        {
            const vec3 across(side, 1, 1);
            lines.push_back({"above the goal, aside", vec3(7, 10, 66 * end) * across, corner * across});
            lines.push_back({"behind the shooter", vec3(44.7f, 4, 52.1f * end) * across, goal});
            lines.push_back({"behind a long shot", vec3(44, 4, 36 * end) * across, goal});
            lines.push_back({"intro", vec3(63.6f, 100.5f, 63.6f * end) * across, vec3(-10.6f, 0, -14 * end) * across});
        }
        lines.push_back({"intro", {90 * end, 100.5f, 0}, {0, 0, 0}});
    }
    return lines;
}

bool Crosses(const SightLine& line, vec3 a, vec3 b, vec3 c)
{
    const auto volume = [&](vec3 p, vec3 q, vec3 r, vec3 s) { return glm::dot(glm::cross(q - p, r - p), s - p) > 0; };
    const bool turn = volume(line.from, line.to, a, b);
    return volume(a, b, c, line.from) != volume(a, b, c, line.to) && turn == volume(line.from, line.to, b, c) &&
           turn == volume(line.from, line.to, c, a);
}

/// The camera whose view a wall or a roof blocks; empty for none.
std::string BlockedCamera(const space::Mesh& stands, const std::vector<SightLine>& lines)
{
    for (std::size_t first = 0; first < stands.triangles.size(); first += 3)
    {
        const vec3 &a = stands.vertices[stands.triangles[first]].position,
                   &b = stands.vertices[stands.triangles[first + 1]].position,
                   &c = stands.vertices[stands.triangles[first + 2]].position;
        const auto isNear = [](const vec3& at) { return std::abs(at.x) < 46 + at.y / 2 && std::abs(at.z) < 69; };
        const auto isLongerThan = [](float metres, const vec3& p, const vec3& q) {
            return std::abs(p.x - q.x) + std::abs(p.y - q.y) + std::abs(p.z - q.z) > metres;
        };
        const bool isWide = isLongerThan(1, a, b) && isLongerThan(1, b, c) && isLongerThan(1, c, a);
        if (isWide && (isNear(a) || isNear(b) || isNear(c)))
            for (const SightLine& line : lines)
                if (Crosses(line, a, b, c))
                    return line.camera;
    }
    return {};
}

std::vector<space::Shot::Item> ItemsNamed(const StadiumHL& ground, std::string_view material)
{
    space::Shot shot;
    ground.AddTo(shot);
    std::erase_if(shot.items, [&](const auto& item) { return item.material.name != material; });
    return shot.items;
}

/// How many pixels of the crowd's picture are red, and how many are covered at all.
std::pair<float, float> RedAndAll(const StadiumHL& ground)
{
    const space::Texture texture = ItemsNamed(ground, "crowd").at(0).material.texture;
    const auto pixels = engine::DrawnPictures::Draw(texture.picture, texture.width / 4, texture.height / 4);
    float red = 0, all = 0;
    for (std::size_t at = 0; at < pixels.size(); at += 4)
    {
        red += pixels[at] > 120 && pixels[at + 1] < 40;
        all += pixels[at + 3] / 255.0f;
    }
    return {red, all};
}
}

TEST(Stadium, BlocksAreFilledRowByRowFromTheirMarkers)
{
    for (const auto& [depth, swapped, count] :
         {std::tuple(5.0f, false, 5u), {5, true, 5}, {1.5f, false, 1}, {0.5f, false, 0}})
    {
        space::Object placer;
        AddBlockOfSeats(placer, depth, swapped);
        EXPECT_TRUE(CrowdPlacer(1, 2).RowsOf(placer).empty());
        const std::vector<SeatRow> rows = CrowdPlacer(1, 0).RowsOf(placer);
        ASSERT_EQ(rows.size(), count);
        for (const SeatRow& row : rows)
        {
            EXPECT_EQ(row.seats, 16);
            EXPECT_EQ(row.first.x, 0);
            EXPECT_EQ(row.facing, vec3(0, 0, -1));
        }
        if (count > 0)
        {
            EXPECT_EQ(rows.front().first, vec3(0, 0, 60)); // also when it is the only one
            EXPECT_FLOAT_EQ(rows.back().first.y, count > 1 ? 0.6f * depth : 0);
        }
    }

    space::Object placer;
    AddBlockOfSeats(placer, 5).Get("TR").name = "Lost";
    AddBlockOfSeats(placer, 2);
    std::string logged;
    engine::Log::SetTap([&](auto, std::string_view line) { logged += line; });
    EXPECT_EQ(CrowdPlacer(1, 0).RowsOf(placer).size(), 2u);
    engine::Log::SetTap({});
    EXPECT_THAT(logged, testing::HasSubstr("Missing Crowd Marker Crowd_North"));
}

TEST(Stadium, SeatsFillWithTheAttendanceAndTheGraphicsLevel)
{
    const struct
    {
        float density;
        int level;
        float height, taken, animated, flags;
    } kCases[] = {
        {1, 0, 2, 1, 0.317f, 0.05f},       {1, 0, 9, 1, 0.333f, 0},
        {1, 1, 2, 24.0f / 26, 0.185f, 0},  {0.5f, 1, 2, 24.0f / 62, 0.077f, 0},
        {0, 0, 9, 24.0f / 242, 0.033f, 0}, {NAN, 0, 9, 24.0f / 242, 0.033f, 0}, // nobody in a ground without seats
    };
    for (const auto& each : kCases)
    {
        constexpr int kSeats = 20000;
        CrowdPlacer placer(each.density, each.level);
        float shares[3] = {};
        for (int seat = 0; seat < kSeats; ++seat)
            if (const auto spectator = placer.Seat(each.height))
                shares[static_cast<int>(spectator->kind)] += 1.0f / kSeats;
        EXPECT_NEAR(shares[0] + shares[1] + shares[2], each.taken, 0.012f) << each.density;
        EXPECT_NEAR(shares[1], each.animated, 0.012f) << each.density;
        EXPECT_NEAR(shares[2], each.flags, 0.006f) << each.density;
    }
}

TEST(Stadium, EveryGroundIsLargerThanTheLastAndLeavesTheCamerasTheirView)
{
    std::size_t lastRuns = 0;
    for (int stadium = 0; stadium < GroundScene::kStadiums; ++stadium)
        for (int level = 0; level <= GroundScene::maxLevelsPerStadiumFoVisual[stadium]; ++level)
        {
            StadiumHL ground({stadium, level, (stadium + level) % 2 == 0});
            SCOPED_TRACE(ground.Scene().Name());
            EXPECT_EQ(
                BlockedCamera(*ground.Root().Get("Stands").Get("Painted").mesh, SightLines(ground.TVCameraPosition())),
                "");
            EXPECT_LT(ground.ToTunnel().at(1).z, ground.ToTunnel().at(0).z);
            EXPECT_LT(ground.ToTunnel().at(0).z, -53.04f);

            ground.CreateCrowd(1, 1);
            space::Shot shot;
            ground.AddTo(shot);
            std::size_t vertices = 0, runs = 0;
            for (const space::Shot::Item& item : shot.items)
            {
                runs += item.instances ? item.instances->size() : 0;
                vertices += item.mesh->vertices.size() * (item.instances ? item.instances->size() : 1);
            }
            EXPECT_GT(runs, std::exchange(lastRuns, runs));
            EXPECT_LE(shot.items.size(), 40u);
            EXPECT_LE(vertices, 80000u); // before anything is left out for being out of sight
        }
    EXPECT_EQ(GroundScene(9, 2, true).Name(), "STD_Premium_Night_0");
    EXPECT_EQ(GroundScene(2, 7).Name(), "STD_League1_4");
}

TEST(Stadium, TheCrowdWearsTheClubsColoursThinsOutAndRises)
{
    constexpr engine::Color kRed{0.9f, 0, 0}, kBlue{0, 0, 0.9f};
    CrowdPicture::Register();
    StadiumHL ground({1, 0});
    ground.CrowdCheer(true); // nobody is there yet
    ground.SetSeatingColours(kRed, kBlue);
    EXPECT_EQ(ItemsNamed(ground, "seats").at(0).material.dyes->front(), kRed);

    ground.CreateCrowd(1, 0);
    const auto [red, seated] = RedAndAll(ground);
    EXPECT_GT(red, seated / 8);
    ground.CrowdDisableHalfCharacters(true);
    EXPECT_NEAR(RedAndAll(ground).second / seated, 0.5f, 0.05f);
    ground.CrowdDisableHalfCharacters(false);
    ground.CrowdCheer(true);
    EXPECT_GT(RedAndAll(ground).second / seated, 1.25f);
    ground.SetSeatingColours(kBlue, kBlue);
    EXPECT_LT(RedAndAll(ground).first, red / 20);
    ground.CrowdShow(false);
    EXPECT_TRUE(ItemsNamed(ground, "crowd").empty());
}

TEST(Stadium, LoadsInTheBackgroundAndSaysWhenItIsDamaged)
{
    const GroundScene scene(0, 1, true);
    {
        const StadiumLoad dropped(scene);
        StadiumLoad load(scene);
        const auto ground = load.Take();
        ASSERT_TRUE(ground);
        EXPECT_EQ(ground->Scene(), scene);
        EXPECT_FALSE(load.Take());
    }

    const TemporaryFolder folder;
    const auto file = folder.Path() / (scene.ModelName() + ".glb"), shipped = engine::Files::ShippedFolder();
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << "glTF, but no more than that";
    engine::Files::UseShippedFolder(folder.Path());
    EXPECT_THROW(StadiumLoad(scene).Take(), space::DamagedModel);
    engine::Files::UseShippedFolder(shipped);
}

TEST(Stadium, ShowsOnlyTheCompaniesThatPayTheClub)
{
    ASSERT_EQ(std::ssize(SponsorshipManager::sponsors), kBoardsInPicture);
    StadiumHL ground({2, 2});
    const auto shown = [&] {
        std::set<int> companies;
        ground.Root().ForEach([&](space::Object& piece) {
            for (std::size_t i = 0; piece.mesh && piece.name == "Adverts" && i < piece.mesh->vertices.size(); ++i)
                companies.insert(static_cast<int>(piece.mesh->vertices[i].uv.y * kBoardsInPicture));
        });
        return companies;
    };
    ground.SetAdvertisers({});
    EXPECT_EQ(shown(), (std::set<int>(std::begin(kUsualBoards), std::end(kUsualBoards))));
    ground.SetAdvertisers({25, 7, 16});
    EXPECT_EQ(shown(), (std::set{7, 16, 25}));
}
