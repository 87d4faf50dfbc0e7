#pragma once

#include "match/line_up/team_sheet.h"
#include "match/tactics/tactic_settings.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"

/// The user settles his side before a match. Every change reaches the side at once.
class SideSelection
{
public:
    enum class Refusal { None, ElevenIncomplete, TooFewSubstitutes, BenchNotFilled };
    static constexpr int kLeastBench = 3, kUsualBench = 5;

    /// Has the side, which its manager has picked already, picked again by the policy of the day. A user who runs it
    /// himself begins with his usual tactics. What he changes is for this match.
    SideSelection(MatchSquad& side, const Fixture& match);

    TeamSheet Sheet() const;
    /// Nobody is left out of an under-23 side.
    bool Move(TeamSheet::Place from, TeamSheet::Place to);
    /// Afresh, without regard to what the user has changed. An under-23 side stays as it is.
    void Autopick();
    SelectionPreference Policy() const { return selectionPolicy; }
    /// Another policy picks another side, which counts as the manager's own.
    void SetPolicy(SelectionPreference policy);
    /// Has the side picked again. A hand-picked eleven stays together, each where he suits it best. Who comes back to
    /// the formation that he left has only looked: men and plan are as they were.
    void SetFormation(FormationID formation);
    void SetTactics(const TacticSettings& tactics);
    void UseLastMatchTactics();

    bool CanUseLastMatchTactics() const;
    bool CanSetAsDefaultTactics() const;
    void SetAsDefaultTactics() const;

    /// The user has had a hand in the eleven since it was picked.
    bool IsHandPicked() const { return _side._activePlayers != _shown.pickedForHim; }
    /// At the kick-off. He can have these tactics back next time, and the press asks about those who were dropped
    /// since.
    static void Remember(const MatchSquad& side);

    /// Why the side can't be sent out like this.
    Refusal Check() const;
    /// Against the side that was picked for him; a starter in another slot counts as a change.
    int GetChangesCost() const;

    /// What the manager says of who is missing, or of being overruled, and the scout of the opponents.
    std::string ManagersRemark() const;
    static std::string ScoutsRemark(const MatchSquad& opponents);

private:
    bool IsUnder23() const { return _match._fixtureType == FixtureType::U23; }
    bool HasOwnTactics() const { return _side.IsRunByUser() && !IsUnder23(); }
    SquadController& Squad() const;
    std::vector<Player*> PassedOver(bool (*isReason)(const Player& starter, const Player& better)) const;
    TacticSettings UsersShareOf(TacticSettings tactics) const;
    void PickAgain();
    void Apply(const TeamSheet& sheet);

    MatchSquad& _side;
    const Fixture& _match;
    SelectionPreference selectionPolicy = SelectionPreference::Default;
    MatchSquad _start; // as it was picked for him
    struct LineUp
    {
        Eleven positions;
        TeamSheet sheet;
        MatchSquad::Players pickedForHim;
    };
    LineUp _shown; // as the staff or the last change of formation left it
    LineUp _own;   // as the user last changed it: whatever formations he tries, each begins with this one
};
