#pragma once

#include "engine/scene/node.h"

/// How the start-up scene was reached, and so what it offers first. Whoever acts on it sets it back.
enum class RestartCycle { Default = 0, GameRestart = 1, GameReload = 2 };

/// The short scene that tears a game down, when no screen is left that could still look at it.
class Restart : public engine::Component
{
public:
    static inline RestartCycle restartCycle = RestartCycle::Default;
    static inline bool softRestart = false;
    static inline int saveSlot = 1;

    /// Back to the title. Whoever wants the game saved does that first.
    static void QuitToTitle();
    static bool SaveOrSayWhyNot();
    /// When the game can't be saved the user is told why, and stays.
    static void SaveAndQuitToTitle();
    static void SaveAndQuitApplication();
    /// Deletes the career in play for a new one. A soft restart keeps what the user has earned.
    static void Career(bool soft);

    static void RestartGame(bool softRestart, int saveSlot);
    static void GoBackToTitleScreen();
    static void DestroyAll();

protected:
    void FirstRun() override;
};
