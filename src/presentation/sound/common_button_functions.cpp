#include "presentation/sound/common_button_functions.h"

#include "engine/core/enum_names.h"
#include "engine/ui/controls/control.h"
#include "presentation/sound/sound_manager.h"

void CommonButtonFunctions::LetControlsClick()
{
    static const auto clicking = engine::Control::AnyUsed.Subscribe([](const engine::Control* control) {
        if (const auto* own = control->Get<CommonButtonFunctions>())
            own->PlayButtonSound();
        else
            SoundManager::Get().PlaySoundEffect(SFX::buttonclick);
    });
}

void CommonButtonFunctions::Bind(engine::Binder& layout)
{
    const std::string name = layout.Values().Text("sound", "buttonclick");
    const auto sound = engine::FromName<SFX>(name);
    if (!sound)
        layout.Values().Element().Refuse("there is no sound named \"" + name + "\"");
    m_buttonSound = *sound;
}

void CommonButtonFunctions::PlayButtonSound() const { SoundManager::Get().PlaySoundEffect(m_buttonSound); }
