#include "screens/match_day/advice/tactical_effectiveness_panel.h"

#include "calendar/training/drills.h"
#include "presentation/people/avatar_3d.h"
#include "screens/training/training_look.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static void UpdateSliders(View bars, DiarySession first, DiarySession last)
{
    bars.Repeat(static_cast<int>(last) - static_cast<int>(first) + 1, [first](View row, int index) {
        const auto drill = static_cast<DiarySession>(static_cast<int>(first) + index);
        row.Mark("habit", !Drills::CountsInMatches(*DiaryManager::AreaOf(drill)));
        row["drill"].Text(DiaryManager::GetDiarySessionDetails(drill));
        row["learnt"].Value(TrainingLook::LearntOf(drill));
    });
}

void TacticalEffectivenessPanel::RefreshPanel()
{
    const View screen = *this;
    UpdateSliders(screen["attack"], DiarySession::attackingSetPlays, DiarySession::shootingFinishing);
    UpdateSliders(screen["defence"], DiarySession::defendingSetPlays, DiarySession::defendingTheBox);
    UpdateSliders(screen["styles"], DiarySession::passingPossession, DiarySession::playingForwardEarly);

    const Staff* coach = MyClub() ? MyClub()->GetStaffMember(StaffType::HeadCoach) : nullptr;
    screen["stage"].Show(coach);
    screen["who"].Text(coach ? coach->_name : "");
    if (!coach)
        return;
    screen["stage"].Tone(Utils::HexToColor(MyClub()->_color1));
    screen["coach"].As<Avatar3D>().SetFromSeed(coach->_avatarID, MyClub());
}
