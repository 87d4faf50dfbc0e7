#pragma once

#include <vector>

class Staff;
enum class SelectionPreference;

/// What a director or chairman can take up with his manager.
namespace ManagerMeeting
{
enum class Topic {
    DemandImprovements,
    PraisePerformance,
    PoorDiscipline,
    SuggestTactics,
    SetTarget,
    VoteOfConfidence,
    ChangePhilosophy,
    PlayStrongestTeam,
    PlayYoungPlayers,
    RestKeyPlayers,
    RestSquad,
};

/// Those for which this is the time.
std::vector<Topic> Agenda(const Staff& manager);
/// In director points.
int Cost(Topic topic, const Staff& manager);
/// Does nothing when it isn't on the agenda. False when the user can't pay for it.
bool Raise(Topic topic, Staff& manager);
/// Others resent an order to change how they pick the side, and a controlling one refuses it.
bool TakesOrdersGladly(const Staff& manager);
/// The user's word, or else the manager's own habit.
SelectionPreference PolicyInForce(const Staff& manager);
}
