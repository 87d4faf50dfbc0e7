#pragma once

#include "presentation/user/backup_card.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"
#include "world/persistence/save_slots.h"

#include <array>

/// What to play: the career in either slot, a new one, or the backup that the online service keeps.
class LoadSaveGamePanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

    void OnLoadLocalSave(int slot);
    void OnStartNewGame(int slot);
    void OnShowLoadCloudSaveWarning(int slot);
    void OnLoadCloudSave();
    void OnSaveLocalSaveToCloud(int slot);

private:
    void ShowSlots();
    void ShowCloud();

    std::array<std::optional<save_slot::Summary>, 2> _careers;
    int saveSlot = 1;
    BackupCard* _cloud = nullptr;
    engine::Subscription _cloudChanged;
};
