#pragma once

#include "competitions/competition.h"

#include <optional>

enum class NewsPaperHeadline : int;

/// One division: its clubs, its table, its play-offs, who goes up and down.
class League : public Competition
{
public:
    enum class PlayoffType {
        None,
        Standard,                  // four clubs, two-legged semi-finals and a final: one goes up
        OneUpOneDown,              // this league's third against the league above, over two legs
        OneDownOneUp,              // the last safe place against the league below, over two legs
        OneUpAndOneDown,           // both of these
        SixTeam,                   // a knock-out of six clubs: one goes up
        ThreeFromBelowOneFromThis, // the last safe place and three clubs of the league below: one plays above
        ThreeFromThisOneFromAbove, // the same, seen from below
        ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove,
    };

    static constexpr int kPointsForAdministration = 12; // what it costs a club

    std::vector<Club*> _teams; // in table order after Sort
    int _teamCount = 0;        // how many it must have
    int _automaticRelegation = 0;
    int _automaticPromotion = 0;
    CompetitionID _playoffID{};
    PlayoffType _playoffs{};
    bool _bottomLeague = false; // whoever goes down leaves the league system
    bool _splitLeague = false;  // one of two parallel leagues, which share out their clubs anew every season
    int matchesRemaining = 0;

    // The table: competitions/leagues/league_table.cpp
    League(CompetitionID ID, std::string displayName, std::string displayNameShort, Country country, int tier,
           int teamCount, int autoRelegation, int autoPromotion, CompetitionID playoffID, PlayoffType playoffs,
           bool bottomLeague, bool splitLeague);
    int SeasonMatches() const;
    void PopulateLeague(bool newSeason);
    void ReportMatchResult(Fixture& fixture, bool skipChecks) override;
    void Sort();
    void SetClubRanks();
    std::vector<Club*> GetLeagueTable() const { return _teams; }
    int GetTeamCount() const { return static_cast<int>(_teams.size()); }
    bool AllPlayed() const { return matchesRemaining == 0; }
    bool IsBottomLeague() const { return _bottomLeague; }
    void AddClub(Club* club);
    void RemoveClub(Club* club);
    int GetAverageSquadRating() const;
    std::vector<Player*> GetLeaguePlayers() const;
    void CheckForLeagueTableHeadlines(const Fixture& fixture);
    /// A penalty.
    void DeductPoints(Club& club, int points);

    // Play-offs: competitions/leagues/league_playoffs.cpp
    std::vector<TargetDate> GetPlayoffDates() const;
    int GetPromotionCount(bool automaticOnly) const;
    int PromotionPlayoffCount() const;
    int GetRelegationCount(bool automaticOnly) const;
    /// Not everywhere: the last division of some countries keeps its clubs.
    bool HasRelegation() const { return GetRelegationCount(false) > 0; }
    int RelegationPlayoffCount() const;
    bool HasRelegationPlayoff() const;
    /// For a play-off against a club of the league above, which hasn't finished yet.
    bool WaitsForPlayoff(const Club& club) const;
    Club* PromotionPlayoffWinner() const;
    Club* RelegationPlayoffLoser() const;
    bool GoToExtraTime(const Fixture& fixture) override;
    RevenueType GetRevenueType(const Fixture& fixture) override;

    // Up and down: competitions/leagues/league_promotion.cpp
    void HandlePromotionRelegation();

    // Messages and awards: competitions/leagues/league_awards.cpp
    void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                     int opponentRank) override;
    /// What the paper says about a club after this match of a play-off; nothing before the final is decided.
    std::optional<NewsPaperHeadline> PlayoffHeadline(const Fixture& match, const Club* club) const;
    Staff* GetManagerOfTheMonth() const;
    Staff* GetManagerOfTheSeason() const;

private:
    /// What a play-off changes: who comes up, and who goes down for it. None before that is decided; the latter may be
    /// known first.
    struct PlayoffOutcome
    {
        Club* up = nullptr;
        Club* down = nullptr;
    };

    void LastMatchPlayed(const Fixture& fixture);
    void TakePendingPoints();
    void TellAboutPlayoff(const Fixture& fixture, const Club* opponent) const;
    void TellAboutSeason() const;
    League* LeagueAbove() const;
    League* LeagueBelow() const;
    Club* AtPosition(int position) const;
    /// The last place that the table itself does not send down.
    Club* AtPlayoffPlace() const;
    Club* RandomClubFromOutside() const;
    bool HasKnockoutWithLeagueAbove() const;
    bool HasKnockoutWithLeagueBelow() const;
    /// When the table is final: puts the clubs into the play-off matches, once the other league of a tie is ready too.
    void FillPlayoffs();
    void FillStandardPlayoff();
    void FillSixTeamPlayoff();
    void FillTieWithLeagueBelow();
    void FillKnockoutWithLeagueAbove();
    void PlayoffMatchPlayed(const Fixture& fixture);
    int FinalRound() const;
    Fixture* GetPlayoffFinal() const;
    /// None unless this match has decided the play-off.
    Club* BeatenFinalist(const Fixture& match) const;
    PlayoffOutcome GetPlayoffOutcome() const;
    int TierOfPromoted(int place) const;
    void SettlePlayoff();
    void ReplaceFromOutside();
};
