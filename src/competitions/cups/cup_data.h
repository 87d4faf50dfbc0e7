#pragma once

#include "competitions/competition.h"

/// A domestic knock-out cup: its rounds, draws and prizes. It saves nothing: the fixtures tell how far it has come.
class CupData : public Competition
{
public:
    enum class RoundType { OneLeg, TwoLeg, ReplayOnDraw };
    enum class RankPref { Top, Bottom, Random };

    static constexpr int kDaysUntilReplay = 3;

    /// Clubs that join the cup in a round: so many of one division, picked by last season's table.
    struct Participants
    {
        int _tier = 0;
        Country _country{};
        int _count = 0;
        RankPref _rankPref{};
    };

    struct Round
    {
        int _roundIndex = 0;    // from 1; the last round is the final
        std::string _roundName; // a term; rounds that share one are counted
        RoundType _roundType{};
        std::vector<CompetitionID> _participatingLeagues; // leagues that keep clear of the round's days
        int _matchCount = 0;                              // ties
        std::vector<Participants> _addParticipants;
        std::vector<TargetDate> _targetDates; // the second one is the day of the second legs
    };

    std::vector<Round> _rounds;

    // Rounds and draws: competitions/cups/cup_rounds.cpp, cup_draw.cpp
    using Competition::Competition;
    void AddRound(int roundIndex, std::string roundName, RoundType roundType,
                  std::vector<CompetitionID> participatingLeagues, std::vector<TargetDate> targetDates,
                  std::vector<Participants> addedParticipants);
    const Round* GetRound(int roundIndex) const;
    std::string GetRoundName(int roundIndex) const;
    int GetRoundCount() const { return static_cast<int>(_rounds.size()); }
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    bool GoToExtraTime(const Fixture& fixture) override;
    /// After the last tie of a round: draws the next one, or ends the cup.
    void RoundComplete(const Round& round, bool skipChecks);
    /// Fills a round's matches with the clubs that won the round before and those that join.
    void Draw(const Round& round, const std::vector<Fixture*>& matches, std::vector<Club*> qualified) const;

    // Prizes, the final and messages: competitions/cups/cup_rewards.cpp
    void GiveResultAward(const Fixture& fixture, Club* winner, Club* loser);
    RevenueType GetRevenueType(const Fixture& fixture) override;
    void CupFinalDecided();
    Club* GetCupWinner() const;
    void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                     int opponentRank) override;
    bool CheckForClubCupDrawMessages(const Fixture& newFixture);

private:
    Club* GetTieWinner(const Fixture& match) const;
    std::vector<Club*> GetWinners(const Round& round) const;
    void AddEntrants(const Round& round, std::vector<Club*>& clubs) const;
};
