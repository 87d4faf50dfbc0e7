#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "goals/rewards_list.h"
#include "goals/weekly_targets_controller.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr std::size_t kTopScorers = 5;

/// Nobody is listed without a league goal, but all goals decide the order.
std::vector<TopScorerInfo> GetTopScorers(const League& league)
{
    std::vector<TopScorerInfo> scorers;
    for (const Player* player : league.GetLeaguePlayers())
        if (const PlayerSeasonStats& season = player->_seasonStats; season._leagueGoals > 0)
            scorers.push_back({player->_pID, season._leagueGoals, season._leagueGoals + season._nlGoals});
    std::ranges::stable_sort(scorers, std::greater(), &TopScorerInfo::totalGoals);
    if (scorers.size() > kTopScorers)
        scorers.resize(kTopScorers);
    return scorers;
}

void HonourManager(Staff& manager)
{
    if (manager._currentClub && manager._currentClub == MyClub())
    {
        RewardsList::NewReward(RewardType::ManagerOfTheMonth);
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::ManagerofMonth, -1, "", -1, -1, 1);
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::ManagerOfTheMonth);
        User().weeklyTargets.OnManagerOfTheMonthAnnounced(&manager);
    }
    ++manager._careerStats._managerOfTheMonthAwards;
}
}

void GameController::SendManagerOfTheMonthAndTopScorersEmails(Country forCountry, bool /*lastOfSeason*/)
{
    User().ClearMonthlyAwards();
    for (const auto& league : CompetitionManager::Leagues)
    {
        if (league->_country != forCountry)
            continue;
        Staff* manager = league->GetManagerOfTheMonth();
        if (manager)
            HonourManager(*manager);
        User().AddMonthlyAward(league->_compID, manager ? manager->_staffID : -1, GetTopScorers(*league));
    }
    Letter{.kind = MailType::MonthlyAwards, .urgency = Urgency::None, .expiry = 3}.Send();
}
