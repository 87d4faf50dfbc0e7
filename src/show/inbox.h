#pragma once

#include "show/cue.h"

class Avatar;
class Mail;
class Player;
class Staff;
enum class PhoneCallType;

namespace Show
{
/// From the user's own chairman, and from somebody of another club's staff.
inline Cue<void(PhoneCallType type)> PhoneCall;
inline Cue<void(PhoneCallType type, Staff* caller, Player* player, int loanExpireMonth, int baseWage, int increments,
                int maxOffer)>
    PhoneCallFromStaff;
inline Cue<void()> Mailbox;
inline Cue<void(Mail& letter)> MailboxAt;
/// For a user who wants the days to go on, at what holds them up.
inline Cue<void()> MailboxToGoOn;
inline Cue<void(Mail& mail, Avatar& portrait)> SenderOfMail;
inline Cue<void()> NewMailSound;
inline Cue<void()> LeagueNews;
}
