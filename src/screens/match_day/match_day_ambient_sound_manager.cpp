#include "screens/match_day/match_day_ambient_sound_manager.h"

#include "engine/scene/stage.h"
#include "presentation/sound/sound_manager.h"
#include "world/date_manager.h"

MatchDayAmbientSoundManager& MatchDayAmbientSoundManager::Instance()
{
    static engine::Ref<MatchDayAmbientSoundManager> crowd;
    if (!crowd)
    {
        crowd = engine::Stage::Root().AddChild("Crowd").Add<MatchDayAmbientSoundManager>();
        crowd->_chance.Seed(DateManager::gameDate.DayNumber());
        SoundManager::Get().PlaySoundEffect(SFX::crowdambient, {.loops = true, .pausesWithGame = true});
    }
    return *crowd;
}

void MatchDayAmbientSoundManager::UpdateCrowdSounds(float deltaTime)
{
    if ((timeToNextSample -= deltaTime) > 0)
        return;
    NextCrowdSound();
    timeToNextSample = _chance.Real(7, 12);
}

void MatchDayAmbientSoundManager::NextCrowdSound()
{
    constexpr SFX crowdSounds[] = {SFX::Crowdclaps, SFX::Crowdchants, SFX::CrowdDrums, SFX::CrowdLa};
    constexpr int kCount = std::size(crowdSounds);
    int& last = lastCrowdSoundTriggered;
    if (last >= 0)
        SoundManager::Get().StopSoundEffect(crowdSounds[last]);
    last = last < 0 ? _chance.Below(0, kCount) : (last + _chance.Below(1, kCount)) % kCount;
    SoundManager::Get().PlaySoundEffect(crowdSounds[last], {.pausesWithGame = true});
}
