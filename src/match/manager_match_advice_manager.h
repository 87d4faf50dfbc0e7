#pragma once

#include "match/match_squad.h"

#include <string>
#include <vector>

class Fixture;
class MatchEngine;
class Player;
class Staff;

/// What a piece of advice is about. A substitution names side, slot and the substitute's id; a game plan or a tactic
/// names side and value; `general` and `tactics` only inform.
enum class MatchAdviceType {
    general,
    substitution,
    tactics,
    tacticsGamePlan,
    tacticsExploit,
    tacticsPlayStyle,
    tacticsFinal3rd,
    tacticsShooting,
};

struct UpcomingAdvice
{
    Staff* staff = nullptr;
    std::string adviceStr{};
    MatchAdviceType matchAdviceType{};
    int adviceParam1 = -1, adviceParam2 = -1, adviceParam3 = -1;
    bool forceClickThrough = false;
    float delay = 0;

    /// A suggestion that one word of the user carries out.
    bool IsActionable() const;
    /// A substitution that can't be made any more is left undone.
    void CarryOut(MatchEngine& match) const;
};

/// The assistant in the dugout. When the user runs the side, what a computer manager would do is only suggested.
class ManagerMatchAdviceManager
{
public:
    void Initialise(MatchEngine* engine, Fixture* fixture);
    /// There is an assistant, and somebody listens to him.
    bool IsAdviceAvailable() const;
    void AddAdvice(UpcomingAdvice advice);
    void ShowAdvice(const UpcomingAdvice& advice);
    /// Delayed advice waits while the match is paused.
    void Step(float seconds);

    // Told by the engine
    void HandleSubstitution(int teamIdx, int worstPlayerIndex, const Player* subToUse);
    void HandleInjuryWithoutSubstitute(const Player& injured);
    void HandleGamePlanSuggestions(int minutesPassed, int minutesRemaining, int teamRating, int oppTeamRating);
    void HandleGoalScored(const Player* scorer);
    void UpdateManagerAdvice(int matchTicks);

    // Told when the user has changed a setting
    void HandleExploitTacticChange(ExploitTactic tactic);
    void HandlePlayStyleChange(PlayStyle style);
    void HandleFinal3rdTacticChange(Final3rdTactic tactic);
    void HandleShootingTacticChange(ShootingTactic tactic);

private:
    void Say(const char* term, MatchAdviceType type);
    void Approve(const char* term);
    void Shout();
    void CriticiseForm();

    MatchEngine* matchEngine = nullptr;
    Fixture* _activeFixture = nullptr;
    Staff* assistant = nullptr;
    int ourTeamIdx = 0, ourOppTeamIdx = 1;
    std::vector<UpcomingAdvice> upcomingAdvice;
    // What is said only once in a match
    bool assAdvBeBetterTriggered = false, assShoutsKeepGoingTriggered = false, assShoutsWeAreInThisTriggered = false;
    bool assShoutsWatchDiscTriggered = false, assShoutsKeepItTightTriggered = false;
    bool final3rdPatientTriggered = false, shootingPatientTriggered = false;
    std::vector<int> playersFormCriticised;
};
