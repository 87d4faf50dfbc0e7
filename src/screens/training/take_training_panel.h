#pragma once

#include "calendar/training/user_training.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// The user puts today's sessions together, watches them, and reads the report.
class TakeTrainingPanel : public BasePanel
{
public:
    enum class TrainingState { idle, inProgress, reportDelay, finished };

    using BasePanel::BringIn;
    using BasePanel::Dismiss;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void Dismiss(bool calledByManager) override;
    void GoBack() override;
    void OnChangeSession(int slot, DiarySession newSession);
    void OnStartTraining();
    void SetState(TrainingState newState);

private:
    void UpdateTrainingEffects();
    void ShowSession(View card, int slot);
    void OnSelectPlayers(int slot);
    void OnFinished();

    // On the grass, and afterwards: training_run.cpp
    void ActivePanelUpdate() override;
    void StartNextSession();
    void StopSessionSound();
    void ShowProgress();
    void ShowTrainingProgress(int trainingStage);
    void DrawSession(const Sketch& pitch) const;
    void SetupAndShowTrainingReport();

    UserTraining _day;
    TrainingState trainingState = TrainingState::idle;
    int currentTrainingSession = -1;
    int _stage = 0, _playersOut = 0; // of that session
    float timeInState = 0;           // while sessions run, in that session
    bool _wasCommentedOn = false;
    std::optional<SFX> lastTrainingAudio;
};
