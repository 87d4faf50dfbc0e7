#pragma once

#include "messages/ticker_tape_list.h"
#include "show/goals.h"

/// Something that the user may do about a player. Without a term it isn't on offer at all.
struct Deed
{
    const char* term = nullptr;
    const char* obstacle = nullptr; // a term that says why it can't be done today
    int coins = 0;
    int directorPoints = 0;

    bool IsOffered() const { return term; }
    bool IsPossible() const { return term && !obstacle; }
    /// Passes on whether its price was paid. A user who was short is shown the exchange.
    bool Paid(bool paid) const;
};

/// In the user's squad, lent out from it, or in his academy.
bool BelongsToUser(const Player& player);
/// In the user's squad today, borrowed or not.
bool PlaysForUser(const Player& player);
/// The squad is on holiday.
bool IsJune();

/// Somebody puts a question to the user, before all that wait. Without a back button he only listens.
void AskUser(DialogueSpeaker speaker, TickerTapePanelType kind, const char* back, const char* advance, int param1 = -1,
             int param2 = -1, int param3 = -1, const std::string& stringParam = {});
void TellUser(DialogueSpeaker speaker, TickerTapePanelType kind, int param1 = -1);
/// A warning from the user's own club, and one from the player's agent. With `mayPersuade` money can change his mind.
void BoardSays(const char* term);
void AgentSays(Player& player, const char* term, bool mayPersuade = false);
