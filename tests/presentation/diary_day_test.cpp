#include "presentation/competitions/diary_day.h"

#include "app/screens.h"
#include "calendar/diary/diary_manager.h"
#include "engine/ui/layout/layout.h"
#include "world/small_world.h"

using DiaryDay = SmallWorld;

TEST_F(DiaryDay, IsCalledHardOrLightByWhatIsDoneOnItOnceThatIsKnown)
{
    using enum DiarySession;
    Screens::Register();
    const View screen = engine::Layout::BuildText("<panel><day-sign id=\"sign\"/></panel>", engine::Stage::Root());
    const struct
    {
        TrainingIntensity planned;
        DiaryEntry::Sessions sessions;
        const char* words;
    } kDays[] = {
        {TrainingIntensity::high, {}, "Hard training"},
        {TrainingIntensity::high, {hydroTherapy, headTennis}, "Light training"},
        {TrainingIntensity::medium, {boxtoboxruns, highIntensity}, "Hard training"},
        {TrainingIntensity::gamePrepHome, {hydroTherapy, headTennis}, "Match preparation"},
    };
    for (const auto& day : kDays)
    {
        const DiaryEntry entry = {DiaryEvent::training, static_cast<int>(day.planned), day.sessions, {}};
        EXPECT_EQ(ShowDiaryDay(screen["sign"], &entry, nullptr), day.words);
    }
}
