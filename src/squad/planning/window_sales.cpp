#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/planning/window_plan.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kSmallestSquad = 18;

/// Then the club lists nobody and takes nobody off the list. A head coach has no say.
bool DoesUserHandleListings(const Club& club)
{
    return &club == MyClub() && User().userRole != UserRole::Coach && User().handleTransferListings;
}

void TakeOffTheList(Player* player)
{
    if (player && player->IsTransferListed())
        player->Unlist();
}
}

/// At the user's club it takes a hired manager, or a board that keeps transfers to itself.
bool SquadController::CanTransferListPlayer(const Player*) const
{
    if (_club != MyClub())
        return true;
    if (IsFootballRole(User().userRole))
        return !User().userMessageData.WillClubLetPlayerManagerHandleTransaction();
    return !_club->_staffController->IsVacant(StaffType::Manager);
}

/// Goes through those who can be sold, from the best down to the last `keep`. The club counts on the sale of each for
/// whom `sell` says so, listed or not.
template <class Decide>
void WindowPlan::SellFrom(std::vector<Player*>& players, std::size_t keep, Decide sell)
{
    for (std::size_t i = players.size(); i-- > keep;)
    {
        Player& player = *players[i];
        const int wage = player.Wage();
        if (player.IsTransferLocked() || player.IsOnLoan() || !sell(player))
            continue;
        players.erase(players.begin() + static_cast<std::ptrdiff_t>(i));
        _wageRoom += wage;
        --_expectedSize;
    }
}

void WindowPlan::ListAtLowestFee(Player& player) const
{
    if (!DoesUserHandleListings(_club))
        player.TransferListPlayer(player.GetMinTransferFee(true));
}

/// First go those who are too weak, then whoever makes the squad too large, then whoever's wages are needed for the
/// gaps. Everybody else comes off the list.
void WindowPlan::PutPlayersUpForSale()
{
    if (&_club != MyClub())
        for (const Places* places : {&_firstTeam, &_reserves})
            for (const Place& place : *places)
                TakeOffTheList(place.player);

    const int target = _squad.GetTargetSquadSize();
    const int wagesForGaps = _club._financeController->GetAverageWage() * CountEmpty();
    const std::size_t prospectsToKeep = _club.GetStaffMember(StaffType::U23Manager) ? 12 : 4;
    const auto sellSurplus = [&](Reason reason, auto isToGo) {
        SellFrom(_surplus, 0, [&](Player& player) {
            const bool goes = isToGo(player);
            if (goes && MayList(player))
                ListSurplus(player, reason);
            return goes;
        });
    };
    const auto sellProspects = [&](std::size_t keep) {
        SellFrom(_prospects, keep, [&](Player& player) {
            const bool goes = _expectedSize >= target;
            if (goes && MayList(player))
                ListAtLowestFee(player);
            return goes;
        });
    };

    sellSurplus(Reason::NotInPlans, [&](const Player& player) {
        return _expectedSize > kSmallestSquad && player._overall < static_cast<float>(_clubRating - 3);
    });
    sellProspects(prospectsToKeep);
    sellSurplus(Reason::SquadSize, [&](const Player&) { return _expectedSize >= target; });
    if (IsShortOfMoney())
        sellSurplus(Reason::OverBudget,
                    [&](const Player&) { return _expectedSize > kSmallestSquad && _wageRoom < wagesForGaps; });
    sellProspects(prospectsToKeep - 1);
    NameThoseToGo();

    const bool mayBeCoachsWish = &_club == MyClub() && User().userRole == UserRole::Coach;
    if (DoesUserHandleListings(_club) || mayBeCoachsWish)
        return;
    std::ranges::for_each(_surplus, TakeOffTheList);
    std::ranges::for_each(_prospects, TakeOffTheList);
}

bool WindowPlan::MayList(const Player& player) const
{
    return !player.IsTransferListed() && _squad.CanTransferListPlayer(&player);
}

/// A healthy club with a generous board allows itself up to a fifth more than its budget.
bool WindowPlan::IsShortOfMoney() const
{
    const FinanceController& accounts = *_club._financeController;
    const float leeway = (26 - (accounts._financialHealth * 4 + _club._boardType * 2)) / 100.0f;
    return accounts.GetProjectedSurplusDeficitWithThreshold(std::clamp(1 + leeway, 1.0f, 1.2f), 1) < 0;
}

void WindowPlan::ListSurplus(Player& player, Reason reason)
{
    constexpr int kMonthsWorthAWord = 12;
    const bool isUsers = &_club == MyClub();
    const bool isJulysAdvice = isUsers && reason == Reason::NotInPlans && User().userRole != UserRole::Coach &&
                               DateManager::gameDate.Month() == July; // whatever he has chosen
    if (isJulysAdvice || (DoesUserHandleListings(_club) && reason != Reason::OverBudget))
        reason = Reason::Advice;
    else
        ListAtLowestFee(player);
    if (isUsers && player.GetRemainingContractMonths() >= kMonthsWorthAWord)
        TellUser(player, reason);
}

/// A user who is the manager hears little. Unless it is mere advice, the club then looks for a buyer at once.
void WindowPlan::TellUser(Player& player, Reason reason)
{
    const UserRole role = User().userRole;
    if (role == UserRole::Manager && (reason == Reason::Advice || reason == Reason::SquadSize))
        return;
    if (role == UserRole::Chairman && reason == Reason::OverBudget)
        return;
    if (reason == Reason::SquadSize && User().handleTransferListings)
        reason = Reason::NotInPlans;

    if (role != UserRole::Manager || reason != Reason::OverBudget)
        _toName[static_cast<std::size_t>(reason)].push_back(&player);
    if (player.IsTransferListed())
        TransferMarket::FindImmediateBuyersForPlayer(&player, player.GetGenericPlayerValuation(), false);
}

/// The club tells its head coach, the manager tells his director: all at once who are to go for the same reason.
void WindowPlan::NameThoseToGo() const
{
    const DialogueSpeaker speaker = User().userRole == UserRole::Coach
                                        ? DialogueSpeaker(&_club)
                                        : DialogueSpeaker(_club.GetStaffMember(StaffType::Manager));
    for (int reason = 0; reason < std::ssize(_toName); ++reason)
    {
        const std::vector<const Player*>& players = _toName[static_cast<std::size_t>(reason)];
        std::string numbers;
        for (const Player* player : players)
            numbers += std::to_string(player->_pID) + ",";
        const auto say = [&](const char* button, int player, const std::string& several) {
            TickerTapeList::NewMessage(speaker, TickerTapePanelType::ManagerPlayerNotInPlans, "ButtonOkay", button, 0,
                                       player, reason, -1, several);
        };
        if (players.size() == 1)
            say("ViewProfile", players.front()->_pID, "");
        else if (!players.empty())
            say("ViewPlayers", -1, numbers);
    }
}
