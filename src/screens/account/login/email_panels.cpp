#include "screens/account/login/email_panels.h"

#include "online/cloud_data_manager.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

using engine::Terms;

/// Keyboards like to add a blank.
static std::string TypedEmail(View screen)
{
    std::string email = screen["email"].Typed();
    std::erase(email, ' ');
    return email;
}

static bool IsEmail(const std::string& text) { return text.find('@') != std::string::npos; }

void LoginPanelEmail::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("LogIn", [this] { LoginPressed(); });
    layout.On("ResetPassword", [this] { OnResetPassword(); });
    layout.On("AcceptDeviceOverride", [this] { LinkDevice(true); });
}

void LoginPanelEmail::BringIn(bool calledByManager)
{
    AccountPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    screen["password"].Text("");
    screen["forgotten"].Show(OnlineService::Get().OffersRecoveryMail());
    for (const char* field : {"email", "password"})
        screen[field].OnTyped([this](const std::string&) { ShowStatus("", false); });
    SetState(LoginState::idle);
}

/// Who leaves the question about the device unanswered stays logged in for this run.
void LoginPanelEmail::GoBack() { _state <= LoginState::loggingIn ? Dismiss() : PostLogin(); }

void LoginPanelEmail::SetState(LoginState state)
{
    _state = state;
    const View screen = *this;
    const bool isAboutDevice = state > LoginState::loggingIn;
    screen["popUp"].Mode(isAboutDevice ? "device" : "form")["title"].Term(isAboutDevice ? "AccountLinkTitle"
                                                                                        : "AccountLogIn");
    screen["logIn"].Usable(state == LoginState::idle);
    screen["link"].Usable(state == LoginState::waitingForDeviceOverrideResponse);
}

void LoginPanelEmail::LoginPressed()
{
    if (_state != LoginState::idle)
        return;
    if (!IsEmail(TypedEmail(*this)))
        return ShowStatus(Terms::Get("EnterValidEmail"), true);
    SetState(LoginState::loggingIn);
    ShowStatus(Terms::Get("AccountLoggingIn"), false);
    const auto answered = [this](const Reply<>& login) {
        if (login)
            return LinkDevice(false);
        if (login.refusal.code == Refusal::WrongPassword)
            View(*this)["password"].Text("");
        SetState(LoginState::idle);
        ShowStatus(login.refusal.report, true);
    };
    CloudDataManager::LoginWithEmail(TypedEmail(*this), View(*this)["password"].Typed(), DuringThisVisit(answered));
}

/// He is logged in whatever comes of it.
void LoginPanelEmail::LinkDevice(bool force)
{
    View(*this)["password"].Text("");
    if (force)
        SetState(LoginState::checkingDeviceOverrideResponse);
    const auto answered = [this, force](const Reply<>& link) {
        if (!link && !force && link.refusal.code == Refusal::DeviceLinkedElsewhere)
        {
            ShowStatus("", false);
            SetState(LoginState::waitingForDeviceOverrideResponse);
            return IgnoreDoubleTap();
        }
        if (!link)
            Toast::Warn(Terms::Get("AccountNotLinked"));
        PostLogin();
    };
    OnlineService::Get().LinkDevice(OnlineService::DeviceID(), force, DuringThisVisit(answered));
}

void LoginPanelEmail::OnResetPassword()
{
    const std::string email = TypedEmail(*this);
    if (!IsEmail(email))
        return ShowStatus(Terms::Get("EnterValidEmail"), true);
    OnlineService::Get().SendRecoveryMail(email);
    ShowStatus(Utils::StringFormat(Terms::Get("ResetPasswordMailSent"), email), false);
}

void CreateAccountPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Create", [this] { CreateAccountPressed(); });
}

void CreateAccountPanel::BringIn(bool calledByManager)
{
    AccountPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    const OnlineService& service = OnlineService::Get();
    waitingForEmailLogIn = false;
    screen["why"].Term(service.Address().empty() ? "AccountWhyHere" : "AccountWhy");
    screen["advice"].Term(service.OffersRecoveryMail() ? "AccountPasswordLength" : "AccountPasswordForGood",
                          static_cast<int>(OnlineService::kShortestPassword));
    for (const char* field : {"email", "password", "retyped"})
        screen[field].Text("").OnTyped([this](const std::string&) {
            ShowStatus("", false);
            ShowButton();
        });
    ShowButton();
}

bool CreateAccountPanel::HasValidEmailAndPasswordBeenEntered() const
{
    const View screen = *this;
    return IsEmail(TypedEmail(screen)) && !screen["password"].Typed().empty() && !screen["retyped"].Typed().empty();
}

void CreateAccountPanel::ShowButton()
{
    const bool isFilledIn = HasValidEmailAndPasswordBeenEntered();
    View(*this)["create"].OffUnless(isFilledIn && !waitingForEmailLogIn, isFilledIn ? "" : Terms::Get("AccountFillIn"));
}

void CreateAccountPanel::CreateAccountPressed()
{
    const std::string password = View(*this)["password"].Typed();
    if (waitingForEmailLogIn || !HasValidEmailAndPasswordBeenEntered())
        return;
    if (password != View(*this)["retyped"].Typed())
    {
        View(*this)["retyped"].Text("");
        ShowButton();
        return ShowStatus(Terms::Get("ErrorPasswordsDontMatch"), true);
    }
    waitingForEmailLogIn = true;
    ShowButton();
    ShowStatus(Terms::Get("SettingUpAccount"), false);
    const auto answered = [this](const Reply<>& created) {
        waitingForEmailLogIn = false;
        ShowButton();
        if (!created)
            return ShowStatus(created.refusal.report, true);
        Toast::Show(Terms::Get("AccountCreated"));
        PostLogin();
    };
    CloudDataManager::CreateAccount(TypedEmail(*this), password, DuringThisVisit(answered));
}
