#include "screens/match_day/breaks/post_match_feedback.h"

#include "match/talk/match_review.h"
#include "screens/match_day/press/message_card.h"
#include "screens/match_day/widgets/match_score.h"
#include "staff/staff_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

void PostMatchFeedback::Bind(engine::Binder& layout)
{
    TalkingPanel::Bind(layout);
    layout.On("GoHome", [this] { TodaysMatch().GoBackHome(_step); });
}

void PostMatchFeedback::BringIn(bool calledByManager)
{
    constexpr int kPointsMade = 5;
    TalkingPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const SideOfMatch side{TodaysMatch().GetFixture(), TodaysMatch().UsersTeam() == 0};
    const Staff* assistant = side.Us().GetAssistantManager();
    assistant ? Figure().SetFromSeed(assistant->_avatarID, &side.Us()) : Figure().SetFromSeed(Utils::GetPressAvatar());
    Figure().SetMood(Avatar3D::MoodAfter(side.GetResult()));

    const View screen = *this;
    screen.As<MatchScore>().Refresh();
    screen["speaker"].Term(StaffController::IsReal(assistant) ? "FeedbackOfAssistant"
                           : assistant                        ? "SummaryFeedback" // a caretaker has no name
                                                              : "FeedbackOfPress",
                           assistant ? assistant->_name : "");
    screen["messages"].Rows(MatchReview::Feedback(side, kPointsMade), [](View card, const MatchReview::Remark& remark) {
        card.Mark("praise", remark.isPraise)["remark"].Text(remark.text);
        card["thumb"].Icon(remark.isPraise ? "thumb-up" : "thumb-down");
        card.As<MessageCard>().Shrink();
    });
}

void PostMatchFeedback::BringInCompleteEvent()
{
    TalkingPanel::BringInCompleteEvent();
    StartRoutine([this]() -> engine::Routine {
        Figure().SetSpeaking(true);
        co_await MessageCard::GrowInTurn(GetNode(), true);
        Figure().SetSpeaking(false);
    });
}
