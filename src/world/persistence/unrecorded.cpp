/*
 * Carries through a save what the loaded records don't give back, by way of s_saved. On writing,
 * JsonFields first has TakeDown copy it from the running world; on reading it only fills the
 * lists, and RestoreUnrecorded puts them into the world later, when clubs and players can be
 * found. People and clubs are kept by id, as pointers don't outlive the session. Where the list of
 * clubs is empty, the tables fall back on the old ranks.
 */
#include "world/persistence/unrecorded.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "match/match_squad.h"
#include "squad/squad_controller.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
int IdOf(const Club& club) { return club._clubID; }
int IdOf(const Player& player) { return player._pID; }

// The lists from clubs to substitutes run parallel: entry i of each belongs to the club clubs[i],
// and RestoreClubs counts on that.
struct Unrecorded
{
    static constexpr const char* kJsonType = "Unrecorded";

    // Club by club, table by table: before a season's first match a table isn't sorted yet, and its clubs have the
    // places of last season. The other three are looked into now and then.
    std::vector<int> clubs, places, ratings, staffRatings, difficulties;
    std::vector<std::vector<int>> elevens, substitutes; // of their last matches
    std::vector<int> booked, sentOff;                   // in these
    int sideRating = 0;                                 // of the side that was last picked for the user
    std::vector<int> players, lentOut;                  // squad by squad: their order decides ties
    std::vector<int> retired;                           // whose records are given to newcomers, in this order
    OrderedMap<int, float> playersDemands;              // of who has no club, and had talks before

    template <class Archive>
    void JsonFields(Archive& io)
    {
        if constexpr (!Archive::kReading)
            TakeDown();
        io("clubs", clubs);
        io("places", places);
        io("ratings", ratings);
        io("staffRatings", staffRatings);
        io("difficulties", difficulties);
        io("elevens", elevens);
        io("substitutes", substitutes);
        io("booked", booked);
        io("sentOff", sentOff);
        io("sideRating", sideRating);
        io("players", players);
        io("lentOut", lentOut);
        io("retired", retired);
        io("playersDemands", playersDemands);
    }

    // Starts from nothing, as the lists are appended to and may still hold what was loaded or
    // saved before.
    void TakeDown()
    {
        *this = {};
        const DataManager& world = *DataManager::Instance();
        for (const auto& league : CompetitionManager::Leagues)
            std::ranges::for_each(league->_teams, [this](const Club* club) { TakeDown(*club); });
        // Clubs in a league were taken down with their tables, so only the others are left to add.
        for (const Club* club : world.Clubs)
            if (!club->_currentLeague)
                TakeDown(*club);
        for (const Player* player : world.EmptyPlayers)
            retired.push_back(player->_pID);
        if (MyClub())
        {
            SquadController& squad = *MyClub()->_squadController;
            // Where the match squad isn't initialised, the rating that RestoreUnrecorded put back
            // is handed on, so it isn't lost by loading and saving again.
            sideRating = squad._matchSquad->_initialised ? squad.GetActiveSquadRating() : squad._sideRatingBefore;
        }
        // Only what differs from a fresh Player is stored; after loading, a player who isn't
        // listed keeps the value he has.
        const float usual = Player().baseRatingModifier;
        for (const Player* player : world.Players)
            if (!player->_currentClub && player->baseRatingModifier != usual)
                playersDemands[player->_pID] = player->baseRatingModifier;
    }

    void TakeDown(const Club& club)
    {
        clubs.push_back(club._clubID);
        places.push_back(club._leagueRank);
        ratings.push_back(club._clubRating);
        staffRatings.push_back(club._staffRating);
        difficulties.push_back(club.calculatedJobDifficulty);
        const SquadController& squad = *club._squadController;
        // An entry is added even for an empty side, or the clubs after it would get the wrong
        // elevens.
        TakeDown(squad._lastStartingEleven, elevens.emplace_back());
        TakeDown(squad._lastStartingSubs, substitutes.emplace_back());
        for (const Player* player : squad._allPlayers)
            players.push_back(player->_pID);
        for (const Player* player : squad._loanedOut)
            lentOut.push_back(player->_pID);
    }

    void TakeDown(const std::vector<Player*>& side, std::vector<int>& ids)
    {
        for (const Player* player : side)
        {
            ids.push_back(player->_pID);
            // Only whether there was a card is kept: two yellows come back as one.
            if (player->_lastMatchStats._yellowCards > 0)
                booked.push_back(player->_pID);
            if (player->_lastMatchStats._redCards > 0)
                sentOff.push_back(player->_pID);
        }
    }
};
Unrecorded& s_saved = OfCareer<Unrecorded>("clubsAndSquads");

/// Sorts whatever has these ids as they stand here.
class Order
{
public:
    explicit Order(const std::vector<int>& ids)
    {
        // Places count up from 0, and an id that comes again keeps its first one: 7, 3, 7, 9 gives
        // 7 the place 0, 3 the place 1 and 9 the place 2.
        for (const int id : ids)
            _places.emplace(id, _places.size());
    }
    template <class Thing>
    void Sort(std::vector<Thing*>& things)
    {
        // An id without a place gets 0 from operator[], so its owner goes to the front. With an
        // empty list all places are equal, and the stable sort leaves the order as it was.
        std::ranges::stable_sort(things, {}, [this](const Thing* thing) { return _places[IdOf(*thing)]; });
    }

private:
    std::unordered_map<int, std::size_t> _places;
};

std::vector<Player*> FindPlayers(const std::vector<int>& ids)
{
    std::vector<Player*> players;
    for (const int id : ids)
        if (Player* player = DataManager::Instance()->FindPlayer(id))
            players.push_back(player);
    return players;
}

void RestoreClubs()
{
    for (std::size_t i = 0; i < s_saved.clubs.size(); ++i)
        if (Club* club = DataManager::Instance()->FindClub(s_saved.clubs[i]))
        {
            // Here at() throws where a list is shorter than clubs, instead of reading past its
            // end.
            club->SetCurrentRank(s_saved.places.at(i));
            club->_clubRating = s_saved.ratings.at(i);
            club->_staffRating = s_saved.staffRatings.at(i);
            club->calculatedJobDifficulty = s_saved.difficulties.at(i);
            club->_squadController->_lastStartingEleven = FindPlayers(s_saved.elevens.at(i));
            club->_squadController->_lastStartingSubs = FindPlayers(s_saved.substitutes.at(i));
        }
    // One list serves all leagues or squads, since only the order among those being sorted counts,
    // not the gaps between their places.
    Order clubs(s_saved.clubs), players(s_saved.players), lentOut(s_saved.lentOut);
    for (const auto& league : CompetitionManager::Leagues)
        clubs.Sort(league->_teams);
    for (const Club* club : DataManager::Instance()->Clubs)
    {
        players.Sort(club->_squadController->_allPlayers);
        lentOut.Sort(club->_squadController->_loanedOut);
    }
    Order(s_saved.retired).Sort(DataManager::Instance()->EmptyPlayers);
}

/// Older saves only know the places of the last Monday or Thursday.
void RestorePlaces()
{
    // A table in which somebody has played is left alone, and so is one in which a club has no old
    // rank, as old and current ranks would be mixed.
    for (const auto& league : CompetitionManager::Leagues)
        if (std::ranges::all_of(league->_teams,
                                [](const Club* club) { return club->_leagueInfo.played == 0 && club->_oldRank > 0; }))
            for (Club* club : league->_teams)
                club->SetCurrentRank(club->_oldRank);
}
}

void RestoreUnrecorded()
{
    const DataManager& world = *DataManager::Instance();
    s_saved.clubs.empty() ? RestorePlaces() : RestoreClubs();
    if (const Club* club = world.FindClub(User()._club))
        club->_squadController->_sideRatingBefore = s_saved.sideRating;
    for (const int id : s_saved.booked)
        if (Player* player = world.FindPlayer(id))
            player->_lastMatchStats._yellowCards = 1;
    for (const int id : s_saved.sentOff)
        if (Player* player = world.FindPlayer(id))
            player->_lastMatchStats._redCards = 1;
    for (const auto& [id, demand] : s_saved.playersDemands)
        if (Player* player = world.FindPlayer(id))
            player->baseRatingModifier = demand;
}
