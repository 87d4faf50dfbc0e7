#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/overview/rounds.h"
#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "finance/board/board_expectations.h"
#include "finance/finance_controller.h"
#include "goals/board/building_target.h"
#include "goals/rewards/season_rewards.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Terms;

namespace
{
using Kind = TargetsController::TargetType;

/// Whose business a target is.
enum class Duty { Anybody, Boardroom, NotCoach, Dugout };

/// How a target stands. `wanted` goes into its texts.
struct Standing
{
    std::string wanted, current;
    bool isMet = false;
};

Standing AtLeast(int has, int wanted) { return {std::to_string(wanted), std::to_string(has), has >= wanted}; }
Standing Sums(int has, int wanted, bool isMet)
{
    return {Utils::GetFormattedCurrency(wanted), Utils::GetFormattedCurrency(has), isMet};
}
Standing Earned(int has, int wanted) { return Sums(has, wanted, has >= wanted); }
Standing Task(bool isDone) { return {"", Terms::Get(isDone ? "SubTaskComplete" : "SubTaskNotComplete"), isDone}; }

Standing Health(Club& club, int wanted)
{
    const int health = club._financeController->GetCurrentFinancialHealth();
    return {FinanceController::GetFinancialHealthString(wanted), FinanceController::GetFinancialHealthString(health),
            health <= wanted};
}
Standing FairPlay(Club& club, int most)
{
    const int ratio = club._financeController->GetFinancialFairPlay();
    return {std::to_string(most), engine::PerCent(ratio), ratio <= most};
}
Standing Spending(Club& club, int most)
{
    const int spent = club._financeController->GetTransferOutgoings();
    return Sums(spent, most, spent <= most);
}
Standing Profit(Club& club, int wanted) { return Earned(club._financeController->GetAnnualNet(), wanted); }
Standing Trading(Club& club, int wanted) { return Earned(club._financeController->GetTransferProfitLoss(), wanted); }
Standing Sponsors(Club& club, int wanted)
{
    return Earned(club._financeController->GetSponsorshipRevenue(SponsorshipType::Max, true), wanted);
}
Standing Gate(Club& club, int percentMore)
{
    const FinanceController& accounts = *club._financeController;
    const float wanted =
        (static_cast<float>(percentMore) / 100 + 1) * static_cast<float>(accounts._lastYearsGateReceipts);
    return {std::to_string(percentMore), Utils::GetFormattedCurrency(accounts._netGateIncome),
            wanted <= static_cast<float>(accounts._netGateIncome)};
}

template <Kind kTarget>
Standing Level(Club& club, int wanted)
{
    return AtLeast(club.GetFacilityLevel(BuildingOf(kTarget)), wanted);
}
Standing Seats(Club& club, int wanted)
{
    const int seats = club.GetCapacity(false);
    return {engine::FormatText("{0, number, integer}", wanted), engine::FormatText("{0, number, integer}", seats),
            seats >= wanted};
}

template <StaffType kRole>
Standing Rated(Club& club, int wanted)
{
    if (club._staffController->IsVacant(kRole)) // a caretaker is nobody's appointment
        return {std::to_string(wanted), Terms::Get("StaffVacant"), false};
    return AtLeast(club.GetStaffMember(kRole)->GetRating(), wanted);
}
Standing U23Side(Club& club, int) { return Task(!club._staffController->IsVacant(StaffType::U23Manager)); }
Standing Youngsters(Club& club, int wanted) { return AtLeast(club._squadController->GetNumU21Players(), wanted); }
Standing SquadRating(Club& club, int wanted) { return AtLeast(club.GetClubRating(), wanted); }
Standing StaffRating(Club& club, int wanted) { return AtLeast(club.GetStaffRating(), wanted); }

/// A deed is ticked off in the target's own value.
Standing Deed(Club&, int value) { return Task(value < 1); }

/// The one to beat is the user's own dearest at this club. Once that is done, its sign changes.
Standing DearestSigning(Club&, int value)
{
    Standing signing = Task(value < 1);
    const int fee = std::abs(value);
    signing.wanted = fee > 1
                         ? Utils::StringFormat(Terms::Get("RecordSigningTargetText"), Utils::GetFormattedCurrency(fee))
                         : Terms::Get("SignForAnyFee");
    return signing;
}

Standing Finish(Club& club, int)
{
    return {club.GetExpectedFinishAsString(), club.GetCurrentPositionString(), HasReachedTarget(club)};
}

template <Kind kCup>
Standing Run(Club&, int value)
{
    const auto round = static_cast<TargetsController::CupTarget>(value);
    const CompetitionID cup = TargetsController::GetCupOfTarget(kCup);
    Standing run{TargetsController::GetCupTargetString(cup, round), ""};
    run.isMet = TargetsController::HasHitCupTarget(cup, round, run.current);
    return run;
}

/// To have begun the course is enough.
Standing Badge(Club&, int wanted)
{
    const RUDUser& user = User();
    return {Staff::GetCoachingStringForLevel(wanted), user.GetCurrentBadgeString(),
            user.currentBadge >= wanted || user.userMessageData.daysRemainingUntilBadgeUpgrade > 0};
}

struct TargetRow
{
    Kind kind;
    Duty duty;
    Standing (*judge)(Club& club, int value);
    const char* title;       // none: its cup's name
    const char* expectation; // none: what is wanted, as it is
    const char* sentence;
};
// clang-format off
constexpr TargetRow kTargets[] = {
    {Kind::FinancialHealth,             Duty::Boardroom, Health,                                   "Financial Health",    "ImproveHealth",              "IncreaseFH"},
    {Kind::WageBill,                    Duty::NotCoach,  FairPlay,                                 "Financial Fair Play", "ReduceWageTargetText",       "ReduceWageB"},
    {Kind::TransferFees,                Duty::Boardroom, Spending,                                 "ReduceSpending",      "TransferFeeTargetText",       "SpendlessonTransfers"},
    {Kind::Profit,                      Duty::Boardroom, Profit,                                   "ProfitTarget",        "ProfitTargetDetail",         "MakeProfitof"},
    {Kind::TransferProfit,              Duty::NotCoach,  Trading,                                  "TransferDealings",    "TransferDealingsDetail",     "GenerateTransferProfitof"},
    {Kind::AnnualSponsorship,           Duty::Boardroom, Sponsors,                                 "SponsorshipTarget",   "SponsorshipRevenueTarget",   "GenerateAnnSponsor"},
    {Kind::IncreaseGateReceipts,        Duty::Boardroom, Gate,                                     "Gate Receipts",       "GateReceiptsTargetText",     "GateReceiptsTargetIntro"},
    {Kind::UpgradeYouthFacilities,      Duty::Boardroom, Level<Kind::UpgradeYouthFacilities>,      "Academy",             "UpgradeToLevel",             "Upgradeyouthfacilities"},
    {Kind::StartU23Team,                Duty::Anybody,   U23Side,                                  "U23Team",             "EstablishU23Side",           "Startau23team"},
    {Kind::PromoteYouthPlayers,         Duty::Anybody,   Youngsters,                               "PromoteYouth",        "PromYouthTargetText",        "Bringyouthintosquad"},
    {Kind::ImproveAcademyManager,       Duty::NotCoach,  Rated<StaffType::AcademyManager>,         "Academy",             "RecruitAcademyMan",          "BringinAcademymanager"},
    {Kind::DevelopNewStadium,           Duty::Boardroom, Level<Kind::DevelopNewStadium>,           "Develop New Stadium", "UpgradeStadiumToLevel",      "DevelopNewStadium"},
    {Kind::Upgradeseating,              Duty::Boardroom, Seats,                                    "Upgrade Seating",     "UpgradeSeatingCapacity",     "Upgradeseating"},
    {Kind::ImproveCommercialFacilities, Duty::Boardroom, Level<Kind::ImproveCommercialFacilities>, "Clublevel",           "UpgradeToLevel",             "Improvecomfacilities"},
    {Kind::DevelopTrainingGround,       Duty::Boardroom, Level<Kind::DevelopTrainingGround>,       "Training Ground",     "UpgradeToLevel",             "Developtrainingground"},
    {Kind::DevelopMedicalFacilities,    Duty::Boardroom, Level<Kind::DevelopMedicalFacilities>,    "MedicalFacilities",   "UpgradeToLevel",             "Developmedicalfacilities"},
    {Kind::DevelopScoutingFacilities,   Duty::Boardroom, Level<Kind::DevelopScoutingFacilities>,   "ScoutingFacilities",  "UpgradeToLevel",             "Developscoutingfacilities"},
    {Kind::DevelopFitnessFacilities,    Duty::Boardroom, Level<Kind::DevelopFitnessFacilities>,    "FitnessFacilities",   "UpgradeToLevel",             "Developfitnessfacilities"},
    {Kind::RunEmergingMarketsCampaign,  Duty::Boardroom, Deed,                                     "FanbaseImprovements", "RunEmergingMarketsCampaign", "RunEmergingcampaign"},
    {Kind::RunCommunityCampaign,        Duty::Boardroom, Deed,                                     "FanbaseImprovements", "RunCommunityCampaign",       "RunCommunity"},
    {Kind::RunSocialMediaCampaign,      Duty::Boardroom, Deed,                                     "FanbaseImprovements", "RunSocialMediaCampaign",     "RunSocial mediacampaign"},
    {Kind::RecordSigning,               Duty::NotCoach,  DearestSigning,                           "PlayerSigning",       nullptr,                      "Bringinrecordsigning"},
    {Kind::HireHighProfileManager,      Duty::Boardroom, Rated<StaffType::Manager>,                "RecruitManagerHigh",  "HireManagerTargetText",      "hireahighprofilemanager"},
    {Kind::LeagueTarget,                Duty::Anybody,   Finish,                                   "LeagueTarget",        nullptr,                      "BoardTargetSet"},
    {Kind::RecruitNewManager,           Duty::Boardroom, Rated<StaffType::Manager>,                "RecruitNewManager",   "HireManagerTargetText",      "BringInNewManager"},
    {Kind::ImproveSquadRating,          Duty::Anybody,   SquadRating,                              "Squad",               "ReachRating",                "ImproveSquadRating"},
    {Kind::ImproveStaffRating,          Duty::Anybody,   StaffRating,                              "Staff",               "ReachRating",                "ImproveStaffRating"},
    {Kind::CupTarget,                   Duty::Anybody,   Run<Kind::CupTarget>,                     nullptr,               nullptr,                      "ContinentalTarget"},
    {Kind::ChampsLeagueTarget,          Duty::Anybody,   Run<Kind::ChampsLeagueTarget>,            nullptr,               nullptr,                      "ContinentalTarget"},
    {Kind::EuropaLeagueTarget,          Duty::Anybody,   Run<Kind::EuropaLeagueTarget>,            nullptr,               nullptr,                      "ContinentalTarget"},
    {Kind::CopaLibertadoresTarget,         Duty::Anybody,   Run<Kind::CopaLibertadoresTarget>,           nullptr,               nullptr,                      "ContinentalTarget"},
    {Kind::UpgradeBadge,                Duty::Dugout,    Badge,                                    "Upgrade Badge",       nullptr,                      "CoachingBadgeDesired"},
};
// clang-format on
static_assert(std::size(kTargets) == static_cast<std::size_t>(Kind::Max));

const TargetRow* RowOf(Kind kind)
{
    const auto row = std::ranges::find(kTargets, kind, &TargetRow::kind);
    return row == std::end(kTargets) ? nullptr : row;
}

std::string TitleOf(const TargetRow& row)
{
    return row.title ? Terms::Get(row.title)
                     : CompetitionManager::GetCompetitionName(TargetsController::GetCupOfTarget(row.kind));
}

/// A play-off may be left.
bool HasPlayedAll(const Club& club) { return !FixtureManager::AnyRemainingSeasonFixturesForClub(club._clubID); }

/// The accounts take in a week's gates at its end.
bool IsLastGateCounted(const Club& club) { return HasPlayedAll(club) && club._financeController->_twGateIncome == 0; }

bool CanBuyBefore(Date day) { return TransferMarket::IsOpen() || TransferMarket::GetNextWindowStartDate() < day; }
}

bool TargetsController::IsTargetAvailableToUserRole(TargetType target)
{
    const UserRole role = User().userRole;
    const TargetRow* row = RowOf(target);
    if (!row || row->duty == Duty::Anybody)
        return true;
    return row->duty == Duty::NotCoach ? role != UserRole::Coach : IsFootballRole(role) == (row->duty == Duty::Dugout);
}

bool TargetsController::HasHitTarget(int slot) const
{
    const TargetRow* row = RowOf(GetTarget(slot));
    return row && MyClub() && row->judge(*MyClub(), targetValues[slot]).isMet;
}

bool TargetsController::HasHitTarget(int slot, std::string& title, std::string& expectation, std::string& current) const
{
    title = expectation = current = "";
    const TargetRow* row = RowOf(GetTarget(slot));
    if (!row || !MyClub())
        return false;
    const Standing standing = row->judge(*MyClub(), targetValues[slot]);
    title = TitleOf(*row);
    expectation =
        row->expectation ? Utils::StringFormat(Terms::Get(row->expectation), standing.wanted) : standing.wanted;
    if (row->kind == Kind::ImproveAcademyManager && IsFootballRole(User().userRole) && !User().hireSupportStaff)
        expectation += "\n" + Terms::Get("TargetNeedsDuty"); // until then the board hires him
    current = standing.current;
    return standing.isMet;
}

bool TargetsController::GetTargetInfo(int slot, std::string& title, std::string& expectation, std::string& current,
                                      bool& complete) const
{
    complete = HasHitTarget(slot, title, expectation, current);
    return RowOf(GetTarget(slot));
}

TargetsController::Outlook TargetsController::GetOutlook(int slot) const
{
    Club& club = *MyClub();
    const TargetType kind = GetTarget(slot);
    const BuildingPace pace = PaceOfTarget(club, *this, slot);
    const bool isLeague = kind == Kind::LeagueTarget;
    const Date reckoning = SeasonRewards::GetDay(DateManager::GetEndOfSeasonDate().Year());
    if (DateManager::gameDate > reckoning || pace == BuildingPace::TooLate ||
        Rounds::IsKnockedOut(club, GetCupOfTarget(kind)) || kind == Kind::TransferFees || // spent money is gone
        (isLeague && HasPlayedAll(club)) || (kind == Kind::IncreaseGateReceipts && IsLastGateCounted(club)) ||
        (kind == Kind::RecordSigning && !CanBuyBefore(reckoning)))
        return Outlook::Lost;
    return isLeague || pace == BuildingPace::InTimeIfSpedUp ? Outlook::Behind : Outlook::Open;
}

bool TargetsController::HasHitFirstOf(std::initializer_list<TargetType> kinds, TargetType& target, int& slot) const
{
    const auto first = std::ranges::find_first_of(targets, kinds);
    const bool isSet = first != targets.end();
    target = isSet ? *first : TargetType::None;
    slot = isSet ? static_cast<int>(first - targets.begin()) : -1;
    return HasHitTarget(slot);
}

bool TargetsController::HasHitInternationalCupTarget(TargetType& internationalTarget, int& targetSlot) const
{
    return HasHitFirstOf({Kind::ChampsLeagueTarget, Kind::EuropaLeagueTarget, Kind::CopaLibertadoresTarget},
                         internationalTarget, targetSlot);
}

bool TargetsController::HasHitDomesticCupTarget() const
{
    return HasHitTarget(static_cast<int>(std::ranges::find(targets, Kind::CupTarget) - targets.begin()));
}

/// The first three targets share the bonus of his contract: 60, 30 and 10 per cent.
int TargetsController::GetTargetReward(int slot) const
{
    const int bonus = User().GetHitTargetBonus();
    const int second = engine::Truncate(static_cast<float>(bonus) * 0.3f);
    const int third = engine::Truncate(static_cast<float>(bonus) * 0.1f);
    const int shares[maxSlots] = {bonus - second - third, second, third};
    return RowOf(GetTarget(slot)) ? shares[slot] : 0;
}

int TargetsController::GetRewardOfAll() const
{
    int sum = 0;
    for (int slot = 0; slot < maxSlots; ++slot)
        sum += GetTargetReward(slot);
    return sum;
}

std::string TargetsController::GetBoardTargetString(int slot) const
{
    const TargetRow* row = RowOf(GetTarget(slot));
    if (!row || !MyClub())
        return {};
    const std::string& sentence = Terms::Get(row->sentence);
    const std::string wanted = row->judge(*MyClub(), targetValues[slot]).wanted;
    if (!row->title && static_cast<CupTarget>(targetValues[slot]) == CupTarget::FirstRound)
        return Utils::StringFormat(Terms::Get("CupForItsOwnSake"), TitleOf(*row));
    if (row->kind == Kind::UpgradeBadge)
    {
        const int needed = RUDUser::GetBadgeRequiredForJob(MyClub(), false); // may be several courses away
        return Utils::StringFormat(sentence, wanted, Staff::GetCoachingStringForLevel(needed));
    }
    const std::string within = engine::SmallInitial(wanted);
    return row->title ? Utils::StringFormat(sentence, within) : Utils::StringFormat(sentence, TitleOf(*row), within);
}

void TargetsController::OnSignPlayer(int transferFee)
{
    for (int slot = 0; slot < maxSlots; ++slot)
        if (int& record = targetValues[slot];
            targets[slot] == Kind::RecordSigning && record > 0 && record < transferFee)
            record = -record;
}

void TargetsController::OnStartFanbaseCampaign(FanbaseCampaignController::CampaignType campaign)
{
    constexpr Kind kByCampaign[] = {Kind::RunSocialMediaCampaign, Kind::RunCommunityCampaign,
                                    Kind::RunEmergingMarketsCampaign};
    const auto started = static_cast<std::size_t>(campaign);
    for (int slot = 0; slot < maxSlots; ++slot)
        if (started < std::size(kByCampaign) && targets[slot] == kByCampaign[started])
            targetValues[slot] = 0;
}
