// head_maker FOLDER: lifts the parts of the portraits into three dimensions.

#include "engine/space/model.h"
#include "presentation/people/head_measures.h"
#include "tools/models/heads/parts.h"

#include <fmt/format.h>
#include <future>

namespace heads
{
namespace
{
/// Where the middle of the skull lies, from the joint of the head.
constexpr vec3 kMiddle{0, 0.132f, 0.012f};

// Skips an empty mesh, so a style without a band or a beard without a mesh simply has no such part
// in the file. Others are moved from the units of the drawings into metres about the joint of the
// head.
void Put(space::Model& model, std::string name, space::Mesh mesh)
{
    if (mesh.vertices.empty())
        return;
    mesh.Transform(space::Place{.position = kMiddle, .scale = vec3(head_measures::kMetresAUnit)}.Matrix());
    model.root->Add(std::move(name), std::move(mesh));
}

/// Calls `make` for "KIND-0", "KIND-1" and so on, as far as they are drawn.
void ForEachDrawn(const char* sheet, std::string_view kind, const std::function<void(int, std::string)>& make)
{
    // The first missing number ends the count: with 0, 1 and 3 drawn, 3 is not made.
    for (int number = 0; engine::Sheet::Get(sheet).Has(fmt::format("{}-{}", kind, number)); ++number)
        make(number, fmt::format("{}-{}", kind, number));
}

void MakeFaces(const Skull& usual, const std::filesystem::path& folder)
{
    ForEachDrawn("faces", "head", [&](int shape, const std::string& name) {
        const Skull skull(shape);
        space::Model head;
        // Both halves have 56 patches around, so their vertices meet along the outline.
        Put(head, "front", skull.Front(56, 22));
        Put(head, "back", skull.Back(56, 10));
        ForEachDrawn("faces", "beard",
                     [&](int number, std::string beard) { Put(head, beard, MakeBeard(skull, number)); });
        head.Save(folder / (name + ".glb"));
    });

    space::Model features;
    ForEachDrawn("faces", "nose", [&](int number, std::string name) { Put(features, name, MakeNose(usual, number)); });
    ForEachDrawn("faces", "ears", [&](int number, std::string name) { Put(features, name, MakeEars(number)); });
    ForEachDrawn("faces", "glasses",
                 [&](int number, std::string name) { Put(features, name, MakeGlasses(usual, number)); });
    Put(features, "earrings", MakeEarrings());
    features.Save(folder / "features.glb");
}

/// Each style has a file of its own, so that a talking figure loads only his; the pitch finds all in one.
std::vector<std::pair<std::string, space::Mesh>> MakeStyles(const Skull& skull, const std::vector<std::string>& styles,
                                                            const std::filesystem::path& folder)
{
    // The far meshes are handed back instead of added to a model here, because several calls run
    // at once and their results go into one file.
    std::vector<std::pair<std::string, space::Mesh>> far;
    for (const std::string& style : styles)
    {
        Hair hair = MakeHair(skull, style);
        space::Model near;
        Put(near, "hair", std::move(hair.near));
        Put(near, "band", std::move(hair.band));
        near.Save(folder / (style + ".glb"));
        far.emplace_back(style, std::move(hair.far));
    }
    return far;
}

void MakeAll(const std::filesystem::path& folder)
{
    const Skull usual(0);
    std::array<std::vector<std::string>, 3> shares;
    // Deals the styles out by number, so that man-0, man-3 and woman-0 share one thread.
    for (const char* gender : {"man", "woman"})
        ForEachDrawn("hair", gender,
                     [&](int number, std::string name) { shares[number % shares.size()].push_back(name); });
    // Must come before the threads start, since they save into this folder.
    std::filesystem::create_directories(folder);
    std::vector<std::future<std::vector<std::pair<std::string, space::Mesh>>>> barbers;
    // The tasks refer to `usual`, `shares` and `folder`. Should MakeFaces throw, these still
    // outlive them: `barbers` is destroyed before the locals declared above it, and a future from
    // std::async waits for its task.
    for (const auto& share : shares)
        barbers.push_back(std::async(std::launch::async, [&] { return MakeStyles(usual, share, folder); }));
    MakeFaces(usual, folder);

    space::Model far;
    Put(far, "front", usual.Front(kFarAround, 6));
    // Collects in the order of the shares, whichever thread is done first, so the far file has a
    // fixed order. An exception from a thread is thrown again by `get` and reaches main.
    for (auto& barber : barbers)
        for (auto& [style, mesh] : barber.get())
            Put(far, style, std::move(mesh));
    far.Save(folder / "far.glb");
}
}
}

int main(int count, char** arguments)
try
{
    if (count != 2)
        throw std::runtime_error("Name the folder that the heads are to go into");
    heads::MakeAll(arguments[1]);
}
catch (const std::exception& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
