#pragma once

#include "engine/sound/sound_source.h"
#include "screens/match_day/match_day_panel.h"
#include "ui/sound_effect.h"

/// The preview of today's match: the two clubs, the ground and the referee.
class EndGameStats_Panel : public MatchDayPanel
{
public:
    EndGameStats_Panel() : MatchDayPanel(MatchDayStep::Preview) {}
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

    /// One league match in ten opens with a line on how things stand, if there is one.
    static SFX GetIntroCommentary(const Fixture& fixture);
    static SFX GetMatchSpecificIntroCommentary(const Club& myClub, const Fixture& fixture);

protected:
    void ActivePanelUpdate() override;

private:
    void ShowClub(int team);
    void ShowOccasion();
    void ShowHighlightsChoice() const;

    engine::Ref<engine::SoundSource> introAudio;
};
