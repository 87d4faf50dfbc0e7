#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/player_stats.h"

class Club;
class MatchSquad;
enum class ContractStatus;
struct MatchBan;

/// What a rating of a player counts. `asIfAtHome` spares him what he loses out of position.
struct RatingTerms
{
    bool inTodaysForm = false, asIfAtHome = false;
};

/// One footballer: at a club, without one, retired and kept for reuse, or a scholar of the user's academy.
class Player
{
public:
    static constexpr int minPlayerWage = 200;
    static constexpr int monthGrowthDeclineStarts = 372;
    static constexpr int injuryLengthNeededForSpecialistRehab = 56;
    static constexpr int firstTrainingDay = 26;
    static constexpr int minTransferValue = 5000;
    static constexpr float standardBudgetMultiplier = 0.7f;
    static constexpr float poorHealthBudgetMultiplier = 0.8f;
    static constexpr float maxAllowedGrowth = 1.06f;

    // Club ids that are no club; Club::FREE_AGENT is the fourth.
    static constexpr int kRetired = -4; // rises by one each season to 0; all of -4 to 0 mean retired
    static constexpr int kSecondYearScholar = -10;
    static constexpr int kFirstYearScholar = -20;
    static constexpr const char* kPlaceholderName = "A.Newman";

    enum class MatchRatingEvent {
        SuccessfulPass,
        FailedPass,
        Assist,
        Goal,
        Conceded,
        OnTargetShot,
        MissedShot,
        Tackle,
        Save,
        RedCard,
        TeamGoal,
        TeamConceded,
        Clearance,
        CrossSuccess,
        CrossUnsuccessful,
        UnSuccessfulDribble,
        SuccessfulDribble,
        Foul,
    };
    enum class ClubApproachResponse { NotInterested, Interested, Persuadable };

    std::int16_t _pID = 0;
    std::string _playerName; // "J.Smith"
    Country _countryID{};
    std::int16_t _clubID = 0;      // or one of the values above
    std::int16_t _contractEnd = 0; // year; it ends with June
    PlayingPosition _position{};
    PlayingPosition _secondaryPosition{}; // Count for none
    std::int8_t _preferredPlaystyle = 0;  // a PlayStyle
    float _morale = 0;                    // from 0 to 100
    float _moraleChange = 0;
    std::uint8_t _aggression = 0;
    std::uint8_t _baseLevel = 0; // 0 in play: reading turns it into growth
    float _fitness = 0;
    float _matchSharpness = 50;
    // Coded: see AttributeFromCode
    std::uint8_t m_goalkeeping = 0;
    std::uint8_t m_defending = 0;
    std::uint8_t m_midfielding = 0;
    std::uint8_t m_attacking = 0;
    std::uint8_t m_finishing = 0;
    std::uint8_t m_pace = 0;
    std::uint8_t _crossing = 0;  // not coded
    float _cumulativeGrowth = 0; // 1 when he has reached his potential; a little more is possible
    int _avatarID = 0;
    int _listedValue = 0;           // his price; on loan, his wage at his own club
    std::int8_t _transferState = 0; // a TransferState of player_moves.cpp
    float _overall = 0;
    std::int16_t _lastClubID = 0;
    SquadStatus _squadStatus{};
    int _lastFitnessUpdate = 0;    // day of the season
    std::int8_t _injuryIndex = -1; // as InjuryData counts; -1 when he is fit
    // In hundredths: this match or the last, and the two before it
    std::array<std::int16_t, 3> _matchRating = {650, 650, 650};
    PlayerSeasonStats _seasonStats;
    PlayerSeasonStatsHistorical _seasonStatsHistorical;
    PlayerCareerStats _careerStats;
    std::uint8_t _personality = 0;
    std::uint8_t _behaviour = 0;
    std::int8_t _loanExpiryMonth = 0;            // 0 for the end of the season
    std::int16_t _totalMatchesPlayedForClub = 0; // for his present club; at the user's, since the user came
    Side _dominantFoot{};
    std::int8_t _shirtNumber = 0;
    std::uint8_t _weight = 0;                  // kg
    std::uint8_t _height = 0;                  // cm
    std::int16_t _lastClubMatchStartTime = -1; // second at which he came on: 0 from the start, -1 if he didn't play
    bool _onInternationalDuty = false;
    bool _retiring = false;
    bool _wontRenew = false;
    bool _potentialScouted = false; // the user may see it
    bool _canRecallFromLoan = false;

    // In a match; not saved
    float _activeRating = 0;
    PlayerMatchStats _lastMatchStats;
    std::int8_t _lastActiveIndex = -1; // his place in the side, -1 outside it
    PitchCoord _lastActivePos;
    PlayerRole _lastActiveRole{};
    MatchSquad* _squadRef = nullptr;
    mutable float _statModifier = 1; // how much of his ability shows
    float _fitnessDecrement = 0;     // negative

    // His days and his club
    Date _dob;
    Club* _currentClub = nullptr;
    Date _contractStartDate;
    Date _contractEndDate;
    float cachedDefending = -1; // -1 until he is asked
    float cachedAttacking = -1;
    float baseRatingModifier = 1.2f; // of his wage demand

    // The record: world/records/player_record.cpp
    template <class Archive>
    void Fields(Archive& io);
    static Bytes SerializeEditorExportData(const Player& player);
    static std::size_t DeserializeEditorExportData(const Bytes& data, std::size_t index, int& playerID,
                                                   std::string& name, int& avatarID);
    /// Every wage is a round figure.
    int Wage() const { return _wages; }
    void SetWage(float wage);
    std::string GetSurnameOnly() const;
    Club* GetClub() const { return _currentClub; }
    void SetDateOfBirth(Date date) { _dob = date; }
    void IncrementClubID();
    bool IsAcademyPlayer() const { return !_currentClub && _clubID < -9; }
    void SetAsUserYouth(int scholarYear);
    bool IsRetired() const { return _clubID >= kRetired && _clubID <= 0; }
    bool IsRetiring() const { return _retiring; }
    void SetRetiring() { _retiring = true; }
    void PotentialScouted() { _potentialScouted = true; }
    bool CanSeePotential() const { return _potentialScouted; }
    float Condition() const { return _fitness; }

    // Ratings: world/player/player_ratings.cpp
    /// Attributes are stored as codes from 0 to 255: what he would show at full growth, from 7 to 96.
    static constexpr float AttributeFromCode(std::uint8_t code) { return 0.35f * code + 7; }
    static std::uint8_t CodeForAttribute(float value);
    float GetCurrentGrowth() const;
    float GetGoalkeeping() const;
    float GetDefending() const;
    float GetMidfielding() const;
    float GetAttacking() const;
    float GetFinishing() const;
    float GetPace() const;
    void SetGoalkeeping(float value);
    void SetDefending(float value);
    void SetMidfielding(float value);
    void SetAttacking(float value);
    void SetFinishing(float value);
    void SetPace(float value);
    /// Lifts what he shows at full growth, by one of the stored steps at least.
    void TrainAttribute(std::uint8_t Player::*attribute, float points);
    int GetGrowthMonth() const;
    int GetAge() const;
    void UpdateOverallRating();
    float GetPotential() const;
    int GetRoundedOverallRating() const;
    int GetRoundedOverallRatingWithPotential() const;
    float GetRatingForLocation(PitchCoord location, RatingTerms terms = {}) const;
    float GetRatingForPosition(PlayingPosition position, RatingTerms terms = {}) const;
    float GetPositionalEffectiveness(PlayingPosition position) const;
    static float GetRatingForPositionFromStats(PlayingPosition position, float def, float mid, float atk, float fin,
                                               float crs, float pace);
    static float GetRatingForLocationFromStats(PitchCoord location, float def, float mid, float atk, float fin,
                                               float crs, float pace);

    // Positions: world/player/player_positions.cpp
    static bool IsWidePosition(PlayingPosition position);
    float PositionalModifier(PitchCoord location) const;
    float PositionalModifier(PlayingPosition position) const;
    static float GetBoostForPositionalChange(PlayingPosition oldPos, PlayingPosition newPos, Side dominantFoot);
    PlayingPosition GetBestPosition() const;
    PlayingPosition GetSecondaryPosition();
    void GetPotentialPositions(std::vector<PlayingPosition>& options, std::vector<int>& optionRatings) const;
    bool IsSuitableForRole(PlayingPosition position, bool includeSecondaryPosition) const;
    bool IsSuitableForRoles(const std::vector<PlayingPosition>& positions) const;
    static PlayerRole GetRole(PlayingPosition position);
    PlayerRole GetRole() const { return GetRole(_position); }
    static std::string GetRoleString(PlayingPosition position);
    static std::string GetExactRoleString(PlayingPosition position);
    /// In full: "Centre-back".
    static std::string GetPositionName(PlayingPosition position);
    std::string GetSquadStatusString() const;
    bool CanGetPotentialReport() const;

    // Condition and injuries: world/player/player_condition.cpp
    void UpdateMatchModifiers(bool ourPlayer);
    /// What he brings to a match besides his legs. It lasts for the match, while they tire with every tick.
    struct Form
    {
        float sharpness = 1, morale = 1, workRate = 1;

        /// How much of his ability shows: fitness counts most.
        float StatModifier(float fitness) const
        {
            const float tiredness = (100 - fitness) * 0.01f;
            return std::max(sharpness * (morale * (1 - tiredness * tiredness)) * workRate, 0.9f);
        }
    };
    Form GetForm() const;
    float GetNewStatModifier() const { return GetForm().StatModifier(_fitness); }
    void UpdateFitnessLevelAndSharpness();
    float GetSportsScientistScalar() const;
    float GetDailyFitnessIncrease() const;
    void ApplyFitnessChange(float change);
    void ApplyFitnessChange(int distanceFromBall, bool inPoss)
    {
        ApplyFitnessChange(distanceFromBall, inPoss, GetForm());
    }
    /// Running without the ball tires more than having it, and play close by more than play far away.
    void ApplyFitnessChange(int distanceFromBall, bool inPoss, const Form& form)
    {
        const float change = std::max(50 - distanceFromBall, 1) * _fitnessDecrement / (inPoss ? 350 : 250);
        _fitness = std::max(_fitness + change, 0.0f);
        _statModifier = form.StatModifier(_fitness);
    }
    void DecrementFitness(int matchEvents);
    void AdjustMatchSharpness(float amount);
    void DropFitnessAfterBadBehaviour();
    bool IsInjured() const { return _injuryIndex >= 0; }
    void InjurePlayer(int injury);
    int GetEstimatedDaysLeftUntilRecovery() const;
    void HalfDaysToRecovery();
    void UpdateRecovery();
    void CheckForReturnFromInjury();
    bool CheckForInjuryRetirement();

    // Morale and character: world/player/player_morale.cpp
    void AdjustMorale(float moraleChange);
    void AdjustBehaviourByAmount(float amount);
    void AdjustBehaviourByAmountWithMinClamp(float amount, int minClamp);
    float GetWorkRate() const;
    float GetWorkRateModifier() const;
    std::string GetConditionStr() const;
    std::string GetEstimatedDaysLeftUntilRecoveryString() const;
    std::string GetPersonalityString() const;
    std::string GetBehaviourString() const;
    std::string GetAggressionString() const;
    std::string GetWorkRateString() const;

    // Contract: world/player/player_contract.cpp
    void InitialiseContract();
    void SetContract(Date startDate, Date endDate);
    void ExtendContract(int years, int withAlternateSigningOnFee);
    int GetRemainingContractDays() const;
    int GetRemainingContractWeeks() const;
    int GetRemainingContractMonths() const;
    int GetDaysToContractDeadline() const;
    int GetTimeInJob() const;
    Date ContractStartDate() const { return _contractStartDate; }
    Date GetContractExpiry() const { return _contractEndDate; }
    int GetContractExpiryYear() const;
    std::string GetContractExpiryYearString() const;
    bool GetWontRenewContract() const;
    void SetWontRenewContract();
    ContractStatus GetContractStatus() const;
    bool IsPlayerAttractedToNewContract() const;
    int GetRandomTerm() const;

    // Wages: world/player/player_wages.cpp
    int WageAtOwnClub() const;
    void SetWageAtOwnClub(int wage);
    /// What the club that has lent him still pays of it.
    int OwnersShareOfWage() const { return std::max(WageAtOwnClub() - _wages, 0); }
    int GetMinimumWage() const;
    int GetWageEstimateForClub(Club* club, bool forInit) const;
    int GetPlayersDesiredWage() const;
    int GetDisgruntledWageDemand(Club* interestedClub) const;
    void GetNewMinimumAndAgentDemands(Club* biddingClub, int& agentDemands, int& minWage);
    void SetPlayerMinWageFromModifier(Club* biddingClub, float ratingModifier, float minWageMod, bool renewing,
                                      float baseWage, int& agentDemands, int& minWage) const;
    static int RoundWage(float wage, int roundBy);

    // Transfer state and club moves: world/player/player_moves.cpp
    /// His club, which is the user's for a scholar of the academy.
    Club* HomeClub() const;
    /// The club that has lent him, which is the user's for a scholar; none when he isn't on loan.
    Club* LoanOwner() const;
    bool IsOnLoanFromUser() const;
    void TransferListPlayer(int askingPrice);
    void Unlist();
    void BlockTransfers();
    void UpdateValue();
    void LoanOut();
    void RemoveFromLoan();
    void ResetPlayerTransferState();
    void ClearTransferState() { _transferState = 0; }
    void ClearValue() { _listedValue = 0; }
    Date GetLoanExpiryDate() const;
    bool IsOnLoan() const { return _transferState == 3 || _transferState == 4; }
    bool IsTransferListed() const { return _transferState == 1; }
    bool IsTransferLocked() const { return _transferState == 2 || _transferState == 4 || _retiring; }
    bool IsPoachable() const { return _transferState == 0 && !_retiring; }
    void SetClub(Club* club);
    void Retire();
    bool FreeAgentRetirementCheck(bool beAggressive);
    int GetKitStyle() const;
    Color GetKitColor(int index) const;
    bool IsCaptain() const;
    bool PlayerScouted() const;

    // Growth: world/player/player_growth.cpp
    void ApplyGrowth();
    static float GetGrowthPercent(int growthMonth, int year);
    static float GetExpectedGrowthPercent(int growthMonth, int year);
    bool IsPlayerAtPeakGrowth() const;
    void ResetBaseLevelAndFixGrowth();
    void AlterPotential(float multiplier);

    // New players and new positions: world/player/player_generation.cpp
    void SetPlayerPotentialRatingAndPosition(int targetPotential, PlayingPosition targetPos);
    void SetHeightWeightPaceForGeneratedPlayer();
    void GenerateAsNewPlayer(int targetPotential, PlayingPosition targetPos, Country country, int age, int clubID);
    void RetrainForNewPosition(int targetRating, PlayingPosition targetPos);
    int GetRetrainForNewPositionExactRating(int targetRating, PlayingPosition targetPos,
                                            PlayingPosition& actualPos) const;

    // On the pitch: world/player/player_match_values.cpp
    void SetActivePosition(int index, PitchCoord location);
    void UpdateActiveRating(PitchCoord location);
    float GetActiveRating();
    float GetGoalkeeping(bool withMods, float matchMod = 1) const;
    float GetDefense(bool withMods, float matchMod = 1) const;
    float GetPossession(bool withMods, float matchMod = 1) const;
    float GetAttacking(bool withMods, float matchMod = 1) const;
    float GetFinishing(bool withMods, float matchMod = 1) const;
    /// What he is worth as the receiver of a pass. Asked for every man and pass, so his skills are kept for the match.
    float GetReceiverValue(int /*zone*/, float matchMod) const { return _activeRating * _statModifier * matchMod; }
    float GetReceiverDefensiveValue(int zone, float matchMod)
    {
        if (cachedDefending <= 0)
            cachedDefending = GetDefending();
        return cachedDefending + GetReceiverValue(zone, matchMod);
    }
    float GetReceiverAttackValue(int zone, float matchMod)
    {
        if (cachedAttacking <= 0)
            cachedAttacking = GetAttacking();
        return cachedAttacking + GetReceiverValue(zone, matchMod);
    }
    static float GetDefenseWeighting(int y);
    static float GetMidfieldWeighting(int y);
    static float GetAttackWeighting(int y);
    float GetDefenseWeighting() const { return GetDefenseWeighting(_lastActivePos.y); }
    float GetMidfieldWeighting() const { return GetMidfieldWeighting(_lastActivePos.y); }
    float GetAttackWeighting() const { return GetAttackWeighting(_lastActivePos.y); }
    int GetSelectionRating(PitchCoord location, SelectionPreference preference) const;

    // Match rating, statistics and bans: world/player/player_statistics.cpp
    void NewMatchRating();
    void AdjustMatchRating(MatchRatingEvent source);
    void ForceSetMatchRating(int amount);
    float GetAverageMatchRating() const;
    std::string GetAverageMatchRatingString() const;
    void ClearLastMatchStats();
    void UpdateSeasonStats(bool wasLeague, bool wasStarPlayer, int matchDuration);
    void UpdateLoanPlayerStats(bool wasStarPlayer, int matchDuration);
    void UpdateAvailabilityStat(CompetitionID compID);
    void IncrementStarPlayerStat();
    void IncrementCleanSheetsStat();
    void ResetSeasonStats();
    void NewSeason();
    void ResetCareerStats();
    void SuspendPlayer(int matchCount, CompetitionID comp, bool includesCurrentMatch, int dueToNumYellowCards);
    void DecrementSuspension(CompetitionID comp);
    bool IsSuspended(CompetitionID compID) const;
    /// From his club's next competitive match on, in its competition; 0 for who may play in it.
    int MatchesToMiss() const;
    /// Fit, not banned, and not away with his country.
    bool IsAvailableFor(CompetitionID compID) const;
    int GetBanDuration(CompetitionID compID) const;
    std::vector<MatchBan> GetActiveSuspensions() const;

    // Value and interest: world/player/player_value.cpp
    int GetGenericPlayerValuation() const;
    int GetMinTransferFee(bool listed) const;
    int GetMinFeeThatTheClubWillAccept(bool academyApproach) const;
    int GetBaseValueToClub(Club* club) const;
    float GetValuationModifierForManagerMode() const;
    ClubApproachResponse GetApproachResponseForRole(Club* interestedClub) const;
    /// Also as if he were won over, or weren't.
    ClubApproachResponse GetApproachResponseForRole(Club* interestedClub, bool isWonOver) const;
    float GetAttractiveness(Club* club) const;
    bool IsStarPlayer() const;
    bool IsPlayerLoanable() const;
    bool IsPlayerLoanableByClub(Club* interestedClub, bool includeUnlistedProspects) const;

private:
    float InMatch(float value, bool withMods, float matchMod) const;
    bool WouldMoveTo(const Club& club, float attraction, int rating) const;
    bool Grow(int month);
    bool Decline(int month);
    float DevelopmentRating(float potential) const;
    float CatchUpFactor(int month) const;
    float TrainingFactor();
    void LearnTheFlank(PlayingPosition targetPos);

    int _wages = 0; // a week, in whole currency units
};
