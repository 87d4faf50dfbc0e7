#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

void PreContractManager::AddPreContractAgreement(const Player& player, const Club* fromClub, const Club& toClub,
                                                 int wage, int term, int signingFee)
{
    preContractAgreements.push_back({player._pID, fromClub ? fromClub->_clubID : std::int16_t{-1}, toClub._clubID, wage,
                                     static_cast<std::int8_t>(term), signingFee});
}

void PreContractManager::ClearAgreementsForPlayer(Player& player)
{
    const auto isHis = [&](const PreContractAgreement& agreement) { return agreement.playerID == player._pID; };
    const auto agreement = std::ranges::find_if(preContractAgreements, isHis);
    if (agreement == preContractAgreements.end())
        return;
    if (MyClub() && agreement->toClubID == MyClub()->_clubID && player.GetClub() != MyClub())
        Letter{.kind = MailType::YourTransferFailed, .player = &player, .urgency = Urgency::None}.Send();
    std::erase_if(preContractAgreements, isHis);
}

int PreContractManager::GetNumberOfPreContractAgreementsForClub(int clubID) const
{
    return static_cast<int>(std::ranges::count(preContractAgreements, clubID, &PreContractAgreement::toClubID));
}

bool PreContractManager::CanMakePreContractAgreementToday()
{
    return DateManager::gameDate.Month() >= March && DateManager::gameDate.Month() <= May;
}

bool PreContractManager::DoesPlayerHavePreContractAgreement(int playerID)
{
    const RUDUser* user = DataManager::Instance()->CurrentUser;
    return user && std::ranges::count(user->preContractManager.preContractAgreements, playerID,
                                      &PreContractAgreement::playerID) > 0;
}

void PreContractManager::TransferPlayersUsingPreContractAgreements()
{
    const DataManager& world = *DataManager::Instance();
    for (const PreContractAgreement& agreement : std::exchange(User().preContractManager.preContractAgreements, {}))
    {
        Player* player = world.FindPlayer(agreement.playerID);
        Club* club = world.FindClub(agreement.toClubID);
        if (player && !player->IsRetired() && club)
            club->_squadController->Hire(player, agreement.wage, 0, agreement.term, agreement.signingFee);
    }
}

std::vector<TransferHistory> PreContractManager::GetPreContractListAsTransferHistory() const
{
    const DataManager& world = *DataManager::Instance();
    std::vector<TransferHistory> rows;
    for (const PreContractAgreement& agreement : preContractAgreements)
        if (Player* player = world.FindPlayer(agreement.playerID))
            rows.emplace_back().AddTransfer(player, TransferMarket::GetSummerWindowStartDate(),
                                            world.FindClub(agreement.fromClubID), world.FindClub(agreement.toClubID),
                                            TransferHistory::PreContract);
    return rows;
}
