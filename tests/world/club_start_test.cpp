#include "finance/finance_controller.h"

#include "competitions/competition_manager.h"
#include "world/small_world.h"
#include "world_maker.h"

/// A world as it comes out of its files: everybody knows his club's id, no club knows its people.
class ClubStart : public SmallWorld
{
protected:
    void StartAll(bool newGame)
    {
        for (Club* club : data->Clubs)
        {
            club->_squadController->_allPlayers.clear();
            club->_staffController->_allStaff.fill(nullptr);
        }
        for (Player* player : data->Players)
            player->_currentClub = nullptr;
        for (Staff* member : data->Staffs)
            member->_currentClub = nullptr;
        for (Club* club : data->Clubs)
            club->Initialise(newGame);
        for (Club* club : data->Clubs)
            club->InitialiseLoanedOutWagesAfterAllClubsInit(newGame);
        for (Club* club : data->Clubs)
            club->PostInitialisation();
    }
};

TEST_F(ClubStart, EveryClubFindsItsPlayersAndThoseItLentOut)
{
    Club& owner = AddClub(1);
    Club& borrower = AddClub(2);
    Player& own = AddPlayer(1, &owner);
    Player& lent = AddPlayer(2, &borrower);
    lent._transferState = 3;
    lent._lastClubID = owner._clubID;
    lent._listedValue = 5000;
    lent.SetWage(2000);
    Player& orphan = AddPlayer(3, &borrower); // his club is gone
    orphan._transferState = 3;
    orphan._lastClubID = 99;
    AddPlayer(4, nullptr);
    owner._stadiumLevel = 40;

    StartAll(false);
    EXPECT_EQ(owner._squadController->_allPlayers, std::vector{&own});
    EXPECT_EQ(own._contractEndDate, Date(2028, 6, 30));
    EXPECT_EQ(borrower._squadController->_allPlayers, (std::vector{&lent, &orphan}));
    EXPECT_TRUE(owner._squadController->IsLoanedOutFromThisClub(&lent));
    EXPECT_EQ(owner._financeController->_loanedOutWages, 3000);
    EXPECT_FALSE(orphan.IsOnLoan());
    EXPECT_EQ(owner._stadiumLevel, 35);

    owner.Initialise(false); // a second time changes nothing
    EXPECT_EQ(owner._squadController->GetPlayerCount(), 1);
}

TEST_F(ClubStart, SeatsAreFilledWithWhomeverThereIsAndCaretakersWhereSomebodyMustBe)
{
    Club& club = AddClub(1, Country::England, 2);
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 80);
    Staff& other = AddStaff(2, &club, StaffType::Manager, 85);
    Staff& physio = AddStaff(3, &club, StaffType::Physiotherapist);
    StartAll(false);

    EXPECT_EQ(club.GetStaffMember(StaffType::Manager), &manager); // the first in the list
    EXPECT_EQ(other._clubID, Staff::kRetired);
    EXPECT_EQ(club.GetStaffMember(StaffType::Physiotherapist), &physio);
    EXPECT_EQ(club.GetStaffMember(StaffType::HeadScout), nullptr);
    EXPECT_EQ(club.GetStaffMember(StaffType::U23Manager), nullptr);

    const auto& seats = club._staffController->_allStaff;
    EXPECT_EQ(seats[static_cast<int>(StaffType::AssistantManager2)], nullptr); // one assistant is enough
    for (const StaffType role : {StaffType::AssistantManager1, StaffType::HeadCoach, StaffType::AcademyManager})
    {
        Staff* caretaker = seats[static_cast<int>(role)];
        ASSERT_NE(caretaker, nullptr);
        EXPECT_EQ(caretaker->_staffID, Staff::kCaretaker);
        EXPECT_EQ(caretaker->Wage(), Staff::minStaffWage);
        EXPECT_EQ(caretaker->GetClub(), &club);
        EXPECT_NEAR(caretaker->GetRating(), 70, 4); // what the second division asks for
    }
    EXPECT_EQ(data->Staffs.size(), 3u); // the world doesn't know them

    Staff& assistant = AddStaff(4, &club, StaffType::AssistantManager2);
    EXPECT_EQ(club.GetAssistantManager(), &assistant); // rather than the caretaker in the first seat
}

TEST_F(ClubStart, ANewGamePlansBudgetsAndWages)
{
    Club& club = AddClub(1);
    club._scoutingLevel = 1;
    club._financeController->_financialHealth = 3;
    for (int id = 1; id <= 25; ++id)
        AddPlayer(id, &club, PlayingPosition::CM, 60 + id);
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 75);
    Staff& scout = AddStaff(2, &club, StaffType::OverseasScout);
    Player& lent = AddPlayer(30, &AddClub(2, Country::England, 5), PlayingPosition::CM, 70);
    lent._transferState = 3;
    lent._lastClubID = club._clubID;
    StartAll(true);

    // 500,000 fans bring 0.65 a week each; television pays 2 for each and 0.4 of it goes into wages; a tenth for hope.
    const FinanceController& accounts = *club._financeController;
    EXPECT_FLOAT_EQ(accounts._tvMoney, 1'000'000);
    EXPECT_EQ(accounts._wageBudget, 19'000'000);
    EXPECT_EQ(accounts._initialTransferBudget, accounts._transferBudget);
    EXPECT_GT(accounts._transferBudget, 10'000'000);

    const int wages = accounts.GetTotalWageBill(true) * 52;
    EXPECT_GT(wages, accounts._wageBudget / 2);
    EXPECT_LT(wages, accounts._wageBudget * 3 / 2);
    EXPECT_GT(manager.Wage(), 10'000);
    EXPECT_GT(lent._listedValue, lent.Wage());  // the big club's wage
    EXPECT_EQ(scout._clubID, Club::FREE_AGENT); // no facilities to work with
}

TEST_F(ClubStart, TheWholeWorldCanPayItsPeople)
{
    MakeWorld(*data, engine::Files::ShippedFolder() / "names", 1);
    StartAll(true);
    for (Club* club : data->Clubs)
    {
        const FinanceController& accounts = *club->_financeController;
        const float share = accounts.GetTotalWageBill(true) * 52.0f / accounts._wageBudget;
        EXPECT_GT(share, 0.6f) << club->_clubName;
        EXPECT_LT(share, 1.3f) << club->_clubName;
        EXPECT_GE(club->_squadController->GetPlayerCount(), 18) << club->_clubName;
        for (const StaffType role : {StaffType::Manager, StaffType::HeadCoach, StaffType::AcademyManager})
            EXPECT_NE(club->GetStaffMember(role)->_staffID, Staff::kCaretaker) << club->_clubName;
    }
}
