#include "engine/core/settings.h"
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
    bool allCopied = true;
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
            allCopied = false;
            engine::Log::Error("Can't copy file : {}, Error : {}", source, error.what());
        }
    }
    if (allCopied) // otherwise the next start tries again
    {
        Settings::SetInt("originalfilescopied", 1);
        Settings::SetInt("Binaryfilescopied", 1);
    }
    filesCopied = true;
}
