/*
 * Runs the daily search of the computer clubs for key staff, from an open request to a list of
 * applicants. For each key role ProcessSearches sorts the eligible people into one pool, which the
 * searches for that role share. Search ages a request and, when it is due, lets Applications
 * shortlist whoever lies in the wanted rating range and suits the club; Receive then appends the
 * chosen ones to the request. A request that found somebody goes inactive and is passed over here
 * from then on.
 */
#include "staff/market/staff_transfer_market.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
// The first three days of a search only pass; applicants can come on the fourth.
constexpr int kDaysBeforeApplications = 3;
constexpr int kDaysInJobBeforeMoving = 180;
constexpr int kRejecteesRemembered = 20;

struct Candidate
{
    Staff* person;
    float rating; // for the role
    int place;    // in the world's list
};

/// Free managers and coaches, and those who have been in their job for a while, by their rating in whole points:
/// hundreds of clubs search, and each looks at a few points of the scale only.
class Candidates
{
public:
    explicit Candidates(StaffType role)
    {
        int place = 0;
        for (Staff* person : DataManager::Instance()->_managersOrdered)
            if (person->_clubID == Club::FREE_AGENT || person->GetTimeInJob() > kDaysInJobBeforeMoving)
            {
                const float rating = person->GetRatingForRole(role);
                _byRating[Points(rating)].push_back({person, rating, place++});
            }
    }

    // The buckets at either end also hold ratings outside the range, so each candidate is compared
    // once more. From 61.4 to 64.0 the buckets 61 to 64 are read, and a 61.2 in the first is
    // skipped.
    template <class Look>
    void Between(float lowest, float highest, Look look) const
    {
        for (std::size_t points = Points(lowest); points <= Points(highest); ++points)
            for (const Candidate& candidate : _byRating[points])
                if (candidate.rating >= lowest && candidate.rating <= highest)
                    look(candidate);
    }

private:
    static constexpr int kBest = 100;
    static std::size_t Points(float rating) { return std::clamp(engine::Truncate(rating), 0, kBest); }

    std::array<std::vector<Candidate>, kBest + 1> _byRating;
};

/// Employed people want a raise; when their contract runs out, hardly a cut. After a long search a computer club looks
/// among free agents only.
bool IsSuitable(const Staff& person, const StaffSearchRequest& search)
{
    Club* club = search._requestee;
    const bool isFree = person._clubID == Club::FREE_AGENT;
    const bool isDesperate =
        search._totalDays > StaffTransferMarket::daysRequiredForDrasticRecruitment && club != MyClub();
    if (isDesperate && !isFree)
        return false;
    const int offer = club->_staffController->GetWageOffer(person, search._type);
    if (person.GetMinimumWage() > static_cast<float>(offer))
        return false;
    // With over a year left he wants 1.25 times his wage, otherwise about 0.91 of it will do:
    // somebody on 1000 needs an offer of 1250 or of 910.
    const float share = person.GetRemainingContractMonths() > 12 ? 0.8f : 1.1f;
    if (!isFree && share * static_cast<float>(offer) < static_cast<float>(person.Wage()))
        return false;
    return person.WillStaffAcceptRoleFromClub(search._type, club) &&
           (isDesperate || person.WillClubAcceptApproachFromClub(club));
}

/// Ten apply at most: the best free agent, some from the club's country, some from its region, then whoever comes.
class Applications
{
public:
    Applications(StaffSearchRequest& search, const Candidates& pool) : _search(search)
    {
        float lowest, highest;
        StaffTransferMarket::GetSearchRequestMinMaxRating(search, lowest, highest);
        std::vector<Candidate> suitable;
        pool.Between(lowest, highest + 2, [&](const Candidate& candidate) {
            if (IsConsidered(candidate, highest))
                suitable.push_back(candidate);
        });
        // The pool hands people over by rating. Their order in the world's list is restored
        // because TakeFirst serves whoever stands first.
        std::ranges::sort(suitable, {}, &Candidate::place);
        for (const Candidate& candidate : suitable)
            PutOnShortlist(candidate);
        if (_best)
        {
            // He applies ahead of the quotas and must leave the shortlist, or he could be taken a
            // second time.
            std::erase(_shortlist, _best);
            Apply(_best);
        }
    }

    void Receive()
    {
        const Country country = _search._requestee->_countryID;
        const Country region = Utils::GetRegionFromCountry(country);
        TakeFirst(StaffTransferMarket::MatchingNationalityApplicants,
                  [&](const Staff& person) { return person._countryID == country; });
        TakeFirst(StaffTransferMarket::MatchingRegionApplicants, [&](const Staff& person) {
            return person._countryID != country && Utils::GetRegionFromCountry(person._countryID) == region;
        });
        // One, three and two places may be gone by now, so at least four of the ten remain for the
        // draw. Whoever is drawn leaves the list even if he is ruled out, so the loop ends.
        while (_count < StaffTransferMarket::ApplicantCount && !_shortlist.empty())
        {
            const auto drawn = _shortlist.begin() + Random::Below(0, static_cast<int>(_shortlist.size()));
            if (!IsRuledOut(**drawn))
                Apply(*drawn);
            _shortlist.erase(drawn);
        }
    }

private:
    bool IsRuledOut(const Staff& person) const
    {
        return person._lastClub == _search._requesteeID || _search.IsRejected(person._staffID);
    }

    /// Free agents may be a little better than the club hopes for.
    bool IsConsidered(const Candidate& candidate, float highest) const
    {
        const bool isFree = candidate.person->_clubID == Club::FREE_AGENT;
        // A free agent is checked for rejections here because he may become _best, who applies
        // without another check. The employed are checked when they are taken from the shortlist.
        return (isFree ? !IsRuledOut(*candidate.person) : candidate.rating <= highest) &&
               IsSuitable(*candidate.person, _search);
    }

    void PutOnShortlist(const Candidate& candidate)
    {
        const auto [person, rating, place] = candidate;
        _shortlist.push_back(person);
        const auto best = static_cast<float>(_bestRating);
        if (person->_clubID == Club::FREE_AGENT && (rating > best || (rating == best && Random::Between(0, 1) == 1)))
        {
            _best = person;
            _bestRating = engine::Truncate(rating);
        }
    }

    void Apply(Staff* person)
    {
        _search._applicants.emplace_back(person);
        ++_count;
    }

    // Splits the shortlist: those who pass the test apply until the quota is used up, everybody
    // else stays for the later rounds in the same order. Whoever passes but is ruled out is
    // dropped and costs no place.
    template <class Test>
    void TakeFirst(int most, Test test)
    {
        std::vector<Staff*> others;
        for (Staff* person : _shortlist)
            if (most == 0 || !test(*person))
                others.push_back(person);
            else if (!IsRuledOut(*person))
            {
                Apply(person);
                --most;
            }
        _shortlist = std::move(others);
    }

    StaffSearchRequest& _search;
    std::vector<Staff*> _shortlist;
    Staff* _best = nullptr;
    int _bestRating = 0;
    int _count = 0;
};

void Search(StaffSearchRequest& search, const Candidates& pool)
{
    ++search._totalDays;
    if (++search._searchDuration <= kDaysBeforeApplications)
        return;
    Applications(search, pool).Receive();
    // Without applicants the waiting starts again and the next attempt is four days off.
    // _totalDays runs on, and the club's patience is reckoned from it.
    if (search._applicants.empty())
        search._searchDuration = 0;
    else
    {
        search._active = false;
        search._stage = TransferStage::ApplicantsFound;
    }
    // Cleared only after today's applicants were checked against it. Twenty are kept; with more
    // than that all are forgotten at once.
    if (search._rejectees.size() > kRejecteesRemembered)
        search._rejectees.clear();
}
}

/// A day of looking for applicants. The user's club looks for itself.
void StaffTransferMarket::ProcessSearches()
{
    DataManager::Instance()->GatherManagers(); // somebody may have hung up his boots
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        Searches& searches = SearchRequests[seat];
        std::erase_if(searches,
                      [](const StaffSearch& search) { return search->_stage == TransferStage::AwaitingDeletion; });
        if (!StaffController::IsKeyRole(role) || searches.empty())
            continue;
        const Candidates pool(role);
        for (auto search = searches.rbegin(); search != searches.rend(); ++search)
            if ((*search)->_requestee && (*search)->_requestee != MyClub() && (*search)->_active)
                Search(**search, pool);
    }
}

/// Whom a club hopes for: about as good as its squad and its name. In time it asks for less, after two months for much
/// less.
void StaffTransferMarket::GetSearchRequestMinMaxRating(const StaffSearchRequest& search, float& lowest, float& highest)
{
    Club& club = *search._requestee;
    const auto rating = static_cast<float>(club.GetClubRating());
    // It grows by 0.0025 a day and stops at 0.2: day 40 gives 0.1, day 80 and later 0.2.
    const float patience = std::min(static_cast<float>(search._totalDays) * 0.0025f, 0.2f);
    if (search._totalDays > daysRequiredForDrasticRecruitment && &club != MyClub())
    {
        lowest = std::max((1 - patience) * (rating - 6), 40.0f);
        highest = std::max((1 - patience) * (rating - 2), 50.0f);
        return;
    }
    // Rating 70 and attractiveness 60 make a standing of 65. On day 4, with a patience of 0.01,
    // the range is 67 to 70.7: here the squad's rating decides both ends, while a club whose name
    // is much greater than its squad goes by its standing.
    const float standing = (rating + club.GetClubAttractiveness()) / 2;
    lowest = std::max({(0.98f - patience) * standing, rating - 3, 42.0f});
    highest = std::max({(1 - patience) * standing, (1.02f - patience) * rating, 50.0f});
}
