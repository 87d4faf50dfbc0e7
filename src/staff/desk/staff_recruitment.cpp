#include "staff/desk/staff_recruitment.h"

#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "show/notices.h"
#include "show/staff.h"
#include "squad/tactics/managers_demands.h"
#include "staff/desk/desk_words.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/market/staff_filter.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using Control = RUDUser::ManagerControl;

/// For the assistants, both seats and the offers for either.
int SeatsLeft(StaffType role)
{
    const StaffController& staff = *MyClub()->_staffController;
    const int vacant = Staff::IsAssistantRole(role)
                           ? staff.IsVacant(StaffType::AssistantManager1) + staff.IsVacant(StaffType::AssistantManager2)
                           : staff.IsVacant(role);
    return vacant - StaffTransferMarket::NumOpenOffersForStaffInThisRole(role);
}

bool HasVacancyFor(const Staff& person)
{
    return std::ranges::any_of(person.GetPotentialRolesForStaff(),
                               [](StaffType role) { return MyClub()->_staffController->IsVacant(role); });
}

/// There is no answer to wait for when the user walked out of the talks.
void ShowWaitingForResponseWarning(const Staff& candidate)
{
    Desk::ClubSays(StaffTransferMarket::IsWeighingTerms(candidate) ? "OfferForStaffMemberPending"
                                                                   : "TalksWithStaffBrokenOff");
}

/// A free man who hasn't our offer on his table can be met again.
bool HasHeardTerms(const Staff& candidate)
{
    StaffTransferState state{};
    StaffTransferMarket::IsPlayerBidOpen(&candidate, state);
    return StaffTransferMarket::IsWeighingTerms(candidate) ||
           (candidate.GetClub() && state == StaffTransferState::wagesProposed);
}

void ApproachHisClub(Staff& candidate)
{
    if (StaffTransferMarket::HasHadBidAccepted(&candidate))
        Show::StaffRoles(&candidate);
    else if (!StaffRecruitment::HearsOffers(candidate))
        Desk::AgentSays(candidate, "NotAcceptingOffersFromYouAtThisTime");
    else
        StaffRecruitment::GoToCompensation(candidate);
}

/// He names the areas that he wants to run, the mildest demand first. Who would only send people away has nothing to
/// ask for where there is nobody.
void InterviewManager(Staff& candidate)
{
    using enum TickerTapePanelType;
    constexpr std::pair<Control, TickerTapePanelType> kDemands[] = {
        {Control::ReleaseStaff, ManagerIntDemandsStaffLeave},
        {Control::HireMajorStaff, ManagerIntDemandsHireKeyStaff},
        {Control::HireMinorStaff, ManagerIntDemandsHireKeyStaff2},
        {Control::Philosophy, ManagerIntDemandsPhil},
        {Control::Youth, ManagerIntDemandsYouth},
        {Control::TeamSelection, ManagerIntDemandsSelection},
    };
    const Control control = StaffRecruitment::InterviewScore(candidate);
    const int role = static_cast<int>(StaffType::Manager), score = static_cast<int>(control);
    if (control == Control::None || (control == Control::ReleaseStaff && StaffWhoMakeWay(*MyClub(), control).empty()))
        return TickerTapeList::NewMessage(&candidate, ManagerIntInterested, "", "ButtonOkay", 0, role, score);
    TickerTapeList::NewMessage(&candidate, ManagerIntDemandIntro, "", "ButtonOkay");
    for (const auto& [area, demand] : kDemands)
        if (control <= area)
            TickerTapeList::NewMessage(&candidate, demand, "", "ButtonOkay");
    TickerTapeList::NewMessage(&candidate, ManagerIntSummary, "Decline", "AGREE", 0, role, score);
}

/// A coach doesn't talk money: his board meets a modest demand, and comes near to any other.
struct BoardsWage
{
    BoardsWage(Staff& candidate, StaffType role)
    {
        int minimum = 0;
        candidate.GetNewMinimumAndAgentDemands(MyClub(), role, demand, minimum);
        const int advised = FinanceController::GetBoardRecommendWageForStaffFromClub(&candidate, MyClub(), role);
        isModest = demand < Utils::RoundFigure(static_cast<float>(advised));
    }

    int Lowest() const { return isModest ? Of(1) : Of(0.9f); }
    int Draw() const { return isModest ? Of(1) : Of(engine::Random::Real(0.9f, 1.1f)); }
    int Of(float share) const { return Utils::RoundFigure(share * static_cast<float>(demand)); }

    int demand = 0;
    bool isModest = false;
};

bool CanBoardPay(int wage)
{
    constexpr float kLeeway = 1.12f;
    return MyClub()->_financeController->GetProjectedSurplusDeficitWithThreshold(kLeeway, kLeeway) >=
           std::int64_t{wage} * DateManager::GetWeeksUntilEndOfSeason();
}

void RefuseForWages(Staff& candidate)
{
    const bool isElsewhere = candidate.GetClub() && !OwnStaff::IsOwn(candidate);
    Letter{.kind = isElsewhere ? MailType::YourTransferBlocked : MailType::BoardBlocksContractBudget,
           .staff = &candidate,
           .urgency = Urgency::None,
           .expiry = 5}
        .Send();
    Show::Notification(engine::Terms::Get("StaffBoardRefusesTitle"), engine::Terms::Get("StaffBoardRefuses"), false);
}

void LetBoardMakeOffer(Staff& candidate, StaffType role)
{
    const int wage = BoardsWage(candidate, role).Draw();
    if (!CanBoardPay(wage))
        RefuseForWages(candidate);
    else
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::DirectorBidMadeFreeStaff, "No Thanks", "ButtonOkay",
                                   TickerTapeList::kFirst, candidate._staffID, wage, static_cast<int>(role));
}

/// His influence would be gone before the board says that it can't pay.
void AskCoachForInfluence(Staff& candidate, StaffType role)
{
    if (CanBoardPay(BoardsWage(candidate, role).Lowest()))
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::DirectorPlayerNeedsPersuading, "No Thanks", "BtnYes",
                                   TickerTapeList::kFirst, -1, candidate._staffID, static_cast<int>(role));
    else
        RefuseForWages(candidate);
}
}

Staff* StaffRecruitment::ObjectingManager(const Staff& candidate)
{
    constexpr int kGulf = 10, kBeyondDoubt = 75;
    Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    const bool objects = HasHiredManager() && StaffController::IsKeyRole(candidate.GetStaffRole(true)) &&
                         StaffController::IsReal(manager) && candidate.GetRating() + kGulf < manager->GetRating() &&
                         candidate.GetRating() <= kBeyondDoubt;
    return objects && !Desk::IsPaidFor(candidate) ? manager : nullptr;
}

std::string StaffRecruitment::WhatRoleNeeds(StaffType role)
{
    const StaffController& staff = *MyClub()->_staffController;
    if (role == StaffType::OverseasScout && !staff.AreFacilitiesGoodEnoughForOverseasScout())
        return Desk::Words("ScoutFacilitiesLevelRequired", Club::ScoutingLevelRequiredForOverseasScout);
    if (role == StaffType::YouthScout && !staff.AreFacilitiesGoodEnoughForYouthScout())
        return Desk::Words("ScoutFacilitiesLevelRequired", Club::ScoutingLevelRequiredForYouthScout);
    if (role == StaffType::U23Manager && !staff.AreFacilitiesGoodEnoughForU23Squad())
        return Desk::Words("AcademyLevelRequired", Club::YouthLevelRequiredForU23Squad);
    if (role == StaffType::U23Manager && !staff.AreFinancesGoodEnoughForU23Squad())
        return Desk::Words("U23ManagerFinanceInsufficient");
    return {};
}

bool StaffRecruitment::CheckFacilities(StaffType role)
{
    const std::string need = WhatRoleNeeds(role);
    if (!need.empty())
        TickerTapeList::ShowWarning(MyClub(), need);
    return need.empty();
}

/// Only the bank can keep a club from filling a seat that it can't do without.
bool StaffRecruitment::CheckSpending(StaffType role)
{
    const UserMessageData& story = User().userMessageData;
    const bool isIntegral = StaffTransferMarket::IsIntegralStaffRole(role);
    const bool isBlocked = isIntegral ? story.IsSpendingLocked()
                                      : User().userRole != UserRole::Chairman && story.DaysOverTransferBudget > 0;
    if (isBlocked)
        Desk::ClubSays(isIntegral ? "BankBlockSpend" : "BoardBlocksOffers");
    return !isBlocked;
}

std::vector<StaffType> StaffRecruitment::RolesOnOffer(const Staff& person)
{
    const auto isHis = [&](StaffType role) {
        const StaffType held = person._position;
        return OwnStaff::IsOwn(person) &&
               (role == held || (Staff::IsAssistantRole(role) && Staff::IsAssistantRole(held)));
    };
    std::vector<StaffType> roles;
    for (const StaffType role : person.GetPotentialRolesForStaff())
        if (role != StaffType::AssistantManager2 && !isHis(role) && SeatsLeft(role) > 0)
            roles.push_back(role);
    std::ranges::sort(roles);
    std::ranges::stable_sort(roles, std::greater(),
                             [&](StaffType role) { return engine::Truncate(person.GetRatingForRole(role)); });
    return roles;
}

/// The support staff may be approached at any time.
static bool IsTooLateToday(const Staff& candidate)
{
    return TransferMarket::HasReachedMaxDailyOffers() && !StaffController::IsSupportRole(candidate.GetStaffRole(true));
}

/// The user's influence makes a man listen to a club that is too small for him, but not to one where he has nothing to
/// gain, nor to talk of a job that isn't his.
static bool CanBeWonOver(const Staff& candidate)
{
    return std::ranges::any_of(StaffRecruitment::RolesOnOffer(candidate), [&](StaffType role) {
        return candidate.GetApproachResponseForRole(MyClub(), role, true) != Staff::ClubApproachResponse::NotInterested;
    });
}

/// Nobody is sent to build for a second-best post while the candidate's own is merely taken.
static std::string WhoHoldsHisOnlyPost(const Staff& candidate)
{
    const std::vector<StaffType> roles = StaffRecruitment::RolesOnOffer(candidate);
    const bool hasPost =
        std::ranges::any_of(roles, [](StaffType role) { return StaffRecruitment::WhatRoleNeeds(role).empty(); });
    return hasPost ? "" : StaffNotes::WhoIsInHisWay(candidate);
}

/// Who is asked about another post than his own hears which one he declines: he may well come in his own.
static void TurnDown(Staff& candidate, const std::vector<StaffType>& posts)
{
    using enum TickerTapePanelType;
    const StaffType his = candidate._position;
    const bool isAnother =
        posts.size() == 1 && posts[0] != his && !(Staff::IsAssistantRole(posts[0]) && Staff::IsAssistantRole(his));
    TickerTapeList::NewMessage(
        Utils::GetAgent(&candidate),
        candidate.GetClub() && !isAnother ? StaffMemberNotInterested : NoInterestInJoiningClubOfYourSize, "",
        "ButtonOkay", TickerTapeList::kFirst, candidate._staffID, isAnother ? static_cast<int>(posts[0]) : -1);
}

/// Whoever persuades manager or agent first would pay for nothing.
static bool IsOutOfReach(const Staff& candidate)
{
    int fee = 0;
    return candidate.GetClub() && !StaffTransferMarket::HasHadBidAccepted(&candidate) &&
           (!StaffRecruitment::HearsOffers(candidate) ||
            candidate.GetCompensationValue(MyClub(), fee) == Staff::StaffCompensationResponse::RejectOffer);
}

void StaffRecruitment::OnMakeApproach(Staff& candidate)
{
    PaidApproach::SetupPaidForBidRole = StaffType::Max; // left over if the user would not pay for somebody else
    const StaffType role = candidate.GetStaffRole(true);
    if (HasHeardTerms(candidate))
        return ShowWaitingForResponseWarning(candidate);
    if (!CheckSpending(role))
        return;
    Staff* manager = ObjectingManager(candidate);
    const bool isAgentCross = !StaffController::IsSupportRole(role) && Utils::HasAgentLostConfidenceInYou(&candidate) &&
                              !Desk::IsPaidFor(candidate);
    if (!HasVacancyFor(candidate))
        Desk::ClubSays("NoRolesAvailable");
    else if (RolesOnOffer(candidate).empty())
        Desk::ClubSays("MadeOfferForThisRoleAlready",
                       engine::SmallInitial(StaffController::GetStaffRoleString(candidate.GetStaffType())));
    else if (const std::string holder = WhoHoldsHisOnlyPost(candidate); !holder.empty())
        TickerTapeList::ShowWarning(MyClub(), holder);
    else if ((manager || isAgentCross) && !CanBeWonOver(candidate))
        TurnDown(candidate, RolesOnOffer(candidate)); // before the user pays to be heard
    else if ((manager || isAgentCross) && IsOutOfReach(candidate))
        ApproachHisClub(candidate);
    else if (manager)
        TickerTapeList::ShowWarning(manager, Desk::Words("ManagerNoHire"), &candidate, false);
    else if (IsTooLateToday(candidate))
        Desk::ClubSays("NoMoreOffersCanBeMadeToday");
    else if (isAgentCross)
        Desk::AgentSays(candidate, "AgentBusy");
    else if (candidate.GetClub())
        ApproachHisClub(candidate);
    else
        Show::StaffRoles(&candidate);
}

bool StaffRecruitment::HearsOffers(const Staff& candidate)
{
    constexpr int kMostBids = 3;
    return !candidate.GetClub() || StaffTransferMarket::HasHadBidAccepted(&candidate) ||
           StaffTransferMarket::GetNumPlayerBids(&candidate) < kMostBids;
}

const char* StaffRecruitment::ObstacleToApproach(const Staff& candidate)
{
    if (!HearsOffers(candidate))
        return "ApproachOffersClosed";
    return IsTooLateToday(candidate) ? "NoMoreOffersCanBeMadeToday" : nullptr;
}

void StaffRecruitment::GoToCompensation(Staff& candidate)
{
    using enum TickerTapePanelType;
    Club* hisClub = candidate.GetClub();
    int fee = 0;
    const auto answer = candidate.GetCompensationValue(MyClub(), fee);
    if (answer == Staff::StaffCompensationResponse::RejectOffer)
        return TickerTapeList::NewMessage(hisClub, StaffApproachDeclined, "", "ButtonOkay", TickerTapeList::kFirst,
                                          candidate._staffID);
    const bool isUsualFee = answer == Staff::StaffCompensationResponse::AcceptOffer;
    TickerTapeList::NewMessage(isUsualFee && User().userRole == UserRole::Coach ? MyClub() : hisClub,
                               isUsualFee ? StaffUnderContractDiscussedCompensation : StaffApproachBigComp, "Reject",
                               "Accept", TickerTapeList::kFirst, candidate._staffID, fee);
}

void StaffRecruitment::OnDoGoToSalary(Staff& candidate, StaffType role)
{
    using enum TickerTapePanelType;
    using enum Staff::ClubApproachResponse;
    if (!CheckFacilities(role))
        return;
    constexpr int kFirst = TickerTapeList::kFirst;
    const int agent = Utils::GetAgent(&candidate), id = candidate._staffID, seat = static_cast<int>(role);
    const auto answer = candidate.GetApproachResponseForRole(MyClub(), role);
    if (answer == Interested && role == StaffType::Manager)
        InterviewManager(candidate);
    else if (answer == Interested)
        OnDoGoToTerms(candidate, role, Control::None);
    else if (answer == Persuadable && User().userRole == UserRole::Coach)
        AskCoachForInfluence(candidate, role);
    else if (answer == Persuadable && role != StaffType::Manager && !Talks::CanAffordWages(0, true))
        Desk::ClubSays("BoardBlocksOffers"); // which signs only a manager beyond its budgets
    else if (answer == Persuadable)
        TickerTapeList::NewMessage(agent, ThanksPersuade, "ButtonOkay", "Persuade", kFirst, id, seat, 0);
    else
        TurnDown(candidate, {role});
}

/// A big name at a small club asks for much, a forceful man for more, and so does one who has a job.
RUDUser::ManagerControl StaffRecruitment::InterviewScore(const Staff& candidate)
{
    const int standing = engine::Truncate(candidate.GetRatingForRole(StaffType::Manager)) + candidate._personality;
    const int score = engine::Truncate(MyClub()->GetClubAttractiveness() + 10 - static_cast<float>(standing));
    return static_cast<Control>(std::clamp(score - (candidate.GetClub() ? 2 : 0), 0, static_cast<int>(Control::None)));
}

void StaffRecruitment::OnDoGoToTerms(Staff& candidate, StaffType role, Control interviewConditions)
{
    if (role == StaffType::Manager)
        User().managerInterviewConditions = interviewConditions;
    if (User().userRole == UserRole::Coach)
        LetBoardMakeOffer(candidate, role);
    else
        Show::StaffContractTalks(&candidate, role);
}

void StaffRecruitment::ResumePaidApproach(Staff& person)
{
    if (!Desk::IsPaidFor(person))
        return;
    const bool isOwn = OwnStaff::IsOwn(person);
    if (std::exchange(PaidApproach::SetupPaidForBid, false))
    {
        const StaffType role = std::exchange(PaidApproach::SetupPaidForBidRole, StaffType::Max);
        if (isOwn)
            Show::StaffContractTalks(&person, person._position);
        else if (role == StaffType::Max)
            OnMakeApproach(person);
        else
            OnDoGoToSalary(person, role);
    }
    else if (isOwn && std::exchange(PaidApproach::SetupPaidForNewRole, false))
        OwnStaff::OnOfferNewRole(person);
}

/// While the post that he has had so far is taken, he is asked about the best of the others, if he'd have it.
static StaffType PostInTalks(const Staff& candidate)
{
    const std::vector<StaffType> roles = StaffRecruitment::RolesOnOffer(candidate);
    const bool isOwnOpen = std::ranges::find(roles, candidate._position) != roles.end();
    const bool mayTakeOther =
        !isOwnOpen && !roles.empty() && !StaffRecruitment::CanQuickHire(candidate) &&
        candidate.GetApproachResponseForRole(MyClub(), roles.front()) != Staff::ClubApproachResponse::NotInterested;
    return mayTakeOther ? roles.front() : isOwnOpen ? candidate._position : StaffFilter::UsualRoleOf(candidate);
}

int StaffRecruitment::WageAsked(Staff& candidate, StaffType role)
{
    int agentsDemand = 0, least = 0;
    const bool isAnyRole = role == StaffType::Max || CanQuickHire(candidate);
    candidate.GetNewMinimumAndAgentDemands(MyClub(), isAnyRole ? PostInTalks(candidate) : role, agentsDemand, least);
    return CanQuickHire(candidate) ? least : agentsDemand;
}

bool StaffRecruitment::CanQuickHire(const Staff& candidate)
{
    return StaffController::IsSupportRole(candidate._position) && !candidate.GetClub() &&
           candidate._clubID != Staff::kRetired && MyClub()->_staffController->IsVacant(candidate._position);
}

std::optional<StaffRecruitment::QuickHire> StaffRecruitment::DrawQuickHire(Staff& candidate)
{
    if (!CanQuickHire(candidate))
        return std::nullopt;
    return QuickHire{.wage = WageAsked(candidate), .term = engine::Random::Between(1, 2)};
}

StaffRecruitment::QuickHireCosts StaffRecruitment::CostsOf(Staff& candidate, QuickHire offer)
{
    const int agentFee = FinanceController::GetAgentFee(offer.wage, offer.term, Utils::GetAgent(&candidate));
    const int signingOnFee = FinanceController::GetSigningOnFee(offer.wage, offer.term, false);
    return {agentFee, signingOnFee, {std::int64_t{agentFee} + signingOnFee, offer.wage}};
}

bool StaffRecruitment::OnQuickHire(Staff& candidate, QuickHire offer)
{
    if (!CanQuickHire(candidate) || !CheckFacilities(candidate._position))
        return false;
    MyClub()->_staffController->Hire(candidate, offer.wage, 0, offer.term, -1);
    return true;
}
