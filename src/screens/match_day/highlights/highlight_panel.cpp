/*
 * Writes the captions over a highlight and keeps them in step with HighlightViewer, which owns the
 * state. BringIn fills in what holds for the whole match, the badges, names and colours; after
 * that ActivePanelUpdate compares the viewer's captions with those last drawn and redraws when
 * they differ. The ending runs both ways: the panel goes when the viewer has stopped, and the
 * viewer is stopped when the manager dismisses the panel.
 */
#include "screens/match_day/highlights/highlight_panel.h"

#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_look.h"
#include "ui/panels/transition.h"
#include "world/records/club.h"
#include "world/util/score_text.h"

void HighlightPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("SkipReplay", [] { HighlightViewer::Get().SkipReplay(); });
}

// Television cuts to a picture; it doesn't slide it in.
void HighlightPanel::BringIn(bool calledByManager)
{
    constexpr float kSecondsOfACut = 0.1f;
    // Has to be in place before the base class brings the panel in, or this entry would still use
    // the old transition.
    Transitions().m_transitions[0].transitions = {Transition::Fade(0, 1, kSecondsOfACut)};
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    screen["competitionBadge"].As<CompetitionBadge>().SetCompetition(TodaysMatch().GetFixture()._compID);
    for (int team = 0; team < 2; ++team)
    {
        const View side = screen[team == 0 ? "home" : "away"];
        side["badge"].As<ClubBadge>().SetBadge(&TodaysMatch().GetClub(team));
        side["name"].Text(TodaysMatch().GetClub(team)._clubName);
        side["colour"].Tone(MatchLook::Tone(team));
    }
    // Forgetting the last captions makes a scorer count as new even if the previous highlight
    // named the same player; otherwise his card would be neither filled nor heard. _latest is
    // kept, so the live clock carries over from one highlight to the next.
    _shown = {};
    ShowCaptions();
}

// Whoever sends this screen away, the match must not wait for it.
void HighlightPanel::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    if (calledByManager)
        HighlightViewer::Get().Finish();
}

// The end is tested before the captions, so a panel that is about to go is not redrawn first.
void HighlightPanel::ActivePanelUpdate()
{
    const HighlightViewer& viewer = HighlightViewer::Get();
    if (IsShown() && !viewer.IsShowing())
        Dismiss();
    else if (viewer.GetCaptions() != _shown)
        ShowCaptions();
}

void HighlightPanel::ShowCaptions()
{
    const HighlightViewer& viewer = HighlightViewer::Get();
    const HighlightViewer::Captions& captions = viewer.GetCaptions();
    const View screen = *this;
    screen["scoreBanner"].Show(captions.showsScore);
    screen["replay"].Show(captions.isReplay || viewer.IsReplayMode());
    screen["next"].Show(viewer.ReplaysLeft() > 0);
    screen["advance"].Term(viewer.ReplaysLeft() > 0 ? "HighlightSkipAll" : "Skip");
    screen["score"].Text(ScoreText(captions.homeScore, captions.awayScore));
    if (captions.clock)
    {
        // A move takes longer to be shown than it took in the match, and the next one may begin at once.
        const bool isLive = !captions.isReplay && !viewer.IsReplayMode();
        // Seconds of the match. If 1420 was shown live, the clock reads 23:40; a next move
        // starting at 1415 leaves it at 23:40, whereas a replay from 1415 shows 23:35 and does not
        // touch _latest.
        const int clock = isLive ? _latest = std::max(_latest, *captions.clock) : *captions.clock;
        screen["clock"].Text(fmt::format("{}:{:02}", clock / 60, clock % 60));
    }
    else
        screen["clock"].Term("HighlightPenalties");
    screen["goalScorer"].Show(captions.named);
    // Captions also change while a player is named, for instance with each second of the clock;
    // comparing the names keeps the card and its sound from being repeated.
    if (captions.named && captions.named != _shown.named)
        ShowGoalScorer(*captions.named, captions.penaltyMissed);
    // Stored last, because the comparison above still needs the previous captions.
    _shown = captions;
}

// Serves a missed penalty as well as a goal. Team, kit and badge all follow from the player, so he
// has to belong to one of today's two sides.
void HighlightPanel::ShowGoalScorer(const Player& player, bool penaltyMissed)
{
    const int team = TodaysMatch().TeamOf(player);
    const MatchKit& kit = TodaysMatch().Kit(team);
    const View card = View(*this)["goalScorer"];
    card["teamBar"].Tone(kit.color1);
    card["words"].Tone(MatchLook::ReadableOn(Solid(kit.color1), Solid(kit.color2)));
    card["deed"].Term(penaltyMissed ? "HighlightPenaltyMissed" : "LiveGoalShout");
    card["scorerName"].Text(player.GetSurnameOnly());
    card["scorersBadge"].As<ClubBadge>().SetBadge(&TodaysMatch().GetClub(team));
    MatchLook::Portrait(card["scorerAvatar"], player);
    SoundManager::Get().PlaySoundEffect(SFX::Panelshoosh);
}
