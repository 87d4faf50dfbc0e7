#include "finance/accounts/tv_money.h"

#include "calendar/game_controller.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

int GetTVRewardMoney(const Club& club, int rank)
{
    const int teams = club._currentLeague ? club._currentLeague->GetTeamCount() : 0;
    const float pool = club._financeController->_tvMoney;
    return engine::Truncate(teams ? (teams + 1 - rank) * pool / teams : pool);
}

void AwardFinalTvMoney(Club& club)
{
    const int reward = GetTVRewardMoney(club, club._leagueRank);
    club._financeController->ReceiveFunds(reward);
    if (&club == MyClub() && User().userRole != UserRole::Coach)
        Letter{.kind = MailType::TVMoneyAwarded, .club = &club, .values = {reward, club._leagueRank}, .expiry = 3}
            .Send();
}

void SendTVMoneyEmail(Club& club)
{
    RUDUser& user = User();
    if (!club._currentLeague)
    {
        user.firedFromJob = true;
        GameController::Instance()->LeaveClub();
        return;
    }
    if (user.userRole == UserRole::Coach)
        return;
    const int pool = engine::Truncate(club._financeController->_tvMoney);
    Letter{
        .kind = MailType::TVMoney,
        .values = {pool, pool, GetTVRewardMoney(club, 1), GetTVRewardMoney(club, club._currentLeague->GetTeamCount())},
        .urgency = Urgency::None,
        .expiry = 3}
        .Send();
}
