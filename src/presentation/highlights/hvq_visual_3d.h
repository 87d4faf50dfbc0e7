#pragma once

#include "pitch/match/director.h"
#include "pitch/match/match.h"
#include "presentation/highlights/elbow_room.h"
#include "presentation/highlights/highlights_commentary.h"
#include "presentation/highlights/hl_cameras.h"
#include "presentation/highlights/match_scenery.h"

/// The user's match in three dimensions: it lets the pitch re-enact a recorded move, decides what follows the move, and
/// chooses the cameras. It knows nothing of the match that is being played, nor of screens.
class HVQVisual3D : public HVQEngine::PitchView
{
public:
    enum class HLPhase {
        Initialised = 0,
        Highlight = 1,
        GoalCelebration = 3, // only a choice of camera
        ManagerReaction = 4,
        HighlightReplay1 = 5,
        PostGameReplay = 7,
        Idle = 8,
        Intro = 9,
        WalkOff = 10,
    };

    HLPhase phase = HLPhase::Initialised;
    int usersTeam = 0;
    bool bShowReplaysAndManagerReaction = false;
    HLCameras hlCameras;
    MatchScenery scenery;
    HighlightsCommentary commentary;

    /// The ground begins to load. Throws when what the pitch reads is missing or damaged.
    HVQVisual3D(const Occasion& occasion, std::uint64_t seed);
    /// 0 is high, 1 medium, 2 low.
    void SetGraphicsLevel(int level);

    // Whatever shows players throws when a model is missing or damaged.
    void StartIntro();
    void StartIdle(bool withCrowd);
    /// False when the record has nothing to show.
    bool StartHighlight(const Highlight& move, bool isShootout);
    /// Only its last touch.
    void PostGameReplay_Start(const Highlight& move);
    /// Of the elevens that this record names.
    void StartWalkOff(const Highlight& sides);
    /// Switched off, its picture stands still until the next phase starts.
    void SetActive(bool state) { isActive = state; }
    /// Ends what is being shown; what would have followed it still does.
    void SkipReplays() { bSkipPlayback = true; }

    /// A slow frame slows the play down rather than leaving some of it out. True when a highlight is over, with all
    /// that follows it.
    bool Update(float seconds, float rate);
    /// `aspect` is its width over its height. The ground must be there.
    space::Shot Picture(float aspect) { return scenery.Picture(*this, hlCameras.LensFor(aspect).AsCamera(), aspect); }
    /// Who ends the move that is being shown, and whether he scores.
    const HVQEngine::HighlightData& Outcome() const { return HVQEngine::Director::highlightData; }
    bool IsReplayShowing() const { return phase == HLPhase::HighlightReplay1; }
    /// The picture has left the ball for whoever has scored, or has won the shoot-out.
    bool IsCelebrating() const { return _followsScorer; }
    std::uint16_t GetFrameEvents() { return HVQMatch->GetFrameEvents(); }
    void ChooseCameraForPhase(HLPhase forPhase); // camera_choice.cpp

    void Play(HVQEngine::Commentary cue, bool queue) override;
    void SetFocusTeamEnd(int team, bool attacksBottom) override;
    void SetGoal(float amplitude, int net, glm::vec3 position, glm::vec3 velocity) override;
    void FollowScorer(int figure, glm::vec3 targetOffset) override;

private:
    void StartEmptyPitch(HLPhase emptyPhase, ECamModes camera);
    void BringOut(MatchScenery::Cast cast);
    void StartMove(HLPhase movePhase);
    bool RunPhase(float ticks);
    bool PlayMove(float ticks);
    void Tick();
    bool ChooseManagerReaction();
    bool ChooseReplay1();
    bool IsLucky(int percent) { return _chance.Below(0, 100) < percent; }
    void UpdatePicture(float ticks);
    glm::vec3 Destination() const;
    static bool IsSetPieceDue();
    bool IsFinishDue() const;
    void ClearTheViewOf(int scorer);
    std::bitset<HVQEngine::kPlayerCount> WhoIsNeeded() const;

    std::unique_ptr<HVQEngine::Match> HVQMatch;
    ElbowRoom _elbowRoom;
    Highlight _move; // a copy, since the match goes on writing its log until the tick is over
    int devicePerformanceLevel = 1;
    int focusTeam = 0;
    float fZMulti = 1;
    bool isActive = false, bSkipPlayback = false, _isShootout = false, _followsScorer = false;
    float highlightTiming = 0;  // ticks that are due
    float fManagerShowTime = 0; // ticks that are left
    ECamModes lastUsedCamera = ECamModes::TV_STANDARD;
    std::optional<ECamModes> _finishesFrom; // the replay that has begun at the side
    engine::RandomStream _chance;           // its own, so that the cameras never change how a match goes
};
