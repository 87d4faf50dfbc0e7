#include "calendar/training/drills.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <numeric>

// The user's next opponent has no diary. He is given so many sessions of training, and spends them as a coach would. So
// is the user's own side, when he leaves it to his manager.

namespace
{
using Area = DiaryManager::TacticalArea;
using enum DiaryManager::TacticalArea;
using AreaWeights = std::array<int, kTacticalAreas>;

constexpr int kMainConcern = Club::increasedSeedForTacticalTraining;

/// What a tactic makes a manager work on; the rows follow the values of the tactic.
struct Concern
{
    Area area;
    int weight;
};
using Concerns = std::array<Concern, 4>;
constexpr Concerns kByMentality[] = {
    {{{PassingPossession, 100}}},
    {{{AttackingWideAreas, 50}, {AttackingCentrally, 50}, {PlayingForwardEarly, 50}, {PassingPossession, 50}}},
    {{{PlayingForwardEarly, 100}, {AttackingCrosses, 100}}},
};
constexpr Concerns kByDefending[] = {{{{DefendingTheBox, 200}}}, {{{DefendingCentrally, 200}}}, {{{HighPress, 200}}}};
constexpr Concerns kByShooting[] = {
    {{{AttackingWideAreas, 50}, {AttackingCentrally, 50}, {AttackingCrosses, 100}}},
    {{{ShootingFinishing, 100}, {AttackingCentrally, 100}}},
    {{{ShootingFinishing, 200}}},
};
constexpr Concerns kByFinalThird[] = {
    {{{AttackingCentrally, 200}}},
    {{{AttackingCrosses, 100}, {AttackingCentrally, 100}}},
    {{{AttackingCrosses, 200}}},
};
constexpr Concerns kDownTheWings = {{{AttackingWideAreas, 200}, {AttackingCrosses, 100}}};
constexpr Concerns kBySideOfAttack[] = {
    {{{AttackingCentrally, 100}, {AttackingWideAreas, 100}}},
    {{{AttackingCentrally, 200}}},
    kDownTheWings,
    kDownTheWings,
    kDownTheWings,
};

/// What the other side is good at, and the answer to it.
constexpr std::pair<Area, Area> kAnswers[] = {
    {AttackingSetPlays, DefendingSetPlays},   {AttackingCrosses, DefendingCrosses},
    {AttackingWideAreas, DefendingWideAreas}, {AttackingCentrally, DefendingCentrally},
    {ShootingFinishing, DefendingTheBox},     {DefendingSetPlays, AttackingSetPlays},
};

template <class Tactic>
void AddConcerns(AreaWeights& weights, std::span<const Concerns> table, Tactic tactic)
{
    if (const auto row = static_cast<std::size_t>(tactic); row < table.size())
        for (const auto [area, weight] : table[row])
            weights[area] += weight;
}

AreaWeights ConcernsOf(const Club& club, const Drills::Levels& otherSide)
{
    constexpr float kWellDrilled = 0.98f;
    AreaWeights weights;
    weights.fill(Club::basicSeedForTacticalTraining);
    weights[AttackingSetPlays] += kMainConcern;
    if (const Staff* manager = club.GetStaffMember(StaffType::Manager))
    {
        AddConcerns(weights, kByMentality, manager->_mentality);
        AddConcerns(weights, kByDefending, manager->_tactic);
        AddConcerns(weights, kByShooting, manager->_shootingTactic);
        AddConcerns(weights, kByFinalThird, manager->_final3rdTactic);
        AddConcerns(weights, kBySideOfAttack, manager->_exploitTactic);
    }
    for (const auto& [strength, answer] : kAnswers)
        if (otherSide[strength] > kWellDrilled)
            weights[answer] += kMainConcern;
    return weights;
}

/// Good coaches, a high place, a better squad than the other's and every week of the season make a side better drilled.
int SessionsOf(Club& club, Club& other)
{
    const int rating = club.GetClubRating();
    int sessions = std::max(16 - club._leagueRank, 0) + std::clamp(4 * (rating - other.GetClubRating()), 0, 20) +
                   std::min(DateManager::GetFixtureWeek(), 25);
    if (const Staff* manager = club.GetStaffMember(StaffType::Manager))
        sessions += std::clamp((manager->GetRating() - rating) * 4 + 8, 0, 20);
    if (const Staff* coach = club.GetStaffMember(StaffType::HeadCoach))
        sessions += std::clamp((coach->GetRating() - rating) * 3 + 6, 0, 15);
    if (club.GetStaffMember(StaffType::AssistantManager1) && club.GetStaffMember(StaffType::AssistantManager2))
        sessions += 6;
    return sessions;
}

/// Each session makes the same topic less likely, and one that is mastered is left alone.
void Drill(Drills::Levels& effectiveness, AreaWeights weights, int sessions)
{
    for (; sessions > 0; --sessions)
    {
        const int total = std::reduce(weights.begin(), weights.end());
        if (total == 0)
            return;
        int draw = engine::Random::Below(0, total);
        std::size_t area = 0;
        while (weights[area] == 0 || (draw -= weights[area]) > 0)
            ++area;
        effectiveness[area] += Club::tacticalEffectivenessValuePerPt;
        const bool isMastered = effectiveness[area] >= DiaryManager::maxTacticalEffectiveness;
        weights[area] = isMastered ? 0 : std::max(weights[area] - Club::basicSeedForTacticalTraining, 5);
    }
}

/// About a fifth of the sessions goes to the club's own style.
Drills::Levels Prepare(Club& club, Club& other, const AreaWeights& concerns)
{
    Drills::Levels effectiveness;
    for (float& value : effectiveness)
        value = engine::Random::Between(Club::defaultTacticalEffectivenessMin, Club::defaultTacticalEffectivenessMax) /
                100.0f;
    const int sessions = SessionsOf(club, other);
    const int forStyle = std::clamp(sessions / 5, 10, 14);
    const auto style = static_cast<PlayStyle>(club._playingStyle);
    if (style >= PlayStyle::Possession && style < PlayStyle::max)
        effectiveness[DiaryManager::AreaOf(style)] += forStyle * Club::tacticalEffectivenessValuePerPt;
    Drill(effectiveness, concerns, sessions - forStyle);
    return effectiveness;
}

float* OpponentsEffectiveness(DiarySession session)
{
    const std::optional<Area> area = DiaryManager::AreaOf(session);
    return area ? &User().userMessageData.nextOppTacticalEffectiveness[*area] : nullptr;
}

/// Before a match against a much smaller club a manager thinks of resting players, unless he has his orders. A strong
/// one doesn't ask.
void DiscussSelection(Club& club, Staff& manager, Club& opponent, int delay)
{
    if (User().userMessageData.OverrideSelectionPref != SelectionPreference::None ||
        (opponent._tier <= club._tier + 1 && opponent.GetClubRating() >= club.GetClubRating() - 20))
        return;
    if (manager._personality >= 4)
        TickerTapeList::NewMessage(&manager, TickerTapePanelType::ManagerSelectionChoice, "", "ButtonOkay", delay);
    else
        TickerTapeList::NewMessage(&manager, TickerTapePanelType::ManagerSelectionQ, "ManagerSelectionStrongestTeam",
                                   "ManagerSelectionRestPlayers", delay);
}
}

float Club::GetAITacticsAndTacticalEffectiveness(DiarySession forSession)
{
    const float* stored = OpponentsEffectiveness(forSession);
    return stored ? *stored : 0;
}

void Club::CalculateAITacticsAndTacticalEffectivenessForOurNextMatch(const Fixture* nextFixture, Club* opponent)
{
    if (nextFixture && opponent)
        User().userMessageData.nextOppTacticalEffectiveness =
            Prepare(*opponent, *this, ConcernsOf(*opponent, User().diary.tacticalEffectiveness));
}

/// Half of what the last match was prepared with is still there. What the user wants worked on is a main concern.
void Drills::LeaveToStaff(Club& club, Club& opponent, bool isNew)
{
    AreaWeights concerns = ConcernsOf(club, User().userMessageData.nextOppTacticalEffectiveness);
    const Levels wanted = GainsOf(static_cast<TrainingFocus>(User().TrainingFocus));
    for (std::size_t area = 0; area < wanted.size(); ++area)
        concerns[area] += wanted[area] > 0.01f ? kMainConcern : 0;
    const Levels now = Prepare(club, opponent, concerns);
    Levels& drills = User().diary.tacticalEffectiveness;
    for (std::size_t area = 0; area < now.size(); ++area)
        drills[area] =
            std::min(isNew ? now[area] : (drills[area] + now[area]) / 2, DiaryManager::maxTacticalEffectiveness);
}

void Club::CheckForNextFixtureMessages()
{
    UserMessageData& memory = User().userMessageData;
    memory.fullScoutReportPurchased = memory.managerHandledMatchTreatment = false;
    const Fixture* next = FixtureManager::GetNextFixtureForClub(this);
    if (!next || !next->HasClubs() || next->_fixtureType == FixtureType::Friendly)
        return;
    Club* opponent = next->_homeTeam == this ? next->_awayTeam : next->_homeTeam;
    CalculateAITacticsAndTacticalEffectivenessForOurNextMatch(next, opponent);

    const int daysToEve = next->GetMatchDate() - DateManager::gameDate - 1;
    if (!IsFootballRole(User().userRole))
    {
        Drills::LeaveToStaff(*this, *opponent);
        if (Staff* manager = GetStaffMember(StaffType::Manager))
            DiscussSelection(*this, *manager, *opponent, daysToEve);
    }
    else if (const Staff* scout = GetStaffMember(StaffType::HeadScout))
    {
        Letter{.kind = MailType::ScoutReport, .sender = scout->_name, .club = opponent, .expiry = daysToEve, .delay = 1}
            .Send();
        memory.pendingScoutReport = opponent->_clubID;
    }
}

/// A match counts for less when a bigger one follows hard upon it.
float Club::GetNextMatchImportanceScore()
{
    const auto matches = FixtureManager::GetNextTwoFixturesForClub(this);
    if (matches.empty())
        return 0;
    const float next = matches[0]->GetFixtureImportanceRating(*this);
    if (matches.size() == 1)
        return next;
    const int daysBetween = matches[1]->GetMatchDate() - matches[0]->GetMatchDate();
    const float following = matches[1]->GetFixtureImportanceRating(*this) * (1.2f - 0.2f * daysBetween);
    return next + std::clamp(next - following, -15.0f, 15.0f);
}
