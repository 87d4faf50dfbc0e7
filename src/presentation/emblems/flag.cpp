/*
 * Draws flags from descriptions in a text file. ImageOf and ImageOfLanguage just write "flag:" and
 * a name; DrawFlag, registered for that kind, looks the name up among the lines ReadFlags took
 * from the file and paints the layers found there one over the other. A layer is either a set of
 * stripes or one part of the flags sheet in one colour. A name without a line gets the layers of
 * RestOfWorld.
 */
#include "presentation/emblems/flag.h"

#include "engine/drawing/drawn_pictures.h"
#include "engine/storage/files.h"
#include "presentation/inks.h"

#include <algorithm>
#include <iterator>

namespace
{
constexpr glm::vec2 kFlagSize{30, 20};

constexpr std::pair<std::string_view, std::string_view> kLanguageFlags[] = {
    {"en-GB", "UnitedKingdom"}, {"en-US", "US"},    {"de-DE", "Germany"}, {"es", "Spain"},
    {"fr-FR", "France"},        {"it-IT", "Italy"}, {"ko", "SouthKorea"}, {"nl", "Netherlands"},
    {"pt", "Brazil"},           {"ru", "Russia"},   {"tr", "Turkey"},     {"zh-CN", "China"},
};
constexpr std::pair<std::string_view, unsigned> kFlagColours[] = {
    {"R", 0xD42333}, {"G", 0x14914A}, {"B", 0x1650B8}, {"Y", 0xFBD020}, {"O", 0xF5822A},
    {"K", 0x17181D}, {"W", 0xFAFBFD}, {"N", 0x1C3378}, {"S", 0x72B1E4},
};

Ink FlagInk(std::string_view word)
{
    const auto usual = std::ranges::find_if(kFlagColours, [&](const auto& colour) { return colour.first == word; });
    return usual == std::end(kFlagColours) ? Ink::FromHex(word) : engine::Rgb(usual->second);
}

// A line reads "names: layer|layer". Several names before the colon share the layers, and a later
// line replaces an earlier one for the same name.
std::map<std::string, std::string> ReadFlags()
{
    std::map<std::string, std::string> layers;
    std::istringstream file(engine::Files::ReadText(engine::Files::Shipped("drawings/flags.txt")));
    for (std::string line; std::getline(file, line);)
    {
        const std::size_t colon = line.find(':');
        if (line.starts_with('#') || colon == std::string::npos)
            continue;
        std::istringstream countries(line.substr(0, colon));
        for (std::string country; countries >> country;)
            layers[country] = line.substr(colon + 1);
    }
    return layers;
}

// Each stripe reaches to the far edge and the next one covers it, which leaves no seam between them.
void DrawStripes(engine::Easel& easel, std::istream& words, glm::vec2 direction)
{
    std::vector<std::pair<Ink, float>> stripes; // and where each starts
    float total = 0;
    for (std::string word; words >> word;)
    {
        const std::size_t times = word.find('*');
        stripes.emplace_back(FlagInk(word.substr(0, times)), total);
        // A colour without "*" weighs 1. "R W*2 R" starts its stripes at 0, 1 and 3 of 4, so as
        // rows they begin at 0, 5 and 15 of the height of 20.
        total += times == std::string::npos ? 1 : std::stof(word.substr(times + 1));
    }
    for (const auto& [ink, start] : stripes)
        easel.Fill(engine::Path::Rectangle(direction * kFlagSize * (start / total), kFlagSize), ink);
}

void DrawFlagLayer(engine::Easel& easel, std::istream&& words)
{
    std::string part, colour;
    words >> part;
    if (part == "rows" || part == "columns")
        return DrawStripes(easel, words, part == "rows" ? glm::vec2(0, 1) : glm::vec2(1, 0));
    words >> colour;
    easel.SetColor("ink", FlagInk(colour));
    // Takes numbers until the words end. Three are x, y and size; with any other count the part
    // gets the default placing.
    const std::vector<float> at{std::istream_iterator<float>(words), {}};
    easel.Draw(engine::Sheet::Get("flags"), part,
               at.size() == 3 ? engine::Placing::At(at[0], at[1], at[2]) : engine::Placing());
}

void DrawFlag(engine::Easel& easel, std::istream& words)
{
    // Read once, when the first flag is drawn, and kept from then on.
    static const auto flags = ReadFlags();
    std::string country;
    words >> country;
    // at() throws for a missing key, so the file must have a line for RestOfWorld.
    std::istringstream layers(flags.at(flags.contains(country) ? country : "RestOfWorld"));
    easel.LookAt({{0, 0}, kFlagSize});
    for (std::string layer; std::getline(layers, layer, '|');)
        DrawFlagLayer(easel, std::istringstream(layer));
    easel.Draw(engine::Sheet::Get("flags"), "hem");
    // Comes last, so that the layers and the hem are cut to the same outline.
    easel.CutTo(engine::Path::Rectangle({0, 0}, kFlagSize, 2.5f));
}
}

void Flag::Register() { engine::DrawnPictures::AddKind("flag", DrawFlag); }

std::string Flag::ImageOf(Country country) { return "flag:" + engine::NameOf(country); }

std::string Flag::ImageOfLanguage(std::string_view code)
{
    const auto own = std::ranges::find_if(kLanguageFlags, [&](const auto& flag) { return flag.first == code; });
    return "flag:" + std::string(own == std::end(kLanguageFlags) ? "RestOfWorld" : own->second);
}
