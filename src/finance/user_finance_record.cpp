#include "finance/construction_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/sponsorship_offer.h"
#include "world/records/json_archive.h"

template <class Archive>
void ConstructionJob::Fields(Archive& io)
{
    io.Int32(_clubID);
    io.Byte(_jobType);
    io.Int16(_jobLength);
    io.Int16(_daysPassed);
    io.Bool(_expedited);
    io.SignedByte(_newLevel);
    if constexpr (Archive::kReading)
        ReplaceUnknown(_jobType, ConstructionType::scouting, ConstructionType::stadium);
}
USER_FIELDS(ConstructionJob);

template <class Archive>
void FanbaseCampaignController::Fields(Archive& io)
{
    io.Bool(socialMediaCampaignRunning);
    io.Int32(socialMediaCampaignMonthlyFanbase);
    io.Int32(socialMediaCampaignTotalFanbase);
    io.Int32(socialMediaCampaignDurationMonths);
    io.Bool(communityCampaignRunning);
    io.Int32(communityCampaignMonthlyFanbase);
    io.Int32(communityCampaignTotalFanbase);
    io.Int32(communityCampaignDurationMonths);
    io.Int32(emergingMarketsCampaignDaysLeft);
    io.Int32(emergingMarketsCampaignWeeklyFanbase);
    io.Int32(emergingMarketsCampaignTotalFanbase);
    io.Int32(lastMonthsFanbase);
}
USER_FIELDS(FanbaseCampaignController);

template <class Archive>
void SponsorshipOffer::Fields(Archive& io)
{
    io.Int32(sponsorshipType);
    io.Int32(sponsor);
    io.Int32(daysRemaining);
    io.Int32(offerLength);
    io.Int32(amount);
    io.Int32(userRewardAmount);
    io.Bool(renewalOffer);
    if constexpr (Archive::kReading)
        ReplaceUnknown(sponsorshipType, SponsorshipType::Max, SponsorshipType::Shirt);
}
USER_FIELDS(SponsorshipOffer);
