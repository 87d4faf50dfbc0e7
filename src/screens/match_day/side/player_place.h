#pragma once

#include "engine/scene/node.h"
#include "match/line_up/team_sheet.h"

#include <glm/vec2.hpp>

/// A player with what decides whether he should play: on match day he is there himself, elsewhere his shirt is.
class PlayerSelectMarker : public engine::Component
{
public:
    /// Of a stranger only name, position and class are known, of today's opponents also what they are worth today. Our
    /// own are rated by their class and named by their position in the squad, and by what they are worth today in their
    /// place on match day.
    enum class Known { FromOutside, AsOpponent, InSquad, BeforeMatch, InMatch };
    enum class Movement { None, ComingOn, GoingOff };

    /// He is rated for `role`; a starter wears the pattern of the kit, the others its plain colours.
    void SetPlayer(const Player& player, PlayingPosition role, SelectionState state, Known known);
    void SetMovementState(Movement move);
    /// In pixels of the screen.
    glm::vec2 Position() const;
    /// It comes to its place from there.
    void GlideFrom(glm::vec2 position);

protected:
    void Step() override;

private:
    glm::vec2 _glidesFrom{0, 0};
    float _secondsToGlide = 0;
};

/// `<player-place/>`: a slot of a formation, a seat on the bench, or a place among those who are left out.
class PlayerDropZone : public engine::Component
{
public:
    /// Without one, a player is shown in his natural position.
    void SetIdealRole(PlayingPosition role) { _idealRole = role; }
    PlayingPosition GetIdealRole() const { return _idealRole; }
    /// None leaves it empty.
    void SetMarker(Player* player, SelectionState state, PlayerSelectMarker::Known known);
    Player* GetPlayer() const { return _currentPlayer; }
    PlayerSelectMarker& GetMarker() const;

private:
    PlayingPosition _idealRole = PlayingPosition::Count;
    Player* _currentPlayer = nullptr;
};
