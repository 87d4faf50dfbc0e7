#pragma once

#include "engine/text/text_layout.h"

#include <glm/mat3x3.hpp>
#include <glm/vec2.hpp>
#include <string>
#include <variant>
#include <vector>

namespace engine
{
struct Color
{
    float r = 0, g = 0, b = 0, a = 1;

    /// "#RRGGBB", "RRGGBB" or with two digits more for alpha. Unreadable text gives mid grey.
    static Color FromHex(std::string_view text);
    std::string ToHex() const;
    Color WithAlpha(float alpha) const { return { r, g, b, alpha }; }
    bool operator==(const Color&) const = default;
};

struct Bounds
{
    glm::vec2 low{ 0, 0 };
    glm::vec2 high{ 0, 0 };
    glm::vec2 Size() const { return high - low; }
    bool Contains(glm::vec2 point) const
    {
        return point.x >= low.x && point.y >= low.y && point.x <= high.x && point.y <= high.y;
    }
};

/// A rounded rectangle: a fill that may run from one colour at the top to another at the bottom, a border, a shadow.
struct BoxLook
{
    Color top, bottom;
    float radius = 0;
    Color border{ 0, 0, 0, 0 };
    float borderWidth = 0;
    Color shadow{ 0, 0, 0, 0 };
    float shadowBlur = 0;
    float shadowDrop = 0;
};

/// What the controls want to be seen, in order, back to front: plain data, so that a test can read it and any renderer
/// can draw it. x grows to the right and y upwards, in pixels from the lower left corner of the screen.
class DrawList
{
public:
    struct Box { Bounds bounds; BoxLook look; };
    struct Picture { Bounds bounds; std::string name; Color tint; };
    /// Only the first `characters` are drawn; all when it is negative.
    struct Text { TextLayout layout; glm::vec2 topLeft; Color color; int characters = -1; };
    /// Everything until the matching ClipEnd shows only inside these bounds.
    struct Clip { Bounds bounds; };
    struct ClipEnd {};
    struct Entry
    {
        std::variant<Box, Picture, Text, Clip, ClipEnd> what;
        glm::mat3 transform{ 1 };
        float alpha = 1;
    };

    template <class What>
    void Add(What what, const glm::mat3& transform = glm::mat3(1), float alpha = 1)
    {
        _entries.push_back({ std::move(what), transform, alpha });
    }
    const std::vector<Entry>& Entries() const { return _entries; }
    void Clear() { _entries.clear(); }

private:
    std::vector<Entry> _entries;
};
}
