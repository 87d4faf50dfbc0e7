#include "screens/start/title_screen.h"

#include "engine/core/pending.h"

void TitleScreen::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Play", [] { PENDING("starting or continuing a career"); });
}
