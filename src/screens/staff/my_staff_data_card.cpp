#include "screens/staff/my_staff_data_card.h"

#include "calendar/game_controller.h"
#include "calendar/training/training_policy.h"
#include "engine/text/terms.h"
#include "goals/store_manager.h"
#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_widgets.h"
#include "presentation/players/spending_power.h"
#include "screens/staff/staff_card_extras.h"
#include "screens/staff/staff_data_card.h"
#include "screens/staff/staff_pop_ups.h"
#include "show/business.h"
#include "show/career.h"
#include "show/dialogues.h"
#include "show/goals.h"
#include "show/hub.h"
#include "show/notices.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/training.h"
#include "show/transfers.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/deals/talks.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

void MyStaffDataCard::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    const auto deed = [&](const char* action, auto rule) { layout.On(action, [this, rule] { rule(*staffMember); }); };
    deed("Approach", StaffRecruitment::OnMakeApproach);
    deed("Train", OwnStaff::OnClickTraining);
    deed("CheerUp", OwnStaff::OnCheerUp);
    deed("Renew", OwnStaff::OnClickRenewContract);
    deed("Terminate", OwnStaff::OnClickTerminateContract);
    deed("NewRole", OwnStaff::OnOfferNewRole);
    deed("Promote", OwnStaff::OnPromoteStaffMember);
    deed("PlayingStyle", OwnStaff::OnSetPlayingStyle);
    deed("Meet", [](Staff& manager) { PanelManager::Get<ManagerInteraction>()->Meet(manager); });
    layout.On("QuickHire", [this] { OnQuickHire(); });
    layout.On("Demote", [this] { OnDemoteStaffMember(); });
    layout.On("Previous", [this] { Scroll(-1); });
    layout.On("Next", [this] { Scroll(1); });
    layout.On("Focus", [](int focus) { User().TrainingFocus = focus; });
    layout.On("Intensity", [this](int intensity) {
        TrainingPolicy::OnToggleIntensity(intensity);
        RefreshSoon();
    });
    layout.On("Rehab", [] { Show::Purchase(StoreManager::PurchaseID::SquadRehabilitation); });
    layout.On("Club", [this] {
        if (staffMember->GetClub())
            Show::ClubOverview(staffMember->GetClub());
    });
    BindWaysOut(layout);
}

/// The card would hide the page to which it leads.
void MyStaffDataCard::BindWaysOut(engine::Binder& layout)
{
    const auto leave = [&](const char* action, const Cue<void()>& page) {
        layout.On(action, [&page] {
            PanelManager::DismissOverlays();
            page();
        });
    };
    leave("Training", Show::TrainingSchedule);
    leave("Shortlist", Show::Shortlist);
    leave("Finances", Show::Finances);
    leave("Academy", Show::YouthAcademy);
    layout.On("Replace", [this] { Show::StaffMarketForRole(staffMember->_position); });
}

void MyStaffDataCard::Created()
{
    for (auto* change : {&Dialogues::OnStaffDataChange, &Dialogues::OnPlayerDataChange, &Dialogues::OnTacticsChanged,
                         &Dialogues::OnUserDataChange, &StaffTransferMarket::StaffCompensationAgreed})
        _events += change->Subscribe([this] { RefreshSoon(); });
    _events += Show::OnReturnHome.Subscribe([this] { Dismiss(); });
    _events += GameController::ClubChanged.Subscribe([this] { Dismiss(); });
}

bool MyStaffDataCard::CanAct() { return MyClub() && PanelManager::Get<StaffRolePicker>(); }

void MyStaffDataCard::SetStaff(Staff* newStaffMember, bool allowScroll, StaffType soughtFor)
{
    if (!newStaffMember)
        return;
    if (newStaffMember->_staffID == Staff::kUser)
        return Show::MyProfile(false);
    const View screen = *this;
    if (!IsShown())
        screen["tabs"].Choose(0);
    screen["page"]["body"].ScrollTo(0);
    screen["facts"].ScrollTo(0);
    staffMember = newStaffMember;
    _soughtFor = soughtFor;
    canScroll = allowScroll;
    _wasOwn = false;
    _quickHire.reset();
    RefreshSoon();
    BringIn();
}

void MyStaffDataCard::ActivePanelUpdate()
{
    RefreshingPanel::ActivePanelUpdate();
    if (staffMember && MyClub() && PanelManager::Instance()->PanelInFront() == this &&
        Show::DialogueState() == DialoguePopUpState::Closed)
        StaffRecruitment::ResumePaidApproach(*staffMember);
}

void MyStaffDataCard::RefreshPanel()
{
    if (!staffMember)
        return;
    if (std::exchange(_wasOwn, OwnStaff::IsOwn(*staffMember)) && !_wasOwn)
        return Dismiss();
    if (!CanAct() || !StaffRecruitment::CanQuickHire(*staffMember))
        _quickHire.reset();
    else if (!_quickHire)
        _quickHire = StaffRecruitment::DrawQuickHire(*staffMember);
    UpdateIdentity();
    UpdateContract();
    UpdateQualification();
    UpdateBoardReport();
    UpdateButtons();
    StaffCardExtras::ShowAbilities(*this, *staffMember);
    const bool isOwn = CanAct() && OwnStaff::IsOwn(*staffMember);
    StaffCardExtras::ShowWork(*this, *staffMember, isOwn);
    const View screen = *this;
    screen["tabs"].Option(0).Show(isOwn || screen["report"].IsShown() || screen["career"].IsShown());
    screen["tabs"].Choose(screen["tabs"].Chosen());
}

void MyStaffDataCard::UpdateIdentity()
{
    constexpr const char* kNoClubsColour = "3A3A3A";
    const View screen = *this;
    Staff& person = *staffMember;
    Club* club = person.GetClub();
    const std::string title = StaffNotes::TitleOf(person);
    screen["page"]["subtitle"].Text(club ? club->_clubName : "");
    screen["stage"].Tone(Utils::HexToColor(club ? club->_color1 : kNoClubsColour));
    StaffViews::ShowFace(screen["face"], &person);
    StaffViews::ShowFigure(screen["figure"], &person);
    if (screen["nobody"].Show(!StaffController::IsReal(&person)).IsShown())
        StaffViews::ShowFace(screen["nobody"], &person);
    for (const char* id : {"name", "bigName"})
        screen[id].Text(person._name);
    for (const char* id : {"flag", "bigFlag"})
        screen[id].As<Flag>().SetCountry(person._countryID);
    for (const char* id : {"nation", "bigNation"})
        screen[id].Text(Utils::GetNationality(person._countryID));
    for (const char* id : {"rating", "bigRating"})
        screen[id].Value(person.GetRating());
    for (const char* id : {"role", "roleAndAge"})
        screen[id].Term("StaffRoleAndAge", title, person.GetAge());
    screen["bigBadge"].Show(club).As<ClubBadge>().SetBadge(club);
    screen["employer"].Show(club).Text(club ? club->_clubName : "");
    screen["employer"]["caption"].Show(StaffController::IsReal(&person));
    screen["employer"]["caption"].Term("JoinedTheClubOn", person.GetContractStartDateString());
    screen["badge"].As<ClubBadge>().SetBadge(club);
}

void MyStaffDataCard::UpdateContract()
{
    const View screen = *this;
    Staff& person = *staffMember;
    const bool isEnding = person.GetContractExpiryYear() <= DateManager::gameDate.Year();
    const bool hasContract = person.GetClub() && StaffController::IsReal(&person);
    screen["status"].Show(StaffController::IsReal(&person)).As<ContractStatusColour>().SetContractStatus(&person);
    std::vector<View::Fact> facts;
    if (hasContract)
        facts = {{"StaffWeeklyWage", Utils::GetFormattedCurrency(person.Wage())},
                 {"StaffContractEnds", person.GetContractExpiryYearString(), isEnding ? "bad" : ""}};
    screen["terms"].Show(hasContract).Facts(facts);
    facts.insert(facts.begin(), {"PlayerInfoAge", person.GetAge()});
    screen["inBrief"].Facts(facts);
    screen["standIn"].Show(!StaffController::IsReal(&person));
    screen["morale"].Value(person._morale);
    screen["trend"].Value(person._moraleChange);
    screen["agent"].Show(StaffController::IsReal(&person)).Text(Utils::GetAgentName(&person, false));
    screen["agentFace"].As<Avatar>().SetFromSeed(Utils::GetAgentAvatar(&person, false));
}

void MyStaffDataCard::UpdateQualification()
{
    const View screen = *this;
    const Staff& person = *staffMember;
    const std::string held = StaffNotes::QualificationAt(person.GetRating(), person);
    const std::string next =
        StaffNotes::QualificationAt(person.GetRating() + Staff::maxStaffTrainingStatIncrease, person);
    const bool canTrain = CanAct() && OwnStaff::CanBeTrained(person);
    screen["licence"].Text(held).Icon(StaffNotes::IsFootballMan(person) ? "whistle" : "study");
    screen["licence"]["caption"].Show(canTrain && next != held).Term("StaffCourseLeadsTo", next);
    screen["studying"].Show(TickerTapeList::IsStaffTrainingInProgress(&person));
    screen["train"].Show(canTrain);
}

void MyStaffDataCard::UpdateBoardReport()
{
    const View screen = *this;
    const Staff& person = *staffMember;
    const bool isCandidate =
        CanAct() && !OwnStaff::IsOwn(person) && StaffController::IsReal(&person) && person._clubID != Staff::kRetired;
    screen["approach"].Show(isCandidate).Style(_quickHire ? "" : "primary");
    screen["quickHire"].Show(_quickHire.has_value());
    if (screen["quickTerms"].Show(_quickHire.has_value()).IsShown())
        ShowQuickTerms();
    screen["means"].Show(isCandidate);
    if (!screen["report"].Show(isCandidate).IsShown())
        return;

    screen["report"].Term(User().userRole == UserRole::Chairman ? "StaffReportToChairman" : "StaffReport");
    const bool isFree = !person.GetClub() || StaffTransferMarket::HasHadBidAccepted(&person);
    screen["approach"].Term(isFree ? "Offer Contract" : "Make Approach");
    const char* obstacle = StaffRecruitment::ObstacleToApproach(person);
    screen["approach"].OffUnless(!obstacle, obstacle ? engine::Terms::Get(obstacle) : "");
    ShowSpendingPower(screen["budgets"], SpendingOn::Staff);
    screen["findings"].Rows(StaffNotes::BoardReport(*staffMember, _soughtFor),
                            [](View row, const StaffNotes::Finding& finding) {
                                constexpr std::pair<const char*, const char*> kSigns[] = {
                                    {"check", "good"}, {"info", "muted"}, {"alert", "warn"}};
                                const auto [icon, tone] = kSigns[static_cast<int>(finding.verdict)];
                                row["sign"].Icon(icon).Style(tone);
                                row["words"].Text(finding.text);
                            });
}

/// He signs at a press, so all that it takes is said here, in the words of the talks.
void MyStaffDataCard::ShowQuickTerms()
{
    const View screen = *this;
    const StaffRecruitment::QuickHireCosts costs = StaffRecruitment::CostsOf(*staffMember, *_quickHire);
    const char* total = User().userRole == UserRole::Chairman ? "TalksPaidAtOnce" : "TalksThisSeason";
    screen["offer"].Facts({{"StaffWeeklyWage", Cash(_quickHire->wage)}, {"StaffYears", _quickHire->term}});
    screen["offerCosts"].Facts({{"TalksAgentFee", Cash(costs.agentFee)},
                                {"TalksSigningOnFee", Cash(costs.signingOnFee)},
                                {total, Cash(costs.signing.Total()), costs.signing.IsOverFunds() ? "bad" : ""}});
    const std::string need = StaffRecruitment::WhatRoleNeeds(staffMember->_position);
    screen["quickHire"].OffUnless(need.empty(), need);
    const bool disappoints = MoraleManager::WouldDisappoint(*staffMember, staffMember->_position);
    const std::string caution =
        !need.empty() ? ""
                      : engine::Terms::Join(disappoints ? engine::Terms::Get("StaffBelowOurLevel") : "",
                                            costs.signing.IsOverFunds() ? CautionOfCost(costs.signing).Text() : "");
    screen["offerCaution"].Show(!caution.empty()).Text(caution);
}

void MyStaffDataCard::UpdateButtons()
{
    const View screen = *this;
    Staff& person = *staffMember;
    const bool isOwn = CanAct() && OwnStaff::IsOwn(person), isEmployee = isOwn && OwnStaff::IsEmployee(person);
    const bool isManager = isOwn && person._position == StaffType::Manager;
    const bool hasColleagues = canScroll && OwnStaff::Neighbour(person, 1);
    screen["previous"].Show(hasColleagues);
    screen["next"].Show(hasColleagues);
    screen["meet"].Show(isManager).Style(isEmployee ? "primary" : "");
    screen["replace"].Show(isOwn && !isEmployee);
    screen["renew"].Show(isOwn && OwnStaff::CanOfferContract(person));
    screen["newRole"].Show(isOwn && OwnStaff::IsAlternativeRoleAvailable(person));
    screen["promote"].Show(isOwn && OwnStaff::CanBePromoted(person));
    screen["demote"].Show(isOwn && OwnStaff::IsInterimManager(person));
    screen["cheerUp"]
        .Show(isOwn && OwnStaff::CanBeCheeredUp(person))
        .Coins(StoreManager::GetBasePrice(StoreManager::PurchaseID::MoraleBoost));
    screen["terminate"].Show(isEmployee);
}

void MyStaffDataCard::OnQuickHire()
{
    if (!_quickHire || !StaffRecruitment::OnQuickHire(*staffMember, *_quickHire))
        return;
    PanelManager::DismissOverlays();
    Show::HomeScreen();
    Show::QuickHireMessage(staffMember);
}

void MyStaffDataCard::OnDemoteStaffMember()
{
    MyClub()->_staffController->RestoreManagerToAssistantManager();
    if (OwnStaff::IsInterimManager(*staffMember))
        TickerTapeList::ShowWarning(
            MyClub(), Utils::StringFormat(engine::Terms::Get("E_InterimManagerReturns"), SpokenName(*staffMember)));
    Dismiss();
}

void MyStaffDataCard::Scroll(int direction) { SetStaff(OwnStaff::Neighbour(*staffMember, direction), canScroll); }
