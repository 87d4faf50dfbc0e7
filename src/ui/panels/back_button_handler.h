#pragma once

#include "ui/panels/base_panel.h"

/// A back control with a history of its own, apart from the groups'.
class BackButtonHandler : public engine::Single<BackButtonHandler>
{
public:
    engine::Ref<BasePanel> CurrentPanel;
    std::vector<engine::Ref<BasePanel>> BackButtonHistory; // the first that was pushed comes first

    void OnBackButtonClick()
    {
        if (BackButtonHistory.empty())
            return engine::Log::Error("No element found in BackButtonHistory!");
        CurrentPanel->Dismiss();
        if (BackButtonHistory.size() > 1)
            BackButtonHistory.front()->BringIn();
    }
};
