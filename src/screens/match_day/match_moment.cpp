#include "screens/match_day/match_moment.h"

#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "match/match_day.h"
#include "ui/panels/catalogue.h"
#include "ui/panels/samples.h"
#include "ui/scenes/change_scene.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kTicksOfAMinute = 10, kMinutesOfHelp = 25;

/// Brings about a score through the match's own shots: the side that needs a goal gets the ball in front of it, and
/// nobody else gets beyond midfield.
class HelpingHand : public engine::Component
{
public:
    HelpingHand(int lead, int fromMinute) : _lead(lead), _fromTick(fromMinute * kTicksOfAMinute) {}

    void MoveBall(MatchEngine& match) const
    {
        if (match.GetMatchTicks() < _fromTick || match._ballLoc.y <= 14)
            return;
        const int missing = _lead - match.Lead(match.UsersSide());
        const bool needsGoal = missing != 0 && (missing > 0) == (match._teamOnBall == match.UsersSide());
        match._ballLoc = needsGoal ? Cell(10, 26) : Cell(10, 12);
    }
    void Follow(MatchEngine& match)
    {
        _ticks = match.MatchUpdated_Event.Subscribe([this, &match] { MoveBall(match); });
    }

private:
    void Step() override
    {
        if (MatchEngine* match = TodaysMatch().GetEngine(); match && !_ticks.IsActive())
            Follow(*match);
    }

    int _lead, _fromTick;
    engine::Subscription _ticks;
};

Fixture* MatchAgainstTheLeaders(CompetitionID competition)
{
    auto match = FixtureManager::NewMatch(competition, DateManager::gameDate, 1);
    match->SetClubs(&Sample::OwnClub(), &Sample::OtherClub());
    return FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match), true));
}

Fixture& ArrangeMatch(MatchMoment::Kind kind)
{
    using enum MatchMoment::Kind;
    GameController& game = *GameController::Instance();
    if (kind == Under23)
    {
        User().U23OpponentClubID = Sample::OtherClub()._clubID;
        game._todaysFixture = Sample::OwnClub().GetU23MatchFixture();
    }
    else if (kind != NextMatch)
        game._todaysFixture =
            MatchAgainstTheLeaders(kind == Friendly ? CompetitionID::Friendly : CompetitionID::EnglandSuperCup);
    else if (!UnattendedPlay::UntilMatchDay())
        throw std::runtime_error("This career has no next match");
    game.matchDay = false;
    return *game._todaysFixture;
}

Player& Outfielder(const MatchSquad& side, int slot)
{
    while (!side._activePlayers.at(slot))
        ++slot;
    return *side._activePlayers[slot];
}

void SendOffOneOfOurs(MatchEngine& match)
{
    const int ours = match.UsersSide();
    match._teamOnBall = 1 - ours;
    match._ballLoc = Cell(10, 14);
    match._currentPlayer = &Outfielder(*match.GetTeam(1 - ours), 6);
    match.Foul(match._currentPlayer, &Outfielder(*match.GetTeam(ours), 3), MatchEngine::StraightRed);
}

void InjureOneOfOurs(MatchEngine& match)
{
    match.Injure(match.UsersSide(), Outfielder(*match.GetTeam(match.UsersSide()), 7));
}

void SuggestSubstitution(MatchEngine& match)
{
    const MatchSquad& side = *match.GetTeam(match.UsersSide());
    const auto isFresh = [](const Player* player) { return player->_lastMatchStats._endTime < 0; };
    const auto substitute = std::ranges::find_if(side._reserves | std::views::reverse, isFresh);
    const int slot = side.PlayerIndex(&Outfielder(side, 1 + side._stats._subsMade));
    if (ManagerMatchAdviceManager* assistant = match.GetManagerMatchAdviceManager())
        assistant->HandleSubstitution(match.UsersSide(), slot, *substitute);
}

bool HasReached(const MatchEngine& match, int minute, bool isBreak)
{
    constexpr int kKicksTaken = 4; // after six it may be over
    if (minute >= MatchMoment::kInShootOut)
        return match.IsShootout() && match.GetStateIndex() > kKicksTaken;
    if (!isBreak)
        return !match.InInjuryTime() && match.GetMatchTicks() >= minute * kTicksOfAMinute;
    return match.IsShootout() || match.GetStateIndex() > (minute <= 45 ? 1 : minute <= 90 ? 2 : minute <= 105 ? 3 : 4);
}

void PlayWhile(MatchEngine& match, const std::function<bool()>& goOn)
{
    constexpr float kLongerThanAnyTick = 100;
    while (match.IsActive() && goOn())
        match.Step(kLongerThanAnyTick);
}

MatchEngine& RunningMatch()
{
    MatchEngine* match = TodaysMatch().GetEngine();
    if (!match || !match->IsActive())
        throw std::runtime_error("no match is running");
    return *match;
}
}

void MatchMoment::operator()() const
{
    ArrangeMatch(kind);
    if (step == MatchDayStep::Live) // none may come before the screen that is to be looked at
        User().highlightMode = RUDUser::HighlightMode::Off;
    MatchDay_Controller::nextOpening = [moment = *this](MatchDay_Controller& day) { moment.Reach(day); };
}

void MatchMoment::Reach(MatchDay_Controller& day) const
{
    using enum MatchDayStep;
    if (step > Live || (step == Live && minute))
    {
        const bool isBreak = step >= HalfTime && step <= Changes && (step != Changes || !minute);
        const int until = minute.value_or(isBreak ? 45 : 90);
        MatchEngine& match = day.PrepareMatch();
        HelpingHand hand(lead.value_or(0), std::min(until, 90) - kMinutesOfHelp);
        if (lead)
            hand.Follow(match);
        match.StartMatch();
        PlayWhile(match, [&] { return !HasReached(match, std::min(until, 90) * 2 / 3, false); });
        if (trouble)
        {
            SendOffOneOfOurs(match);
            InjureOneOfOurs(match);
        }
        PlayWhile(match, [&] { return step >= Summary || !HasReached(match, until, isBreak); });
    }
    day.Done(day.CurrentStep(), step);
}

void MatchMoment::ListSteps(Catalogue& area)
{
    area.Step("match-day", [](const std::string& words) {
        const std::map<std::string, Kind> kinds = {{"", Kind::NextMatch},
                                                   {"friendly", Kind::Friendly},
                                                   {"under-23", Kind::Under23},
                                                   {"cup-final", Kind::CupFinal}};
        if (!kinds.contains(words))
            throw std::invalid_argument("say friendly, under-23 or cup-final, or nothing for the next match");
        ChangeScene::GoToScene(kWorkshop); // no screen sees the days go by
        engine::Stage::Frame(0);
        MatchDay::Open(ArrangeMatch(kinds.at(words)));
    });
    area.Step("match-lead", [](const std::string& goals) {
        HelpingHand& hand = TodaysMatch().GetNode().Add<HelpingHand>(engine::ParseWhole(goals).value_or(0), 0);
        if (MatchEngine* match = TodaysMatch().GetEngine())
            hand.Follow(*match);
    });
    area.Step("match-red-card", [](const std::string&) { SendOffOneOfOurs(RunningMatch()); });
    area.Step("match-advice", [](const std::string&) { SuggestSubstitution(RunningMatch()); });
    area.Step("match-injury", [](const std::string&) { InjureOneOfOurs(RunningMatch()); });
}
