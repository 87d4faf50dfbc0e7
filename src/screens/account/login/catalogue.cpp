#include "ui/panels/catalogue.h"

#include "screens/account/login/email_panels.h"
#include "show/account.h"

static void ListLogin(Catalogue& area)
{
    constexpr Scenes kScenes = {SceneID::Startup, SceneID::Hub, SceneID::EditorAndComps};
    area.Screen<LoginPanel>(Layer::PopUp, kScenes).From("none");
    area.Answer<LoginPanel>(Show::Login);
    area.Screen<LoginPanelEmail>(Layer::PopUp, kScenes).From("none").Variant("refused").Then("tap #logIn");
    area.Answer<LoginPanelEmail>(Show::LoginEmail);
    area.Screen<CreateAccountPanel>(Layer::PopUp, kScenes).From("none");
    area.Answer<CreateAccountPanel>(Show::CreateAccount);
}

static const Catalogue::Entry kLogin("account/login", ListLogin);
