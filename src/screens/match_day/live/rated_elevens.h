#pragma once

#include "screens/match_day/match_display_panel.h"

/// The twenty-two where they line up, each side in its own half, with how they are doing.
class RatedElevens : public MatchDisplayPanel
{
public:
    /// The hosts attack to the left.
    void Turn(bool flipped);

protected:
    void Created() override;

private:
    void Refresh() override;

    engine::Subscription _resized;
    bool _flipped = false;
};
