#include "screens/hub/menus/quit_warning.h"

#include "calendar/game_controller.h"
#include "engine/device/device.h"
#include "engine/scene/stage.h"
#include "match/day/match_day_controller.h"
#include "match/match_day.h"
#include "screens/hub/calendar_display.h"
#include "screens/hub/menus/options.h"
#include "show/notices.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "ui/scenes/change_scene.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/records/fixture.h"

namespace
{
bool IsInScene(SceneID scene) { return engine::Stage::ActiveScene() == ChangeScene::NameOf(scene); }

bool IsMatchOver() { return MatchDay_Controller::Instance() && TodaysMatch().GetFixture()._played; }

bool CanSaveNow() { return (!IsInScene(SceneID::MatchDay) || IsMatchOver()) && DataManager::Instance()->CanBeSaved(); }

/// After the final whistle the result stands, and nobody has to stay for the interviews.
void SaveAndQuit()
{
    if (IsMatchOver())
        TodaysMatch().Done(TodaysMatch().CurrentStep(), MatchDayStep::Home);
    Restart::SaveAndQuitApplication();
}

/// Waits for the end of the day, of a save and of the loading screen: half of any of them is nothing to keep.
class QuitRequest : public engine::Single<QuitRequest>
{
public:
    /// Somebody who asks again after so long has a game that is stuck.
    bool IsOverdue() const { return _secondsWaited > 20; }

protected:
    void Step() override
    {
        _secondsWaited += engine::Time::FrameSeconds();
        GameController* game = GameController::Instance();
        if (game)
            game->HaltAdvance();
        if (game && (game->IsAdvancing() || CalendarDisplay::_isActive || Show::WaitingForNotifiedSave() ||
                     IsInScene(SceneID::Loading)))
            return;
        GetNode().Destroy();
        if (BasePanel* warning = game ? PanelManager::Get<QuitWarning>() : nullptr)
            warning->BringIn();
        else if (!IsInScene(SceneID::UserCreation) || !Show::LeaveSetUp())
            engine::Device::Quit();
    }

private:
    double _secondsWaited = 0;
};
}

void QuitWarning::Request()
{
    if (PanelManager::GetShown<QuitWarning>())
        CanSaveNow() ? SaveAndQuit() : engine::Device::Quit();
    else if (!QuitRequest::Instance())
        engine::Stage::Survivors().AddChild("Quit Request").Add<QuitRequest>();
    else if (QuitRequest::Instance()->IsOverdue())
        engine::Device::Quit();
}

void QuitWarning::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("SaveAndQuit", SaveAndQuit);
    layout.On("Quit", [] { engine::Device::Quit(); });
}

void QuitWarning::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    const View screen = *this;
    screen["lastSave"].Text(OptionsPanel::LastSaveInWords());
    screen["saveAndQuit"].Show(CanSaveNow());
    screen["loss"].Term(CanSaveNow()                    ? "QuitLosesDays"
                        : !IsInScene(SceneID::MatchDay) ? "QuitCannotSave"
                        : MatchDay::IsLossForced()      ? "QuitLosesMatch"
                                                        : "QuitDuringMatch");
}
