#include "presentation/sound/sound_manager.h"

#include "engine/core/enum_names.h"
#include "engine/scene/stage.h"
#include "engine/storage/settings.h"

#include <algorithm>
#include <utility>

using engine::Settings;
using engine::SoundSource;

namespace
{
constexpr double kShortestSlotLife = 0.5;
// Heard so often that always the same pitch would tire the ear.
constexpr SFX kVariedSounds[] = {SFX::BallKick, SFX::NetWhoosh, SFX::BallPost, SFX::uiType, SFX::uityping};

constexpr std::size_t SlotOf(SFX soundID) { return static_cast<std::size_t>(soundID); }
}

SoundManager& SoundManager::Get() { return Instance() ? *Instance() : CreateInstance(); }

SoundManager& SoundManager::CreateInstance()
{
    if (Instance())
        return *Instance();
    return engine::Stage::Survivors().AddChild("SoundManager").Add<SoundManager>();
}

void SoundManager::CreatedOnce()
{
    m_bMusicEnabled = Settings::GetInt("musicEnabled", 1) != 0;
    m_bSFXEnabled = Settings::GetInt("SFXEnabled", 1) != 0;
    m_musicModifier = m_bMusicEnabled ? Settings::GetReal("musicVolume", 1) : 0;
    m_sfxModifier = Settings::GetReal("sfxVolume", 1);
    for (const SFX sound : kVariedSounds)
        m_claps[SlotOf(sound)].pitchVariation = true;
    GetNode().Survive();
}

void SoundManager::Step()
{
    if (m_musicID != SFX::COUNT && !IsSoundEffectPlaying(m_musicID))
        PlaySoundEffect(m_musicID, {.loops = true});
    if (commentaryQueue != SFX::COUNT && !IsCommentaryPlaying())
        PlayCommentary(std::exchange(commentaryQueue, SFX::COUNT), false);
    if (IsVOPlaying() && !IsSoundEffectPlaying(m_pVOHandle))
    {
        m_pVOHandle = SFX::COUNT;
        PlaySpeech(std::exchange(m_QueueID, SFX::COUNT), m_QueuePriority, false);
    }
}

SoundSource* SoundManager::SourceOf(SFX soundID) const
{
    if (SlotOf(soundID) >= kSoundCount)
        return nullptr;
    return m_instances[SlotOf(soundID)];
}

/// The match day starts its tunes like effects; who switches the music off means them too.
bool SoundManager::IsMusic(SFX soundID) const
{
    return soundID == m_musicID || soundID == SFX::musicresult || soundID == SFX::Prematchmusic;
}

float SoundManager::VolumeOf(SFX soundID) const
{
    const float effects = m_bSFXEnabled ? m_sfxModifier : 0;
    return m_claps[SlotOf(soundID)].m_volume * (IsMusic(soundID) ? m_musicModifier : effects);
}

SoundSource* SoundManager::PlaySoundEffect(SFX soundID, Playback how)
{
    if (SlotOf(soundID) >= kSoundCount)
        return nullptr;
    tAudioElement& sound = m_claps[SlotOf(soundID)];
    if (!sound.m_clip)
        sound.m_clip = engine::Clip::Find(engine::NameOf(soundID));
    if (!sound.m_clip)
        return nullptr;

    SoundSource& source = PlayAudioClip(sound.m_clip, {0, 0, 0}, VolumeOf(soundID) * how.loudness, how);
    source.SetPitch(sound.pitchVariation ? _chance.Real(0.9f, 1.1f) : sound.pitch);
    m_instances[SlotOf(soundID)] = &source;
    if (soundID == m_musicID)
        source.GetNode().Survive();
    return m_bSFXEnabled || IsMusic(soundID) ? &source : nullptr;
}

SoundSource& SoundManager::PlayAudioClip(std::shared_ptr<const engine::Clip> clip, glm::vec3 position, float volume,
                                         Playback how)
{
    SoundSource& source = engine::Stage::Root().AddChild("Sound").Add<SoundSource>();
    if (!how.loops)
        source.GetNode().Destroy(std::max(clip ? 2 * clip->Seconds() : 0, kShortestSlotLife));
    source.SetClip(std::move(clip));
    source.SetPosition(position);
    source.SetVolume(volume);
    source.SetLoops(how.loops);
    source.SetIgnoresPause(!how.pausesWithGame);
    source.Play();
    return source;
}

void SoundManager::StopSoundEffect(SFX soundID)
{
    if (soundID == m_musicID)
        m_musicID = SFX::COUNT;
    if (SoundSource* source = SourceOf(soundID))
        source->GetNode().DestroyNow();
}

void SoundManager::PlayMusic(SFX musicID)
{
    if (musicID != m_musicID)
        StopSoundEffect(m_musicID);
    m_musicID = musicID;
}

void SoundManager::PauseMusic(bool pause)
{
    if (SoundSource* music = SourceOf(m_musicID))
        pause ? music->Pause() : music->Resume();
}

SoundSource* SoundManager::PlayCommentary(SFX soundID, bool queue)
{
    if (!IsCommentaryPlaying())
        return lastCommentary = PlaySoundEffect(soundID);
    if (queue)
        commentaryQueue = soundID;
    return nullptr;
}

void SoundManager::PlaySpeech(SFX soundID, int priority, bool queue)
{
    if (m_bDisableAllVO)
        return;
    if (!IsVOPlaying())
        m_pVOHandle = PlaySoundEffect(soundID) ? soundID : SFX::COUNT;
    else if (queue && (m_QueueID == SFX::COUNT || priority >= m_QueuePriority))
    {
        m_QueueID = soundID;
        m_QueuePriority = priority;
    }
}

void SoundManager::ToggleMusic(bool nOn)
{
    m_bMusicEnabled = nOn;
    SetMusicVolume(nOn ? 1 : 0);
}

void SoundManager::ToggleSFX(bool nOn)
{
    m_bSFXEnabled = nOn;
    SetSFXVolume(nOn ? 1 : 0);
}

void SoundManager::SetMusicVolume(float newVolume)
{
    m_musicModifier = newVolume;
    ChangeMusicVolume();
    SaveChanges();
}

void SoundManager::SetSFXVolume(float newVolume)
{
    m_sfxModifier = newVolume;
    ChangeSFXVolume();
    SaveChanges();
}

void SoundManager::ApplyVolumes(bool ofMusic)
{
    for (std::size_t slot = 0; slot < kSoundCount; ++slot)
        if (const auto sound = static_cast<SFX>(slot); m_instances[slot] && IsMusic(sound) == ofMusic)
            m_instances[slot]->SetVolume(VolumeOf(sound));
}

void SoundManager::SaveChanges() const
{
    Settings::SetReal("musicVolume", m_musicModifier);
    Settings::SetReal("sfxVolume", m_sfxModifier);
    Settings::SetInt("musicEnabled", m_bMusicEnabled);
    Settings::SetInt("SFXEnabled", m_bSFXEnabled);
}
