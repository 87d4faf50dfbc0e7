#pragma once

#include "messages/mail/table/mail_words.h"
#include "messages/settled.h"
#include "messages/with_field.h"

#include <array>
#include <initializer_list>

namespace letters
{
using enum CareerStep;

/// Whose face it usually bears. "Their" club is the mail's; "his" is that of the person whom it is about.
enum class From {
    Board, // a chairman's adviser, a head coach's director
    Finance,
    // The user's own people, up to "himself".
    Manager,
    Assistant,
    Bench,     // the manager, or his assistant when the user is the manager
    Recruiter, // the manager, or the head scout when the user is the manager
    HeadScout,
    OverseasScout,
    YouthScout,
    Academy,
    Under23s,
    Commercial,
    Himself,
    TheirBoard,
    TheirManager,
    TheirCommercial,
    HisManager,
    HisClub,
    Agent,
    AgentOfList,
    UsersAgent,
    Sponsor,
    Bank,
    Press,
};

/// Who signs a mail from a post without a holder. The reader is shown the post.
constexpr const char* kCaretaker = "Caretaker";

/// What stands under the text. The lists are ids in the free text; `Targets` leaves out who has been signed.
enum class Card { Person, Club, Comparison, Players, Targets, Applicants };

using Argument = Values (*)(const Mail&);
using Arguments = std::array<Argument, 5>;
using Condition = bool (*)(const Mail&);
using Consequence = void (*)(Mail&);
using Remark = std::string (*)(const Mail&);

struct Subject
{
    constexpr Subject(const char* term, Argument first = nullptr, Argument second = nullptr)
        : key(term), arguments{first, second}
    {
    }

    const char* key;
    Arguments arguments;
};

/// One of a mail's two buttons.
struct Reply
{
    const char* caption = nullptr;
    Consequence consequence = nullptr;
    bool removesMail = false;
    Way (*way)(const Mail&) = nullptr;
    bool leaves = false; // although it opens a screen
    Condition condition = nullptr;
    /// True when it has told the user what is in the way; the mail stays then.
    Condition obstacle = nullptr;
    int (*coins)() = nullptr;
    MailQuestion (*question)(const Mail&) = nullptr; // before it counts
};

/// All about one kind. Unless its row says more, its text is the term "E_" and its name, it shows the person whom it
/// is about, and it has no buttons.
struct Row
{
    constexpr Row(MailType ofKind, From sender, Subject header) : kind(ofKind), from(sender), subject(header) {}

    constexpr Row Text(const char* term) const { return WithField(*this, &Row::key, term); }
    /// Whoever writes isn't smiling.
    constexpr Row Gravely() const { return WithField(*this, &Row::isGrave, true); }
    /// For a user who is the manager or the head coach himself.
    constexpr Row TextForManager(const char* term) const { return WithField(*this, &Row::keyForManager, term); }
    /// For a head coach alone, who asks others to spend.
    constexpr Row TextForCoach(const char* term) const { return WithField(*this, &Row::keyForCoach, term); }
    /// For as long as this holds, whoever reads it.
    constexpr Row TextWhile(Condition holds, const char* term) const
    {
        return WithField(WithField(*this, &Row::exception, holds), &Row::keyOfException, term);
    }
    /// What fills {0}, {1} and so on. Each may give several values.
    constexpr Row With(auto... fills) const { return WithField(*this, &Row::arguments, Arguments{fills...}); }
    /// A paragraph under the text for as long as it is true; empty when it isn't.
    constexpr Row Adds(Remark sentence) const { return WithField(*this, &Row::remark, sentence); }
    constexpr Row Shows(Card what) const { return WithField(*this, &Row::card, what); }
    constexpr Row Shows(int (*whichSponsor)(const Mail&)) const
    {
        return WithField(*this, &Row::sponsor, whichSponsor);
    }
    /// The deal is over, and his card doesn't lead to another while he has a club.
    constexpr Row WithoutProfile() const { return WithField(*this, &Row::hasProfile, false); }
    constexpr Row WithSquadReport() const { return WithField(*this, &Row::hasSquadReport, true); }

    /// Once this fails the mail has lapsed: it can still be read, and asks nothing.
    constexpr Row When(Condition holds) const { return WithField(*this, &Row::condition, holds); }
    /// These steps of the person whom it is about settle it.
    constexpr Row Until(auto... steps) const { return WithField(*this, &Row::settledBy, (StepBit(steps) | ...)); }
    /// As long as this holds it neither expires nor is cleared away with what has been read.
    constexpr Row StaysWhile(Condition runs) const { return WithField(*this, &Row::deal, runs); }
    /// It names this as the last day on which he can act elsewhere, so the days stop on it. There is none when he
    /// can't.
    constexpr Row Names(Date (*day)(const Mail&)) const { return WithField(*this, &Row::lastDay, day); }
    // Decisions, after which the mail goes.
    constexpr Row Accept(const char* caption, Consequence does) const { return Accept({caption, does, true}); }
    constexpr Row Decline(const char* caption, Consequence does = nullptr) const { return Back({caption, does, true}); }
    constexpr Row PayWage(const char* caption, Consequence does) const
    {
        return Accept({.caption = caption, .consequence = does, .removesMail = true, .question = AskAboutWage});
    }
    constexpr Row SellPlayer(const char* caption, Consequence does) const
    {
        return Accept({.caption = caption, .consequence = does, .removesMail = true, .question = AskAboutSale});
    }
    // Answers after which it stays.
    constexpr Row Opens(const char* caption, Way (*way)(const Mail&)) const
    {
        return Accept({.caption = caption, .way = way});
    }
    constexpr Row Leave(const char* caption = "BackToInbox") const { return Back({caption}); }
    // Any other.
    constexpr Row Accept(Reply reply) const { return WithField(*this, &Row::accept, reply); }
    constexpr Row Back(Reply reply) const { return WithField(*this, &Row::back, reply); }
    /// No button settles it: the rule that sees the deed done clears it.
    constexpr Row WaitsForDeed() const { return WithField(*this, &Row::waitsForDeed, true); }

    constexpr Row OnWriting(Consequence does) const { return WithField(*this, &Row::written, does); }
    constexpr Row OnOpening(Consequence does) const { return WithField(*this, &Row::opened, does); }
    /// When it expires or is cleared away.
    constexpr Row IfUnanswered(Consequence does) const { return WithField(*this, &Row::unanswered, does); }
    constexpr Row OnRemoval(Consequence does) const { return WithField(*this, &Row::removed, does); }

    constexpr bool ListsPlayers() const { return card == Card::Players || card == Card::Targets; }

    MailType kind;
    From from;
    Subject subject;
    const char *key = nullptr, *keyForManager = nullptr, *keyForCoach = nullptr, *keyOfException = nullptr;
    Arguments arguments{};
    Remark remark = nullptr;
    Card card = Card::Person;
    int (*sponsor)(const Mail&) = nullptr;
    bool isGrave = false, hasProfile = true, hasSquadReport = false, waitsForDeed = false;
    Condition condition = nullptr, deal = nullptr, exception = nullptr;
    Date (*lastDay)(const Mail&) = nullptr;
    unsigned settledBy = 0;
    Reply back = {}, accept = {};
    Consequence written = nullptr, opened = nullptr, unanswered = nullptr, removed = nullptr;
};

using Rows = std::initializer_list<Row>;
// The files of messages/mail/kinds/.
extern const Rows kBoardroom, kCommercial, kContracts, kLoans, kMatches, kRecruitment, kSales, kStaffMoves, kYouth;

const Row& RowOf(MailType kind);
}
