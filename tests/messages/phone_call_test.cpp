#include "messages/phone/phone_call.h"

#include "career/career_world.h"
#include "finance/board/board_backing.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"

using testing::ElementsAre;
using testing::IsEmpty;

class PhoneCalls : public CareerWorld
{
protected:
    PhoneCalls()
    {
        DateManager::SetDate(Date(2026, 10, 15));
        Employ(UserRole::Manager, English(2));
        user.userMoraleData.boardConfidenceInYou = 5;
    }
};

TEST_F(PhoneCalls, TheChairmanRingsTwiceAndCanBeTalkedRoundOnce)
{
    PhoneCall::SetPendingPhoneCall(PhoneCallType::SackedByBoard);
    SackingCall ignored;
    EXPECT_TRUE(PhoneCall::IsPendingPhoneCall()) << "who quits now is rung again";
    ignored.OnAgree();
    ignored.OnHangUp();
    ignored.OnHangUp();
    EXPECT_THAT(Heard(), IsEmpty());
    ignored.Update(1);
    ignored.OnHangUp();
    EXPECT_TRUE(ignored.IsOver());
    EXPECT_FALSE(PhoneCall::IsPendingPhoneCall());
    EXPECT_THAT(Heard(), ElementsAre(TickerTapePanelType::BoardSacksYou));

    SackingCall argued;
    argued.OnAnswer();
    user._directorsPoints = 1;
    argued.OnPersuade();
    EXPECT_EQ(user.userMoraleData.boardConfidenceInYou, 5);
    user.OverrideDPBalance(4);
    argued.OnPersuade();
    argued.OnPersuade();
    argued.OnAgree();
    argued.Update(3);
    EXPECT_TRUE(argued.IsOver());
    EXPECT_EQ(user.GetDPBalance(), 2);
    EXPECT_GT(user.userMoraleData.boardConfidenceInYou, 15);
    ASSERT_NE(MyClub(), nullptr);

    SackingCall last;
    last.OnAnswer();
    last.OnPersuade();
    last.OnAgree();
    EXPECT_EQ(MyClub(), nullptr);
    EXPECT_TRUE(user.firedFromJob);
}

TEST_F(PhoneCalls, NobodyIsSackedByTheBoardWhoseBackingHeHasJustPaidFor)
{
    Employ(UserRole::Manager, English(2), 200);
    MyClub()->_expectedRank = 1;
    MyClub()->_leagueRank = 20;
    BoardBacking::BackUser();
    EXPECT_FALSE(PhoneCall::IsPendingPhoneCall());
}

TEST_F(PhoneCalls, AManagerRaisesHisOfferForALoanUpToHisLimit)
{
    using State = LoanCall::LoanNegotiationState;
    Club& borrower = English(4);
    Staff& caller = *borrower.GetStaffMember(StaffType::Manager);
    const SquadController& squad = *MyClub()->_squadController;
    const auto playerWho = [&](LoanRequestResult verdict) {
        const auto found = std::ranges::find(squad._allPlayers, verdict,
                                             [&](Player* player) { return squad.CanLoanOutPlayer(player); });
        return found == squad._allPlayers.end() ? throw std::runtime_error("no such player") : *found;
    };
    Player& needed = *playerWho(LoanRequestResult::BlockSquadStatus);

    user.AddLoanOffer(&needed, &borrower, 3, 900, 100, 1000, LoanType::standard, 0);
    LoanCall tooDear(caller, needed, 3, 900, 100, 1000);
    EXPECT_EQ(tooDear.GetMonthsOfLoan(), 6);
    tooDear.OnAnswer();
    tooDear.OnDisagree();
    tooDear.OnAgree();
    EXPECT_EQ(tooDear.negState, State::pullOut);
    EXPECT_THAT(user.loanOffers, IsEmpty());
    tooDear.Update(10);
    EXPECT_EQ(tooDear.ending, Talks::Ending::Home);

    user.userRole = UserRole::Director;
    LoanCall blocked(caller, needed, 0, 900, 100, 1001);
    blocked.OnAnswer();
    blocked.OnAgree();
    EXPECT_EQ(blocked.line.at(0).term, "Call_LoanBlocked");
    EXPECT_FALSE(needed.IsOnLoan());

    user.userRole = UserRole::Manager;
    LoanCall agreed(caller, needed, 0, 900, 100, 1001);
    agreed.OnAnswer();
    agreed.OnDisagree();
    agreed.OnAgree();
    EXPECT_EQ(std::tuple(needed._currentClub, needed.IsOnLoan(), needed.Wage()), std::tuple(&borrower, true, 1000));
}
