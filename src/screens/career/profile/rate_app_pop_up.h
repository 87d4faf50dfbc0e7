#pragma once

#include "ui/panels/base_panel.h"

/// Does he like the game? Then the store's page opens; if not, he may tell its makers why.
class RateAppPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    /// True for as long as it is on the screen.
    static bool TakeTurn();

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void DismissCompleteEvent() override;

private:
    void ShowQuestion(bool isFirst);
};
