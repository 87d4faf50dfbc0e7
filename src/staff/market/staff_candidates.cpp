/*
 * Finds the people whom a club could take for a role and chooses among them. The list for a role
 * is drawn from the shared staff list by employer, rating band and playing style, then thinned by
 * FilterPotentialStaffForRole; when it is short or beyond the club's purse, the search runs again
 * with looser limits. The next best person is the one on that list with the lowest suitability
 * score, while a rumour about a manager scans the staff itself and takes the highest score of its
 * own.
 */
#include "staff/market/staff_transfer_market.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>
#include <cmath>

using engine::Truncate;

namespace
{
constexpr std::size_t kFew = 3;

/// Whom a club of this standing may hope for. A forced appointment is a modest one.
struct Band
{
    int lowest, highest;

    Band(Club& club, bool forceHire, float lowestShare)
    {
        const auto standing = static_cast<float>(club.GetManagerAttractivenessRating());
        const auto squad = static_cast<float>(club.GetClubRating());
        float least = lowestShare * standing, most = 1.05f * standing;
        // Both limits can only fall here: with a standing of 70, a share of 0.95 and a squad of
        // 60, the usual 66 to 73 becomes 55 to 56.
        if (forceHire)
        {
            least = std::min(least, 0.93f * squad);
            most = std::min(most, 0.94f * squad);
        }
        lowest = Truncate(std::max(least, 42.0f));
        highest = Truncate(std::max(most, 50.0f));
    }
};

/// At the user's club people come for the job that suits them best. Others are asked when there are few of those.
std::vector<Staff*> PutSpecialistsFirst(const std::vector<Staff*>& people, StaffType role)
{
    constexpr std::size_t kEnough = 9;
    std::vector<Staff*> sorted;
    std::ranges::copy_if(people, std::back_inserter(sorted),
                         [role](const Staff* person) { return person->IsDesiredRole(role, false); });
    // With nine specialists or fewer, those for whom the role is a second choice follow behind
    // them; ten specialists keep them out. Whoever wants the role in neither way is dropped, so
    // the result can be empty though the input wasn't.
    if (sorted.size() <= kEnough)
        std::ranges::copy_if(people, std::back_inserter(sorted), [role](const Staff* person) {
            return !person->IsDesiredRole(role, false) && person->IsDesiredRole(role, true);
        });
    return sorted;
}

bool CanPay(Club& club, const Staff& person, StaffType role)
{
    // Points above the squad raise the share of the wage budget and points below lower it: four
    // points above add 0.01 to the multiplier.
    const float aboveSquad = person.GetRatingForRole(role) - static_cast<float>(club.GetClubRating());
    const float year = (aboveSquad * 0.0025f + StaffController::standardBudgetMultiplier) *
                       static_cast<float>(club._financeController->_wageBudget);
    const int usual = Truncate(year / 52 * Staff::GetWageModifier(role));
    // A free agent passes at once. Somebody under contract passes if his present wage is at most a
    // fifth above the usual one, so 1200 a week still fits a usual 1000.
    return person._clubID == Club::FREE_AGENT || static_cast<float>(person.Wage()) <= 1.2f * static_cast<float>(usual);
}
}

std::vector<Staff*> StaffTransferMarket::GetPotentialStaffForRole(Club& club, StaffType role, StaffWanted wanted)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const auto find = [&](float lowestShare, bool sameStyle) {
        const Band band(club, wanted.byForce, lowestShare);
        std::vector<Staff*> found;
        for (Staff* person : DataManager::Instance()->Staffs)
        {
            const bool isAvailable = wanted.freeAgentsOnly ? person->_clubID == Club::FREE_AGENT
                                                           : person->_clubID > 0 && person->_clubID != club._clubID;
            if (!isAvailable || person->_lastClub == club._clubID || person->GetStaffType() != Staff::GetRoleType(role))
                continue;
            // The fraction is cut off before the comparison, so 73.9 still fits a band that ends
            // at 73.
            const int rating = Truncate(person->GetRatingForRole(role));
            if (rating >= band.lowest && rating <= band.highest &&
                (!sameStyle || person->GetPreferredPlaystyle() == manager->GetPreferredPlaystyle()))
                found.push_back(person);
        }
        return FilterPotentialStaffForRole(role, std::move(found), club, wanted);
    };

    const auto whoWouldCome = [&](const std::vector<Staff*>& people) {
        return &club == MyClub() ? PutSpecialistsFirst(people, role) : people;
    };
    // However many there are, nobody fills a post for which the club can't pay him.
    const auto areTooFew = [&](const std::vector<Staff*>& people) {
        // The wage test runs on those who would come, since at the user's club PutSpecialistsFirst
        // may drop the very people who are affordable.
        return people.size() <= kFew || std::ranges::none_of(whoWouldCome(people), [&](const Staff* person) {
                   return CanPay(club, *person, role);
               });
    };

    constexpr float kUsual = 0.95f, kWidened = 0.8f;
    const bool worksWithManager =
        Staff::IsAssistantRole(role) || role == StaffType::HeadCoach || role == StaffType::AcademyManager;
    // A further try replaces the list and doesn't add to it. The roles that work closely with the
    // manager start with his playing style and then do without it; the last try lowers the floor
    // from 0.95 to 0.8 and leaves the top as it is.
    std::vector<Staff*> people = find(kUsual, worksWithManager);
    if (worksWithManager && areTooFew(people))
        people = find(kUsual, false);
    if (areTooFew(people) && (worksWithManager || !wanted.byForce))
        people = find(kWidened, false);
    return whoWouldCome(people);
}

/// Those who aren't keen matter to the user only if they can be persuaded; a computer club tries anybody.
std::vector<Staff*> StaffTransferMarket::FilterPotentialStaffForRole(StaffType role, std::vector<Staff*> pool,
                                                                     Club& club, StaffWanted wanted)
{
    using enum Staff::ClubApproachResponse;
    const bool isAsked = wanted.interestedOnly || &club == MyClub();
    std::erase_if(pool, [&](const Staff* person) {
        // The answer must match exactly. With interestedOnly the keen ones stay; without it the
        // user's club gets the persuadable ones and the keen are missing from that list.
        return (isAsked && person->GetApproachResponseForRole(&club, role) !=
                               (wanted.interestedOnly ? Interested : Persuadable)) ||
               (wanted.likesFacilities && !person->AreFacilitiesGoodEnoughForStaff(&club));
    });
    return pool;
}

/// Close to the club's standing, of the manager's mind and country, and affordable.
int StaffTransferMarket::GetStaffSuitability(Staff& staff, Club& club, StaffType role)
{
    // The lower the result, the better the fit. The rating is measured against one point above the
    // club's standing: with a standing of 70, a rating of 74.6 gives 71 against 74, a gap of 3.
    int gap = std::abs(club.GetManagerAttractivenessRating() + 1 - Truncate(staff.GetRatingForRole(role)));
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    gap += staff.GetPreferredPlaystyle() != manager->GetPreferredPlaystyle() ? 2 : 0;
    gap += staff._countryID != manager->_countryID ? 1 : 0;
    gap -= staff._currentClub ? 1 : 0;
    if (staff.IsDesiredRole(role, false))
        gap += 3;
    else if (staff.IsDesiredRole(role, true))
        gap -= 3;

    int compensation = 0;
    const FinanceController& accounts = *club._financeController;
    const int missing = staff.GetCompensationValue(&club, compensation) == Staff::StaffCompensationResponse::AcceptOffer
                            ? compensation - accounts.GetRemainingTransferBudget(true)
                            : 0;
    // The second test also guards the division against a budget of zero.
    if (missing > 0 && accounts._transferBudget)
        gap += 100 * (missing / accounts._transferBudget);
    return gap;
}

Staff* StaffTransferMarket::FindNextBestStaffMemberForClub(Club* club, StaffType role,
                                                           const std::vector<int>& rejectees, bool forceHire)
{
    constexpr int kGoodAnywhere = 75;
    if (!club)
        return nullptr;
    const bool isMine = club == MyClub();
    // The user's club looks among those employed elsewhere who are keen and content with its
    // facilities; a computer club looks among free agents, for whom CanPay is true anyway.
    std::vector<Staff*> people = GetPotentialStaffForRole(
        *club, role,
        {.interestedOnly = isMine, .freeAgentsOnly = !isMine, .byForce = forceHire, .likesFacilities = isMine});
    const int standing = club->GetManagerAttractivenessRating();
    std::erase_if(people, [&](const Staff* person) {
        // With a standing of 80, a role rating of 69 is too weak and 70 isn't; an overall rating
        // above 75 excuses either.
        const bool isTooWeak = isMine && role != StaffType::Manager && !forceHire &&
                               person->GetRatingForRole(role) + 10 < static_cast<float>(standing) &&
                               person->GetRating() <= kGoodAnywhere;
        return isTooWeak || std::ranges::find(rejectees, person->_staffID) != rejectees.end() ||
               !CanPay(*club, *person, role);
    });
    const auto best =
        std::ranges::min_element(people, {}, [&](Staff* person) { return GetStaffSuitability(*person, *club, role); });
    return best == people.end() ? nullptr : *best;
}

/// Of the managers who are about right and would come, the papers pick the least likely.
Staff* StaffTransferMarket::FindRumouredManagerForRole(Club& club)
{
    const int clubRating = club.GetClubRating();
    const auto ratingOf = [](const Staff* person) { return person->GetRatingForRole(StaffType::Manager); };
    std::vector<Staff*> managers;
    // For a club rated 75 the limits are 67 and 78. The manager's own rating isn't cut here, so
    // 78.5 is too high.
    std::ranges::copy_if(DataManager::Instance()->Staffs, std::back_inserter(managers), [&](const Staff* person) {
        return person->_clubID > 0 && person->GetStaffRole(true) == StaffType::Manager && person->GetClub() != &club &&
               person->_lastClub != club._clubID && ratingOf(person) >= Truncate(0.9f * clubRating) &&
               ratingOf(person) <= Truncate(1.05f * clubRating);
    });
    managers = FilterPotentialStaffForRole(StaffType::Manager, std::move(managers), club, {.interestedOnly = true});
    // At a club rated 75, a manager of 70.4 who works abroad and prefers another style scores 5 +
    // 4 + 2 = 11. An empty list gives null.
    const auto rumoured = std::ranges::max_element(managers, {}, [&](const Staff* person) {
        const Club* employer = person->GetClub();
        const int forJob = !employer ? 0 : employer->_countryID == club._countryID ? 2 : 4;
        const int forStyle = person->GetPreferredPlaystyle() != static_cast<PlayStyle>(club._playingStyle) ? 2 : 0;
        return std::abs(clubRating - Truncate(ratingOf(person))) + forJob + forStyle;
    });
    return rumoured == managers.end() ? nullptr : *rumoured;
}
