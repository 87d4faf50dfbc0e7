/*
 * Picks the clubs that enter the Champions League and takes them through its two qualifying
 * rounds. Tables of country and place are looked up in last season's league order; the first list
 * is shuffled and drawn as round 1. When a qualifying round is over, QualifyingRoundComplete pays
 * clubs and joins the winners with the next entrants, for round 2 or for the league phase. The end
 * of round 2 also starts the Europa League's group stage.
 */
#include "competitions/competition_manager.h"
#include "competitions/continental/continental_entry.h"
#include "competitions/cups/knockout_round.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kTookPart = 1, kKnockedOut = -1;

struct LeaguePlace
{
    Country country;
    int place;
};

// How many clubs of a league need not qualify.
constexpr std::pair<Country, int> kStraightIn[] = {
    {Country::England, 4}, {Country::France, 3},   {Country::Germany, 4},      {Country::Italy, 4},
    {Country::Spain, 4},   {Country::Portugal, 2}, {Country::Netherlands, 2},  {Country::Scotland, 1},
    {Country::Turkey, 1},  {Country::Belgium, 1},  {Country::RestOfEurope, 2},
};
// These twelve clubs give six winners, who join the six of kSecondRound. That round's six winners,
// the 28 places of kStraightIn and the two holders make up the league phase: 6 + 28 + 2 = 36.
constexpr LeaguePlace kFirstRound[] = {
    {Country::Russia, 1},       {Country::Scotland, 2},     {Country::Serbia, 2},       {Country::Turkey, 3},
    {Country::Belgium, 3},      {Country::Portugal, 4},     {Country::Netherlands, 4},  {Country::RestOfEurope, 3},
    {Country::RestOfEurope, 4}, {Country::RestOfEurope, 5}, {Country::RestOfEurope, 6}, {Country::RestOfEurope, 7},
};
constexpr LeaguePlace kSecondRound[] = {
    {Country::France, 4},  {Country::Portugal, 3}, {Country::Netherlands, 3},
    {Country::Belgium, 2}, {Country::Turkey, 2},   {Country::Serbia, 1},
};

std::vector<Club*> ClubsAt(std::span<const LeaguePlace> places)
{
    std::vector<Club*> clubs;
    // A league with too few clubs yields null for a place and is passed over, so the list can be
    // shorter than the table.
    for (const auto& [country, place] : places)
        if (Club* club = ChampionsLeague::GetQualifyingTeam(country, place))
            clubs.push_back(club);
    return clubs;
}
}

/// The holders are in, whatever their league says.
std::vector<Club*> ChampionsLeague::GetThisSeasonsChampionsLeagueGroupQualifiersFromMajorLeagues()
{
    const DataManager& world = *DataManager::Instance();
    EntryList entrants;
    // If a holder is null or already in the list, as when one club holds both titles, England gets
    // one more league place instead.
    entrants.AddWinner(world.FindClub(User().champsWinner), Country::England);
    entrants.AddWinner(world.FindClub(User().uefaWinner), Country::England);
    for (const auto& [country, places] : kStraightIn)
        entrants.AddLeaguePlaces(country, places);
    return entrants.Complete();
}

std::vector<Club*> ChampionsLeague::GetThisSeasonsChampionsLeagueQ1QualifiersFromMajorLeagues()
{
    return ClubsAt(kFirstRound);
}

std::vector<Club*> ChampionsLeague::GetThisSeasonsQualifiers()
{
    std::vector<Club*> all = GetThisSeasonsChampionsLeagueQ1QualifiersFromMajorLeagues();
    std::ranges::copy(GetThisSeasonsChampionsLeagueQ2QualifiersFromMajorLeagues(), std::back_inserter(all));
    std::ranges::copy(GetThisSeasonsChampionsLeagueGroupQualifiersFromMajorLeagues(), std::back_inserter(all));
    return all;
}

std::vector<Club*> ChampionsLeague::GetThisSeasonsChampionsLeagueQ2QualifiersFromMajorLeagues()
{
    return ClubsAt(kSecondRound);
}

Club* ChampionsLeague::GetQualifyingTeam(Country country, int intendedRank)
{
    const std::vector<Club*> order = GetLeagueOrder(country);
    // Ranks count from 1: place 4 reads index 3, and a league of three clubs gives null for it.
    return intendedRank <= static_cast<int>(order.size()) ? order[static_cast<std::size_t>(intendedRank - 1)] : nullptr;
}

void ChampionsLeague::InitialiseQualifiers()
{
    _leagueData.clear();
    std::vector<Club*> clubs = GetThisSeasonsChampionsLeagueQ1QualifiersFromMajorLeagues();
    Utils::Shuffle(clubs);
    DrawKnockout(1, clubs);
}

/// Whoever fails to qualify goes on in the Europa League, which can be drawn once this league phase is.
void ChampionsLeague::QualifyingRoundComplete(int round)
{
    std::vector<Club*> clubs;
    for (const auto& [winner, loser] : GetTieResults(_format.id, round))
    {
        clubs.push_back(winner);
        // Round 1 pays both clubs for taking part; after round 2 only the loser is paid here.
        Pay(*loser, round, round == 1 ? kTookPart : kKnockedOut);
        if (round == 1)
            Pay(*winner, round, kTookPart);
    }
    // The lists are worked out afresh from the holders and last season's ranks. If those changed
    // after the first draw, a club could enter twice or be missed.
    const std::vector<Club*> joining = round == 1 ? GetThisSeasonsChampionsLeagueQ2QualifiersFromMajorLeagues()
                                                  : GetThisSeasonsChampionsLeagueGroupQualifiersFromMajorLeagues();
    clubs.insert(clubs.end(), joining.begin(), joining.end());
    if (round == 1)
    {
        Utils::Shuffle(clubs);
        DrawKnockout(2, clubs);
        return;
    }
    // This draw has to come first: the Europa League then treats the clubs of this competition as
    // playing elsewhere, and takes in the losers of rounds 1 and 2.
    DrawLeaguePhase(std::move(clubs));
    CompetitionManager::EuroLeague->InitialiseGroupStage();
}
