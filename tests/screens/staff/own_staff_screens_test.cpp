#include "driven_test.h"
#include "show/staff.h"
#include "squad/squad_controller.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

using OwnStaffScreens = DrivenTest;

TEST_F(OwnStaffScreens, AnAcademyManagerTakesTheHeadCoachsJobOnlyWhenItIsAStepUp)
{
    Play("career chairman\n do house-in-order\n push #primary #answers/button until #advance\n do answer-mail");
    Club& club = *MyClub();
    Staff* mover = club.GetStaffMember(StaffType::AcademyManager);
    ASSERT_TRUE(mover);
    mover->_attribute1 = mover->_attribute2 = mover->_attribute3 = mover->_attribute4 = mover->_attribute5 = 10;
    mover->SetContract(Date(2026, 7, 1), Date(2028, 6, 30));
    mover->_morale = 100;
    Play("tap #more\n tap #Staff\n tap Head coach\n tap Contract\n tap #terminate\n wait 0.5\n tap Accept");

    const std::string offer = "tap #newRole\n wait 0.5\n";
    Play("until @Staff_Panel\n tap Academy manager\n tap Contract\n" + offer +
         "see \"He'd rather keep the job he has\"\n tap Head coach\n wait 2\n tap OK");
    EXPECT_EQ(club.GetStaffMember(StaffType::AcademyManager), mover);

    mover->SetContract(Date(2024, 7, 1), Date(2028, 6, 30));
    Play(offer + "tap Head coach\n until #stepper.more");
    for (int rise = 0; rise < 12; ++rise)
        Play("tap #stepper.more");
    Play("push #accept #line #answers/button until #advance\n flawless");
    EXPECT_EQ(club.GetStaffMember(StaffType::HeadCoach), mover);
    EXPECT_TRUE(club._staffController->IsVacant(StaffType::AcademyManager));
}

TEST_F(OwnStaffScreens, AnEmptyManagersPostLeadsToThoseWhoCouldFillItAndNobodyJudgesACaretaker)
{
    Play("career chairman\n do house-in-order\n push #primary #answers/button until #advance\n do answer-mail");
    StaffController& staff = *MyClub()->_staffController;
    staff.Fire(staff.GetStaffMember(StaffType::Manager));
    Play("tap #more\n tap #home\n see In you\n miss In the manager");
    Play("tap #more\n tap #Board\n see The fans' confidence in you\n miss confidence in the manager\n miss morale\n "
         "back");
    Play("tap #more\n miss Your manager\n tap Find a manager\n see @StaffTransferMarket_Panel\n flawless");
}

TEST_F(OwnStaffScreens, AManagerFindsEverybodyWhoIsPaid)
{
    Play("career manager");
    ASSERT_FALSE(MyClub()->_staffController->IsVacant(StaffType::CommercialManager));
    Play("tap #more\n tap #Staff\n see Commercial manager\n flawless");
}

TEST_F(OwnStaffScreens, TheSportsScientistShowsTheFirstTeamPlayersOfWhomHeSpeaksBeforeAMatch)
{
    Play("career director");
    SquadController& squad = *MyClub()->_squadController;
    for (Player* player : squad._allPlayers)
        player->_fitness = player->_matchSharpness = 100;
    Play("tap #more\n tap #Staff\n tap Sports scientist\n miss #unfit/boost\n miss #rusty/boost\n see Nobody to worry "
         "about");
    EXPECT_FALSE(squad.RequestPlayerBoostPreMatch());

    const std::vector<Player*> regulars = squad.GetFirstStringPlayers();
    (*std::ranges::find_if_not(regulars, &Player::IsInjured))->_fitness = 75;
    squad.GetSurplusAndReservePlayers().front()->_matchSharpness = 75;
    EXPECT_TRUE(squad.RequestPlayerBoostPreMatch());
    Play("back\n tap Sports scientist\n see #unfit/boost\n see Nobody to worry about\n flawless");
}

TEST_F(OwnStaffScreens, WhoSignsAtAPressSaysFirstWhomThatDisappoints)
{
    Play("career director");
    StaffController& staff = *MyClub()->_staffController;
    if (!staff.IsVacant(StaffType::Physiotherapist))
        staff.Fire(staff.GetStaffMember(StaffType::Physiotherapist));
    const std::vector<Staff*>& people = DataManager::Instance()->Staffs;
    const auto free =
        std::ranges::find_if(people, [](const Staff* person) { return StaffRecruitment::CanQuickHire(*person); });
    ASSERT_NE(free, people.end());
    Staff& candidate = **free;
    for (const auto& [rating, sees] : {std::pair{20, "see"}, {99, "miss"}})
    {
        candidate._rating = rating;
        Show::StaffProfile(&candidate);
        Play("until #quickHire\n" + std::string(sees) + " His rating is below our squad's\n back\n flawless");
    }

    // A post that our ground has no room for yet.
    if (!staff.IsVacant(StaffType::OverseasScout))
        staff.Fire(staff.GetStaffMember(StaffType::OverseasScout));
    MyClub()->_scoutingLevel = 1;
    candidate._position = StaffType::OverseasScout;
    Show::StaffProfile(&candidate);
    Play("until #quickHire\n see Your scouting network has to reach");
    EXPECT_THAT(Refusal("tap #quickHire"), testing::HasSubstr("is off"));
}
