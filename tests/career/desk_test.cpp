#include "calendar/diary/diary_manager.h"
#include "career/desk/club_health.h"
#include "career/desk/daily_login.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/device/device.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/rewards/daily_rewards.h"
#include "online/support.h"
#include "squad/match_readiness.h"
#include "squad/overview/squad_summary.h"
#include "world/small_world.h"
#include "world/util/utils.h"

#include <gmock/gmock.h>

using engine::Settings;

namespace
{
class Desk : public SmallWorld
{
protected:
    ~Desk() override { Settings::DeleteAll(); }
};
}

TEST_F(Desk, TheHealthCheckJudgesWhatTheUsersRoleIsAbout)
{
    using enum ClubHealth::Health;
    using enum ClubHealth::HintType;
    for (const auto type : ClubHealth::GetHintTypes())
        EXPECT_EQ(ClubHealth::GetHealthText(type, ClubHealth::GetHealth(type)), "") << "without a club";

    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    EXPECT_THAT(ClubHealth::GetHintTypes(), testing::Contains(ManagerRating));
    for (int id = 1; id <= 16; ++id)
        AddPlayer(id, &club, PlayingPosition::CM, id == 1 ? 80 : 70)._matchSharpness = id == 1 ? 50 : 91;
    EXPECT_EQ(ClubHealth::GetHealth(PlayerSharpness), Good) << "the best player doesn't count";
    for (const auto type : {ManagerRating, ManagerMorale})
    {
        EXPECT_EQ(ClubHealth::GetHealth(type), Okay) << "there's none";
        EXPECT_EQ(ClubHealth::GetHealthText(type, Okay), engine::Terms::Get("TipsNoManager"));
    }
    AddStaff(1, &club, StaffType::Manager, 90);
    EXPECT_EQ(ClubHealth::GetHealth(ManagerRating), Good);
    for (int injured = 0; const auto health : {Good, Okay, Okay, Okay, Poor})
    {
        EXPECT_EQ(ClubHealth::GetHealth(Injuries), health) << injured;
        club._squadController->_allPlayers[injured++]->_injuryIndex = 0;
    }

    for (const UserRole role : {UserRole::Director, UserRole::Coach})
    {
        user->userRole = role;
        for (const auto type : ClubHealth::GetHintTypes())
            for (const auto health : {Poor, Okay, Good})
                EXPECT_THAT(ClubHealth::GetHealthText(type, health), testing::EndsWith("."));
    }
    EXPECT_THAT(ClubHealth::GetHintTypes(), testing::Not(testing::Contains(ManagerRating)));
}

TEST_F(Desk, MoraleIsJudgedMoreStrictlyInASquadThanInAManager)
{
    using enum ClubHealth::HintType;
    using enum ClubHealth::Health;
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    Player& player = AddPlayer(1, &club, PlayingPosition::CM, 70);
    Staff& manager = AddStaff(1, &club, StaffType::Manager);
    const struct
    {
        float morale;
        ClubHealth::Health squad, manager;
    } bands[] = {{55, Poor, Poor}, {64, Poor, Okay}, {65, Okay, Okay},
                 {76, Okay, Good}, {80, Okay, Good}, {81, Good, Good}};
    for (const auto& band : bands)
    {
        player._morale = manager._morale = band.morale;
        EXPECT_EQ(ClubHealth::GetHealth(SquadMorale), band.squad) << band.morale;
        EXPECT_EQ(ClubHealth::GetHealth(ManagerMorale), band.manager) << band.morale;
    }
}

TEST_F(Desk, DrillsAreJudgedByTheirMean)
{
    using enum ClubHealth::Health;
    using enum ClubHealth::HintType;
    GiveUser(AddClub(1), UserRole::Manager);
    for (const auto& [others, health] : {std::pair(0.98f, Poor), {1.0f, Okay}, {1.04f, Okay}, {1.07f, Good}})
    {
        user->diary.tacticalEffectiveness.fill(others);
        user->diary.tacticalEffectiveness[DiaryManager::DefendingCrosses] = 0.9f;
        EXPECT_EQ(ClubHealth::GetHealth(TacticalEffectiveness), health) << others;
    }
}

TEST_F(Desk, AMatchAsksForMoreSharpnessThanAManNeeds)
{
    using Item = MatchReadiness::MatchPrepItem;
    DateManager::SetDate(Date(2026, 10, 5));
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Manager);
    for (int id = 1; id <= 24; ++id)
        AddPlayer(id, &club)._squadStatus = id % 2 ? SquadStatus::FirstString : SquadStatus::SecondString;
    for (const float sharpness : {79.0f, 81.0f, 90.0f})
    {
        for (Player* player : club._squadController->_allPlayers)
            player->_matchSharpness = sharpness;
        const bool isRusty = sharpness < 80;
        float score = 0;
        for (const auto& [item, least] : {std::pair(Item::keyPlayersSharpness, 90), {Item::squadPlayersSharpness, 80}})
            EXPECT_EQ(MatchReadiness::GetMatchPrepStatus(item, score) == MatchReadiness::MatchPrepItemState::Bad,
                      sharpness < static_cast<float>(least));
        EXPECT_EQ(ClubHealth::GetHealth(ClubHealth::HintType::PlayerSharpness) == ClubHealth::Health::Poor, isRusty);
        EXPECT_EQ(SquadSummary(club, SquadList::All).SharpnessVerdict() == std::string("SquadSharpImp"), isRusty);
    }
    for (std::size_t i = 0; i < 15; ++i)
        club._squadController->_allPlayers[i]->_matchSharpness = 74; // the mean of all is just 80
    EXPECT_STREQ(SquadSummary(club, SquadList::All).SharpnessVerdict(), "SquadSharpImp");

    DateManager::SetDate(Date(2027, 6, 10));
    EXPECT_STREQ(SquadSummary(club, SquadList::All).SharpnessVerdict(), "SquadSharpnessInSummer");
    for (Player* player : club._squadController->_allPlayers)
        player->_matchSharpness = 85;
    EXPECT_STREQ(SquadSummary(club, SquadList::All).SharpnessVerdict(), "SquadSharpGood");
}

TEST_F(Desk, NobodyIsCalledTiredOnHoliday)
{
    using enum ClubHealth::Health;
    using enum ClubHealth::HintType;
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Coach);
    AddPlayer(1, &club)._fitness = 60;
    const std::string tired = engine::Terms::Get("TipsSquadFitnessPoor");
    DateManager::SetDate(Date(2027, 6, 12));
    EXPECT_EQ(ClubHealth::GetHealth(SquadFitness), Okay);
    EXPECT_NE(ClubHealth::GetHealthText(SquadFitness, Okay), tired);
    DateManager::SetDate(Date(2027, 7, 9));
    EXPECT_EQ(ClubHealth::GetHealth(SquadFitness), Poor);
    EXPECT_EQ(ClubHealth::GetHealthText(SquadFitness, Poor), tired);

    const std::string shortOfMinutes = engine::Terms::Get("SquadSharpImp");
    EXPECT_EQ(ClubHealth::GetHealthText(PlayerSharpness, Poor), shortOfMinutes);
    EXPECT_EQ(ClubHealth::GetHealth(PlayerSharpness), Poor);
    FixtureManager::AddFixture(FixtureManager::NewFriendly(Date(2027, 7, 17), &club, &AddClub(2)));
    EXPECT_NE(ClubHealth::GetHealthText(PlayerSharpness, Okay), shortOfMinutes) << "before the friendlies";
    EXPECT_EQ(ClubHealth::GetHealth(PlayerSharpness), Okay);
}

TEST_F(Desk, CountsTheDaysInARowOnWhichTheUserCameBack)
{
    const Date first(2030, 12, 30);
    // clang-format off
    const struct { int day, coins, streak; bool isRewarded; } kLogins[] = {
        {0, 0, 1, false}, {0, 0, 1, false}, {1, 99'999, 2, true}, {2, 100'000, 3, false}, {1, 0, 3, false}, {4, 0, 1, true},
        {400, 0, 1, true}, {5, 0, 1, false}, {6, 0, 2, true}}; // the clock was a year ahead
    // clang-format on
    for (const auto& [day, coins, streak, isRewarded] : kLogins)
    {
        while (DailyRewards::GiveNext())
            ;
        user->_coins = coins;
        DailyLogin::CheckForDailyBonusAndLoginMsgs({first.AddDays(day), 80'000 - 100 * day});
        EXPECT_EQ(user->ConsecutiveDaysPlayed, streak) << day;
        EXPECT_EQ(DailyRewards::IsRewardPending(), isRewarded) << day;
    }
}

TEST_F(Desk, SupportIsReachedOnlyWhereItIsSetUp)
{
    using enum Support::CodeType;
    std::vector<std::string> opened;
    engine::Device::OpenWith([&](const std::string& address) { opened.push_back(address); });
    Support::Open(Support::Address::Mail);
    EXPECT_EQ(Support::ActivateCode("-1"), invalidCode);
    EXPECT_EQ(Support::ActivateCode(""), invalidCode);

    Settings::SetText("SupportMailAddress", "help@example.org");
    Settings::SetInt("SupportCodeSeed", -2'000'000'000);
    Support::WriteMail("a&bcc=ü", "1\n2");
    EXPECT_THAT(opened, testing::ElementsAre("mailto:help@example.org?subject=a%26bcc%3D%C3%BC&body=1%0A2"));
    const auto codeOf = [](Date day) { return std::to_string(Support::GetCurrentCode(clearEmails, day)); };
    EXPECT_EQ(Support::ActivateCode(codeOf(Date::Today().AddDays(-1))), invalidCode);
    EXPECT_EQ(Support::ActivateCode(codeOf(Date::Today())), clearEmails);
    engine::Device::OpenWith({});
}
