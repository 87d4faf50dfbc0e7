#pragma once

#include "world/records/football.h"

class Club;
class Player;
class Staff;

/// What results, promises and facilities do to people's mood.
class MoraleManager
{
public:
    static void AdvanceDay();
    static void UpdateMoraleBoardReview();
    static void UpdateMoraleBiWeekly();
    static void UpdateMoraleAfterSeasonFinish();
    static void ResetAllPlayersMorale(Club* club);
    static void UpdateFansConfidenceInYou(float confidenceChange);
    static void UpdateBoardConfidenceInYou(float confidenceChange);
    static void UpdateFansConfidenceInManager(float confidenceChange);
    static void UpdateBoardConfidenceInManager(float confidenceChange);
    static void UpdateConfidenceImmediatlyAfterWinningCompetition();
    static void UpdateConfidenceImmediatlyAfterPromotion();
    static void AdjustAllPlayersMoraleByPrecentage(Club* club, float percentage);
    static void AdjustAllStaffMoraleByPercentage(Club* club, float percentage);
    static void AdjustStaffMoraleByPercentage(Club* club, StaffType staffType, float percentage);
    static void UpdateMoraleAfterHiringPlayer(Player* hiredPlayer);
    static void UpdateMoraleAfterLosingPlayer(Player* lostPlayer);
    static void UpdatePlayerMoraleAfterRefusedTransferOrContract(Player* player);
    static void UpdateStaffMoraleAfterTrainingComplete(Staff* staff);
    static void UpdateStaffMoraleAfterRefusedTransferOrContract(Staff* staff);
    static void UpdateMoraleAfterHiringStaff(Staff* staff);
    static void UpdateMoraleAfterHiringManager();
    static void UpdateMoraleAfterLosingStaff(Staff* staff, bool firedByBoard);
    static void UpdateMoraleAfterSackingManager(bool firedByBoard, int managerRating, bool severance);
};
