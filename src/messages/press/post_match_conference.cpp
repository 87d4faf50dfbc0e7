#include "messages/press/post_match_conference.h"

#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/score_text.h"

bool PostMatchConference::IsUsersTurn() const
{
    return &Side().Us() == MyClub() && IsFootballRole(User().userRole) && !StarPlayer();
}

const Staff* PostMatchConference::Manager() const
{
    const Staff* manager = Side().Us().GetStaffMember(StaffType::Manager);
    return manager && manager->_staffID != -1 ? manager : Side().Us().GetAssistantManager();
}

std::string PostMatchConference::ResultText() const
{
    return ScoreText(_match.GetScoreText(true), _match.GetScoreText(false));
}

PressQuestion PostMatchConference::AskQuestion()
{
    if (IsUsersTurn())
        return _open = _own.emplace(Side()).AskQuestion();
    if (!StarPlayer() && !Manager())
        return {{Lines::Of("PostMatchNobodyCame", Side().Us()._clubName)}};
    return {PressQuestion::General(Side())};
}

PressSpeech PostMatchConference::Statement()
{
    if (StarPlayer() || !Manager())
        return {_star.text};
    return Statements::OfManager(Side(), *Manager());
}

std::optional<PressQuestion> PostMatchConference::ManagerQuestionAnswered(int answerIdx)
{
    _open.answers.Say(answerIdx); // and the other manager finds words of his own
    if (_answersGiven++ > 0)
    {
        OwnInterview::HandleResponseResultToFollowUpQuestion(answerIdx);
        return std::nullopt;
    }
    _own.value().HandleResponseResult(answerIdx);
    const std::optional<PressQuestion> next = _own->AskFollowUpQuestion();
    _open = next.value_or(PressQuestion());
    return next;
}

bool PostMatchConference::OnAdvance()
{
    if (WouldWalkOut())
        User().AddMediaRating(RUDUser::kPressSnubbed);
    if (!StarPlayer() && ShowPlayerInterview())
        return true;
    _star = {};
    return std::exchange(homeTeamScreen, false);
}

bool PostMatchConference::ShowPlayerInterview()
{
    if (Side().GetResult() > 0 && engine::Random::Between(0, 99) < 20)
        _star = Statements::GetRandomWinningPlayerText(Side());
    return StarPlayer();
}
