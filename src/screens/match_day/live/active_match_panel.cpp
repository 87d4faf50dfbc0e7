/*
 * Runs the screen of the live match. On first entry FollowMatch prepares the engine and starts
 * listening, and BringInCompleteEvent starts play once the screen has arrived; after a break
 * BringIn finds the engine still there and only brings the screen up to date. From then on
 * ActivePanelUpdate steps the match each frame and holds it while another panel is in front. The
 * buttons change a setting or leave play for changes and tactics, and ShowControls draws them from
 * the current state.
 */
#include "screens/match_day/live/active_match_panel.h"

#include "engine/scene/stage.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/live/match_display_panel_pitch.h"
#include "screens/match_day/live/pitch_display_advice.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using HighlightMode = RUDUser::HighlightMode;

/// Everybody sees how the players do; where they and the ball have been is for whoever runs the side.
static bool HasHeatMaps() { return TodaysMatch().UserRunsSide() && TodaysMatch().GetFixture().IsCompetitive(); }

void ActiveMatch_Panel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("Speed", [this] { SpeedToggle_Pressed(); });
    layout.On("Boost", [this] { OnMatchSpeedBoost(); });
    layout.On("Highlights", [this] { ToggleHighlights(); });
    layout.On("Skip", [this] { Skip_Pressed(); });
    layout.On("HeatMap", [this] {
        View(*this).As<MatchDisplayPanel_Pitch>().OnToggleHeatMap(HasHeatMaps());
        ShowControls();
    });
    layout.On("Tactics", [this] { OnTactics(); });
    layout.On("MakeChanges", [this] { MakeChanges_Pressed(); });
}

void ActiveMatch_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    SoundManager::Get().StopSoundEffect(SFX::musicresult);
    if (!_matchEngine)
        FollowMatch();
    else if (_matchEngine->IsActive())
        MatchUpdated(); // a half has begun meanwhile
    ShowFigures();
    ShowControls();
}

// The screen listens before its displays do, so that they find its pauses and delays in place.
void ActiveMatch_Panel::FollowMatch()
{
    _matchEngine = &TodaysMatch().PrepareMatch();
    // Seeding with the fixture's own number makes the draws that choose the highlights repeatable
    // for the same match.
    _chance.Seed(TodaysMatch().GetFixture()._gameID);
    View(*this).As<MatchScore>().Refresh();
    MatchLook::Sides(View(*this)["pressure"]);
    View(View(*this).As<MatchScore>())["refereeInSight"].As<Avatar>().SetFromSeed(
        Utils::GetRefereeAvatar(User().userMessageData.nextMatchReferee));
    Listen();
    MatchUpdated();
    MatchDisplayPanel::BringInAll(GetNode(), *_matchEngine);
}

void ActiveMatch_Panel::BringInCompleteEvent()
{
    BasePanel::BringInCompleteEvent();
    // The screen also comes in after half-time, and the match must not be started a second time.
    if (std::exchange(_initialised, true))
        return;
    HighlightViewer& viewer = HighlightViewer::Get();
    viewer.InitialiseVisual();
    // The viewer gets the engine before StartMatch, because handlers of the first events already
    // turn to the viewer.
    viewer.SetMatchEngine(_matchEngine);
    viewer.CreateCrowd(false);
    SoundManager::Get().StopSoundEffect(SFX::Prematchmusic);
    _matchEngine->StartMatch();
    // The wish to skip is cleared as it is read, so it holds for one match only.
    if (std::exchange(TodaysMatch().skipMatchOnShow, false))
        SkipToEnd();
    else if (_matchEngine->GetMatchTicks() == 0) // the teams were lined up before anybody listened
        _matchEngine->Kickoff_Event.Raise();
}

void ActiveMatch_Panel::ActivePanelUpdate()
{
    if (TakeBackKey())
        MakeChanges_Pressed();
    // Worked out afresh in each frame; Hold itself ignores an unchanged answer.
    Hold(PanelManager::Instance()->PanelInFront() != this || IsTransitioning());
    // Cleared before the step, so that substitutions reported during it are taken together.
    subMadeThisFrame = false;
    // _isHeld is tested first so that a wish to skip isn't used up while the match is held, for
    // instance while the question that gave rise to it is still closing.
    if (!_isHeld && std::exchange(_skipsToEnd, false))
        _matchEngine->SkipToEnd();
    _matchEngine->Step(static_cast<float>(engine::Time::FrameSeconds()));
    // EndOfHalf may have set this during the step just made, and only now is it in order to leave
    // the screen.
    if (std::exchange(_halfTime, false))
        Continue();
}

void ActiveMatch_Panel::Hold(bool isHeld)
{
    // Acting on a change alone keeps each Pause made here matched by one Resume.
    if (std::exchange(_isHeld, isHeld) == isHeld)
        return;
    isHeld ? _matchEngine->Pause() : _matchEngine->Resume();
    _matchEngine->EndMatchSpeedBoost();
    // The side may have been changed while the match was held.
    if (!isHeld)
        ShowFigures();
}

void ActiveMatch_Panel::EachDisplay(void (MatchDisplayPanel::*operation)())
{
    for (MatchDisplayPanel* display : GetNode().GetAllBelow<MatchDisplayPanel>())
        std::invoke(operation, display);
}

void ActiveMatch_Panel::ShowControls()
{
    constexpr struct
    {
        const char *term, *icon;
    } kSpeeds[] = {{"GameSpeedSlow", "speed-1"},
                   {"GameSpeedNormal", "speed-2"},
                   {"GameSpeedFast", "speed-3"},
                   {"GameSpeedUltra", "speed-4"}};
    // Indexed by heatMapToggleState, which must stay below 5. State 0, with no map chosen, bears
    // the same label as state 1.
    constexpr const char* kMaps[] = {"LiveHeatMap", "LiveHeatMap", "LiveShotMap", "LivePositions", "LiveRatings"};
    const MatchDay_Controller& day = TodaysMatch();
    const bool isRunning = !day.GetFixture()._played, hasHighlights = User().highlightMode == HighlightMode::On;
    const bool inPlay = day.UserRunsSide() && isRunning && !_matchEngine->IsShootout();
    const View screen = *this;
    const int map = static_cast<int>(screen.As<MatchDisplayPanel_Pitch>().heatMapToggleState);

    // The remainder keeps a stored speed within the table: a value of 5 would give the second
    // entry.
    const auto& speed = kSpeeds[static_cast<std::size_t>(User().matchSpeed) % std::size(kSpeeds)];
    screen["speed"].Show(isRunning).Term(speed.term).Icon(speed.icon);
    screen["boost"].Show(inPlay).Mark("chosen", _matchEngine->IsDoingMatchSpeedBoost());
    screen["highlights"].Show(isRunning).Mark("chosen", hasHighlights);
    screen["highlights"].Term(hasHighlights ? "Highlightson" : "Highlightsoff");
    screen["heatMap"].Mark("chosen", map > 0).Term(HasHeatMaps() ? kMaps[map] : "LiveRatings");
    screen["tactics"].Show(inPlay);
    screen["changes"].Show(inPlay && day.MaySideBeChanged());
    // The button gives up its primary style while there is advice that can be acted on.
    screen["changes"].Style(screen.As<PitchDisplay_Advice>().CanActionAdvice() ? "" : "primary");
    screen["advance"].Term(isRunning ? "LiveToTheEnd" : "Continue").Icon(isRunning ? "skip" : "");
    // The mark is set but not taken away again here, as a finished match does not go back to
    // running.
    if (!isRunning)
        screen.Mark("over")["advance"].Usable(true);
}

void ActiveMatch_Panel::SpeedToggle_Pressed()
{
    MatchSpeed& speed = User().matchSpeed;
    // Goes round: from Ultra, or a value beyond it, back to Slow. As speed is a reference, the
    // user's setting changes along with the engine's.
    speed = speed >= MatchSpeed::Ultra ? MatchSpeed::Slow : static_cast<MatchSpeed>(static_cast<int>(speed) + 1);
    _matchEngine->SetSpeed(speed);
    ShowControls();
}

void ActiveMatch_Panel::ToggleHighlights()
{
    // The engine isn't told; the setting is read again when the next event asks for a highlight.
    User().highlightMode = User().highlightMode == HighlightMode::On ? HighlightMode::Off : HighlightMode::On;
    ShowControls();
}

void ActiveMatch_Panel::OnMatchSpeedBoost()
{
    // The controls aren't redrawn here, because the engine's events for the start and end of a
    // boost do that. A press that starts nothing changes nothing.
    if (_matchEngine->IsDoingMatchSpeedBoost())
        _matchEngine->EndMatchSpeedBoost();
    else if (_matchEngine->IsActive() && !_matchEngine->IsPaused() && !_matchEngine->IsShootout() &&
             !_matchEngine->IsPenaltyDue())
        _matchEngine->MatchSpeedBoost();
}

void ActiveMatch_Panel::Skip_Pressed()
{
    if (_isOver)
        Continue();
    else if (!_showsHighlight)
        PanelManager::Open<SkipToEndQuestion>();
}

void SkipToEndQuestion::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Skip", [this] {
        // The question has to go first: as long as it is in front, the match is held and the skip
        // has to wait.
        Dismiss();
        PanelManager::Get<ActiveMatch_Panel>()->SkipToEnd();
    });
}

void SkipToEndQuestion::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    const bool hasHighlights = User().highlightMode == HighlightMode::On;
    View(*this)["whatFollows"].Term(hasHighlights ? "LiveToTheEndAndHighlights" : "LiveToTheEndText");
    // A friendly earns nothing, however long he watches.
    View(*this)["whatItCosts"].Show(IsFootballRole(User().userRole) && TodaysMatch().GetFixture().IsCompetitive());
}

/// The user's own idea comes before his assistant's.
bool ActiveMatch_Panel::MayLeavePlay()
{
    // Checked before anything is touched, so a refusal leaves both the advice and the match as
    // they were.
    if (!_matchEngine->IsActive() || _showsHighlight || TodaysMatch().IsUnder23())
        return false;
    View(*this).As<PitchDisplay_Advice>().DoDismiss();
    // Stops the match at once instead of at the next update. Should no panel open after all, that
    // update lets it go on.
    Hold(true);
    return true;
}

void ActiveMatch_Panel::MakeChanges_Pressed()
{
    // MayLeavePlay dismisses the advice and holds the match, so it may be asked only when changes
    // are allowed at all.
    if (TodaysMatch().MaySideBeChanged() && MayLeavePlay())
        TodaysMatch().Done(_step, MatchDayStep::Changes);
}

void ActiveMatch_Panel::OnTactics()
{
    // Tactics may be opened even when MaySideBeChanged would rule out changes to the side.
    if (MayLeavePlay())
        Show::MidMatchTactics();
}
