#include "world/small_world.h"

#include <algorithm>

using enum PlayingPosition;

class PlayerRatings : public SmallWorld
{
protected:
    /// A player with these shown values at full growth; pace stays at 70.
    Player& Skilled(PlayingPosition position, float goalkeeping, float defending, float midfielding, float attacking,
                    float finishing, int crossing)
    {
        Player& player = AddPlayer(++_lastId, nullptr, position);
        player.SetGoalkeeping(goalkeeping);
        player.SetDefending(defending);
        player.SetMidfielding(midfielding);
        player.SetAttacking(attacking);
        player.SetFinishing(finishing);
        player.SetPace(70);
        player._crossing = static_cast<std::uint8_t>(crossing);
        player.UpdateOverallRating();
        return player;
    }

    int _lastId = 0;
};

TEST_F(PlayerRatings, AttributesAreStoredAsCodesAndGrowWithThePlayer)
{
    struct Case
    {
        float set;
        int code;
        float shown;
    };
    Player& player = AddPlayer(900, nullptr);
    for (const auto [set, code, shown] :
         {Case{7.9f, 2, 7.7f}, Case{8, 2, 7.7f}, Case{70, 180, 70}, Case{100, 248, 93.8f}})
    {
        player.SetDefending(set);
        EXPECT_EQ(player.m_defending, code) << set;
        EXPECT_NEAR(player.GetDefending(), shown, 0.001f) << set;
    }
    player.SetPace(70);
    player._cumulativeGrowth = 0.5f;
    EXPECT_NEAR(player.GetDefending(), 46.9f, 0.001f);
    EXPECT_NEAR(player.GetPace(), 70, 0.001f);
}

TEST_F(PlayerRatings, PaceFadesFromTheMonthAfterThe32ndBirthday)
{
    Player& player = AddPlayer(900, nullptr);
    player.SetPace(70);
    struct Case
    {
        Date born;
        int month;
        float share;
    };
    // It is June 2026.
    for (const auto& [born, month, share] : {Case{Date(1994, 7, 1), 384, 1}, Case{Date(1994, 6, 30), 385, 0.995f},
                                             Case{Date(1991, 3, 1), 424, 0.8f}, Case{Date(1986, 1, 1), 486, 0.8f}})
    {
        player.SetDateOfBirth(born);
        EXPECT_EQ(player.GetGrowthMonth(), month);
        EXPECT_NEAR(player.GetPace(), 70 * share, 0.01f) << month;
    }
    player.SetDateOfBirth(Date(2000, 6, 24));
    EXPECT_EQ(player.GetAge(), 25);
    player.SetDateOfBirth(Date(2000, 6, 22));
    EXPECT_EQ(player.GetAge(), 26);
}

TEST_F(PlayerRatings, EveryPositionRatesAnEvenPlayerTheSame)
{
    for (int i = 0; i < 14; ++i)
    {
        Player& player = Skilled(static_cast<PlayingPosition>(i), 70, 70, 70, 70, 70, 60);
        EXPECT_NEAR(player._overall, 71.75f, 0.01f) << i;
        EXPECT_NEAR(player.GetPotential(), Player::IsWidePosition(player._position) ? 70 : 71.75f, 0.01f) << i;
        EXPECT_LE(player.GetRatingForPosition(player._position), player._overall - 1) << i;
    }
}

TEST_F(PlayerRatings, OutOfPositionAPlayerIsWorthLess)
{
    Player& back = Skilled(CB, 20, 80, 70, 60, 55, 60);
    EXPECT_NEAR(back._overall, 1.025f * (72 + 4.9f + 0.9f + 0.825f), 0.3f);
    const float asBack = back.GetRatingForLocation({10, 6});
    const float inFront = back.GetRatingForLocation({10, 12}, {.asIfAtHome = true});
    EXPECT_NEAR(back.GetRatingForLocation({10, 12}), inFront - 1, 0.001f);
    EXPECT_GT(asBack, inFront);
    EXPECT_NEAR(back.GetRatingForLocation({10, 0}, {.asIfAtHome = true}), back.GetGoalkeeping() * 1.025f * 1.025f,
                0.001f);
    EXPECT_NEAR(back.GetRatingForLocation({10, 0}), back.GetGoalkeeping() * 1.025f * 1.025f - 2, 0.001f);

    // An attacking midfielder is rated by where he stands: among the central midfielders.
    Player& playmaker = Skilled(CAM, 20, 60, 80, 75, 76, 60);
    EXPECT_FLOAT_EQ(playmaker.GetRatingForPosition(CAM, {.asIfAtHome = true}),
                    playmaker.GetRatingForPosition(CM, {.asIfAtHome = true}));

    Player& keeper = Skilled(GK, 80, 30, 30, 30, 30, 30);
    EXPECT_EQ(keeper.PositionalModifier(CB), 0);
    std::vector<PlayingPosition> options = {CB};
    std::vector<int> ratings = {1};
    keeper.GetPotentialPositions(options, ratings);
    EXPECT_TRUE(options.empty() && ratings.empty());
    back.GetPotentialPositions(options, ratings);
    EXPECT_EQ(options.size(), 4u);
    EXPECT_TRUE(std::ranges::is_sorted(ratings, std::greater()));
}

TEST_F(PlayerRatings, StrengthsCrossingAndFootSuggestAPosition)
{
    struct Case
    {
        float goalkeeping, defending, midfielding, attacking;
        int crossing;
        Side foot;
        PlayingPosition best;
    };
    using enum Side;
    for (const Case& c : {
             Case{80, 30, 30, 30, 40, Right, GK},
             Case{20, 80, 70, 60, 60, Right, CB},
             Case{20, 80, 70, 60, 80, Right, RB},
             Case{20, 80, 70, 60, 80, RightPrefersLeft, LB},
             Case{20, 80, 76, 75, 80, LeftPrefersRight, RWB},
             Case{20, 70, 70, 60, 60, Right, CDM}, // as strong in midfield as in defence: a midfielder
             Case{20, 70, 80, 72, 60, Right, CM},
             Case{20, 60, 80, 70, 60, Right, CAM},
             Case{20, 60, 80, 70, 75, Left, LM},
             Case{20, 60, 70, 70, 60, Right, CF}, // as strong in attack as in midfield: a forward
             Case{20, 60, 70, 80, 75, Right, RW},
         })
    {
        Player& player = Skilled(CM, c.goalkeeping, c.defending, c.midfielding, c.attacking, 60, c.crossing);
        player._dominantFoot = c.foot;
        EXPECT_EQ(player.GetBestPosition(), c.best) << Player::GetExactRoleString(c.best);
    }
}

TEST_F(PlayerRatings, ASecondPositionMustComeCloseToTheFirst)
{
    Player& anchor = Skilled(CDM, 20, 78, 80, 60, 55, 60);
    EXPECT_EQ(anchor.GetSecondaryPosition(), CB);
    EXPECT_TRUE(anchor.IsSuitableForRole(CDM, false));
    EXPECT_FALSE(anchor.IsSuitableForRole(CB, true)); // not noted in his record yet
    EXPECT_EQ(Skilled(GK, 80, 30, 30, 30, 30, 30).GetSecondaryPosition(), Count);
}
