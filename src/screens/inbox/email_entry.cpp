#include "screens/inbox/email_entry.h"

#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "presentation/people/avatar.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

void EmailEntry::SetMail(Mail& mail)
{
    const View row = *this;
    SetupAvatar(mail, row["face"].As<Avatar>());
    row.Mark("read", mail._read && !mail.HoldsUpAdvance());
    const std::string sender = MailReader::GetSender(mail);
    row["sender"].Text(sender);
    row["senderBriefly"].Text(sender.substr(0, sender.find(", "))); // without his club
    row["subject"].Text(mail.GetHeader());
    row["date"].Text(Utils::ToDateString(mail._appearDate, "d MMM"));
    row["urgent"].Show(mail._requiresAction != Urgency::None);
    row["urgent"].Term(mail._requiresAction == Urgency::MustBeRead ? "MailMustRead" : "MailAnswerNeeded");
    row["unread"].Show(mail.IsUnread());
    row["delete"].Show(mail.CanBeDeleted()).OnClick([kept = mail.shared_from_this()] {
        MailManager::DestroyMail(kept.get());
    });
}

void EmailEntry::SetupAvatar(const Mail& mail, Avatar& avatar)
{
    const SenderLook look = MailReader::GetSenderLook(mail);
    if (look.seed)
        avatar.SetFromSeed(*look.seed, look.wearing);
    else
        avatar.SetFromStaff(look.staff);
    if (look.isGrave)
        avatar.SetMood(Sitter::Mood::Neutral);
}
