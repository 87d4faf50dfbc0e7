#include "screens/hub/menus/options.h"

#include "career/desk/user_requests.h"
#include "engine/text/terms.h"
#include "online/support.h"
#include "show/notices.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Screen;

std::string OptionsPanel::LastSaveInWords()
{
    const RUDUser& user = User();
    const std::optional<engine::Date> day = engine::Date::Parse(user._gameDate); // as it was saved or loaded
    if (user.lastSaveDate.empty() || !day)
        return engine::Terms::Get("HubNeverSaved");
    return Utils::StringFormat(engine::Terms::Get("HubLastSaved"), Utils::ToLongDateString(*day));
}

void OptionsPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Save", std::cref(Show::NotifiedSave));
    layout.On("Restart", [this] {
        Dismiss();
        UserRequests::RestartGame();
    });
    layout.On("SaveAndQuit", [] { Restart::SaveAndQuitToTitle(); });
    layout.On("Quit", [] { Restart::QuitToTitle(); });
    layout.On("Feedback", [] { Support::Open(Support::Address::Mail); });
}

void OptionsPanel::RefreshPanel()
{
    View(*this).Mode(DataManager::Instance()->CanBeSaved() ? "going-on" : "over")["lastSave"].Text(LastSaveInWords());
    View(*this)["feedback"].Show(Support::Has(Support::Address::Mail));
}

std::vector<Screen::Mode> GraphicsSettingsPanel::AvailableResolutions()
{
    std::vector<Screen::Mode> modes;
    for (const Screen::Mode& mode : Screen::Modes())
        if (mode.width >= 800 && mode.height >= 600 && std::ranges::find(modes, mode) == modes.end())
            modes.push_back(mode);
    if (std::ranges::find(modes, Screen::Current()) == modes.end())
        modes.insert(modes.begin(), Screen::Current());
    return modes;
}

void GraphicsSettingsPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Resolution", [this](int index) { Screen::Choose(_modes.at(index)); });
    layout.On("FullScreen", [this] { Screen::SetFullScreen(View(*this)["fullScreen"].IsOn()); });
    _resized = Screen::Resized.Subscribe([this] { ShowScreen(); });
}

void GraphicsSettingsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    ShowScreen();
}

void GraphicsSettingsPanel::ShowScreen()
{
    _modes = AvailableResolutions();
    const View screen = *this;
    screen["fullScreen"].Switch(Screen::IsFullScreen());
    screen["resolutions"]
        .Options(_modes,
                 [](const Screen::Mode& mode) {
                     return fmt::format("{} × {}, {} Hz", mode.width, mode.height, mode.refreshRate);
                 })
        .Choose(static_cast<int>(std::ranges::find(_modes, Screen::Current()) - _modes.begin()));
}

void HelpPanel::RefreshPanel()
{
    using enum Support::Address;
    using Link = std::pair<Support::Address, const char*>;
    std::vector<Link> links = {
        {Mail, "HelpWriteToUs"}, {Forum, "HelpForum"}, {SocialPage, "HelpSocialPage"}, {SocialFeed, "HelpSocialFeed"}};
    std::erase_if(links, [](const Link& link) { return !Support::Has(link.first); });
    const View screen = *this;
    screen["job"].Show(!User().OwnsHisClub()); // nobody can sack him
    screen["community"].Show(!links.empty());
    screen["links"].Rows(links, [](View row, const Link& link) {
        row.Term(link.second).Icon(link.first == Mail ? "mail" : "globe");
        row.OnClick([address = link.first] { Support::Open(address); });
    });
}

void DebugPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Activate", [this] { OnActivateCode(); });
}

void DebugPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    const View result = View(*this)["result"].Text("");
    View(*this)["code"].Text("").OnTyped([result](const std::string&) { result.Text(""); });
}

void DebugPanel::OnActivateCode()
{
    const View screen = *this;
    const bool isValid = Support::ActivateCode(screen["code"].Typed()) == Support::CodeType::clearEmails;
    screen["result"].Term(isValid ? "EmailsCleared" : "InvalidCode").Style(isValid ? "good" : "bad");
}
