#include "messages/letter.h"

#include "engine/core/enum_names.h"
#include "messages/mail/table/mail_row.h"
#include "messages/wordings.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
bool IsUsersOwnName(const std::string& sender)
{
    return IsFootballRole(User().userRole) && User().youAsManager && User().youAsManager->_name == sender;
}

/// What a club's manager writes comes from the club when the user is that manager.
std::string Signature(const std::string& sender)
{
    if (sender.empty() || IsUsersOwnName(sender) || sender == MailManager::GetFromMyClubAddress())
        return MailManager::GetMyClubsDesk();
    return sender == engine::Terms::Get(letters::kCaretaker) ? letters::kCaretaker : sender;
}
}

void Letter::Send() const
{
    if (!MyClub())
        return;
    const auto mail = std::make_shared<Mail>();
    mail->_mailID = MailManager::GetNewMailID();
    mail->_mailType = kind;
    mail->_wording = Wordings::Turn(engine::NameOf(kind));
    mail->_sender = Signature(sender);
    mail->_requiresAction = urgency;
    mail->_mailExpiry = expiry;
    mail->_appearDate = DateManager::gameDate.AddDays(std::max(delay, 0));
    mail->_sendDate = Utils::ToLongDateString(mail->_appearDate);
    mail->SetSubjects(player, staff, club);
    mail->_fixedString1 = text;
    mail->_compID = competition;
    mail->_value1 = values[0];
    mail->_value2 = values[1];
    mail->_value3 = values[2];
    mail->_value4 = values[3];
    mail->_value5 = values[4];
    mail->OnWritten();
    MailManager::Post(mail);
}
