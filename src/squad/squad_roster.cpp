#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <ranges>

namespace
{
std::vector<Player*> BestFirst(std::vector<Player*> players)
{
    std::ranges::stable_sort(players, std::greater(), &Player::_overall);
    return players;
}

bool HasUnder23Manager(const Club& club) { return club.GetStaffMember(StaffType::U23Manager) != nullptr; }
}

void SquadController::Initialise(Club* club)
{
    _club = club;
    _loanedOut.clear();
    _allPlayers = DataManager::Instance()->PlayersOfClub(club->_clubID);
    for (Player* player : _allPlayers)
    {
        player->SetClub(club);
        player->InitialiseContract();
    }
}

void SquadController::AddPlayer(Player* player)
{
    if (std::ranges::find(_allPlayers, player) == _allPlayers.end())
        _allPlayers.push_back(player);
}

void SquadController::RemovePlayer(Player* player) { std::erase(_allPlayers, player); }

std::vector<Player*> SquadController::GetFirstTeamSquad()
{
    if (!HasUnder23Manager(*_club))
        return BestFirst(_allPlayers);

    const bool statusMissing = std::ranges::count(_allPlayers, SquadStatus::None, &Player::_squadStatus) > 0;
    const auto hasNoNumber = [](const Player* player) { return player->_shirtNumber == 0; };
    if (statusMissing)
        UpdateSquadStatuses(std::ranges::any_of(_allPlayers, hasNoNumber));
    else if (std::ranges::all_of(_allPlayers, hasNoNumber))
        UpdateSquadStatuses(true);

    std::vector<Player*> seniors, prospects;
    const int goodEnough = engine::Truncate(_club->GetClubRating() * 0.85f);
    for (Player* player : _allPlayers)
        if (player->_squadStatus != SquadStatus::Prospects)
            seniors.push_back(player);
        else if (player->GetRoundedOverallRating() >= goodEnough)
            prospects.push_back(player);

    std::vector<Player*> squad = BestFirst(std::move(seniors));
    const int room = std::max(GetDefaultTargetSquadSize() - static_cast<int>(squad.size()), 0);
    std::ranges::copy(BestFirst(std::move(prospects)) | std::views::take(room), std::back_inserter(squad));
    return squad;
}

std::vector<Player*> SquadController::GetProspectPlayers() const
{
    std::vector<Player*> prospects;
    std::ranges::copy_if(_allPlayers, std::back_inserter(prospects), [](const Player* player) {
        return player->_squadStatus == SquadStatus::Prospects && !player->IsOnLoan();
    });
    return prospects;
}

std::vector<Player*> SquadController::GetFirstStringPlayers() const
{
    std::vector<Player*> players;
    std::ranges::copy_if(_allPlayers, std::back_inserter(players),
                         [](const Player* player) { return player->_squadStatus == SquadStatus::FirstString; });
    return players;
}

Player* SquadController::GetHighestRatedPlayer() const
{
    const auto best = std::ranges::max_element(_allPlayers, {}, &Player::GetRoundedOverallRating);
    return best == _allPlayers.end() ? nullptr : *best;
}

/// The user's choice leads his club for as long as the player is there; elsewhere the best leader does.
Player* SquadController::GetCaptain() const
{
    if (_club && _club == MyClub())
    {
        const int chosen = User().userMessageData.UserSetClubCaptain;
        const auto player = std::ranges::find(_allPlayers, chosen, &Player::_pID);
        if (player != _allPlayers.end())
            return *player;
    }
    return GetNextBestCaptain({});
}

/// Character first, then experience and class.
Player* SquadController::GetNextBestCaptain(const std::vector<Player*>& excludingPlayers) const
{
    Player* best = nullptr;
    int bestScore = -1;
    for (Player* player : _allPlayers)
    {
        const int score =
            player->_personality * 5 + player->GetAge() * 15 + player->GetRoundedOverallRating() * 4 - 675;
        if (score <= bestScore || std::ranges::find(excludingPlayers, player) != excludingPlayers.end())
            continue;
        best = player;
        bestScore = score;
    }
    return best;
}

/// The healthier the club, the more players it can afford.
int SquadController::GetDefaultTargetSquadSize() const { return 29 - _club->_financeController->_financialHealth; }

int SquadController::GetTargetSquadSize() const
{
    constexpr int kUnder23Squad = 16, kChairmansSquad = 29;
    const bool isChairmans = _club == MyClub() && User().userRole == UserRole::Chairman;
    return (isChairmans ? kChairmansSquad : GetDefaultTargetSquadSize()) + HasUnder23Manager(*_club) * kUnder23Squad;
}

int SquadController::GetAvailablePlayerCount(CompetitionID compID) const
{
    return static_cast<int>(std::ranges::count_if(_allPlayers, [compID](const Player* player) {
        return !player->IsInjured() && !player->IsSuspended(compID) && !player->_onInternationalDuty;
    }));
}

void SquadController::ResetTransferStates()
{
    for (Player* player : _allPlayers)
        player->ResetPlayerTransferState();
}

int SquadController::GetNumInjuredPlayers() const
{
    return static_cast<int>(std::ranges::count_if(_allPlayers, &Player::IsInjured));
}

float SquadController::GetAverageDaysUntilInjuriesRecovered() const
{
    int days = 0;
    for (const Player* player : _allPlayers)
        if (player->IsInjured())
            days += player->GetEstimatedDaysLeftUntilRecovery();
    const int injured = GetNumInjuredPlayers();
    return injured ? static_cast<float>(days) / injured : 0;
}
