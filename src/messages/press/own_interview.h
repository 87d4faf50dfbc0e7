#pragma once

#include "messages/press/statements.h"

#include <optional>

struct PressQuestion
{
    PressSpeech words;
    /// None where the person asked finds his own.
    Lines answers = {};

    /// A greeting, by name only for the user, and a question that suits the result.
    static PressSpeech General(const SideOfMatch& side, const std::string& usersName = {});
};

/// The user, as manager or coach, in front of the microphone after his match.
class OwnInterview
{
public:
    enum class PlayerManagerPostConferenceType {
        Default = 0,
        PostMatchFansBoo = 1,
        PostMatchPoorPerformance = 2,
        PostMatchGoodPerformanceNoWin = 3,
        PostMatchLossRedCard = 4,
        PostMatchPoorPerformanceButWin = 5,
        PostMatchUnbeaten = 6,
        PostMatchWinTightGame = 7,
        PostMatchPoorPerformanceNoLoss = 8,
        PostMatchHeavyDefeat = 9,
    };

    explicit OwnInterview(const SideOfMatch& side) : _side(side) {}

    PlayerManagerPostConferenceType conferenceType = PlayerManagerPostConferenceType::Default;

    // messages/press/own_interview.cpp
    PressQuestion AskQuestion();
    void HandleResponseResult(int answerIdx) const;

    // messages/press/follow_ups.cpp
    /// The better the press likes him, the likelier it wants more.
    std::optional<PressQuestion> AskFollowUpQuestion() const;
    /// Two of its answers say something. The third is a word, and taken badly.
    static void HandleResponseResultToFollowUpQuestion(int answerIdx);

private:
    PlayerManagerPostConferenceType ChooseQuestion() const;
    void JudgeHisView(int answerIdx) const;

    SideOfMatch _side;
};
