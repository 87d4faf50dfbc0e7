#pragma once

#include "online/packs/pack_shelf.h"
#include "ui/panels/base_panel.h"

class View;

/// The packs that can be imported: into the running career, or into the world of a new one before a role is chosen.
class EditorImport : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    /// The world keeps the names that it has.
    void GoBack() override;

protected:
    void Created() override;
    void ActivePanelUpdate() override;

private:
    void ShowShelf();
    void ShowEntry(View row, const PackShelf::Entry& entry);
    void OnImport(std::shared_ptr<const NamePack> pack);
    engine::Routine Import(std::shared_ptr<const NamePack> pack);
    void OnImportCompleted();

    std::shared_ptr<PackShelf> _shelf;
    std::pair<std::size_t, bool> _shown; // how many entries, and whether the search went on
    engine::RoutineHandle _import;
    engine::Subscription _connected;
};

/// Asks for a title, and makes a pack of the world's names.
class EditorExport : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void OnTextEntryChanged();
    void OnExport();
};
