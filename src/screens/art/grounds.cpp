// Any ground from the usual cameras. Where a choice is "all", the pictures stand side by side.
#include "engine/scene/stage.h"
#include "engine/ui/element.h"
#include "presentation/stadium/stadium_hl.h"
#include "ui/kit/view.h"
#include "ui/panels/catalogue.h"

#include <fmt/format.h>
#include <sstream>

namespace
{
struct Viewpoint
{
    const char* name;
    glm::vec3 position, target;
    float fieldOfView;
};
constexpr Viewpoint kViewpoints[] = {
    {"Air", {-150, 95, -125}, {0, 0, 0}, 35},
    {"TV", {43, 18, 10}, {-4, 0, 40}, 31},
    {"Pan", {-38, 1.7f, 0}, {62, 15.7f, 30}, 35},
    {"Above", {2, 10, 66}, {7, 5, 44}, 40},
    {"Goal", {-2, 2.3f, 58}, {6, 0.3f, 40}, 70},
    {"Shooter", {-9, 4, -24}, {-10, 0.5f, -48}, 32},
    {"Intro", {-70, 100.5f, -56}, {12, 0, 12}, 35},
    {"Scorer", {21, 2.2f, 38}, {28, 1.2f, 45}, 55},
    {"Bench", {27.55f, 3.77f, -6.3f}, {36, 1.3f, -5.6f}, 12},
};

struct CrowdOnShow
{
    const char* name;
    float density;
    int graphicsLevel;
    bool cheering;
};
constexpr CrowdOnShow kCrowds[] = {
    {"Full", 1, 1, false}, {"Goal", 1, 0, true}, {"Thin", 0.4f, 1, false}, {"Empty", 0, 2, false}};

constexpr const char* kChoices[] = {"stadium", "level", "camera", "time", "crowd"};

class GroundSheet : public engine::Element
{
public:
    void Clear() { _cells.clear(), _grounds.clear(); }
    void Add(GroundScene scene, const CrowdOnShow& crowd, std::span<const Viewpoint> viewpoints)
    {
        StadiumHL& ground = *_grounds.emplace_back(std::make_unique<StadiumHL>(scene));
        ground.SetSeatingColours(engine::Rgb(scene.stadium % 2 == 0 ? 0xC8202E : 0x2560C8), engine::Rgb(0xF2EEDC));
        ground.CreateCrowd(crowd.density, crowd.graphicsLevel);
        ground.CrowdCheer(crowd.cheering);
        for (const Viewpoint& viewpoint : viewpoints)
            _cells.emplace_back(&ground, &viewpoint);
    }

    void Draw(engine::Painter& painter) const override
    {
        const engine::Bounds all = GetRect().LocalBounds();
        const int count = static_cast<int>(_cells.size()), columns = static_cast<int>(std::ceil(std::sqrt(count)));
        for (int cell = 0; const auto& [ground, viewpoint] : _cells)
        {
            space::Shot shot{.camera = {.position = viewpoint->position, .fieldOfView = viewpoint->fieldOfView},
                             .seconds = static_cast<float>(engine::Time::RealSeconds())};
            shot.camera.LookAt(viewpoint->target);
            ground->AddTo(shot);
            const glm::vec2 size = all.Size() / glm::vec2(columns, (count + columns - 1) / columns);
            const glm::vec2 low(all.low.x + size.x * (cell % columns), all.high.y - size.y * (cell / columns + 1));
            painter.View({low + 1.0f, low + size - 1.0f}, std::move(shot));
            ++cell;
        }
    }

private:
    std::vector<std::unique_ptr<StadiumHL>> _grounds;
    std::vector<std::pair<const StadiumHL*, const Viewpoint*>> _cells;
};

void ShowChosenGrounds(View screen)
{
    const auto isChosen = [&](const char* choice, int index) {
        return screen[choice].Chosen() == 0 || screen[choice].Chosen() == index + 1;
    };
    const int camera = screen["camera"].Chosen();
    const std::span viewpoints =
        camera == 0 ? std::span<const Viewpoint>(kViewpoints) : std::span(&kViewpoints[camera - 1], 1);
    constexpr std::size_t kMostPictures = 27;
    std::vector<GroundScene> scenes;
    for (int stadium = 0; stadium < GroundScene::kStadiums; ++stadium)
        for (int level = 0; level < 5; ++level)
        {
            const GroundScene scene(stadium, level, screen["time"].Chosen() == 1);
            if (isChosen("stadium", stadium) && isChosen("level", level) &&
                (scenes.empty() || scenes.back() != scene) && scenes.size() * viewpoints.size() < kMostPictures)
                scenes.push_back(scene);
        }
    auto& sheet = screen["sheet"].As<GroundSheet>();
    sheet.Clear();
    for (const GroundScene scene : scenes)
        sheet.Add(scene, kCrowds[screen["crowd"].Chosen()], viewpoints);
}

/// A number for each of the choices: "7 1 2 1 0".
void ChooseGrounds(View screen, const std::string& choices)
{
    std::istringstream numbers(choices);
    for (const char* choice : kChoices)
        if (int index = 0; numbers >> index)
            screen[choice].Choose(index);
    ShowChosenGrounds(screen);
}

void OfferGrounds(BasePanel& panel)
{
    const View screen = panel;
    const auto numbered = [](const char* what, int count) {
        std::vector<std::string> texts{"All"};
        for (int number = 1; number <= count; ++number)
            texts.push_back(fmt::format("{} {}", what, number));
        return texts;
    };
    std::vector<std::string> cameras{"All"};
    std::ranges::transform(kViewpoints, std::back_inserter(cameras), &Viewpoint::name);
    screen["stadium"].Options(numbered("Size", GroundScene::kStadiums));
    screen["level"].Options(numbered("Level", 5));
    screen["camera"].Options(cameras);
    screen["time"].Options({"Day", "Night"});
    screen["crowd"].Options(kCrowds, [](const CrowdOnShow& crowd) { return crowd.name; });
    for (const char* choice : kChoices)
        screen[choice].OnChange([screen](int) { ShowChosenGrounds(screen); });
    ChooseGrounds(screen, "2 3 1 0 0");
}

void ListGrounds(Catalogue& area)
{
    area.Widget<GroundSheet>("ground-sheet");
    area.Screen<BasePanel>("Grounds", Layer::Main, kWorkshop).SetUp(OfferGrounds);
    area.Step("grounds", [](const std::string& choices) {
        if (BasePanel* panel = PanelManager::Get<BasePanel>("Grounds"))
            ChooseGrounds(*panel, choices);
    });
}

const Catalogue::Entry kGrounds("art", ListGrounds);
}
