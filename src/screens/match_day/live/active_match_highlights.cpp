/*
 * Chooses the moments of the live match that are shown as highlights and hands the match over to
 * HighlightViewer and back. PlayHighlight is the common gate: it pauses the engine, offers the
 * moment to the viewer and opens the panel, or undoes the pause if the viewer declines. Its answer
 * tells the event handlers whether they must make the sounds themselves. Moments not shown can be
 * recorded, and PlayReplays shows them after a skipped match.
 */
#include "presentation/highlights/highlight_viewer.h"
#include "screens/match_day/highlights/highlight_panel.h"
#include "screens/match_day/live/active_match_panel.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

using MatchEvent = HighlightViewer::MatchEvent;

static bool AreHighlightsOn() { return User().highlightMode == RUDUser::HighlightMode::On; }

static bool WasParried()
{
    // The last touch in the running log decides; without a log or without touches nothing was
    // parried.
    const auto& log = MatchTouch::currentHighlight;
    return log && !log->touches.empty() &&
           (log->touches.back().outcome & MatchTouch::Flags::Parry) != MatchTouch::Flags::None;
}

bool ActiveMatch_Panel::PlayHighlight(const std::function<bool(std::function<void()> done)>& show,
                                      std::function<void()> then)
{
    if (!AreHighlightsOn() || _matchEngine->IsSkipping() || _isHeld || _showsHighlight)
        return false;
    _showsHighlight = true;
    _matchEngine->Pause();
    const auto goOn = [this] {
        _showsHighlight = false;
        _matchEngine->Resume();
    };
    // The match is resumed before the follow-up runs, and _showsHighlight is cleared by then, so
    // the follow-up finds play going on.
    const bool isShown = show([goOn, then] {
        goOn();
        if (then)
            then();
    });
    if (!isShown)
        return goOn(), false;
    _matchEngine->EndMatchSpeedBoost();
    PanelManager::Open<HighlightPanel>();
    return true;
}

/// Every penalty, half of the shots on target and a tenth of the others. A parried shot is shown when its move is over.
bool ActiveMatch_Panel::HighlightShot(Player* striker, bool onTarget, ShotType shotType)
{
    // With highlights off a shot counts as chosen: PlayHighlight then declines it and it is kept
    // for replay. Otherwise a draw from 0 to 9 passes below 5 for a shot on target and below 1 for
    // another. Penalties use up no draw.
    const bool isChosen =
        shotType == ShotType::Penalty || !AreHighlightsOn() || _chance.Below(0, 10) < (onTarget ? 5 : 1);
    if (!isChosen || WasParried())
        return false;
    const bool isShown = PlayHighlight([&](std::function<void()> done) {
        return HighlightViewer::Get().ShowShotHighlight(done, onTarget ? MatchEvent::SavedShot : MatchEvent::MissedShot,
                                                        striker);
    });
    if (!isShown)
        KeepForReplay();
    return isShown;
}

bool ActiveMatch_Panel::HighlightGoal(Player* scorer, ShotType shotType)
{
    // Outside a skip a goal that isn't shown is not recorded here, unlike a shot.
    if (_matchEngine->IsSkipping())
        KeepForReplay();
    return PlayHighlight(
        [&](std::function<void()> done) {
            return HighlightViewer::Get().ShowShotHighlight(done, MatchEvent::Goal, scorer);
        },
        [=, this] { UpdateGoalDisplay(scorer, shotType, true); });
}

void ActiveMatch_Panel::ParryTurnover()
{
    PlayHighlight([](std::function<void()> done) { return HighlightViewer::Get().ShowSaveParryHighlight(done); });
}

void ActiveMatch_Panel::KeepForReplay()
{
    constexpr int kTicksOfAMove = 10;
    const MatchEngine& match = *_matchEngine;
    // The recording reaches back ten ticks: at tick 200 it starts from 190. In a shoot-out nothing
    // is recorded, but the log still starts afresh below.
    if (!match.IsShootout())
        MatchTouch::RecordHighlight(match.GetMatchTicks() - kTicksOfAMove, false);
    MatchTouch::StartLogging(*match.GetTeam(0), *match.GetTeam(1), match.Goals(0), match.Goals(1),
                             match.GetStateIndex());
}

/// Who has skipped a match is shown what he has missed.
bool ActiveMatch_Panel::PlayReplays()
{
    // The order counts: ShowReplay starts the replays, so it may be asked only once the other two
    // conditions hold.
    if (!_matchEngine->IsSkipping() || !AreHighlightsOn() ||
        !HighlightViewer::Get().ShowReplay([this] { ReplaysComplete(); }))
        return false;
    PanelManager::Open<HighlightPanel>();
    return true;
}
