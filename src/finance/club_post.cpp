#include "finance/club_post.h"

#include "messages/ticker_tape_list.h"
#include "world/user/rud_user.h"

void TellUser(Club* club, TickerTapePanelType news, int delay, int param1, int param2, int param3)
{
    TickerTapeList::NewMessage(club, news, "", "ButtonOkay", delay, param1, param2, param3);
}

bool UserRunsBusiness() { return !IsFootballRole(User().userRole); }
