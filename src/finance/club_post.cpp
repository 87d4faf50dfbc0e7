#include "finance/club_post.h"

#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

void ClubLetter::Send() const
{
    const std::string from = writer ? writer->_name : sender.empty() ? MailManager::GetFromMyClubAddress() : sender;
    MailManager::AddMail(kind, from, expiry, delay, action, nullptr, writer, club, values[0], {}, CompetitionID::None,
                         values[1], values[2], values[3]);
}

void TellUser(Club* club, TickerTapePanelType news, int delay, int param1, int param2, int param3)
{
    TickerTapeList::NewMessage(club, news, "", "ButtonOkay", delay, param1, param2, param3);
}

bool UserRunsBusiness() { return !IsFootballRole(User().userRole); }
