// The physio, the sports scientist, the scouts, the academy and the commercial manager.

#include "messages/dialogues/table/row.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "show/business.h"
#include "show/players.h"
#include "show/training.h"
#include "show/transfers.h"
#include "squad/injury_data.h"
#include "squad/match_readiness.h"
#include "squad/spoken_name.h"
#include "staff/staff_controller.h"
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
Player& Patient(const Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    Require(player.IsInjured());
    return player;
}

Values Injury(const Talk& talk) { return {Within(InjuryData::GetInjuryName(Patient(talk)._injuryIndex))}; }
Values TimeOut(const Talk& talk) { return {Within(Patient(talk).GetEstimatedDaysLeftUntilRecoveryString())}; }
bool IsNearlyFit(const Talk& talk) { return Patient(talk).GetEstimatedDaysLeftUntilRecovery() < 3; }
const char* HowToFindPlayersAbroad(const Talk&)
{
    return OurClub()._staffController->AreFacilitiesGoodEnoughForOverseasScout() ? "ScoutReqHire" : "ScoutReqNetwork";
}

/// Nobody is named when the first team is merely short of players.
const char* PraiseOfScholars(const Talk& talk)
{
    const bool areReady = talk.param1 != 0;
    return talk.stringParam.empty() ? "YouthPlayersForFirstTeam"
           : areReady               ? "YouthPlayersNamed"
                                    : "YouthPlayersPromising";
}
Values ScholarsNamed(const Talk& talk) { return {talk.stringParam}; }
void ShowFirstNamed(Talk& talk) { talk.Open(Show::Scholar, TickerTapeEntry::GetPlayer(talk.param2)); }

Staff* OurPhysio() { return OurClub().GetStaffMember(StaffType::Physiotherapist); }

DialoguePrice PriceOfClinic(const Talk& talk) { return {StoreManager::GetPlayerRehabPrice(&Patient(talk))}; }

void SendToClinic(Talk& talk)
{
    Require(StoreManager::PurchasePlayerRehab(&Patient(talk)));
    if (!IsNearlyFit(talk))
        TellInDays(2, OurPhysio(), PlayerReturnsRehab, talk.param1);
}

void GrantClinic(Talk& talk)
{
    SendToClinic(talk);
    Tell(UserRunsFootball() ? OurPhysio() : &OurManager(), ManagerThanksSupport);
}

const char* WhatWouldHelp(const Talk& talk) { return IsNearlyFit(talk) ? "ConvincePlayerText" : "SpecialistRehabText"; }

DialoguePrice PriceOfHelp(const Talk& talk)
{
    if (!IsNearlyFit(talk))
        return PriceOfClinic(talk);
    DialoguePrice price;
    StoreManager::GetPersuadePlayerToBeFitCost(&Patient(talk), price.coins, price.directorPoints);
    return price;
}

void HurryHimBack(Talk& talk)
{
    if (!IsNearlyFit(talk))
        SendToClinic(talk);
    else if (StoreManager::PurchasePersuadePlayerToBeFit(&Patient(talk)))
        TellInDays(0, OurPhysio(), PhysioPlayerReturn, talk.param1);
    Dialogues::OnPlayerDataChange.Raise();
}

void GiveRecoveryDay(Talk& talk) { DiaryManager::ApplyRecoveryDay(&OurPlayer(talk.param1), nullptr); }

/// Of one who may never be as good again the user hears it at once, as a new contract or a successor hangs on it.
const char* HowBadlyHeIsHurt(const Talk& talk)
{
    return InjuryData::ThreatensCareer(Patient(talk)._injuryIndex) ? "PlayerBadlyInjured" : nullptr;
}

bool AwaitsOrders(const Talk&) { return !TransferMarket::DoesScoutSearchAlreadyExist(StaffType::HeadScout); }
void BriefScout(Talk& talk) { talk.Open(Show::ScoutSearch, &talk.SpeakingStaff()); }

/// Nobody waits for names that come when the window has shut. Scholars can join at any time.
const char* WhatScoutPromises(const Talk& talk)
{
    const StaffType role = talk.SpeakingStaff().GetStaffRole(true);
    const bool isLate =
        role != StaffType::YouthScout && TransferMarket::IsOpen() &&
        TransferMarket::GetSearchDuration(role, &OurClub()) > TransferMarket::GetDaysLeftOfTransferWindow();
    return isLate ? "ScoutAssignmentLate" : nullptr;
}

/// The first parameter is the number of players whom he has found.
const char* HowAssignmentWent(const Talk& talk)
{
    const Staff* scout = talk.GetMsgStaff();
    if (scout && scout->GetStaffRole(true) == StaffType::YouthScout)
        return "YouthScoutAssignmentEnded";
    return talk.param1 != 0           ? "ScoutAssignmentEnded"
           : TransferMarket::IsOpen() ? "ScoutFoundNobody"
                                      : "ScoutFoundNobodyYet"; // no club lends now
}

/// The youth scout's finds came by letter, and are on no shortlist.
Captions WaysAfterAssignment(const Talk& talk)
{
    const Staff* scout = talk.GetMsgStaff();
    if (scout && scout->GetStaffRole(true) == StaffType::YouthScout)
        return {"ButtonOkay", "Scout_Hub"};
    return {"ButtonOkay", "PlayerShortlists", "Scout_Hub"};
}

void FollowUpAssignment(Talk& talk)
{
    if (talk.pressed != "ButtonOkay")
        talk.Open(talk.pressed == "Scout_Hub" ? Show::ScoutHub : Show::Shortlist);
}

bool IsNotBorrowed(const Talk& talk) { return !OurPlayer(talk.param1).IsOnLoan(); }

void FindAnyLoan(Talk& talk)
{
    Player& player = OurPlayer(talk.param1);
    if (User().GetNumLoanOffersForPlayer(&player) == 0)
        PlayerContracts::FindBorrowers(player, TransferMarket::LoanLengthRestriction::NoRestriction, false);
}

Values OldAndNewTicket(const Talk& talk)
{
    const auto ticket = [](int level) {
        return MoneyText(engine::Truncate(FinanceController::GetActualTicketPrice(level)));
    };
    return {ticket(User().GatePrice()), ticket(talk.param1)};
}

void ChangeTicketPrice(Talk& talk) { User().gatePrice = talk.param1; }

using Campaign = FanbaseCampaignController::CampaignType;

Values CampaignAndItsCost(const Talk& talk)
{
    constexpr std::array kNames = {"SocialMediaCampaign", "CommunityCampaign", "EmergingMarketsCampaign"};
    Require(talk.param1 >= 0 && talk.param1 < std::ssize(kNames));
    return {Within(engine::Terms::Get(kNames[static_cast<std::size_t>(talk.param1)])),
            MoneyText(FanbaseCampaignController::GetCampaignCost(&OurClub(), static_cast<Campaign>(talk.param1)))};
}

Values CampaignAbroad(const Talk&) { return {Within(engine::Terms::Get("EmergingMarketsCampaign"))}; }
void StartCampaign(Talk& talk) { User().campaignController.StartCampaign(static_cast<Campaign>(talk.param1)); }
void StartCampaignAbroad(Talk&) { Buy(Product::EmergingMarketsCampaign); }

/// Tired men may not be worth treating before a small match.
bool HasAnybodyToTreat(const Talk&)
{
    return MatchReadiness::DoPlayersNeedPreMatchTreatments(FixtureManager::GetNextFixtureForClub(&OurClub()));
}

/// Only where he offered it.
void GoToMedicalCentre(Talk& talk)
{
    if (talk.pressed == "MedicalFacilities")
        talk.Open(Show::TreatmentCentre);
}
}

// clang-format off
constinit const Rows kBackroom = {
    Row(PlayerInjured1, Who::Physio).Text(HowBadlyHeIsHurt).With(OurPlayerName, Injury, TimeOut),
    Row(PlayerInjuredTraining, Who::Physio).With(OurPlayerName, Injury, TimeOut),
    Row(InjuredOnDuty, Who::Physio).Text("E_Injuredonduty").With(OurPlayerName, Injury, TimeOut),
    Row(PhysioPlayerReturn, Who::Physio).Gladly().With(OurPlayerName).Accept(ShowCardOf<StaffType::Physiotherapist>),
    Row(ManagerRequestPlayerRehab, Who::Physio).With(OurPlayerName, CoinsAsked).Quotes(PriceOfClinic)
        .Accept(GrantClinic),
    Row(SpecialistRehab, Who::Physio).Text(WhatWouldHelp).Buttons("PROCEED").Quotes(PriceOfHelp).Accept(HurryHimBack),
    Row(SpecialistRehabNo, Who::Physio).Accept(GoToMedicalCentre),
    Row(PlayerReturnsRehab, Who::Physio).With(OurPlayerName, TimeOut),
    Row(PhysioSendPlayerRehab, Who::Physio).With(OurPlayerName),
    Row(SquadRehab, Who::Physio).Gladly().Accept(ShowCardOf<StaffType::Physiotherapist>),
    Row(Physiorequestupgrade, Who::Physio).Text("PhysioRequestUpgrade"),

    Row(SportsSrequestsUpgrade, Who::Scientist).Text("SportSRequestUpgrade"),
    Row(SportsScientistPlayerFitnessLow, Who::Scientist).With(OurPlayerName).Accept(GiveRecoveryDay),
    Row(SportsScientistTrainingAdvice, Who::Scientist),
    Row(SSSquadAdvice, Who::Scientist).Accept(ShowCardOf<StaffType::SportsScientist>),
    Row(SStreatmentplan, Who::Scientist).When(HasAnybodyToTreat).Opens(Show::TreatmentCentre),
    Row(PlANotSharp, Who::Scientist),
    Row(PlayersPreseason, Who::Scientist),

    Row(ScoutIntroduction, Who::Scout).Gladly().When(AwaitsOrders).Accept(ShowCardOf<StaffType::HeadScout>),
    Row(ScoutRequestInfo, Who::Scout).Accept(BriefScout),
    Row(ScoutReqHire, Who::Scout).Text(HowToFindPlayersAbroad),
    Row(ScoutAssignmentIntro, Who::Scout).Text(WhatScoutPromises),
    Row(ScoutAssignmentEnded, Who::Scout).Text(HowAssignmentWent).Buttons(WaysAfterAssignment)
        .Accept(FollowUpAssignment),
    Row(PrecontractScout, Who::Scout).Opens(Show::ScoutHub),
    Row(YouthScoutSquadFull, Who::Scout),

    Row(AcademyFacilitiesPoor, Who::Academy).Accept(GoTo<ConstructionType::academy>),
    Row(AcademyManagerRemind, Who::Academy).Opens(Show::YouthAcademy),
    Row(YouthIntake, Who::Academy).Gladly().With(Number<1>).Opens(Show::YouthAcademy),
    Row(YouthPlayersForFirstTeam, Who::Academy).Gladly().Text(PraiseOfScholars).With(ScholarsNamed).Accept(ShowFirstNamed),
    Row(U23ManagerHired, Who::Academy).Gladly().Text("u23ManagerHired"),
    Row(U23Needplayers, Who::Academy),
    Row(U23Loanplayers, Who::Academy).With(OurPlayerName).When(IsNotBorrowed).Accept(FindAnyLoan),

    Row(ComManagerIntroduction, Who::Commercial).Gladly().Accept(ShowCardOf<StaffType::CommercialManager>),
    Row(FanBoostRequest, Who::Commercial).Opens(Show::FanbaseHomepage),
    Row(LowerPricesRequest, Who::Commercial).With(OldAndNewTicket).Accept(ChangeTicketPrice),
    Row(Setticketpricing, Who::Commercial).Opens(Show::MatchdayRevenue),
    Row(UpgradeFacReq, Who::Commercial).Accept(GoTo<ConstructionType::facilities>),
    Row(CampaignConf, Who::Commercial).With(CampaignAndItsCost).Accept(StartCampaign),
    Row(EMCampaignConf, Who::Commercial).With(CampaignAbroad, CoinsAsked)
        .Quotes(PriceOf<Product::EmergingMarketsCampaign>).Accept(StartCampaignAbroad),
};
// clang-format on
}
