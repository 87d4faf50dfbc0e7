#include "competitions/trophies.h"

#include "career/rate_app_manager.h"
#include "competitions/competition_manager.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

void CountCup(Club& winner)
{
    ++winner._clubHistoryStats._cupsWon;
    if (Staff* manager = winner.GetStaffMember(StaffType::Manager))
        ++manager->_careerStats._cupsWon;
}

void CelebrateCup(CompetitionID cup, RewardType reward, bool hasOtherCup)
{
    MoraleManager::UpdateConfidenceImmediatelyAfterWinningCompetition();
    User().IncreaseCupWins(cup, DateManager::gameDate.Year());
    RewardsList::NewReward(reward);
    if (MyClub()->HasWonLeague())
    {
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::WinLeagueAndCupDouble);
        if (hasOtherCup)
            AchievementManager::UnlockAchievement(AchievementManager::Achievement::DoTheTreble);
    }
    RateAppManager::RateOurApp();
}

bool Club::HasWonLeague() const { return _currentLeague && _currentLeague->AllPlayed() && _leagueRank == 1; }

bool Club::HasWonDomesticCup() const
{
    for (const auto& cup : CompetitionManager::Cups)
        if (cup->_country == _countryID && cup->GetCupWinner() == this)
            return true;
    return false;
}

bool Club::HasWonInternationalCup() const
{
    for (const CompetitionID cup : {CompetitionID::ChampionsLeague, CompetitionID::EuropaLeague, CompetitionID::Copa})
        if (CompetitionManager::GetCompetitionWinner(cup) == this)
            return true;
    return false;
}
