#pragma once

#include <string>

/// A line over everything that needs no answer and leaves by itself. A new one takes the place of the last.
class Toast
{
public:
    /// Something has been done.
    static void Show(const std::string& text);
    /// Something can't be done.
    static void Warn(const std::string& text);
};
