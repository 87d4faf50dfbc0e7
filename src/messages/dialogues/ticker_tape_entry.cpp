#include "messages/ticker_tape_entry.h"

#include "staff/caretakers.h"
#include "staff/staff_controller.h"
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
    if (!Caretakers::IsSeat(staffID))
        return GetStaff(staffID);
    Staff* holder = Caretakers::HolderOf(staffID);
    return StaffController::IsReal(holder) ? nullptr : holder; // a successor has words of his own
}

static int IdOf(const Staff& person)
{
    return person._staffID == Staff::kCaretaker ? Caretakers::SeatOf(person) : person._staffID;
}

void TickerTapeEntry::SetMsgStaff(const Staff* speaker) { staffID = speaker ? IdOf(*speaker) : kNone; }
bool TickerTapeEntry::IsSaidBy(const Staff& person) const { return staffID == IdOf(person); }

void TickerTapeEntry::SetMsgPlayer(const Player* speaker) { playerID = speaker ? speaker->_pID : kNone; }
void TickerTapeEntry::SetMsgClub(const Club* speaker) { clubID = speaker ? speaker->_clubID : kNone; }

bool TickerTapeEntry::HasSameSpeakerAs(const TickerTapeEntry& other) const
{
    return staffID == other.staffID && playerID == other.playerID && clubID == other.clubID && agent == other.agent;
}
