#pragma once

#include "engine/core/numbers.h"
#include "messages/dialogues/table/talk.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/wordings.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

struct SigningCost;

/// What the rows of the kinds of mail are written with.
namespace letters
{
using enum MailType;
using dialogue::Ask, dialogue::Tell, dialogue::TellInDays, dialogue::Print;
using dialogue::IsOurs, dialogue::Memory, dialogue::OurClub, dialogue::UserRunsFootball;
using dialogue::MoneyText, dialogue::Values, dialogue::Within;
using dialogue::Passed, dialogue::Require, dialogue::Still;
using Dialogue = TickerTapePanelType;

// Whom the mail is about. Each throws `Passed` when he has gone.
Player& ThePlayer(const Mail& mail);
Staff& TheStaff(const Mail& mail);
Club& TheClub(const Mail& mail);
// Those of its free text who are still in the game, and of staff who still look for work.
std::vector<Player*> ListedPlayers(const Mail& mail);
std::vector<Staff*> ListedStaff(const Mail& mail);

template <int N>
int Value(const Mail& mail)
{
    return std::get<N - 1>(std::tie(mail._value1, mail._value2, mail._value3, mail._value4, mail._value5));
}

// Arguments of texts that many kinds share. A person's name outlasts him; it is full in headings, and as people speak
// of him in letters.
Values PlayersFullName(const Mail& mail);
Values StaffsFullName(const Mail& mail);
Values PersonsFullName(const Mail& mail);
Values PlayerName(const Mail& mail);
Values StaffName(const Mail& mail);
Values PersonName(const Mail& mail);
Values ClubName(const Mail& mail);
Values FreeText(const Mail& mail);
template <int N>
Values Number(const Mail& mail)
{
    return {Value<N>(mail)};
}
template <int N>
Values Sum(const Mail& mail)
{
    return {MoneyText(Value<N>(mail))};
}
/// "one month", "3 months".
std::string Counted(int count, const char* one, const char* several);
template <int N>
Values Years(const Mail& mail)
{
    return {Wordings::Years(Value<N>(mail))};
}
/// The job of the first value, within a sentence.
Values Post(const Mail& mail);
/// Of somebody whom the user didn't sign himself: who chose him, his wage and his cost, which are the first two values.
Values ManagersChoice(const Mail& mail);
/// For a head coach whom the manager chose although they will quarrel over style.
std::string CoachOfOtherMind(const Mail& mail);
/// Before anybody joins a full squad, somebody has to go.
std::string LackOfRoom(const Mail& mail);
/// Of a new contract: what is paid on the day he signs.
std::string DueAtOnce(const SigningCost& cost);
/// Of a fee for one of ours, beneath another club's letter: what never reaches the funds. An owner's board keeps
/// nothing.
std::string OfficeOnShares(int fee, int agent);
template <class... Fills>
std::string Phrase(const char* term, const Fills&... fills)
{
    return Utils::StringFormat(engine::Terms::Get(term), fills...);
}

/// A wage is paid every week, so he sees first what is left for it.
MailQuestion AskAboutWage(const Mail& mail);
MailQuestion AskAboutSale(const Mail& mail);

// Conditions that many kinds share.
/// With us or out on loan, but not borrowed.
bool PlayerIsUnderOurContract(const Mail& mail);
bool PlayerIsAtTheirClub(const Mail& mail);
bool StaffIsOurs(const Mail& mail);
bool IsForOurClub(const Mail& mail);

/// Opens a screen with what it is to show.
using Way = std::function<void()>;
template <class... Wanted, class... Given>
Way To(const Cue<void(Wanted...)>& screen, Given... given)
{
    return [&screen, given...] { screen(given...); };
}
template <const Cue<void()>& Screen>
Way Page(const Mail&)
{
    return To(Screen);
}
/// Of the player, or else of the member of staff.
Way Profile(const Mail& mail);
Way OurSquad(const Mail& mail);
}
