#include "ui/panels/catalogue.h"

#include "engine/storage/settings.h"
#include "screens/career/profile/my_profile_panel.h"
#include "screens/career/profile/rate_app_pop_up.h"
#include "screens/career/profile/settings_panel.h"
#include "screens/career/profile/text_entry_pop_up.h"
#include "show/career.h"
#include "show/dialogues.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

static void GiveUserAPast()
{
    RUDUser& user = User();
    user.SetAgent(1);
    user.StartTraining(user.currentBadge + 1);
    for (const CompetitionID cup : {CompetitionID::EnglandCup1, CompetitionID::EuropaLeague, CompetitionID::SpainCup1})
        user.IncreaseCupWins(cup, 2026);
}

static void ListNames(Catalogue& area)
{
    using PopUp = TextEntryPopUp;
    area.Screen<PopUp>(Layer::PopUp, {SceneID::Hub, SceneID::EditorAndComps})
        .SetUp([](PopUp& popUp) { popUp.Edit({}); })
        .Variant("player")
        .SetUp([](PopUp& popUp) { popUp.Edit({.editPlayer = &Sample::OwnPlayer()}); })
        .Then("key backspace 30");
    area.Answer<PopUp>(Show::TextEntryForClub, [](PopUp& popUp, Club* club, bool mainName) {
        popUp.Edit({.editClub = club, .editMainName = mainName});
    });
    area.Answer<PopUp>(Show::TextEntryForPlayer, [](PopUp& popUp, Player* him) { popUp.Edit({.editPlayer = him}); });
    area.Answer<PopUp>(Show::TextEntryForStaff, [](PopUp& popUp, Staff* him) { popUp.Edit({.editStaff = him}); });
    area.Answer<PopUp>(Show::TextEntryForCompetition,
                       [](PopUp& popUp, CompetitionID id) { popUp.Edit({.competitionID = id}); });
    area.Answer<PopUp>(Show::TextEntryForUser,
                       [](PopUp& popUp, bool surname) { popUp.Edit({.editMainName = surname}); });
}

static void ListProfile(Catalogue& area)
{
    area.Screen<MyProfilePanel>(Layer::Main, SceneID::Hub)
        .SetUp([](auto& profile) { profile.SetupPanel(false); })
        .Variant("director")
        .From("director")
        .Before(GiveUserAPast)
        .Variant("jobless")
        .From("jobless")
        .Variant("career")
        .Then("tap #tab-button:2")
        .Variant("duties")
        .From("director")
        .Then("tap #tab-button:3")
        .Variant("over")
        .Before(GiveUserAPast)
        .SetUp([](auto& profile) { profile.SetupPanel(true); });
    area.Answer(Show::MyProfile, &MyProfilePanel::SetupPanel);
    area.Answer(Show::MyDuties, &MyProfilePanel::OpenDuties);
    area.Step("end-career", [](const std::string&) { Show::MyProfile(true); });

    area.Screen<SettingsPanel>(Layer::Main, {SceneID::Hub, SceneID::Startup}).Variant("account").Before([] {
        Catalogue::Do("sample-account", "up");
    });
    area.Answer<SettingsPanel>(Show::GameSettings);
    area.Screen<UserInfoPanel>(Layer::PopUp, SceneID::Hub);

    area.Screen<RateAppPopUp>(Layer::PopUp, SceneID::Hub)
        .Variant("sorry")
        .Before([] { engine::Settings::SetText("ContactAddress", "https://example.org"); })
        .Then("tap #dislike");
    Show::TurnOfRatingPrompt.Answer(RateAppPopUp::TakeTurn);
    ListNames(area);
}

static const Catalogue::Entry kProfile("career/profile", ListProfile);
