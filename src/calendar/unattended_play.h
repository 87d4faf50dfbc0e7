#pragma once

#include "world/records/record.h"
#include "world/user/user_role.h"

#include <optional>

class Club;

/// A game without a screen. It stands in for the calendar strip, which shows each day in no time, and for the user, who
/// plays his matches at once, looks after his squad, answers dialogues and mail by chance, and always goes on.
class UnattendedPlay
{
public:
    /// A new game from the shipped data, for a user without a job. Settings and saves in use must be free for it.
    static void StartNewGame();
    /// In a world that waits for its user, with the name that a new game proposes.
    static void CreateUser();
    /// The save of the slot in use.
    static void LoadGame();
    /// Passes days until the game date is this one, or 7 June when the season's end skips it. False when time stands
    /// still before.
    static bool Until(Date day);
    /// Passes days until a match of the user waits to be played.
    static bool UntilMatchDay();
    /// Why it does, for the middle of a sentence.
    static std::string WhereItStands();

    // His mail: calendar/unattended_mail.cpp
    enum class Answers { ByChance, Declining };
    /// How he answers while days pass. Who isn't led by chance turns offers down and says what is offered first.
    static inline Answers habit = Answers::ByChance;
    /// He reads all of it, haggles over bids, and fills the posts that the club can't do without.
    static void AnswerMail(Answers answers);

    // His job: calendar/unattended_jobs.cpp
    /// He comes to the interview with the licence, or the price, of a club of the middle of England's second division,
    /// or of this one. Whether he is its manager or its head coach is the club's choice.
    static void TakeJob(UserRole role, Club* club = nullptr);
    /// Every other time he tries to talk the chairman round.
    static void AnswerPhone();
    /// He takes the first on offer that would have him. `Until` has him look each day once he has lost a job.
    static void LookForJob();
};
