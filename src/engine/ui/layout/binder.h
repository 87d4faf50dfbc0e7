#pragma once

#include "engine/scene/node.h"
#include "engine/ui/layout/styled.h"

#include <functional>
#include <typeinfo>

namespace engine
{
/// Gives a class what its layout holds for it. What is missing stops the layout from loading, with a message that names
/// it.
///
///     void HomeScreen_Panel::Bind(Binder& layout)
///     {
///         BasePanel::Bind(layout);
///         layout.Get("clubName", _clubName);
///         layout.On("Advance", [this] { Advance(); });
///         layout.On("ShowTab", [this](int tab) { ShowTab(tab); });
///     }
class Binder
{
public:
    /// The class of a widget is given the widget's own parts.
    Binder(Node& root, LayoutValues& values, bool forWidget = false)
        : _root(root), _values(values), _forWidget(forWidget)
    {
    }

    /// The element with this id: a Node, or a component of it such as Text, Button, Rect or Template.
    template <class C>
    void Get(std::string_view id, C*& element)
    {
        if (!GetIfThere(id, element))
            Refuse(id, typeid(C));
    }
    /// None when the layout does without it.
    template <class C>
    bool GetIfThere(std::string_view id, C*& element)
    {
        Node* node = _forWidget ? Styled::FindPart(_root, id) : Styled::Find(_root, id);
        if constexpr (std::is_same_v<C, Node>)
            element = node;
        else
            element = node ? node->Get<C>() : nullptr;
        return element;
    }
    /// All of a class at and below the element with this id, in the order of the file: the segments of a bar.
    template <class C>
    std::vector<C*> All(std::string_view id)
    {
        Node* node = nullptr;
        Get(id, node);
        return node->GetAllBelow<C>();
    }

    /// What a control does whose on-click or on-change has this name.
    void On(const std::string& name, std::function<void()> action);
    void On(const std::string& name, std::function<void(int)> action);

    /// The attributes of the element that names the class: its own settings stand there.
    LayoutValues& Values() { return _values; }
    Node& Root() const { return _root; }

private:
    [[noreturn]] void Refuse(std::string_view id, const std::type_info& wanted) const;

    Node& _root;
    LayoutValues& _values;
    bool _forWidget;
};

/// A component that a layout names with class="...". It is bound before its Created hook runs, and again when its file
/// has been changed while the game runs.
class Bound
{
public:
    virtual void Bind(Binder& layout) = 0;

protected:
    ~Bound() = default;
};
}
