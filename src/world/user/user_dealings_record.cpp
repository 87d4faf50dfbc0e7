#include "world/user/user_dealings.h"

#include "world/records/json_archive.h"

template <class Archive>
void TopScorerInfo::Fields(Archive& io)
{
    FIELD(Int32, playerID);
    FIELD(Int32, leagueGoals);
    FIELD(Int32, totalGoals);
}
USER_FIELDS(TopScorerInfo);

template <class Archive>
void MonthlyLeagueAwards::Fields(Archive& io)
{
    FIELD(Byte, competitionId);
    FIELD(Int32, managerOfTheMonthID);
    FIELD(Int16List, topScorerInfo, [&](TopScorerInfo& scorer) { scorer.Fields(io); });
}
USER_FIELDS(MonthlyLeagueAwards);

template <class Archive>
void LoanOffer::Fields(Archive& io)
{
    FIELD(Int32, playerID);
    FIELD(Int32, clubID);
    FIELD(Int32, daysRemaining);
    FIELD(Int32, expiryMonth);
    FIELD(Int32, baseWage);
    FIELD(Int32, increments);
    FIELD(Int32, maxOffer);
    FIELD(Byte, loanType);
    FIELD(Int32, buyNowFee);
}
USER_FIELDS(LoanOffer);

template <class Archive>
void LoanedPlayerMatchStats::Fields(Archive& io)
{
    FIELD(Int32, minutesPlayed);
    FIELD(Int32, goals);
    FIELD(Int32, assists);
    FIELD(Bool, startPlayer);
    FIELD(Real, rating);
}
USER_FIELDS(LoanedPlayerMatchStats);

template <class Archive>
void LoanedPlayerData::Fields(Archive& io)
{
    FIELD(Int32, playerID);
    FIELD(Int16List, matchStats, [&](LoanedPlayerMatchStats& match) { match.Fields(io); });
}
USER_FIELDS(LoanedPlayerData);

template <class Archive>
void PlayerRetrainingTimer::Fields(Archive& io)
{
    FIELD(Int16, pID);
    FIELD(Int16, countdown);
    FIELD(Byte, newPos);
    FIELD(Byte, trainingType);
    if constexpr (Archive::kReading)
        ReplaceUnknown(newPos, PlayingPosition::Count, PlayingPosition::Count);
}
USER_FIELDS(PlayerRetrainingTimer);

template <class Archive>
void TrophiesWon::Fields(Archive& io)
{
    FIELD(Byte, competitionID);
    FIELD(Int16, year);
}
USER_FIELDS(TrophiesWon);
