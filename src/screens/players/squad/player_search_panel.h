#pragma once

#include "ui/panels/refreshing_panel.h"

/// A piece of a name. The players who bear it are shown as it is typed; either market takes the search further.
class PlayerSearchPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    /// Empty until it is long enough to search for.
    std::string SearchString() const;
    void OnSubmitPlayerSearch();
    void OnSubmitStaffSearch();
};
