#include "screens/notices/processing_panel.h"

#include "calendar/game_controller.h"
#include "ui/kit/view.h"

static constexpr const char* kStages[] = {"Preparing Fixtures", "Initialising Budgets", "Resolving Contracts",
                                          "Updating Rosters", "Cleaning Up"};
static constexpr int kStageCount = std::ssize(kStages);

void ProcessingPanel::Enabled()
{
    m_allowBackOnEsc = false;
    _whileEnabled += GameController::ProcessingStageChanged.Subscribe([this](int stage) {
        if (stage == 1)
            BringIn();
        StageUpdated(stage);
    });
    _whileEnabled += GameController::AdvanceFinished.Subscribe([this] { Dismiss(); }); // also when it broke off
}

void ProcessingPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        StageUpdated(0);
}

void ProcessingPanel::StageUpdated(int stage)
{
    if (stage == kStageCount)
        return Dismiss();
    const bool isKnown = stage >= 0 && stage < kStageCount;
    const View progress = View(*this)["progress"];
    progress["label"].Term(isKnown ? kStages[stage] : "Please Wait Processing");
    if (isKnown)
        progress.Term("StepOfSteps", stage + 1, kStageCount).Value(stage + 1, kStageCount);
}
