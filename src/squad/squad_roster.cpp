#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "match/match_squad.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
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

SquadController::SquadController()
    : _matchSquad(std::make_unique<MatchSquad>()), _u23MatchSquad(std::make_unique<MatchSquad>())
{
}

SquadController::~SquadController() = default;

void SquadController::Initialise(Club* club)
{
    _club = _matchSquad->_club = _u23MatchSquad->_club = club;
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
    return Those(_allPlayers, [](const Player& player) {
        return player._squadStatus == SquadStatus::Prospects && !player.IsOnLoan();
    });
}

std::vector<Player*> SquadController::GetFirstStringPlayers() const
{
    return Those(_allPlayers, [](const Player& player) { return player._squadStatus == SquadStatus::FirstString; });
}

std::vector<Player*> SquadController::GetSurplusAndReservePlayers() const
{
    return Those(_allPlayers, [](const Player& player) {
        return player._squadStatus == SquadStatus::Surplus || player._squadStatus == SquadStatus::Reserves;
    });
}

std::vector<Player*> SquadController::GetInjuredPlayers() const { return Those(_allPlayers, &Player::IsInjured); }

std::vector<Player*> SquadController::PlayersAndScholars() const
{
    std::vector<Player*> players = _allPlayers;
    if (_club == MyClub())
        players.insert(players.end(), YouthManager::youthPlayers.begin(), YouthManager::youthPlayers.end());
    return players;
}

int SquadController::GetNumU21Players() const
{
    return static_cast<int>(
        std::ranges::count_if(_allPlayers, [](const Player* player) { return player->GetAge() < 21; }));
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
    return static_cast<int>(
        std::ranges::count_if(_allPlayers, [compID](const Player* player) { return player->IsAvailableFor(compID); }));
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

int SquadController::GetNumFirstStringInjuredPlayers() const
{
    return static_cast<int>(std::ranges::count_if(GetFirstStringPlayers(), &Player::IsInjured));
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
