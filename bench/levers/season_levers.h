#pragma once

#include "world/user/user_role.h"

#include <string>
#include <vector>

/// Whole seasons of the same clubs under different leaders.
struct SeasonPlan
{
    std::vector<int> divisions{1, 2, 3};
    int clubs = 6, seeds = 2; // clubs of each division, spread over its table
    int processes = 2;
    std::vector<std::string> leaders{"director", "manager"};
    std::vector<std::string> habits; // what the user does besides, each against a user who does nothing
};
void CompareLeaders(const SeasonPlan& plan);
/// The names of all habits, each with what it means.
std::string DescribeHabits();
