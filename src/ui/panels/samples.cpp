#include "ui/panels/samples.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

template <class T>
static T& Required(T* sample, const char* what)
{
    if (!sample)
        throw std::runtime_error(fmt::format("This career has no {}", what));
    return *sample;
}

static std::vector<Club*> SampleTable() { return CompetitionManager::GetLeague(Country::England, 2)->GetLeagueTable(); }

/// A man of the club's own: nobody sells whom he has only borrowed.
static Player& PlayerOf(const Club& club, PlayingPosition position)
{
    const std::vector<Player*>& squad = club._squadController->_allPlayers;
    const auto found = std::ranges::find_if(
        squad, [position](const Player* player) { return player->_position == position && !player->IsOnLoan(); });
    return Required(found != squad.end() ? *found : squad.empty() ? nullptr : squad.back(), "player");
}

Club& Sample::OwnClub() { return MyClub() ? *MyClub() : *SampleTable().back(); }

Club& Sample::OtherClub()
{
    const std::vector<Club*> table = SampleTable();
    return *table.at(table.front() == &OwnClub() ? 1 : 0);
}

Player& Sample::OwnPlayer(PlayingPosition position) { return PlayerOf(OwnClub(), position); }
Player& Sample::OtherPlayer(PlayingPosition position) { return PlayerOf(OtherClub(), position); }

Fixture& Sample::LastMatch()
{
    const auto last = FixtureManager::GetLastXFixturesForClub(OwnClub()._clubID, 1, true);
    return Required(last.empty() ? nullptr : last.front(), "last match");
}
