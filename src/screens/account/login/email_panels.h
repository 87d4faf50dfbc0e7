#pragma once

#include "screens/account/login/login_panel.h"

/// Into an account that was made elsewhere. This device is then linked to it, so that it needn't be asked again.
class LoginPanelEmail : public AccountPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override;

private:
    enum class LoginState { idle, loggingIn, waitingForDeviceOverrideResponse, checkingDeviceOverrideResponse };

    void LoginPressed();
    void LinkDevice(bool force);
    void OnResetPassword();
    void SetState(LoginState state);

    LoginState _state = LoginState::idle;
};

/// Gives the device's account an e-mail address and a password.
class CreateAccountPanel : public AccountPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    bool HasValidEmailAndPasswordBeenEntered() const;
    void CreateAccountPressed();
    void ShowButton();

    bool waitingForEmailLogIn = false;
};
