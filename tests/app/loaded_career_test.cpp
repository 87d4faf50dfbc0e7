#include "app/tools/careers.h"
#include "app/tools/exhibit.h"
#include "app/tools/own_process.h"
#include "calendar/unattended_play.h"
#include "driven_test.h"
#include "engine/core/random.h"
#include "engine/storage/settings.h"
#include "engine/ui/canvas.h"
#include "engine/ui/picture.h"
#include "engine/ui/text.h"
#include "goals/weekly_targets_controller.h"
#include "test_folders.h"
#include "world/my_club.h"

#include <fstream>

using engine::Files;

namespace
{
void Tell(const engine::Rect& element, std::ostream& page)
{
    if (!element.IsShown())
        return;
    if (const auto* text = element.Get<engine::Text>())
        page << text->GetText() << "\n";
    if (const auto* picture = element.Get<engine::Picture>())
        page << picture->Image() << "\n";
    for (const engine::Rect* child : element.Children())
        Tell(*child, page);
}

void TellScreen(const Files::Path& file)
{
    for (int frame = 0; frame < 3; ++frame)
        engine::Stage::Frame(0.5);
    std::ofstream page(file);
    for (const engine::Canvas* canvas : engine::Canvas::Shown())
        Tell(canvas->GetRect(), page);
}

bool IsPageOfThisCareer(const Exhibit& exhibit)
{
    const bool isForJobless = exhibit.setUp.career.starts_with("jobless");
    return exhibit.row->layer <= Layer::Overlay && exhibit.row->scenes.Has(SceneID::Hub) && isForJobless == !MyClub() &&
           (isForJobless || exhibit.setUp.name.empty());
}

void TellPage(const Exhibit& exhibit, const Files::Path& file)
{
    engine::Random::Seed(1);
    try
    {
        PanelManager::DismissOverlays();
        exhibit.BringIn();
        TellScreen(file);
    }
    catch (const std::exception& why) // today there is nothing that it could be about
    {
        Files::Write(file, why.what());
    }
}

/// All that today's pages say and show, a file for each: first how the hub greets, then whatever can be opened.
bool TellPages(const Files::Path& folder)
{
    Files::CreateFolder(folder);
    engine::Random::Seed(1);
    ChangeScene::GoToScene(SceneID::Hub);
    engine::Stage::Frame(0);
    TellScreen(folder / "the hub");
    for (const Exhibit& exhibit : Exhibit::Named("all"))
        if (IsPageOfThisCareer(exhibit))
            TellPage(exhibit, folder / exhibit.Name());
    return true;
}

bool Load(const Files::Path& device)
{
    Files::UseDataFolder(device);
    if (!DataManager::Instance())
        engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
    UnattendedPlay::LoadGame();
    return true;
}

std::vector<std::string> LinesOf(const Files::Path& file)
{
    std::istringstream text(Files::ReadText(file));
    std::vector<std::string> lines;
    for (std::string line; std::getline(text, line);)
        lines.push_back(line);
    return lines;
}

void ExpectSamePages(const Files::Path& played, const Files::Path& loaded)
{
    const std::vector<Files::Path> pages = Files::List(played);
    EXPECT_GT(pages.size(), 20u);
    for (const Files::Path& file : pages)
    {
        const std::vector<std::string> before = LinesOf(file), after = LinesOf(loaded / file.filename());
        const auto [was, is] = std::ranges::mismatch(before, after);
        EXPECT_TRUE(before == after) << file.filename() << " said \"" << (was == before.end() ? "" : *was)
                                     << "\" before the save, and now \"" << (is == after.end() ? "" : *is) << "\"";
    }
}
}

/// Time stands still, or a full hour that strikes between the two looks would be a difference.
class LoadedCareer : public DrivenTest
{
protected:
    LoadedCareer()
    {
        WeeklyTargetsController::deviceClock = [now = engine::DateTime::Now()] { return now; };
    }
    ~LoadedCareer() override { WeeklyTargetsController::deviceClock = engine::DateTime::Now; }
};

/// Who loads it has never played it, so he knows only what is in the save.
TEST_F(LoadedCareer, IsTheSameOnEveryPage)
{
    const std::vector<std::string> careers[] = {
        {"career chairman 2027-05-27", "skip 35", "do bids-for-players", "do loan-offers", "skip 1"},
        {"career manager", "skip 3"},
        {"career jobless", "skip 3"}};
    for (const std::vector<std::string>& deeds : careers)
    {
        SCOPED_TRACE(deeds.front());
        const TemporaryFolder folder;
        const Files::Path save = folder.Path() / "save", played = folder.Path() / "played",
                          loaded = folder.Path() / "loaded";
        ASSERT_TRUE(InOwnProcess([&] {
            std::ranges::for_each(deeds, [this](const std::string& deed) { script.Do(deed); });
            DataManager::Instance()->SaveGame();
            engine::Settings::Save();
            std::filesystem::copy(device.Path(), save, std::filesystem::copy_options::recursive);
            return TellPages(played);
        }));
        ASSERT_TRUE(InOwnProcess([&] { return Load(save) && TellPages(loaded); }));
        ExpectSamePages(played, loaded);
    }
}
