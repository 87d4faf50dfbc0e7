#include "online/reminders/rud_notification_manager.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "engine/device/notifications.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/rewards_list.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::DateTime;
using engine::Notifications;
using engine::Settings;

namespace
{
using Reminder = RUDNotificationManager::RUDNotificationType;

constexpr const char *kChannel = "default_channel", *kSender = "Corvallen";
constexpr int kHour = 3600, kDay = 24 * kHour;
constexpr int kDaysOfShortReminders = 6;
constexpr int kDaysToLongReminder[RUDNotificationManager::numLongNotifications] = {7, 10, 14};

// By RUDNotificationType.
constexpr const char* kReminderTerms[] = {nullptr,          "PN_Return1",     "PN_Return2",     "PN_Return3",
                                          "PN_Return4",     "PN_Return5",     "PN_ReturnGame",  "PN_ReturnLong1",
                                          "PN_ReturnLong2", "PN_ReturnLong3", "PN_ReturnBonus", "PN_ReturnIncident"};

std::string KeyOf(const char* prefix, int saveSlot, int index)
{
    return fmt::format("{}{}{}", prefix, saveSlot == 1 ? "" : "2", index);
}
std::string TypeKey(int saveSlot, int index) { return KeyOf("LastNotificationType", saveSlot, index); }
std::string DateKey(int saveSlot, int index) { return KeyOf("LastNotificationDate", saveSlot, index); }

DateTime Later(DateTime now, int seconds)
{
    const int second = now.secondOfDay + seconds;
    return {now.date.AddDays(second / kDay), second % kDay};
}

void Schedule(Reminder type, DateTime fireTime)
{
    Notifications::Schedule({kChannel, kSender, RUDNotificationManager::GetNotificationString(type), fireTime});
}

/// Two a day: one at the hour at which he last played, and one up to three hours off it.
void ScheduleShortReminders(DateTime now, engine::RandomStream& chance)
{
    const bool hasMatch = !RUDNotificationManager::GetNotificationString(Reminder::ReturnGame).empty();
    const int last = static_cast<int>(hasMatch ? Reminder::ReturnGame : Reminder::Return5);
    for (int i = 0; i < RUDNotificationManager::numShortNotifications; ++i)
    {
        int seconds = (i % kDaysOfShortReminders + 1) * kDay;
        if (i >= kDaysOfShortReminders)
        {
            const int off = chance.Between(kHour, 3 * kHour);
            seconds += chance.Below(0, 100) < 51 ? off : -off;
        }
        Schedule(static_cast<Reminder>(chance.Between(static_cast<int>(Reminder::Return1), last)), Later(now, seconds));
    }
}

/// Three different ones. The better the squad behaves, the likelier that trouble is among those drawn from.
void ScheduleLongReminders(int saveSlot, DateTime now, engine::RandomStream& chance)
{
    std::vector types{Reminder::ReturnLong1, Reminder::ReturnLong2, Reminder::ReturnLong3, Reminder::ReturnBonus};
    if (MyClub() && chance.Below(0, 100) < MyClub()->GetBadBehaviourMod())
        types.push_back(Reminder::ReturnIncident);
    for (int i = 0; i < RUDNotificationManager::numLongNotifications; ++i)
    {
        const auto type = types.begin() + chance.Below(0, static_cast<int>(types.size()));
        const DateTime fireTime = Later(now, kDaysToLongReminder[i] * kDay);
        Schedule(*type, fireTime);
        Settings::SetInt(TypeKey(saveSlot, i), static_cast<int>(*type));
        Settings::SetText(DateKey(saveSlot, i), fireTime.ToText());
        types.erase(type);
    }
}

void RaiseIncident(Club& club)
{
    using Kind = TickerTapePanelType;
    constexpr std::pair<Kind, int> kMoraleLosses[] = {
        {Kind::PlayerBehaviour1, -30}, {Kind::PlayerBehaviour2, -40}, {Kind::PlayerBehaviour3, -40}};
    const auto [kind, moraleLoss] = engine::Random::AnyOf(kMoraleLosses);
    std::vector<Player*> atHome = club._squadController->GetPlayers();
    std::erase_if(atHome, [](const Player* player) { return player->_onInternationalDuty; });
    if (const Player* culprit = Club::GetRandomPoorlyBehavedPlayer(atHome))
        TickerTapeList::NewMessage(&club, kind, "LetHimOff", "FinePlayer", TickerTapeList::kFirst, culprit->_pID,
                                   moraleLoss);
}
}

std::string RUDNotificationManager::GetNotificationString(RUDNotificationType type)
{
    if (type == Reminder::none ||
        (type == Reminder::ReturnGame && !(MyClub() && FixtureManager::GetNextFixtureForClub(MyClub()))))
        return {};
    const std::string& text = engine::Terms::Get(kReminderTerms[static_cast<int>(type)]);
    if (type == Reminder::ReturnBonus)
        return Utils::StringFormat(text, Reward::GetRewardAmount(RewardType::ReturnBonus));
    return Utils::StringFormat(text, User().GetFormalName());
}

void RUDNotificationManager::SetUpReturnNotifications(int saveSlot, DateTime now)
{
    Notifications::Register({kChannel, kSender, engine::Terms::Get("PN_Channel"), 3});
    Notifications::CancelAll();
    // Chance of their own: loading a game must not change how it goes on.
    engine::RandomStream chance(static_cast<std::uint64_t>(now.date.DayNumber()) * kDay + now.secondOfDay);
    ScheduleShortReminders(now, chance);
    ScheduleLongReminders(saveSlot, now, chance);
}

void RUDNotificationManager::CheckNotificationPrompts(int saveSlot, DateTime now)
{
    for (int i = 0; i < numLongNotifications; ++i)
    {
        const auto type = static_cast<Reminder>(Settings::GetInt(TypeKey(saveSlot, i)));
        const std::optional<DateTime> fireTime = DateTime::Parse(Settings::GetText(DateKey(saveSlot, i)));
        Settings::SetInt(TypeKey(saveSlot, i), static_cast<int>(Reminder::none));
        if (!fireTime || now <= *fireTime)
            continue;
        if (type == Reminder::ReturnBonus)
            RewardsList::NewReward(RewardType::ReturnBonus);
        else if (type == Reminder::ReturnIncident && MyClub())
            RaiseIncident(*MyClub());
    }
}

void RUDNotificationManager::ClearNotificationKeys(int saveSlot)
{
    for (int i = 0; i < numLongNotifications; ++i)
    {
        Settings::Delete(TypeKey(saveSlot, i));
        Settings::Delete(DateKey(saveSlot, i));
    }
}
