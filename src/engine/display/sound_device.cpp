#include "engine/display/sound_device.h"

#include "engine/core/log.h"
#include "engine/sound/mixer.h"

#include <SDL.h>

namespace engine
{
static constexpr int kRate = 44100;

static void Fill(void*, Uint8* bytes, int count)
{
    Mixer::Mix({reinterpret_cast<float*>(bytes), count / sizeof(float)}, kRate);
}

SoundDevice::SoundDevice()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || SDL_GetNumAudioDevices(0) == 0)
    {
        Log::Info("There is no sound device: the game is silent");
        return;
    }
    SDL_AudioSpec wanted{};
    wanted.freq = kRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Fill;
    _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device == 0)
    {
        Log::Warning("The sound device cannot be used: {}", SDL_GetError());
        return;
    }
    Mixer::SetHasDevice(true);
    SDL_PauseAudioDevice(_device, 0);
}

SoundDevice::~SoundDevice()
{
    if (_device != 0)
    {
        SDL_Delay(static_cast<Uint32>(1000 * Mixer::kSecondsToDieAway)); // while the music dies away
        SDL_CloseAudioDevice(_device);
    }
    Mixer::SetHasDevice(false);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}
}
