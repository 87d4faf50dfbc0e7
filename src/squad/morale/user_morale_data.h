#pragma once

#include "world/records/record.h"

/// What fans, board, manager and agents think of the user.
class UserMoraleData
{
public:
    float fansConfidenceInYou = 0;
    float fansConfidenceInManager = 0;
    float boardConfidenceInYou = 0;
    float boardConfidenceInFinances = 0;
    float boardConfidenceInManager = 0;
    int BoardConfidenceInStaff = 0;
    float boardMorale = 0;
    float BoardMoraleChange = 0;
    int ManagerConfidenceInYou = 0;
    int ManagerConfidenceInSquad = 0;
    int ManagerConfidenceInStaff = 0;
    int ManagerConfidenceInTransfers = 0;
    int ManagerConfidenceInTrainingFacilities = 0;
    std::array<float, 4> agentConfidenceInYou{};

    // Not saved.
    int playersLostToday = 0;
    float lastPostMatchBoardConfBoost = 0;
    float lastPostMatchFansConfBoost = 0;

    template <class Archive>
    void Fields(Archive& io);

    // squad/morale/confidence.cpp
    void ResetConfidenceForNewJob();
    /// In full and without a word from anybody.
    void AdjustFansConfidenceInYou(float amount);
    void AdjustBoardConfidenceInYou(float amount);
    void AdjustBoardConfidenceInManager(float amount);
};
