#pragma once

#include "calendar/training/session_pick.h"
#include "messages/ticker_tape_panel_type.h"

#include <vector>

/// A day's training that the user takes himself, in place of what the diary had for it.
class UserTraining
{
public:
    struct Drill
    {
        DiarySession session;
        float gain; // by how much it is better known than before the day
    };
    struct Work
    {
        Player* player;
        SessionEffect effect;
        float sharpnessBefore;
    };

    /// As many as the training ground has room for, and the specialist's last.
    std::vector<TrainingSlot> slots;
    bool trainingReplacingDayOff = false;
    /// The report, once it has started; the best players first.
    std::vector<Drill> drills;
    std::vector<Work> work;

    /// Better training grounds have room for more.
    static int SessionsADay(int trainingGroundLevel);
    /// Once a day, and never in place of a match, of recovery or of something that was paid for.
    static bool IsPossible();
    /// In pre-season nobody is spared.
    static float GetMinPlayerFitnessForManagerTakingSession();
    /// In director points.
    static int GetSessionCost(DiarySession session, int players);
    /// Begins with what the diary has for today.
    static UserTraining OfToday();

    int SpecialistSlot() const { return static_cast<int>(slots.size()) - 1; }
    std::vector<DiarySession> CreateSessionOptions(int slot) const;
    void OnChangeSession(int slot, DiarySession newSession);
    SessionPick GetPick(int slot) const;
    int GetCost() const;
    bool CanStart() const;
    /// It is paid and has all its effects at once. False, and nothing happens, when it can't start or be paid.
    bool OnStartTraining();

    // What is said afterwards: calendar/training/training_comments.cpp
    /// All that fit the day and the squad, some of them by chance.
    std::vector<TickerTapePanelType> GetComments(int daysToNextMatch) const;
    /// False when nobody speaks.
    bool SelectTrainingMessage() const;

private:
    void WriteReport();
    void RunTrainingForPlayersOmittedFromManagerSessions() const;
};
