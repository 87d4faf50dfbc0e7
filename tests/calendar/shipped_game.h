#pragma once

#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/storage/files.h"
#include "match/match_day.h"
#include "test_folders.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <gmock/gmock.h>

/// The game as it ships, on a device of its own.
class ShippedGame : public testing::Test
{
protected:
    ShippedGame() : _saves(engine::Files::SaveFolder()) { StartAfresh(); }
    ~ShippedGame() override
    {
        DataManager::Instance()->ResetDataForRestart();
        engine::Stage::Clear();
        engine::Files::UseDataFolder(_saves.parent_path());
    }

    /// A new game on an empty device. The same luck gives the same game.
    void StartAfresh(std::uint64_t luck = 1)
    {
        if (DataManager::Instance())
            DataManager::Instance()->ResetDataForRestart();
        engine::Stage::Clear();
        MatchDay::savesAfterMatches = false;
        _folder.emplace();
        engine::Files::UseDataFolder(_folder->Path());
        engine::Random::Seed(luck);
        UnattendedPlay::StartNewGame();
    }

private:
    std::optional<TemporaryFolder> _folder;
    engine::Files::Path _saves;
};
