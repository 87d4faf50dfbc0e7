#pragma once

#include "match/talk/lines.h"
#include "show/dialogues.h"

#include <optional>
#include <string>
#include <vector>

class Player;
class Staff;

/// What somebody writes about a match for all to read.
struct SocialPost
{
    using TweetType = SocialCard::TweetType;
    enum class PendingFanTweet { none = 0, win = 1, draw = 2, loss = 3 };

    /// As `myClub` sees the match. None when no such writer has anything to say.
    static std::optional<SocialPost> Write(TweetType tweetType, const Fixture& fixture, const Club& myClub);
    /// Empty for a friendly.
    static Lines GetPotentialPressTweetHeadlines(const Fixture& fixture, const Club& myClub);
    /// The next fan to write takes up what the user has told the press.
    static void SetPendingFanTweet(PendingFanTweet pendingFanTweet) { pendingTweet = pendingFanTweet; }
    static PendingFanTweet& pendingTweet;

    std::string handle, name, text;
    const Staff* staff = nullptr; // a fan borrows the name and face of one
    const Player* player = nullptr;
    int comments = 0, retweets = 0, likes = 0;
};
