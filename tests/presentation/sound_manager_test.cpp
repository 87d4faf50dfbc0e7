#include "presentation/sound/sound_manager.h"

#include "engine/core/enum_names.h"
#include "engine/storage/settings.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/ui_test.h"
#include "presentation/presentation.h"

namespace
{
class Sounds : public UiTest
{
protected:
    ~Sounds() override { engine::Settings::DeleteAll(); }

    static SoundManager& Manager() { return SoundManager::Get(); }
    static void Record(SFX sound, double seconds)
    {
        Manager().m_claps[static_cast<int>(sound)].m_clip = std::make_shared<const engine::Clip>(
            engine::Clip{100, 1, std::vector<std::int16_t>(static_cast<int>(seconds * 100), 1)});
    }
    void Wait(double seconds)
    {
        for (int i = 0; i < 20; ++i)
            Frame(seconds / 20);
    }
};
}

TEST_F(Sounds, EachIsThereSoftAndWithoutAClick)
{
    for (int id = 0; id < static_cast<int>(SFX::COUNT); ++id)
    {
        const std::string name = engine::NameOf(static_cast<SFX>(id));
        if (name.starts_with("com"))
            continue;
        const auto clip = engine::Clip::Find(name);
        ASSERT_TRUE(clip) << name;
        const auto [lowest, highest] = std::ranges::minmax(clip->samples);
        const int peak = std::max<int>(-lowest, highest);
        EXPECT_TRUE(peak > 1500 && peak < 24000) << name << " " << peak;
        // It comes out of silence and goes back there, or to its own start, without a leap.
        EXPECT_LT(std::max(std::abs(clip->samples.front()), std::abs(clip->samples.back())), peak / 12) << name;
    }
}

// The power of its loudest moment on a laptop, whose loudspeaker gives little below 400 hertz.
static double OnALaptop(SFX sound)
{
    const std::shared_ptr<const engine::Clip> clip = engine::Clip::Find(engine::NameOf(sound));
    const double share = 6.283 * 400 / clip->rate, moment = 0.2 * clip->rate;
    double deep = 0, lessDeep = 0, power = 0, most = 0;
    for (const double sample : clip->samples)
    {
        deep += share * (sample - deep);
        lessDeep += share * (sample - deep - lessDeep);
        power += (std::pow(sample - deep - lessDeep, 2) - power) / moment;
        most = std::max(most, power);
    }
    return most;
}

TEST_F(Sounds, NothingInAMatchIsLouderThanAGoalOrLostInTheCrowd)
{
    constexpr double kClearly = 1.5;
    const double goal = OnALaptop(SFX::GoalCheer), crowd = OnALaptop(SFX::crowdambient);
    for (const SFX sound : {SFX::BallKick, SFX::BallPost, SFX::NetWhoosh, SFX::whistle, SFX::endwhistle, SFX::winclaps,
                            SFX::boos, SFX::CrowdAngry, SFX::CrowdDisappointed1, SFX::CrowdDisappointed2,
                            SFX::CrowdDisappointed3, SFX::Crowdclaps, SFX::CrowdDrums, SFX::Crowdchants, SFX::CrowdLa})
    {
        EXPECT_LT(OnALaptop(sound), goal / kClearly) << engine::NameOf(sound);
        EXPECT_GT(OnALaptop(sound), crowd * kClearly) << engine::NameOf(sound);
    }
}

TEST_F(Sounds, MusicStartsWithTheNextFrameOutlivesScenesAndObeysItsOwnSwitch)
{
    Manager().ToggleSFX(false);
    Manager().PlayMusic(SFX::musicintro);
    EXPECT_FALSE(Manager().IsSoundEffectPlaying(SFX::musicintro));
    Frame();
    const engine::Ref<engine::SoundSource> music = engine::Stage::Survivors().GetBelow<engine::SoundSource>();
    ASSERT_TRUE(music);
    EXPECT_EQ(music->Volume(), 1);

    Manager().PauseMusic(true); // the telephone rings
    Frame();
    EXPECT_FALSE(music->IsPlaying());
    Manager().PauseMusic(false);
    EXPECT_TRUE(music->IsPlaying());

    const engine::SoundSource* beforeTheMatch = Manager().PlaySoundEffect(SFX::Prematchmusic, {.loops = true});
    Manager().ToggleMusic(false);
    Manager().PlayMusic(SFX::musicintro);
    Frame();
    ASSERT_TRUE(music && beforeTheMatch);
    EXPECT_EQ(music->Volume() + beforeTheMatch->Volume(), 0);

    Manager().StopSoundEffect(SFX::musicintro);
    Frame();
    EXPECT_FALSE(Manager().IsSoundEffectPlaying(SFX::musicintro));

    engine::Stage::Clear(); // the next run of the game
    EXPECT_FALSE(Manager().m_bMusicEnabled || Manager().m_bSFXEnabled);
}

TEST_F(Sounds, AnEffectHoldsItsSlotForTwiceItsLengthEvenWhenSwitchedOff)
{
    Record(SFX::boos, 3);
    Manager().ToggleSFX(false);
    EXPECT_FALSE(Manager().PlaySoundEffect(SFX::boos));
    EXPECT_EQ(engine::Stage::Find<engine::SoundSource>()->Volume(), 0);
    Wait(5.5);
    EXPECT_TRUE(Manager().IsSoundEffectPlaying(SFX::boos));
    Wait(1);
    EXPECT_FALSE(Manager().IsSoundEffectPlaying(SFX::boos));
    EXPECT_FALSE(Manager().PlaySoundEffect(SFX::COUNT));

    Manager().DisableAllVO(true);
    Manager().PlaySpeech(SFX::boos, 0, true);
    EXPECT_FALSE(Manager().IsVOPlaying());
}

TEST_F(Sounds, OnlyTheNewestLineOfCommentaryWaitsAndNobodyWaitsForASilentOne)
{
    EXPECT_FALSE(Manager().PlayCommentary(SFX::com12, false));
    EXPECT_FALSE(Manager().IsCommentaryPlaying());

    for (const SFX line : {SFX::com3, SFX::com4, SFX::com5, SFX::com6})
        Record(line, 1);
    EXPECT_TRUE(Manager().PlayCommentary(SFX::com3, true));
    Manager().PlayCommentary(SFX::com4, true);
    Manager().PlayCommentary(SFX::com5, true);
    Manager().PlayCommentary(SFX::com6, false);
    Wait(1.5);
    EXPECT_TRUE(Manager().IsSoundEffectPlaying(SFX::com5));
    EXPECT_FALSE(Manager().IsSoundEffectPlaying(SFX::com4) || Manager().IsSoundEffectPlaying(SFX::com6));
}

TEST_F(Sounds, ControlsClickUnlessTheyAreOffOrHaveASoundOfTheirOwn)
{
    RegisterPresentation();
    engine::Node& screen = Build(R"(<panel><column place="fill">
        <button id="off" text="A" usable="no"/> <toggle id="toggle" text="B"/>
        <button id="own" text="C" class="CommonButtonFunctions" sound="uiAccept"/> </column></panel>)");
    Tap(Find<engine::Control>(screen, "off"));
    Tap(Find<engine::Control>(screen, "own"));
    EXPECT_TRUE(Manager().IsSoundEffectPlaying(SFX::uiAccept));
    EXPECT_FALSE(Manager().IsSoundEffectPlaying(SFX::buttonclick));
    Tap(Find<engine::Control>(screen, "toggle"));
    EXPECT_TRUE(Manager().IsSoundEffectPlaying(SFX::buttonclick));
}
