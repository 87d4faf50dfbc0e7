#pragma once

#include "presentation/ground/camera_controller.h"
#include "presentation/ground/skyline.h"
#include "presentation/stadium/stadium_hl.h"
#include "world/records/football.h"

#include <bitset>

class Club;

/// The model of a club's grounds: which level of each building stands in it, and where work goes on. Every `level` is
/// a model's index, the club's level less one. Models are read when they are first looked at.
class StadiumController
{
public:
    /// The seats stand for the stadium.
    static FocusTarget TargetOf(ConstructionType building);

    /// Its buildings as they stand today, its building work and its colours.
    void ShowClub(const Club& club);
    void ResetDisplays(const Club& club);
    void ResetActiveDisplay(const Club& club, FocusTarget building);
    /// So many levels on from the club's. A new stadium opens with its first seating.
    void PreviewNextRank(const Club& club, FocusTarget building, int ranks = 1);

    void SetStadiumLevel(int level, int seatingLevel);
    void SetSeatingLevel(int seatingLevel);
    /// Of any building but the stadium. At -1 its plot is bare.
    void SetLevel(FocusTarget building, int level);
    int ShownLevel(FocusTarget building) const { return AreaOf(building).level; }
    int ShownSeating() const { return _activeSeating; }

    /// `newLevel` is the seating tier that a seating job builds up to.
    void EnableConstruction(ConstructionType target, int newLevel = 0);
    void DisableConstruction(ConstructionType target);
    /// The trimmings of the buildings take the second when the first would be lost on white walls.
    void SetSeatingColours(engine::Color colour, engine::Color colour2);

    /// Reads what is needed to show one building, or without one the whole table. False, for good, when there is no
    /// such picture to be had. What follows needs it to have been true since the last change.
    bool Load(std::optional<FocusTarget> building = {});
    void UpdateFocusTargets(CameraController& camera) const;
    /// The lowest that a camera may fly.
    float FloorAt(glm::vec2 spot);
    /// To a shot whose camera is set.
    void AddTable(space::Shot& shot) const;
    /// By itself on a piece of turf, with a camera that sees all of it.
    void AddAlone(FocusTarget building, float ratio, space::Shot& shot) const;

private:
    /// The model of one building.
    struct StadiumArea
    {
        int level = 0;
        bool isBeingBuilt = false;
        std::string loaded; // what `_objects` shows
        std::unique_ptr<space::Object> _objects;
        space::Object* _constructionFences = nullptr;
        CameraFocus _cameraFocus, _cameraGroundFocus;
        std::unique_ptr<space::Object> garden, plinth; // around it on the table, and under it when it is alone
        glm::vec3 middle{0, 0, 0}, reach{0, 0, 0};
        std::optional<Skyline> skyline;
    };

    StadiumArea& AreaOf(FocusTarget building) { return _areas[static_cast<int>(building)]; }
    const StadiumArea& AreaOf(FocusTarget building) const { return _areas[static_cast<int>(building)]; }
    void LoadBuilding(FocusTarget building);
    void LoadStadium();
    void LoadLand();
    void Dress();

    std::array<StadiumArea, campus::kTargets> _areas;
    int _activeSeating = 0;
    std::bitset<4> _fencedSeating; // by seating model; the last can't grow
    engine::Color _colour, _colour2;
    bool _isDressed = false, _isBroken = false;

    std::unique_ptr<StadiumHL> _stadium;
    std::unique_ptr<space::Object> _land, _fittings, _boldLines;
    std::optional<Skyline> _landSkyline;
    glm::vec3 _parklandClearedFor{0, 0, 0};
};
