#include "people/staffs.h"

#include "chance.h"
#include "world/avatar_seed.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <array>

using enum StaffType;

namespace
{
/// People without a club, by the job they look for.
struct Seekers
{
    StaffType role;
    int people;
};
constexpr Seekers kSeekers[] = {
    {Manager, 520},        {AssistantManager1, 130}, {HeadCoach, 90},         {AcademyManager, 70},  {U23Manager, 60},
    {Physiotherapist, 24}, {HeadScout, 24},          {CommercialManager, 24}, {SportsScientist, 24}, {GKCoach, 24},
    {OverseasScout, 16},   {YouthScout, 16},
};

/// Formations that suit the men a squad has: wingers, wide midfielders or wing-backs.
using F = FormationID;
constexpr F kWithWingers[] = {F::Preset_433,  F::Preset_433,  F::Preset_4231, F::Preset_4231,
                              F::Preset_433F, F::Preset_4213, F::Preset_343};
constexpr F kWithWideMidfielders[] = {F::Preset_442, F::Preset_442,  F::Preset_4411,
                                      F::Preset_451, F::Preset_4141, F::Preset_442D};
constexpr F kWithWingBacks[] = {F::Preset_352, F::Preset_532, F::Preset_3412, F::Preset_3421, F::Preset_541};

// How many coaches hold each view, in the order of its settings. Patience brings fewer shots and more goals: these
// shares, and the clubs' styles, decide what a weekend's scores look like (docs/matches.md).
constexpr float kStyleShares[] = {0, 0.48f, 0.3f, 0.11f, 0.11f};
constexpr float kShootingShares[] = {0.62f, 0.28f, 0.1f};
constexpr float kCrossingShares[] = {0.35f, 0.4f, 0.25f};

F FormationFor(const DataManager& world, const Club& club)
{
    using enum PlayingPosition;
    std::array<int, static_cast<int>(PlayingPosition::Count)> men{};
    for (const Player* player : world.Players)
        if (player->_currentClub == &club)
            ++men[static_cast<int>(player->_position)];
    const auto count = [&](PlayingPosition left, PlayingPosition right) {
        return men[static_cast<int>(left)] + men[static_cast<int>(right)];
    };
    if (count(LWB, RWB) > 1)
        return Pick(kWithWingBacks);
    return count(LM, RM) > count(LW, RW) ? Pick(kWithWideMidfielders) : Pick(kWithWingers);
}

std::unique_ptr<Staff> MakePerson(StaffType role, int rating, Country nation, NameBook& names)
{
    using engine::Random;
    auto staff = std::make_unique<Staff>();
    const int age = static_cast<int>(Around(role == Manager || role == AcademyManager ? 50 : 45, 14));
    staff->_name = names.NamePerson(nation);
    staff->_countryID = nation;
    staff->_position = role;
    staff->_dob = Date(2026, 6, 23).AddYears(-age).AddDays(-Random::Between(0, 363));
    staff->_personality = static_cast<std::int8_t>(Random::Between(1, 5));
    staff->_preferredFormation = static_cast<FormationID>(Random::Between(0, 20));
    staff->SetPreferredPlaystyle(static_cast<PlayStyle>(PickByWeight(kStyleShares)));
    staff->_mentality = static_cast<Mentality>(Random::Between(0, 2));
    staff->_tactic = static_cast<DefensiveTactic>(Random::Between(0, 2));
    staff->_shootingTactic = static_cast<ShootingTactic>(PickByWeight(kShootingShares));
    staff->_final3rdTactic = static_cast<Final3rdTactic>(PickByWeight(kCrossingShares));
    staff->_exploitTactic = static_cast<ExploitTactic>(Random::Between(0, 4));
    staff->_selection = static_cast<std::int8_t>(Random::Between(1, 4));
    staff->_morale = Around(66, 14);
    staff->SetRating(std::clamp(rating, Staff::lowerRatingClamp, Staff::upperRatingClamp), role);
    staff->_avatarID = AvatarSeed::GetRandomSeed(nation, staff->GetAge(), role);
    return staff;
}

void Join(DataManager& world, std::unique_ptr<Staff> staff, int clubID)
{
    staff->_staffID = static_cast<std::int16_t>(world.Staffs.size() + 1);
    staff->_clubID = static_cast<std::int16_t>(clubID);
    world.AddStaff(std::move(staff));
}

/// Managers seldom stay long; the others outlast them.
void SignContract(Staff& staff)
{
    constexpr int kThisSummer = 2026;
    const int seasons = engine::Random::Between(1, staff._position == Manager ? 4 : 7);
    staff._contractStart = Date(kThisSummer - seasons, 7, engine::Random::Between(1, 20)).ToText();
    staff._contractEnd = static_cast<std::uint16_t>(kThisSummer + engine::Random::Between(1, 3));
}

/// Europe's two blocks of countries count as one here, and so do the Americas.
int ContinentOf(Country nation)
{
    const int block = static_cast<int>(nation) / 100;
    return block == 3 ? 2 : block == 1 ? 0 : block;
}

/// Big clubs look beyond the border, seldom beyond the continent.
Country NationFor(const ClubPlan& plan, const std::vector<ClubPlan>& clubs)
{
    const float abroad = plan.strength > 76 ? 0.4f : plan.strength > 68 ? 0.2f : 0.07f;
    const Country found = Pick(clubs).home;
    return Chance(abroad) && (ContinentOf(found) == ContinentOf(plan.home) || Chance(0.1f)) ? found : plan.home;
}
}

std::vector<StaffType> SeatsOf(const Club& club)
{
    constexpr int kStadiumLevelForTwoAssistants = 21;
    std::vector<StaffType> seats = {Manager, AssistantManager1, HeadCoach, AcademyManager};
    if (club._youthLevel >= Club::YouthLevelRequiredForU23Squad)
        seats.push_back(U23Manager);
    if (club._stadiumLevel >= kStadiumLevelForTwoAssistants)
        seats.push_back(AssistantManager2);
    return seats;
}

void HireStaff(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names)
{
    for (const ClubPlan& plan : clubs)
    {
        const FormationID formation = FormationFor(world, *plan.club);
        for (const StaffType role : SeatsOf(*plan.club))
        {
            const float below = role == Manager ? 0 : 2.5f;
            const Country nation = NationFor(plan, clubs);
            auto staff = MakePerson(role, static_cast<int>(Around(plan.strength - below, 6)), nation, names);
            SignContract(*staff);
            if (role == Manager || role == HeadCoach)
            {
                staff->_preferredFormation = formation;
                staff->SetPreferredPlaystyle(static_cast<PlayStyle>(plan.club->_playingStyle));
            }
            Join(world, std::move(staff), plan.club->_clubID);
        }
    }
    for (const Seekers& seekers : kSeekers)
        for (int i = 0; i < seekers.people; ++i)
        {
            const ClubPlan& last = Pick(clubs);
            // Clubs give long contracts only to managers who are better than their squads.
            const float usual = last.strength + (seekers.role == Manager ? 3 : -2);
            auto staff = MakePerson(seekers.role, static_cast<int>(Around(usual, 9)), last.home, names);
            staff->_lastClub = last.club->_clubID;
            Join(world, std::move(staff), Club::FREE_AGENT);
        }
}
