#pragma once

#include "engine/core/random.h"
#include "screens/match_day/match_day_panel.h"
#include "screens/match_day/match_display_panel.h"
#include "ui/kit/view.h"

/// The user's match as it is played. The match runs only while this screen is in front: whatever comes before it, or
/// instead of it, has nothing to pause or to resume.
class ActiveMatch_Panel : public MatchDayPanel
{
public:
    enum class MatchSound {
        KickOff,
        Shot,
        Goal,
        Save,
        Miss,
        MissLong,
        YellowCard,
        RedCard,
        EndHalfGood,
        EndHalfBad,
        PenaltyAwarded,
        Substitution,
    };

    ActiveMatch_Panel() : MatchDayPanel(MatchDayStep::Live) {}
    using BasePanel::BringIn;

    // Its life and its buttons: active_match_panel.cpp
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;
    void SpeedToggle_Pressed();
    void ToggleHighlights();
    void OnMatchSpeedBoost();
    /// Asks whether to skip the rest of the match; after a friendly it leads home.
    void Skip_Pressed();
    /// As soon as this screen is in front again.
    void SkipToEnd() { _skipsToEnd = true; }
    void MakeChanges_Pressed();
    void OnTactics();
    void ShowControls();

protected:
    void ActivePanelUpdate() override;

private:
    void FollowMatch();
    void Hold(bool isHeld);
    bool MayLeavePlay();
    void EachDisplay(void (MatchDisplayPanel::*operation)());

    // What the match tells it: active_match_events.cpp
    void Listen();
    void MatchUpdated();
    void ShowFigures();
    void KickOff();
    void ShotMade(Player* striker, bool onTarget, ShotType shotType);
    void GoalScored(Player* scorer, ShotType shotType);
    void UpdateGoalDisplay(Player* scorer, ShotType shotType, bool hlShown);
    void FoulEvent(bool isPenalty, int card);
    void SubMade();
    void EndOfHalf();
    void PenaltyShootout();
    void MatchEnded();
    void ReplaysComplete();
    void UpdateShootoutResult(Player* striker, bool goal);
    void UpdateCrowdSounds(int matchTime);
    void PlaySound(MatchSound sound, float delay = 0);
    void Later(float seconds, std::function<void()> deed);

    // Highlights: active_match_highlights.cpp
    /// Asks the presenter, who is given the way back. True when he shows something; the match waits until then.
    bool PlayHighlight(const std::function<bool(std::function<void()> done)>& show, std::function<void()> then = {});
    bool HighlightShot(Player* striker, bool onTarget, ShotType shotType);
    bool HighlightGoal(Player* scorer, ShotType shotType);
    void ParryTurnover();
    void KeepForReplay();
    bool PlayReplays();

    MatchEngine* _matchEngine = nullptr;
    engine::Subscriptions _listening;
    bool _initialised = false; // the whistle has gone
    bool _halfTime = false;    // a period has ended in this frame
    bool _isHeld = false, _showsHighlight = false;
    bool _isOver = false; // and so are its replays
    bool _skipsToEnd = false;
    float _secondsToOutcome = 0; // of this tick's shot; no figure tells it before the picture does
    bool subMadeThisFrame = false;
    int lastCrowdSoundTriggerTime = -1; // the match minute
    engine::RandomStream _chance;       // its own, so that watching never changes how a match goes
};

/// There is no way back into a match that has been skipped.
class SkipToEndQuestion : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
};
