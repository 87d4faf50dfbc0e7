#include "ui/panels/catalogue.h"

#include "messages/ticker_tape_list.h"
#include "screens/inbox/phone/phone_call_pop_up.h"
#include "show/dialogues.h"
#include "show/inbox.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/loans/loan_offers.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static void LoseTheBoard()
{
    User().userMoraleData.boardConfidenceInYou = 5;
    PhoneCall::SetPendingPhoneCall(PhoneCallType::SackedByBoard);
    TickerTapeList::ShowNextMessage();
}

static void RingAboutLoan()
{
    Player& player = Sample::OwnPlayer();
    Club& borrower = Sample::OtherClub();
    const LoanPricing pricing = GetLoanFeeBaseOffer(player, borrower, LoanType::standard);
    Show::PhoneCallFromStaff(PhoneCallType::NegotiateLoan, borrower.GetStaffMember(StaffType::Manager), &player, 0,
                             pricing.firstOffer, pricing.increments, pricing.maxOffer);
}

static void ListPhone(Catalogue& area)
{
    // clang-format off
    area.Screen<PhoneCallPopUp>(Layer::PopUp, SceneID::Hub).SetUp([](auto&) { LoseTheBoard(); })
        .Variant("sacked").Then("tap #answer").Then("wait 3")
        .Variant("loan").SetUp([](auto&) { RingAboutLoan(); }).Then("tap #answer").Then("wait 3");
    // clang-format on
    area.Answer(Show::PhoneCall, &PhoneCallPopUp::StartPhoneCall);
    area.Answer(Show::PhoneCallFromStaff, &PhoneCallPopUp::StartLoanCall);
    Show::TurnOfPhoneCall.Answer([] {
        PhoneCall::MakePendingCall();
        return PhoneCall::InPhoneCall();
    });
    area.Step("lose-the-board", [](const std::string&) { LoseTheBoard(); });
    area.Step("ring-about-loan", [](const std::string&) { RingAboutLoan(); });
}

static const Catalogue::Entry kPhone("inbox/phone", ListPhone);
