#include "world/user/club_record.h"

#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/json_archive.h"

template <class Archive>
void ClubRecord::Fields(Archive& io)
{
    io.Int32(_played);
    io.Int32(_won);
    io.Int32(_drawn);
    io.Int32(_lost);
    io.Int32(_goalsFor);
    io.Int32(_goalsAgainst);
    io.Int32(_leaguePlayed);
    io.Int32(_points);
    io.Int32(_clubID);
    io.Text(_startDate);
    io.Text(_endDate);
    io.Int32(leagueTitles);
    io.Int32(cupWins);
    io.Int32(promotions);
    io.Int32(relegations);
    io.Int64(transfersInValue);
    io.Int64(transfersOutValue);
    io.Int32(highestAttendanceAmount);
    io.Int32(highestAttendanceSeason);
    io.Int32(highestAttendanceOpponent);
    io.Int32(recordWinOpponent);
    io.Int32(recordWinHomeScore);
    io.Int32(recordWinAwayScore);
    io.Int32(recordWinSeason);
    io.Int32(recordLossOpponent);
    io.Int32(recordLossHomeScore);
    io.Int32(recordLossAwayScore);
    io.Int32(recordLossSeason);
    io.Int32(leadingScorerAvatar);
    io.Text(leadingScorerName);
    io.Int32(leadingScorerGoals);
    io.Int32(leadingScorerSeason);
    io.Int32(mostGoalsScoredAmount);
    io.Int32(mostGoalsScoredSeason);
    io.Int32(leastGoalsConcededAmount);
    io.Int32(leastGoalsConcededSeason);
    io.Int32(mostPlayedGamesAvatar);
    io.Text(mostPlayedGamesName);
    io.Int32(mostPlayedGamesAmount);
    io.Int32(longestManagerAvatar);
    io.Text(longestManagerName);
    io.Int32(longestManagerGames);
    io.Int32(recordSigningAvatar);
    io.Text(recordSigningName);
    io.Int32(recordSigningFee);
    io.Int32(recordSaleAvatar);
    io.Text(recordSaleName);
    io.Int32(recordSaleFee);
    io.Int32(longestwinningStreak);
    io.Int32(longestwinningStreakSeason);
    io.Int32(longestUnbeatenStreak);
    io.Int32(longestUnbeatenStreakSeason);
    io.Int32(mostSuccessfulManagerAvatar);
    io.Text(mostSuccessfulManagerName);
    io.Real(mostSuccessfulManagerPtsPerGame);
}
USER_FIELDS(ClubRecord);

ClubRecord& ClubRecord::Started(std::optional<ClubRecord>& record)
{
    if (!record || (record->_startDate.empty() && record->_played == 0)) // an early save leaves a blank one
        record.emplace().Reset();
    return *record;
}

void ClubRecord::Reset()
{
    *this = {};
    _startDate = DateManager::gameDate.ToText();
    if (MyClub())
        _clubID = MyClub()->_clubID;
    for (int* unset :
         {&highestAttendanceSeason, &highestAttendanceOpponent, &recordWinOpponent, &recordWinSeason,
          &recordLossOpponent, &recordLossSeason, &leadingScorerAvatar, &leadingScorerSeason, &mostGoalsScoredSeason,
          &leastGoalsConcededSeason, &mostPlayedGamesAvatar, &longestManagerAvatar, &recordSigningAvatar,
          &recordSaleAvatar, &longestwinningStreakSeason, &longestUnbeatenStreakSeason, &mostSuccessfulManagerAvatar})
        *unset = -1;
}

void ClubRecord::AddResult(int result, bool leagueGame, int goalsFor, int goalsAgainst)
{
    ++_played;
    _goalsFor += goalsFor;
    _goalsAgainst += goalsAgainst;
    ++(result == 1 ? _won : result == 0 ? _drawn : _lost);
    if (leagueGame)
    {
        ++_leaguePlayed;
        _points += result == 1 ? 3 : result == 0 ? 1 : 0;
    }
}

void ClubRecord::AddToRecord(const ClubRecord& oldRecord)
{
    for (int ClubRecord::*sum :
         {&ClubRecord::_played, &ClubRecord::_won, &ClubRecord::_drawn, &ClubRecord::_lost, &ClubRecord::_goalsFor,
          &ClubRecord::_goalsAgainst, &ClubRecord::_leaguePlayed, &ClubRecord::_points, &ClubRecord::leagueTitles,
          &ClubRecord::cupWins, &ClubRecord::promotions, &ClubRecord::relegations})
        this->*sum += oldRecord.*sum;
    transfersInValue += oldRecord.transfersInValue;
    transfersOutValue += oldRecord.transfersOutValue;
}
