#include "app/tools/camera.h"

#include "app/tools/hand.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/space/shot.h"
#include "engine/ui/layout/theme.h"

struct Camera::Darkroom
{
    explicit Darkroom(glm::ivec2 size)
        : pixels(size), window({.title = "Corvallen", .width = size.x, .height = size.y, .hidden = true})
    {
    }

    glm::ivec2 pixels;
    engine::Window window;
    engine::Renderer renderer;
};

Camera::Camera() { space::Driver::SetWatched(false); }
Camera::~Camera() { space::Driver::SetWatched(true); }

void Camera::MakeRoom(glm::ivec2 pixels)
{
    using engine::Screen;
    if (!space::Driver::IsWatched())
    {
        space::Driver::SetWatched(true);
        Hand::DrawAgain();
    }
    if (_darkroom && pixels.x <= _darkroom->pixels.x && pixels.y <= _darkroom->pixels.y)
        return;
    const Screen::Mode before = Screen::Current();
    const float scale = Screen::Scale();
    _darkroom.reset();
    _darkroom = std::make_unique<Darkroom>(pixels);
    Screen::SetSize(before.width, before.height, scale);
}

engine::Image Camera::Take()
{
    const int width = engine::Screen::Width(), height = engine::Screen::Height();
    MakeRoom({width, height});
    for (int pass = 0; pass < 2; ++pass) // in the second every picture has been drawn for its size
        _darkroom->renderer.Draw(Hand::Drawn(), width, height, engine::Theme::Get("ground"));
    return _darkroom->renderer.ReadBack(width, height);
}
