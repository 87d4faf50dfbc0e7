#pragma once

#include "engine/scene/node.h"

/// A message that grows from nothing to its full size in a fifth of a second.
class MessageCard : public engine::Component
{
public:
    static constexpr float lerpTime = 0.2f;

    /// All that are shown at or below this node, one after the other.
    static engine::Routine GrowInTurn(engine::Node& holder, bool chirps);

    /// It keeps its place, and waits unseen.
    void Shrink();
    void StartLerp(bool chirps);
    bool HasGrown() const { return scale >= 1; }

protected:
    void SetScale(float share);
    void Step() override;

private:
    float scale = 1;
    bool lerpStarted = false;
};
