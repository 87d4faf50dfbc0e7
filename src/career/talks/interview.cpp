#include "career/talks/interview.h"

#include "calendar/game_controller.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "finance/board/job_terms.h"
#include "messages/ticker_tape_list.h"
#include "show/goals.h"
#include "show/start.h"
#include "squad/spoken_name.h"
#include "staff/contract_terms.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr float kPauseBeforeInterview = 0.7f;

Sentence Greeting(Club& club, InterviewType type)
{
    if (type == InterviewType::AnyClub)
        return {"InterviewIntoJobanyclub", {GetHitTargetBonusCalc(club, true)}};
    return {type == InterviewType::EmailJob3PlusFive ? "InterviewIntoJobPlusFive" : "InterviewIntoStandard"};
}

/// From October to April there is a table to talk about.
Sentence AboutClub(const Club& club, UserRole role)
{
    const int month = DateManager::gameDate.Month();
    const std::string target = engine::SmallInitial(club.GetExpectedFinishAsString());
    if (month >= October || month <= April)
        return {"InterviewClubInfoLate", {target, club.GetCurrentPositionString()}};
    return {role == UserRole::Coach ? "InterviewClubInfoHeadCoach" : "InterviewClubInfoEarly",
            {engine::SmallInitial(Utils::GetPlayingStyleString(club._playingStyle)), target}};
}

Sentence AboutManager(Club& club, UserRole role)
{
    if (IsFootballRole(role))
        return {role == UserRole::Manager ? "InterviewClubManagerRole" : "InterviewClubHeadCoachRole"};
    if (club._staffController->IsVacant(StaffType::Manager))
        return {"InterviewCurrentManagerNone"};
    const Staff& manager = *club.GetStaffMember(StaffType::Manager);
    const int lead = manager.GetRating() - club.GetClubRating();
    const char* verdict = lead > 6    ? "InterviewCurrentManagerGood"
                          : lead > -3 ? "InterviewCurrentManagerAverage"
                                      : "InterviewCurrentManagerPoor";
    return {"InterviewCurrentManager", {SpokenName(manager), engine::Terms::Get(verdict)}};
}

/// Where the squad ranks in its league, against where the board expects it to finish.
Sentence AboutSquad(Club& club)
{
    std::vector<Club*> byRating = club._currentLeague ? club._currentLeague->GetLeagueTable() : std::vector{&club};
    std::ranges::stable_sort(byRating, std::greater(), &Club::GetClubRating);
    const auto place = std::ranges::find(byRating, &club) - byRating.begin() + 1;
    return {place < club._expectedRank        ? "InterviewSquadStrong"
            : place <= club._expectedRank + 2 ? "InterviewSquadGood"
                                              : "InterviewSquadNotStrong"};
}

/// He has talked to another club and come back. The more his board minded, and the shorter its temper, the likelier
/// it is to show him the door.
void ReturnToOwnBoard(Club* other)
{
    Club* own = MyClub();
    if (!own || own->IsCustomClub())
        return;
    const int dislike = User().GetBoardResponseScoreToManagerApproach(other) * own->_boardStyle;
    if (engine::Random::Below(0, 2000) < dislike)
        TickerTapeList::NewMessage(own, TickerTapePanelType::JobApproachYouSacked, "", "ButtonOkay",
                                   TickerTapeList::kFirst);
}
}

Interview::Interview(Club* club, InterviewType jobInterviewType, int termOffered, bool inJobClubApproach,
                     const std::optional<ClubCreationData>& wish)
    : Talks(timeToNextLetter), interviewingForClub(club),
      interviewType(club ? jobInterviewType : InterviewType::GameIntroduction), term(termOffered), founding(wish),
      postIntroState(club ? InterviewState::intro : InterviewState::GameIntro1),
      managerInJobClubApproach(inJobClubApproach)
{
}

UserRole Interview::GetJobRole() const
{
    return IsFootballRole(User().userRole) && interviewingForClub ? interviewingForClub->GetManagerRoleAtClub()
                                                                  : UserRole::Director;
}

std::string Interview::GetDesiredCoachingBadge() const
{
    return Staff::GetCoachingStringForLevel(RUDUser::GetBadgeRequiredForJob(interviewingForClub, false));
}

bool Interview::IsDeciding() const
{
    const bool isBrief = interviewType == InterviewType::AnyClub || interviewType == InterviewType::PurchaseClub;
    return currentState == (isBrief ? InterviewState::intro : InterviewState::summary);
}

int Interview::GetPrice() const
{
    return founding ? ClubCreation::GetTakeoverCost(*founding) : interviewingForClub->GetTakeoverCost();
}

void Interview::OnTimePassed(float)
{
    if (currentState == InterviewState::introPause && timeOnScreen > kPauseBeforeInterview)
        SetState(postIntroState);
}

Sentence Interview::GetLine() const
{
    using enum InterviewState;
    switch (currentState)
    {
    case checkTier:
        return {"InterviewCheckTier",
                {GetDesiredCoachingBadge(),
                 RUDUser::GetBadgeRequiredForJob(interviewingForClub, false) - User().currentBadge}};
    case intro:
        if (interviewType == InterviewType::PurchaseClub)
            return {founding ? "ClubFoundingConf" : "ClubPurchaseConf", {GetPrice()}};
        return Greeting(*interviewingForClub, interviewType);
    case clubInfo:
        return AboutClub(*interviewingForClub, GetJobRole());
    case currentManager:
        return AboutManager(*interviewingForClub, GetJobRole());
    case squadDetails:
        return AboutSquad(*interviewingForClub);
    case funds:
        return {"InterviewFunds"};
    case summary:
        return {"InterviewSummaryContract", {Utils::ToLongDateString(ContractTerms::EndAfter(term))}};
    case introPause:
    case GameIntro1:
        break;
    }
    return {"IntroWELCOME"};
}

void Interview::SetState(InterviewState state)
{
    currentState = state;
    Say({GetLine()});
    if (state == InterviewState::GameIntro1)
        Offer("", "InterviewBegin");
    else if (state == InterviewState::checkTier)
        Offer("Back", "ViewCoachingBadges");
    else if (IsDeciding())
        Offer("Decline", interviewType == InterviewType::PurchaseClub ? "JobsBuyClub" : "InterviewTakeJob");
    else
        Offer(interviewType == InterviewType::Standard ? "InterviewSkip" : "Back", "InterviewGoOn");
}

void Interview::OnAccept()
{
    using enum InterviewState;
    if (acceptButton.empty())
        return;
    if (IsDeciding())
        return interviewType == InterviewType::PurchaseClub ? BuyClub() : TakeJob(GetJobRole());
    switch (currentState)
    {
    case checkTier:
        End(Ending::Back);
        return Show::BuyCoins(CoinPopUpReason::UpgradeBadge);
    case GameIntro1:
        End(Ending::Back);
        return Show::RoleSelection();
    case squadDetails: // only a director who has applied is told about the money
        return SetState(interviewType == InterviewType::Standard && GetJobRole() == UserRole::Director ? funds
                                                                                                       : summary);
    default:
        return SetState(static_cast<InterviewState>(static_cast<int>(currentState) + 1));
    }
}

void Interview::OnDecline()
{
    if (backButton.empty())
        return;
    if (interviewType == InterviewType::Standard && !IsDeciding() && currentState != InterviewState::checkTier)
        return SetState(InterviewState::summary);
    End(Ending::Back);
    if (currentState == InterviewState::summary && managerInJobClubApproach)
        ReturnToOwnBoard(interviewingForClub);
}

void Interview::TakeJob(UserRole role)
{
    End(Ending::Home);
    User().AnyClubModePurchased = false;
    GameController::Instance()->SetClub(interviewingForClub, term, role, interviewType == InterviewType::AnyClub);
}

void Interview::BuyClub()
{
    if (!User().SpendCoins(GetPrice()))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    if (MyClub() && IsFootballRole(User().userRole))
        MyClub()->_staffController->RemoveYouAsManager();
    if (founding)
        ClubCreation::Create(*founding);
    TakeJob(UserRole::Chairman);
}
