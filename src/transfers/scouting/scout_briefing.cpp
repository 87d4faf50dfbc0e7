#include "transfers/scouting/scout_briefing.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "goals/store_manager.h"
#include "messages/ticker_tape_list.h"
#include "staff/staff_controller.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
float RoundedAverageWage(const Club& club)
{
    constexpr std::pair<float, float> kStepUpTo[] = {{100, 1'000}, {500, 10'000}, {2'000, 50'000}, {5'000, 100'000}};
    const auto wage = static_cast<float>(club._financeController->GetAveragePlayerWageBill());
    for (const auto& [step, most] : kStepUpTo)
        if (wage <= most)
            return Utils::RoundToIncrement(wage, step);
    return wage;
}

/// A limit of nothing would be read as no limit, so it isn't offered.
std::vector<int> LimitsFrom(float sum, std::initializer_list<float> multiples)
{
    std::vector<int> limits = {ScoutBriefing::kNoLimit};
    for (const float multiple : multiples)
        if (const int limit = Utils::RoundFigure(sum * multiple); limit > std::max(limits.back(), 0))
            limits.push_back(limit);
    return limits;
}

/// Any style, the user's own, or his manager's.
std::vector<PlayStyle> StylesToAskFor(const Club& club)
{
    std::vector<PlayStyle> styles = {PlayStyle::max};
    const auto add = [&](PlayStyle style) {
        if (style >= PlayStyle::Possession && std::ranges::count(styles, style) == 0)
            styles.push_back(style);
    };
    add(static_cast<PlayStyle>(User().PreferredPlaystyle));
    if (const Staff* manager = club.GetStaffMember(StaffType::Manager))
        add(manager->GetPreferredPlaystyle());
    return styles;
}
}

ScoutBriefing::ScoutBriefing(Staff& briefed, Club& club)
    : scout(&briefed),
      positionsAvailable(IsForYouthScout() ? 1 : std::clamp(briefed.GetRating() - club.GetClubRating(), 2, 5)),
      wageLimits(LimitsFrom(RoundedAverageWage(club), {1, 2, 5})),
      affordableValueLimits(
          LimitsFrom(static_cast<float>(club._financeController->GetRemainingTransferBudget(true)), {0.5f, 1, 1.5f})),
      playStyleOptions(StylesToAskFor(club))
{
    using Contract = UserPlayerSearchRequest::Contract;
    contractOptions = {Contract::Any, Contract::Expiring};
    if (PreContractManager::CanMakePreContractAgreementToday())
        contractOptions.push_back(Contract::WontRenew);
    request._transferNotLoan = true;
    request._maxPrice = request._maxWage = kNoLimit;
    SetCountry(std::ranges::count(kCountries, club._countryID) > 0 ? club._countryID : Country::Count);
}

bool ScoutBriefing::IsForYouthScout() const { return scout->GetStaffRole(true) == StaffType::YouthScout; }
bool ScoutBriefing::Wants(PlayingPosition position) const
{
    return std::ranges::count(request._positions, position) > 0;
}

bool ScoutBriefing::TogglePosition(PlayingPosition position)
{
    if (IsForYouthScout())
        request._positions = {position};
    else if (std::erase(request._positions, position) == 0)
    {
        if (std::ssize(request._positions) >= positionsAvailable)
            return false;
        request._positions.push_back(position);
    }
    return true;
}

void ScoutBriefing::SetCountry(Country country)
{
    request._country = country;
    request.tier = 0;
}

bool ScoutBriefing::Send()
{
    if (request._positions.empty() || !MyClub() || scout->GetClub() != MyClub())
        return false;
    if (TransferMarket::DoesScoutSearchAlreadyExist(scout->GetStaffRole(true)))
    {
        TickerTapeList::ShowWarning(scout, engine::Terms::Get("AlreadySearchingForPlayersChangeCriteria"));
        return false;
    }
    if (IsForYouthScout())
        request = {._positions = request._positions,
                   ._country = MyClub()->_countryID,
                   ._transferNotLoan = true,
                   ._age = UserPlayerSearchRequest::Age::Academy,
                   ._maxPrice = kNoLimit,
                   ._maxWage = kNoLimit,
                   .playersFound = {}};
    TransferMarket::AddScoutSearch(scout, request);
    TickerTapeList::NewMessage(scout, TickerTapePanelType::ScoutAssignmentIntro, "", "ButtonOkay");
    return true;
}

std::optional<int> ScoutBriefing::ScoutingLevelNeeded(const Club& club, StaffType scoutRole)
{
    if (scoutRole == StaffType::YouthScout && !club._staffController->AreFacilitiesGoodEnoughForYouthScout())
        return Club::ScoutingLevelRequiredForYouthScout;
    if (scoutRole == StaffType::OverseasScout && !club._staffController->AreFacilitiesGoodEnoughForOverseasScout())
        return Club::ScoutingLevelRequiredForOverseasScout;
    return std::nullopt;
}

int ScoutBriefing::GetPriceOfHurry() { return StoreManager::GetBasePrice(StoreManager::PurchaseID::SpeedUpScout); }

bool ScoutBriefing::CanHurry(StaffType scoutRole)
{
    const UserPlayerSearchRequest* search = TransferMarket::GetScoutSearch(scoutRole);
    if (!search || search->expedited || scoutRole == StaffType::YouthScout)
        return false;
    const int lastDay = TransferMarket::GetSearchDuration(scoutRole, MyClub());
    int day = search->_searchDuration + 1;
    while (day < lastDay && TransferMarket::BringsNames(day))
        ++day;
    return day < lastDay;
}

bool ScoutBriefing::Hurry(StaffType scoutRole)
{
    UserPlayerSearchRequest* search = TransferMarket::GetScoutSearch(scoutRole);
    if (search && !search->expedited)
        search->expedited = User().SpendCoins(GetPriceOfHurry());
    return !search || search->expedited;
}

std::vector<PlayerScoutReport> ScoutBriefing::ReportsInProgress()
{
    std::vector<PlayerScoutReport> reports = TransferMarket::scoutReports;
    std::erase_if(reports, [](const PlayerScoutReport& report) {
        return !MyClub() || report.daysRemaining < 1 || !DataManager::Instance()->FindPlayer(report.playerID);
    });
    return reports;
}
