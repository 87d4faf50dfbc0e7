#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "messages/letter.h"
#include "squad/planning/squad_advice.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

namespace
{
constexpr int kCyclesForRequest = 5;

/// A search for the side goes by trade. Somebody who plays there as well may be better.
bool WouldStart(const Player& target)
{
    const SquadAdvice advice(*MyClub());
    return std::ranges::any_of(advice._eleven, [&](const SquadAdvice::Card& card) {
        const PlayingPosition role = card.requiredPos;
        return (target._position == role || target._secondaryPosition == role) &&
               (!card._player || target.GetRatingForPosition(role) > card._player->GetRatingForPosition(role));
    });
}

/// It says where he would play, whatever the search was for.
MailType LetterAbout(const Player& target, TransferPrio priority)
{
    using enum MailType;
    const bool isUpgrade = priority == TransferPrio::FirstStringUpgrade || priority == TransferPrio::ReserveUpgrade;
    if (WouldStart(target))
        return isUpgrade ? ManagerSigningReq1stStringUpgrade : ManagerSigningReq1stString;
    return isUpgrade ? ManagerSigningReqReserveUpgrade : ManagerSigningReqReserve;
}

void PutToDirector(Player* target, TransferPrio priority)
{
    Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    if (!manager)
        return;
    if (priority != TransferPrio::U23Squad)
        Letter{.kind = LetterAbout(*target, priority), .sender = manager->_name, .player = target, .expiry = 5}.Send();
    TransferMarket::AddShortlistedPlayer(target, manager->GetStaffRole(true));
    TransferMarket::AddScoutReport(target->_pID, PlayerScoutReportType::ScoutReport, StaffType::HeadScout, 0);
}

/// At both ends of the summer window a board is quicker to fill a gap in the side, and slower to improve the bench.
int BoardsReluctance(TransferPrio priority)
{
    const Date tomorrow = DateManager::gameDate.AddDays(1);
    const int month = tomorrow.Month(), day = tomorrow.Day();
    if (!(month == July && day <= 7) && !(month == August && day >= 21 && day <= 28))
        return 300;
    return priority == TransferPrio::ReserveUpgrade ? 350 : priority == TransferPrio::FirstString ? 150 : 250;
}

/// The better and younger the player, and the more meddlesome the board.
int BoardsKeenness(const Player& target, Club& club)
{
    const int rating = target.GetRoundedOverallRating(), clubRating = club.GetClubRating();
    const float perPoint = rating < clubRating && rating > 84 ? 0.15f : 0.2f;
    float keenness = std::max(perPoint * (rating - clubRating) + 1, 0.05f);
    if (target.GetAge() >= 33)
        keenness /= 3;
    else if (target.GetAge() <= 21)
        keenness += 0.5f;
    return engine::Truncate(keenness * (10 * club._boardStyle + 4 * club._boardType - 4));
}

/// A coach has no say in transfers: a board with money may simply go for the player.
void LetBoardBid(Player* target, TransferPrio priority, const PlayerSearch& search)
{
    constexpr int kOkayHealth = 3, kLeastKeenness = 40;
    Club& club = *MyClub();
    if (TransferMarket::HasOfferBeenMadeForPlayer(target) || club._financeController->_financialHealth > kOkayHealth)
        return;
    const int fee = target->GetClub() ? Utils::RoundFigure(target->GetMinFeeThatTheClubWillAccept(false)) : 0;
    if (fee >= 1 && club._financeController->GetProjectedSurplusDeficit() < fee)
        return;
    if (engine::Random::Below(kLeastKeenness, BoardsReluctance(priority)) >= BoardsKeenness(*target, club))
        return;

    const int wage = Utils::RoundFigure(target->GetWageEstimateForClub(&club, false));
    if (target->GetClub())
        TransferMarket::PlayerTransferBidAccepted(target, fee);
    TransferMarket::PlayerWagesProposed(target, false);
    const PlayerTransferOffer offer{club, wage, search};
    const int cost = Money::Held(CostOf(offer, *target).Total());
    Letter{.kind = MailType::Boardbidsforplayer, .player = target, .values = {cost}}.Send();
    TransferMarket::MakeOffer(target, offer);
    search->_active = false;
}
}

bool TransferMarket::SetManagerRequest(Player* target, TransferPrio status, const PlayerSearch& searchRequest)
{
    _currentManagerRequest = {target->_pID, status};
    _prevManagerRequests.push_back(_currentManagerRequest);
    _manReqDeadline = kCyclesForRequest;
    if (User().receivePlayerRecommendations && !IsFootballRole(User().userRole))
        PutToDirector(target, status);
    else if (User().userRole == UserRole::Coach)
        LetBoardBid(target, status, searchRequest);
    return true;
}

void TransferMarket::ClearManagerRequest(bool adjustMorale)
{
    const Club* myClub = MyClub();
    if (!myClub)
        return;
    if (Staff* manager = adjustMorale ? myClub->GetStaffMember(StaffType::Manager) : nullptr)
    {
        const Player* wanted = DataManager::Instance()->FindPlayer(_currentManagerRequest.playerID);
        manager->AdjustMorale(wanted && wanted->GetClub() == myClub ? 0.25f : -0.25f);
    }
    _manReqDeadline = 0;
    _currentManagerRequest.playerID = SearchRequest::kNobody;
}

/// The running request, or one of the last two for the first team.
bool TransferMarket::WasPlayerRecentManagerRequest(int playerID, TransferPrio* priority)
{
    std::vector<SearchRequest> recent = {_currentManagerRequest};
    for (const SearchRequest& request : _prevManagerRequests | std::views::reverse)
        if (request.priority != TransferPrio::U23Squad && recent.size() < 3)
            recent.push_back(request);
    const auto found = std::ranges::find(recent, playerID, &SearchRequest::playerID);
    if (priority)
        *priority = found == recent.end() ? TransferPrio::FirstString : found->priority;
    return found != recent.end();
}

bool TransferMarket::WasU23ManagerRequest(int playerID)
{
    return std::ranges::any_of(_prevManagerRequests, [&](const SearchRequest& request) {
        return request.playerID == playerID && request.priority == TransferPrio::U23Squad;
    });
}
