#pragma once

#include "ui/panels/base_panel.h"

/// In which of the two shipped worlds the slot's new career begins.
class SelectDataSetPanel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowFor(int slot);
    void SetSaveSlot(int slot) { saveSlot = slot; }
    /// Deletes what the slot holds.
    void OnStartNewGame(int dataSet);

private:
    int saveSlot = 1;
};

/// Stands between a career and the new one that would take its slot.
class StartNewGameWarning : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowFor(int slot);
    /// Each slot begins in the world of its own number.
    void OnStartNewGame();

private:
    int saveSlot = 1;
};
