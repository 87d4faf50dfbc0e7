/*
 * Turns what the match engine reports into pauses, sounds and changes on the live screen. Listen
 * subscribes the handlers; a typical one asks the engine to wait, offers the moment to the
 * highlights, and if none is shown puts off its sounds and figures through Later. Shots and goals
 * also leave a waiting time in _secondsToOutcome, which the next MatchUpdated uses up so that the
 * figures don't give the outcome away. MatchEnded cuts the subscriptions, and ReplaysComplete
 * leads on from the screen.
 */
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/live/active_match_panel.h"
#include "screens/match_day/live/chance_timing.h"
#include "screens/match_day/live/end_match_panel.h"
#include "screens/match_day/live/pitch_overlays.h"
#include "screens/match_day/match_day_ambient_sound_manager.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"
#include "ui/panels/ui_manager.h"

namespace
{
// How long the match waits for the user to take it in, in seconds.
constexpr float kAfterKickOff = 1, kAfterCorner = 0.75f, kAfterShot = 1, kAfterGoal = 3, kAfterCard = 1;
constexpr float kAfterSubstitution = 2, kBeforePenalty = 1, kBeforeShootOut = 2;
constexpr float kMoreAfterMissedKick = 1.7f, kMoreAfterScoredKick = 1;
constexpr float kUntilScoreChanges = 1, kUntilSummary = 1;
constexpr int kMinutesOfACrowdSound = 10;

// In the order of MatchSound.
constexpr SFX kMatchSounds[] = {SFX::uiPlaymatch,
                                SFX::BallKick,
                                SFX::GoalCheer,
                                SFX::CrowdDisappointed3,
                                SFX::CrowdDisappointed1,
                                SFX::CrowdDisappointed2,
                                SFX::whistle,
                                SFX::CrowdAngry,
                                SFX::endwhistle,
                                SFX::boos,
                                SFX::whistle,
                                SFX::winclaps};
}

void ActiveMatch_Panel::Listen()
{
    MatchEngine& match = *_matchEngine;
    // The subscriptions are gathered in _listening so that MatchEnded can drop them together.
    _listening += match.MatchUpdated_Event.Subscribe([this] { MatchUpdated(); });
    _listening += match.MatchEnded_Event.Subscribe([this] { MatchEnded(); });
    _listening += match.ShotMade_Event.Subscribe(std::bind_front(&ActiveMatch_Panel::ShotMade, this));
    _listening += match.ParryTurnover_Event.Subscribe([this] { ParryTurnover(); });
    _listening += match.Kickoff_Event.Subscribe([this] { KickOff(); });
    _listening += match.EndOfHalf_Event.Subscribe([this](int) { EndOfHalf(); });
    _listening += match.GoalScored_Event.Subscribe(std::bind_front(&ActiveMatch_Panel::GoalScored, this));
    _listening +=
        match.FoulEvent.Subscribe([this](bool penalty, int card, Player*, Player*) { FoulEvent(penalty, card); });
    _listening += match.SubstitutionEvent.Subscribe([this](Club*, Player*, Player*) { SubMade(); });
    // This captures the engine itself, not the local name, so the handler stays valid after Listen
    // has returned for as long as the engine lives.
    _listening += match.CornerGiven_Event.Subscribe([&match](int) { match.AddDelay(kAfterCorner); });
    _listening += match.PenaltyShootout_Event.Subscribe([this] { PenaltyShootout(); });
    _listening += match.MatchSpeedBoostEnd_Event.Subscribe([this] { ShowControls(); });
    _listening += match.MatchSpeedBoostStart_Event.Subscribe([this] {
        SoundManager::Get().PlaySoundEffect(SFX::RepReduction);
        ShowControls();
    });
}

void ActiveMatch_Panel::MatchUpdated()
{
    // Returning before the exchange below leaves a waiting time in _secondsToOutcome untouched
    // during a skip or a shoot-out.
    if (_matchEngine->IsSkipping() || _matchEngine->IsShootout())
        return;
    View(*this).As<MatchScore>().ShowClock(_matchEngine->GetMatchTimeString(true), true);
    UpdateCrowdSounds(_matchEngine->GetMatchTime());
    // The waiting time is taken and cleared in one go, so one shot holds back the figures of one
    // update and later updates show theirs at once.
    const float wait = std::exchange(_secondsToOutcome, 0.0f);
    wait > 0 ? Later(wait, [this] { ShowFigures(); }) : ShowFigures();
}

void ActiveMatch_Panel::ShowFigures()
{
    View(*this)["pressure"].Value(MatchLook::Pressure());
    EachDisplay(&MatchDisplayPanel::ChangesMade);
}

void ActiveMatch_Panel::KickOff()
{
    _matchEngine->AddDelay(kAfterKickOff);
    PlaySound(MatchSound::KickOff);
    HighlightViewer::Get().SetIdle();
}

void ActiveMatch_Panel::ShotMade(Player* striker, bool onTarget, ShotType shotType)
{
    const ChanceTiming timing = ChanceTiming::Of(shotType, false, _matchEngine->IsShootout());
    _secondsToOutcome = timing.outcome;
    _matchEngine->AddDelay(kAfterShot);
    // The referee's whistle comes at once, for a penalty is announced before it is taken; the
    // sound of the kick itself is left out below.
    if (shotType == ShotType::Penalty)
        PlaySound(MatchSound::PenaltyAwarded);
    // A shown highlight replaces these sounds. Without one, the strike and the outcome are heard
    // at the times ChanceTiming gives for this kind of shot.
    if (!HighlightShot(striker, onTarget, shotType))
    {
        const MatchSound miss = shotType == ShotType::LongShot ? MatchSound::MissLong : MatchSound::Miss;
        if (shotType != ShotType::Penalty)
            PlaySound(MatchSound::Shot, timing.strike);
        PlaySound(onTarget ? MatchSound::Save : miss, timing.outcome);
    }
    // A kick that did not go in still counts as a result, so it is entered whether or not a
    // highlight was shown.
    if (_matchEngine->IsShootout())
        UpdateShootoutResult(striker, false);
}

void ActiveMatch_Panel::GoalScored(Player* scorer, ShotType shotType)
{
    _secondsToOutcome = ChanceTiming::Of(shotType, true, _matchEngine->IsShootout()).outcome;
    _matchEngine->AddDelay(kAfterGoal);
    if (shotType == ShotType::Penalty)
        PlaySound(MatchSound::PenaltyAwarded);
    // When a highlight is shown, it calls UpdateGoalDisplay itself once it is over, with hlShown
    // true; calling it here as well would reveal the score early and count the goal's display
    // twice.
    if (!HighlightGoal(scorer, shotType))
        UpdateGoalDisplay(scorer, shotType, false);
}

void ActiveMatch_Panel::UpdateGoalDisplay(Player* scorer, ShotType shotType, bool hlShown)
{
    const bool isShootOut = _matchEngine->IsShootout();
    const ChanceTiming timing = ChanceTiming::Of(shotType, true, isShootOut);
    if (!hlShown)
    {
        if (shotType != ShotType::Penalty)
            PlaySound(MatchSound::Shot, timing.strike);
        PlaySound(MatchSound::Goal, timing.outcome);
    }
    // In a shoot-out the result goes to the row of penalties, and that function also refreshes the
    // score, so the steps for an ordinary goal are left out.
    if (isShootOut)
        return UpdateShootoutResult(scorer, true);
    // After a highlight the user has seen the goal already and the score needn't wait; otherwise
    // it changes a second later.
    Later(hlShown ? 0 : kUntilScoreChanges, [this] { View(*this).As<MatchScore>().ShowScore(); });
    if (!hlShown)
        Later(timing.outcome, [this, scorer] { View(*this).As<InfoBoxGoalScoredObj>().ShowGoal(*scorer); });
}

void ActiveMatch_Panel::UpdateShootoutResult(Player* striker, bool goal)
{
    // Comes on top of what the event has asked for: a missed kick asks for 1 second in ShotMade
    // and 1.7 here, a scored one for 3 in GoalScored and 1 here.
    _matchEngine->AddDelay(goal ? kMoreAfterScoredKick : kMoreAfterMissedKick);
    // Goal and striker are copied into the function, since it runs after this call has returned.
    // Team 0 is the home side.
    Later(kUntilScoreChanges, [=, this] {
        View(*this).As<PenaltyDisplay>().AddResult(TodaysMatch().TeamOf(*striker) == 0, goal, striker);
        View(*this).As<MatchScore>().ShowScore();
    });
}

void ActiveMatch_Panel::FoulEvent(bool isPenalty, int card)
{
    // Relies on graver cards having higher values than Yellow. A yellow card alone leaves the
    // speed boost running.
    if (isPenalty || card > MatchEngine::Yellow)
        _matchEngine->EndMatchSpeedBoost();
    // The delays are separate: a penalty with a card asks for 1 second and then 1 more, a penalty
    // without one for 1 only.
    if (isPenalty)
        _matchEngine->AddDelay(kBeforePenalty);
    if (card == MatchEngine::NoCard)
        return;
    _matchEngine->AddDelay(kAfterCard);
    PlaySound(card == MatchEngine::Yellow ? MatchSound::YellowCard : MatchSound::RedCard);
}

void ActiveMatch_Panel::SubMade()
{
    // ActivePanelUpdate clears the flag before it steps the match, so several substitutions in one
    // frame share a delay and a sound: three changes ask for 2 seconds, not 6.
    if (std::exchange(subMadeThisFrame, true))
        return;
    _matchEngine->AddDelay(kAfterSubstitution);
    PlaySound(MatchSound::Substitution);
}

void ActiveMatch_Panel::EndOfHalf()
{
    // Done even in a skipped match, so that the displays have the sides right when they are seen
    // again.
    EachDisplay(&MatchDisplayPanel::SwitchSides);
    if (_matchEngine->IsSkipping())
        return;
    // Only noted here. ActivePanelUpdate leaves the screen once the engine's step has returned,
    // not in the middle of its event.
    _halfTime = true;
    PlaySound(MatchSound::EndHalfGood);
}

// The engine says that it is a shoot-out only after this event.
void ActiveMatch_Panel::PenaltyShootout()
{
    _matchEngine->AddDelay(kBeforeShootOut);
    HighlightViewer::Get().PenaltyShootoutStarted();
    // ShowControls asks the engine whether this is a shoot-out, so it runs from a routine and not
    // within the event.
    Later(0, [this] {
        View(*this).As<MatchScore>().Refresh();
        ShowControls();
    });
}

void ActiveMatch_Panel::MatchEnded()
{
    _listening.Leave();
    // Drops delayed sounds and figures that are still waiting. It must come before the calls
    // below, which start routines of their own.
    StopRoutines();
    PlaySound(MatchSound::EndHalfGood);
    ShowControls();
    // ReplaysComplete runs in either case: here if there is nothing to replay, otherwise when the
    // viewer reports that the replays are over.
    if (!PlayReplays())
        ReplaysComplete();
}

// A friendly ends here. The second tap of a double one must not send them away.
void ActiveMatch_Panel::ReplaysComplete()
{
    UIManager::Instance()->LockInput();
    UIManager::Instance()->UnlockInput(kUntilSummary);
    // Started directly and not through Later, which does nothing in a skipped match; such a match
    // would then never get past its end.
    StartRoutine([this]() -> engine::Routine {
        constexpr int kStatisticsTab = 1;
        co_await engine::EndOfFrame();
        View(*this).As<MatchScore>().Refresh();
        ShowFigures();
        View(*this)["tabs"].Choose(kStatisticsTab);
        co_await engine::Seconds(kUntilSummary);
        // From now on the skip button continues instead of asking whether to skip.
        _isOver = true;
        if (const Fixture& match = TodaysMatch().GetFixture();
            match.IsCompetitive() && match._fixtureType != FixtureType::TeamVTeam)
            Continue();
        else
            PanelManager::Open<EndMatchPanel>();
    });
}

void ActiveMatch_Panel::UpdateCrowdSounds(int matchTime)
{
    const int minute = matchTime / 60;
    // A negative value means that no sound has been played yet. After one at second 725, which is
    // minute 12, the next comes in minute 22 at the earliest.
    if (lastCrowdSoundTriggerTime >= 0 && minute - lastCrowdSoundTriggerTime < kMinutesOfACrowdSound)
        return;
    lastCrowdSoundTriggerTime = minute;
    MatchDayAmbientSoundManager::Instance().NextCrowdSound();
}

void ActiveMatch_Panel::PlaySound(MatchSound sound, float delay)
{
    Later(delay, [sound] {
        // The enum's value is the index, so a new MatchSound needs its entry at the same place in
        // kMatchSounds.
        SoundManager::Get().PlaySoundEffect(kMatchSounds[static_cast<int>(sound)], {.pausesWithGame = true});
    });
}

/// Nothing of a match that is being skipped is seen or heard.
void ActiveMatch_Panel::Later(float seconds, std::function<void()> deed)
{
    // Tested when the deed is put off, not when it falls due: one that is already waiting still
    // runs if a skip begins meanwhile, unless StopRoutines drops it.
    if (!_matchEngine->IsSkipping())
        StartRoutine([seconds, deed]() -> engine::Routine {
            // What a coroutine lambda captures lives in the lambda object, so this relies on
            // StartRoutine keeping that object until the deed is done.
            co_await engine::Seconds(seconds);
            deed();
        });
}
