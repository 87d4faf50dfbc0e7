#include "engine/ui/canvas.h"

#include "engine/scene/screen.h"
#include "engine/ui/painting/painter.h"

#include <algorithm>

namespace engine
{
namespace
{
std::vector<Canvas*> s_canvases;

// Whoever hears of a new size may ask for another layout; more rounds than this would never settle.
constexpr int kLayoutRounds = 4;
}

Canvas::~Canvas() { std::erase(s_canvases, this); }

void Canvas::Created()
{
    s_canvases.push_back(this);
    _screenResized = Screen::Resized.Subscribe([this] { CoverScreen(); });
    CoverScreen();
}

void Canvas::ParentChanged() { CoverScreen(); }

void Canvas::CoverScreen()
{
    Rect& rect = GetRect();
    if (!CoversScreen())
        return;
    const glm::vec2 pixels(Screen::Width(), Screen::Height());
    rect.SetPivot({0.5f, 0.5f});
    rect.SetScale(Screen::Scale());
    rect.SetSize(pixels / Screen::Scale());
    rect.SetLocalPosition(pixels / 2.0f);
}

std::vector<Canvas*> Canvas::Shown()
{
    std::vector<Canvas*> shown;
    for (Canvas* canvas : s_canvases)
        if (canvas->CoversScreen() && canvas->IsActive() && canvas->IsDrawn())
            shown.push_back(canvas);
    std::stable_sort(shown.begin(), shown.end(), [](Canvas* a, Canvas* b) { return a->_level < b->_level; });
    return shown;
}

void Canvas::DrawAll(DrawList& list)
{
    for (int round = 0; round < kLayoutRounds; ++round)
    {
        for (Canvas* canvas : Shown())
            canvas->GetRect().Arrange();
        if (!Rect::TellResized())
            break;
    }
    for (Canvas* canvas : Shown())
        canvas->GetRect().Draw(Painter(list));
    Rect::DrawLifted(list);
}
}
