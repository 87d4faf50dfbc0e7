#pragma once

#include "squad/player_pick.h"

/// The user says which of his squad may play in this week's under-23 game.
class Under23Approval : public PlayerPick
{
public:
    static constexpr int kOldestJunior = 22, kMostSeniors = 5;

    /// All who are fit and at home; nobody without a club.
    static Under23Approval OfThisWeek();
    int CountSeniors() const;
    bool IsAllowed() const { return CountSeniors() <= kMostSeniors; }
    /// It answers the assistant's mail.
    void Submit() const;
};
