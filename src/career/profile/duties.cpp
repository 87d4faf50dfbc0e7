#include "career/profile/duties.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Promise = RUDUser::ManagerControl;

constexpr unsigned kDirector = 1, kChairman = 2, kManager = 4, kCoach = 8;
constexpr unsigned kBoardroom = kDirector | kChairman, kDugout = kManager | kCoach, kEverybody = kBoardroom | kDugout;

/// A duty is the user's to switch, or else the manager's when he was promised at least `promise`.
struct DutyRow
{
    Duty duty;
    unsigned roles;
    const char* name;
    const char *whenSo, *otherwise;
    bool RUDUser::*setting = nullptr;
    Promise promise = Promise::None;
};

// clang-format off
constexpr DutyRow kDuties[] = {
    {Duty::TeamSelection,         kBoardroom,            "DutyTeamSelection",    "1st Team Manager",   "DutyShared", nullptr, Promise::TeamSelection},
    {Duty::Philosophy,            kBoardroom | kManager, "DutyPhilosophy",       "1st Team Manager",   "You",        nullptr, Promise::Philosophy},
    {Duty::TransferListing,       kBoardroom,            "DutyTransferListing",  "You",                "1st Team Manager", &RUDUser::handleTransferListings},
    {Duty::PlayerRecommendations, kBoardroom,            "DutyRecommendations",  "FactYes",            "FactNo",     &RUDUser::receivePlayerRecommendations},
    {Duty::TransferOfferCutOff,   kBoardroom | kManager, "DutyOfferCutOff",      "",                   ""},
    {Duty::LoaningOutPlayers,     kEverybody,            "DutyLoans",            "Assistant Manager",  "You",        &RUDUser::leaveLoaningOutPlayersToStaff},
    {Duty::HireSupportStaff,      kBoardroom,            "DutyCoachingStaff",    "1st Team Manager",   "You",        nullptr, Promise::HireMajorStaff},
    {Duty::HireSupportStaff,      kDugout,               "DutySupportStaff",     "You",                "The Board",  &RUDUser::hireSupportStaff},
    {Duty::HireMinorStaff,        kDugout,               "DutyMinorStaff",       "You",                "The Board",  &RUDUser::hireMinorStaff},
    {Duty::AdBoards,              kBoardroom,            "DutyAdBoards",         "Commercial Manager", "You",        &RUDUser::leaveAddBoardsToStaff},
    {Duty::Friendlies,            kBoardroom,            "SimulateFriendlies",   "FactYes",            "FactNo",     &RUDUser::leaveFriendliesToAssistant},
    {Duty::Friendlies,            kDugout,               "ManageFriendlyMatches", "Assistant Manager", "You",        &RUDUser::leaveFriendliesToAssistant},
    {Duty::WatchU23Matches,       kEverybody,            "DutyWatchU23",         "FactYes",            "FactNo",     &RUDUser::watchU23Matches},
};
// clang-format on

bool IsUsers(const DutyRow& row) { return row.roles & (1u << static_cast<int>(User().userRole)); }

const DutyRow& RowOf(Duty duty)
{
    for (const DutyRow& row : kDuties)
        if (row.duty == duty && IsUsers(row))
            return row;
    throw std::invalid_argument("The user's role has no such duty");
}

/// In whole tenths, so that no sum of fractions ever reads 69 %.
int CutOffInTenths() { return engine::Truncate(engine::Rounded(User().transferOfferCutOffVal * 10)); }
}

std::vector<Duty> Duties::OfUser()
{
    std::vector<Duty> duties;
    for (const DutyRow& row : kDuties)
        if (IsUsers(row))
            duties.push_back(row.duty);
    return duties;
}

std::string Duties::NameOf(Duty duty) { return engine::Terms::Get(RowOf(duty).name); }

std::string Duties::SettingOf(Duty duty)
{
    if (duty == Duty::TransferOfferCutOff)
        return Utils::StringFormat(engine::Terms::Get("DutyShareOfValue"), 10 * CutOffInTenths());
    const DutyRow& row = RowOf(duty);
    const bool isSo = row.setting ? User().*row.setting : User()._managerHireConditions <= row.promise;
    return engine::Terms::Get(isSo ? row.whenSo : row.otherwise);
}

bool Duties::CanChange(Duty duty) { return duty == Duty::TransferOfferCutOff || RowOf(duty).setting; }

std::string Duties::NoteOn(Duty duty)
{
    if (CanChange(duty))
        return duty == Duty::TransferOfferCutOff ? engine::Terms::Get("DutyOfferCutOffHint") : "";
    const bool isShared = duty == Duty::TeamSelection && User()._managerHireConditions > Promise::TeamSelection;
    return engine::Terms::Get(IsFootballRole(User().userRole) ? "DutyOfJob"
                              : isShared                      ? "DutyTeamShared"
                                                              : "DutyAgreed");
}

void Duties::Change(Duty duty)
{
    constexpr int kLowestCutOff = 3, kHighestCutOff = 7;
    if (bool RUDUser::*setting = RowOf(duty).setting)
        User().*setting = !(User().*setting);
    else if (const int next = CutOffInTenths() + 1; duty == Duty::TransferOfferCutOff)
        User().transferOfferCutOffVal = static_cast<float>(next > kHighestCutOff ? kLowestCutOff : next) / 10;
}
