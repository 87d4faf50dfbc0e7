#include "app/screens.h"

#include "calendar/unattended_play.h"
#include "engine/core/files.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "presentation/presentation.h"
#include "screens/start/night_match.h"
#include "screens/start/title_screen.h"
#include "world/persistence/data_manager.h"

#include <fmt/format.h>

using engine::Files;
using engine::Layout;
using engine::Stage;

void Screens::Register()
{
    engine::Theme::Load(Files::ShippedFolder() / "theme.xml");

    RegisterPresentation();
    Layout::AddClass<NightMatch>("night-match");
    Layout::AddClass<TitleScreen>("TitleScreen");

    Stage::Register("JXR - Startup", [](engine::Node& root) { Layout::Build("start/TitleScreen", root); });
}

// Most screens show a club, a squad, a table: they need a game behind them. The user has just become its manager.
static void BringWorld()
{
    if (DataManager::Instance())
        return;
    const std::string language = engine::Terms::Language();
    UnattendedPlay::StartNewGame();
    UnattendedPlay::TakeJob(UserRole::Manager);
    engine::Terms::SetLanguage(language); // a game that starts asks the device for its language
}

std::string Screens::LayoutOf(const std::string& name)
{
    std::string names;
    for (const Files::Path& file : Files::ListBelow(Files::ShippedFolder() / "screens"))
    {
        if (file.stem() == name)
            return file.parent_path().filename() / name;
        names += "\n  " + file.stem().string();
    }
    throw std::runtime_error(fmt::format("There is no screen named \"{}\". There are:{}", name, names));
}

void Screens::Show(const std::string& name)
{
    const std::string layout = LayoutOf(name);
    BringWorld();
    Layout::Build(layout, Stage::Root());
}

void Screens::Draw(engine::DrawList& list)
{
    list.Clear();
    engine::Canvas::DrawAll(list);
}
