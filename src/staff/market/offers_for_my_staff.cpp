#include "staff/market/staff_transfer_market.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "staff/contract_terms.h"
#include "staff/market/staff_approach.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kFarFromTheEnd = 16; // contract months

void MailAbout(MailType type, int expiry, int delay, Staff& staff, const StaffTransferOffer& offer, int wanted = 0,
               Urgency urgency = Urgency::MustBeRead)
{
    Letter{.kind = type,
           .staff = &staff,
           .club = offer._club,
           .values = {offer._feeAmount, offer._wageAmount, wanted, wanted ? 1 : 0, static_cast<int>(offer.role) + 1},
           .urgency = urgency,
           .expiry = expiry,
           .delay = delay}
        .Send();
}

/// The letter says until when the user may fill his post. Of the assistants' two only the first has to be filled.
void Leave(Staff& staff, const StaffTransferOffer& offer, MailType letter, int expiry, int delay)
{
    const StaffType role = staff.GetStaffRole(true);
    Letter{.kind = letter,
           .staff = &staff,
           .club = offer._club,
           .values = {static_cast<int>(Staff::IsAssistantRole(role) ? StaffType::AssistantManager1 : role)},
           .urgency = Urgency::MustBeRead,
           .expiry = expiry,
           .delay = delay}
        .Send();
    offer._club->_staffController->Hire(staff, offer._wageAmount, offer._feeAmount,
                                        ContractTerms::GetRandomAgentTerm(staff), -1,
                                        StaffTransferMarket::FreeSeat(offer));
}

/// The club can keep a good man who isn't miserable, when the other club isn't far bigger.
bool CanResist(const Staff& staff, Club& myClub, Club& bidder)
{
    constexpr int kPoor = 4;
    return staff._morale >= 30 && staff.GetRating() >= myClub.GetClubRating() - 2 &&
           myClub._financeController->_financialHealth < kPoor && staff.GetRemainingContractDays() >= 150 &&
           bidder.GetClubRating() < myClub.GetClubRating() + 6;
}

/// Where the user runs the football, his director answers for the club.
void LetDirectorDecide(Staff& staff, Club& myClub, const StaffTransferOffer& offer)
{
    if (CanResist(staff, myClub, *offer._club))
    {
        MailAbout(MailType::StaffApproachDirDenied, 5, 0, staff, offer);
        StaffApproach::TakeRefusal(staff, offer);
        return;
    }
    MailAbout(MailType::StaffApproachDirApp, 5, 0, staff, offer);
    StaffApproach::Grant(staff, offer);
}

void AskUser(Staff& staff, Club& myClub, const StaffTransferOffer& offer)
{
    if (CanResist(staff, myClub, *offer._club))
        StaffApproach::Reject(staff, offer);
    else
        Letter{.kind = MailType::StaffApproachRequest,
               .sender = offer._club->_clubName,
               .staff = &staff,
               .club = offer._club,
               .values = {offer._feeAmount, offer._wageAmount, static_cast<int>(offer.role)},
               .urgency = Urgency::MustBeAnswered,
               .expiry = 14}
            .Send();
}

void Answer(Staff& staff, Club& myClub, const std::vector<StaffTransferOffer>& offers)
{
    const bool runsTheBusiness = !IsFootballRole(User().userRole);
    const bool isTiedDown = staff.GetRemainingContractMonths() >= kFarFromTheEnd;
    if (!isTiedDown && runsTheBusiness && MailManager::DoesMailForStaffExist(MailType::StaffApproachRequest, &staff))
        return;
    const auto best = std::ranges::max_element(offers, {}, &StaffTransferOffer::_feeAmount);
    for (auto offer = offers.begin(); offer != offers.end(); ++offer)
        if (isTiedDown || offer != best)
            StaffApproach::Reject(staff, *offer);
    if (isTiedDown || best == offers.end())
        return;
    if (runsTheBusiness)
        AskUser(staff, myClub, *best);
    else
        LetDirectorDecide(staff, myClub, *best);
}
}

void StaffApproach::Grant(Staff& staff, const StaffTransferOffer& offer)
{
    const float mood = 0.7f * static_cast<float>(staff.Wage()) * (staff._morale + 30) / 100;
    if (static_cast<float>(offer._wageAmount) >= std::max(staff.GetMinimumWage(), mood))
    {
        Leave(staff, offer, MailType::StaffApproachSuccess, 14, 1);
        return;
    }
    Letter{.kind = MailType::StaffApproachFailed,
           .sender = staff._name,
           .staff = &staff,
           .club = offer._club,
           .expiry = 14,
           .delay = 1}
        .Send();
    Reject(staff, offer);
}

void StaffApproach::Reject(const Staff& staff, const StaffTransferOffer& offer)
{
    if (!offer._club)
        return;
    offer._club->_financeController->ReleaseWithheldTransferFunds(offer._feeAmount);
    offer._club->_staffController->RejectSearchRequestApproach(staff, offer.role);
}

void StaffApproach::TakeRefusal(Staff& staff, const StaffTransferOffer& offer)
{
    if (IsUnsettledBy(staff, *offer._club))
    {
        if (WouldWalkOutFor(staff, *offer._club) || staff.GetRating() > MyClub()->GetClubRating() + 5)
            return Resign(staff, offer);
        AskDirectorForRise(staff, offer);
    }
    Reject(staff, offer);
}

void StaffApproach::Resign(Staff& staff, const StaffTransferOffer& offer)
{
    MailAbout(MailType::StaffApproachStaffResigns, 7, 1, staff, offer);
    Leave(staff, offer, MailType::StaffResignsJoinsClub, 7, 2);
}

void StaffApproach::AskDirectorForRise(Staff& staff, const StaffTransferOffer& offer)
{
    MailAbout(MailType::StaffWantsDealDir, 7, 1, staff, offer, DrawWageToStay(staff), Urgency::MustBeAnswered);
}

/// By a club above his own level, near his contract's end, or when he has outgrown the user's club.
bool StaffApproach::IsUnsettledBy(const Staff& staff, Club& bidder)
{
    return bidder.GetClubRating() > staff.GetRating() + 4 || staff.GetRemainingContractDays() < 150 ||
           staff.GetRating() > MyClub()->GetClubRating() + 4;
}

bool StaffApproach::WouldWalkOutFor(const Staff& staff, Club& bidder)
{
    return staff._morale < 35 || staff.GetRemainingContractDays() < 120 ||
           bidder.GetClubRating() > staff.GetRating() + 6;
}

int StaffApproach::DrawWageToStay(const Staff& staff)
{
    return Utils::RoundFigure(static_cast<float>(staff.Wage()) *
                              (1 + static_cast<float>(engine::Random::Between(2, 6)) / 10));
}

void StaffTransferMarket::ProcessOffersForMyStaff()
{
    Club* myClub = MyClub();
    if (!myClub)
        return;
    auto offers = ActiveOffers; // answers may hire, and so change them
    for (auto& [staffID, list] : offers)
        if (list.offeree && list.offeree->_currentClub == myClub)
        {
            std::erase_if(list.offers, [&](const StaffTransferOffer& offer) {
                const bool isTooLate = !offer._club || !HasSeat(offer);
                if (isTooLate)
                    StaffApproach::Reject(*list.offeree, offer);
                return isTooLate;
            });
            Answer(*list.offeree, *myClub, list.offers);
            ActiveOffers.Remove(staffID);
        }
}
