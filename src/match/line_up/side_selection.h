#pragma once

#include "match/line_up/team_sheet.h"
#include "match/tactics/tactic_settings.h"
#include "squad/squad_controller.h"

/// The user settles his side before a match. Every change reaches the side at once.
class SideSelection
{
public:
    enum class Refusal { None, ElevenIncomplete, TooFewSubstitutes, BenchNotFilled };
    static constexpr int kLeastBench = 3, kUsualBench = 5;

    /// Has the side, which its manager has picked already, picked again by the policy of the day. A user who runs it
    /// himself begins with his usual tactics or, if they are newer, those of his last match, and the men whom he has
    /// put in himself are picked first.
    SideSelection(MatchSquad& side, const Fixture& match);

    TeamSheet Sheet() const;
    /// Who is put into the eleven or moved within it stays the user's choice, in every match to come, until he takes
    /// him out or has the side picked afresh. Nobody is left out of an under-23 side.
    bool Move(TeamSheet::Place from, TeamSheet::Place to);
    /// Afresh, without regard to what the user has chosen. An under-23 side stays as it is.
    void Autopick();
    SelectionPreference Policy() const { return selectionPolicy; }
    /// Another policy picks another side, which counts as the manager's own.
    void SetPolicy(SelectionPreference policy);
    /// Has the side picked again. An eleven in which he had a hand stays together, each where he suits it best.
    void SetFormation(FormationID formation);
    void SetTactics(const TacticSettings& tactics);
    void UseLastMatchTactics();

    bool CanUseLastMatchTactics() const;
    bool CanSetAsDefaultTactics() const;
    void SetAsDefaultTactics() const;

    /// The user has put him where he starts.
    bool IsOwnChoice(const Player& player) const;
    bool IsLineUpOwnChoice() const;
    /// Their ids by slot, -1 for the coach's choice. Those who are missing or worn out are among them: the place is
    /// theirs again once they are back.
    std::vector<int> OwnStarters() const;
    /// At the kick-off, for the next match day. The press, too, asks about those who were dropped since.
    static void Remember(const MatchSquad& side, std::vector<int> ownStarters);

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
    bool IsRested(const Player& player) const;
    bool IsAnybodyFavoured(bool (*isReason)(const Player& starter, const Player& better)) const;
    void ResetStartingSelection();
    void RecallOwnStarters();
    MatchSquad::Players OwnStartersOfOldSave();
    void PickOthers();
    void LineUpAfter(FormationID was);

    MatchSquad& _side;
    const Fixture& _match;
    SelectionPreference selectionPolicy = SelectionPreference::Default;
    TacticSettings _startTactics;
    MatchSquad::Players _startEleven{}, _pickedForHim{}, _ownStarters{};
    bool _areTheBest = true; // whom he was given, whatever the policy of the day
};
