#include "app/screens.h"

#include "engine/core/files.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/theme.h"
#include "screens/title/night_match.h"
#include "screens/title/title_screen.h"

#include <fmt/format.h>

using engine::Files;
using engine::Layout;
using engine::Stage;

void Screens::Register()
{
    engine::Theme::Load(Files::ShippedFolder() / "theme.xml");

    Layout::AddClass<NightMatch>("night-match");
    Layout::AddClass<TitleScreen>("TitleScreen");

    Stage::Register("JXR - Startup", [](engine::Node& root) { Layout::Build("TitleScreen", root); });
}

void Screens::Show(const std::string& name)
{
    const Files::Path folder = Files::ShippedFolder() / "screens";
    if (!Files::Exists(folder / (name + ".xml")))
    {
        std::string names;
        for (const Files::Path& file : Files::List(folder))
            names += "\n  " + file.stem().string();
        throw std::runtime_error(fmt::format("There is no screen named \"{}\". There are:{}", name, names));
    }
    Layout::Build(name, Stage::Root());
}

void Screens::Draw(engine::DrawList& list)
{
    list.Clear();
    engine::Canvas::DrawAll(list);
}
