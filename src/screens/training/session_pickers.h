#pragma once

#include "calendar/training/session_pick.h"
#include "squad/youth/under_23_approval.h"
#include "ui/panels/base_panel.h"

/// Which session goes into a slot.
class TrainingSessionOptions : public BasePanel
{
public:
    void CreateAndShowSessionOptions(const std::vector<DiarySession>& sessionOptions, DiarySession sessionSelected,
                                     bool trainingReplacingDayOff, const std::function<void(DiarySession)>& onSelected);
};

/// Who takes part in it. Going back hands nothing over.
class TrainingPlannerPlayers : public BasePanel
{
public:
    using Listener = std::function<void(std::vector<int> playersInvolved)>;

    void Bind(engine::Binder& layout) override;
    void ShowPlayerSelection(SessionPick pick, bool trainingReplacingDayOff, Listener onSubmit);

private:
    void OnSelect(int group);
    void OnPlayersChanged();
    void OnSubmitPlayers();

    SessionPick _pick;
    Listener _onSubmit;
};

/// Who may play in the under-23 game.
class PlayersSelectPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void OnPlayersChanged();
    void OnSubmitPlayers();

    Under23Approval _approval;
};
