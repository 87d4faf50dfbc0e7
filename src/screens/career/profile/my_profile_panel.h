#pragma once

#include "ui/panels/refreshing_panel.h"

/// The user's own page: who he is, how he stands, his job, his career, and what he leaves to others.
class MyProfilePanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    void SetupPanel(bool showEndCareerProfile);
    void OpenDuties();

private:
    void UpdateYourProfile();
    void UpdateJob();
    void UpdateInteractionsBtns();
    void UpdateAgentDetails();
    void BadgeChanged();
    void UpdateDuties();
    void OnExpediteTraining();
};
