#include "match/custom_formation_manager.h"
#include "match/formation_manager.h"
#include "world/small_world.h"

using enum PlayingPosition;

using Formations = SmallWorld;

TEST_F(Formations, APlaceOnThePitchHasAPositionAndARole)
{
    struct Case
    {
        PitchCoord place;
        PlayingPosition position;
        PlayerRole role;
    };
    for (const auto& [place, position, role] : {
             Case{{10, 0}, GK, PlayerRole::GoalKeeper},
             Case{{10, 1}, GK, PlayerRole::Defender}, // in front of his goal he still is the goalkeeper
             Case{{4, 9}, CB, PlayerRole::Defender},
             Case{{3, 9}, LB, PlayerRole::Defender},
             Case{{17, 10}, RWB, PlayerRole::Midfielder},
             Case{{3, 15}, LM, PlayerRole::Midfielder},
             Case{{10, 16}, CM, PlayerRole::Midfielder},
             Case{{16, 17}, CAM, PlayerRole::Forward},
             Case{{20, 17}, RW, PlayerRole::Forward},
             Case{{10, 28}, CF, PlayerRole::Forward},
         })
    {
        EXPECT_EQ(FormationManager::GetPosForPitchCoord(place), position) << +place.x << "," << +place.y;
        EXPECT_EQ(FormationManager::GetRoleForPitchCoord(place), role) << +place.x << "," << +place.y;
    }
}

TEST_F(Formations, EveryFormationHasAGoalkeeperAndTenOthersAndItsNumbers)
{
    for (int i = 0; i < static_cast<int>(FormationID::Count); ++i)
    {
        const auto formation = static_cast<FormationID>(i);
        int defenders = 0;
        EXPECT_EQ(FormationManager::GetRoleForPos(formation, 0), GK);
        for (int slot = 1; slot <= 10; ++slot)
        {
            const PlayingPosition position = FormationManager::GetRoleForPos(formation, slot);
            EXPECT_NE(position, GK) << i << " slot " << slot;
            defenders += Player::GetRole(position) == PlayerRole::Defender;
        }
        EXPECT_GE(defenders, 3) << i;
        EXPECT_LE(defenders, 5) << i;
    }
    EXPECT_EQ(FormationManager::GetRoleForPos(FormationID::Preset_442, 9), CF);

    // A formation that the user has drawn and named replaces the usual shape of its place.
    CustomFormation& drawn = user->customFormationManager.customFormations[1];
    drawn.positions[4] = {10, 20};
    EXPECT_EQ(FormationManager::GetRoleForPos(FormationID::Custom2, 5), RB);
    drawn.customFormationName = "Pyramid";
    EXPECT_EQ(FormationManager::GetRoleForPos(FormationID::Custom2, 5), CF);
}

TEST_F(Formations, MoveWithTheBallAndTheTactics)
{
    constexpr FormationID k442 = FormationID::Preset_442;
    const std::pair<PitchCoord, PitchCoord> cases[] = {
        {FormationManager::GetPositionOrigin(k442, 9, true), {7, 18}},
        {FormationManager::GetPositionOrigin(k442, 9, DefensiveTactic::DropOff), {7, 16}},
        {FormationManager::GetPositionOrigin(FormationID::Preset_352, 1, Mentality::Attacking), {10, 9}},
        {FormationManager::GetLivePositionOrigin(k442, 9, Mentality::Balanced, {20, 28}), {9, 26}},
        {FormationManager::GetLivePositionOrigin(k442, 10, Mentality::Balanced, {10, 14}), {11, 19}},
        {FormationManager::GetLivePositionOrigin(k442, 0, Mentality::Attacking, {20, 28}), {10, 0}},
        {FormationManager::GetLiveDefPositionOrigin(k442, 1, DefensiveTactic::Balanced, {0, 0}), {3, 2}},
        {FormationManager::GetLiveDefPositionOrigin(k442, 5, DefensiveTactic::DropOff, {10, 15}), {8, 12}},
    };
    for (const auto& [found, expected] : cases)
        EXPECT_EQ(std::pair(+found.x, +found.y), std::pair(+expected.x, +expected.y));
    EXPECT_EQ(FormationManager::GetNextUserFormation(FormationID::Custom3), FormationID::Preset_352);
}

TEST_F(Formations, WithANameOfImpossibleLengthAreRefused)
{
    for (const std::uint8_t highByte : {0x7f, 0xff})
    {
        Bytes block(66);
        block[21] = highByte;
        engine::ByteReader reader("formations", block);
        EXPECT_THROW(user->customFormationManager.Fields(reader), std::runtime_error);
    }
}
