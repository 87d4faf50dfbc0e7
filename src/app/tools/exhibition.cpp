/*
 * Opens screens one after another, each in a forked copy of the process, and counts those in which
 * FindFlaws finds something or that fail outright. ForEach loads a career into the original and
 * lets the copies inherit it. In a copy, ShowAtEachSize opens the exhibit, takes it through three
 * window sizes and looks for flaws at each one. Taking pictures adds a photograph at each size and
 * a sheet of the three; inspecting can add a second pass with long texts.
 */
#include "app/tools/exhibition.h"

#include "app/tools/checks/inspector.h"
#include "app/tools/own_process.h"
#include "engine/scene/screen.h"
#include "engine/storage/scratch_folder.h"
#include "engine/text/terms.h"

#include <cstring>
#include <iostream>

namespace
{
using Sizes = std::array<glm::ivec2, 3>;
// In units, not pixels. The order counts: TakePictures hands its pictures to SheetOf by position,
// as upright, low and large.
constexpr Sizes kSmallestFirst = {{{360, 640}, {800, 360}, {1280, 800}}};
constexpr Sizes kLargestFirst = {kSmallestFirst[2], kSmallestFirst[1], kSmallestFirst[0]};

using AtEachSize = std::function<void(const std::string& size)>;

// At a scale of 2, 360x640 units become 720x1280 pixels; a fraction is cut off.
glm::ivec2 InPixels(glm::ivec2 units) { return glm::vec2(units) * engine::Screen::Scale(); }

void Resize(Script& script, glm::ivec2 units)
{
    script.Do(fmt::format("size {}x{}", InPixels(units).x, InPixels(units).y));
}

/// It is opened at the first size and has to follow the window to the others.
bool ShowAtEachSize(Script& script, const Exhibit& exhibit, const Sizes& sizes, const AtEachSize& look = {})
{
    bool isFlawless = true;
    Resize(script, sizes.front());
    script.Open(exhibit);
    for (const glm::ivec2 units : sizes)
    {
        // The first turn repeats the opening size, so the screen is inspected there before the
        // window changes. A flaw doesn't end the loop, so `look` still gets its three calls.
        Resize(script, units);
        const std::string size = fmt::format("{}x{}", units.x, units.y);
        for (const std::string& flaw : FindFlaws(Sight(), script.GetMemory().typed))
        {
            std::cout << fmt::format("flaw: {} ({} at {}{})\n", flaw, exhibit.Name(), size,
                                     engine::Terms::IsLong() ? ", long" : "");
            isFlawless = false;
        }
        if (look)
            look(size);
    }
    script.CheckLog();
    return isFlawless;
}

/// Each career is loaded once; `show` runs once for each pass, in a process of its own.
bool ForEach(std::vector<Exhibit> exhibits, const Script::Memory& memory, int passes,
             const std::function<bool(Script&, const Exhibit&, int pass)>& show)
{
    const auto careerOf = [&](const Exhibit& exhibit) { return exhibit.CareerFor(memory.role); };
    // Those with the same career come together: for careers a, b, a the order becomes a, a, b, and
    // two loads do instead of three.
    std::ranges::stable_sort(exhibits, {}, careerOf);
    const engine::ScratchFolder device;
    Script script(device, std::cout, memory);
    std::string loaded;
    std::set<std::string> failed;
    for (const Exhibit& exhibit : exhibits)
    {
        if (std::exchange(loaded, careerOf(exhibit)) != careerOf(exhibit))
            script.LoadCareer(loaded);
        for (int pass = 0; pass < passes; ++pass)
            if (!InOwnProcess([&] { return show(script, exhibit, pass); }))
            {
                failed.insert(exhibit.Name());
                // A crash is logged as an error in this process, where the tap of `script` keeps
                // it. Left there, it would make CheckLog throw in the copies for the next exhibits
                // or in the next LoadCareer.
                script.ForgetLog();
            }
    }
    std::cout << fmt::format("{} of {} screens are as they should be\n", exhibits.size() - failed.size(),
                             exhibits.size());
    for (const std::string& name : failed)
        std::cout << "error: " << name << " isn't\n";
    return failed.empty();
}

void Paste(engine::Image& sheet, const engine::Image& picture, glm::ivec2 at)
{
    // Row by row, because the sheet is wider than the picture. There is no clipping: the picture
    // has to fit at `at`.
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(&sheet.rgba[4 * (static_cast<std::size_t>(at.y + y) * sheet.width + at.x)], picture.At(0, y),
                    4 * static_cast<std::size_t>(picture.width));
}

/// The upright one stands beside the large one, and the low one under it.
engine::Image SheetOf(const engine::Image& upright, const engine::Image& low, const engine::Image& large)
{
    constexpr int kGap = 12;
    constexpr std::uint8_t kGrey = 90;
    // At a scale of 1 this is 360 + 12 + 1280 = 1652 wide and 800 + 12 + 360 = 1172 high.
    engine::Image sheet{upright.width + kGap + large.width, large.height + kGap + low.height, {}};
    sheet.rgba.assign(4 * static_cast<std::size_t>(sheet.width) * sheet.height, kGrey);
    for (std::size_t alpha = 3; alpha < sheet.rgba.size(); alpha += 4)
        sheet.rgba[alpha] = 255;
    Paste(sheet, upright, {0, 0});
    Paste(sheet, large, {upright.width + kGap, 0});
    Paste(sheet, low, {upright.width + kGap, large.height + kGap});
    return sheet;
}
}

bool Exhibition::TakePictures(const std::vector<Exhibit>& exhibits, const Script::Memory& memory,
                              const std::string& folder)
{
    engine::Files::CreateFolder(folder);
    return ForEach(exhibits, memory, 1, [&](Script& script, const Exhibit& exhibit, int) {
        std::string name = exhibit.Name();
        std::ranges::replace(name, ':', '-');
        const std::string stem = engine::Files::Path(folder) / name;
        std::vector<engine::Image> pictures;
        script.GetCamera().MakeRoom(InPixels(kLargestFirst.front()));
        const bool isFlawless = ShowAtEachSize(script, exhibit, kSmallestFirst, [&](const std::string& size) {
            pictures.emplace_back(script.GetCamera().Take()).WritePng(fmt::format("{}-{}.png", stem, size));
        });
        SheetOf(pictures[0], pictures[1], pictures[2]).WritePng(stem + ".png");
        return isFlawless;
    });
}

bool Exhibition::Inspect(const std::vector<Exhibit>& exhibits, const Script::Memory& memory, bool alsoLong)
{
    return ForEach(exhibits, memory, alsoLong ? 2 : 1, [](Script& script, const Exhibit& exhibit, int pass) {
        // The change is made in the copy, so the next exhibit's first pass has its usual texts
        // again.
        if (pass == 1)
            engine::Terms::SetLong(true);
        return ShowAtEachSize(script, exhibit, pass == 0 ? kSmallestFirst : kLargestFirst);
    });
}
