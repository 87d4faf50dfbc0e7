#include "engine/display/sound_device.h"

#include "engine/core/log.h"
#include "engine/sound/mixer.h"

#include <SDL.h>
#include <future>
#include <thread>
#include <utility>

namespace engine
{
static constexpr int kRate = 44100;
static SDL_AudioDeviceID s_device = 0;

static void Fill(void*, Uint8* bytes, int count)
{
    constexpr Uint64 kStandstill = 1000; // milliseconds
    static Uint64 last = 0;
    if (const Uint64 now = SDL_GetTicks64(); now - std::exchange(last, now) > kStandstill)
        Mixer::SetHasDevice(true); // anew, or all that was asked for meanwhile would burst out at once
    Mixer::Mix({reinterpret_cast<float*>(bytes), count / sizeof(float)}, kRate);
}

static void OpenDevice()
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
    s_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (s_device == 0)
    {
        Log::Warning("The sound device cannot be used: {}", SDL_GetError());
        return;
    }
    Mixer::SetHasDevice(true);
    SDL_PauseAudioDevice(s_device, 0);
}

static void CloseDevice()
{
    if (s_device != 0)
    {
        SDL_Delay(static_cast<Uint32>(1000 * Mixer::kSecondsToDieAway)); // while the music dies away
        SDL_CloseAudioDevice(s_device);
    }
    Mixer::SetHasDevice(false);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// A server that is stuck answers late or never, and the game doesn't wait for it.
static void AskSoundServer(void (*deed)())
{
    constexpr std::chrono::seconds kPatience(1);
    std::packaged_task<void()> task([deed] {
        static std::mutex turn;
        const std::lock_guard lock(turn);
        deed();
    });
    const std::future<void> done = task.get_future();
    std::thread(std::move(task)).detach();
    done.wait_for(kPatience);
}

SoundDevice::SoundDevice() { AskSoundServer(OpenDevice); }
SoundDevice::~SoundDevice() { AskSoundServer(CloseDevice); }
}
