// A manager comes, wants things for himself, and goes.

#include "messages/dialogues/table/row.h"

#include "engine/core/random.h"
#include "show/staff.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/tactics/managers_demands.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/staff_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace dialogue
{
namespace
{
/// Nobody has to make way where caretakers stand in. Of the academy manager he speaks later.
Values WhoWouldGo(const Talk& talk)
{
    const auto wanted =
        std::min(StaffRecruitment::InterviewScore(talk.SpeakingStaff()), RUDUser::ManagerControl::ReleaseStaff);
    std::vector<std::string> names;
    for (const Staff* leaver : StaffWhoMakeWay(OurClub(), wanted))
        if (leaver->_position != StaffType::AcademyManager)
            names.push_back(SpokenName(*leaver));
    Require(!names.empty());
    return {engine::Terms::List(names)};
}

const char* WhatHeSaysOfBackroom(const Talk&)
{
    return InPost(StaffType::AcademyManager) ? nullptr : "ManagerIntDemandsHireKeyStaff2Vacant";
}

Values AcademyManagerWhoWouldGo(const Talk&)
{
    const Staff* leaver = InPost(StaffType::AcademyManager);
    return leaver ? Values{SpokenName(*leaver)} : Values{};
}

void GoOnToTerms(Talk& talk)
{
    talk.Open(Show::StaffTerms, &talk.SpeakingStaff(), static_cast<StaffType>(talk.param1), talk.param2);
}

void AskOnceMore(Talk& talk) { Ask(talk.Speaker(), ManagerIntSummary2, "Decline", "AGREE", talk.param1, talk.param2); }
void SpeakUpForManager(Talk&) { MoraleManager::UpdateBoardConfidenceInManager(5); }
void NoteThreat(Talk&) { Memory().ManagerQuitThreatInterferenceIssued = true; }
Values ForWantOfStaff(const Talk&) { return {engine::Terms::Get("ManagerQuitsNoStaff")}; }

void ResignInPublic(Talk& talk)
{
    const Staff& manager = talk.SpeakingStaff();
    SpeakerLeaves(talk);
    Print(NewsPaperHeadline::ManagerResigns, manager._staffID, OurClub()._clubID);
}

void GrantRise(Talk& talk) { talk.SpeakingStaff().SetWage(static_cast<float>(talk.param1)); }

/// One manager in five walks out over it, and two in five of those who were unhappy already.
void RefuseRise(Talk& talk)
{
    Staff& manager = talk.SpeakingStaff();
    if (engine::Random::Below(0, 100) >= (manager._morale < 50 ? 40 : 20))
    {
        MoraleManager::AdjustStaffMorale(&manager, -50);
        return;
    }
    ResignInPublic(talk);
    MoraleManager::UpdateBoardConfidenceInYou(-40);
    MoraleManager::UpdateFansConfidenceInYou(-40);
}

Values UnwantedColleague(const Talk& talk)
{
    Staff& colleague = OurStaff(talk.param1);
    return {Within(Utils::GetRoleString(&colleague, false)), SpokenName(colleague),
            MoneyText(colleague.GetDefaultSeverance())};
}

template <bool Another>
const char* WhatHeSaysOfColleague(const Talk& talk)
{
    if (OurStaff(talk.param1).GetDefaultSeverance() > 0)
        return Another ? "ManagerStaffNotWanted2" : "ManagerStaffNotWanted";
    return Another ? "ManagerStaffNotWanted2Free" : "ManagerStaffNotWantedFree";
}

void PayColleagueOff(Talk& talk) { Dismiss(OurStaff(talk.param1), true); }

/// A strong character won't take no for an answer where his closest colleagues are concerned.
void KeepColleague(Talk& talk)
{
    const StaffType role = OurStaff(talk.param1).GetStaffRole(true);
    if (talk.SpeakingStaff()._personality > 3 && (Staff::IsAssistantRole(role) || role == StaffType::HeadCoach))
        Ask(talk.Speaker(), ManagerDemandsStaffTermination, "Refuse", "Accept", talk.param1);
    else
        Tell(talk.Speaker(), ManagerStaffTerminationRejected);
}

void KeepColleagueAgain(Talk& talk)
{
    if (OurStaff(talk.param1).GetRating() < talk.SpeakingStaff().GetRating() - 4)
        return Ask(talk.Speaker(), ManagerThreatensQuitStaffTermination, "Refuse", "AGREE", talk.param1);
    MoraleManager::AdjustStaffMoraleByPercentage(&OurClub(), StaffType::Manager, -30);
    Tell(talk.Speaker(), ManagerFuriousWithNoStaffTermination, talk.param1);
}

void CallHisBluff(Talk& talk)
{
    TickerTapeList::RemoveEntriesFromStaff(&talk.SpeakingStaff());
    Tell(talk.Speaker(), ManagerResignsStaffTermination);
}

Values WeakSupportStaff(const Talk&)
{
    std::vector<std::string> names;
    for (const Staff* member : OurClub()._staffController->GetLowRatedStaff())
        names.push_back(Utils::StringFormat(engine::Terms::Get("SquadWithPart"), SpokenName(*member),
                                            Within(Utils::GetRoleString(member->GetStaffRole(true)))));
    Require(!names.empty());
    return {engine::Terms::Row(names)};
}

Values EmptyKeyPosts(const Talk&)
{
    std::vector<std::string> posts;
    for (const StaffType role : OurClub()._staffController->GetKeyStaffRolesUnfilled())
        posts.push_back(Within(Utils::GetRoleString(role)));
    Require(!posts.empty());
    return {engine::Terms::Row(posts)};
}
}

// clang-format off
constinit const Rows kManagerOnHisJob = {
    Row(ManagerIntInterested, Who::Outsider).Gladly().Accept(GoOnToTerms),
    Row(ManagerIntDemandIntro, Who::Outsider),
    Row(ManagerIntDemandsPhil, Who::Outsider).With(SpeakersStyle),
    Row(ManagerIntDemandsStaffLeave, Who::Outsider).With(WhoWouldGo),
    Row(ManagerIntDemandsHireKeyStaff, Who::Outsider),
    Row(ManagerIntDemandsHireKeyStaff2, Who::Outsider).Text(WhatHeSaysOfBackroom).With(AcademyManagerWhoWouldGo),
    Row(ManagerIntDemandsYouth, Who::Outsider),
    Row(ManagerIntDemandsSelection, Who::Outsider),
    Row(ManagerIntSummary, Who::Outsider).Accept(GoOnToTerms).Decline(AskOnceMore),
    Row(ManagerIntSummary2, Who::Outsider).Accept(GoOnToTerms),
    Row(ManagerThanks, Who::Manager).Gladly(),
    Row(ManagerIntroduction, Who::Manager).Gladly().Accept(ShowManager),
    Row(ManagerQuestionsYourAbility, Who::Manager).Crossly().Accept(ShowManager),

    Row(ManagerContractUp, Who::Manager).Until(Renews).Accept(ShowManager),
    Row(ManagerContractReq, Who::Manager).Until(Renews),
    Row(ManagerWantsImprovedDeal, Who::Manager).Until(Renews).Crossly().With(Sum<1>).Accept(GrantRise).Decline(RefuseRise),
    Row(ManagerRequestsSupport, Who::Manager).Accept(SpeakUpForManager),
    Row(ManagerUnhappyAtYou, Who::Manager).Crossly().Text("ManagerUnhappyatyou"),
    Row(ManagerUnhappyAtBudgetCut, Who::Manager).Crossly().Text("ManagerUnhappyatBudgetCut").When(IsAboutOurStaff),

    Row(ManagerStaffNotWanted, Who::Manager).Text(WhatHeSaysOfColleague<false>).With(UnwantedColleague)
        .Accept(PayColleagueOff).Decline(KeepColleague),
    Row(ManagerStaffNotWanted2, Who::Manager).Text(WhatHeSaysOfColleague<true>).With(UnwantedColleague)
        .Accept(PayColleagueOff).Decline(KeepColleague),
    Row(ManagerStaffTerminationRejected, Who::Manager),
    Row(ManagerDemandsStaffTermination, Who::Manager).Crossly().With(OurStaffName).Accept(PayColleagueOff)
        .Decline(KeepColleagueAgain),
    Row(ManagerFuriousWithNoStaffTermination, Who::Manager).Crossly(),
    Row(ManagerThreatensQuitStaffTermination, Who::Manager).Crossly().When(IsAboutOurStaff).Accept(PayColleagueOff)
        .Decline(CallHisBluff),
    Row(ManagerResignsStaffTermination, Who::Manager).Crossly().Accept(ResignInPublic),
    Row(StaffNotGoodEnough, Who::Manager).With(WeakSupportStaff),
    Row(KeyStaffInPlace, Who::Manager).Crossly().Text("KeyStaffNotInPlace").With(EmptyKeyPosts),

    Row(ManagerQuitThreatInterference, Who::Manager).Crossly().Accept(NoteThreat),
    Row(ManagerQuitsInterference, Who::Manager).Crossly().Accept(SpeakerLeaves),
    Row(ManagerQuitsNoInvestmentAndBehindTarget, Who::Manager).Crossly().Text("ManagerQuitsnoinvestmentandbehindtarget")
        .Accept(SpeakerLeaves),
    Row(ManagerQuitsNoStaff, Who::Manager).Crossly().Text("ManagerQuitsGeneric").With(ForWantOfStaff)
        .Accept(SpeakerLeaves),
    Row(ManagerResignsUnhappy, Who::Manager).Crossly().Accept(SpeakerLeaves),
};
// clang-format on
}
