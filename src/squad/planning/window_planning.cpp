/*
 * Deals out the places in a squad during a transfer window, then has the same plan put players up
 * for sale and file a search. The update sets the unwanted aside and hands the others to
 * WindowPlan, whose constructor fills the first team, the reserves and the second string from one
 * shrinking list of candidates and sorts the remainder by age. Each stage sees only whom the
 * earlier ones left, so their order decides who gets which status. Places nobody can fill stay
 * null and count as gaps.
 */
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/planning/window_plan.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <ranges>

namespace
{
/// A user who has a say in transfers is left alone until the last five days of July, August and December.
bool IsPlannedToday(const Club& club)
{
    const Date today = DateManager::gameDate;
    const int month = today.Month();
    if (&club != MyClub() || User().userRole == UserRole::Coach)
        return true;
    return (month == July || month == August || month == December) && today.Day() >= 27;
}
}

void SquadController::TransferWindowUpdate(WindowState)
{
    // A copy, so that striking out the unwanted leaves the squad's own list alone. They become
    // surplus even on days when no plan is made.
    std::vector<Player*> candidates = _allPlayers;
    for (Player* player : FindUnwantedPlayers(_allPlayers))
    {
        player->_squadStatus = SquadStatus::Surplus;
        std::erase(candidates, player);
    }
    const auto priceAll = [this] { std::ranges::for_each(_allPlayers, &Player::UpdateValue); };
    if (!IsPlannedToday(*_club) || !_club->GetStaffMember(StaffType::Manager))
        return priceAll(); // without a price they would be a bargain for every club in the world

    // The constructor uses the manager without a check, so the test for a vacancy above has to
    // come first.
    WindowPlan plan(*this, std::move(candidates));
    plan.PutPlayersUpForSale();
    priceAll();
    // A search already running isn't joined by another; at the user's club an open request from
    // the manager also holds it back.
    if (!_activeSearch && !(_club == MyClub() && TransferMarket::IsManagerReqActive()))
        plan.FileSearch();
}

// The initialisers build on each other: the club comes from the squad, and the rating from the
// club.
WindowPlan::WindowPlan(SquadController& squad, std::vector<Player*> candidates)
    : _squad(squad), _club(*squad._club), _clubRating(_club.GetClubRating()),
      _isEarly(DateManager::gameDate.Day() <= 9 && DateManager::gameDate.Month() != August),
      _candidates(std::move(candidates))
{
    const Staff& manager = *_club.GetStaffMember(StaffType::Manager);
    const Eleven positions = PositionsOf(manager._preferredFormation);
    for (const PlayingPosition position : positions)
        _firstTeam.push_back({position});
    for (const PlayingPosition position : ReservePositionsOf(positions))
        _reserves.push_back({position});

    PickFirstTeam();
    PickReserves();
    PickSecondString(manager.GetSecondaryFormation());
    SortOutTheRest();
    // Empty places count as if filled: 24 players and 3 gaps give 27.
    _expectedSize = squad.GetPlayerCount() + CountEmpty();
    _wageRoom = _club._financeController->GetRemainingWageBudget(true);
}

int WindowPlan::CountEmpty(const Places& places)
{
    return static_cast<int>(std::ranges::count(places, nullptr, &Place::player));
}

// Counts places, not players, so an empty one counts too.
int WindowPlan::CountPlacesFor(PlayingPosition position) const
{
    return static_cast<int>(std::ranges::count(_firstTeam, position, &Place::position) +
                            std::ranges::count(_reserves, position, &Place::position));
}

// Early in a window a place is rather left empty than given to a man too far below the club: at a
// rating of 70 he needs 67. Later anybody will do.
bool WindowPlan::IsGoodEnoughToday(const Player& player) const
{
    return !_isEarly || player._overall >= static_cast<float>(_clubRating - 3);
}

/// Every place goes to the best man for it by trade, unless one who has it as his second position is clearly better.
void WindowPlan::PickFirstTeam()
{
    for (auto& [position, holder] : _firstTeam)
    {
        holder = BestOf(_candidates, [&](const Player& player) {
            return player._position == position && IsGoodEnoughToday(player);
        });
        // Taken out at once, or the same man would also get the next place in that position.
        std::erase(_candidates, holder);
    }
    // Backwards, because of several places in one position the last went to the weakest man, and
    // he should be the first to face a rival.
    for (auto& [position, holder] : _firstTeam | std::views::reverse)
    {
        Player* rival = BestOf(_candidates, [&](const Player& player) {
            return player._secondaryPosition == position && IsGoodEnoughToday(player);
        });
        if (rival && (!holder || IsClearlyBetter(*rival, *holder, position)))
        {
            std::erase(_candidates, rival);
            // The man who loses his place is a candidate again: he may take one of the remaining
            // places in his second position, or become a reserve.
            if (holder)
                _candidates.push_back(holder);
            holder = rival;
        }
        if (holder)
            holder->_squadStatus = SquadStatus::FirstString;
    }
}

void WindowPlan::PickReserves()
{
    for (auto& [position, holder] : _reserves)
    {
        holder = BestByTrade(_candidates, position);
        if (holder)
            GiveStatus(holder, SquadStatus::Reserves, _candidates);
    }
}

/// The manager's second formation may ask for more men in a position than the first team and its cover have.
void WindowPlan::PickSecondString(FormationID secondFormation)
{
    if (secondFormation == FormationID::Count)
        return;
    const Eleven positions = PositionsOf(secondFormation);
    // Places in the first team and its cover are set against the need: three wanted and two there
    // leave one missing. If there are more than enough, the number is negative and the loop
    // doesn't run.
    for (const PlayingPosition position : DistinctPositionsOf(positions))
        for (auto missing = std::ranges::count(positions, position) - CountPlacesFor(position); missing > 0; --missing)
        {
            // A man playing in his own position is taken at any level; only one in his second
            // position must be good enough today.
            Player* best = BestOf(_candidates, [&](const Player& player) {
                return player._position == position ||
                       (player._secondaryPosition == position && IsGoodEnoughToday(player));
            });
            if (!best)
            {
                // Noted once, however many are missing, since another try would find nobody
                // either.
                _secondStringGaps.push_back(position);
                break;
            }
            GiveStatus(best, SquadStatus::SecondString, _candidates);
        }
}

/// Who has no place and is below the level of the squad is for the future, or not needed.
void WindowPlan::SortOutTheRest()
{
    const int level = _squad.GetClubRating();
    for (Player* player : _candidates)
    {
        // Whoever is at or above the level keeps the status he had and goes on neither list.
        if (player->GetRoundedOverallRating() >= level)
            continue;
        const bool isYoung = player->GetAge() <= kOldestProspect;
        player->_squadStatus = isYoung ? SquadStatus::Prospects : SquadStatus::Surplus;
        (isYoung ? _prospects : _surplus).push_back(player);
    }
    std::ranges::stable_sort(_surplus, {}, &Player::_overall);
    // Prospects are ranked by what they may become, the surplus by what they are now.
    std::ranges::stable_sort(_prospects, {}, &Player::GetPotential);
}
