#pragma once

#include "calendar/shipped_game.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/samples/samples.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

/// The user at a real club, with an empty inbox.
class PostRoom : public ShippedGame
{
protected:
    static constexpr int kCoins = 200'000;

    /// Puts right whatever the last answer has done to his staff and squad.
    void Settle(UserRole role = UserRole::Director)
    {
        if (!MyClub() || User().userRole != role)
        {
            GameController::Instance()->StopAdvance();
            UnattendedPlay::TakeJob(role);
        }
        for (const StaffType post : {StaffType::HeadCoach, StaffType::CommercialManager, StaffType::U23Manager})
            if (Us()._staffController->IsVacant(post))
                Us()._staffController->Hire(Jobless(), 1000, 0, 3, -1, post);
        while (Us()._squadController->GetPlayerCount() < 22)
            Us()._squadController->Hire(&TheirPlayer(), 1000, 0, 3, 0);
        User()._coins = kCoins;
        MailManager::ClearMail(true);
        TickerTapeList::ClearAllMessages();
    }

    static Club& Us() { return *MyClub(); }
    static FinanceController& Accounts() { return *Us()._financeController; }
    static Club& Them() { return samples::Them(); }
    static Player& OurPlayer() { return samples::OurPlayer(); }
    static Player& TheirPlayer() { return samples::TheirPlayer(); }
    static Staff& Jobless() { return samples::Jobless(); }
    static Staff& OurCoach() { return samples::Ours(StaffType::HeadCoach); }

    static std::shared_ptr<Mail> Post(const Letter& letter)
    {
        letter.Send();
        return Newest();
    }
    static std::shared_ptr<Mail> Newest() { return MailManager::GetMail(false).back()->shared_from_this(); }
    static std::vector<MailType> Inbox()
    {
        std::vector<MailType> kinds;
        for (const Mail* mail : MailManager::GetMail(false))
            kinds.push_back(mail->_mailType);
        return kinds;
    }
    /// For the mail alone.
    static void PassDays(int days)
    {
        for (int day = 0; day < days; ++day)
        {
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
            MailManager::AdvanceDate();
        }
    }
};
