/*
 * Answers questions about how footballers spread over the world from fixed tables: who goes
 * abroad, which leagues draw whom, how many foreigners a club may have, and whom a national coach
 * can use. The code in nations.cpp multiplies an emigrant row by TieBetween to weigh a foreigner's
 * origin, and asks LimitOf and CountsAsForeign before it lets him join. Later it fills squads by
 * CallUps, CanBeCalledUp and TournamentFavourites. Nothing here changes a player or keeps a count;
 * the lists stay the same for the whole run, so callers may hold on to the references, spans and
 * pointers.
 */
#include "football_nations.h"

#include "competitions/competition_manager.h"
#include "world/records/player.h"

#include <algorithm>

using enum Country;

namespace
{
// clang-format off
constexpr Emigrants kEmigrants[] = {
    {France, 44, 92}, {Brazil, 54, 92}, {Argentina, 48, 92}, {Spain, 36, 91}, {Portugal, 32, 91},
    {Netherlands, 28, 90}, {England, 30, 89}, {Germany, 24, 89}, {Belgium, 20, 90}, {Italy, 20, 89},
    {Croatia, 18, 89}, {Serbia, 20, 85}, {Denmark, 17, 87}, {Sweden, 15, 86}, {Norway, 13, 89}, {Switzerland, 13, 85},
    {Austria, 13, 85}, {Poland, 13, 87}, {Uruguay, 17, 89}, {Colombia, 18, 87}, {Senegal, 20, 87},
    {IvoryCoast, 18, 85}, {Nigeria, 24, 87}, {Ghana, 19, 84}, {Cameroon, 15, 84}, {Morocco, 17, 88},
    {Algeria, 12, 85}, {Egypt, 4, 88}, {Tunisia, 6, 79}, {Mali, 10, 82}, {Scotland, 9, 85}, {Ireland, 9, 81},
    {Wales, 7, 82}, {NorthernIreland, 5, 78}, {Turkey, 9, 86}, {Ukraine, 8, 85}, {Czech_Republic, 8, 83},
    {Slovakia, 8, 82}, {Hungary, 5, 84}, {Romania, 7, 80}, {Greece, 7, 82}, {Slovenia, 7, 84},
    {BosniaAndHerzegovina, 8, 80}, {Albania, 7, 80}, {Kosovo, 7, 79}, {NorthMacedonia, 4, 77}, {Montenegro, 4, 78},
    {Bulgaria, 4, 76}, {Finland, 5, 78}, {Iceland, 5, 78}, {Georgia, 5, 84}, {Armenia, 3, 75}, {Israel, 4, 77},
    {Cyprus, 2, 72}, {Russia, 4, 80}, {Belarus, 4, 72}, {Kazakhstan, 2, 70}, {Lithuania, 2, 70}, {Latvia, 2, 70},
    {Estonia, 2, 70}, {Chile, 9, 83}, {Ecuador, 8, 86}, {Paraguay, 8, 82}, {Peru, 5, 76}, {Venezuela, 7, 78},
    {Bolivia, 2, 70}, {Mexico, 5, 83}, {US, 10, 83}, {Canada, 6, 86}, {CostaRica, 4, 78}, {Honduras, 3, 73},
    {Panama, 3, 73}, {Guatemala, 2, 68}, {ElSalvador, 2, 67}, {Jamaica, 6, 80}, {TrinidadAndTobago, 3, 70},
    {Haiti, 3, 72}, {Curacao, 3, 73}, {Suriname, 3, 74}, {Japan, 13, 84}, {SouthKorea, 7, 88}, {Australia, 8, 79},
    {NewZealand, 3, 76}, {Iran, 3, 79}, {China, 1, 72}, {SaudiArabia, 1, 73}, {Iraq, 2, 71}, {Qatar, 1, 72},
    {UnitedArabEmirates, 1, 71}, {Jordan, 2, 72}, {Uzbekistan, 3, 77}, {Guinea, 8, 84}, {BurkinaFaso, 5, 80},
    {Gambia, 5, 78}, {Togo, 4, 75}, {Benin, 3, 74}, {DRCongo, 10, 82}, {Congo, 4, 75}, {Gabon, 4, 79},
    {CapeVerde, 5, 76}, {Angola, 4, 75}, {GuineaBissau, 4, 75}, {Mozambique, 2, 72}, {SouthAfrica, 4, 76},
    {Zambia, 3, 75}, {Zimbabwe, 3, 74}, {Kenya, 2, 71}, {Uganda, 2, 69}, {Tanzania, 2, 73}, {Burundi, 2, 70},
    {Madagascar, 2, 69}, {Mauritania, 2, 70}, {Namibia, 2, 68}, {SierraLeone, 3, 73}, {Liberia, 2, 69},
    {Libya, 2, 70},
};

/// Neighbours, a shared language, old ties: from there come most of a league's players from abroad.
struct Ties
{
    // Compared with the country of a club's division, which is why the composite leagues
    // RestOfEurope and RestOfWorld have rows of their own.
    Country league;
    // A plain factor on the weight: in Brazil an Argentine counts 48 * 80 = 3840 and a Frenchman,
    // who has no tie there, 44, before the player's rating comes into it.
    float strength; // how much more likely they come than anybody else
    std::vector<Country> nations;
};
// The vectors keep this table from being constexpr like its neighbours. It is built while the
// program starts, so no other file's static initialiser may call TieBetween.
const Ties kTies[] = {
    {England, 6, {Scotland, Wales, Ireland, NorthernIreland, Jamaica, Nigeria, Ghana, France, Netherlands,
                  Australia, US}},
    {Scotland, 10, {England, Ireland, NorthernIreland, Wales, Australia, Sweden, Denmark, Canada}},
    {Spain, 8, {Argentina, Uruguay, Portugal, Colombia, Venezuela, Morocco, Brazil, Paraguay, Ecuador, France}},
    {Germany, 6, {Austria, Switzerland, Turkey, Poland, Croatia, Denmark, France, Netherlands, Japan,
                  BosniaAndHerzegovina, Kosovo}},
    {Italy, 6, {Argentina, Brazil, Croatia, Serbia, Albania, Romania, Slovenia, Uruguay, France, Poland, Nigeria}},
    {France, 8, {Senegal, IvoryCoast, Mali, Algeria, Morocco, Tunisia, Guinea, Cameroon, DRCongo, Congo,
                 BurkinaFaso, Togo, Benin, Haiti, Madagascar, Belgium, Portugal}},
    {Portugal, 10, {Brazil, Angola, CapeVerde, GuineaBissau, Mozambique, Spain, Argentina, Colombia, Nigeria}},
    {Netherlands, 8, {Belgium, Suriname, Curacao, Morocco, Denmark, Germany, Sweden, Turkey, Ghana, Norway}},
    {Belgium, 6, {France, Netherlands, DRCongo, Senegal, Morocco, IvoryCoast, Japan, Ghana, Denmark, Mali}},
    {Turkey, 5, {Nigeria, Senegal, Brazil, BosniaAndHerzegovina, Morocco, Romania, Cameroon, Kosovo, Ghana, Algeria}},
    {Russia, 10, {Belarus, Armenia, Kazakhstan, Uzbekistan, Georgia, Serbia, Brazil, Argentina, Colombia}},
    {Serbia, 12, {Montenegro, BosniaAndHerzegovina, NorthMacedonia, Slovenia, Ghana, Nigeria, Gambia, Russia}},
    {Brazil, 80, {Argentina, Uruguay, Paraguay, Colombia, Chile, Ecuador, Venezuela, Bolivia}},
    {Argentina, 80, {Uruguay, Paraguay, Chile, Colombia, Bolivia, Peru, Venezuela}},
    {Mexico, 50, {Argentina, Colombia, Uruguay, Ecuador, Chile, Paraguay, US, CostaRica, Honduras, Panama,
                  Guatemala, ElSalvador}},
    {US, 12, {Canada, Mexico, Jamaica, CostaRica, Honduras, Panama, Guatemala, ElSalvador, TrinidadAndTobago,
              Haiti, England, Argentina, Venezuela, Colombia, Ghana}},
    {RestOfEurope, 6, {Slovakia, Slovenia, Hungary, Bulgaria, Cyprus, Finland, Iceland, Lithuania, Latvia, Estonia,
                       Georgia, Israel, Nigeria, Gambia, Kosovo, Albania, Belarus, Armenia, Liberia}},
    {RestOfWorld, 6, {Brazil, NewZealand, Iraq, Jordan, Qatar, UnitedArabEmirates, Peru, Ecuador, Venezuela,
                      Bolivia, Tunisia, Algeria, Libya, Zambia, Zimbabwe, Namibia, Kenya, Uganda, Tanzania,
                      Burundi, Mauritania, SierraLeone, Uzbekistan, Paraguay, Madagascar, Kazakhstan}},
};
// clang-format on

constexpr ForeignLimit kLimits[] = {
    {Spain, 8, true},    {France, 6, true},   {Argentina, 8, false}, {Brazil, 8, false},
    {Mexico, 10, false}, {Russia, 10, false}, {US, 10, false},       {Germany, 14, false},
};
}

// The order of the rows matters to callers: DrawForeigner makes one weight for each row and uses
// the index it draws to get back to the nation.
std::span<const Emigrants> AllEmigrants() { return kEmigrants; }

float TieBetween(Country league, Country nation)
{
    // The first row with both league and nation decides. Strengths don't add up, so naming a
    // nation twice for one league changes nothing.
    for (const Ties& ties : kTies)
        if (ties.league == league && std::ranges::count(ties.nations, nation) > 0)
            return ties.strength;
    // The result is multiplied into a weight, so 1 leaves it as it is, while 0 would shut the
    // nation out.
    return 1;
}

// More than a yes or no about competitions: it also lowers the bar in CanBeCalledUp and raises the
// number of players a nation must have before it can spare one.
bool HasLeague(Country nation) { return CompetitionManager::GetLeagueCountForCountry(nation) > 0; }

const ForeignLimit* LimitOf(Country league)
{
    // Null means that the league has no limit, so callers have to test for it before they use the
    // rule.
    const auto found = std::ranges::find(kLimits, league, &ForeignLimit::league);
    return found == std::end(kLimits) ? nullptr : &*found;
}

bool CountsAsForeign(const ForeignLimit& limit, Country nation)
{
    // Rests on the order of the enum: a nation belongs to the EU when its value lies strictly
    // between EuropeEU and Africa. A nation added outside that range counts as a foreigner in
    // Spain and France.
    const bool fromEU = nation > EuropeEU && nation < Africa;
    // A league's own nation is never foreign. An EU nation takes no foreigner's place in Spain,
    // where the flag is true, but does in Germany, where it is false.
    return nation != limit.league && !(limit.onlyFromOutsideEU && fromEU);
}

const std::vector<CallUp>& CallUps()
{
    using enum PlayingPosition;
    // Together 27 men. Positions in one row share its number, so two left backs are enough whether
    // they play as LB or LWB. No position stands in two rows; otherwise one man would fill two
    // needs.
    static const std::vector<CallUp> callUps = {
        {{GK}, 3},  {{CB}, 4}, {{LB, LWB}, 2}, {{RB, RWB}, 2}, {{CDM}, 3}, {{CM}, 3},
        {{CAM}, 2}, {{LM}, 1}, {{RM}, 1},      {{LW}, 2},      {{RW}, 2},  {{CF}, 2},
    };
    return callUps;
}

bool CanBeCalledUp(const Player& player, Country nation)
{
    // Both bounds are included: a man of 34 can still be called up and one of 35 can't, and 68
    // points are just enough.
    constexpr int kOldest = 34, kFewestPoints = 68;
    // A club is a must, which rules out the retired. The rating counts just for nations without a
    // league; from the others a player of any strength will do.
    return player._clubID > 0 && player.GetAge() <= kOldest && (HasLeague(nation) || player._overall >= kFewestPoints);
}

const std::vector<Country>& TournamentFavourites()
{
    // Those of them without a league of their own get more protection: CanSpare never gives their
    // players to another nation.
    static const std::vector<Country> favourites = {
        Argentina, Belgium,     Brazil,     England, France,  Germany, Italy,    Spain,
        Croatia,   Netherlands, Portugal,   Chile,   Uruguay, Mexico,  Colombia, Cameroon,
        Egypt,     Ghana,       IvoryCoast, Morocco, Nigeria, Senegal, Tunisia,
    };
    return favourites;
}
