#pragma once

#include <filesystem>
#include <functional>
#include <stdexcept>
#include <utility>

namespace engine
{
/// Whoever draws the frames lends one of these for as long as he does: the window, or a tool's camera.
class Screenshot
{
public:
    using Writer = std::function<void(const std::filesystem::path& file)>;

    explicit Screenshot(Writer writer) : _before(std::exchange(s_writer, std::move(writer))) {}
    Screenshot(const Screenshot&) = delete;
    ~Screenshot() { s_writer = std::move(_before); }

    /// The whole of the last frame, as a PNG of 24 bits.
    static void Write(const std::filesystem::path& file)
    {
        if (!s_writer)
            throw std::runtime_error("There is no screen to take a picture of");
        s_writer(file);
    }

private:
    static inline Writer s_writer;
    Writer _before;
};
}
