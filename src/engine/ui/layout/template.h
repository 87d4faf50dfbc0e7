#pragma once

#include "engine/scene/node.h"

namespace engine
{
struct Description;

/// A part of a layout of which code makes as many copies as it needs: the rows of a list. Each copy is built anew from
/// the description, so whatever it refers to lies in the copy itself.
class Template : public Component
{
public:
    explicit Template(std::shared_ptr<const Description> whole) : _whole(std::move(whole)) {}

    /// The copy is the last child of the parent and can be used at once.
    Node& Copy(Node& parent) const;
    /// The copy's component of this class, its own or the first below it.
    template <class C>
    C& Copy(Node& parent) const
    {
        Node& copy = Copy(parent);
        if (C* found = copy.GetBelow<C>())
            return *found;
        copy.DestroyNow();
        RefuseClass();
    }

private:
    [[noreturn]] void RefuseClass() const;
    std::shared_ptr<const Description> _whole;
};
}
