#include "squad/development/play_styles.h"

#include "engine/core/numbers.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// Days in the job, as far as the game has seen them.
template <class Person>
int Tenure(const Person& person)
{
    const Date gameStart = DateManager::GetGameStartDate();
    return person.ContractStartDate() < gameStart ? DateManager::gameDate - gameStart : person.GetTimeInJob();
}

/// Who plays fast learns any other style; passers and target men learn less.
bool CanAdopt(PlayStyle own, PlayStyle coachs)
{
    switch (own)
    {
    case PlayStyle::Direct:
    case PlayStyle::Counter:
        return true;
    case PlayStyle::LongBall:
        return coachs == PlayStyle::Direct || coachs == PlayStyle::Counter;
    case PlayStyle::Possession:
        return coachs == PlayStyle::Counter;
    default:
        return false;
    }
}
}

void CheckPlayerPlayStylesAgainstCoach(Club& club)
{
    Staff* coach = club.GetStaffMember(StaffType::HeadCoach);
    if (!coach || Tenure(*coach) < club.daysTakenToChangePlayStyleMultiplier / 2)
        return;
    const PlayStyle style = coach->GetPreferredPlaystyle();
    for (Player* player : club._squadController->GetFirstTeamSquad())
    {
        const int needed = Truncate((player->GetAge() - 14) * 0.25f * club.daysTakenToChangePlayStyleMultiplier);
        const auto own = static_cast<PlayStyle>(player->_preferredPlaystyle);
        if (own == style || !CanAdopt(own, style) || std::min(Tenure(*coach), Tenure(*player)) < needed)
            continue;
        player->_preferredPlaystyle = static_cast<std::int8_t>(style);
        if (&club == MyClub() && coach->_staffID != Staff::kCaretaker)
            TickerTapeList::NewMessage(player, TickerTapePanelType::PlayerChangePlaystyle, "", "ButtonOkay", 0,
                                       static_cast<int>(style));
    }
}

bool Prefers(const Player& player, PlayStyle style)
{
    return static_cast<PlayStyle>(player._preferredPlaystyle) == style;
}
