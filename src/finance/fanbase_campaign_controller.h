#pragma once

#include "world/records/record.h"

class Club;

/// The user's three campaigns for new fans.
class FanbaseCampaignController
{
public:
    enum class CampaignType { SocialMedia, Community, EmergingMarkets, Max };
    static constexpr int emergingMarketsCampaignLength = 28;

    bool socialMediaCampaignRunning = false;
    int socialMediaCampaignMonthlyFanbase = 0;
    int socialMediaCampaignTotalFanbase = 0;
    int socialMediaCampaignDurationMonths = 0;
    bool communityCampaignRunning = false;
    int communityCampaignMonthlyFanbase = 0;
    int communityCampaignTotalFanbase = 0;
    int communityCampaignDurationMonths = 0;
    int emergingMarketsCampaignDaysLeft = 0; // goes on below 0 when the campaign is over
    int emergingMarketsCampaignWeeklyFanbase = 0;
    int emergingMarketsCampaignTotalFanbase = 0;
    int lastMonthsFanbase = 0;

    template <class Archive>
    void Fields(Archive& io);

    // finance/sponsors/fanbase_campaigns.cpp
    /// It takes a commercial manager, who asks once more before he starts it.
    bool CanPropose(const Club& club, CampaignType campaign) const;
    void Propose(const Club& club, CampaignType campaign) const;
    void StartCampaign(CampaignType campaign);
    bool IsCampaignRunning(CampaignType campaign) const;
    /// The club's money for a week; for emerging markets the user's coins, once.
    static int GetCampaignCost(const Club* club, CampaignType campaign);
    int GetWeeklyCosts(const Club* club) const;
    static float GetCommercialManagerInfluence(Club* club);
    void DailyUpdate(Club* club);
    void MonthlyUpdate(Club* club);
    void EndOfSeason(Club* club);
    void ChangeClub(Club* club);

private:
    void ApplyFanbaseIncrease(Club& club, CampaignType campaign);
};
