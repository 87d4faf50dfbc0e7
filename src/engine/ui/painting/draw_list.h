#pragma once

#include "engine/core/color.h"
#include "engine/text/text_layout.h"

#include <glm/mat3x3.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace space
{
struct Shot;
}

namespace engine
{
struct Bounds
{
    glm::vec2 low{0, 0};
    glm::vec2 high{0, 0};
    glm::vec2 Size() const { return high - low; }
    bool Contains(glm::vec2 point) const
    {
        return point.x >= low.x && point.y >= low.y && point.x <= high.x && point.y <= high.y;
    }
    glm::vec2 Middle() const { return (low + high) / 2.0f; }
    /// The point at these shares of its width and height, from the lower left corner.
    glm::vec2 At(glm::vec2 share) const { return low + Size() * share; }
    Bounds Inset(glm::vec2 by) const { return {low + by, high - by}; }
    static Bounds Around(glm::vec2 middle, glm::vec2 size) { return {middle - size / 2.0f, middle + size / 2.0f}; }
    bool operator==(const Bounds&) const = default;
};

/// A rounded rectangle: a fill that may run from one colour at the top to another at the bottom, a border, a shadow.
struct BoxLook
{
    Color top, bottom;
    float radius = 0;
    Color border{0, 0, 0, 0};
    float borderWidth = 0;
    Color shadow{0, 0, 0, 0};
    float shadowBlur = 0;
    float shadowDrop = 0;
    bool operator==(const BoxLook&) const = default;
};

/// The characters of a text from `from` up to `to` have a colour of their own.
struct ColorRun
{
    std::uint32_t from, to;
    Color color;
    bool operator==(const ColorRun&) const = default;
};

/// What the controls want to be seen, in order, back to front: plain data, so that a test can read it and any renderer
/// can draw it. x grows to the right and y upwards, in pixels from the lower left corner of the screen.
class DrawList
{
public:
    struct Box
    {
        Bounds bounds;
        BoxLook look;
        bool operator==(const Box&) const = default;
    };
    struct Picture
    {
        Bounds bounds;
        std::string name;
        Color tint;
        bool operator==(const Picture&) const = default;
    };
    /// Only the first `characters` are drawn; all when it is negative.
    struct Text
    {
        TextLayout layout;
        glm::vec2 topLeft;
        Color color;
        int characters = -1;
        std::vector<ColorRun> runs = {};
        bool operator==(const Text&) const = default;
    };
    /// A look into three dimensions.
    struct View
    {
        Bounds bounds;
        std::shared_ptr<const space::Shot> shot;
        bool operator==(const View& other) const;
    };
    /// Everything until the matching ClipEnd shows only inside these bounds.
    struct Clip
    {
        Bounds bounds;
        float radius = 0;
        bool operator==(const Clip&) const = default;
    };
    struct ClipEnd
    {
        bool operator==(const ClipEnd&) const = default;
    };
    struct Entry
    {
        std::variant<Box, Picture, Text, View, Clip, ClipEnd> what;
        glm::mat3 transform{1};
        float alpha = 1;
        bool operator==(const Entry&) const = default;
    };

    template <class What>
    void Add(What what, const glm::mat3& transform = glm::mat3(1), float alpha = 1)
    {
        _entries.push_back({std::move(what), transform, alpha});
    }
    const std::vector<Entry>& Entries() const { return _entries; }
    void Clear() { _entries.clear(); }

private:
    friend class Painter;
    std::vector<Entry> _entries;
    std::vector<Bounds> _openClips; // while it is being filled; each within the one before
};
}
