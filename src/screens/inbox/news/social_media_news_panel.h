#pragma once

#include "ui/panels/base_panel.h"

/// The last week's moves in the user's league, the newest first, beside the biggest of them.
class SocialMediaNewsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
};
