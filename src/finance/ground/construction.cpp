#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/accounts/running_costs.h"
#include "finance/construction_controller.h"
#include "finance/facility_upgrade.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

namespace
{
using Achievement = AchievementManager::Achievement;

/// One kind of building: how long it takes, and what the user hears when work begins and ends.
struct Building
{
    int days, daysEachLevel;
    MailType begun, completed;
    std::optional<Achievement> achievement;
};
constexpr Building kBuildings[] = {
    {70, 70, MailType::UpgradeStadiumConfirmed, MailType::UpgradeStadiumCompleted, {}},
    {49, 0, MailType::UpgradeSeatingConfirmed, MailType::UpgradeSeatingCompleted, Achievement::UpgradeSeating},
    {28, 7, MailType::UpgradeFacilitiesConfirmed, MailType::UpgradeFacilitiesCompleted, Achievement::UpgradeFacilities},
    {56, 70, MailType::UpgradeTrainingGConfirmed, MailType::UpgradeTrainingGCompleted, Achievement::UpgradeTraining},
    {56, 70, MailType::UpgradeAcademyConfirmed, MailType::UpgradeAcademyCompleted, Achievement::UpgradeYouth},
    {28, 56, MailType::UpgradeFitnessConfirmed, MailType::UpgradeFitnessCompleted, Achievement::UpgradeFacilities},
    {28, 56, MailType::UpgradeMedicalConfirmed, MailType::UpgradeMedicalCompleted, Achievement::UpgradeFacilities},
    {28, 56, MailType::UpgradeScoutingConfirmed, MailType::UpgradeScoutingCompleted, Achievement::UpgradeFacilities},
};
static_assert(std::size(kBuildings) == static_cast<std::size_t>(ConstructionType::max));

const Building* BuildingOf(ConstructionType type)
{
    const auto row = static_cast<std::size_t>(type);
    return row < std::size(kBuildings) ? &kBuildings[row] : nullptr;
}

void PrintTomorrow(NewsPaperHeadline headline) { Newspaper::SetPendingNewspaper(headline, -1, {}, -1, -1, 1); }

void AnnounceJob(const Club& club, const ConstructionJob& job, const Building& building, int cost)
{
    User().upgradesThisSeason[static_cast<std::size_t>(job._jobType)] = true;
    Letter letter{.kind = building.begun, .values = {cost}};
    if (job._jobType == ConstructionType::seating)
        letter.values = {Club::GetCapacity(club.GetStadiumTier(), job._newLevel), cost, club.GetCapacity(true)};
    if (job._jobType != ConstructionType::stadium || cost == 0)
        letter.Send();
    if (job._jobType == ConstructionType::stadium)
    {
        PrintTomorrow(NewsPaperHeadline::NewStadiumPlanned);
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::PressConfQ7, -1);
    }
    if (building.achievement)
        AchievementManager::UnlockAchievement(*building.achievement);
}

void AnnounceOpening(Club& club, ConstructionType type, const Building& building)
{
    const bool hasNewSeats = type == ConstructionType::stadium || type == ConstructionType::seating;
    Letter{.kind = building.completed, .values = {hasNewSeats ? club.GetCapacity(false) : 0}}.Send();
    if (type == ConstructionType::academy)
        PrintTomorrow(NewsPaperHeadline::NewAcademyFacilitiesOpen);
    if (type != ConstructionType::trainingGround)
        return;
    if (const std::vector<Player*> players = club._squadController->GetFirstTeamSquad(); !players.empty())
        TickerTapeList::NewMessage(engine::Random::AnyOf(players), TickerTapePanelType::PlayerLikeTrainingGround, "",
                                   "ButtonOkay", 7);
    PrintTomorrow(NewsPaperHeadline::NewTrainingGroundOpen);
}

constexpr int kRestaurant = 8;

constexpr int kFansPraise[] = {2, 3, 4, 7, 12, 13, 16, 19, 20, 24, 27, 29};

/// In early summer sponsors make their offers anyway.
bool IsSponsorWindow(Date today)
{
    return today.Month() == May || today.Month() == June || (today.Month() == July && today.Day() < 3);
}

/// Who was the sponsor of a place that had to close stays until his deal ends.
void OfferNewSponsorships(Club& club)
{
    const SponsorshipType type = SponsorshipManager::GetTypeUnlockedAtLevel(club._facilitiesLevel);
    if (type == SponsorshipType::Max || club._financeController->GetSponsor(type) != FinanceController::kNoSponsor)
        return;
    club._financeController->GenerateNewSponsorshipOffers(type, false);
    if (type != SponsorshipType::Shirt)
        RewardsList::NewReward(RewardType::SponsorUnlocked, club._facilitiesLevel, {});
}

/// The new level has just been opened.
void ClubFacilitiesUpgraded(Club& club)
{
    const int level = club._facilitiesLevel;
    const bool isUsers = &club == MyClub();
    if (isUsers && !IsSponsorWindow(DateManager::gameDate))
        OfferNewSponsorships(club);
    if (isUsers && (level == kRestaurant || std::ranges::count(kFansPraise, level) > 0))
        TickerTapeList::NewMessage(Utils::GetFansAvatar(),
                                   level == kRestaurant ? TickerTapePanelType::FacilitiesUpgradeRestaurant
                                                        : TickerTapePanelType::FacilitiesUpgradeGeneric,
                                   "", "ButtonOkay");
    club.AdjustFanbase(
        engine::Truncate(club._fanbase * (FacilityUpgrade::GetFacilitiesFanbaseIncrease(level) / 100.0f)));
}

/// One every thirty days.
bool IsInstalmentDue(int daysLeft) { return daysLeft % ConstructionController::kDaysEachInstalment == 1; }

/// From whichever club the user works for.
void PayStadiumInstalment()
{
    UserMessageData& plan = User().userMessageData;
    if (plan.StadiumConstructionPaymentDaysRemaining <= 0)
        return;
    const bool isDue = IsInstalmentDue(--plan.StadiumConstructionPaymentDaysRemaining);
    if (isDue && plan.StadiumConstructionInstalmentsAmount > 0 && MyClub())
        ExtraCosts::PayBuilders(plan.StadiumConstructionInstalmentsAmount);
}
}

bool ConstructionJob::Advance()
{
    const int done = _daysPassed + (_expedited ? expediteMultiplier : 1);
    _daysPassed = static_cast<std::int16_t>(std::min<int>(done, _jobLength));
    return _daysPassed == _jobLength;
}

/// Seats take the longer, the bigger the stadium that gets them.
int ConstructionController::GetDefaultJobDuration(ConstructionType type, int newLevel, bool /*expedited*/,
                                                  int stadiumTier, int increaseAmount)
{
    const Building* building = BuildingOf(type);
    const int seating = type == ConstructionType::seating ? increaseAmount * (49 * stadiumTier - 42) : 0;
    return building ? building->days + building->daysEachLevel * newLevel + seating : 0;
}

ConstructionJob ConstructionController::BeginNewConstructionJob(Club* club, ConstructionType type, int newLevel,
                                                                int cost, bool expedited, int upgradeNumber)
{
    const int days = GetDefaultJobDuration(type, newLevel, expedited, club->GetStadiumTier(), upgradeNumber);
    const ConstructionJob job{._clubID = club->_clubID,
                              ._jobType = type,
                              ._jobLength = static_cast<std::int16_t>(days),
                              ._expedited = expedited,
                              ._newLevel = static_cast<std::int8_t>(newLevel)};
    User().RegisterConstructionJob(job);
    if (const Building* building = BuildingOf(type); building && club == MyClub())
        AnnounceJob(*club, job, *building, cost);
    return job;
}

int ConstructionController::GetInstalmentsToCome(int days)
{
    const UserMessageData& plan = User().userMessageData;
    const int left = plan.StadiumConstructionPaymentDaysRemaining;
    const auto daysToCome = std::views::iota(std::clamp(left - days, 0, left), left);
    const auto instalments = static_cast<int>(std::ranges::count_if(daysToCome, IsInstalmentDue));
    return Money::Times(plan.StadiumConstructionInstalmentsAmount, instalments);
}

void ConstructionController::UpdateConstruction()
{
    PayStadiumInstalment();
    std::vector<ConstructionJob>& jobs = User().constructionJobs;
    for (int index = static_cast<int>(jobs.size()) - 1; index >= 0; --index)
        if (jobs[index].Advance())
            CompleteJob(index);
}

/// Work goes on at a club that the user has left, unless it ends while he is without a job.
void ConstructionController::CompleteJob(int index)
{
    std::vector<ConstructionJob>& jobs = User().constructionJobs;
    const ConstructionJob job = jobs.at(index);
    jobs.erase(jobs.begin() + index);
    Club* club = MyClub() ? DataManager::Instance()->FindClub(job._clubID) : nullptr;
    const Building* building = BuildingOf(job._jobType);
    if (!club || !building)
        return;

    club->SetFacilityLevel(job._jobType, job._newLevel);
    if (ConstructionJob* seats = FindJob(job._clubID, ConstructionType::seating); seats && !club->CanUpgradeStadium())
        seats->_daysPassed = seats->_jobLength; // the biggest stadium has them all
    if (job._jobType == ConstructionType::facilities)
        ClubFacilitiesUpgraded(*club);
    if (club == MyClub())
        AnnounceOpening(*club, job._jobType, *building);
}

void ConstructionController::ExpediteConstruction(int clubID, ConstructionType type)
{
    if (ConstructionJob* job = FindJob(clubID, type))
        job->Expedite();
    else
        engine::Log::Warning("Trying to expedite none existant job");
}

std::vector<ConstructionJob*> ConstructionController::GetActiveJobsForClub(int clubID)
{
    std::vector<ConstructionJob*> jobs;
    for (ConstructionJob& job : User().constructionJobs)
        if (job._clubID == clubID)
            jobs.push_back(&job);
    return jobs;
}

ConstructionJob* ConstructionController::FindJob(int clubID, ConstructionType type)
{
    for (ConstructionJob& job : User().constructionJobs)
        if (job._clubID == clubID && job._jobType == type)
            return &job;
    return nullptr;
}

bool ConstructionController::JobExists(int clubID, ConstructionType type) { return FindJob(clubID, type) != nullptr; }
bool ConstructionController::AnyJobExists(int clubID) { return !GetActiveJobsForClub(clubID).empty(); }
