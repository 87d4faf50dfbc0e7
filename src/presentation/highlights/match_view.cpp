#include "presentation/highlights/match_view.h"

#include "engine/scene/stage.h"
#include "engine/ui/layout/theme.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "ui/panels/panel_manager.h"

void MatchView::Step()
{
    if (PanelManager::Instance()->PanelInFront() == GetNode().GetAbove<BasePanel>())
        HighlightViewer::Get().Update(static_cast<float>(engine::Time::UnscaledFrameSeconds()));
}

void MatchView::Draw(engine::Painter& painter) const
{
    const glm::vec2 size = GetRect().Size();
    if (size.x < 1 || size.y < 1)
        return;
    if (std::optional<space::Shot> picture = HighlightViewer::Get().Picture(size.x / size.y))
        painter.View(GetRect().LocalBounds(), std::move(*picture));
}

bool MatchBackdrop::Shows() const { return _presence > 0; }

void MatchBackdrop::Step()
{
    constexpr float kSecondsToAppear = 0.2f;
    const HighlightViewer& viewer = HighlightViewer::Get();
    const bool isWanted = viewer.Visual() && HighlightViewer::GraphicsLevel() < HighlightViewer::kLowGraphics;
    if (isWanted)
        MatchView::Step();
    const bool isThere = isWanted && viewer.Visual() && viewer.Visual()->scenery.IsReady();
    const float fading = static_cast<float>(engine::Time::UnscaledFrameSeconds()) / kSecondsToAppear;
    _presence = isThere ? std::min(_presence + fading, 1.0f) : 0;
}

void MatchBackdrop::Draw(engine::Painter& painter) const
{
    constexpr float kVeil = 0.72f;
    MatchView::Draw(painter);
    engine::Color veil = engine::Theme::Get("ground");
    veil.a = kVeil;
    painter.Fill(GetRect().LocalBounds(), veil);
}
