/*
 * Fills a text in the component's first run, either with the game's version or with a hint drawn
 * from a weighted list.
 */
#include "ui/small/labels.h"

#include "engine/core/random.h"
#include "engine/device/device.h"
#include "engine/ui/text.h"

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

// The version goes in as finished text with a v in front, so version 1.2 reads v1.2.
void AppverDisplay::FirstRun() { Get<engine::Text>()->SetText("v" + engine::Device::GameVersion()); }

// Each of the 24 entries is as likely as the others: Hints18 stands there four times and comes up
// once in six draws, Hints2 once in 24. An entry goes to SetTerm as a term, not to SetText as
// finished wording.
void Hints::FirstRun() { Get<engine::Text>()->SetTerm(engine::Random::AnyOf(kHints)); }
