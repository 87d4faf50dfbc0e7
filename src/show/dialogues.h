#pragma once

#include "show/cue.h"

namespace engine
{
class Node;
}
class Club;
class Fixture;

/// A post about a match, as the screens of other areas know it.
class SocialCard
{
public:
    enum class TweetType { press = 0, fans = 1, player = 2, staff = 3 };

    /// False when its writer has nothing to say.
    virtual bool SetTweet(Fixture* fixture, Club* myClub) = 0;
    /// At full size at once.
    virtual void CancelLerp() = 0;
    virtual bool CanAdvance() const = 0;

protected:
    ~SocialCard() = default;
};

namespace Show
{
/// Builds one below a column, in any scene.
inline Cue<SocialCard*(engine::Node& parent, SocialCard::TweetType type)> NewSocialCard;
}
