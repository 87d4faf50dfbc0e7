#pragma once

#include "app/screens.h"
#include "engine/ui/text.h"
#include "engine/ui/ui_test.h"
#include "ui/kit/view.h"

#include <gmock/gmock.h>

class KitTest : public UiTest
{
protected:
    KitTest()
    {
        engine::Stage::Clear();
        Screens::Register();
    }

    View Show(const std::string& elements) { return Build("<panel><column>" + elements + "</column></panel>"); }
    void Wait(double seconds)
    {
        for (double waited = 0; waited < seconds; waited += 1.0 / 60)
            Frame();
    }
    void Press(View view) { Tap(view.As<engine::Rect>()); }
    static glm::vec2 Middle(View view) { return MiddleOf(view.As<engine::Rect>()); }

    /// The texts that are in sight at and below an element, from the top.
    static std::vector<std::string> Words(View view)
    {
        std::multimap<float, std::string, std::greater<>> words;
        for (const engine::Text* text : view.GetNode().GetAllBelow<engine::Text>())
            if (text->GetRect().IsSeen() && OnScreen(view.As<engine::Rect>()).Contains(MiddleOf(*text)))
                words.emplace(std::round(MiddleOf(*text).y), text->GetText());
        const auto inOrder = words | std::views::values;
        return {inOrder.begin(), inOrder.end()};
    }
};
