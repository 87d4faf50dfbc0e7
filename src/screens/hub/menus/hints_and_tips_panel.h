#pragma once

#include "screens/hub/live_page.h"

namespace engine
{
class Picture;
class Text;
}

/// The club's health check.
class HintsAndTipsPanel : public LivePage
{
public:
    void RefreshPanel() override;
    /// False when all is well.
    static bool GetRandomTip(engine::Picture& ratingImage, engine::Text& ratingText);
};
