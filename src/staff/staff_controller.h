#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Player;
class Staff;

/// One club's staff in its 17 seats.
class StaffController
{
public:
    std::array<Staff*, static_cast<std::size_t>(StaffType::Max)> _allStaff{};
    Club* _club = nullptr;

    // The seats: staff/staff_roster.cpp
    void Initialise(Club* club);
    Staff* GetStaffMember(StaffType role);
    Staff* GetAssistantManager() const;
    static bool IsKeyRole(StaffType role);
    static bool IsSupportRole(StaffType staffRole);
    bool AreFacilitiesGoodEnoughForYouthScout() const;
    bool AreFacilitiesGoodEnoughForOverseasScout() const;
    bool CanHireU23Manager() const;

    // Ratings and mood: staff/staff_team_ratings.cpp
    int GetStaffRating();
    float GetStaffDevelopmentRating() const;
    float GetU21StaffDevelopmentRating() const;
    int GetAverageStaffMorale() const;
    void AdjustStaffMoraleForAnyClubMode();

    // Hiring and firing: staff/staff_hiring.cpp
    void Fire(Staff* firee, bool severance, bool retiring, bool firedByBoard);
    void ProcessStaffActions(bool myClub);
    void ForceHireManagerIfPositionVacant();
    void SetPlayerAsManager(int term, int wage);
    void GenerateSupportingStaffWhenPlayerJoinsClub();
    void DestroySupportStaffUponLeavingYourClub();
    static Staff* CreateStaffMemberFromPlayer(Player* player, StaffType role, bool recycle);

    // Contracts and retirement: staff/staff_contracts.cpp
    void InitialiseWages();
    void CheckForAndWarnAboutEndingContracts(Date today);
    void FinalStaffContractsExpiringReminder();
    void RenegotiateContractsAndDetermineRetirees(bool firstSeason);
    void RetireRetirees(bool firstSeason);
    int RefreshStaffInLongTermRoleDifferentThanPreffered();
};
