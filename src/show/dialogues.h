#pragma once

#include "show/cue.h"

namespace engine
{
class Node;
}
class Club;
class Fixture;
struct TickerTapeEntry;

/// `Between`: it is up, and the last message has been answered.
enum class DialoguePopUpState { Absent, Closed, Between, Showing };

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
inline Cue<DialoguePopUpState()> DialogueState;
/// False when the message has nothing to say.
inline Cue<bool(const TickerTapeEntry& entry)> Dialogue;

/// The hub's other pop-ups take their turns with the dialogues. Each is asked by `TickerTapeList::ShowNextMessage`: if
/// something waits for it, it comes in; it answers true for as long as it is on the screen; and when it has gone it
/// calls `ShowNextMessage` again.
using Turn = Cue<bool()>;
inline Turn TurnOfSeasonRewards, TurnOfNewSigning, TurnOfTvTransition, TurnOfDailyReward, TurnOfTeamAward;
inline Turn TurnOfPhoneCall, TurnOfRatingPrompt, TurnOfHeadline, TurnOfReward, TurnOfSeasonAwards;
/// Nothing comes while the calendar strip shows the days, and only the coach while the training planner is open.
inline Cue<bool()> IsCalendarActive, IsSchedulingTraining;

/// Builds one below a column, in any scene.
inline Cue<SocialCard*(engine::Node& parent, SocialCard::TweetType type)> NewSocialCard;
}
