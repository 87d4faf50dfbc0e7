#pragma once

#include "messages/mail/mail.h"
#include "messages/settled.h"
#include "world/of_career.h"

/// The user's inbox, and the mail that is still on its way to it.
class MailManager
{
public:
    static constexpr const char* kFileName = "Mailbox.txt";

    static inline Event<> MailBoxUpdated;
    static inline Event<const Mail&> MailDelivered;

    // Coming and going: messages/mail/mail_manager.cpp
    /// Counts the days down, lets old mail expire, and delivers what is due.
    static void AdvanceDate();
    /// Without what follows from leaving it unanswered. Nothing happens to a mail that has gone already.
    static void DestroyMail(Mail* destroyMail);
    /// Without any consequence.
    static void ClearMail(bool includingPending);
    /// What this step in his career has settled: messages/settled.h
    static void DropSettled(const Player& player, CareerStep step);
    static void DropSettled(const Staff& person, CareerStep step);
    /// Who writes for the user's club: the board, or whoever stands between it and him. A term, which a mail keeps, so
    /// that it reads right in another language too.
    static const char* GetMyClubsDesk();
    /// Whatever the user's role was then.
    static bool IsClubsDesk(const std::string& sender);
    static std::string GetFromMyClubAddress();

    // Questions, about the mail on its way too unless they say otherwise: messages/mail/mail_search.cpp
    /// The inbox, in the order of arrival.
    static std::vector<Mail*> GetMail(bool unreadOnly);
    /// The oldest of that kind in the inbox, or none.
    static Mail* GetMail(MailType mailType);
    static bool DoesMailExist(MailType mailType);
    static bool DoesUnreadMailExist(MailType mailType);
    static bool DoesMailWithArgExist(MailType mailType, int value1);
    static bool DoesAdvertisingOfferExistForTypeMailExist(PremiumAdvertisingType type);
    static bool DoesMailForPlayerExist(MailType mailType, Player* player);
    static bool DoesMailForStaffExist(MailType mailType, Staff* staff);
    static bool DoesMailForClubExist(MailType mailType, Club* club, bool includingPending);
    static bool AreThereEmailsToClear();

    // What these clear counts as left unanswered: messages/mail/mail_search.cpp
    static void ClearMailOfType(MailType mailType);
    static void ClearMailWithArg(MailType mailType, int value1);
    static void ClearMailForPlayer(MailType mailType, Player* player);
    static void ClearMailForClub(MailType mailType, Club* club);
    static void ClearMailForStaff(MailType mailType, Staff* staff);
    static void ClearReadAndActionedEmails();
    /// Offers and bans of players who have no club any more, once they have been read.
    static void ClearNullPlayerEmails();

    // The file: messages/mail/mailbox_file.cpp
    static bool Save();
    /// Without a file there is no mail; a damaged one throws.
    static void Load(const std::optional<std::string>& file);

private:
    friend struct Letter; // which sends it
    using Mails = std::vector<std::shared_ptr<Mail>>;
    using Test = std::function<bool(const Mail&)>;

    static std::uint32_t GetNewMailID();
    static void Post(const std::shared_ptr<Mail>& mail);
    static void Deliver(std::shared_ptr<Mail> mail);
    /// The inbox, then what is on its way.
    static Mails All();
    static int Count(MailType mailType, const Test& fits);
    static void Clear(MailType mailType, const Test& fits);
    static void Drop(const Test& fits);

    static inline Mails &_mailBox = OfCareer<Mails>(), &_pendingMail = OfCareer<Mails>();
};
