#include "messages/dialogues/dialogues.h"

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "messages/dialogues/table/row.h"
#include "messages/wordings.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using dialogue::Row;
using dialogue::Talk;

namespace
{
bool IsSpeakerStillThere(const Talk& talk, dialogue::Who who)
{
    const bool mustBeOurs = who <= dialogue::Who::Player;
    if (const Staff* staff = talk.GetMsgStaff())
        return !mustBeOurs || dialogue::IsOurs(*staff);
    if (const Player* player = talk.GetMsgPlayer())
        return !mustBeOurs || dialogue::IsOurs(*player);
    return talk.GetMsgClub() || talk.agent != TickerTapeEntry::kNone;
}

std::string KeyOfText(const Row& row, const Talk& talk)
{
    if (const char* chosen = row.chooseKey ? row.chooseKey(talk) : nullptr)
        return chosen;
    if (row.keyForManager && IsFootballRole(User().userRole))
        return row.keyForManager;
    if (row.keyForChairman && User().userRole == UserRole::Chairman)
        return row.keyForChairman;
    return row.key ? row.key : engine::NameOf(row.kind);
}

/// Players, staff and boards may address the user differently.
std::string KeyAsSpoken(std::string key, const Talk& talk)
{
    return talk.GetMsgPlayer()  ? engine::Terms::Variant(std::move(key), "player")
           : talk.GetMsgStaff() ? engine::Terms::Variant(std::move(key), "staff")
                                : key;
}

/// Throws `Passed` when there is nothing to say any more.
std::string WordsOf(const Row& row, const Talk& talk)
{
    dialogue::Require(IsSpeakerStillThere(talk, row.who) && (!row.condition || row.condition(talk)));
    if (row.ownWords)
        return row.ownWords(talk);
    dialogue::Values values;
    for (const dialogue::Argument argument : row.arguments)
        if (argument)
            std::ranges::move(argument(talk), std::back_inserter(values));
    const std::string key = KeyAsSpoken(Wordings::Of(KeyOfText(row, talk), talk.wording), talk);
    return Utils::FormatSafely(engine::Terms::Get(key), values);
}

dialogue::Captions CaptionsOf(const Row& row, const Talk& talk)
{
    if (row.chooseCaptions)
        return row.chooseCaptions(talk);
    if (!row.captions.front())
        return {talk.advanceBtnText.empty() ? "ButtonOkay" : talk.advanceBtnText.c_str()};
    return {row.captions.begin(), std::ranges::find(row.captions, nullptr)};
}

DialoguePrice Press(const Row& row, Talk& talk, const dialogue::Captions& captions, int button)
{
    dialogue::Require(button >= 0 && button < std::ssize(captions));
    talk.button = button;
    talk.pressed = captions[static_cast<std::size_t>(button)].key;
    return row.price ? row.price(talk) : DialoguePrice();
}

CoinPopUpReason WhatLacks(DialoguePrice price)
{
    if (!User().CanAfford(price.coins))
        return CoinPopUpReason::NotEnoughCoins;
    return User().CanAffordDP(price.directorPoints) ? CoinPopUpReason::None : CoinPopUpReason::NotEnoughDP;
}

void Accept(const Row& row, Talk& talk, int button)
{
    const DialoguePrice price = Press(row, talk, CaptionsOf(row, talk), button);
    if (const CoinPopUpReason lacking = WhatLacks(price); lacking != CoinPopUpReason::None)
    {
        talk.Open(Show::BuyCoins, lacking);
        talk.outcome.lacking = lacking;
        talk.outcome.next = row.waitsForMoney ? DialogueOutcome::Next::Stay : DialogueOutcome::Next::MoveOn;
        return;
    }
    if (row.takesPrice && price.coins > 0)
        User().SpendCoins(price.coins);
    if (row.takesPrice && price.directorPoints > 0)
        User().SpendDP(price.directorPoints);
    if (row.accept)
        row.accept(talk);
    if (row.screen)
        talk.Open(*row.screen);
}
}

std::optional<std::string> TickerTapeEntry::GetMessage(const TickerTapeEntry& entry)
try
{
    return WordsOf(dialogue::RowOf(entry.panelType), Talk{entry});
}
catch (const dialogue::Passed&)
{
    return std::nullopt;
}

TickerTapeEntry::TickerTapeOverlayType Dialogues::GetTickerTapeOverlayType(TickerTapePanelType panelType)
{
    using Overlay = TickerTapeEntry::TickerTapeOverlayType;
    const dialogue::Who who = dialogue::RowOf(panelType).who;
    return who == dialogue::Who::Fans || who == dialogue::Who::Sponsor ? Overlay::social : Overlay::standard;
}

int Dialogues::GetTemper(const TickerTapeEntry& entry) { return dialogue::RowOf(entry.panelType).temper; }

void Dialogues::Prepare(TickerTapeEntry& entry)
{
    if (const auto prepare = dialogue::RowOf(entry.panelType).prepare)
        prepare(entry);
}

std::vector<DialogueAnswer> Dialogues::GetAnswers(const TickerTapeEntry& entry)
try
{
    const Row& row = dialogue::RowOf(entry.panelType);
    Talk talk{entry};
    WordsOf(row, talk);
    const dialogue::Captions captions = CaptionsOf(row, talk);
    std::vector<DialogueAnswer> answers;
    for (const dialogue::Caption& caption : captions)
    {
        const int button = static_cast<int>(answers.size());
        answers.push_back({button, caption.text, Press(row, talk, captions, button)});
    }
    if (!entry.backBtnText.empty())
        answers.push_back({DialogueAnswer::kBack, engine::Terms::Get(entry.backBtnText)});
    return answers;
}
catch (const dialogue::Passed&)
{
    return {};
}

DialogueOutcome Dialogues::OnAccept(const TickerTapeEntry& entry, int acceptBtnNumber)
{
    const Row& row = dialogue::RowOf(entry.panelType);
    Talk talk{entry};
    try
    {
        WordsOf(row, talk);
        if (acceptBtnNumber != DialogueAnswer::kBack)
            Accept(row, talk, acceptBtnNumber);
        else if (row.decline)
            row.decline(talk);
    }
    catch (const dialogue::Passed&) // what is left of the answer concerns somebody who has gone
    {
    }
    if (talk.outcome.next != DialogueOutcome::Next::Stay)
        Answered.Raise(row.kind);
    return talk.outcome;
}

bool Dialogues::AnswerNextByChance()
{
    const TickerTapeEntry* next = TickerTapeList::GetNextEntry();
    if (!next)
        return false;
    const TickerTapeEntry entry = TickerTapeList::Take(*next);
    std::vector<DialogueAnswer> answers = GetAnswers(entry);
    Utils::Shuffle(answers);
    for (const DialogueAnswer& answer : answers)
        if (OnAccept(entry, answer.button).next != DialogueOutcome::Next::Stay)
            break;
    return true;
}
