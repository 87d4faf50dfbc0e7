#include "messages/ticker_tape_list.h"
#include "world/records/player.h"
#include "world/records/staff.h"

namespace
{
constexpr int kBeforeAllOthers = -1, kNoParam = -1;

template <class Speaker>
void Warn(Speaker speaker, const std::string& message)
{
    TickerTapeList::NewMessage(speaker, TickerTapePanelType::GenericWarning, "", "ButtonOkay", kBeforeAllOthers,
                               kNoParam, kNoParam, kNoParam, message);
}

/// The same warning about the same player waits only once.
template <class Speaker>
void WarnAbout(Speaker speaker, const std::string& message, const Player* player)
{
    constexpr auto kKind = TickerTapePanelType::GenericWarningPlayer;
    if (player && !TickerTapeList::IsTickerTapePendingWithParams(kKind, player->_pID, message))
        TickerTapeList::NewMessage(speaker, kKind, "ButtonOkay", "Persuade", kBeforeAllOthers, player->_pID, kNoParam,
                                   kNoParam, message);
}

template <class Speaker>
void WarnAbout(Speaker speaker, const std::string& message, const Staff* staff, bool offeringNewRole)
{
    if (staff)
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::GenericWarningStaff, "ButtonOkay", "Persuade",
                                   kBeforeAllOthers, staff->_staffID, offeringNewRole ? 1 : 0, kNoParam, message);
}
}

void TickerTapeList::ShowWarning(Club* fromClub, const std::string& message) { Warn(fromClub, message); }
void TickerTapeList::ShowWarning(Staff* fromStaff, const std::string& message) { Warn(fromStaff, message); }
void TickerTapeList::ShowWarning(Player* fromPlayer, const std::string& message) { Warn(fromPlayer, message); }
void TickerTapeList::ShowWarning(int fromAgent, const std::string& message) { Warn(fromAgent, message); }

void TickerTapeList::ShowWarning(Club* fromClub, const std::string& message, Player* paramPlayer)
{
    WarnAbout(fromClub, message, paramPlayer);
}

void TickerTapeList::ShowWarning(int fromAgent, const std::string& message, Player* paramPlayer)
{
    WarnAbout(fromAgent, message, paramPlayer);
}

void TickerTapeList::ShowWarning(Staff* fromStaff, const std::string& message, Staff* paramStaff, bool offeringNewRole)
{
    WarnAbout(fromStaff, message, paramStaff, offeringNewRole);
}

void TickerTapeList::ShowWarning(int fromAgent, const std::string& message, Staff* paramStaff, bool offeringNewRole)
{
    WarnAbout(fromAgent, message, paramStaff, offeringNewRole);
}
