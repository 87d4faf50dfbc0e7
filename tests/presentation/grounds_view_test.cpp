#include "presentation/ground/grounds_view.h"

#include "app/tools/hand.h"
#include "engine/ui/input.h"
#include "finance/construction_controller.h"
#include "screens/business/ground/stadium_panel.h"
#include "tests/driven_test.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

namespace
{
class FlyingAround : public DrivenTest
{
protected:
    ~FlyingAround() override
    {
        space::Driver::Trust();
        engine::Files::UseShippedFolder(shipped);
    }

    static Stadium_Panel& Panel() { return *PanelManager::Get<Stadium_Panel>(); }
    static CameraController& Camera() { return Panel().Grounds().Camera(); }
    static const space::Shot* Seen()
    {
        for (const engine::DrawList::Entry& entry : Hand::Drawn().Entries())
            if (const auto* view = std::get_if<engine::DrawList::View>(&entry.what))
                return view->shot.get();
        return nullptr;
    }

    /// Neither a roof nor a seat nor a leaf: a camera inside anything would have one over it.
    static bool IsUnderOpenSky(const space::Shot& shot)
    {
        for (const space::Shot::Item& item : shot.items)
        {
            if (item.instances || item.material.blend != space::Material::Blend::Solid)
                continue;
            const glm::vec3 eye = space::PointThrough(inverse(item.toWorld), shot.camera.position);
            const space::Vertex* vertices = item.mesh->vertices.data();
            const std::vector<std::uint32_t>& corners = item.mesh->triangles;
            for (const std::uint32_t *at = corners.data(), *end = at + corners.size(); at < end; at += 3)
            {
                const glm::vec3 &a = vertices[at[0]].position, &b = vertices[at[1]].position,
                                &c = vertices[at[2]].position;
                const auto isLeft = [&](const glm::vec3& p, const glm::vec3& q) {
                    return (q.x - p.x) * (eye.z - p.z) > (q.z - p.z) * (eye.x - p.x);
                };
                if (a.y > eye.y && isLeft(a, b) != isLeft(b, a) && isLeft(a, b) == isLeft(b, c) &&
                    isLeft(b, c) == isLeft(c, a))
                    return false;
            }
        }
        return shot.camera.position.y > 1;
    }

    const engine::Files::Path shipped = engine::Files::ShippedFolder();
};

std::size_t VerticesOf(StadiumController& grounds, FocusTarget building)
{
    space::Shot shot;
    if (!grounds.Load(building))
        throw std::runtime_error("The model cannot be read");
    grounds.AddAlone(building, 1, shot);
    std::size_t count = 0;
    for (const space::Shot::Item& item : shot.items)
        count += item.mesh->vertices.size();
    return count;
}
}

TEST(ClubGrounds, EveryLevelLooksDifferentAndAllButTheLastCanBeBuiltOn)
{
    StadiumController grounds;
    for (int kind = static_cast<int>(ConstructionType::facilities); kind < static_cast<int>(ConstructionType::max);
         ++kind)
    {
        const FocusTarget building = StadiumController::TargetOf(ConstructionType(kind));
        const int levels =
            building == FocusTarget::Facilities ? Club::GetMaxClubFacilitiesLevel() : Club::GetMaxFacilityTier();
        std::size_t before = 0;
        for (int level = 0; level <= levels; ++level)
        {
            SCOPED_TRACE(campus::ModelName(campus::PlotOf(building), level));
            grounds.SetLevel(building, level - 1);
            grounds.DisableConstruction(ConstructionType(kind));
            const std::size_t standing = VerticesOf(grounds, building);
            EXPECT_NE(standing, std::exchange(before, standing));
            grounds.EnableConstruction(ConstructionType(kind));
            EXPECT_EQ(VerticesOf(grounds, building) > standing, level < levels);
        }
    }
}

TEST_F(FlyingAround, TheModelFollowsTheClubItsPreviewsAndItsBuildingWork)
{
    Play("screen Stadium_Panel\n do stadium-level 12");
    StadiumController& model = Panel().Grounds().Model();
    const auto stadium = [&] { return std::pair(model.ShownLevel(FocusTarget::Stadium), model.ShownSeating()); };
    Panel().RefreshPanel();
    EXPECT_EQ(stadium(), std::pair(2, 1));
    Play("tap #preview");
    EXPECT_EQ(stadium(), std::pair(2, 2));
    model.PreviewNextRank(*MyClub(), FocusTarget::Stadium);
    EXPECT_EQ(stadium(), std::pair(3, 0));
    Play("tap #preview");
    EXPECT_EQ(stadium(), std::pair(2, 1));

    const std::size_t quiet = VerticesOf(model, FocusTarget::Stadium);
    model.EnableConstruction(ConstructionType::seating, 3);
    const std::size_t oneSide = VerticesOf(model, FocusTarget::Stadium) - quiet;
    ConstructionController::BeginNewConstructionJob(MyClub(), ConstructionType::seating, 4, 0, false, 2);
    Panel().RefreshPanel();
    EXPECT_GT(oneSide, 0u);
    EXPECT_EQ(VerticesOf(model, FocusTarget::Stadium), quiet + 2 * oneSide);

    // Where nothing is built yet, the camera looks at where the first building will stand.
    MyClub()->_facilitiesLevel = 0;
    Panel().SetActiveDisplay(ConstructionType::facilities);
    Play("wait 2.5");
    const glm::vec3 overTheBarePlot = Camera().position;
    EXPECT_EQ(model.ShownLevel(FocusTarget::Facilities), -1);
    Play("tap #preview\n wait 2.5");
    EXPECT_EQ(model.ShownLevel(FocusTarget::Facilities), 0);
    EXPECT_EQ(Camera().position, overTheBarePlot);
}

TEST_F(FlyingAround, FlightsAreShortAndNeverPassThroughAnything)
{
    Play("screen Stadium_Panel:grandest");
    MyClub()->_facilitiesLevel = 30;
    Panel().OnToggleCamera();
    for (const ConstructionType building :
         {ConstructionType::seating, ConstructionType::facilities, ConstructionType::seating})
    {
        Panel().SetActiveDisplay(building);
        for (int frame = 0; frame < 60; ++frame)
        {
            Hand::Frame(1.0 / 30);
            ASSERT_TRUE(frame > 12 || IsUnderOpenSky(*Seen())) << frame;
        }
        EXPECT_FALSE(Camera().targetTweening);
        EXPECT_LT(Seen()->camera.position.y, 10);
        for (int step = 0; step < 8; ++step)
        {
            Camera().Turn({150, 200});
            Camera().Zoom(step % 2 ? 500 : -500);
            Hand::Frame(0.2);
            ASSERT_TRUE(IsUnderOpenSky(*Seen())) << step;
        }
    }
}

TEST_F(FlyingAround, FingersWheelAndKeysMoveTheCameraWithinItsLimits)
{
    using engine::Input;
    Play("screen Stadium_Panel");
    const float heading = Camera().xDeg, distance = Camera().Distance();
    const glm::vec2 middle = Panel().Grounds().GetRect().WorldPosition();
    const auto fingers = [&](engine::TouchPhase phase, float apart) {
        for (const int finger : {1, 2})
            Input::ReportTouch(finger, phase, middle + glm::vec2(finger == 1 ? apart : -apart, 0));
        Hand::Frame();
    };
    fingers(engine::TouchPhase::Began, 70);
    fingers(engine::TouchPhase::Moved, 30);
    fingers(engine::TouchPhase::Ended, 30);
    Play("wait 1");
    EXPECT_GT(Camera().Distance(), distance * 1.3f);
    EXPECT_EQ(Camera().xDeg, heading);

    Play("scroll #picture -1000\n wait 2");
    EXPECT_THAT(Camera().Distance() / distance, testing::AllOf(testing::Gt(0.3f), testing::Lt(0.7f)));
    Play("drag 100,230 260,230");
    EXPECT_GT(Camera().xDeg, heading + 30);

    Play("tap #recentre\n wait 2.5");
    EXPECT_NEAR(Camera().Distance(), distance, 0.01f);
    const space::Shot atRest = *Seen();
    Hand::Frame();
    EXPECT_TRUE(*Seen() == atRest);

    Play("key left");
    const float turned = Camera().xDeg;
    EXPECT_NE(turned, heading);
    Play("tap #upgrade\n key left");
    EXPECT_EQ(Camera().xDeg, turned);
}

TEST_F(FlyingAround, WithoutModelOrDriverTheFlatPictureStands)
{
    Play("screen Stadium_Panel\n see #recentre");
    const engine::Files::Path damaged = engine::Files::SaveFolder() / "shipped";
    engine::Files::CreateFolder(damaged / "3DAssets/Campus");
    engine::Files::Write(damaged / "3DAssets/Campus/Medical_6.glb", engine::Bytes(40, 'x'));
    engine::Files::UseShippedFolder(damaged);
    MyClub()->_medicalLevel = 6;
    Panel().RefreshPanel();
    engine::Files::UseShippedFolder(shipped);
    Play("wait 0.1\n miss #recentre\n tap #preview\n see Hide preview");
    EXPECT_FALSE(Seen());

    Play("screen Stadium_Panel");
    space::Driver::Refuse("A test says so.");
    Play("wait 0.1\n miss #recentre");
    Play("screen StadiumFacilities_Panel");
    EXPECT_FALSE(Seen());
    space::Driver::Trust();
    Play("wait 0.1");
    EXPECT_TRUE(Seen());
}

TEST_F(FlyingAround, AnAcademyThatHasOutgrownItsTrainingGroundIsReported)
{
    using enum ConstructionType;
    Play("screen Stadium_Panel");
    GroundPicture& picture = Panel().Grounds();
    const std::int64_t errors = engine::Log::ErrorCount();
    MyClub()->_trainingLevel = 2;
    for (const int academyLevel : {1, 2, 3})
    {
        MyClub()->_youthLevel = static_cast<std::int8_t>(academyLevel);
        picture.GroundPicture::SetBuilding(*MyClub(), academy);
        EXPECT_THAT(picture.Image(),
                    testing::StartsWith(
                        fmt::format("ground:{} 2 {} ", static_cast<int>(trainingGround), std::min(academyLevel, 2))));
        EXPECT_EQ(engine::Log::ErrorCount() - errors, academyLevel > 2);
    }
}
