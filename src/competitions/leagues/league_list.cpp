/*
 * Holds the fixed data of all the divisions in one table and builds a League object from each row.
 * InitialiseLeagues walks the table once and hands the results to CompetitionManager::Leagues, in
 * the order of the rows. The rows depend on each other: the numbers going down and up, and the
 * play-offs between two divisions, have to agree across neighbouring rows. A change to one
 * division therefore usually means a change to the one above or below it.
 */
#include "competitions/competition_manager.h"

namespace
{
using ID = CompetitionID;
using Playoff = League::PlayoffType;

/// Below the bottom league there is none; a half shares out its clubs anew with the half listed next to it.
enum class Place { Inner, Half, Bottom };

// The rows fill these fields by position. Teams, relegated and promoted are neighbouring integers,
// so swapping them in a row compiles without complaint and gives a wrong league. A new field needs
// its value in every row and, if the league is to know it, an argument in InitialiseLeagues.
struct LeagueEntry
{
    // Names the league in its fixtures, and some code asks for particular values, such as the
    // choice of the first Saturday for England's and Argentina's first leagues.
    ID id;
    const char* name;
    const char* shortName;
    Country country;
    // Counts rows within the country rather than steps of the ladder: England's two parallel
    // halves have tiers 6 and 7, and the division below both has 8. The tier also sets the length
    // of the season, and together with the country it picks the achievement for a title.
    int tier;
    // Sets the length of the calendar as well, once the league is full. Clubs meet twice, in
    // Scotland four times, so 20 clubs need 38 rounds and 12 Scottish clubs need 44. All the
    // numbers in the table are even, which leaves no club with a free day.
    int teams;
    // Has to equal what the division below sends up, its play-off winner included. England's
    // second division sends 3 down, and the third sends 2 up from the table and 1 through the
    // play-offs. The two halves count together: the fifth division's 4 are replaced by 1 + 1 from
    // each half. In a bottom division these clubs leave the league system.
    int relegated; // straight from the table, play-offs aside
    // Zero in all the first divisions, as there is nothing above them. A play-off winner isn't
    // included, so a division with 2 here and a standard play-off sends 3 up.
    int promoted;
    // None exactly where the play-off type is None as well. The play-off matches are created under
    // this ID, and the league tells them from its ordinary matches by it, so it must differ from
    // the league's own.
    ID playoffID;
    // A play-off between two divisions is entered in both rows, each from its own side. France's
    // first division has ThreeFromBelowOneFromThis and its second ThreeFromThisOneFromAbove;
    // changing one alone would leave the tie with a single side.
    Playoff playoffs;
    // Becomes two flags of the League. As one value it rules out a row that is both a half and the
    // bottom.
    Place place;
};

// Short name to keep the table narrow. Only a division in the middle can use it, since it ties the
// league to the one above and the one below; here that is Scotland's second.
constexpr Playoff kBothKnockouts = Playoff::ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove;

// Within a country by division. What one division sends down, the next one sends up.
constexpr LeagueEntry kLeagues[] = {
    // clang-format off
    {ID::ArgentinaLeague1,   "Primera Division",      "PLge",   Country::Argentina,    1, 30, 3, 0, ID::None,                       Playoff::None,                      Place::Bottom},
    {ID::BrazilLeague1,      "Liga A",                "LgA",    Country::Brazil,       1, 20, 4, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::BrazilLeague2,      "Liga B",                "LgB",    Country::Brazil,       2, 20, 4, 3, ID::BrazilLeague2_Playoff,      Playoff::Standard,                  Place::Inner},
    {ID::BrazilLeague3,      "Liga C",                "LgC",    Country::Brazil,       3, 20, 2, 3, ID::BrazilLeague3_Playoff,      Playoff::Standard,                  Place::Bottom},
    {ID::EnglandLeague1,     "Prem League",           "Prem",   Country::England,      1, 20, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::EnglandLeague2,     "Championship",          "Champ",  Country::England,      2, 24, 3, 2, ID::EnglandLeague2_Playoff,     Playoff::Standard,                  Place::Inner},
    {ID::EnglandLeague3,     "League One",            "Lge1",   Country::England,      3, 24, 4, 2, ID::EnglandLeague3_Playoff,     Playoff::Standard,                  Place::Inner},
    {ID::EnglandLeague4,     "League Two",            "Lge2",   Country::England,      4, 24, 2, 3, ID::EnglandLeague4_Playoff,     Playoff::Standard,                  Place::Inner},
    {ID::EnglandLeague5,     "National League",          "NLge",   Country::England,      5, 24, 4, 1, ID::EnglandLeague5_Playoff,     Playoff::SixTeam,                   Place::Inner},
    {ID::EnglandLeague6,     "National North",        "NLgeN",  Country::England,      6, 24, 2, 1, ID::EnglandLeague6_Playoff,     Playoff::SixTeam,                   Place::Half},
    {ID::EnglandLeague7,     "National South",        "NLgeS",  Country::England,      7, 24, 2, 1, ID::EnglandLeague7_Playoff,     Playoff::SixTeam,                   Place::Half},
    {ID::EnglandLeague8,     "Step 3 Premier League", "S3Prem", Country::England,      8, 16, 2, 3, ID::EnglandLeague8_Playoff,     Playoff::Standard,                  Place::Bottom},
    {ID::FranceLeague1,      "Ligue 1",               "Lig1",   Country::France,       1, 18, 2, 0, ID::FranceLeague1_Playoff,      Playoff::ThreeFromBelowOneFromThis, Place::Inner},
    {ID::FranceLeague2,      "Ligue 2",               "Lig2",   Country::France,       2, 18, 2, 2, ID::FranceLeague2_Playoff,      Playoff::ThreeFromThisOneFromAbove, Place::Inner},
    {ID::FranceLeague3,      "Ligue 3",               "Lig3",   Country::France,       3, 18, 4, 2, ID::None,                       Playoff::None,                      Place::Bottom},
    {ID::GermanyLeague1,     "Liga 1",                "Lig1",   Country::Germany,      1, 18, 2, 0, ID::GermanyLeague1_Playoff,     Playoff::OneDownOneUp,              Place::Inner},
    {ID::GermanyLeague2,     "Liga 2",                "Lig2",   Country::Germany,      2, 18, 2, 2, ID::GermanyLeague2_Playoff,     Playoff::OneUpAndOneDown,           Place::Inner},
    {ID::GermanyLeague3,     "Liga 3",                "Lig3",   Country::Germany,      3, 20, 2, 2, ID::GermanyLeague3_Playoff,     Playoff::OneUpAndOneDown,           Place::Bottom},
    {ID::ItalyLeague1,       "Lega A",                "LgA",    Country::Italy,        1, 20, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::ItalyLeague2,       "Lega B",                "LgB",    Country::Italy,        2, 20, 3, 2, ID::ItalyLeague2_Playoff,       Playoff::SixTeam,                   Place::Bottom},
    {ID::MexicoLeague1,      "Liga MX",               "Liga",   Country::Mexico,       1, 18, 0, 0, ID::None,                       Playoff::None,                      Place::Bottom},
    {ID::NetherlandsLeague1, "Eredivisie",            "Ered",   Country::Netherlands,  1, 18, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::NetherlandsLeague2, "Eerste Divisie",        "Eers",   Country::Netherlands,  2, 20, 0, 2, ID::NetherlandsLeague2_Playoff, Playoff::SixTeam,                   Place::Bottom},
    {ID::PortugalLeague1,    "Primeira Liga",         "Prim",   Country::Portugal,     1, 18, 2, 0, ID::PortugalLeague1_Playoff,    Playoff::OneDownOneUp,              Place::Inner},
    {ID::PortugalLeague2,    "Liga Pro",              "LPro",   Country::Portugal,     2, 18, 1, 2, ID::PortugalLeague2_Playoff,    Playoff::OneUpAndOneDown,           Place::Bottom},
    {ID::RussiaLeague1,      "Prem League",           "Prem",   Country::Russia,       1, 16, 2, 0, ID::None,                       Playoff::None,                      Place::Bottom},
    {ID::BelgiumLeague1,     "Pro League",            "ProL",   Country::Belgium,      1, 18, 2, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::BelgiumLeague2,     "Challenger League",     "ChaL",   Country::Belgium,      2, 16, 0, 1, ID::BelgiumLeague2_Playoff,     Playoff::Standard,                  Place::Bottom},
    {ID::SerbianLeague1,     "SupaLiga",              "slig",   Country::Serbia,       1, 16, 2, 0, ID::None,                       Playoff::None,                      Place::Bottom},
    {ID::ScotlandLeague1,    "Scottish Prem",         "SPrem",  Country::Scotland,     1, 12, 1, 0, ID::ScotlandLeague1_Playoff,    Playoff::ThreeFromBelowOneFromThis, Place::Inner},
    {ID::ScotlandLeague2,    "Championship",          "SChamp", Country::Scotland,     2, 10, 1, 1, ID::ScotlandLeague2_Playoff,    kBothKnockouts,                     Place::Inner},
    {ID::ScotlandLeague3,    "League One",               "SLge1",  Country::Scotland,     3, 10, 0, 1, ID::ScotlandLeague3_Playoff,    Playoff::ThreeFromThisOneFromAbove, Place::Bottom},
    {ID::SpainLeague1,       "Liga 1",                "Lg1",    Country::Spain,        1, 20, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::SpainLeague2,       "Liga 2",                "Lg2",    Country::Spain,        2, 22, 4, 2, ID::SpainLeague2_Playoff,       Playoff::Standard,                  Place::Bottom},
    {ID::TurkeyLeague1,      "Super lig",             "SLig",   Country::Turkey,       1, 18, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::TurkeyLeague2,      "Lig 1",                 "Lig1",   Country::Turkey,       2, 20, 3, 2, ID::TurkeyLeague2_Playoff,      Playoff::SixTeam,                   Place::Bottom},
    {ID::USALeague1,         "MLS League One",           "ML1",    Country::US,           1, 16, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::USALeague2,         "MLS League Two",           "ML2",    Country::US,           2, 16, 0, 2, ID::USALeague2_Playoff,         Playoff::SixTeam,                   Place::Bottom},
    {ID::RoWLeague1,         "ROW A League",          "ROWA",   Country::RestOfWorld,  1, 20, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::RoWLeague2,         "ROW B League",          "ROWB",   Country::RestOfWorld,  2, 22, 2, 2, ID::RoWLeague2_Playoff,         Playoff::SixTeam,                   Place::Inner},
    {ID::RoWLeague3,         "ROW C League",          "ROWC",   Country::RestOfWorld,  3, 22, 0, 1, ID::RoWLeague3_Playoff,         Playoff::SixTeam,                   Place::Bottom},
    {ID::RoELeague1,         "ROE A League",          "ROEA",   Country::RestOfEurope, 1, 24, 3, 0, ID::None,                       Playoff::None,                      Place::Inner},
    {ID::RoELeague2,         "ROE B League",          "ROEB",   Country::RestOfEurope, 2, 20, 0, 2, ID::RoELeague2_Playoff,         Playoff::SixTeam,                   Place::Bottom},
    // clang-format on
};
}

// Appends without clearing, so it must run once on an empty list, or each division would exist
// twice. Leagues owns the objects through unique_ptr, and a plain pointer to a league is good only
// as long as its entry stays there.
void CompetitionManager::InitialiseLeagues()
{
    // No clubs are passed, so a new league knows how many it should have but gets them later. The
    // last two arguments split the place into the flags for bottom and half; an inner division has
    // neither.
    for (const LeagueEntry& entry : kLeagues)
        Leagues.push_back(std::make_unique<League>(
            entry.id, entry.name, entry.shortName, entry.country, entry.tier, entry.teams, entry.relegated,
            entry.promoted, entry.playoffID, entry.playoffs, entry.place == Place::Bottom, entry.place == Place::Half));
}
