#include "finance/fans/fan_concerns.h"

#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/club_post.h"
#include "finance/fans/ticket_office.h"
#include "finance/finance_controller.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "world/avatar_seed.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kCalm = 0, kConcerned = 1, kVeryConcerned = 2;

int WhenBelow(float value, float worrying, float alarming) { return (value < worrying) + (value < alarming); }
int WhenAbove(float value, float worrying, float alarming) { return (value > worrying) + (value > alarming); }
int WhenAtLeast(float value, float worrying, float alarming) { return (value >= worrying) + (value >= alarming); }

int TeamRating(Club& club) { return club._squadController->GetActiveSquadRating(); }

/// The last six matches against the points a game that the board's target takes.
int AboutForm(Club& club)
{
    constexpr int kMatches = 6;
    constexpr float kPointsByExpectedFinish[] = {2.2f, 1.8f, 1.6f, 1.4f, 1.2f, 1.0f, 2.0f, 1.6f, 1.4f};
    if (club._seasonStats.played < kMatches)
        return kCalm;
    const float needed = Money::Step(kPointsByExpectedFinish, static_cast<int>(club.GetExpectedFinish()) + 1, 1.0f);
    return WhenBelow(club.GetPointsEarnedInLastXGames(kMatches, false) / float{kMatches}, needed, 0.8f * needed);
}

/// The points by which the club trails its target, as they would be at half-way.
int AboutPosition(Club& club)
{
    const League* league = club.GetCurrentLeague();
    const int target = club.GetExpectedFinishLowerBound(), played = club._leagueInfo.played;
    if (!league || std::min<int>(club._seasonStats.played, played) < 3 || club._leagueRank <= target || target < 0 ||
        target >= league->GetTeamCount())
        return kCalm;
    const float halfSeason =
        FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, league->_compID).size() * 0.5f;
    const int gap = league->_teams[target]->_leagueInfo.points - club._leagueInfo.points;
    return halfSeason > 0 ? WhenAtLeast(gap / (played / halfSeason), 8, 11) : kCalm;
}

int AboutManager(Club& club)
{
    return club.GetStaffMember(StaffType::Manager) ? WhenBelow(User().userMoraleData.fansConfidenceInManager, 50, 35)
                                                   : kVeryConcerned;
}

int AboutStaff(Club& club)
{
    return WhenBelow(engine::Truncate(club._staffController->GetWeightedStaffRating()) - TeamRating(club), -4, -6);
}

int AboutDepth(Club& club)
{
    float firstEleven = 0;
    const float cover = club._squadController->GetSquadDepthRating(firstEleven);
    return TeamRating(club) > 0 ? WhenBelow(cover / TeamRating(club), 0.95f, 0.9f) : kCalm;
}

int AboutInjuries(Club& club)
{
    float injured = 0, days = 0;
    for (const Player* player : club._squadController->GetPlayers())
        if (player->IsInjured())
        {
            ++injured;
            days += player->GetEstimatedDaysLeftUntilRecovery();
        }
    return injured >= 3 ? WhenAtLeast(days / injured, 20, 30) : kCalm;
}

int AboutDressingRoom(Club& club) { return WhenBelow(club._squadController->GetDressingRoomRating(), 55, 35); }

int AboutAcademy(Club& club)
{
    const float team = TeamRating(club);
    return team > 0 ? WhenBelow(club.GetAcademyRating() / team, 0.97f, 0.95f) : kCalm;
}

/// The same building counts for more in a lower division.
int AboutBuilding(const Club& club, int level)
{
    return WhenBelow(level + club.GetTier(true) * level / 4.5f, 4.5f, 3.5f);
}
int AboutStadium(Club& club) { return AboutBuilding(club, club.GetStadiumTier()); }
int AboutTrainingGround(Club& club) { return AboutBuilding(club, club._trainingLevel); }

/// Where nobody asks for a ticket, nobody misses one.
int AboutSeats(Club& club)
{
    const TicketOffice office = TicketOffice::Of(club);
    const float demand = office.MatchDayDemand();
    return UserRunsBusiness() && demand > 0 ? WhenBelow(office.capacity / demand, 0.6f, 0.5f) : kCalm;
}

/// The usual price is fair, and so is a higher one that fills the ground.
int AboutPrices(Club& club)
{
    const float fair =
        FinanceController::GetActualTicketPrice(std::max<int>(club.GetOptimalTicketPrice(), RUDUser::Default));
    const float asked = FinanceController::GetActualTicketPrice(User().GatePrice());
    return UserRunsBusiness() ? WhenAbove(asked, 1.25f * fair, 1.5f * fair) : kCalm;
}

int AboutFinances(Club& club)
{
    const float health = static_cast<float>(club._financeController->GetCurrentFinancialHealth());
    return WhenBelow(12 / health + club.GetFinancialTier() / 2.5f, 5, 4);
}

/// Five signings content them, and so does a squad that has become much stronger.
int AboutRecruitment(Club& club)
{
    const auto signings = std::ranges::count(TransferMarket::transferHistory, &club, &TransferHistory::to);
    if (DateManager::gameDate.Month() == June || signings >= 5)
        return kCalm;
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const int squad = club.GetClubRating();
    if (signings <= 2 && club._leagueRank >= club.GetExpectedFinishLowerBound() + 6 && manager &&
        squad < manager->GetRating())
        return kVeryConcerned;
    return squad <= User().userMessageData.SquadRatingAtStartOfTransferWindow + 3 ? kConcerned : kCalm;
}

/// The better players in the last year of their contracts: how many, and how much better.
int AboutLosingPlayers(Club& club)
{
    float leaving = 0, ratings = 0;
    for (const Player* player : club._squadController->GetPlayers())
        if (!player->IsOnLoan() && player->GetRemainingContractMonths() <= 11 && player->GetAge() <= 32 &&
            player->GetRoundedOverallRating() > club.GetClubRating())
        {
            ++leaving;
            ratings += player->GetRoundedOverallRating();
        }
    return leaving > 0 ? WhenAtLeast(leaving / 3 + (ratings / leaving - club.GetClubRating()), 4, 6) : kCalm;
}

/// The nearer the end of a talent's contract, the more he weighs; in its last month, more than anything.
int AboutLosingYoungPlayers(Club& club)
{
    float worry = 0;
    for (const Player* player : club._squadController->GetPlayers())
    {
        const int months = player->GetRemainingContractMonths();
        const float promise = player->GetPotential() - (club.GetClubRating() - 1);
        if (player->IsOnLoan() || player->GetAge() > 22 || months > 7 || promise <= 0)
            continue;
        if (months <= 0)
            return kVeryConcerned;
        worry += promise / months;
    }
    return WhenAbove(worry, 2, 3);
}

constexpr int (*kJudgeOfConcern[])(Club&) = {
    AboutForm,     AboutPosition,       AboutManager,       AboutStaff,
    AboutDepth,    AboutInjuries,       AboutDressingRoom,  AboutAcademy,
    AboutStadium,  AboutTrainingGround, AboutSeats,         AboutPrices,
    AboutFinances, AboutRecruitment,    AboutLosingPlayers, AboutLosingYoungPlayers,
};
static_assert(std::size(kJudgeOfConcern) == static_cast<std::size_t>(FanConcerns::max));

/// Made for the day, as all players and staff are men.
int FaceOfWoman(Country country)
{
    constexpr int kClothesForTheStands[] = {4, 5, 10, 11}; // a padded coat, a hooded top, a club scarf, a jumper
    AvatarParts fan = AvatarParts::FromSeed(AvatarSeed::GetRandomSeed(country, engine::Random::Between(18, 70)));
    fan._genderID = 1;
    fan._clothesID = engine::Random::AnyOf(kClothesForTheStands);
    return fan.Seed();
}
}

int GetFanConcernLevel(Club* myClub, FanConcerns areaOfConcern)
{
    const auto area = static_cast<std::size_t>(areaOfConcern);
    return myClub && area < std::size(kJudgeOfConcern) ? kJudgeOfConcern[area](*myClub) : kCalm;
}

int GetRandomFanAvatarSeed(const Club& club)
{
    if (engine::Random::Below(0, 100) >= 50)
        return FaceOfWoman(club._countryID);
    std::vector<int> faces;
    for (const Player* player : DataManager::Instance()->Players)
        if (player->_clubID != club._clubID)
            faces.push_back(player->_avatarID);
    return faces.empty() ? -1 : engine::Random::AnyOf(faces);
}
