#pragma once

#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/pointer.h"

#include <gtest/gtest.h>

/// A screen without a window, and a thumb to press it with.
class UiTest : public testing::Test
{
protected:
    UiTest()
    {
        engine::Screen::SetSize(360, 640);
        engine::Theme::Load(engine::Files::ShippedFolder() / "theme.xml");
    }
    ~UiTest() override
    {
        engine::Pointer::Clear();
        engine::Input::Clear();
        engine::Stage::Clear();
        engine::Screen::SetSafeMargins({});
        engine::Screen::SetSize(1280, 800);
    }

    engine::Node& Build(std::string_view xml)
    {
        return engine::Layout::BuildText(xml, engine::Stage::Root(), "test.xml");
    }

    void Frame(double seconds = 1.0 / 60)
    {
        engine::Pointer::Deliver();
        engine::Stage::Frame(seconds, [this] {
            drawn.Clear();
            engine::Canvas::DrawAll(drawn);
        });
        engine::Input::BeginFrame();
    }
    void Touch(engine::TouchPhase phase, glm::vec2 at)
    {
        engine::Input::ReportTouch(1, phase, at);
        Frame();
    }
    void Tap(glm::vec2 at)
    {
        Touch(engine::TouchPhase::Began, at);
        Touch(engine::TouchPhase::Ended, at);
    }
    void Tap(const engine::Component& control) { Tap(MiddleOf(control)); }
    void Drag(glm::vec2 from, glm::vec2 to, int frames = 8)
    {
        Touch(engine::TouchPhase::Began, from);
        for (int i = 1; i <= frames; ++i)
            Touch(engine::TouchPhase::Moved, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        Touch(engine::TouchPhase::Ended, to);
    }

    static engine::Rect& RectOf(const engine::Component& component) { return *component.Get<engine::Rect>(); }
    static engine::Bounds OnScreen(const engine::Rect& rect)
    {
        const engine::Bounds own = rect.LocalBounds();
        return {rect.ToWorld() * glm::vec3(own.low, 1), rect.ToWorld() * glm::vec3(own.high, 1)};
    }
    static glm::vec2 MiddleOf(const engine::Component& component)
    {
        const engine::Bounds bounds = OnScreen(RectOf(component));
        return (bounds.low + bounds.high) / 2.0f;
    }
    template <class C>
    static C& Find(engine::Node& node, std::string_view id)
    {
        engine::Node* found = node.Find(id);
        EXPECT_TRUE(found) << id;
        return *found->Get<C>();
    }

    engine::DrawList drawn;
};
