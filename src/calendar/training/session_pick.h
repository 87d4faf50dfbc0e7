#pragma once

#include "calendar/diary/diary_manager.h"
#include "squad/player_pick.h"

/// Who takes part in one session.
class SessionPick : public PlayerPick
{
public:
    enum class Group {
        AutoPick,
        All,
        None,
        WithoutTired,
        Defenders,
        Midfielders,
        Forwards,
        Wide,
        Central,
        Attacking,
        Defensive,
    };
    DiarySession diarySession = DiarySession::none;

    SessionPick() = default;
    SessionPick(const TrainingSlot& slot, DiaryManager::YouthSelection youth, float minFitness);

    void Select(Group group);
    /// One at least: nobody at all would be read as everybody.
    int GetPlayersNeeded() const { return std::max(DiaryManager::GetPlayersNeededForSession(diarySession), 1); }
    bool HasTooFew() const { return Count() < GetPlayersNeeded() || GetIDs().empty(); }
    bool HasTooMany() const;
    /// As the diary keeps it: empty for everybody.
    std::vector<int> GetPlayersInvolved() const { return Count() == std::ssize(rows) ? std::vector<int>() : GetIDs(); }

    /// The two weakest of those whose trade the lesson is.
    static std::vector<Player*> GetDefaultSelectedPlayersForSpecialistSession(DiarySession newSession,
                                                                              std::vector<Player*> availablePlayers);

private:
    static bool IsTrainingApplicableToPlayer(const Player& player, DiarySession diarySession);
    void PickPupils();
};
