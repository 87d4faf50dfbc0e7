#pragma once

#include "ui/panels/base_panel.h"

#include <deque>

/// A few words from the game itself. They pass like a toast, or wait for the user, or stand while the game is saved.
class NotificationPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    using BasePanel::Dismiss;

    void ShowNotification(const std::string& titleTxt, const std::string& msgTxt, bool doWaitForDismiss);
    /// Work is under way: it stays until DismissProcessingMessage.
    void ShowProcessing(const std::string& titleTxt, const std::string& msgTxt);
    void DismissProcessingMessage();
    void DoNotificationSave();
    bool IsAwaitingSave() const { return saveOnNotification; }
    void SetMessageText(const std::string& newtitleText, const std::string& newMessageText);

    void Dismiss() override;

protected:
    void ActivePanelUpdate() override;

private:
    enum class Kind { Passes, WaitsForUser, WaitsForWork };
    struct Notice
    {
        std::string title, message;
        Kind kind;
    };
    bool IsUnanswered() const { return IsShown() && _shown.kind == Kind::WaitsForUser; }
    void Announce(const Notice& notice);
    void Present(const Notice& notice);
    void Save();

    float timeOnScreen = 0;
    bool saveOnNotification = false;
    bool waitForDismiss = false;
    Notice _shown = {};
    std::deque<Notice> _waiting;
};
