#include "screens/match_day/live/rated_elevens.h"

#include "engine/ui/rect.h"
#include "screens/match_day/side/formation_pitch.h"
#include "screens/match_day/widgets/match_players.h"
#include "ui/kit/view.h"

/// On a small pitch there is room for names and marks, but not for shirts above them.
void RatedElevens::Created()
{
    engine::Rect& pitch = *Get<engine::Rect>();
    _resized = pitch.Resized.Subscribe(
        [this, &pitch] { View(*this).Mark("roomy", pitch.Width() >= 700 && pitch.Height() >= 400); });
}

void RatedElevens::Turn(bool flipped)
{
    _flipped = flipped;
    ChangesMade();
}

void RatedElevens::Refresh()
{
    View(*this).Repeat(2 * MatchSquad::kSlots, [this](View card, int index) {
        const int team = index / MatchSquad::kSlots, slot = index % MatchSquad::kSlots;
        const MatchSquad& side = team == 0 ? *homeTeam : *awayTeam;
        glm::vec2 spot = FormationPitch::SpotOf(FormationManager::GetPositionOrigin(side.GetFormation(true), slot));
        spot.x /= 2;
        if ((team == 1) != _flipped)
            spot = 1.0f - spot;
        card.At(spot.x, spot.y).As<MatchPlayerDisplay>().SetPlayer(side._activePlayers[slot]);
    });
}
