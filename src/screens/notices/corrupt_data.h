#pragma once

#include "ui/panels/base_panel.h"

/// Neither save of the slot could be loaded.
class CorruptData : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RestartPressed();
};
