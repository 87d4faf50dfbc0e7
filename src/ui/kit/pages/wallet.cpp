#include "ui/kit/pages/wallet.h"

#include "engine/scene/stage.h"
#include "ui/kit/view.h"
#include "ui/scenes/change_scene.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

namespace kit
{
static const RUDUser* UserWithWallet()
{
    const DataManager* game = DataManager::Instance();
    for (const SceneID scene : {SceneID::Startup, SceneID::UserCreation, SceneID::MatchDay, SceneID::EditorAndComps})
        if (engine::Stage::ActiveScene() == ChangeScene::NameOf(scene))
            return nullptr;
    return game && game->CurrentUser ? &*game->CurrentUser : nullptr;
}

void Wallet::LateStep()
{
    if (const engine::Rect* bar = GetRect().Parent(); !bar || !bar->IsSeen())
        return;
    const RUDUser* user = UserWithWallet();
    GetRect().SetVacant(!user);
    if (!user)
        return;
    const View wallet = *this;
    if (Pressed.HasListeners() && !std::exchange(_isButton, true))
        wallet.OnClick([] { Pressed.Raise(); });
    const std::array balances = {user->GetCoinBalance(), user->GetDPBalance(), user->GetTokensBalance()};
    if (std::exchange(_shown, balances) == balances)
        return;
    for (int i = 0; const char* part : {"coins", "points", "tokens"})
        wallet[part].Text(engine::FormatValue(balances[i++]).ToText("N0"));
}
}
