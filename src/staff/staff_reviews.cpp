#include "staff/staff_controller.h"

#include "engine/core/random.h"
#include "messages/ticker_tape_list.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Random;

namespace
{
constexpr int kWeeksBetweenReviews = 6;
constexpr int kGoodAnywhere = 80;
constexpr int kDaysToProveHimself = 179;

/// Clearly worse than the judge, and neither new nor about to leave.
bool IsNotGoodEnough(const Staff& member, const Staff& judge)
{
    const int rating = member.GetRating();
    return rating < judge.GetRating() - 4 && rating <= kGoodAnywhere && member.GetTimeInJob() > kDaysToProveHimself &&
           member.GetRemainingContractDays() > 30;
}

bool Happens(int percent) { return Random::Below(0, 100) < percent; }
}

/// A new manager looks at the staff that he inherits, and from time to time again.
void StaffController::CheckManagerWantsStaff(Staff& newManager)
{
    std::int8_t& lastReview = User().userMessageData.LastManagerStaffCheck; // the week after it; 0 for never
    const int week = DateManager::GetWeek();
    const bool isFromThisSeason = lastReview > 0 && lastReview <= week + 1;
    if (isFromThisSeason && week - lastReview < kWeeksBetweenReviews)
        return;

    auto message = TickerTapePanelType::ManagerStaffNotWanted;
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        const Staff* member = Seat(role);
        if (role == StaffType::Manager || IsSupportRole(role) || IsVacant(role) ||
            !IsNotGoodEnough(*member, newManager) || _club->GetClubAttractiveness() - 2 <= member->GetRating())
            continue;
        TickerTapeList::NewMessage(&newManager, message, "Reject", "AGREE", 2, member->_staffID);
        message = TickerTapePanelType::ManagerStaffNotWanted2;
    }
    if (!GetLowRatedStaff().empty())
        TickerTapeList::NewMessage(&newManager, TickerTapePanelType::StaffNotGoodEnough, "", "ButtonOkay", 2);
    lastReview = static_cast<std::int8_t>(week + 1);
}

/// Support staff who fall behind the manager; behind the assistant, where the user is the manager.
std::vector<Staff*> StaffController::GetLowRatedStaff()
{
    const bool isMyTeam = IsMyClub() && IsFootballRole(User().userRole);
    const Staff* judge = isMyTeam ? GetAssistantManager() : Seat(StaffType::Manager);
    std::vector<Staff*> weak;
    if (IsReal(judge))
        for (Staff* member : _allStaff)
            if (IsReal(member) && IsSupportRole(member->_position) && IsNotGoodEnough(*member, *judge))
                weak.push_back(member);
    return weak;
}

/// Unhappy assistants and coaches follow the manager out, fewer of them when his time was up anyway.
void StaffController::CheckAssistantAndCoachAfterFiringManager(bool wouldNotRenew)
{
    const int unrest = Random::Below(0, 100) - (wouldNotRenew ? 10 : 0);
    for (const StaffType role : {StaffType::HeadCoach, StaffType::AssistantManager1, StaffType::AssistantManager2})
    {
        Staff* member = GetStaffMember(role);
        if (!IsReal(member) || member->_morale > unrest || member->_retiring || member->_wontRenew ||
            member->GetRemainingContractDays() < member->GetDaysToContractDeadline())
            continue;
        if (role == StaffType::HeadCoach)
            TickerTapeList::NewMessage(member, TickerTapePanelType::CoachResigns, "", "ButtonOkay", 1);
        else
            TickerTapeList::NewMessage(member, TickerTapePanelType::AssistantResigns, "", "", 1);
    }
}

/// Who came before the season and is far behind the target, or has fewer points than matches, may have to go, and his
/// closest men with him. Impatient boards are quicker.
void StaffController::StaffReview(int reviewIndex)
{
    Staff* manager = Seat(StaffType::Manager);
    if (!IsReal(manager) || IsMyClub() || _club->IsDummy())
        return;
    const LeagueInfo& league = _club->_leagueInfo;
    const bool isInDanger =
        _club->GetRankDifference() >= 10 - reviewIndex || (league.played > 0 && league.points < league.played);
    if (!isInDanger || manager->GetTimeInJob() <= DateManager::dayIndex ||
        !Happens(3 * reviewIndex * (1 + _club->_boardStyle)))
        return;

    const auto sack = [this](Staff* member) {
        Fire(member, {.withSeverance = true, .retires = member->RetirementRoll()});
    };
    sack(manager);
    if (Staff* assistant = Seat(StaffType::AssistantManager1); assistant && Happens(70))
        sack(assistant);
    if (Staff* coach = Seat(StaffType::HeadCoach); coach && Happens(50))
        sack(coach);
}
