#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/planning/window_plan.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

#include <algorithm>

/// A club aims a little above what it is and can attract. The very best may want anybody.
int SquadController::GetTargetTransferRating(bool premBooster) const
{
    const int target = std::min(engine::Truncate(_club->GetClubAttractiveness() + 5), _club->GetClubRating() + 5);
    const bool isElite = premBooster && target >= 85 && GetClubRating() >= 84 && _club->GetTier(false) == 1;
    return isElite ? 97 : target;
}

void SquadController::PositionFilled(PlayingPosition position)
{
    if (!_activeSearch)
        return;
    if (_activeSearch->_position == position)
        TransferMarket::RemoveSearchRequest(_activeSearch);
    else if (_activeSearch->_backupPosition == position)
        _activeSearch->_backupPosition = _activeSearch->_position;
}

/// When the summer window has shut, a short squad takes a youngster for the position that it failed to fill.
int SquadController::GenerateYouthToFillSearchRequests()
{
    if (_club == MyClub() || GetPlayerCount() >= GetDefaultTargetSquadSize())
        return 0;
    TransferMarket::Searches open = TransferMarket::GetSearchRequestsForClub(_club);
    std::erase_if(open, [](const PlayerSearch& search) { return !search->_active || !IsPosition(search->_position); });
    if (open.empty())
        return 0;
    PromoteYouthPlayer(std::ranges::min(open, {}, &PlayerSearchRequest::_position)->_position, false, 17);
    return 1;
}

void WindowPlan::FileSearch()
{
    constexpr int kFullSquad = 30;
    if (CountEmpty() > 0)
    {
        FillGaps();
        return;
    }
    const bool hasUnder23Side = _club.GetStaffMember(StaffType::U23Manager);
    if ((_squad.GetPlayerCount() >= kFullSquad && !hasUnder23Side) || !FindWagesForOneMore())
        return;
    if (_expectedSize < _squad.GetTargetSquadSize())
        Strengthen();
    else if (!hasUnder23Side)
    {
        const int target = _squad.GetTargetTransferRating(false);
        Request(PlayingPosition::Count, PlayingPosition::Count, TransferPrio::U23Squad, target - 15, target - 5);
    }
}

/// The positions with empty places; first those where the largest share is empty.
std::vector<PlayingPosition> WindowPlan::NeedsByUrgency() const
{
    std::vector<PlayingPosition> empty, needs;
    for (const Places* places : {&_firstTeam, &_reserves})
        for (const auto& [position, holder] : *places)
            if (!holder)
                empty.push_back(position);
    needs = DistinctPositionsOf(empty);
    std::ranges::stable_sort(needs, std::greater(), [&](PlayingPosition position) {
        return static_cast<float>(std::ranges::count(empty, position)) / static_cast<float>(CountPlacesFor(position));
    });
    return needs;
}

/// The first team before its cover. With several gaps the second need is the fallback; there has to be one.
void WindowPlan::FillGaps()
{
    const std::vector<PlayingPosition> needs = NeedsByUrgency();
    const auto request = [&](const Places& places, TransferPrio priority, int least) {
        const int gaps = CountEmpty(places);
        if (gaps == 0 || (gaps > 1 && needs.size() < 2))
            return false;
        Request(needs[0], needs[gaps > 1], priority, least, _squad.GetTargetTransferRating(true));
        return true;
    };
    if (!request(_firstTeam, TransferPrio::FirstString, _clubRating - (_isEarly ? 3 : 10)))
        request(_reserves, TransferPrio::Reserve, _clubRating - 10);
}

/// On the first and in the last days of the winter window a computer club turns transfer money into a year's wages.
bool WindowPlan::FindWagesForOneMore()
{
    constexpr std::int64_t kWeeksToProvideFor = 55;
    FinanceController& accounts = *_club._financeController;
    const std::int64_t missing = kWeeksToProvideFor * (accounts.GetAverageWage() - _wageRoom);
    if (&_club == MyClub() || missing <= 0)
        return true;
    const Date today = DateManager::gameDate;
    if (today.Month() != January || (today.Day() > 1 && today.Day() < 25) ||
        accounts.GetRemainingTransferBudget(true) <= missing)
        return false;
    accounts.TransferToWageBudget(static_cast<int>(missing), false);
    return true;
}

/// Replaces the weakest regular, unless the weakest cover is twice as far below the club; with nobody to replace, finds
/// a man for the second formation.
void WindowPlan::Strengthen()
{
    const int target = _squad.GetTargetTransferRating(false);
    const auto overall = [](const Place& place) { return place.player->_overall; };
    const Place regular = std::ranges::min(_firstTeam, {}, overall), cover = std::ranges::min(_reserves, {}, overall);
    const int regularsRating = engine::Truncate(overall(regular)), coversRating = engine::Truncate(overall(cover));
    const auto betterThan = [target](int rating) { return std::max(rating + 1, target - 8); };

    if (_clubRating - coversRating < 2 * (_clubRating - regularsRating) && regularsRating < target)
        Request(regular.position, regular.position, TransferPrio::FirstStringUpgrade, betterThan(regularsRating),
                target);
    else if (coversRating < target)
        Request(cover.position, cover.position, TransferPrio::ReserveUpgrade, betterThan(coversRating), target);
    else if (!_secondStringGaps.empty())
        Request(_secondStringGaps[0], _secondStringGaps[_secondStringGaps.size() > 1], TransferPrio::ReserveUpgrade,
                betterThan(coversRating), target);
}

void WindowPlan::Request(PlayingPosition position, PlayingPosition backup, TransferPrio priority, int least,
                         int target) const
{
    const auto search = std::make_shared<PlayerSearchRequest>(
        &_club, position, backup, priority, least, target, _club._financeController->GetRemainingTransferBudget(true));
    _squad.SetActiveSearch(search);
    TransferMarket::AddSearchRequest(search);
}
