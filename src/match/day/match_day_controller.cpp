#include "match/day/match_day_controller.h"

#include "calendar/game_controller.h"
#include "match/line_up/side_selection.h"
#include "match/match_day.h"
#include "show/match_day.h"
#include "show/start.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kLastSecondOfTeamTalks = 4259; // only the first break is long enough

engine::Ref<MatchDay_Controller> s_matchDay;

constexpr const Show::Step* kStepCues[] = {
    &Show::TeamSelection,  &Show::MatchPreview,  &Show::TodaysFixtures, &Show::HomeLineUp,    &Show::AwayLineUp,
    &Show::KickOffBumper,  &Show::PreMatchPress, &Show::LiveMatch,      &Show::HalfTime,      &Show::StaffMessages,
    &Show::TeamTalk,       &Show::MatchChanges,  &Show::MatchSummary,   &Show::MatchFeedback, &Show::MediaPost,
    &Show::PostMatchPress, &Show::MatchResults};
static_assert(std::size(kStepCues) == static_cast<std::size_t>(MatchDayStep::Home));

/// A screen that fails on its way in must not hold up the day.
bool IsTakenByScreen(MatchDayStep step)
{
    bool isTaken = false;
    engine::Guard(std::source_location::current(), [&] { isTaken = (*kStepCues[static_cast<int>(step)])(); });
    return isTaken;
}
}

MatchDay_Controller* MatchDay_Controller::Instance() { return s_matchDay; }

MatchDay_Controller& TodaysMatch()
{
    if (!s_matchDay)
        throw std::logic_error("It isn't match day");
    return *s_matchDay;
}

MatchDayStep MatchDay_Controller::After(MatchDayStep step) const
{
    using enum MatchDayStep;
    const Fixture& match = *_matchFixture;
    switch (step)
    {
    case TeamSelection:
        return IsUnder23() ? Live : Preview;
    case Preview:
        return match._fixtureType == FixtureType::Friendly ? Live : TodaysFixtures;
    case Live:
        return !match._played ? HalfTime : match.IsCompetitive() ? Summary : Home;
    case HalfTime:
        return IsUnder23() || !_engine || _engine->GetMatchTime() > kLastSecondOfTeamTalks ? Live : StaffMessages;
    case StaffMessages:
        return UserRunsSide() ? TeamTalk : Live;
    case Changes:
        return _changesLeadTo;
    case Summary: // the feedback lies off the way
        return match.IsCompetitive() ? PostMatchPress : Home;
    case Home:
        return Home;
    default:
        return static_cast<MatchDayStep>(static_cast<int>(step) + 1);
    }
}

void MatchDay_Controller::Enter(MatchDayStep step)
{
    for (_step = step; _step != MatchDayStep::Home; _step = After(_step))
    {
        if (_step == MatchDayStep::Live)
            PrepareMatch();
        if (IsTakenByScreen(_step))
            return;
        if (_step == MatchDayStep::Live) // nobody watches
        {
            _engine->StartMatch();
            _engine->SkipToEnd();
        }
    }
    GoHome();
}

void MatchDay_Controller::Done(MatchDayStep step, MatchDayStep next)
{
    if (step != _step || step == MatchDayStep::Home)
        return;
    if (next == MatchDayStep::Changes)
        _changesLeadTo = step == MatchDayStep::HalfTime ? step : MatchDayStep::Live;
    Enter(next);
}

void MatchDay_Controller::Simulate(MatchDayStep step)
{
    skipMatchOnShow = skipMatchOnShow || step == _step;
    Done(step, MatchDayStep::PreMatchPress);
}

void MatchDay_Controller::GoBackHome(MatchDayStep step)
{
    if (step == _step)
        User().AddMediaRating(RUDUser::kPressSnubbed);
    Done(step, MatchDayStep::Home);
}

void MatchDay_Controller::Created()
{
    const GameController* game = GameController::Instance();
    _matchFixture = game ? game->GetTodaysFixture() : nullptr;
    if (_matchFixture && !_matchFixture->_played && PickSides())
        s_matchDay = this;
    else
        engine::Log::Warning("No valid fixture for today");
}

void MatchDay_Controller::FirstRun()
{
    const auto opening = std::exchange(nextOpening, {});
    if (s_matchDay.Get() != this)
    {
        if (GameController::Instance())
            Show::SceneAfterLoading(SceneID::Hub);
    }
    else if (opening)
        opening(*this);
    else if (_matchFixture->_fixtureType == FixtureType::TeamVTeam)
        PrepAndStartTeamVTeamMatch();
    else
        Enter(MatchDayStep::TeamSelection);
}

/// False when a club can't raise an under-23 side.
bool MatchDay_Controller::PickSides()
{
    MatchDay::PickSides(*_matchFixture);
    _kits = MatchKit::ForMatch(GetClub(0), GetClub(1));
    return !IsUnder23() || (GetClub(0)._squadController->GetU23MatchDaySquad(false) &&
                            GetClub(1)._squadController->GetU23MatchDaySquad(false));
}

/// A test of two clubs at their best.
void MatchDay_Controller::PrepAndStartTeamVTeamMatch()
{
    User().highlightMode = RUDUser::HighlightMode::Off;
    for (int team = 0; team < 2; ++team)
    {
        SquadController& squad = *GetClub(team)._squadController;
        squad.BoostSquadFitness();
        squad.AutoSelectSquad(SelectionPreference::Default, _matchFixture->_compID, true);
    }
    Enter(MatchDayStep::Live);
}

MatchEngine& MatchDay_Controller::PrepareMatch()
{
    if (_engine)
        return *_engine;
    if (!IsUnder23())
        SideSelection::Remember(Side(UsersTeam()));
    MatchEngine& match = _engine.emplace();
    match.PrepFixture(_matchFixture);
    match.SetSpeed(User().matchSpeed);
    match.AddMeddling(preMatchMeddlingCost);
    _story.Follow(match);
    rewards.Follow(match);
    return match;
}

void MatchDay_Controller::GoHome()
{
    rewards.PayAll();
    if (!IsUnder23())
        GameController::MatchPlayed.Raise(_matchFixture, true);
    if (!engine::Guard(std::source_location::current(), [] { MatchDay::Close(); }))
        Show::MatchNotSaved();
    Show::SceneAfterLoading(SceneID::Hub);
}

MatchSquad& MatchDay_Controller::Side(int team) const
{
    SquadController& squad = *GetClub(team)._squadController;
    return IsUnder23() ? *squad.GetU23MatchDaySquad(false) : *squad._matchSquad;
}

int MatchDay_Controller::UsersTeam() const { return &GetClub(1) == MyClub() ? 1 : 0; }

int MatchDay_Controller::TeamOf(const Player& player) const
{
    for (int team = 0; team < 2; ++team)
        if (const MatchSquad& side = Side(team); player._currentClub == &GetClub(team) ||
                                                 side.PlayerIndex(&player) >= 0 ||
                                                 std::ranges::count(side._reserves, &player) > 0)
            return team;
    return player._squadRef == &Side(1 - UsersTeam()) && !player.IsAcademyPlayer() ? 1 - UsersTeam() : UsersTeam();
}

bool MatchDay_Controller::UserRunsSide() const { return IsFootballRole(User().userRole) && !IsUnder23(); }

bool MatchDay_Controller::IsSelectionLeftToManager() const
{
    const Staff* manager = GetClub(UsersTeam()).GetStaffMember(StaffType::Manager);
    return manager && manager->_staffID != -1 &&
           User()._managerHireConditions == RUDUser::ManagerControl::TeamSelection;
}

bool MatchDay_Controller::MaySideBeChanged() const
{
    return _engine && !_engine->IsShootout() && !IsUnder23() && !IsSelectionLeftToManager();
}
