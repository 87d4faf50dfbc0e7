#pragma once

#include <string>

enum class MediaCommentmentType {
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
    static std::string GetMediaEventString(MediaCommentmentType event);
    /// In coins.
    static int GetMediaEventCost(MediaCommentmentType event);
    /// False when he lacks the coins; nothing happens then.
    static bool Accept(MediaCommentmentType event);
    static void Decline(MediaCommentmentType event);
};
