#pragma once

#include "messages/phone/phone_call.h"
#include "presentation/talks/talk_panel.h"

#include <memory>

/// The telephone: who is ringing, and once it is answered what he has to say.
class PhoneCallPopUp : public TalkPanel
{
public:
    using BasePanel::Dismiss;
    void Bind(engine::Binder& layout) override;
    void Dismiss(bool calledByManager) override;
    void DismissCompleteEvent() override;

    /// From the user's own chairman. Like the other it is ignored during a call.
    void StartPhoneCall(PhoneCallType type);
    void StartLoanCall(PhoneCallType type, Staff* staff, Player* player, int loanExpireMonth, int baseWage,
                       int increments, int maxOffer);

private:
    Talks* GetTalks() override { return _call.get(); }
    void Ring(std::unique_ptr<PhoneCall> call);
    void ShowTalks() override;
    void TalksEnded() override;

    std::unique_ptr<PhoneCall> _call;
};
