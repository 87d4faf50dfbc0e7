#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

/// A sponsor's offer that waits for the user's answer.
struct SponorshipOffer
{
    SponsorshipType sponsorshipType{};
    int sponsor = 0;
    int daysRemaining = 0;
    int offerLength = 0;
    int amount = 0;
    int userRewardAmount = 0;
    bool renewalOffer = false;

    template <class Archive>
    void Fields(Archive& io);
};

class SponsorshipManager
{
public:
    static std::string GetSponsorName(int sponsor);
    static std::string GetSponsorStringforLevel(int faclevel);
};
