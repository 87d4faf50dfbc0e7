#include "squad/planning/squad_advice.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <optional>
#include <ranges>

namespace
{
constexpr std::size_t kMostRoles = 6;

bool CanPlay(const Player& player, PlayingPosition role)
{
    return player.GetPositionalEffectiveness(role) > FormationManager::outOfPositionAllowance;
}

/// What the weakest of those who can play a role is worth there; none when nobody can.
std::optional<float> WeakestFor(PlayingPosition role, const std::vector<Player*>& squad)
{
    std::optional<float> weakest;
    for (const Player* player : squad)
        if (CanPlay(*player, role))
            weakest = std::min(player->GetRatingForPosition(role), weakest.value_or(1000));
    return weakest;
}

/// The places of the second formation that the first doesn't have.
std::vector<PlayingPosition> SecondaryOnlyRoles(const Eleven& first, FormationID secondFormation)
{
    if (secondFormation == FormationID::Count)
        return {};
    const Eleven second = PositionsOf(secondFormation);
    std::vector<PlayingPosition> roles(second.begin(), second.end());
    for (const PlayingPosition role : first)
        if (const auto both = std::ranges::find(roles, role); both != roles.end())
            roles.erase(both);
    return roles;
}

void AddRole(std::vector<PlayingPosition>& roles, PlayingPosition role)
{
    if (std::ranges::count(roles, role) == 0)
        roles.push_back(role);
}
}

SquadAdvice::SquadAdvice(Club& club, FormationID formation) : _club(club), _unplaced(club._squadController->_allPlayers)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    if (!manager)
        return;
    const FormationID favourite = manager->_preferredFormation;
    showingFormation = formation == FormationID::Count ? favourite : formation;
    _secondFormation = showingFormation == favourite ? manager->GetSecondaryFormation() : favourite;

    const Eleven positions = PositionsOf(showingFormation);
    const float worstOfEleven = PickEleven(positions);
    const float worstOfReserves = PickReserves(positions);
    std::ranges::stable_sort(_reserves, std::greater(), &Card::_upgradePriority);
    for (const Card& card : _reserves)
        if (!card._player)
            reserveVacancies.push_back(card.requiredPos);
    JudgeTheRest(showingFormation == favourite ? std::vector<Player*>() : SquadAdvice(club)._wantedPlayers);
    std::ranges::sort(_priorities);
    SumUp(worstOfEleven, worstOfReserves);
}

/// A gap in the first eleven is always named, anything else only while the list is short.
void SquadAdvice::AddPriority(AdvicePriority newPrio, PlayingPosition pos)
{
    if (std::ranges::count(_priorities, newPrio) == 0)
        _priorities.push_back(newPrio);
    if (newPrio == AdvicePriority::FirstStringHoles || _rolesNeedFilling.size() < kMostRoles)
        AddRole(_rolesNeedFilling, pos);
}

SquadAdvice::ManagerAdvice SquadAdvice::StarOrNone(const Player& player, Club& club)
{
    return player._overall > static_cast<float>(club.GetClubRating() + 4) ? ManagerAdvice::Star : ManagerAdvice::None;
}

float SquadAdvice::RatingToday(const Player& player)
{
    return player.GetRatingForPosition(player._position, {.inTodaysForm = true, .asIfAtHome = true});
}

int SquadAdvice::GetEffectiveness(const Player& player)
{
    constexpr float kInjury = 40;
    const float today = RatingToday(player), lacks = player.IsInjured() ? kInjury : player._overall - today;
    return player._overall > 0 ? engine::Rounded((today - lacks) / player._overall * 100) : 0;
}

/// A regular should be replaced once he is over three points below the club, cover over four; fifteen points further
/// down nothing is more urgent.
void SquadAdvice::Seat(Card& card, Player* player, float rating)
{
    if (card._player)
    {
        std::erase(_wantedPlayers, card._player);
        _unplaced.push_back(card._player);
    }
    std::erase(_unplaced, player);
    _wantedPlayers.push_back(player);

    const int hopeless = _club.GetClubRating() - (card.status == SquadStatus::FirstString ? 18 : 19);
    card._player = player;
    card._upgradePriority = 1 - std::clamp((rating - static_cast<float>(hopeless)) / 15, 0.0f, 1.0f);
    card._advice = card._upgradePriority > 0 ? ManagerAdvice::Upgrade : StarOrNone(*player, _club);
}

/// Tries the best of the others who can play there: in an empty place, or where he is clearly better.
float SquadAdvice::Reconsider(Card& card, AdvicePriority hole, AdvicePriority upgrade)
{
    const PlayingPosition role = card.requiredPos;
    Player* rival = BestOf(_unplaced, [role](const Player& player) { return CanPlay(player, role); });
    if (!rival)
    {
        if (!card._player)
            AddPriority(hole, role);
        return 0;
    }
    if (!card._player)
        Seat(card, rival, rival->_overall);
    else if (IsClearlyBetter(*rival, *card._player, role))
        Seat(card, rival, rival->GetRatingForPosition(role));
    if (card._upgradePriority > 0)
        AddPriority(upgrade, role);
    return card._upgradePriority;
}

float SquadAdvice::PickEleven(const Eleven& positions)
{
    for (std::size_t slot = 0; slot < positions.size(); ++slot)
    {
        const PlayingPosition role = positions[slot];
        _eleven[slot] = {.requiredPos = role, .status = SquadStatus::FirstString};
        Player* best = BestByTrade(_unplaced, role);
        if (!best)
            best = BestOf(_unplaced, [role](const Player& player) { return player._secondaryPosition == role; });
        if (best)
            Seat(_eleven[slot], best, best->_overall);
    }
    float worst = 0;
    for (Card& card : _eleven | std::views::reverse)
        worst =
            std::max(worst, Reconsider(card, AdvicePriority::FirstStringHoles, AdvicePriority::FirstStringUpgrades));
    return worst;
}

float SquadAdvice::PickReserves(const Eleven& positions)
{
    for (const PlayingPosition role : ReservePositionsOf(positions))
        _reserves.push_back({.requiredPos = role, .status = SquadStatus::Reserves});
    for (const PlayingPosition role : SecondaryOnlyRoles(positions, _secondFormation))
        _reserves.push_back({.requiredPos = role, .status = SquadStatus::SecondString, .onlyIn = _secondFormation});

    for (Card& card : _reserves)
        if (Player* best = BestByTrade(_unplaced, card.requiredPos))
            Seat(card, best, best->_overall);
    float worst = 0;
    for (Card& card : _reserves | std::views::reverse)
        if (card.status == SquadStatus::Reserves)
            worst = std::max(worst, Reconsider(card, AdvicePriority::ReserveHoles, AdvicePriority::ReserveUpgrades));
    return worst;
}

/// The young are worth watching. A grown man below the club is sold, or let go when his contract is nearly over. Who
/// is about to retire goes by himself, and whom the manager needs in the formation that he plays stays.
void SquadAdvice::JudgeTheRest(const std::vector<Player*>& neededAnyway)
{
    for (Player* player : _unplaced)
    {
        Card card = {player, player->_position, SquadStatus::Surplus, 0, StarOrNone(*player, _club)};
        if (!player->IsOnLoan() && player->GetAge() < 21)
        {
            card.status = SquadStatus::Prospects;
            card._advice = ManagerAdvice::OneToWatch;
        }
        else if (!player->IsOnLoan() && !player->IsRetiring() && std::ranges::count(neededAnyway, player) == 0 &&
                 player->_overall < static_cast<float>(_club.GetClubRating() - 2))
            card._advice = player->GetRemainingContractWeeks() >= 52 ? ManagerAdvice::Sell : ManagerAdvice::Release;
        _surplus.push_back(card);
    }
    std::ranges::stable_sort(_surplus, {}, &Card::_advice);
}

void SquadAdvice::SumUp(float worstOfEleven, float worstOfReserves)
{
    const auto onTheSide = [&] {
        if (_priorities.empty())
            return "ManagersAdvHappy";
        switch (_priorities.front())
        {
        case AdvicePriority::FirstStringHoles:
            return "ManagersAdvFirstStringHoles";
        case AdvicePriority::ReserveHoles:
            return "ManagersAdvReserveHoles";
        case AdvicePriority::FirstStringUpgrades:
            return worstOfReserves > 2 * worstOfEleven ? "ManagersAdvFirstStringUpgrades1"
                                                       : "ManagersAdvFirstStringUpgrades2";
        default:
            return "ManagersAdvReserveUpgrades";
        }
    };
    const auto onTheRest = [&] {
        const auto advised = [&](ManagerAdvice advice) { return std::ranges::count(_surplus, advice, &Card::_advice); };
        if (advised(ManagerAdvice::OneToWatch) > 3)
            return _club.GetStaffMember(StaffType::U23Manager)   ? "ManagersAdvProspects4"
                   : _club._staffController->CanHireU23Manager() ? "ManagersAdvProspects1"
                                                                 : "ManagersAdvProspectsLoan";
        const bool somebodyMayGo = advised(ManagerAdvice::Sell) + advised(ManagerAdvice::Release) > 0;
        return somebodyMayGo ? "ManagersAdvProspects2" : "ManagersAdvProspects3";
    };
    managersThoughts1 = engine::Terms::Get(onTheSide());
    managersThoughts2 = engine::Terms::Get(onTheRest());
}

std::vector<PlayingPosition> SquadAdvice::GetTransferTargets() const
{
    std::vector<PlayingPosition> targets;
    for (const Card& card : _eleven)
        if (!card._player && card.requiredPos != PlayingPosition::Count)
            AddRole(targets, card.requiredPos);
    for (const PlayingPosition role : reserveVacancies)
        AddRole(targets, role);

    const auto tooWeak = static_cast<float>(_club.GetClubRating() - 5);
    std::vector<std::pair<float, PlayingPosition>> weakRoles;
    for (const FormationID formation : {showingFormation, _secondFormation})
    {
        if (formation == FormationID::Count)
            continue;
        for (const PlayingPosition role : PositionsOf(formation))
            if (const float rating = WeakestFor(role, _club._squadController->_allPlayers).value_or(tooWeak);
                rating < tooWeak)
                weakRoles.emplace_back(rating, role);
    }
    std::ranges::stable_sort(weakRoles, {}, [](const auto& weak) { return weak.first; });
    for (const auto& [rating, role] : weakRoles)
        AddRole(targets, role);

    targets.resize(std::min(targets.size(), kMostRoles));
    return targets;
}

int SquadAdvice::GetElevenRating() const
{
    int sum = 0;
    for (const Card& card : _eleven)
        sum += card._player ? card._player->GetRoundedOverallRating() : 0;
    return sum / static_cast<int>(_eleven.size());
}

const Staff* SquadAdvice::Adviser(const Club& club)
{
    const Staff *manager = club.GetStaffMember(StaffType::Manager), *assistant = club.GetAssistantManager();
    return assistant && (!manager || IsFootballRole(User().userRole)) ? assistant : manager;
}
