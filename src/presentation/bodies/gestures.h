#pragma once

#include "engine/core/random.h"
#include "presentation/bodies/person.h"

/// Keeps somebody who stands still alive: he breathes, listens, talks with his hands or reacts to a chance, and one
/// movement flows into the next. It belongs to nobody, so it can go on when the person changes his clothes.
class Gestures
{
public:
    static constexpr int kTalks = 6, kSilences = 2, kReactions = 6;

    /// While it is set he goes from one talking gesture to another; TalkIndex, from 0, says which comes next.
    bool Talk = false;
    int TalkIndex = 0;
    /// How he listens once he has spoken, and now and then between spells of standing at ease.
    int SilentIndex = 0;

    /// Once, and then he stands at ease. Both count from 1; the one that isn't meant is -1.
    void React(int EncourageIndex, int FrustratedIndex);
    /// At once and from its beginning: "Idle", "Silent1", "Talk6", "Encourage2", "Frustrated4" ...
    void Play(const std::string& clip);
    /// Lets the time pass and poses him. A reporter holds his microphone through it all.
    void Advance(float seconds, Person& person);

    const std::string& Playing() const { return _layers.back().clip; }

private:
    struct Layer
    {
        std::string clip;
        float seconds = 0;
        float fade = 0; // the seconds in which it takes over from those before it
    };

    void Begin(std::string clip, float fade);
    void ChooseNext(bool isOver);

    std::vector<Layer> _layers{{"Idle"}};
    engine::RandomStream _chance; // its own, so that a long look never changes how a career goes
};
