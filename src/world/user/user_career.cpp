#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
using Achievement = AchievementManager::Achievement;

struct TitleMark
{
    int titles;
    Achievement achievement;
};
constexpr TitleMark kLeagueTitleMarks[] = {
    {3, Achievement::Win3LeagueTitles}, {5, Achievement::Win5LeagueTitles}, {10, Achievement::Win10LeagueTitles}};
constexpr TitleMark kCupMarks[] = {{3, Achievement::Achieve3CupWins}};

/// Over all clubs of the career.
int Total(const RUDUser& user, int ClubRecord::*count)
{
    int total = user._currentClubRecords ? *user._currentClubRecords.*count : 0;
    for (const ClubRecord& job : user._playerClubRecords)
        total += job.*count;
    return total;
}

void WinTrophy(RUDUser& user, int ClubRecord::*count, CompetitionID competition, int year,
               std::span<const TitleMark> marks)
{
    ++(ClubRecord::Started(user._currentClubRecords).*count);
    ++(ClubRecord::Started(user._currentManagerRecords).*count);
    user.trophiesWon.push_back({competition, static_cast<std::int16_t>(year)});
    for (const auto& [titles, achievement] : marks)
        if (Total(user, count) >= titles)
            AchievementManager::UnlockAchievement(achievement);
    constexpr int kTrophyLevel = 5;
    RewardsList::NewReward(RewardType::Trophy, kTrophyLevel, competition);
    AchievementManager::PostTrophyWinsToLeaderboard(user.GetCareerTrophies());
}
}

void RUDUser::AddResultToRecords(int result, bool leagueGame, int goalsFor, int goalsAgainst)
{
    ClubRecord& managers = ClubRecord::Started(_currentManagerRecords);
    ClubRecord& clubs = ClubRecord::Started(_currentClubRecords);
    managers.AddResult(result, leagueGame, goalsFor, goalsAgainst);
    clubs.AddResult(result, leagueGame, goalsFor, goalsAgainst);

    const Staff* manager = MyClub() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    if (StaffController::IsReal(manager) && managers._played > clubs.longestManagerGames)
    {
        clubs.longestManagerGames = managers._played;
        clubs.longestManagerAvatar = manager->_avatarID;
        clubs.longestManagerName = manager->_name;
    }

    constexpr int kFirstYearForPointsPerGame = 2031, kGamesForWinRatio = 40;
    if (result == 1)
        AchievementManager::PostWinsToLeaderboard(GetCareerWins());
    if (DateManager::gameDate.Year() >= kFirstYearForPointsPerGame)
        AchievementManager::PostPPGCareerToLeaderboard(GetCareerPointsPerGame());
    if (GetCareerGamesPlayed() >= kGamesForWinRatio && GetCareerWinRatio() > 0)
        AchievementManager::PostWinRatioToLeaderboard(GetCareerWinRatio());
}

int RUDUser::GetCareerGamesPlayed() const { return Total(*this, &ClubRecord::_played); }
int RUDUser::GetCareerWins() const { return Total(*this, &ClubRecord::_won); }

float RUDUser::GetCareerPointsPerGame() const
{
    const int games = Total(*this, &ClubRecord::_leaguePlayed);
    return games == 0 ? 0 : static_cast<float>(Total(*this, &ClubRecord::_points)) / games;
}

/// In percent.
int RUDUser::GetCareerWinRatio() const
{
    const int games = GetCareerGamesPlayed();
    const int wins = GetCareerWins();
    return games == 0 || wins > games ? 0 : wins * 100 / games;
}

int RUDUser::GetCareerTrophies() const { return GetTotalLeagueTitles() + Total(*this, &ClubRecord::cupWins); }
int RUDUser::GetTotalLeagueTitles() const { return Total(*this, &ClubRecord::leagueTitles); }
int RUDUser::GetTotalPromotions() const { return Total(*this, &ClubRecord::promotions); }
int RUDUser::GetTotalRelegations() const { return Total(*this, &ClubRecord::relegations); }

void RUDUser::IncreaseLeagueTitles(CompetitionID leagueID, int year)
{
    WinTrophy(*this, &ClubRecord::leagueTitles, leagueID, year, kLeagueTitleMarks);
}

void RUDUser::IncreaseCupWins(CompetitionID cupID, int year)
{
    WinTrophy(*this, &ClubRecord::cupWins, cupID, year, kCupMarks);
}

/// When a manager goes: was he the club's best, by points from each game?
void RUDUser::CheckManagersCareerForRecords(Staff* manager)
{
    if (!StaffController::IsReal(manager) || !_currentManagerRecords || _currentManagerRecords->_played <= 1)
        return;
    ClubRecord& clubs = ClubRecord::Started(_currentClubRecords);
    const float pointsPerGame = static_cast<float>(_currentManagerRecords->_points) / _currentManagerRecords->_played;
    if (pointsPerGame <= clubs.mostSuccessfulManagerPtsPerGame)
        return;
    clubs.mostSuccessfulManagerPtsPerGame = pointsPerGame;
    clubs.mostSuccessfulManagerAvatar = manager->_avatarID;
    clubs.mostSuccessfulManagerName = manager->_name;
}

void RUDUser::ClearCurrentManagerRecords() { _currentManagerRecords.emplace().Reset(); }

/// The job is over: its record goes to the archive.
void RUDUser::ClearCurrentClubRecords()
{
    if (_currentClubRecords && _currentClubRecords->_clubID != -1)
    {
        _playerClubRecords.push_back(*_currentClubRecords);
        _playerClubRecords.back()._endDate = DateManager::gameDate.ToText();
    }
    _currentClubRecords.emplace().Reset();
}

std::vector<const ClubRecord*> RUDUser::GetSpells() const
{
    std::vector<const ClubRecord*> spells;
    if (_currentClubRecords)
        spells.push_back(&*_currentClubRecords);
    for (auto past = _playerClubRecords.rbegin(); past != _playerClubRecords.rend(); ++past)
        spells.push_back(&*past);
    std::erase_if(spells, [](const ClubRecord* spell) { return spell->_clubID < 0; });
    return spells;
}

ClubRecord RUDUser::GetCareerTotals() const
{
    ClubRecord total;
    for (const ClubRecord* spell : GetSpells())
        total.AddToRecord(*spell);
    return total;
}
