/*
 * Turns the world's records into plain text tables without changing them. Show reads the query as
 * a country first, which gives a table of its clubs, and otherwise looks for a club by name or id,
 * which gives its squad followed by its staff. The clubs and the squad are sorted as lists of
 * pointers, so the order of the records in the world stays untouched.
 */
#include "show.h"

#include "finance/finance_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
std::string ShowLeagues(const DataManager& world, Country country)
{
    std::vector<const Club*> clubs;
    for (const Club* club : world.Clubs)
        if (club->_countryID == country)
            clubs.push_back(club);
    // Pairs compare by tier first, then by last season's rank, so 1.20 comes before 2.1.
    std::ranges::stable_sort(clubs, {}, [](const Club* club) { return std::pair(club->_tier, club->_lastSeasonRank); });
    std::string text;
    for (const Club* club : clubs)
        text += fmt::format(
            "{}.{:<3} {:28} {:26} {} {} {}/{}  {:7} fans  stadium {:2} facilities {:2}  expected {:2} id {}\n",
            club->_tier, club->_lastSeasonRank, club->_clubName, club->_ground, club->_color1, club->_color2,
            club->_boardType, club->_boardStyle, club->_fanbase, club->_stadiumLevel, club->_facilitiesLevel,
            club->_expectedRank, club->_clubID);
    return text;
}

std::string ShowClub(const DataManager& world, const Club& club)
{
    std::string text = fmt::format("\n{}, {} (tier {} of {}), balance {}\n", club._clubName, club._ground, club._tier,
                                   engine::NameOf(club._countryID), club._financeController->_balance);
    // A player on loan appears under the club he plays for, since the loan moves _currentClub to
    // the borrower.
    std::vector<const Player*> squad;
    for (const Player* player : world.Players)
        if (player->_currentClub == &club)
            squad.push_back(player);
    // The minus puts the best first within a position: 80 becomes -80 and sorts before -75.
    std::ranges::stable_sort(squad, {},
                             [](const Player* player) { return std::pair(player->_position, -player->_overall); });
    for (const Player* player : squad)
        text += fmt::format(
            "{:4}{:4} {:20} {:16} {:2}  {:2.0f} of {:2.0f}  {:7} a week until {}  {:2} matches {:2} goals{}\n",
            engine::NameOf(player->_position),
            player->_secondaryPosition == PlayingPosition::Count ? "" : engine::NameOf(player->_secondaryPosition),
            player->_playerName, engine::NameOf(player->_countryID), player->GetAge(), player->_overall,
            player->GetPotential(), player->Wage(), player->_contractEnd, player->_seasonStatsHistorical._matchesPlayed,
            player->_seasonStatsHistorical._goals, player->IsOnLoan() ? "  on loan" : "");
    for (const Staff* staff : world.Staffs)
        if (staff->_clubID == club._clubID)
            text += fmt::format("{:20} {:20} {:16} {}  {}  {}\n", engine::NameOf(staff->_position), staff->_name,
                                engine::NameOf(staff->_countryID), staff->GetAge(), staff->_rating,
                                engine::NameOf(staff->_preferredFormation));
    return text;
}
}

std::string Show(const DataManager& world, const std::string& what)
{
    if (const auto country = engine::FromName<Country>(what))
        return ShowLeagues(world, *country);
    // The id is compared as text, so it must be typed without leading zeros. The first match wins,
    // and a club named exactly like a country can be reached only by its id.
    for (const Club* club : world.Clubs)
        if (club->_clubName == what || std::to_string(club->_clubID) == what)
            return ShowClub(world, *club);
    return "Nobody knows " + what + '\n';
}
