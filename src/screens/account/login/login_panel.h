#pragma once

#include "online/online_service.h"
#include "ui/panels/base_panel.h"

/// What the screens of the account share.
class AccountPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;

protected:
    /// At the start of the game it goes on to the save slots; anywhere else it only leaves.
    void PostLogin();
    void ShowStatus(const std::string& status, bool isError);
    /// The answer counts only while the user hasn't left the screen.
    OnlineService::Answer<> DuringThisVisit(OnlineService::Answer<> answer);

private:
    int _visit = 0;
};

/// Logs this device in, and leaves as soon as anybody is. Nobody has to wait for that.
class LoginPanel : public AccountPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override { PostLogin(); }

protected:
    void ActivePanelUpdate() override;

private:
    void DoLogin();
};
