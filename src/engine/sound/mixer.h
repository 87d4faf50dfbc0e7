#pragma once

#include "engine/sound/clip.h"

#include <mutex>

namespace engine
{
/// One sound on its way through a clip.
struct Voice
{
    std::shared_ptr<const Clip> clip;
    double at = 0; // how many samples of the clip have been heard; below 0 before it begins
    float volume = 1;
    float heard = 0; // how loud it is by now
    float pitch = 1;
    bool loops = false;
    bool playing = false;
    bool paused = false;
    bool ignoresPause = false; // of all sound
    bool hasOwner = true;

    /// Towards that loudness, without a leap, which would crack.
    void Follow(float wanted, float seconds);
    void Advance(double samples);
};

/// Adds up whatever plays. A sound device asks it for samples, on a thread of its own; without a device the frames move
/// each voice on in silence.
class Mixer
{
public:
    static constexpr float kSecondsToDieAway = 0.25f;

    /// Whoever reads or changes a voice that was added holds this meanwhile.
    static std::unique_lock<std::mutex> Lock();
    static Voice& Add();
    /// It dies away by itself: so a click that leads to another scene is heard.
    static void LetGo(Voice& voice);
    /// The volume, or none while it is stopped or paused.
    static float Wanted(const Voice& voice);

    static void PauseAll(bool paused);
    /// Fills the room with left and right samples by turns, from -1 to 1.
    static void Mix(std::span<float> stereo, int rate);

    static void SetHasDevice(bool hasDevice);
    /// Does nothing while there is a device.
    static void PassInSilence(Voice& voice, double seconds);
};
}
