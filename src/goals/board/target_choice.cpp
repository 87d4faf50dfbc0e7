#include "competitions/competition_manager.h"
#include "competitions/overview/rounds.h"
#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/targets_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using Kind = TargetsController::TargetType;
using Campaign = FanbaseCampaignController::CampaignType;

constexpr int kSoundHealth = 3; // or better: the club can afford to build
constexpr int kBestImprovableRating = 91;

int RoundSum(std::int64_t money) { return Utils::RoundFigure(static_cast<float>(money)); }

/// A board that draws up its list. Each subject adds what the club is short of, until the list is full.
class BoardMeeting
{
public:
    BoardMeeting(TargetsController& list, Club& club)
        : _list(list), _club(club), _accounts(*club._financeController), _rating(club.GetClubRating())
    {
    }

    void Hold()
    {
        using M = BoardMeeting;
        switch (_club._boardType)
        {
        case 1: // supporters and private owners can't cover a loss
        case 2:
            return Discuss({&M::FinancialHealth, &M::LeagueFinish, &M::CheckForAndAddWageBudgetTarget,
                            &M::SetUpManagerTargets, &M::SetupFinanceTargets, &M::SetupDomesticTargets,
                            &M::SetupYouthTargets, &M::SetupFacilitiesTargets, &M::SetupBrandTargets});
        case 3:
            return Discuss({&M::LeagueFinish, &M::CheckForAndAddWageBudgetTarget, &M::SetupDomesticTargets,
                            &M::SetUpManagerTargets, &M::SetupFinanceTargets, &M::SetupFacilitiesTargets,
                            &M::SetupBrandTargets, &M::SetupYouthTargets});
        case 4: // the rich want glory
            return Discuss({&M::LeagueFinish, &M::CheckForAndAddWageBudgetTarget, &M::SetupDomesticTargets,
                            &M::SetUpManagerTargets, &M::SetupContinuedSuccessTargets, &M::SetupFacilitiesTargets,
                            &M::SetupBrandTargets, &M::SetupYouthTargets});
        case 5:
            return Discuss({&M::SetupContinuedSuccessTargets, &M::LeagueFinish, &M::CheckForAndAddWageBudgetTarget,
                            &M::SetupDomesticTargets, &M::SetUpManagerTargets, &M::SetupBrandTargets,
                            &M::SetupFacilitiesTargets, &M::SetupYouthTargets});
        }
    }

private:
    void Discuss(std::initializer_list<void (BoardMeeting::*)()> subjects)
    {
        for (const auto subject : subjects)
            if (_list.targets.back() == Kind::None)
                (this->*subject)();
    }

    /// Never twice, and only what lies in the user's hands: no cup that the club is out of before he comes.
    void Ask(Kind kind, int value)
    {
        if (TargetsController::IsTargetAvailableToUserRole(kind) && std::ranges::count(_list.targets, kind) == 0 &&
            !Rounds::IsKnockedOut(_club, TargetsController::GetCupOfTarget(kind)))
            _list.SetNewTarget(kind, value);
    }

    bool IsSound() const { return _accounts.GetCurrentFinancialHealth() <= kSoundHealth; }
    bool IsBeingBuilt(ConstructionType type) const { return ConstructionController::JobExists(_club._clubID, type); }
    bool IsVacantOrBelow(StaffType role, int rating) const
    {
        return _club._staffController->IsVacant(role) || _club.GetStaffMember(role)->GetRating() < rating;
    }

    void LeagueFinish() { Ask(Kind::LeagueTarget, _club._expectedRank); }

    void FinancialHealth()
    {
        if (!IsSound())
            Ask(Kind::FinancialHealth, _accounts.GetCurrentFinancialHealth() - 1);
    }

    void CheckForAndAddWageBudgetTarget()
    {
        constexpr int kPercentOfRevenue = 75;
        if (static_cast<float>(_accounts.GetWeeklyWageBudget()) * 1.2f < _accounts.GetTotalWageBill(true))
            Ask(Kind::WageBill, kPercentOfRevenue);
    }

    void SetupFinanceTargets()
    {
        FinancialHealth();
        CheckForAndAddWageBudgetTarget();
        if (_accounts._balance < -_accounts.GetThreshold())
            Ask(Kind::TransferFees, RoundSum(_accounts._initialTransferBudget / 2));
        if (_accounts._lastYearsNet < 0)
            Ask(Kind::Profit, RoundSum(-(_accounts._lastYearsNet / 2)));
        if (_accounts._lastYearsNet < 0 && _accounts._balance < 0)
            Ask(Kind::TransferProfit, RoundSum(std::int64_t{5} * _accounts.GetTotalPlayerWageBill(true)));
        Sponsorship();
        if (_accounts._lastYearsGateReceipts != 0)
            Ask(Kind::IncreaseGateReceipts, _club.GetTier(false) < _club._lastTier ? 40 : 10);
    }

    /// Every deal that is to be made this year should bring a quarter more than the going rate.
    void Sponsorship()
    {
        constexpr std::int64_t kWeeksOfRate = 65;
        std::int64_t wanted = 0;
        bool hasDealToMake = false;
        for (int slot = 0; slot < static_cast<int>(SponsorshipType::NamingRights); ++slot)
        {
            const auto type = static_cast<SponsorshipType>(slot);
            if (!SponsorshipManager::IsSponsorAvailable(type))
                continue;
            const bool isOpen = _accounts.GetSponsor(type) == FinanceController::kNoSponsor ||
                                _accounts._sponsorshipExpiryYears[slot] <= DateManager::gameDate.Year();
            wanted += isOpen ? kWeeksOfRate * _accounts.GetBaseAmountForNewContract(type)
                             : _accounts.GetSponsorshipRevenue(type, true);
            hasDealToMake |= isOpen;
        }
        if (hasDealToMake)
            Ask(Kind::AnnualSponsorship, RoundSum(wanted));
    }

    void SetupDomesticTargets()
    {
        LeagueFinish();
        if (User().LastSeasonTargetRankDiff >= 0 && IsVacantOrBelow(StaffType::Manager, _rating - 5))
            Ask(Kind::RecruitNewManager, _rating);
        if (_rating <= kBestImprovableRating && PlaceByRating() > _club.GetExpectedFinishLowerBound())
            Ask(Kind::ImproveSquadRating, _rating + 3);
        if (const int staff = _club.GetStaffRating(); staff <= kBestImprovableRating && staff < _rating - 4)
            Ask(Kind::ImproveStaffRating, staff + (_rating - staff) / 2);
        Ask(Kind::CupTarget, static_cast<int>(TargetsController::GetDomesticCupTarget()));
    }

    /// Where the club would finish if ratings decided; 0 outside the leagues.
    int PlaceByRating() const
    {
        std::vector<Club*> table = _club._currentLeague ? _club._currentLeague->GetLeagueTable() : std::vector<Club*>();
        std::ranges::stable_sort(table, std::greater(), &Club::GetClubRating);
        const auto place = std::ranges::find(table, &_club);
        return place == table.end() ? 0 : static_cast<int>(place - table.begin()) + 1;
    }

    void SetupYouthTargets()
    {
        constexpr int kYoungPlayersWanted = 6;
        const bool hasU23Side = !_club._staffController->IsVacant(StaffType::U23Manager);
        const bool hasRoomForOne = _club._staffController->AreFacilitiesGoodEnoughForU23Squad();
        if (_club.CanUpgradeFacility(ConstructionType::academy))
            Ask(Kind::UpgradeYouthFacilities, _club._youthLevel + 1);
        if (_club.GetTier(false) <= 4 && !hasU23Side && IsSound() && hasRoomForOne)
            Ask(Kind::StartU23Team, 0);
        if (!hasU23Side && _club._squadController->GetNumU21Players() < kYoungPlayersWanted)
            Ask(Kind::PromoteYouthPlayers, kYoungPlayersWanted);
        if (IsVacantOrBelow(StaffType::AcademyManager, _rating - 3) && hasRoomForOne)
            Ask(Kind::ImproveAcademyManager, _rating + 2);
    }

    void SetupFacilitiesTargets()
    {
        const int stadium = _club.GetStadiumTier(), seating = _club.GetSeatingTier();
        const auto seats = static_cast<float>(_club.GetCapacity(false));
        const auto demand = static_cast<float>(_club.GetTicketDemand());
        const bool hasRoomForSeats = seating < Club::GetMaxSeatingTier();
        if (!IsBeingBuilt(ConstructionType::stadium))
        {
            if (!hasRoomForSeats && stadium < Club::GetMaxStadiumTier() && seats * 1.3f < demand)
                Ask(Kind::DevelopNewStadium, stadium + 1);
            if (hasRoomForSeats && seats * 0.75f < demand && !IsBeingBuilt(ConstructionType::seating))
                Ask(Kind::Upgradeseating, Club::GetCapacity(stadium, seating + 1));
        }

        const int highest = std::min(stadium, Club::GetMaxFacilityTier());
        NextLevel(Kind::ImproveCommercialFacilities, ConstructionType::facilities,
                  std::min(5 * stadium, Club::GetMaxClubFacilitiesLevel()));
        NextLevel(Kind::DevelopTrainingGround, ConstructionType::trainingGround, highest);
        NextLevel(Kind::DevelopMedicalFacilities, ConstructionType::medical, highest);
        NextLevel(Kind::DevelopScoutingFacilities, ConstructionType::scouting, highest);
        NextLevel(Kind::DevelopFitnessFacilities, ConstructionType::fitness, highest);
    }

    void NextLevel(Kind kind, ConstructionType building, int highest)
    {
        if (const int level = _club.GetFacilityLevel(building); level < highest && IsSound() && !IsBeingBuilt(building))
            Ask(kind, level + 1);
    }

    /// A star is wanted once the club has a following to show him to.
    void SetupBrandTargets()
    {
        const RUDUser& user = User();
        const auto isRunning = [&](Campaign campaign) { return user.campaignController.IsCampaignRunning(campaign); };
        if (_club.GetTier(false) == 1 && !isRunning(Campaign::EmergingMarkets))
            Ask(Kind::RunEmergingMarketsCampaign, 1);
        if (!isRunning(Campaign::Community))
            Ask(Kind::RunCommunityCampaign, 1);
        if (!isRunning(Campaign::SocialMedia))
            Ask(Kind::RunSocialMediaCampaign, 1);
        else if (_club.GetTier(false) <= 2)
            Ask(Kind::RecordSigning, std::max(user._currentClubRecords.value_or(ClubRecord()).recordSigningFee, 1));
        if (IsVacantOrBelow(StaffType::Manager, _rating - 2))
            Ask(Kind::HireHighProfileManager, _rating + 4);
    }

    void SetUpManagerTargets()
    {
        const RUDUser& user = User();
        if (!user.userMessageData.freeBadgeUpgradeOfferedForPromotion &&
            user.currentBadge < RUDUser::GetBadgeRequiredForJob(&_club, false))
            Ask(Kind::UpgradeBadge, user.currentBadge + 1);
    }

    void SetupContinuedSuccessTargets()
    {
        const std::vector<Club*> champions = ChampionsLeague::GetThisSeasonsQualifiers();
        const std::pair<Kind, std::vector<Club*>> fields[] = {
            {Kind::ChampsLeagueTarget, champions},
            {Kind::EuropaLeagueTarget, EuropaLeague::GetThisSeasonsEuropaLeagueQualifiersFromMajorLeagues(champions)},
            {Kind::CopaLibertadoresTarget,
             CopaLibertadores::GetThisSeasonsCopaLibertadoresQualifiersFromMajorLeagues()}};
        for (const auto& [kind, entrants] : fields)
            if (std::ranges::count(entrants, &_club) > 0)
            {
                const auto round = _list.GetContinentalCupTarget(entrants, _list.GetCupOfTarget(kind));
                if (round != TargetsController::CupTarget::FirstRound)
                    Ask(kind, static_cast<int>(round));
                return;
            }
    }

    TargetsController& _list;
    Club& _club;
    FinanceController& _accounts;
    const int _rating;
};
}

void TargetsController::SetupSeasonTargets()
{
    if (!MyClub())
        return;
    ClearTargets();
    BoardMeeting(*this, *MyClub()).Hold();
}

bool TargetsController::SetNewTarget(TargetType targetType, int value)
{
    const auto free = std::ranges::find(targets, TargetType::None);
    if (free == targets.end())
        return false;
    *free = targetType;
    targetValues[static_cast<std::size_t>(free - targets.begin())] = value;
    return true;
}

bool TargetsController::AreTargetsSet() const { return std::ranges::count(targets, TargetType::None) < maxSlots; }
