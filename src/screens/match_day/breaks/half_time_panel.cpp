#include "screens/match_day/breaks/half_time_panel.h"

#include "engine/core/random.h"
#include "match/talk/team_talk.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/widgets/match_score.h"
#include "ui/kit/view.h"

void HalfTimePanel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("MakeChanges", [this] { TodaysMatch().Done(_step, MatchDayStep::Changes); });
    layout.On("Resume", [this] { OnResume(); });
}

/// He may come back here from the bench.
void HalfTimePanel::BringIn(bool calledByManager)
{
    MatchDayPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    MatchEngine& match = *TodaysMatch().GetEngine();
    View(*this).As<MatchScore>().Refresh();
    MatchDisplayPanel::BringInAll(GetNode(), match);
    View(*this)["changes"].Show(TodaysMatch().MaySideBeChanged());
    const bool isTalkAhead = TodaysMatch().NextStep() != MatchDayStep::Live;
    const bool runsSide = TodaysMatch().UserRunsSide();
    View(*this)["whatTalkBrings"]
        .Show(isTalkAhead && runsSide)
        .Term(TodaysMatch().GetFixture().IsCompetitive() ? "BreakWhatTalkBrings" : "BreakTalkFreshens");
    View(*this)["resume"].Show(isTalkAhead).Term(runsSide ? "TalkSkip" : "LiveSecondHalf");
    View(*this)["advance"].Term(isTalkAhead ? "BreakToDressingRoom" : "Continue");
    if (std::exchange(_nextPeriod, match.GetCurrentHalf()) == match.GetCurrentHalf())
        return;
    HighlightViewer::Get().SetPlayersWalkToTunnel();

    const MatchStats &home = *match.GetTeamStats(true), &away = *match.GetTeamStats(false);
    SoundManager& sounds = SoundManager::Get();
    sounds.PlayCommentary(GetHalfTimeCommentary(home._goals, away._goals, home._expectedGoals, away._expectedGoals),
                          false);
    sounds.PlaySoundEffect(SFX::musicresult);
}

/// The players rest as after a team talk that was skipped.
void HalfTimePanel::OnResume()
{
    MatchDay_Controller& day = TodaysMatch();
    if (day.CurrentStep() == _step && day.UserRunsSide())
    {
        TeamTalk(*day.GetEngine()).Skip();
        day.rewards.HalfTimeTeamTalkSkipped();
    }
    day.Done(_step, MatchDayStep::Live);
}

SFX HalfTimePanel::GetHalfTimeCommentary(int homeGoals, int awayGoals, float homeXG, float awayXG)
{
    using enum SFX;
    constexpr double kClearlyMore = 1.1;
    const int lead = homeGoals - awayGoals;
    const std::pair<bool, std::vector<SFX>> situations[] = {
        {true, {com50, com51}},
        {lead == 0, {com59, com60, com61, com62}},
        {lead == 0 && awayXG * kClearlyMore < homeXG, {com63, com65}},
        {lead == 0 && homeXG * kClearlyMore < awayXG, {com64, com66}},
        {lead == 0 && homeGoals == 0, {com67, com68}},
        {lead == 0 && homeGoals > 0, {com69}},
        {lead > 1, {com73, com75, com76}},
        {lead > 0, {com70, com71, com72, com74}},
        {lead < -1, {com56, com57, com58}},
        {lead < 0, {com52, com53, com54, com55}},
    };
    std::vector<SFX> clips;
    for (const auto& [holds, fitting] : situations)
        if (holds)
            clips.insert(clips.end(), fitting.begin(), fitting.end());
    return engine::Random::AnyOf(clips);
}
