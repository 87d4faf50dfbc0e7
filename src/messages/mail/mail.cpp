#include "messages/mail/mail.h"

#include "engine/core/log.h"
#include "engine/text/text_util.h"
#include "messages/mail_manager.h"
#include "staff/caretakers.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <ranges>

namespace
{
template <class Person>
Person* IfStill(Person* record, const Mail::Named& named)
{
    return record && (!named.born.IsSet() || record->_dob == named.born) ? record : nullptr;
}
}

void Mail::SetSubjects(const Player* player, const Staff* staff, const Club* club)
{
    if (player)
    {
        _playerID = player->_pID;
        _namedPlayer = {player->_playerName, player->_dob};
    }
    if (staff)
    {
        _staffID = staff->_staffID == Staff::kCaretaker ? Caretakers::SeatOf(*staff) : staff->_staffID;
        _namedStaff = {staff->_name, staff->_dob};
    }
    if (club)
        _clubID = club->_clubID;
}

Player* Mail::GetPlayer() const
{
    return _playerID < 0 ? nullptr : IfStill(DataManager::Instance()->FindPlayer(_playerID), _namedPlayer);
}

Staff* Mail::GetStaff() const
{
    if (Caretakers::IsSeat(_staffID))
        return Caretakers::HolderOf(_staffID);
    return _staffID < 0 ? nullptr : IfStill(DataManager::Instance()->FindStaff(_staffID), _namedStaff);
}

Club* Mail::GetClub() const { return _clubID < 0 ? nullptr : DataManager::Instance()->FindClub(_clubID); }

/// Managers of other clubs sign with their club's name too.
bool Mail::IsSignedBy(const Staff& person) const
{
    return _sender == person._name || _sender.starts_with(person._name + ", ");
}

void Mail::RevertCaretakerID()
{
    const Staff* holder = Caretakers::IsSeat(_staffID) ? GetStaff() : nullptr;
    if (!holder || holder->_staffID == Staff::kCaretaker)
        return;
    engine::Log::Warning("Mail staff reference is no longer a caretaker");
    SetSubjects(nullptr, holder, nullptr);
}

std::vector<int> Mail::GetListedIDs() const
{
    std::vector<int> ids;
    for (const auto& piece : _fixedString1 | std::views::split(','))
        if (const auto id = engine::ParseWhole(std::string_view(piece.begin(), piece.end())); id >= 0)
            ids.push_back(*id);
    return ids;
}

std::string Mail::GetManagerAtClubAddressLine(Club* managersClub)
{
    if (!managersClub)
        return {};
    const Staff* manager = managersClub->GetStaffMember(StaffType::Manager);
    return Utils::StringFormat("{0}, {1}", manager ? manager->_name : engine::Terms::Get("Caretaker"),
                               managersClub->_clubName);
}

void Mail::SetRead()
{
    if (!std::exchange(_read, true))
        MailManager::MailBoxUpdated.Raise();
}
