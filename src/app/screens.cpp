#include "app/screens.h"

#include "engine/core/log.h"
#include "engine/display/pictures.h"
#include "engine/storage/files.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout/theme.h"
#include "presentation/presentation.h"
#include "ui/panels/catalogue.h"
#include "ui/scenes/change_scene.h"

using engine::Files;

static void ListLoadedTextures(const std::string&)
{
    constexpr int kMostInOneEntry = 500;
    std::string list;
    for (int place = 0; const std::string& name : engine::Pictures::Loaded())
    {
        list += fmt::format("{}. {}\n", place, name);
        if (++place % kMostInOneEntry == 0)
            engine::Log::Info("{}", std::exchange(list, {}));
    }
    engine::Log::Info("{}", list);
}

static const Catalogue::Entry kPictures("pictures",
                                        [](Catalogue& area) { area.Step("list-pictures", ListLoadedTextures); });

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
