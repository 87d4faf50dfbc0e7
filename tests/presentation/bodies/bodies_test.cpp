#include "engine/drawing/drawn_pictures.h"
#include "presentation/bodies/hvq_vis_player.h"
#include "presentation/bodies/touchline_manager.h"
#include "presentation/people/avatar_manager.h"

#include <set>

using namespace HVQVIS;

namespace
{
constexpr Ink kRed = engine::Rgb(0xC80000), kBlue = engine::Rgb(0x0000C8), kGreen = engine::Rgb(0x00C800);
constexpr TeamKit kHalves{4, kRed, kBlue, kGreen};

space::Shot ShotOf(const HVQVisPlayer& player)
{
    space::Shot shot;
    player.AddTo(shot);
    return shot;
}

std::size_t VerticesIn(const space::Shot& shot)
{
    std::size_t count = 0;
    for (const space::Shot::Item& item : shot.items)
        count += item.mesh->vertices.size();
    return count;
}

/// The colour, without light, of the outermost cloth at a spot on his front, or with `facing` -1 on his back.
glm::vec3 ColourAt(Person& person, glm::vec2 spot, float facing = 1)
{
    constexpr int kPixels = 256;
    const space::Object& body = person.Root().Get("Body");
    const auto& [vertices, triangles, joints] = *body.mesh;
    float outermost = -1;
    glm::vec2 uv{0, 0};
    glm::vec3 colour{0, 0, 0};
    for (std::size_t i = 0; i < triangles.size(); i += 3)
    {
        const space::Vertex &a = vertices[triangles[i]], &b = vertices[triangles[i + 1]],
                            &c = vertices[triangles[i + 2]];
        const glm::vec2 share =
            glm::inverse(glm::mat2(glm::vec2(b.position - a.position), glm::vec2(c.position - a.position))) *
            (spot - glm::vec2(a.position));
        const float depth =
            facing * (a.position + share.x * (b.position - a.position) + share.y * (c.position - a.position)).z;
        if (!(share.x >= 0 && share.y >= 0 && share.x + share.y <= 1 && depth > outermost))
            continue;
        outermost = depth;
        uv = a.uv + share.x * (b.uv - a.uv) + share.y * (c.uv - a.uv);
        colour = glm::vec3(a.color) / 255.0f;
    }
    Wardrobe::Register();
    const auto pixels = engine::DrawnPictures::Draw(body.material->texture.picture, kPixels, kPixels);
    const glm::ivec2 at = uv * float{kPixels};
    const std::size_t pixel = 4 * (at.y * kPixels + at.x);
    return colour * glm::vec3(pixels.at(pixel), pixels.at(pixel + 1), pixels.at(pixel + 2)) / 255.0f;
}

/// Allowing for the shade that is painted into hollows.
MATCHER_P(Shows, ink, ink.ToHex()) { return glm::distance(arg, glm::vec3(ink.r, ink.g, ink.b)) < 0.12f; }

Likeness Wearing(int gender, int clothes)
{
    Likeness likeness;
    likeness.parts._genderID = gender;
    likeness.parts._clothesID = clothes;
    likeness.colours = {kRed, kBlue};
    return likeness;
}
}

TEST(Bodies, APlayerWearsHisSidesKitAndNumberAndTheKeeperGrey)
{
    constexpr glm::vec2 kRightRibs{0.06f, 1.1f}, kLeftRibs{-0.06f, 1.1f}, kThigh{0.09f, 0.72f}, kUnits{0.072f, 1.275f};
    HVQVisPlayer player;
    player.PlayerSetVisual(kHalves, 0, 21, false);
    EXPECT_THAT(ColourAt(*player.Model(), kRightRibs), Shows(kRed));
    EXPECT_THAT(ColourAt(*player.Model(), kLeftRibs), Shows(kBlue));
    EXPECT_THAT(ColourAt(*player.Model(), kThigh), Shows(kGreen));
    EXPECT_THAT(ColourAt(*player.Model(), kUnits, -1), Shows(engine::Rgb(0xFFFFFF)));
    player.PlayerSetVisual(kHalves, 0, 20, false);
    EXPECT_THAT(ColourAt(*player.Model(), kUnits - glm::vec2(0.01f, 0), -1), Shows(kRed)) << "the hole in the nought";

    const Ink amber = engine::Rgb(0xFFB000);
    player.PlayerSetVisual({1, amber, kBlue, kGreen}, 0, 21, false);
    player.PlayerSetVisual({1, amber, kBlue, kGreen}, 0, 21, true);
    for (glm::vec2 spot : {kRightRibs, kLeftRibs, kThigh})
        EXPECT_THAT(ColourAt(*player.Model(), spot), Shows(kPlainGrey));
    player.PlayerSetVisual({1, amber, kBlue, kGreen}, 0, 21, false);
    EXPECT_THAT(ColourAt(*player.Model(), kUnits, -1), Shows(engine::Rgb(0)));
    player.PlayerSetVisual(kHalves, 0, 21, false);
    EXPECT_THAT(ColourAt(*player.Model(), kLeftRibs), Shows(kBlue)) << "the same man in another kit";
}

TEST(Bodies, AnySeedAndNumberMakeAPlayerWithinThePitchsBudget)
{
    HVQVisPlayer player;
    for (int hair = 0; hair < 64; hair += 3)
    {
        AvatarParts parts = AvatarParts::FromSeed(hair % 2 == 0 ? -1 : 0);
        parts._hairStyleID = hair;
        player.PlayerSetVisual({hair - 3}, parts.Seed(), 2 * hair - 8, hair % 4 == 0);
        const space::Shot shot = ShotOf(player);
        EXPECT_THAT(shot.items.size(), testing::AllOf(testing::Ge(2), testing::Le(4)));
        EXPECT_LE(VerticesIn(shot), 2000) << hair;
    }
}

TEST(Bodies, ASentOffPlayerIsGoneUntilHisSlotIsDressedAgain)
{
    HVQVisPlayer player;
    EXPECT_TRUE(ShotOf(player).items.empty());
    player.PlayerSetVisual(kHalves, -1, -1, false);
    const space::SharedMesh body = player.Model()->Root().Get("Body").mesh;

    HVQEngine::PitchView::Figure figure;
    figure.hidden = true;
    player.Set(figure);
    EXPECT_TRUE(ShotOf(player).items.empty());

    player.PlayerSetVisual(kHalves, -1, -1, false);
    EXPECT_FALSE(ShotOf(player).items.empty());
    EXPECT_EQ(player.Model()->Root().Get("Body").mesh, body) << "nothing has changed, so nothing is made anew";
}

TEST(Bodies, APlayerStandsWhereThePitchSaysBetweenItsTwoPoses)
{
    using HVQEngine::AnimDB;
    if (!AnimDB::db)
        AnimDB::Initialise();
    const auto firstOf = [](HVQEngine::AnimState state) {
        return AnimDB::db->tDBStates[static_cast<int>(state)].entries[0];
    };
    HVQVisPlayer player;
    player.PlayerSetVisual(kHalves, 0, 9, false);
    HVQEngine::PitchView::Figure figure{.who = {},
                                        .position = {10, 0, 20},
                                        .heading = 90,
                                        .primary = {firstOf(HVQEngine::AnimState::GKDIVE), 0.55f},
                                        .blend = {firstOf(HVQEngine::AnimState::STAND), 0}};
    const auto hipsAt = [&](float blend) {
        figure.fBlend = blend;
        player.Set(figure);
        return player.PositionOf("MR_Hips").y;
    };
    const float fallen = hipsAt(0), halfway = hipsAt(0.5f), upright = hipsAt(1);
    EXPECT_LT(fallen, 0.6f);
    EXPECT_GT(upright, 0.9f);
    EXPECT_NEAR(halfway, (fallen + upright) / 2, 0.001f);
    EXPECT_NEAR(player.RightHand().x, 10, 0.5f);
    EXPECT_LT(player.PositionOf("MR_RightHand").z, 19.9f) << "facing +x, his right is towards -z";

    HVQEngine::Anim lost;
    lost.clip = "no such file.glb";
    figure.primary.anim = &lost;
    EXPECT_EQ(hipsAt(0), upright) << "without its clip he keeps his pose";
}

TEST(Bodies, EveryOutfitCanBeWornAndHasThePortraitsColoursInTheRightPlaces)
{
    for (int gender : {0, 1})
        for (int clothes = 0; clothes < AvatarManager::GetClothesCount(gender); ++clothes)
        {
            Person person(Wearing(gender, clothes), Person::Detail::Far);
            const Likeness::Colours portrait = person.Wears().likeness.ClothesColours();
            const bool isJacket = std::set{6, 8, 9, 10, 12, 15}.contains(clothes);
            if (isJacket || clothes < 2)
            {
                EXPECT_THAT(ColourAt(person, {0.05f, 1.1f}), Shows(portrait.at(isJacket ? "suit" : "first")))
                    << clothes;
            }
            Likeness atHome = person.Wears().likeness;
            atHome.colours.reset();
            EXPECT_EQ(portrait == atHome.ClothesColours(), gender == 1) << "a club dresses men; she has chosen hers";
        }
    Person suit(Wearing(0, 6), Person::Detail::Near), scarf(Wearing(0, 10), Person::Detail::Near);
    EXPECT_THAT(ColourAt(suit, {0.001f, 1.38f}), Shows(kRed)) << "the tie is the club's";
    EXPECT_THAT(ColourAt(scarf, {-0.05f, 1.235f}), Shows(kRed)) << "and so is the scarf";
}

TEST(Bodies, NobodysShirtHasTheColourOfHisSkin)
{
    for (int hair = 0; hair < AvatarManager::kToneCount; ++hair)
        for (int skin = 0; skin < AvatarManager::kToneCount; ++skin)
        {
            Likeness likeness;
            likeness.parts._hairColorID = hair;
            likeness.parts._skinColorID = skin;
            const Ink shirt = likeness.ClothesColours().at("shirt");
            EXPECT_THAT(glm::vec3(shirt.r, shirt.g, shirt.b), testing::Not(Shows(AvatarManager::GetSkinColor(skin))))
                << "hair " << hair << ", skin " << skin;
        }
}

TEST(Bodies, ThroughALongTalkHandsStayOutOfTheBodyFeetKeepStillAndNothingJumps)
{
    constexpr float kFrame = 1 / 20.0f;
    for (int gender : {0, 1})
    {
        Person person(Wearing(gender, 6), Person::Detail::Far);
        const auto at = [&](const std::string& joint) { return person.Joint(joint).WorldPosition(); };
        Gestures gestures;
        gestures.Advance(0, person);
        const glm::vec3 foot = at("MR_LeftFoot");
        glm::vec3 hand = at("MR_RightHand");
        std::set<std::string> seen;
        for (int frame = 0; frame < 2400; ++frame)
        {
            gestures.Talk = frame % 600 < 380 || frame % 600 == 430 || frame % 600 == 433;
            gestures.Advance(kFrame, person);
            seen.insert(gestures.Playing());
            ASSERT_LT(glm::distance(at("MR_LeftFoot"), foot), 0.005f) << gestures.Playing();
            ASSERT_LT(glm::distance(at("MR_RightHand"), std::exchange(hand, at("MR_RightHand"))), 2 * kFrame)
                << gestures.Playing();
            for (const char* joint : {"MR_LeftHand", "MR_RightHand", "MR_LeftFinger2", "MR_RightFinger2"})
            {
                const glm::vec3 fromSpine = at(joint) - at("MR_Spine");
                ASSERT_GT(std::hypot(fromSpine.x / 0.19f, fromSpine.z / 0.14f), 1)
                    << joint << " " << gestures.Playing();
            }
        }
        EXPECT_EQ(seen.size(), 1 + Gestures::kSilences + Gestures::kTalks);
    }
}

TEST(Bodies, AManagerFacesThePitchReactsWithinTwoSecondsAndCalmsDown)
{
    for (int reaction = 0; reaction < 2 * Gestures::kReactions; ++reaction)
    {
        TouchlineManager manager(Wearing(reaction % 2, 15).parts.Seed(), nullptr, {36, 0, 4});
        Person& person = manager.Model();
        const auto hand = [&] { return person.Joint("MR_RightHand").WorldPosition(); };
        EXPECT_LT(person.Joint("MR_LeftToeBase").WorldPosition().x, 35.9f);

        const glm::vec3 atEase = hand();
        reaction < 6 ? manager.React(reaction + 1, -1) : manager.React(-1, reaction - 5);
        float furthest = 0;
        for (int tenth = 0; tenth < 50; ++tenth)
        {
            manager.Advance(0.1f);
            furthest = std::max(furthest, tenth < 20 ? glm::distance(hand(), atEase) : 0);
        }
        EXPECT_GT(furthest, 0.12f) << reaction;
        EXPECT_LT(glm::distance(hand(), atEase), 0.06f) << reaction;
    }
}
