#include "screens/start/looks/kit_designer.h"

#include "engine/core/numbers.h"
#include "presentation/emblems/kit_colorer.h"
#include "world/records/record.h"
#include "world/util/utils.h"

namespace
{
constexpr const char* kUsualKitColours[] = {"FF0000", "7A1230", "F47B20", "FFD21F", "0E8A43", "6CC0F0",
                                            "1450C8", "14234B", "6A2C9E", "F28CB8", "FFFFFF", "16181D"};
constexpr float kFullColour = 255;

void ShowKitStyles(View styles, KitDesign& design, const std::function<void()>& changed)
{
    styles.Repeat(KitColorer::kStyleCount, [&](View tile, int index) {
        tile["shirt"].As<KitColorer>().SetKit(index + 1, design.colors[0], design.colors[1]);
        tile.Mark("chosen", design.kitStyle == index + 1).OnClick([&design, changed, index] {
            design.kitStyle = index + 1;
            changed();
        });
    });
}

void ShowColourMixer(View mixer, Color& colour, const std::function<void()>& changed)
{
    mixer["usual"].Rows(kUsualKitColours, [&](View swatch, const char* hex) {
        swatch["colour"].Tone(Utils::HexToColor(hex));
        swatch.Mark("chosen", Utils::ColorToHex(colour) == hex).OnClick([&colour, changed, hex] {
            colour = Utils::HexToColor(hex);
            changed();
        });
    });
    for (const auto& [slider, share] : {std::pair("red", &colour.r), {"green", &colour.g}, {"blue", &colour.b}})
        mixer[slider].Value(engine::Rounded(*share * kFullColour)).OnChange([share = share, changed](int amount) {
            *share = static_cast<float>(amount) / kFullColour;
            changed();
        });
}
}

void ShowKitDesigner(View screen, KitDesign& design, const std::function<void()>& changed)
{
    const View part = screen["colours"]["part"].OnChange([changed](int) { changed(); });
    screen["kit"].As<KitColorer>().SetKit(design.kitStyle, design.colors[0], design.colors[1], design.colors[2]);
    ShowKitStyles(screen["styles"], design, changed);
    ShowColourMixer(screen["colours"], design.colors.at(part.Chosen()), changed);
}
