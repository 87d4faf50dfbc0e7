#include "presentation/user/backup_card.h"

#include "show/account.h"
#include "show/notices.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

using engine::Terms;

static std::string ClubAndDay(const CloudDataManager::CloudSave& backup)
{
    const std::string& club = backup.club.empty() ? Terms::Get("StartOutOfWork") : backup.club;
    return Utils::StringFormat(Terms::Get("BackupClubAndDay"), club, backup.gameDate);
}

void BackupCard::Bind(engine::Binder& layout)
{
    layout.On("Connect", [this] { _state == State::LoggedOut ? Show::Login() : AskService(); });
    layout.On("LogIn", std::cref(Show::LoginEmail));
    layout.On("CreateAccount", std::cref(Show::CreateAccount));
    layout.On("DeleteCloud", [this] {
        Confirmation::Ask("BackupDeleteTitle", Terms::Get("BackupDeleteText"), "BackupDelete",
                          [this] { OnDeleteCloudSave(); });
    });
}

void BackupCard::Created()
{
    _accountChanged = CloudDataManager::accountChanged.Subscribe([this] { AskService(); });
    _connected = CloudDataManager::internetConnectionEstablished.Subscribe([this] {
        if (std::exchange(_isOffline, false))
            AskService();
    });
}

void BackupCard::AskService()
{
    _state = CloudDataManager::IsSignedIn() ? State::Asking : State::LoggedOut;
    _backup.reset();
    if (!CloudDataManager::hasLinkedEmailAddress)
        _email.clear();
    const auto isAwaited = [self = engine::Ref<BackupCard>(this), question = ++_question] {
        return self && self->_question == question;
    };
    Refresh();
    if (_state == State::LoggedOut)
        return;

    CloudDataManager::DoesCloudSaveExist([this, isAwaited](const auto& backup) {
        const bool isOffline = !backup && backup.refusal.code == Refusal::Offline;
        CloudDataManager::SetInternetAvailable(!isOffline);
        if (!isAwaited())
            return;
        _isOffline = isOffline;
        _state = backup ? State::Answered : CloudDataManager::IsSignedIn() ? State::Unreachable : State::LoggedOut;
        _backup = backup.value_or(std::nullopt);
        _report = backup.refusal.report;
        Refresh();
    });
    OnlineService::Get().GetAccountInfo([this, isAwaited](const Reply<AccountInfo>& account) {
        if (!account || !isAwaited())
            return;
        CloudDataManager::CheckForEmailLogin(*account);
        _email = account->email;
        Refresh();
    });
}

void BackupCard::Refresh()
{
    const View card = *this;
    const bool isConnected = _state == State::Asking || _state == State::Answered;
    const View what = card["what"], when = card["when"].Text("").Style("");
    if (IsBusy())
        what.Term(_isDeleting ? "BackupDeleting" : "SavingGamePlain");
    else if (_backup)
        what.Text(ClubAndDay(*_backup));
    else
        what.Term(_state == State::Answered ? "BackupNone" : isConnected ? "BackupLooking" : "BackupNotConnected");
    if (_state == State::Unreachable)
        when.Text(_report).Style("warn");
    else if (_backup && !IsBusy())
        when.Term("BackupMadeOn", _backup->saveDate);
    card.Mark("without", CanBackUp() && !_backup);
    card["sign"].Icon(IsBusy() ? "hourglass" : _backup ? "check" : isConnected ? "cloud" : "alert");
    card["sign"].Style(_backup && !IsBusy() ? "good" : "muted");

    if (const std::string address = OnlineService::Get().Address(); address.empty())
        card["where"].Term("BackupKeptHere");
    else
        card["where"].Term("BackupKeptAt", address);
    const std::string& player = CloudDataManager::backendPlayerID;
    card["who"].Show(isConnected && !player.empty());
    card["who"].Term("AccountNumber", _email.empty() ? player : player + " - " + _email);

    card["connect"].Show(!isConnected).Term(_state == State::LoggedOut ? "AccountConnect" : "AccountTryAgain");
    card["createAccount"].Show(isConnected && !CloudDataManager::hasLinkedEmailAddress);
    card["logIn"].Show(isConnected).Term(CloudDataManager::hasLinkedEmailAddress ? "AccountSwitch" : "AccountLogIn");
    card["deleteCloud"].Show(_backup.has_value());
    card["buttons"].Usable(!IsBusy());
    Changed.Raise();
}

/// The outcome is told wherever the user is by then.
void BackupCard::BackUp(int slot, const std::string& club, std::function<bool()> prepare)
{
    const auto upload = [this, slot, prepare] {
        if (prepare && !prepare())
            return;
        CloudDataManager::UploadSaveFilesToCloud(
            slot, [] { Toast::Show(Terms::Get("CloudSaveUploadSuccessful")); },
            [](const std::string& report) { Show::Notification(Terms::Get("BackupNotMade"), report, true); });
        Refresh();
    };
    if (_backup && (_backup->saveSlot != slot || _backup->club != club))
        Confirmation::Ask("BackupReplaceTitle",
                          Utils::StringFormat(Terms::Get("BackupReplaceText"), ClubAndDay(*_backup)), "BackupReplace",
                          upload);
    else
        upload();
}

void BackupCard::OnDeleteCloudSave()
{
    _isDeleting = true;
    Refresh();
    CloudDataManager::DeleteCloudSaveFiles([self = engine::Ref<BackupCard>(this)](const Reply<>& deleted) {
        if (!deleted)
            Show::Notification(Terms::Get("BackupNotDeleted"), deleted.refusal.report, true);
        if (!self)
            return;
        self->_isDeleting = false;
        self->Refresh();
    });
}
