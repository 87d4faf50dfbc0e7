#include "ui/panels/catalogue.h"

#include "screens/match_day/breaks/half_time_panel.h"
#include "screens/match_day/breaks/manager_half_time_team_talk.h"
#include "screens/match_day/breaks/post_match_feedback.h"
#include "screens/match_day/breaks/press_and_team_talk_panel.h"
#include "screens/match_day/match_moment.h"

static void ListBreaks(Catalogue& area)
{
    using Step = MatchDayStep;
    // clang-format off
    area.Screen<HalfTimePanel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = Step::HalfTime, .lead = 1})
        .Variant("extra-time").Before(MatchMoment{.step = Step::HalfTime, .kind = MatchMoment::Kind::CupFinal, .minute = 90, .lead = 0, .trouble = true});
    area.Screen<PressAndTeamTalkPanel>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = Step::StaffMessages, .lead = 0})
        .Variant("director").From("director").Before(MatchMoment{.step = Step::StaffMessages, .lead = -2})
        .Variant("post").Before(MatchMoment{.step = Step::MediaPost, .lead = 1});
    area.Screen<ManagerHalfTimeTeamTalk>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = Step::TeamTalk, .lead = -1})
        .Variant("reactions").Then("tap #tone/segment:4").Then("tap #proceed").Then("wait 3.8");
    area.Screen<PostMatchFeedback>(Layer::Main, SceneID::MatchDay).Before(MatchMoment{.step = Step::Feedback, .lead = 2}).Then("wait 0.5")
        .Variant("lost").From("director").Before(MatchMoment{.step = Step::Feedback, .lead = -2}).Then("wait 0.5");
    // clang-format on
    MatchDayPanel::Takes<HalfTimePanel>(area, Show::HalfTime);
    MatchDayPanel::Takes<PressAndTeamTalkPanel>(area, Show::StaffMessages);
    MatchDayPanel::Takes<PressAndTeamTalkPanel>(area, Show::MediaPost);
    MatchDayPanel::Takes<ManagerHalfTimeTeamTalk>(area, Show::TeamTalk);
    MatchDayPanel::Takes<PostMatchFeedback>(area, Show::MatchFeedback);
}

static const Catalogue::Entry kBreaks("match_day/breaks", ListBreaks);
