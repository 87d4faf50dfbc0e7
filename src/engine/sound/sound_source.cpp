/*
 * Keeps one voice in the mixer for each source and hands its settings on to it, holding the
 * mixer's lock while it changes the voice, since a sound device may read it on another thread. The
 * volume as set and the position stay here. The voice only gets the loudness they make together
 * with the listener, which Step works out again before it moves the voice on.
 */
#include "engine/sound/sound_source.h"

#include "engine/scene/stage.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine
{
static glm::vec3 s_listener{0, 0, 0};

SoundSource::SoundSource() : _voice(Mixer::Add()) {}
SoundSource::~SoundSource() { Mixer::LetGo(_voice); }

void SoundSource::SetListener(glm::vec3 position) { s_listener = position; }

// Falls in a straight line: at volume 1, a source 2 away gives 0.75, and from 8 on it is 0.
float SoundSource::Loudness() const
{
    constexpr float kGreatestDistance = 8;
    const float away = glm::distance(_position, s_listener);
    return away > 0 ? _volume * std::max(0.0f, 1 - away / kGreatestDistance) : _volume;
}

void SoundSource::SetClip(std::shared_ptr<const Clip> clip)
{
    const auto lock = Mixer::Lock();
    _voice.playing = false;
    _voice.heard = 0;
    _voice.clip = std::move(clip);
}

void SoundSource::SetVolume(float volume)
{
    _volume = volume;
    const auto lock = Mixer::Lock();
    _voice.volume = Loudness();
}

void SoundSource::SetPitch(float pitch)
{
    const auto lock = Mixer::Lock();
    _voice.pitch = pitch;
}

void SoundSource::SetLoops(bool loops)
{
    const auto lock = Mixer::Lock();
    _voice.loops = loops;
}

void SoundSource::SetIgnoresPause(bool ignores)
{
    const auto lock = Mixer::Lock();
    _voice.ignoresPause = ignores;
}

void SoundSource::SetPosition(glm::vec3 position)
{
    _position = position;
    SetVolume(_volume);
}

void SoundSource::Play(std::uint64_t delay)
{
    constexpr double kSamplesOfASecond = 44100;
    const auto lock = Mixer::Lock();
    // Below 0 the clip is still to begin. A delay of 22050 at pitch 2 and a rate of 48000 gives
    // -0.5 * 48000 * 2 = -48000.
    _voice.at = _voice.clip ? -static_cast<double>(delay) / kSamplesOfASecond * _voice.clip->rate * _voice.pitch : 0;
    _voice.paused = false;
    _voice.volume = Loudness();
    _voice.playing = _voice.clip && !_voice.clip->samples.empty();
    // Comes last, as it depends on the fields above; the clip starts at full loudness instead of
    // swelling up to it.
    _voice.heard = Mixer::Wanted(_voice);
}

void SoundSource::Stop()
{
    const auto lock = Mixer::Lock();
    _voice.playing = false;
}

void SoundSource::Pause()
{
    const auto lock = Mixer::Lock();
    _voice.paused = true;
}

void SoundSource::Resume()
{
    const auto lock = Mixer::Lock();
    _voice.paused = false;
}

bool SoundSource::IsPlaying() const
{
    const auto lock = Mixer::Lock();
    return _voice.playing && !_voice.paused;
}

void SoundSource::Step()
{
    SetVolume(_volume); // the listener may have moved
    Mixer::PassInSilence(_voice, Time::UnscaledFrameSeconds());
}
}
