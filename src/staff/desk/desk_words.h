#pragma once

#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

/// How the user is answered when he deals with staff.
namespace Desk
{
template <class... Values>
std::string Words(std::string_view term, const Values&... values)
{
    return Utils::StringFormat(engine::Terms::Get(term), values...);
}

template <class... Values>
void ClubSays(std::string_view term, const Values&... values)
{
    TickerTapeList::ShowWarning(MyClub(), Words(term, values...));
}

inline void AgentSays(Staff& client, std::string_view term)
{
    TickerTapeList::ShowWarning(Utils::GetAgent(&client), Words(term));
}

/// At once, and with nothing to decide.
inline void Replies(Staff& speaker, TickerTapePanelType reply)
{
    TickerTapeList::NewMessage(&speaker, reply, "", "ButtonOkay", TickerTapeList::kFirst);
}

/// A caretaker has the id that stands for nobody.
inline bool IsPaidFor(const Staff& person)
{
    return person._staffID >= 0 && User().paidToApproachStaff == person._staffID;
}
}
