#pragma once

#include "online/online_service.h"
#include "online/packs/name_pack.h"

#include <filesystem>
#include <memory>

/// The packs that the user can import: the names beside his saves, those in his packs folder, then those that the
/// service has published.
class PackShelf : public std::enable_shared_from_this<PackShelf>
{
public:
    static constexpr int kMostPacks = 50; // from each of the two

    struct Entry
    {
        std::string fileName;                 // empty for a published one
        std::shared_ptr<const NamePack> pack; // none when it is damaged
    };

    /// Published packs come one by one, up to the first number that is missing. Dropping the shelf ends the search.
    static std::shared_ptr<PackShelf> Search();
    /// Where his own exports go, and where he puts what a friend has sent him.
    static std::filesystem::path Folder();
    static std::filesystem::path FileFor(const std::string& title);

    std::vector<Entry> entries;
    bool searching = false;
    /// Why the search broke off; empty when it didn't.
    std::string failure;

private:
    void Add(std::string fileName, const Bytes& file);
    void ReadFolder();
    void ImportNames();
    void FetchPublished(int number);
    void End(const Refusal& why);
};
