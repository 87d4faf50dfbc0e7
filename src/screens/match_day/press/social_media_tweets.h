#pragma once

#include "engine/core/random.h"
#include "screens/match_day/press/message_card.h"
#include "show/dialogues.h"

#include <array>

/// `<social-post>`: what somebody has written about a match, and its echo, which grows as one watches.
class SocialMediaTweets : public MessageCard, public SocialCard
{
public:
    static SocialCard* BuildBelow(engine::Node& parent, TweetType type);

    TweetType tweetType = TweetType::press;

    bool SetTweet(Fixture* fixture, Club* myClub) override;
    void CancelLerp() override;
    bool CanAdvance() const override { return HasGrown(); }
    /// Marked text in which every @name stands out.
    static std::string SetTweetColours(std::string_view tweetStr);

protected:
    void Step() override;

private:
    void ShowCounts() const;

    std::array<int, 3> _counts{}; // comments, reposts and likes
    engine::RandomStream _chance; // its own, so that a long look never changes how a career goes
};
