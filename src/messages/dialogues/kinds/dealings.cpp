// People come and go: other clubs' answers, pay-offs, and the deals that a board does for its head coach.

#include "messages/dialogues/table/row.h"

#include "engine/text/money.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "show/hub.h"
#include "show/transfers.h"
#include "squad/morale/club_mood.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "staff/desk/own_staff.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/transfer_market.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
void Write(MailType kind, int expiry, Urgency urgency, Player* player, Staff* staff, int value = 0)
{
    Letter{.kind = kind, .player = player, .staff = staff, .values = {value}, .urgency = urgency, .expiry = expiry}
        .Send();
}

/// The board's reasons come by mail; that it has refused, the user hears at once.
void RefuseToPayOff(MailType reasons, Player* player, Staff* staff)
{
    Write(reasons, 3, Urgency::MustBeRead, player, staff);
    TickerTapeList::ShowWarning(&OurClub(), engine::Terms::Get("PayOffRefused"));
}

bool IsChairman() { return User().userRole == UserRole::Chairman; }

bool CanBoardPay(int severance)
{
    return IsChairman() || severance < 1 || OurClub()._financeController->GetProjectedSurplusDeficit() >= severance;
}

void PayPlayerOff(Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    SquadController& squad = *OurClub()._squadController;
    if (player.IsOnLoan())
        return RefuseToPayOff(MailType::TerminateContractBoardRefusal1, &player, nullptr);
    if (!CanBoardPay(squad.GetDefaultSeverance(&player)))
        return RefuseToPayOff(MailType::TerminateContractBoardRefusal3, &player, nullptr);
    squad.ReleasePlayer(&player, true, nullptr, 0);
    Write(MailType::TerminateContractAgreed, 2, Urgency::None, &player, nullptr);
}

/// What he would take today: his mood may have changed since the manager thought of it.
Values PlayersPayOff(const Talk& talk)
{
    return {MoneyText(OurClub()._squadController->GetDefaultSeverance(&OurPlayer(talk.param1)))};
}

Values MonthsLeftToPlayer(const Talk& talk)
{
    const Player& player = OurPlayer(talk.param1);
    Require(player._currentClub);
    return {player.GetRemainingContractMonths()};
}

/// The board protects a thin squad, and the first team from anybody but its owner.
void TerminatePlayer(Talk& talk)
{
    constexpr int kThinSquad = 18;
    Player& player = OurPlayer(talk.param1);
    if (OurClub()._squadController->GetPlayerCount() <= kThinSquad ||
        (player._squadStatus == SquadStatus::FirstString && !IsChairman()))
        RefuseToPayOff(MailType::TerminateContractBoardRefusal1, &player, nullptr);
    else
        PayPlayerOff(talk);
}

Values MonthsLeftToStaff(const Talk& talk) { return {OurStaff(talk.param1).GetRemainingContractMonths()}; }

/// The board won't lose a senior man who is better than the manager.
bool IsTooGoodToLose(const Staff& staff)
{
    const bool isInterim = Memory().PromotedAssistantManagerToManager;
    if (staff.IsMinorStaffMember() || (isInterim && (IsChairman() || Staff::IsAssistantRole(staff.GetStaffRole(true)))))
        return false;
    const Staff* manager = InPost(StaffType::Manager);
    return !UserRunsFootball() && manager && staff.GetRating() >= manager->GetRating() + 2;
}

bool AreWeOnALosingStreak()
{
    int result = 0, length = 0;
    Memory().GetCurrentStreak(result, length);
    return OurClub()._seasonStats.played > 9 && result < 0 && length > 9;
}

void TellOfVacancy(const Staff& manager, int payOff)
{
    TickerTapeList::ShowWarning(
        &OurClub(), payOff > 0 ? Utils::StringFormat(engine::Terms::Get("ManagerPaidOff"), SpokenName(manager),
                                                     engine::SpokenMoney(payOff))
                               : Utils::StringFormat(engine::Terms::Get("ManagerLetGo"), SpokenName(manager)));
}

/// A manager, and out of season an assistant, too, when no day passes until one has made room for the interim manager:
/// nothing else can be done about it then, and the next season's budgets are about to come.
bool IsPaidOffBeyondFunds(const Staff& staff)
{
    return staff.GetStaffRole(true) == StaffType::Manager ||
           (DateManager::IsOutOfSeason() && OwnStaff::CanForceThroughTermination(staff));
}

/// The second parameter is what he is owed.
void TerminateStaff(Talk& talk)
{
    Staff& staff = OurStaff(talk.param1);
    const StaffType role = staff.GetStaffRole(true);
    if (!IsPaidOffBeyondFunds(staff) && !CanBoardPay(staff.GetDefaultSeverance()))
        return RefuseToPayOff(MailType::TerminateContractBoardRefusal3, nullptr, &staff);
    if (IsTooGoodToLose(staff))
        return RefuseToPayOff(MailType::TerminateContractBoardRefusal1, nullptr, &staff);
    Dismiss(staff, talk.param2 != 0);
    if (role == StaffType::Manager)
        TellOfVacancy(staff, talk.param2);
    if (role == StaffType::Manager && AreWeOnALosingStreak())
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::FireManagerAfterLosingStreak);
    Write(MailType::TerminateContractAgreed, 2, Urgency::None, nullptr, &staff, static_cast<int>(role));
}

/// He mentions the board's limit on fees, as a pay-off counts towards it.
template <Argument MonthsLeft>
std::string WhatAgentAsks(const Talk& talk)
{
    Values values = MonthsLeft(talk);
    if (talk.param2 < 1)
        return engine::Terms::Get("TerminateClientContractFree");
    values.push_back(MoneyText(talk.param2));
    const std::string demand = Utils::FormatSafely(engine::Terms::Get("TerminateClientContract"), values);
    const std::optional<int> limit = BoardsLimitOnFees();
    if (!limit)
        return demand;
    const int spent = OurClub()._financeController->GetTransferOutgoings() + talk.param2;
    const Values sums{MoneyText(spent), MoneyText(*limit)};
    return engine::Terms::Join(demand, Utils::FormatSafely(engine::Terms::Get("PayOffCountsAsFee"), sums));
}

/// What the board does about the empty seat within a day. Somebody for the business is never the user's to choose.
const char* BoardsReplacement(StaffType role)
{
    if (!UserRunsFootball())
        return nullptr;
    if (role == StaffType::CommercialManager)
        return "BoardReplacesStaff";
    const bool leadsYouth = role == StaffType::AcademyManager || role == StaffType::U23Manager;
    const bool isHisToFill = leadsYouth ? User().hireSupportStaff : User().hireMinorStaff;
    return !isHisToFill && (leadsYouth || StaffController::IsSupportRole(role)) ? "BoardReplacesStaffAtOnce" : nullptr;
}

/// A manager is paid off though the funds don't allow it. What that leads to is no agent's business, and stands in
/// brackets.
std::string WhatStaffsAgentAsks(const Talk& talk)
{
    const std::string demand = WhatAgentAsks<MonthsLeftToStaff>(talk);
    const Staff& staff = OurStaff(talk.param1);
    const StaffType role = staff.GetStaffRole(true);
    if (const char* replacement = BoardsReplacement(role))
        return engine::Terms::Join(demand, engine::Terms::Get(replacement));
    if (talk.param2 <= 0 || role != StaffType::Manager)
        return demand;
    const SigningCost cost{.paidAtOnce = talk.param2, .newWages = -staff.Wage()};
    const std::string caution =
        cost.IsOverFunds() ? Utils::StringFormat(engine::Terms::Get("NoteInTalks"), CautionOfCost(cost).Text()) : "";
    const std::string trust = WouldSackingCostTrust(staff) ? engine::Terms::Get("SackingCostsTrust") : "";
    return engine::Terms::Join(engine::Terms::Join(demand, trust), caution);
}

void AgreeCompensation(Talk& talk) { StaffTransferMarket::PlayerBidMade(AnyStaff(talk.param1), talk.param2, true); }
void GoToAuction(Talk& talk) { talk.Open(Show::Auction, &AnyPlayer(talk.param1), talk.param2 == 1); }

/// The parameters are the player, the fee and his wage.
void SellAtOnce(Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    Club& buyer = talk.SpeakingClub();
    buyer._squadController->Hire(&player, talk.param3, talk.param2, -1, -1);
    Letter{.kind = MailType::TransferCompleted,
           .player = &player,
           .club = &buyer,
           .values = {talk.param2},
           .urgency = Urgency::None,
           .expiry = 3}
        .Send();
}

/// A chairman hears what of the fee his club will keep, as in other talks; the others what never reaches their funds.
std::string WhatBuyerOffers(const Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    const int fee = talk.param2;
    const std::string name = SpokenName(player), loss = WarningOfLoss(player);
    if (IsChairman())
        return engine::Terms::Join(Utils::StringFormat(engine::Terms::Get("OfferPlayerYesChairman"), name,
                                                       MoneyText(fee), MoneyText(SellingTalks::LeftOf(fee, player))),
                                   loss);
    const int agent = Utils::GetAgent(&player);
    const std::string offer = Utils::StringFormat(engine::Terms::Get("OfferPlayerYes"), name, MoneyText(fee),
                                                  MoneyText(SellingTalks::BoardsPartOf(fee)),
                                                  MoneyText(FinanceController::GetAgentFee(fee, agent)));
    return engine::Terms::Join(engine::Terms::Join(offer, SellingTalks::WarningOfShares(fee, agent).Text()), loss);
}

bool IsNotOursYet(const Talk& talk) { return AnyPlayer(talk.param1)._currentClub != &OurClub(); }

// Buying at once: the parameters are the player, his wage and the fee; the text is the years of his contract.
void DrawTerm(TickerTapeEntry& entry)
{
    const Player* player = TickerTapeEntry::GetPlayer(entry.param1);
    if (player && !engine::ParseWhole<int>(entry.stringParam))
        entry.stringParam = std::to_string(player->GetRandomTerm());
}

int TermOf(const Talk& talk)
{
    const std::optional<int> years = engine::ParseWhole<int>(talk.stringParam);
    Require(years && *years >= 0 && *years <= 10);
    return *years;
}

Values TermsOfPurchase(const Talk& talk)
{
    return {MoneyText(talk.param3), Utils::ToLongDateString(ContractTerms::EndAfter(TermOf(talk))),
            MoneyText(talk.param2)};
}

DialoguePrice PriceOfBuyingNow(const Talk& talk) { return {GetBuyNowPlayerCost(OurClub(), AnyPlayer(talk.param1))}; }

void BuyAtOnce(Talk& talk)
{
    OurClub()._squadController->Hire(&AnyPlayer(talk.param1), talk.param2, talk.param3, TermOf(talk), 0);
}

bool CanLoanEnd(const Talk& talk)
{
    const Player& player = AnyPlayer(talk.param1);
    return (player._currentClub == &OurClub() && player.LoanOwner()) || LoanDesk::CanRecall(player);
}

/// Of a borrowed player his club names its price; one of the user's own costs what the borrower has paid of his wage.
std::string WhatEndingLoanCosts(const Talk& talk)
{
    const Player& player = AnyPlayer(talk.param1);
    if (!LoanDesk::CanRecall(player))
        return Utils::StringFormat(engine::Terms::Get("returnplayerfee"), MoneyText(talk.param2));
    const int borrowersShare = player.WageAtOwnClub() - player.OwnersShareOfWage(); // a scholar has no wage of ours
    const std::string question =
        Utils::StringFormat(engine::Terms::Get(borrowersShare > 0 ? "LoanRecallQuestion" : "LoanRecallCostsNothing"),
                            SpokenName(player), MoneyText(borrowersShare));
    return TransferMarket::IsOpen() ? question
                                    : engine::Terms::Join(question, engine::Terms::Get("LoanNotAgainUntilWindow"));
}

void EndLoan(Talk& talk)
{
    Player& player = AnyPlayer(talk.param1);
    const bool isOurs = LoanDesk::CanRecall(player);
    if (!isOurs)
        OurClub()._financeController->PaySigningOnFee(talk.param2);
    player.LoanOwner()->_squadController->RetrieveLoan(&player, LoanRecallReason::userRecalled);
    if (isOurs)
        TickerTapeList::ShowWarning(&OurClub(), engine::Terms::Get("E_LoanRecalled"));
    else
        talk.Open(Show::HomeScreen);
}

std::string WithDoubtsAbout(const Player& player, const std::string& text)
{
    const bool wouldDisappoint = MoraleManager::WouldDisappoint(player);
    return wouldDisappoint ? engine::Terms::Join(text, engine::Terms::Get("TalksBelowOurLevel")) : text;
}

std::string WhatBoardWouldOffer(const Talk& talk)
{
    return WithDoubtsAbout(AnyPlayer(talk.param1), engine::Terms::Get("DirectorBidMadeFree"));
}

/// The parameters are the player and the fee. The board says so when its open offers leave too little for one more.
std::string WhatBoardWouldBid(const Talk& talk)
{
    Player& player = AnyPlayer(talk.param1);
    const SigningCost cost = LikelyCostOfContract(player).WithFee(talk.param2);
    const std::int64_t others = CostOfOpenOffers(&player);
    const bool isTooMuch = !CautionOfOpenOffers(cost, &player).term.empty();
    const std::string question =
        Utils::FormatSafely(engine::Terms::Get(isTooMuch ? "DirectorBidMadeOpenOffers" : "DirectorBidMade"),
                            Values{MoneyText(talk.param2), MoneyText(others)});
    const Sentence caution = isTooMuch ? Sentence() : CautionOfCost(cost);
    return WithDoubtsAbout(player, engine::Terms::Join(question, caution.Text()));
}

/// The parameters are the player, the fee and his wage.
void BoardBidsForPlayer(Talk& talk)
{
    Player& player = AnyPlayer(talk.param1);
    TransferMarket::PlayerTransferBidAccepted(&player, talk.param2);
    TransferMarket::MakeOffer(&player, PlayerTransferOffer(OurClub(), talk.param3));
    TransferMarket::PlayerWagesProposed(&player, false);
    TransferMarket::PlayerOrStaffOfferMade();
    if (player.GetClub()) // of a free agent the user has heard before
        Tell(&OurClub(), TalkToAgent);
    Dialogues::OnPlayerDataChange.Raise();
}

/// A club that was offered a player it needs: he isn't keen on it, or it hasn't got the money.
const char* WhyTheyDecline(const Talk& talk)
{
    const bool isKeen = OurPlayer(talk.param1).GetApproachResponseForRole(&talk.SpeakingClub()) ==
                        Player::ClubApproachResponse::Interested;
    return isKeen ? "OfferPlayerTooDear" : nullptr;
}

/// The parameters are the man, his wage and his role.
StaffTransferOffer OfferToStaff(const Talk& talk)
{
    StaffTransferOffer offer(OurClub(), static_cast<StaffType>(talk.param3), nullptr);
    offer._wageAmount = talk.param2;
    offer._feeAmount = StaffTransferMarket::GetLastPlayerBidAmount(&AnyStaff(talk.param1));
    return offer;
}

std::string WhatBoardWouldOfferStaff(const Talk& talk)
{
    const SigningCost cost = CostOf(OfferToStaff(talk), AnyStaff(talk.param1));
    const std::string price = cost.IsOverFunds() ? CautionOfCost(cost).Text()
                                                 : Utils::StringFormat(engine::Terms::Get("BoardOfferCosts"),
                                                                       MoneyText(Money::Held(cost.Total())));
    return engine::Terms::Join(engine::Terms::Get("DirectorBidMadeFree"), price);
}

void BoardBidsForStaff(Talk& talk)
{
    Staff& staff = AnyStaff(talk.param1);
    const StaffTransferOffer offer = OfferToStaff(talk);
    StaffTransferMarket::MakeOffer(&staff, offer);
    StaffTransferMarket::PlayerWagesProposed(staff, false, offer.role);
    TransferMarket::PlayerOrStaffOfferMade();
}

bool IsAboutOurPlayer(const Talk& talk) { return IsOurs(AnyPlayer(talk.param1)); }

Captions ReasonsToKeepPlayer(const Talk& talk)
{
    Captions reasons = {"KeyPlayer", "GoodSquadPlayer"};
    if (const int age = OurPlayer(talk.param1).GetAge(); age < 23 || age >= 31)
        reasons.push_back(age < 23 ? "GoodYoungPlayer" : "ExperiencedPlayer");
    return reasons;
}

/// The board plans three years with a key player, one or two with others, and fewer with the old.
int YearsWanted(const Player& player, int reason)
{
    constexpr int kYearsWanted[] = {3, 1, 2};
    return std::min(kYearsWanted[reason], player.GetAge() >= 35 ? 1 : player.GetAge() >= 33 ? 2 : 3);
}

/// Who signs for less than he has costs the fees all the same.
Values MostItTakes(const SigningCost& renewal) { return {MoneyText(std::max(renewal.paidAtOnce, renewal.Total()))}; }

Values DearestRenewal(const Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    return MostItTakes(ContractTerms::DearestRenewalForCoach(player, YearsWanted(player, 0)));
}

/// The board sees no need while the old contract has long to run, or for a spare man who will never be good enough.
void AskBoardToKeepPlayer(Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    const int years = YearsWanted(player, talk.button);
    const bool isSpare = player._squadStatus == SquadStatus::Surplus &&
                         player.GetPotential() < static_cast<float>(OurClub().GetClubRating() - 5);
    if (isSpare || player.GetRemainingContractMonths() >= 18 * years)
        return Tell(&OurClub(), ExtendPlayerDealAsCoachDisagree);
    Tell(&OurClub(), ExtendPlayerDealAsCoachAgree);
    ContractTerms::ExtendPlayerContractAsDirectorForCoach(player, years, talk.pressed == "KeyPlayer");
}

int WageToKeep(Staff& staff, bool isKey)
{
    const int usual =
        FinanceController::GetBoardRecommendWageForStaffFromClub(&staff, &OurClub(), staff.GetStaffRole(true));
    return Utils::RoundFigure((isKey ? 1.35f : 1.25f) * static_cast<float>(usual));
}

Values DearestRenewalOfStaff(const Talk& talk)
{
    constexpr int kMostYears = 3;
    Staff& staff = OurStaff(talk.param1);
    return MostItTakes(CostOfRenewal(staff, WageToKeep(staff, true), kMostYears));
}

void AskBoardToKeepStaff(Talk& talk)
{
    Staff& staff = OurStaff(talk.param1);
    const StaffType role = staff.GetStaffRole(true);
    const int offer = WageToKeep(staff, talk.pressed == "KeyStaffMember");
    int agentsDemand = 0, minimum = 0;
    staff.GetNewMinimumAndAgentDemands(&OurClub(), role, agentsDemand, minimum);
    if (offer >= minimum)
        ContractTerms::AcceptContractOffer(staff, offer, ContractTerms::GetRandomAgentTerm(staff), -1, role);
    else if (1.6f * static_cast<float>(offer) < static_cast<float>(minimum))
        Write(MailType::ContractRenewalRejected, 5, Urgency::MustBeRead, nullptr, &staff);
    else
        Letter{.kind = MailType::ContractNotAgreedHC,
               .staff = &staff,
               .values = {offer, ContractTerms::GetRandomAgentTerm(staff), -1},
               .expiry = 5}
            .Send();
    Tell(talk.Speaker(), TalkToAgent, talk.param1);
    Dialogues::OnStaffDataChange.Raise();
}

/// A head coach hears from his own board what the other club asks, and the board makes the offer.
const char* OwnBoardsWords(const Talk&)
{
    return User().userRole == UserRole::Coach ? "StaffCompensationForCoach" : nullptr;
}
}

// clang-format off
constinit const Rows kDealings = {
    Row(ManagerPlayerTerminateRequest, Who::Manager).With(OurPlayerName, PlayersPayOff).Accept(PayPlayerOff),
    Row(TerminateClientContractPlayer, Who::Agent).Says(WhatAgentAsks<MonthsLeftToPlayer>).Accept(TerminatePlayer),
    Row(TerminateClientContractStaff, Who::Agent).Says(WhatStaffsAgentAsks).Accept(TerminateStaff),

    Row(StaffUnderContractDiscussedCompensation, Who::OtherClub).Text(OwnBoardsWords).With(Sum<2>)
        .Accept(AgreeCompensation),
    Row(StaffApproachBigComp, Who::OtherClub).With(AnyStaffName, Sum<2>).Accept(AgreeCompensation),
    Row(StaffApproachDeclined, Who::OtherClub).With(AnyStaffName),
    Row(LoanApproachDeclined, Who::OtherClub).With(AnyPlayerName),
    Row(PlayerAuctionIntro, Who::OtherClub).Accept(GoToAuction),
    Row(OfferPlayerNo, Who::OtherClub).Text(WhyTheyDecline).With(OurPlayerName),
    Row(OfferPlayerYes, Who::OtherClub).Gladly().Says(WhatBuyerOffers).Accept(SellAtOnce),
    Row(OfferPlayerLoan, Who::OtherClub).With(OurPlayerName).Opens(Show::LoanOffers),

    Row(BuyNowConfirm, Who::Board).Prepared(DrawTerm).Text("Buynowconfirm")
        .With(AnyPlayerName, TermsOfPurchase, CoinsAsked).When(IsNotOursYet).Costs(PriceOfBuyingNow).Accept(BuyAtOnce)
        .Opens(Show::HomeScreen),
    Row(ReturnPlayerFee, Who::Board).Says(WhatEndingLoanCosts).When(CanLoanEnd).Accept(EndLoan),

    Row(DirectorBidMade, Who::Board).Says(WhatBoardWouldBid).Accept(BoardBidsForPlayer),
    Row(DirectorBidMadeFree, Who::Board).Says(WhatBoardWouldOffer).Accept(BoardBidsForPlayer),
    Row(DirectorBidMadeFreeStaff, Who::Board).Says(WhatBoardWouldOfferStaff).Accept(BoardBidsForStaff),
    Row(TalkToAgent, Who::Board).Text("DirectorBidMadeFree"),
    Row(TransferlistingRefDir, Who::Board),
    Row(DirectorRefusedKeep, Who::Board),
    Row(DirectorTerminateConfirmRefuse, Who::Board).Crossly(),
    Row(ExtendPlayerDealAsCoach, Who::Board).With(DearestRenewal).When(IsAboutOurPlayer).Buttons(ReasonsToKeepPlayer)
        .Accept(AskBoardToKeepPlayer),
    Row(ExtendPlayerDealAsCoachAgree, Who::Board).Gladly(),
    Row(ExtendPlayerDealAsCoachDisagree, Who::Board),
    Row(ExtendStaffDealAsCoach, Who::Board).With(DearestRenewalOfStaff).When(IsAboutOurStaff)
        .Buttons("KeyStaffMember", "GoodStaffMember").Accept(AskBoardToKeepStaff),
};
// clang-format on
}
