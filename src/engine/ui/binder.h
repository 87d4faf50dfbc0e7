#pragma once

#include "engine/scene/node.h"
#include "engine/ui/description.h"

#include <functional>
#include <set>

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
    Binder(Node& root, const Description& description) : _root(root), _description(description) {}

    /// The element with this id: a Node, or a component of it such as Text, Button, Rect or Template.
    template <class C>
    void Get(std::string_view id, C*& element)
    {
        if (!GetIfThere(id, element))
            Refuse(id);
    }
    /// None when the layout does without it.
    template <class C>
    bool GetIfThere(std::string_view id, C*& element)
    {
        Node* node = _root.Name() == id ? &_root : _root.Find(id);
        if constexpr (std::is_same_v<C, Node>)
            element = node;
        else
            element = node ? node->Get<C>() : nullptr;
        return element;
    }
    /// All with this class, in the order of the file: the segments of a bar.
    template <class C>
    std::vector<C*> All(std::string_view id)
    {
        Node* node = nullptr;
        Get(id, node);
        return node->GetAllBelow<C>();
    }

    /// What a button, toggle or slider named `name` in the layout does.
    void On(const std::string& name, std::function<void()> action);
    void On(const std::string& name, std::function<void(int)> action);

    /// The attribute of that name on the element that names the class.
    int Int(const std::string& name, int otherwise);
    float Real(const std::string& name, float otherwise);
    bool Bool(const std::string& name, bool otherwise);
    std::string Text(const std::string& name, const std::string& otherwise = {});

private:
    friend class LayoutBuilder;
    [[noreturn]] void Refuse(std::string_view id) const;

    Node& _root;
    const Description& _description;
    std::set<std::string> _read;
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
