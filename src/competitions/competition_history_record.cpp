/*
 * Reads and writes the winner history through one template, so both directions share one layout:
 * the two counts, then the league lists and flags, then the cup lists and flags. No ids are
 * stored; a list belongs to its competition by position alone.
 */
#include "competitions/competition_history_manager.h"

#include "world/records/json_archive.h"

static constexpr int kMostSlots = 1000; // far more competitions than any football world has

template <class Archive>
void CompetitionHistoryManager::Fields(Archive& io)
{
    const auto winnersOf = [&io](auto& competitions) {
        for (std::vector<int>& winners : competitions)
            FIELD(Int32List, winners, [&](int& clubID) { FIELD(Int32, clubID); });
    };
    const auto wonThisSeason = [&io](std::vector<bool>& competitions) {
        for (std::size_t i = 0; i < competitions.size(); ++i)
        {
            // An element of vector<bool> is a proxy, not a bool, so the value goes through a local
            // and back.
            bool won = competitions[i];
            FIELD(Bool, won);
            competitions[i] = won;
        }
    };

    // A history nobody has touched is written with one empty list for each competition, not with
    // none.
    if (!Archive::kReading && leagueWinners.empty() && cupWinners.empty())
    {
        InitialiseLeagueWinners(GetNumManageableLeagues());
        InitialiseCupWinners(GetNumManageableCups());
    }
    int leagues = static_cast<int>(leagueWinners.size());
    int cups = static_cast<int>(cupWinners.size());
    FIELD(Int32, leagues);
    FIELD(Int32, cups);
    if constexpr (Archive::kReading)
    {
        // Tested before the resize, so that a damaged count can't ask for a huge allocation; 1000
        // still passes, 1001 doesn't.
        if (leagues < 0 || leagues > kMostSlots || cups < 0 || cups > kMostSlots)
            io.Refuse("it names more competitions than there can be");
        leagueWinners.resize(leagues);
        cupWinners.resize(cups);
    }
    leagueWonThisSeason.resize(leagueWinners.size());
    cupWonThisSeason.resize(cupWinners.size());
    winnersOf(leagueWinners);
    wonThisSeason(leagueWonThisSeason);
    winnersOf(cupWinners);
    wonThisSeason(cupWonThisSeason);
}
USER_FIELDS(CompetitionHistoryManager);
