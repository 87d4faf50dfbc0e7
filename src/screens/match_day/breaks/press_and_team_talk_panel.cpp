/*
 * Fills one screen with either of two contents: remarks of the staff while the fixture is
 * unplayed, a post of the press once it has been played. BringIn settles which by setting _step
 * and fills the cards, and BringInCompleteEvent reads _step again to tell the cards how to grow.
 * The filling has to come first, since the growing works on cards that are already there.
 */
#include "screens/match_day/breaks/press_and_team_talk_panel.h"

#include "match/talk/half_time_remarks.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/press/social_media_tweets.h"
#include "screens/match_day/widgets/match_score.h"
#include "world/records/staff.h"

void PressAndTeamTalkPanel::BringIn(bool calledByManager)
{
    TalkingPanel::BringIn(calledByManager);
    // A call that does not come from the manager ends here, so the intro, the sound and the
    // content belong to the manager's call alone.
    if (!calledByManager)
        return;
    HighlightViewer::Get().StartIntro();
    SoundManager::Get().PlaySoundEffect(SFX::crowdmidexcitement);
    const bool postMatch = TodaysMatch().GetFixture()._played;
    // The constructor gives StaffMessages for both uses of the screen, so the step has to be
    // settled again on each managed entry.
    _step = postMatch ? MatchDayStep::MediaPost : MatchDayStep::StaffMessages;
    const View screen = *this;
    screen.As<MatchScore>().Refresh();
    MatchDisplayPanel::BringInAll(GetNode(), *TodaysMatch().GetEngine());
    screen["staff"].Show(!postMatch);
    screen["mediaMsg"].Show(postMatch);
    postMatch ? ShowMediaPost() : ShowStaffMessages();
}

void PressAndTeamTalkPanel::BringInCompleteEvent()
{
    TalkingPanel::BringInCompleteEvent();
    StartRoutine(MessageCard::GrowInTurn(GetNode(), _step == MatchDayStep::MediaPost));
}

void PressAndTeamTalkPanel::ShowStaffMessages()
{
    MatchDay_Controller& day = TodaysMatch();
    const int ours = day.UsersTeam();
    // Teams are numbered 0 and 1, so 1 - ours is the opponent: 1 when ours is 0, and 0 when ours
    // is 1.
    const std::vector<HalfTimeRemark> remarks =
        HalfTimeRemark::ForUser(day.Side(ours), day.Side(1 - ours), day.GetFixture());
    const View screen = *this;
    screen["staff"].Rows(remarks, [](View card, const HalfTimeRemark& remark) {
        const View speech = card["speech"].Text(remark.text);
        speech["who"].Term("PressSpeaker", remark.from->_name, Utils::GetRoleString(remark.from, false));
        speech["face"].As<Avatar>().SetFromStaff(remark.from);
        // Made small while the screen is still coming in, because BringInCompleteEvent lets the
        // cards grow one after another.
        card.As<MessageCard>().Shrink();
    });
    screen["advance"].Term(day.UserRunsSide() ? "BreakToTeamTalk" : "BreakSecondHalf");

    Figure().SetBackground(Avatar3D::AvatarBackground::LockerRoom);
    Figure().SetMood(Avatar3D::MoodAfter(day.GetEngine()->Lead(ours)));
    // front() may not be read on an empty list, so without remarks the figure is given a
    // background and a mood but no face.
    if (!remarks.empty())
        Figure().SetFromSeed(remarks.front().from->_avatarID, &day.GetClub(ours));
}

void PressAndTeamTalkPanel::ShowMediaPost()
{
    MatchDay_Controller& day = TodaysMatch();
    const View screen = *this;
    screen.As<SocialMediaTweets>().SetTweet(&day.GetFixture(), &day.GetClub(day.UsersTeam()));
    screen["advance"].Term("BreakToInterviews");

    Figure().SetBackground(Avatar3D::AvatarBackground::Advertisers);
    Figure().SetMood(Avatar3D::Mood::Neutral);
    Figure().SetFromSeed(Utils::GetPressAvatar());
}
