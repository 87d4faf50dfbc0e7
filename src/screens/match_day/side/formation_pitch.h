#pragma once

#include "screens/match_day/side/player_place.h"

#include <span>

/// `<formation-pitch/>`: an eleven in its formation, on any screen. It turns and grows with the room that it is given.
class FormationPitch : public engine::Component
{
public:
    /// Where a cell of the match's grid is shown, for `At` and for sketches: a formation fills the whole pitch.
    static glm::vec2 SpotOf(PitchCoord cell);

    /// By slot; none leaves a place empty.
    void ShowEleven(FormationID formation, std::span<Player* const> eleven,
                    PlayerSelectMarker::Known known = PlayerSelectMarker::Known::FromOutside);
    /// By slot, once an eleven has been shown. `View(*zone).OnClick(...)` makes one a target.
    std::vector<PlayerDropZone*> Zones() const { return GetNode().GetAllBelow<PlayerDropZone>(); }

protected:
    void Created() override;

private:
    void FitIn();

    engine::Subscription _resized;
};
