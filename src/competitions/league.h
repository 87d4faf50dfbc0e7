/*
 * Declares a division as a kind of Competition that keeps its clubs, the numbers that go up and
 * down, and its play-offs in one object. Results come in through the overridden ReportMatchResult,
 * and matchesRemaining tells whether the table is final. The order of _teams is the table itself,
 * so a position means something only after Sort.
 */
#pragma once

#include "competitions/competition.h"

/// One division: its clubs, its table, its play-offs, who goes up and down.
class League : public Competition
{
public:
    enum class PlayoffType {
        None,
        Standard,
        OneUpOneDown,
        OneDownOneUp,
        OneUpAndOneDown,
        SixTeam,
        ThreeFromBelowOneFromThis,
        ThreeFromThisOneFromAbove,
        ThreeFromThisAndBelow,
    };

    std::vector<Club*> _teams; // in table order after Sort
    // A separate number from GetTeamCount, which counts the clubs that are in _teams at the
    // moment. The two can differ while clubs are being moved.
    int _teamCount = 0;
    int _autoRelegation = 0;
    int _autoPromotion = 0;
    CompetitionID _playoffID{};
    PlayoffType _playoffs{};
    bool _bottomLeague = false;
    bool _splitLeague = false;
    // AllPlayed takes zero for a finished season, so this has to be set before anybody asks.
    int matchesRemaining = 0;

    // The table: competitions/league_table.cpp
    League(CompetitionID ID, std::string displayName, std::string displayNameShort, Country country, int tier,
           int teamCount, int autoRelegation, int autoPromotion, CompetitionID playoffID, PlayoffType playoffs,
           bool bottomLeague, bool splitLeague);
    void PopulateLeague(bool newSeason);
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    void Sort();
    void SetClubRanks();
    // Returns a copy: callers may shuffle or filter it without disturbing the table, but the
    // pointers still lead to the league's own clubs.
    std::vector<Club*> GetLeagueTable() const { return _teams; }
    int GetTeamCount() const { return static_cast<int>(_teams.size()); }
    bool AllPlayed() const { return matchesRemaining == 0; }
    bool IsBottomLeague() const { return _bottomLeague; }
    bool IsSplitLeague() const { return _splitLeague; }
    void AddClub(Club* club);
    void RemoveClub(Club* club);
    int GetAverageSquadRating() const;
    std::vector<Player*> GetLeaguePlayers() const;
    void CheckForLeagueTableHeadlines(Fixture& fixture);

    // Play-offs: competitions/league_playoffs.cpp
    std::vector<TargetDate> GetPlayoffDates() const;
    int GetPromotionCount(bool automaticOnly) const;
    int PromotionPlayoffCount() const;
    int GetRelegationCount(bool automaticOnly) const;
    int RelegationPlayoffCount() const;
    bool HasRelegationPlayoff() const;
    Club* PromotionPlayoffWinner() const;
    Club* RelegationPlayoffLoser() const;
    bool GoToExtraTime(const Fixture& fixture) override;
    RevenueType GetRevenueType(const Fixture& fixture) override;

    // Up and down: competitions/league_promotion.cpp
    void HandlePromotionRelegation();

    // Messages and awards: competitions/league_awards.cpp
    void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                     int opponentRank) override;
    Staff* GetManagerOfTheMonth() const;
    Staff* GetManagerOfTheSeason() const;
};
