#pragma once

#include "screens/match_day/match_day_panel.h"
#include "ui/sound_effect.h"

/// One side as television presents it: first the hosts, then the visitors, who lead on to the kick-off.
class SquadPreviewPanel : public MatchDayPanel
{
public:
    static constexpr float timeBeforeContinue = 5;

    SquadPreviewPanel() : MatchDayPanel(MatchDayStep::HomeLineUp) {}
    using BasePanel::Dismiss;
    void Dismiss(bool calledByManager) override;
    void Continue() override;

    /// Brings it in. Side 0 is at home.
    void SetTeam(int team);

protected:
    void ActivePanelUpdate() override;

private:
    bool IsHome() const { return _step == MatchDayStep::HomeLineUp; }
    SFX GetLineCommentary() const;
    void BringInEleven();
    void ShowCountdown();
    void StopSpeech();

    SFX lineUpSpeech = SFX::COUNT;
    float timetoContinue = 0;
};
