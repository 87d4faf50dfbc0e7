// A club has sacked its manager, and the user has an agent: the club may come for him, or the agent may tip him off.

#include "career/job_manager.h"
#include "career/jobs/club_search.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kDaysOfPeace = 90;
constexpr int kMostOffersADay = 3; // of each kind
constexpr float kKnownInRegionAbove = 74, kKnownEverywhereAbove = 82;
constexpr float kStepInCareer = 3; // between the user's rating and a club's attractiveness
constexpr int kBoardRefusesAbove = 35;

bool IsUserKnownAt(const Club& club)
{
    const float rating = User().GetRating();
    const Country own = MyClub()->_countryID;
    return rating > kKnownEverywhereAbove || club._countryID == own || club._countryID == User()._prefCountry ||
           (rating > kKnownInRegionAbove &&
            Utils::GetRegionFromCountry(club._countryID) == Utils::GetRegionFromCountry(own));
}

bool StillNeedsManager(Club& club)
{
    return club.HasLeagueToPlayIn() && !club.IsDummy() && &club != MyClub() &&
           club._staffController->IsVacant(StaffType::Manager) && !User().HasManagedClubInTheLastYear(&club);
}

/// A club a step above him comes for a man who is doing well and is liked where he is.
bool WouldApproach(Club& club)
{
    RUDUser& user = User();
    Club& own = *MyClub();
    const bool isDoingWell = own._leagueRank <= 3 || own._leagueRank < own._expectedRank - 4;
    const bool isLiked = user.userMoraleData.fansConfidenceInYou > 60 && user.userMoraleData.boardConfidenceInYou > 65;
    const float rating = user.GetRating(), appeal = club.GetClubAttractiveness();
    return isDoingWell && isLiked && appeal > rating && appeal <= rating + kStepInCareer &&
           appeal > own.GetClubAttractiveness() - kStepInCareer && user.CanApplyForJob(&club);
}

bool IsWorthATip(Club& club)
{
    const float rating = User().GetRating(), appeal = club.GetClubAttractiveness();
    return appeal > rating - kStepInCareer && appeal <= rating;
}

void AskUsersBoard(Club& suitor)
{
    const int dislike = User().GetBoardResponseScoreToManagerApproach(&suitor);
    const bool refuses = dislike > kBoardRefusesAbove;
    TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::JobApproach, refuses ? "" : "BtnNo",
                               refuses ? "ButtonOkay" : "BtnYes", TickerTapeList::kFirst, suitor._clubID, dislike, 0);
}

void SendTip(Club& club)
{
    Letter{.kind = MailType::JobAvailable, .sender = Utils::GetAgentName(User().GetAgent()), .club = &club}.Send();
}
}

void JobManager::ManagerHired(int clubID)
{
    if (const auto first = std::ranges::find(clubsWithFiredManagers, clubID); first != clubsWithFiredManagers.end())
        clubsWithFiredManagers.erase(first);
}

bool JobManager::IsUserNewInJob()
{
    const RUDUser& user = User();
    Date start;
    return user.GetCurrentJobStartDate(start) && user._currentClubRecords->_clubID != -1 &&
           DateManager::gameDate - start < kDaysOfPeace;
}

void JobManager::CheckForAgentJobOffersForManager()
{
    const RUDUser& user = User();
    if (!MyClub() || !IsFootballRole(user.userRole) || user.playingAnyClubMode || user.GetAgent() == -1 ||
        IsUserNewInJob())
        return;

    ClubList suitors;
    for (const int clubID : clubsWithFiredManagers)
        if (Club* club = DataManager::Instance()->FindClub(clubID);
            club && StillNeedsManager(*club) && IsUserKnownAt(*club))
            suitors.push_back(club);
    std::ranges::stable_sort(suitors, {},
                             [&](Club* club) { return std::abs(club->GetClubAttractiveness() - user.GetRating()); });

    int approaches = 0, tips = 0;
    for (Club* club : suitors)
        if (approaches < kMostOffersADay && WouldApproach(*club))
        {
            AskUsersBoard(*club);
            ++approaches;
        }
        else if (tips < kMostOffersADay && IsWorthATip(*club))
        {
            SendTip(*club);
            ++tips;
        }
}
