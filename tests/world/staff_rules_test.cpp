#include "finance/finance_controller.h"
#include "world/small_world.h"
#include "world/util/utils.h"

class StaffRules : public SmallWorld
{
protected:
    /// Somebody new without a club.
    Staff& Candidate(StaffType role, int rating = 70) { return AddStaff(++_lastID, nullptr, role, rating); }

private:
    int _lastID = 100;
};

TEST_F(StaffRules, RatingsDependOnTheRole)
{
    Club& club = AddClub(1);
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 80);
    for (const StaffType role : manager.GetPotentialRolesForStaff())
        EXPECT_FLOAT_EQ(manager.GetRatingForRole(role), 80);
    StaffType first, second;
    manager.GetDesiredRoles(first, second);
    EXPECT_EQ(first, StaffType::Manager); // equally good at all: the first in rank
    EXPECT_TRUE(manager.IsDesiredRole(StaffType::AssistantManager2, true));
    EXPECT_FALSE(manager.IsDesiredRole(StaffType::AssistantManager2, false));

    Staff& coach = AddStaff(2, &club, StaffType::DefensiveCoach, 60);
    coach._attribute1 = 90; // goalkeepers
    const int atClub = coach.GetRating();
    coach.SetClub(nullptr);
    EXPECT_LT(atClub, 65);
    EXPECT_GT(coach.GetRating(), 80); // without a club he offers himself for what he does best

    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
        for (const int rating : {50, 90})
        {
            const auto role = static_cast<StaffType>(seat);
            Staff& made = Candidate(role);
            made.InitialiseAsNewStaffMember(rating, Country::Italy, role);
            EXPECT_NEAR(made.GetRatingForRole(role) / rating, 1, 0.033f) << engine::NameOf(role);
            EXPECT_EQ(made._clubID, Club::FREE_AGENT);
        }
}

TEST_F(StaffRules, RatingsMoveBetween49And92)
{
    struct Case
    {
        int rating;
        float change;
        int after;
    };
    for (const auto& [rating, change, after] :
         {Case{88, 10, 92}, Case{92, 5, 92}, Case{55, -10, 49}, Case{49, -1, 49}, Case{64, 2, 66}, Case{95, -2, 92}})
    {
        Staff& manager = Candidate(StaffType::Manager, rating);
        manager.AdjustRatingByAmount(change);
        EXPECT_EQ(manager._rating, after) << rating;
        EXPECT_NEAR(manager._attribute5, after, rating == 95 ? 2 : 0.001f);
    }
    for (const auto& [rating, rise] : {std::pair(70, 10), {82, 10}, {83, 9}, {91, 1}, {92, 0}})
        EXPECT_EQ(Candidate(StaffType::Manager, rating).GetStaffTrainingStatIncrease(), rise);
    for (const auto& [rating, level] : {std::pair(49, 1), {50, 2}, {89, 5}, {90, 6}, {100, 6}})
        EXPECT_EQ(Staff::GetCoachingLevelFromRating(rating), level);
    EXPECT_EQ(Staff::GetNextCoachingQualification(95), Staff::GetCoachingQualification(95)); // there is nothing above
}

TEST_F(StaffRules, WagesFollowRatingAndRole)
{
    struct Case
    {
        StaffType role;
        int rating;
        float wage;
    };
    for (const auto& [role, rating, wage] :
         {Case{StaffType::Manager, 81, 1.25f * 29963.8f}, Case{StaffType::Manager, 82, 1.25f * 20050},
          Case{StaffType::Physiotherapist, 45, 18}, Case{StaffType::HeadCoach, 90, 0.3f * 36900.2f}})
        EXPECT_NEAR(Candidate(role, rating).GetMinimumWage(), wage, 0.1f) << rating;
    EXPECT_EQ(Staff::RoundWage(125, 0), 100);
    EXPECT_EQ(Staff::RoundWage(175, 0), 200);

    Club &club = AddClub(1), &bidder = AddClub(2);
    for (Club* each : {&club, &bidder})
    {
        each->_clubRating = 75;
        each->_financeController->_wageBudget = 50'000'000;
    }
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 75);
    manager.SetWage(60'000);
    int asks = 0, accepts = 0, asksOther = 0, acceptsOther = 0;
    manager.GetNewMinimumAndAgentDemands(&club, StaffType::Manager, asks, accepts);
    EXPECT_FLOAT_EQ(manager.baseRatingModifier, 1.15f);
    EXPECT_GE(accepts, 60'000);
    EXPECT_GT(asks, accepts);
    manager.GetNewMinimumAndAgentDemands(&bidder, StaffType::Manager, asksOther, acceptsOther);
    EXPECT_GT(asksOther, asks); // a move costs more than a renewal

    Staff& free = Candidate(StaffType::Manager, 75);
    free.GetNewMinimumAndAgentDemands(&bidder, StaffType::Manager, asks, accepts);
    EXPECT_FLOAT_EQ(free.baseRatingModifier, 1.35f);
    EXPECT_LT(accepts, asks);
}

TEST_F(StaffRules, LeavingCostsWhatTheContractIsWorth)
{
    Club &club = AddClub(1), &bidder = AddClub(2);
    bidder._clubRating = 70;
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 70);
    manager.SetWage(10'000);
    manager._morale = 10;
    manager._contractEndDate = DateManager::gameDate.AddDays(700);
    EXPECT_EQ(manager.GetDefaultSeverance(), 1'000'000); // 100 weeks, however unhappy he is
    int compensation = 0;
    EXPECT_EQ(manager.GetCompensationValue(&bidder, compensation), Staff::StaffCompensationResponse::AcceptOffer);
    EXPECT_EQ(compensation, 750'000);

    Staff& physio = AddStaff(2, &club, StaffType::Physiotherapist);
    physio.SetWage(1'000);
    physio._morale = 10;
    physio._contractEndDate = DateManager::gameDate.AddDays(700);
    EXPECT_EQ(physio.GetDefaultSeverance(), 19'000); // 100 weeks by 0.25 by 0.75
    physio._contractEndDate = DateManager::gameDate.AddDays(20);
    EXPECT_EQ(physio.GetDefaultSeverance(), 0);
}

TEST_F(StaffRules, ContractsHaveDatesAndAStatus)
{
    Club& club = AddClub(1);
    Staff& coach = AddStaff(1, &club, StaffType::HeadCoach, 60);
    coach._dob = Date(DateManager::gameDate.Year() - 45, 1, 1);
    GiveUser(club, UserRole::Director);
    const auto statusWithDaysLeft = [&coach](int days) {
        coach._contractEndDate = DateManager::gameDate.AddDays(days);
        return coach.GetContractStatus();
    };
    EXPECT_EQ(statusWithDaysLeft(500), ContractStatus::UnderContract);
    EXPECT_EQ(statusWithDaysLeft(100), ContractStatus::Expiring);
    EXPECT_EQ(statusWithDaysLeft(80), ContractStatus::WontRenew); // he has to be asked 85 days before the end
    coach._retiring = true;
    EXPECT_EQ(statusWithDaysLeft(80), ContractStatus::Retiring);

    coach.SetContract(Date(2026, 7, 1), Date(2027, 6, 30));
    coach.ExtendContract(2, -1);
    coach.InitialiseContract(); // as after a save and a load
    EXPECT_EQ(coach._contractStart, "7/1/2026");
    EXPECT_EQ(coach.GetContractExpiry(), Date(2029, 6, 30));
    EXPECT_EQ(coach.GetContractExpiryMonthYearString(), "June 2029");
    coach._contractEnd = 0;
    coach._contractStart = "soon";
    coach.InitialiseContract();
    EXPECT_EQ(coach.GetContractExpiry(), Date(2001, 6, 30));
    EXPECT_FALSE(coach.ContractStartDate().IsSet());
    coach.SetClub(nullptr);
    EXPECT_EQ(coach.GetContractStatus(), ContractStatus::FreeAgent);

    int retired = 0;
    for (const int age : {55, 67})
    {
        coach._dob = Date(DateManager::gameDate.Year() - age, 1, 1);
        for (int time = 0; time < 50; ++time)
            retired += coach.RetirementRoll();
        EXPECT_EQ(retired, age == 67 ? 50 : 0);
    }
}

TEST_F(StaffRules, PeopleListenToClubsThatSuitThem)
{
    using enum Staff::ClubApproachResponse;
    Club &big = AddClub(1), &small = AddClub(2, Country::England, 4);
    big._clubRating = 82;
    big._fanbase = 3'000'000;
    small._clubRating = 62;
    small._fanbase = 60'000;
    Staff& manager = AddStaff(1, &small, StaffType::Manager, 72);
    manager._contractEndDate = DateManager::gameDate.AddDays(200);
    EXPECT_EQ(manager.GetApproachResponseForRole(&big, StaffType::Manager), Interested);
    EXPECT_EQ(manager.GetApproachResponseForRole(&big, StaffType::Physiotherapist), NotInterested);
    EXPECT_TRUE(manager.WillClubAcceptApproachFromClub(&big));
    manager._lastClub = big._clubID;
    EXPECT_EQ(manager.GetApproachResponseForRole(&big, StaffType::Manager), NotInterested); // never back

    Staff& star = AddStaff(2, &big, StaffType::Manager, 85);
    EXPECT_EQ(star.GetApproachResponseForRole(&small, StaffType::Manager), NotInterested);
    EXPECT_FALSE(star.WillClubAcceptApproachFromClub(&small));

    Staff& assistant = Candidate(StaffType::AssistantManager1, 70);
    assistant._attribute1 = 40; // no name of his own, no coach, but a good second man
    assistant._attribute4 = 60;
    assistant._attribute2 = assistant._attribute5 = 80;
    EXPECT_TRUE(assistant.WillStaffAcceptRoleFromClub(StaffType::AssistantManager2, &small));

    Staff& physio = Candidate(StaffType::Physiotherapist, 70);
    for (const auto& [level, isEnough] : {std::pair(3, false), {4, true}})
    {
        small._medicalLevel = static_cast<std::int8_t>(level);
        EXPECT_EQ(physio.AreFacilitiesGoodEnoughForStaff(&small), isEnough);
    }
}
