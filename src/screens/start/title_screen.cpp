#include "screens/start/title_screen.h"

#include "engine/core/device.h"
#include "engine/core/pending.h"
#include "engine/ui/text.h"

void TitleScreen::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    engine::Text* version = nullptr;
    layout.Get("version", version);
    version->SetText(engine::Device::GameVersion());
    layout.On("Play", [] { PENDING("starting or continuing a career"); });
}
