#pragma once

namespace engine
{
/// Plays what the Mixer adds up, for as long as it lives. On a machine without a sound card it does nothing.
class SoundDevice
{
public:
    SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    ~SoundDevice();
};
}
