/*
 * Starts a new game in a temporary folder for as long as the object lives, then resets the data,
 * clears the stage and deletes the folder.
 */
#pragma once

#include "calendar/unattended_play.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/storage/files.h"
#include "world/persistence/data_manager.h"

#include <unistd.h>

/// The world that ships, with a director at work in it.
class ShippedWorld
{
public:
    // The process id keeps benchmarks that run side by side out of each other's folder.
    ShippedWorld() : _folder(std::filesystem::temp_directory_path() / fmt::format("corvallen-bench-{}", getpid()))
    {
        engine::Log::QuietConsole(engine::Log::Level::Error);
        engine::Files::UseDataFolder(_folder);
        // Seeded before the game starts, so that its random numbers repeat.
        engine::Random::Seed(1);
        UnattendedPlay::StartNewGame();
        UnattendedPlay::TakeJob(UserRole::Director);
    }
    ~ShippedWorld()
    {
        DataManager::Instance()->ResetDataForRestart();
        engine::Stage::Clear();
        std::filesystem::remove_all(_folder);
    }

private:
    engine::Files::Path _folder;
};
