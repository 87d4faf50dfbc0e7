#include "messages/club/club_talk.h"

#include "competitions/competition_manager.h"
#include "messages/club/players_records.h"

using namespace club_talk;

namespace
{
void UnlockMatchAchievements(const AfterMatch& after)
{
    using enum AchievementManager::Achievement;
    const bool hasWon = after.result > 0;
    const MatchStats* figures = after.match.GetTeamStats(after.IsHome());
    const std::pair<AchievementManager::Achievement, bool> feats[] = {
        {GiantKiller, hasWon && after.opponent.GetTier(true) < after.club.GetTier(true)},
        {WinLeagueGame, hasWon && after.IsLeague()},
        {Win10GamesInARow, after.club.GetCurrentWinningStreak(0) >= 10},
        {WinOnPenalties, hasWon && after.match.WentToPenalties()},
        {TenGamesUnbeaten, after.club.GetCurrentUnbeatenStreak(0) >= 10},
        {KeepCleanSheet, GoalsOf(after.opponent, after.match) == 0},
        {Make500PassesInMatch, figures && figures->_successfulPasses >= 500},
        {Have20ShotsOnTargetInAMatch, figures && figures->_shotsOnTarget >= 20},
    };
    for (const auto& [achievement, isDone] : feats)
        if (isDone)
            AchievementManager::UnlockAchievement(achievement);
}

void BeatRun(int run, int& longest, int& season)
{
    if (run <= longest)
        return;
    longest = run;
    season = Today().Year();
}

void BeatMargin(const AfterMatch& after, int& opponent, int& homeGoals, int& awayGoals, int& season)
{
    if (std::abs(after.match.HomeGoals() - after.match.AwayGoals()) <= std::abs(homeGoals - awayGoals))
        return;
    opponent = after.opponent._clubID;
    homeGoals = after.match.HomeGoals();
    awayGoals = after.match.AwayGoals();
    season = Today().Year();
}

void BeatPlayersRecords(const Player& player, ClubRecord& record)
{
    if (player._seasonStats._leagueGoals > record.leadingScorerGoals)
    {
        record.leadingScorerGoals = player._seasonStats._leagueGoals;
        record.leadingScorerAvatar = player._avatarID;
        record.leadingScorerName = player._playerName;
        record.leadingScorerSeason = DateManager::GetEndOfSeasonDate().Year();
    }
    const int matches =
        player.IsOnLoan() ? 0 : player._totalMatchesPlayedForClub; // a borrowed man's are his own club's
    if (matches > record.mostPlayedGamesAmount)
    {
        record.mostPlayedGamesAmount = matches;
        record.mostPlayedGamesAvatar = player._avatarID;
        record.mostPlayedGamesName = player._playerName;
    }
}
}

void KeepPlayersRecords(const Club& club)
{
    for (std::optional<ClubRecord>* spell : {&User()._currentClubRecords, &User()._currentManagerRecords})
        for (const Player* player : club._squadController->GetPlayers())
            BeatPlayersRecords(*player, ClubRecord::Started(*spell));
}

void club_talk::KeepRecords(const AfterMatch& after)
{
    UnlockMatchAchievements(after);
    const int lead = GoalsOf(after.club, after.match) - GoalsOf(after.opponent, after.match);
    for (std::optional<ClubRecord>* spell : {&User()._currentClubRecords, &User()._currentManagerRecords})
    {
        ClubRecord& record = ClubRecord::Started(*spell);
        BeatRun(after.club.GetCurrentWinningStreak(0), record.longestwinningStreak, record.longestwinningStreakSeason);
        BeatRun(after.club.GetCurrentUnbeatenStreak(0), record.longestUnbeatenStreak,
                record.longestUnbeatenStreakSeason);
        if (lead > 0)
            BeatMargin(after, record.recordWinOpponent, record.recordWinHomeScore, record.recordWinAwayScore,
                       record.recordWinSeason);
        else if (lead < 0)
            BeatMargin(after, record.recordLossOpponent, record.recordLossHomeScore, record.recordLossAwayScore,
                       record.recordLossSeason);
    }
    KeepPlayersRecords(after.club);
}

int Club::GetCurrentWinningStreak(int fromlastNumGames) const
{
    const Matches lately = LastMatches(*this, fromlastNumGames);
    const auto notWon =
        std::ranges::find_if(lately, [this](const Fixture* match) { return match->GetWinner() != this; });
    return static_cast<int>(notWon - lately.begin());
}

/// Last season's promotion, title and cups, if he was there for them.
int Club::GetManagerHonorsScore() const
{
    const Staff* manager = GetStaffMember(StaffType::Manager);
    if (Today().Year() <= DateManager::startYear || !StaffController::IsReal(manager) || manager->GetTimeInJob() < 200)
        return 0;
    RUDUser& user = User();
    int score = (GetTier(_lastTier, true) > GetTier(true) ? 2 : 0) + (_lastSeasonRank == 1 ? 3 : 0);
    if (user.champsWinner == _clubID || user.copaWinner == _clubID)
        score += 3;
    else if (user.uefaWinner == _clubID || user.europaConfWinner == _clubID)
        score += 2;
    if (CompetitionManager::GetCupCountForCountry(_countryID) > 0 &&
        user.GetDomCupWinner(CompetitionManager::GetCupID(_countryID, 1)) == _clubID)
        ++score;
    return score;
}
