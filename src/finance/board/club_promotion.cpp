#include "competitions/competition_manager.h"
#include "engine/core/log.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <numeric>

namespace
{
constexpr int kRankOfPromotedClub = 50; // behind everybody who played in the division last season
constexpr int kRankOfRelegatedClub = 0;
constexpr float kParachuteShare = 0.6f; // of last season's television money, for a fall out of the top division

/// New fans of the user's club, by the division that it reached. A small club in the top division catches up fast.
int FansForPromotion(const Club& club)
{
    const int tenth = club._fanbase / 10;
    if (club._tier > 7)
        return 0;
    if (club._tier > 4)
        return 3 * tenth;
    if (club._tier > 2)
        return 4 * tenth;
    if (club._tier == 2)
        return 6 * tenth;

    const std::vector<Club*> rivals = CompetitionManager::GetLeague(club._countryID, 1)->GetLeagueTable();
    const std::int64_t total =
        std::accumulate(rivals.begin(), rivals.end(), std::int64_t{0},
                        [](std::int64_t sum, const Club* rival) { return sum + rival->_fanbase; });
    const int average = rivals.empty() ? 0 : static_cast<int>(total / static_cast<std::int64_t>(rivals.size()));
    if (club._fanbase >= average)
        return tenth;
    if (club._fanbase + 9 * tenth <= average)
        return 9 * tenth;
    return average - club._fanbase + 2 * (average / 10);
}

int FansLostByRelegation(const Club& club)
{
    const int tenth = club._fanbase / 10;
    if (club._tier == 2)
        return 4 * tenth;
    return club._tier <= 8 ? 3 * tenth : 0;
}
}

bool Club::CheckForPromotion() const
{
    return _currentLeague &&
           (_leagueRank <= _currentLeague->_automaticPromotion || _currentLeague->PromotionPlayoffWinner() == this);
}

bool Club::CheckForRelegation() const
{
    return _currentLeague && (_leagueRank > _currentLeague->GetTeamCount() - _currentLeague->_automaticRelegation ||
                              _currentLeague->RelegationPlayoffLoser() == this);
}

bool Club::IsLeavingTheLeagues() const
{
    return _currentLeague && _currentLeague->IsBottomLeague() && CheckForRelegation();
}

void Club::Promote(int newTier)
{
    _lastSeasonRank = kRankOfPromotedClub;
    if (_tier == 1)
    {
        engine::Log::Error("cannot promote already in top tier");
        return;
    }
    _tier = static_cast<std::int8_t>(newTier);
    if (Staff* manager = GetStaffMember(StaffType::Manager))
        ++manager->_careerStats._promotions;

    AdjustFanbase(this == MyClub() ? FansForPromotion(*this) : _fanbase / 10);

    _financeController->SetSupplementaryPayment(0);
    if (const League* league = CompetitionManager::GetLeague(_countryID, newTier))
        _expectedRank = static_cast<std::int8_t>(league->_teamCount - league->_automaticRelegation + 1);
    _staffController->AdjustStaffRatings(3, 2);
    ResetJobDifficulty();
}

void Club::Relegate(bool twoLeagueRelegation)
{
    const int outside = CompetitionManager::GetLeagueCountForCountry(_countryID) + 1;
    const bool leavesTheLeagues = CompetitionManager::IsInBottomTier(this);
    _tier = static_cast<std::int8_t>(leavesTheLeagues ? outside : _tier + (twoLeagueRelegation ? 2 : 1));
    if (_tier == 2)
        _financeController->SetSupplementaryPayment(Utils::RoundFigure(_financeController->_tvMoney * kParachuteShare));
    _lastSeasonRank = kRankOfRelegatedClub;
    if (Staff* manager = GetStaffMember(StaffType::Manager))
        ++manager->_careerStats._relegations;

    AdjustFanbase(this == MyClub() ? -FansLostByRelegation(*this) : -(_fanbase / 10));
    _expectedRank = 1;
    _staffController->AdjustStaffRatings(-3, -2);
    ResetJobDifficulty();
}
