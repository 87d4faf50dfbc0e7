#pragma once

#include "engine/scene/node.h"
#include "match/day/match_rewards.h"
#include "match/day/match_story.h"
#include "match/match_engine.h"
#include "match/match_kit.h"

/// In the order of a league match. Each but the last is a cue of show/match_day.h.
enum class MatchDayStep {
    TeamSelection,
    Preview,
    TodaysFixtures,
    HomeLineUp,
    AwayLineUp,
    Bumper,
    PreMatchPress,
    Live,
    HalfTime,
    StaffMessages,
    TeamTalk,
    Changes,
    Summary,
    Feedback,
    MediaPost,
    PostMatchPress,
    Results,
    Home,
};

/// The way through the user's match day, and what its screens share. It lives in the match-day scene. No screen knows
/// the next one: it says that it is done, and this asks for whichever follows.
class MatchDay_Controller : public engine::Component
{
public:
    static MatchDay_Controller* Instance();
    /// For set-ups: the next match day calls this instead of beginning with its first step.
    static inline std::function<void(MatchDay_Controller&)> nextOpening;

    // The way. Only the step that is on is heard, so a second press of a button does nothing.
    MatchDayStep CurrentStep() const { return _step; }
    MatchDayStep NextStep() const { return After(_step); }
    void Done(MatchDayStep step) { Done(step, After(step)); }
    /// For a button that leaves the usual order.
    void Done(MatchDayStep step, MatchDayStep next);
    /// From a screen before the match to its result, by way of the press.
    void Simulate(MatchDayStep step);
    /// From a screen after the match straight home. The press doesn't like that.
    void GoBackHome(MatchDayStep step);

    // The match; side 0 is at home.
    Fixture& GetFixture() const { return *_matchFixture; }
    Club& GetClub(int team) const { return team == 0 ? *_matchFixture->_homeTeam : *_matchFixture->_awayTeam; }
    /// Picked when the day begins; the under-23 side in an under-23 match.
    MatchSquad& Side(int team) const;
    int UsersTeam() const;
    /// Also of a scholar, who has no club, and of a trialist.
    int TeamOf(const Player& player) const;
    const MatchKit& Kit(int team) const { return _kits.at(team); }
    bool IsUnder23() const { return _matchFixture->_fixtureType == FixtureType::U23; }
    /// He is manager or coach, and it is the first team that plays.
    bool UserRunsSide() const;
    /// The manager whom he has hired has made it a condition that nobody else picks the side.
    bool IsSelectionLeftToManager() const;
    /// In whichever role, as long as the match isn't down to penalties.
    bool MaySideBeChanged() const;
    /// The changes that are being made lead back to the break.
    bool IsChangingAtBreak() const { return _changesLeadTo == MatchDayStep::HalfTime; }

    /// None until the teams have come out.
    MatchEngine* GetEngine() { return _engine ? &*_engine : nullptr; }
    /// The teams come out; the live screen blows the whistle.
    MatchEngine& PrepareMatch();
    const MatchStory& Story() const { return _story; }

    int preMatchMeddlingCost = 0;
    bool skipMatchOnShow = false;
    MatchRewards rewards;

protected:
    void Created() override;
    void FirstRun() override;

private:
    MatchDayStep After(MatchDayStep step) const;
    void Enter(MatchDayStep step);
    bool PickSides();
    void PrepAndStartTeamVTeamMatch();
    void GoHome();

    Fixture* _matchFixture = nullptr;
    MatchDayStep _step = MatchDayStep::TeamSelection;
    MatchDayStep _changesLeadTo = MatchDayStep::Live; // or back to the break in which they are made
    std::array<MatchKit, 2> _kits;
    std::optional<MatchEngine> _engine;
    MatchStory _story;
};

/// For the screens of match day. Throws in any other scene.
MatchDay_Controller& TodaysMatch();
