#include "messages/phone/phone_call.h"

#include "calendar/game_controller.h"
#include "engine/text/terms.h"
#include "finance/board/board_backing.h"
#include "finance/club_post.h"
#include "goals/store_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/goals.h"
#include "show/inbox.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

static constexpr float kSecondsToCallBack = 1, kSecondsOfLastWords = 3;

static PhoneCallType& PendingCall() { return User().userMessageData.PendingPhoneCall; }

void PhoneCall::SetPendingPhoneCall(PhoneCallType type) { PendingCall() = type; }
bool PhoneCall::IsPendingPhoneCall() { return PendingCall() != PhoneCallType::None; }

void PhoneCall::MakePendingCall()
{
    if (IsPendingPhoneCall() && MyClub() && !InPhoneCall())
        Show::PhoneCall(PendingCall());
}

PhoneCall::PhoneCall(PhoneCallType type, Speaker caller) : Talks(timeToNextLetter), phoneCallType(type)
{
    speaker = std::move(caller);
    ++s_calls;
    if (GameController* game = GameController::Instance())
        game->HaltAdvance();
}

PhoneCall::~PhoneCall() { --s_calls; }

void PhoneCall::OnAnswer()
{
    if (state != Line::Ringing)
        return;
    state = Line::Answered;
    SetCallText();
}

void PhoneCall::OnHangUp()
{
    if (state != Line::Ringing)
        return;
    state = Line::Dead;
    timeOnScreen = 0;
    if (timesCalledBack++ < callbacks)
        return;
    End(Ending::Home);
    GiveUp();
}

void PhoneCall::SayGoodbye(Sentence lastWords, Ending next)
{
    doDismissAfterText = true;
    _next = next;
    Offer("", "");
    Say({std::move(lastWords)});
}

void PhoneCall::OnTimePassed(float)
{
    if (state == Line::Dead && timeOnScreen >= kSecondsToCallBack)
        state = Line::Ringing;
    else if (doDismissAfterText && !IsSpeaking() && timeOnScreen >= kSecondsOfLastWords)
        End(_next);
}

SackingCall::SackingCall() : PhoneCall(PhoneCallType::SackedByBoard, {engine::Terms::Get("Chairman"), MyClub()}) {}

void SackingCall::SetCallText()
{
    Say({{"Call_BoardSacksYou"}});
    Offer(BoardBacking::BackYourselfAvailable() ? "Call_FightForJob" : "", "Call_ClearDesk");
}

/// Who won't pick up is told in person.
void SackingCall::GiveUp()
{
    SetPendingPhoneCall(PhoneCallType::None);
    TellUser(MyClub(), TickerTapePanelType::BoardSacksYou);
}

void SackingCall::OnAgree()
{
    if (acceptButton.empty())
        return;
    End(Ending::Back);
    RUDUser& user = User();
    user.firedFromJob = true;
    GameController::Instance()->LeaveClub();
}

int SackingCall::GetCostOfDisagreeing() const { return StoreManager::GetBoardBackMeDPCost(); }

void SackingCall::OnPersuade()
{
    if (backButton.empty() || !MyClub())
        return;
    if (!User().SpendDP(GetCostOfDisagreeing()))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughDP);
    BoardBacking::WinBoardRound();
    SayGoodbye({"BoardBackMe"});
}
