#include "ui/panels/catalogue.h"

#include "screens/start/title_screen.h"

static void ListStart(Catalogue& area) { area.Screen<TitleScreen>(Layer::Main, SceneID::Startup).First(); }

static const Catalogue::Entry kStart("start", ListStart);
