#pragma once

#include "engine/space/shot.h"
#include "presentation/bodies/gestures.h"

/// Where a talking figure is filmed: the person, his movements, the light, and a camera that suits the box.
class FigureSet
{
public:
    enum class Distance { Close, Usual, Far };
    struct Stance
    {
        float heading = 0; // degrees; above 0 he turns to the left of the picture
        Distance distance = Distance::Usual;

        bool operator==(const Stance&) const = default;
    };

    void Wait(float seconds) { _unplayed += seconds; }
    /// A long speech goes on through all his gestures.
    void Speak(bool speak, int firstGesture);
    void SetTalkIndex(int index) { _gestures.TalkIndex = index; }
    /// Gives back the memory of somebody who is no longer seen.
    void Strike() { _person.reset(); }

    /// For a box of this size, in units. None when nobody watches, or 3D can't be made: the log says that once.
    std::optional<space::Shot> Film(const Attire& attire, Sitter::Expression expression, Stance stance, glm::vec2 box);

private:
    void Dress(const Attire& attire, Sitter::Expression expression);
    void Move(Sitter::Expression expression, bool isThumbnail);

    std::unique_ptr<Person> _person;
    std::string _dressedAs;
    Gestures _gestures;
    float _unplayed = 0, _quietFor = 0, _atEaseFor = 0;
    bool _hasFailed = false;
};
