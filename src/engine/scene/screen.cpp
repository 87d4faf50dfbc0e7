#include "engine/scene/screen.h"

namespace engine
{
namespace
{
struct State
{
    Screen::Mode mode;
    float scale = 1;
    Screen::Margins safe;
    bool fullScreen = false;
    Screen::Device* device = nullptr;
};

State& TheState()
{
    static State state;
    return state;
}
}

Event<> Screen::Resized;

int Screen::Width() { return TheState().mode.width; }
int Screen::Height() { return TheState().mode.height; }
float Screen::Scale() { return TheState().scale; }
Screen::Mode Screen::Current() { return TheState().mode; }

Screen::Margins Screen::SafeMargins() { return TheState().safe; }

void Screen::SetSafeMargins(const Margins& margins)
{
    if (margins == TheState().safe)
        return;
    TheState().safe = margins;
    Resized.Raise();
}

std::vector<Screen::Mode> Screen::Modes()
{
    const State& state = TheState();
    return state.device ? state.device->Modes() : std::vector{state.mode};
}

bool Screen::IsFullScreen()
{
    const State& state = TheState();
    return state.device ? state.device->IsFullScreen() : state.fullScreen;
}

void Screen::SetFullScreen(bool on)
{
    State& state = TheState();
    if (state.device)
        return state.device->SetFullScreen(on);
    state.fullScreen = on;
}

void Screen::Choose(const Mode& mode)
{
    const State& state = TheState();
    if (state.device)
        return state.device->Choose(mode);
    SetSize(mode.width, mode.height, state.scale, mode.refreshRate);
}

void Screen::KeepAwake(bool awake)
{
    if (Device* device = TheState().device)
        device->KeepAwake(awake);
}

void Screen::Use(Device* device) { TheState().device = device; }

void Screen::SetSize(int width, int height, float scale, int refreshRate)
{
    State& state = TheState();
    const Mode mode{width, height, refreshRate};
    if (state.mode == mode && state.scale == scale)
        return;
    state.mode = mode;
    state.scale = scale;
    Resized.Raise();
}
}
