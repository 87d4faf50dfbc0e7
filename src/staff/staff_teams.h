#pragma once

#include "world/records/football.h"

class StaffController;

/// How well each part of the game is coached, up to 100.
struct CoachingTeam
{
    float goalkeeping = 0, defence = 0, midfield = 0, attack = 0, setPieces = 0, overall = 0;
};
CoachingTeam GetCoachingTeamRating(StaffController& staff);

/// What those who run the football bring to it, up to 100.
struct ManagementTeam
{
    float reputation = 0, tactical = 0, playerDevelopment = 0, coaching = 0, manManagement = 0, overall = 0;
};
ManagementTeam GetManagementTeamRating(StaffController& staff);

/// How well players of this role are coached and developed.
float GetCoachingLevel(StaffController& staff, PlayerRole playerRole);
