#pragma once

#include "world/records/club_history_stats.h"
#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"
#include "world/user/user_role.h"

class FinanceController;
class Fixture;
class League;
class Player;
class SquadController;
class Staff;
class StaffController;
enum class DiarySession;
enum class ForeignPlayerPolicy;

/// A match ban of one player in one competition. League bans stand under the club's current league.
struct MatchBan
{
    int _playerID = 0;
    CompetitionID _compID{};
    std::int16_t _duration = 0; // matches still to miss

    template <class Archive>
    void Fields(Archive& io);
};

/// A club's row of its league table. The competitions rebuild it from the played fixtures when a game is loaded.
struct LeagueInfo
{
    int played = 0, won = 0, drawn = 0, lost = 0, goalsFor = 0, goalsAgainst = 0, goalDiff = 0, points = 0;
};

/// One football club, the user's and every other alike: what it is, what it has won, whom it employs, what it earns.
class Club
{
public:
    static constexpr int FREE_AGENT = 5000; // the club id of players and staff without a club
    static constexpr int minFanbase = 50000;
    static constexpr int maxFanbase = 5000000;
    static constexpr int maxStadiumLevel = 35;
    static constexpr int endSeasonReviewDay = 7;
    static constexpr int endSeasonReviewMonth = 6;
    static constexpr int tighterBudgetDay = 15; // of August and January
    static constexpr int medicalLevelForFreeSpecialistRehab = 5;
    static constexpr int YouthLevelRequiredForU23Squad = 3;
    static constexpr int ScoutingLevelRequiredForYouthScout = 3;
    static constexpr int ScoutingLevelRequiredForOverseasScout = 4;
    static constexpr int defaultTacticalEffectivenessMin = 94;
    static constexpr int defaultTacticalEffectivenessMax = 100;
    static constexpr float tacticalEffectivenessValuePerPt = 0.01f;
    static constexpr int basicSeedForTacticalTraining = 20;
    static constexpr int increasedSeedForTacticalTraining = 200;

    enum class EndSeasonRating { brilliant, good, medium, bad };
    enum class FineClubMessages {
        FineAccountIr,
        FineEmployee,
        FineFans,
        FineHealth,
        FinePlayers,
        IncAcademy,
        IncClubShop,
        IncFacilities,
        IncFitness,
        IncFlooding,
        IncFloodlights,
        IncMedical,
        IncOffices,
        IncPitchRep,
        IncStadium,
        IncTrainingGround,
        Max,
    };

    struct SeasonStats
    {
        std::int8_t played = 0;
        std::int8_t won = 0;
        std::int8_t drawn = 0;
        std::int8_t lost = 0;
        int highestAttendance = 0;
        int lowestAttendance = 0;
        float xG = 0;
        float xGAgainst = 0;
        std::uint16_t shotsOnTarget = 0;
        std::uint16_t shotsOffTarget = 0;
        std::uint16_t successfulPasses = 0;
        std::uint16_t failedPasses = 0;
        std::uint16_t attemptedCrosses = 0;
        float possession = 0; // added up over the matches
        OrderedMap<CompetitionID, int> goalsScored;

        template <class Archive>
        void Fields(Archive& io);
    };

    std::int16_t _clubID = 0;
    std::string _clubName;
    Country _countryID{};  // in whose leagues it plays
    std::int8_t _tier = 0; // 1 is the top division
    std::int8_t _lastTier = 0;
    std::string _ground;
    std::int8_t _boardStyle = 0;   // from 1, loyal, to 5, erratic
    std::int8_t _boardType = 0;    // from 1, owned by its supporters, to 5, by a billionaire
    std::int8_t _playingStyle = 0; // a PlayStyle
    std::int8_t _stadiumLevel = 0;
    std::int8_t _facilitiesLevel = 0;
    std::int8_t _trainingLevel = 0;
    std::int8_t _youthLevel = 0;
    std::int8_t _fitnessLevel = 0;
    std::int8_t _medicalLevel = 0;
    std::int8_t _scoutingLevel = 0;
    std::int8_t _kitStyle = 0;
    std::string _color1;
    std::string _color2;
    std::string _color3;
    int _countryNS = 0; // in England from 0, the north, to 100; in a region without leagues the Country
    int _fanbase = 0;
    std::int8_t _expectedRank = 0;
    std::int8_t _oldRank = 0; // on the last Monday or Thursday
    std::int8_t _lastSeasonRank = 0;
    SeasonStats _seasonStats;
    std::unique_ptr<FinanceController> _financeController;
    std::vector<MatchBan> _suspensions;
    ClubHistoryStats _clubHistoryStats;
    std::unique_ptr<StaffController> _staffController;
    std::unique_ptr<SquadController> _squadController;
    int _clubRating = -1;  // -1 until it is asked for
    int _staffRating = -1; // likewise
    LeagueInfo _leagueInfo;
    bool _initialised = false;
    League* _currentLeague = nullptr;
    std::int8_t _leagueRank = 1;
    int daysTakenToChangePlayStyleMultiplier = 120; // a player of 18 takes so long to learn his coach's
    int calculatedJobDifficulty = -1;               // -1 until it is asked for

    /// After every league result of any club.
    static inline Event<> LeagueInfoUpdated;

    // The record: world/records/club_record.cpp
    Club();
    ~Club();
    template <class Archive>
    void Fields(Archive& io);
    static Bytes SerializeEditorExportData(const Club& club);
    static std::size_t DeserializeEditorExportData(const Bytes& data, std::size_t index, int& clubID, std::string& name,
                                                   std::string& groundName, int& kitStyle, std::string& colour1,
                                                   std::string& colour2, std::string& colour3);
    Country GetCountry() const { return _countryID; }
    /// Where it stands, also in a region without leagues of its own.
    Country GetHome() const;

    // Once after loading, each step for all clubs before the next one: world/club/club_start.cpp
    void Initialise(bool newGame);
    void InitialiseLoanedOutWagesAfterAllClubsInit(bool newGame);
    void PostInitialisation(); // when the competitions stand

    // League row, form and season statistics: world/club/club_season.cpp
    void SetCurrentLeague(League* league);
    League* GetCurrentLeague() const { return _currentLeague; }
    /// Its league has played all matches, and the next season has not begun.
    bool IsSeasonOver() const;
    /// Not for who has just dropped out.
    bool HasLeagueToPlayIn() const;
    void SetCurrentRank(int rank) { _leagueRank = static_cast<std::int8_t>(rank); }
    int GetCurrentRank() const { return _leagueRank; }
    void SetLastSeasonRank() { _lastSeasonRank = _leagueRank; }
    void AddLeagueResult(int goalsFor, int goalsAgainst);
    void ClearLeagueInfo() { _leagueInfo = {}; }
    /// Outlasts saving and loading: competitions/leagues/points_adjustments.cpp
    void SetPoints(int newPoints);
    int GetExpectedFinishLowerBound() const;
    int GetRankDifference() const;
    void UpdateSeasonStats(int result, int attendance, bool hosting, int goalsScored, float xG, float xGAgainst,
                           int shotsOnTarget, int shotsOffTarget, int successfulPasses, int failedPasses,
                           int attemptedCrosses, float possession, CompetitionID compID);
    void ResetSeasonStats();
    float GetAverageXG() const;
    float GetTotalXG() const;
    float GetTotalXGAgainst() const;
    void ResetHistoryStats();
    void CheckForCompetitionWinsAndIncreaseStats(const std::vector<int>& winners, bool isCupNotLeague);
    /// Its last competitive matches as W, D and L in any language, the latest first: what a <form> shows.
    std::string GetForm(int count) const;
    std::string GetMatchHistory(int count, int& goalsScored, int& goalsConceded) const;
    int GetPointsEarnedInLastXGames(int numGames, bool leagueOnly) const;
    /// Matches since the last defeat, among the last so many; all when 0.
    int GetCurrentUnbeatenStreak(int fromlastNumGames) const;

    // Match bans: world/club/club_suspensions.cpp
    void AddSuspension(const Player& player, CompetitionID comp, int duration);
    void AddSuspension(int playerID, CompetitionID comp, int duration);
    void PasteSuspension(const MatchBan& suspension);
    bool CheckForSuspension(const Player& player, CompetitionID comp) const;
    bool CheckForSuspension(int playerID, CompetitionID comp) const;
    int GetSuspensionDuration(int playerID, CompetitionID comp) const;
    /// From the next competitive match on, in its competition.
    int MatchesToMiss(int playerID) const;
    void DecrementSuspension(int playerID, CompetitionID comp);
    std::vector<MatchBan> GetActiveSuspensions(int playerID) const;
    void RemoveAnySuspensionsForPlayer(int playerID);
    void MoveSuspensionsToNewClub(int playerID, Club& newClub);
    void UpdateAllLeagueSuspensionsToActiveLeague();
    void ClearAllNonLeagueSuspensions();

    // Size, ratings and attractiveness: world/club/club_ratings.cpp
    static int GetTier(int tier, bool countSplitLeaguesAsOne);
    int GetTier(bool countSplitLeaguesAsOne) const;
    void SetTier(int newTierExcludingLowerLimit);
    int GetFinancialTier() const;
    static int GetMaxClubFacilitiesLevel();
    static int GetMaxFacilityTier();
    int GetClubRating();
    void UpdateClubRating();
    int GetStaffRating();
    void UpdateStaffRating();
    /// From 1 to 100; 0 for a club outside the leagues.
    int GetJobDifficulty();
    void ResetJobDifficulty();
    float GetFacilitiesReputation() const;
    float GetClubSizeRating();
    float GetClubAttractiveness();
    int GetManagerAttractivenessRating();
    int GetAcademyRating() const;
    float GetHealingModifier();
    Staff* GetStaffMember(StaffType type) const;
    Staff* GetAssistantManager() const;
    UserRole GetManagerRoleAtClub() const;

    // Fans and business: world/club/club_business.cpp
    /// Returns how many really came or went. The largest clubs keep only some of their newcomers.
    int AdjustFanbase(int amount);
    void AdjustFanbaseByPercentage(float amount, bool withDampening);
    bool CanIncreaseFanbase() const { return _fanbase < 4'500'000; }
    float FanDesire() const;
    float GetFanDesireForPlayerClub(int withGatePrice) const;
    float GetBudgetMargin() const;
    void CheckBudgets(bool newDay);
    int GetTakeoverCost() { return GetTakeoverCost(GetTier(true)); }
    int GetTakeoverCost(int inTier);
    static int GetTakeoverCost(int tier, int financialHealth, int fanbase, int boardType, float riches);
    int GetSellClubCost();
    std::string GetGroundName() const;
    /// Unless the user has designed one, it follows from the board's style: match/match_kit.cpp
    void GetAwayKit(int& kitStyle, std::string& color1, std::string& color2, std::string& color3) const;

    // The club's days, weeks and seasons: finance/board/club_calendar.cpp
    void DailyUpdate(int day);
    void WeeklyUpdate();
    void MonthlyUpdate();
    void EndOfYearUpdate();
    void StartOfSeasonUpdate();
    /// Instead of the season's last weekly update: finance/board/last_week.cpp
    void FinalWeeklyUpdate();

    // This season's honours: competitions/trophies.cpp
    bool HasWonLeague() const;
    bool HasWonDomesticCup() const;
    bool HasWonInternationalCup() const;
    bool HasWonCup() const { return HasWonDomesticCup() || HasWonInternationalCup(); }

    // What the board expects: finance/board/board_expectations.cpp
    bool IsCustomClub() const;
    /// It plays in no league, and only fills cups and lists.
    bool IsDummy() const;
    static ExpectedFinish GetExpectedFinish(int expectedRank, int tier, Country country);
    ExpectedFinish GetExpectedFinish() const { return GetExpectedFinish(_expectedRank, _tier, _countryID); }
    static int GetExpectedFinishLowerBound(ExpectedFinish expectedFinish, int tier, Country country);
    static std::string GetPositionString(int position);
    std::string GetCurrentPositionString() const { return GetPositionString(_leagueRank); }
    std::string GetExpectedFinishAsString() const;
    std::string GetBoardStyleString() const;
    std::string GetBoardTypeString() const;

    // Up and down: finance/board/club_promotion.cpp
    bool CheckForRelegation() const;
    bool CheckForPromotion() const;
    /// Relegated from its country's bottom league.
    bool IsLeavingTheLeagues() const;
    void Promote(int newTier);
    void Relegate(bool twoLeagueRelegation);

    // The ground: finance/ground/club_ground.cpp
    int GetStadiumLevel() const { return _stadiumLevel; }
    int GetStadiumTier() const;
    int GetSeatingTier() const;
    static int GetMaxStadiumTier() { return 7; }
    static int GetMaxSeatingTier() { return 5; }
    /// With the flag, the seats that building work has closed don't count.
    int GetCapacity(bool excludeConstructionReductions) const;
    static int GetCapacity(int stadiumLevel);
    static int GetCapacity(int stadiumTier, int seatingTier);
    static constexpr float kFansDrawnByTier = 0.1f; // so many more for each tier by which the ground grows
    void SetStadiumTier(int newTier, int seatingTier, bool allowDowngrade);
    void SetSeatingTier(int seatingTier);
    /// How many want to see a home match, whether they find a seat or not.
    int GetTicketDemand() const;
    int GetOptimalTicketPrice() const;

    // What may be built, and what it costs: finance/ground/upgrade_costs.cpp
    /// Of the stadium and its seating the tier.
    int GetFacilityLevel(ConstructionType type) const;
    void SetFacilityLevel(ConstructionType type, int level);
    /// Of the next level.
    int GetUpgradeCost(ConstructionType type) const;
    static int GetNewStadiumCost(int stadiumTier);
    static int GetMaxClubFacilitiesLevelFromStadiumLevel(int stadiumTier);
    bool CanUpgradeStadium() const;
    bool CanUpgradeSeating(int& extraSeats, int& cost) const;
    void GetSeatingUpgradeDetails(int targetSeatingTier, int& extraSeats, int& cost) const;
    bool CanUpgradeFacility(ConstructionType type) const;

    // Foreign players: squad/foreign_players.cpp
    int GetNumNonEUPlayers() const;
    int GetNumForeignPlayers() const;
    int GetNumNationalPlayers() const;
    /// The rule that forbids his league to let the club sign him; `NoRestriction` when he may come.
    ForeignPlayerPolicy CanClubSignPlayer(Player& player) const;
    ForeignPlayerPolicy GetLeaguesTransferPolicy() const;

    // How its manager wants to play: squad/tactics/manager_tactics.cpp
    void CheckManagersTacticsStartOfSeason();
    void CheckManagersTacticsMidSeason();
    void CarryOutNewManagersInterviewRequests();
    FormationID GetDefensiveFormation() const;
    SelectionPreference GetDefaultSelectionPreference() const;

    // How the user's next opponent prepares for him: squad/tactics/next_opponent.cpp
    /// 1 is neutral; 0 for a session that is not about tactics.
    static float GetAITacticsAndTacticalEffectiveness(DiarySession forSession);
    void CalculateAITacticsAndTacticalEffectivenessForOurNextMatch(const Fixture* nextFixture, Club* opponent);
    /// About 80 to 100 for a league match; 0 without a match.
    float GetNextMatchImportanceScore();
    /// On the user's club, after each match of its first team.
    void CheckForNextFixtureMessages();

    // Whom the user is advised to sign: squad/planning/transfer_targets.cpp
    void TransferWindowOpenCheckManagersThoughts();
    void CheckAgentRecommendations(Date today);

    // Who is to go: squad/planning/squad_clearance.cpp
    void TransferWindowOpenCheckSquad();
    void FindLoanTargetsForProspects();
    bool ForceSellMostValuablePlayer(int deficit);
    void ForceSellPlayer();

    // The week of the user's under-23 side: squad/youth/under_23_games.cpp
    /// Every day: takes the step that is due.
    void RunUnder23Week();
    bool CanPlayU23GameThisWeek() const;
    void CheckForU23Game();
    Club* SelectU23OpponentAndSendMail();
    std::string GetFirstTeamPlayersInU23MatchString();
    void SendU21PreMatchAlertAndSetUpSquad();
    void SendU21MatchAlert();
    /// It stands in no list of the season, and lasts until the next one is asked for.
    Fixture* GetU23MatchFixture();
    void QuickSimU23Match();

    /// The first four vacant posts that would suit him: staff/players_into_staff.cpp
    std::vector<StaffType> GetAvailableStaffRoleForRetiringPlayer(const Player& player) const;

    // What the user's club tells him as the days pass: messages/club/, a file for each
    void CheckDailyMessage();
    void CheckForRetiringPlayersAndStaffMessages(Date today);
    /// Every Monday; it acts in odd weeks.
    void CheckForBiWeeklyFeedbackMessages(bool inTransferWindow);
    void CheckTrainingFocus(Fixture* nextFixture);
    void CheckForMonthlyMessages();
    void CheckForMonthlyPressStatements(Date date);
    void RecommendYouthPlayers();
    /// Three seats in ten are not wanted.
    bool HasEmptySeats() const;

    // Discipline: messages/club/discipline.cpp
    /// Half the squad's average behaviour.
    int GetBadBehaviourMod() const;
    static Player* GetRandomPoorlyBehavedPlayer(std::vector<Player*> players);
    void FinePlayerForBadDiscipline(Player& player);
    /// What a fine or a mishap was for: messages/club/club_fines.cpp
    static std::string GetClubFineString(FineClubMessages message);

    // After a match of the user's club that counts; `result` is 1, 0 or -1: messages/club/post_match_messages.cpp
    void CheckForPostMatchMessages(int result, int matchDurationInMins, int meddlingCost);
    void CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club& opponent, int opponentRank);
    void CheckForBasicMatchHeadline(int result, const Fixture& fixture, Club& opponent,
                                    const std::vector<Player*>& lastEleven);
    void CheckPlayerRequests(const Fixture& fixture);

    // Its results, as others ask about them: messages/club/match_records.cpp
    int GetGamesPlayed() const { return _seasonStats.played; }
    /// Among the last so many matches; all when 0.
    int GetCurrentWinningStreak(int fromlastNumGames) const;
    /// What the user's manager has lately won.
    int GetManagerHonorsScore() const;
    void GetGoalsScoredAndConcededThisSeason(int& goalsScored, int& goalsConceded) const;
};
