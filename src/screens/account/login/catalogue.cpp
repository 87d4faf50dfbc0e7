#include "ui/panels/catalogue.h"

#include "engine/scene/stage.h"
#include "engine/storage/settings.h"
#include "online/cloud_data_manager.h"
#include "screens/account/login/email_panels.h"
#include "show/account.h"

namespace
{
/// A service far away for as long as the stage stands. It is "up", "down", or "gone" since the login.
class SampleAccount : public OnlineService, public engine::Component
{
public:
    explicit SampleAccount(std::string state) : _state(std::move(state)) { Use(this); }
    ~SampleAccount() override
    {
        if (&OnlineService::Get() == this)
            Use(nullptr);
        CloudDataManager::internetAvailable = CloudDataManager::hasLinkedEmailAddress = false;
    }

    std::string Address() const override { return "https://corvallen.example.org"; }
    bool OffersRecoveryMail() const override { return true; }
    bool HasNetwork() const override { return true; }
    bool IsLoggedIn() const override { return _state != "down"; }
    void LoginWithEmail(Text, Text, Answer<LoginSession> answer) override { answer(LoginSession()); }
    void LinkDevice(Text, bool, Answer<> answer) override { answer(Refusal{Refusal::DeviceLinkedElsewhere, ""}); }
    void GetAccountInfo(Answer<AccountInfo> answer) override
    {
        CloudDataManager::backendPlayerID = "5f0c2a9be1d34c77";
        answer(AccountInfo{CloudDataManager::backendPlayerID, "", "kim.brandt@example.org"});
    }
    void ReadValues(Answer<Values> answer) override
    {
        const Values record = {{"saveDate", "14 Mar 2026"}, {"club", "Harrowmere Athletic"},
                               {"gameDate", "5 May 2027"},  {"saveVersion", "6"},
                               {"saveSlot", "1"},           {"integrityCheck1", "1"},
                               {"integrityCheck2", "1"}};
        _state == "up" ? answer(record) : answer(Offline());
    }

private:
    std::string _state;
};

void UseSampleAccount(const std::string& state)
{
    engine::Stage::Survivors().AddChild("Sample Account").Add<SampleAccount>(state);
}

void ListLogin(Catalogue& area)
{
    constexpr Scenes kScenes = {SceneID::Startup, SceneID::Hub, SceneID::EditorAndComps};
    area.Step("sample-account", UseSampleAccount);
    area.Step("forget-device", [](const std::string&) { engine::Settings::Delete("DeviceID"); });

    area.Screen<LoginPanel>(Layer::PopUp, kScenes).From("none").Before([] { UseSampleAccount("down"); });
    area.Answer<LoginPanel>(Show::Login);
    area.Screen<LoginPanelEmail>(Layer::PopUp, kScenes)
        .From("none")
        .Before([] { UseSampleAccount("up"); })
        .Then("tap #email")
        .Then("type kim.brandt@example.org")
        .Variant("forgotten")
        .Then("tap #forgotten")
        .Variant("device")
        .Then("tap #logIn");
    area.Answer<LoginPanelEmail>(Show::LoginEmail);
    area.Screen<CreateAccountPanel>(Layer::PopUp, kScenes).From("none");
    area.Answer<CreateAccountPanel>(Show::CreateAccount);
}
}

static const Catalogue::Entry kLogin("account/login", ListLogin);
