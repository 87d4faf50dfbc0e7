#pragma once

#include "engine/ui/layout/binder.h"
#include "ui/sound_effect.h"

/// Every button, toggle and dropdown clicks by itself. This gives one of them another sound, or with COUNT none:
/// `<button class="CommonButtonFunctions" sound="uiAccept"/>`.
class CommonButtonFunctions : public engine::Component, public engine::Bound
{
public:
    static void LetControlsClick();

    void Bind(engine::Binder& layout) override;
    void PlayButtonSound() const;

    SFX m_buttonSound = SFX::buttonclick;
};
