#include "engine/ui/clipboard.h"

namespace engine
{
static Clipboard::System s_system;
static std::string s_copied; // where there is no system

void Clipboard::Use(System system) { s_system = std::move(system); }

void Clipboard::Copy(const std::string& text)
{
    if (s_system.copy)
        s_system.copy(text);
    else
        s_copied = text;
}

std::string Clipboard::Paste() { return s_system.paste ? s_system.paste() : s_copied; }
}
