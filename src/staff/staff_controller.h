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
    static constexpr float standardBudgetMultiplier = 0.05f;
    static constexpr float poorHealthBudgetMultiplier = 0.06f;

    std::array<Staff*, static_cast<std::size_t>(StaffType::Max)> _allStaff{};
    Club* _club = nullptr;

    StaffController();
    ~StaffController();

    // The seats: staff/staff_roster.cpp
    /// Seats the people whose records name the club.
    void Initialise(Club* club);
    /// A manager, a head coach and an academy manager there always is: a caretaker, if nobody else.
    Staff* GetStaffMember(StaffType role);
    Staff* GetAssistantManager() const;
    static bool ShouldHireCaretaker(StaffType role);
    /// Somebody who holds the fort; he takes no seat yet.
    Staff* CreateCaretaker(StaffType role);
    static bool IsKeyRole(StaffType role);
    static bool IsSupportRole(StaffType staffRole);
    bool AreFacilitiesGoodEnoughForYouthScout() const;
    bool AreFacilitiesGoodEnoughForOverseasScout() const;
    bool AreFacilitiesGoodEnoughForU23Squad() const;
    bool CanHireU23Manager() const;

    // Ratings and mood: staff/staff_team_ratings.cpp
    int GetStaffRating();
    float GetStaffDevelopmentRating();
    float GetU21StaffDevelopmentRating();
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

    // Wages: staff/staff_wages.cpp
    void InitialiseWages();
    int GetDefaultWage(Staff& staff, bool forInit) const;
    int GetTotalStaffWage() const;

    // Contracts and retirement: staff/staff_contracts.cpp
    void CheckForAndWarnAboutEndingContracts(Date today);
    void FinalStaffContractsExpiringReminder();
    void RenegotiateContractsAndDetermineRetirees(bool firstSeason);
    void RetireRetirees(bool firstSeason);
    int RefreshStaffInLongTermRoleDifferentThanPreffered();

private:
    Staff*& Seat(StaffType role) { return _allStaff[static_cast<std::size_t>(role)]; }

    std::vector<std::unique_ptr<Staff>> _caretakers; // they stand in no list of the world
};
