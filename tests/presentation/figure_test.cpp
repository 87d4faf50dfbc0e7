#include "engine/core/log.h"
#include "engine/space/shot.h"
#include "engine/ui/ui_test.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/people/avatar_manager.h"
#include "presentation/people/head.h"
#include "presentation/presentation.h"
#include "test_folders.h"

#include <set>

namespace
{
class TalkingFigure : public UiTest
{
protected:
    TalkingFigure() { RegisterPresentation(); }
    ~TalkingFigure() override
    {
        space::Driver::Trust();
        engine::Log::SetTap({});
    }

    Avatar3D& Shown(const std::string& attributes, int seed = 1234)
    {
        Avatar3D& figure = *Build("<panel><figure place='top-left' " + attributes + "/></panel>").GetBelow<Avatar3D>();
        figure.SetFromSeed(seed);
        Frame();
        return figure;
    }
    /// The one on top; none while he is only drawn.
    const space::Shot* Filmed() const
    {
        for (const auto& entry : drawn.Entries() | std::views::reverse)
            if (const auto* view = std::get_if<engine::DrawList::View>(&entry.what))
                return view->shot.get();
        return nullptr;
    }
    const space::Shot::Item& Painted(std::string_view kind) const
    {
        for (const space::Shot::Item& item : Filmed()->items)
            if (item.material.texture.picture.starts_with(kind))
                return item;
        throw std::runtime_error("Nothing is painted like that");
    }
    struct Watched
    {
        int pictures = 0;
        std::set<std::string> faces;
    };
    Watched Watch(int seconds)
    {
        Watched watched;
        for (int frame = 0; frame < 60 * seconds; ++frame)
        {
            const space::Shot before = *Filmed();
            Frame();
            watched.pictures += *Filmed() != before;
            watched.faces.insert(Painted("face:").material.texture.picture);
        }
        return watched;
    }
};
}

TEST_F(TalkingFigure, EveryHeadIsWholeLeavesTheEyesFreeAndIsCheapFromAfar)
{
    for (const int gender : {0, 1})
        for (int style = 0; style < AvatarManager::GetHairCount(gender); ++style)
        {
            const AvatarParts parts{gender, style / 16 % 2, style % 16, 0, style, style % 8, 0, style / 8};
            space::Object joint;
            Head(joint, parts, Head::Detail::Near);
            const bool isShaved = gender == 0 && (style == 40 || style == 63);
            const space::Object* hair = joint.Find("Hair");
            ASSERT_EQ(!hair, isShaved) << gender << " " << style;
            const auto isInTheWay = [](const space::Vertex& vertex) {
                const glm::vec3 at = vertex.position;
                return at.y > Head::kTallestHair ||
                       (at.z > 0.06f && std::abs(at.x) < 0.06f && std::abs(at.y - Head::kEyes) < 0.02f);
            };
            EXPECT_TRUE(isShaved || std::ranges::none_of(hair->mesh->vertices, isInTheWay)) << gender << " " << style;
            EXPECT_EQ(!joint.Find("Beard"), gender == 1 || parts._facialHairID > 4) << style;
            EXPECT_EQ(!joint.Find("Glasses"), parts._accessoryID == AvatarParts::kNoAccessory) << style;

            Head(joint, parts, Head::Detail::Far);
            space::Shot far;
            far.Add(joint);
            ASSERT_EQ(far.items.size(), 2u);
            EXPECT_LE(far.items[0].mesh->vertices.size() + far.items[1].mesh->vertices.size(), 500u);
        }
}

TEST_F(TalkingFigure, HeGesturesWhileHeSpeaksComesToRestAndDrawsNoLotsOfTheCareer)
{
    engine::Random::Seed(5);
    const auto next = engine::Random::Next();
    engine::Random::Seed(5);

    Avatar3D& figure = Shown("width='300' height='300'");
    EXPECT_LE(Watch(2).pictures, 2 * 16);
    figure.SetSpeaking(true);
    const Watched speaking = Watch(2);
    EXPECT_GE(speaking.pictures, 2 * 24);
    EXPECT_GE(speaking.faces.size(), 3u);

    figure.SetSpeaking(false);
    for (int frame = 0; frame < 150; ++frame)
        Frame(0.2);
    const Watched resting = Watch(7);
    EXPECT_EQ(resting.faces.size(), 2u) << "he blinks";
    EXPECT_LE(resting.pictures, 6);
    EXPECT_EQ(engine::Random::Next(), next);
}

TEST_F(TalkingFigure, InAnyBoxHeFacesTheViewerWithAllOfHisHeadInThePicture)
{
    for (const glm::vec2 box : {glm::vec2(72, 72), {96, 300}, {328, 132}, {340, 560}})
    {
        Avatar3D& figure = Shown(fmt::format("width='{}' height='{}'", box.x, box.y));
        for (int turn = 0; turn < 20; ++turn)
        {
            figure.SetAvatarPosition(Avatar3D::AvatarPosition::Central_Close, Avatar3D::AvatarBackground::None);
            Frame(0.1);
            const glm::mat4 head = Painted("face:").toWorld;
            EXPECT_GT(space::DirectionThrough(head, space::kAhead).z, 0.9f);
            for (const glm::vec3 end : {glm::vec3(-0.14f, Head::kChin, 0), {0.14f, Head::kCrown + 0.03f, 0}})
            {
                const glm::vec2 seen =
                    glm::abs(*Filmed()->camera.InPicture(space::PointThrough(head, end), box.x / box.y));
                EXPECT_LT(std::max(seen.x, seen.y), 1) << box.x << " by " << box.y;
            }
        }
        figure.GetNode().SetOn(false);
    }
}

TEST_F(TalkingFigure, AfterAScreenOverHimHeIsBackInHisOwnColours)
{
    Avatar3D& below = Shown("width='300' height='300'", 2);
    below.WearKit(2, {0.8f, 0, 0.1f, 1}, kPlainWhite, kPlainWhite);
    Frame();
    const auto colours = [&] {
        std::set<std::string> all;
        for (const space::Vertex& vertex : Painted("cloth:").mesh->vertices)
            all.insert(space::Unpacked(vertex.color).ToHex());
        return all;
    };
    const auto before = colours();
    below.GetNode().SetOn(false);
    Avatar3D& above = Shown("width='300' height='300'", 2);
    EXPECT_NE(colours(), before);
    above.GetNode().SetOn(false);
    below.GetNode().SetOn(true);
    Frame();
    EXPECT_EQ(colours(), before);
}

TEST_F(TalkingFigure, WithADamagedModelHeIsDrawnAndTheLogSaysSoOnce)
{
    const auto shipped = engine::Files::ShippedFolder();
    const TemporaryFolder folder;
    engine::Files::CreateFolder(folder.Path() / "3DAssets/Heads");
    engine::Files::Write(folder.Path() / "3DAssets/Heads/man-7.glb", engine::Bytes(40, 7));
    int lines = 0;
    engine::Log::SetTap([&](auto, std::string_view line) { lines += line.find("man-7") != line.npos; });

    engine::Files::UseShippedFolder(folder.Path());
    for (int figure = 0; figure < 2; ++figure)
        Shown("width='300' height='300'", AvatarParts{._hairStyleID = 7}.Seed());
    Frame();
    engine::Files::UseShippedFolder(shipped);

    EXPECT_FALSE(Filmed());
    EXPECT_EQ(std::ranges::count_if(drawn.Entries(),
                                    [](const auto& entry) {
                                        const auto* picture = std::get_if<engine::DrawList::Picture>(&entry.what);
                                        return picture && picture->name.starts_with("figure:");
                                    }),
              2);
    EXPECT_EQ(lines, 1);
}
