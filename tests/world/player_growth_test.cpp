#include "squad/development/player_boosts.h"
#include "world/player/dominant_foot.h"
#include "world/player/origin.h"
#include "world/small_world.h"

using enum PlayingPosition;

class PlayerGrowth : public SmallWorld
{
protected:
    /// How much he grew in a month.
    static float Month(Player& player)
    {
        const float before = player._cumulativeGrowth;
        player.ApplyGrowth();
        return player._cumulativeGrowth - before;
    }
};

TEST_F(PlayerGrowth, TheYoungCatchUpAndTheOldDecline)
{
    struct Case
    {
        const char* who;
        int age;
        float growth;
        int behaviour;
        float gained;
    };
    // Free agents are coached as well as their own potential.
    for (const Case& c : {
             Case{"an 18-year-old behind his age", 18, 0.5f, 60, 1.904f * 0.0025f},
             Case{"an 18-year-old ahead of it", 18, 0.9f, 60, 0.68f / 0.9f * 0.0025f},
             Case{"a model professional", 22, 0.85f, 90, 1.03f * 0.0045f},
             Case{"a 25-year-old beyond his potential", 25, 1.02f, 60, 0.25f * 0.0025f},
             Case{"a 35-year-old", 35, 0.9f, 60, -0.008f},
             Case{"a 35-year-old who doesn't care", 35, 0.9f, 10, -0.0088f},
         })
    {
        Player& player = AddPlayer(1, nullptr, CM, 70, c.age);
        player._cumulativeGrowth = c.growth;
        player._behaviour = static_cast<std::uint8_t>(c.behaviour);
        player.UpdateOverallRating();
        const float before = player._overall;
        EXPECT_NEAR(Month(player), c.gained, 0.00002f) << c.who;
        EXPECT_EQ(player._overall > before, c.gained > 0) << c.who;
    }
}

TEST_F(PlayerGrowth, APaidBoostNeverSlowsAnybodyDown)
{
    for (const float growth : {0.55f, 0.7f, 0.85f, 0.97f})
    {
        Player &usual = AddPlayer(1, nullptr, CM, 70, 21), &boosted = AddPlayer(2, nullptr, CM, 70, 21);
        user->userMessageData.playersGivenGrowthBoost = {boosted._pID};
        usual._cumulativeGrowth = boosted._cumulativeGrowth = growth;
        const bool isNeedless = PlayerBoosts::GrowthHint(usual) == std::string("LiftGrowthNeedlessHint");
        const float with = Month(boosted), without = Month(usual);
        EXPECT_GE(with, without) << growth;
        EXPECT_EQ(isNeedless, with == without) << "he is told before he pays";
    }
}

TEST_F(PlayerGrowth, NobodyGrowsPastTheBestInTheWorldAndTheRetiredStayAsTheyAre)
{
    Player& star = AddPlayer(1, nullptr, CM, 70, 20);
    star.SetMidfielding(94);
    star.SetDefending(94);
    star.SetAttacking(94);
    star.SetFinishing(94);
    star._cumulativeGrowth = 0.85f;
    star.UpdateOverallRating();
    for (int month = 0; month < 200; ++month)
        star.ApplyGrowth();
    EXPECT_GT(star._overall, 92);
    EXPECT_LT(star._overall, 94);

    Player& retired = AddPlayer(2, nullptr, CM, 70, 40);
    retired._clubID = -2;
    EXPECT_EQ(Month(retired), 0);
}

TEST_F(PlayerGrowth, TheUsersPlayersNeedTraining)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Manager);
    Player& trained = AddPlayer(1, &club, CM, 70, 20);
    Player& idle = AddPlayer(2, &club, CM, 70, 20);
    trained._cumulativeGrowth = idle._cumulativeGrowth = 0.75f;
    user->userMessageData.monthlyPlayerGrowth[1] = 0.5f;
    EXPECT_NEAR(Month(trained) / Month(idle), 1.2f / 0.7f, 0.01f);

    // Elsewhere a changed profile means a new natural position; the user decides himself.
    idle.SetDefending(90);
    idle.ApplyGrowth();
    EXPECT_EQ(idle._position, CM);
    Player& other = AddPlayer(3, &AddClub(2), CM, 70, 20);
    other.SetDefending(90);
    other.ApplyGrowth();
    EXPECT_EQ(other._position, CB);
}

TEST_F(PlayerGrowth, NewPlayersFitTheirPositionAgeAndTalent)
{
    for (int position = 0; position < 14; ++position)
        for (const int talent : {30, 60, 78, 99})
            for (int i = 0; i < 20; ++i)
            {
                Player player;
                const std::string surname = Origin::Of(Country::England).surname;
                player._playerName = "X" + surname;
                player._lastClubID = 7;
                player._wontRenew = true;
                const auto target = static_cast<PlayingPosition>(position);
                player.GenerateAsNewPlayer(talent, target, Country::England, 17, 1);

                // Neighbours may come out: a full-back for a wing-back.
                EXPECT_EQ(player.GetRole(), Player::GetRole(target)) << position;
                EXPECT_EQ(Player::IsWidePosition(player._position), Player::IsWidePosition(target)) << position;
                EXPECT_NEAR(player.GetPotential(), std::clamp(talent, 45, 92), 8) << position;
                EXPECT_GE(player._cumulativeGrowth, 0.68f);
                EXPECT_LE(player._cumulativeGrowth, talent > 80 ? 0.82f : 0.86f);
                EXPECT_NEAR(player._overall, player.GetPotential() * player._cumulativeGrowth, 6);
                EXPECT_EQ(player.GetAge(), 17);
                EXPECT_EQ(player._fitness, 65);
                EXPECT_EQ(player._clubID, Club::FREE_AGENT);
                EXPECT_TRUE(player._playerName.ends_with(surname));
                EXPECT_FALSE(player.GetWontRenewContract());
                EXPECT_NE(player._lastClubID, 7);
                EXPECT_GE(player._height, 170);
                EXPECT_GE(player._weight, 60);
            }
}

TEST_F(PlayerGrowth, NewcomersHaveAnyInitial)
{
    std::set<char> initials;
    for (int i = 0; i < 200; ++i)
    {
        Player player;
        player.GenerateAsNewPlayer(60, CM, Country::Serbia, 17, 1);
        Staff member;
        member.InitialiseAsNewStaffMember(60, Country::Serbia, StaffType::Manager);
        initials.insert({player._playerName.front(), member._name.front()});
    }
    EXPECT_EQ(initials.size(), 26u);
}

TEST_F(PlayerGrowth, NewcomersPlayOnTheFlankThatIsShortOfThemWhosesoeverRecordTheyGet)
{
    using enum PlayingPosition;
    Player& player = AddPlayer(1, nullptr);
    for (const PlayingPosition wanted : {LB, RB, LM, RM, LW, RW})
        for (const Side formerFoot : {Side::Left, Side::Right, Side::LeftPrefersRight, Side::RightPrefersLeft})
        {
            player._dominantFoot = formerFoot;
            player.GenerateAsNewPlayer(70, wanted, Country::England, 17, Club::FREE_AGENT);
            EXPECT_EQ(player._position, wanted) << engine::NameOf(formerFoot);
        }
}

TEST_F(PlayerGrowth, NewcomersKickWithTheFootOfTheirPositionWhosesoeverRecordTheyGet)
{
    struct Case
    {
        PlayingPosition wanted;
        int fewest, most; // left-footed men of a hundred
    };
    Player& player = AddPlayer(1, nullptr);
    for (const Case& c : {Case{LB, 70, 95}, {RB, 0, 20}, {CM, 10, 40}, {GK, 10, 40}})
    {
        int leftFooted = 0;
        for (int i = 0; i < 100; ++i)
        {
            player.GenerateAsNewPlayer(70, c.wanted, Country::England, 17, Club::FREE_AGENT);
            leftFooted += IsLeftFooted(player);
        }
        EXPECT_TRUE(leftFooted >= c.fewest && leftFooted <= c.most) << leftFooted << " as " << engine::NameOf(c.wanted);
    }
}

TEST_F(PlayerGrowth, RetrainingMakesHimAboutAsGoodElsewhere)
{
    struct Case
    {
        PlayingPosition to;
        Side foot, footAfter;
    };
    using enum Side;
    for (const Case& c : {Case{GK, Left, Left}, Case{CB, Right, Right}, Case{LB, Right, RightPrefersLeft},
                          Case{RWB, Left, LeftPrefersRight}, Case{CDM, Right, Right}, Case{CM, Right, Right},
                          Case{LM, LeftPrefersRight, Left}, Case{CAM, Right, Right}, Case{RW, RightPrefersLeft, Right},
                          Case{CF, Left, Left}})
    {
        Player& player = AddPlayer(1, nullptr, CM);
        player._dominantFoot = c.foot;
        player.SetPace(60);
        PlayingPosition actual{};
        const int preview = player.GetRetrainForNewPositionExactRating(70, c.to, actual);
        EXPECT_NEAR(preview, 72, 2) << "never worse";
        EXPECT_EQ(actual, c.to);
        EXPECT_EQ(player._position, CM);
        EXPECT_EQ(player.m_defending, 180);

        player.RetrainForNewPosition(70, c.to);
        EXPECT_EQ(player._position, c.to);
        EXPECT_EQ(player._dominantFoot, c.footAfter);
        EXPECT_EQ(player.GetPace() > 65, Player::IsWidePosition(player._position));
    }
}

TEST_F(PlayerGrowth, ABaseLevelFromTheWorldFileBecomesGrowth)
{
    Player& shipped = AddPlayer(1, nullptr);
    shipped._baseLevel = 60;
    shipped._overall = 0.8f * shipped.GetPotential();
    engine::ByteWriter file;
    shipped.Fields(file);
    data->ReadPlayers(file.Take());
    Player& player = *data->Players.back();
    EXPECT_EQ(player._baseLevel, 0);
    EXPECT_NEAR(player.GetCurrentGrowth(), 0.8f, 0.001f);
    player.AlterPotential(0.5f);
    EXPECT_EQ(player.m_pace, 90);
}
