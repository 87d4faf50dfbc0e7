/*
 * Stores, starts and adds up the record of a user's spell at a club. One field list serves each
 * archive type. Started hands out a record that is ready for use, calling Reset on a missing or
 * blank one; AddResult then counts single games, and AddToRecord merges the totals of another
 * spell.
 */
#include "world/user/club_record.h"

#include "staff/caretakers.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/json_archive.h"

template <class Archive>
void ClubRecord::Fields(Archive& io)
{
    // A member added to the class needs its own line here, or the archive won't carry it.
    FIELD(Int32, _played);
    FIELD(Int32, _won);
    FIELD(Int32, _drawn);
    FIELD(Int32, _lost);
    FIELD(Int32, _goalsFor);
    FIELD(Int32, _goalsAgainst);
    FIELD(Int32, _leaguePlayed);
    FIELD(Int32, _points);
    FIELD(Int32, _clubID);
    FIELD(Text, _startDate);
    FIELD(Text, _endDate);
    FIELD(Int32, leagueTitles);
    FIELD(Int32, cupWins);
    FIELD(Int32, promotions);
    FIELD(Int32, relegations);
    FIELD(Int64, transfersInValue);
    FIELD(Int64, transfersOutValue);
    FIELD(Int32, highestAttendanceAmount);
    FIELD(Int32, highestAttendanceSeason);
    FIELD(Int32, highestAttendanceOpponent);
    FIELD(Int32, recordWinOpponent);
    FIELD(Int32, recordWinHomeScore);
    FIELD(Int32, recordWinAwayScore);
    FIELD(Int32, recordWinSeason);
    FIELD(Int32, recordLossOpponent);
    FIELD(Int32, recordLossHomeScore);
    FIELD(Int32, recordLossAwayScore);
    FIELD(Int32, recordLossSeason);
    FIELD(Int32, leadingScorerAvatar);
    FIELD(Text, leadingScorerName);
    FIELD(Int32, leadingScorerGoals);
    FIELD(Int32, leadingScorerSeason);
    FIELD(Int32, mostGoalsScoredAmount);
    FIELD(Int32, mostGoalsScoredSeason);
    FIELD(Int32, leastGoalsConcededAmount);
    FIELD(Int32, leastGoalsConcededSeason);
    FIELD(Int32, mostPlayedGamesAvatar);
    FIELD(Text, mostPlayedGamesName);
    FIELD(Int32, mostPlayedGamesAmount);
    FIELD(Int32, longestManagerAvatar);
    FIELD(Text, longestManagerName);
    FIELD(Int32, longestManagerGames);
    FIELD(Int32, recordSigningAvatar);
    FIELD(Text, recordSigningName);
    FIELD(Int32, recordSigningFee);
    FIELD(Int32, recordSaleAvatar);
    FIELD(Text, recordSaleName);
    FIELD(Int32, recordSaleFee);
    FIELD(Int32, longestwinningStreak);
    FIELD(Int32, longestwinningStreakSeason);
    FIELD(Int32, longestUnbeatenStreak);
    FIELD(Int32, longestUnbeatenStreakSeason);
    FIELD(Int32, mostSuccessfulManagerAvatar);
    FIELD(Text, mostSuccessfulManagerName);
    FIELD(Real, mostSuccessfulManagerPtsPerGame);
    // Comes after the fields because it needs the name already read. The three values are those
    // that Reset leaves for a record nobody holds yet.
    if (!io.Has(13) && longestManagerName == Caretakers::Name()) // all of them once counted as one man
        std::tie(longestManagerAvatar, longestManagerName, longestManagerGames) = std::tuple(-1, "", 0);
}
USER_FIELDS(ClubRecord);

ClubRecord& ClubRecord::Started(std::optional<ClubRecord>& record)
{
    // Both signs are needed: a record with games but no start date is kept, so its results aren't
    // lost. The returned reference points into the caller's optional and lasts only as long as the
    // value in it.
    if (!record || (record->_startDate.empty() && record->_played == 0)) // an early save leaves a blank one
        record.emplace().Reset();
    return *record;
}

void ClubRecord::Reset()
{
    *this = {};
    _startDate = DateManager::gameDate.ToText();
    // Without a club the id stays at -1, the default.
    if (MyClub())
        _clubID = MyClub()->_clubID;
    // These ids and seasons mostly default to 0 in the class; -1 marks them as not set. A new
    // field of this kind belongs in the list.
    for (int* unset :
         {&highestAttendanceSeason, &highestAttendanceOpponent, &recordWinOpponent, &recordWinSeason,
          &recordLossOpponent, &recordLossSeason, &leadingScorerAvatar, &leadingScorerSeason, &mostGoalsScoredSeason,
          &leastGoalsConcededSeason, &mostPlayedGamesAvatar, &longestManagerAvatar, &recordSigningAvatar,
          &recordSaleAvatar, &longestwinningStreakSeason, &longestUnbeatenStreakSeason, &mostSuccessfulManagerAvatar})
        *unset = -1;
}

void ClubRecord::AddResult(int result, bool leagueGame, int goalsFor, int goalsAgainst)
{
    // Each call adds one game and one win, draw or defeat, so the three keep adding up to the
    // games played.
    ++_played;
    _goalsFor += goalsFor;
    _goalsAgainst += goalsAgainst;
    // The conditional yields the counter itself, so the increment lands on the chosen member.
    ++(result == 1 ? _won : result == 0 ? _drawn : _lost);
    // Cup games count in the totals above but bring no points, so the points always go with the
    // league games.
    if (leagueGame)
    {
        ++_leaguePlayed;
        _points += PointsFor(result);
    }
}

// Only sums are merged. The bests, names, dates and club of this record stay as they are, even
// where the old record has a better one.
void ClubRecord::AddToRecord(const ClubRecord& oldRecord)
{
    // A new int total has to join this list. The transfer values are 64-bit members, which a
    // pointer to an int member can't name, so they are added separately.
    for (int ClubRecord::*sum :
         {&ClubRecord::_played, &ClubRecord::_won, &ClubRecord::_drawn, &ClubRecord::_lost, &ClubRecord::_goalsFor,
          &ClubRecord::_goalsAgainst, &ClubRecord::_leaguePlayed, &ClubRecord::_points, &ClubRecord::leagueTitles,
          &ClubRecord::cupWins, &ClubRecord::promotions, &ClubRecord::relegations})
        this->*sum += oldRecord.*sum;
    transfersInValue += oldRecord.transfersInValue;
    transfersOutValue += oldRecord.transfersOutValue;
}
