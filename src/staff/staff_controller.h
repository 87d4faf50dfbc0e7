#pragma once

#include "staff/market/staff_market_records.h"

class Club;
class Player;
class Staff;

/// How somebody leaves the staff; who does none of these goes of his own will or moves on.
struct Departure
{
    bool withSeverance = false, retires = false, byBoard = false;
};

/// One club's staff in its 17 seats.
class StaffController
{
public:
    static constexpr float standardBudgetMultiplier = 0.05f;
    static constexpr float poorHealthBudgetMultiplier = 0.06f;
    static constexpr int wageMultiplierWhenPromotingToManager = 2;
    static constexpr int supportStaffRatingLowerBounds = -2; // around what the club attracts
    static constexpr int supportStaffRatingUpperBounds = 5;

    std::array<Staff*, static_cast<std::size_t>(StaffType::Max)> _allStaff{};
    std::vector<StaffSearch> _currentSearches;
    Club* _club = nullptr;

    StaffController();
    ~StaffController();

    // The seats: staff/staff_roster.cpp
    /// Seats the people whose records name the club.
    void Initialise(Club* club);
    /// A manager, a head coach and an academy manager there always is: a caretaker, if nobody else.
    Staff* GetStaffMember(StaffType role);
    Staff* GetAssistantManager() const;
    /// By seat, caretakers included.
    const auto& GetAllStaff() const { return _allStaff; }
    /// An assistant takes whichever of the two seats is vacant.
    StaffType SeatFor(StaffType role) const;
    /// Empty for Max.
    static std::string GetStaffRoleString(StaffType role);
    static bool ShouldHireCaretaker(StaffType role);
    /// Not a caretaker, who only holds the fort.
    static bool IsReal(const Staff* member);
    /// Answers as if he were the manager already.
    template <class Question>
    auto AskUnder(Staff& manager, Question question)
    {
        struct Incumbent // comes back whatever happens to the question
        {
            Staff*& seat;
            Staff* staff;
            ~Incumbent() { seat = staff; }
        } const incumbent{Seat(StaffType::Manager), Seat(StaffType::Manager)};
        incumbent.seat = &manager;
        return question();
    }
    bool IsVacant(StaffType role) const;
    /// He takes no seat yet.
    Staff* CreateCaretaker(StaffType role);
    /// One who works like the first assistant, if there is one.
    Staff* CreateCaretakerFromAssistantManager(StaffType role);
    static bool IsKeyRole(StaffType role);
    static bool IsSupportRole(StaffType staffRole);
    bool AreFacilitiesGoodEnoughForYouthScout() const;
    bool AreFacilitiesGoodEnoughForOverseasScout() const;
    bool AreFacilitiesGoodEnoughForU23Squad() const;
    /// Only the user's club can be too poor for it, and not when he is the chairman.
    bool AreFinancesGoodEnoughForU23Squad() const;
    bool CanHireU23Manager() const;

    // Ratings and mood: staff/staff_team_ratings.cpp
    int GetStaffRating();
    float GetWeightedStaffRating();
    float GetStaffDevelopmentRating();
    float GetU21StaffDevelopmentRating();
    float GetCommercialLevel();
    std::vector<StaffType> GetKeyStaffRolesUnfilled() const;
    int GetNumKeyStaffRolesUnfilled() const { return static_cast<int>(GetKeyStaffRolesUnfilled().size()); }
    int GetAverageStaffMorale() const;
    int GetAverageMajorStaffMorale() const;
    void AdjustStaffRatings(float keyRoles, float otherRoles);
    void BoostStaffMoraleByAmount(float amount);
    void MaxStaffMorale() { BoostStaffMoraleByAmount(100); }
    void AdjustStaffMoraleForAnyClubMode();

    // Who reports on a player: staff/market/staff_scouting.cpp
    Staff* GetScoutForPlayer(const Player& player);
    bool GetPotentialReportDetails(const Player& player, int& coinCost, int& days, int& expeditedCost,
                                   float& expeditedDays);

    // Hiring and firing: staff/staff_hiring.cpp, staff_dismissal.cpp
    /// `withAlternateSigningOnFee` is what he gets for signing; below 1 the usual fee. Max keeps him in his role.
    void Hire(Staff& hiree, int wage, int fee, int term, int withAlternateSigningOnFee,
              StaffType intoRole = StaffType::Max);
    void Fire(Staff* firee, Departure how = {});
    void ChangeStaffRole(Staff& staff, StaffType newRole);

    // What a change of manager stirs up: staff/staff_reviews.cpp
    void CheckManagerWantsStaff(Staff& newManager);
    std::vector<Staff*> GetLowRatedStaff();
    void CheckAssistantAndCoachAfterFiringManager(bool wouldNotRenew);
    /// The board of a computer club judges its manager. The later in the season, the stricter.
    void StaffReview(int reviewIndex);

    // The manager's seat: staff/manager_seat.cpp
    void PromoteAssistantManagerToManager(StaffType assistantRole);
    void RestoreManagerToAssistantManager();
    int CalcManagerWageWhenPromotingAssistant(StaffType assistantRole) const;
    void MakeAssistantManagerPromotionPermanent(int wage);
    void AskToMakeAssistantManagerPromotionPermanent(bool assistantOfferedResignation, StaffType assistantRole);
    void SetPlayerAsManager(int term, int wage);
    void RestoreNonPlayerManager();
    void RemoveYouAsManager();
    void ForceHireManagerIfPositionVacant();

    // Vacancies: staff/staff_vacancies.cpp
    void ProcessStaffActions(bool myClub);
    static bool ContinueSearchRequestForStaffAtClub(StaffType role, const Club& forClub);
    /// False when the club already searches for this role.
    bool AddSearchRequest(const StaffSearch& search);
    void RejectSearchRequestApproach(const Staff& staff, StaffType forRole);
    void ClearSearchRequests(bool removeFromMarket);

    // New people: staff/staff_applicants.cpp, players_into_staff.cpp
    /// What a support role attracts at a club of this standing.
    int GetBaseSupportStaffRating(StaffType role) const;
    /// One draw for somebody new.
    int GetSupportStaffRating(StaffType role) const;
    /// The name of the place where he works; empty for other roles.
    static std::string GetFacilitiesRequiredForSupportStaff(StaffType role);
    bool IsWithinSupportStaffRating(StaffType role, int rating, int age) const;
    bool GenerateApplicantsForSupportStaffRole(StaffType supportRole, bool email, int numApplicants);
    /// At the least wage that he takes. There must be one.
    void HireBestOf(const std::vector<Staff*>& applicants, StaffType role);
    Staff* CreateSupportStaff(Club& forClub, StaffType supportRole);
    /// A week, for those who will come with the user if he takes a job here. How good they are is drawn on the day.
    int GetLikelyWagesOfSupportStaffToCome() const;
    void GenerateSupportingStaffWhenPlayerJoinsClub();
    void HireFirstStaffForAnyClubMode();
    static Staff* CreateStaffMemberFromPlayer(Player* player, StaffType role, bool recycle);
    Staff* MovePlayerIntoStaffRoleWithinClub(Player& player, StaffType newRole);

    // Wages: staff/staff_wages.cpp
    void InitialiseWages();
    int GetDefaultWage(Staff& staff, bool forInit) const;
    int GetWageOffer(const Staff& staff, StaffType role) const;
    int GetTotalStaffWage() const;

    // Contracts that run out: staff/contract_warnings.cpp
    void CheckForAndWarnAboutEndingContracts(Date today);
    bool FindPoacherForManagerOrSetWontRenew(Staff& manager);
    void ManagerContractReminder(int delay);
    void FinalStaffContractsExpiringReminder();

    // The season's end: staff/staff_contracts.cpp
    void RenegotiateContractsAndDetermineRetirees(bool firstSeason);
    void RetireRetirees(bool firstSeason);
    int RefreshStaffInLongTermRoleDifferentThanPreferred();
    void DestroySupportStaffUponLeavingYourClub();

private:
    Staff*& Seat(StaffType role) { return _allStaff[static_cast<std::size_t>(role)]; }
    Staff* Seat(StaffType role) const { return _allStaff[static_cast<std::size_t>(role)]; }
    bool IsMyClub() const;
    void Detach(StaffType role);
    /// A caretaker takes over where one is needed.
    void Vacate(StaffType role);
    static void ClearApplications(StaffType role);
    void LoseStaff(Staff& staff, bool firedByBoard);
    void LoseManager(Staff& manager, bool severance, bool firedByBoard, bool contractEnding);
    void ForgetTalks(Staff& staff);
    void WarnAboutContract(Staff& member, const Staff* manager);
    std::vector<std::pair<StaffType, int>> GetSupportStaffToCome() const;
    std::vector<Staff*> FindApplicants(StaffType supportRole, int count);
    Staff* CandidateForManager(StaffType assistantRole) const;
    void SeatUserAsManager(int term, int wage);
    /// Neither caretakers nor the user himself.
    std::vector<Staff*> Employees() const;
    void LetGo(Staff& member);
    void SettleMyContracts(bool firstSeason);
    static bool IsUsersBusiness(StaffType role);
    void SettleForTheBoard(Staff& member);
    void SettleContract(Staff& member, bool firstSeason);
    Staff& NewCaretaker();
    void PutInCharge(Staff& caretaker, StaffType role, int rating);
    void CloseSearches(StaffType filledRole);
    void OpenSearch(StaffType role);
    void ChooseApplicant(const StaffSearch& search);
    bool IsSearchedForMyClub(StaffType role) const;
    void ProcessSearchRequests();
    void ProcessSearchRequestsForMyClub();

    std::vector<std::unique_ptr<Staff>> _caretakers; // they stand in no list of the world
};
