/*
 * Passes a played match on to whatever it affects and answers questions about where and in what
 * form a match is played. ReportMatchResult moves fans, shares television money and then hands the
 * fixture to the competition found by OwnerOf, which does its own counting. The venue functions
 * build on one another: GetHost decides whether anybody is at home, and GetFixtureVenue turns that
 * into the name of a ground.
 */
#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kMostFansWon = 2000;

/// Who counts the result; none for friendlies.
Competition* OwnerOf(const Fixture& fixture)
{
    switch (fixture._fixtureType)
    {
    case FixtureType::DomCup:
        return CompetitionManager::GetCupByID(fixture._compID);
    case FixtureType::League:
    case FixtureType::Playoffs:
        return CompetitionManager::GetLeagueOrPlayoffOwner(fixture._compID);
    case FixtureType::Champs:
        return CompetitionManager::ChampsLeague.get();
    case FixtureType::Europa:
        return CompetitionManager::EuroLeague.get();
    case FixtureType::EuropaConf:
        return CompetitionManager::EuroConf.get();
    case FixtureType::Copa:
        return CompetitionManager::Copa.get();
    case FixtureType::WinnersCup:
    case FixtureType::SuperCup:
        return &CompetitionManager::GetCompetition(fixture._compID);
    default:
        return nullptr;
    }
}

/// Some fans follow the winner: one in a thousand of the smaller crowd.
void MoveFans(const Fixture& fixture)
{
    // A match without a winner moves nobody.
    Club *winner = fixture.GetWinner(), *loser = fixture.GetLoser();
    if (!winner || !loser)
        return;
    // Fanbases of 500,000 and 90,000 give min(500, 90, 2000) = 90. Two of 3,000,000 would give
    // 3000 and are held to the limit of 2000. Below 1000 fans the division gives 0.
    const int fans = std::min({winner->_fanbase / 1000, loser->_fanbase / 1000, kMostFansWon});
    winner->AdjustFanbase(fans);
    loser->AdjustFanbase(-fans);
}

void ShareTelevisionMoney(const Fixture& fixture)
{
    if (!CompetitionManager::WillFixtureBeTelevised(fixture, nullptr))
        return;
    // Whole-number division: of an odd sum one unit is paid to neither club.
    const int half = CompetitionManager::GetBroadcastMatchTVMoney(fixture) / 2;
    fixture._homeTeam->_financeController->AwardTvMoney(half);
    fixture._awayTeam->_financeController->AwardTvMoney(half);
}

/// Continental finals go to the best club of a third country, whoever takes the gate.
bool IsFinalAbroad(const Fixture& fixture)
{
    const FixtureType type = fixture._fixtureType;
    // EuropaConf is not among them, so the venue of its final depends on GetRevenueType alone.
    return (type == FixtureType::Champs || type == FixtureType::Europa || type == FixtureType::Copa) &&
           fixture._round == CompetitionManager::GetRoundCount(fixture._compID);
}

/// The first country of the list that neither finalist comes from.
Country NeutralCountry(const Fixture& final, std::initializer_list<Country> hosts)
{
    // The list needs three different countries: two finalists can rule out two at most, so one is
    // left and the result of the search can be dereferenced. With Italy, Spain and England, a
    // final between an Italian and a Spanish club goes to England.
    return *std::ranges::find_if(hosts, [&](Country host) {
        return host != final._homeTeam->_countryID && host != final._awayTeam->_countryID;
    });
}

std::string BiggestGroundOf(Country country)
{
    const Club* host = CompetitionManager::GetTopRatedClubFromCountry(country);
    return host ? host->GetGroundName() : engine::Terms::Get("NationalStadium");
}

int LeaguePhaseOf(FixtureType type)
{
    // The number of the round that holds the league phase; 0 tells GetCupFixtureDetails that the
    // type is not one of these.
    switch (type)
    {
    case FixtureType::Champs:
        return CompetitionManager::ChampsLeague->_format.leaguePhase;
    case FixtureType::Europa:
        return CompetitionManager::EuroLeague->_format.leaguePhase;
    case FixtureType::EuropaConf:
        return CompetitionManager::EuroConf->_format.leaguePhase;
    case FixtureType::Copa:
        return CompetitionManager::Copa->_format.leaguePhase;
    default:
        return 0;
    }
}
}

void CompetitionManager::ReportMatchResult(Fixture& fixture, bool skipChecks)
{
    // Friendlies and U23 matches end here, so they cost no fans and earn no television money.
    if (fixture._fixtureType == FixtureType::Friendly || fixture._fixtureType == FixtureType::U23)
        return;
    MoveFans(fixture);
    ShareTelevisionMoney(fixture);
    if (Competition* competition = OwnerOf(fixture))
        competition->ReportMatchResult(fixture, skipChecks);
    // Comes last because the competition may just have put clubs into further fixtures, as a
    // league does with its play-offs.
    User().diary.UpdateForNewFixtures();
}

void CompetitionManager::CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                                     int opponentRank)
{
    if (Competition* competition = OwnerOf(fixture))
        competition->CheckForCompetitionMessages(result, fixture, ourRank, opponent, opponentRank);
}

bool CompetitionManager::GoToExtraTime(const Fixture& fixture)
{
    return GetCompetition(fixture._compID).GoToExtraTime(fixture);
}

int CompetitionManager::GetMatchCount(CompetitionID compID, int round)
{
    const CupData* cup = GetCupByID(compID);
    const CupData::Round* wanted = cup ? cup->GetRound(round) : nullptr;
    return wanted ? wanted->_matchCount : 0;
}

Club* CompetitionManager::GetHost(const Fixture& fixture)
{
    // Null means that nobody is at home, so callers have to check for it.
    const bool isNeutral = IsFinalAbroad(fixture) || GetRevenueType(fixture) == RevenueType::Neutral;
    return isNeutral ? nullptr : fixture._homeTeam;
}

std::string CompetitionManager::GetFixtureVenue(const Fixture& fixture)
{
    // These finals must be caught before GetHost is asked: it gives null for them too, and they
    // would end up at the national stadium instead of a club's ground.
    if (IsFinalAbroad(fixture))
        return BiggestGroundOf(fixture._fixtureType == FixtureType::Copa
                                   ? NeutralCountry(fixture, {Country::Brazil, Country::Argentina, Country::Uruguay})
                                   : NeutralCountry(fixture, {Country::Italy, Country::Spain, Country::England}));
    const Club* host = GetHost(fixture);
    return host ? host->GetGroundName() : engine::Terms::Get("NationalStadium");
}

bool CompetitionManager::GetCupFixtureDetails(const Fixture& fixture, int& numRounds, int& roundType)
{
    constexpr int kOneLeg = static_cast<int>(CupData::RoundType::OneLeg);
    constexpr int kTwoLeg = static_cast<int>(CupData::RoundType::TwoLeg);
    // Values for the case that no cup is found: the function then returns false with -1 rounds and
    // a single leg.
    numRounds = -1;
    roundType = kOneLeg;

    if (const int leaguePhase = LeaguePhaseOf(fixture._fixtureType))
    {
        numRounds = GetRoundCount(fixture._compID);
        // Rounds on either side of the league phase are knockout rounds over two legs, except the
        // last. With the league phase as round 4 of 9, rounds 3 and 5 have two legs, round 9 has
        // one, and round 4 returns false although numRounds is set to 9.
        const bool isKnockout = fixture._round != leaguePhase;
        roundType = isKnockout && fixture._round != numRounds ? kTwoLeg : kOneLeg;
        return isKnockout;
    }
    if (fixture._fixtureType == FixtureType::SuperCup)
    {
        numRounds = 1;
        return true;
    }
    const CupData* cup = GetCupByID(fixture._compID);
    if (!cup)
        return false;
    numRounds = cup->GetRoundCount();
    // A round the cup does not know keeps the single leg set at the start, and the result is still
    // true.
    if (const CupData::Round* round = cup->GetRound(fixture._round))
        roundType = static_cast<int>(round->_roundType);
    return true;
}
