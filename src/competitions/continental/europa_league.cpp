/*
 * Chooses the clubs of the Europa League, draws its one qualifying round and later its league
 * phase. Qualifiers come from fixed league places and a few cup places; direct entrants are the
 * Conference League holder, cup winners and one more club from each big league.
 * InitialiseGroupStage is called when the Champions League has drawn its own league phase, and
 * joins both groups with the losers from there. It then starts the Conference League, which needs
 * to know who plays here.
 */
#include "competitions/competition_manager.h"
#include "competitions/continental/continental_entry.h"
#include "competitions/cups/knockout_round.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
struct QualifyingPlace
{
    Country country;
    int place;
    bool hasCupPlace = false; // the cup winner has to qualify, too, instead of going straight in
};
// Thirteen league places and three cup places make 16 clubs, so eight winners go on and eight
// losers move to the Conference League.
constexpr QualifyingPlace kQualifyingPlaces[] = {
    {Country::England, 6},      {Country::Spain, 6},          {Country::Italy, 6},        {Country::Germany, 6},
    {Country::France, 6},       {Country::Netherlands, 5},    {Country::Portugal, 5},     {Country::Belgium, 4},
    {Country::Turkey, 4},       {Country::Scotland, 3, true}, {Country::Serbia, 3, true}, {Country::Russia, 2, true},
    {Country::RestOfEurope, 8},
};

// Their cup winners go straight in. The leagues of the first five have a place as well.
constexpr Country kBigLeagues[] = {Country::England, Country::France, Country::Germany, Country::Italy, Country::Spain};
// These have no league place of their own among the direct entrants, only one that replaces a cup
// winner who is in already or missing.
constexpr Country kOtherCups[] = {Country::Portugal, Country::Netherlands, Country::Belgium, Country::Turkey,
                                  Country::RestOfEurope};

Club* At(const std::vector<Club*>& clubs, int index)
{
    return index < static_cast<int>(clubs.size()) ? clubs[static_cast<std::size_t>(index)] : nullptr;
}

bool HasCupPlace(Country country)
{
    const auto found = std::ranges::find(kQualifyingPlaces, country, &QualifyingPlace::country);
    return found != std::end(kQualifyingPlaces) && found->hasCupPlace;
}

/// Those that need not qualify.
std::vector<Club*> GetDirectEntrants(std::vector<Club*> playingElsewhere)
{
    EntryList entrants(std::move(playingElsewhere));
    Club* holder = DataManager::Instance()->FindClub(User().europaConfWinner);
    // The holder may already play elsewhere, since the league order doesn't leave him out. His own
    // country then gets the place; with no holder it goes to England.
    entrants.AddWinner(holder, holder ? holder->_countryID : Country::England);
    for (const Country country : kBigLeagues)
    {
        entrants.AddWinner(GetMainCupWinner(country), country);
        entrants.AddLeaguePlaces(country, 1);
    }
    for (const Country country : kOtherCups)
        entrants.AddWinner(GetMainCupWinner(country), country);
    return entrants.Complete();
}
}

/// A cup winner that goes straight in leaves its league place to the next club.
Club* EuropaLeague::GetQualifyingTeam(Country country, int intendedRank)
{
    std::vector<Club*> order = GetLeagueOrder(country);
    // If England's cup winner came third, he is taken out and place 6 falls to the seventh. The
    // fifth and sixth are then left for the direct places, as the winner's own passes to the
    // league.
    if (!HasCupPlace(country))
        std::erase(order, GetMainCupWinner(country));
    return At(order, intendedRank - 1);
}

/// The cup winner, unless the league or a title has sent it abroad already: then the next club of the league.
Club* EuropaLeague::GetDomCupQualifyingTeam(Country country, int automaticQualificationRank)
{
    const RUDUser& user = User();
    const std::vector<Club*> order = GetLeagueOrder(country);
    // The clamp keeps the iterator inside the list when the league has fewer clubs than the rank.
    const auto lastPlace = order.begin() + std::clamp<std::ptrdiff_t>(automaticQualificationRank, 0, std::ssize(order));
    Club* winner = GetMainCupWinner(country);
    // The holders have to be tested by themselves, because the league order doesn't contain them.
    const bool isPlaced = !winner || winner->_clubID == user.champsWinner || winner->_clubID == user.uefaWinner ||
                          std::find(order.begin(), lastPlace, winner) != lastPlace;
    // For Scotland the rank is 3: a cup winner among the first three is placed already, so index
    // 3, the fourth club, enters instead. A winner from further down keeps the cup place.
    return isPlaced ? At(order, automaticQualificationRank) : winner;
}

std::vector<Club*> EuropaLeague::GetThisSeasonsEuropaQR1Qualifiers()
{
    std::vector<Club*> clubs;
    for (const auto& [country, place, hasCupPlace] : kQualifyingPlaces)
    {
        clubs.push_back(GetQualifyingTeam(country, place));
        if (hasCupPlace)
            clubs.push_back(GetDomCupQualifyingTeam(country, place));
    }
    // A place that found no club left a null behind, which must not reach the draw.
    std::erase(clubs, nullptr);
    return clubs;
}

std::vector<Club*> EuropaLeague::GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(
    const std::vector<Club*>& championsLeagueParticipants)
{
    std::vector<Club*> clubs = GetThisSeasonsEuropaQR1Qualifiers();
    std::vector<Club*> placed = championsLeagueParticipants;
    // The qualifiers count as placed too; otherwise a league place could send one of them straight
    // in and list the club twice.
    placed.insert(placed.end(), clubs.begin(), clubs.end());
    const std::vector<Club*> direct = GetDirectEntrants(std::move(placed));
    clubs.insert(clubs.end(), direct.begin(), direct.end());
    return clubs;
}

void EuropaLeague::InitialiseQualifiers()
{
    _leagueData.clear();
    std::vector<Club*> clubs = GetThisSeasonsEuropaQR1Qualifiers();
    Utils::Shuffle(clubs);
    DrawKnockout(1, clubs);
}

void EuropaLeague::InitialiseGroupStage()
{
    constexpr CompetitionID kChampions = CompetitionID::ChampionsLeague;
    std::vector<Club*> playingElsewhere = GetClubsOf(kChampions);
    // The clubs of this competition's own qualifying round are barred as well, losers included, so
    // that none of them returns through a league place.
    std::ranges::copy(GetClubsOf(_format.id), std::back_inserter(playingElsewhere));

    std::vector<Club*> clubs = GetDirectEntrants(std::move(playingElsewhere));
    for (const TieResult& tie : GetTieResults(_format.id, 1))
        clubs.push_back(tie.winner);
    // With full lists, 16 direct entrants, eight winners and six losers from each of the two
    // Champions League rounds make 36.
    for (const int round : {1, 2})
        for (const TieResult& tie : GetTieResults(kChampions, round))
            clubs.push_back(tie.loser);
    DrawLeaguePhase(std::move(clubs));
    // This comes after the draw because the Conference League reads the clubs of this competition
    // to know whom to leave out.
    CompetitionManager::EuroConf->InitialiseGroupStage();
}
