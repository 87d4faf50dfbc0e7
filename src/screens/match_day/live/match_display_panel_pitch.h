#pragma once

#include "screens/match_day/live/flow_of_play.h"
#include "screens/match_day/live/pitch_heat_map.h"
#include "screens/match_day/match_display_panel.h"
#include "ui/kit/view.h"

/// The live pitch: who has the ball and how far he has come, with a sign that names what is happening.
class MatchDisplayPanel_Pitch : public MatchDisplayPanel
{
public:
    enum class HeatMapToggleState { None, HeatMap, ShotMap, PlayerMovement, Ratings };
    enum class DisplayEvent {
        Possession,
        Attacking,
        Shot,
        Save,
        Miss,
        Corner,
        FreeKick,
        PenaltyGiven,
        PenaltyTaken,
        Goal
    };
    HeatMapToggleState heatMapToggleState = HeatMapToggleState::None;

    void PanelBringIn() override;
    void SwitchSides() override;
    /// Goes on to the next view. Without heat maps there are two: the flow of play and the ratings.
    void OnToggleHeatMap(bool hasHeatMaps);

protected:
    void Step() override;

private:
    enum class Outcome { Saved, Missed, Scored };

    void Refresh() override;
    void Listen();
    void UpdateHeatMapToggle();
    void ShowThirds();
    void Draw(const Sketch& pitch) const;
    void UpdateChevrons();
    void Kickoff();
    void CornerTaken(const Player& taker);
    void FoulEvent(bool isPenalty, int card, Player* challenger, Player* victim);
    void Attempt(const Player& striker, ShotType shotType, Outcome outcome);
    void StopPlay();
    void SetEvent(int team, int chevron, DisplayEvent newEvent, const Player* player = nullptr);
    void PlaceArrow(float along);
    void HideArrow() { View(*this)["arrow"].Show(false); }
    glm::vec2 BallSpot() const { return PitchHeatMap::PositionEven(_engine->GetBallPos(false)); }

    FlowOfPlay _flow;
    PitchHeatMap heatMapDisplay;
    engine::RoutineHandle _chanceOnShow;
    std::size_t _markersShown = 0;
    float _timeToReadLetters = 8; // seconds a match: in a small window they cover half of the shots
    bool _flipped = false;
    bool skipUpdate = false; // what this tick has put on the pitch stays until the next
};
