#pragma once

#include "engine/ui/layout/binder.h"
#include "online/cloud_data_manager.h"

/// The account and its one backup: what it is, where it lies, and the ways to log in. A screen adds its own buttons.
class BackupCard : public engine::Component, public engine::Bound
{
public:
    /// What the screen's own buttons depend on has changed.
    engine::Event<> Changed;

    void Bind(engine::Binder& layout) override;
    void AskService();
    /// It asks first when the backup that would be replaced seems to be of another career. `prepare` may call it off.
    void BackUp(int slot, const std::string& club, std::function<bool()> prepare = {});

    const std::optional<CloudDataManager::CloudSave>& Backup() const { return _backup; }
    bool IsBusy() const { return _isDeleting || CloudDataManager::IsUploading(); }
    /// Only when it is known what would be replaced.
    bool CanBackUp() const { return _state == State::Answered && !IsBusy(); }

protected:
    void Created() override;

private:
    enum class State { LoggedOut, Asking, Unreachable, Answered };

    void Refresh();
    void OnDeleteCloudSave();

    State _state = State::LoggedOut;
    std::optional<CloudDataManager::CloudSave> _backup;
    std::string _report, _email;
    int _question = 0; // answers to earlier ones may be about another account
    bool _isDeleting = false, _isOffline = false;
    engine::Subscription _accountChanged, _connected;
};
