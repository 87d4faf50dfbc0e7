#include "messages/ticker_tape_entry.h"

#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

Player* TickerTapeEntry::GetPlayer(int playerID)
{
    return playerID < 0 ? nullptr : DataManager::Instance()->FindPlayer(playerID);
}

Staff* TickerTapeEntry::GetStaff(int staffID)
{
    return staffID < 0 ? nullptr : DataManager::Instance()->FindStaff(staffID);
}

Club* TickerTapeEntry::GetClub(int clubID) { return clubID < 0 ? nullptr : DataManager::Instance()->FindClub(clubID); }

Staff* TickerTapeEntry::GetMsgStaff() const
{
    if (staffID == Staff::kUser)
        return User().youAsManager.get();
    return staff ? staff : GetStaff(staffID);
}

void TickerTapeEntry::SetMsgStaff(Staff* speaker)
{
    staffID = speaker ? speaker->_staffID : kNone;
    staff = staffID == Staff::kCaretaker ? speaker : nullptr;
}

void TickerTapeEntry::SetMsgPlayer(const Player* speaker) { playerID = speaker ? speaker->_pID : kNone; }
void TickerTapeEntry::SetMsgClub(const Club* speaker) { clubID = speaker ? speaker->_clubID : kNone; }

bool TickerTapeEntry::HasSameSpeakerAs(const TickerTapeEntry& other) const
{
    return staffID == other.staffID && staff == other.staff && playerID == other.playerID && clubID == other.clubID &&
           agent == other.agent;
}
