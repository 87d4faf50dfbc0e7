/*
 * Collects the offers that clubs make to staff and settles them. MakeOffer stores an offer under
 * the person's id; ProcessOffers later lets people outside the user's club weigh their lists,
 * where the best offer leads to Join and the other open ones to Lose. Join closes the search
 * behind its offer and Lose sends a search on without him, so one person's choice can end offers
 * to people who decide after him. The user hears by letter of outcomes that concern him.
 */
#include "staff/market/staff_transfer_market.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
bool IsOver(const StaffTransferOffer& offer)
{
    return offer._linkedRequest && offer._linkedRequest->_stage == TransferStage::AwaitingDeletion;
}

/// Those who aren't stars rather work at home.
float HomeFactor(const Staff& person, const Club& club, float rating)
{
    constexpr float kStar = 75;
    if (rating >= kStar)
        return 1;
    const bool isNeighbour =
        Utils::GetRegionFromCountry(person._countryID) == Utils::GetRegionFromCountry(club._countryID);
    // His own country lies in his own region, so both factors apply there: 1.3 times 1.1 gives
    // 1.43. Another country of the region gives 1.1, the rest 1.
    return (person._countryID == club._countryID ? 1.3f : 1) * (isNeighbour ? 1.1f : 1);
}

/// What an offer is worth to him: the money, more of it from a higher division, a club near the top, or one that has
/// long been looking.
int Appeal(const Staff& person, const StaffTransferOffer& offer)
{
    constexpr int kTableTells = 150, kLongSearch = 90;
    Club& club = *offer._club;
    const float rating = person.GetRatingForRole(offer.role);
    const float aboveClub = (rating - static_cast<float>(club.GetClubRating())) * 0.05f;
    // Tier 1 gives 2.4 and so a factor of 3.4; from tier 9 on, the floor of 0.2 used below leaves
    // 1.2.
    const float division = static_cast<float>(9 - club.GetTier(true)) * 0.3f;
    const int rank = DateManager::dayIndex < kTableTells ? club._expectedRank : club._leagueRank;
    // The rank is held at 1 or more against division by zero. For a star rated like the club, in
    // tier 1 and ranked first, the factors are 3.4 and about 1.167, so a wage of 1000 counts as
    // 3966.
    float appeal = HomeFactor(person, club, rating) * (1 + std::max(aboveClub, 0.0f)) * (1 + std::max(division, 0.2f)) *
                   (1 + 2 / (static_cast<float>(std::max(rank, 1)) * 1.5f) * 0.125f);
    if (offer._linkedRequest && offer._linkedRequest->_totalDays > kLongSearch)
        appeal *= std::max(1 + static_cast<float>(offer._linkedRequest->_totalDays - kLongSearch) * 0.005f, 1.3f);
    return engine::Truncate(appeal * static_cast<float>(offer._wageAmount));
}

const StaffTransferOffer* BestOffer(const Staff& person, const std::vector<StaffTransferOffer>& offers)
{
    if (person._clubID == Staff::kRetired)
        return nullptr;
    const StaffTransferOffer* best = nullptr;
    int bestAppeal = 0;
    for (const StaffTransferOffer& offer : offers)
    {
        if (!offer._club || IsOver(offer) || !StaffTransferMarket::HasSeat(offer) ||
            person.GetMinimumWage() > static_cast<float>(offer._wageAmount))
            continue;
        // A tie stays with the earlier offer, and an appeal of 0 never wins.
        if (const int appeal = Appeal(person, offer); appeal > bestAppeal)
        {
            best = &offer;
            bestAppeal = appeal;
        }
    }
    return best;
}

/// He joins the club. Somebody far below its standard grows with the task.
void Join(Staff& person, const StaffTransferOffer& offer, bool userBid)
{
    Club& club = *offer._club;
    // Taken before Hire, because the answer depends on which seats are still vacant.
    const StaffType seat = StaffTransferMarket::FreeSeat(offer);
    // yearsFromOne counts from 1, so 1 gives a term of 0 and 3 gives 2; 0 leaves the term to the
    // draw for computer clubs.
    const int term = offer.yearsFromOne > 0 ? offer.yearsFromOne - 1
                                            : StaffTransferMarket::GetStaffHireTermForAIClub(person, club, offer.role);
    club._staffController->Hire(person, offer._wageAmount, offer._feeAmount, term, -1, seat);
    StaffTransferMarket::InformMyClubIfNeeded(&club, userBid, person);
    // At a club rated 70, somebody rated 63 rises to 66, while 64 stays.
    if (&club != MyClub() && person.GetRating() < club.GetClubRating() - 6)
        person.SetRating(club.GetClubRating() - 4, seat);
    if (offer._linkedRequest)
        StaffTransferMarket::RemoveSearchRequest(offer._linkedRequest);
}

void Lose(const Staff& person, const StaffTransferOffer& offer)
{
    if (offer._club)
        offer._club->_financeController->ReleaseWithheldTransferFunds(offer._feeAmount);
    if (offer._linkedRequest)
    {
        offer._linkedRequest->SearchOn(&person);
        // SearchOn leaves the days alone. _totalDays runs on, so Appeal still sees how long the
        // club has been looking.
        offer._linkedRequest->_searchDuration = 0;
    }
}

void Decide(Staff& person, const std::vector<StaffTransferOffer>& offers)
{
    const Club* myClub = MyClub();
    const bool userBid = myClub && std::ranges::find(offers, myClub, &StaffTransferOffer::_club) != offers.end();
    const StaffTransferOffer* best = BestOffer(person, offers);
    // The best offer is known by its address, so this must be the list that BestOffer saw and not
    // a copy. Offers of a closed search are left out, since Lose would set that search to
    // Searching again.
    for (const StaffTransferOffer& offer : offers)
        if (&offer != best && !IsOver(offer))
            Lose(person, offer);
    if (best)
        Join(person, *best, userBid);
    else if (userBid)
        StaffTransferMarket::InformMyClubIfNeeded(nullptr, true, person);
}
}

/// The seat that he takes; Max when it is filled.
StaffType StaffTransferMarket::FreeSeat(const StaffTransferOffer& offer)
{
    const StaffController& staff = *offer._club->_staffController;
    if (offer.role == StaffType::Max || staff.IsVacant(offer.role))
        return offer.role;
    // If one assistant's seat is taken and the other is vacant, the offer lands in the vacant one.
    // For other roles this value isn't used.
    const auto other =
        offer.role == StaffType::AssistantManager1 ? StaffType::AssistantManager2 : StaffType::AssistantManager1;
    return Staff::IsAssistantRole(offer.role) && staff.IsVacant(other) ? other : StaffType::Max;
}

bool StaffTransferMarket::CanBeTempted(const Staff& staff)
{
    constexpr float kHappy = 75;
    return StaffController::IsKeyRole(staff._position) && !staff._retiring && staff._morale <= kHappy &&
           staff.GetRemainingContractMonths() <= 12;
}

/// The user's own staff don't leave a place where they are happy and wanted for long, least of all for a weaker club.
bool StaffTransferMarket::MakeOffer(Staff* staff, const StaffTransferOffer& offer)
{
    if (!staff || staff->_staffID < Staff::kNewStaff)
        return false;
    // To get an offer, one of the user's people must be open to temptation, and the club must be
    // rated at most one point lower: with the user's club at 70, 69 may ask and 68 may not.
    if (Club* myClub = MyClub();
        myClub && staff->_currentClub == myClub &&
        (!CanBeTempted(*staff) || !offer._club || offer._club->GetClubRating() < myClub->GetClubRating() - 1))
        return false;
    StaffOfferList& list = ActiveOffers[staff->_staffID];
    list.offeree = staff;
    list.offers.push_back(offer);
    return true;
}

void StaffTransferMarket::ProcessOffers()
{
    ProcessOffersForMyStaff();
    // The list is emptied before people decide, so an offer made meanwhile waits for the next
    // round and doesn't disturb the loop.
    const auto undecided = std::exchange(ActiveOffers, {});
    for (const auto& [staffID, list] : undecided)
        if (list.offeree && (!MyClub() || list.offeree->_currentClub != MyClub()))
            Decide(*list.offeree, list.offers);
}

/// In years: the better he is for the club, the longer.
int StaffTransferMarket::GetLongestHireTerm(const Staff& staff, Club& club, StaffType role)
{
    const float aboveClub = staff.GetRatingForRole(role) - static_cast<float>(club.GetClubRating());
    // Exactly 4 points above the club gives 3 years, exactly 2 gives 2.
    return aboveClub > 4 ? 4 : aboveClub > 2 ? 3 : 2;
}

int StaffTransferMarket::GetStaffHireTermForAIClub(const Staff& staff, Club& club, StaffType role)
{
    const int longest = GetLongestHireTerm(staff, club, role), draw = Random::Between(1, 99);
    const bool isBelowClub = staff.GetRatingForRole(role) < static_cast<float>(club.GetClubRating());
    // About half of the longer terms lose a year. A term of 2 shrinks to 1 only for people rated
    // below the club, in about two of five cases.
    const bool isShort = longest > 2 ? draw <= 49 : isBelowClub && draw < 40;
    return isShort ? longest - 1 : longest;
}

void StaffTransferMarket::InformMyClubIfNeeded(const Club* joined, bool userBid, Staff& staff)
{
    const bool joinedMe = joined && joined == MyClub();
    const bool hadAgreed = joined && MyClub() && HasHadBidAccepted(&staff);
    if (!joinedMe && !userBid && !hadAgreed)
        return;
    if (!joined || (!joinedMe && !userBid)) // nobody has had him, or the user has put no terms to him
        Letter{.kind = MailType::YourTransferFailed, .staff = &staff}.Send();
    else
        Letter{.kind = joinedMe ? MailType::ContractOfferAccepted : MailType::ContractRejectedOutBid,
               .sender = Utils::GetAgentName(&staff, false),
               .staff = &staff}
            .Send();
    // When he joins the user's club, the bid is left standing here.
    if (!joinedMe)
        ClearPlayerBid(staff);
}

void StaffTransferMarket::NotifyActiveOffersOfStaffMovementWhenForceHiring(Staff& staff)
{
    // He must already have moved: _currentClub is read as the new club, both for the letter and to
    // spare that club's own offer below.
    if (staff._currentClub != MyClub())
        InformMyClubIfNeeded(staff._currentClub, IsWeighingTerms(staff), staff);
    if (const StaffOfferList* list = ActiveOffers.Find(staff._staffID))
        for (const StaffTransferOffer& offer : list->offers)
            if (offer._club != staff._currentClub && offer._linkedRequest &&
                offer._linkedRequest->_stage == TransferStage::OfferMade)
                Lose(staff, offer);
    // Comes last, since the list used above points into ActiveOffers.
    ActiveOffers.Remove(staff._staffID);
}
