#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "match/tactics/tactic_settings.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kDaysBeforeResigning = 90;
constexpr int kDaysForPartInSeason = 30;

int DaysSince(Date day) { return DateManager::gameDate - day; }

std::optional<Date> StartOf(const std::optional<ClubRecord>& job)
{
    return job ? Date::Parse(job->_startDate) : std::nullopt;
}

/// The user's unbroken time at his club, though he may have changed his role there.
struct Stay
{
    Date since;
    int matches;
};

Stay StayAtClub(const RUDUser& user)
{
    const std::optional<ClubRecord>& now = user._currentClubRecords;
    Stay stay{StartOf(now).value_or(DateManager::gameDate), now ? now->_played : 0};
    for (auto job = user._playerClubRecords.rbegin(); job != user._playerClubRecords.rend(); ++job)
    {
        const std::optional<Date> start = Date::Parse(job->_startDate);
        if (!now || job->_clubID != now->_clubID || Date::Parse(job->_endDate) != stay.since || !start)
            break;
        stay = {*start, stay.matches + job->_played};
    }
    return stay;
}

bool IsAbroad(int clubID, Country home)
{
    const Club* club = clubID < 0 ? nullptr : DataManager::Instance()->FindClub(clubID);
    return club && club->_countryID != home;
}
}

float RUDUser::MaxRatedJobYouCanApplyFor() const { return currentBadge == kBestBadge ? 100 : GetRating() + 3; }

/// Everybody needs the badge, and on the football side also the name, unless any club may be chosen.
bool RUDUser::CanApplyForJob(Club* club)
{
    if (!club || !club->HasLeagueToPlayIn())
        return false;
    if (playingAnyClubMode)
        return true;
    return currentBadge >= GetBadgeRequiredForJob(club, false) &&
           (!IsFootballRole(userRole) || MaxRatedJobYouCanApplyFor() >= club->GetClubAttractiveness());
}

/// From December on, only clubs in trouble look for somebody new.
bool RUDUser::CanTakeJobAtThisStageOfSeason(Club* club) const
{
    if (!club || !club->HasLeagueToPlayIn())
        return false;
    const Date today = DateManager::gameDate;
    if (today >= Date(today.Year(), 6, 7) && today.Month() <= November)
        return true;

    const int teams = club->_currentLeague->GetTeamCount();
    if (club->_leagueRank <= std::min(teams / 2, 10))
        return false;
    return club->_leagueRank >= teams - 4 || club->_leagueRank > club->_expectedRank + 5;
}

bool RUDUser::CanResignFromJob() const
{
    const Date today = DateManager::gameDate;
    if (today.Month() == May || (today.Month() == June && today.Day() <= 7))
        return false;
    const std::optional<Date> start = StartOf(_currentClubRecords);
    return start && DaysSince(*start) >= kDaysBeforeResigning;
}

bool RUDUser::HasManagedClubInTheLastYear(Club* club) const
{
    if (!club)
        return false;
    if (club->_clubID == _club || (!_playerClubRecords.empty() && _playerClubRecords.back()._clubID == club->_clubID))
        return true;
    return std::ranges::any_of(_playerClubRecords, [&](const ClubRecord& job) {
        const std::optional<Date> end = job._clubID == club->_clubID ? Date::Parse(job._endDate) : std::nullopt;
        return end && DaysSince(*end) < 365;
    });
}

bool RUDUser::HasManagedInAnotherCountry(Country country) const
{
    return (_currentClubRecords && IsAbroad(_currentClubRecords->_clubID, country)) ||
           std::ranges::any_of(_playerClubRecords,
                               [&](const ClubRecord& job) { return IsAbroad(job._clubID, country); });
}

int RUDUser::GetTimeInCurrentJob() const
{
    const std::optional<Date> start = StartOf(_currentClubRecords);
    return start ? DaysSince(*start) : 0;
}

int RUDUser::GetTimeAtClub() const { return DaysSince(StayAtClub(*this).since); }

bool RUDUser::HasPartInSeason() const
{
    const Stay stay = StayAtClub(*this);
    return stay.matches > 0 && DateManager::GetEndOfSeasonDate() - stay.since > kDaysForPartInSeason;
}

bool RUDUser::GetCurrentJobStartDate(Date& jobStartDate) const
{
    const std::optional<Date> start = StartOf(_currentClubRecords);
    jobStartDate = start.value_or(DateManager::gameDate);
    return start.has_value();
}

bool RUDUser::HasSpentOnTransfers() const
{
    return _currentClubRecords && _currentClubRecords->transfersInValue > _currentClubRecords->transfersOutValue;
}

void RUDUser::ResetManagerHireConditionsOnHire() { _managerHireConditions = ManagerControl::None; }

void RUDUser::SignContract(int numYears) { contractExpiry = DateManager::gameDate.Year() + numYears; }

void RUDUser::ExtendContract(int numYears)
{
    contractExpiry += numYears;
    if (youAsManager)
        youAsManager->SetContract(youAsManager->ContractStartDate(), Date(contractExpiry, 6, 30));
    AchievementManager::UnlockAchievement(AchievementManager::Achievement::EarnNewContract);
}

void RUDUser::ExtendContract(int numYears, int newMonthlyWage, int newWinBonus, int newHitTargetBonus,
                             int newSigningOnBonus)
{
    ExtendContract(numYears);
    if (!MyClub())
        return;
    monthlyWage = newMonthlyWage;
    winBonus = newWinBonus;
    hitTargetBonus = newHitTargetBonus;
    signingOnBonus = newSigningOnBonus;
    if (signingOnBonus > 0)
        RewardsList::NewReward(RewardType::SigningOnFee);
}

/// Whoever brings a billionaire to a club that isn't his own may stay a year longer.
void RUDUser::ExtendContractAfterInvestment(int type)
{
    if (type != static_cast<int>(FinanceController::InvestmentType::Billionaire) || !MyClub() ||
        !IsPlayingCareerMode() || MyClub()->IsCustomClub())
        return;
    ExtendContract(1);
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::ContractNewDealYou, 1);
}

int RUDUser::GetRemainingContractYears() const { return contractExpiry - DateManager::gameDate.Year(); }

/// The user as others on the staff see him, with his own ideas of football.
Staff* RUDUser::GetYourselfAsManager(int term, int salary)
{
    const Date today = DateManager::gameDate;
    if (!youAsManager)
    {
        youAsManager = std::make_unique<Staff>();
        Staff& you = *youAsManager;
        you._staffID = Staff::kUser;
        you._name = GetFormalName();
        you._avatarID = _avatar;
        you._countryID = Country::England;
        you._dob = today.AddDays(-365 * engine::Random::Between(30, 60));
        you._personality = static_cast<std::int8_t>(engine::Random::Between(1, 5));
        you._morale = engine::Random::Real(70, 95);
        TacticSettings::Of(*this).TeachTo(you);
        you._position = StaffType::Manager;
        you.SetRating(engine::Truncate(GetRating()), StaffType::Manager);
        you.SetClubForYouAsManager(DataManager::Instance()->FindClub(_club));
    }
    if (salary != -1)
        youAsManager->SetWage(static_cast<float>(salary));
    if (term != -1)
        youAsManager->SetContract(today, ContractTerms::EndAfter(term));
    return youAsManager.get();
}

/// How firmly the board holds on to the user when another club asks for him.
int RUDUser::GetBoardResponseScoreToManagerApproach(Club* clubApproach)
{
    Club* club = MyClub();
    if (!club || !clubApproach)
        return 0;
    const float confidence = userMoraleData.fansConfidenceInYou / 6 + userMoraleData.boardConfidenceInYou / 6;
    const float contract = GetYourselfAsManager(-1, -1)->GetRemainingContractMonths() / 3.0f;
    const int ratingGap = club->GetClubRating() - clubApproach->GetClubRating();
    const int newness = std::max(kDaysBeforeResigning - GetTimeInCurrentJob(), 0);
    return engine::Truncate(confidence + 2 * club->_boardStyle + contract + ratingGap + newness);
}
