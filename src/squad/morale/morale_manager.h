#pragma once

#include "finance/finance_controller.h"
#include "world/records/football.h"

class Club;
class Fixture;
class Player;
class Staff;

/// A day of every year.
struct DayMonthType
{
    int day = 0;
    int month = 0;
};

/// What results, promises and facilities do to people's mood, and to the trust of fans and board. Everything concerns
/// the user's club, unless a club is named, and does nothing while he has none.
class MoraleManager
{
public:
    // How a mood moves: squad/morale/morale_model.cpp
    static constexpr float kLowMood = 25, kHighMood = 85;
    /// What is left of a change: further out than these it counts a fifth, but the way back counts in full.
    static float GetAdjustedMoraleChange(float currentMorale, float moraleChange);
    /// Nobody grows much happier than the manager; without one nothing happens.
    static void UpdatePlayersMorale(Player* player, Staff* manager, float moraleChange);
    static void UpdateStaffMorale(Staff* staffMember, Staff* manager, float moraleChange);
    /// Whatever the manager's mood is.
    static void AdjustStaffMorale(Staff* staffMember, float moraleChange);
    static float GetNewMoraleAfterMoraleChange(const Staff* staffMember, float moraleChange);
    /// The amounts are points of morale, but a true percentage for the staff under the manager in the second.
    static void AdjustStaffMoraleByPercentage(Club* club, StaffType staffType, float percentage);
    static void AdjustAllStaffMoraleByPercentage(Club* club, float percentage);
    static void AdjustAllPlayersMoraleByPercentage(Club* club, float percentage);
    static void AdjustPlayersMorale(Player* player, float amount);
    static void ResetAllPlayersMorale(Club* club);
    /// The staff speak up about a mood that is very good or bad.
    static void PostMoraleUpdateChecks();
    static void CheckAverageSquadMorale(Club* club);
    static void CheckManagerMorale(Club* club);

    // The trust of fans and board, and what they do when it is gone: squad/morale/confidence.cpp
    static void UpdateFansConfidenceInYou(float confidenceChange);
    static void UpdateFansConfidenceInManager(float confidenceChange);
    static void UpdateBoardConfidenceInYou(float confidenceChange);
    static void UpdateBoardConfidenceInManager(float confidenceChange);
    static void UpdateBoardConfidenceInFinances(float confidenceChange);
    static void UpdateConfidenceImmediatelyAfterPromotion();
    static void UpdateConfidenceImmediatelyAfterWinningCompetition();
    static void IncreaseMoraleAfterInvestment(FinanceController::InvestmentType type);

    // After a competitive match: squad/morale/match_morale.cpp
    static void UpdateMoralePostMatch(Fixture* activeFixture);
    static void UpdateAIMoralePostMatch(Club* forClub, Fixture* activeFixture);

    // By the calendar: squad/morale/morale_reviews.cpp
    static void AdvanceDay();
    static void UpdateMoraleBiWeekly();
    static void UpdateMoraleBoardReview();
    static void UpdateMoraleAfterSeasonFinish();
    static void SeasonPlayerMoraleChecks();
    /// Whether the date lies from `start` over the new year to `stop`; always, when either is not set.
    static bool IsDateValidForBiWeeklyChecks(Date checkDate, DayMonthType start, DayMonthType stop);

    // People come and go: squad/morale/comings_and_goings.cpp
    static void UpdateMoraleAfterHiringStaff(Staff* gainedStaff);
    static void UpdateMoraleAfterLosingStaff(Staff* lostStaff, bool firedByBoard);
    static void UpdateMoraleAfterHiringManager();
    static void UpdateMoraleAfterSackingManager(bool firedByBoard, int oldManagerRating, bool severance);
    /// Whether everybody will think less of the user for signing him.
    static bool WouldDisappoint(const Player& newcomer);
    static bool WouldDisappoint(const Staff& newcomer, StaffType role);
    static void UpdateMoraleAfterHiringPlayer(Player* hiredPlayer);
    static void UpdateMoraleAfterLosingPlayer(Player* lostPlayer);

    // What the user decides: squad/morale/morale_events.cpp
    static void UpdatePlayerMoraleAfterGettingNewContract(Player* player);
    static void UpdatePlayerMoraleAfterRefusedTransferOrContract(Player* player);
    static void UpdateStaffMoraleAfterGettingNewContract(Staff* staff);
    static void UpdateStaffMoraleAfterRefusedTransferOrContract(Staff* staff);
    static void UpdateStaffMoraleAfterTrainingComplete(Staff* staff);
    static void AdjustMoraleAfterForcingPlayStyle(Staff* staff);
    static void AdjustMoraleAfterForcingTactics(Staff* staff);
    /// Everybody's morale changes by this share of itself.
    static void UpdateMoraleAfterBonusRequest(float moraleAdjustment);
    static void SendManagerAway();
    static std::string GetManagerMoraleStringAfterSendManagerAway();
    /// The loss is negative.
    static void OnAcceptPlayerFine(Player* player, int defaultMoraleLoss);
    static void OnRejectPlayerFine(Player* player, int defaultMoraleLoss);
    static void OnPlayerManagerBustUp(Player* player, int defaultMoraleLoss);

private:
    static void CheckBoardsPatienceWithManager(Club& club);
};
