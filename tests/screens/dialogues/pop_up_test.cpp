#include "driven_test.h"

#include "messages/ticker_tape_list.h"
#include "show/hub.h"
#include "show/match_day.h"
#include "show/players.h"
#include "show/staff.h"
#include "squad/squad_controller.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
class DialoguePopUp : public DrivenTest
{
protected:
    using enum TickerTapePanelType;

    DialoguePopUp() { Play("screen TickerTapePopUp:four-answers"); }
    static Staff* Scout() { return Sample::OwnClub().GetStaffMember(StaffType::HeadScout); }
};
}

TEST_F(DialoguePopUp, SpeakersFollowEachOtherAndOnlyABackButtonAnswersTheBackKey)
{
    TickerTapeList::NewMessage(Scout(), AssistantTakeFr, "BtnNo", "BtnYes");
    TickerTapeList::NewMessage(100, SponsorAcceptedMsg, "", "ButtonOkay");
    User().leaveFriendliesToAssistant = true;
    Sample::OwnPlayer()._personality = 80;
    Play(R"(back
            quick tap It was tactical
            quick press 180,120
            quick release
            see boss. I
            quick tap OK
            see take the friendlies
            wait 0.5
            back
            see Signed and sealed
            tap OK
            miss Signed and sealed
            flawless)");
    EXPECT_FALSE(User().leaveFriendliesToAssistant);
    EXPECT_EQ(TickerTapeList::GetAvailableEntries(), 0);
}

TEST_F(DialoguePopUp, ThePageThatAnAnswerOpensIsntLeftBehindAPlayersProfile)
{
    Play("career director");
    Show::SquadAdvice();
    Play("wait 1");
    Show::PlayerProfile(Sample::OtherClub()._squadController->_allPlayers.at(0));
    Play("wait 1");
    TickerTapeList::NewMessage(Sample::OwnClub().GetStaffMember(StaffType::Manager), ManagersSquadReport, "ButtonOkay",
                               "Squad Report");
    TickerTapeList::ShowNextMessage();
    Play(R"(until Read the report
            tap Read the report
            wait 1
            see @ManagerAdvice_Panel
            miss @PlayerInfo_Panel)");
}

TEST_F(DialoguePopUp, WhoeverAsksForABetterBuildingIsTakenAtHisWord)
{
    TickerTapeList::NewMessage(Scout(), AcademyFacilitiesPoor, "ButtonOkay", "Academy Facilities");
    Play(R"(push "It was tactical" OK until "Academy facilities"
            tap Academy facilities
            until @Stadium_Panel)");
    EXPECT_THAT(Play("look"), testing::HasSubstr("text \"Academy\""));
}

TEST_F(DialoguePopUp, AChangeOfSceneLosesNoMessageAndAnAnswerGivesWayToItsScreen)
{
    ChangeScene::GoToScene(SceneID::Hub);
    Play("wait 1");
    TickerTapeList::NewMessage(Scout(), ScoutIntroduction, "ButtonOkay", "ViewProfile");
    TickerTapeList::NewMessage(Scout(), ScoutReqHire, "", "ButtonOkay");
    Staff* shown = nullptr;
    Show::StaffProfile.Answer([&](Staff* staff) {
        shown = staff;
        Show::Help(); // any page away from home
    });
    Play(R"(until It was tactical
            push "It was tactical" OK until "View profile"
            wait 0.5
            tap View profile
            miss @TickerTapePopUp)");
    Show::StaffProfile.Answer({});
    EXPECT_EQ(shown, Scout());
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(ScoutReqHire)) << "he waits until the user is home again";
}
