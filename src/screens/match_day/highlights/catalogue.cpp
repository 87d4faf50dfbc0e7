/*
 * Drives a live match to a picture worth looking at and lists the highlight screen in several such
 * states. Three steps do the work through the shared HighlightViewer: one races the match to a
 * highlight, one winds that highlight on, one changes its camera. Their order matters, since the
 * last two throw when no highlight is being shown. The variants of HighlightPanel chain these
 * steps after bringing the match to a given moment.
 */
#include "ui/panels/catalogue.h"

#include "engine/core/enum_names.h"
#include "engine/scene/stage.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "presentation/highlights/match_view.h"
#include "screens/match_day/highlights/highlight_panel.h"
#include "screens/match_day/match_moment.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
// Throws rather than returning nothing, so callers can use the picture without a test of their
// own; a viewer that is showing but has no visual counts as a failure too.
HVQVisual3D& ViewOfTheHighlight()
{
    const HighlightViewer& viewer = HighlightViewer::Get();
    if (!viewer.IsShowing() || !viewer.Visual())
        throw std::runtime_error("no highlight is being shown");
    return *viewer.Visual();
}

/// The live match races on to its next highlight, or to its next goal.
void PlayOnToHighlight(const std::string& kind)
{
    // The number of steps is bounded so that a match which never yields the wanted highlight ends
    // in an error instead of an endless loop. A missing match skips the loop and ends in the same
    // error.
    constexpr float kLongerThanAnyTick = 100, kFrame = 0.1f;
    constexpr int kMostSteps = 5000;
    HighlightViewer& viewer = HighlightViewer::Get();
    MatchEngine* match = TodaysMatch().GetEngine();
    // Both are the user's own settings, and they stay changed after the step.
    User().showActionableAdvice = false;
    User().highlightMode = RUDUser::HighlightMode::On;
    for (int step = 0; match && match->IsActive() && step < kMostSteps; ++step)
    {
        match->Step(kLongerThanAnyTick);
        // Only the word "goal" is choosy; with another kind the first highlight will do, whatever
        // its outcome.
        if (viewer.IsShowing() && (kind != "goal" || ViewOfTheHighlight().Outcome().isGoal))
            return;
        // An unwanted highlight is ended at once, because the match stays paused for as long as
        // one is running.
        viewer.Finish();
        if (match->IsPaused()) // until the panel of a highlight that had begun has gone
            engine::Stage::Frame(kFrame);
    }
    throw std::runtime_error("the match has no such highlight left");
}

/// The highlight races on until the ball is in the net, or until its replay begins.
void WindHighlightOn(const std::string& moment)
{
    HighlightViewer& viewer = HighlightViewer::Get();
    const HVQVisual3D& visual = ViewOfTheHighlight();
    // The viewer is moved on directly, a thirtieth of a second at a time, without drawing frames.
    // With a moment other than "replay" the wait is for the captions to name a player.
    while (viewer.IsShowing() && !(moment == "replay" ? visual.IsReplayShowing() : bool(viewer.GetCaptions().named)))
        viewer.Update(1.0f / 30);
    // Called for its exception: if the highlight ran out before the moment came, the step fails
    // here.
    ViewOfTheHighlight();
}

void CutToCamera(const std::string& name)
{
    const std::optional<ECamModes> camera = engine::FromName<ECamModes>(name);
    if (!camera)
        throw std::invalid_argument("name a camera, such as TV_STANDARD, SHOOTER_BEHIND or BEHINDGOAL");
    ViewOfTheHighlight().hlCameras.CameraSetType(*camera, true);
}

void ListHighlights(Catalogue& area)
{
    area.Widget<MatchView>("match-view");
    area.Widget<MatchBackdrop>("match-backdrop");
    area.Step("highlight", PlayOnToHighlight);
    area.Step("highlight-to", WindHighlightOn);
    area.Step("highlight-camera", CutToCamera);

    using Kind = MatchMoment::Kind;
    constexpr MatchDayStep kLive = MatchDayStep::Live;
    const auto showGoal = [](HighlightPanel&) {
        Catalogue::Do("match-lead", "9");
        Catalogue::Do("highlight", "goal");
    };
    // Highlights must be on before the skip, because a skipped match shows its replays at the end
    // only in that mode.
    const auto skipMatch = [](HighlightPanel&) {
        User().highlightMode = RUDUser::HighlightMode::On;
        TodaysMatch().GetEngine()->SkipToEnd();
    };
    // clang-format off
    area.Screen<HighlightPanel>(Layer::Overlay, SceneID::MatchDay).Before(MatchMoment{kLive, Kind::CupFinal, 50}).SetUp(showGoal)
        .Variant("goal").Before(MatchMoment{kLive, Kind::NextMatch, 50}).Then("do highlight-to goal").Then("wait 1.2").Then("do highlight-camera CELEBRATION")
        .Variant("replay").Then("do highlight-to replay").Then("do highlight-camera SHOOTER_BEHIND")
        .Variant("missed").Before(MatchMoment{kLive, Kind::NextMatch, 10})
            .SetUp(skipMatch)
        .Variant("shoot-out").Before(MatchMoment{kLive, Kind::CupFinal, MatchMoment::kInShootOut, 0})
            .SetUp([](auto&) { Catalogue::Do("highlight"); });
    // clang-format on
}

const Catalogue::Entry kHighlights("match_day/highlights", ListHighlights);
}
