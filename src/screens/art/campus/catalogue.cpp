#include "ui/panels/catalogue.h"

#include "engine/core/enum_names.h"
#include "presentation/ground/grounds_view.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "world/records/club.h"

#include <sstream>

// The club's grounds at any level. Both sheets take words, as in `do campus medical 4 works`: see docs/campus.md.
namespace
{
struct Wanted
{
    ConstructionType building = ConstructionType::stadium;
    int level = 1;
    bool hasWorks = false, isOnFoot = false;

    explicit Wanted(const std::string& words)
    {
        std::istringstream in(words);
        for (std::string word; in >> word;)
        {
            const auto kind = engine::FromName<ConstructionType>(word);
            if (word == "works")
                hasWorks = true;
            else if (word == "on-foot")
                isOnFoot = true;
            else if (kind && word != "max")
                building = *kind;
            else
                level = std::stoi(word);
        }
    }
};

View Sheet(const char* name)
{
    BasePanel* panel = PanelManager::Get<BasePanel>(name);
    if (!panel)
        throw std::runtime_error(std::string("This needs the screen ") + name);
    return *panel;
}

/// All other buildings are as far on as the one that is wanted. The seating's level is the stadium's, from 1 to 35.
void ShowCampus(const std::string& words)
{
    const Wanted wanted(words);
    Club& club = Sample::OwnClub();
    const bool isSeating = wanted.building == ConstructionType::seating;
    const int highest =
        isSeating ? Club::maxStadiumLevel : campus::PlotOf(StadiumController::TargetOf(wanted.building)).levels;
    const auto asFar = [&](int levels) {
        return (std::clamp(wanted.level, 0, highest) * levels + highest - 1) / highest;
    };
    for (int kind = static_cast<int>(ConstructionType::facilities); kind < static_cast<int>(ConstructionType::max);
         ++kind)
        club.SetFacilityLevel(ConstructionType(kind),
                              asFar(campus::PlotOf(StadiumController::TargetOf(ConstructionType(kind))).levels));
    club._stadiumLevel = static_cast<std::int8_t>(std::max(asFar(Club::maxStadiumLevel), 1));

    GroundsView& grounds = Sheet("Campus")["grounds"].As<GroundsView>();
    grounds.SetBuilding(club, wanted.building);
    if (wanted.hasWorks)
        grounds.Model().EnableConstruction(wanted.building, club.GetSeatingTier() + 1);
    if (grounds.Camera().cameraGrounded != wanted.isOnFoot)
        grounds.ToggleCamera();
    grounds.Camera().ResetFocus();
    grounds.Camera().Arrive();
}

/// From the level that is wanted to the highest.
void ShowBuildings(const std::string& words)
{
    const Wanted wanted(words);
    const View screen = Sheet("Buildings");
    const campus::Plot& plot = campus::PlotOf(StadiumController::TargetOf(wanted.building));
    screen["page"]["title"].Text(plot.name);
    screen["levels"].Repeat(std::max(plot.levels - wanted.level + 1, 0), [wanted](View cell, int index) {
        GroundPicture& picture = cell["picture"].As<GroundPicture>();
        picture.SetBuilding(Sample::OwnClub(), wanted.building, wanted.level + index);
        if (wanted.hasWorks)
            picture.Model().EnableConstruction(wanted.building);
        cell["level"].Text(wanted.level + index);
    });
}

void ListCampus(Catalogue& area)
{
    area.Screen<BasePanel>("Campus", Layer::Main, kWorkshop).SetUp([](auto&) { ShowCampus("stadium 7"); });
    area.Screen<BasePanel>("Buildings", Layer::Main, kWorkshop).SetUp([](auto&) { ShowBuildings("medical 0 works"); });
    area.Step("campus", ShowCampus);
    area.Step("buildings", ShowBuildings);
}

const Catalogue::Entry kCampus("art/campus", ListCampus);
}
