#pragma once

#include "competitions/league.h"

class ChampionsLeague;
class CopaLibertadores;
class CupData;
class EuropaConf;
class EuropaLeague;

/// Every competition of the world, and the rules that bind them together.
class CompetitionManager
{
public:
    enum class InternationalType { Friendly, WorldCup, EuroChamps, CopaAmerica, AfricanNations };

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
    static void ResetCups();
    static int GetLeagueCountForCountry(Country country);
    static int GetCupCountForCountry(Country country);
    static League* GetLeague(Country country, int tier);
    static CompetitionID GetLeagueID(Country country, int tier);
    static League* GetLeagueByID(CompetitionID id);
    static CompetitionID GetCupID(Country country, int cupTier);
    static bool IsInBottomTier(Club* club);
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
    static std::string GetShortCompetitionName(CompetitionID compID);
    static std::string GetRoundName(CompetitionID compID, int round);
    static int GetCompetitionIndex(CompetitionID compID);
    static void SetCompetitionName(CompetitionID compID, const std::string& newName);
    static Bytes SerialiseCompetitionNames();
    static std::size_t DeserializeCompetitionName(const Bytes& data, std::size_t index);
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
    static std::string GetFixtureVenue(const Fixture& fixture);
    static bool GetCupFixtureDetails(const Fixture& fixture, int& numRounds, int& roundType);
    static bool WillFixtureBeTelevised(const Fixture& fixture, Club* sendEmailToClub);
    static int GetBroadcastMatchTVMoney(const Fixture& fixture);
    static int GetDomesticCupAwardMoney(int cupTier, int round, int totalRounds, int result);
    static int GetInternationalCupAwardMoney(CompetitionID compID, int round, int result);

    // Season's end and continental places: competitions/season_end.cpp, continental_places.cpp
    static void HandlePromotionRelegation();
    static void StoreCupWinners();
    static void ReorganiseSplitLeagues(League& league1, League& league2);
    static int GetGuaranteedCLOrCopaQualifiers(Country country);
    static int GetGuaranteedCLR2Qualifiers(Country country);
    static int GetGuaranteedCLR1Qualifiers(Country country);
    static int GetGuaranteedEuropaQualifiers(Country country);
    static int GetGuaranteedEuropaR1Qualifiers(Country country);
    static int GetGuaranteedConfLeagueQualifiers(Country country);
    static bool DoesCountryAutoQualifyForCompetition(CompetitionID compID, Country country);

    // Nations: competitions/international_calendar.cpp, national_squads.cpp, international_tournaments.cpp
    static void CheckInternationalSchedule(Date today);
    static bool IsInternationalBreak(Date checkDate, bool includeRecoveryDays);
    static bool IsInternationalBreak();
    static bool IsWeekInternationalBreak(int fixtureWeek);
};
