#include "staff/staff_controller.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "staff/summer_review.h"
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
constexpr int kAnnouncementsAYear = 3;

bool EndsThisSummer(const Staff& member) { return member.GetContractExpiryYear() <= DateManager::gameDate.Year(); }

/// What a computer club gives to somebody who is at least so much better than its squad.
struct Renewal
{
    float aboveSquad;
    float leastShare, mostShare; // of the mean of his old wage and what the club usually pays
    float mostRise;
    int years, otherYears; // one as likely as the other
};
constexpr Renewal kRenewals[] = {{3, 1.15f, 1.3f, 1.1f, 3, 4}, {0, 1.1f, 1.2f, 1.08f, 2, 3}};
constexpr Renewal kForTheWeak = {0, 1, 1.1f, 1.05f, 1, 1};

/// A weak member is kept by a club that can't afford better.
const Renewal* RenewalFor(const Staff& member, Club& club)
{
    constexpr int kTopClub = 84;
    const int aboveSquad = member.GetRating() - club.GetClubRating();
    if (aboveSquad >= 8 && club.GetClubRating() <= kTopClub)
        return nullptr;
    for (const Renewal& renewal : kRenewals)
        if (aboveSquad >= renewal.aboveSquad)
            return &renewal;
    const float tolerance = (club._financeController->_financialHealth + 1) * 0.5f + 1;
    return aboveSquad >= -tolerance ? &kForTheWeak : nullptr;
}

/// False when the money isn't right.
bool Renew(Staff& member, const Renewal& renewal, int usualWage)
{
    const int wage = member.Wage();
    const int mean = (usualWage + wage) / 2;
    const int offer =
        Utils::RoundFigure(Random::Real(renewal.leastShare, renewal.mostShare) * static_cast<float>(mean));
    if (wage >= offer || member.GetMinimumWage() >= static_cast<float>(offer))
        return false;
    member.SetWage(static_cast<float>(std::min(offer, Truncate(renewal.mostRise * static_cast<float>(wage)))));
    member.ExtendContract(Random::Below(0, 100) < 50 ? renewal.years : renewal.otherYears, -1);
    return true;
}

/// Division by division the user's staff earn more or less; newcomers don't share in a promotion.
int WageInDivision(const Staff& member, const Club& club)
{
    constexpr int kNewcomerDays = 60;
    const int before = club._lastTier, now = club.GetTier(false);
    if (before == now)
        return member.Wage();
    float factor = 1;
    if (now > before)
        factor = before == 1 ? 0.5f : 0.8f;
    else if (member.GetTimeInJob() > kNewcomerDays)
        factor = club.GetTier(true) == 1 ? 1.5f : 1.2f;
    return Utils::RoundFigure(std::max<float>(factor * member.Wage(), Staff::minStaffWage));
}

bool AnnouncesRetirement(Staff& member)
{
    if (member._retiring || member.GetTimeInJob() <= 90 || member.GetRemainingContractMonths() > 12 ||
        !member.RetirementRoll())
        return false;
    member.SetRetiring(true);
    Letter{.kind = MailType::PersonRetiring, .sender = Utils::GetAgentName(&member, false), .staff = &member}.Send();
    return true;
}
}

int StaffPayToComeWithDivision(const Club& club)
{
    const Date today = DateManager::gameDate;
    if (&club != MyClub() || today.Year() == DateManager::startYear || today.Month() != June ||
        today.Day() > kStaffReviewDay)
        return 0;
    int change = 0;
    for (const Staff* member : club._staffController->GetAllStaff())
        if (member && member->_staffID >= Staff::kNewStaff && !EndsThisSummer(*member))
            Money::Add(change, WageInDivision(*member, club) - member->Wage());
    return change;
}

std::vector<Staff*> StaffController::Employees() const
{
    std::vector<Staff*> employees;
    std::ranges::copy_if(_allStaff, std::back_inserter(employees),
                         [](const Staff* member) { return member && member->_staffID >= Staff::kNewStaff; });
    return employees;
}

/// At the end of a contract, or when club and man don't match any more. The old may retire, and who has said so does.
void StaffController::LetGo(Staff& member) { Fire(&member, {.retires = member._retiring || member.RetirementRoll()}); }

/// The season's end: contracts run out or are renewed, and the old announce that they will stop.
void StaffController::RenegotiateContractsAndDetermineRetirees(bool firstSeason)
{
    if (IsMyClub())
        SettleMyContracts(firstSeason);
    else
        for (Staff* member : Employees())
            SettleContract(*member, firstSeason);
}

/// The user renews the contracts that are his business, or sees his people go; the board looks after the others.
void StaffController::SettleMyContracts(bool firstSeason)
{
    const FinanceController& accounts = *_club->_financeController;
    int announcements = 0, fees = 0;
    std::vector<std::string> leavers, renewed;
    for (Staff* member : Employees())
    {
        if (!EndsThisSummer(*member))
        {
            if (firstSeason)
                continue;
            member->SetWage(static_cast<float>(WageInDivision(*member, *_club)));
            if (announcements < kAnnouncementsAYear && AnnouncesRetirement(*member))
                ++announcements;
        }
        else if (IsUsersBusiness(member->_position))
        {
            leavers.push_back(member->_name);
            LetGo(*member);
        }
        else
        {
            const std::string name = member->_name; // who retires loses it
            const int spentBefore = accounts.GetCommittedTransferMoney();
            SettleForTheBoard(*member);
            const bool stays = member->_currentClub == _club;
            (stays ? renewed : leavers).push_back(name);
            if (stays)
                Money::Add(fees, accounts.GetCommittedTransferMoney() - spentBefore);
        }
    }
    if (!leavers.empty())
        Letter{.kind = MailType::ContractExpired, .text = engine::Terms::Row(leavers)}.Send();
    if (!renewed.empty() && User().userRole != UserRole::Coach) // who spends nothing
        Letter{.kind = MailType::ClubRenewedStaff,
               .values = {fees},
               .text = engine::Terms::Row(renewed),
               .urgency = Urgency::None}
            .Send();
}

/// Who hires the young players' managers and the support staff renews their contracts too.
bool StaffController::IsUsersBusiness(StaffType role)
{
    if (role == StaffType::AcademyManager || role == StaffType::U23Manager)
        return User().hireSupportStaff;
    return !IsSupportRole(role) || User().hireMinorStaff;
}

void StaffController::SettleForTheBoard(Staff& member)
{
    constexpr int kGoodAnywhere = 83, kRetirementAge = 65, kYears = 2;
    if (member._retiring || member._wontRenew)
        return LetGo(member);
    const int rating = member.GetRating(), age = member.GetAge();
    const bool isSupport = IsSupportRole(member._position);
    const bool isGoodEnough = isSupport ? IsWithinSupportStaffRating(member._position, rating, age)
                                        : rating > kGoodAnywhere || rating >= _club->GetClubRating() - 3;
    if (isGoodEnough && age < kRetirementAge)
        member.ExtendContract(kYears, -1);
    else if (isSupport || age >= kRetirementAge)
        LetGo(member);
    else
        Fire(&member, {.retires = true});
}

/// A computer club parts from those who fell behind, raises those whom it underpays and renews what ends.
void StaffController::SettleContract(Staff& member, bool firstSeason)
{
    constexpr int kGoodAnywhere = 83;
    const int health = _club->_financeController->_financialHealth;
    const int rating = member.GetRating();
    if (!firstSeason && member.GetRemainingContractMonths() <= 12 && rating <= kGoodAnywhere &&
        _club->GetClubRating() - (health + 2) > rating && health <= 4 && member.GetTimeInJob() > 180)
    {
        Fire(&member, {.withSeverance = true, .byBoard = true});
        return;
    }

    const int usualWage = GetDefaultWage(member, false);
    const auto usual = static_cast<float>(usualWage), wage = static_cast<float>(member.Wage());
    if (EndsThisSummer(member))
    {
        if (member._retiring || member.RetirementRoll())
            Fire(&member, {.retires = true});
        else if (const Renewal* renewal = RenewalFor(member, *_club); !renewal || !Renew(member, *renewal, usualWage))
            LetGo(member);
    }
    else if (_club->GetTier(true) >= Club::GetTier(_club->_lastTier, true))
    {
        const float minimum = member.GetMinimumWage();
        if (minimum > wage && usual > wage && minimum < usual)
            member.SetWage(usual);
    }
    else if (0.9f * wage < usual && usual > member.GetMinimumWage())
        member.SetWage(usual);
    else
        LetGo(member);
}

void StaffController::RetireRetirees(bool firstSeason)
{
    if (firstSeason)
        return;
    for (Staff* member : Employees())
        if (member->_retiring && !EndsThisSummer(*member))
            Fire(member, {.retires = true});
}

/// A year in another role than the one that suited him best makes it his own.
int StaffController::RefreshStaffInLongTermRoleDifferentThanPreferred()
{
    int refreshed = 0;
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        Staff* member = GetStaffMember(role);
        if (!IsReal(member) || member->GetTimeInJob() <= 365)
            continue;
        StaffType mainRole, backupRole;
        member->GetDesiredRoles(mainRole, backupRole);
        if (role == mainRole || (Staff::IsAssistantRole(role) && Staff::IsAssistantRole(mainRole)))
            continue;
        member->SetRating(member->GetRating(), role);
        ++refreshed;
    }
    return refreshed;
}

/// The user's support staff were his people.
void StaffController::DestroySupportStaffUponLeavingYourClub()
{
    for (Staff* member : Employees())
        if (IsSupportRole(member->_position))
            Fire(member, {.retires = true});
}
