#include "goals/store/upgrades.h"

#include "calendar/diary/diary_manager.h"
#include "goals/store/price_list.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using enum StoreManager::PurchaseID;

constexpr StoreManager::PurchaseID kSquadsCamps[] = {LuxuryRetreat, MoraleCamp, FitnessCamp};

bool IsSquadOnHoliday(Date day) { return day.Month() == June; }

constexpr int kAtOnce = -1, kOnReturn = 2; // delays of dialogues

template <class Speaker>
void Say(Speaker* speaker, TickerTapePanelType words, int delay)
{
    if (speaker)
        TickerTapeList::NewMessage(speaker, words, "", "ButtonOkay", delay);
}

/// The manager reports to the boardroom, the captain to the manager.
void ReportBack(Club& club, TickerTapePanelType words)
{
    if (IsFootballRole(User().userRole))
        Say(club._squadController->GetSpokesman(), words, kOnReturn);
    else
        Say(club.GetStaffMember(StaffType::Manager), words, kOnReturn);
}

void SayThanks(Club& club, StoreManager::PurchaseID kind)
{
    using Words = TickerTapePanelType;
    if ((kind == FitnessCamp || kind == MoraleCamp) && !IsFootballRole(User().userRole))
        Say(club.GetStaffMember(StaffType::Manager), Words::ManagerThanksSupport, kAtOnce);

    if (kind == FitnessCamp)
        Say(club.GetStaffMember(StaffType::HeadCoach), Words::SquadRecovery, kOnReturn);
    else if (kind == MoraleCamp)
        ReportBack(club, Words::SquadMoraleCamp);
    else if (kind == LuxuryRetreat)
        ReportBack(club, Words::StaffSquadLuxuryBreak);
    else if (Staff* physio = club.GetStaffMember(StaffType::Physiotherapist); physio && kind == SquadRehabilitation)
        TickerTapeList::NewMessage(physio, Words::SquadRehab, "ButtonOkay", "Physio", kOnReturn);
}
}

std::vector<StoreManager::PurchaseID> Upgrades::OnOfferToday()
{
    constexpr float kLongAbsence = 14;
    std::vector<StoreManager::PurchaseID> offers;
    for (const auto camp : kSquadsCamps)
        if (!IsSquadOnHoliday(DateManager::gameDate) && StoreManager::IsOnSale(camp))
            offers.push_back(camp);
    if (StoreManager::IsOnSale(ManagerAwayTrip))
        offers.push_back(ManagerAwayTrip);
    if (!MyClub())
        return offers;
    if (MyClub()->_squadController->GetAverageDaysUntilInjuriesRecovered() > kLongAbsence)
        offers.push_back(SquadRehabilitation);
    if (User().userMessageData.clubRepBoostDaysRemaining == 0)
        offers.push_back(ClubRepBoost);
    if (User().userMessageData.ticketDemandBoostDaysRemaining == 0)
        offers.push_back(TicketSalesBoost);
    for (const auto treat : {PRCampaign, BoostReputation, LuxuryStay}) // the fan drive is on the fans' page
        if (StoreManager::IsOnSale(treat))
            offers.push_back(treat);
    return offers;
}

bool Upgrades::HasCampForSquad(const std::vector<StoreManager::PurchaseID>& offers)
{
    return std::ranges::find_first_of(offers, kSquadsCamps) != offers.end();
}

std::optional<Date> Upgrades::NextDayForCamp()
{
    const Date tomorrow = DateManager::gameDate.AddDays(1);
    const Date end = Date(DateManager::gameDate.Year(), DateManager::gameDate.Month(), 1).AddMonths(2);
    for (Date day = tomorrow; MyClub() && day < end; day = day.AddDays(1))
        for (const auto camp : kSquadsCamps)
            if (!IsSquadOnHoliday(day) && User().diary.HasRoomFor(*CampOf(camp), day))
                return day;
    return std::nullopt;
}

bool Upgrades::CanInvestToday()
{
    const Date today = DateManager::gameDate;
    return MyClub() && (today < Date(today.Year(), May, 1) || today > Date(today.Year(), June, 8));
}

bool Upgrades::Buy(const StoreManager::CurrencyPurchase& purchase)
{
    if (!StoreManager::MakeCurrencyPurchase(purchase))
        return false;
    if (MyClub())
        SayThanks(*MyClub(), purchase._type);
    return true;
}
