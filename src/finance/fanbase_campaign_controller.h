#pragma once

#include "world/records/record.h"

class Club;

/// The user's three campaigns for new fans.
class FanbaseCampaignController
{
public:
    bool socialMediaCampaignRunning = false;
    int socialMediaCampaignMonthlyFanbase = 0;
    int socialMediaCampaignTotalFanbase = 0;
    int socialMediaCampaignDurationMonths = 0;
    bool communityCampaignRunning = false;
    int communityCampaignMonthlyFanbase = 0;
    int communityCampaignTotalFanbase = 0;
    int communityCampaignDurationMonths = 0;
    int emergingMarketsCampaignDaysLeft = 0;
    int emergingMarketsCampaignWeeklyFanbase = 0;
    int emergingMarketsCampaignTotalFanbase = 0;
    int lastMonthsFanbase = 0;

    template <class Archive>
    void Fields(Archive& io);
    void DailyUpdate(Club* club);
    void MonthlyUpdate(Club* club);
    void EndOfSeason(Club* club);
    void ChangeClub(Club* club);
};
