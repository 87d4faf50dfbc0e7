#pragma once

#include "messages/dialogues/table/talk.h"
#include "messages/settled.h"
#include "messages/with_field.h"

#include <array>
#include <initializer_list>

namespace dialogue
{
using enum CareerStep;

/// Who usually says it; the rule that raises it may send somebody else. Up to `Player` they belong to the user's club,
/// and have nothing more to say once they have left it.
enum class Who {
    Manager,
    Assistant,
    Coach,
    Physio,
    Scientist,
    Scout,
    Academy,
    Commercial,
    Player,
    Board, // for a chairman his adviser
    OtherClub,
    Outsider, // a member of staff who isn't the user's
    Agent,
    Bank,
    PressOfficer,
    Fans,
    Sponsor,
    Anybody,
};

struct Caption
{
    Caption(const char* term) : key(term), text(engine::Terms::Get(term)) {}
    Caption(std::string words) : text(std::move(words)) {}

    std::string key, text;
};
using Captions = std::vector<Caption>;
using Argument = Values (*)(const Talk&);
using Consequence = void (*)(Talk&);

/// All about one kind. Unless its row says more, its text is the term of its own name, its buttons are those that it
/// was raised with, and answering does nothing.
struct Row
{
    constexpr Row(Kind ofKind, Who speaker) : kind(ofKind), who(speaker) {}

    constexpr Row Text(const char* term) const { return WithField(*this, &Row::key, term); }
    /// None for the usual one.
    constexpr Row Text(const char* (*choose)(const Talk&)) const { return WithField(*this, &Row::chooseKey, choose); }
    /// For a user who is the manager or the head coach himself.
    constexpr Row TextForManager(const char* term) const { return WithField(*this, &Row::keyForManager, term); }
    /// For a user who owns the club, and has nobody above him.
    constexpr Row TextForChairman(const char* term) const { return WithField(*this, &Row::keyForChairman, term); }
    /// Words that are no term.
    constexpr Row Says(std::string (*words)(const Talk&)) const { return WithField(*this, &Row::ownWords, words); }
    /// What fills {0}, {1} and so on. Each may give several values.
    constexpr Row With(Argument first, Argument second = nullptr, Argument third = nullptr) const
    {
        return WithField(*this, &Row::arguments, std::array{first, second, third});
    }
    // Good news comes with a smile and a complaint with a frown; business and sad news with a straight face.
    constexpr Row Gladly() const { return WithField(*this, &Row::temper, 1); }
    constexpr Row Crossly() const { return WithField(*this, &Row::temper, -1); }
    constexpr Row When(bool (*holds)(const Talk&)) const { return WithField(*this, &Row::condition, holds); }
    /// These steps settle it: of whoever says it, or of the member of staff whom the first parameter stands for.
    constexpr Row Until(auto... steps) const { return WithField(*this, &Row::settledBy, (StepBit(steps) | ...)); }
    constexpr Row Prepared(void (*draw)(TickerTapeEntry&)) const { return WithField(*this, &Row::prepare, draw); }

    constexpr Row Buttons(const char* first, const char* second = nullptr, const char* third = nullptr,
                          const char* fourth = nullptr) const
    {
        return WithField(*this, &Row::captions, std::array{first, second, third, fourth});
    }
    constexpr Row Buttons(Captions (*choose)(const Talk&)) const
    {
        return WithField(*this, &Row::chooseCaptions, choose);
    }
    /// The price of the button, taken before the consequence. Who can't pay it changes nothing.
    constexpr Row Costs(DialoguePrice (*of)(const Talk&)) const
    {
        return WithField(Quotes(of), &Row::takesPrice, true);
    }
    /// The same, where the consequence is a purchase that takes the money itself.
    constexpr Row Quotes(DialoguePrice (*of)(const Talk&)) const { return WithField(*this, &Row::price, of); }
    constexpr Row GoesIfUnpaid() const { return WithField(*this, &Row::waitsForMoney, false); }

    constexpr Row Accept(Consequence consequence) const { return WithField(*this, &Row::accept, consequence); }
    constexpr Row Decline(Consequence consequence) const { return WithField(*this, &Row::decline, consequence); }
    constexpr Row Opens(const Cue<void()>& cue) const { return WithField(*this, &Row::screen, &cue); }

    Kind kind;
    Who who;
    int temper = 0;
    const char *key = nullptr, *keyForManager = nullptr, *keyForChairman = nullptr;
    const char* (*chooseKey)(const Talk&) = nullptr;
    std::string (*ownWords)(const Talk&) = nullptr;
    std::array<Argument, 3> arguments{};
    bool (*condition)(const Talk&) = nullptr;
    unsigned settledBy = 0;
    void (*prepare)(TickerTapeEntry&) = nullptr;
    std::array<const char*, 4> captions{};
    Captions (*chooseCaptions)(const Talk&) = nullptr;
    DialoguePrice (*price)(const Talk&) = nullptr;
    bool takesPrice = false, waitsForMoney = true;
    Consequence accept = nullptr, decline = nullptr;
    const Cue<void()>* screen = nullptr;
};

using Rows = std::initializer_list<Row>;
// The files of messages/dialogues/kinds/.
extern const Rows kAgents, kAssistant, kBackroom, kBoardOnMoney, kBoardOnPeople, kBoardOnTargets, kBoardOnTheUser,
    kCoach, kCoursesAndRetirement, kDealings, kManagerAndUser, kManagerOnHisJob, kManagerOnTheTeam, kPlayers, kPublic;

const Row& RowOf(Kind kind);
}
