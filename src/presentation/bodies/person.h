#pragma once

#include "engine/space/clip.h"
#include "presentation/bodies/wardrobe.h"

/// Somebody whole, 1.82 m tall, who stands at the origin and faces +z until his root is moved.
class Person
{
public:
    using Detail = Wardrobe::Detail;

    /// Throws when a model is missing or damaged.
    Person(const Attire& attire, Detail detail);
    Person(const Likeness& likeness, Detail detail) : Person(Attire{likeness}, detail) {}
    Person(const Person&) = delete;

    /// He keeps his pose. Each detail is made when it is first asked for.
    void SetDetail(Detail detail);

    /// To place him, and for Shot::Add.
    space::Object& Root() { return *_root; }
    const space::Object& Root() const { return *_root; }
    /// "MR_Head", "MR_RightHand" and so on.
    space::Object& Joint(std::string_view name) { return _root->Get(name); }
    space::Rig& Rig() { return _rig; }

    /// Another one after each change of detail.
    Head& GetHead() { return *_head; }
    const Attire& Wears() const { return _attire; }

private:
    const Attire _attire;
    const std::unique_ptr<space::Object> _root;
    space::Rig _rig;
    space::Object* _bodies[2] = {}; // by Detail
    std::optional<Head> _head;
};
