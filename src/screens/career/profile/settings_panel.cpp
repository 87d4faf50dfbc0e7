#include "screens/career/profile/settings_panel.h"

#include "career/creation/user_creation.h"
#include "engine/device/device.h"
#include "messages/ticker_tape_list.h"
#include "online/cloud_data_manager.h"
#include "online/support.h"
#include "presentation/sound/sound_manager.h"
#include "presentation/user/flag_lists.h"
#include "show/career.h"
#include "show/hub.h"
#include "ui/panels/panel_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
enum Audio { AllAudio, SfxOnly, NoAudio }; // in the order of the layout

RUDUser* UserIfAny() { return DataManager::Instance()->CurrentUser; }

void OnChangeAudio(int audio)
{
    SoundManager& sound = SoundManager::Get();
    sound.ToggleSFX(audio != NoAudio);
    sound.ToggleMusic(audio == AllAudio);
    sound.SaveChanges();
}

void OnDeleteUserData()
{
    const DialogueSpeaker speaker = MyClub() ? DialogueSpeaker(MyClub()) : DialogueSpeaker(Utils::GetRandomAgent());
    TickerTapeList::NewMessage(speaker, TickerTapePanelType::DeleteDataMsg, "Back", "AGREE", TickerTapeList::kFirst);
}

/// An earlier answer stands when this request fails.
void AskForAccount(BasePanel& panel, AccountInfo& account, std::function<void()> show)
{
    show();
    if (CloudDataManager::IsSignedIn())
        OnlineService::Get().GetAccountInfo(
            [alive = engine::Ref<BasePanel>(&panel), &account, show](const Reply<AccountInfo>& reply) {
                if (!alive || !reply)
                    return;
                account = *reply;
                show();
            });
}
}

void SettingsPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Audio", OnChangeAudio);
    layout.On("Speed", [](int speed) { User().matchSpeed = static_cast<MatchSpeed>(speed); });
    layout.On("Highlights", [this] {
        User().highlightMode =
            View(*this)["highlights"].IsOn() ? RUDUser::HighlightMode::On : RUDUser::HighlightMode::Off;
    });
    layout.On("UserInfo", [] { PanelManager::Open<UserInfoPanel>(); });
    layout.On("DeleteUserData", [] { OnDeleteUserData(); });
    layout.On("SaveAndQuit", [] { Restart::SaveAndQuitToTitle(); });
    layout.On("Graphics", std::cref(Show::GraphicsSettings));
    layout.On("Duties", std::cref(Show::MyDuties));
    layout.On("SupportCode", std::cref(Show::DebugMenu));
    layout.On("BackUp", [this] {
        _cloud->BackUp(DataManager::Instance()->currentSaveSlot, MyClub() ? MyClub()->_clubName : "",
                       Restart::SaveOrSayWhyNot);
    });
    layout.Get("cloud", _cloud);
    _cloudChanged = _cloud->Changed.Subscribe([this] { ShowAccount(); });
}

void SettingsPanel::ShowAccount()
{
    const View screen = *this;
    const bool isSignedIn = CloudDataManager::IsSignedIn();
    screen["cloud"].Show(OnlineService::Get().HasNetwork());
    screen["backUp"]
        .Show(UserIfAny() && DataManager::Instance()->CanBeSaved() && isSignedIn)
        .Usable(_cloud->CanBackUp());
    screen["deleteAccount"].Show(UserIfAny() && isSignedIn);
    screen["account"].Text(CloudDataManager::backendPlayerID).Show(isSignedIn);
}

void SettingsPanel::BringIn(bool calledByManager)
{
    RefreshingPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _cloud->AskService();
    AskForAccount(*this, _account, [] {});
}

void SettingsPanel::RefreshPanel()
{
    const View screen = *this;
    const SoundManager& sound = SoundManager::Get();
    const RUDUser* user = UserIfAny();
    screen["page"].Mark("playing", user).Mark("saved", user && DataManager::Instance()->CanBeSaved());
    screen["supportCode"].Show(Support::HasCodes());
    screen["audio"].Choose(!sound.m_bSFXEnabled ? NoAudio : sound.m_bMusicEnabled ? AllAudio : SfxOnly);
    FlagList::Languages(screen["language"]);
    ShowLinks();
    if (!user)
        return;
    screen["duties"].Show(MyClub());
    screen["speed"].Choose(static_cast<int>(user->matchSpeed));
    screen["highlights"].Switch(user->highlightMode == RUDUser::HighlightMode::On);
    FlagList::Countries(screen["country"], UserCreation::kPreferredCountries, user->_prefCountry,
                        [](Country country) { User()._prefCountry = country; });
}

void SettingsPanel::ShowLinks()
{
    using enum Support::Address;
    using Link = std::pair<Support::Address, const char*>;
    std::vector<Link> links = {{Mail, "SettingsAskSupport"},
                               {Forum, "HelpForum"},
                               {SocialPage, "HelpSocialPage"},
                               {SocialFeed, "HelpSocialFeed"},
                               {Privacy, "SettingsPrivacy"}};
    std::erase_if(links, [](const Link& link) { return !Support::Has(link.first); });
    View(*this)["links"].Show(!links.empty()).Rows(links, [this](View row, const Link& link) {
        row.Term(link.second).Icon(link.first == Mail ? "mail" : "globe");
        row.OnClick(
            [this, address = link.first] { address == Mail ? Support::AskForHelp(_account) : Support::Open(address); });
    });
}

void UserInfoPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("SendEmail", [this] { Support::AskForHelp(_account); });
}

void UserInfoPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        AskForAccount(*this, _account, [this] { ShowUserInfo(); });
}

void UserInfoPanel::ShowUserInfo()
{
    using engine::Device;
    const RUDUser& user = User();
    const bool hasAccount = !_account.playerID.empty();
    std::vector<View::Fact> facts = {
        {"InfoVersion", Device::GameVersion()},
        {"InfoDevice", Device::Model()},
        {"InfoSystem", Device::OperatingSystem()},
        {"InfoMemory", Utils::StringFormat(engine::Terms::Get("InfoMegabytes"), Device::MemoryMB())},
        {"InfoCoins", engine::FormatValue(user._coins).ToText("#,##0")},
        {"InfoDirectorPoints", user._directorsPoints},
        {"ProfileReputation", engine::FormatValue(user.GetReputation(false)).ToText("0.0")},
        {"InfoLevel", user.GetXPLevel()}};
    if (hasAccount)
        facts.insert(facts.begin(), {{"InfoAccount", _account.playerID}, {"InfoTitleAccount", _account.titlePlayerID}});
    View(*this)["facts"].Facts(facts);
    View(*this)["email"].Show(hasAccount && Support::Has(Support::Address::Mail));
}
