#pragma once

#include "ui/panels/refreshing_panel.h"

/// The editor's first page: every competition that can be renamed, and the ways to the clubs and the packs.
class EditorMain : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    /// Edits stay in the world, saved or not.
    void GoBack() override;
};
