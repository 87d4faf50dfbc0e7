// What a hired manager has to say about his squad, his tactics and what he needs.

#include "messages/dialogues/table/row.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "finance/squad_bonus.h"
#include "show/business.h"
#include "show/match_day.h"
#include "show/players.h"
#include "squad/morale/morale_manager.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "staff/desk/selection_orders.h"
#include "staff/manager_seat.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "transfers/profile/player_approach.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace dialogue
{
namespace
{
const char* WhyTheyAreNotWanted(const Talk& talk)
{
    constexpr std::array kOfOne = {"ManagerPlayerNotInPlans", "ManagerPlayerNotInPlansAdvises",
                                   "ManagerPlayerNotInPlansSquadSize", "ManagerPlayerNotInPlansOverBudget"};
    constexpr std::array kOfSeveral = {"ManagerPlayersNotInPlans", "ManagerPlayersNotInPlansAdvises",
                                       "ManagerPlayersNotInPlansSquadSize", "ManagerPlayersNotInPlansOverBudget"};
    Require(talk.param2 >= 0 && talk.param2 < std::ssize(kOfOne));
    return (Concerned(talk).size() == 1 ? kOfOne : kOfSeveral)[static_cast<std::size_t>(talk.param2)];
}

/// It may not be too late yet.
const char* WhatHeSaysOfTarget(const Talk& talk)
{
    return PlayerApproach::CanStillBeSigned(AnyPlayer(talk.param1)) ? "ManagerStillWantsSigning" : nullptr;
}

const char* WhatHeSaysOfNewcomer(const Talk& talk)
{
    return IsOnlyForSecondFormation(OurPlayer(talk.param1)._position, OurManager()) ? "ManagerHappyCoverSigned"
                                                                                    : nullptr;
}

void ShowPlayer(Talk& talk) { talk.Open(Show::PlayerProfile, &OurPlayer(talk.param1)); }
void ShowConcerned(Talk& talk)
{
    if (const std::vector<Player*> players = Concerned(talk); players.size() == 1)
        talk.Open(Show::PlayerProfile, players.front());
    else
        talk.Open(Show::Squad);
}
void MeetTheManager(Talk&) { Tell(&OurManager(), TalkToManagerIntro); }
/// The user may have told him how to pick since he thought of it.
bool HasNoOrder(const Talk&) { return Memory().OverrideSelectionPref == SelectionPreference::None; }
void RestTheRegulars(Talk&) { SelectionOrders::GiveForOneMatch(SelectionPreference::RestPlayers); }
void PlayTheStrongest(Talk&) { SelectionOrders::GiveForOneMatch(SelectionPreference::Default); }

Values NewFormation(const Talk& talk) { return {Utils::GetFormationString(static_cast<FormationID>(talk.param1))}; }

Values NewApproach(const Talk& talk)
{
    return {Within(Utils::GetMentalityString(static_cast<Mentality>(talk.param2))),
            Within(Utils::GetTacticString(static_cast<DefensiveTactic>(talk.param3)))};
}

Values HisFormations(const Talk& talk)
{
    const Staff& manager = talk.SpeakingStaff();
    return {Utils::GetFormationString(manager._preferredFormation),
            Utils::GetFormationString(manager.GetSecondaryFormation())};
}

std::string OnTheSide(const Talk&) { return SquadAdvice(OurClub()).managersThoughts1; }
std::string OnTheOthers(const Talk&) { return SquadAdvice(OurClub()).managersThoughts2; }

const char* OnTheDressingRoom(const Talk&)
{
    const float rating = OurClub()._squadController->GetDressingRoomRating();
    return rating >= 65   ? "DressingRoomPositiveManager"
           : rating >= 55 ? "DressingRoomSupportiveManager"
           : rating >= 45 ? "DressingRoomDividedManager"
           : rating >= 35 ? "DressingRoomNegativeManager"
                          : "DressingRoomDisruptiveManager";
}

/// Measured against the club, while the squad's own page measures the others against the first eleven.
const char* OnTheDepth(const Talk&)
{
    const SquadController& squad = *OurClub()._squadController;
    float firstEleven = 0;
    const float depth = squad.GetSquadDepthRating(firstEleven) / static_cast<float>(squad.GetClubRating());
    return depth < 0.9f ? "ManagerDepthPoor" : depth < 0.95f ? "ManagerDepthAverage" : "ManagerDepthGood";
}

/// A bonus is part of the season's wages. Of an owner's budgets only theirs has to hold it, not the bank.
bool IsPaidFromWageBudget() { return User().userRole == UserRole::Chairman; }
int LeftForBonus()
{
    const FinanceController& accounts = *OurClub()._financeController;
    return IsPaidFromWageBudget() ? Money::Less(accounts.GetTotalWageBudget(), accounts.GetProjectedAnnualWage())
                                  : Talks::AvailableFunds();
}

std::int64_t CostOfBonus(int percentOfWages)
{
    return std::int64_t{OurClub()._financeController->GetTotalWageBill(true)} * Money::kWeeks * percentOfWages / 100;
}

/// With the money from which he would have to set it aside, and what it costs him if that isn't there.
std::string AskForBonus(const Talk& talk)
{
    Require(UserRunsFootball() ? talk.GetMsgClub() == &OurClub() : talk.GetMsgStaff() != nullptr);
    const std::string target =
        Utils::GetExpectedFinishAsString(static_cast<ExpectedFinish>(talk.param1), OurClub()._countryID);
    std::string text = Utils::StringFormat(engine::Terms::Get(UserRunsFootball() ? "ManagerRequestsBonusManager"
                                                                                 : "ManagerRequestsBonus"),
                                           Within(target)) +
                       "\n\n" +
                       Utils::StringFormat(
                           engine::Terms::Get(IsPaidFromWageBudget() ? "WageBudgetLeftAmount" : "AvailableFundsAmount"),
                           Utils::GetFormattedCurrency(LeftForBonus()));
    const std::optional<Date> lastDay = GetLastDayOverBudget();
    if (lastDay && CostOfBonus(kSquadBonuses[2].percentOfWages) > LeftForBonus())
        text += "\n" + Utils::StringFormat(engine::Terms::Get("OverBudgetCostsTrust"),
                                           Utils::ToDateString(*lastDay, "d MMMM"));
    return text;
}

/// The budgets have to hold what is promised, so the sum stands beside the share, and a word where they can't.
Captions Bonuses(const Talk&)
{
    const auto share = [](SquadBonus bonus) {
        const std::int64_t sum = CostOfBonus(bonus.percentOfWages);
        const std::string words = Utils::StringFormat(engine::Terms::Get("BonusShare"), bonus.percentOfWages,
                                                      Utils::GetFormattedCurrency(sum));
        return sum > LeftForBonus() ? words + " · " + engine::Terms::Get("BudgetsOver") : words;
    };
    return {"NoBonus", share(kSquadBonuses[1]), share(kSquadBonuses[2])};
}

void PromiseBonus(Talk& talk)
{
    const SquadBonus bonus = kSquadBonuses[talk.button];
    User().hittingTargetBonus = static_cast<float>(bonus.percentOfWages) / 100;
    if (!UserRunsFootball() && bonus.percentOfWages == 0)
        TellInDays(0, &OurManager(), ManagerNotHappyNoBonus);
    else if (!UserRunsFootball())
        Tell(&OurManager(), ManagerThanksSupport);
    MoraleManager::UpdateMoraleAfterBonusRequest(bonus.morale);
}

struct Journey
{
    TrainingIntensity day;
    DiarySession standard, firstClass;
};

Journey JourneyOf(const Talk& talk)
{
    using enum DiarySession;
    if (talk.panelType == ManagerRequestsLuxuryStay)
        return {TrainingIntensity::gamePrepAwayInternational, travelStandardInternational,
                travelFirstClassInternational};
    return {TrainingIntensity::gamePrepAwayNational, travelStandardNational, travelFirstClassNational};
}

/// The parameters are its day, month and year.
DiaryEntry& TravelDay(const Talk& talk)
{
    Require(talk.param2 >= 1 && talk.param2 <= 12 && talk.param1 >= 1 && talk.param1 <= 31);
    return Still(User().diary.GetDaysEvent(Date(talk.param3, talk.param2, talk.param1)));
}

/// Not everybody pays coins for a friendly.
const char* WhereTheyFly(const Talk& talk)
{
    const Date matchDay = Date(talk.param3, talk.param2, talk.param1).AddDays(1);
    const Fixture* match = FixtureManager::GetFixtureForClubOnDate(&OurClub(), matchDay);
    return match && !match->IsCompetitive() ? "FirstClassToFriendly" : nullptr;
}

bool IsStillTravelling(const Talk& talk)
{
    const DiaryEntry& day = TravelDay(talk);
    return day.todaysEvent == DiaryEvent::training && day.eventParam == static_cast<int>(JourneyOf(talk).day);
}

DialoguePrice FirstClassFare(const Talk& talk)
{
    return {DiaryManager::GetUpgradeTravelCost(JourneyOf(talk).standard)};
}

void TravelFirstClass(Talk& talk)
{
    TravelDay(talk).todaysSessions.front() = JourneyOf(talk).firstClass;
    Tell(UserRunsFootball() ? DialogueSpeaker(&OurClub()) : &OurManager(), ManagerThanksSupport);
}
}

// clang-format off
constinit const Rows kManagerOnTheTeam = {
    Row(ManagerSquadBelow, Who::Manager).Opens(Show::Squad),
    Row(ManagersSquadReport, Who::Manager).Opens(Show::SquadAdvice),
    Row(ScoutPotentialReport, Who::Manager).Opens(Show::Squad),
    Row(SquadAgeTooHigh, Who::Manager),
    Row(ManagersThoughtsIntro, Who::Manager).Text("Above is my strongest 11 in my preferred formation")
        .With(HisFormations),
    Row(ManagersThoughts1, Who::Manager).Says(OnTheSide),
    Row(ManagersThoughts2, Who::Manager).Says(OnTheOthers),
    Row(ManagersThoughts3, Who::Manager).Text(OnTheDressingRoom),
    Row(ManagersThoughts4, Who::Manager).Text(OnTheDepth),

    Row(ManagerDontSellPlayer, Who::Manager).With(OurPlayerName).Accept(ShowPlayer),
    Row(ManagerDontSellPlayerRes, Who::Manager).With(OurPlayerName).Accept(ShowPlayer),
    Row(ManagerUnhappyWithSale, Who::Manager).Crossly().With(AnyPlayerName, ClubName<2>),
    Row(ManagerUnhappyWithSaleRes, Who::Manager).Crossly().With(AnyPlayerName, ClubName<2>),
    Row(ManagerDisappointedNoSigning, Who::Manager).Text(WhatHeSaysOfTarget).With(AnyPlayerName),
    Row(ManagerUnhappyNoSigning, Who::Manager).Crossly().Text(WhatHeSaysOfTarget).With(AnyPlayerName),
    Row(ManagerHappyPlayerSigned, Who::Manager).Gladly().Text(WhatHeSaysOfNewcomer).With(OurPlayerName),
    Row(ManagerLikesNewSigning, Who::Manager).Gladly().With(OurPlayerName),
    Row(ManagerPlayerNotInPlans, Who::Manager)
        .Text(WhyTheyAreNotWanted)
        .With(NamesOfConcerned)
        .Accept(ShowConcerned),
    Row(ManagerNotImpressedWithSquadInvestment, Who::Manager).Crossly().Text("ManagerNotimpressedwithsquadinvestment"),
    Row(ManagerImpressedWithRecruitment, Who::Manager).Gladly().Text("ManagerImpressedwithrecruitment"),

    Row(ManagerLadsPerformedWell, Who::Manager).Gladly(),
    Row(ManagerNotHappyWithPerformance, Who::Manager).Crossly().Accept(MeetTheManager),
    Row(ManagerNotHappyWithAttitude, Who::Manager).Crossly(),
    Row(ManagerMoanInjuries, Who::Manager).Accept(ShowCardOf<StaffType::Physiotherapist>),
    Row(ManagerRedCard, Who::Manager).Crossly().With(OurPlayerName),
    Row(ManagerTargetsToHard, Who::Manager).Opens(Show::Board),
    Row(ManagerSelectionChoice, Who::Manager).When(HasNoOrder).Accept(RestTheRegulars),
    Row(ManagerSelectionQ, Who::Manager).When(HasNoOrder).Accept(RestTheRegulars).Decline(PlayTheStrongest),

    Row(ManagerWantsFocusDefending, Who::Manager),
    Row(ManagerWantsFocusPossession, Who::Manager),
    Row(ManagerWantsFocusAttacking, Who::Manager),
    Row(ManagerWantsFocusFinishing, Who::Manager),
    Row(ManagerNewTacticsAfterPromotion, Who::Manager).With(NewFormation),
    Row(ManagerSameGoodTactics, Who::Manager).Accept(ShowManager),
    Row(ManagerSameTactics, Who::Manager).Accept(ShowManager),
    Row(ManagerNewTacticsToImprove, Who::Manager).With(NewFormation, NewApproach).Accept(ShowManager),
    Row(ManagerNewTacticsBehindTarget, Who::Manager).With(NewFormation, NewApproach),
    Row(ManagerNoNewTacticsBehindTarget, Who::Manager),

    Row(ManagerTrainingGroundPoor, Who::Manager).Accept(GoTo<ConstructionType::trainingGround>),
    Row(ManagerYouthFacToPoor, Who::Manager).Accept(GoTo<ConstructionType::academy>),
    Row(ManagerUpgradeRequest, Who::Manager).Accept(GoTo<ConstructionType::trainingGround>),
    Row(ManagerRequestsBonus, Who::Manager).Says(AskForBonus).Buttons(Bonuses).Accept(PromiseBonus),
    Row(ManagerNotHappyNoBonus, Who::Manager).Crossly(),
    Row(ManagerRequestsLuxuryStay, Who::Manager).Text(WhereTheyFly).With(CoinsAsked).When(IsStillTravelling)
        .Costs(FirstClassFare).Accept(TravelFirstClass),
    Row(ManagerRequestsdomFirstClass, Who::Manager).With(CoinsAsked).When(IsStillTravelling).Costs(FirstClassFare)
        .Accept(TravelFirstClass),
    Row(ManagerThanksSupport, Who::Manager).Gladly(),
    Row(ManagerAwayTrip, Who::Manager).Gladly(),
};
// clang-format on
}
