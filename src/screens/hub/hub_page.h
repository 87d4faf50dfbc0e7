#pragma once

#include "screens/hub/live_page.h"

/// The page from which the user moves the world on, with a club or without one. Here those who want a word with him
/// get their turn, and the back key leads out of the game.
class HubPage : public LivePage
{
public:
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override;
    void RefreshPanel() final;
    void AdvancePressed();

protected:
    virtual void ShowWorld() = 0;
    void Created() override;
    void ActivePanelUpdate() override;

    engine::Subscriptions _events;

private:
    void UpdateAdvanceBtn();

    bool queueTickerTape = false;
};
