#pragma once

#include <functional>
#include <string>

namespace engine
{
/// The text that the user has copied last, here or in another program. Without a window only the game knows it.
class Clipboard
{
public:
    static void Copy(const std::string& text);
    static std::string Paste();

    struct System
    {
        std::function<void(const std::string&)> copy;
        std::function<std::string()> paste;
    };
    static void Use(System system);
};
}
