// The assistant manager: the dressing room, discipline, the diary, loans, and his own way up.

#include "messages/dialogues/table/row.h"

#include "calendar/diary/diary_manager.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "show/competitions.h"
#include "show/match_day.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "staff/manager_seat.h"
#include "staff/staff_controller.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/profile/player_contracts.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
void ShowHiredManager(Talk& talk)
{
    if (!UserRunsFootball())
        ShowManager(talk);
}

/// A happy squad that keeps dropping points is a riddle, and so is one that has just lost without having won much
/// before. After a win nobody asks.
const char* HowSpiritsAreHigh(const Talk&)
{
    constexpr int kFewMatches = 3, kManyMatches = 6, kWin = 3;
    const int matches = std::min(int{OurClub()._seasonStats.played}, kManyMatches);
    const int latest = Memory().GetPointsFromLastFewFixtures(1),
              points = Memory().GetPointsFromLastFewFixtures(matches);
    const bool hasSeenEnough = latest == 0 || (latest < kWin && matches == kManyMatches);
    const bool isLosing = matches >= kFewMatches && hasSeenEnough && points >= 0 && points < matches;
    return isLosing ? "SquadMoraleHighAnyway" : "SquadMoraleHigh";
}

Values DislikedCoach(const Talk& talk) { return {SpokenName(OurStaff(talk.param2))}; }

/// The second parameter is what it costs him in morale.
template <int Weeks, bool MayComplain>
void Fine(Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    MoraleManager::OnAcceptPlayerFine(&player, talk.param2);
    OurClub()._financeController->FinePlayer(Weeks * player.Wage());
    if (MayComplain && engine::Random::Below(0, 100) > 50)
        Tell(&player, PlayerFineReaction);
    Staff* accuser = talk.GetMsgStaff();
    if (const Club* club = talk.GetMsgClub())
        accuser = UserRunsFootball() ? club->GetAssistantManager() : club->GetStaffMember(StaffType::Manager);
    Tell(accuser, ManagerThanksSupport);
}
constexpr bool kMayComplain = true, kTakesIt = false;

void LetHimOff(Talk& talk) { MoraleManager::OnRejectPlayerFine(&OurPlayer(talk.param1), talk.param2); }
void BustUp(Talk& talk) { MoraleManager::OnPlayerManagerBustUp(&OurPlayer(talk.param1), talk.param2); }

/// He may have left since the assistant thought of it, and nobody pays for a stand-in's rest.
bool IsManagerStillHere(const Talk&) { return InPost(StaffType::Manager); }

void SendManagerAway(Talk&)
{
    Buy(Product::ManagerAwayTrip);
    TellInDays(2, &OurManager(), ManagerAwayTrip);
}

void BookMoraleCamp(Talk& talk)
{
    Buy(Product::MoraleCamp);
    Tell(talk.Speaker(), ManagerThanksSupport);
    TellInDays(2, talk.Speaker(), SquadMoraleCamp);
}

template <bool Leave>
void LeaveFriendliesToHim(Talk&)
{
    User().leaveFriendliesToAssistant = Leave;
}

const char* WhatIsToBePlanned(const Talk& talk) { return talk.param1 == 6 ? "PlanForPreSeason" : "PlanForNextMonth"; }

struct PreSeason
{
    PreSeasonStart start;
    float morale;
};
constexpr PreSeason kPreSeasons[] = {
    {PreSeasonStart::early, -15}, {PreSeasonStart::standard, 0}, {PreSeasonStart::late, 15}};

Captions PreSeasonDates(const Talk&)
{
    Captions dates;
    for (const PreSeason& choice : kPreSeasons)
        dates.push_back(Utils::ToDateString(DiaryManager::GetPreSeasonStartDate(choice.start), "d MMM"));
    return dates;
}

void SetPreSeasonStart(Talk& talk)
{
    const PreSeason choice = kPreSeasons[talk.button];
    User().diary.preSeasonStart = choice.start;
    if (choice.morale != 0)
        MoraleManager::AdjustAllPlayersMoraleByPercentage(&OurClub(), choice.morale);
}

using LoanLength = TransferMarket::LoanLengthRestriction;

/// Where loans are his business, he settles a long one himself.
const char* HowHeFindsBorrowers(const Talk&)
{
    return User().leaveLoaningOutPlayersToStaff ? "LoantermQLeftToMe" : nullptr;
}

void ChooseLoanLength(Talk& talk)
{
    if (talk.pressed == "Long")
        PlayerContracts::FindBorrowers(OurPlayer(talk.param1), LoanLength::LongLoan,
                                       User().leaveLoaningOutPlayersToStaff);
    else
        Ask(OurClub().GetAssistantManager(), LoanAssistance, "BtnNo", "BtnYes", talk.param1);
}

template <bool LeftToStaff>
void FindShortLoan(Talk& talk)
{
    PlayerContracts::FindBorrowers(OurPlayer(talk.param1), LoanLength::ShortLoan, LeftToStaff);
}

/// The first parameter says that he had handed in his notice.
void LeaveIfResigning(Talk& talk)
{
    if (talk.param1 == 1)
        SpeakerLeaves(talk);
}

void MakeHimManager(Talk& talk)
{
    StaffController& staff = *OurClub()._staffController;
    if (!Memory().PromotedAssistantManagerToManager)
        staff.PromoteAssistantManagerToManager(talk.SpeakingStaff().GetStaffRole(true));
    staff.MakeAssistantManagerPromotionPermanent(talk.param2);
}

bool IsTheJobOpen(const Talk&) { return Memory().PromotedAssistantManagerToManager || !InPost(StaffType::Manager); }

/// The third parameter says that he had handed in his notice.
void RefuseHisTerms(Talk& talk)
{
    if (talk.param3 == 1)
        SpeakerLeaves(talk);
    else
        Ask(&OurClub(), MakeAssistantManagerPromotionPermanent, "Decline", "AGREE");
}

/// He may have been put in charge the day before.
bool IsStillAssistant(const Talk& talk) { return Staff::IsAssistantRole(talk.SpeakingStaff().GetStaffRole(true)); }

/// Whoever offers him the manager's job although it is too big for him loses him.
const char* WhatWouldKeepHim(const Talk& talk)
{
    return InPost(StaffType::Manager) || WouldManage(talk.SpeakingStaff(), OurClub()) ? nullptr
                                                                                      : "AssistantResignsNotReady";
}

Values FeesToKeepHim(const Talk& talk)
{
    Staff& assistant = talk.SpeakingStaff();
    return {MoneyText(CostOfRenewal(assistant, assistant.Wage(), 1).paidAtOnce)};
}

Captions WaysToKeepHim(const Talk&)
{
    if (InPost(StaffType::Manager))
        return {"Acceptresignation", "OfferImprovedContract"};
    return {"Acceptresignation", "OfferManager", "OfferImprovedContract"};
}

void AnswerResignation(Talk& talk)
{
    Staff& assistant = talk.SpeakingStaff();
    if (talk.pressed == "Acceptresignation")
        SpeakerLeaves(talk);
    else if (talk.pressed == "OfferManager")
        OurClub()._staffController->AskToMakeAssistantManagerPromotionPermanent(true, assistant.GetStaffRole(true));
    else
    {
        assistant.ExtendContract(1, -1);
        assistant.SetWage(1.5f * static_cast<float>(assistant.Wage()));
    }
}
}

// clang-format off
constinit const Rows kAssistant = {
    Row(AssistantManPlayerConcerns, Who::Assistant),
    Row(CoachDoesntSuitManager, Who::Assistant),
    Row(PlayerDislikesCoach, Who::Assistant).Crossly().With(OurPlayerName, DislikedCoach)
        .Accept(ShowCardOf<StaffType::HeadCoach>),
    Row(PlayerDislikesManager, Who::Assistant).Crossly().TextForManager("PlayerDislikesManagerManager")
        .With(OurPlayerName).Accept(ShowHiredManager),
    Row(PlayerLikesManager, Who::Assistant).Gladly().TextForManager("PlayerLikesManagerManager"),
    Row(PlayersWantStyleChange, Who::Assistant).TextForManager("PlayersWantStyleChangeManager").With(Style<1>),
    Row(SquadMoraleHigh, Who::Assistant).Gladly().Text(HowSpiritsAreHigh).Opens(Show::Squad),
    Row(ManagerCultureNotRight, Who::Assistant),
    Row(ManagerCultureVeryPoor, Who::Assistant).Crossly(),
    Row(ManagerConcernsSportsS, Who::Assistant),
    Row(ScoutNotGoodEnough, Who::Assistant).With(OurStaffName),
    Row(GrowthBoostConfirmed, Who::Assistant).Gladly(),

    Row(PlayerBehaviour1, Who::Assistant).TextForChairman("PlayerBehaviour1Chairman").With(OurPlayerName)
        .Accept(Fine<1, kMayComplain>).Decline(LetHimOff),
    Row(PlayerBehaviour2, Who::Assistant).TextForChairman("PlayerBehaviour2Chairman").With(OurPlayerName)
        .Accept(Fine<1, kTakesIt>).Decline(LetHimOff),
    Row(PlayerBehaviour3, Who::Assistant).TextForChairman("PlayerBehaviour3Chairman").With(OurPlayerName)
        .Accept(Fine<2, kMayComplain>).Decline(LetHimOff),
    Row(PlayerBehaviour4, Who::Assistant).TextForManager("PlayerBehaviour4Manager")
        .TextForChairman("PlayerBehaviour4Chairman").With(OurPlayerName).Accept(Fine<2, kTakesIt>).Decline(LetHimOff),
    Row(PlayerBehaviour5, Who::Coach).TextForChairman("PlayerBehaviour5Chairman").With(OurPlayerName)
        .Accept(Fine<1, kMayComplain>).Decline(LetHimOff),
    Row(PlayerBehaviour6, Who::Assistant).TextForChairman("PlayerBehaviour6Chairman").With(OurPlayerName)
        .Accept(Fine<2, kTakesIt>).Decline(LetHimOff),
    Row(PlayerBehaviour7, Who::Manager).Crossly().With(OurPlayerName).Accept(BustUp),

    Row(ManagerMoraleLow, Who::Assistant).With(CoinsAsked, PaidByClub<Product::ManagerAwayTrip>).When(IsManagerStillHere)
        .Quotes(PriceOf<Product::ManagerAwayTrip>).Accept(SendManagerAway),
    Row(ManagerRequestMoraleCamp, Who::Assistant).With(CoinsAsked, PaidByClub<Product::MoraleCamp>)
        .Quotes(PriceOf<Product::MoraleCamp>).Accept(BookMoraleCamp),
    Row(SquadMoraleCamp, Who::Assistant).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(StaffSquadLuxuryBreak, Who::Manager).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(TeamBuildingBreakReturn, Who::Assistant).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(StaffBreakReturn, Who::Assistant).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(TeamNightOutReturn, Who::Assistant).Gladly().Text(WhoBookedBreak).With(Sum<1>),
    Row(PlanForNextMonth, Who::Assistant).Text(WhatIsToBePlanned).Opens(Show::NextMonthsDiary),
    Row(TrainingTimeSet, Who::Assistant).Buttons(PreSeasonDates).Accept(SetPreSeasonStart),
    Row(AssistantNewFriendly, Who::Assistant).With(ClubName<1>),
    Row(AssistantTakeFr, Who::Assistant).Accept(LeaveFriendliesToHim<true>).Decline(LeaveFriendliesToHim<false>),
    Row(MatchPrepExp, Who::Assistant).Opens(Show::MatchPreparation),

    Row(DefeatXGHigh, Who::Assistant),
    Row(DefeatXGHigherthanopp, Who::Assistant),
    Row(DefeatXGlow, Who::Assistant),
    Row(DefeatXGMuchHigherthanopp, Who::Assistant),
    Row(DrawXGHigh, Who::Assistant),
    Row(DrawXGHigherthanopp, Who::Assistant),
    Row(DrawXGLow, Who::Assistant),
    Row(DrawXGMuchHigherthanopp, Who::Assistant),
    Row(WinXGHigh, Who::Assistant).Gladly(),
    Row(WinXGHigherthanopp, Who::Assistant).Gladly(),
    Row(WinXGLow, Who::Assistant),
    Row(WinXGMuchHigherthanopp, Who::Assistant).Gladly(),

    Row(LoanWatch, Who::Assistant).Text("E_LoanWatch"),
    Row(LoanPlayerNotPlaying, Who::Assistant).Text("Loanplayernotplaying").Opens(Show::LoanWatch),
    Row(RetrieveLoan, Who::Assistant).With(OurPlayerName, ClubName<2>),
    Row(LoantermQ, Who::Assistant).Text(HowHeFindsBorrowers).Buttons("Short", "Long").Accept(ChooseLoanLength),
    Row(LoanAssistance, Who::Assistant).Accept(FindShortLoan<true>).Decline(FindShortLoan<false>),

    Row(AssistantManPromoteNo, Who::Assistant).Accept(LeaveIfResigning),
    Row(AssistantManPromoteOfferYes, Who::Assistant).Gladly().With(Number<1>, Sum<2>).When(IsTheJobOpen)
        .Accept(MakeHimManager).Opens(Show::StaffOverview).Decline(RefuseHisTerms),
    Row(AssistantResigns, Who::Assistant).Until(Renews).Text(WhatWouldKeepHim).With(FeesToKeepHim).When(IsStillAssistant)
        .Buttons(WaysToKeepHim).Accept(AnswerResignation),
};
// clang-format on
}
