#include "ui/panels/catalogue.h"
#include "messages/press_question.h"

#include "engine/core/enum_names.h"
#include "screens/match_day/match_moment.h"
#include "screens/match_day/press/pm_press_conference_panel.h"
#include "screens/match_day/press/pre_match_press_panel.h"
#include "screens/match_day/press/social_media_tweets.h"
#include "ui/panels/samples.h"
#include "world/user/rud_user.h"

/// With the bank's warnings that some ask about.
static void LeaveQuestion(const std::string& kind)
{
    const PreConferenceType question = engine::FromName<PreConferenceType>(kind).value();
    User().userMessageData.OverdraftWarningsTriggered = question == PreConferenceType::PressConfOwnerQ1 ? 2 : 3;
    MatchDayPrePressConference::SetPendingPreMatchQuestion(question, Sample::OwnPlayer()._pID);
}

static std::function<void()> AskedAtNextMatch(const char* kind)
{
    return [kind] {
        MatchMoment{MatchDayStep::PreMatchPress}();
        LeaveQuestion(kind);
    };
}

static void ListPress(Catalogue& area)
{
    using enum MatchDayStep;
    constexpr MatchMoment::Kind kCupFinal = MatchMoment::Kind::CupFinal; // the user's club is at home, and speaks first
    // clang-format off
    area.Screen<PreMatchPress_Panel>(Layer::Main, SceneID::MatchDay).Before(AskedAtNextMatch("General1")).Then("wait 0.5")
        .Variant("question").Before(AskedAtNextMatch("PressConfCanYouKeepStriker")).Then("push #advance until #answers/advance:3").Then("wait 1.5")
        .Variant("chairman").From("chairman").Before(AskedAtNextMatch("PressConfOwnerAdminQ")).Then("wait 3");
    area.Screen<PMPressConference_Panel>(Layer::Main, SceneID::MatchDay)
        .Before(MatchMoment{.step = PostMatchPress, .kind = kCupFinal, .lead = -2}).Then("wait 1.5")
        .Variant("answered").Before(MatchMoment{.step = PostMatchPress, .kind = kCupFinal, .lead = 2}).Then("push #answers/advance until #actions/advance").Then("wait 1")
        .Variant("statement").From("director").Before(MatchMoment{.step = PostMatchPress, .lead = 1}).Then("wait 6");
    // clang-format on
    area.Answer(Show::PreMatchPress, &PreMatchPress_Panel::ShowPressConference);
    MatchDayPanel::Takes<PMPressConference_Panel>(area, Show::PostMatchPress);
    area.Widget<MessageCard>();
    area.Widget<SocialMediaTweets>();
    Show::NewSocialCard.Answer(SocialMediaTweets::BuildBelow);

    area.Step("press-question", LeaveQuestion);
    area.Step("media-rating", [](const std::string& rating) { User().mediaRating = std::stof(rating); });
}

static const Catalogue::Entry kPress("match_day/press", ListPress);
