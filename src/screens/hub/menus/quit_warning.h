#pragma once

#include "ui/panels/base_panel.h"

/// Stands between a career and the end of the program, so that no day is lost without the user's knowing.
class QuitWarning : public BasePanel
{
public:
    using BasePanel::BringIn;
    /// The window is being closed. Without a career the program ends; with one the day is finished and the user is
    /// asked. If he closes it again instead of answering, the game is saved and ends.
    static void Request();

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
};
