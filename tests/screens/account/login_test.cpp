#include "driven_test.h"
#include "online/fake_service.h"

namespace
{
/// Far away, and it answers a login only when the test does.
class DistantService : public FakeService
{
public:
    std::string Address() const override { return "https://example.org"; }
    bool OffersRecoveryMail() const override { return true; }
    bool IsLoggedIn() const override { return isLoggedIn; }
    void LoginWithDevice(Text, Answer<LoginSession> answer) override { login = answer; }
    void LoginWithEmail(Text, Text, Answer<LoginSession> answer) override { login = answer; }
    void SendRecoveryMail(Text email) override { recovered.push_back(email); }
    void LetIn()
    {
        isLoggedIn = true;
        login(LoginSession());
    }

    bool isLoggedIn = false;
    Answer<LoginSession> login;
    Names recovered;
};
}

class Login : public DrivenTest
{
protected:
    DistantService service;
};

TEST_F(Login, ThatIsSlowOrRefusedSaysSoAndKeepsNobodyFromPlaying)
{
    Play("career none\ntap #Play\nsee Connecting");
    service.login(::Refusal{::Refusal::Offline, "Nobody home"});
    Play("wait 0.1\nsee Nobody home\ntap #again\ntap #skip\nsee @LoadSaveGamePanel\nsee Not connected");
    service.LetIn();
    Play("wait 0.1\nsee No backup yet\nsee kept at https://example.org\nflawless");
}

TEST_F(Login, ByEmailGoesOnWhenTheDeviceCannotBeLinked)
{
    Play(R"(career none
            tap #Play
            tap #logIn
            tap #forgotten
            see complete e-mail
            tap #email
            type kim@example.org
            tap #forgotten
            tap #password
            type long enough
            key enter)");
    EXPECT_THAT(service.recovered, testing::ElementsAre("kim@example.org"));
    service.LetIn();
    Play("wait 1\nsee log in again next time\nmiss @LoginPanelEmail\nmiss @LoginPanel\nsee @LoadSaveGamePanel");
}
