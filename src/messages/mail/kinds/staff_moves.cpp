// Staff who come, and staff whom another club wants. Of an approach the values are the fee and the wage that it offers.

#include "messages/mail/table/mail_row.h"

#include "show/staff.h"
#include "squad/morale/morale_manager.h"
#include "squad/tactics/managers_demands.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_approach.h"
#include "staff/market/staff_market_records.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/deals/signing_forecast.h"

namespace letters
{
namespace
{
Values HisPost(const Mail& mail) { return {Within(StaffNotes::TitleOf(TheStaff(mail)))}; }

/// The free text is the caretaker whose seat he takes, if there was one.
Values WhoMakesWay(const Mail& mail)
{
    return {mail._fixedString1.empty() ? "" : Phrase("MailCaretakerMakesWay", mail._fixedString1)};
}

/// And the user's to fill: a manager who has come since may choose for himself, and some posts need better facilities.
bool PostIsOpen(const Mail& mail)
{
    const auto post = static_cast<StaffType>(mail._value1);
    const bool isPost = MyClub() && mail._value1 >= 0 && post < StaffType::Max;
    return isPost && !dialogue::InPost(post) && !IsLeftToManager(post) && StaffRecruitment::WhatRoleNeeds(post).empty();
}
std::string LastDayToFillPost(const Mail& mail)
{
    return PostIsOpen(mail) ? StaffTransferMarket::WhoFills(static_cast<StaffType>(mail._value1)) : "";
}
Date LastDayToChoose(const Mail& mail)
{
    const auto post = static_cast<StaffType>(mail._value1);
    const std::optional<Date> day = PostIsOpen(mail) ? StaffTransferMarket::LastDayToFill(post) : std::nullopt;
    Require(day.has_value());
    return *day;
}
bool ClubWillFillPost(const Mail& mail) { return mail.GetLastDay().has_value(); }
bool NobodyAppliesAnyMore(const Mail& mail) { return ListedStaff(mail).empty(); }
bool PostAwaitsChoice(const Mail& mail)
{
    return ClubWillFillPost(mail) || (PostIsOpen(mail) && !NobodyAppliesAnyMore(mail));
}
/// For a key post the user can find somebody himself, whoever has applied. Support staff apply anew.
bool UserCanFillPost(const Mail& mail)
{
    return PostIsOpen(mail) &&
           (StaffController::IsKeyRole(static_cast<StaffType>(mail._value1)) || !NobodyAppliesAnyMore(mail));
}
Way MarketForPost(const Mail& mail) { return To(Show::StaffMarketForRole, static_cast<StaffType>(mail._value1)); }
std::string CostOfAppointment(const Mail& mail)
{
    if (mail._value3 <= 0)
        return "";
    const std::string words = Phrase("MailBoardsChoice", MoneyText(mail._value2), MoneyText(mail._value3));
    return words.substr(words.find_first_not_of(' '));
}
bool InterimIsWaiting(const Mail& mail) { return Memory().PromotedAssistantManagerToManager && StaffIsOurs(mail); }
std::string WhatOthersKeepForStaff(const Mail& mail)
{
    return OfficeOnShares(mail._value1, Utils::GetAgent(&TheStaff(mail)));
}

/// The first letter names the role in its third value. Those that follow keep it in the fifth, counted from 1.
StaffType RoleOffered(const Mail& mail)
{
    if (mail._mailType == StaffApproachRequest)
        return static_cast<StaffType>(mail._value3);
    return mail._value5 > 0 ? static_cast<StaffType>(mail._value5 - 1) : TheStaff(mail)._position;
}

StaffTransferOffer OfferOf(const Mail& mail)
{
    StaffTransferOffer offer;
    offer._club = &TheClub(mail);
    offer._feeAmount = mail._value1;
    offer._wageAmount = mail._value2;
    offer.role = RoleOffered(mail);
    return offer;
}

/// A club that has heard no looks elsewhere, and may have found somebody.
bool ApproachStands(const Mail& mail)
{
    return StaffIsOurs(mail) && !IsForOurClub(mail) && StaffTransferMarket::HasSeat(OfferOf(mail));
}

void WriteHimself(const Mail& about, MailType kind, int expiry, Urgency urgency, int wageWanted = 0)
{
    Staff& staff = TheStaff(about);
    Letter{.kind = kind,
           .sender = staff._name,
           .staff = &staff,
           .club = &TheClub(about),
           .values = {about._value1, about._value2, wageWanted, wageWanted ? 1 : 0,
                      static_cast<int>(RoleOffered(about)) + 1},
           .urgency = urgency,
           .expiry = expiry,
           .delay = 1}
        .Send();
}

void GrantApproach(Mail& mail) { StaffApproach::Grant(TheStaff(mail), OfferOf(mail)); }

/// A man whom the refusal unsettles takes it up with the user.
void RefuseApproach(Mail& mail)
{
    Staff& staff = TheStaff(mail);
    const StaffTransferOffer offer = OfferOf(mail);
    if (User().userRole == UserRole::Coach)
        return StaffApproach::TakeRefusal(staff, offer);
    StaffApproach::Reject(staff, offer);
    if (StaffApproach::IsUnsettledBy(staff, *offer._club))
        WriteHimself(mail, StaffApproachStaffRequest, 14, Urgency::MustBeAnswered);
}

void RefuseHisRequest(Mail& mail)
{
    Staff& staff = TheStaff(mail);
    if (StaffApproach::WouldWalkOutFor(staff, TheClub(mail)))
        StaffApproach::Resign(staff, OfferOf(mail));
    else if (User().userRole == UserRole::Coach)
        StaffApproach::AskDirectorForRise(staff, OfferOf(mail));
    else
        WriteHimself(mail, StaffWantsBetterDeal, 7, Urgency::MustBeAnswered, StaffApproach::DrawWageToStay(staff));
}

/// The third and fourth values are the wage and the years.
void PayHimToStay(Mail& mail)
{
    Staff& staff = TheStaff(mail);
    staff.SetWage(static_cast<float>(mail._value3));
    staff.ExtendContract(mail._value4, -1);
    MoraleManager::AdjustStaffMorale(&staff, 40);
}

std::string CostOfKeepingHim(const Mail& mail)
{
    return ApproachStands(mail) ? DueAtOnce(CostOfRenewal(TheStaff(mail), mail._value3, mail._value4)) : "";
}

/// Unhappy, he goes to any club that isn't far smaller. Otherwise he sees out his contract, and no more.
void RefuseToPayHim(Mail& mail)
{
    Staff& staff = TheStaff(mail);
    const bool isStepDown = TheClub(mail).GetClubRating() < OurClub().GetClubRating() - 5;
    if (staff._morale < 50 && !isStepDown)
        return StaffApproach::Resign(staff, OfferOf(mail));
    Require(staff._morale > 50 || isStepDown);
    WriteHimself(mail, StaffApproachStaffWillLeave, 14, Urgency::None);
    MoraleManager::UpdateStaffMoraleAfterRefusedTransferOrContract(&staff);
    staff.SetWontRenewContract();
}

constexpr Subject kApproach{"EH_Approachfor{0}", StaffsFullName};
constexpr Subject kHasJoined{"EH_{0}Hasjoined{1}", StaffsFullName, ClubName};
constexpr Subject kHiringOff{"EH_{0}ContractDealOff", StaffsFullName};
constexpr Subject kRiseAsked{"EH_{0}ContractRequest", StaffsFullName};

constexpr Row HasLeftUs(MailType kind)
{
    return Row(kind, From::Board, kHasJoined)
        .With(StaffName, ClubName)
        .Adds(LastDayToFillPost)
        .StaysWhile(ClubWillFillPost)
        .Names(LastDayToChoose)
        .Opens("Staff", Page<Show::StaffOverview>);
}
}

// clang-format off
constexpr Rows kStaffMoves = {
    Row(MultipleStaffJobApply, From::Board, {"EH_{0}Vacancy", Post}).Text("E_StaffJobCandidates")
        .TextWhile(NobodyAppliesAnyMore, "E_StaffJobNobodyLeft").With(Post).Adds(LastDayToFillPost).Shows(Card::Applicants)
        .When(UserCanFillPost).StaysWhile(PostAwaitsChoice).Names(LastDayToChoose).WaitsForDeed()
        .Accept({.caption = "StaffFind", .way = MarketForPost, .condition = NobodyAppliesAnyMore}),
    Row(ManagerStaffRecommend, From::Manager, {"EH_Recommended{0}", Post}).Until(Joins).With(StaffName, Post)
        .Adds(LastDayToFillPost).Names(LastDayToChoose).Leave().Opens("ViewProfile", Profile),
    Row(ManagerForceHire, From::Board, {"EH_{0}Hired", HisPost}).Until(Leaves).With(HisPost, StaffName).Adds(CostOfAppointment),
    Row(StaffOfferAccepted, From::HisClub, kApproach).Until(Joins).With(StaffName),
    Row(StaffTransferComplete, From::Board, {"EH_{0}Joinsas{1}", StaffsFullName, HisPost}).Until(Leaves).With(StaffName, ManagersChoice)
        .Adds(CoachOfOtherMind),
    Row(StaffTransferBlocked, From::Board, kHiringOff).Gravely().With(StaffName),
    Row(StaffTransferFailed, From::Agent, kHiringOff).Gravely().With(StaffName),
    Row(AssistantManagerReturns, From::Board, {"EH_Re-{0}", StaffsFullName}).With(StaffName, WhoMakesWay),
    Row(InterimManagerReturns, From::Board, "EH_InterimManager").Gravely().With(StaffName)
        .When(InterimIsWaiting).WaitsForDeed().Opens("Staff", Page<Show::StaffOverview>),

    Row(StaffApproachRequest, From::TheirCommercial, kApproach).Until(Renews, Leaves).With(StaffName, Sum<1>)
        .Adds(WhatOthersKeepForStaff).When(ApproachStands).Decline("RefusePermission", RefuseApproach).Accept("GrantPermission", GrantApproach),
    Row(StaffApproachStaffRequest, From::Himself, kApproach).Until(Renews, Leaves).Gravely().With(ClubName, Sum<1>)
        .Adds(WhatOthersKeepForStaff).When(ApproachStands).Decline("RefusePermission", RefuseHisRequest).Accept("GrantPermission", GrantApproach),
    Row(StaffWantsBetterDeal, From::Himself, kRiseAsked).Until(Renews, Leaves).Gravely().Text("E_Staffwantsbetterdeal").With(Sum<3>, Years<4>)
        .Adds(CostOfKeepingHim).When(ApproachStands).Decline("Decline", RefuseToPayHim).PayWage("AGREE", PayHimToStay),
    Row(StaffWantsDealDir, From::Board, kRiseAsked).Until(Renews, Leaves).Gravely().With(StaffName, Sum<3>, Years<4>)
        .Adds(CostOfKeepingHim).When(ApproachStands).Decline("Decline", RefuseToPayHim).PayWage("AGREE", PayHimToStay),
    Row(StaffApproachDirApp, From::Board, kApproach).With(ClubName, StaffName, Sum<1>),
    Row(StaffApproachDirDenied, From::Board, kApproach).With(ClubName, StaffName),
    Row(StaffApproachFailed, From::Himself, {"EH_{0}Notinterestedinjoining{1}", StaffsFullName, ClubName}).With(ClubName),
    HasLeftUs(StaffApproachSuccess),
    Row(StaffApproachStaffWillLeave, From::Himself, kApproach).Until(Renews, Leaves).Gravely(),
    Row(StaffApproachStaffResigns, From::Board, {"EH_Resignationof{0}", StaffsFullName}).Gravely().With(StaffName),
    HasLeftUs(StaffResignsJoinsClub).Gravely(),
};
// clang-format on
}
