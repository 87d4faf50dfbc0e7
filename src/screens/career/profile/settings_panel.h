#pragma once

#include "presentation/user/backup_card.h"
#include "ui/panels/refreshing_panel.h"

/// Language, sound and how matches are shown; the account, and the ways to the game's makers. It works without a game.
class SettingsPanel : public RefreshingPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;

private:
    void ShowLinks();
    void ShowAccount();

    AccountInfo _account;
    BackupCard* _cloud = nullptr;
    engine::Subscription _cloudChanged;
};

/// What support would ask about the account, the device and the career.
class UserInfoPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void ShowUserInfo();

    AccountInfo _account;
};
