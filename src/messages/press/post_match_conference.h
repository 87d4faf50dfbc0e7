#pragma once

#include "messages/press/own_interview.h"

/// The round of interviews after a match: the hosts' manager, then the visitors', and after one win in five also one
/// of the winners' players.
class PostMatchConference
{
public:
    /// The match must have left its figures behind.
    explicit PostMatchConference(const Fixture& match) : _match(match) {}

    SideOfMatch Side() const { return {_match, homeTeamScreen}; }
    /// It is the user who is interviewed, and he chooses his answers.
    bool IsUsersTurn() const;
    /// None unless it is a player's turn.
    const Player* StarPlayer() const { return _star.player; }
    /// Or his assistant. None when the club has neither.
    const Staff* Manager() const;
    std::string ResultText() const;

    /// Begins the interview. Where nobody has come out, the journalist says so instead.
    PressQuestion AskQuestion();
    /// What anybody but the user answers; nothing when nobody has come out.
    PressSpeech Statement();
    /// The user's answer to the question that is open, and the next question if there is one.
    std::optional<PressQuestion> ManagerQuestionAnswered(int answerIdx);
    /// The press takes it badly when he goes now.
    bool WouldWalkOut() const { return IsUsersTurn() && _answersGiven == 0; }
    /// To the next interview. False when that was the last.
    bool OnAdvance();

private:
    bool ShowPlayerInterview();

    const Fixture& _match;
    bool homeTeamScreen = true;
    Statements::OfPlayer _star;
    PressQuestion _open; // to the user
    std::optional<OwnInterview> _own;
    int _answersGiven = 0;
};
