#pragma once

#include "engine/core/event.h"
#include "show/cue.h"
#include "world/records/competition_id.h"

class Club;
class Player;
class Staff;
struct ClubCreationData;
enum class InterviewType;

namespace Show
{
inline Cue<void(bool endOfCareer)> MyProfile;
/// The part of it that says what the user leaves to others.
inline Cue<void()> MyDuties;
/// After the loss of his job the user finds himself among the vacancies.
inline Cue<void()> JobsAfterDismissal;
inline Cue<void()> JobScreen;
inline Cue<void(Club* club)> ClubOverview;
/// Its page as a job, from which an interview of this kind can be had.
inline Cue<void(Club* club, InterviewType type)> ClubOverviewForJob;
/// The talk with which a new game opens.
inline Cue<void()> GameIntroduction;
inline Cue<void()> GameSettings;

// The pop-up in which a name is typed. A club's other name is its ground's.
inline Cue<void(Club* club, bool mainName)> TextEntryForClub;
inline Cue<void(Player* player)> TextEntryForPlayer;
inline Cue<void(Staff* staff)> TextEntryForStaff;
inline Cue<void(CompetitionID competition)> TextEntryForCompetition;
inline Cue<void(bool surname)> TextEntryForUser;
inline engine::Event<> OnTeamNameChanged, OnGroundNameChanged, OnPlayerNameChanged, OnStaffNameChanged;
inline engine::Event<> OnCompetitionNameChanged, OnYourNameChanged;

/// The vacancies with which a career begins.
inline Cue<void()> CareerJobs;
/// Every club of every league, for a user who may choose.
inline Cue<void()> AnyClubJobs;
/// The jobs, open at this club's advertisement.
inline Cue<void(Club* club)> JobApplication;
/// Its page, from which the user goes straight to the interview that his board has allowed.
inline Cue<void(Club* club)> ClubOverviewForInterview;
inline Cue<void(Club* club, InterviewType type, int term, bool inJobClubApproach)> Interview;
/// The last word before he buys a club that he means to found.
inline Cue<void(const ClubCreationData& wish)> FoundingOfClub;
inline Cue<void(int reviewScore, int seasonRating, int years)> ContractOffer;
}
