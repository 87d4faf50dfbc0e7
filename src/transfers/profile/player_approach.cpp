#include "transfers/profile/player_approach.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "goals/store_manager.h"
#include "messages/dialogues/dialogues.h"
#include "show/notices.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/player_auction.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace PlayerApproach
{
namespace
{
using Response = Player::ClubApproachResponse;

bool IsCoach() { return User().userRole == UserRole::Coach; }
Response AnswerOf(const Player& player) { return player.GetApproachResponseForRole(MyClub()); }
bool IsOutsider(const Player& player) { return MyClub() && !BelongsToUser(player) && !player.IsRetired(); }
constexpr int kMostTalks = 3; // in a window, with two offers each
bool HasHadTooManyBids(const Player& player) { return TransferMarket::GetNumPlayerBids(&player) >= kMostTalks; }

/// What the club could find for a fee by stretching its transfer budget by a fifth.
int MostForAFee() { return MyClub()->_financeController->GetProjectedSurplusDeficitWithThreshold(1.2f, 1); }

/// Between the windows, a player who will leave for nothing in the summer may be spoken to.
bool IsPreContractPeriod(const Player& player)
{
    return !TransferMarket::IsOpen() && player.GetClub() && player.GetContractStatus() == ContractStatus::WontRenew &&
           player.GetRemainingContractMonths() <= 5 && !IsCoach() && AnswerOf(player) != Response::NotInterested;
}

bool IsKnownForPreContract(const Player& player)
{
    return TransferMarket::IsScoutReportAvailable(player._pID, PlayerScoutReportType::ScoutReport);
}

bool CanTakePreContracts()
{
    return User().preContractManager.GetNumberOfPreContractAgreementsForClub(MyClub()->_clubID) <
               PreContractManager::maxPreContractAgreementsPerClub &&
           PreContractManager::CanMakePreContractAgreementToday();
}

bool MayOfferPreContract(const Player& player) { return IsKnownForPreContract(player) && CanTakePreContracts(); }

/// Without a term while he has agreed with nobody.
Sentence PreContractOf(const Player& player)
{
    const auto& agreements = User().preContractManager.preContractAgreements;
    const auto found = std::ranges::find(agreements, player._pID, &PreContractAgreement::playerID);
    const Club* club = found == agreements.end() ? nullptr : DataManager::Instance()->FindClub(found->toClubID);
    if (!club)
        return {};
    return club == MyClub() ? Sentence{"DealPreContract"} : Sentence{"DealPreContractElsewhere", {club->_clubName}};
}

Sentence FeeAgreedWith(Player& player)
{
    const int fee = TransferMarket::GetLastPlayerBidAmount(&player);
    return {"DealFeeAgreed",
            {engine::SpokenMoney(fee), Utils::ToDateString(TransferMarket::GetDeadlineOfDeal(&player), "d MMMM"),
             engine::SpokenMoney(LikelyCostOfContract(player).WithFee(fee).Total())}};
}

/// He hears the terms only once, whether he is thinking them over or the user walked out of the talks. A free agent can
/// be met again.
bool HasHeardTerms(const Player& player)
{
    PlayerBidState bid{};
    return player.GetClub() && TransferMarket::IsPlayerBidOpen(&player, bid) && bid == PlayerBidState::wagesProposed;
}

/// Tomorrow the agreement with his club is void.
bool IsLastDayForTerms(const Player& player)
{
    return player.GetClub() && TransferMarket::HasHadBidAccepted(&player) && !HasHeardTerms(player) &&
           TransferMarket::GetDeadlineOfDeal(&player) <= DateManager::gameDate;
}

/// What keeps the user from him today, in words that send nobody to a tomorrow on which it's too late.
struct NotToday
{
    const char *usual, *lastDayForTerms, *lastDayOfWindow;
};
constexpr NotToday kNoMoreOffers = {"NoMoreOffersToday", "NoMoreOffersDeal", "NoMoreOffersWindow"};
constexpr NotToday kAgentBusy = {"AgentBusy", "AgentBusyDeal", "AgentBusyWindow"};

/// Free agents can be signed tomorrow, whatever day it is.
const char* WordsFor(const Player& player, const NotToday& refusal)
{
    const bool isLastDay = TransferMarket::IsOpen() && TransferMarket::GetDaysLeftOfTransferWindow() == 0;
    if (player.GetClub() && isLastDay)
        return refusal.lastDayOfWindow;
    return IsLastDayForTerms(player) ? refusal.lastDayForTerms : refusal.usual;
}

const char* ObstacleToApproach(const Player& player)
{
    if (player.IsOnLoan())
        return "ApproachOnLoan";
    if (player.IsTransferLocked())
        return player.IsRetiring() ? "ApproachRetiring" : "ApproachLocked";
    if (IsJune())
        return "ApproachInJune";
    if (player.GetClub() && !TransferMarket::IsOpen())
        return "SquadWhyWindowClosed";
    if (HasHadTooManyBids(player))
        return player.GetClub() ? "ApproachBidsClosed" : "ApproachOffersClosed";
    if (TransferMarket::HasReachedMaxDailyOffers())
        return WordsFor(player, kNoMoreOffers);
    return IsCoach() && AnswerOf(player) == Response::NotInterested ? "ApproachNotInterested" : nullptr;
}

Sentence LeagueRuleAgainst(Player& player)
{
    using enum ForeignPlayerPolicy;
    const Club& club = *MyClub();
    switch (club.CanClubSignPlayer(player))
    {
    // clang-format off
    case WorkPermit:           return {"LeagueRulesWorkPermit"};
    case Min12NationalPlayers: return {"LocalPlayerRules"};
    case Max6NonEU:            return {"LeagueRulesNonEu", {club.GetNumNonEUPlayers(), 6}};
    case Max8NonEU:            return {"LeagueRulesNonEu", {club.GetNumNonEUPlayers(), 8}};
    case Max6Foreign:          return {"LeagueRulesNoForeign", {club.GetNumForeignPlayers(), 6}};
    case Max8Foreign:          return {"LeagueRulesNoForeign", {club.GetNumForeignPlayers(), 8}};
    case Max10Foreign:         return {"LeagueRulesNoForeign", {club.GetNumForeignPlayers(), 10}};
    case Max14Foreign:         return {"LeagueRulesNoForeign", {club.GetNumForeignPlayers(), 14}};
    case NoRestriction:        break;
        // clang-format on
    }
    return {};
}

/// He haggles over a listed player, pays the least for a star, and for others meets their worth to him halfway. An
/// option to buy has its price.
int DirectorsFee(const Player& player)
{
    if (!player.GetClub())
        return 0;
    if (TransferMarket::HasHadBidAccepted(&player))
        return TransferMarket::GetLastPlayerBidAmount(&player);
    const int least = player.GetMinFeeThatTheClubWillAccept(false);
    if (player.IsTransferListed())
        return Utils::RoundFigure(player._listedValue -
                                  engine::Random::Real(0.0f, 1.0f) * std::max(player._listedValue - least, 0));
    if (player.IsStarPlayer())
        return Utils::RoundFigure(least);
    return Utils::RoundFigure(least + std::max(Utils::RoundFigure(player.GetBaseValueToClub(MyClub())) - least, 0) / 2);
}

/// The most that he may come to: over a listed player the director hasn't haggled yet.
int HighestDirectorsFee(const Player& player)
{
    return player.GetClub() && player.IsTransferListed() ? player._listedValue : DirectorsFee(player);
}

/// His worth has to be within the club's means, and so has the fee that is then offered.
bool WouldDirectorPersuade(const Player& player)
{
    if (player.GetClub() && HighestDirectorsFee(player) > MostForAFee())
        return false;
    Club& club = *MyClub();
    const float room = club.GetBudgetMargin() + club._financeController->GetProjectedSurplusDeficitWithThreshold(1, 1);
    return AnswerOf(player) == Response::Persuadable &&
           engine::Truncate(room) >= Utils::RoundFigure(player.GetGenericPlayerValuation());
}

/// Board or bank won't hear of a bid. A coach's director may still haggle over a listed player.
bool IsFeeOutOfReach(const Player& player)
{
    if (!player.GetClub())
        return false;
    if (IsCoach())
        return (player.IsTransferListed() ? std::min(player.GetMinFeeThatTheClubWillAccept(false), player._listedValue)
                                          : DirectorsFee(player)) > MostForAFee();
    const int worth = player.GetGenericPlayerValuation();
    return (User().userRole != UserRole::Chairman && MostForAFee() < worth) ||
           !User().userMessageData.WillBankSanctionSpendingOnPlayers(worth);
}

bool IsTooDear(const Player& player)
{
    return IsCoach() && AnswerOf(player) == Response::Persuadable ? !WouldDirectorPersuade(player)
                                                                  : IsFeeOutOfReach(player);
}

/// What the user should know before he begins: what the league forbids, who is too dear or wants to be persuaded, and
/// what a player without a club would cost. A coach isn't asked about the wage that his board offers.
Sentence Prospect(Player& player)
{
    if (const Sentence rule = LeagueRuleAgainst(player); !rule.term.empty())
        return rule;
    if (AnswerOf(player) == Response::NotInterested) // whatever there is to spend
    {
        if (CanBuyNow(player))
            return {}; // his agent's offer says so
        return {player.IsPlayerLoanableByClub(MyClub(), true) ? "ScoutReportLoanOnly" : "DealNotInterested"};
    }
    if (IsTooDear(player))
        return {"ClubDoesNotHaveFunds"};
    const bool isKeen = AnswerOf(player) == Response::Interested;
    const bool mayBidUnpersuaded = !IsCoach() && player.GetClub() && AnswerOf(player) == Response::Persuadable;
    if ((isKeen || mayBidUnpersuaded) && PlayerAuction::WillGoToAuction(player, false))
        return {player.GetClub() ? "DealFeeAuctionAhead" : "DealAuctionAhead"};
    const auto cost = [&](const char* term) {
        return Sentence{term, {engine::SpokenMoney(LikelyCostOfContract(player).Total())}};
    };
    if (IsCoach())
    {
        if (!player.GetClub())
            return cost("DealBoardsTerms");
        const auto most = LikelyCostOfContract(player).WithFee(HighestDirectorsFee(player));
        return {"DealBoardsFeeAndTerms", {engine::SpokenMoney(most.Total())}};
    }
    if (!isKeen || player.GetClub())
        return Persuasion(player);
    Sentence talks = cost("DealTermsCost");
    if (const std::int64_t offer = CanQuickBuy(player) ? GetQuickDetails(player).Cost().Total() : 0;
        offer > 0 && offer < LikelyCostOfContract(player).Total())
        talks = {"DealAgentsOffer", {talks.arguments.at(0), engine::SpokenMoney(offer)}};
    return talks;
}

/// A club makes the user wait for its word before it lets him into the room.
void GoToPlayerAuction(Player& player, bool preContract)
{
    constexpr auto kIntro = TickerTapePanelType::PlayerAuctionIntro;
    if (!player.GetClub() || preContract)
        Show::Auction(&player, preContract);
    else if (!TickerTapeList::IsTickerTapePendingWithParams(kIntro, player._pID, {}))
        AskUser(player.GetClub(), kIntro, "BtnNo", "BtnYes", player._pID, 0);
}

/// An older player, a club high in its table and above expectations, and one that is big for him: all help.
bool WouldAgreeInAdvance(const Player& player)
{
    Club& club = *MyClub();
    const float forAge = std::max((player.GetAge() - 27) / 3.0f, -1.0f);
    const float forTable = (14 - club._leagueRank) / 6.0f;
    const float forStanding = 0.5f * club.GetClubAttractiveness() / std::max(player.GetRoundedOverallRating(), 1);
    const float forSurprise = std::clamp((club._expectedRank - club._leagueRank) / 7.0f, -1.0f, 1.0f);
    return forAge + forTable + forStanding + forSurprise > 1;
}

void OfferPreContract(Player& player)
{
    if (!WouldAgreeInAdvance(player))
        AgentSays(player, "PrecontractNo");
    else if (PlayerAuction::WillGoToAuction(player, true))
        GoToPlayerAuction(player, true);
    else
        AskUser(Utils::GetAgent(&player), TickerTapePanelType::PrecontractOffer, "Decline", "AGREE", player._pID);
}

void ToggleInterest(Player& player)
{
    const std::string agent = Utils::GetAgentName(&player, false);
    if (TransferMarket::HasInterest(&player))
    {
        TransferMarket::CancelInterest(&player);
        return Announce(agent, {"NoticeInterestWithdrawn", {SpokenName(player)}});
    }
    TransferMarket::KeepOnShortlist(&player, StaffType::Max);
    TransferMarket::RegisterInterest(&player);
    Announce(agent, {"NoticeInterest", {SpokenName(player)}});
}

/// A player who is out on loan still takes a place, so the user is told what would free one, and may go and do it.
void SendToFullSquad()
{
    const SquadController& squad = *MyClub()->_squadController;
    const Sentence refusal = {"BoardBlocksApproachSquadTooBig", {squad.GetMaxPlayers(), squad.GetTargetSquadSize()}};
    TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::GenericWarning, "ButtonOkay", "View Squad",
                               TickerTapeList::kFirst, -1, -1, -1, refusal.Text());
}

/// From his club's commercial manager; where there is none, his agent says it.
void HearThatBidsAreClosed(Player& player)
{
    if (Staff* dealer = player.GetClub() ? player.GetClub()->GetStaffMember(StaffType::CommercialManager) : nullptr)
        TickerTapeList::ShowWarning(dealer, engine::Terms::Get("NotAcceptingOffersForPlayerNow"));
    else
        AgentSays(player, "NotAcceptingOffersForPlayerNow");
}

/// His club is asked for a favour only while it may lead to a bid.
void HearThatHeIsntForSale(Player& player)
{
    if (HasHadTooManyBids(player))
        HearThatBidsAreClosed(player);
    else if (IsFeeOutOfReach(player))
        BoardSays("ClubDoesNotHaveFunds");
    else
        TickerTapeList::ShowWarning(player.GetClub(), engine::Terms::Get("PlayerNotForSale"), &player);
}

/// An option to buy, or money paid to be heard, opens the doors of agent and club.
bool IsDoorShut(Player& player)
{
    const bool hasKey = HasPaidToApproach(player) ||
                        LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(MyClub()->_clubID, player._pID);
    if (TransferMarket::HasReachedMaxDailyOffers())
        BoardSays(WordsFor(player, kNoMoreOffers));
    else if (TransferMarket::HasPlayerBeenSoldByUsThisSeason(&player))
        AgentSays(player, "ThanksWontBeRejoiningClub");
    else if (player.IsTransferLocked() || player.IsOnLoan())
        AgentSays(player, "CannotMoveClubs");
    else if (!hasKey && Utils::HasAgentLostConfidenceInYou(&player) && !HasHeardTerms(player))
        AgentSays(player, WordsFor(player, kAgentBusy));
    else if (!hasKey && IsKeptByHisClub(player))
        HearThatHeIsntForSale(player);
    else
        return false;
    return true;
}

void HearThatHeWontCome(Player& player)
{
    AgentSays(player, player.IsPlayerLoanableByClub(MyClub(), true) ? "PlayerInterestinLoanOnly"
                                                                    : "NoInterestInJoiningClubOfYourSize");
}

int DirectorsWage(Player& player)
{
    int demand = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), demand, least);
    const float share = !player.GetClub() ? engine::Random::Real(0.7f, 0.95f)
                                          : engine::Random::Real(player.IsStarPlayer() ? 0.9f : 0.8f, 1.0f);
    return Utils::RoundFigure(demand * share);
}

/// He hears the club's terms once: either he is thinking them over, or the user walked out of the talks.
void HearThatTermsWerePut(const Player& player)
{
    BoardSays(TransferMarket::IsPlayerWeighingTerms(&player) ? "OfferForPlayerPending" : "TalksWithPlayerBrokenOff");
}

void LetDirectorBid(Player& player)
{
    const int fee = DirectorsFee(player), wage = DirectorsWage(player);
    PlayerBidState bid{};
    if (TransferMarket::IsPlayerBidOpen(&player, bid) && bid == PlayerBidState::wagesProposed)
        HearThatTermsWerePut(player);
    else if (player.GetClub() && fee > MostForAFee())
        BoardSays("ClubDoesNotHaveFunds");
    else if (PlayerAuction::WillGoToAuction(player, false))
        GoToPlayerAuction(player, false);
    else if (player.GetClub())
        AskUser(MyClub(), TickerTapePanelType::DirectorBidMade, "BtnNo", "BtnYes", player._pID, fee, wage);
    else
        AskUser(MyClub(), TickerTapePanelType::DirectorBidMadeFree,
                MoraleManager::WouldDisappoint(player) ? "No Thanks" : "", "ButtonOkay", player._pID, 0, wage);
}

/// A coach makes no bids of his own.
void AskDirector(Player& player)
{
    if (HasHadTooManyBids(player))
        HearThatBidsAreClosed(player);
    else if (WouldDirectorPersuade(player))
        AskUser(MyClub(), TickerTapePanelType::DirectorPlayerNeedsPersuading, "No Thanks", "BtnYes", player._pID,
                HighestDirectorsFee(player));
    else if (AnswerOf(player) == Response::Persuadable)
        BoardSays("ClubDoesNotHaveFunds");
    else if (AnswerOf(player) == Response::Interested)
        LetDirectorBid(player);
    else
        HearThatHeWontCome(player);
}

/// No club stands between them any more.
void ApproachHimself(Player& player)
{
    const Response answer = AnswerOf(player);
    if (answer == Response::Persuadable)
        AgentSays(player, "NoInterestInJoiningClubOfYourSize", true);
    else if (answer == Response::NotInterested)
        HearThatHeWontCome(player);
    else if (HasHadTooManyBids(player))
        AgentSays(player, "NotAcceptingOffersForPlayerNow");
    else if (!player.GetClub() && PlayerAuction::WillGoToAuction(player, false))
        GoToPlayerAuction(player, false);
    else
        PlayerContracts::OnClickRenewContract(player);
}

void ApproachHisClub(Player& player)
{
    if (HasHadTooManyBids(player))
        HearThatBidsAreClosed(player);
    else if (IsTooDear(player))
        BoardSays("ClubDoesNotHaveFunds");
    else if (AnswerOf(player) == Response::NotInterested)
        HearThatHeWontCome(player);
    else if (PlayerAuction::WillGoToAuction(player, false))
        GoToPlayerAuction(player, false);
    else
        Show::MakeOffer(&player, -1);
}
}

bool IsSpendingRefused()
{
    const UserMessageData& memory = User().userMessageData;
    if (memory.IsSpendingLocked())
        BoardSays("BankBlockSpend");
    else if (User().userRole != UserRole::Chairman && memory.DaysOverTransferBudget >= 1)
        BoardSays("BoardBlocksOffers");
    else
        return false;
    return true;
}

bool CanStillBeSigned(const Player& player)
{
    if (TransferMarket::HasHadBidAccepted(&player) || TransferMarket::IsPlayerWeighingTerms(&player))
        return true;
    return IsOutsider(player) && !player.IsOnLoan() && !player.IsTransferLocked() &&
           (!player.GetClub() || TransferMarket::IsOpen()) && !HasHadTooManyBids(player);
}

bool IsNewcomerRefused(Player& player)
{
    if (IsSpendingRefused())
        return true;
    if (!MyClub()->_squadController->CanPurchaseAnyMorePlayers())
    {
        SendToFullSquad();
        return true;
    }
    const Sentence refusal = LeagueRuleAgainst(player);
    if (!refusal.term.empty())
        TickerTapeList::ShowWarning(MyClub(), refusal.Text());
    return !refusal.term.empty();
}

Deed Approach(Player& player)
{
    if (!IsOutsider(player))
        return {};
    if (IsPreContractPeriod(player) && MayOfferPreContract(player))
        return {"OfferPreContract"};
    if (IsPreContractPeriod(player))
        return {TransferMarket::HasInterest(&player) ? "UnRegisterInterest" : "RegisterInterest"};
    const bool isFeeSettled = !player.GetClub() || TransferMarket::HasHadBidAccepted(&player);
    return {IsCoach() ? "SignPlayer" : isFeeSettled ? "Offer Contract" : "Make Approach", ObstacleToApproach(player)};
}

void OnClickMakeApproach(Player& player)
{
    if (!IsOutsider(player))
        return;
    if (IsPreContractPeriod(player))
        return MayOfferPreContract(player) ? OfferPreContract(player) : ToggleInterest(player);
    if (IsNewcomerRefused(player) || IsDoorShut(player))
        return;

    if (IsCoach())
        AskDirector(player);
    else if (HasHeardTerms(player))
        HearThatTermsWerePut(player);
    else if (TransferMarket::HasHadBidAccepted(&player) || !player.GetClub())
        ApproachHimself(player);
    else
        ApproachHisClub(player);
}

bool IsKeptByHisClub(Player& player)
{
    return !TransferMarket::HasHadBidAccepted(&player) &&
           GetClubResponseToApproach(&player, MyClub()) == Response::NotInterested;
}

bool HasPaidToApproach(const Player& player) { return User().paidToApproachPlayer == player._pID; }

void ResumePaidApproach(Player& player)
{
    if (!PaidApproach::SetupPaidForBid || !HasPaidToApproach(player))
        return;
    PaidApproach::SetupPaidForBid = false;
    if (BelongsToUser(player))
        Show::PlayerContractTalks(&player);
    else
        OnClickMakeApproach(player);
}

Sentence Persuasion(Player& player)
{
    if (AnswerOf(player) != Response::Persuadable)
        return {};
    const bool isForAuction = !player.GetClub() && PlayerAuction::WillGoToAuction(player, false);
    return {isForAuction ? "DealPersuadeToBid" : "DealNeedsPersuading",
            {StoreManager::GetDPCostForAgentApproach(true, Utils::GetAgent(&player), player._pID)}};
}

Sentence TalksLeft(const Player& player)
{
    const int left = kMostTalks - TransferMarket::GetNumPlayerBids(&player);
    return left > 0 ? Sentence{"DealTalksLeft", {left}} : Sentence{};
}

Sentence Standing(Player& player)
{
    const int bids = TransferMarket::GetNumPlayerBids(&player);
    if (!IsOutsider(player))
        return {};
    if (const Sentence agreed = PreContractOf(player); !agreed.term.empty())
        return agreed;
    const bool isPreContractDue = IsPreContractPeriod(player) && CanTakePreContracts();
    const bool isKnown = IsKnownForPreContract(player), wouldAgree = WouldAgreeInAdvance(player);
    if (isPreContractDue && isKnown != wouldAgree)
        return {isKnown ? "DealWontAgreeYet" : "DealScoutFirst"};
    if (TransferMarket::HasInterest(&player))
        return {"DealInterest"};
    if (isPreContractDue && !wouldAgree)
        return {"DealWontAgreeYet"}; // or the user would pay for a report first
    if (TransferMarket::IsPlayerWeighingTerms(&player))
        return {"DealTermsOffered"};
    if (HasHeardTerms(player))
        return {"DealBrokenOff"};
    if (TransferMarket::HasHadBidAccepted(&player) && player.GetClub())
        return FeeAgreedWith(player);
    if (ObstacleToApproach(player)) // the button says so
        return {};
    return bids > 0 && player.GetClub() ? TalksLeft(player) : Prospect(player);
}

Deed Shortlisting(Player& player)
{
    if (!MyClub() || BelongsToUser(player) || player.IsRetired())
        return {};
    return {TransferMarket::IsShortlisted(&player) ? "RemoveFromShortlist" : "Shortlist Player"};
}

void OnShortlist(Player& player)
{
    if (TransferMarket::IsShortlisted(&player))
        TransferMarket::RemoveShortlistedPlayer(&player);
    else
        TransferMarket::AddShortlistedPlayer(&player, StaffType::Max);
}

void OnBuyNow(Player& player, const SigningTerms& terms)
{
    if (CanBuyNow(player) && Talks::CanAffordFee(terms.transferFee))
        AskUser(MyClub(), TickerTapePanelType::BuyNowConfirm, "BtnNo", "BtnYes", player._pID, terms.wage,
                terms.transferFee, std::to_string(terms.term));
}

bool OnQuickBuyNow(Player& player, const SigningTerms& terms)
{
    if (!CanQuickBuy(player))
        return false;
    Club& club = *MyClub();
    club._squadController->Hire(&player, terms.wage, 0, terms.term, terms.signingFee);
    Show::Notification(engine::Terms::Get("PlayerSigning"),
                       Sentence{"EH_{0}Hasjoined{1}", {player._playerName, club._clubName}}.Text(), false);
    Dialogues::OnPlayerDataChange.Raise();
    return true;
}
}
