#pragma once

#include "competitions/league_world.h"
#include "engine/storage/settings.h"
#include "test_folders.h"
#include "world/persistence/save_slots.h"

/// A small career on a device of its own. Its coins and its first player's wage tell one save from another.
class Saves : public LeagueWorld
{
protected:
    Saves() : _before(engine::Files::SaveFolder())
    {
        engine::Files::UseDataFolder(_folder.Path());
        engine::Settings::SetInt("Binaryfilescopied", 1);
        Club& club = *data->Clubs.front();
        for (int id = 500; id < 540; ++id)
            AddPlayer(id, id % 2 ? &club : nullptr);
        AddStaff(50, &club, StaffType::Manager);
        for (Club* each : data->Clubs)
            each->_staffController->Initialise(each); // with caretakers in the other key seats
        StartNewGame();
        _matches = FixtureManager::GetAllFixtures().size();
        GiveUser(club, UserRole::Director);
        user->PreferredPlaystyle = 1;
        engine::Stage::Frame(0.02); // chooses the language
    }
    ~Saves() override { engine::Files::UseDataFolder(_before.parent_path()); }

    void Save(int mark)
    {
        data->CurrentUser->_coins = mark;
        data->Players.front()->_listedValue = mark;
        data->SaveGame();
    }

    /// Steps the game until loading has ended, well or badly.
    bool Load(bool loadLocal = true, int saveVersion = DataManager::GetSaveVersion(1))
    {
        data->ResetDataForRestart();
        data->PostLogin(loadLocal, saveVersion, 1, 1);
        for (int frame = 0; frame < 50 && !data->DataLoaded; ++frame)
            engine::Stage::Frame(0.02);
        return data->DataLoaded;
    }

    /// The mark of the loaded game, which must be whole.
    int Mark() const
    {
        const int mark = data->CurrentUser ? data->CurrentUser->_coins : -1;
        if (mark >= 0)
        {
            EXPECT_EQ(data->Players.size(), 40u);
            EXPECT_EQ(data->Players.front()->_listedValue, mark);
            EXPECT_EQ(FixtureManager::GetAllFixtures().size(), _matches);
        }
        return mark;
    }

    static std::string Newest() { return save_slot::Folder(1, save_slot::Newest(1).value()); }
    static std::map<std::string, Bytes> Contents(const std::string& folder)
    {
        std::map<std::string, Bytes> contents;
        for (const engine::Files::Path& file : engine::Files::List(folder))
            contents[file.filename()] = engine::Files::Read(file);
        return contents;
    }

    /// A career of each save version that players have had, packed under its number.
    static engine::Files::Path OldOnes()
    {
        return engine::Files::ShippedFolder().parent_path() / "tests/world/persistence/old_saves";
    }
    /// Into the first slot of a device whose settings know nothing of it.
    static void Unpack(const engine::Files::Path& packed)
    {
        engine::Settings::DeleteAll();
        engine::Files::DeleteFolder(engine::Files::SaveFolder());
        const std::string slot = save_slot::Folder(1, 1);
        engine::Files::CreateFolder(slot);
        // Without a locale that knows its letters, cmake unpacks nothing into such a folder, and doesn't say so.
        Run(fmt::format("cd '{}' && LC_ALL=C.UTF-8 cmake -E tar xf '{}'", slot, packed.string()));
    }
    static void Run(const std::string& command) { ASSERT_EQ(std::system(command.c_str()), 0) << command; }

private:
    TemporaryFolder _folder;
    engine::Files::Path _before;
    std::size_t _matches = 0;
};
