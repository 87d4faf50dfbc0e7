#include "screens/business/ground/building_views.h"

#include "calendar/training/user_training.h"
#include "engine/text/terms.h"
#include "finance/facility_upgrade.h"
#include "finance/ground/building_upkeep.h"
#include "presentation/money/money_views.h"
#include "ui/kit/figures/segmented_progress_bar.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

const BuildingLook& BuildingLook::Of(ConstructionType building)
{
    // clang-format off
    static constexpr BuildingLook kLooks[] = {
        {"Stadium",           "stadium", "GroundStadiumAbout",    "UpgradeStadiumToLevel"},
        {"Stadium",           "stadium", "GroundStadiumAbout",    "UpgradeSeatingCapacity"},
        {"Facilities",        "shop",    "GroundFacilitiesAbout", "UpgradeStadiumFacilitiesLevel"},
        {"Training Ground",   "cone",    "GroundTrainingAbout",   "UpgradeTrainingGroundLevel"},
        {"AcademyFacilities", "youth",   "GroundAcademyAbout",    "UpgradeAcademyLevel"},
        {"FitnessFacilities", "weights", "GroundFitnessAbout",    "UpgradeFitnessLevel"},
        {"MedicalFacilities", "cross",   "GroundMedicalAbout",    "UpgradeMedicalLevel"},
        {"ScoutingFacilities", "scout",  "GroundScoutingAbout",   "UpgradeScoutingLevel"},
    };
    // clang-format on
    static_assert(std::size(kLooks) == static_cast<std::size_t>(ConstructionType::max));
    return kLooks[static_cast<int>(building)];
}

std::string BuildingViews::GetLevelText(const BuildingSite& site)
{
    if (site.type == ConstructionType::seating && !site.club.CanUpgradeStadium())
        return GetLevelText({site.club, ConstructionType::stadium});
    if (site.type == ConstructionType::seating)
        return Utils::StringFormat(engine::Terms::Get("GroundStadiumLevel"), site.club.GetStadiumTier(), site.Level(),
                                   site.HighestLevel());
    return Utils::StringFormat(engine::Terms::Get("GroundLevelOf"), site.Level(), site.HighestLevel());
}

std::vector<View::Fact> BuildingViews::Consequences(const BuildingSite& site, int toLevel)
{
    std::vector<View::Fact> facts;
    if (site.type == ConstructionType::seating)
        facts = {{"GroundDemand", MoneyViews::Grouped(site.club.GetTicketDemand())},
                 {"GroundSeatsDuringWork",
                  MoneyViews::Grouped(BuildingSite::SeatsDuringWork(site.club.GetCapacity(false))), "warn"}};
    if (site.type == ConstructionType::trainingGround)
    {
        const int more = UserTraining::SessionsADay(toLevel) - UserTraining::SessionsADay(site.Level());
        facts.push_back({"GroundMoreSessions", "+" + std::to_string(more), more > 0 ? "good" : ""});
    }
    if (const int upkeep = BuildingUpkeep::Growth(site.club, site.type, toLevel); upkeep > 0)
        facts.push_back({"GroundUpkeep", "+" + Utils::GetFormattedCurrency(upkeep), "warn"});
    return facts;
}

std::string BuildingViews::ObstacleAt(const BuildingSite& site)
{
    using enum BuildingSite::State;
    const BuildingSite::State state = site.GetState();
    const char* term = state == Complete              ? "FullyUpgraded"
                       : state == NeedsAcademy        ? "MustUpgradeYouthAcademyFirst"
                       : state == NeedsTrainingGround ? "MustUpgradeTrainingGroundFirst"
                                                      : "RequiresStadiumLevel";
    return Utils::StringFormat(engine::Terms::Get(term), site.club.GetStadiumTier() + 1);
}

bool BuildingViews::ShowBlock(View notice, BuildingSite::Block block)
{
    constexpr const char* kReasons[] = {"GroundBooksClosed", "GroundSpendingFrozen", "InsufficientFunds"};
    if (notice.Show(block != BuildingSite::Block::None).IsShown())
        notice.Term(kReasons[static_cast<int>(block) - 1]);
    return !notice.IsShown();
}

void BuildingViews::ShowLevel(View widget, const BuildingSite& site, int potential)
{
    const BuildingLook& look = BuildingLook::Of(site.type);
    widget.Term(look.name).Icon(look.icon)["level"].Text(GetLevelText(site));
    SegmentedProgressBar& marks = widget["marks"].As<SegmentedProgressBar>();
    const int highest = site.HighestLevel();
    const int reached = site.GetState() == BuildingSite::State::Complete ? highest : site.Level();
    marks.SetProgress(0, 0);
    marks.SetSegmentCount(highest);
    marks.SetProgress(std::min(reached, highest), std::min(std::max(reached, potential), highest));
}

constexpr int kCountedInDays = 28;

void BuildingViews::ShowJob(View widget, const ConstructionJob* job)
{
    if (!widget.Show(job).IsShown())
        return;
    const int days = job->GetRemainingJobDuration(), length = std::max<int>(job->_jobLength, 1);
    if (days > kCountedInDays)
        widget["label"].Term("RemainingDurationAmountWeeks", (days + 6) / 7);
    else
        widget["label"].Term("RemainingDurationAmountDays", days);
    widget.Text(engine::PerCent(100.0 * job->_daysPassed / length));
    widget["bar"].Value(job->_daysPassed, length).Style("warn");
}

void BuildingViews::ShowHaste(View button, const ConstructionJob& job)
{
    const int days = job.GetRemainingJobDurationIfWeExpedite();
    if (job.GetRemainingJobDuration() > kCountedInDays)
        button.Term("FinishinWeeks", (days + 6) / 7);
    else
        button.Term("FinishInDays", days);
    button.DirectorPoints(FacilityUpgrade::GetExpediteCost(job));
}
