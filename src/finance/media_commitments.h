#pragma once

#include <string>

enum class MediaCommitmentType {
    CharityEvent = 0,
    MotivationalTalk = 1,
    FootballAuthorityDinner = 2,
    LMAFundraiser = 3,
    FIFACorporateEvent = 4,
    CharityWalk = 5,
    PFAPressEvent = 6,
    GrassrootsTeamApp = 7,
    LocalRefereesEvent = 8,
    SportsAwardsDinner = 9,
    SportsPressCharityMatch = 10,
    Count = 11,
};

/// Public events to which the user is invited. finance/sponsors/media_commitments.cpp
class MediaCommitments
{
public:
    static std::string GetMediaEventString(MediaCommitmentType event);
    /// In coins.
    static int GetMediaEventCost(MediaCommitmentType event);
    /// False when he lacks the coins; nothing happens then.
    static bool Accept(MediaCommitmentType event);
    static void Decline(MediaCommitmentType event);
};
