#include "engine/display/pictures.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/space/rehearsal.h"
#include "engine/space/shapes.h"
#include "engine/storage/settings.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{
constexpr Color kGround{0, 0, 0}, kRed{1, 0, 0}, kGreen{0, 1, 0}, kBlue{0, 0, 1}, kWhite{1, 1, 1};

class RendererTest : public testing::Test
{
protected:
    static constexpr int kWidth = 200, kHeight = 100;

    void Draw()
    {
        renderer.Draw(list, kWidth, kHeight, kGround);
        image = renderer.ReadBack(kWidth, kHeight);
        list.Clear();
    }
    // Counted from the lower left corner, like everything in a DrawList.
    std::string At(int x, int y) const
    {
        const std::uint8_t* pixel = image.At(x, kHeight - 1 - y);
        return Color{pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f}.ToHex();
    }
    int Lit(int fromX, int toX) const
    {
        int lit = 0;
        for (int y = 0; y < kHeight; ++y)
            for (int x = fromX; x < toX; ++x)
                lit += image.At(x, y)[0] > 128;
        return lit;
    }

    Window window{{.title = "test", .width = kWidth, .height = kHeight, .hidden = true}};
    Renderer renderer;
    DrawList list;
    Image image;
};
}

TEST(Window, ShowsWholeLayoutsHoweverSmallItIs)
{
    const std::pair<glm::ivec2, glm::vec2> kPixelsAndUnits[] = {
        {{1280, 800}, {1280, 800}}, {{640, 400}, {800, 500}}, {{360, 640}, {360, 640}}, {{300, 600}, {360, 720}}};
    for (const auto& [pixels, units] : kPixelsAndUnits)
    {
        const Window window({.title = "test", .width = pixels.x, .height = pixels.y, .hidden = true});
        EXPECT_FLOAT_EQ(Screen::Width() / Screen::Scale(), units.x);
        EXPECT_FLOAT_EQ(Screen::Height() / Screen::Scale(), units.y);
    }
}

TEST(WindowOnADisplay, OpensAsThePlayerLeftIt)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1); // a display of 1024 x 768 that nobody sees
    Settings::DeleteAll();
    const auto open = [](const auto& play) {
        const Window window({.title = "test"});
        const std::tuple opened(Screen::Width(), Screen::Height(), Screen::IsFullScreen());
        play();
        window.Remember();
        return opened;
    };
    EXPECT_EQ(open([] {}), std::tuple(1024, 728, false)) << "with room for its title";
    EXPECT_FALSE(Settings::Has("windowWidth")) << "on a larger display it will be larger";
    open([] { Screen::Choose({900, 600}); });
    EXPECT_EQ(open([] { Screen::SetFullScreen(true); }), std::tuple(900, 600, false));
    EXPECT_EQ(open([] { Screen::SetFullScreen(false); }), std::tuple(1024, 768, true));
    EXPECT_FALSE(std::get<bool>(open([] {})));
    unsetenv("SDL_VIDEODRIVER");
}

TEST_F(RendererTest, BoxesHaveRoundCornersBordersRunsAndShadows)
{
    list.Add(DrawList::Box{{{10, 10}, {90, 90}}, {kRed, kRed, 20, kGreen, 2}});
    list.Add(DrawList::Box{{{110, 40}, {190, 90}}, {kWhite, kGround, 0, {}, 0, kBlue, 10, 5}});
    Draw();
    EXPECT_EQ(At(50, 50), kRed.ToHex());
    EXPECT_EQ(At(11, 11), kGround.ToHex()) << "outside the round corner";
    EXPECT_EQ(At(10, 50), kGreen.ToHex());
    EXPECT_EQ(At(11, 50), kGreen.ToHex());
    EXPECT_EQ(At(12, 50), kRed.ToHex());

    const auto brightness = [&](int y) { return image.At(150, kHeight - 1 - y)[0]; };
    EXPECT_GT(brightness(89), 245);
    EXPECT_NEAR(brightness(65), 128, 6);
    EXPECT_LT(brightness(40), 10);
    const auto blue = [&](int y) { return image.At(150, kHeight - 1 - y)[2]; };
    EXPECT_GT(blue(37), blue(32)) << "a shadow fades with distance";
    EXPECT_GT(blue(32), 20);
    EXPECT_EQ(blue(22), 0);
}

TEST_F(RendererTest, ClipsCutWhatStandsUprightAndWhatIsTurned)
{
    const DrawList::Box box{{{-30, -30}, {30, 30}}, {kRed, kRed}};
    const auto standing = [](float x, float sine) {
        const float cosine = std::sqrt(1 - sine * sine);
        return glm::mat3(cosine, sine, 0, -sine, cosine, 0, x, 50, 1);
    };
    list.Add(DrawList::Clip{{{0, 50}, {200, 100}}});
    list.Add(DrawList::Clip{{{0, 0}, {150, 60}}}); // shows only where both clips do
    list.Add(box, standing(50, 0));
    list.Add(box, standing(150, 0.5f));
    list.Add(DrawList::ClipEnd{});
    list.Add(DrawList::ClipEnd{});
    list.Add(DrawList::Box{{{0, 0}, {5, 5}}, {kGreen, kGreen}});
    Draw();
    for (const int x : {50, 148})
    {
        EXPECT_EQ(At(x, 49), kGround.ToHex()) << x;
        EXPECT_EQ(At(x, 50), kRed.ToHex()) << x;
        EXPECT_EQ(At(x, 59), kRed.ToHex()) << x;
        EXPECT_EQ(At(x, 60), kGround.ToHex()) << x;
    }
    EXPECT_EQ(At(150, 55), kGround.ToHex());
    EXPECT_EQ(At(2, 2), kGreen.ToHex()) << "a clip that has ended cuts nothing";
}

TEST_F(RendererTest, TextIsCrispAtEveryScaleAndShowsItsFirstCharactersOnly)
{
    const TextLayout word("llll", {.size = 20, .bold = true});
    list.Add(DrawList::Text{word, {10, 90}, kWhite});
    list.Add(DrawList::Text{word, {0, 0}, kWhite, 2}, glm::mat3(2, 0, 0, 0, 2, 0, 100, 80, 1));
    Draw();
    const int small = Lit(0, 100), large = Lit(100, 200);
    EXPECT_GT(small, 4 * 2 * 12);
    EXPECT_NEAR(large, small * 2, small / 4) << "half the letters at twice the size";

    // A stem is fully lit inside and dark beside: nothing is smeared by scaling up.
    int grey = 0;
    for (int x = 100; x < 200; ++x)
        grey += image.At(x, 45)[0] > 20 && image.At(x, 45)[0] < 235;
    EXPECT_LE(grey, 4);
    EXPECT_EQ(renderer.BatchCount(), 1);
}

TEST_F(RendererTest, PicturesAreTintedAndMissingOnesLeaveTheRestAlone)
{
    Pictures::Put("flag", {2, 1, {255, 255, 255, 255, 0, 0, 0, 0}});
    list.Add(DrawList::Picture{{{0, 0}, {100, 100}}, "flag", {5, 0, 0}}, glm::mat3(1), 0.5f);
    list.Add(DrawList::Picture{{{0, 0}, {100, 100}}, "no such picture", kWhite});
    list.Add(DrawList::Box{{{150, 0}, {200, 100}}, {kGreen, kGreen}});
    Draw();
    Pictures::Put("flag", {});
    EXPECT_NEAR(image.At(10, 50)[0], 128, 2);
    EXPECT_EQ(image.At(10, 50)[1], 0);
    EXPECT_EQ(image.At(90, 50)[0], 0);
    EXPECT_EQ(At(175, 50), kGreen.ToHex());
}

TEST_F(RendererTest, APictureIsStretchedWhileItGrowsAndCrispOnceItRests)
{
    // Black and white columns: crisp when shown at their own size, grey when stretched from half of it.
    Image columns{64, 1, {}};
    for (int x = 0; x < columns.width; ++x)
        for (const int value : {x % 2 * 255, x % 2 * 255, x % 2 * 255, 255})
            columns.rgba.push_back(static_cast<std::uint8_t>(value));
    Pictures::Put("columns", columns);
    const auto show = [&](float width) {
        list.Add(DrawList::Picture{{{0, 0}, {width, 50}}, "columns", kWhite});
        Draw();
    };
    show(32);
    show(64);
    EXPECT_NEAR(image.At(31, 70)[0], 128, 2);
    show(64);
    EXPECT_EQ(image.At(31, 70)[0], 255);
    EXPECT_EQ(image.At(32, 70)[0], 0);
    Pictures::Put("columns", {});
}

TEST_F(RendererTest, RoundClipsCutCornersAndAStillPictureIsNotDrawnAgain)
{
    const auto fill = [&](Color color) {
        list.Clear();
        list.Add(DrawList::Clip{{{10, 10}, {90, 90}}, 40});
        list.Add(DrawList::Box{{{0, 0}, {200, 100}}, {color, color}});
        list.Add(DrawList::ClipEnd());
        list.Add(DrawList::Text{TextLayout("Still", {}), {120, 50}, kWhite});
    };
    fill(kRed);
    EXPECT_FALSE(renderer.HasDrawn(list, kWidth, kHeight, kGround));
    Draw();
    EXPECT_EQ(At(50, 12), kRed.ToHex());
    EXPECT_EQ(At(15, 15), kGround.ToHex());

    fill(kRed);
    EXPECT_TRUE(renderer.HasDrawn(list, kWidth, kHeight, kGround));
    EXPECT_FALSE(renderer.HasDrawn(list, kWidth + 1, kHeight, kGround));
    fill(kBlue);
    EXPECT_FALSE(renderer.HasDrawn(list, kWidth, kHeight, kGround));
}

TEST_F(RendererTest, AViewShowsALeftHandedWorldBetweenWhatLiesUnderAndOverIt)
{
    using namespace space;
    const auto unlit = [](Color color) {
        return std::make_shared<Material>(Material{.color = color, .shading = Material::Shading::Unlit});
    };
    const Mesh square = Face({{-1, 1, 0}, {1, 1, 0}, {1, -1, 0}, {-1, -1, 0}});
    Object world;
    world.Add("right", square, unlit(kRed)).place.position = {6, 0, 10};
    world.Add("behind it", square, unlit(kWhite)).place.position = {6.6f, 0, 11};
    world.Add("turned away", square, unlit(kWhite)).place = {{0, 0, 10}, Turned(180)};
    world.Add("behind the camera", square, unlit(kWhite)).place.position = {0, 0, -10};

    Object& crowd = world.Add("crowd", Mesh(square).Paint(kRed), unlit(kWhite));
    crowd.material->dyes = {kWhite, kRed, kRed};
    crowd.instances = std::make_shared<std::vector<Instance>>(
        std::vector<Instance>{{.position = {-6, 0, 10}, .color = Packed(kGreen)}, {.position = {-6, 6, 10}}});

    Mesh skin = square;
    skin.joints = {{"still"}, {"joint"}};
    for (Vertex& vertex : skin.vertices)
        vertex.Follow(1);
    world.Add("still");
    world.Add("joint", Place{{0, -6, 10}});
    world.Add("skin", skin, unlit(kGreen)).BindTo(world);

    for (const Smoothing smoothing : {Smoothing::None, Smoothing::Filtered, Smoothing::Sampled})
    {
        Shot shot{.camera = {.fieldOfView = 90}, .smoothing = smoothing};
        shot.Add(world);
        Rehearsal::Hold(true);
        Rehearsal::Announce(shot);
        for (int frame = 0; !Rehearsal::IsOver(); ++frame)
        {
            ASSERT_LT(frame, 100);
            renderer.Rehearse(kWidth, kHeight);
        }
        Rehearsal::Hold(false);
        const auto draw = [&] {
            list.Add(DrawList::Box{{{0, 0}, {199, 100}}, {kBlue, kBlue}});
            list.Add(DrawList::View{{{100, 0}, {200, 100}}, std::make_shared<Shot>(shot)});
            list.Add(DrawList::Box{{{180, 52}, {190, 60}}, {kWhite, kWhite}});
            Draw();
        };
        draw();
        EXPECT_EQ(At(180, 49), kRed.ToHex());
        EXPECT_EQ(At(182, 53), kWhite.ToHex());
        EXPECT_EQ(At(150, 50), kBlue.ToHex());
        EXPECT_EQ(At(120, 50), kGreen.ToHex());
        EXPECT_EQ(At(120, 80), kWhite.ToHex());
        EXPECT_EQ(At(150, 20), kGreen.ToHex());
        EXPECT_EQ(renderer.BatchCount(), 3 + 5);
        draw();
        EXPECT_EQ(renderer.BatchCount(), 3) << "the same shot isn't drawn again";
        EXPECT_EQ(At(180, 49), kRed.ToHex());
    }
}

TEST_F(RendererTest, EveryKindOfSurfaceIsAcceptedByTheDriver)
{
    using namespace space;
    using enum Material::Blend;
    using enum Material::Shading;
    Pictures::Put("red", {1, 1, {255, 0, 0, 255}});
    const std::array dyes{kGreen, kBlue, kBlue};
    const std::pair<Material, const char*> cases[] = {
        {{.dyes = dyes, .texture = {"red"}, .shading = Fine}, "#00FF00"},
        {{.color = kBlue, .texture = {.picture = "red", .isPrint = true}, .blend = CutOut}, "#FF0000"},
        {{.color = {1, 1, 1, 0.2f}, .blend = Glass, .sway = kUp}, "#3333FF"},
        {{.color = {1, 1, 1, 0.2f}, .blend = CutOut}, "#0000FF"},
        {{.texture = {"red"}, .blend = Glow, .shading = Unlit}, "#FF00FF"},
    };
    for (const auto& [material, seen] : cases)
    {
        Object wall;
        wall.Add("", Box({-9, -9, 5}, {9, 9, 6}), std::make_shared<Material>(material));
        Shot shot{.light = {.sun = kGround, .above = kWhite, .below = kWhite}, .background = kBlue};
        shot.Add(wall);
        list.Add(DrawList::View{{{0, 0}, {200, 100}}, std::make_shared<Shot>(shot)});
        Draw();
        EXPECT_EQ(At(100, 50), seen);
    }
    EXPECT_TRUE(Driver::Works());
}
