#include "messages/press/own_interview.h"

#include "messages/club/club_talk.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/social_post.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
struct InterviewAnswer
{
    const char* term;
    float leastMedia = 0, mostMedia = 0;
    float fans = 0;
    float playersAndBoard = 0;
};

/// In the order of `PlayerManagerPostConferenceType`, after `Default`. Without an intro the question is a general one.
// clang-format off
constexpr struct
{
    const char* intro;
    InterviewAnswer replies[4];
} kInterviews[] = {
    {"PostMatchFansBooIntro", {{"PressConfFansConfInYouPos", 0, 2, 2}, {"PostMatchLoseText12", 0, 1, 1},
                               {"PostMatchLoseText22", -1, 0, -2}, {"PressConfFansConfInYouNeg", -2, -1, -3}}},
    {"PostMatchPoorPerformanceIntro", {{"PostMatchLoseText3"}, {"PostMatchLoseText15"}, {"PostMatchLoseText13"}, {"PostMatchLoseText5"}}},
    {"PostMatchGoodPerformanceNoWinIntro", {{.term = "PostMatchDrawText34", .playersAndBoard = 1},
                                            {.term = "PostMatchDrawText27", .playersAndBoard = 1},
                                            {"PostMatchDrawText25"}, {"PostMatchDrawText22"}}},
    {"PostMatchLossRedCardIntro", {{"MatchStatsText29"}, {"MatchStatsText38"}, {"MatchStatsText34"}, {"MatchStatsText33"}}},
    {"PostMatchPoorPerformanceButWinIntro", {{"PostMatchWinText72"}, {"PostMatchWinText10"}, {"PostMatchWinText7"}, {"MatchStatsText30"}}},
    {"PostMatchUnbeatenIntro", {{"PostMatchWinText25"}, {"PostMatchWinText39"}, {"MatchStatsText46"}, {"MatchStatsText48"}}},
    {nullptr, {{"PostMatchWinText15"}, {"PostMatchWinText17"}, {"PostMatchWinText18"}, {"PostMatchWinText19"}}},
    {nullptr, {{"PostMatchDrawText76"}, {"PostMatchDrawText1"}, {"PostMatchDrawText4"}, {"PostMatchDrawText5"}}},
    {"PostMatchHeavyDefeatIntro", {{"PostMatchLoseManUnhappy1", -2, -1}, {"PostMatchLoseManUnhappy2", -2, -1},
                                   {"PostMatchLoseText1", 0.5f, 1.5f}, {"PostMatchLoseText16", 0.5f, 0.5f}}},
};
// clang-format on

const char* ByResult(const SideOfMatch& side, const char* won, const char* drawn, const char* lost)
{
    return side.GetResult() > 0 ? won : side.GetResult() == 0 ? drawn : lost;
}

/// It is news once in four weeks.
bool DidFansBoo()
{
    const int lastTime = User().userMessageData.PostMatchFansBooTriggered;
    return User().userMoraleData.fansConfidenceInYou < 30 && (lastTime == 0 || DateManager::GetWeek() >= lastTime + 4);
}
}

PressSpeech PressQuestion::General(const SideOfMatch& side, const std::string& usersName)
{
    Lines questions;
    questions.AddRun("PMHCQGen", 1, 10);
    questions.AddRun(ByResult(side, "PMHCQWin", "PMHCQDraw", "PMHCQLose"), 1, 9);
    Lines greetings;
    if (usersName.empty())
        greetings.AddRun("PMHCIntro", 1, 16);
    else
        greetings.AddRun("PMHCIntroYou", 1, 13, usersName);
    return {greetings.Any(), questions.Any()};
}

OwnInterview::PlayerManagerPostConferenceType OwnInterview::ChooseQuestion() const
{
    using enum PlayerManagerPostConferenceType;
    const float points = _side.GetMatchPoints();
    const bool won = _side.GetResult() > 0, lost = _side.GetResult() < 0, wasOutplayed = points < -8;
    if (lost && DidFansBoo())
        return PostMatchFansBoo;
    if (lost && wasOutplayed)
        return _side.Lead() <= -2 ? PostMatchHeavyDefeat : PostMatchPoorPerformance;
    if (!won && points > 3 && Random::Between(0, 99) < 50)
        return PostMatchGoodPerformanceNoWin;
    if (lost && _side.Ours()._redCards > 0 && _side.Theirs()._redCards == 0)
        return PostMatchLossRedCard;
    if (!won)
        return wasOutplayed ? PostMatchPoorPerformanceNoLoss : Default;
    if (points < -4)
        return PostMatchPoorPerformanceButWin;
    if (const int run = _side.Us().GetCurrentUnbeatenStreak(0); run == 5 || run == 10)
        return PostMatchUnbeaten;
    return std::abs(points) <= 2 && !_side.IsClear() ? PostMatchWinTightGame : Default;
}

PressQuestion OwnInterview::AskQuestion()
{
    conferenceType = ChooseQuestion();
    if (conferenceType == PlayerManagerPostConferenceType::PostMatchFansBoo)
        User().userMessageData.PostMatchFansBooTriggered = static_cast<std::int8_t>(DateManager::GetWeek());

    Lines answers;
    const char* intro = nullptr;
    if (conferenceType == PlayerManagerPostConferenceType::Default)
    {
        const int first = 1 + 4 * Random::Below(0, 3); // one of three sets
        answers.AddRun(ByResult(_side, "PostMatchManWin", "PostMatchManDraw", "PostMatchManLose"), first, first + 3);
    }
    else
    {
        const auto& interview = kInterviews[static_cast<int>(conferenceType) - 1];
        intro = interview.intro;
        for (const InterviewAnswer& reply : interview.replies)
            answers.Add(reply.term);
    }
    if (!intro)
        return {PressQuestion::General(_side, User().GetFirstName()), answers};
    return {{Lines::AnyWording(intro, _side.Us().GetCurrentUnbeatenStreak(0))}, answers};
}

void OwnInterview::HandleResponseResult(int answerIdx) const
{
    if (conferenceType == PlayerManagerPostConferenceType::Default)
        return JudgeHisView(answerIdx);
    const InterviewAnswer& reply = kInterviews[static_cast<int>(conferenceType) - 1].replies[answerIdx];
    if (reply.fans != 0)
        MoraleManager::UpdateFansConfidenceInYou(reply.fans);
    if (reply.playersAndBoard != 0)
    {
        MoraleManager::AdjustAllPlayersMoraleByPercentage(&_side.Us(), reply.playersAndBoard);
        MoraleManager::UpdateBoardConfidenceInYou(reply.playersAndBoard);
    }
    User().AddMediaRating(Random::Real(reply.leastMedia, reply.mostMedia));
}

/// The four answers go from scathing to glowing. People mind when he runs down a good win, or talks up a bad day.
void OwnInterview::JudgeHisView(int answerIdx) const
{
    using Fans = SocialPost::PendingFanTweet;
    constexpr float kWarmth[] = {-6, -3, 3, 6};
    const int result = _side.GetResult();
    const float overstated = kWarmth[answerIdx] - std::clamp(_side.GetMatchPoints() + 2 * result, -10.0f, 10.0f);
    const auto print = [this](NewsPaperHeadline headline) {
        Newspaper::SetPendingNewspaper(headline, _side.fixture._gameID, {}, -1, -1, 1);
    };
    if (result > 0 && overstated < -11)
    {
        MoraleManager::AdjustAllPlayersMoraleByPercentage(&_side.Us(), -1);
        MoraleManager::UpdateFansConfidenceInYou(-0.5f);
        print(NewsPaperHeadline::ManNotHappyWithWin);
    }
    else if (result > 0 && overstated < -8)
        SocialPost::SetPendingFanTweet(Fans::win);
    else if (result == 0 && overstated > 10)
    {
        SocialPost::SetPendingFanTweet(Fans::draw);
        MoraleManager::UpdateFansConfidenceInYou(-0.5f);
    }
    else if (result < 0 && overstated > 10)
    {
        MoraleManager::UpdateFansConfidenceInYou(-5);
        print(NewsPaperHeadline::ManDeludedLose);
    }
    else if (result < 0 && overstated > 7)
        SocialPost::SetPendingFanTweet(Fans::loss);
}
