#include "app/screens.h"

#include "calendar/unattended_play.h"
#include "engine/core/files.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "presentation/presentation.h"
#include "ui/panels/catalogue.h"
#include "ui/scenes/change_scene.h"
#include "world/persistence/data_manager.h"

#include <fmt/format.h>

using engine::Files;
using engine::Stage;

void Screens::Register()
{
    engine::Theme::Load(Files::ShippedFolder() / "theme.xml");

    RegisterPresentation();
    Catalogue::Gather();
    ChangeScene::RegisterScenes();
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

const ScreenRow& Screens::Find(const std::string& name)
{
    std::string names;
    for (const ScreenRow& row : Catalogue::Rows())
    {
        if (row.name == name)
            return row;
        names += "\n  " + row.name;
    }
    throw std::runtime_error(fmt::format("There is no screen named \"{}\". There are:{}", name, names));
}

void Screens::Show(const std::string& name)
{
    const ScreenRow& row = Find(name);
    BringWorld();
    for (const SceneID scene : {kWorkshop, SceneID::Startup, SceneID::Hub})
        if (row.scenes.Has(scene))
            ChangeScene::GoToScene(scene);
    Stage::Frame(0);
    Stage::Frame(0);
    BasePanel& panel = *PanelManager::GetPanelByName(name);
    if (row.setUps.front().prepare)
        row.setUps.front().prepare(panel);
    panel.BringIn();
}

void Screens::Draw(engine::DrawList& list)
{
    list.Clear();
    engine::Canvas::DrawAll(list);
}
