#pragma once

#include "engine/core/random.h"
#include "engine/sound/sound_source.h"
#include "ui/sound_effect.h"

#include <array>

/// A sound goes on while the game pauses, unless it is a part of the match.
struct Playback
{
    bool loops = false, pausesWithGame = false;
    float loudness = 1; // beside its usual volume
};

/// The game's one player of sounds, music and commentary: `SoundManager::Get().PlaySoundEffect(SFX::tweet)`.
/// A sound is the file `sounds/NAME.wav`; without one, and for SFX::COUNT, nothing plays and none is returned.
class SoundManager : public engine::Single<SoundManager>
{
public:
    struct tAudioElement
    {
        std::shared_ptr<const engine::Clip> m_clip; // read when it is first played
        float m_volume = 1;
        bool pitchVariation = false;
        float pitch = 1;
    };
    static constexpr std::size_t kSoundCount = static_cast<std::size_t>(SFX::COUNT);

    /// Made when it is first asked for; it lives through scene changes.
    static SoundManager& Get();
    static SoundManager& CreateInstance();

    /// With effects switched off it returns none, yet counts as playing.
    engine::SoundSource* PlaySoundEffect(SFX soundID, Playback how = {});
    static engine::SoundSource& PlayAudioClip(std::shared_ptr<const engine::Clip> clip, glm::vec3 position,
                                              float volume, Playback how);
    /// Of a sound that was started twice, the newer one.
    void StopSoundEffect(SFX soundID);
    /// A sound that doesn't loop counts for twice its length, half a second at least.
    bool IsSoundEffectPlaying(SFX soundID) const { return SourceOf(soundID); }

    /// The next frame starts it.
    void PlayMusic(SFX musicID);
    void PauseMusic(bool pause);

    /// While a line is being spoken a new one is dropped, or with `queue` becomes the one that waits.
    engine::SoundSource* PlayCommentary(SFX soundID, bool queue);
    bool IsCommentaryPlaying() const { return lastCommentary && lastCommentary->IsPlaying(); }

    void PlaySpeech(SFX soundID, int priority, bool queue);
    void DisableAllVO(bool bDisable) { m_bDisableAllVO = bDisable; }
    bool IsVOPlaying() const { return m_pVOHandle != SFX::COUNT; }

    void ToggleMusic(bool nOn);
    void ToggleSFX(bool nOn);
    void SetMusicVolume(float newVolume);
    void SetSFXVolume(float newVolume);
    void ChangeMusicVolume() { ApplyVolumes(true); }
    void ChangeSFXVolume() { ApplyVolumes(false); }
    void SaveChanges() const;

    std::array<tAudioElement, kSoundCount> m_claps;
    SFX m_musicID = SFX::COUNT;
    float m_musicModifier = 1, m_sfxModifier = 1;
    bool m_bMusicEnabled = true, m_bSFXEnabled = true;

protected:
    void CreatedOnce() override;
    void Step() override;

private:
    engine::SoundSource* SourceOf(SFX soundID) const;
    bool IsMusic(SFX soundID) const;
    float VolumeOf(SFX soundID) const;
    void ApplyVolumes(bool ofMusic);

    std::array<engine::Ref<engine::SoundSource>, kSoundCount> m_instances;
    engine::Ref<engine::SoundSource> lastCommentary;
    SFX commentaryQueue = SFX::COUNT;
    bool m_bDisableAllVO = false;
    SFX m_pVOHandle = SFX::COUNT, m_QueueID = SFX::COUNT;
    int m_QueuePriority = 0;
    engine::RandomStream _chance; // its own, so that listening never changes how a career goes
};
