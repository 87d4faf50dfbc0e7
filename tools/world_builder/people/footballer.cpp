#include "people/footballer.h"

#include "chance.h"
#include "world/player/dominant_foot.h"

#include <array>

using enum PlayingPosition;

namespace
{
struct Range
{
    float low, high;
    float Draw() const { return engine::Random::Real(low, high); }
};

/// A kind of player: his other skills as shares of the one he lives from, and how fast he is.
struct Profile
{
    PlayingPosition position;
    Range defending, midfield, attacking, finishing;
    Range pace;
    float share;
};

constexpr Range kFull = {1, 1};
constexpr Profile kProfiles[] = {
    {GK, {0.3f, 0.42f}, {0.3f, 0.5f}, {0.25f, 0.38f}, {0.25f, 0.35f}, {32, 60}, 1},

    {CB, kFull, {0.58f, 0.72f}, {0.5f, 0.66f}, {0.52f, 0.68f}, {42, 66}, 3}, // stopper
    {CB, kFull, {0.82f, 0.92f}, {0.7f, 0.84f}, {0.6f, 0.76f}, {52, 76}, 2},  // builds from the back
    {LB, kFull, {0.76f, 0.88f}, {0.72f, 0.88f}, {0.6f, 0.8f}, {62, 86}, 1},
    {RB, kFull, {0.76f, 0.88f}, {0.72f, 0.88f}, {0.6f, 0.8f}, {62, 86}, 1},
    {LWB, kFull, {0.9f, 0.96f}, {0.94f, 0.99f}, {0.82f, 0.94f}, {74, 90}, 1},
    {RWB, kFull, {0.9f, 0.96f}, {0.94f, 0.99f}, {0.82f, 0.94f}, {74, 90}, 1},

    {CDM, {0.9f, 0.98f}, kFull, {0.64f, 0.78f}, {0.55f, 0.72f}, {46, 74}, 3},  // ball winner
    {CDM, {0.87f, 0.92f}, kFull, {0.74f, 0.81f}, {0.62f, 0.78f}, {44, 70}, 2}, // sets the pace from deep
    {CM, {0.82f, 0.92f}, kFull, {0.8f, 0.92f}, {0.72f, 0.88f}, {50, 82}, 1},
    {CAM, {0.55f, 0.78f}, kFull, {0.9f, 0.98f}, {0.82f, 1.02f}, {52, 84}, 1},
    {LM, {0.7f, 0.88f}, kFull, {0.8f, 0.95f}, {0.72f, 0.9f}, {66, 88}, 1},
    {RM, {0.7f, 0.88f}, kFull, {0.8f, 0.95f}, {0.72f, 0.9f}, {66, 88}, 1},

    {LW, {0.45f, 0.72f}, {0.76f, 0.92f}, kFull, {0.84f, 0.98f}, {72, 93}, 1},
    {RW, {0.45f, 0.72f}, {0.76f, 0.92f}, kFull, {0.84f, 0.98f}, {72, 93}, 1},
    {CF, {0.35f, 0.55f}, {0.6f, 0.76f}, kFull, {0.98f, 1.06f}, {62, 91}, 3}, // lives for goals
    {CF, {0.5f, 0.7f}, {0.72f, 0.88f}, kFull, {0.92f, 1.02f}, {46, 74}, 2},  // holds the ball up
};

/// Body heights in centimetres, by position.
constexpr Range kHeights[] = {
    {185, 199}, {182, 198}, {170, 185}, {170, 185}, {170, 184}, {170, 184}, {174, 192},
    {170, 190}, {168, 185}, {168, 185}, {167, 186}, {166, 185}, {166, 185}, {173, 196},
};

const Profile& PickProfile(PlayingPosition position)
{
    std::vector<float> shares;
    for (const Profile& profile : kProfiles)
        shares.push_back(profile.position == position ? profile.share : 0);
    return kProfiles[PickByWeight(shares)];
}

struct Skills
{
    float goalkeeping, defending, midfield, attacking, finishing;
};

Skills DrawSkills(const Profile& profile)
{
    Skills skills = {engine::Random::Real(0.2f, 0.3f), profile.defending.Draw(), profile.midfield.Draw(),
                     profile.attacking.Draw(), profile.finishing.Draw()};
    if (profile.position == GK)
        skills.goalkeeping = 1;
    return skills;
}

void ApplySkills(Player& player, const Skills& skills, float main)
{
    player.SetGoalkeeping(skills.goalkeeping * main);
    player.SetDefending(skills.defending * main);
    player.SetMidfielding(skills.midfield * main);
    player.SetAttacking(skills.attacking * main);
    player.SetFinishing(skills.finishing * main);
    player._cumulativeGrowth = 1;
    player.UpdateOverallRating();
}

/// Draws until the skills make the position: the game moves a man whose skills say that he belongs elsewhere.
void LearnTheGame(Player& player, const Footballer& wanted)
{
    constexpr int kTries = 60;
    const Profile& profile = PickProfile(wanted.position);
    player.SetPace(profile.pace.Draw());
    const bool wide = Player::IsWidePosition(wanted.position);
    player._crossing =
        static_cast<std::uint8_t>(wide ? engine::Random::Between(75, 91) : engine::Random::Between(42, 73));
    for (int i = 0; i < kTries; ++i)
    {
        const Skills skills = DrawSkills(profile);
        float main = wanted.potential;
        for (int step = 0; step < 3; ++step)
        {
            ApplySkills(player, skills, main);
            main *= wanted.potential / std::max(player._overall, 1.0f);
        }
        if (player.GetBestPosition() == wanted.position)
            return;
    }
}

void GrowBody(Player& player)
{
    const Range height = kHeights[static_cast<int>(player._position)];
    const float tall = Around((height.low + height.high) / 2, (height.high - height.low) / 2);
    const float bodyMass = engine::Random::Real(21.6f, 24.6f);
    player._height = static_cast<std::uint8_t>(tall);
    player._weight = static_cast<std::uint8_t>(bodyMass * tall * tall / 10000);
}

void FormCharacter(Player& player)
{
    using engine::Random;
    player._personality = static_cast<std::uint8_t>(Random::Below(30, 90));
    player._behaviour = static_cast<std::uint8_t>(
        Random::Below(std::max<int>(player._personality, 25) - 5, std::min<int>(player._personality, 80) + 10));
    player._aggression =
        static_cast<std::uint8_t>(Random::Real(20, static_cast<float>(std::min(player._behaviour + 10, 90))));
    player._preferredPlaystyle = static_cast<std::int8_t>(Random::Between(1, 4));
    player._morale = Around(68, 14);
    player._fitness = Around(72, 9);
    player._matchSharpness = Around(56, 6); // the rules know nothing below 50
}

Date BornFor(int age)
{
    constexpr Date kStart(2026, 6, 23);
    return kStart.AddYears(-age).AddDays(-engine::Random::Between(0, 363));
}
}

float UsualGrowth(int age)
{
    // From 17 on, as measured in a world that has run for twenty years. Few play on after 34.
    constexpr float kByAge[] = {0.775f, 0.8f,   0.835f, 0.875f, 0.922f, 0.97f,  1.004f, 1.019f, 1.028f,
                                1.034f, 1.036f, 1.036f, 1.036f, 1.036f, 1.031f, 1.022f, 1.003f, 0.963f};
    constexpr int kFirst = 17, kLast = 34;
    return kByAge[std::clamp(age, kFirst, kLast) - kFirst] - 0.01f * static_cast<float>(std::max(age - kLast, 0));
}

std::unique_ptr<Player> MakeFootballer(const Footballer& wanted)
{
    auto player = std::make_unique<Player>();
    player->_position = wanted.position;
    player->_dominantFoot = DrawFoot(wanted.position);
    player->_dob = BornFor(wanted.age);
    do // rounding can tip a man between two positions as he grows
    {
        LearnTheGame(*player, wanted);
        SetRatingToday(*player, wanted.rating);
    } while (player->GetBestPosition() != wanted.position);
    GrowBody(*player);
    FormCharacter(*player);
    return player;
}

void SetRatingToday(Player& player, float rating)
{
    constexpr int kSteps = 3; // pace doesn't grow, so the rating follows growth only nearly
    for (int i = 0; i < kSteps; ++i)
    {
        const float growth = player._cumulativeGrowth * rating / std::max(player._overall, 1.0f);
        player._cumulativeGrowth = std::clamp(growth, 0.4f, Player::maxAllowedGrowth);
        player.UpdateOverallRating();
    }
    player._secondaryPosition = player.GetSecondaryPosition();
}
