#include "screens/career/job_views.h"

#include "career/jobs/job_offer.h"
#include "career/jobs/rest_of_leagues.h"
#include "career/jobs/vacancy_search.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "goals/store/exchange.h"
#include "goals/store_manager.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar.h"
#include "show/staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
struct Verdict
{
    const char *brief, *explanation;
};
/// By `JobProspects::Obstacle`.
constexpr Verdict kOfObstacle[] = {
    {"JobsCanApply", "JobsCanApplyWhy"},        {"JobsYourClub", "JobsYourClub"},
    {"JobsNoLeague", "JobsNoLeagueWhy"},        {"JobsManagedLately", "JobsManagedLatelyWhy"},
    {"JobsLicenceNeeded", "JobsLicenceWhy"},    {"RatingOfRequired", "JobsRatingWhy"},
    {"JobsNotLookingNow", "JobsNotLookingWhy"}, {"JobsManagerInPost", "PotentialJobText"},
};
constexpr Verdict kOfThinRecord = {"JobsRecordNeeded", "JobsRecordWhy"},
                  kOfSettledPost = {"JobsManagerInPost", "JobsManagerInPostWhy"}; // and he can't do anything about it

const Verdict& VerdictOn(const JobProspects& prospects)
{
    if (prospects.obstacle == JobProspects::Obstacle::ManagerInPost && !prospects.canPersuade)
        return kOfSettledPost;
    return prospects.CanApply() && !prospects.hasRecord ? kOfThinRecord
                                                        : kOfObstacle[static_cast<int>(prospects.obstacle)];
}

std::string LicenceFor(Club& club)
{
    return Staff::GetCoachingStringForLevel(RUDUser::GetBadgeRequiredForJob(&club, false));
}

/// A whole number that agrees with the verdict, whatever the fractions are.
int RatingAskedBy(Club& club, const JobProspects& prospects)
{
    const float rating = JobApplication::GetRatingRequired(club);
    return engine::Truncate(prospects.hasRating ? rating : std::ceil(rating));
}

/// The one thing that each verdict names.
std::string SubjectOfVerdict(Club& club, const JobProspects& prospects)
{
    if (prospects.obstacle == JobProspects::Obstacle::Licence)
        return LicenceFor(club);
    if (prospects.obstacle == JobProspects::Obstacle::Rating)
        return std::to_string(RatingAskedBy(club, prospects));
    return JobApplication::GetJobTitle(club);
}

void ShowTick(View icon, bool isMet) { icon.Icon(isMet ? "check" : "close").Style(isMet ? "good" : "bad"); }
}

std::string JobViews::GetStanding(const Club& club)
{
    if (!club._currentLeague)
        return Terms::Get("JobsNoLeague");
    const std::string league = CompetitionManager::GetCompetitionName(club._currentLeague->_compID);
    return club._leagueInfo.played == 0
               ? league
               : Utils::StringFormat(Terms::Get("JobsLeagueAndPlace"), league, club.GetCurrentPositionString());
}

std::string JobViews::GetVerdict(Club& club, const JobProspects& prospects)
{
    return Utils::StringFormat(Terms::Get(VerdictOn(prospects).brief), SubjectOfVerdict(club, prospects));
}

void JobViews::ShowVerdict(View verdict, Club& club, const JobProspects& prospects)
{
    const bool isOpen = prospects.IsOpen();
    const bool ownsAnother = isOpen && MyClub() && User().userRole == UserRole::Chairman;
    verdict.Term(ownsAnother ? "JobsSellFirstWhy" : VerdictOn(prospects).explanation,
                 SubjectOfVerdict(club, prospects));
    verdict["icon"].Icon(isOpen ? "check" : "alert").Style(isOpen ? "good" : "warn");
    const League* lowest = RestOfLeagues::GetLeagueOfStart(club);
    if (verdict["note"].Show(lowest).IsShown())
        verdict["note"].Term("JobsStartsInLowest", CompetitionManager::GetCompetitionName(lowest->_compID));
}

/// A director needs only the licence, and with any club to choose from nobody needs anything.
void JobViews::ShowCriteria(View criteria, Club& club, const JobProspects& prospects)
{
    constexpr int kLastLevelWithAdvice = 24;
    const RUDUser& user = User();
    criteria.Show(user.IsPlayingCareerMode() && !prospects.isFreeChoice);
    criteria["licence"].Text(LicenceFor(club))["caption"].Term("JobsYourLicence", user.GetCurrentBadgeString());
    ShowTick(criteria["licenceTick"], prospects.hasLicence);
    const int desired = JobApplication::GetBadgeDesiredForJob(club);
    criteria["desired"]
        .Show(prospects.hasLicence && user.currentBadge < desired)
        .Term("JobsLicenceDesired", Staff::GetCoachingStringForLevel(desired));
    criteria["rating"]
        .Show(IsFootballRole(user.userRole))
        .Term("JobsRatingAsked", RatingAskedBy(club, prospects))["caption"]
        .Term("JobsYourRating", engine::Truncate(user.GetRating()));
    ShowTick(criteria["ratingTick"], prospects.hasRating);
    criteria["advice"].Show(user.currentBadge < RUDUser::kBestBadge && user.GetXPLevel() <= kLastLevelWithAdvice);
}

void JobViews::ShowPay(View pay, const JobOffer& offer, const JobOffer* present)
{
    constexpr std::pair<const char*, int JobOffer::*> kLines[] = {{"wage", &JobOffer::monthlyWage},
                                                                  {"win", &JobOffer::winBonus},
                                                                  {"target", &JobOffer::hitTargetBonus},
                                                                  {"signing", &JobOffer::signingOnBonus}};
    for (const auto& [id, coins] : kLines)
    {
        const int rise = present ? offer.*coins - present->*coins : 0;
        pay[id].Show(offer.*coins > 0)["coins"].Coins(offer.*coins);
        pay[id]["rise"]
            .Show(rise != 0)
            .Text((rise > 0 ? "+" : "") + MoneyViews::Grouped(rise))
            .Style(rise > 0 ? "good" : "bad");
    }
}

std::string JobViews::WhatIsMissing(int coins)
{
    return Utils::StringFormat(Terms::Get("InterviewCoinsShort"), coins - User().GetCoinBalance());
}

void JobViews::ShowWaysIn(View screen, Club& club, const JobProspects& prospects)
{
    const bool isLooking = !MyClub() || prospects.isApproached;
    screen["askLicence"].Show(!MyClub() && prospects.obstacle == JobProspects::Obstacle::Licence);
    screen["persuade"]
        .Show(prospects.canPersuade)
        .DirectorPoints(StoreManager::GetPersuadeClubForManagementRoleCost(&club));
    const int price = prospects.canBuy || prospects.canBuyOnceSold ? JobApplication::GetPriceOfClub(club) : 0;
    screen["purchase"].Show(prospects.canBuyOnceSold)["price"].Coins(price); // before he sells his own club
    screen["buy"]
        .Show(prospects.canBuy)
        .Coins(price)
        .OffUnless(Exchange::CoinsWithinReach() >= price, WhatIsMissing(price));
    screen["apply"].Show(prospects.CanApply()).Term(prospects.GetApplyTerm()).Style(isLooking ? "primary" : "");
}

void JobViews::ShowStrength(View strength, Club& club)
{
    strength["squad"].Value(club.GetClubRating());
    strength["staff"].Value(club.GetStaffRating());
    strength["academy"].Value(club.GetAcademyRating());
    strength["appeal"].Value(engine::Truncate(club.GetClubAttractiveness()));
}

void JobViews::ShowBoard(View board, Club& club)
{
    const bool isUnderWay = club._currentLeague && IsTargetUnderWay(club);
    const bool isBehind = !HasReachedTarget(club);
    board["face"].As<Avatar>().SetFromBoard(&club);
    board["target"].Show(club._currentLeague).Text(club.GetExpectedFinishAsString());
    const bool isOwners = &club == MyClub() && User().userRole == UserRole::Chairman;
    board["target"]["caption"].Term(isOwners ? "HubOwnTarget" : "JobsBoardsTarget");
    board["course"]
        .Show(isUnderWay)
        .Term(isBehind ? "JobsBelowTarget" : "JobsOnTarget")
        .Style(isBehind ? "warn" : "good");
    board["ways"].Facts({{"JobsBoardStyle", club.GetBoardStyleString()},
                         {"JobsBoardType", club.GetBoardTypeString()},
                         {"JobsPlayingStyle", Utils::GetPlayingStyleString(club._playingStyle)}});
}

void JobViews::ShowStaff(View staff, Club& club, const JobProspects& prospects, const std::vector<StaffType>& roles)
{
    const bool isSeatOnOffer = IsFootballRole(User().userRole) && (VacancySearch::IsFirstJob() || prospects.CanApply());
    const bool isForCoach = isSeatOnOffer && club.GetManagerRoleAtClub() == UserRole::Coach;
    staff.Rows(roles, [&club, isSeatOnOffer, isForCoach](View row, StaffType role) {
        Staff* member = club._staffController->_allStaff[static_cast<std::size_t>(role)];
        row.Text(member ? member->_name : Terms::Get("JobsVacant")).Mark("read", !member);
        const bool makesWay = isSeatOnOffer && role == StaffType::Manager && StaffController::IsReal(member);
        row["caption"].Text(makesWay     ? Terms::Get("JobsManagerMakesWay")
                            : isForCoach ? StaffNotes::TitleBesideCoach(role)
                                         : StaffNotes::TitleOf(role, &club));
        row["face"].As<Avatar>().SetFromStaff(member);
        row["rating"].Show(member).Value(member ? member->GetRating() : 0);
        row.OnClick([member] {
            if (member && member->_staffID >= 0) // neither a caretaker nor the user has a page
                Show::StaffProfile(member);
        });
    });
}
