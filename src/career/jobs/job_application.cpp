#include "career/jobs/job_application.h"

#include "calendar/game_controller.h"
#include "career/jobs/job_offer.h"
#include "career/jobs/rest_of_leagues.h"
#include "career/jobs/vacancy_search.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "finance/board/job_terms.h"
#include "goals/store_manager.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/career.h"
#include "show/goals.h"
#include "staff/staff_controller.h"
#include "transfers/deals/talks.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Obstacle = JobProspects::Obstacle;

constexpr int kYearsOfDirectOffer = 2;

bool HasWritten(Club& club, MailType kind) { return MailManager::DoesMailForClubExist(kind, &club, false); }

/// A newcomer takes the place of whoever sits there, and so does a man who may choose any club from the list.
bool IsManagerInTheWay(const Club& club, bool isChosenFromList)
{
    return IsFootballRole(User().userRole) && !club._staffController->IsVacant(StaffType::Manager) &&
           !VacancySearch::IsFirstJob() && !isChosenFromList;
}

Obstacle FindObstacle(Club& club, const JobProspects& prospects, bool isAdvertised, bool mayChoose)
{
    RUDUser& user = User();
    if (&club == MyClub())
        return Obstacle::OwnClub;
    if (!club.HasLeagueToPlayIn())
        return Obstacle::NoLeague;
    if (user.HasManagedClubInTheLastYear(&club))
        return Obstacle::ManagedLately;
    if (!mayChoose && !prospects.IsGoodEnough())
        return JobApplication::AreBoardsSeeingAnybody() ? Obstacle::None
               : prospects.hasLicence                   ? Obstacle::Rating
                                                        : Obstacle::Licence;
    if (mayChoose && !user.CanTakeJobAtThisStageOfSeason(&club))
        return Obstacle::StageOfSeason;
    return IsManagerInTheWay(club, isAdvertised && mayChoose) ? Obstacle::ManagerInPost : Obstacle::None;
}

bool HasWonOrIsInLastFourOrLaterOfComp(const Club& club, CompetitionID cupID)
{
    if (CompetitionManager::GetCompetitionWinner(cupID) == &club)
        return true;
    int reached = 0;
    bool isStillIn = false;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClubInCompetition(club._clubID, cupID))
    {
        reached = std::max<int>(reached, match->_round);
        isStillIn |= !match->_played;
    }
    if (reached == 0 || reached < CompetitionManager::GetRoundCount(cupID) - 1)
        return false;
    return isStillIn ||
           std::ranges::any_of(FixtureManager::GetAllFixturesForCompetition(cupID),
                               [reached](const Fixture* match) { return match->_round == reached && !match->_played; });
}

/// During the season nobody sells a club that does well in its league or a cup.
bool CanBuyClubToday(Club& club)
{
    constexpr int kDoesWell = 8;
    const int month = DateManager::gameDate.Month();
    if (month >= June && month <= October)
        return true;
    if (club._leagueRank <= kDoesWell)
        return false;
    std::vector<CompetitionID> cups = {CompetitionID::ChampionsLeague, CompetitionID::EuropaLeague,
                                       CompetitionID::Copa};
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(club._countryID); ++tier)
        cups.push_back(CompetitionManager::GetCupID(club._countryID, tier));
    return std::ranges::none_of(cups,
                                [&club](CompetitionID cup) { return HasWonOrIsInLastFourOrLaterOfComp(club, cup); });
}

bool IsForSaleToUser(Club& club)
{
    return club._currentLeague && !User().HasManagedClubInTheLastYear(&club) && CanBuyClubToday(club);
}

/// A director may buy the club that he works for; a man out of work any that is for sale.
bool CanBuy(Club& club)
{
    const RUDUser& user = User();
    if (MyClub())
        return &club == MyClub() && user.userRole == UserRole::Director;
    return !IsFootballRole(user.userRole) && IsForSaleToUser(club);
}

void AskAtOnce(DialogueSpeaker speaker, TickerTapePanelType kind, const char* no, const char* yes, int param1 = -1,
               int param2 = -1)
{
    TickerTapeList::NewMessage(speaker, kind, no, yes, TickerTapeList::kFirst, param1, param2);
}
}

JobProspects JobProspects::At(Club& club, bool isAdvertised)
{
    const RUDUser& user = User();
    JobProspects prospects;
    if (GameController::HasCareerEnded())
    {
        prospects.obstacle = Obstacle::StageOfSeason;
        return prospects;
    }
    prospects.hasLicence = user.currentBadge >= RUDUser::GetBadgeRequiredForJob(&club, false);
    prospects.hasRating = user.MaxRatedJobYouCanApplyFor() >= club.GetClubAttractiveness();
    prospects.obstacle = FindObstacle(club, prospects, isAdvertised, user.playingAnyClubMode);
    if (!prospects.CanApply() && JobApplication::MayChooseAnyClub())
    {
        prospects.obstacle = FindObstacle(club, prospects, isAdvertised, true);
        prospects.isFreeChoice = prospects.CanApply();
    }
    prospects.isApproached = HasWritten(club, MailType::JobApproachMANHC);
    prospects.hasRecord =
        prospects.isApproached || !IsFootballRole(user.userRole) || JobApplication::WouldSeeUser(club);
    prospects.canPersuade = prospects.obstacle == Obstacle::ManagerInPost && (isAdvertised || !MyClub());
    prospects.canBuy = CanBuy(club);
    const bool isOwner = MyClub() && user.userRole == UserRole::Chairman;
    prospects.canSell = isOwner && &club == MyClub();
    prospects.canBuyOnceSold = isOwner && &club != MyClub() && IsForSaleToUser(club);
    return prospects;
}

bool JobProspects::IsGoodEnough() const { return hasLicence && (hasRating || !IsFootballRole(User().userRole)); }

/// Whoever is free to choose is paid again where he would have got the job anyway, and so finds back into a career.
InterviewType JobProspects::GetInterviewType() const
{
    const bool hasEarnedIt = !MyClub() && !VacancySearch::IsFirstJob() && IsGoodEnough();
    const bool isPaid = !isFreeChoice && (User().IsPlayingCareerMode() || hasEarnedIt);
    return isPaid ? InterviewType::Standard : InterviewType::AnyClub;
}

const char* JobProspects::GetApplyTerm() const
{
    return isApproached ? "AcceptOffer" : MyClub() && IsFootballRole(User().userRole) ? "DeclareInterest" : "Apply";
}

bool JobApplication::AreBoardsSeeingAnybody()
{
    const Date today = DateManager::gameDate;
    return today.Month() == June && today.Day() >= 7 && today.Day() <= 10;
}

bool JobApplication::MayChooseAnyClub()
{
    return User().playingAnyClubMode || (!MyClub() && User().AnyClubModePurchased);
}

/// Not while it costs nothing.
bool JobApplication::CanBuyChoiceOfClub()
{
    return !MyClub() && !MayChooseAnyClub() && !VacancySearch::IsFirstJob() && !AreBoardsSeeingAnybody() &&
           !GameController::HasCareerEnded();
}

int JobApplication::GetPriceOfChoice()
{
    return StoreManager::GetBasePrice(StoreManager::PurchaseID::ChooseAnyClubMode);
}

bool JobApplication::BuyChoiceOfClub()
{
    return CanBuyChoiceOfClub() && StoreManager::MakeCurrencyPurchase(
                                       StoreManager::GetPurchaseData(StoreManager::PurchaseID::ChooseAnyClubMode));
}

InterviewType JobApplication::GetInterviewType()
{
    return User().IsPlayingCareerMode() ? InterviewType::Standard : InterviewType::AnyClub;
}

int JobApplication::GetTimeInMostRecentJob()
{
    const RUDUser& user = User();
    if (MyClub())
        return user.GetTimeInCurrentJob();
    for (const ClubRecord& job : user._playerClubRecords | std::views::reverse)
        if (const std::optional<Date> start = Date::Parse(job._startDate); start && job._clubID >= 0)
            return DateManager::gameDate - *start;
    return -1;
}

int JobApplication::GetBadgeDesiredForJob(Club& club)
{
    constexpr int kLowest = 2, kHighest = 6;
    return std::clamp(kHighest + 1 - club.GetTier(true), kLowest, kHighest);
}

std::string JobApplication::GetJobTitle(const Club& club)
{
    return Utils::GetRoleString(IsFootballRole(User().userRole) ? club.GetManagerRoleAtClub() : UserRole::Director);
}

float JobApplication::GetRatingRequired(Club& club) { return club.GetClubAttractiveness() - 3; }

/// Whoever is well above the club is welcome. Otherwise this season and his honours have to speak for him.
bool JobApplication::WouldSeeUser(Club& other)
{
    if (!MyClub())
        return true;
    const RUDUser& user = User();
    const Club& own = *MyClub();
    const float lead = user.GetRating() - static_cast<float>(other.GetClubRating());
    if (lead > 6 || (own._leagueRank < own._expectedRank && lead > 4))
        return true;
    const auto rank = static_cast<float>(own._leagueRank);
    const float season =
        5 / rank + std::min((static_cast<float>(own.GetExpectedFinishLowerBound()) - rank) / 3 + 3, 5.5f);
    const float honours = 0.5f * static_cast<float>(user.GetTotalLeagueTitles()) +
                          0.3f * static_cast<float>(user.GetTotalPromotions()) -
                          static_cast<float>(user.GetTotalRelegations());
    const float fit = other._playingStyle == user.PreferredPlaystyle ? 1.2f : 1;
    return (season + (lead + 2) * 0.5f + honours) * fit >= 7;
}

/// A man out of work walks straight in. Anybody else needs an invitation, or a word with his own board first.
void JobApplication::ApplyPressed(Club& club, InterviewType interviewType, bool isAllowedByBoard)
{
    using enum TickerTapePanelType;
    if (!MyClub() && interviewType == InterviewType::AnyClub && RestOfLeagues::Has(club._countryID))
        JobBudgets::PromiseAnyClub(club);
    RestOfLeagues::MoveClubToTopLeagueIfApplicable(club);
    const RUDUser& user = User();
    const int term = GetDefaultDirectorJobTerm(club, interviewType);
    if (!MyClub())
        return Show::Interview(&club, interviewType, term, false);
    if (user.userRole == UserRole::Chairman)
        return AskAtOnce(&club, SellClubBeforeApplying, "ButtonOkay", "ViewOwnClub");
    if (IsFootballRole(user.userRole))
    {
        if (isAllowedByBoard || HasWritten(club, MailType::JobApproachMANHC))
            return Show::Interview(&club, interviewType, term, isAllowedByBoard);
        return AskAtOnce(&club, DeclareInterestinJob, "BtnNo", "BtnYes", club._clubID, term);
    }
    if (HasWritten(club, MailType::Directorjoboffer))
        Show::Interview(&club, InterviewType::EmailJob3PlusFive, kYearsOfDirectOffer, false);
    else if (user.CanResignFromJob())
        AskAtOnce(MyClub(), ResignationRequestAccept, "Back", "BtnYes", club._clubID, term);
    else
        AskAtOnce(MyClub(), ResignationRequestReject, "", "ButtonOkay", club._clubID, term);
}

int JobApplication::GetPriceOfClub(Club& club)
{
    const League* start = RestOfLeagues::GetLeagueOfStart(club);
    return start ? club.GetTakeoverCost(Club::GetTier(start->_tier, true)) : club.GetTakeoverCost();
}

/// His director points may be worth what he is short of.
void JobApplication::OnPurchaseClub(Club& club)
{
    if (!User().CanAfford(GetPriceOfClub(club)))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    RestOfLeagues::MoveClubToTopLeagueIfApplicable(club);
    Show::Interview(&club, InterviewType::PurchaseClub, -1, false);
}

void JobApplication::OnSellClub()
{
    if (Club* club = MyClub())
        AskAtOnce(club, TickerTapePanelType::SellClub, "Decline", "Accept", club->GetSellClubCost());
}

void JobApplication::AskAgentToPersuade(Club& club)
{
    const int agent = User().GetAgent() == -1 ? Utils::GetDefaultAgent() : User().GetAgent();
    if (User().GetBoardResponseScoreToManagerApproach(&club) >= kBoardForbids) // the place would go to somebody else
        return Announce(Utils::GetAgentName(agent), {"JobNotWorthTheCall"}, false);
    if (!WouldSeeUser(club))
        return Announce(Utils::GetAgentName(agent), {"JobNotWorthTheCallYet"}, false);
    AskAtOnce(agent, TickerTapePanelType::Jobpersuadeconfirm, "BtnNo", "BtnYes", club._clubID,
              StoreManager::GetPersuadeClubForManagementRoleCost(&club));
}
