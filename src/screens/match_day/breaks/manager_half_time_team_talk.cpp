#include "screens/match_day/breaks/manager_half_time_team_talk.h"

#include "engine/text/terms.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_look.h"
#include "screens/match_day/widgets/match_players.h"
#include "screens/match_day/widgets/match_score.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kReactionsInSight = 3;

/// In the order of the tones.
constexpr struct
{
    const char* hint;
    Avatar3D::Mood face;
} kManners[] = {{"TalkPositiveHint", Avatar3D::Mood::Pleased},
                {"TalkRealisticHint", Avatar3D::Mood::Neutral},
                {"TalkHonestHint", Avatar3D::Mood::Neutral},
                {"TalkCriticalHint", Avatar3D::Mood::Cross}};
}

void ManagerHalfTimeTeamTalk::Bind(engine::Binder& layout)
{
    TalkingPanel::Bind(layout);
    layout.On("Proceed", [this] { OnProceed(); });
    layout.On("Choose", [this] {
        const View form = *this;
        _talk->selectedTone = static_cast<TeamTalk::ToneOptions>(form["tone"].Chosen());
        _talk->selectedAttack = form["attack"].Chosen();
        _talk->selectedDefence = form["defence"].Chosen();
        ShowChoices();
    });
}

void ManagerHalfTimeTeamTalk::BringIn(bool calledByManager)
{
    TalkingPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    MatchDay_Controller& day = TodaysMatch();
    MatchEngine& match = *day.GetEngine();
    const TeamTalk& talk = _talk.emplace(match);
    const auto nameOf = [](const TeamTalk::Focus& focus) { return engine::Terms::Get(focus.name); };
    const View screen = View(*this).Mode("choosing");
    screen["page"]["subtitle"].Term("TalkScoreLine", day.GetClub(0)._clubName, match.Goals(0), match.Goals(1),
                                    day.GetClub(1)._clubName);
    screen.As<MatchScore>().Refresh();
    screen["tone"].Choose(static_cast<int>(talk.selectedTone));
    screen["attack"].Options(TeamTalk::attackingOptions, nameOf).Choose(talk.selectedAttack);
    screen["defence"].Options(TeamTalk::defendingOptions, nameOf).Choose(talk.selectedDefence);
    screen["reactions"].Repeat(kReactionsInSight, [](View card, int) { card.Show(false); });
    Figure().SetFromSeed(User()._avatar, MyClub());
    SoundManager::Get().PlaySoundEffect(SFX::panelswish);
    ShowChoices();
}

void ManagerHalfTimeTeamTalk::ShowChoices()
{
    static constexpr const char* kDeeds[] = {"TalkPraiseOne", "TalkEncourageOne", "TalkCriticiseOne"};
    const auto& manner = kManners[static_cast<int>(_talk->selectedTone)];
    const View form = *this;
    form["toneHint"].Term(manner.hint);
    Figure().SetMood(manner.face);
    form["players"].Rows(_talk->individualPlayerQuestions, [this](View row, const Player* player, int index) {
        const auto focus = static_cast<TeamTalk::PlayerFocusOptions>(index);
        row.Term(kDeeds[index], player->_playerName).Mark("chosen", focus == _talk->selectedPlayerFocus);
        row["caption"].Text(Player::GetRoleString(player->_position));
        row["grade"].Value(player->_matchRating[0] / 100.0);
        MatchLook::Portrait(row["face"], *player);
        row.OnClick([this, focus] {
            _talk->selectedPlayerFocus = focus;
            ShowChoices();
        });
    });
}

void ManagerHalfTimeTeamTalk::Continue() { _hasBegun ? OnClickThrough() : OnSkipTeamTalk(); }

void ManagerHalfTimeTeamTalk::OnSkipTeamTalk()
{
    _hasBegun = true;
    _talk->Skip();
    TodaysMatch().rewards.HalfTimeTeamTalkSkipped();
    TalkingPanel::Continue();
}

void ManagerHalfTimeTeamTalk::OnProceed()
{
    if (std::exchange(_hasBegun, true))
        return;
    View(*this).Mode("speaking")["advance"].Term("TalkNext");
    StartRoutine(Deliver());
}

engine::Routine ManagerHalfTimeTeamTalk::Deliver()
{
    constexpr float playerMoraleChangeWindow = 0.8f;
    TeamTalk& talk = *_talk;
    co_await Say(talk.GetIntroSpeechAndAddEffect());
    co_await Pause(playerMoraleChangeWindow);
    for (Player* listener : talk.Listeners())
        if (const std::optional<float> reaction = talk.DrawReaction())
        {
            ShowReaction(*listener, *reaction);
            co_await Pause(playerMoraleChangeWindow);
        }
    co_await SayAndLetItSink(talk.GetAttackDefenceSpeechAndAddEffect());
    ShowReaction(talk.Addressed(), talk.ReactionOfAddressed());
    co_await SayAndLetItSink(talk.GetIndividualSpeech());
    co_await SayAndLetItSink(TeamTalk::GetClosingSpeech());
    talk.ApplyTeamTalkChanges();
    TalkingPanel::Continue();
}

engine::Routine ManagerHalfTimeTeamTalk::SayAndLetItSink(std::string speech)
{
    constexpr float postSpeechDelay = 3;
    co_await Say(std::move(speech));
    co_await Pause(_isHurried ? postSpeechDelay / 2 : postSpeechDelay);
}

void ManagerHalfTimeTeamTalk::ShowReaction(Player& player, float strength)
{
    MatchPlayerDisplay& card = *GetNode().GetAllBelow<MatchPlayerDisplay>().at(_reactions++ % kReactionsInSight);
    card.SetPlayer(&player);
    card.ShowMoraleChange(strength);
}

void ManagerHalfTimeTeamTalk::DismissCompleteEvent()
{
    TalkingPanel::DismissCompleteEvent();
    HighlightViewer::Get().StartIdle(true);
}
