#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/staff.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
constexpr float kSeasonTicketDiscount = 0.8f;
constexpr float kMostSeatsForSeasonTickets = 0.9f;
constexpr float kFansForEachPound = 50'000; // of a ticket's price

int HomeLeagueMatches(const Club& club) { return club._currentLeague ? club._currentLeague->GetTeamCount() - 1 : 0; }

float SeasonTicketPrice(const Club& club, float matchTicket)
{
    return matchTicket * kSeasonTicketDiscount * HomeLeagueMatches(club);
}

/// Half of those who want to come; at the user's club a good commercial manager persuades more.
float SeasonTicketShare(Club& club)
{
    const Staff* seller = &club == MyClub() ? club.GetStaffMember(StaffType::CommercialManager) : nullptr;
    return seller ? std::clamp(seller->GetRating() - club.GetClubRating(), -5, 5) / 50.0f + 0.5f : 0.5f;
}

int MatchesInAccounts(const FinanceController& accounts)
{
    return Money::Sum(accounts._netHomeGateReceiptsCollected, accounts._netAwayGateReceiptsCollected,
                      accounts._netNeutralGateReceiptsCollected);
}

/// Clubs settle on Fridays.
int HomeLeagueMatchesInAccounts(const Club& club)
{
    const std::vector<Fixture*> matches = FixtureManager::GetAllFixturesForClub(&club);
    return static_cast<int>(std::ranges::count_if(matches, [&club](const Fixture* match) {
        return match->_played && match->_fixtureType == FixtureType::League && match->_homeTeam == &club &&
               CountSettlementDays(match->GetMatchDate(), DateManager::gameDate) > 0;
    }));
}

float MatchDayMerch(const Club& club, int facilitiesLevel)
{
    return 0.5f * facilitiesLevel + 2 + club.GetStadiumLevel();
}
}

int FinanceController::GetBaseVenueTicketPrice(const Club* ground)
{
    return Truncate(ground->_fanbase / kFansForEachPound + 18);
}

float FinanceController::GetActualTicketPrice(int gatePrice)
{
    return MyClub() ? gatePrice / 100.0f * GetBaseVenueTicketPrice(MyClub()) : 0;
}

int FinanceController::GetHomeVenueTicketPrice(const Club* ground)
{
    return ground == MyClub() ? Truncate(GetActualTicketPrice(User().GatePrice())) : GetBaseVenueTicketPrice(ground);
}

int FinanceController::GetNeutralVenueTicketPrice(const Club* home, const Club* away)
{
    return Truncate(Money::Sum(home->_fanbase, away->_fanbase) / kFansForEachPound + 30);
}

int FinanceController::GetDefaultSeasonTicketPrice() const
{
    return Truncate(SeasonTicketPrice(*_parentClub, GetHomeVenueTicketPrice(_parentClub)));
}

int FinanceController::GetSeasonTicketPrice(int gatePrice) const
{
    return Truncate(SeasonTicketPrice(*_parentClub, Truncate(GetActualTicketPrice(gatePrice))));
}

int FinanceController::GetSeasonTicketDemand() const { return GetSeasonTicketDemand(_parentClub->GetTicketDemand()); }

int FinanceController::GetSeasonTicketDemand(int ticketDemand) const
{
    const float wanted = SeasonTicketShare(*_parentClub) * ticketDemand;
    return Truncate(std::min(wanted, kMostSeatsForSeasonTickets * _parentClub->GetCapacity(true)));
}

void FinanceController::FinaliseSeasonTicketSales()
{
    Club& club = *_parentClub;
    _seasonTicketSales = GetSeasonTicketDemand();
    const int revenue = Truncate(SeasonTicketPrice(club, GetHomeVenueTicketPrice(&club)) * _seasonTicketSales);
    if (IsMyClub())
        ExtraCosts::OfUsersClub().seasonTickets = revenue;
    if (IsMyClub() && UserRunsBusiness())
        Letter{.kind = MailType::SeasonTicketSales, .club = &club, .values = {_seasonTicketSales, revenue}}.Send();
    Money::Add(_twGateIncome, revenue);
}

/// The host takes the gate, less those who have paid for the whole league season. In some cup ties both clubs share it.
void FinanceController::AddFixtureRevenue(Fixture* fixture)
{
    const RevenueType gate = fixture->IsCup() ? CompetitionManager::GetRevenueType(*fixture) : RevenueType::Home;
    if (gate == RevenueType::Home && fixture->_homeTeam != _parentClub)
        return;

    const int crowd = fixture->GetAttendance(false);
    const bool isNeutral = gate == RevenueType::Neutral;
    const int price = isNeutral ? GetNeutralVenueTicketPrice(fixture->_homeTeam, fixture->_awayTeam)
                                : GetHomeVenueTicketPrice(fixture->_homeTeam);
    Money::Add(_seasonTotalTicketPrice, price);
    if (gate != RevenueType::Home)
    {
        Money::Add(_twGateIncome, Truncate(Money::Times(crowd, price) * kClubsShareOfTicket) / 2);
        Money::Add(_twMerchIncome, Truncate(crowd * (kShoppersForEachSeat / 2) * GetMatchDayMerchRevenuePerFan()));
        Money::Add(isNeutral ? _neutralGateReceiptsCollected : _awayGateReceiptsCollected, 1);
        if (!isNeutral && fixture->_homeTeam == _parentClub)
            Money::Add(_thisYearsHomeAttendance, crowd);
        return;
    }
    const int prepaid = fixture->_fixtureType == FixtureType::League ? std::clamp(_seasonTicketSales, 0, crowd) : 0;
    Money::Add(_twGateIncome, Truncate(price * kClubsShareOfTicket * (crowd - prepaid)));
    Money::Add(_twMerchIncome, Truncate(crowd * kShoppersForEachSeat * GetMatchDayMerchRevenuePerFan()));
    Money::Add(_thisYearsHomeAttendance, crowd);
    Money::Add(_homeGateReceiptsCollected, 1);
}

float FinanceController::GetMatchDayMerchRevenuePerFan() const
{
    return MatchDayMerch(*_parentClub, _parentClub->_facilitiesLevel);
}

float FinanceController::GetUpgradedMatchDayMerchRevenuePerFan() const
{
    return MatchDayMerch(*_parentClub, _parentClub->_facilitiesLevel + 1);
}

float FinanceController::GetFanbaseMerchRevenuePerFan() const { return 2.0f * _parentClub->_facilitiesLevel; }
float FinanceController::GetUpgradedFanbaseMerchRevenuePerFan() const { return GetFanbaseMerchRevenuePerFan() + 2; }

int FinanceController::GetWeeklyMerchIncome() const
{
    return Truncate(_parentClub->FanDesire() / 3 * _parentClub->_fanbase * GetFanbaseMerchRevenuePerFan());
}

int FinanceController::GetWeeklyCommercialIncome() const
{
    const float customers = static_cast<float>(_parentClub->_fanbase) / std::max(_parentClub->GetFinancialTier(), 1);
    const float year = customers * GetFanbaseMerchRevenuePerFan();
    return Truncate(_parentClub->_staffController->GetCommercialLevel() * year / Money::kWeeks);
}

float FinanceController::GetTVModifier(int financialTier)
{
    constexpr float kForEachFan[] = {2, 0.25f, 0.16f, 0.15f, 0.15f, 0.15f, 0.15f, 0.15f};
    return Money::Step(kForEachFan, financialTier, 0.0f);
}

/// A division's television money follows the fans of all its clubs. Clubs below the leagues count those of the last
/// league.
float FinanceController::GetTVMoney() const
{
    const Country country = _parentClub->_countryID;
    const int leagues = CompetitionManager::GetLeagueCountForCountry(country);
    const int tier = leagues ? std::min<int>(_parentClub->_tier, leagues) : _parentClub->_tier;
    std::int64_t fans = 0;
    for (const Club* club : DataManager::Instance()->Clubs)
        if (club->_tier == tier && club->_countryID == country)
            fans += club->_fanbase;
    return GetTVModifier(_parentClub->GetFinancialTier()) * static_cast<float>(fans);
}

/// At the user's club season tickets count in each of the matches that they are for.
float FinanceController::GetGateReceiptsPerGame() const
{
    const int homeMatches = HomeLeagueMatches(*_parentClub);
    if (MatchesInAccounts(*this) == 0 || homeMatches == 0)
        return PerMatch(_netGateIncome);
    const int paidInAdvance =
        std::clamp(IsMyClub() ? ExtraCosts::OfUsersClub().seasonTickets : 0, 0, std::max(_netGateIncome, 0));
    const float ofPastMatches =
        static_cast<float>(paidInAdvance) * HomeLeagueMatchesInAccounts(*_parentClub) / homeMatches;
    return PerMatch(_netGateIncome - paidInAdvance + Truncate(ofPastMatches));
}

float FinanceController::PerMatch(int seasonTotal) const
{
    const int matches = MatchesInAccounts(*this);
    return matches ? static_cast<float>(seasonTotal) / matches : 0;
}
