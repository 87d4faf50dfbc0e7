#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

/// A sponsor's offer that waits for the user's answer.
struct SponsorshipOffer
{
    SponsorshipType sponsorshipType{};
    int sponsor = 0;
    int daysRemaining = 0;
    int offerLength = 0; // years
    int amount = 0;      // a week
    int userRewardAmount = 0;
    bool renewalOffer = false;

    bool operator==(const SponsorshipOffer&) const = default;

    template <class Archive>
    void Fields(Archive& io);
};
