#include "engine/scene/stage.h"
#include "engine/sound/sound_source.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace std::string_literals;

namespace
{
constexpr int kRate = 1000;

std::shared_ptr<const Clip> Tone(double seconds, int height = 16384)
{
    return std::make_shared<const Clip>(
        Clip{kRate, 1, std::vector<std::int16_t>(static_cast<std::size_t>(seconds * kRate), height)});
}

class Sound : public testing::Test
{
protected:
    ~Sound() override
    {
        Stage::Clear();
        Mixer::SetHasDevice(false);
        Mixer::PauseAll(false);
        SoundSource::SetListener({0, 0, 0});
    }

    static SoundSource& Play(std::shared_ptr<const Clip> clip, Node& parent = Stage::Root())
    {
        SoundSource& source = parent.AddChild("sound").Add<SoundSource>();
        source.SetClip(std::move(clip));
        source.Play();
        return source;
    }
    static void Pass(double seconds)
    {
        for (int i = 0; i < 10; ++i)
            Stage::Frame(seconds / 10);
    }
    // What a device hears by then.
    static float Heard(double seconds = 0.001)
    {
        std::vector<float> stereo(2 * static_cast<std::size_t>(seconds * kRate));
        Mixer::Mix(stereo, kRate);
        return stereo.back();
    }
};
}

TEST_F(Sound, WithoutADeviceASourcePlaysForAsLongAsItsClipTakes)
{
    Time::SetScale(4); // the speed of a match changes no sound
    SoundSource& once = Play(Tone(1));
    SoundSource& fast = Play(Tone(1));
    fast.SetPitch(2);
    SoundSource& endless = Play(Tone(1));
    endless.SetLoops(true);
    SoundSource& missing = Play(nullptr);
    EXPECT_FALSE(missing.IsPlaying());

    Pass(0.6);
    EXPECT_TRUE(once.IsPlaying());
    EXPECT_FALSE(fast.IsPlaying());
    once.Pause();
    EXPECT_FALSE(once.IsPlaying());
    Pass(5);
    once.Resume();
    EXPECT_TRUE(once.IsPlaying());
    Mixer::PauseAll(true);
    Pass(5);
    EXPECT_TRUE(once.IsPlaying());
    Mixer::PauseAll(false);
    Pass(0.5);
    EXPECT_FALSE(once.IsPlaying());
    EXPECT_TRUE(endless.IsPlaying());
    Time::SetScale(1);
}

TEST_F(Sound, TheDeviceHearsAllVoicesByVolumeAndDistance)
{
    Mixer::SetHasDevice(true);
    const auto tone = Tone(2);
    SoundSource& near = Play(tone);
    SoundSource& far = Play(tone);
    near.SetVolume(0.5f);
    far.SetPosition({0, 0, 6});
    EXPECT_FLOAT_EQ(Heard(0.3), 0.5f * 0.5f + 0.5f * 0.25f);
    far.SetPosition({0, 0, 9});
    EXPECT_FLOAT_EQ(Heard(0.3), 0.25f);

    near.SetIgnoresPause(true);
    far.SetPosition({0, 0, 0});
    Mixer::PauseAll(true);
    EXPECT_FLOAT_EQ(Heard(0.3), 0.25f);
    Mixer::PauseAll(false);

    Pass(10);
    EXPECT_TRUE(near.IsPlaying()) << "with a device only what was heard counts";
    near.GetNode().DestroyNow();
    EXPECT_FLOAT_EQ(Heard(0.3), 0.5f);
    Heard(2);
    EXPECT_FALSE(far.IsPlaying());
    EXPECT_EQ(Heard(), 0);
}

TEST_F(Sound, DiesAwayHoweverItEndsAndStaysAway)
{
    const std::function<void(SoundSource&)> ends[] = {
        [](SoundSource& sound) { sound.Stop(); },
        [](SoundSource& sound) { sound.Pause(); },
        [](SoundSource& sound) { sound.SetVolume(0); },
        [](SoundSource& sound) { sound.GetNode().DestroyNow(); },
        [](SoundSource& sound) {
            Mixer::PauseAll(true);
            sound.Stop();
        },
    };
    Mixer::SetHasDevice(true);
    for (const auto& end : ends)
    {
        SoundSource& sound = Play(Tone(0.15));
        sound.SetLoops(true);
        float before = Heard(), greatestLeap = 0;
        EXPECT_EQ(before, 0.5f);
        end(sound);
        for (int i = 0; i < kRate; ++i)
        {
            const float now = Heard();
            greatestLeap = std::max(greatestLeap, std::abs(now - before));
            before = now;
        }
        EXPECT_LT(greatestLeap, 0.01f);
        Mixer::PauseAll(false);
        EXPECT_EQ(Heard(0.1), 0);
    }
}

TEST_F(Sound, AClickIsHeardThoughItLeadsToAnotherScene)
{
    Mixer::SetHasDevice(true);
    Stage::Register("Next", [](Node&) {});
    Play(Tone(0.1));
    Stage::Load("Next");
    Pass(0.1);
    EXPECT_GT(Heard(0.05), 0.3f);
    EXPECT_EQ(Heard(0.1), 0);

    Play(Tone(1));
    Mixer::SetHasDevice(false);
    Stage::Clear();
    Mixer::SetHasDevice(true);
    EXPECT_EQ(Heard(), 0) << "another device knows nothing of it";
}

TEST_F(Sound, SurvivorsPlayOnThroughASceneChange)
{
    Stage::Register("Next", [](Node&) {});
    Ref<SoundSource> cue = Play(Tone(10));
    Ref<SoundSource> music = Play(Tone(10), Stage::Survivors());
    Stage::Load("Next");
    Pass(0.1);
    EXPECT_FALSE(cue);
    ASSERT_TRUE(music);
    EXPECT_TRUE(music->IsPlaying());
    music->GetNode().SetOn(false);
    EXPECT_FALSE(music->IsPlaying());
}

TEST_F(Sound, ReadsPlainWavFilesAndRefusesOthers)
{
    std::string file = "RIFF\x30\0\0\0WAVEfmt \x10\0\0\0\x01\0\x02\0\x02\0\0\0\x08\0\0\0\x04\0\x10\0"
                       "LIST\x01\0\0\0?\0data\x08\0\0\0\x01\0\xff\xff\0\x80\x02\0"s;
    const auto read = [&] { return Clip::FromWav({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()}); };
    const Clip clip = read();
    EXPECT_EQ(clip.samples, (std::vector<std::int16_t>{1, -1, -32768, 2}));
    EXPECT_EQ(clip.Seconds(), 1);

    file.resize(file.size() - 3); // cut off: whole pairs remain
    EXPECT_EQ(read().Length(), 1u);
    file[20] = 3;
    EXPECT_THROW(read(), std::runtime_error);
    file.resize(15);
    EXPECT_THROW(read(), std::runtime_error);
}

TEST_F(Sound, BeginsAfterADelayInSamplesWhateverTheRateOfItsClip)
{
    SoundSource& whistle = Play(Tone(0.2));
    whistle.Play(22'050);
    Pass(0.45);
    EXPECT_EQ(Heard(), 0);
    Pass(0.1);
    EXPECT_GT(Heard(), 0);
    Pass(0.2);
    EXPECT_FALSE(whistle.IsPlaying());
}
