#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "goals/weekly_targets_controller.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/settled.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Released at 33, outfield players often call it a day and goalkeepers rarely; three years later hardly an outfield
/// player goes on.
bool CallsItADay(const Player& player)
{
    const int age = player.GetAge();
    const int chance = player._position == PlayingPosition::GK ? age * 16 - 512 : age * 30 - 960;
    return age >= 33 && engine::Random::Below(0, 100) < chance;
}

/// Who leaves the borrower for good is lost to his owner too; else the end of the loan would bring him back.
void EndLoanForGood(Player& player)
{
    Club* owner = player.LoanOwner();
    if (!owner)
        return;
    owner->_financeController->RemoveLoaneeWage(player.OwnersShareOfWage());
    std::erase(owner->_squadController->_loanedOut, &player);
    if (owner == MyClub())
        User().RecallLoanedPlayer(&player);
}

void RetireFromUsersClub(Player& player, int daysAtClub)
{
    const int years = engine::Truncate(engine::Rounded(daysAtClub / 365.0f));
    if (years > 2)
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::PersonRetires, -1, player._playerName, player._pID, years);
    player.Retire();
}

void TellUser(Player& player, Club& club, Club* newClub, int fee)
{
    User().weeklyTargets.OnSellPlayer(fee);
    MoraleManager::UpdateMoraleAfterLosingPlayer(&player);
    TransferMarket::AddToTransferHistory(&player, DateManager::gameDate, &club, newClub, fee);
    if (newClub && player.GetRoundedOverallRating() > club.GetClubRating() + 1)
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::PlayerSold, player._pID);
    club.CheckBudgets(false);
    User().userMessageData.OnPlayerLeavesClub(&player);
}
}

void SquadController::ReleasePlayer(Player* firee, bool severance, Club* movingToClub, int feePaid)
{
    const bool isUsers = _club == MyClub();
    const int daysAtClub = firee->GetTimeInJob();
    EndLoanForGood(*firee);
    Settle(*firee, CareerStep::Leaves);
    if (std::ranges::count(_allPlayers, firee) > 0)
    {
        if (severance)
            _club->_financeController->PaySeverance(GetDefaultSeverance(firee));
        if (firee->IsTransferListed())
            firee->Unlist();
        firee->ClearValue();
        firee->SetWage(0);
        if (!movingToClub)
            firee->SetClub(nullptr);
        RemovePlayer(firee);
    }

    if (!movingToClub)
    {
        if (isUsers && firee->_retiring)
            RetireFromUsersClub(*firee, daysAtClub);
        else if (ShouldCullPlayer(firee) || CallsItADay(*firee))
            firee->Retire();
    }
    firee->_squadStatus = SquadStatus::None;
    firee->_retiring = false;
    _club->UpdateClubRating();
    if (isUsers)
        TellUser(*firee, *_club, movingToClub, feePaid);
    firee->ClearTransferState();
}

/// Half the wages that he could still have earned; an unhappy player settles for less.
int SquadController::GetDefaultSeverance(const Player* player) const
{
    const float share = std::max(player->_morale / 100, 0.25f);
    const float wages = static_cast<float>(player->GetRemainingContractWeeks()) * (player->Wage() / 2);
    return engine::Truncate(Utils::RoundSeverance(share * wages));
}
