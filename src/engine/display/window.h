#pragma once

#include "engine/scene/screen.h"

#include <memory>
#include <string>

namespace engine
{
/// The game's window, or an invisible one of any size where there is no display. Hands touches, mouse and keys to Input
/// and stands behind Screen.
class Window
{
public:
    struct Options
    {
        std::string title;
        int width = 1280;
        int height = 800;
        /// Drawn into memory only: for pictures of screens, and for tests.
        bool hidden = false;
        /// A picture for the taskbar.
        std::string icon = {};
    };
    explicit Window(const Options& options);
    ~Window();

    static bool HasDisplay();
    /// Why there won't be a game, for whoever started it from his desktop. Does nothing where no window was wanted.
    static void Tell(const std::string& text);
    /// In the settings, for the next start.
    void Remember() const;
    int Width() const;
    int Height() const;
    /// Takes in what happened since the last frame; false when the player closes the game. Once the system ends it, or
    /// its terminal or display has ended, it is false again and again: nobody may be there to answer a question.
    bool TakeInput();
    /// Its display has ended, and whoever drew on it would crash.
    static bool IsLost();
    /// Shows what was drawn, and waits when the last frame is less than a sixtieth of a second old.
    void Show();
    /// Only waits: the last picture stays.
    void Rest();
    /// The system has lost the last picture, behind another window for one.
    bool NeedsPicture() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
}
