#include "screens/start/load_save_game_panel.h"

#include "engine/core/settings.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/people/avatar.h"
#include "presentation/user/flag_lists.h"
#include "screens/start/load_progress.h"
#include "screens/start/select_data_set_panel.h"
#include "show/account.h"
#include "show/career.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/panels/cue_buttons.h"
#include "ui/panels/panel_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
bool CanBackUp() { return CloudDataManager::IsSignedIn() && CloudDataManager::internetAvailable; }

std::string ClubOrNone(const std::string& club) { return club.empty() ? Terms::Get("StartOutOfWork") : club; }

void ShowCareer(View slate, const save_slot::Summary& career)
{
    const bool hasClub = !career.color1.empty();
    slate["club"].Text(ClubOrNone(career.clubName));
    slate["gameDate"].Text(career.gameDate ? Utils::ToDateString(*career.gameDate, "d MMM yyyy") : "?");
    slate["saveDate"].Text(Utils::ToDateString(career.written.date, "d MMM yyyy"));
    slate["who"].Style(career.isReadable ? "" : "warn");
    if (!career.isReadable)
        slate["who"].Term("StartSaveDamaged");
    else if (hasClub)
        slate["who"].Term("StartNameAndRole", career.userName, Utils::GetRoleString(career.role));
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

template <class Answer>
auto LoadSaveGamePanel::WhileAlive(Answer answer)
{
    return [self = engine::Ref<LoadSaveGamePanel>(this), answer](const auto&... news) {
        if (self)
            answer(news...);
    };
}

void LoadSaveGamePanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Load", [this](int slot) { OnLoadLocalSave(slot); });
    layout.On("NewGame", [this](int slot) { OnStartNewGame(slot); });
    layout.On("Upload", [this](int slot) { OnSaveLocalSaveToCloud(slot); });
    layout.On("LoadCloud", [this](int slot) { OnShowLoadCloudSaveWarning(slot); });
    layout.On("DeleteCloud", [this] {
        Confirmation::Ask("StartDeleteBackup", Terms::Get("StartDeleteBackupText"), "StartDeleteBackupDeed",
                          [this] { OnDeleteCloudSave(); });
    });
    OnCue(layout, "Settings", Show::GameSettings);
    OnCue(layout, "CreateAccount", Show::CreateAccount);
}

/// An upload that was left unfinished is cleared away, once a visit.
void LoadSaveGamePanel::Created()
{
    _service += CloudDataManager::uploadFailed.Subscribe([this] {
        if (!std::exchange(_hasAborted, true))
            CloudDataManager::AbortUploadsOnError();
    });
}

void LoadSaveGamePanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    screen["language"].Text(FlagList::NameOfLanguage(Terms::Language()));
    screen["flag"].As<Flag>().SetLanguage(Terms::Language());
    screen["account"].Text("");
    _hasAborted = false;
    _cloudSave.reset();
    ShowSlots();
    if (!_isBusy)
        ShowStatus("", false);
    AskService();
}

/// The career that was played last is the one thing to do; the second slot opens when the first is in use.
void LoadSaveGamePanel::ShowSlots()
{
    const std::optional<save_slot::Summary> careers[] = {save_slot::Summarise(1), save_slot::Summarise(2)};
    const int latest = careers[1] && (!careers[0] || careers[1]->written > careers[0]->written) ? 2 : 1;
    for (int slot = 1; slot <= DataManager::SAVE_SLOTS; ++slot)
    {
        const std::optional<save_slot::Summary>& career = careers[slot - 1];
        const View slate = View(*this)[fmt::format("slot{}", slot)].Mode(career ? "used" : "free");
        const bool isOpen = slot == 1 || careers[0];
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
    const bool isDeviceEmpty = !save_slot::HasSave(1) && !save_slot::HasSave(2);
    const int ownSlot = _cloudSave ? _cloudSave->saveSlot : 0;
    for (int slot = 1; slot <= DataManager::SAVE_SLOTS; ++slot)
    {
        const View slate = screen[fmt::format("slot{}", slot)];
        slate["upload"].Show(CanBackUp());
        for (const char* button : {"load", "begin", "again", "upload"})
            slate[button].Usable(!_isBusy);
        screen[fmt::format("loadCloud{}", slot)]
            .Term("StartLoadIntoSlot", slot)
            .Show(ownSlot == slot || (ownSlot == (slot == 1 ? 2 : 1) && isDeviceEmpty));
    }
    screen["cloud"].Show(CanBackUp() || _cloudSave);
    screen["cloudButtons"].Usable(!_isBusy);
    screen["deleteCloud"].Show(_cloudSave.has_value());
    screen["createAccount"].Show(!CloudDataManager::hasLinkedEmailAdress && Show::CreateAccount.IsAnswered());
    if (_cloudSave)
        screen["backup"].Term("StartBackup", ClubOrNone(_cloudSave->club), _cloudSave->gameDate, _cloudSave->saveDate);
    else
        screen["backup"].Term("StartNoBackup");
}

void LoadSaveGamePanel::AskService()
{
    if (!CloudDataManager::IsSignedIn())
        return;
    const auto hearOfConnection = [this](bool isThere) {
        return WhileAlive([this, isThere] {
            CloudDataManager::SetInternetAvailable(isThere);
            ShowCloud();
        });
    };
    if (!CloudDataManager::internetAvailable)
        CloudDataManager::CheckInternetConnection(hearOfConnection(true), hearOfConnection(false));

    const auto hearOfBackup = WhileAlive([this](const auto&... backup) {
        _cloudSave = std::optional<CloudDataManager::CloudSave>(backup...);
        ShowCloud();
    });
    CloudDataManager::DoesCloudSaveExist(hearOfBackup, hearOfBackup);
    OnlineService::Get().GetAccountInfo(WhileAlive([this](const Reply<AccountInfo>& account) {
        if (!account)
            return;
        CloudDataManager::CheckForEmailLogin(*account);
        View(*this)["account"].Text(account->playerID + (account->email.empty() ? "" : " - " + account->email));
        ShowCloud();
    }));
}

void LoadSaveGamePanel::ShowStatus(const std::string& status, bool isBusy, bool isError)
{
    _isBusy = isBusy;
    View(*this)["status"].Text(status).Style(isError ? "bad" : "");
    ShowCloud();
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
    if (_cloudSave)
        LoadProgress::Run("StartLoadingCareer",
                          [this] { DataManager::Instance()->PostLogin(false, _cloudSave->saveVersion, saveSlot, 1); });
}

void LoadSaveGamePanel::OnSaveLocalSaveToCloud(int slot)
{
    if (_isBusy)
        return;
    ShowStatus(Terms::Get("SavingGamePlain"), true);
    const auto succeeded = [this, slot] {
        _cloudSave = {Utils::ToDateString(Date::Today(), "d"), engine::Settings::GetText(save_slot::ClubKey(slot)),
                      engine::Settings::GetText(save_slot::GameDateKey(slot)), DataManager::GetSaveVersion(slot), slot};
        ShowStatus(Terms::Get("CloudSaveUploadSuccessful"), false);
    };
    const auto failed = [this](const std::string& report) {
        engine::Log::Warning("OnUploadFailed - {}", report);
        ShowStatus(report, false, true);
    };
    CloudDataManager::UploadSaveFilesToCloud(slot, WhileAlive(succeeded), WhileAlive(failed));
}

void LoadSaveGamePanel::OnDeleteCloudSave()
{
    ShowStatus(Terms::Get("StartDeletingBackup"), true);
    CloudDataManager::DeleteCloudSaveFiles(WhileAlive([this] {
        ShowStatus("", false);
        AskService();
    }));
}
