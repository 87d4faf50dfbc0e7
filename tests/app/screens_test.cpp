#include "app/screens.h"

#include "engine/core/files.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "engine/ui/text.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

using namespace engine;

namespace
{
struct Size
{
    int width, height;
};
constexpr Size kSizes[] = {{360, 640}, {800, 360}, {1280, 800}};
constexpr const char* kLanguages[] = {"en-GB", "de-DE", "ru", "zh-CN", "ko"};

// A text that is cut, or that reaches beyond the screen.
void FindCutTexts(const std::string& where)
{
    for (const Text* text : Stage::Root().GetAllBelow<Text>())
    {
        if (!text->IsActive())
            continue;
        const Rect& rect = text->GetRect();
        const glm::vec2 low = rect.ToWorld() * glm::vec3(rect.LocalBounds().low, 1);
        const glm::vec2 high = rect.ToWorld() * glm::vec3(rect.LocalBounds().high, 1);
        EXPECT_TRUE(low.x >= 0 && high.x <= static_cast<float>(Screen::Width())) << where << text->GetText();
        EXPECT_EQ(text->FittingCharacters(), static_cast<int>(CharacterCount(text->GetText())))
            << where << text->GetText();
    }
}
}

TEST(Screens, EachOpensAndCutsNoTextOnAnyScreenInAnyLanguage)
{
    Screens::Register();
    DrawList drawn;
    for (const Files::Path& file : Files::ListBelow(Files::ShippedFolder() / "screens"))
        for (const auto& [width, height] : kSizes)
            for (const char* language : kLanguages)
            {
                const std::string name = file.stem().string();
                Screen::SetSize(width, height);
                Terms::SetLanguage(language);
                Screens::Show(name);
                Stage::Frame(1, [&] { Screens::Draw(drawn); });
                FindCutTexts(fmt::format("{} at {} x {} in {}: ", name, width, height, language));
                EXPECT_FALSE(drawn.Entries().empty()) << name;
            }
    EXPECT_THROW(Screens::Show("no such screen"), std::runtime_error);
    Stage::Clear();
    Terms::SetLanguage("en-GB");
    Screen::SetSize(1280, 800);
}
