#include "calendar/game_controller.h"

namespace
{
engine::Ref<GameController> s_instance;
}

GameController* GameController::Instance() { return s_instance; }

Club* MyClub() { return s_instance ? s_instance->_myClub : nullptr; }

void GameController::Created()
{
    if (s_instance)
        Destroy();
    else
        s_instance = this;
}

void GameController::Destroyed()
{
    if (s_instance != this)
        return;
    s_instance = nullptr;
    AdvanceStarted.Clear();
    AdvanceFinished.Clear();
}
