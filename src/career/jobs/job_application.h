#pragma once

#include "career/interview_type.h"

#include <string>

class Club;

/// Where the user stands with a club, and what he can do about it. Asking changes nothing.
struct JobProspects
{
    /// Why he can't apply; the first that holds.
    enum class Obstacle { None, OwnClub, NoLeague, ManagedLately, Licence, Rating, StageOfSeason, ManagerInPost };

    Obstacle obstacle = Obstacle::None;
    bool hasLicence = false, hasRating = false;
    bool hasRecord = true;     // for an interview, if he asks while he has a job
    bool isFreeChoice = false; // it wouldn't have him, had he not paid for the choice
    bool isApproached = false; // the club has written to him
    bool canPersuade = false;  // its board, to dismiss the manager
    bool canBuy = false, canSell = false;
    bool canBuyOnceSold = false; // a chairman, once his own club is sold

    /// `isAdvertised`: he has come to the club from the list of jobs.
    static JobProspects At(Club& club, bool isAdvertised);
    bool CanApply() const { return obstacle == Obstacle::None; }
    /// The club would take a man with his licence and, on the football side, his name.
    bool IsGoodEnough() const;
    /// He would be heard, too.
    bool IsOpen() const { return CanApply() && hasRecord; }
    /// How the club talks to him when he comes to it from the list of jobs.
    InterviewType GetInterviewType() const;
    const char* GetApplyTerm() const;
};

/// The user's ways into a club and out of it. Each only opens the interview or the conversation that decides.
namespace JobApplication
{
/// From this on, as RUDUser::GetBoardResponseScoreToManagerApproach counts, his own board doesn't let him go.
inline constexpr int kBoardForbids = 36;
/// For four days after the season's end, whatever his name and his licence.
bool AreBoardsSeeingAnybody();
/// In that mode always; in a career once he has paid for it, until he has a job.
bool MayChooseAnyClub();
bool CanBuyChoiceOfClub();
int GetPriceOfChoice();
/// False when he hasn't the coins.
bool BuyChoiceOfClub();
/// That of the mode in which he plays.
InterviewType GetInterviewType();
/// Days since his last job began, also when it is over; -1 for somebody who has never had one.
int GetTimeInMostRecentJob();
/// One above the licence that it requires.
int GetBadgeDesiredForJob(Club& club);
/// What the club would call him.
std::string GetJobTitle(const Club& club);
/// The least rating that it asks of a manager or coach.
float GetRatingRequired(Club& club);

/// Whether the club would talk to a manager or coach who has a job, once his own board has let him ask.
bool WouldSeeUser(Club& other);

/// `isAllowedByBoard`: his own board has let him talk to the club.
void ApplyPressed(Club& club, InterviewType interviewType, bool isAllowedByBoard = false);
/// In coins.
int GetPriceOfClub(Club& club);
void OnPurchaseClub(Club& club);
void OnSellClub();
/// His agent names the price of having the club's manager dismissed.
void AskAgentToPersuade(Club& club);
}
