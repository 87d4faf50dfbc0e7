#pragma once

#include "engine/scene/node.h"
#include "match/match_engine.h"

/// The ground and the players in three dimensions, as the screens of match day know them.
class HighlightViewer : public engine::Component
{
public:
    using Callback = std::function<void()>;
    enum class MatchEvent { MissedShot = 6, SavedShot = 7, Goal = 8 };

    /// That of the scene, made when it is first asked for.
    static HighlightViewer& Get();

    /// Builds the ground, at the quality that the settings ask for. A second call does nothing.
    void InitialiseVisual();
    void SetMatchEngine(MatchEngine* matchEngine) { _matchEngine = matchEngine; }

    // What is seen behind the screens
    void CreateCrowd(bool halfOfIt);
    void StartIntro();
    void StartIdle(bool crowd);
    /// Both elevens stand ready for a kick-off.
    void SetIdle();
    void SetPlayersWalkToTunnel();
    void PenaltyShootoutStarted();

    // Each of these answers whether something is shown. Only then is `done` called: once, when it is over.
    bool ShowShotHighlight(Callback done, MatchEvent eventType, Player* keyPlayer, bool resultedInCorner);
    bool ShowSaveParryHighlight(Callback done);
    /// The moves that the user has not seen.
    bool ShowReplay(Callback done);

private:
    MatchEngine* _matchEngine = nullptr;
};
