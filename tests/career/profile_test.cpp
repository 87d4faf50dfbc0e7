#include "career/profile/duties.h"
#include "career/profile/renaming.h"
#include "engine/text/text_util.h"
#include "online/fake_service.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

using Profile = SmallWorld;

TEST(TypedNames, AreStoredAsTheyCanBeSeenOrRefusedWithASentence)
{
    const std::pair<std::string, std::string> fit[] = {
        {"  Anne \t Marie\n", "Anne Marie"},
        {"O'Neill-Ünal", "O'Neill-Ünal"},
        {std::string("A\0B\x1b\u202E\xff", 8), "AB"},
        {engine::ToText(std::u32string(70'000, U'김')),
         engine::ToText(std::u32string(TypedName::kMostCharacters, U'김'))}};
    for (const auto& [typed, stored] : fit)
    {
        EXPECT_EQ(TypedName(typed).Text(), stored);
        EXPECT_EQ(TypedName(typed).Refusal(), "");
    }
    for (const char* typed : {"", "  \u3000\u200B ", "<color=#FF0000>Red", "{0}"})
        EXPECT_THAT(TypedName(typed).Refusal(), testing::EndsWith(".")) << typed;
}

TEST_F(Profile, APersonKeepsHisNameUntilBothHalvesOfTheNewOneWillDo)
{
    Player& player = AddPlayer(1, &AddClub(1));
    const Renaming renaming{.editPlayer = &player};
    player._playerName = "J.St. Clair";
    EXPECT_EQ(std::pair(renaming.Initial(), renaming.Name()), std::pair(std::string("J"), std::string("St. Clair")));
    player._playerName = "Zico";
    EXPECT_FALSE(renaming.Store(renaming.Name(), renaming.Initial()));
    EXPECT_FALSE(renaming.Store(" ", "A"));
    EXPECT_EQ(player._playerName, "Zico");
    EXPECT_TRUE(renaming.Store("Zico", "A"));
    EXPECT_EQ(player._playerName, "A.Zico");
}

TEST_F(Profile, AClubKeepsALongNameThatIsConfirmed)
{
    Club& club = AddClub(1);
    const std::string name = club._clubName = "Académico de Castro da Feira",
                      ground = club._ground = "Estádio Municipal de Serra das Gerais";
    for (const Renaming& renaming : {Renaming{.editClub = &club}, {.editClub = &club, .editMainName = false}})
        EXPECT_TRUE(renaming.Store(renaming.Name()));
    EXPECT_EQ(std::pair(club._clubName, club._ground), std::pair(name, ground));
}

TEST_F(Profile, TheUserAndHisRecordAmongTheStaffGoByOneName)
{
    FakeService service;
    Staff* himself = user->GetYourselfAsManager(1, 0);
    Renaming{.editStaff = himself}.Store("Brandt", "K");
    EXPECT_EQ(user->GetFullName(), "K Brandt");
    EXPECT_THAT(service.displayNames, testing::ElementsAre("0000000000K.Brandt"));
    Renaming{.editMainName = false}.Store("Lena");
    EXPECT_EQ(himself->_name, "L.Brandt");
}

TEST_F(Profile, DutiesFollowTheRoleAndWhatTheManagerWasPromised)
{
    user->userRole = UserRole::Coach;
    EXPECT_THAT(Duties::OfUser(), testing::ElementsAre(Duty::LoaningOutPlayers, Duty::HireSupportStaff,
                                                       Duty::HireMinorStaff, Duty::Friendlies, Duty::WatchU23Matches));
    Duties::Change(Duty::HireSupportStaff);
    EXPECT_TRUE(user->hireSupportStaff);

    user->userRole = UserRole::Director;
    user->_managerHireConditions = RUDUser::ManagerControl::HireMinorStaff;
    Duties::Change(Duty::HireSupportStaff);
    EXPECT_TRUE(user->hireSupportStaff);
    EXPECT_EQ(Duties::SettingOf(Duty::HireSupportStaff), "Manager");
    EXPECT_EQ(Duties::SettingOf(Duty::Philosophy), "You");
    EXPECT_THAT(Duties::OfUser(), testing::Not(testing::Contains(Duty::HireMinorStaff)));

    user->transferOfferCutOffVal = 0.6f;
    for (const char* share : {"70%", "30%", "40%", "50%", "60%", "70%"})
    {
        Duties::Change(Duty::TransferOfferCutOff);
        EXPECT_THAT(Duties::SettingOf(Duty::TransferOfferCutOff), testing::StartsWith(share));
    }
}
