/*
 * Copies the shipped club, player and staff files into the save folder, where a new game reads
 * them. SetDataSet chooses the people's folder and starts the copy. The outcome stays in _copy for
 * the load under way, and in two settings for later ones.
 */
#include "engine/storage/settings.h"
#include "world/persistence/data_manager.h"

using engine::Files;
using engine::Settings;

void DataManager::SetDataSet(int newSet)
{
    // Below 2 gives set 1 and all else set 2: 0 becomes 1, 7 becomes 2.
    _dataSet = newSet < 2 ? 1 : 2;
    GlobalFilePath = Files::SaveFolder().string() + "/";
    CopyDataSet();
}

/// Both data sets share the clubs; the people are their own.
void DataManager::CopyDataSet()
{
    const std::string people = "DataSet" + std::to_string(_dataSet) + "/";
    _copy = Copy::Whole;
    for (const std::string& source : {std::string(clubsBinary), people + playersBinary, people + staffBinary})
    {
        // This follows the progress: a failure up to the end of the read counts as NotShipped, a
        // later one as NotWritten.
        Copy ifItFails = Copy::NotShipped;
        try
        {
            const Bytes file = Files::Read(Files::Shipped(source));
            ifItFails = Copy::NotWritten;
            Files::CreateFolder(Files::SaveFolder());
            Files::Replace(Files::SaveFolder() / Files::Path(source).filename(), file);
        }
        catch (const std::exception& error)
        {
            // The loop goes on with the next file. A later success doesn't reset this, so one
            // failure is enough to spoil the copy.
            _copy = ifItFails;
            engine::Log::Error("Can't copy file : {}, Error : {}", source, error.what());
        }
    }
    for (const char* key : {"originalfilescopied", "Binaryfilescopied"})
        Settings::SetInt(key, _copy == Copy::Whole); // otherwise the next load tries again
}

bool DataManager::IsDataSetInPlace()
{
    const auto exists = [](const char* name) { return Files::Exists(Files::SaveFolder() / name); };
    return exists(clubsBinary) && exists(playersBinary) && exists(staffBinary);
}
