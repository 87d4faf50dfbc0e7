#pragma once

#include "presentation/drawn_element.h"
#include "presentation/inks.h"
#include "world/records/competition_id.h"

/// `<competition-badge/>`: leagues and national cups in their country's colours, the others with a picture of their
/// own.
class CompetitionBadge : public DrawnElement
{
public:
    CompetitionBadge() : DrawnElement(32, 1) {}
    static void Register();

    void SetCompetition(CompetitionID compID) { SetImage(ImageOf(compID)); }
    /// Empty for one that has no badge.
    static std::string ImageOf(CompetitionID compID);
    /// Ground and figure.
    static std::pair<Ink, Ink> ColoursOf(CompetitionID compID);
};
