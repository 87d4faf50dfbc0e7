#pragma once

class Club;
enum class InterviewType;

// What the user is offered to work for a club: finance/board/job_terms.cpp

/// In years.
int GetDefaultDirectorJobTerm(Club& club, InterviewType interviewType);
int GetMonthlyWageCalc(Club& club);
int GetWinBonusCalc(Club& club);
int GetHitTargetBonusCalc(Club& club, bool anyClubMode);
/// `oldClub` is the one that he leaves for this job, if any.
int GetSigningOnBonusCalc(Club& club, const Club* oldClub, int daysInLastJob);

// What he is offered to stay. `tierChange` is 1 after promotion, -1 after relegation.
int GetNewContractMonthlyWageCalc(Club& club, int contractRating, int tierChange);
int GetNewContractWinBonusCalc(Club& club);
int GetNewContractHitTargetBonusCalc(Club& club);
