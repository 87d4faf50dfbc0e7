#include "driven_test.h"
#include "match/day/match_day_controller.h"
#include "screens/match_day/breaks/half_time_panel.h"
#include "staff/staff_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using PressScreens = DrivenTest;

TEST_F(PressScreens, EachSnubCostsOnceHoweverOftenHeTaps)
{
    Play("screen PreMatchPress_Panel\ndo media-rating 50\nwait 1\nback\ndouble-tap #advance:2\nuntil "
         "@ActiveMatch_Panel");
    EXPECT_EQ(User().mediaRating, 47);

    Play("screen PMPressConference_Panel\ndo media-rating 50\ndouble-tap Walk out\nwait 2");
    EXPECT_EQ(User().mediaRating, 47);
    EXPECT_EQ(TodaysMatch().CurrentStep(), MatchDayStep::PostMatchPress); // the visitors' turn

    Play("screen PostMatchFeedback\ndo media-rating 50\ndouble-tap go home");
    EXPECT_EQ(User().mediaRating, 47);
}

TEST_F(PressScreens, WhoIsInAHurryLeavesAnInterviewAtOnce)
{
    Play("size 360x640\nscreen PMPressConference_Panel\ntap #answers/advance\ntap Continue\nuntil Sports Press\n"
         "remember SPEAKER #page.subtitle\nwait 0.5\ntap Continue\nwait 0.5\nmiss $SPEAKER\n"
         "push Continue until @PMResults_Panel");
}

TEST_F(PressScreens, WhoComesForACaretakerIsNotCalledTheManager)
{
    Play("screen PMPressConference_Panel");
    const Club& visitors = TodaysMatch().GetClub(1);
    visitors._staffController->Fire(visitors.GetStaffMember(StaffType::Manager));
    const std::string& club = visitors._clubName;
    Play("tap Walk out\nuntil \"" + visitors.GetAssistantManager()->_name + " · " + club + "\"\nmiss \"" + club +
         " manager\"");
}

TEST(HalfTimeCommentary, FitsTheScoreAndTheChances)
{
    const auto clipsAt = [](int homeGoals, int awayGoals, float homeXG, float awayXG) {
        std::set<SFX> clips;
        for (int time = 0; time < 300; ++time)
            clips.insert(HalfTimePanel::GetHalfTimeCommentary(homeGoals, awayGoals, homeXG, awayXG));
        return clips;
    };
    using enum SFX;
    EXPECT_EQ(clipsAt(1, 1, 1.2f, 1), (std::set{com50, com51, com59, com60, com61, com62, com63, com65, com69}));
    EXPECT_EQ(clipsAt(0, 1, 2, 1), (std::set{com50, com51, com52, com53, com54, com55}));
}
