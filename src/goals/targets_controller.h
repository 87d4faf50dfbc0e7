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
        CopaLibatoresTarget,
        UpgradeBadge,
        Max,
    };
    /// The round that a club is expected to reach.
    enum class CupTarget : int { Final, SemiFinals, QuarterFinals, Last16, ThirdRound, FirstRound };

    static constexpr int maxSlots = 5;
    std::array<TargetType, maxSlots> targets{TargetType::None, TargetType::None, TargetType::None, TargetType::None,
                                             TargetType::None};
    std::array<int, maxSlots> targetValues{};

    template <class Archive>
    void Fields(Archive& io);
    bool AreTargetsSet() const;
    void SetupSeasonTargets();
    void OnLeaveJob();
    void OnStartFanbaseCampaign(FanbaseCampaignController::CampaignType campaign);
    TargetType GetTarget(int slot) const { return slot >= 0 && slot < maxSlots ? targets[slot] : TargetType::Max; }
    bool HasHitTarget(int slot, std::string& title, std::string& expectation, std::string& current) const;
    /// False for a free slot.
    bool GetTargetInfo(int slot, std::string& title, std::string& expectation, std::string& current,
                       bool& complete) const;
    /// The coins that the target is worth, met or not.
    int GetTargetReward(int slot) const;
    bool HasHitDomesticCupTarget() const;
    /// Without such a target the kind is None and the slot -1.
    bool HasHitInterantionalCupTarget(TargetType& internationTarget, int& targetSlot) const;
    CupTarget GetDomesticCupTarget(const std::vector<Club*>& teams) const;
    CupTarget GetContinentalCupTarget(const std::vector<Club*>& qualifiedTeams, CompetitionID cupID) const;
    void OnSignPlayer(int fee);
};
