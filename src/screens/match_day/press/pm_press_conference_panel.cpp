#include "screens/match_day/press/pm_press_conference_panel.h"

#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/user_standing.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

constexpr float kTimeToRead = 1.6f;

void PMPressConference_Panel::BringIn(bool calledByManager)
{
    TalkingPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _conference.emplace(TodaysMatch().GetFixture());
    View(*this).As<MatchScore>().Refresh();
    ConferenceBringIn();
}

void PMPressConference_Panel::ConferenceBringIn()
{
    _isBetweenInterviews = false;
    const PressQuestion question = _conference->AskQuestion();
    ShowWhoIsAsked();
    StartRoutine(_conference->IsUsersTurn() ? InterviewUser(question) : Interview(question));
}

/// Above a question that isn't for the user stands for whom it is.
void PMPressConference_Panel::ShowWhoIsAsked() const
{
    const View line = View(*this)["page"]["subtitle"];
    const MatchDay_Controller& day = TodaysMatch();
    const bool isForSomebodyElse = !_conference->IsUsersTurn() && (_conference->StarPlayer() || _conference->Manager());
    if (isForSomebodyElse)
        ShowInterviewee(line);
    else
        line.Term("PressResultLine", day.GetClub(0)._clubName, _conference->ResultText(), day.GetClub(1)._clubName);
}

void PMPressConference_Panel::ShowInterviewee(const View& line) const
{
    const std::string& club = _conference->Side().Us()._clubName;
    if (const Player* player = _conference->StarPlayer())
        line.Term("PressSpeaker", player->_playerName, club);
    else if (_conference->IsUsersTurn())
        line.Term(User().userRole == UserRole::Coach ? "PressHeadCoachOf" : "PressManagerOf", User().GetFullName(),
                  club);
    else
    {
        const Staff& speaker = *_conference->Manager(); // while a caretaker looks after the team, his assistant
        line.Term(speaker._position == StaffType::Manager ? "PressManagerOf" : "PressSpeaker", speaker._name, club);
    }
}

engine::Routine PMPressConference_Panel::Interview(PressQuestion question)
{
    SetupScreenPersonaForPress(question.words);
    Offer({});
    co_await Say(question.words.first, question.words.second);
    co_await Pause(kTimeToRead);
    if (!_conference->StarPlayer() && !_conference->Manager())
        co_return;
    const PressSpeech statement = _conference->Statement();
    SetupScreenPersonaForInterviewee();
    co_await Say(statement.first, statement.second);
}

engine::Routine PMPressConference_Panel::InterviewUser(std::optional<PressQuestion> question)
{
    while (question)
    {
        SetupScreenPersonaForPress(question->words);
        View(*this)["leave"].Term(_conference->WouldWalkOut() ? "PressWalkOut" : "PressLeave");
        Offer(question->answers.All());
        co_await Say(question->words.first, question->words.second);
        co_await AwaitAnswer();

        const std::string answer = question->answers.All()[_answer];
        const UserStanding before = UserStanding::Now();
        question = _conference->ManagerQuestionAnswered(_answer);
        SetupScreenPersonaForInterviewee();
        co_await Say(answer);
        before.ShowChanges(View(*this)["effect"]);
        co_await Pause(kTimeToRead);
    }
}

void PMPressConference_Panel::Continue()
{
    if (_isBetweenInterviews)
        return;
    _isBetweenInterviews = true;
    StopRoutines();
    Figure().SetSpeaking(false);
    if (!_conference->OnAdvance())
        TalkingPanel::Continue();
    else if (!Show::TvTransition([this] { ConferenceBringIn(); }, ""))
        ConferenceBringIn();
}

/// Where there is room, the question stays in sight while it is answered.
void PMPressConference_Panel::SetupScreenPersonaForPress(const PressSpeech& question) const
{
    View(*this)["effect"].Show(false);
    View(*this)["asked"].Show(false)["question"].Text(question.second.empty() ? question.first : question.second);
    View(*this)["words"]["who"].Term("SportsPress");
    Figure().SetFromSeed(Utils::GetPressAvatar());
    Figure().SetAvatarPosition(Avatar3D::AvatarPosition::PostMatchInterviewer, Avatar3D::AvatarBackground::StadiumBox);
    Figure().SetMood(Avatar3D::MoodAfter(_conference->Side().GetResult() > 0));
}

void PMPressConference_Panel::SetupScreenPersonaForInterviewee() const
{
    const Club& club = _conference->Side().Us();
    ShowInterviewee(View(*this)["words"]["who"]);
    View(*this)["asked"].Show();
    Avatar3D& figure = Figure();
    if (const Player* player = _conference->StarPlayer())
    {
        const MatchKit kit = MatchLook::KitOf(*player);
        figure.SetFromPlayer(player);
        figure.WearKit(kit.kitStyle + 1, kit.color1, kit.color2, kit.color3);
    }
    else if (_conference->IsUsersTurn())
        figure.SetFromSeed(User()._avatar, &club);
    else
        figure.SetFromSeed(_conference->Manager()->_avatarID, &club);
    figure.SetAvatarPosition(Avatar3D::AvatarPosition::PostMatchInterviewee, Avatar3D::AvatarBackground::Advertisers,
                             &club);
    const bool keepsStraightFace = _conference->IsUsersTurn(); // he may say anything
    figure.SetMood(Avatar3D::MoodAfter(keepsStraightFace ? 0 : _conference->Side().GetResult()));
}
