#pragma once

#include "competitions/overview/rounds.h"
#include "engine/scene/node.h"

/// `<tie/>`. The columns of goals stay with the clubs, whoever is at home.
class KnockoutEntry : public engine::Component
{
public:
    void SetData(const Rounds::Tie& tie);
};

/// The ties of one round. A large screen shows the last four rounds side by side, as a bracket.
class KnockoutDisplay : public engine::Component
{
public:
    void SetCompetition(CompetitionID compID, int roundIndex);
};
