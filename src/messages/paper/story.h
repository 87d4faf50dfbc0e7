#pragma once

#include "messages/dialogues/table/talk.h"
#include "messages/paper/front_page.h"

/// What the rows of the headlines are written with. Whatever names somebody who has gone throws `dialogue::Passed`.
namespace paper
{
/// A headline while its page is set.
struct Story : NewspaperData
{
    /// 0 to 2: which of three ways the whole page takes, where it has a choice.
    int angle = 0;

    int First() const { return PendingNewsIntPaperParam1; }
    int Second() const { return PendingNewsIntPaperParam2; }
    int Third() const { return PendingNewsIntPaperParam3; }
};

using Word = std::string (*)(const Story&);

/// A term and what fills it, or a function that chooses them.
struct Line
{
    const char* term = nullptr;
    std::array<Word, 5> words{};
    Line (*choose)(const Story&) = nullptr;

    template <class... Words>
    constexpr Line(const char* key, Words... fills) : term(key), words{fills...}
    {
    }
    constexpr Line(Line (*chooser)(const Story&)) : choose(chooser) {}
};

struct Row
{
    NewsPaperHeadline kind;
    NewsScene scene;
    NewsPhoto (*photo)(const Story&);
    Line headline, subHeading;
    int fortune = 1;
};
/// None for a number that is no kind.
const Row* RowOf(NewsPaperHeadline kind);

// Words. Those that end in a number name whom the parameter of that number stands for.
using Words = std::string(const Story&);
Words Us, OurLeague, LeagueAbove, Manager, Captain, Assistant, You, YourSurname;
/// Of the last eleven: the captain if he played; and the biggest personality, whoever was captain.
Words Spokesman, Character;
Words Club1, Club2, Player1, Player2, Staff1, Surname1, StaffSurname1, PlayersClub1, PlayersClub2, StaffsClub1, Post1;
Words Number1, Years1, Years2, Years3, Sum1, ShortSum2, Competition, Given;
/// The user's own club where the first parameter names none.
Words Club1OrUs;
Words Country2, Country3, FinalScore, Successor, Facility, Position2, League1, Place2;
Words PlayersDeal, StaffsDeal, SponsorshipKind, Sponsor, SponsorYears, SponsorSum;
Words PoachersClub, Club2OrNone;

/// The match is that of the first parameter, or of the third where the first is the opponent.
const Fixture& MatchOf(const Story& story);
Words Home, HomeGoals, AwayGoals, Away, Winner, Loser;

/// He was hired, and is no caretaker. Else the papers ask the captain.
bool IsManagerHeard();

// Photographs
using Photo = NewsPhoto(const Story&);
Photo OfUser, OfManager, OfPlayer1, OfPlayer2, OfChampion1, OfStaff1, OfBoard, OfBoard1, OfFans, OfFans1, OfManager1,
    OfSpokesman, OfCharacter;
/// The hired manager; without one, the captain or the assistant.
Photo OfManagerOrCaptain, OfManagerOrAssistant;
/// Those that name a member of staff first, or else our manager, or else a player second.
Photo OfStaff1OrManager, OfStaff1OrPlayer2;
Photo OfDealMaker, OfCulprit;
}
