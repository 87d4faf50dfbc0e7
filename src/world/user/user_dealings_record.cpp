#include "world/user/user_dealings.h"

#include "world/records/json_archive.h"

template <class Archive>
void TopScorerInfo::Fields(Archive& io)
{
    io.Int32(playerID);
    io.Int32(leagueGoals);
    io.Int32(totalGoals);
}
USER_FIELDS(TopScorerInfo);

template <class Archive>
void MonthlyLeagueAwards::Fields(Archive& io)
{
    io.Byte(competitionId);
    io.Int32(managerOfTheMonthID);
    io.Int16List(topScorerInfo, [&](TopScorerInfo& scorer) { scorer.Fields(io); });
}
USER_FIELDS(MonthlyLeagueAwards);

template <class Archive>
void LoanOffer::Fields(Archive& io)
{
    io.Int32(playerID);
    io.Int32(clubID);
    io.Int32(daysRemaining);
    io.Int32(expiryMonth);
    io.Int32(baseWage);
    io.Int32(increments);
    io.Int32(maxOffer);
    io.Byte(loanType);
    io.Int32(buyNowFee);
}
USER_FIELDS(LoanOffer);

template <class Archive>
void LoanedPlayerMatchStats::Fields(Archive& io)
{
    io.Int32(minutesPlayed);
    io.Int32(goals);
    io.Int32(assists);
    io.Bool(startPlayer);
    io.Real(rating);
}
USER_FIELDS(LoanedPlayerMatchStats);

template <class Archive>
void LoanedPlayerData::Fields(Archive& io)
{
    io.Int32(playerID);
    io.Int16List(matchStats, [&](LoanedPlayerMatchStats& match) { match.Fields(io); });
}
USER_FIELDS(LoanedPlayerData);

template <class Archive>
void PlayerRetrainingTimer::Fields(Archive& io)
{
    io.Int16(pID);
    io.Int16(countdown);
    io.Byte(newPos);
    io.Byte(trainingType);
    if constexpr (Archive::kReading)
        ReplaceUnknown(newPos, PlayingPosition::Count, PlayingPosition::Count);
}
USER_FIELDS(PlayerRetrainingTimer);

template <class Archive>
void TrophiesWon::Fields(Archive& io)
{
    io.Byte(competitionID);
    io.Int16(year);
}
USER_FIELDS(TrophiesWon);
