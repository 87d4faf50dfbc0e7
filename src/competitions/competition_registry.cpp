/*
 * Owns the leagues, cups and continental competitions and finds them by id, or by country and
 * tier. The tables are filled first; for a loaded game the continental competitions are then
 * loaded and the league standings rebuilt from the played fixtures. Lookups hand out plain
 * pointers or references into this shared static state, which stay valid only until HardReset.
 * Some lookups answer an unknown id with null or None, while GetCompetition, GetCompetitionType
 * and GetLeagueID throw.
 */
#include "competitions/competition_manager.h"
#include "competitions/cups/one_match_competitions.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/points_adjustments.h"
#include "engine/core/log.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <stdexcept>

std::vector<std::unique_ptr<League>> CompetitionManager::Leagues;
std::vector<std::unique_ptr<CupData>> CompetitionManager::Cups;
// The four continental competitions exist from program start, since GetCompetition dereferences
// them without a check.
std::unique_ptr<ChampionsLeague> CompetitionManager::ChampsLeague = std::make_unique<ChampionsLeague>();
std::unique_ptr<EuropaLeague> CompetitionManager::EuroLeague = std::make_unique<EuropaLeague>();
std::unique_ptr<EuropaConf> CompetitionManager::EuroConf = std::make_unique<EuropaConf>();
std::unique_ptr<CopaLibertadores> CompetitionManager::Copa = std::make_unique<CopaLibertadores>();

namespace
{
using ID = CompetitionID;

const WhenCareerGoes kNoCompetitions(CompetitionManager::HardReset);

// Returns a pointer that doesn't own its target, or null without a match. If several entries
// match, the first in the vector wins.
template <class Competitions, class Matches>
auto FindFirst(const Competitions& competitions, const Matches& matches)
{
    const auto found = std::ranges::find_if(competitions, [&](const auto& entry) { return matches(*entry); });
    return found == competitions.end() ? nullptr : found->get();
}

// Both ends count. The callers rely on the order of the enum, so an id added inside one of their
// ranges joins that group.
bool IsBetween(ID id, ID first, ID last) { return id >= first && id <= last; }

// Being noreturn, it can stand at the end of functions that must return a value.
[[noreturn]] void NotFound(ID id)
{
    throw std::invalid_argument("Competition not found for id: " + engine::NameOf(id));
}
}

// Destroys all leagues and cups, so a League or CupData pointer kept from before dangles. The
// continental ones are replaced at once and not left null.
void CompetitionManager::HardReset()
{
    Leagues.clear();
    Cups.clear();
    ChampsLeague = std::make_unique<ChampionsLeague>();
    EuroLeague = std::make_unique<EuropaLeague>();
    EuroConf = std::make_unique<EuropaConf>();
    Copa = std::make_unique<CopaLibertadores>();
}

void CompetitionManager::InitialiseLoadedGame(bool newGame)
{
    InitialiseLeagues();
    InitialiseCups();
    // A new game has no saved fixtures or results to bring back, so the filled tables are enough.
    if (newGame)
        return;

    FixtureManager::CheckSeason();
    FixtureManager::UpdateStartDates();
    Copa->Load();
    ChampsLeague->Load();
    EuroLeague->Load();
    EuroConf->Load();
    for (const Fixture* fixture : FixtureManager::GetAllFixtures())
    {
        // Play-offs carry a type of their own and don't count for the table, nor do matches still
        // to be played or without clubs.
        if (fixture->_fixtureType != FixtureType::League || !fixture->_played || !fixture->HasClubs())
            continue;
        // Each side gets its own goals first: a 2-1 home win is entered as 2, 1 for the home club
        // and 1, 2 for the away club.
        fixture->_homeTeam->AddLeagueResult(fixture->_homeScore, fixture->_awayScore);
        fixture->_awayTeam->AddLeagueResult(fixture->_awayScore, fixture->_homeScore);
    }
    PointsAdjustments::Reapply();
    // Comes last, because the ranks have to reflect both the replayed results and the points
    // adjustments.
    UpdateClubRanks();
}

void CompetitionManager::UpdateClubRanks()
{
    for (const auto& league : Leagues)
        league->SetClubRanks();
}

int CompetitionManager::GetLeagueCountForCountry(Country country)
{
    return static_cast<int>(std::ranges::count(Leagues, country, [](const auto& league) { return league->_country; }));
}

int CompetitionManager::GetCupCountForCountry(Country country)
{
    return static_cast<int>(std::ranges::count(Cups, country, [](const auto& cup) { return cup->_country; }));
}

League* CompetitionManager::GetLeague(Country country, int tier)
{
    return FindFirst(Leagues, [&](const League& league) { return league._country == country && league._tier == tier; });
}

// Unlike GetLeague, which returns null, this logs and throws when the country has no such tier;
// ask GetLeague first if it may be missing.
CompetitionID CompetitionManager::GetLeagueID(Country country, int tier)
{
    if (const League* league = GetLeague(country, tier))
        return league->_compID;
    const std::string wanted = engine::NameOf(country) + " and tier " + std::to_string(tier);
    engine::Log::Error("No league exists for {}", wanted);
    throw std::invalid_argument("Invalid league/tier combination requested " + wanted);
}

League* CompetitionManager::GetLeagueByID(CompetitionID id)
{
    return FindFirst(Leagues, [&](const League& league) { return league._compID == id; });
}

League* CompetitionManager::GetLeagueOrPlayoffOwner(CompetitionID id)
{
    // Without this test None would match the first league that has no play-offs.
    if (id == ID::None) // the play-off id of every league without play-offs
        return nullptr;
    return FindFirst(Leagues, [&](const League& league) { return league._compID == id || league._playoffID == id; });
}

CupData* CompetitionManager::GetCupByID(CompetitionID id)
{
    return FindFirst(Cups, [&](const CupData& cup) { return cup._compID == id; });
}

ContinentalCompetition* CompetitionManager::GetContinental(CompetitionID id)
{
    if (!IsBetween(id, ID::ChampionsLeague, ID::Copa))
        return nullptr;
    // The cast isn't checked at run time; it holds because the range above lets through only ids
    // for which GetCompetition returns a continental competition.
    return static_cast<ContinentalCompetition*>(&GetCompetition(id));
}

// A missing cup gives None and no exception, unlike GetLeagueID.
CompetitionID CompetitionManager::GetCupID(Country country, int cupTier)
{
    const CupData* cup =
        FindFirst(Cups, [&](const CupData& entry) { return entry._country == country && entry._tier == cupTier; });
    return cup ? cup->_compID : ID::None;
}

bool CompetitionManager::IsInBottomTier(Club* club)
{
    // No club, or a club without a league, counts as being in the bottom tier.
    return !club || !club->_currentLeague || club->_currentLeague->_bottomLeague;
}

bool CompetitionManager::IsKeptInTheLeagues(Club* club)
{
    // The league is tested here as well, because IsInBottomTier also says yes to a club that has
    // none.
    return club && club == MyClub() && club->_currentLeague && IsInBottomTier(club) && User().OwnsHisClub();
}

// Looks at the id alone, so it works before the leagues are filled and doesn't tell whether such a
// league is loaded.
bool CompetitionManager::IsLeagueOrPlayoffID(CompetitionID id)
{
    return IsBetween(id, ID::ArgentinaLeague1, ID::RoELeague2_Playoff);
}

bool CompetitionManager::IsWinnersCup(CompetitionID compID)
{
    return IsBetween(compID, ID::ArgentinaSuperCup, ID::RoESuperCup);
}

CompetitionID CompetitionManager::GetCountryWinnersCupID(Country country)
{
    switch (country)
    {
    case Country::Argentina:
        return ID::ArgentinaSuperCup;
    case Country::Brazil:
        return ID::BrazilSuperCup;
    case Country::England:
        return ID::EnglandSuperCup;
    case Country::France:
        return ID::FranceSuperCup;
    case Country::Germany:
        return ID::GermanySuperCup;
    case Country::Italy:
        return ID::ItalySuperCup;
    case Country::Netherlands:
        return ID::NetherlandsSuperCup;
    case Country::Portugal:
        return ID::PortugalSuperCup;
    case Country::Russia:
        return ID::RussiaSuperCup;
    case Country::Spain:
        return ID::SpainSuperCup;
    case Country::Turkey:
        return ID::TurkeySuperCup;
    case Country::RestOfWorld:
        return ID::RoWSuperCup;
    case Country::RestOfEurope:
        return ID::RoESuperCup;
    default:
        return ID::None;
    }
}

// All national super cups share one WinnersCup object, and the Club World Cup and the Super Cup
// share another, so the reference alone doesn't say which competition was asked for. Throws
// std::invalid_argument for an unknown id.
Competition& CompetitionManager::GetCompetition(CompetitionID id)
{
    static Friendly friendly;
    static WinnersCup winnersCup;
    static SuperCup superCup;

    if (IsWinnersCup(id))
        return winnersCup;
    switch (id)
    {
    case ID::Friendly:
    case ID::Under23:
        return friendly;
    case ID::ChampionsLeague:
        return *ChampsLeague;
    case ID::EuropaLeague:
        return *EuroLeague;
    case ID::EuropaConference:
        return *EuroConf;
    case ID::Copa:
        return *Copa;
    case ID::ClubWC:
    case ID::SuperCup:
        return superCup;
    default:
        break;
    }
    // The fixed ids are settled above; what remains has to be searched for among the loaded
    // leagues and cups.
    if (League* league = GetLeagueOrPlayoffOwner(id))
        return *league;
    if (CupData* cup = GetCupByID(id))
        return *cup;
    NotFound(id);
}

FixtureType CompetitionManager::GetCompetitionType(CompetitionID id)
{
    if (IsWinnersCup(id))
        return FixtureType::WinnersCup;
    switch (id)
    {
    case ID::Friendly:
    case ID::Under23:
        return FixtureType::Friendly;
    case ID::ChampionsLeague:
        return FixtureType::Champs;
    case ID::EuropaLeague:
        return FixtureType::Europa;
    case ID::EuropaConference:
        return FixtureType::EuropaConf;
    case ID::Copa:
        return FixtureType::Copa;
    case ID::ClubWC:
    case ID::SuperCup:
        return FixtureType::SuperCup;
    default:
        break;
    }
    // The owner is found by either id, so comparing with its own id tells a league match from a
    // play-off.
    if (const League* league = GetLeagueOrPlayoffOwner(id))
        return league->_compID == id ? FixtureType::League : FixtureType::Playoffs;
    if (GetCupByID(id))
        return FixtureType::DomCup;
    NotFound(id);
}

// The result doubles as the number of the last round, which GetCompetitionWinner uses to find the
// final. Leagues and play-offs have no count here: they log an error and give 0.
int CompetitionManager::GetRoundCount(CompetitionID compID)
{
    if (IsWinnersCup(compID))
        return 1;
    switch (compID)
    {
    case ID::Friendly:
        return 3;
    case ID::Under23:
    case ID::ClubWC:
    case ID::SuperCup:
        return 1;
    case ID::ChampionsLeague:
        return 8;
    case ID::EuropaLeague:
        return 7;
    case ID::EuropaConference:
    case ID::Copa:
        return 6;
    default:
        break;
    }
    if (const CupData* cup = GetCupByID(compID))
        return cup->GetRoundCount();
    engine::Log::Error("Trying to get round count for none cup");
    return 0;
}

// Null until there is a winner: no fixture of the last round exists yet, or it hasn't been played.
// For the Champions League that is a fixture of round 8.
Club* CompetitionManager::GetCompetitionWinner(CompetitionID competitionID)
{
    const int final = GetRoundCount(competitionID);
    for (const Fixture* fixture : FixtureManager::GetAllFixturesForCompetition(competitionID))
        if (fixture->_round == final)
            return fixture->_played ? fixture->GetWinner() : nullptr;
    return nullptr;
}

// The competition behind the fixture's id decides, so an id that GetCompetition doesn't know
// throws here too.
RevenueType CompetitionManager::GetRevenueType(const Fixture& fixture)
{
    return GetCompetition(fixture._compID).GetRevenueType(fixture);
}
