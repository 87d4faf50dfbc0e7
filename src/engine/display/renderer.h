#pragma once

#include "engine/ui/draw_list.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine
{
/// An image in memory, 8 bits a channel, top row first.
struct Image
{
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;
    void WritePng(const std::string& file) const;
};

/// Draws a DrawList with OpenGL ES 3 in few batches. Needs the context that Window made.
class Renderer
{
public:
    Renderer();
    ~Renderer();
    void Draw(const DrawList& list, int width, int height, Color ground);
    Image ReadBack(int width, int height) const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
}
