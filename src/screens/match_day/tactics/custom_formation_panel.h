#pragma once

#include "match/tactics/formation_draft.h"
#include "ui/panels/base_panel.h"

/// The user draws formations of his own.
class CustomFormationPanel : public BasePanel
{
public:
    using Closed = std::function<void(std::optional<FormationID> saved)>;

    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override { Close(std::nullopt); }
    bool HasUnkeptChanges() const override { return _isChanged; }

    /// Brings it in.
    void Edit(Closed closed);
    void OnSelectCustomSlot(int slotNumber);
    void OnSaveFormation();
    void ResetFormation();

private:
    void Changed();
    void Refresh();
    void Close(std::optional<FormationID> saved);

    int currentSlotNumber = -1;
    std::optional<FormationDraft> _draft;
    bool _isChanged = false;
    Closed _closed;
};
