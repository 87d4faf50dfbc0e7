#include "staff/market/staff_transfer_market.h"

#include "messages/letter.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kDaysOpen = 3;

/// A free man's answer stands while there is a seat for him.
bool HasSeatFor(const Staff& person, const StaffBidDetails& bid)
{
    const Club* myClub = MyClub();
    if (!myClub)
        return false;
    const StaffController& staff = *myClub->_staffController;
    if (bid.role != StaffType::Max)
        return staff.IsVacant(bid.role);
    return std::ranges::any_of(person.GetPotentialRolesForStaff(),
                               [&](StaffType role) { return staff.IsVacant(role); });
}

StaffBidDetails UsersBidFor(const Staff* person)
{
    const StaffBidDetails* bid = person ? StaffTransferMarket::openPlayerBids.Find(person->_staffID) : nullptr;
    return bid ? *bid : StaffBidDetails{};
}

/// His club writes on the last day for terms, and the days stop for it.
void RemindOfTerms(Staff& person)
{
    Letter{.kind = MailType::StaffOfferAccepted, .sender = person.GetClub()->_clubName, .staff = &person, .expiry = 1}
        .Send();
}
}

void StaffTransferMarket::PlayerBidMade(const Staff& staff, int fee, bool accepted)
{
    StaffBidDetails& bid = openPlayerBids[staff._staffID];
    bid = {accepted ? StaffTransferState::feeAccepted : StaffTransferState::none, DateManager::gameDate, fee,
           bid.numBids + 1, StaffType::Max};
    if (accepted)
        StaffCompensationAgreed.Raise();
}

/// After an agreed fee the three days go on running from the day of that.
void StaffTransferMarket::PlayerWagesProposed(const Staff& staff, bool rejectedOutright, StaffType role)
{
    using enum StaffTransferState;
    StaffBidDetails& bid = openPlayerBids[staff._staffID];
    if (bid.state == none)
        bid = {rejectedOutright ? none : wagesProposed, DateManager::gameDate, 0, bid.numBids + 1, role};
    else
        bid.state = wagesProposed;
}

int StaffTransferMarket::GetNumPlayerBids(const Staff* staff) { return UsersBidFor(staff).numBids; }
int StaffTransferMarket::GetLastPlayerBidAmount(const Staff* staff) { return UsersBidFor(staff).fee; }
bool StaffTransferMarket::HasHadBidAccepted(const Staff* staff)
{
    return UsersBidFor(staff).state != StaffTransferState::none;
}

bool StaffTransferMarket::IsPlayerBidOpen(const Staff* staff, StaffTransferState& state)
{
    state = UsersBidFor(staff).state;
    return state != StaffTransferState::none;
}

bool StaffTransferMarket::IsWeighingTerms(const Staff& staff)
{
    const StaffOfferList* list = ActiveOffers.Find(staff._staffID);
    return list && std::ranges::count(list->offers, MyClub(), &StaffTransferOffer::_club) > 0;
}

void StaffTransferMarket::ClearPlayerBid(const Staff& staff) { openPlayerBids.Remove(staff._staffID); }
void StaffTransferMarket::ClearPlayerBids() { openPlayerBids.Clear(); }

/// An agreed fee holds for three days, or until the market has decided. Then the other club keeps its man.
void StaffTransferMarket::UpdatePlayerBids()
{
    for (const int staffID : openPlayerBids.Keys())
    {
        const StaffBidDetails bid = *openPlayerBids.Find(staffID);
        Staff* person = DataManager::Instance()->FindStaff(staffID);
        if (person && person->GetClub() && bid.state == StaffTransferState::feeAccepted &&
            DateManager::gameDate - bid.timeStamp == kDaysOpen && HasSeatFor(*person, bid))
            RemindOfTerms(*person);
        if (!person || bid.state == StaffTransferState::none || DateManager::gameDate - bid.timeStamp <= kDaysOpen ||
            IsWeighingTerms(*person) || (!person->_currentClub && HasSeatFor(*person, bid)))
            continue;
        if (person->_currentClub && person->_currentClub != MyClub())
            Letter{.kind = MailType::StaffTransferFailed,
                   .sender = Utils::GetAgentName(person, false),
                   .staff = person,
                   .urgency = Urgency::None,
                   .expiry = 14}
                .Send();
        ClearPlayerBid(*person);
    }
}
