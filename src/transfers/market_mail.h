#pragma once

#include "messages/mail_manager.h"

/// A mail of the market to the user, written with only the fields that it needs.
struct MarketMail
{
    enum Answer { MustBeAnswered = 0, MustBeRead = -1, NothingToDo = -2 };

    MailType type{};
    std::string sender{};
    int expiry = 7; // days
    int delay = 0;
    Answer answer = MustBeRead;
    Player* player = nullptr;
    Staff* staff = nullptr;
    Club* club = nullptr;
    std::array<int, 5> values{};
    std::string text{};
};

inline void Send(const MarketMail& mail)
{
    MailManager::AddMail(mail.type, mail.sender, mail.expiry, mail.delay, mail.answer, mail.player, mail.staff,
                         mail.club, mail.values[0], mail.text, CompetitionID::None, mail.values[1], mail.values[2],
                         mail.values[3], mail.values[4]);
}
