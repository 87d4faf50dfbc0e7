#pragma once

#include "engine/core/random.h"
#include "engine/scene/node.h"
#include "engine/space/shot.h"
#include "match/match_engine.h"

class HVQVisual3D;

/// The presenter of today's match in three dimensions: it builds the view, lends it to the match for a highlight, and
/// hands the match back. Where the view can't be made it says so once in the log, and the match goes on without.
class HighlightViewer : public engine::Component
{
public:
    using Callback = std::function<void()>;
    enum class MatchEvent { MissedShot = 6, SavedShot = 7, Goal = 8 };

    /// What is written over the picture.
    struct Captions
    {
        int homeScore = 0, awayScore = 0;
        std::optional<int> clock = {}; // in match seconds; none at a kick of the shoot-out
        bool showsScore = false, isReplay = false;
        Player* named = nullptr; // he has just scored, or missed in the shoot-out
        bool penaltyMissed = false;
        bool operator==(const Captions&) const = default;
    };

    /// That of the scene, made when it is first asked for.
    static HighlightViewer& Get();
    HighlightViewer();
    ~HighlightViewer() override;

    /// As the settings have it: 0 is high, 1 medium.
    static int GraphicsLevel();
    static constexpr int kLowGraphics = 2;

    /// The ground begins to load. A second call does nothing.
    void InitialiseVisual();
    void SetMatchEngine(MatchEngine* matchEngine) { _matchEngine = matchEngine; }
    /// None before it is built, and when it can't be.
    HVQVisual3D* Visual() const { return tHVQVisual.get(); }

    // What is seen behind the screens
    /// As large as the graphics setting allows.
    void CreateCrowd(bool halfOfIt);
    void StartIntro();
    void StartIdle(bool crowd);
    void SetIdle() { StartIdle(false); }
    void SetPlayersWalkToTunnel();
    void PenaltyShootoutStarted() { penaltyShootout = true; }

    // Each of these answers whether something is shown. Only then is `done` called: once, when it is over.
    bool ShowShotHighlight(Callback done, MatchEvent eventType, Player* keyPlayer1);
    bool ShowSaveParryHighlight(Callback done);
    /// The moves that the user has not seen, one after another.
    bool ShowReplay(Callback done);

    bool IsShowing() const { return bool(callback); }
    bool IsReplayMode() const { return isReplayMode; }
    /// How many replays are still to come after this one.
    int ReplaysLeft() const;
    const Captions& GetCaptions() const { return _captions; }
    /// Called by whoever shows the picture: what nobody looks at stands still.
    void Update(float seconds);
    /// `aspect` is its width over its height. None while there is no ground.
    std::optional<space::Shot> Picture(float aspect);
    /// On to what follows: the manager, the replay, the next replay or the match.
    void SkipReplay();
    /// Straight back to the match.
    void Finish();

protected:
    void Step() override;

private:
    /// False when there is no view, or when this was the end of it. A damaged model ends three dimensions for this run,
    /// any other error only for this match.
    bool WithVisual(const std::function<void(HVQVisual3D&)>& use);
    void BuildVisual();
    struct Shot
    {
        bool isGoal = false, mayBeReplayed = false;
    };
    bool StartHighlight(Callback done, Shot shot);
    bool ShowNextReplay();
    void RunClock(float seconds);
    void React(std::uint16_t frameEvents);
    void ShowAftermath();
    void ShowLiveScore();

    std::unique_ptr<HVQVisual3D> tHVQVisual;
    MatchEngine* _matchEngine = nullptr;
    Callback callback;
    Player* keyPlayer = nullptr;
    int keyTeam = 0;
    bool penaltyShootout = false, isReplayMode = false, _hasFailed = false;
    std::size_t curreplay = 0;
    float highlightTimeSeconds = 0;
    Captions _captions;
    engine::RandomStream _chance;
};
