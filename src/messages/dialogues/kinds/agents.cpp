// Agents: those who stand between the user and their clients, and his own.

#include "messages/dialogues/table/row.h"

#include "goals/rewards_list.h"
#include "show/career.h"
#include "show/players.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/player_auction.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/deed.h"
#include "transfers/profile/player_approach.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
std::string Warning(const Talk& talk) { return talk.stringParam; }

void GoWhereItCanBeMended(Talk& talk)
{
    if (talk.pressed == "View Squad")
        talk.Open(Show::Squad);
}

/// The first parameter is a player, or else the second is a member of staff.
DialoguePrice PriceOfHearing(const Talk& talk)
{
    return talk.param1 != -1 ? PriceOfAgent(AnyPlayer(talk.param1)) : PriceOfAgent(AnyStaff(talk.param2));
}

Values PointsForHearing(const Talk& talk)
{
    const int points = PriceOfHearing(talk).directorPoints;
    Require(points > 0);
    return {points};
}

bool IsAboutNewcomer(const Talk& talk) { return talk.param1 != -1 && !BelongsToUser(AnyPlayer(talk.param1)); }

/// Rivals are after a free agent, so there will be no talks.
bool IsAboutAuction(const Talk& talk)
{
    if (!IsAboutNewcomer(talk))
        return false;
    Player& player = AnyPlayer(talk.param1);
    return !player.GetClub() && PlayerAuction::WillGoToAuction(player, false);
}

bool IsAboutDemandingManager(const Talk& talk)
{
    return talk.param1 == -1 && PaidApproach::SetupPaidForBidRole == StaffType::Manager &&
           StaffRecruitment::InterviewScore(AnyStaff(talk.param2)) != RUDUser::ManagerControl::None;
}

/// Of a newcomer the user hears what signing him would come to, and of a manager that he has demands, as the points are
/// gone before either speaks of them.
const char* WhatHearingBuys(const Talk& talk)
{
    return IsAboutAuction(talk)            ? "PersuadeAgentToBid"
           : IsAboutNewcomer(talk)         ? "PersuadeAgentToSign"
           : IsAboutDemandingManager(talk) ? "PersuadeAgentOfManager"
                                           : "PersuadeAgentText";
}

Values TermsOfHearing(const Talk& talk)
{
    Values values = PointsForHearing(talk);
    if (!IsAboutNewcomer(talk))
        return values;
    Player& player = AnyPlayer(talk.param1);
    const int fee = TransferMarket::HasHadBidAccepted(&player) ? TransferMarket::GetLastPlayerBidAmount(&player) : 0;
    values.push_back(MoneyText(LikelyCostOfContract(player).WithFee(fee).Total()));
    values.push_back(MoneyText(Talks::AvailableFunds()));
    return values;
}

/// One of the user's own, past the day until which he would have signed again unasked.
bool IsTooLateFor(const Player& player)
{
    const bool waitedInVain = player.GetRemainingContractDays() < player.GetDaysToContractDeadline();
    return player.IsPlayerAttractedToNewContract() && (waitedInVain || PlayerContracts::NoLongerWaits(player));
}

/// Unless it is paid for. Who has the user's terms, or has just found a club, listens to nobody.
bool IsWaitingToListen(Player& player)
{
    if (BelongsToUser(player))
        return IsTooLateFor(player);
    return !TransferMarket::IsPlayerWeighingTerms(&player) && PlayerApproach::CanStillBeSigned(player) &&
           (PlayerApproach::IsKeptByHisClub(player) ||
            player.GetApproachResponseForRole(&OurClub(), false) == Player::ClubApproachResponse::Persuadable);
}
bool IsWaitingToListen(const Staff& staff)
{
    const ContractStatus status = staff.GetContractStatus();
    if (IsOurs(staff))
        return status == ContractStatus::WontRenew || status == ContractStatus::Retiring;
    return !StaffTransferMarket::HasOfferBeenMadeForStaffMember(staff) &&
           staff.GetApproachResponseForRole(&OurClub(), staff.GetStaffRole(true), false) ==
               Staff::ClubApproachResponse::Persuadable;
}

/// Another whom the user has won over and not signed: only the last of them listens to him.
std::string WhoWouldStopListening(const Talk& talk)
{
    Player* player = TickerTapeEntry::GetPlayer(User().paidToApproachPlayer);
    const Staff* staff = TickerTapeEntry::GetStaff(User().paidToApproachStaff);
    if (player && player->_pID != talk.param1 && IsWaitingToListen(*player))
        return SpokenName(*player);
    const bool isAboutHim = talk.param1 == -1 && staff && staff->_staffID == talk.param2;
    return staff && !isAboutHim && IsWaitingToListen(*staff) ? SpokenName(*staff) : std::string();
}

std::string WithWhatItCosts(const std::string& offer, const Talk& talk)
{
    const std::string other = WhoWouldStopListening(talk);
    return other.empty()
               ? offer
               : engine::Terms::Join(offer, Utils::StringFormat(engine::Terms::Get("PersuadeAgentInsteadOf"), other));
}

/// The points can be lost on a player whose fee, once agreed, is too low against others.
std::string WhatAgentOffers(const Talk& talk)
{
    std::string offer = Utils::FormatSafely(engine::Terms::Get(WhatHearingBuys(talk)), TermsOfHearing(talk));
    if (IsAboutNewcomer(talk) && IsFeeContested(AnyPlayer(talk.param1)))
        offer = engine::Terms::Join(offer, engine::Terms::Get("PersuadeAgentAgainstOthers"));
    return WithWhatItCosts(offer, talk);
}

std::string WhatHisClubOffers(const Talk& talk)
{
    return WithWhatItCosts(engine::Terms::Get("SellPlayerPersuadeText"), talk);
}

/// The profile of the man goes on with the approach when it sees that it is paid for, before anybody else has his say.
void PayForApproach(Talk& talk, int playerID, int staffID, int agent, bool& whatFollows = PaidApproach::SetupPaidForBid)
{
    talk.outcome.next = DialogueOutcome::Next::Close;
    User().paidToApproachPlayer = playerID;
    User().paidToApproachStaff = staffID;
    whatFollows = true;
    Utils::BoostAgentConfidenceOnBribe(agent);
}

void PayForPlayer(Talk& talk) { PayForApproach(talk, talk.param1, -1, Utils::GetAgent(&AnyPlayer(talk.param1))); }
void PayForStaff(Talk& talk, int staffID, bool& whatFollows = PaidApproach::SetupPaidForBid)
{
    PayForApproach(talk, -1, staffID, Utils::GetAgent(&AnyStaff(staffID)), whatFollows);
}

/// The third parameter is 1 when one of the user's own staff is to be offered another role.
void BribeAgent(Talk& talk)
{
    if (talk.param1 != -1)
        return PayForPlayer(talk);
    const bool isNewRole = talk.param3 == 1 && IsOurs(AnyStaff(talk.param2));
    PayForStaff(talk, talk.param2, isNewRole ? PaidApproach::SetupPaidForNewRole : PaidApproach::SetupPaidForBid);
}

/// At the wage that he asks: the board won't be far off it.
SigningCost LikelyCostOfContract(Staff& staff, StaffType role)
{
    StaffTransferOffer offer(OurClub(), role, nullptr);
    int least = 0;
    staff.GetNewMinimumAndAgentDemands(&OurClub(), role, offer._wageAmount, least);
    offer._feeAmount = StaffTransferMarket::GetLastPlayerBidAmount(&staff);
    return CostOf(offer, staff);
}

/// Of a player the second parameter is his fee, of a member of staff the third his role. The points would be gone
/// before the board names what he costs.
std::string WhatBoardWouldPersuade(const Talk& talk)
{
    const bool isStaff = talk.param1 == -1;
    const SigningCost cost = isStaff ? LikelyCostOfContract(AnyStaff(talk.param2), static_cast<StaffType>(talk.param3))
                                     : LikelyCostOfContract(AnyPlayer(talk.param1)).WithFee(talk.param2);
    const Values sums{MoneyText(Money::Held(cost.Total())), MoneyText(Talks::AvailableFunds())};
    const bool isAuction = !isStaff && PlayerAuction::WillGoToAuction(AnyPlayer(talk.param1), false);
    return engine::Terms::Join(
        Utils::FormatSafely(engine::Terms::Get(isAuction ? "BoardExpectsAuction" : "BoardNamesPriceFirst"), sums),
        Utils::FormatSafely(engine::Terms::Get("DirectorPlayerneedspersuading"), PointsForHearing(talk)));
}

void LetBoardPersuade(Talk& talk)
{
    if (talk.param1 != -1)
        return PayForPlayer(talk);
    PayForStaff(talk, talk.param2);
    PaidApproach::SetupPaidForBidRole = static_cast<StaffType>(talk.param3);
}

void AskAgentOfStaff(int staffID, int isNewRole)
{
    Ask(Utils::GetAgent(&AnyStaff(staffID)), AgentBribe, "BtnNo", "BtnYes", -1, staffID, isNewRole);
}

void PersuadeForRole(Talk& talk)
{
    AskAgentOfStaff(talk.param1, talk.param3);
    PaidApproach::SetupPaidForBidRole = static_cast<StaffType>(talk.param2);
}

/// Whoever stands in the way names his price: the player's club, or else his agent.
void PersuadePlayer(Talk& talk)
{
    Player& player = AnyPlayer(talk.param1);
    if (PlayerApproach::IsKeptByHisClub(player))
        Ask(player._currentClub, SellPlayerPersuade, "BtnNo", "BtnYes", talk.param1);
    else
        Ask(Utils::GetAgent(&player), AgentBribe, "BtnNo", "BtnYes", talk.param1);
}

DialoguePrice PriceOfSale(const Talk& talk)
{
    return {.directorPoints = StoreManager::GetPersuadeClubSellPlayerCost(&AnyPlayer(talk.param1))};
}

bool IsAboutAnyPlayer(const Talk& talk) { return TickerTapeEntry::GetPlayer(talk.param1); }
bool IsAboutAnyStaff(const Talk& talk) { return TickerTapeEntry::GetStaff(talk.param1); }

/// A manager objects to newcomers far below his own class.
bool DoesManagerObject(const Talk& talk)
{
    const Staff& candidate = AnyStaff(talk.param1);
    const Staff* manager = InPost(StaffType::Manager);
    return manager && !IsOurs(candidate) && candidate.GetRating() <= 75 &&
           candidate.GetRating() + 10 < manager->GetRating();
}

DialoguePrice PriceOfOverruling(const Talk& talk)
{
    return {.directorPoints =
                DoesManagerObject(talk) ? StoreManager::GetConvinceManagerToAllowWeakStaffSigningCost() : 0};
}

void PersuadeStaff(Talk& talk)
{
    if (!DoesManagerObject(talk))
        AskAgentOfStaff(talk.param1, talk.param2);
    else if (StoreManager::ConvinceManagerToAllowWeakStaffSigning())
        PayForStaff(talk, talk.param1);
}

Player& Reachable(const Talk& talk)
{
    Player& player = AnyPlayer(talk.param1);
    Require(MyClub() && !IsOurs(player));
    return player;
}

Values PreContractTerms(const Talk& talk)
{
    const SigningTerms terms = GetQuickDetails(Reachable(talk));
    return {MoneyText(terms.wage), MoneyText(terms.signingFee), terms.term};
}

void SignPreContract(Talk& talk)
{
    Player& player = Reachable(talk);
    const SigningTerms terms = GetQuickDetails(player);
    User().preContractManager.AddPreContractAgreement(player, player._currentClub, OurClub(), terms.wage, terms.term,
                                                      terms.signingFee);
    Announce(Utils::GetAgentName(&player, false), {"NoticePreContract", {SpokenName(player)}});
    Dialogues::OnPlayerDataChange.Raise();
}

void ShowUsersProfile(Talk& talk) { talk.Open(Show::MyProfile, false); }
Values NameOfDeal(const Talk& talk) { return {Within(Reward::GetRewardTitle(static_cast<RewardType>(talk.param1)))}; }

/// Most deals do the user's name good. He is warned of the others.
const char* HowBrandDealLooks(const Talk& talk)
{
    float fans = 0, board = 0;
    Reward::GetBrandDealEffects(static_cast<RewardType>(talk.param1), fans, board);
    return fans > 0 ? "BrandDealWelcome" : "BrandDealIntro";
}

void TakeBrandDeal(Talk& talk)
{
    const auto deal = static_cast<RewardType>(talk.param1);
    float fans = 0, board = 0;
    Reward::GetBrandDealEffects(deal, fans, board);
    MoraleManager::UpdateFansConfidenceInYou(fans);
    MoraleManager::UpdateBoardConfidenceInYou(board);
    RewardsList::NewReward(deal, -1);
}

/// The second parameter is the post, where it isn't the one that he has had so far.
const char* WhatStaffDecline(const Talk& talk)
{
    return talk.param2 < 0 ? "StaffDeclinesPost" : "StaffDeclinesOtherPost";
}
Values PostDeclined(const Talk& talk)
{
    return talk.param2 < 0 ? Values{}
                           : Values{Within(StaffController::GetStaffRoleString(static_cast<StaffType>(talk.param2)))};
}

DialoguePrice PriceOfVacancy(const Talk& talk) { return {.directorPoints = talk.param2}; }
bool IsAboutAnyClub(const Talk& talk) { return TickerTapeEntry::GetClub(talk.param1); }

void MakeVacancy(Talk& talk)
{
    Club& club = AnyClub(talk.param1);
    if (Staff* manager = club.GetStaffMember(StaffType::Manager); StaffController::IsReal(manager))
        Release(*manager, manager->RetirementRoll());
    talk.Open(Show::JobApplication, &club);
}
}

// clang-format off
constinit const Rows kAgents = {
    Row(GenericWarning, Who::Anybody).Says(Warning).Accept(GoWhereItCanBeMended),
    Row(GenericWarningPlayer, Who::Anybody).Says(Warning).When(IsAboutAnyPlayer).Accept(PersuadePlayer),
    Row(GenericWarningStaff, Who::Anybody).Says(Warning).When(IsAboutAnyStaff).Buttons("Persuade")
        .Quotes(PriceOfOverruling).Accept(PersuadeStaff),
    Row(ThanksPersuade, Who::Agent).Gladly().Accept(PersuadeForRole),
    Row(NoInterestInJoiningClubOfYourSize, Who::Agent).Text(WhatStaffDecline).With(PostDeclined), // only staff say so
    Row(StaffMemberNotInterested, Who::Agent),
    Row(AgentBribe, Who::Agent).Says(WhatAgentOffers).Buttons("BtnYes").Costs(PriceOfHearing)
        .Accept(BribeAgent),
    Row(DirectorPlayerNeedsPersuading, Who::Board).Says(WhatBoardWouldPersuade)
        .Costs(PriceOfHearing).Accept(LetBoardPersuade),
    Row(SellPlayerPersuade, Who::OtherClub).Says(WhatHisClubOffers).When(IsAboutAnyPlayer).Buttons("PROCEED")
        .Costs(PriceOfSale).Accept(PayForPlayer),
    Row(PrecontractOffer, Who::Agent).With(PreContractTerms).Accept(SignPreContract),

    Row(AgentOffer, Who::Agent).With(UsersFirstName).Accept(ShowUsersProfile),
    Row(AgentYes, Who::Agent).Gladly(),
    Row(CareerToolTip, Who::Agent).Accept(Replies<CareerIntroJobs>),
    Row(CareerIntroJobs, Who::Agent).Gladly().Opens(Show::CareerJobs),
    Row(BrandDealIntro, Who::Agent).Text(HowBrandDealLooks).With(NameOfDeal).Accept(TakeBrandDeal),
    Row(Jobpersuadeconfirm, Who::Agent).With(Number<2>).When(IsAboutAnyClub).Costs(PriceOfVacancy).Accept(MakeVacancy),
};
// clang-format on
}
