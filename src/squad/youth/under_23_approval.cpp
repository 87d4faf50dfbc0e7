#include "squad/youth/under_23_approval.h"

#include "messages/mail_manager.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

Under23Approval Under23Approval::OfThisWeek()
{
    if (!MyClub())
        return {};
    std::vector<Player*> candidates;
    std::vector<int> approved;
    for (Player* player : MyClub()->_squadController->_allPlayers)
    {
        if (!player->IsInjured() && !player->_onInternationalDuty)
            candidates.push_back(player);
        if (std::ranges::count(User().userMessageData.PlayersApprovedForNextU23Match, player->_pID) > 0)
            approved.push_back(player->_pID);
    }
    return {PlayerPick(candidates, approved)};
}

int Under23Approval::CountSeniors() const
{
    return static_cast<int>(
        std::ranges::count_if(GetPlayers(), [](const Player* player) { return player->GetAge() > kOldestJunior; }));
}

void Under23Approval::Submit() const
{
    if (!IsAllowed())
        return;
    UserMessageData& user = User().userMessageData;
    user.PlayersApprovedForNextU23Match = GetIDs();
    user.FirstTeamPlayersApprovedForNextU23Match = !user.PlayersApprovedForNextU23Match.empty(); // none means nobody
    if (Mail* question = MailManager::GetMail(MailType::U23GameThisWeekToManager))
        MailManager::DestroyMail(question);
}
