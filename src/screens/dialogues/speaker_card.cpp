#include "screens/dialogues/speaker_card.h"

#include "engine/text/terms.h"
#include "finance/sponsorship_manager.h"
#include "messages/ticker_tape_entry.h"
#include "staff/desk/staff_notes.h"
#include "staff/staff_controller.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
using Room = SpeakerCard::Room;

/// A caretaker is known by his post: his name only says that he stands in.
SpeakerCard CardOfStaff(Staff& staff)
{
    const bool isReal = StaffController::IsReal(&staff);
    const std::string title = StaffNotes::TitleOf(staff);
    return {.name = isReal ? staff._name : title,
            .role = isReal ? title : staff._name,
            .seed = staff._avatarID,
            .club = staff._currentClub,
            .rooms = {Room::Office, Room::StadiumBox}};
}

SpeakerCard CardOfBoard(Club& club)
{
    SpeakerCard card = {.seed = AvatarSeed::GetSeedForBoard(&club), .club = &club};
    const UserRole role = User().userRole;
    if (&club != MyClub())
    {
        card.name = Terms::Get("Director_of_Football");
        card.role = club._clubName;
    }
    else if (role == UserRole::Chairman)
        card.name = Terms::Get("Advisor");
    else
    {
        card.name = Terms::Get(role == UserRole::Coach ? "Director_of_Football" : "Chairman");
        card.role = Terms::Get("Board_of_Directors");
    }
    return card;
}

/// A user who is the manager doesn't talk to himself: his right-hand man says it.
SpeakerCard CardInUsersPlace(Club& club)
{
    Staff* deputy = club.GetAssistantManager();
    if (!deputy)
        deputy = club.GetStaffMember(StaffType::HeadCoach);
    return deputy ? CardOfStaff(*deputy) : CardOfBoard(club);
}

/// The numbers of the fans and of the press officer are the seeds of their faces.
SpeakerCard CardOfNumber(int agent)
{
    constexpr int kLastAgent = 4;
    if (agent == Utils::GetFansAvatar())
        return {.seed = agent, .isFan = true};
    if (agent == Utils::GetMediaRelationsAvatar())
        return {.name = Terms::Get("MediaRelations"), .seed = agent, .club = MyClub()};
    if (const int sponsor = agent - SponsorshipManager::kFirstAgent; sponsor >= 0)
        return {SponsorshipManager::GetSponsorAgentName(sponsor), SponsorshipManager::GetSponsorName(sponsor),
                SponsorshipManager::GetSponsorAgentAvatar(sponsor)};
    return {Utils::GetAgentName(agent), Terms::Get(agent <= kLastAgent ? "Agent" : "BankManager"),
            Utils::GetAgentAvatar(agent)};
}
}

SpeakerCard SpeakerCard::Of(const TickerTapeEntry& entry)
{
    if (Staff* staff = entry.GetMsgStaff())
    {
        if (staff->_staffID == Staff::kUser && MyClub())
            return CardInUsersPlace(*MyClub());
        SpeakerCard card = CardOfStaff(*staff);
        if (entry.panelType == TickerTapePanelType::PlayerRetiresDueToInjury)
            if (const Player* asHeWas = TickerTapeEntry::GetPlayer(entry.param1))
                card.role = Player::GetRoleString(asHeWas->_position);
        return card;
    }
    if (const Player* player = entry.GetMsgPlayer())
        return {.name = player->_playerName,
                .role = Player::GetRoleString(player->_position),
                .seed = player->_avatarID,
                .club = player->HomeClub(),
                .player = player,
                .rooms = {Room::LockerRoom, Room::Office}};
    if (Club* club = entry.GetMsgClub())
        return CardOfBoard(*club);
    return CardOfNumber(entry.agent);
}
