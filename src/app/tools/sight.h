#pragma once

#include "engine/ui/painting/draw_list.h"

#include <optional>
#include <string>
#include <vector>

namespace engine
{
class Node;
class Painter;
class Rect;
}

/// What is on the screen at this moment, as a flat list from back to front. It holds until the next frame.
class Sight
{
public:
    using Bounds = engine::Bounds;
    enum class Kind { Plain, Text, Scroll, Draggable, Button, Toggle, Slider, Dropdown, Field };

    /// An element that is shown, be it scrolled out of view. Others are named by their place in the list, -1 for none.
    struct Thing
    {
        engine::Node* node = nullptr;
        Kind kind = Kind::Plain;
        Bounds bounds = {}, seen = {}; // pixels; what clips and the screen's edges leave of it
        std::string words = {};        // of a control: all that stands on it
        std::string screen = {}, leeway = {};
        int surface = 0; // the things of one pop-up share one, and so do page and shell
        int parent = -1, end = 0;
        int control = -1, scroll = -1, clip = -1; // the nearest: a control at or above it, the others above it
        bool stopsPointer = false, usable = true;
        bool hidden = false;                   // behind a pop-up or the like
        std::optional<glm::vec2> reachAt = {}; // where a finger gets at it

        bool IsControl() const { return kind >= Kind::Button; }
        bool IsInView() const { return seen.Size().x > 0 && seen.Size().y > 0; }
        bool IsCovered() const { return hidden || (kind >= Kind::Scroll && IsInView() && !reachAt); }
        bool May(std::string_view flaw) const { return leeway.find(flaw) != std::string::npos; }
    };
    /// A box or a picture.
    struct Coat
    {
        int thing;
        Bounds bounds;
        std::optional<engine::Color> color; // none for a picture
    };
    struct Ink
    {
        int thing;
        Bounds bounds; // of the letters themselves
        engine::Color color;
        engine::TextLayout layout;
        std::size_t coatsBelow;
    };

    Sight();

    const Thing& operator[](int thing) const { return things[static_cast<std::size_t>(thing)]; }
    int IndexOf(const Thing& thing) const { return static_cast<int>(&thing - things.data()); }
    bool Holds(int outer, int inner) const { return inner >= outer && inner < (*this)[outer].end; }
    /// Its id, or else the name of its action, or else its kind: a row that can be pressed is a "button".
    static std::string IdOf(const Thing& thing);
    /// "#row" for the first of that id, "#row:2" for the second.
    std::string AddressOf(const Thing& thing) const;
    /// A line for each screen, text and control that is in view.
    std::string Describe() const;

    static Bounds Shared(const Bounds& one, const Bounds& other);
    static glm::vec2 Middle(const Bounds& bounds) { return (bounds.low + bounds.high) / 2.0f; }

    std::vector<Thing> things;
    std::vector<Coat> coats;
    std::vector<Ink> inks;
    std::vector<std::string> screens; // the shown ones

private:
    void Walk(const engine::Rect& rect, int parent, const glm::mat3& toScreen, engine::Painter painter);
    Thing Below(int parent, const engine::Rect& rect, const Bounds& bounds) const;
    void TakeDrawn(int thing, const glm::mat3& toScreen);
    int StopperAt(glm::vec2 point) const;
    bool IsHidden(int thing) const;
    std::optional<glm::vec2> FindReach(int thing) const;

    engine::DrawList _drawn;
    std::vector<int> _stoppers;
    std::vector<Coat> _veils;
};
