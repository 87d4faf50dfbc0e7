#include "screens/inbox/phone/phone_call_pop_up.h"

#include "messages/ticker_tape_list.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/sound/sound_manager.h"
#include "show/hub.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

static void LoopWhile(bool sounds, SFX effect)
{
    SoundManager& sound = SoundManager::Get();
    if (sounds != sound.IsSoundEffectPlaying(effect))
        sounds ? void(sound.PlaySoundEffect(effect, {.loops = true})) : sound.StopSoundEffect(effect);
}

static void PutReceiverDown()
{
    if (!SoundManager::Get().IsSoundEffectPlaying(SFX::hangUp))
        SoundManager::Get().PlaySoundEffect(SFX::hangUp);
}

void PhoneCallPopUp::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    layout.On("Answer", [this] { Answer([this] { _call->OnAnswer(); }); });
    layout.On("Agree", [this] { Answer([this] { _call->OnAgree(); }); });
    layout.On("Disagree", [this] { Answer([this] { _call->OnDisagree(); }); });
    layout.On("HangUp", [this] {
        PutReceiverDown();
        GoBack();
    });
}

void PhoneCallPopUp::StartPhoneCall(PhoneCallType type)
{
    if (!PhoneCall::InPhoneCall() && type == PhoneCallType::SackedByBoard && MyClub())
        Ring(std::make_unique<SackingCall>());
}

void PhoneCallPopUp::StartLoanCall(PhoneCallType type, Staff* staff, Player* player, int loanExpireMonth, int baseWage,
                                   int increments, int maxOffer)
{
    if (!PhoneCall::InPhoneCall() && type == PhoneCallType::NegotiateLoan && staff && staff->_currentClub && player)
        Ring(std::make_unique<LoanCall>(*staff, *player, loanExpireMonth, baseWage, increments, maxOffer));
}

void PhoneCallPopUp::Ring(std::unique_ptr<PhoneCall> call)
{
    _call = std::move(call);
    const View screen = *this;
    const Speaker& caller = _call->speaker;
    screen["phone"]["title"].Text(caller.name);
    screen["phone"]["subtitle"].Text(caller.club->_clubName);
    screen["clubBadge"].As<ClubBadge>().SetBadge(caller.club);
    screen["stage"].Tone(Utils::HexToColor(caller.club->_color1));
    auto& figure = screen["speaker"].As<Avatar3D>();
    figure.SetFromSeed(caller.manager ? caller.manager->_avatarID : AvatarSeed::GetSeedForBoard(caller.club),
                       caller.club);
    figure.SetMood(Avatar3D::MoodAfter(_call->phoneCallType == PhoneCallType::SackedByBoard ? 0 : 1));
    screen["line"].Show(false);

    const auto* loan = dynamic_cast<const LoanCall*>(_call.get());
    if (screen["player"].Show(loan).IsShown())
    {
        screen["player"].Text(loan->player._playerName);
        screen["face"].As<Avatar>().SetFromPlayer(&loan->player);
        screen["rating"].Value(loan->player.GetRoundedOverallRating());
    }
    SoundManager::Get().PauseMusic(true);
    ShowTalks();
    BringIn();
}

void PhoneCallPopUp::ShowTalks()
{
    TalkPanel::ShowTalks();
    const View screen = *this;
    const bool isRinging = _call->state == PhoneCall::Line::Ringing;
    if (const auto* loan = dynamic_cast<const LoanCall*>(_call.get()))
    {
        const int wage = loan->player.WageAtOwnClub();
        const bool isCovered = !loan->player.IsAcademyPlayer() && loan->weeklyLoanFee >= wage;
        screen["player"]["caption"].Term(isCovered ? "Call_WageCovered" : "Call_HisWage",
                                         Utils::GetFormattedCurrency(wage));
    }
    screen["status"].Show(_call->state != PhoneCall::Line::Answered);
    screen["ringing"].Term(isRinging ? "Call_Incoming" : "Call_Missed");
    for (const char* button : {"answer", "hangUp"})
        screen[button].Show(_call->state != PhoneCall::Line::Answered).Usable(isRinging);
    screen["decline"].DirectorPoints(_call->GetCostOfDisagreeing());
    screen["accept"].Style(_call->backButton.empty() ? "" : "deliberate");
    LoopWhile(isRinging, SFX::incomingCall);
    LoopWhile(_call->IsSpeaking(), SFX::phoneCall);
}

void PhoneCallPopUp::TalksEnded()
{
    const bool goesHome = _call->ending == Talks::Ending::Home;
    Dismiss();
    if (goesHome)
        Show::HomeScreen();
}

void PhoneCallPopUp::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    if (!calledByManager)
        return;
    LoopWhile(false, SFX::incomingCall);
    LoopWhile(false, SFX::phoneCall);
    PutReceiverDown();
    SoundManager::Get().PauseMusic(false);
}

void PhoneCallPopUp::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    _call.reset();
    TickerTapeList::ShowNextMessage();
}
