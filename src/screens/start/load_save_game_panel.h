#pragma once

#include "online/cloud_data_manager.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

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
    void OnDeleteCloudSave();

protected:
    void Created() override;

private:
    void ShowSlots();
    void ShowCloud();
    void AskService();
    /// While the service is at work no slot can be touched.
    void ShowStatus(const std::string& status, bool isBusy, bool isError = false);
    /// An answer of the service may come when the scene is gone.
    template <class Answer>
    auto WhileAlive(Answer answer);

    int saveSlot = 1;
    std::optional<CloudDataManager::CloudSave> _cloudSave;
    bool _isBusy = false, _hasAborted = false;
    engine::Subscriptions _service;
};
