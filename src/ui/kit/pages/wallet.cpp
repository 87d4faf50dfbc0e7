/*
 * Keeps the three balances in a wallet up to date, frame by frame. LateStep finds the user, lets
 * each display's Follow move its number, plays the sounds that come back, and rewrites the texts.
 * _shown holds the numbers last written and is emptied while the bar is out of sight, so the next
 * showing starts at the balance and doesn't count up to it.
 */
#include "ui/kit/pages/wallet.h"

#include "engine/scene/stage.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"
#include "ui/scenes/change_scene.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

namespace kit
{
static const RUDUser* UserWithWallet(bool inEveryScene)
{
    const DataManager* game = DataManager::Instance();
    // A plain wallet passes this test everywhere; the others are vacant in these four scenes.
    for (const SceneID scene : {SceneID::Startup, SceneID::UserCreation, SceneID::MatchDay, SceneID::EditorAndComps})
        if (!inEveryScene && engine::Stage::ActiveScene() == ChangeScene::NameOf(scene))
            return nullptr;
    return game && game->CurrentUser ? &*game->CurrentUser : nullptr;
}

/// A pop-up's wallet and the page's behind it count together, but are heard once.
static void PlayCountingSound(std::optional<SFX> sound)
{
    static std::pair<SFX, double> last;
    if (const std::pair now(sound.value_or(SFX::COUNT), engine::Time::RealSeconds());
        sound && std::exchange(last, now) != now)
        SoundManager::Get().PlaySoundEffect(*sound);
}

void Wallet::LateStep()
{
    if (const engine::Rect* bar = GetRect().Parent(); !bar || !bar->IsSeen())
        return _shown.reset();
    const RUDUser* user = UserWithWallet(_isPlain);
    GetRect().SetVacant(!user);
    if (!user)
        return;
    const View wallet = *this;
    // The flag is set only once there are listeners, so the click is attached a single time.
    if (!_isPlain && Pressed.HasListeners() && !std::exchange(_isButton, true))
        wallet.OnClick([] { Pressed.Raise(); });

    // A first showing doesn't wait, as it has no old numbers to hold.
    if (_secondsToWait > 0 && _shown)
    {
        _secondsToWait -= engine::Time::FrameSeconds();
        return;
    }
    const auto follow = [&](auto& display, int balance) {
        if (!_shown)
            display.JumpTo(balance);
        PlayCountingSound(display.Follow(balance, static_cast<float>(engine::Time::FrameSeconds())));
        return display.displayBalance;
    };
    // In the order of the part names below, which are matched by index.
    const std::array numbers = {follow(_coins, user->GetCoinBalance()), follow(_points, user->GetDPBalance()),
                                follow(_tokens, user->GetTokensBalance())};
    if (std::exchange(_shown, numbers) == numbers)
        return;
    for (int i = 0; const char* part : {"coins", "points", "tokens"})
        wallet[part].Text(engine::FormatValue(numbers[i++]).ToText("#,##0"));
}
}
