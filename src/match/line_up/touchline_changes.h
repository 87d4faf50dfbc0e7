#pragma once

#include "match/line_up/meddling.h"
#include "match/line_up/team_sheet.h"

class MatchEngine;

/// What the user does to his side while the match stands still. Tactics reach it at once, players only when he
/// confirms. One of these lasts from his first look at the bench to the end of the match.
class TouchlineChanges
{
public:
    struct Substitution
    {
        Player *on, *off;
    };
    enum class Refusal { None, TooManySubstitutions, InjuredPlayerOnPitch };

    TouchlineChanges(MatchEngine& match, MatchSquad& side);
    /// Another look at the bench.
    void Open();

    const TeamSheet& Sheet() const { return _sheet; }
    /// A player who was sent off can't be replaced, and somebody has to stay in goal.
    bool Move(TeamSheet::Place from, TeamSheet::Place to);
    /// All stand where they did.
    void Reset();
    void SetFormation(FormationID formation);
    void SetTactics(const TacticSettings& tactics);

    const std::vector<Substitution>& Pending() const { return _pending; }
    /// Below 0 when too many are to come on.
    int ChangesRemaining() const;
    bool HasChanges() const;
    SideRatings Ratings() const;
    /// Tactics are measured against those before the user's first order, players against this look.
    int GetChangesCost() const;
    Meddling::Verdict ManagersVerdict() const;
    /// When confirmed, they end the manager's plan: what wasn't changed goes back to his usual settings.
    bool WouldEndPlan() const;
    Refusal Check() const;
    /// Whoever is hurt and still on the pitch; the first of several.
    const Player* Injured() const;

    /// False when it is refused.
    bool Confirm();
    /// Players, formation and approach are again those with which this look began. False when other orders have changed
    /// too: those stay.
    bool Cancel();

private:
    void NoteSubstitution(Player* on, Player* off);
    void RestoreApproach();

    MatchEngine& _match;
    MatchSquad& _side;
    TacticSettings _baseline;
    MatchSquad _opening; // as this look began
    TeamSheet _sheet;
    std::vector<Substitution> _pending;
    bool _haveKeySettingsChanged = false;
};

/// New orders shouted from the touchline: they cost nothing, and the assistant says what he thinks of them.
void ChangeTacticsMidMatch(MatchEngine& match, MatchSquad& side, const TacticSettings& tactics);
