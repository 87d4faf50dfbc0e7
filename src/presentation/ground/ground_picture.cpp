/*
 * Shows one building of a club, as a model where it can be loaded and otherwise as a flat drawing.
 * SetBuilding prepares both: it describes the drawing in a line of text, which the painter added
 * by Register reads back, and sets the model to the club's state or to a level to preview. Draw
 * then tries the model through Compose and falls back to the flat picture.
 */
#include "presentation/ground/ground_picture.h"

#include "engine/core/log.h"
#include "engine/drawing/drawn_pictures.h"
#include "finance/construction_controller.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <fmt/format.h>

static const space::Light kTableLamp{
    .toSun = campus::kToSun, .sun = {0.6f, 0.52f, 0.38f}, .above = {0.56f, 0.61f, 0.72f}, .below = {0.6f, 0.6f, 0.6f}};

void GroundPicture::Register()
{
    // Reads the words in the order in which SetFlatPicture writes them: building, two levels,
    // crane, colour. A change to one needs the same change in the other.
    engine::DrawnPictures::AddKind("ground", [](engine::Easel& easel, std::istream& words) {
        const auto building = static_cast<ConstructionType>(ReadWhole(words));
        // Separate declarators are read from left to right. As arguments of one call, the two
        // reads could swap.
        const int first = ReadWhole(words), second = ReadWhole(words);
        const bool hasCrane = ReadWhole(words);
        const Ink colour = ReadInk(words);
        if (building == ConstructionType::stadium)
            DrawStadium(easel, first, second, colour, hasCrane);
        else if (building == ConstructionType::trainingGround)
            DrawTrainingGround(easel, first, second, colour, hasCrane);
        else
            DrawCentre(easel, building, first, colour, hasCrane);
    });
}

void GroundPicture::SetBuilding(const Club& club, ConstructionType building, std::optional<int> level)
{
    // Set even when the model may load, since Draw needs a picture to fall back on and draws
    // nothing while the image is empty.
    SetFlatPicture(club, building, level);
    _building = StadiumController::TargetOf(building);
    // Shows the club as it is; a preview then changes that state, so it has to follow.
    _model.ShowClub(club);
    if (!level)
        return;
    _model.DisableConstruction(building);
    if (building == ConstructionType::stadium)
        _model.DisableConstruction(ConstructionType::seating);
    if (building == ConstructionType::seating)
        _model.SetSeatingLevel(*level - 1);
    else
        _model.PreviewNextRank(club, _building, *level - club.GetFacilityLevel(building));
}

bool GroundPicture::Compose(space::Shot& shot, float ratio) const
{
    if (!_model.Load(_building))
        return false;
    shot.resolution = 2; // it is small and drawn once, and its lines are finer than a pixel
    _model.AddAlone(_building, ratio, shot);
    return true;
}

void GroundPicture::Draw(engine::Painter& painter) const
{
    const engine::Bounds bounds = GetRect().LocalBounds();
    // Sizes below 1 are left out, which also keeps the ratio from dividing by 0.
    if (Image().empty() || bounds.Size().x < 1 || bounds.Size().y < 1 || !painter.Sees(bounds))
        return;
    space::Shot shot{.light = kTableLamp};
    if (Compose(shot, bounds.Size().x / bounds.Size().y))
        painter.View(bounds, std::move(shot));
    else
        Picture::Draw(painter);
}

/// Here training ground and academy share a picture too.
void GroundPicture::SetFlatPicture(const Club& club, ConstructionType building, std::optional<int> level)
{
    using enum ConstructionType;
    // The comparison relies on stadium and seating being the lowest values of the enumeration.
    // Either half of a pair gives the same first word, so both lead to the same drawing.
    const auto [first, second] = building <= seating ? std::pair(stadium, seating)
                                 : building == trainingGround || building == academy
                                     ? std::pair(trainingGround, academy)
                                     : std::pair(building, building);
    const auto levelOf = [&](ConstructionType part) {
        // Only the part asked for takes the previewed level; its partner keeps the club's own.
        return part == building && level ? *level : club.GetFacilityLevel(part);
    };
    // No building work leads there; only a spoilt save does.
    const bool isOutgrown = first == trainingGround && !level && club._youthLevel > club._trainingLevel;
    if (isOutgrown)
        engine::Log::Error("Academy and Training levels are not within a valid range");
    const auto isBeingBuilt = [&](ConstructionType part) {
        return ConstructionController::JobExists(club._clubID, part);
    };
    const bool isNewStadium = building == stadium && level;
    // White seats would be lost in the concrete.
    const Ink own = Utils::HexToColor(club._color1);
    const Ink colour = Lightness(own) > 0.85f ? Utils::HexToColor(club._color2) : own;
    SetImage(fmt::format("ground:{} {} {} {:d} {}", static_cast<int>(first), levelOf(first),
                         isNewStadium ? 1 : levelOf(isOutgrown ? first : second),
                         !level && (isBeingBuilt(first) || isBeingBuilt(second)), WordFor(colour)));
}
