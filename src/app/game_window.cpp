#include "app/game_window.h"

#include "app/screens.h"
#include "engine/device/device.h"
#include "engine/display/pictures.h"
#include "engine/display/renderer.h"
#include "engine/display/sound_device.h"
#include "engine/display/window.h"
#include "engine/scene/screenshot.h"
#include "engine/scene/stage.h"
#include "engine/space/rehearsal.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/pointer.h"
#include "show/hub.h"
#include "ui/scenes/change_scene.h"

#include <chrono>

using namespace engine;

namespace
{
using Clock = std::chrono::steady_clock;

constexpr double kLongestFrame = 0.25; // after a long pause the game goes on where it was
constexpr double kSecondsBetweenRefreshes = 0.5;
constexpr double kMostSecondsUnseen = 60; // a save that fails keeps no game open that nobody can see any more

// Whoever works on a layout or the theme sees it at once.
void RefreshWhatWasSaved()
{
    static double next = 0;
    if (Time::RealSeconds() < next)
        return;
    next = Time::RealSeconds() + kSecondsBetweenRefreshes;
    Layout::Refresh();
}
}

void PlayInWindow()
{
    Window window({.title = "Corvallen", .icon = "start/crest"});
    Renderer renderer;
    space::Rehearsal::Hold(true);
    const SoundDevice sound;
    const bool isPlayed = Stage::ActiveScene().empty();
    if (isPlayed)
    {
        // An update of the game takes nothing from whoever is playing.
        Files::HoldShipped();
        Layout::ReadAll(); // some write into the files themselves
        ChangeScene::GoToScene(SceneID::Startup);
    }

    DrawList list;
    const Screenshot screenshot([&](const std::filesystem::path& file) {
        renderer.Draw(list, window.Width(), window.Height(), Theme::Get("ground")); // what was shown can't be read
        renderer.ReadBack(window.Width(), window.Height()).WritePng(file, Image::Channels::Opaque);
    });
    Clock::time_point last = Clock::now();
    double secondsUnseen = 0;
    while (!Device::IsQuitting() && secondsUnseen < kMostSecondsUnseen)
    {
        if (!window.TakeInput())
            Show::QuitWarning();
        const Clock::time_point now = Clock::now();
        const double seconds = std::min(std::chrono::duration<double>(now - last).count(), kLongestFrame);
        last = now;
        secondsUnseen += window.IsLost() ? seconds : 0;
        if (!isPlayed)
            RefreshWhatWasSaved();
        Pointer::Deliver();
        Stage::Frame(seconds, [&] {
            if (window.IsLost())
                return window.Rest();
            Screens::Draw(list);
            const Color ground = Theme::Get("ground");
            renderer.Rehearse(window.Width(), window.Height());
            if (!window.NeedsPicture() && renderer.HasDrawn(list, window.Width(), window.Height(), ground))
                return window.Rest();
            renderer.Draw(list, window.Width(), window.Height(), ground);
            window.Show();
        });
    }
    space::Rehearsal::Hold(false);
    Stage::Clear();
    window.Remember();
    Settings::Save();
}
