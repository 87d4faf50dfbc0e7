#pragma once

#include <memory>
#include <string>

namespace engine
{
/// The game's window, or an invisible one of any size where there is no display. Hands touches, mouse and keys to Input.
class Window
{
public:
    struct Options { std::string title; int width = 1280; int height = 800; bool hidden = false; };
    explicit Window(const Options& options);
    ~Window();

    static bool HasDisplay();
    int Width() const;
    int Height() const;
    /// Pixels to one unit of the layouts.
    float Scale() const;
    /// Takes in what happened since the last frame; false once the player closes the game.
    bool TakeInput();
    void Show();

private:
    struct State;
    std::unique_ptr<State> _state;
};
}
