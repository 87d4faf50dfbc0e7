#pragma once

#include "presentation/drawn_element.h"
#include "presentation/ground/diorama.h"
#include "world/records/football.h"

class Club;

/// `<ground-picture/>`: one of a club's buildings at any level, in its colour, with a crane while it is being built.
class GroundPicture : public DrawnElement
{
public:
    GroundPicture() : DrawnElement(280, Diorama::kRatio) {}
    static void Register();

    /// At `level`, or as it stands today. Training ground and academy share a picture, and so do stadium and seats.
    void SetBuilding(const Club& club, ConstructionType building, std::optional<int> level = {});

private:
    // stadium_picture.cpp, campus_picture.cpp
    static void DrawStadium(engine::Easel& easel, int tier, int seating, Ink colour, bool hasCrane);
    static void DrawTrainingGround(engine::Easel& easel, int training, int academy, Ink colour, bool hasCrane);
    static void DrawCentre(engine::Easel& easel, ConstructionType centre, int level, Ink colour, bool hasCrane);
};
