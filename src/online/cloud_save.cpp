#include "online/cloud_data_manager.h"

#include "career/creation/typed_name.h"
#include "engine/storage/settings.h"
#include "engine/text/text_util.h"
#include "goals/rewards/unclaimed_rewards.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/save_slots.h"
#include "world/util/utils.h"

namespace
{
using engine::Files;
using engine::Routine;

engine::RoutineHandle runningBackup;

/// Waits for the answer to a request, which may come after the routine has gone.
template <class T>
Routine AwaitReply(std::function<void(OnlineService&, OnlineService::Answer<T>)> request, Reply<T>* reply)
{
    const auto heard = std::make_shared<std::optional<Reply<T>>>();
    request(OnlineService::Get(), [heard](const Reply<T>& answer) { heard->emplace(answer); });
    const engine::Wait answered = engine::Until([&heard] { return heard->has_value(); });
    co_await answered;
    *reply = std::move(**heard);
}

template <class T>
void ThrowIfRefused(const Reply<T>& reply)
{
    if (!reply)
        throw std::runtime_error(reply.refusal.report);
}

/// Steps of 100 ns since the year 1 began.
std::string StampOfUpload()
{
    using namespace std::chrono;
    using Ticks = duration<std::int64_t, std::ratio<1, 10'000'000>>;
    return std::to_string((floor<Ticks>(system_clock::now()) - sys_days(year(1) / 1 / 1)).count());
}

/// A save as it was when its upload began: the game may be played on, and saved again, meanwhile.
struct Backup
{
    std::map<std::string, Bytes> files;
    OnlineService::Values record;
};

/// A damaged save must not take the place of a good backup.
Backup ReadBackup(int slot)
{
    const std::optional<save_slot::Summary> career = save_slot::Summarise(slot);
    Backup backup;
    try
    {
        if (!career || !career->isReadable)
            throw std::runtime_error("the slot's newest save is gone, or can't be read");
        const Files::Path folder = save_slot::Folder(slot, *save_slot::Newest(slot));
        SaveFolder::Check(folder);
        OnlineService::Names names;
        for (const std::string& name : CloudDataManager::fileList())
            if (name != SaveFolder::kContents && Files::Exists(folder / name))
                backup.files[names.emplace_back(name)] = Files::Read(folder / name);
        const std::string contents = SaveFolder::Describe(folder, names, SaveFolder::Version(folder));
        backup.files[SaveFolder::kContents].assign(contents.begin(), contents.end());
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("Slot {} can't be backed up: {}", slot, error.what());
        throw std::runtime_error(engine::Terms::Get("BackupOfDamagedSave"));
    }
    constexpr const char* kDay = "d MMM yyyy"; // shown as written, also where the month comes first
    const std::string stamp = StampOfUpload();
    backup.record = {{"saveDate", Utils::ToDateString(Date::Today(), kDay)},
                     {"club", career->clubName},
                     {"gameDate", Utils::ToDateString(*career->gameDate, kDay)},
                     {"saveVersion", std::to_string(DataManager::GetSaveVersion(slot))},
                     {"saveSlot", std::to_string(slot)},
                     {"integrityCheck1", stamp},
                     {"integrityCheck2", stamp}};
    return backup;
}

/// A service that can't be reached isn't asked again: the next upload clears away what is left.
Routine AbortUploadsOnError()
{
    for (const std::string& name : CloudDataManager::fileList())
    {
        Reply<> aborted;
        const auto abort = [&](OnlineService& service, auto answer) { service.AbortUpload(name, answer); };
        co_await AwaitReply<std::monostate>(abort, &aborted);
        if (!aborted && aborted.refusal.code == Refusal::Offline)
            co_return;
    }
}

/// The files and the record that describes them replace the earlier backup in one step, the last.
Routine SendBackup(const Backup* backup)
{
    const OnlineService::Names& names = CloudDataManager::fileList();
    Reply<OnlineService::Names> addresses;
    const auto begin = [&](OnlineService& service, auto answer) { service.BeginUpload(names, answer); };
    co_await AwaitReply<OnlineService::Names>(begin, &addresses);
    if (!addresses && addresses.refusal.code == Refusal::FileOperationPending)
    {
        co_await AbortUploadsOnError();
        co_await AwaitReply<OnlineService::Names>(begin, &addresses);
    }
    ThrowIfRefused(addresses);
    if (addresses->size() != names.size())
        throw std::runtime_error(OnlineService::Offline().report);

    Reply<> done = std::monostate();
    for (std::size_t index = 0; index < names.size() && done; ++index)
    {
        const auto send = [&](OnlineService& service, auto answer) {
            service.Send((*addresses)[index], backup->files.at(names[index]), answer);
        };
        if (backup->files.contains(names[index]))
            co_await AwaitReply<std::monostate>(send, &done);
    }
    const auto finish = [&](OnlineService& service, auto answer) {
        service.FinishUpload(names, backup->record, answer);
    };
    if (done)
        co_await AwaitReply<std::monostate>(finish, &done);
    if (!done)
        co_await AbortUploadsOnError();
    ThrowIfRefused(done);
}

Routine DoUploadSaveFilesToCloud(int slot, Callback<> succeeded, Callback<const std::string&> failed)
{
    std::optional<std::string> report;
    try
    {
        const Backup backup = ReadBackup(slot);
        co_await SendBackup(&backup);
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("OnUploadFailed - {}", error.what());
        report = error.what();
    }
    runningBackup = {};
    CloudDataManager::accountChanged.Raise();
    report ? failed(*report) : succeeded();
}

/// Equal stamps prove a whole backup. A user without a job has no club.
std::optional<CloudDataManager::CloudSave> ReadBackupRecord(OnlineService::Values values)
{
    for (const char* key : {"saveDate", "gameDate", "saveVersion", "saveSlot", "integrityCheck1"})
        if (values[key].empty())
            return {};
    if (values["integrityCheck1"] != values["integrityCheck2"])
        return {};
    const auto shown = [&](const char* key) { return TypedName::FromStranger(values[key]); };
    return CloudDataManager::CloudSave{shown("saveDate"), shown("club"), shown("gameDate"),
                                       engine::ParseWhole(values["saveVersion"]).value_or(0),
                                       engine::ParseWhole(values["saveSlot"]).value_or(0)};
}
}

const OnlineService::Names& CloudDataManager::fileList()
{
    static const OnlineService::Names names = [] {
        OnlineService::Names all = {
            DataManager::userBinary,    DataManager::staffBinary,    DataManager::clubsBinary,
            DataManager::playersBinary, DataManager::fixturesBinary, StaffTransferMarket::kFileName,
            TransferMarket::kFileName,  MailManager::kFileName,      TickerTapeList::kFileName,
            CareerFile::kFileName,      UnclaimedRewards::kFileName, SaveFolder::kContents};
        std::ranges::copy(CareerFile::kOldFiles, std::back_inserter(all));
        return all;
    }();
    return names;
}

void CloudDataManager::DoesCloudSaveExist(OnlineService::Answer<std::optional<CloudSave>> answer)
{
    OnlineService::Get().ReadValues([answer](const Reply<OnlineService::Values>& values) {
        using Found = Reply<std::optional<CloudSave>>;
        answer(values ? Found(std::in_place, ReadBackupRecord(*values)) : Found(values.refusal));
    });
}

bool CloudDataManager::IsUploading() { return runningBackup.IsRunning(); }

void CloudDataManager::UploadSaveFilesToCloud(int saveSlot, Callback<> successSaveCallback,
                                              Callback<const std::string&> failedCallback)
{
    if (IsUploading())
        return failedCallback(engine::Terms::Get("BackupUnderWay"));
    runningBackup =
        DataManager::Instance()->StartRoutine(DoUploadSaveFilesToCloud(saveSlot, successSaveCallback, failedCallback));
}

/// Only the names of a save's files are ever written, whatever else the service lists.
engine::Routine CloudDataManager::DownLoadFromCloud(engine::Files::Path folder)
{
    Reply<OnlineService::Values> addresses;
    const auto list = [](OnlineService& service, auto answer) { service.ListFiles(answer); };
    co_await AwaitReply<OnlineService::Values>(list, &addresses);
    ThrowIfRefused(addresses);
    for (const std::string& name : fileList())
    {
        if (!addresses->contains(name))
            continue;
        Reply<Bytes> file;
        const auto fetch = [&](OnlineService& service, auto answer) { service.Fetch(addresses->at(name), answer); };
        co_await AwaitReply<Bytes>(fetch, &file);
        ThrowIfRefused(file);
        Files::Write(folder / name, *file);
    }
    if (!Files::Exists(folder / SaveFolder::kContents) || !SaveFolder::IsWhole(folder))
        throw std::runtime_error(engine::Terms::Get("BackupDamaged"));
}

/// The record goes first, so that files which are left behind never count as a backup.
void CloudDataManager::DeleteCloudSaveFiles(OnlineService::Answer<> OnDeleteComplete)
{
    const auto complete = [OnDeleteComplete](const Reply<>& reply) {
        accountChanged.Raise();
        OnDeleteComplete(reply);
    };
    OnlineService::Values emptied;
    for (const char* key : {"saveDate", "club", "gameDate", "saveVersion", "integrityCheck1", "integrityCheck2"})
        emptied[key] = "";
    OnlineService::Get().WriteValues(emptied, [complete](const Reply<>& reply) {
        reply ? OnlineService::Get().DeleteFiles(fileList(), complete) : complete(reply);
    });
}
