#include "finance/board/board_requests.h"

#include "finance/board/board_backing.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "finance/ground/building_site.h"
#include "goals/store_manager.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

/// The board pays for a user of a year's standing whom it trusts, who is on target and inside his budgets, at a healthy
/// club; and the lower the division, the less it builds.
static bool WillBoardPayFor(const Club& club, ConstructionType building)
{
    constexpr float kTrustAbove = 75;
    const RUDUser& user = User();
    const FinanceController& accounts = *club._financeController;
    const UserMoraleData& mood = user.userMoraleData;
    return user.userMessageData.WillBankSanctionSpendingOnFacilities(club.GetUpgradeCost(building)) &&
           (accounts._financialHealth == 1 || accounts._financialHealth == 2) &&
           user.GetTimeInCurrentJob() >= BoardRequests::kDaysOfService &&
           std::min(mood.boardConfidenceInYou, mood.boardConfidenceInFinances) > kTrustAbove &&
           !user.playingAnyClubMode && club._leagueRank <= club.GetExpectedFinishLowerBound() &&
           accounts.GetProjectedSurplusDeficit() > 0 &&
           club.GetFacilityLevel(building) < Club::GetMaxFacilityTier() - club.GetTier(true);
}

void BoardRequests::MeetTheBoard()
{
    TellUser(MyClub(), TickerTapePanelType::TalkToBoardIncreaseFunds, TickerTapeList::kFirst);
}

void BoardRequests::AskToChangeRole()
{
    TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ChangeRole, "BtnNo", "BtnYes", TickerTapeList::kFirst, 0);
}

bool BoardRequests::CanAskFor(ConstructionType building)
{
    const Club& club = *MyClub();
    return !UserRunsBusiness() && club.CanUpgradeFacility(building) &&
           !ConstructionController::JobExists(club._clubID, building) && Application() != building;
}

/// A board that won't pay lets him build with his own coins.
void BoardRequests::AskFor(ConstructionType building)
{
    using enum TickerTapePanelType;
    Club* club = MyClub();
    if (!CanAskFor(building))
        return;
    if (!WillBoardPayFor(*club, building))
        return TickerTapeList::NewMessage(club, UpgradeRequestWithCoins, "Decline", "AGREE", TickerTapeList::kFirst,
                                          static_cast<int>(building));
    ConstructionController::BeginNewConstructionJob(club, building, club->GetFacilityLevel(building) + 1,
                                                    club->GetUpgradeCost(building), false, 1);
    TellUser(club, UpgradeRequestApproved, TickerTapeList::kFirst, static_cast<int>(building));
}

bool BoardRequests::CanApplyFor(ConstructionType building)
{
    const BuildingSite site{*MyClub(), building};
    return !site.CanUserHandleUpgrade() && Application() == ConstructionType::max && !site.Job() &&
           site.club.CanUpgradeFacility(building);
}

void BoardRequests::ApplyFor(ConstructionType building)
{
    if (!CanApplyFor(building))
        return;
    User().userMessageData.pendingConstructionRequest = building;
    Letter{.kind = MailType::UpgradeRequestHCMan,
           .values = {static_cast<int>(building)},
           .urgency = Urgency::None,
           .expiry = 5}
        .Send();
}

ConstructionType BoardRequests::Application() { return User().userMessageData.pendingConstructionRequest; }
void BoardRequests::WithdrawApplication()
{
    User().userMessageData.pendingConstructionRequest = ConstructionType::max;
    MailManager::ClearMailOfType(MailType::UpgradeRequestHCMan); // which says that the board has it
}

Sale BoardRequests::BuyBackingForManager()
{
    if (!BoardBacking::BackManagerAvailable())
        return Sale::NotOnOffer;
    if (!User().SpendDP(StoreManager::GetStandardDirectorsActionCost()))
        return Sale::CannotPay;
    BoardBacking::BackManager();
    return Sale::Done;
}

Sale BoardRequests::BuyBackingForUser()
{
    if (!BoardBacking::BackYourselfAvailable())
        return Sale::NotOnOffer;
    if (!User().SpendDP(StoreManager::GetBoardBackMeDPCost()))
        return Sale::CannotPay;
    BoardBacking::BackUser();
    return Sale::Done;
}
