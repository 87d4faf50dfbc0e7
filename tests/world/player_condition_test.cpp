#include "squad/injury_data.h"

#include "messages/ticker_tape_list.h"
#include "world/small_world.h"
#include <cmath>
#include <numeric>

class PlayerCondition : public SmallWorld
{
};

TEST_F(PlayerCondition, DecidesHowMuchOfHisAbilityAPlayerBringsToAMatch)
{
    Player& player = AddPlayer(1, nullptr);
    player._fitness = 100;
    player._matchSharpness = 95;
    player._morale = 80;
    player._behaviour = player._personality = player._aggression = 60;
    const float fresh = player.GetNewStatModifier();
    EXPECT_NEAR(fresh, player.GetWorkRateModifier(), 0.0001f);

    player._fitness = 80;
    EXPECT_NEAR(player.GetNewStatModifier(), 0.96f * fresh, 0.0001f);
    player._fitness = 50; // spent: still nine tenths of himself
    EXPECT_FLOAT_EQ(player.GetNewStatModifier(), 0.9f);
}

TEST_F(PlayerCondition, RestBringsFitnessBackAndSharpnessSettles)
{
    struct Case
    {
        int today, lastUpdate;
        float fitness, sharpness, fitnessAfter, sharpnessAfter;
    };
    // At 24 he regains 5 points of fitness a day.
    for (const Case& c : {
             Case{40, 38, 60, 60, 70, 62},
             Case{40, 30, 60, 99, 99, 96},
             Case{40, 30, 60, 90, 99, 88},
             Case{30, 340, 60, 60, 80, 64}, // last season's day: training began on day 26
             Case{17, 0, 60, 60, 60, 60},   // the season's training hasn't begun
             Case{80, 26, 60, 50, 99, 99},
         })
    {
        Player& player = AddPlayer(1, nullptr, PlayingPosition::CM, 70, 24);
        DateManager::dayIndex = c.today;
        player._lastFitnessUpdate = c.lastUpdate;
        player._fitness = c.fitness;
        player._matchSharpness = c.sharpness;
        player.UpdateMatchModifiers(false);
        EXPECT_FLOAT_EQ(player._fitness, c.fitnessAfter) << c.today << " after " << c.lastUpdate;
        EXPECT_FLOAT_EQ(player._matchSharpness, c.sharpnessAfter) << c.today << " after " << c.lastUpdate;
        EXPECT_FLOAT_EQ(player._fitnessDecrement, -0.26f);
    }
}

TEST_F(PlayerCondition, AnInjuryCostsMoodAndTimeUntilHeReturns)
{
    constexpr int kBrokenToe = 13;
    struct Case
    {
        float morale, after;
    };
    for (const auto [morale, after] : {Case{70, 55}, Case{35, 30}, Case{25, 24}, Case{0, 0}})
    {
        Player& player = AddPlayer(1, nullptr);
        player._morale = morale;
        player.InjurePlayer(kBrokenToe);
        EXPECT_EQ(player.GetEstimatedDaysLeftUntilRecovery(), 10);
        EXPECT_FLOAT_EQ(player._morale, after);
        EXPECT_EQ(player.GetConditionStr(), "Injured, out for up to 2 weeks");
    }

    Player& player = AddPlayer(2, nullptr);
    player._morale = 100;
    player.InjurePlayer(kBrokenToe);
    player.HalfDaysToRecovery();
    EXPECT_EQ(player.GetEstimatedDaysLeftUntilRecovery(), 5);
    int days = 0;
    for (; player.IsInjured(); ++days)
        player.UpdateRecovery();
    EXPECT_EQ(days, 5);
    EXPECT_FLOAT_EQ(player._fitness, 60);
    EXPECT_FLOAT_EQ(player._morale, 87.5f);
}

TEST_F(PlayerCondition, AGoodMedicalCentreSendsLongInjuriesToSpecialists)
{
    constexpr int kDislocatedAnkle = 0;
    Club& club = AddClub(1);
    club._medicalLevel = 5;
    Player& player = AddPlayer(1, &club);
    player._behaviour = 90; // nothing stays behind
    player.InjurePlayer(kDislocatedAnkle);
    EXPECT_FLOAT_EQ(player._fitness, 35);
}

TEST_F(PlayerCondition, EveryInjuryLastsAsLongAsTheUserIsTold)
{
    Player& player = AddPlayer(1, &AddClub(1));
    for (int injury = 0; InjuryData::GetInjuryHealRate(injury) > 0; ++injury)
    {
        player.InjurePlayer(injury);
        const int told = player.GetEstimatedDaysLeftUntilRecovery();
        int days = 0;
        for (; player.IsInjured(); ++days)
            player.UpdateRecovery();
        EXPECT_TRUE(days == told || days == told + 1) << injury << ": told " << told << ", out for " << days;
    }
}

TEST_F(PlayerCondition, ThePhysioReportsEveryReturn)
{
    constexpr int kBrokenToe = 13, kStiffBack = 29;
    Club& club = AddClub(1);
    AddStaff(1, &club, StaffType::Physiotherapist);
    GiveUser(club, UserRole::Coach);
    Player& player = AddPlayer(1, &club);
    for (const auto& [injury, reports] : {std::pair(kStiffBack, 1), std::pair(kBrokenToe, 2)})
    {
        player.InjurePlayer(injury);
        while (player.IsInjured())
            player.UpdateRecovery();
        EXPECT_EQ(std::ranges::count(TickerTapeList::tickerMessages, TickerTapePanelType::PhysioPlayerReturn,
                                     &TickerTapeEntry::panelType),
                  reports);
    }
}

// At 36 every roll ends the career, so the ends count the rolls.
TEST_F(PlayerCondition, ALongInjuryPutsTheCareerOfAnOlderPlayerAtStakeOnce)
{
    constexpr int kLegFracture = 1;
    Club& club = AddClub(1);
    for (const auto& [age, rolls] : {std::pair(26, 0), std::pair(36, 1)})
        for (club._medicalLevel = 1; club._medicalLevel < 5; ++club._medicalLevel)
        {
            Player& player = AddPlayer(age * 10 + club._medicalLevel, &club, PlayingPosition::CM, 70, age);
            player.InjurePlayer(kLegFracture);
            int ends = 0;
            for (; player.IsInjured(); player.UpdateRecovery())
                ends += player.CheckForInjuryRetirement();
            EXPECT_EQ(ends, rolls) << age << " at medical level " << int{club._medicalLevel};
        }
}

TEST_F(PlayerCondition, AVeryUnhappyPlayerRefusesToRenewUntilHeIsContentAgain)
{
    Player& player = AddPlayer(1, &AddClub(1));
    for (const auto& [daysToDeadline, listensAgain] : {std::pair(30, true), {0, true}, {-1, false}})
    {
        player.AdjustMorale(-100);
        EXPECT_EQ(player._morale, 0);
        EXPECT_TRUE(player.GetWontRenewContract());
        player._contractEndDate = DateManager::gameDate.AddDays(player.GetDaysToContractDeadline() + daysToDeadline);
        player.AdjustMorale(std::nanf(""));
        player.AdjustMorale(61);
        EXPECT_TRUE(player.GetWontRenewContract());
        player.AdjustMorale(1);
        EXPECT_EQ(player.GetWontRenewContract(), !listensAgain) << daysToDeadline;
    }

    Player& prospect = AddPlayer(2, nullptr);
    prospect._squadStatus = SquadStatus::Prospects;
    prospect.AdjustMorale(-100);
    EXPECT_FALSE(prospect.GetWontRenewContract());
}

TEST_F(PlayerCondition, MostInjuriesAreMild)
{
    std::array<int, 48> count{};
    for (int i = 0; i < 20000; ++i)
    {
        ++count[InjuryData::GetRandomInjury(false)];
        EXPECT_GE(InjuryData::GetRandomInjury(true), 24);
    }
    EXPECT_NEAR(std::accumulate(count.begin(), count.begin() + 4, 0), 404, 100);
    EXPECT_NEAR(std::accumulate(count.begin() + 24, count.end(), 0), 12121, 400);
    EXPECT_EQ(InjuryData::GetInjuryHealRate(-1), 0);
    EXPECT_EQ(InjuryData::GetInjuryName(48), "");
}
