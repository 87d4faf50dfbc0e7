#include "screens/match_day/after/match_summary_panel.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "match/day/after_the_match.h"
#include "match/talk/round_at_stake.h"
#include "messages/press/social_post.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/after/full_time.h"
#include "screens/match_day/match_display_panel.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_score.h"
#include "screens/match_day/widgets/user_standing.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr float delayTime = 0.5f, timeToLerpBonuses = 1, timeToLerpConfidenceDigit = 0.2f;
}

void MatchSummaryPanel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("Feedback", [this] {
        TodaysMatch().rewards.PayAll();
        TodaysMatch().Done(_step, MatchDayStep::Feedback);
    });
}

void MatchSummaryPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    MatchDay_Controller& day = TodaysMatch();
    MatchRewards& rewards = day.rewards;
    rewards.Award(day.GetFixture());
    const View screen = *this;
    screen.As<MatchScore>().Refresh();
    MatchDisplayPanel::BringInAll(GetNode(), *day.GetEngine());
    ShowVerdict();
    ShowFigure();

    FullTime::ShowPrize(screen["coins"].Show(bool(rewards.coinsAwarded)), rewards.coinsAwarded, 0);
    FullTime::ShowPrize(screen["xp"].Show(bool(rewards.xpAwarded)), rewards.xpAwarded, 0);
    FullTime::ShowPrize(screen["bonus"].Show(bool(rewards.tacticalBonus)), rewards.tacticalBonus, 0);
    screen["rewards"].Show(rewards.coinsAwarded || rewards.xpAwarded || rewards.tacticalBonus);

    const UserMoraleData& morale = User().userMoraleData;
    const auto add = [this](const char* row, float now, float boost) {
        const int before = engine::Truncate(now - boost);
        ShowConfidence(_confidences.emplace_back(Confidence{row, before, before, engine::Truncate(now)}));
    };
    if (screen["board"].Show(User().userRole != UserRole::Chairman).IsShown())
        add("board", morale.boardConfidenceInYou, morale.lastPostMatchBoardConfBoost);
    add("fans", morale.fansConfidenceInYou, morale.lastPostMatchFansConfBoost);
    screen["soberedUp"].Show(std::ranges::any_of(_confidences, [](const Confidence& trust) {
        return trust.start > MoraleManager::kHighMood && trust.target < trust.start;
    }));
    Avatar &board = screen["board"].As<Avatar>(), &fans = screen["fans"].As<Avatar>();
    board.SetFromBoard(MyClub());
    board.SetMood(Avatar3D::MoodAt(morale.boardConfidenceInYou));
    fans.SetFromFans(MyClub());
    fans.SetMood(Avatar3D::MoodAt(morale.fansConfidenceInYou));

    HighlightViewer::Get().SetPlayersWalkToTunnel();
    SoundManager& sounds = SoundManager::Get();
    sounds.PlaySoundEffect(SFX::musicresult, {.loops = true});
    sounds.PlayCommentary(FullTime::GetFullTimeCommentary(day.GetFixture()), false);
    if (const Club* winner = day.GetFixture().GetWinner())
        sounds.PlaySoundEffect(winner == MyClub() ? SFX::winclaps : SFX::boos);
}

void MatchSummaryPanel::ShowVerdict()
{
    Fixture& match = TodaysMatch().GetFixture();
    const Club* winner = match.GetWinner();
    const View screen = *this;
    screen["result"].Term(!winner ? "MatchDrawn" : winner == MyClub() ? "MatchWon" : "MatchLost");
    screen["result"].Style(!winner ? "" : winner == MyClub() ? "good" : "bad");
    screen["whatItMeant"].Text(RoundAtStake::WhatItMeant({match, TodaysMatch().UsersTeam() == 0}));
    screen["headline"].Text(SocialPost::GetPotentialPressTweetHeadlines(match, *MyClub()).Any());

    MatchLook::StarMan(screen["star"]);
}

void MatchSummaryPanel::ShowFigure()
{
    const auto [player, manager] = FeaturedFigure::Of(*MyClub(), TodaysMatch().GetFixture());
    const Club* winner = TodaysMatch().GetFixture().GetWinner();
    Avatar3D& figure = View(*this).As<Avatar3D>();
    figure.SetMood(Avatar3D::MoodAfter(!winner ? 0 : winner == MyClub() ? 1 : -1));
    View(*this)["figureName"]
        .Show(player || manager)
        .Text(manager  ? manager->_name
              : player ? player->_playerName
                       : "");
    if (manager)
        figure.SetFromSeed(manager->_avatarID, MyClub());
    else if (player)
    {
        const MatchKit kit = MatchLook::KitOf(*player);
        figure.SetFromPlayer(player);
        figure.WearKit(kit.kitStyle + 1, kit.color1, kit.color2, kit.color3);
    }
}

void MatchSummaryPanel::ShowConfidence(const Confidence& confidence)
{
    UserStanding::ShowTrust(View(*this)[confidence.row], confidence.current, confidence.current - confidence.start);
}

void MatchSummaryPanel::BringInCompleteEvent()
{
    BasePanel::BringInCompleteEvent();
    StartRoutine(GiveRewards());
}

void MatchSummaryPanel::Continue()
{
    if (_isFinished)
        MatchDayPanel::Continue();
    else
        OnSkip();
}

engine::Routine MatchSummaryPanel::GiveRewards()
{
    MatchRewards& rewards = TodaysMatch().rewards;
    co_await CountUp(&rewards.coinsAwarded, "coins");
    co_await CountUp(&rewards.xpAwarded, "xp");
    co_await MoveConfidences();
    if (rewards.tacticalBonus)
    {
        co_await Pause(delayTime);
        FullTime::PayBonus(View(*this)["bonus"], rewards.tacticalBonus);
    }
    co_await Pause(delayTime);
    _isFinished = true;
    View(*this)["advance"].Term("Continue");
}

engine::Routine MatchSummaryPanel::Pause(float seconds, std::function<void(float share)> show)
{
    for (float passed = 0; passed < seconds && !_isHurried; passed += static_cast<float>(engine::Time::FrameSeconds()))
    {
        if (show)
            show(passed / seconds);
        co_await engine::NextFrame();
    }
    if (show)
        show(1);
}

/// It is paid before it is counted, so that no hurry can lose it.
engine::Routine MatchSummaryPanel::CountUp(MatchPrize* prize, const char* row)
{
    if (!*prize)
        co_return;
    co_await Pause(delayTime);
    FullTime::Pay(View(*this)[row], *prize);
    SoundManager::Get().PlaySoundEffect(SFX::rewardGiven);
    const std::function<void(float)> show = [=, this](float share) {
        FullTime::ShowPrize(View(*this)[row], *prize, share);
    };
    co_await Pause(timeToLerpBonuses, show);
}

engine::Routine MatchSummaryPanel::MoveConfidences()
{
    const auto hasToMove = [](const Confidence& each) { return each.current != each.target; };
    for (float wait = delayTime; std::ranges::any_of(_confidences, hasToMove); wait = timeToLerpConfidenceDigit)
    {
        co_await Pause(wait);
        for (Confidence& each : _confidences)
        {
            each.current += (each.target > each.current) - (each.target < each.current);
            ShowConfidence(each);
        }
        if (!_isHurried)
            SoundManager::Get().PlaySoundEffect(SFX::buttonclick);
    }
}
