#pragma once

#include "messages/letter.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <memory>
#include <optional>

/// One message of the inbox. What its values mean stands in the row of its kind. Who keeps one beyond the call shares
/// it, as it may leave the inbox at any time.
class Mail : public std::enable_shared_from_this<Mail>
{
public:
    using MailType = ::MailType;

    static constexpr const char* kJsonType = "Mail";
    static constexpr bool kMissingIsZero = true;
    static constexpr int kNobody = -1;

    /// Who a record was on the day of writing: those of the retired serve again for new people.
    struct Named
    {
        std::string name;
        Date born;
    };

    std::uint32_t _mailID = 0;
    std::string _sender;
    std::string _sendDate;
    Urgency _requiresAction = Urgency::None;
    int _mailExpiry = 0; // days left in the inbox, once read and settled; for ever when it starts below 1
    bool _read = false;
    Date _appearDate;
    int _playerID = kNobody;
    int _staffID = kNobody; // a caretaker has none, and is known by a code for his seat
    int _clubID = kNobody;
    std::string _fixedString1;
    CompetitionID _compID = CompetitionID::None;
    int _value1 = 0, _value2 = 0, _value3 = 0, _value4 = 0, _value5 = 0;
    MailType _mailType{};
    Named _namedPlayer, _namedStaff;
    int _wording = 0; // its turn among the wordings of its text

    Mail() = default;
    template <class Archive>
    void JsonFields(Archive& io);

    // Whom it is about: messages/mail/mail.cpp
    void SetSubjects(const Player* player, const Staff* staff, const Club* club);
    /// None when there never was one, or his record is somebody else's now.
    Player* GetPlayer() const;
    Staff* GetStaff() const;
    Club* GetClub() const;
    bool IsSignedBy(const Staff& person) const;
    /// When somebody has been hired for the caretaker's seat, the mail is about him from now on.
    void RevertCaretakerID();
    /// The ids in its free text.
    std::vector<int> GetListedIDs() const;
    static std::string GetManagerAtClubAddressLine(Club* managersClub);

    bool IsUnread() const { return !_read; }
    void SetRead();
    /// No day passes until it has been answered, or at least read.
    bool HoldsUpAdvance() const
    {
        return _requiresAction == Urgency::MustBeAnswered || (_requiresAction == Urgency::MustBeRead && !_read);
    }
    bool CanBeDeleted() const { return _read && _requiresAction == Urgency::None && !IsDealOpen(); }

    // By the row of its kind: messages/mail/mail_reader.cpp
    std::string GetHeader() const;
    std::string GetBody() const;
    /// What it is about still runs, so it stays in the inbox.
    bool IsDealOpen() const;
    /// The one that it names, or the last of its days in the inbox, if they are counted already.
    std::optional<Date> GetLastDay() const;
    /// What it fixes on the day of writing.
    void OnWritten();
    /// What follows when it goes without an answer.
    void OnDestroy();
    /// What follows however it goes.
    void OnRemoved();
};
