#pragma once

#include "presentation/drawn_element.h"
#include "presentation/ground/flat/diorama.h"
#include "presentation/ground/stadium_controller.h"

class Club;

/// `<ground-picture/>`: one of a club's buildings at any level, in its colour, with a crane while it is being built.
/// It is the model, or where that can't be shown a flat drawing.
class GroundPicture : public DrawnElement
{
public:
    GroundPicture() : DrawnElement(280, Diorama::kRatio) {}
    static void Register();

    /// At `level`, or as it stands today. Stadium and seats share a picture.
    virtual void SetBuilding(const Club& club, ConstructionType building, std::optional<int> level = {});
    StadiumController& Model() const { return _model; }

    void Draw(engine::Painter& painter) const override;

protected:
    /// Camera and models, for a picture of this shape. False when they aren't to be had.
    virtual bool Compose(space::Shot& shot, float ratio) const;

private:
    void SetFlatPicture(const Club& club, ConstructionType building, std::optional<int> level);
    // flat/
    static void DrawStadium(engine::Easel& easel, int tier, int seating, Ink colour, bool hasCrane);
    static void DrawTrainingGround(engine::Easel& easel, int training, int academy, Ink colour, bool hasCrane);
    static void DrawCentre(engine::Easel& easel, ConstructionType centre, int level, Ink colour, bool hasCrane);

    mutable StadiumController _model; // reads its files when it is first drawn
    FocusTarget _building = FocusTarget::Stadium;
};
