#pragma once

#include "engine/scene/node.h"
#include "engine/sound/mixer.h"

#include <glm/vec3.hpp>

namespace engine
{
/// A sound on a scene object: it ends when the object is switched off or destroyed, and plays on through a scene change
/// when the object survives. Without a sound device it still counts as playing for as long as its clip takes.
class SoundSource : public Component
{
public:
    SoundSource();
    ~SoundSource() override;

    /// None is silence.
    void SetClip(std::shared_ptr<const Clip> clip);
    const std::shared_ptr<const Clip>& GetClip() const { return _voice.clip; }
    void SetVolume(float volume);
    float Volume() const { return _volume; }
    /// 2 plays twice as fast, and an octave higher.
    void SetPitch(float pitch);
    void SetLoops(bool loops);
    /// Plays on while all sound is paused.
    void SetIgnoresPause(bool ignores);

    /// Heard less and less up to the greatest distance from the listener, who stands at the origin unless told.
    void SetPosition(glm::vec3 position);
    static void SetListener(glm::vec3 position);

    /// From the start of the clip, after a delay in samples of which 44,100 make a second.
    void Play(std::uint64_t delay = 0);
    void Stop();
    void Pause();
    void Resume();
    /// Not while it is paused itself; the pause of all sound makes no difference.
    bool IsPlaying() const;

protected:
    void Step() override;
    void Disabled() override { Stop(); }

private:
    float Loudness() const;

    Voice& _voice;
    float _volume = 1;
    glm::vec3 _position{0, 0, 0};
};
}
