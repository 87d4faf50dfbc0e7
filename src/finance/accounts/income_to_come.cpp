#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "finance/accounts/tv_money.h"
#include "finance/fans/ticket_office.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>
#include <optional>

using engine::Truncate;

namespace
{
using CupTarget = TargetsController::CupTarget;
using ID = CompetitionID;

constexpr int kWon = 1, kDrawn = 0, kLost = -1;
constexpr int kNotStarted = -1;

template <class List, class Member>
bool IsAmong(const List& list, const Member& member)
{
    return std::ranges::find(list, member) != std::end(list);
}

/// The round that the club has reached in a cup; none when it is out.
std::optional<int> RoundReached(const Club& club, ID cup)
{
    int round = kNotStarted;
    bool hasMatch = false;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, cup))
    {
        round = std::max<int>(round, match->_round);
        hasMatch |= !match->_played;
    }
    return hasMatch || round == kNotStarted ? std::optional(round) : std::nullopt;
}

/// Every round is won until the one that the board expects the club to reach, and that one is lost.
int DomesticPrizesToCome(const Club& club, int cupTier)
{
    const ID cup = CompetitionManager::GetCupID(club._countryID, cupTier);
    std::vector<Club*> entrants;
    for (const ID id : CompetitionManager::GetAllParticipatingLeagues(cup))
        if (const League* league = CompetitionManager::GetLeagueByID(id))
            entrants.insert(entrants.end(), league->_teams.begin(), league->_teams.end());
    const std::optional<int> reached = RoundReached(club, cup);
    if (!reached || !IsAmong(entrants, &club))
        return 0;

    const CupTarget target = User().targets.GetDomesticCupTarget(entrants);
    const int rounds = CompetitionManager::GetRoundCount(cup);
    const int exit = target == CupTarget::ThirdRound ? 3 : rounds - static_cast<int>(target);
    if (target == CupTarget::FirstRound)
        return 0;
    int prizes = 0;
    for (int round = std::max(*reached, 1); round <= exit; ++round)
        prizes += CompetitionManager::GetDomesticCupAwardMoney(cupTier, round, rounds, round < exit ? kWon : kLost);
    return prizes;
}

/// The way through a continental competition that a target stands for.
struct CupRun
{
    ID cup;
    CupTarget target;
    int lastRound;
    bool endsInDefeat;
    int leaguePhase;
    std::array<int, 4> roundsWon; // 0 fills the list
};
constexpr CupRun kCupRuns[] = {
    {ID::ChampionsLeague, CupTarget::Final, 8, true, 3, {6, 5, 4}},
    {ID::ChampionsLeague, CupTarget::SemiFinals, 6, true, 3, {5, 4}},
    {ID::ChampionsLeague, CupTarget::QuarterFinals, 5, true, 3, {4}},
    {ID::ChampionsLeague, CupTarget::Last16, 4, true, 3, {}},
    {ID::EuropaLeague, CupTarget::Final, 7, true, 2, {5, 4, 3, 1}},
    {ID::EuropaLeague, CupTarget::SemiFinals, 5, true, 2, {4, 3, 1}},
    {ID::EuropaLeague, CupTarget::QuarterFinals, 4, true, 2, {3, 1}},
    {ID::EuropaLeague, CupTarget::Last16, 3, true, 2, {1}},
    {ID::EuropaLeague, CupTarget::ThirdRound, 2, false, 2, {1}},
    {ID::EuropaConference, CupTarget::Final, 6, true, 1, {4, 3}},
    {ID::EuropaConference, CupTarget::SemiFinals, 4, false, 1, {4, 3}},
    {ID::EuropaConference, CupTarget::QuarterFinals, 4, true, 1, {3}},
    {ID::EuropaConference, CupTarget::Last16, 3, true, 1, {}},
    {ID::EuropaConference, CupTarget::ThirdRound, 2, false, 2, {1}},
    {ID::Copa, CupTarget::Final, 6, true, 1, {4, 3, 2}},
    {ID::Copa, CupTarget::SemiFinals, 4, true, 1, {3, 2}},
    {ID::Copa, CupTarget::QuarterFinals, 3, true, 1, {2}},
    {ID::Copa, CupTarget::Last16, 2, true, 1, {}},
};

/// A finish in sixteenth place, with mixed results in the matches that are left.
int LeaguePhaseToCome(const Club& club, const CupRun& run)
{
    const auto prize = [&](int round, int result) {
        return CompetitionManager::GetInternationalCupAwardMoney(run.cup, round, result);
    };
    const int countedRound = run.cup == ID::ChampionsLeague ? 3 : 1;
    int played = 0, hosted = 0;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, run.cup))
        if (match->_played && match->_round == countedRound)
        {
            ++played;
            hosted += match->_homeTeam == &club;
        }

    int prizes = prize(run.leaguePhase, CompetitionManager::groupStageMid) +
                 prize(run.leaguePhase, CompetitionManager::leaguePositionStart + 16);
    if (run.cup == ID::Copa)
        return prizes + std::max(3 - hosted, 0) * prize(run.leaguePhase, kDrawn); // the draw has paid for entering
    constexpr int kResults[] = {kWon, kDrawn, kLost, kWon, kDrawn, kLost};
    for (int match = 0; match < std::ssize(kResults) - played; ++match)
        prizes += prize(run.leaguePhase, kResults[match]);
    return prizes;
}

struct ContinentalField
{
    ID cup = ID::None;
    std::vector<Club*> clubs;
};

/// The competition for which the club qualified, with the others who did.
ContinentalField FieldOf(const Club& club)
{
    constexpr int kFirstEuropeanCountry = 200, kLastEuropeanCountry = 399;
    const int country = static_cast<int>(club._countryID);
    if (country < kFirstEuropeanCountry)
        return {ID::Copa, CopaLibertadores::GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues()};
    if (country > kLastEuropeanCountry)
        return {};

    std::vector<Club*> taken = ChampionsLeague::GetThisSeasonsQualifiers();
    if (IsAmong(taken, &club))
        return {ID::ChampionsLeague, taken};
    const std::vector<Club*> europa = EuropaLeague::GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(taken);
    if (IsAmong(europa, &club))
        return {ID::EuropaLeague, europa};
    taken.insert(taken.end(), europa.begin(), europa.end());
    return {ID::EuropaConference, EuropaConf::GetQualifiersForEuroConf(taken)};
}

/// Its place in the table, which follows the alphabet until the club has played. Up to then the board's target counts.
int PlaceToReckonWith(const Club& club)
{
    const int teams = club._currentLeague ? club._currentLeague->GetTeamCount() : 0;
    return club._leagueInfo.played > 0 ? club._leagueRank : std::clamp<int>(club._expectedRank, 1, std::max(teams, 1));
}
}

/// The home matches that are left: big visitors and a high place in the table draw more. In June, the season tickets
/// too, which are sold at its end.
void FinanceController::GetProjectedGateAndMerchIncome(int& gateIncome, int& merchIncome) const
{
    const Club& club = *_parentClub;
    const float table = (25 - PlaceToReckonWith(club)) / 500.0f + 0.02f + 1;
    const bool isSaleAhead = TicketOffice::AreSeasonTicketsDue();
    const int holders = isSaleAhead ? GetSeasonTicketDemand() : _seasonTicketSales;
    gateIncome = isSaleAhead ? Money::Times(GetDefaultSeasonTicketPrice(), holders) : 0;
    merchIncome = 0;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClub(&club))
    {
        if (match->_played || match->_homeTeam != &club || !match->_awayTeam)
            continue;
        const Club& visitor = *match->_awayTeam;
        const float desire = club.FanDesire() * (static_cast<float>(visitor._fanbase) / club._fanbase * 0.15f + 0.85f) +
                             (club.GetTier(true) - visitor.GetTier(true)) * 0.0015f;
        const int crowd = std::min(Truncate(std::ceil(desire * club._fanbase) * table), club.GetCapacity(false));
        const int paying = std::max(Money::Less(crowd, holders), 0);
        Money::Add(gateIncome, Truncate(GetHomeVenueTicketPrice(&club) * kClubsShareOfTicket * paying));
        Money::Add(merchIncome, Truncate(crowd * kShoppersForEachSeat * GetMatchDayMerchRevenuePerFan()));
    }
}

int FinanceController::GetProjectedFinishingPositionTVMoney() const
{
    return _parentClub->_currentLeague ? GetTVRewardMoney(*_parentClub, PlaceToReckonWith(*_parentClub)) : 0;
}

int FinanceController::GetProjectedDomesticCupIncomeInGamesNotYetPlayed() const
{
    int prizes = 0;
    for (int cupTier = 1; cupTier <= CompetitionManager::GetCupCountForCountry(_parentClub->_countryID); ++cupTier)
        prizes += DomesticPrizesToCome(*_parentClub, cupTier);
    return prizes;
}

int FinanceController::GetProjectedContinentalCupIncomeInGamesNotYetPlayed() const
{
    const Club& club = *_parentClub;
    const ContinentalField field = club.GetTier(true) == 1 ? FieldOf(club) : ContinentalField();
    const std::optional<int> reached = IsAmong(field.clubs, &club) ? RoundReached(club, field.cup) : std::nullopt;
    if (!reached)
        return 0;
    const CupTarget target = User().targets.GetContinentalCupTarget(field.clubs, field.cup);
    const auto run =
        std::ranges::find_if(kCupRuns, [&](const CupRun& row) { return row.cup == field.cup && row.target == target; });
    if (run == std::end(kCupRuns) || *reached > run->lastRound)
        return 0;

    int prizes = *reached <= run->leaguePhase ? LeaguePhaseToCome(club, *run) : 0;
    for (const int round : run->roundsWon)
        if (round > 0 && *reached <= round)
            prizes += CompetitionManager::GetInternationalCupAwardMoney(run->cup, round, kWon);
    if (run->endsInDefeat)
        prizes += CompetitionManager::GetInternationalCupAwardMoney(run->cup, run->lastRound, kLost);
    return prizes;
}
