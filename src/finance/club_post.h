#pragma once

#include "messages/mail_type.h"
#include "messages/ticker_tape_panel_type.h"

#include <array>
#include <string>

class Club;
class Staff;

/// A mail about money or the board. Unless it says otherwise it comes from the user's club, today, must be read, and
/// is kept for a week.
struct ClubLetter
{
    static constexpr int kMustBeAnswered = 0, kMustBeRead = -1, kNeedsNothing = -2;

    MailType kind{};
    std::array<int, 4> values{};
    Club* club = nullptr;
    Staff* writer = nullptr; // he signs it
    std::string sender = {}; // for those who aren't on the staff
    int action = kMustBeRead;
    int expiry = 7;
    int delay = 0;

    void Send() const;
};

/// The club tells the user something that needs no decision.
void TellUser(Club* club, TickerTapePanelType news, int delay = 0, int param1 = -1, int param2 = -1, int param3 = -1);

/// Directors and chairmen hear about the club's money; managers and coaches are spared it.
bool UserRunsBusiness();
