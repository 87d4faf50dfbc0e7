#include "screens/start/title_screen.h"

#include "presentation/sound/sound_manager.h"
#include "show/career.h"
#include "world/persistence/data_manager.h"

void TitleScreen::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Play", [] { DataManager::Instance()->Login(); });
    layout.On("Settings", std::cref(Show::GameSettings));
}

void TitleScreen::ActivePanelUpdate()
{
    if (std::exchange(_hasStartedUp, true))
        return;
    if (!SoundManager::Get().IsSoundEffectPlaying(SFX::musicintro))
        SoundManager::Get().PlayMusic(SFX::musicintro);
    DataManager::Instance()->StartUp();
}
