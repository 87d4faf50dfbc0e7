#pragma once

#include "match/day/match_story.h"
#include "screens/match_day/match_display_panel.h"
#include "ui/kit/view.h"

/// Something that lies on the pitch for a few seconds. A new one takes the place of the last.
class PitchPopIn : public engine::Component
{
public:
    /// Gives what there is to fill.
    View ShowFor(float seconds);
    void Hide();
    bool IsShowing() const;
};

class InfoBoxGoalScoredObj : public PitchPopIn
{
public:
    static constexpr float screenTime = 2.5f;
    void ShowGoal(const Player& player);
};

class PitchDisplay_Card : public PitchPopIn
{
public:
    void ShowCardDisplay(const Player& player, int cardType);
};

/// All changes that a side makes at once stand on one board.
class PitchDisplay_Sub : public PitchPopIn
{
public:
    void ShowSubDisplay(const Club& club, const Player& on, const Player& off);

private:
    struct Change
    {
        const Player *on, *off;
    };
    std::vector<Change> _changes;
    const Club* _club = nullptr;
};

/// The shoot-out: five kicks a side, and a sixth place for the pair of sudden death that is being taken.
class PenaltyDisplay : public MatchDisplayPanel
{
public:
    void PanelBringIn() override;
    void AddResult(bool home, bool goal, Player* scorer);

private:
    void ShowAllKicks();
    void ShowKicks();
    engine::Routine ResetGoldenGoal();

    std::array<std::vector<MatchStory::Kick>, 2> _kicks;
};
