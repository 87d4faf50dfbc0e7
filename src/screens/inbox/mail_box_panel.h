#pragma once

#include "screens/inbox/mail_display_panel.h"
#include "ui/panels/refreshing_panel.h"

/// The inbox, newest first, with the reader.
class MailBox_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    void Open();
    void OpenAt(Mail& letter);
    /// For a user who wants to go on: it leads him through all that holds the days up, and then home.
    void SetMailOnLoad(Mail* mail);
    void OpenToGoOn();
    void SetMail(Mail* mail);

protected:
    void Created() override;
    void ActivePanelUpdate() override;

private:
    void PopulateList();
    void OnAccept();
    void OnAnswer(MailOutcome (*answer)(Mail&));
    void OnNext();
    bool IsReaderInView() const;
    Mail* NextToRead() const;

    MailDisplay_Panel mailDisplay;
    bool _wantsToGoOn = false, _wasReading = false;
    engine::Subscriptions _events;
};
