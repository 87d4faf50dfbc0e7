/*
 * Turns a competition into a line of words that stands for its badge, and draws the badge from
 * such a line. ImageOf finds the row of the look table that covers the id and writes picture,
 * ground and figure behind "competition:"; DrawCompetitionBadge, registered for that kind, reads
 * them back in the same order. The string is all that joins the two, so its fields have to change
 * on both sides together. ColoursOf hands out the same row's colours without a picture.
 */
#include "presentation/emblems/competition_badge.h"

#include "engine/drawing/drawn_pictures.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
constexpr int kLeagueBadge = 0, kCupBadge = 1;

struct CompetitionLook
{
    CompetitionID from; // up to the next row
    int picture;
    // White unless the row says otherwise, as for the cups with a picture of their own.
    unsigned ground, figure = 0xFFFFFF;
};
// Sorted by id, which the search in LookOf depends on: a new row goes where its id stands in the
// enum, not at the end. An id between EnglandLeague1 and FranceLeague1 takes the English row.
constexpr CompetitionLook kCompetitionLooks[] = {
    {CompetitionID::Friendly, kLeagueBadge, 0xFFFFFF, 0xFF0000},
    {CompetitionID::ArgentinaLeague1, kLeagueBadge, 0x7BA8D1, 0xFFFFFF},
    {CompetitionID::BrazilLeague1, kLeagueBadge, 0x008F3C, 0xEEC84C},
    {CompetitionID::EnglandLeague1, kLeagueBadge, 0xFFFFFF, 0x151941},
    {CompetitionID::FranceLeague1, kLeagueBadge, 0x446482, 0xFFFFFF},
    {CompetitionID::GermanyLeague1, kLeagueBadge, 0xE60031, 0xFFFFFF},
    {CompetitionID::ItalyLeague1, kLeagueBadge, 0x106ECA, 0xFFFFFF},
    {CompetitionID::MexicoLeague1, kLeagueBadge, 0x229D45, 0xFFFFFF},
    {CompetitionID::NetherlandsLeague1, kLeagueBadge, 0xFE652B, 0xFFFFFF},
    {CompetitionID::PortugalLeague1, kLeagueBadge, 0xFF0033, 0x2CE027},
    {CompetitionID::RussiaLeague1, kLeagueBadge, 0xE60031, 0x312EED},
    {CompetitionID::BelgiumLeague1, kLeagueBadge, 0x000000, 0xFF0000},
    {CompetitionID::SerbianLeague1, kLeagueBadge, 0xFFFFFF, 0xFF0000},
    {CompetitionID::ScotlandLeague1, kLeagueBadge, 0x01009A, 0xFFFFFF},
    {CompetitionID::SpainLeague1, kLeagueBadge, 0xFFFF48, 0xCC2C2B},
    {CompetitionID::TurkeyLeague1, kLeagueBadge, 0xE60031, 0xFFFFFF},
    {CompetitionID::USALeague1, kLeagueBadge, 0x00005A, 0xFFFFFF},
    {CompetitionID::RoWLeague1, kLeagueBadge, 0x0060E3, 0xFFFFFF},
    {CompetitionID::RoELeague1, kLeagueBadge, 0x2D3FA1, 0xFFFFFF},
    {CompetitionID::ArgentinaCup1, kCupBadge, 0x7BA8D1, 0xFFFFFF},
    {CompetitionID::BrazilCup1, kCupBadge, 0x008F3C, 0xEEC84C},
    {CompetitionID::EnglandCup1, kCupBadge, 0xE60031, 0xFFFFFF},
    {CompetitionID::EnglandCup2, 2, 0x0E7C6B},
    {CompetitionID::EnglandCup3, 3, 0x7A2FA8},
    {CompetitionID::EnglandCup4, 4, 0xA8552A},
    {CompetitionID::FranceCup1, kCupBadge, 0x446482, 0xFFFFFF},
    {CompetitionID::GermanyCup1, kCupBadge, 0xE60031, 0xFFFFFF},
    {CompetitionID::ItalyCup1, kCupBadge, 0x54A45B, 0xDA5650},
    {CompetitionID::MexicoCup1, kCupBadge, 0x229D45, 0xFFFFFF},
    {CompetitionID::NetherlandsCup1, kCupBadge, 0xFE652B, 0xFFFFFF},
    {CompetitionID::RussiaCup1, kCupBadge, 0xE60031, 0x312EED},
    {CompetitionID::BelgiumCup1, kCupBadge, 0x000000, 0xFF0000},
    {CompetitionID::SerbiaCup1, kCupBadge, 0xFFFFFF, 0xFF0000},
    {CompetitionID::PortugalCup1, kCupBadge, 0xBD0026, 0x219A43},
    {CompetitionID::ScotlandCup1, kCupBadge, 0x01009A, 0xFFFFFF},
    {CompetitionID::SpainCup1, kCupBadge, 0xFFFF48, 0xCC2C2B},
    {CompetitionID::TurkeyCup1, kCupBadge, 0xE60031, 0xFFFFFF},
    {CompetitionID::USACup1, kCupBadge, 0x00005A, 0xFFFFFF},
    {CompetitionID::RoWCup1, kCupBadge, 0x0060E3, 0xFFFFFF},
    {CompetitionID::RoECup1, kCupBadge, 0x2D3F6E, 0xFFFFFF},
    {CompetitionID::ArgentinaSuperCup, 8, 0x26385C},
    {CompetitionID::ChampionsLeague, 5, 0x3B1E7A},
    {CompetitionID::EuropaLeague, 6, 0x0F6E8C},
    {CompetitionID::EuropaConference, 9, 0xB0306E},
    {CompetitionID::Copa, 7, 0xB3321F},
    {CompetitionID::ClubWC, 10, 0x145CB8},
    {CompetitionID::SuperCup, 11, 0x1B2233},
};

// Null for an id without a look. The rows leave no gaps, so the search would find a neighbour's
// row for Under23 if it weren't turned away first.
const CompetitionLook* LookOf(CompetitionID id)
{
    if (id <= CompetitionID::None || id == CompetitionID::Under23 || id > CompetitionID::SuperCup)
        return nullptr;
    // upper_bound gives the first row that starts after the id, so the one before it covers the
    // id. For SuperCup it gives the end of the table, and the step back lands on the last row.
    return std::ranges::upper_bound(kCompetitionLooks, id, {}, &CompetitionLook::from) - 1;
}

void DrawCompetitionBadge(engine::Easel& easel, std::istream& words)
{
    const int picture = ReadWhole(words);
    const Ink ground = ReadInk(words), figure = ReadInk(words);
    const bool standsOut = std::abs(Lightness(ground) - Lightness(figure)) > 0.27f; // red on green doesn't
    easel.SetColor("first", ground);
    // A figure too close to its ground is mixed with paper: lightness 0.5 on 0.6 differs by 0.1
    // and is mixed, 0.2 on 0.9 differs by 0.7 and stays.
    easel.SetColor("second", standsOut ? figure : Blend(figure, kPaper, 0.7f));
    easel.LookAt({{0, 0}, {100, 100}});
    easel.Draw(engine::Sheet::Get("badges"), fmt::format("competition-{}", picture));
}
}

void CompetitionBadge::Register() { engine::DrawnPictures::AddKind("competition", DrawCompetitionBadge); }

// Unlike ImageOf, this has an answer for an id without a look, so callers needn't check.
std::pair<Ink, Ink> CompetitionBadge::ColoursOf(CompetitionID compID)
{
    const CompetitionLook* look = LookOf(compID);
    return look ? std::pair{engine::Rgb(look->ground), engine::Rgb(look->figure)} : std::pair{kCharcoal, kPaper};
}

std::string CompetitionBadge::ImageOf(CompetitionID compID)
{
    const CompetitionLook* look = LookOf(compID);
    if (!look)
        return {};
    const auto [ground, figure] = ColoursOf(compID);
    return fmt::format("competition:{} {} {}", look->picture, ground.ToHex(), figure.ToHex());
}
