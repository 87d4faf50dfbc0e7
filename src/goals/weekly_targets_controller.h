#pragma once

#include "goals/challenges/challenge.h"
#include "goals/challenges/mystery_reward.h"

#include <optional>

class Fixture;
class Player;
class Staff;

/// The user's challenges: one over his next six matches, and three that last until the device's next Monday.
class WeeklyTargetsController
{
public:
    static constexpr int weeklyTargetSlots = 3;
    static constexpr int primarytargetMatches = 6;
    static constexpr Date kFirstDay{2026, 8, 1};
    /// A challenge is named by its weekly slot, or by this.
    static constexpr int kPrimary = -1;
    static constexpr int kAllChallenges[] = {kPrimary, 0, 1, 2};

    static inline Event<> TargetsUpdated, TargetCompleted;
    static inline std::function<engine::DateTime()> deviceClock = engine::DateTime::Now;

    PrimaryTarget primaryTarget;
    std::array<TargetRecord, static_cast<int>(PrimaryTargetType::Max)> primaryTargetRecords;
    std::array<WeeklyTarget, weeklyTargetSlots> weeklyTargets;
    std::array<TargetRecord, static_cast<int>(WeeklyTargetType::Max)> weeklyTargetRecords;
    std::int8_t primaryTargetMatchesRemaining = 0; // 0 before the first; -1 when the next comes tomorrow
    Date targetsExpiryDate;                        // on the device's calendar
    static bool& highlightNewChallenges;           // until the user has seen them

    template <class Archive>
    void Fields(Archive& io);

    // Drawing them: goals/challenges/challenge_draw.cpp
    void AdvanceDay();
    void CheckForChallengeExpirationAndGeneration();
    std::vector<WeeklyTargetType> GetPotentialWeeklyTargets() const;
    void RerollPrimaryTarget() { GenerateNewPrimaryTarget(false); }
    void RerollWeeklyTarget(int targetIdx);
    void RerollTargets(bool weeklyOnly);

    // What counts for them: goals/challenges/challenge_events.cpp
    void OnMatchFinished(Fixture* fixture);
    void OnTeamOfTheWeekAnnounced(const std::vector<Player*>& teamOfTheWeek, const std::vector<Player*>& subs,
                                  Staff* manager);
    void OnManagerOfTheMonthAnnounced(Staff* manager);
    void OnSignPlayer(int transferFee);
    void OnSellPlayer(int transferFee);
    void OnTransferWindowOpen();
    void OnTransferWindowClosed();
    void OnCoinsSpent(int amount) { Count(WeeklyTargetType::SpendCoins, amount); }
    void OnWinAfterBeingBehind() { Count(WeeklyTargetType::WinAfterBeingBehind); }
    void OnPromoteYouthPlayer() { Count(WeeklyTargetType::PromoteYouthPlayer); }
    void OnHireAgent() { Count(WeeklyTargetType::HireAgent); }
    void OnRetrainPlayer() { Count(WeeklyTargetType::RetrainPlayer); }
    void OnBoostPlayerAttribute() { Count(WeeklyTargetType::BoostPlayersAttribute); }
    void OnWatchU23Match() { Count(WeeklyTargetType::WatchU23Match); }
    void OnPositiveTeamTalk() { Count(WeeklyTargetType::PositiveTeamTalk); }
    void OnTrainStaffMember() { Count(WeeklyTargetType::TrainStaffMember); }
    void OnBuyFanbaseCampaign() { Count(WeeklyTargetType::StartFanbaseCampaign); }

    // Looking at them and claiming: goals/challenges/challenge_claims.cpp
    bool AreChallengesAvailable() const;
    bool AreRewardsWaitingToBeClaimed() const;
    int GetPrimaryTargetMatchesRemaining() const { return std::max<int>(primaryTargetMatchesRemaining, 0); }
    /// Until the weekly challenges are replaced; 0 when that is overdue.
    std::int64_t SecondsLeft() const;
    const CurrentTarget& Challenge(int challengeIdx) const;
    ChallengeProgress Progress(int challengeIdx) const;
    /// Pays a completed challenge, once. A mystery reward is drawn, given and returned; for any other its type is None.
    std::optional<MysteryReward> Claim(int challengeIdx);

private:
    struct Result;

    void GenerateNewPrimaryTarget(bool resetTarget);
    void GenerateNewWeeklyTargets();
    void SetupNewWeeklyTarget(int slot, std::vector<WeeklyTargetType>& pool);
    void AnnounceNewChallenges();

    /// The challenge of this kind, if one runs.
    WeeklyTarget* Running(WeeklyTargetType type);
    void Count(WeeklyTargetType type, int amount = 1);
    void CountStreak(WeeklyTargetType type, bool goesOn);
    void CountForPrimary(const Result& result);
    void CountForWeekly(const Result& result);
    void PrimaryTargetCompleted();
    void WeeklyTargetCompleted(WeeklyTarget& challenge);

    TargetRecord& RecordOf(PrimaryTargetType type) { return primaryTargetRecords[static_cast<std::size_t>(type)]; }
    TargetRecord& RecordOf(WeeklyTargetType type) { return weeklyTargetRecords[static_cast<std::size_t>(type)]; }
};
