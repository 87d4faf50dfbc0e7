#pragma once

#include <string>

class Club;
class Fixture;
class Lines;
class Staff;
enum class PreConferenceType : int;

/// The one question that a journalist may put to the user before his match, and what comes of the answer.
class MatchDayPrePressConference
{
public:
    using PreConferenceType = ::PreConferenceType;
    /// The sponsors on the wall behind the journalist; -1 leaves a place to the game's own board.
    struct AdBoard
    {
        int shirtSponsor = -1, kitSponsor = -1;
    };

    MatchDayPrePressConference(const Fixture& match, Club& club) : _match(match), myClub(club) {}

    PreConferenceType conferenceType{};

    // Which question: messages/press/pre_match_choice.cpp
    /// It replaces one that is still waiting. `param` is the player whom it is about, or -1.
    static void SetPendingPreMatchQuestion(PreConferenceType question, int param);
    /// Chooses today's question. False when the press has none.
    bool ShowPressConference();
    /// Counted from 0. False when the club doesn't play today.
    static bool GetFixtureNumberForMonth(const Club& club, int& fixtureNumber, int& totalFixtures);
    /// The one whom the user has hired: not himself, and no caretaker.
    static const Staff* HiredManagerOf(const Club& club);

    // What is said and what it does: messages/press/pre_match_questions.cpp
    /// Throws with the name of a question that has no row, or two.
    static void CheckQuestions();
    std::string GetIntroText() const;
    std::string GetQuestionText() const;
    std::string GetPositiveBtnText() const;
    std::string GetNegativeBtnText() const;
    static std::string GetNeutralBtnText();
    static std::string GetFinishText();
    /// A manager or coach is asked first whether he has a moment.
    static bool MayRefuse();
    static void Refuse();
    void OnPositiveResponse();
    void OnNegativeResponse();
    void OnNeutralResponse();
    AdBoard SetupAdBoard() const;

private:
    bool TakePendingQuestion();
    /// Empty when the person whom it is about has gone.
    Lines Question() const;
    Club& Opponent() const;

    const Fixture& _match;
    Club& myClub;
};
