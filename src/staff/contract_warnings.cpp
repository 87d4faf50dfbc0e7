#include "staff/staff_controller.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;
using engine::Truncate;

namespace
{
void Write(MailType mail, const std::string& sender, Staff& about)
{
    Letter{.kind = mail, .sender = sender, .staff = &about, .urgency = Urgency::None}.Send();
}

void WriteAsAgent(MailType mail, Staff& client) { Write(mail, Utils::GetAgentName(&client, false), client); }

void TellThatTimeIsUp(Staff& member)
{
    WriteAsAgent(MailType::PlayerUnhappyNoDeal, member);
    MoraleManager::UpdateStaffMoraleAfterRefusedTransferOrContract(&member);
}

/// In the middle of the months in which the others plan their next season.
bool IsPoachingDay(Date today) { return today.Day() == 15 && today.Month() >= February && today.Month() <= May; }

/// Clubs without a manager that are a little better than he is, in his country, or else in his region.
std::vector<Club*> ClubsThatWant(const Staff& manager)
{
    const Country country = manager._currentClub->_countryID;
    const auto find = [&](auto isNear) {
        std::vector<Club*> clubs;
        std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [&](Club* club) {
            const int lead = club->GetClubRating() - manager.GetRating();
            return lead >= 0 && lead <= 6 && isNear(club->_countryID) &&
                   club->_staffController->IsVacant(StaffType::Manager);
        });
        return clubs;
    };
    std::vector<Club*> clubs = find([&](Country other) { return other == country; });
    if (clubs.empty())
        clubs = find([region = Utils::GetRegionFromCountry(country)](Country other) {
            return Utils::GetRegionFromCountry(other) == region;
        });
    return clubs;
}
}

/// As a contract nears the day by which its holder wants to know, he, his agent and the manager speak up. Whom the
/// board will keep anyway needs no reminder.
void StaffController::CheckForAndWarnAboutEndingContracts(Date today)
{
    const bool runsTheBusiness = !IsFootballRole(User().userRole);
    Staff* manager = GetStaffMember(StaffType::Manager);
    if (runsTheBusiness && IsPoachingDay(today) && manager->GetContractStatus() == ContractStatus::Expiring &&
        Random::Between(0, manager->GetRemainingContractDays() + 249) < manager->GetChanceOfStaffBeingPoached() &&
        !FindPoacherForManagerOrSetWontRenew(*manager))
    {
        TellThatTimeIsUp(*manager);
        manager->SetWontRenewContract();
    }

    for (Staff* member : Employees())
    {
        const bool isDirectorsBusiness =
            member->_position == StaffType::Manager || member->_position == StaffType::CommercialManager;
        if (!member->_retiring && IsUsersBusiness(member->_position) && (runsTheBusiness || !isDirectorsBusiness))
            WarnAboutContract(*member, runsTheBusiness ? manager : nullptr);
    }
}

/// `manager` is who advises the director; none where the user is the manager.
void StaffController::WarnAboutContract(Staff& member, const Staff* manager)
{
    const int daysLeft = member.GetRemainingContractDays() - member.GetDaysToContractDeadline();
    const bool wantsToStay = member.IsStaffMemberAttractedToNewContract();
    if (daysLeft == -1)
    {
        if (wantsToStay)
            TellThatTimeIsUp(member);
    }
    else if (daysLeft == 1 && &member == manager && wantsToStay)
        TickerTapeList::NewMessage(&member, TickerTapePanelType::ManagerContractUp, "ButtonOkay", "ViewProfile");
    else if (daysLeft == 30)
        WriteAsAgent(wantsToStay ? MailType::PlayerWantsDeal : MailType::PlayerDoesntWantDeal, member);
    else if (manager && &member != manager)
    {
        const auto rating = static_cast<float>(member.GetRating()), judge = static_cast<float>(manager->GetRating());
        if (daysLeft == 35 && judge < rating)
            Write(MailType::ManagerNewStaffDealRequest, manager->_name, member);
        else if (daysLeft == 65 && 0.94f * judge > rating)
            Write(MailType::ManagerNoNewStaffDealRequest_EmailB, manager->_name, member);
    }
}

/// Another club makes an offer for the user's manager, if there is one that looks for somebody like him.
bool StaffController::FindPoacherForManagerOrSetWontRenew(Staff& manager)
{
    if (!manager._currentClub || manager._position != StaffType::Manager)
        return false;
    const std::vector<Club*> clubs = ClubsThatWant(manager);
    if (clubs.empty())
        return false;

    Club& poacher = *clubs[Random::Below(0, static_cast<int>(clubs.size()))];
    const StaffSearch search = StaffTransferMarket::DoesRequestExistForClub(poacher, StaffType::Manager);
    const float urgency = search ? 1 + std::min(static_cast<float>(search->_totalDays) / 3 * 0.05f, 1.6f) : 1;
    const int wage = GetWageOffer(manager, StaffType::Manager);
    const int gap = Truncate(manager.GetRatingForRole(StaffType::Manager)) - poacher.GetClubRating();
    const int weeks = std::min(manager.GetRemainingContract(), 104) + 10;
    const int perWeek = Truncate((static_cast<float>(gap) * 0.05f + 1) * static_cast<float>(wage));
    const int fee = std::max(5 * wage, weeks * perWeek / 2);

    StaffTransferOffer offer(poacher, StaffType::Manager, search);
    offer._wageAmount = Truncate(urgency * static_cast<float>(wage));
    offer._feeAmount = Truncate(Utils::RoundToSignificantFigure(urgency * static_cast<float>(fee)));
    if (StaffTransferMarket::MakeOffer(&manager, offer))
    {
        poacher._financeController->WithholdTransferFunds(offer._feeAmount);
        if (search)
        {
            search->_active = false;
            search->_stage = TransferStage::OfferMade;
        }
    }
    return true;
}

void StaffController::ManagerContractReminder(int delay)
{
    const Staff* manager = Seat(StaffType::Manager);
    if (!IsReal(manager) || manager->GetContractExpiryYear() > DateManager::gameDate.Year())
        return;
    const bool isLeaving = manager->_retiring || manager->_wontRenew ||
                           manager->GetRemainingContractDays() < manager->GetDaysToContractDeadline();
    TickerTapeList::NewMessage(_club,
                               isLeaving ? TickerTapePanelType::ManagerContractExpireWontRenew
                                         : TickerTapePanelType::ManagerContractExpireRenew,
                               "", "ButtonOkay", delay, manager->_staffID);
}

/// The last call before people leave. Who runs the business hears of all, as the board may let its own men go, but not
/// of a manager who goes before the letter is read.
void StaffController::FinalStaffContractsExpiringReminder()
{
    const bool runsTheBusiness = !IsFootballRole(User().userRole);
    const bool isManagerGoing =
        TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerContractExpireWontRenew);
    std::vector<std::string> names;
    for (const Staff* member : Employees())
        if (member->GetContractExpiryYear() <= DateManager::gameDate.Year() &&
            (runsTheBusiness || IsUsersBusiness(member->_position)) &&
            !(isManagerGoing && member->_position == StaffType::Manager))
            names.push_back(member->_name);
    if (!names.empty())
        Letter{.kind = MailType::StaffContractsExpiring, .text = engine::Terms::Row(names)}.Send();
}
