#include "ui/small/labels.h"

#include "engine/core/random.h"
#include "engine/device/device.h"
#include "engine/text/text_util.h"
#include "engine/ui/text.h"
#include "ui/panels/base_panel.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

// A hint that stands here twice comes twice as often.
static constexpr const char* kHints[] = {"Hints1",
                                         "Hints2",
                                         "TakingTrainingText",
                                         "Hints1",
                                         "TakingTrainingText",
                                         "Hints6",
                                         "Hints25",
                                         "Hints8",
                                         "Hints18",
                                         "Hints10",
                                         "Hints11",
                                         "Hints12",
                                         "Hints13",
                                         "Hints14",
                                         "Hints18",
                                         "Hints18",
                                         "Hints12",
                                         "Hints18",
                                         "Hints19",
                                         "Hints19",
                                         "Hints21",
                                         "Hints22",
                                         "Hints23",
                                         "Hints24"};

void GameDate_Display::Enabled()
{
    _dateChanged = DateManager::DateChanged.Subscribe([this] { UpdateDisplay(); });
    UpdateDisplay();
}

void GameDate_Display::UpdateDisplay() { Get<engine::Text>()->SetText(Utils::ToLongDateString(DateManager::gameDate)); }

void AppverDisplay::FirstRun() { Get<engine::Text>()->SetText("v" + engine::Device::GameVersion()); }

void Hints::FirstRun() { Get<engine::Text>()->SetTerm(engine::Random::AnyOf(kHints)); }
