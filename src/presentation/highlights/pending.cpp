#include "presentation/highlights/highlight_viewer.h"

#include "engine/core/pending.h"
#include "engine/scene/stage.h"

HighlightViewer& HighlightViewer::Get()
{
    static engine::Ref<HighlightViewer> viewer;
    if (!viewer)
        viewer = engine::Stage::Root().AddChild("Highlight Viewer").Add<HighlightViewer>();
    return *viewer;
}

void HighlightViewer::InitialiseVisual() { PENDING("the ground and its highlights in three dimensions"); }
void HighlightViewer::CreateCrowd(bool) {}
void HighlightViewer::StartIntro() {}
void HighlightViewer::StartIdle(bool) {}
void HighlightViewer::SetIdle() {}
void HighlightViewer::SetPlayersWalkToTunnel() {}
void HighlightViewer::PenaltyShootoutStarted() {}
bool HighlightViewer::ShowShotHighlight(Callback, MatchEvent, Player*, bool) { return false; }
bool HighlightViewer::ShowSaveParryHighlight(Callback) { return false; }
bool HighlightViewer::ShowReplay(Callback) { return false; }
