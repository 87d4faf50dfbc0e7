/*
 * Runs the national teams' tournaments without playing their matches. The lots fall twice: once
 * for the nations that qualify, once for the two finalists. A tournament goes through
 * DrawQualifiers, StartFinals and EndFinals in that order, and the constant tables hold all that
 * differs between the four. The stages share nothing but the user's IntTournamentQualifiers: the
 * draw appends to it, the start picks squads from it, and the end removes the tournament's nations
 * again.
 */
#include "competitions/competition_manager.h"
#include "competitions/national_teams/national_players.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <fmt/format.h>

using enum Country;

namespace
{
using InternationalType = CompetitionManager::InternationalType;
using Nations = std::vector<Country>;

/// So many nations of a pool qualify, drawn by lot; all of them when they are no more than that.
struct Pool
{
    // Must not exceed the length of the list, because DrawQualifiers keeps drawing until this many
    // are out.
    int places;
    Nations nations;
};

// Both European lists stand above the tournaments because these copy them while the program
// starts, and objects of one source file are initialised from top to bottom.
const Pool kEuropeanPowers = {
    12,
    {France, Italy, England, Belgium, Germany, Spain, Portugal, Netherlands, Croatia, Romania, Switzerland, Sweden}};
const Nations kOtherEuropeans = {Wales,   Austria, Turkey,  Ukraine,         Poland, Serbia,  Slovakia, Czech_Republic,
                                 Iceland, Denmark, Hungary, NorthernIreland, Greece, Ireland, Norway};

struct Tournament
{
    // Also decides through TakesPart which entries of the shared list belong to this tournament.
    InternationalType type;
    const char* name; // a term
    std::vector<Pool> qualifiers;
    // At least two are needed, since ReportFinal draws twice. In all four tables the favourites
    // come from pools that qualify whole, so a finalist is always a qualified nation.
    Nations favourites; // they meet in the final
};

// The places add up to 32: 19 nations come from the four pools that qualify whole (2, 3, 2 and
// 12), and 13 are drawn from the others (1, 2, 5, 3 and 2).
const Tournament kWorldCup = {InternationalType::WorldCup,
                              "WorldCup",
                              {{2, {Mexico, CostaRica}},
                               {1, {US, TrinidadAndTobago, Panama, Honduras}},
                               {3, {Argentina, Brazil, Chile}},
                               {2, {Paraguay, Ecuador, Venezuela, Bolivia, Peru, Uruguay, Colombia}},
                               {5, {Nigeria, Tunisia, Cameroon, Morocco, IvoryCoast, Senegal, Egypt, Ghana}},
                               {2, {Japan, SouthKorea}},
                               {3, {Iran, SaudiArabia, Australia, China}},
                               kEuropeanPowers,
                               {2, kOtherEuropeans}},
                              {Argentina, Belgium, Brazil, England, France, Germany, Italy, Spain}};

// 24 places: the twelve powers are always there, and twelve of the fifteen others join them.
const Tournament kEuropeanChampionship = {
    InternationalType::EuroChamps,
    "EuroChamps",
    {kEuropeanPowers, {12, kOtherEuropeans}},
    {Belgium, Croatia, England, France, Germany, Netherlands, Portugal, Italy, Spain}};

const Tournament kCopaAmerica = {
    InternationalType::CopaAmerica,
    "CopaAmerica",
    {{12,
      {Mexico, CostaRica, Brazil, Argentina, Chile, Paraguay, Ecuador, Venezuela, Bolivia, Peru, Uruguay, Colombia}}},
    {Argentina, Brazil, Chile, Uruguay, Mexico, Colombia}};

const Tournament kAfricanCupOfNations = {
    InternationalType::AfricanCupOfNations,
    "AfricanNations",
    {{24, {Nigeria,    Tunisia,      Cameroon, Morocco,  IvoryCoast, Senegal,    Egypt,    Ghana,
           Madagascar, Uganda,       Mali,     Guinea,   Algeria,    Mauritania, Kenya,    Angola,
           Burundi,    GuineaBissau, Namibia,  Zimbabwe, DRCongo,    Benin,      Tanzania, SouthAfrica}}},
    {Cameroon, Egypt, Ghana, IvoryCoast, Morocco, Nigeria, Senegal, Tunisia}};

// Removes what it draws, so repeated calls on one list give different nations. The list must not
// be empty, and callers pass a copy, as the tables are constant.
Country DrawFrom(Nations& nations)
{
    const auto drawn = nations.begin() + engine::Random::Below(0, static_cast<int>(nations.size()));
    const Country nation = *drawn;
    nations.erase(drawn);
    return nation;
}

/// The user's list holds the nations of every tournament to come; continents tell them apart.
Nations QualifiedFor(const Tournament& tournament)
{
    Nations nations;
    std::ranges::copy_if(User().IntTournamentQualifiers, std::back_inserter(nations),
                         [&](Country nation) { return TakesPart(nation, tournament.type); });
    return nations;
}

// Only appends. A second draw before EndFinals has cleared the first would add to the nations
// already there.
void DrawQualifiers(const Tournament& tournament)
{
    Nations& qualified = User().IntTournamentQualifiers;
    for (const Pool& pool : tournament.qualifiers)
    {
        // A pool that qualifies whole needs no lots and keeps its order. Otherwise the shrinking
        // copy counts the draws: with 5 places for 8 nations the loop ends when 3 are left.
        if (pool.places == static_cast<int>(pool.nations.size()))
            qualified.insert(qualified.end(), pool.nations.begin(), pool.nations.end());
        else
            for (Nations left = pool.nations;
                 pool.nations.size() - left.size() < static_cast<std::size_t>(pool.places);)
                qualified.push_back(DrawFrom(left));
    }

    std::vector<std::string> names;
    for (const Country nation : QualifiedFor(tournament))
        names.push_back(Utils::GetCountryString(nation));
    Letter{.kind = MailType::QualifiedTeams,
           .values = {static_cast<int>(tournament.type)},
           .text = engine::Terms::Row(names),
           .urgency = Urgency::None,
           .expiry = 14}
        .Send();
}

void StartFinals(const Tournament& tournament)
{
    const Nations nations = QualifiedFor(tournament);
    // Without a draw beforehand there is nobody to call up, and the check for call-ups is left out
    // too.
    if (nations.empty())
        return;
    for (const Country nation : nations)
    {
        CompetitionManager::SelectInternationalSquad(nation, tournament.type, true);
        CompetitionManager::SendSquadEmail(nation, tournament.type);
    }
    // Comes after the loop, when the squads of all the nations have been selected.
    CompetitionManager::CheckForInternationalCallUpsForTournament(tournament.type);
}

/// The newspaper shows the winner's best player. No squad, no headline.
void ReportFinal(const Tournament& tournament)
{
    Nations favourites = tournament.favourites;
    const Country winner = DrawFrom(favourites);
    const Country runnerUp = DrawFrom(favourites);
    std::vector<Player*> squad = GetPlayersOf(winner);
    // Leaves only those who were called up, so the star is somebody who was at the tournament.
    std::erase_if(squad, [](const Player* player) { return !player->_onInternationalDuty; });
    // Among equal ratings the first in the list wins. An empty squad gives end(), which must not
    // be dereferenced.
    const auto star = std::ranges::max_element(squad, {}, &Player::GetRoundedOverallRating);
    if (star != squad.end())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::TournamentWin, (*star)->_pID,
                                       engine::Terms::Get(tournament.name), static_cast<int>(winner),
                                       static_cast<int>(runnerUp), 1);
}

void EndFinals(const Tournament& tournament, void (*sendPlayersHome)())
{
    // Has to come before the players go home, because it finds the winner's squad by their
    // international duty.
    ReportFinal(tournament);
    sendPlayersHome();
    // Nations waiting for a tournament of another type stay in the list.
    std::erase_if(User().IntTournamentQualifiers, [&](Country nation) { return TakesPart(nation, tournament.type); });
}
}

void CompetitionManager::SelectWorldCupQualifiers() { DrawQualifiers(kWorldCup); }
void CompetitionManager::SelectEuropeanChampsQualifiers() { DrawQualifiers(kEuropeanChampionship); }
void CompetitionManager::SelectCopaAmericaQualifiers() { DrawQualifiers(kCopaAmerica); }
void CompetitionManager::SelectAfricanCupOfNationsQualifiers() { DrawQualifiers(kAfricanCupOfNations); }

void CompetitionManager::StartWorldCup() { StartFinals(kWorldCup); }
void CompetitionManager::StartEuropeanChamps() { StartFinals(kEuropeanChampionship); }
void CompetitionManager::StartCopaAmerica() { StartFinals(kCopaAmerica); }
void CompetitionManager::StartAfricanCupOfNations() { StartFinals(kAfricanCupOfNations); }

void CompetitionManager::EndWorldCup()
{
    // The World Cup's ending needs an argument, so a lambda without captures wraps it to fit the
    // plain function pointer.
    EndFinals(kWorldCup, [] { EndInternationalBreakForAllNations(InternationalType::WorldCup); });
}
void CompetitionManager::EndEuropeanChamps()
{
    EndFinals(kEuropeanChampionship, EndInternationalBreakForEuroChampionships);
}
void CompetitionManager::EndCopaAmerica() { EndFinals(kCopaAmerica, EndInternationalBreakForCopaAmerica); }
void CompetitionManager::EndAfricanCupOfNations()
{
    EndFinals(kAfricanCupOfNations, EndInternationalBreakForAfricanCupNations);
}
