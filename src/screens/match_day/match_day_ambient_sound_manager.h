#pragma once

#include "engine/core/random.h"
#include "engine/scene/node.h"

/// The crowd: a murmur for as long as the scene stands, and over it claps, chants and drums in turn.
class MatchDayAmbientSoundManager : public engine::Component
{
public:
    /// That of the scene; the murmur begins when it is first asked for.
    static MatchDayAmbientSoundManager& Instance();

    /// Before the match, in every frame: something new every seven to twelve seconds.
    void UpdateCrowdSounds(float deltaTime);
    /// Never the same twice running.
    void NextCrowdSound();

private:
    int lastCrowdSoundTriggered = -1;
    float timeToNextSample = 0;
    engine::RandomStream _chance; // its own, so that listening never changes how a match goes
};
