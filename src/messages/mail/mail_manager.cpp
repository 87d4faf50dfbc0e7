#include "messages/mail_manager.h"

#include "calendar/game_controller.h"
#include "engine/core/enum_names.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail/table/mail_row.h"
#include "messages/wordings.h"
#include "show/inbox.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <fmt/ranges.h>

namespace
{
/// By the user's role.
constexpr const char* kDesks[] = {"The Board", "Advisor", "The Board", "Director_of_Football"};

void HaltTheDays()
{
    if (GameController* game = GameController::Instance())
        game->HaltAdvance();
}
}

void MailManager::Post(const std::shared_ptr<Mail>& mail)
{
    if (mail->_appearDate > DateManager::gameDate)
        _pendingMail.push_back(mail);
    else
        Deliver(mail);
    if (mail->HoldsUpAdvance())
        HaltTheDays();
}

std::uint32_t MailManager::GetNewMailID()
{
    std::uint32_t highest = 0;
    for (const auto& mail : All())
        highest = std::max(highest, mail->_mailID);
    return highest + 1;
}

void MailManager::Deliver(std::shared_ptr<Mail> mail)
{
    std::erase(_pendingMail, mail);
    _mailBox.push_back(mail);
    Show::NewMailSound();
    MailDelivered.Raise(*mail);
    MailBoxUpdated.Raise();
}

/// Nobody wonders where a mail has gone that he never read, or whose deal still runs: its days only begin afterwards,
/// or when it has lain unread for a month. Mail that fell due on days that the season's end has skipped comes with the
/// first day after them.
void MailManager::AdvanceDate()
{
    constexpr int kWaitForReader = 30; // days
    for (const auto& mail : Mails(_mailBox.rbegin(), _mailBox.rend()))
    {
        const bool waits = mail->IsUnread() && DateManager::gameDate - mail->_appearDate < kWaitForReader;
        if (mail->_requiresAction > Urgency::MustBeAnswered)
            mail->_requiresAction = AnswerWithin(static_cast<int>(mail->_requiresAction) - 1);
        if (mail->_requiresAction == Urgency::MustBeAnswered)
            HaltTheDays();
        if (!waits && !mail->IsDealOpen() && mail->_mailExpiry > 0 && --mail->_mailExpiry == 0)
        {
            mail->OnDestroy();
            DestroyMail(mail.get());
        }
        else if (mail->GetLastDay() == DateManager::gameDate && MailReader::IsPressing(*mail))
            HaltTheDays(); // it names this day as the last on which he can decide
    }
    for (const auto& mail : Mails(_pendingMail.rbegin(), _pendingMail.rend()))
    {
        if (mail->_appearDate > DateManager::gameDate)
            continue;
        Deliver(mail);
        if (mail->_requiresAction == Urgency::MustBeAnswered || mail->_requiresAction == AnswerWithin(1))
            HaltTheDays();
    }
}

void MailManager::DestroyMail(Mail* destroyMail)
{
    const Mails all = All();
    const auto mail = std::ranges::find(all, destroyMail, &std::shared_ptr<Mail>::get);
    if (mail == all.end())
        return;
    std::erase(_mailBox, *mail);
    std::erase(_pendingMail, *mail);
    destroyMail->OnRemoved();
    MailBoxUpdated.Raise();
}

void MailManager::ClearMail(bool includingPending)
{
    _mailBox.clear();
    if (includingPending)
        _pendingMail.clear();
    MailBoxUpdated.Raise();
}

void MailManager::Drop(const Test& fits)
{
    const auto goes = [&](const auto& mail) { return fits(*mail); };
    if (std::erase_if(_mailBox, goes) + std::erase_if(_pendingMail, goes) > 0)
        MailBoxUpdated.Raise();
}

/// A list goes on without him. Once he has retired none may name him: his record will serve for somebody else.
void MailManager::DropSettled(const Player& player, CareerStep step)
{
    for (const auto& mail : All())
    {
        const letters::Row& row = letters::RowOf(mail->_mailType);
        if (!row.ListsPlayers() || (step != CareerStep::Retires && !IsEndedBy(step, row.settledBy)))
            continue;
        std::vector<int> ids = mail->GetListedIDs();
        if (std::erase(ids, player._pID) > 0)
            mail->_fixedString1 = fmt::format("{}", fmt::join(ids, ","));
    }
    Drop([&](const Mail& mail) {
        const letters::Row& row = letters::RowOf(mail._mailType);
        return IsEndedBy(step, row.settledBy) &&
               (row.ListsPlayers() ? mail.GetListedIDs().empty() : mail.GetPlayer() == &player);
    });
}

void MailManager::DropSettled(const Staff& person, CareerStep step)
{
    Drop([&](const Mail& mail) {
        return IsEndedBy(step, letters::RowOf(mail._mailType).settledBy) && mail.GetStaff() == &person;
    });
}

const char* MailManager::GetMyClubsDesk() { return kDesks[static_cast<std::size_t>(User().userRole)]; }
bool MailManager::IsClubsDesk(const std::string& sender) { return std::ranges::count(kDesks, sender) > 0; }

std::string MailManager::GetFromMyClubAddress() { return engine::Terms::Get(GetMyClubsDesk()); }

MailManager::Mails MailManager::All()
{
    Mails all = _mailBox;
    all.insert(all.end(), _pendingMail.begin(), _pendingMail.end());
    return all;
}
