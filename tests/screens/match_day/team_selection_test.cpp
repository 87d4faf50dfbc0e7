#include "driven_test.h"

#include "career/desk/daily_login.h"
#include "engine/storage/settings.h"
#include "match/day/match_day_controller.h"
#include "match/tactics/duties.h"
#include "presentation/competitions/fixture_list.h"
#include "screens/match_day/before/end_game_stats_panel.h"
#include "screens/match_day/side/formation_pitch.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using testing::HasSubstr;

class SelectionScreens : public DrivenTest
{
protected:
    static MatchSquad& Ours() { return TodaysMatch().Side(TodaysMatch().UsersTeam()); }
    static View Screen() { return *PanelManager::GetPanelByName("TeamSelection_Panel"); }
    static PlayerDropZone& Zone(int slot) { return *Screen().As<FormationPitch>().Zones().at(slot); }
};

TEST_F(SelectionScreens, AShirtFollowsTheFingerAndOnlyAPlaceTakesIt)
{
    Play("screen TeamSelection_Panel");
    const MatchSquad::Players was = Ours()._activePlayers;
    const auto isLit = [](int slot) { return View(Zone(slot)).As<engine::Styled>().HasMark("drop"); };
    const glm::vec2 target = Zone(9).GetMarker().Position();
    Play("press #eleven/place:2\n move #eleven/place:10");
    EXPECT_LT(glm::distance(Zone(1).GetMarker().Position(), target), 1);
    EXPECT_TRUE(isLit(9));
    Play("move 30,380\n release");
    EXPECT_FALSE(isLit(9));
    EXPECT_EQ(Ours()._activePlayers, was);

    Play(
        "press #eleven/place:2\n move #eleven/place:10\n size 800x360\n release\n wait 0.3\n tap #autopick\n wait 0.3");
    Play("drag #eleven/place:2 #eleven/place:10\n wait 0.3\n flawless\n tap #advance");
    EXPECT_EQ(std::tuple(Ours()._activePlayers[1], Ours()._activePlayers[9]), std::tuple(was[9], was[1]));
    EXPECT_EQ(TodaysMatch().preMatchMeddlingCost, 6);
}

TEST_F(SelectionScreens, NoFormationPutsOneShirtOnAnother)
{
    Play("screen TeamSelection_Panel:short"); // the reason for refusing leaves the pitch least room
    for (const char* size : {"360x640", "640x360", "800x360", "1280x800"})
    {
        Play(fmt::format("size {}", size));
        for (int formation = 0; formation < static_cast<int>(FormationID::Count); ++formation)
        {
            Screen().As<FormationPitch>().ShowEleven(static_cast<FormationID>(formation), Ours()._activePlayers);
            for (int one = 0; one < 11; ++one)
                for (int other = 0; other < one; ++other)
                {
                    const engine::Rect &a = *Zone(one).Get<engine::Rect>(), &b = *Zone(other).Get<engine::Rect>();
                    const glm::vec2 gap = glm::abs(a.WorldPosition() - b.WorldPosition()) - a.Size();
                    EXPECT_GT(std::max(gap.x, gap.y), -1) << size << ", formation " << formation;
                }
        }
    }
}

TEST_F(SelectionScreens, AWayOfPickingThatChangesNobodySaysSo)
{
    Play("size 1280x800\n screen TeamSelection_Panel");
    for (Player* player : MyClub()->_squadController->_allPlayers)
    {
        player->_dob = Date(2000, 1, 1);
        player->_fitness = player->_matchSharpness = player->_morale = 90;
        player->_matchRating.fill(650);
    }
    Play("tap #autopick\n quick tap #policy/next\n wait 0.5\n see same eleven\n flawless");
}

TEST_F(SelectionScreens, ASideOfHisOwnIsCalledSoUntilItIsPickedAfresh)
{
    Play("size 1280x800\n screen TeamSelection_Panel\n miss With your changes");
    Play("drag #bench/place:2 #eleven/place:10\n wait 0.3\n see With your changes\n see for this match");
    Play("tap #autopick\n miss With your changes\n flawless");
}

TEST_F(SelectionScreens, ADirectorMovesNobodyUntilHeMayAndSaysSo)
{
    Play("career director");
    User()._managerHireConditions = RUDUser::ManagerControl::TeamSelection;
    Play("do match-day\n until @TeamSelectPopUp\n see he alone picks the team\n tap #advance");
    EXPECT_THAT(Refusal("tap #makeChanges"), HasSubstr("off"));
    const MatchSquad::Players was = Ours()._activePlayers;
    const std::string swap = "drag #eleven/place:2 #eleven/place:10\n tap #eleven/place:3\n tap #eleven/place:4\n";
    Play(swap + "tap #eleven/place:4");
    EXPECT_EQ(Ours()._activePlayers, was);

    User()._managerHireConditions = RUDUser::ManagerControl::None;
    Play("tap #more\n tap #makeChanges\n" + swap);
    EXPECT_EQ(std::tuple(Ours()._activePlayers[9], Ours()._activePlayers[3]), std::tuple(was[1], was[2]));
}

TEST_F(SelectionScreens, ADutyStaysWhenTacticsAreThrownAway)
{
    Play("screen TacticalSelectionPanel");
    const Mentality mentality = Ours().GetMentality(true);
    const Player& best = *Duties::Candidates(PlayerSelectionOptions::PenaltyTaker, Ours()._activePlayers).front();
    Play("tap #mentality/next\n tap Duties\n tap #taker:4\n tap " + best._playerName + "\n back");
    EXPECT_EQ(User().userMessageData.UserSetClubPenaltyTaker, best._pID);
    EXPECT_EQ(Ours().GetMentality(true), mentality);
}

TEST_F(SelectionScreens, TheOthersHavePlayedBeforeTheUsersOwnMatch)
{
    const auto results = [this](const std::string& screen) {
        Play("screen " + screen);
        return std::ranges::count_if(
            PanelManager::GetPanelByName(screen)->GetNode().GetAllBelow<FixtureEntry>(),
            [](FixtureEntry* row) { return View(*row).As<engine::Styled>().HasMark("played"); });
    };
    EXPECT_GT(results("TodaysFixturesPanel"), 1);
    EXPECT_GT(results("PMResults_Panel"), 1);
}

TEST_F(SelectionScreens, ThePreviewKeepsItsSettingsAndKnowsWhenAJobIsAtStake)
{
    Play("screen EndGameStats_Panel\n tap High\n tap #highlights");
    EXPECT_EQ(engine::Settings::GetInt(DailyLogin::graphicsSettingsKey, 1), 0);
    EXPECT_EQ(User().highlightMode, RUDUser::HighlightMode::Off);

    User().userMoraleData.boardConfidenceInManager = 35;
    std::set<SFX> lines;
    for (int draw = 0; draw < 200; ++draw)
        lines.insert(EndGameStats_Panel::GetMatchSpecificIntroCommentary(*MyClub(), TodaysMatch().GetFixture()));
    EXPECT_EQ(lines.contains(SFX::com27), TodaysMatch().UsersTeam() == 0);
    EXPECT_EQ(lines.contains(SFX::com28), TodaysMatch().UsersTeam() == 1);
}
