/*
 * Ends a running game in two steps. The static methods note in shared fields what is wanted and
 * show the Restart scene; its FirstRun then either drops the world for the title or clears the
 * slot for a new career, and the start-up scene follows.
 */
#include "world/persistence/restart.h"

#include "engine/device/device.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "show/notices.h"
#include "show/start.h"
#include "world/persistence/data_manager.h"

void Restart::QuitToTitle()
{
    restartCycle = RestartCycle::GameReload;
    Show::Scene(SceneID::Restart);
}

bool Restart::SaveOrSayWhyNot()
{
    DataManager& data = *DataManager::Instance();
    try
    {
        data.SaveGame();
        return true;
    }
    catch (const std::exception&) // it is in the log
    {
        // SaveGame has put the reason for the user into notice before it throws.
        Show::Notification(engine::Terms::Get("GameNotSaved"), data.notice, true);
        return false;
    }
}

void Restart::SaveAndQuitToTitle()
{
    if (SaveOrSayWhyNot())
        QuitToTitle();
}

void Restart::SaveAndQuitApplication()
{
    if (SaveOrSayWhyNot())
        engine::Device::Quit();
}

void Restart::Career(bool soft)
{
    // FirstRun must not find an older GameReload here, or it would go to the title and leave the
    // career undeleted.
    restartCycle = RestartCycle::Default;
    softRestart = soft;
    saveSlot = DataManager::Instance()->currentSaveSlot;
    Show::Scene(SceneID::Restart);
}

void Restart::FirstRun()
{
    Show::Scene(SceneID::Startup); // when this frame is over, whatever goes wrong in it
    if (!DataManager::Instance())
        return;
    if (restartCycle == RestartCycle::GameReload)
        GoBackToTitleScreen();
    else
        RestartGame(softRestart, saveSlot);
}

void Restart::GoBackToTitleScreen()
{
    DataManager::Instance()->ResetDataForRestart();
    DestroyAll();
}

void Restart::RestartGame(bool softRestart, int saveSlot)
{
    DataManager::Instance()->Restart(softRestart, saveSlot);
    DestroyAll();
    // Set last, since FirstRun chooses its way by the old value; from here on it is meant for the
    // start-up scene.
    restartCycle = RestartCycle::GameRestart;
}

// At once: a day that was running must not go on in a world that is gone.
void Restart::DestroyAll()
{
    for (engine::Node* node : engine::Stage::FindByTag("DestroyOnRestart"))
        node->DestroyNow();
}
