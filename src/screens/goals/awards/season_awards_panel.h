#pragma once

#include "goals/awards/awards_ceremony.h"
#include "ui/panels/base_panel.h"

/// The season's awards, slide by slide, with a host who speaks.
class SeasonAwardsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    /// Its turn among the hub's pop-ups: true while it is up.
    bool TakeTurn();
    void BringIn(bool calledByManager) override;
    void GoBack() override;
    void DismissCompleteEvent() override;
    void OnNext();
    void OnSkip();

private:
    static constexpr float timeToNextLetter = 0.015f;

    void ShowSlide(const AwardsCeremony::Slide& slide);

    std::vector<AwardsCeremony::Slide> _programme;
    std::size_t _shown = 0;
};
