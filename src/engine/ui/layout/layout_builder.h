#pragma once

#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/layout_values.h"

namespace engine
{
class Control;

/// Turns a description into nodes. Only Layout and Template use it.
class LayoutBuilder
{
public:
    explicit LayoutBuilder(std::shared_ptr<const Description> whole) : _whole(std::move(whole)) {}

    /// The root of the description becomes the last child of the parent. Nothing stays behind when it throws.
    Node& Build(Node& parent);
    /// Gives a node that was built before, and has lost its children, the attributes and parts of this description.
    /// The classes that it carries stay and are bound anew.
    void Rebuild(Node& node);

private:
    struct Kind // of element
    {
        std::string_view name;
        void (LayoutBuilder::*addComponents)(Node& node);
        void (LayoutBuilder::*fill)(Node& node, LayoutValues& values); // once its parts are there
    };
    struct Asked // an action that somebody above has to know
    {
        const Control* control;
        const Description* element;
        std::string action;
    };
    struct Named // by class="..."
    {
        Component* component;
        bool forWidget;
    };
    static const Kind* FindKind(std::string_view name);

    Node& BuildElement(Node& parent, const Description& element);
    void BuildInto(Node& node, const Description& element);
    void AddNamed(Node& node, const std::string& className, const Description& element, bool forWidget,
                  std::vector<Named>& named);
    void BuildParts(Node& node, const Description& element);
    void BuildTemplate(Node& parent, const Description& element);
    void BuildAnimation(Node& node, const Description& element);

    void RefuseUnknownActions() const;

    void AddNothing(Node&) {}
    void AddPanel(Node& node);
    template <class C>
    void AddOwn(Node& node);

    void FillNothing(Node&, LayoutValues&) {}

    void FillButton(Node& node, LayoutValues& values);
    void FillToggle(Node& node, LayoutValues& values);
    void FillSlider(Node& node, LayoutValues& values);
    void FillDropdown(Node& node, LayoutValues& values);
    void FillInput(Node& node, LayoutValues& values);
    void FillScroll(Node& node, LayoutValues& values);
    void FillControl(Control& control, LayoutValues& values);
    Action ReadAction(const Control& control, LayoutValues& values, std::string_view name);

    std::shared_ptr<const Description> _whole;
    std::vector<std::unique_ptr<Component>> _made; // for the element that is being built, and not yet on it
    std::vector<Asked> _asked;
};
}
