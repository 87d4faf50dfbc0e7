#pragma once

#include "engine/scene/node.h"
#include "engine/ui/layout/layout_values.h"

namespace engine
{
/// A class whose settings may differ with the screen, a mark or a style: it reads them again whenever they may have.
class Shaped
{
public:
    virtual void Shape(LayoutValues& values) = 0;

protected:
    ~Shaped() = default;
};

/// Ties an element to what its layout says of it, and shapes it anew when the screen, a mark or a style changes.
class Styled : public Component
{
public:
    Styled();

    /// An attribute, "style" for one, that holds over the layout's. An empty value takes it back.
    void Set(const std::string& name, std::string_view value);
    /// Lets is-MARK.attribute hold here and below.
    void Mark(std::string_view mark, bool holds);
    bool HasMark(std::string_view mark) const { return _look.HasMark(mark); }
    /// Gives it the look of something that can be pressed.
    void MakePressable();
    /// Its control was switched on or off, or made usable or not.
    void MarksChanged() { Refresh(); }

    const Description& Source() const { return *_source; }
    const Inherited& Look() const { return _look; }

    /// The element with this id at or below a node. Those of the node's own layout come first, then the parts of the
    /// widget that it is, then whatever has that name in the rows of its lists.
    static Node* Find(Node& from, std::string_view id);
    static Node* FindPart(Node& widget, std::string_view id);

private:
    friend class LayoutBuilder;
    void SetSource(std::shared_ptr<const Description> source, bool isRoot);
    LayoutValues Read(bool isPressable);
    Inherited FromAbove() const;
    void Refresh();
    static void RefreshBelow(const Node& node);
    static void RefreshForScreen(const Node& node);
    static Node* FindOwn(Node& from, Node& at, std::string_view id);

    std::shared_ptr<const Description> _source;
    Attributes _byCode;
    OrderedMap<std::string, bool> _marksByCode;
    Inherited _look;
    bool _isRoot = false; // of a layout, or of a copy of a template
    bool _isPressable = false;
    bool _dependsOnScreen = false;
};
}
