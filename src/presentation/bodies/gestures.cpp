/*
 * Blends gesture clips into one another and poses a person with the result. _layers runs from the
 * oldest clip to the newest, and each fades in over those before it. Advance ages them, drops what
 * is fully covered, lets ChooseNext add a successor and then poses from front to back. The list
 * must never be empty, since Playing reads its last entry.
 */
#include "presentation/bodies/gestures.h"

#include "presentation/bodies/model_db.h"

#include <fmt/format.h>

namespace
{
constexpr float kStartingToTalk = 0.55f, kSettling = 0.9f, kReacting = 0.2f;
/// Even a short sentence gets its gesture.
constexpr float kShortestGesture = 1.7f;

bool IsReaction(std::string_view clip) { return clip.starts_with("Encourage") || clip.starts_with("Frustrated"); }

const space::Clip& GestureOf(const Person& person, const std::string& name)
{
    return HVQVIS::ModelDB::Gesture(person.Wears().likeness.parts._genderID, IsReaction(name) ? "Touchline" : "Talking",
                                    name);
}

std::string Numbered(const char* kind, int index, int count)
{
    // Adding the count again keeps a negative index in range: -1 of 6 gives number 6.
    return fmt::format("{}{}", kind, (index % count + count) % count + 1);
}
}

void Gestures::React(int EncourageIndex, int FrustratedIndex)
{
    // Encouragement wins if both are positive. Numbers past the last wrap round, so 8 plays
    // Encourage2.
    if (EncourageIndex > 0)
        Begin(Numbered("Encourage", EncourageIndex - 1, kReactions), kReacting);
    else if (FrustratedIndex > 0)
        Begin(Numbered("Frustrated", FrustratedIndex - 1, kReactions), kReacting);
}

// Replacing the whole list leaves nothing to fade from, which makes the change immediate.
void Gestures::Play(const std::string& clip) { _layers = {{clip}}; }
void Gestures::Begin(std::string clip, float fade) { _layers.push_back({std::move(clip), 0, fade}); }

void Gestures::ChooseNext(bool isOver)
{
    const bool isTalking = Playing().starts_with("Talk");
    if (Talk && (isOver || !isTalking))
    {
        Begin(Numbered("Talk", TalkIndex, kTalks), kStartingToTalk);
        TalkIndex = TalkIndex % kTalks + _chance.Below(1, kTalks);
        SilentIndex = _chance.Below(0, kSilences);
    }
    else if (!Talk && (isTalking ? _layers.back().seconds > kShortestGesture : isOver && Playing() == "Idle"))
    {
        Begin(Numbered("Silent", SilentIndex, kSilences), kSettling);
        SilentIndex = _chance.Below(0, kSilences);
    }
    else if (isOver)
        Begin("Idle", kSettling);
}

void Gestures::Advance(float seconds, Person& person)
{
    for (Layer& layer : _layers)
        layer.seconds += seconds;
    // The oldest layer may go only when the next has reached full weight, or the pose would jump.
    while (_layers.size() > 1 && _layers[1].seconds >= _layers[1].fade)
        _layers.erase(_layers.begin());
    ChooseNext(_layers.back().seconds >= GestureOf(person, Playing()).Seconds());

    for (const Layer& layer : _layers)
    {
        const space::Clip& clip = GestureOf(person, layer.clip);
        // The front layer is the base and takes full weight, so its fade, which may be 0, is never
        // used. Halfway through its fade, a later layer weighs 0.5.
        const float weight = &layer == &_layers.front() ? 1 : glm::smoothstep(0.0f, layer.fade, layer.seconds);
        person.Rig().Pose(clip, std::min(layer.seconds / clip.Seconds(), 1.0f), weight);
    }
    if (person.Wears().holdsMicrophone)
        person.Rig().Pose(GestureOf(person, "Microphone"), 0);
}
