/*
 * Names, for construction jobs, fanbase campaigns and sponsorship offers, the members that are
 * stored and the type each is stored as. One Fields template serves both directions, and the
 * archive type settles whether a pass reads or writes. Jobs and offers also pass their enum
 * through ReplaceUnknown after a read.
 */
#include "finance/construction_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/sponsorship_offer.h"
#include "world/records/json_archive.h"

template <class Archive>
void ConstructionJob::Fields(Archive& io)
{
    FIELD(Int32, _clubID);
    FIELD(Byte, _jobType);
    FIELD(Int16, _jobLength);
    FIELD(Int16, _daysPassed);
    FIELD(Bool, _expedited);
    FIELD(SignedByte, _newLevel);
    // Has to follow the FIELD lines, since it works on the _jobType just read. When writing, the
    // branch is dropped at compile time and the job stays untouched.
    if constexpr (Archive::kReading)
        ReplaceUnknown(_jobType, ConstructionType::scouting, ConstructionType::stadium);
}
USER_FIELDS(ConstructionJob);

template <class Archive>
void FanbaseCampaignController::Fields(Archive& io)
{
    FIELD(Bool, socialMediaCampaignRunning);
    FIELD(Int32, socialMediaCampaignMonthlyFanbase);
    FIELD(Int32, socialMediaCampaignTotalFanbase);
    FIELD(Int32, socialMediaCampaignDurationMonths);
    FIELD(Bool, communityCampaignRunning);
    FIELD(Int32, communityCampaignMonthlyFanbase);
    FIELD(Int32, communityCampaignTotalFanbase);
    FIELD(Int32, communityCampaignDurationMonths);
    FIELD(Int32, emergingMarketsCampaignDaysLeft);
    FIELD(Int32, emergingMarketsCampaignWeeklyFanbase);
    FIELD(Int32, emergingMarketsCampaignTotalFanbase);
    FIELD(Int32, lastMonthsFanbase);
}
USER_FIELDS(FanbaseCampaignController);

template <class Archive>
void SponsorshipOffer::Fields(Archive& io)
{
    FIELD(Int32, sponsorshipType);
    FIELD(Int32, sponsor);
    FIELD(Int32, daysRemaining);
    FIELD(Int32, offerLength);
    FIELD(Int32, amount);
    FIELD(Int32, userRewardAmount);
    FIELD(Bool, renewalOffer);
    // As with the job's type, only a read may alter the value, so writing an offer never changes
    // it.
    if constexpr (Archive::kReading)
        ReplaceUnknown(sponsorshipType, SponsorshipType::Max, SponsorshipType::Shirt);
}
USER_FIELDS(SponsorshipOffer);
