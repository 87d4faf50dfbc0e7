#pragma once

#include "engine/text/format.h"
#include "engine/text/money.h"

#include <string>
#include <vector>

class Club;
class Staff;

/// A term, and what goes into its places.
struct Sentence
{
    std::string term;
    std::vector<engine::FormatValue> arguments{};

    std::string Text() const;
};

/// A figure between a minus and a plus button. It never leaves its limits, which lie from 0 to `kMost`.
struct Stepper
{
    static constexpr int kMost = 1'000'000'000;

    int amount = 0;
    int lowest = 0;
    int highest = 0;
    int stepUp = 0, stepDown = 0; // 0 for a step that suits the size of the amount

    Stepper() = default;
    /// Where the limits cross, the upper one holds.
    Stepper(std::int64_t start, std::int64_t lowest, std::int64_t highest);
    static int Held(std::int64_t amount);
    bool CanIncrease() const { return amount < highest; }
    bool CanDecrease() const { return amount > lowest; }
    void Increase();
    void Decrease();
};

/// Who sits across the table: a club's manager, its board when it has none, or an agent.
struct Speaker
{
    static constexpr int kNoAgent = -1;

    std::string name{};
    Club* club = nullptr;
    Staff* manager = nullptr;
    int agent = kNoAgent;

    static Speaker For(Club& club);
    static Speaker Agent(int agent);
};

/// What all the user's negotiations share: the other side says a line, letter by letter, and he answers with a button.
/// A pop-up shows the public members, forwards its frames and buttons, and closes once the talks are over. A button
/// that isn't shown does nothing.
class Talks
{
public:
    /// Where the user goes next.
    enum class Ending { NotYet, Back, Home, Approach };

    Speaker speaker;
    std::vector<Sentence> line;
    std::string displayText; // the line in the user's language
    float timeOnScreen = 0;  // seconds since the line began
    std::string backButton;  // the terms on the two buttons, empty while one is hidden
    std::string acceptButton;
    bool isAdjustable = false; // plus and minus are shown
    Ending ending = Ending::NotYet;
    Sentence refusal; // why the deal could not go on, if that is how it ended; the user is told

    virtual ~Talks() = default;
    virtual void Update(float seconds);
    /// The back key. It is a defined answer at every moment.
    virtual void Leave() { End(Ending::Back); }

    bool IsOver() const { return ending != Ending::NotYet; }
    int VisibleCharacters() const;
    bool IsSpeaking() const { return VisibleCharacters() < _characters; }
    void FinishSpeaking();

    /// What the user is told he can spend: a chairman the bank balance and his overdraft, others what the budgets
    /// leave.
    static int AvailableFunds();
    /// What he can add to the weekly wage bill until the season ends, if the available funds go on nothing else; for a
    /// chairman, what his wage budget leaves.
    static int AvailableWages();
    /// What the board lets him add, above all in July: more than is there. Nobody limits a chairman.
    static int BoardsWageLimit(bool forNewStaff = false);
    /// A budget sets a season's wages aside at once, with his share of the bonus that the squad was promised. A
    /// chairman looks at his bank balance, which pays them week by week.
    static std::int64_t WagesSetAside(int weekly);
    /// Whether the board lets him pay this fee for a player. A chairman asks nobody.
    static bool CanAffordFee(int fee);
    /// Whether it lets him add this to the weekly wage bill.
    static bool CanAffordWages(int rise, bool forNewStaff = false);

protected:
    explicit Talks(float timeToNextLetter = 0.015f);

    void Say(std::vector<Sentence> sentences);
    bool HasBeenSilentFor(float seconds) const;
    void Offer(std::string back, std::string accept, bool adjustable = false);
    void End(Ending how);
    /// Ends the talks with the reason, before anything was done. Always true.
    bool Refuse(Sentence reason);
    /// Refuses when the user no longer works where the talks began.
    bool HasLostHisJob();
    /// Timed states move on.
    virtual void OnTimePassed(float /*seconds*/) {}

    Club* const _myClub;

private:
    const float _timeToNextLetter;
    int _characters = 0;
};

/// Money as it is written beside the talks. What somebody says has `SpokenMoney`.
std::string Cash(std::int64_t amount);
/// The length of a contract; 0 is half a year.
Sentence YearsText(int term);
/// A line that leaves by itself: who lets the user know, and what.
void Announce(const std::string& sender, const Sentence& news, bool isGood = true);
