#include "world/user/club_record.h"

#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

template <class Archive>
void ClubRecord::Fields(Archive& io)
{
    const auto numbers = [&io](auto&... each) { (io.Int32(each), ...); };

    numbers(_played, _won, _drawn, _lost, _goalsFor, _goalsAgainst, _leaguePlayed, _points, _clubID);
    io.Text(_startDate);
    io.Text(_endDate);
    numbers(leagueTitles, cupWins, promotions, relegations);
    io.Int64(transfersInValue);
    io.Int64(transfersOutValue);
    numbers(highestAttendanceAmount, highestAttendanceSeason, highestAttendanceOpponent, recordWinOpponent,
            recordWinHomeScore, recordWinAwayScore, recordWinSeason, recordLossOpponent, recordLossHomeScore,
            recordLossAwayScore, recordLossSeason, leadingScorerAvatar);
    io.Text(leadingScorerName);
    numbers(leadingScorerGoals, leadingScorerSeason, mostGoalsScoredAmount, mostGoalsScoredSeason,
            leastGoalsConceededAmount, leastGoalsConceededSeason, mostPlayedGamesAvatar);
    io.Text(mostPlayedGamesName);
    numbers(mostPlayedGamesAmount, longestManagerAvatar);
    io.Text(longestManagerName);
    numbers(longestManagerGames, recordSigningAvatar);
    io.Text(recordSigningName);
    numbers(recordSigningFee, recordSaleAvatar);
    io.Text(recordSaleName);
    numbers(recordSaleFee, longestwinningStreak, longestwinningStreakSeason, longestUnbeatenStreak,
            longestUnbeatenStreakSeason, mostSuccessfulManagerAvatar);
    io.Text(mostSuccessfulManagerName);
    io.Real(mostSuccessfulManagerPtsPerGame);
}
RECORD_FIELDS(ClubRecord);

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
          &leastGoalsConceededSeason, &mostPlayedGamesAvatar, &longestManagerAvatar, &recordSigningAvatar,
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
