#pragma once

#include "screens/hub/live_page.h"

/// "More": every place of the game on one page, and the deeds that belong to no other screen.
class MainHubManager : public LivePage
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    void OnToggleAudio();
    void UpdateAudioSelection();
};
