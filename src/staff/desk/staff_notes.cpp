/*
 * Turns the facts about a member of staff or a candidate into short texts for the user.
 * BoardReport gathers findings on somebody who might be hired, comparing him with the club's
 * staff, style, facilities and filled posts. Remarks collects what one of the staff has to say,
 * according to his position. Both lean on the small helpers at the top, and on TitleOf, which
 * names a post differently when the user is the coach. Nothing here changes the game's state.
 */
#include "staff/desk/staff_notes.h"

#include "engine/text/text_util.h"
#include "finance/construction_controller.h"
#include "goals/store_manager.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "squad/tactics/managers_demands.h"
#include "staff/desk/desk_words.h"
#include "staff/desk/manager_meeting.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_filter.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/records/player.h"
#include "world/user/post_title.h"

#include <algorithm>

namespace
{
using StaffNotes::Finding;
using StaffNotes::Verdict;

Finding AgainstOurStaff(const Staff& candidate)
{
    // A candidate of 70 against an average of 65 leads by 5 and is good news; a level one gets a
    // finding without a verdict of his own.
    const int lead = candidate.GetRating() - MyClub()->GetStaffRating();
    if (lead == 0)
        return {Desk::Words("StaffRatedSameAverage")};
    return lead > 0 ? Finding{Desk::Words("StaffRatedHigherThanAverage"), Verdict::Good}
                    : Finding{Desk::Words("StaffRatedLowerThanAverage"), Verdict::Bad};
}

StaffType BestRoleOf(const Staff& candidate)
{
    // Max stands for no role at all, and callers must test for it before they look for a seat.
    StaffType best{}, backup{};
    candidate.GetDesiredRoles(best, backup);
    return best;
}

/// The support staff have one trade, the others do best what they like best.
StaffType LikelyRoleOf(const Staff& candidate)
{
    return StaffController::IsSupportRole(candidate._position) ? candidate._position : BestRoleOf(candidate);
}

/// Scouts come for the network, wherever they have their desks.
std::string WhatDrawsCandidatesLike(const Staff& candidate)
{
    const StaffType role = candidate._position;
    return role == StaffType::HeadScout || role == StaffType::OverseasScout
               ? Desk::Words("ScoutingFacilities")
               : StaffController::GetFacilitiesRequiredForSupportStaff(role);
}

/// He is measured by the manager's style, and where there is no manager, or he would take his place, by the user's.
Finding AgainstOurStyle(const Staff& candidate)
{
    const Staff* manager =
        BestRoleOf(candidate) == StaffType::Manager ? nullptr : MyClub()->GetStaffMember(StaffType::Manager);
    // The wording follows from whether the manager is an employee, the style compared from whether
    // the seat has a real holder. A manager who is no employee therefore gets the texts about the
    // user's own style.
    const bool hasManager = manager && OwnStaff::IsEmployee(*manager);
    const PlayStyle ours = StaffController::IsReal(manager) ? manager->GetPreferredPlaystyle()
                                                            : static_cast<PlayStyle>(User().PreferredPlaystyle);
    if (candidate.GetPreferredPlaystyle() == ours)
        return {Desk::Words(hasManager ? "MatchesManagersPreferredPlayStyle" : "MatchesYourStyle"), Verdict::Good};
    return {Desk::Words(hasManager ? "DoesntMatchManagersPreferredPlayingStyle" : "DoesntMatchYourStyle"),
            Verdict::Bad};
}

/// Who stands in until somebody is appointed may be the better man, and stays if nobody is.
int BetterStandInThan(const Staff& candidate)
{
    const StaffController& seats = *MyClub()->_staffController;
    const StaffType role = BestRoleOf(candidate);
    // Somebody without a desired role has no seat to compare, and the club's own staff are no
    // candidates.
    if (role == StaffType::Max || OwnStaff::IsOwn(candidate))
        return 0;
    const Staff* holder = MyClub()->GetStaffMember(seats.SeatFor(role));
    // The candidate is rated for the role in question, not in general, and a tie goes to him. A
    // caretaker of 62 against 61.5 gives 62; against 62 it gives 0, which BoardReport reads as
    // nothing to say.
    const bool isBetter = holder && !StaffController::IsReal(holder) &&
                          static_cast<float>(holder->GetRating()) > candidate.GetRatingForRole(role);
    return isBetter ? holder->GetRating() : 0;
}

int PriceOfPersuading(Staff& candidate)
{
    return StoreManager::GetDPCostForAgentApproach(false, Utils::GetAgent(&candidate), candidate._staffID);
}

bool IsManagerLookingFor(StaffType role)
{
    const StaffController& seats = *MyClub()->_staffController;
    // The role is first turned into the seat that would be filled, since it is the seat that can
    // be vacant.
    return IsLeftToManager(role) && seats.IsVacant(seats.SeatFor(role));
}

std::string StyleOf(const Staff& member, bool hisOwn)
{
    // With hisOwn he is asked for the style he prefers himself, without it for the one he has been
    // told to use. The small initial lets it stand inside a sentence.
    return engine::SmallInitial(Utils::GetPlayingStyleString(member.GetPreferredPlaystyle(hisOwn)));
}

std::string OnStyleOfCoaching(const Staff& member)
{
    // A head coach who has been given a style reports just that, so the comparison with the
    // manager below is passed over.
    if (member._position == StaffType::HeadCoach && User().ForceCoachToMatchYourPlayStyle)
        return Desk::Words("CoachingStyleRequested", StyleOf(member, false));
    const Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    if (!manager)
        return {};
    // What a hired manager has been told to play is what the others have to work with.
    const auto his = member.GetPreferredPlaystyle(true), managers = manager->GetPreferredPlaystyle(!HasHiredManager());
    // With a hired manager the two styles are weighed against each other as tactics. Without one
    // the text speaks of the user's own style.
    if (HasHiredManager())
        return Utils::GetTacticalInfoString(static_cast<int>(his), static_cast<int>(managers));
    return his == managers ? Desk::Words("SharesYourStyle", StyleOf(member, true))
                           : Desk::Words("PrefersAnotherStyle", StyleOf(member, true), StyleOf(*manager, true));
}

/// The coach knows who is the worst influence.
std::string OnDressingRoom(const SquadController& squad)
{
    const auto worst = std::ranges::min_element(squad._allPlayers, {}, &Player::_behaviour);
    // With an empty squad there is no worst player, and the iterator mustn't be followed.
    if (worst == squad._allPlayers.end())
        return {};
    // A rating of 50 already counts as high. The player with the lowest behaviour is named either
    // way.
    return Desk::Words(squad.GetDressingRoomRating() >= 50 ? "CoachInfoDressingRoomHigh" : "CoachInfoDressingRoomLow",
                       SpokenName(**worst));
}

/// Only to those who can have it built.
std::string OnAcademy(const Club& club)
{
    // The academy is held to the stadium's tier, but never to more than can be built. At level 3
    // under a stadium of tier 5 it lags if the highest tier is above 3; work already under way
    // silences the complaint.
    const bool lagsBehind = club._youthLevel < std::min(club.GetStadiumTier(), Club::GetMaxFacilityTier()) &&
                            !ConstructionController::JobExists(club._clubID, ConstructionType::academy);
    return HasHiredManager() && lagsBehind ? Desk::Words("AcademyFacilitiesPoor") : "";
}

// Entries may be empty where there is nothing to say, which keeps the cases short; Remarks strips
// them afterwards.
std::vector<std::string> AllRemarks(const Staff& member, const Club& club)
{
    using enum StaffType;
    switch (member._position)
    {
    case Manager:
        // The forced style is mentioned only if it differs from his own, as otherwise the order
        // has changed nothing.
        return {User().ForceManagerToMatchYourPlayStyle && StyleOf(member, true) != StyleOf(member, false)
                    ? Desk::Words("ManagerForcedStyle", StyleOf(member, true), StyleOf(member, false))
                    : Desk::Words("ManagerOwnStyle", StyleOf(member, true)),
                HasHiredManager() && ManagerMeeting::PolicyInForce(member) == SelectionPreference::Tinkerer
                    ? Desk::Words(ManagerMeeting::TakesOrdersGladly(member) ? "ManagerPlaysTheYoung"
                                                                            : "ManagerInsistsOnTheYoung")
                    : ""};
    case AssistantManager1:
    case AssistantManager2:
        return {OnStyleOfCoaching(member), club._squadController->GetDressingRoomRatingExtraInfoString()};
    case HeadCoach:
        return {OnStyleOfCoaching(member), OnDressingRoom(*club._squadController)};
    case AcademyManager:
        return {OnAcademy(club)};
    case U23Manager:
        // A poor training ground comes first; he speaks of the academy when there is nothing to
        // say about that.
        return {Desk::Words("u21coachinfo"), HasHiredManager() && club._trainingLevel < club.GetStadiumTier()
                                                 ? Desk::Words("ManagerTrainingGroundPoor")
                                                 : OnAcademy(club)};
    default:
        // Other positions have an opinion on style if their type counts as a coach.
        return {member.GetStaffType() == HeadCoach ? OnStyleOfCoaching(member) : ""};
    }
}
}

std::string StaffNotes::TitleOf(StaffType role, const Club* club)
{
    // A missing club, or anybody else's, gets the usual titles.
    const bool isCoachesClub = club && club == MyClub() && User().userRole == UserRole::Coach;
    return isCoachesClub ? TitleBesideCoach(role) : Utils::GetRoleString(role);
}

std::string StaffNotes::TitleBesideCoach(StaffType role)
{
    if (role == StaffType::Manager)
        return Utils::GetRoleString(UserRole::Coach);
    std::string title = Utils::GetRoleString(role);
    // The user has taken the title of coach, so a member of staff whose post would read the same
    // is called by a plainer word to keep them apart.
    return title == TitleOfPost(UserRole::Coach, false) ? Desk::Words("Coach") : title;
}

std::string StaffNotes::TitleOf(const Staff& person)
{
    // The order matters: an interim manager sits in the manager's seat and would otherwise be
    // given the full title. Somebody without a club holds no post, so his type has to do.
    if (OwnStaff::IsInterimManager(person))
        return Desk::Words("StaffInterimManager");
    if (person._staffID == Staff::kUser)
        return Utils::GetRoleString(User().userRole);
    return person.GetClub() ? TitleOf(person._position, person.GetClub())
                            : Utils::GetStaffTypeString(person.GetStaffType());
}

bool StaffNotes::IsFootballMan(const Staff& person)
{
    using enum StaffType;
    const StaffType role = person._position;
    return role != Physiotherapist && role != CommercialManager && role != SportsScientist;
}

std::string StaffNotes::QualificationAt(int rating, const Staff& person)
{
    // The rating is passed in separately, so one can ask what he would hold at a level other than
    // his present one.
    return IsFootballMan(person) ? Staff::GetCoachingQualification(rating) : Staff::GetPhysioQualification(rating);
}

Staff::ClubApproachResponse StaffNotes::InterestIn(StaffType role, const Staff& person)
{
    if (OwnStaff::IsOwn(person))
        return Staff::ClubApproachResponse::NotInterested;
    // Max means that no particular role is sought, and then he is asked about the one he usually
    // fills.
    return person.GetApproachResponseForRole(MyClub(),
                                             role == StaffType::Max ? StaffFilter::UsualRoleOf(person) : role);
}

// The findings appear in the order in which they are added, apart from a pending offer, which goes
// to the front. Some depend on whether he could be hired at once: the warnings about the club's
// level and about persuading are kept for those who must be talked round.
std::vector<Finding> StaffNotes::BoardReport(Staff& candidate, StaffType soughtFor)
{
    std::vector<Finding> report = {AgainstOurStaff(candidate)};
    if (StaffTransferMarket::IsWeighingTerms(candidate))
        report.insert(report.begin(), {Desk::Words("OfferForStaffMemberPending")});
    const bool isInTalks = !StaffRecruitment::CanQuickHire(candidate); // else it stands beside his offer
    if (const StaffType role = LikelyRoleOf(candidate);
        isInTalks && role != StaffType::Max && MoraleManager::WouldDisappoint(candidate, role))
        report.push_back({Desk::Words("StaffBelowOurLevel"), Verdict::Bad});
    const auto post = [](StaffType role) { return engine::SmallInitial(TitleOf(role, MyClub())); };
    StaffType main{}, backup{};
    candidate.GetDesiredRoles(main, backup);
    // Support staff hear about the facilities for their trade, the others about the roles they
    // want. A backup role is named only beside the main one, and with neither there is no line.
    if (StaffController::IsSupportRole(candidate._position))
    {
        if (candidate._position == StaffType::GKCoach)
            report.push_back({Desk::Words("StaffKeepersCoachCounts")});
        const std::string place = WhatDrawsCandidatesLike(candidate);
        if (!place.empty())
            report.push_back({Desk::Words("StaffFacilities", place)});
    }
    else if (backup != StaffType::Max)
        report.push_back({Desk::Words("StaffPositionInfo", post(main), post(backup))});
    else if (main != StaffType::Max)
        report.push_back({Desk::Words("StaffOnePositionInfo", post(main))});
    if (const std::string obstacle = WhoIsInHisWay(candidate); !obstacle.empty())
        report.push_back({obstacle});
    if (const int rating = BetterStandInThan(candidate))
        report.push_back({Desk::Words("StaffStandInIsBetter", rating), Verdict::Bad});
    if (InterestIn(soughtFor, candidate) == Staff::ClubApproachResponse::Persuadable &&
        isInTalks) // who would sign today needs no persuading
        report.push_back({Desk::Words("DealNeedsPersuading", PriceOfPersuading(candidate)), Verdict::Bad});
    if (main == StaffType::Manager && candidate._selection == static_cast<int>(SelectionPreference::Tinkerer))
        report.push_back({Desk::Words("StaffPlaysTheYoung"), Verdict::Bad});
    // Either of his two roles is enough, if the manager fills that post himself and its seat is
    // empty.
    if (StaffController::IsKeyRole(candidate._position) && (IsManagerLookingFor(main) || IsManagerLookingFor(backup)))
        report.push_back({Desk::Words("StaffLeftToManager")});
    if (StaffController::IsKeyRole(candidate._position))
        report.push_back(AgainstOurStyle(candidate));
    return report;
}

std::string StaffNotes::WhoIsInHisWay(const Staff& candidate)
{
    using enum StaffType;
    const StaffType role = LikelyRoleOf(candidate);
    // Where no manager has been hired, the manager's job has nobody who could be in the way.
    if (role == Max || OwnStaff::IsOwn(candidate) || (role == Manager && !HasHiredManager()))
        return {};
    const StaffController& seats = *MyClub()->_staffController;
    const bool isFree =
        seats.IsVacant(role) ||
        (Staff::IsAssistantRole(role) && (seats.IsVacant(AssistantManager1) || seats.IsVacant(AssistantManager2)));
    const Staff* holder = isFree ? nullptr : MyClub()->GetStaffMember(role);
    return holder ? Desk::Words("StaffPostTaken", TitleOf(role, MyClub()), SpokenName(*holder)) : "";
}

std::vector<std::string> StaffNotes::Remarks(const Staff& member)
{
    // The facilities and the squad are those of the user's club, whichever member is passed in.
    std::vector<std::string> remarks = AllRemarks(member, *MyClub());
    std::erase(remarks, "");
    return remarks;
}
