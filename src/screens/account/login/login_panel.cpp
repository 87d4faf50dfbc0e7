#include "screens/account/login/login_panel.h"

#include "online/cloud_data_manager.h"
#include "show/account.h"
#include "show/start.h"
#include "ui/kit/view.h"

void AccountPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    ++_visit;
    ShowStatus("", false);
    const View where = View(*this)["popUp"]["subtitle"];
    if (const std::string address = OnlineService::Get().Address(); address.empty())
        where.Term("AccountKeptHere");
    else
        where.Text(address);
}

void AccountPanel::PostLogin()
{
    Dismiss();
    Show::SaveSlots();
}

void AccountPanel::ShowStatus(const std::string& status, bool isError)
{
    View(*this)["status"].Text(status).Style(isError ? "bad" : "");
}

OnlineService::Answer<> AccountPanel::DuringThisVisit(OnlineService::Answer<> answer)
{
    return [self = engine::Ref<AccountPanel>(this), visit = _visit, answer](const Reply<>& reply) {
        if (self && self->IsShown() && self->_visit == visit)
            answer(reply);
    };
}

void LoginPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("TryAgain", [this] { DoLogin(); });
    layout.On("LogIn", [] { Show::LoginEmail(); });
    layout.On("NewAccount", [] { Show::CreateAccount(); });
}

void LoginPanel::BringIn(bool calledByManager)
{
    AccountPanel::BringIn(calledByManager);
    if (calledByManager)
        DoLogin();
}

void LoginPanel::DoLogin()
{
    ShowStatus(engine::Terms::Get("AccountConnecting"), false);
    View(*this)["again"].Show(false);
    if (!CloudDataManager::IsSignedIn())
        CloudDataManager::DoDeviceLogin(DuringThisVisit([this](const Reply<>& login) {
            if (login)
                return;
            ShowStatus(login.refusal.report, true);
            View(*this)["again"].Show(true);
        }));
}

void LoginPanel::ActivePanelUpdate()
{
    if (CloudDataManager::IsSignedIn() && IsInFront())
        PostLogin();
}
