#pragma once

#include "engine/core/event.h"

#include <vector>

namespace engine
{
/// The screen that the game is shown on, in pixels. Without a window it keeps whatever it was told: tests and runs
/// without a display choose its size.
class Screen
{
public:
    struct Mode
    {
        int width = 1280, height = 800;
        int refreshRate = 60;
        bool operator==(const Mode&) const = default;
    };

    static int Width();
    static int Height();
    /// Pixels to one unit of the layouts.
    static float Scale();
    /// Both ways of holding a device sideways count.
    static bool IsLandscape() { return Width() > Height(); }
    /// Width, height, scale or safe margins are others than before.
    static Event<> Resized;

    /// Pixels at the edges that rounded corners, cameras or the system's bars may cover.
    struct Margins
    {
        float left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Margins&) const = default;
    };
    static Margins SafeMargins();
    static void SetSafeMargins(const Margins& margins);

    /// What the display offers, in the system's order.
    static std::vector<Mode> Modes();
    static Mode Current();
    static bool IsFullScreen();
    /// Full screen has the display's own resolution until another is chosen there; the window keeps its size.
    static void SetFullScreen(bool on);
    /// The resolution in full screen, otherwise the window's size.
    static void Choose(const Mode& mode);

    /// On match days the screen stays lit; otherwise the device decides.
    static void KeepAwake(bool awake);

    /// What a window does for the game. It gives itself in when it opens and takes itself out when it closes.
    class Device
    {
    public:
        virtual ~Device() = default;
        virtual std::vector<Mode> Modes() const = 0;
        virtual bool IsFullScreen() const = 0;
        virtual void SetFullScreen(bool on) = 0;
        virtual void Choose(const Mode& mode) = 0;
        virtual void KeepAwake(bool awake) = 0;
    };
    static void Use(Device* device);
    static void SetSize(int width, int height, float scale = 1, int refreshRate = 60);
};
}
