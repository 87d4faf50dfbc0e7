#include "online/packs/pack_shelf.h"

#include "engine/core/log.h"
#include "engine/storage/files.h"
#include "engine/text/terms.h"
#include "online/cloud_data_manager.h"

using engine::Files;

std::shared_ptr<PackShelf> PackShelf::Search()
{
    const auto shelf = std::make_shared<PackShelf>();
    shelf->ImportNames();
    shelf->ReadFolder();
    shelf->searching = CloudDataManager::IsSignedIn();
    if (shelf->searching)
        shelf->FetchPublished(1);
    return shelf;
}

Files::Path PackShelf::Folder() { return Files::SaveFolder() / "packs"; }

/// A title never becomes a path: of the signs that mean something to any system, none is kept.
Files::Path PackShelf::FileFor(const std::string& title)
{
    std::string name = title;
    const auto isSign = [](unsigned char byte) { return byte < 0x80 && !std::isalnum(byte) && byte != ' '; };
    std::ranges::replace_if(name, isSign, '-');
    return Folder() / (name + ".pack");
}

void PackShelf::Add(std::string fileName, const Bytes& file)
{
    std::optional<NamePack> pack = NamePack::Read(file);
    entries.push_back({std::move(fileName), pack ? std::make_shared<const NamePack>(std::move(*pack)) : nullptr});
}

static Bytes ReadUnlessHuge(const Files::Path& file)
{
    try
    {
        return std::filesystem::file_size(file) <= NamePack::kMostBytes ? Files::Read(file) : Bytes();
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("{}", error.what());
        return {};
    }
}

/// Four files, as a club editor of one's own might write them: together they are one pack.
void PackShelf::ImportNames()
{
    const std::string title = engine::Terms::Get("PackBesideSaves");
    try
    {
        if (const Bytes file = NamePack::BesideSaves(title); !file.empty())
            Add(title, file);
    }
    catch (const std::exception& error)
    {
        engine::Log::Warning("{}", error.what());
    }
}

void PackShelf::ReadFolder()
{
    if (!Files::FolderExists(Folder()))
        return;
    for (const Files::Path& file : Files::List(Folder()))
        if (file.extension() == ".pack" && std::ssize(entries) < kMostPacks)
            Add(file.filename().string(), ReadUnlessHuge(file));
}

void PackShelf::FetchPublished(int number)
{
    if (number > kMostPacks)
    {
        searching = false;
        return;
    }
    const auto arrived = [number, kept = weak_from_this()](const Reply<Bytes>& file) {
        const auto shelf = kept.lock();
        if (!shelf)
            return;
        if (!file)
            return shelf->End(file.refusal);
        shelf->Add({}, *file);
        shelf->FetchPublished(number + 1);
    };
    const auto fetch = [arrived](const Reply<std::string>& address) {
        address ? OnlineService::Get().Fetch(*address, arrived) : arrived(address.refusal);
    };
    OnlineService::Get().GetPublishedAddress(fmt::format("Exports/EditorExport{}.txt", number), fetch);
}

void PackShelf::End(const Refusal& why)
{
    searching = false;
    if (why.code != Refusal::NotFound)
        failure = why.report;
}
