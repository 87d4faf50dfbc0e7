#include "messages/samples/samples.h"

#include "engine/core/enum_names.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

namespace samples
{
Club& Them()
{
    return **std::ranges::find_if(DataManager::Instance()->Clubs, [](const Club* club) {
        return club != MyClub() && club->_currentLeague && club->_squadController->GetPlayerCount() > 20;
    });
}

Staff& Ours(StaffType post)
{
    Staff* member = MyClub()->GetStaffMember(post);
    if (!member)
        throw std::runtime_error("This career's club has no " + engine::NameOf(post));
    return *member;
}

Player& OurPlayer()
{
    return **std::ranges::find_if(MyClub()->_squadController->_allPlayers, std::not_fn(&Player::IsOnLoan));
}

Player& TheirPlayer() { return *Them()._squadController->_allPlayers.back(); }
Staff& Jobless() { return **std::ranges::find(DataManager::Instance()->Staffs, Club::FREE_AGENT, &Staff::_clubID); }
}
