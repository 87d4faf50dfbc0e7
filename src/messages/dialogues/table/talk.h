#pragma once

#include "engine/text/format.h"
#include "goals/store_manager.h"
#include "messages/dialogues/dialogues.h"
#include "messages/mail_type.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "world/records/football.h"

class UserMessageData;

/// What the rows of the kinds are written with.
namespace dialogue
{
using Kind = TickerTapePanelType;
using enum TickerTapePanelType;
using Values = std::vector<engine::FormatValue>;

/// Thrown when a message names somebody who has gone, or no longer applies: it is not shown, and its answer ends there.
struct Passed
{
};

void Require(bool holds);
template <class Record>
Record& Still(Record* record)
{
    Require(record != nullptr);
    return *record;
}

/// Scholars and players out on loan are ours too.
bool IsOurs(const Player& player);
bool IsOurs(const Staff& staff);
/// None for an empty seat or a caretaker.
Staff* InPost(StaffType role);
bool UserRunsFootball();
UserMessageData& Memory();

// Each of these throws `Passed` when there is none.
Club& OurClub();
Staff& OurManager();
Player& OurPlayer(int playerID);
Staff& OurStaff(int staffID);
Player& AnyPlayer(int playerID);
Staff& AnyStaff(int staffID);
Club& AnyClub(int clubID);

/// These two are heard next, before all that waits.
void Tell(DialogueSpeaker speaker, Kind kind, int param1 = -1);
void Ask(DialogueSpeaker speaker, Kind kind, const char* back, const char* advance, int param1 = -1, int param2 = -1,
         int param3 = -1);
void TellInDays(int delay, DialogueSpeaker speaker, Kind kind, int param1 = -1);
/// For tomorrow's paper.
void Print(NewsPaperHeadline headline, int first = -1, int second = -1);
/// Without compensation.
void Release(Staff& staff, bool retiring = false);
/// The club sends him away, and advertises his post.
void Dismiss(Staff& staff, bool withSeverance);

/// A message while it is spoken and answered.
struct Talk : TickerTapeEntry
{
    int button = DialogueAnswer::kBack;
    std::string pressed = {}; // the key of that button's caption
    DialogueOutcome outcome = {};

    int Param(int number) const { return number == 1 ? param1 : number == 2 ? param2 : param3; }
    DialogueSpeaker Speaker() const;
    Staff& SpeakingStaff() const { return Still(GetMsgStaff()); }
    Player& SpeakingPlayer() const { return Still(GetMsgPlayer()); }
    Club& SpeakingClub() const { return Still(GetMsgClub()); }

    /// The dialogue gives way to a screen, if there is one.
    template <class... Wanted, class... Given>
    void Open(const Cue<void(Wanted...)>& screen, Given... given)
    {
        if (!screen.IsAnswered())
            return;
        outcome.next = DialogueOutcome::Next::Close;
        outcome.show = [&screen, given...] { screen(given...); };
    }
};

/// Whose numbers the free text lists, each before a comma. Who has gone is left out.
std::vector<Player*> OurPlayersIn(const Talk& talk);
/// These, or else the one whom the first parameter stands for; somebody at least.
std::vector<Player*> Concerned(const Talk& talk);
Values NamesOfConcerned(const Talk& talk);

// Arguments of texts that many kinds share. A name is that of whom the parameter with this number stands for.
template <int N>
Values Number(const Talk& talk)
{
    return {talk.Param(N)};
}
std::string MoneyText(std::int64_t amount);
template <int N>
Values Sum(const Talk& talk)
{
    return {MoneyText(talk.Param(N))};
}
/// A name of something, as it stands in the middle of a sentence.
std::string Within(const std::string& name);
std::string StyleText(PlayStyle style);
template <int N>
Values Style(const Talk& talk)
{
    return {StyleText(static_cast<PlayStyle>(talk.Param(N)))};
}
std::string ClubText(int clubID);
template <int N>
Values ClubName(const Talk& talk)
{
    return {ClubText(talk.Param(N))};
}
// These read the first parameter, or none.
Values OurPlayerName(const Talk& talk);
Values AnyPlayerName(const Talk& talk);
Values OurStaffName(const Talk& talk);
Values AnyStaffName(const Talk& talk);
Values Given(const Talk& talk);
Values UsersFirstName(const Talk& talk);
Values UsersStyle(const Talk& talk);
Values SpeakersStyle(const Talk& talk);
/// What the first button costs today, which may not be what it cost when the message was queued.
Values CoinsAsked(const Talk& talk);
/// Instead of the usual thanks, where the first parameter is what a break has cost the club that booked it.
const char* WhoBookedBreak(const Talk& talk);

// Conditions, prices and consequences that many kinds share.
bool IsAboutOurStaff(const Talk& talk);
DialoguePrice DirectorsAction(const Talk& talk);
DialoguePrice PriceOfAgent(Player& client);
DialoguePrice PriceOfAgent(Staff& client);
using Product = StoreManager::PurchaseID;
template <Product What>
DialoguePrice PriceOf(const Talk&)
{
    Require(StoreManager::IsOnSale(What));
    return {StoreManager::GetBasePrice(What)};
}
/// What a camp costs the club, besides the user's coins.
std::string CampsBill(Product camp);
template <Product Camp>
Values PaidByClub(const Talk&)
{
    return {CampsBill(Camp)};
}
void Buy(Product product);
/// The promise of some coins, and how few of them the wallet still holds.
std::string WithCoinLimit(const std::string& promise, int coins);
/// The same for those of the first parameter.
std::string CoinsPromised(const Talk& talk);
void EarnCoins(Talk& talk);
void LeaveClub(Talk& talk, bool fired);
template <Kind Reply>
void Replies(Talk& talk)
{
    Tell(talk.Speaker(), Reply);
}
void SpeakerLeaves(Talk& talk);
void ShowCard(Talk& talk, Staff* staff);
void ShowManager(Talk& talk);
template <StaffType Role>
void ShowCardOf(Talk& talk)
{
    ShowCard(talk, InPost(Role));
}
void GoToStadium(Talk& talk);
void GoToBuilding(Talk& talk, ConstructionType building);
template <ConstructionType Building>
void GoTo(Talk& talk)
{
    GoToBuilding(talk, Building);
}
}
