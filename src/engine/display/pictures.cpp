/*
 * Keeps pictures by name in one store for the whole program, loading files when first asked for
 * and taking in those made at run time. Put and Reload raise the version, by which holders of
 * copies notice a change; both can also end the life of an image that Get returned by reference.
 */
#include "engine/display/pictures.h"

#include "engine/core/guard.h"
#include "engine/drawing/drawn_pictures.h"
#include "engine/storage/files.h"

#include <map>

namespace engine
{
namespace
{
struct Entry
{
    Image image;
    bool madeAtRunTime = false;
};

struct Store
{
    std::map<std::string, Entry, std::less<>> entries;
    int version = 0;
};

Store& TheStore()
{
    static Store store;
    return store;
}

Image Load(const std::string& name)
{
    if (const Files::Path file = Files::Shipped("pictures/" + name + ".png"); Files::Exists(file))
        return Image::ReadPng(file);
    throw std::runtime_error("There is no picture named \"" + name + "\"");
}
}

const Image& Pictures::Get(const std::string& name)
{
    auto& entries = TheStore().entries;
    auto found = entries.find(name);
    if (found == entries.end())
    {
        // Entered before loading, so a failure leaves an empty image and the file is not tried
        // again at each call.
        found = entries.emplace(name, Entry{}).first;
        Guard(std::source_location::current(), [&] { found->second.image = Load(name); });
    }
    return found->second.image;
}

Image Pictures::AtSize(const std::string& name, int width, int height)
{
    // A drawn picture comes before a file or one that was Put under the same name.
    return DrawnPictures::Knows(name) ? Image{width, height, DrawnPictures::Draw(name, width, height)}
                                      : Get(name).ScaledTo(width, height);
}

void Pictures::Put(const std::string& name, Image image)
{
    Store& store = TheStore();
    ++store.version;
    // After taking one away, the next Get looks for a file of that name again.
    if (image.IsEmpty())
        store.entries.erase(name);
    else
        store.entries[name] = {std::move(image), true};
}

std::vector<std::string> Pictures::Loaded()
{
    std::vector<std::string> names;
    for (const auto& [name, entry] : TheStore().entries)
        if (!entry.image.IsEmpty())
            names.push_back(name);
    return names;
}

int Pictures::Version() { return TheStore().version; }

void Pictures::Reload()
{
    Store& store = TheStore();
    ++store.version;
    // Those made at run time have no file to come back from.
    std::erase_if(store.entries, [](const auto& item) { return !item.second.madeAtRunTime; });
}
}
