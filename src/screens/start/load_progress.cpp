#include "screens/start/load_progress.h"

#include "engine/text/terms.h"
#include "show/notices.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/persistence/data_manager.h"

static constexpr int kLoadingSteps = 5;

/// A career that came back from an older save says so as soon as its hub stands.
static BasePanel* TellWhatWasLoaded()
{
    if (const std::string notice = std::exchange(DataManager::Instance()->notice, {}); !notice.empty())
        Show::Notification(engine::Terms::Get("StartOlderSaveLoaded"), notice, true);
    return nullptr;
}

void LoadProgress::Created()
{
    _loader += DataManager::LoadFailed.Subscribe([this] { Dismiss(); });
    _loader += DataManager::LoadingStep.Subscribe([this](const std::string& step) {
        View(*this)["step"].Term(step);
        if (step != "LoadingBackup") // it comes before the steps of every load
            View(*this)["progress"].Value(_steps++ % kLoadingSteps + 1, kLoadingSteps);
    });
}

void LoadProgress::Run(std::string_view title, const std::function<void()>& load)
{
    LoadProgress& progress = *PanelManager::Get<LoadProgress>();
    if (progress.IsShown())
        return;
    progress._steps = 0;
    View(progress)["popUp"]["title"].Term(title);
    View(progress)["step"].Term("LoadingPlain");
    View(progress)["progress"].Value(0);
    progress.BringIn();
    PanelManager::OnSceneLoadTransition.push_back(TellWhatWasLoaded);
    try
    {
        load();
    }
    catch (const std::exception&)
    {
        progress.Dismiss();
        throw;
    }
}
