/*
 * Chooses a trophy's shape, metal and ribbon colours and writes them as a "trophy:" line, which
 * DrawTrophy, registered for that kind, reads back in the same order. SetCompetition boils an id
 * down to country, league or cup, and tier, and passes these to SetTrophy; the national super cups
 * skip that and share one picture. World trophies come from a table of their own, the others are
 * worked out from the country's place in its table. The ribbons borrow their colours from the
 * competition badges.
 */
#include "presentation/emblems/trophy_manager.h"

#include "competitions/competition.h"
#include "competitions/competition_manager.h"
#include "engine/drawing/drawn_pictures.h"
#include "presentation/emblems/competition_badge.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
// The values are the row numbers of kMetals and travel in the image's words, so both lists keep
// the same order.
enum Metal { kGold, kSilver, kBronze };
constexpr unsigned kMetals[][3] = {{0xF2C14E, 0xC9922B, 0xFFE9A8},
                                   {0xCBD3DF, 0x939FB3, 0xF3F6FB},
                                   {0xD58F55, 0xA66434, 0xF2C39A}}; // plain, dark, light

// trophies.svg has the leagues' shapes first, then the cups', then those of the world.
constexpr int kLeagueShapes = 5, kCupShapes = 3;

struct WorldTrophy
{
    CompetitionID competition;
    int shape;
    Metal metal;
};
// A row's place is its tier less one: ChampionsLeague is tier 1, ClubWC tier 6. The row of None
// holds tier 4, and taking it out would shift the three below it.
constexpr WorldTrophy kWorldTrophies[] = {
    {CompetitionID::ChampionsLeague, 8, kGold},
    {CompetitionID::EuropaLeague, 9, kSilver},
    {CompetitionID::Copa, 10, kGold},
    {CompetitionID::None, 12, kSilver},
    {CompetitionID::EuropaConference, 11, kSilver},
    {CompetitionID::ClubWC, 12, kGold},
    {CompetitionID::SuperCup, 13, kSilver},
};

// Each lends its ribbons the colours of its first league.
struct TrophyCountry
{
    Country country;
    CompetitionID firstLeague;
};
// The order matters as well: a country's place here decides its trophies' shapes, so a row put in
// between changes those of the countries after it.
constexpr TrophyCountry kTrophyCountries[] = {
    {Country::England, CompetitionID::EnglandLeague1},
    {Country::Spain, CompetitionID::SpainLeague1},
    {Country::Germany, CompetitionID::GermanyLeague1},
    {Country::France, CompetitionID::FranceLeague1},
    {Country::Italy, CompetitionID::ItalyLeague1},
    {Country::Argentina, CompetitionID::ArgentinaLeague1},
    {Country::Brazil, CompetitionID::BrazilLeague1},
    {Country::Mexico, CompetitionID::MexicoLeague1},
    {Country::Netherlands, CompetitionID::NetherlandsLeague1},
    {Country::Portugal, CompetitionID::PortugalLeague1},
    {Country::Russia, CompetitionID::RussiaLeague1},
    {Country::Belgium, CompetitionID::BelgiumLeague1},
    {Country::Serbia, CompetitionID::SerbianLeague1},
    {Country::Scotland, CompetitionID::ScotlandLeague1},
    {Country::Turkey, CompetitionID::TurkeyLeague1},
    {Country::US, CompetitionID::USALeague1},
    {Country::RestOfWorld, CompetitionID::RoWLeague1},
    {Country::RestOfEurope, CompetitionID::RoELeague1},
};

std::string TrophyImage(int shape, Metal metal, CompetitionID ribbons)
{
    const auto [first, second] = CompetitionBadge::ColoursOf(ribbons);
    return fmt::format("trophy:{} {} {} {}", shape, static_cast<int>(metal), first.ToHex(), second.ToHex());
}

/// First divisions play for gold, the second and third for silver; so do the cups.
std::string TrophyImage(Country country, bool league, int tier)
{
    // A tier past the table falls through to the search below, which has no row for Count and so
    // ends in an empty image.
    if (country == Country::Count && tier >= 1 && tier <= std::ssize(kWorldTrophies))
        return TrophyImage(kWorldTrophies[tier - 1].shape, kWorldTrophies[tier - 1].metal,
                           kWorldTrophies[tier - 1].competition);
    const auto own = std::ranges::find(kTrophyCountries, country, &TrophyCountry::country);
    if (own == std::end(kTrophyCountries) || tier < 1)
        return {};
    // Moves on by one shape for each country and each tier. Germany, at place 2, gets 2 for its
    // first league and 3 for its second; its first cup has 5 + 2 % 3 = 7, its second 5 + 3 % 3 =
    // 5.
    const auto turn = own - kTrophyCountries + tier - 1;
    const Metal metal = tier > 3 ? kBronze : league && tier == 1 ? kGold : kSilver;
    return TrophyImage(static_cast<int>(league ? turn % kLeagueShapes : kLeagueShapes + turn % kCupShapes), metal,
                       own->firstLeague);
}

void DrawTrophy(engine::Easel& easel, std::istream& words)
{
    const int shape = ReadWhole(words);
    // The remainder keeps the row inside the table whatever number the words hold.
    const auto& metal = kMetals[static_cast<std::size_t>(ReadWhole(words)) % std::size(kMetals)];
    easel.SetColor("metal", engine::Rgb(metal[0]));
    easel.SetColor("metalDark", engine::Rgb(metal[1]));
    easel.SetColor("metalLight", engine::Rgb(metal[2]));
    easel.SetColor("first", ReadInk(words));
    easel.SetColor("second", ReadInk(words));
    // The same 100 by 120 as the ratio given in the constructor.
    easel.LookAt({{0, 0}, {100, 120}});
    easel.Draw(engine::Sheet::Get("trophies"), fmt::format("trophy-{}", shape));
}
}

void TrophyManager::Register() { engine::DrawnPictures::AddKind("trophy", DrawTrophy); }

void TrophyManager::SetTrophy(Country country, bool league, int tier) { SetImage(TrophyImage(country, league, tier)); }

void TrophyManager::SetCompetition(CompetitionID compID)
{
    if (compID <= CompetitionID::Under23 || compID > CompetitionID::SuperCup)
        return SetImage({});
    const auto world = std::ranges::find(kWorldTrophies, compID, &WorldTrophy::competition);
    // The place in the table becomes a tier, which TrophyImage turns back into the same row.
    if (world != std::end(kWorldTrophies))
        return SetTrophy(Country::Count, false, static_cast<int>(world - kWorldTrophies) + 1);
    constexpr int kPlate = 1;
    // Comes after the search for world trophies, since some of those ids lie in this range too.
    if (compID >= CompetitionID::ArgentinaSuperCup)
        return SetImage(TrophyImage(kPlate, kBronze, CompetitionID::EnglandSuperCup));
    const Competition& competition = CompetitionManager::GetCompetition(compID);
    // Ids below ArgentinaCup1 are leagues, the rest that get this far are cups.
    SetTrophy(competition._country, compID < CompetitionID::ArgentinaCup1, competition._tier);
}
