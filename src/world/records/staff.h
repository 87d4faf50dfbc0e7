#pragma once

#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <span>

class Club;
enum class ContractStatus;

/// A career as a manager.
struct StaffCareerStats
{
    std::uint16_t _matchesWon = 0, _matchesDrawn = 0, _matchesLost = 0;
    std::uint8_t _leaguesWon = 0, _cupsWon = 0, _promotions = 0, _relegations = 0;
    std::uint8_t _clubsManaged = 0, _managerOfTheMonthAwards = 0;

    template <class Archive>
    void Fields(Archive& io);
    void Reset() { *this = {}; }
};

/// One member of a club's staff, from the manager to the scouts, or somebody who could be.
class Staff
{
public:
    static constexpr int lowerRatingClamp = 49;
    static constexpr int upperRatingClamp = 92;
    static constexpr int minStaffWage = 300;
    static constexpr int maxStaffTrainingStatIncrease = 10;

    static constexpr int kNewStaff = 0; // staff ids that stand for somebody
    static constexpr int kCaretaker = -1;
    static constexpr int kUser = -2;
    static constexpr int kRetired = -4; // a club id, as for players

    enum class ClubApproachResponse { NotInterested, Interested, Persuadable };
    enum class ManagementRoleResponse { NotInterested, NotReady, Accept };
    enum class StaffCompensationResponse { AcceptOffer, AcceptLargeOffer, RejectOffer };

    std::int16_t _staffID = 0;
    std::string _name;
    StaffType _position{};
    std::int16_t _clubID = 0; // or Club::FREE_AGENT or kRetired
    Country _countryID{};
    std::int8_t _personality = 0; // from 1, easygoing, to 5, controlling
    FormationID _preferredFormation{};
    Mentality _mentality{};
    DefensiveTactic _tactic{};
    ShootingTactic _shootingTactic{};
    Final3rdTactic _final3rdTactic{};
    ExploitTactic _exploitTactic{};
    std::int8_t _rating = 0; // as he was made or last judged; GetRating tells it for his job
    int _avatarID = 0;
    float _morale = 0;
    std::string _contractStart;     // as Date::ToText writes it
    std::uint16_t _contractEnd = 0; // year; it ends with June
    std::int16_t _lastClub = 0;     // 0 for none
    bool _wontRenew = false;
    bool _retiring = false;
    std::int8_t _selection = static_cast<std::int8_t>(SelectionPreference::Default);
    StaffCareerStats _careerStats;
    Date _dob;
    float _moraleChange = 0;
    Club* _currentClub = nullptr;
    Date _contractStartDate;
    Date _contractEndDate;
    float baseRatingModifier = 1.35f; // of his wage demand
    // From 0 to 100; what each counts for in which role: world/staff/staff_ratings.cpp
    float _attribute1 = 0, _attribute2 = 0, _attribute3 = 0, _attribute4 = 0, _attribute5 = 0;

    // The record: world/records/staff_record.cpp
    template <class Archive>
    void Fields(Archive& io);
    static Bytes SerializeEditorExportData(const Staff& staff);
    static std::size_t DeserializeEditorExportData(const Bytes& data, std::size_t index, int& staffID,
                                                   std::string& name, int& avatarID);
    /// Every wage is a round figure.
    int Wage() const { return _wage; }
    void SetWage(float wage);
    /// At the user's club the user may have the manager and the head coach play his own style.
    PlayStyle GetPreferredPlaystyle(bool ignoreUsersWish = false) const;
    void SetPreferredPlaystyle(PlayStyle style) { preferredPlayStyle = static_cast<std::int8_t>(style); }
    BuildTactic GetBuildTactic() const;
    CreateTactic GetCreateTactic() const;
    FormationID GetSecondaryFormation() const; // FormationID::Count beside one that the user has drawn
    StaffType GetStaffRole(bool useDefaultTypeWhenNoClub) const;
    void SetStaffRole(StaffType newPosition);
    Club* GetClub() const { return _currentClub; }
    void SetClub(Club* club);
    void SetClubForYouAsManager(Club* club);
    void IncrementClubID();
    std::string GetSurnameOnly() const;
    int GetAge() const;
    void SetDateOfBirth(Date date) { _dob = date; }
    void AdjustMorale(float change);
    void ResetCareerStats() { _careerStats.Reset(); }

    // Ratings: world/staff/staff_ratings.cpp
    float GetRatingForRole(StaffType role) const;
    /// What he is worth in his job; without a club, in the job that suits him best.
    int GetRating() const;
    void SetRating(int baseRating, StaffType role);
    void AdjustRatingByAmount(float change);
    int GetStaffTrainingStatIncrease() const;
    void IncreaseStaffRatingAfterTraining();
    void InitialiseAsNewStaffMember(int rating, Country country, StaffType position);

    // Roles: world/staff/staff_roles.cpp
    /// The family of a role, named by one of its roles.
    static StaffType GetRoleType(StaffType role);
    StaffType GetStaffType() const { return GetRoleType(_position); }
    std::span<const StaffType> GetPotentialRolesForStaff() const;
    /// What suits him best and second best; Max for none.
    void GetDesiredRoles(StaffType& mainRole, StaffType& backupRole) const;
    bool IsDesiredRole(StaffType role, bool includeBackupRoles) const;
    static bool IsAssistantRole(StaffType role);
    bool IsMajorStaffMember() const;
    bool IsMinorStaffMember() const;
    static float GetRoleRank(StaffType role);
    static float GetManagementRolePriority(StaffType role);
    ManagementRoleResponse WillStaffAcceptManagementRoleFromClub(StaffType role, Club* club) const;
    bool WillStaffAcceptRoleFromClub(StaffType role, Club* club) const;
    float GetStaffRoleChangeValue(StaffType newRole) const;

    // Licences and certificates: world/staff/staff_qualifications.cpp
    static int GetCoachingLevelFromRating(int rating);
    static std::string GetCoachingStringForLevel(int level);
    static std::string GetCoachingQualification(int rating);
    static std::string GetPhysioQualification(int rating);
    static std::string GetNextCoachingQualification(int rating);
    static std::string GetNextPhysioQualification(int rating);
    static std::string GetNextQualification(const Staff& staff);

    // Wages and money on leaving: world/staff/staff_wages.cpp
    static float GetWageModifier(StaffType role);
    float GetMinimumWage() const;
    void GetNewMinimumAndAgentDemands(Club* biddingClub, StaffType forRole, int& agentDemands, int& minWage);
    void SetPlayerMinWageFromModifier(Club* biddingClub, float ratingModifier, float minWageMod, bool renewing,
                                      float basePlayerOrStaffMinMin, StaffType forRole, int& agentDemands,
                                      int& minWage);
    static int RoundWage(float wage, int roundBy);
    StaffCompensationResponse GetCompensationValue(Club* biddingClub, int& compensation) const;
    int GetDefaultSeverance() const;

    // What draws him to a club: world/staff/staff_approaches.cpp
    float GetAttractiveness(Club* interestedClub) const;
    /// How far his own club, the user's, still satisfies him; 0 when it doesn't.
    float GetAttractivenessWithMorale() const;
    bool IsStaffMemberAttractedToNewContract() const;
    bool AreFacilitiesGoodEnoughForStaff(Club* interestedClub) const;
    ClubApproachResponse GetApproachResponseForRole(Club* interestedClub, StaffType role) const;
    /// Also as if he were won over, or weren't.
    ClubApproachResponse GetApproachResponseForRole(Club* interestedClub, StaffType role, bool isWonOver) const;
    bool WillClubAcceptApproachFromClub(Club* club) const;
    int GetChanceOfStaffBeingPoached() const;

    // Contract and retirement: world/staff/staff_contract.cpp
    void InitialiseContract();
    void SetContract(Date startDate, Date endDate);
    void ExtendContract(int years, int withAlternateSigningOnFee);
    void SetWontRenewContract();
    bool GetWontRenewContract() const { return _wontRenew; }
    void SetRetiring(bool flag) { _retiring = flag; }
    bool IsRetiring() const { return _retiring; }
    Date ContractStartDate() const { return _contractStartDate; }
    Date GetContractExpiry() const { return _contractEndDate; }
    int GetContractExpiryYear() const { return _contractEndDate.Year(); }
    std::string GetContractExpiryYearString() const;
    std::string GetContractExpiryMonthYearString() const;
    std::string GetContractStartDateString() const;
    int GetRemainingContractDays() const;
    int GetRemainingContract() const; // whole weeks
    int GetRemainingContractMonths() const;
    int GetDaysToContractDeadline() const;
    int GetTimeInJob() const;
    ContractStatus GetContractStatus() const;
    bool RetirementRoll() const;
    void Retire();

private:
    std::int8_t preferredPlayStyle = 0;
    int _wage = 0;
};
