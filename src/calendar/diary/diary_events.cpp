#include "calendar/diary/coins_paid.h"
#include "calendar/diary/diary_manager.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "goals/store_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
struct EventRule
{
    const char* term;
    int days;
    int coins;
    int fitness;
    float sharpness;
    int morale; // percent
    int behaviour;
    void (*apply)();
};
// From squadStaffLuxuryBreak on.
constexpr EventRule kEvents[] = {
    {"Squad and Staff Luxury Break", 3, 12000, 30, -5, 40, 5, StoreManager::DoLuxuryRetreat},
    {"Squad Morale Camp", 2, 8500, -5, -5, 50, 5, StoreManager::DoMoraleCamp},
    {"Squad Recovery Resort", 2, 8500, 40, -5, 5, 0, StoreManager::DoRecoveryResort},
    {"Manager Away Trip", 1, 4000, 0, 0, 30, 0, StoreManager::DoManagerAwayTrip},
    {"TeamBuildingBreak", 2, 5000, -5, -5, 40, 15, StoreManager::DoTeamBuildingBreak},
    {"Squad Rehab", 1, 4000, 30, 0, 0, 0, [] { StoreManager::DoSquadRehab(); }},
    {"StaffBreak", 2, 2500, 0, 0, 25, 0, StoreManager::DoStaffBreak},
    {"TeamNightOut", 1, 3000, -5, -2, 25, 10, StoreManager::DoTeamNightOut},
    {"TrainingCamp", 3, 10000, 20, 20, 15, 10, StoreManager::DoTrainingCamp},
    {"SpaDay", 1, 2000, 10, -1, 10, 0, StoreManager::DoSpaDay},
};

/// The rule of a paid event; none for every other day.
const EventRule* RuleOf(DiaryEvent event)
{
    const bool isPaid = event >= DiaryEvent::squadStaffLuxuryBreak && event <= DiaryEvent::spaDay;
    return isPaid ? &kEvents[static_cast<int>(event) - static_cast<int>(DiaryEvent::squadStaffLuxuryBreak)] : nullptr;
}

constexpr StaffType kCaptain = StaffType::Max; // not of the staff

struct Thanks
{
    DiaryEvent event;
    TickerTapePanelType message;
    StaffType toManager; // who thanks a user who is manager or coach
    StaffType toDirector;
};
constexpr Thanks kThanks[] = {
    {DiaryEvent::squadStaffLuxuryBreak, TickerTapePanelType::StaffSquadLuxuryBreak, kCaptain, StaffType::Manager},
    {DiaryEvent::squadMoraleCamp, TickerTapePanelType::SquadMoraleCamp, kCaptain, StaffType::Manager},
    {DiaryEvent::squadRecoveryResort, TickerTapePanelType::SquadRecovery, StaffType::HeadCoach, StaffType::HeadCoach},
    {DiaryEvent::managerAwayTrip, TickerTapePanelType::ManagerAwayTrip, StaffType::Manager, StaffType::Manager},
    {DiaryEvent::teamBuildingBreak, TickerTapePanelType::TeamBuildingBreakReturn, StaffType::AssistantManager1,
     StaffType::Manager},
    {DiaryEvent::staffBreak, TickerTapePanelType::StaffBreakReturn, StaffType::AssistantManager1, StaffType::Manager},
    {DiaryEvent::teamNightOut, TickerTapePanelType::TeamNightOutReturn, StaffType::AssistantManager1,
     StaffType::Manager},
    {DiaryEvent::trainingCamp, TickerTapePanelType::TrainingCampReturn, StaffType::HeadCoach, StaffType::Manager},
};

/// Of a break that nobody asked the user about he hears what it has cost the club, though never from a player.
void SendThanks(const Club& club, const Thanks& thanks, int costToClub)
{
    const auto tell = [&](auto* speaker) {
        if (speaker && !TickerTapeList::IsTickerTapePending(thanks.message)) // whoever booked it may have seen to that
            TickerTapeList::NewMessage(speaker, thanks.message, "", "ButtonOkay",
                                       DiaryManager::GetActivityDuration(thanks.event), costToClub);
    };
    const StaffType role = IsFootballRole(User().userRole) ? thanks.toManager : thanks.toDirector;
    if (role != kCaptain)
        tell(club.GetStaffMember(role));
    else if (costToClub > 0)
        tell(club.GetAssistantManager());
    else
        tell(club._squadController->GetSpokesman());
}
}

int DiaryManager::GetActivityDuration(DiaryEvent activity)
{
    const EventRule* rule = RuleOf(activity);
    return rule ? rule->days : 1;
}

/// Two quiet days follow an event; an outing of the manager or a friendly asks for them too.
int DiaryManager::GetDaysNeededForActivity(DiaryEvent activity)
{
    if (activity == DiaryEvent::match || activity == DiaryEvent::squadRehab)
        return 0;
    return activity < DiaryEvent::match ? 1 : GetActivityDuration(activity) + 2;
}

/// In coins. Planning ahead saves a fifth.
int DiaryManager::GetActivityIAPCost(DiaryEvent activity, int, bool withDiscount)
{
    const EventRule* rule = RuleOf(activity);
    const int price = rule ? rule->coins : 0;
    return withDiscount ? price * 4 / 5 : price;
}

/// In money: the longer and the higher the division, the more.
int DiaryManager::GetActivityCostToClub(DiaryEvent activity, int param)
{
    const int tier = MyClub() ? MyClub()->GetTier(true) : 1;
    return GetActivityIAPCost(activity, param, false) * 3 * GetActivityDuration(activity) / std::max(tier, 1);
}

int GetCoinsPaid(DiaryEvent activity, int param)
{
    const int usual = DiaryManager::GetActivityIAPCost(activity, param, true);
    if (usual == 0 || param == DiaryEntry::kBookedByClub)
        return 0;
    return param < 0 ? usual : param;
}

/// A match takes the day of an event.
void DiaryManager::HandleRefundIfApplicable(DiaryEvent activity, int param)
{
    if (const int paid = GetCoinsPaid(activity, param); paid > 0)
        User().AddCoins(paid);
}

int DiaryManager::GetFitnessChange(DiaryEvent fromEvent) { return RuleOf(fromEvent) ? RuleOf(fromEvent)->fitness : 0; }
float DiaryManager::GetSharpnessChange(DiaryEvent fromEvent)
{
    return RuleOf(fromEvent) ? RuleOf(fromEvent)->sharpness : 0;
}
int DiaryManager::GetMoraleChange(DiaryEvent fromEvent) { return RuleOf(fromEvent) ? RuleOf(fromEvent)->morale : 0; }
int DiaryManager::GetBehaviourChange(DiaryEvent fromEvent)
{
    return RuleOf(fromEvent) ? RuleOf(fromEvent)->behaviour : 0;
}

std::string DiaryManager::GetEventStr(DiaryEvent diaryEvent)
{
    const EventRule* rule = RuleOf(diaryEvent);
    return rule ? engine::Terms::Get(rule->term) : std::string();
}

void DiaryManager::RunEvent(DiaryEvent diaryEvent)
{
    const EventRule* rule = RuleOf(diaryEvent);
    if (!rule || !MyClub())
        return;
    rule->apply();
    const DiaryEntry* today = User().diary.GetScheduleForToday();
    const bool isClubsIdea =
        today && today->todaysEvent == diaryEvent && today->eventParam == DiaryEntry::kBookedByClub;
    const int cost = isClubsIdea ? GetActivityCostToClub(diaryEvent, today->eventParam) : -1;
    for (const Thanks& thanks : kThanks)
        if (thanks.event == diaryEvent)
            SendThanks(*MyClub(), thanks, cost);
}
