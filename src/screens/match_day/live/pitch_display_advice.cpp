#include "screens/match_day/live/pitch_display_advice.h"

#include "engine/scene/stage.h"
#include "engine/text/text_util.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/live/active_match_panel.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static constexpr float kLettersReadInASecond = 18;

void PitchDisplay_Advice::Bind(engine::Binder& layout)
{
    layout.On("AcceptAdvice", [this] { OnActionRequest(); });
    layout.On("DismissAdvice", [this] { DoDismiss(); });
    layout.On("ShowActionableAdvice", [](int isOn) { User().showActionableAdvice = isOn; });
}

void PitchDisplay_Advice::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    _listening += _engine->AdviceEvent.Subscribe([this](auto... advice) { ShowAdviceDisplay({advice...}); });
    _listening += _engine->SkipMatch_Event.Subscribe([this] { DoDismiss(); });
    _listening += _engine->EndOfHalf_Event.Subscribe([this](int) { OnDismissRequest(); });
    _listening += _engine->MatchEnded_Event.Subscribe([this] { DoDismiss(); });
}

/// One piece at a time. Only those who want suggestions get them; an injury can't wait.
void PitchDisplay_Advice::ShowAdviceDisplay(const UpcomingAdvice& advice)
{
    const bool isWelcome = !_advice && (User().showActionableAdvice || !advice.IsActionable());
    if (!advice.staff || _engine->IsSkipping() || !_engine->IsActive() || !(isWelcome || advice.forceClickThrough))
        return;
    DoDismiss();
    if (advice.forceClickThrough)
        OnClick(advice.matchAdviceType);
    _advice = advice;
    const float secondsToRead = static_cast<float>(engine::CharacterCount(advice.adviceStr)) / kLettersReadInASecond;
    _seconds = _secondsLeft = std::max(CanActionAdvice() ? visibleTimeForActions : visibleTime, secondsToRead);
    if (CanActionAdvice())
        _engine->Pause();

    GetNode().GetAbove<ActiveMatch_Panel>()->ShowControls();
    const View card = View(*this).Mark("advised")["advice"].Show();
    card["clubColour"].Tone(Utils::HexToColor(MyClub()->_color1));
    card["adviceAvatar"].As<Avatar>().SetFromStaff(advice.staff);
    card["adviceText"].Text(advice.adviceStr);
    card["accept"].Show(CanActionAdvice());
    card["timeLeft"].Show(CanActionAdvice()).Value(1);
    card["suggestions"].Switch(User().showActionableAdvice);
    SoundManager::Get().PlaySoundEffect(SFX::Panelshoosh);
}

// The time for an answer is real time, whatever the speed of the match, and runs only while the user can give one.
void PitchDisplay_Advice::Step()
{
    if (!_advice || (CanActionAdvice() && PanelManager::Instance()->PanelInFront() != GetNode().GetAbove<BasePanel>()))
        return;
    const int shown = static_cast<int>(_secondsLeft);
    _secondsLeft -= static_cast<float>(engine::Time::UnscaledFrameSeconds());
    if (_secondsLeft <= 0)
        OnDismissRequest();
    else if (CanActionAdvice())
    {
        View(*this)["timeLeft"].Value(_secondsLeft / _seconds);
        if (static_cast<int>(_secondsLeft) != shown)
            SoundManager::Get().PlaySoundEffect(SFX::buttonclick);
    }
}

void PitchDisplay_Advice::OnActionRequest()
{
    if (CanActionAdvice())
        _advice->CarryOut(*_engine);
    DoDismiss();
}

void PitchDisplay_Advice::DoDismiss()
{
    if (CanActionAdvice())
        _engine->Resume();
    _advice.reset();
    View(*this).Mark("advised", false)["advice"].Show(false);
    GetNode().GetAbove<ActiveMatch_Panel>()->ShowControls();
}

void PitchDisplay_Advice::OnDismissRequest()
{
    if (!_advice)
        return;
    DoDismiss();
    SoundManager::Get().PlaySoundEffect(SFX::buttonclick);
}

void PitchDisplay_Advice::OnClick(MatchAdviceType adviceType)
{
    ActiveMatch_Panel& screen = *GetNode().GetAbove<ActiveMatch_Panel>();
    if (adviceType == MatchAdviceType::substitution)
        screen.MakeChanges_Pressed();
    else if (adviceType != MatchAdviceType::general)
        screen.OnTactics();
}
