#include "screens/match_day/live/match_display_panel_pitch.h"

#include "engine/scene/stage.h"
#include "engine/text/format.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
#include "screens/match_day/highlights/highlight_panel.h"
#include "screens/match_day/live/chance_timing.h"
#include "screens/match_day/live/pitch_overlays.h"
#include "screens/match_day/live/rated_elevens.h"
#include "screens/match_day/match_look.h"
#include "ui/panels/panel_manager.h"
#include "world/records/club.h"

namespace
{
constexpr int kRowsOfChevrons[] = {9, 15, 22};
constexpr int kLastChevron = std::size(kRowsOfChevrons);
constexpr float kPauseAtTurnover = 0.2f, kSecondsOfKickOff = 0.8f;
constexpr float kSecondsOfFlight = 0.2f;

struct ArrowFace
{
    const char *term, *style;
};
// In the order of DisplayEvent.
constexpr ArrowFace kArrowFaces[] = {{"LivePossession", "plain"},
                                     {"LiveAttacking", "plain"},
                                     {"Chance", "warn"},
                                     {"Saved", "plain"},
                                     {"Off Target", "muted"},
                                     {"Corner", "plain"},
                                     {"LiveAttacking", "plain"},
                                     {"Penalty", "warn"},
                                     {"Shot", "warn"},
                                     {"Goal", "good"}};

const char* NameOfKickOff(int matchTicks)
{
    return matchTicks == 450 ? "LiveSecondHalf" : matchTicks == 900 ? "LiveExtraTime" : "LiveKickOff";
}
}

void MatchDisplayPanel_Pitch::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    _flipped = !_engine->IsShootout() && _engine->GetCurrentHalf() % 2 == 0;
    View(*this)["pitch"].Draw([this](const Sketch& pitch) { Draw(pitch); });
    heatMapToggleState = HeatMapToggleState::None;
    UpdateHeatMapToggle();
    _flow.PlaceBall(BallSpot());
    Listen();
}

// Once the match is being skipped there is nothing to show but its end.
void MatchDisplayPanel_Pitch::Listen()
{
    MatchEngine& match = *_engine;
    const auto showEnd = [this] {
        StopPlay();
        ShowThirds();
        if (!_engine->IsShootout())
            View(*this)["period"].As<PitchPopIn>().ShowFor(1e9f).Term("LiveFullTime");
    };
    _listening += match.MatchEnded_Event.Subscribe(showEnd);
    _listening += match.SkipMatch_Event.Subscribe([this, showEnd] {
        _listening.Leave();
        _listening += _engine->MatchEnded_Event.Subscribe(showEnd);
    });
    _listening += match.MatchUpdated_Event.Subscribe([this] { UpdateChevrons(); });
    _listening += match.Kickoff_Event.Subscribe([this] { Kickoff(); });
    _listening += match.CornerTaken_Event.Subscribe([this](Player* taker) { CornerTaken(*taker); });
    _listening += match.FoulEvent.Subscribe(std::bind_front(&MatchDisplayPanel_Pitch::FoulEvent, this));
    _listening += match.SubstitutionEvent.Subscribe([this](Club* club, Player* on, Player* off) {
        View(*this).As<PitchDisplay_Sub>().ShowSubDisplay(*club, *on, *off);
        HideArrow();
        skipUpdate = true;
    });
    _listening += match.ShotMade_Event.Subscribe([this](Player* striker, bool onTarget, ShotType shotType) {
        Attempt(*striker, shotType, onTarget ? Outcome::Saved : Outcome::Missed);
    });
    _listening += match.GoalScored_Event.Subscribe(
        [this](Player* scorer, ShotType shotType) { Attempt(*scorer, shotType, Outcome::Scored); });
    _listening += match.PenaltyShootout_Event.Subscribe([this] {
        StopPlay();
        View(*this)["thirds"].Show(false);
    });
}

void MatchDisplayPanel_Pitch::Refresh() { _markersShown = TodaysMatch().Story().eventMarkers.size(); }

void MatchDisplayPanel_Pitch::SwitchSides()
{
    _flipped = !_flipped;
    StopPlay();
    UpdateHeatMapToggle();
}

void MatchDisplayPanel_Pitch::OnToggleHeatMap(bool hasHeatMaps)
{
    using enum HeatMapToggleState;
    const auto next = static_cast<HeatMapToggleState>(static_cast<int>(heatMapToggleState) + 1);
    heatMapToggleState = heatMapToggleState == Ratings ? None : hasHeatMaps ? next : Ratings;
    UpdateHeatMapToggle();
    using engine::Terms;
    View(*this)["letters"].Term("LiveShotLetters", Terms::Get("LiveMarkShot"), Terms::Get("LiveMarkCrossShot"),
                                Terms::Get("LiveMarkRebound"), Terms::Get("LiveMarkFreeKick"),
                                Terms::Get("LiveMarkCorner"), Terms::Get("LiveMarkPenalty"),
                                Terms::Get("LiveMarkCross"));
}

/// A shirt stands in each goal. The maps don't change ends, but the players do.
void MatchDisplayPanel_Pitch::UpdateHeatMapToggle()
{
    constexpr const char* kModes[] = {"flow", "heat", "shots", "players", "ratings"};
    _flow.flipped = _flipped && (heatMapToggleState == HeatMapToggleState::None ||
                                 heatMapToggleState == HeatMapToggleState::Ratings);
    _flow.onTouchline = heatMapToggleState == HeatMapToggleState::Ratings;
    const View view = View(*this).Mode(kModes[static_cast<int>(heatMapToggleState)]);
    MatchLook::Shirt(view["leftShirt"], _flow.flipped);
    MatchLook::Shirt(view["rightShirt"], !_flow.flipped);
    View(*this).As<RatedElevens>().Turn(_flow.flipped);
    HideArrow();
    ShowThirds();
}

void MatchDisplayPanel_Pitch::ShowThirds()
{
    const std::array<int, 3> thirds = TodaysMatch().Story().GetThirdsPossessions();
    View(*this)["thirds"].Show(!_engine->IsShootout()).Repeat(3, [&](View third, int place) {
        const int share = thirds[_flow.flipped ? 2 - place : place];
        third["share"].Term("LiveShareOfPlay", share);
        third["percent"].Text(engine::PerCent(share));
    });
}

void MatchDisplayPanel_Pitch::Step()
{
    if (!_engine)
        return;
    const auto seconds = static_cast<float>(engine::Time::FrameSeconds());
    _flow.Step(seconds);
    if (heatMapToggleState == HeatMapToggleState::PlayerMovement)
        heatMapDisplay.UpdatePlayerPositions(*_engine, seconds);
    if (heatMapToggleState == HeatMapToggleState::ShotMap && _timeToReadLetters > 0 &&
        !PanelManager::GetShown<HighlightPanel>()) // behind a highlight nobody can read them
    {
        _timeToReadLetters -= static_cast<float>(engine::Time::UnscaledFrameSeconds());
        View(*this)["letters"].Show(_timeToReadLetters > 0);
    }
}

void MatchDisplayPanel_Pitch::Draw(const Sketch& pitch) const
{
    if (heatMapToggleState == HeatMapToggleState::None)
        _flow.DrawChevrons(pitch);
    else if (heatMapToggleState == HeatMapToggleState::HeatMap)
        PitchHeatMap::DrawHeat(pitch);
    else if (heatMapToggleState == HeatMapToggleState::ShotMap)
        PitchHeatMap::DrawShots(pitch, _markersShown);
    else if (heatMapToggleState == HeatMapToggleState::PlayerMovement)
        heatMapDisplay.DrawPlayers(pitch, *_engine);
    if (_engine->IsActive())
        _flow.DrawBall(pitch);
}

/// A side's chevrons stay lit for as long as it keeps the ball.
void MatchDisplayPanel_Pitch::UpdateChevrons()
{
    ShowThirds();
    if (std::exchange(skipUpdate, false))
        return;
    _chanceOnShow.Stop();
    _flow.SendBall(BallSpot());
    const int team = _engine->_teamOnBall, row = _engine->GetBallPos(true).y;
    const bool isTurnover = _flow.teamOnShow != team;
    _flow.ShowTeam(team);
    if (isTurnover)
    {
        _flow.lit[team] = 0;
        _engine->AddDelay(kPauseAtTurnover);
    }
    const auto reached =
        static_cast<int>(std::ranges::count_if(kRowsOfChevrons, [&](int from) { return row >= from; }));
    _flow.showsDanger = reached == kLastChevron;
    _flow.lit[team] = std::max(_flow.lit[team], reached);
    if (_engine->IsPenaltyDue())
        SetEvent(team, kLastChevron, DisplayEvent::PenaltyGiven);
    else if (reached == 0)
        HideArrow();
    else
        SetEvent(team, _flow.lit[team], _flow.lit[team] == 1 ? DisplayEvent::Possession : DisplayEvent::Attacking);
}

void MatchDisplayPanel_Pitch::Kickoff()
{
    StopPlay();
    skipUpdate = true;
    View(*this)["period"].As<PitchPopIn>().ShowFor(kSecondsOfKickOff).Term(NameOfKickOff(_engine->GetMatchTicks()));
}

void MatchDisplayPanel_Pitch::StopPlay()
{
    _chanceOnShow.Stop();
    _flow.teamOnShow = -1;
    _flow.showsDanger = false;
    _flow.PlaceBall({0.5f, 0.5f});
    HideArrow();
    for (PitchPopIn* popIn : GetNode().GetAllBelow<PitchPopIn>())
        popIn->Hide();
}

void MatchDisplayPanel_Pitch::CornerTaken(const Player& taker)
{
    _chanceOnShow.Stop();
    _flow.SendBall(BallSpot());
    SetEvent(_engine->_teamOnBall, kLastChevron, DisplayEvent::Corner, &taker);
    skipUpdate = true;
}

void MatchDisplayPanel_Pitch::FoulEvent(bool isPenalty, int card, Player* challenger, Player*)
{
    if (card == MatchEngine::NoCard)
        return;
    View(*this).As<PitchDisplay_Card>().ShowCardDisplay(*challenger, card);
    HideArrow();
    skipUpdate = !isPenalty;
}

/// The ball comes to the striker, is struck, and ends in the net, at the keeper or beside the goal.
void MatchDisplayPanel_Pitch::Attempt(const Player& striker, ShotType shotType, Outcome outcome)
{
    constexpr DisplayEvent kOutcomes[] = {DisplayEvent::Save, DisplayEvent::Miss, DisplayEvent::Goal};
    const int team = _engine->_teamOnBall;
    const glm::vec2 from = BallSpot();
    const float wide = from.y < 0.5f ? 0.37f : 0.63f, line = outcome == Outcome::Saved ? 0.975f : 1.005f;
    const glm::vec2 to(team == 0 ? line : 1 - line, outcome == Outcome::Missed ? wide : 0.5f + (0.5f - wide) / 4);
    const ChanceTiming timing = ChanceTiming::Of(shotType, outcome == Outcome::Scored, _engine->IsShootout());

    skipUpdate = true;
    _chanceOnShow.Stop();
    _chanceOnShow = StartRoutine([=, this, &striker]() -> engine::Routine {
        if (timing.strike > 0)
            co_await engine::Seconds(timing.strike);
        shotType == ShotType::Penalty ? _flow.PlaceBall(from) : _flow.SendBall(from);
        _flow.showsDanger = true;
        SetEvent(team, kLastChevron, shotType == ShotType::Penalty ? DisplayEvent::PenaltyTaken : DisplayEvent::Shot,
                 &striker);
        co_await engine::Seconds(timing.outcome - timing.strike - kSecondsOfFlight);
        _flow.SendBall(to);
        co_await engine::Seconds(kSecondsOfFlight);
        _flow.showsDanger = outcome == Outcome::Scored;
        SetEvent(team, kLastChevron, kOutcomes[static_cast<int>(outcome)],
                 outcome == Outcome::Scored ? &striker : nullptr);
        if (outcome == Outcome::Scored && !_engine->IsShootout()) // its banner says the rest
            HideArrow();
    });
}

/// Over this spot of the pitch, or beside the ball where it would hide that.
void MatchDisplayPanel_Pitch::PlaceArrow(float along)
{
    constexpr float kAboveChevrons = 0.17f, kClearOfTheBall = 12;
    const View arrow = View(*this)["arrow"];
    const glm::vec2 reach =
        (arrow.As<engine::Rect>().Size() / 2.0f + kClearOfTheBall) / View(*this)["pitch"].As<engine::Rect>().Size();
    const glm::vec2 ball = _flow.Ball();
    if (ball.y < kAboveChevrons + reach.y && std::abs(ball.x - along) < reach.x)
    {
        const bool fitsBefore = ball.x > 2 * reach.x, fitsBehind = ball.x < 1 - 2 * reach.x;
        along = ball.x + (fitsBefore && (along < ball.x || !fitsBehind) ? -reach.x : reach.x);
    }
    arrow.At(along, kAboveChevrons);
}

/// The sign stands over the foremost chevron of the side that attacks. A save is the other side's.
void MatchDisplayPanel_Pitch::SetEvent(int team, int chevron, DisplayEvent newEvent, const Player* player)
{
    if (!_engine->IsShootout())
    {
        _flow.ShowTeam(team);
        _flow.lit[team] = chevron;
    }
    const bool isQuiet = newEvent <= DisplayEvent::Attacking;
    if (isQuiet && heatMapToggleState != HeatMapToggleState::None)
        return HideArrow();

    const ArrowFace& face = kArrowFaces[static_cast<int>(newEvent)];
    const Club& club = TodaysMatch().GetClub(newEvent == DisplayEvent::Save ? 1 - team : team);
    const View arrow = View(*this)["arrow"].Show().Mark("loud", !isQuiet);
    arrow["arrowBadge"].As<ClubBadge>().SetBadge(&club);
    arrow["teamText"].Text(club._clubName);
    arrow["eventText"].Text(engine::Terms::Get(face.term) + (player ? " – " + player->GetSurnameOnly() : ""));
    arrow["eventText"].Style(face.style);
    PlaceArrow(_flow.OnScreen(FlowOfPlay::ChevronSpot(team, chevron)).x);
}
