/*
 * Checks the reminders planned for a user who stays away, and what he finds when he is back.
 * SetUpReturnNotifications fills the engine's list of scheduled notes, and
 * CheckNotificationPrompts, called with a later time, turns a promise among them into a reward or
 * a ticker message. Times are handed in as days counted from a fixed date, so no test waits for a
 * clock.
 */
#include "online/reminders/rud_notification_manager.h"

#include "engine/device/notifications.h"
#include "engine/storage/settings.h"
#include "goals/rewards_list.h"
#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "world/small_world.h"

namespace
{
class Reminders : public SmallWorld
{
protected:
    using Manager = RUDNotificationManager;
    using Type = Manager::RUDNotificationType;

    Reminders() { GiveUser(club, UserRole::Manager); }
    ~Reminders() override
    {
        Manager::ClearNotificationKeys(1);
        Manager::ClearNotificationKeys(2);
    }

    // The usual hour is 23:00, so a reminder up to three hours later falls on the next date.
    // Differences must therefore count the days too.
    static engine::DateTime Day(int day, int second = 23 * 3600) { return {Date(2030, 12, 25).AddDays(day), second}; }
    static bool IsAnnounced(Type type)
    {
        const auto& notes = engine::Notifications::Scheduled();
        return std::ranges::count(notes, Manager::GetNotificationString(type), &engine::Notifications::Note::text);
    }
    // Which texts are chosen varies with the time given, so it plans anew, a second later each
    // time, until the wanted promise is among them.
    static void LoadUntilPromised(int slot, Type type)
    {
        int second = 0;
        do
            Manager::SetUpReturnNotifications(slot, Day(0, ++second));
        while (!IsAnnounced(type) && second < 1000);
        ASSERT_TRUE(IsAnnounced(type));
    }

    Club& club = AddClub(1);
    Player& player = AddPlayer(1, &club);
};
}

TEST_F(Reminders, ComeTwiceADayForSixDaysAndThenThreeTimesMore)
{
    for (int load = 0; load < 20; ++load)
    {
        Manager::SetUpReturnNotifications(1, Day(load));
        const auto& notes = engine::Notifications::Scheduled();
        // Six usual ones, six at another hour and three late ones, in this order. The number stays
        // 15 at each load because new plans replace the old.
        ASSERT_EQ(notes.size(), 15u);
        for (int day = 1; day <= 6; ++day)
        {
            const engine::DateTime usual = Day(load + day), other = notes[day + 5].fireTime;
            EXPECT_EQ(notes[day - 1].fireTime, usual);
            const int off = std::abs((other.date - usual.date) * 86400 + other.secondOfDay - usual.secondOfDay);
            EXPECT_TRUE(off >= 3600 && off <= 3 * 3600) << off;
        }
        EXPECT_EQ(notes[14].fireTime, Day(load + 14));
        EXPECT_EQ((std::set{notes[12].text, notes[13].text, notes[14].text}).size(), 3u);
        EXPECT_FALSE(IsAnnounced(Type::ReturnGame)) << "the club has no match, and no reminder is empty";
    }
}

TEST_F(Reminders, APromisedBonusIsPaidOnceInItsOwnSlotAndOnlyAfterItsTime)
{
    LoadUntilPromised(2, Type::ReturnBonus);
    // Too early, and it uses up the promise: the check on day 15 pays nothing either.
    Manager::CheckNotificationPrompts(2, Day(6));
    Manager::CheckNotificationPrompts(2, Day(15));
    EXPECT_EQ(RewardsList::rewards.size(), 0u) << "he came back early";

    LoadUntilPromised(2, Type::ReturnBonus);
    Manager::ClearNotificationKeys(2);
    Manager::CheckNotificationPrompts(2, Day(15));
    EXPECT_EQ(RewardsList::rewards.size(), 0u) << "he began anew";

    LoadUntilPromised(2, Type::ReturnBonus);
    // The promise belongs to slot 2, so asking for slot 1 neither pays it nor uses it up.
    Manager::CheckNotificationPrompts(1, Day(15));
    EXPECT_EQ(RewardsList::rewards.size(), 0u);
    Manager::CheckNotificationPrompts(2, Day(15));
    Manager::CheckNotificationPrompts(2, Day(16));
    EXPECT_EQ(RewardsList::rewards.size(), 1u);
}

TEST_F(Reminders, PromisedTroubleIsAboutSomebodyWhoIsAtTheClub)
{
    AddStaff(1, &club, StaffType::AssistantManager1);
    Player& away = AddPlayer(2, &club);
    away._onInternationalDuty = true;
    // Equally badly behaved, so that only the international duty can rule one of them out.
    player._behaviour = away._behaviour = 60;
    LoadUntilPromised(1, Type::ReturnIncident);
    Manager::CheckNotificationPrompts(1, Day(15));
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 1u);

    const int before = player._morale;
    Dialogues::OnAccept(TickerTapeList::Take(TickerTapeList::tickerMessages.front()), 0);
    EXPECT_LT(player._morale, before);
}
