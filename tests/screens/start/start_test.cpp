#include "career/rate_app_manager.h"
#include "driven_test.h"
#include "engine/device/device.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "online/fake_service.h"
#include "screens/start/looks/avatar_creation_panel_3d.h"
#include "show/career.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "world/avatar_seed.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using engine::Settings;
using testing::HasSubstr;

class Start : public DrivenTest
{
protected:
    Start()
    {
        engine::Device::OpenWith([this](const std::string& address) { opened.push_back(address); });
    }
    ~Start() override { engine::Device::OpenWith({}); }

    std::vector<std::string> opened;
};

TEST_F(Start, ABackupIsOfferedForItsOwnSlotAndAFailedTransferLeavesTheCareerWithinReach)
{
    FakeService service;
    service.values = {{"saveDate", "1/1/2027"}, {"club", ""},      {"gameDate", "5/5/2027"},
                      {"saveVersion", "6"},     {"saveSlot", "2"}, {"integrityCheck1", "8"},
                      {"integrityCheck2", "8"}};
    Play(R"(career none
            tap #Play
            see #loadCloud1
            tap #loadCloud2
            tap Load backup
            until was not loaded
            tap #okay
            miss @LoadProgress
            tap #slot1/begin
            flawless)");
    Play(R"(career manager
            do quit-to-title
            tap #Play
            miss #loadCloud1
            see 5/5/2027
            tap #slot1/upload
            tap Replace backup
            until can't be reached
            flawless
            tap #okay
            back)");
    service.values["integrityCheck2"] = "9";
    Play(R"(tap #Play
            miss #loadCloud2
            tap #slot1/load
            until 2026-10-22)");
}

TEST_F(Start, ABackupIsLookedForAgainOnceTheServiceAnswers)
{
    struct : FakeService
    {
        void ReadValues(Answer<Values> answer) override
        {
            isAway ? answer(Offline()) : FakeService::ReadValues(std::move(answer));
        }
        bool isAway = true;
    } service;
    Play("screen SettingsPanel\nsee Not connected");
    service.isAway = false;
    CloudDataManager::SetInternetAvailable(true);
    Play("wait 0.1\nsee No backup yet\nflawless");
}

TEST_F(Start, ASavedCareerNamesAWomansPostAsHerLanguageDoes)
{
    Play("career coach");
    AvatarParts hers = AvatarParts::FromSeed(User()._avatar);
    hers._genderID = 1;
    User().SetAvatarID(hers.Seed());
    Play("do save\nuntil Game saved\ndo quit-to-title");
    engine::Terms::SetLanguage("de-DE");
    Play("tap #Play\nsee Cheftrainerin\nflawless");
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(Start, ALanguageChosenIsThePagesAtOnceButForWhatTheUserHasTyped)
{
    Play(R"(screen NewGame_Panel
            tap #country
            tap Spain
            tap #language
            tap Deutsch
            see Spanien
            remember usual #nationality/input
            tap #nationality/input
            type Waliser
            tap #language
            tap Italiano
            see Spagna
            see Waliser)");
    EXPECT_EQ(script.GetMemory().remembered.at("usual"), "Deutsch");
}

TEST_F(Start, APageLeftForTheSettingsSpeaksTheNewLanguageWhenItIsBack)
{
    for (const auto& [page, words] : {std::pair("CompetitionDisplay_Panel", "#competition"),
                                      {"CompetitionDisplay_Panel:cup", "#day"},
                                      {"CompetitionDisplay_Panel:figures", "#clubs/button"},
                                      {"JobsScreen_Panel:director", "#country"},
                                      {"HomeScreen_Panel", "#line"}})
    {
        SCOPED_TRACE(page);
        engine::Terms::SetLanguage("en-GB");
        Play(fmt::format("screen {}\n remember words {}\n see $words\n tap #more\n tap #Settings\n tap #language\n "
                         "tap Русский\n back\n back\n see {}\n miss $words",
                         page, words, words));
    }
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(Start, AnEditorChangesNothingUntilItsWorkIsSaved)
{
    Play("screen KitEditor");
    Club& club = *MyClub();
    const auto kit = [&] { return std::tuple(club._kitStyle + 0, club._color1, club._color2); };
    const auto before = kit();
    const std::string design = "tap #styles/button:9\ntap #usual/button:3\n";
    Play(design + "back\ntap #deed");
    EXPECT_EQ(kit(), before);
    Show::KitEditor(&club, false);
    Play("wait 0.5\n" + design + "tap #apply");
    EXPECT_EQ(kit(), before);
    EXPECT_EQ(User().userMessageData.awayKitColor1, "F47B20");

    Player& player = Sample::OwnPlayer();
    const int face = player._avatarID, usersFace = User()._avatar;
    Show::AvatarEditorForPlayer(&player);
    Play("wait 0.5\ntap #randomise\nback\ntap #deed");
    EXPECT_EQ(player._avatarID, face);
    Show::AvatarEditorForPlayer(&player);
    Play("wait 0.5\ntap #browse\ntap #tiles/button:17\ntap #finish\nmiss @AvatarCreationPanel_3D");
    const AvatarParts parts = AvatarParts::FromSeed(player._avatarID);
    EXPECT_EQ(std::pair(parts._ageID, parts._faceID), std::pair(1, 0)) << "the first of the old faces";
    EXPECT_EQ(User()._avatar, usersFace);
}

TEST_F(Start, ANewcomerWhoGoesBackToHisNameKeepsHisFace)
{
    Play("career none\n tap #Play\n tap #slot1/begin\n tap #start\n tap #continue\n tap #randomise");
    const auto face = [] { return PanelManager::Get<AvatarCreationPanel_3D>()->GetAvatarID(); };
    const int chosen = face();
    Play("back\n tap #continue");
    EXPECT_EQ(face(), chosen);
    Play("back\n back\n see Leave without your changes\n tap #deed\n until @TitleScreen");
}

TEST_F(Start, TheMakersAreOfferedOnlyWhereTheirAddressIsSet)
{
    FakeService service;
    Play("screen SettingsPanel\nmiss Write to support");
    for (int win = 0; win < 20; ++win)
        RateAppManager::IncreaseCustomEvents();
    EXPECT_FALSE(RateAppManager::CanRateOurApp());

    Settings::SetText("SupportMailAddress", "help@example.org");
    Settings::SetText("StorePageAddress", "https://example.org/store");
    Play("back");
    PanelManager::GetPanelByName("SettingsPanel")->Dismiss();
    Show::GameSettings();
    Play("wait 0.5\ntap Write to support");
    ASSERT_EQ(opened.size(), 1u);
    EXPECT_THAT(opened[0], HasSubstr("%0AID%20-%20me%20%26%20you%0A"));
    EXPECT_THAT(opened[0], HasSubstr("Coin%20Balance"));

    RateAppManager::RateOurApp();
    RateAppManager::RateOurApp();
    TickerTapeList::ShowNextMessage();
    Play("wait 0.5\ntap #like\nmiss @RateAppPopUp");
    EXPECT_EQ(opened.back(), "https://example.org/store");
    EXPECT_FALSE(RateAppManager::CanRateOurApp());
}
