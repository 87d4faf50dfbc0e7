#pragma once

#include "messages/mail_type.h"
#include "world/records/competition_id.h"
#include "world/records/record.h"

class Club;
class Player;
class Staff;

/// One message of the inbox.
class Mail
{
public:
    using MailType = ::MailType;

    MailType _mailType{};
    std::string _fixedString1; // what it holds depends on the kind
    int requiresAction = -2;   // days left to answer; 0 answer now, -1 must be read, -2 nothing to do
    std::string _sender;
    bool _read = false;

    /// No day passes until it has been answered, or at least read.
    bool HoldsUpAdvance() const { return requiresAction == 0 || (requiresAction == -1 && !_read); }
    std::string GetHeader() const;
    static std::string GetManagerAtClubAddressLine(Club* managersClub);
};

/// The user's inbox.
class MailManager
{
public:
    static inline bool loadComplete = false;
    static inline Event<> MailBoxUpdated;

    static std::vector<Mail*>& GetMail(bool unreadOnly);
    /// The oldest of that kind, or none.
    static Mail* GetMail(MailType mailType);
    static void DestroyMail(Mail* destroyMail);
    static void AddMail(MailType type, const std::string& sender, int mailExpiry, int mailDelay, int requiresAction,
                        Player* player, Staff* staff, Club* club, int value1 = 0, const std::string& fixedString = {},
                        CompetitionID compID = CompetitionID::None, int value2 = 0, int value3 = 0, int value4 = 0,
                        int value5 = 0);
    static void ClearMail(bool includingPending);
    static void ClearMailForPlayer(MailType mailType, Player* player);
    static void ClearMailForStaff(MailType mailType, Staff* staff);
    static void ClearMailForClub(MailType mailType, Club* club);
    static void ClearMailOfType(MailType mailType);
    /// Those whose first value is this one.
    static void ClearMailWithArgs(MailType mailType, int arg1, int arg2 = -1);
    static bool DoesMailExist(MailType mailType);
    static bool DoesUnreadMailExist(MailType mailType);
    static bool DoesMailForPlayerExist(MailType mailType, Player* player);
    static bool DoesMailForClubExist(MailType mailType, Club* club, bool includingPending);
    static bool DoesMailWithArgExist(MailType mailType, int arg1);
    static bool DoesMailForStaffExist(MailType mailType, Staff* staff);
    static void ClearNullPlayerEmails();
    static std::string GetFromMyClubAddress();
    static void AdvanceDate(int numDays);
    static void Load(bool loadLocal);
    static bool Save();
    static void HardReset();
};
