#include "app/screens.h"

#include "engine/storage/files.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout/theme.h"
#include "presentation/presentation.h"
#include "ui/panels/catalogue.h"
#include "ui/scenes/change_scene.h"

using engine::Files;

void Screens::Register()
{
    engine::Theme::Load(Files::ShippedFolder() / "theme.xml");

    RegisterPresentation();
    Catalogue::Gather();
    ChangeScene::RegisterScenes();
}

void Screens::Draw(engine::DrawList& list)
{
    list.Clear();
    engine::Canvas::DrawAll(list);
}
