#pragma once

#include "messages/mail_type.h"
#include "world/records/competition_id.h"

#include <array>
#include <string>

class Club;
class Player;
class Staff;

/// How long the days may go on without the user. Above zero it is the days that he still has to answer. The numbers
/// stand in save files.
enum class Urgency : int {
    MustBeAnswered = 0,
    MustBeRead = -1,
    None = -2, // once read, it can be deleted
};
constexpr Urgency AnswerWithin(int days) { return static_cast<Urgency>(days); }

/// A mail to the user, as a rule posts it:
///
///     Letter{.kind = MailType::LoanPlayerAgreed, .player = &player, .club = &borrower, .values = {wage}}.Send();
struct Letter
{
    MailType kind{};
    std::string sender{}; // his own club, unless this says otherwise
    // Whom it is about.
    Player* player = nullptr;
    Staff* staff = nullptr;
    Club* club = nullptr;
    CompetitionID competition = CompetitionID::None;
    // What these mean, the row of the kind says.
    std::array<int, 5> values{};
    std::string text{};

    Urgency urgency = Urgency::MustBeRead;
    int expiry = 7; // days in the inbox, once read; 0 for ever
    int delay = 0;  // days

    /// Nothing for a user without a club.
    void Send() const;
};
