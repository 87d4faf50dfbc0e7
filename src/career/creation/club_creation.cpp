#include "career/creation/club_creation.h"

#include "calendar/game_controller.h"
#include "competitions/competition_history_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
/// What a new club needs to hold its own at the foot of a country's leagues.
struct Foundation
{
    Country country;
    int fanbase;
    struct
    {
        int lowest, highest;
    } stadiumTier, squad;
    std::int8_t training, youth, fitness, medical, scouting;
};

// clang-format off
constexpr Foundation kFoundations[] = {
    // country               fans     stadium squad     training to scouting
    {Country::England,       60'000,  {1, 1}, {45, 50}, 1, 1, 1, 1, 1},
    {Country::France,        150'000, {1, 3}, {55, 60}, 2, 2, 2, 2, 2},
    {Country::Germany,       150'000, {2, 3}, {55, 60}, 2, 2, 2, 2, 2},
    {Country::Italy,         150'000, {2, 3}, {60, 66}, 2, 2, 2, 2, 2},
    {Country::Spain,         150'000, {2, 3}, {60, 66}, 2, 2, 2, 2, 2},
    {Country::Portugal,      75'000,  {1, 3}, {60, 65}, 2, 1, 2, 2, 2},
    {Country::Netherlands,   200'000, {1, 3}, {60, 65}, 2, 1, 2, 2, 2},
    {Country::Turkey,        150'000, {2, 3}, {58, 62}, 2, 1, 2, 2, 2},
    {Country::Russia,        150'000, {2, 3}, {60, 64}, 2, 2, 3, 3, 3},
    {Country::Scotland,      60'000,  {1, 2}, {45, 50}, 1, 1, 2, 2, 1},
    {Country::Brazil,        100'000, {2, 3}, {64, 69}, 2, 2, 2, 2, 2},
    {Country::Argentina,     200'000, {2, 4}, {67, 72}, 3, 2, 3, 3, 3},
    {Country::Mexico,        100'000, {2, 3}, {62, 69}, 2, 2, 2, 2, 2},
    {Country::US,            400'000, {2, 3}, {64, 69}, 2, 2, 3, 3, 3},
    {Country::RestOfWorld,   500'000, {2, 3}, {64, 69}, 2, 2, 3, 3, 3},
    {Country::Belgium,       500'000, {1, 3}, {60, 65}, 2, 1, 2, 2, 2},
    {Country::Serbia,        500'000, {1, 2}, {56, 62}, 2, 2, 2, 2, 2},
    {Country::RestOfEurope,  500'000, {1, 2}, {56, 62}, 2, 2, 3, 3, 3},
};
// clang-format on

constexpr std::int8_t kFoundersBoard = 2;

/// None for a country that has no place for a new club.
const Foundation* FoundationIn(Country country)
{
    const Foundation* foundation = std::ranges::find(kFoundations, country, &Foundation::country);
    return foundation != std::end(kFoundations) ? foundation : nullptr;
}

int GetStadiumTier(const Foundation& foundation, const ClubCreationData& wish)
{
    const auto [lowest, highest] = foundation.stadiumTier;
    return lowest + wish.lot % (highest - lowest + 1);
}

/// Those of the club that stood in its place go to a winner who is no more.
void ForgetTitles(Club& club)
{
    constexpr int kNobody = -1;
    CompetitionHistoryManager& honours = User().competitionHistoryManager;
    for (auto* competitions : {&honours.leagueWinners, &honours.cupWinners})
        for (std::vector<int>& winners : *competitions)
            std::ranges::replace(winners, int{club._clubID}, kNobody);
    club.ResetHistoryStats();
}

void StartFromNothing(Club& club, const Foundation& foundation)
{
    club.SetStadiumTier(1, 1, false);
    club._facilitiesLevel = club._trainingLevel = club._youthLevel = 1;
    club._fitnessLevel = club._medicalLevel = club._scoutingLevel = 1;
    club._boardStyle = 1;
    club._boardType = kFoundersBoard;
    club._playingStyle = static_cast<std::int8_t>(engine::Random::Between(1, 4));
    club._fanbase = foundation.fanbase;
    club._financeController->SetCreateAClubBalance();
    club._financeController->CalculateBudgets(BudgetsFor::NewSeason);
}

void BuildGround(Club& club, const Foundation& foundation, int tier)
{
    const bool isEnglish = foundation.country == Country::England;
    club.SetStadiumTier(tier, isEnglish ? 2 : 1, false);
    club._facilitiesLevel = static_cast<std::int8_t>(isEnglish ? 4 : 3 * tier);
    club._trainingLevel = foundation.training;
    club._youthLevel = foundation.youth;
    club._fitnessLevel = foundation.fitness;
    club._medicalLevel = foundation.medical;
    club._scoutingLevel = foundation.scouting;
}

void ClearDugout(StaffController& staff)
{
    using enum StaffType;
    for (const StaffType post : {Manager, AssistantManager1, AssistantManager2, HeadCoach, U23Manager})
    {
        Staff* member = staff.GetAllStaff()[static_cast<std::size_t>(post)];
        if (member && member->_staffID != Staff::kCaretaker && (post != U23Manager || !staff.CanHireU23Manager()))
            staff.Fire(member);
    }
}
}

std::vector<Country> ClubCreation::Countries()
{
    std::vector<Country> countries;
    for (const Foundation& foundation : kFoundations)
        countries.push_back(foundation.country);
    return countries;
}

int ClubCreation::GetCustomClubID(Country country)
{
    Club* weakest = nullptr;
    for (Club* club : DataManager::Instance()->Clubs)
        if (const League* league = club->GetCurrentLeague();
            club->GetCountry() == country && league && league->IsBottomLeague() &&
            (!weakest || club->GetClubRating() < weakest->GetClubRating()))
            weakest = club;
    return weakest ? weakest->_clubID : -1;
}

Club* ClubCreation::GetClubToReplace(Country country)
{
    const DataManager& data = *DataManager::Instance();
    Club* founded = data.FindClub(User().CustomClub);
    return founded && founded->GetCountry() == country ? founded : data.FindClub(GetCustomClubID(country));
}

/// A bigger ground than that of the club which makes way draws more fans, whom the buyer pays for.
int ClubCreation::GetTakeoverCost(const ClubCreationData& wish)
{
    constexpr int kHealthWithoutMoney = 3;
    const Foundation* foundation = FoundationIn(wish.country);
    const Club* replaced = GetClubToReplace(wish.country);
    if (!foundation || !replaced)
        return 0;
    const int tiersUp = std::max(GetStadiumTier(*foundation, wish) - replaced->GetStadiumTier(), 0);
    const int fans = engine::Truncate(foundation->fanbase * (1 + Club::kFansDrawnByTier * tiersUp));
    return Club::GetTakeoverCost(replaced->GetTier(true), kHealthWithoutMoney, fans, kFoundersBoard, 0);
}

Club* ClubCreation::Create(const ClubCreationData& wish)
{
    const Foundation* foundation = FoundationIn(wish.country);
    Club* club = GetClubToReplace(wish.country);
    if (!club || !foundation)
        return nullptr;

    ForgetTitles(*club);
    club->_clubName = wish.clubName;
    club->_ground = wish.groundName;
    wish.kit.Store(*club, true);
    if (wish.country == Country::England)
        club->_countryNS = wish.countryNS;
    User().CustomClub = User().clubWithHisBadge = club->_clubID;
    User()._clubBadge = wish.badge;
    club->GetCurrentLeague()->SetClubRanks(); // until a match is played, names decide

    StartFromNothing(*club, *foundation);
    BuildGround(*club, *foundation, GetStadiumTier(*foundation, wish));
    club->_squadController->RandomizeRoster(foundation->squad.lowest, foundation->squad.highest);
    ClearDugout(*club->_staffController);
    club->_staffController->HireFirstStaffForAnyClubMode();
    club->_financeController->ResetTransferCosts(); // those who are there from the start have cost nothing,
    club->_financeController->_twAgentCosts = 0;    // and neither have their agents
    return club;
}

void ClubCreation::RunClub(Club& club)
{
    constexpr int kSeasons = 2;
    const UserRole role = IsFootballRole(User().userRole) ? User().userRole : UserRole::Manager;
    GameController::Instance()->SetClub(&club, kSeasons, role);
}
