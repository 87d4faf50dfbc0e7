#include "engine/display/window.h"

#include "engine/display/pictures.h"
#include "engine/storage/settings.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/input.h"

#include <SDL.h>
#include <SDL_syswm.h>
#undef None
#include <algorithm>
#include <cmath>
#include <csignal>
#include <optional>
#include <pthread.h>
#include <stdexcept>
#include <string_view>
#include <sys/prctl.h>
#include <utility>

namespace engine
{
namespace
{
constexpr double kFramesPerSecond = 60;
// Layouts are made for screens of at least so many units; a smaller window shrinks them.
constexpr glm::vec2 kLeastLying{800, 360}, kLeastUpright{360, 640};
// A window with more room than this shows everything larger instead of emptier.
constexpr glm::vec2 kMostUnits{1280, 800};
constexpr float kUsualDotsPerInch = 110;
constexpr Uint64 kMillisecondsToAnswer = 800; // where nobody is left to do so
constexpr Uint64 kMillisecondsToSettle = 1000;
// The settings that keep the window as the player left it. Its size stands there in units.
constexpr const char *kDisplay = "windowDisplay", *kFullScreen = "fullScreen", *kMaximised = "windowMaximised",
                     *kWidth = "windowWidth", *kHeight = "windowHeight";

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

struct KeyPair
{
    SDL_Keycode code;
    Key key;
};
constexpr KeyPair kKeys[] = {
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_TAB, Key::Tab},
    {SDLK_SPACE, Key::Space},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LGUI, Key::Control},
    {SDLK_RGUI, Key::Control},
};

Key KeyOf(SDL_Keycode code)
{
    if (code >= SDLK_a && code <= SDLK_z)
        return static_cast<Key>(code - SDLK_a + 'A');
    if (code > SDLK_SPACE && code < SDLK_a)
        return static_cast<Key>(code);
    const auto found =
        std::find_if(std::begin(kKeys), std::end(kKeys), [&](const KeyPair& pair) { return pair.code == code; });
    return found != std::end(kKeys) ? found->key : Key::None;
}

// Stays up until the game ends or another kind is wanted: graphics drivers don't like to be unloaded.
bool StartVideo(bool hidden)
{
    static std::optional<bool> runningHidden;
    if (runningHidden == hidden)
        return true;
    if (runningHidden)
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_SetHint(SDL_HINT_VIDEODRIVER, hidden ? "offscreen" : nullptr);
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");        // a touch is told once, not also as a mouse
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // a long composition comes whole
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"); // only the end of the session is told as one
    const bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (started)
    {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_LoadLibrary(nullptr);
    }
    runningHidden = started ? std::optional(hidden) : std::nullopt;
    return started;
}
}

struct Window::State final : Screen::Device
{
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool hidden;
    SDL_Point usual;                                   // size, in units
    Uint32 fullScreen = SDL_WINDOW_FULLSCREEN_DESKTOP; // the display's own resolution, until another is chosen
    Uint64 nextFrame = 0;
    Bounds choices; // where an input method offers them
    bool needsPicture = true;
    static inline bool isLost = false;
    std::optional<Uint64> nextRequest;                   // when the game is asked to end, once the system wants it
    bool isToBeMaximised = Settings::GetInt(kMaximised); // once it has shown a picture as a window
    std::optional<Uint64> settled;                       // when the desktop is done with the new window
    bool wasMaximisedForHim = false; // as some desktops do with every new one that nearly fills the screen

    explicit State(const Options& options) : hidden(options.hidden), usual{options.width, options.height}
    {
        if (!StartVideo(hidden))
            Fail("The screen cannot be used");
        const int middle = SDL_WINDOWPOS_CENTERED_DISPLAY(Settings::GetInt(kDisplay)); // or of the first, if it is gone
        window = SDL_CreateWindow(options.title.c_str(), middle, middle, usual.x, usual.y,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                      (hidden ? 0 : SDL_WINDOW_HIDDEN)); // until its size is known
        if (!window)
            Fail("No window can be opened");
        if (!hidden)
            OpenAsLeft();
        context = SDL_GL_CreateContext(window);
        if (!context)
        {
            SDL_DestroyWindow(window);
            Fail("The graphics driver offers no OpenGL ES 3");
        }
        // Under Wayland nothing tears, and who waits for a picture there waits for ever once the desktop has ended.
        SDL_GL_SetSwapInterval(hidden || SDL_GetCurrentVideoDriver() == std::string_view("wayland") ? 0 : 1);
        if (!options.icon.empty())
            ShowIcon(Pictures::Get(options.icon));
        SDL_EnableScreenSaver();
        Screen::Use(this);
        if (!hidden)
            Clipboard::Use({.copy = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); },
                            .paste =
                                [] {
                                    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
                                    return std::string(text ? text.get() : "");
                                }});
        if (!hidden)
            OutliveTerminalAndDisplay();
        SizeChanged();
    }
    ~State() override
    {
        Screen::Use(nullptr);
        Clipboard::Use({});
        if (isLost) // leaving full screen would wait for ever for the display's answer
            return;
        SDL_GL_DeleteContext(context);
        SDL_DestroyWindow(window);
    }

    /// When they end, the game hears of it as when the system ends it, and goes on until it has saved.
    void OutliveTerminalAndDisplay() const
    {
        if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) // or it was started with nohup
            std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
        SDL_SysWMinfo system;
        SDL_VERSION(&system.version);
        if (!SDL_GetWindowWMInfo(window, &system) || system.subsystem != SDL_SYSWM_X11)
            return;
        XSetIOErrorHandler([](Display*) { return std::raise(SIGTERM); });
        XSetIOErrorExitHandler(
            system.info.x11.display, [](Display*, void*) { isLost = true; }, nullptr);
    }

    void OpenAsLeft() const
    {
        const SDL_Point size = SizeAsLeft();
        SDL_SetWindowSize(window, size.x, size.y);
        const int middle = SDL_WINDOWPOS_CENTERED_DISPLAY(DisplayIndex());
        SDL_SetWindowPosition(window, middle, middle);
        SDL_ShowWindow(window);
        if (Settings::GetInt(kFullScreen))
            SDL_SetWindowFullscreen(window, fullScreen);
    }

    /// On a dense display a window is larger, to hold as much. On a small one it keeps its lower edge, where the
    /// buttons are, in sight below its title.
    SDL_Point SizeAsLeft() const
    {
        constexpr int kTitle = 40, kLeast = 360; // one that was left too small to use opens large enough
        const float unit = PointsToAUnit();
        SDL_Rect room{};
        if (SDL_GetDisplayUsableBounds(DisplayIndex(), &room) != 0)
            return usual;
        const auto fit = [=](const char* setting, int otherwise, float most) {
            const int units = std::max(Settings::GetInt(setting, otherwise), kLeast);
            return static_cast<int>(std::lround(std::min(static_cast<float>(units) * unit, most)));
        };
        return {fit(kWidth, usual.x, room.w), fit(kHeight, usual.y, room.h - kTitle * unit)};
    }

    /// Only after a picture: Wayland doesn't forgive one that was begun for another size.
    void MaximiseAsLeft()
    {
        if (!settled)
            settled = SDL_GetTicks64() + kMillisecondsToSettle;
        if (!IsFullScreen() && std::exchange(isToBeMaximised, false))
            SDL_MaximizeWindow(window);
    }

    /// Maximised or in full screen it has no size of its own, and the one remembered before stays.
    void Remember() const
    {
        Settings::SetInt(kDisplay, DisplayIndex());
        Settings::SetInt(kFullScreen, IsFullScreen());
        if (SDL_GetWindowFlags(window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED))
            return;
        Settings::SetInt(kMaximised, IsMaximised() && (Settings::GetInt(kMaximised) || !wasMaximisedForHim));
        SDL_Point size{};
        SDL_GetWindowSize(window, &size.x, &size.y);
        const SDL_Point opens = SizeAsLeft(); // perhaps smaller than he left it, on a small display
        if (IsMaximised() || (size.x == opens.x && size.y == opens.y))
            return;
        Settings::SetInt(kWidth, static_cast<int>(std::lround(size.x / PointsToAUnit())));
        Settings::SetInt(kHeight, static_cast<int>(std::lround(size.y / PointsToAUnit())));
    }

    void ShowIcon(const Image& image) const
    {
        std::vector<std::uint8_t> pixels = image.PlainColors();
        SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), image.width, image.height, 32,
                                                               image.width * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window, icon);
        SDL_FreeSurface(icon);
    }

    int DisplayIndex() const { return std::max(0, SDL_GetWindowDisplayIndex(window)); }
    /// Some displays don't say.
    static int RefreshRate(const SDL_DisplayMode& mode) { return mode.refresh_rate > 0 ? mode.refresh_rate : 60; }

    void SizeChanged() const
    {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(window, &width, &height);
        if (width <= 0 || height <= 0)
            return; // minimised
        SDL_DisplayMode mode{};
        SDL_GetCurrentDisplayMode(DisplayIndex(), &mode);
        const float toFill = std::floor(std::min(width / kMostUnits.x, height / kMostUnits.y) * 4) / 4;
        const glm::vec2 least = width > height ? kLeastLying : kLeastUpright;
        const float scale = std::min({std::max(DeviceScale(), hidden ? 1 : toFill), width / least.x, height / least.y});
        Screen::SetSize(width, height, scale, RefreshRate(mode));
    }
    // Dense displays show a unit on more than one pixel, in steps of a quarter.
    float DeviceScale() const
    {
        float dots = 0;
        if (hidden || SDL_GetDisplayDPI(DisplayIndex(), nullptr, &dots, nullptr) != 0)
            return 1;
        return std::clamp(std::floor(dots / kUsualDotsPerInch * 4) / 4, 1.0f, 4.0f);
    }

    // Some desktops make their points larger on a dense display, and with them every window.
    float PointsToAUnit() const
    {
        int points = 1, pixels = 1;
        SDL_GetWindowSize(window, &points, nullptr);
        SDL_GL_GetDrawableSize(window, &pixels, nullptr);
        return std::max(1.0f, DeviceScale() * points / pixels);
    }

    // The system counts points from the upper left corner, and a point may be several pixels.
    glm::vec2 InPixels(int x, int y) const
    {
        int width = 1, height = 1;
        SDL_GetWindowSize(window, &width, &height);
        return Share((x + 0.5f) / width, (y + 0.5f) / height);
    }
    static glm::vec2 Share(float x, float y) { return {x * Screen::Width(), (1 - y) * Screen::Height()}; }

    void Report(const SDL_Event& event)
    {
        switch (event.type)
        {
        case SDL_WINDOWEVENT:
            needsPicture = true;
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || event.window.event == SDL_WINDOWEVENT_MOVED)
                SizeChanged();
            else if (event.window.event == SDL_WINDOWEVENT_LEAVE)
                Input::ReportMouseLeavesWindow();
            break;
        case SDL_FINGERDOWN:
            ReportTouch(event.tfinger, TouchPhase::Began);
            break;
        case SDL_FINGERMOTION:
            ReportTouch(event.tfinger, TouchPhase::Moved);
            break;
        case SDL_FINGERUP:
            ReportTouch(event.tfinger, TouchPhase::Ended);
            break;
        case SDL_MOUSEMOTION:
            Input::ReportMouse(InPixels(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            Input::ReportMouse(InPixels(event.button.x, event.button.y));
            if (event.button.button == SDL_BUTTON_X1) // the mouse's own way back
                Input::ReportKey(Key::Escape, event.type == SDL_MOUSEBUTTONDOWN);
            else if (event.button.button == SDL_BUTTON_LEFT || event.button.button == SDL_BUTTON_RIGHT)
                Input::ReportMouseButton(event.button.button == SDL_BUTTON_LEFT ? MouseButton::Left
                                                                                : MouseButton::Right,
                                         event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_MOUSEWHEEL:
            Input::ReportWheel(event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (SwitchesFullScreen(event.key))
                Screen::SetFullScreen(!IsFullScreen());
            else if (const Key key = KeyOf(event.key.keysym.sym); key != Key::None)
                Input::ReportKey(key, event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT:
            Input::ReportText(event.text.text);
            break;
        case SDL_TEXTEDITING:
            Input::ReportComposition(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            Input::ReportComposition(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        default:
            break;
        }
    }
    static bool SwitchesFullScreen(const SDL_KeyboardEvent& key)
    {
        return key.type == SDL_KEYDOWN && !key.repeat &&
               (key.keysym.sym == SDLK_F11 || (key.keysym.sym == SDLK_RETURN && key.keysym.mod & KMOD_ALT));
    }
    static void ReportTouch(const SDL_TouchFingerEvent& finger, TouchPhase phase)
    {
        Input::ReportTouch(finger.fingerId, phase, Share(finger.x, finger.y));
    }
    void ShowKeyboardWhenTyping()
    {
        if (Input::TakeNewBeginning())
            SDL_StopTextInput();
        if (Input::IsTyping() != (SDL_IsTextInputActive() == SDL_TRUE))
            Input::IsTyping() ? SDL_StartTextInput() : SDL_StopTextInput();
        if (const Control* typedInto = Control::Focused(); typedInto && Input::IsTyping())
            ShowChoicesAt(typedInto->GetRect().WorldBounds());
    }
    void ShowChoicesAt(const Bounds& field)
    {
        if (std::exchange(choices, field) == field)
            return;
        int width = 1, height = 1;
        SDL_GetWindowSize(window, &width, &height);
        const glm::vec2 points = glm::vec2(width, height) / glm::vec2(Screen::Width(), Screen::Height());
        const glm::ivec2 corner = glm::vec2(field.low.x, Screen::Height() - field.high.y) * points;
        const glm::ivec2 size = field.Size() * points;
        const SDL_Rect place{corner.x, corner.y, size.x, size.y};
        SDL_SetTextInputRect(&place);
    }

    std::vector<Screen::Mode> Modes() const override
    {
        const int display = DisplayIndex();
        std::vector<Screen::Mode> modes;
        SDL_DisplayMode mode;
        for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i)
            if (SDL_GetDisplayMode(display, i, &mode) == 0)
                if (const Screen::Mode found{mode.w, mode.h, RefreshRate(mode)};
                    std::find(modes.begin(), modes.end(), found) == modes.end())
                    modes.push_back(found);
        return modes;
    }
    bool IsFullScreen() const override { return SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }
    bool IsMaximised() const { return SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED; }
    void SetFullScreen(bool on) override
    {
        if (on)
            Remember();
        Switch(on);
    }
    void Switch(bool toFullScreen)
    {
        isToBeMaximised |= IsMaximised();
        // Under Wayland a window that goes straight back to maximised becomes too high by its title, and Weston ends
        // the game for that.
        if (!toFullScreen)
            SDL_RestoreWindow(window);
        if (SDL_SetWindowFullscreen(window, toFullScreen ? fullScreen : 0) != 0)
            Fail("The screen cannot be switched");
        SizeChanged();
    }
    void Choose(const Screen::Mode& mode) override
    {
        if (!IsFullScreen())
        {
            int width = 0, height = 0; // in points
            SDL_GetWindowSize(window, &width, &height);
            SDL_RestoreWindow(window); // while it is maximised it keeps its size, and only a piece of the picture shows
            SDL_SetWindowSize(window, mode.width * width / Screen::Width(), mode.height * height / Screen::Height());
            return SizeChanged();
        }
        Switch(false); // some desktops fit a window only as it becomes full screen
        const SDL_DisplayMode wanted{0, mode.width, mode.height, mode.refreshRate, nullptr};
        SDL_DisplayMode closest;
        if (SDL_GetClosestDisplayMode(DisplayIndex(), &wanted, &closest))
            SDL_SetWindowDisplayMode(window, &closest);
        fullScreen = SDL_WINDOW_FULLSCREEN;
        Switch(true); // nothing to remember: it has been a window too briefly to have its own size again
    }
    void KeepAwake(bool awake) override { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
};

Window::Window(const Options& options) : _state(std::make_unique<State>(options)) {}
Window::~Window() = default;

bool Window::HasDisplay()
{
    // Asking a desktop that isn't there would fill the console with complaints.
    const char* signs[] = {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"};
    if (SDL_GetPlatform() == std::string_view("Linux") && std::none_of(std::begin(signs), std::end(signs), SDL_getenv))
        return false;
    const char* driver = StartVideo(false) ? SDL_GetCurrentVideoDriver() : nullptr;
    return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

void Window::Tell(const std::string& text)
{
    const char* driver = SDL_GetCurrentVideoDriver();
    if (!driver || driver == std::string_view("offscreen"))
        return;
    for (const int wish : {SIGINT, SIGTERM}) // the game would hear them, but a message doesn't
        std::signal(wish, SIG_DFL);
    // The message stands in a process of its own, and goes when this one does.
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGTERM); });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Corvallen", text.c_str(), nullptr);
}

void Window::Remember() const { _state->Remember(); }

int Window::Width() const { return Screen::Width(); }
int Window::Height() const { return Screen::Height(); }

bool Window::TakeInput()
{
    Input::BeginFrame();
    _state->ShowKeyboardWhenTyping();
    bool goesOn = true;
    SDL_Event event;
    while (SDL_PollEvent(&event))
    {
        if (event.type == SDL_QUIT && !_state->nextRequest)
            _state->nextRequest = 0;
        goesOn &= event.type != SDL_WINDOWEVENT || event.window.event != SDL_WINDOWEVENT_CLOSE;
        _state->Report(event);
    }
    if (!_state->settled || SDL_GetTicks64() < *_state->settled)
        _state->wasMaximisedForHim = _state->IsMaximised();
    if (!_state->nextRequest || SDL_GetTicks64() < *_state->nextRequest)
        return goesOn;
    _state->nextRequest = SDL_GetTicks64() + kMillisecondsToAnswer;
    return false;
}

void Window::Show()
{
    SDL_GL_SwapWindow(_state->window);
    _state->needsPicture = false;
    _state->MaximiseAsLeft();
    Rest();
}

bool Window::IsLost() { return State::isLost; }

bool Window::NeedsPicture() const { return _state->needsPicture; }

void Window::Rest()
{
    if (_state->hidden)
        return;
    const Uint64 second = SDL_GetPerformanceFrequency();
    const Uint64 now = SDL_GetPerformanceCounter();
    if (now < _state->nextFrame)
        SDL_Delay(static_cast<Uint32>((_state->nextFrame - now) * 1000 / second));
    _state->nextFrame = std::max(now, _state->nextFrame) + static_cast<Uint64>(second / kFramesPerSecond);
}
}
