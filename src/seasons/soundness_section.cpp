#include "competitions/fixtures/fixture_manager.h"
#include "seasons/report_section.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"

namespace
{
/// Nobody saves in these seasons. A world that could not be saved and loaded counts among the errors all the same.
class SoundnessSection : public ReportSection
{
public:
    SoundnessSection()
    {
        _listening += DateManager::DateChanged.Subscribe([] {
            if (DateManager::gameDate.Day() != 1)
                return;
            DataManager::Instance()->CheckWorld();
            FixtureManager::CheckSeason();
        });
    }
};

const InReport<SoundnessSection> kSoundnessSection("soundness");
}
