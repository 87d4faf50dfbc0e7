#include "screens/start/load_save_game_panel.h"

#include "engine/text/text_util.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/people/avatar.h"
#include "presentation/user/flag_lists.h"
#include "screens/start/load_progress.h"
#include "screens/start/select_data_set_panel.h"
#include "show/career.h"
#include "show/start.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/panels/panel_manager.h"
#include "world/avatar_seed.h"
#include "world/persistence/data_manager.h"
#include "world/user/post_title.h"
#include "world/util/utils.h"

using engine::SmallInitial;
using engine::Terms;

namespace
{
void ShowCareer(View slate, const save_slot::Summary& career)
{
    const bool hasClub = !career.color1.empty();
    slate["club"]
        .Text(career.clubName.empty() ? Terms::Get("StartOutOfWork") : career.clubName)
        .Show(career.isReadable);
    slate["gameDate"].Text(career.gameDate ? Utils::ToDateString(*career.gameDate, "d MMM yyyy") : "?");
    slate["saveDate"].Text(Utils::ToDateString(career.written.date, "d MMM yyyy"));
    slate["who"].Style(career.isReadable ? "" : "warn");
    if (!career.isReadable)
        slate["who"].Term(career.isOfNewerGame ? "SaveTooNew" : "StartSaveDamaged");
    else if (hasClub)
        slate["who"].Term("StartNameAndRole", career.userName,
                          SmallInitial(TitleOfPost(career.role, AvatarParts::FromSeed(career.avatar).IsWoman())));
    else
        slate["who"].Text(career.userName);

    Avatar& face = slate["face"].As<Avatar>();
    career.isReadable ? face.SetFromSeed(career.avatar) : face.SetNullAvatar();
    if (slate["badge"].Show(hasClub).IsShown())
    {
        const Color first = Utils::HexToColor(career.color1);
        slate["badge"].As<ClubBadge>().SetBadge(career.badge, first, Utils::HexToColor(career.color2));
        slate["stage"].Tone(first);
    }
}
}

void LoadSaveGamePanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Load", [this](int slot) { OnLoadLocalSave(slot); });
    layout.On("NewGame", [this](int slot) { OnStartNewGame(slot); });
    layout.On("Upload", [this](int slot) { OnSaveLocalSaveToCloud(slot); });
    layout.On("LoadCloud", [this](int slot) { OnShowLoadCloudSaveWarning(slot); });
    layout.On("Settings", std::cref(Show::GameSettings));
    layout.Get("cloud", _cloud);
    _cloudChanged = _cloud->Changed.Subscribe([this] { ShowCloud(); });
}

void LoadSaveGamePanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    screen["language"].Text(FlagList::NameOfLanguage(Terms::Language()));
    screen["flag"].As<Flag>().SetLanguage(Terms::Language());
    ShowSlots();
    _cloud->AskService();
}

/// The career that was played last is the one thing to do; the second slot opens when the first is in use.
void LoadSaveGamePanel::ShowSlots()
{
    _careers = {save_slot::Summarise(1), save_slot::Summarise(2)};
    const int latest = _careers[1] && (!_careers[0] || _careers[1]->written > _careers[0]->written) ? 2 : 1;
    for (int slot = 1; slot <= DataManager::SAVE_SLOTS; ++slot)
    {
        const std::optional<save_slot::Summary>& career = _careers[slot - 1];
        const View slate = View(*this)[fmt::format("slot{}", slot)].Mode(career ? "used" : "free");
        const bool isOpen = slot == 1 || _careers[0];
        slate[career ? "usedName" : "freeName"].Term("StartSlot", slot);
        slate["freeIcon"].Icon(!isOpen ? "lock" : slot == latest ? "whistle" : "plus");
        slate["load"].Style(slot == latest ? "primary" : "");
        slate["begin"].Show(isOpen).Style(slot == latest ? "primary" : "");
        slate["freeTitle"].Term(slot == latest ? "StartFirstCareer" : "StartSlotFree");
        slate["freeHint"].Term(slot == latest ? "StartFirstCareerHint"
                               : isOpen       ? "StartSlotFreeHint"
                                              : "StartSlotLater");
        if (career)
            ShowCareer(slate, *career);
    }
}

/// A backup can always be loaded into its own slot, and into the other only while this device has no career at all.
void LoadSaveGamePanel::ShowCloud()
{
    const View screen = *this;
    const bool isDeviceEmpty = !_careers[0] && !_careers[1];
    const int ownSlot = _cloud->Backup() ? _cloud->Backup()->saveSlot : 0;
    for (int slot = 1; slot <= DataManager::SAVE_SLOTS; ++slot)
    {
        const std::optional<save_slot::Summary>& career = _careers[slot - 1];
        screen[fmt::format("slot{}", slot)]["upload"]
            .Show(CloudDataManager::IsSignedIn() && career && career->isReadable)
            .Usable(_cloud->CanBackUp());
        screen[fmt::format("loadCloud{}", slot)]
            .Term("StartLoadIntoSlot", slot)
            .Show(ownSlot == slot || (ownSlot == (slot == 1 ? 2 : 1) && isDeviceEmpty));
    }
    screen["cloud"].Show(OnlineService::Get().HasNetwork());
}

void LoadSaveGamePanel::OnLoadLocalSave(int slot)
{
    LoadProgress::Run("StartLoadingCareer",
                      [slot] { DataManager::Instance()->PostLogin(true, DataManager::GetSaveVersion(slot), slot, 1); });
}

void LoadSaveGamePanel::OnStartNewGame(int slot)
{
    if (save_slot::HasSave(slot))
        PanelManager::Get<StartNewGameWarning>()->ShowFor(slot);
    else
        Show::DataSetSelection(slot);
}

void LoadSaveGamePanel::OnShowLoadCloudSaveWarning(int slot)
{
    saveSlot = slot;
    Confirmation::Ask("StartLoadBackup", Utils::StringFormat(Terms::Get("StartLoadBackupText"), slot),
                      "StartLoadBackupDeed", [this] { OnLoadCloudSave(); });
}

void LoadSaveGamePanel::OnLoadCloudSave()
{
    if (const auto& backup = _cloud->Backup())
        LoadProgress::Run("StartLoadingCareer",
                          [&] { DataManager::Instance()->PostLogin(false, backup->saveVersion, saveSlot, 1); });
}

void LoadSaveGamePanel::OnSaveLocalSaveToCloud(int slot) { _cloud->BackUp(slot, _careers[slot - 1]->clubName); }
