#pragma once

#include "finance/fanbase_campaign_controller.h"
#include "world/records/competition_id.h"
#include "world/records/record.h"

/// The board's five targets of the season.
class TargetsController
{
public:
    enum class TargetType : int {
        None = -1,
        FinancialHealth,
        WageBill,
        TransferFees,
        Profit,
        TransferProfit,
        AnnualSponsorship,
        IncreaseGateReceipts,
        UpgradeYouthFacilities,
        StartU23Team,
        PromoteYouthPlayers,
        ImproveAcademyManager,
        DevelopNewStadium,
        Upgradeseating,
        ImproveCommercialFacilities,
        DevelopTrainingGround,
        DevelopMedicalFacilities,
        DevelopScoutingFacilities,
        DevelopFitnessFacilities,
        RunEmergingMarketsCampaign,
        RunCommunityCampaign,
        RunSocialMediaCampaign,
        RecordSigning,
        HireHighProfileManager,
        LeagueTarget,
        RecruitNewManager,
        ImproveSquadRating,
        ImproveStaffRating,
        CupTarget,
        ChampsLeagueTarget,
        EuropaLeagueTarget,
        CopaLibertadoresTarget,
        UpgradeBadge,
        Max,
    };
    /// What may still become of a target that hasn't been met.
    enum class Outlook { Open, Behind, Lost };
    /// The round that a club is expected to reach.
    enum class CupTarget : int { Final, SemiFinals, QuarterFinals, Last16, ThirdRound, FirstRound };

    static constexpr int maxSlots = 5;
    std::array<TargetType, maxSlots> targets{TargetType::None, TargetType::None, TargetType::None, TargetType::None,
                                             TargetType::None};
    std::array<int, maxSlots> targetValues{};

    template <class Archive>
    void Fields(Archive& io);
    TargetType GetTarget(int slot) const { return slot >= 0 && slot < maxSlots ? targets[slot] : TargetType::Max; }

    // What the board asks for: goals/board/target_choice.cpp
    /// The first slots hold what matters most to this board.
    void SetupSeasonTargets();
    /// Into the first free slot; false when all are taken.
    bool SetNewTarget(TargetType targetType, int value);
    void ClearTargets() { *this = {}; }
    void OnLeaveJob() { ClearTargets(); }
    bool AreTargetsSet() const;

    // How the user is doing, judged anew at each call: goals/board/target_progress.cpp
    static bool IsTargetAvailableToUserRole(TargetType target);
    bool HasHitTarget(int slot) const;
    bool HasHitTarget(int slot, std::string& title, std::string& expectation, std::string& current) const;
    /// False for a free slot.
    bool GetTargetInfo(int slot, std::string& title, std::string& expectation, std::string& current,
                       bool& complete) const;
    Outlook GetOutlook(int slot) const;
    /// Without such a target the kind is None and the slot -1.
    bool HasHitInternationalCupTarget(TargetType& internationalTarget, int& targetSlot) const;
    bool HasHitDomesticCupTarget() const;
    /// The coins that it is worth once it is met.
    int GetTargetReward(int slot) const;
    /// Of all that are set. With fewer than three it is less than his contract's bonus.
    int GetRewardOfAll() const;
    /// The sentence with which the board sets it.
    std::string GetBoardTargetString(int slot) const;
    /// Before the club's record fee takes the signing in.
    void OnSignPlayer(int transferFee);
    void OnStartFanbaseCampaign(FanbaseCampaignController::CampaignType campaign);
    /// Nothing to note: the youth target counts the squad whenever it is asked.

    // Rounds of cups: goals/board/cup_targets.cpp
    static CupTarget GetDomesticCupTarget();
    static CupTarget GetDomesticCupTarget(const std::vector<Club*>& teams);
    static CupTarget GetContinentalCupTarget(const std::vector<Club*>& qualifiedTeams, CompetitionID cupID);
    /// The cup that a target is about; None for the other kinds.
    static CompetitionID GetCupOfTarget(TargetType target);
    static bool HasHitCupTarget(CompetitionID compID, CupTarget cupTarget, std::string& current);
    static std::string GetCompetitionTargetString(CupTarget cupTarget);
    /// As the cup calls that round itself: the third of many is still a qualifying round.
    static std::string GetCupTargetString(CompetitionID cup, CupTarget cupTarget);

private:
    bool HasHitFirstOf(std::initializer_list<TargetType> kinds, TargetType& target, int& slot) const;
};
