#pragma once

#include "competitions/continental/champions_league.h"
#include "competitions/continental/copa_libertadores.h"
#include "competitions/continental/europa_conf.h"
#include "competitions/continental/europa_league.h"
#include "competitions/cups/cup_data.h"
#include "competitions/leagues/league.h"

/// Every competition of the world, and the rules that bind them together.
class CompetitionManager
{
public:
    /// Friendly is an ordinary international break.
    enum class InternationalType { Friendly, WorldCup, EuroChamps, AfricanCupOfNations, CopaAmerica };

    // Fixture weeks whose last day, a Monday, starts an international break.
    static constexpr int internationalBreak1 = 9;
    static constexpr int internationalBreak2 = 14;
    static constexpr int internationalBreak3 = 19;
    static constexpr int internationalBreak4 = 37;

    // Results that continental prize money knows beside 1 (won), 0 (drawn) and -1 (lost).
    static constexpr int groupStageTop = 100;        // among the first eight of the league phase
    static constexpr int groupStageMid = 101;        // among those who go to the play-off
    static constexpr int leaguePositionStart = 1000; // plus the final position, counted from 1

    static std::vector<std::unique_ptr<League>> Leagues;
    static std::vector<std::unique_ptr<CupData>> Cups;
    static std::unique_ptr<ChampionsLeague> ChampsLeague;
    static std::unique_ptr<EuropaLeague> EuroLeague;
    static std::unique_ptr<EuropaConf> EuroConf;
    static std::unique_ptr<CopaLibertadores> Copa;

    // The registry: competitions/competition_registry.cpp; its tables: league_list.cpp, cup_list.cpp
    static void HardReset();
    static void InitialiseLoadedGame(bool newGame);
    static void InitialiseLeagues();
    static void InitialiseCups();
    static void UpdateClubRanks();
    static int GetLeagueCountForCountry(Country country);
    static int GetCupCountForCountry(Country country);
    static League* GetLeague(Country country, int tier);
    static CompetitionID GetLeagueID(Country country, int tier);
    static League* GetLeagueByID(CompetitionID id);
    /// The league that runs the matches of this id, be it its own or its play-off's.
    static League* GetLeagueOrPlayoffOwner(CompetitionID id);
    static CupData* GetCupByID(CompetitionID id);
    /// None for any but the four continental competitions.
    static ContinentalCompetition* GetContinental(CompetitionID id);
    static CompetitionID GetCupID(Country country, int cupTier);
    static bool IsInBottomTier(Club* club);
    /// The user's own club, created or bought, can't drop out of the league system.
    static bool IsKeptInTheLeagues(Club* club);
    static bool IsLeagueOrPlayoffID(CompetitionID id);
    static bool IsWinnersCup(CompetitionID compID);
    static CompetitionID GetCountryWinnersCupID(Country country);
    static Competition& GetCompetition(CompetitionID id);
    static FixtureType GetCompetitionType(CompetitionID id);
    static int GetRoundCount(CompetitionID compID);
    static Club* GetCompetitionWinner(CompetitionID competitionID);
    static RevenueType GetRevenueType(const Fixture& fixture);
    static std::vector<CompetitionID> GetAllParticipatingLeagues(CompetitionID cupID);

    // Names and countries: competitions/competition_names.cpp, competition_countries.cpp
    static std::string GetCompetitionName(CompetitionID compID);
    static std::string GetRoundName(CompetitionID compID, int round);
    static int GetCompetitionIndex(CompetitionID compID);
    /// Empty when the user gave it none.
    static std::string GetUserSetCompetitionName(CompetitionID compID);
    static void SetCompetitionName(CompetitionID compID, const std::string& newName);
    static Bytes SerialiseCompetitionName(CompetitionID compid, int idx);
    static Bytes SerialiseCompetitionNames();
    static std::string GetCountryName(Country country);
    static Country GetRandomCountry();
    static Country GetRandomCountryForOtherCountriesClub(int clubID);
    static Club* GetTopRatedClubFromCountry(Country country);
    static std::vector<Club*> GetInternationalCupParticipantsFromCountry(Country country);

    // Results, television and prize money: competitions/match_results.cpp, prize_money.cpp
    static void ReportMatchResult(Fixture& fixture, bool skipChecks);
    static void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent,
                                            int opponentRank);
    static bool GoToExtraTime(const Fixture& fixture);
    static int GetMatchCount(CompetitionID compID, int round);
    /// The club on whose ground it is played; none on neutral ground.
    static Club* GetHost(const Fixture& fixture);
    static std::string GetFixtureVenue(const Fixture& fixture);
    static bool GetCupFixtureDetails(const Fixture& fixture, int& numRounds, int& roundType);
    static bool WillFixtureBeTelevised(const Fixture& fixture, Club* sendEmailToClub);
    static int GetBroadcastMatchTVMoney(const Fixture& fixture);
    static int GetDomesticCupAwardMoney(int cupTier, int round, int totalRounds, int result);
    static int GetInternationalCupAwardMoney(CompetitionID compID, int round, int result);

    // Season's end and continental places: competitions/season_end.cpp, continental_places.cpp
    static void CreditChampions();
    static void HandlePromotionRelegation();
    static void StoreCupWinners();
    static void ReorganiseSplitLeagues(League& league1, League& league2);
    /// Where the club plays next season if it goes up.
    static League* GetLeagueAbove(const Club& club);
    static int GetGuaranteedCLOrCopaQualifiers(Country country);
    static int GetGuaranteedCLR2Qualifiers(Country country);
    static int GetGuaranteedCLR1Qualifiers(Country country);
    static int GetGuaranteedEuropaQualifiers(Country country);
    static int GetGuaranteedEuropaR1Qualifiers(Country country);
    static int GetGuaranteedConfLeagueQualifiers(Country country);
    static bool DoesCountryAutoQualifyForCompetition(CompetitionID compID, Country country);

    // International breaks: competitions/international/international_breaks.cpp; what happens in them:
    // international_calendar.cpp
    /// From the Monday that starts a break to the Monday that ends it; with recovery the Tuesday after it as well.
    static bool IsInternationalBreak(Date checkDate, bool includeRecoveryDays);
    /// Whether a break starts at the end of the current fixture week.
    static bool IsInternationalBreak();
    static bool IsWeekInternationalBreak(int fixtureWeek);
    static void CheckInternationalSchedule(Date today);
    static void StartInternationalBreakForAllNations();
    static void EndInternationalBreakForAllNations(InternationalType internationaltype);
    static void EndInternationalBreakForEuroChampionships();
    static void EndInternationalBreakForAfricanCupNations();
    static void EndInternationalBreakForCopaAmerica();
    static void ReturnInternationalPlayersAndCheckInjures(InternationalType internationaltype);
    static void ForceEndAllInternationals();

    // Call-ups: competitions/national_teams/national_squads.cpp
    static void SelectInternationalSquad(Country nation, InternationalType internationalType, bool seniorSquad);
    static void SelectInternationalSquad(const std::vector<Player*>& compatriots, InternationalType internationalType,
                                         bool seniorSquad);
    static void SelectInternationalPlayersForPosition(const std::vector<Player*>& eligiblePlayers, PlayerRole role,
                                                      InternationalType internationalType, bool majorNation);
    static std::vector<Player*> GetOrderedEligiblePlayersForPosition(const std::vector<Player*>& allEligiblePlayers,
                                                                     PlayingPosition pos, int minRating,
                                                                     bool checkFitness, PlayingPosition secondPos);
    static void CheckInternationalSquadForOutliers(const std::vector<Player*>& eligiblePlayers,
                                                   InternationalType internationalType, bool majorNation);
    static std::string GetSquadStringForPositionFromPlayerList(const std::vector<Player*>& squad, PlayerRole role);
    static std::string GetSquadStringFromPlayerList(const std::vector<Player*>& squad);
    static void SendSquadEmail(Country nation, InternationalType internationalType);
    static void CheckForInternationalCallUpsForTournament(InternationalType internationalType);

    // Tournaments: competitions/international/international_tournaments.cpp
    static void SelectWorldCupQualifiers();
    static void SelectEuropeanChampsQualifiers();
    static void SelectCopaAmericaQualifiers();
    static void SelectAfricanCupOfNationsQualifiers();
    static void StartWorldCup();
    static void StartEuropeanChamps();
    static void StartCopaAmerica();
    static void StartAfricanCupOfNations();
    static void EndWorldCup();
    static void EndEuropeanChamps();
    static void EndCopaAmerica();
    static void EndAfricanCupOfNations();
};
