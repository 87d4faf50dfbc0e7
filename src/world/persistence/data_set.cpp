#include "engine/storage/settings.h"
#include "world/persistence/data_manager.h"

using engine::Files;
using engine::Settings;

void DataManager::SetDataSet(int newSet)
{
    _dataSet = newSet < 2 ? 1 : 2;
    GlobalFilePath = Files::SaveFolder().string() + "/";
    filesCopied = false;
    StartRoutine(CopyFilesToPersistentDataPath(_dataSet));
}

/// Both data sets share the clubs; the people are their own.
engine::Routine DataManager::CopyFilesToPersistentDataPath(int dataSet)
{
    const std::string people = "DataSet" + std::to_string(dataSet) + "/";
    _copy = Copy::Whole;
    for (const std::string& source : {std::string(clubsBinary), people + playersBinary, people + staffBinary})
    {
        const engine::FileRequest file(source);
        co_await engine::Until([&] { return file.IsDone(); });
        try
        {
            if (!file.Error().empty())
                throw std::runtime_error(file.Error());
            Files::CreateFolder(Files::SaveFolder());
            Files::Replace(Files::SaveFolder() / Files::Path(source).filename(), file.Data());
        }
        catch (const std::exception& error)
        {
            _copy = file.Error().empty() ? Copy::NotWritten : Copy::NotShipped;
            engine::Log::Error("Can't copy file : {}, Error : {}", source, error.what());
        }
    }
    for (const char* key : {"originalfilescopied", "Binaryfilescopied"})
        Settings::SetInt(key, _copy == Copy::Whole); // otherwise the next load tries again
    filesCopied = true;
}

bool DataManager::IsDataSetInPlace()
{
    const auto exists = [](const char* name) { return Files::Exists(Files::SaveFolder() / name); };
    return exists(clubsBinary) && exists(playersBinary) && exists(staffBinary);
}
