#pragma once

#include "screens/hub/hub_page.h"

class Club;

/// The game's face: what comes next, how the club stands, what needs the user. Without a club it gives way to the
/// `UnemploymentHub`.
class HomeScreen_Panel : public HubPage
{
public:
    using BasePanel::BringIn;
    /// This page or the other, whichever suits the user's job.
    static void GoToHomeScreenPanel();

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

protected:
    void Created() override;
    void ShowWorld() override;

private:
    void UpdateNextMatch(Club& club);
    void UpdateMatchPrep();
    void UpdateShortcuts(Club& club);
    void ShowClubOfNextMatch(bool atHome);

    bool _couldTrain = false, _hadReport = false;
};
