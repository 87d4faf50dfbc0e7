#include "career/career_world.h"

#include "messages/phone/phone_call.h"

using SackedStandIn = CareerWorld;

TEST_F(SackedStandIn, AnswersThePhoneAndIsSoonBackInWork)
{
    for (const UserRole role : {UserRole::Manager, UserRole::Director})
    {
        UnattendedPlay::TakeJob(role);
        const Club* first = MyClub();
        user.OverrideDPBalance(0);
        PhoneCall::SetPendingPhoneCall(PhoneCallType::SackedByBoard);
        ASSERT_TRUE(UnattendedPlay::Until(DateManager::gameDate.AddDays(1)));
        EXPECT_EQ(MyClub(), nullptr);
        ASSERT_TRUE(UnattendedPlay::Until(DateManager::gameDate.AddDays(4)));
        EXPECT_THAT(MyClub(), testing::AllOf(testing::NotNull(), testing::Ne(first)));
        EXPECT_EQ(IsFootballRole(user.userRole), IsFootballRole(role));
    }
}
