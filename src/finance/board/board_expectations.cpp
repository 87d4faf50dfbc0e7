#include "finance/board/board_expectations.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "finance/money.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Terms;

namespace
{
/// The places of a table by which a board steps its hopes up and down.
struct Landmarks
{
    explicit Landmarks(const League& league)
        : promoted(league._automaticPromotion), playoffs(promoted + 4), upperHalf(league.GetTeamCount() / 2 - 2),
          middle(upperHalf + 4), safe(league.GetTeamCount() - league.GetRelegationCount(false) - 1)
    {
    }
    int promoted, playoffs, upperHalf, middle, safe;
};

/// Ranks down to `upTo` lead to `next`.
struct Rung
{
    int upTo, next;
};

std::int8_t Climb(int rank, std::initializer_list<Rung> ladder, int otherwise)
{
    const auto rung = std::ranges::find_if(ladder, [rank](const Rung& each) { return rank <= each.upTo; });
    return static_cast<std::int8_t>(rung != ladder.end() ? rung->next : otherwise);
}
}

/// Steps count four play-off places. Where there are fewer, one may end at the same target; in a league of ten, even on
/// the wrong side of it.
static std::int8_t RankOfOtherTarget(const Club& club, int next, int way)
{
    const auto targetAt = [&club](int rank) { return Club::GetExpectedFinish(rank, club._tier, club._countryID); };
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    const int first = way > 0 ? std::max<int>(next, club._expectedRank) : std::min<int>(next, club._expectedRank);
    for (int rank = first; league && rank >= 1 && rank <= league->GetTeamCount(); rank += way)
        if (targetAt(rank) != targetAt(club._expectedRank))
            return static_cast<std::int8_t>(rank);
    return static_cast<std::int8_t>(next);
}

bool Club::IsCustomClub() const { return _clubID == User().CustomClub; }
bool Club::IsDummy() const { return _tier > CompetitionManager::GetLeagueCountForCountry(_countryID); }

/// The most ambitious finish that the rank still meets. Clubs below the leagues hope for the upper half. Where nobody
/// goes down, the weakest are to leave one club behind them.
ExpectedFinish Club::GetExpectedFinish(int expectedRank, int tier, Country country)
{
    using enum ExpectedFinish;
    constexpr ExpectedFinish kTopDivision[] = {Win, TopFour, TopSix, MidTable, LowerMid};
    constexpr ExpectedFinish kLowerDivision[] = {Promotion, Playoffs, UpperMid, MidTable, LowerMid};
    if (tier > CompetitionManager::GetLeagueCountForCountry(country))
        return UpperMid;
    for (const ExpectedFinish finish : tier == 1 ? kTopDivision : kLowerDivision)
        if (expectedRank <= GetExpectedFinishLowerBound(finish, tier, country))
            return finish;
    const League* league = CompetitionManager::GetLeague(country, tier);
    return league && !league->HasRelegation() ? LowerMid : AvoidRelegation;
}

/// The worst rank that still meets the expectation.
int Club::GetExpectedFinishLowerBound(ExpectedFinish expectedFinish, int tier, Country country)
{
    if (tier > CompetitionManager::GetLeagueCountForCountry(country))
        return 9;
    const League* league = CompetitionManager::GetLeague(country, tier);
    if (!league)
        return 1;

    const int teams = league->GetTeamCount();
    const int lastSafePlace = teams - league->GetRelegationCount(true);
    const int promoted = league->_automaticPromotion;
    const bool isTopDivision = tier == 1;
    switch (expectedFinish)
    {
    case ExpectedFinish::MidTable:
        return teams / 2 + 2;
    case ExpectedFinish::LowerMid:
        return lastSafePlace - 1;
    case ExpectedFinish::Win:
        return isTopDivision ? 1 : lastSafePlace;
    case ExpectedFinish::TopFour:
        return isTopDivision ? 4 : lastSafePlace;
    case ExpectedFinish::TopSix:
        return isTopDivision ? 6 : lastSafePlace;
    case ExpectedFinish::Promotion:
        return isTopDivision ? lastSafePlace : promoted;
    case ExpectedFinish::Playoffs:
        return isTopDivision ? lastSafePlace : promoted + league->PromotionPlayoffCount();
    case ExpectedFinish::UpperMid:
        return isTopDivision ? lastSafePlace : teams / 2 - 2;
    default:
        return lastSafePlace;
    }
}

std::string WithWorstPlace(const std::string& name, ExpectedFinish target, const Club& club)
{
    const int place = Club::GetExpectedFinishLowerBound(target, club._tier, club._countryID);
    const bool namesPlace = target == ExpectedFinish::TopFour || target == ExpectedFinish::TopSix;
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    const bool canBeLost = league && place > league->GetTeamCount() - league->GetRelegationCount(false);
    return place <= 1 || namesPlace || canBeLost
               ? name
               : Utils::StringFormat(Terms::Get("TargetWithPlace"), name, Club::GetPositionString(place));
}

std::int8_t GetNextHighestExpectedRank(const Club& club)
{
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    if (!league)
        return 1;
    const Landmarks table(*league);
    if (club._tier == 1)
        return Climb(club._expectedRank, {{4, 1}, {7, 4}, {table.middle, 6}, {table.safe, table.middle}}, table.safe);
    return Climb(club._expectedRank,
                 {{table.promoted, 1},
                  {table.playoffs, table.promoted},
                  {table.upperHalf, table.playoffs},
                  {table.middle, table.upperHalf},
                  {table.safe, table.middle}},
                 table.safe);
}

std::int8_t GetNextLowestExpectedRank(const Club& club)
{
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    if (!league)
        return 1;
    const Landmarks table(*league);
    if (club._tier == 1)
        return Climb(club._expectedRank, {{1, 4}, {4, 7}, {6, table.middle}}, table.safe);
    return Climb(club._expectedRank,
                 {{table.promoted, table.playoffs}, {table.playoffs, table.upperHalf}, {table.upperHalf, table.middle}},
                 table.safe);
}

std::int8_t GetRankOfBolderTarget(const Club& club)
{
    return RankOfOtherTarget(club, GetNextHighestExpectedRank(club), -1);
}

std::int8_t GetRankOfHumblerTarget(const Club& club)
{
    return RankOfOtherTarget(club, GetNextLowestExpectedRank(club), 1);
}

bool HasReachedTarget(const Club& club)
{
    return club._leagueRank <= club.GetExpectedFinishLowerBound() && !club.CheckForRelegation();
}

bool IsTargetUnderWay(const Club& club)
{
    return club._leagueInfo.played > 0 && !IsFirstDayOfSeason(DateManager::gameDate);
}

bool HasHumblestTarget(const Club& club)
{
    const League* league = CompetitionManager::GetLeague(club._countryID, club._tier);
    return league &&
           club.GetExpectedFinish() == Club::GetExpectedFinish(league->GetTeamCount(), club._tier, club._countryID);
}

std::vector<int> GetExpectedFinishOptions(int startRank, Country country, int tier)
{
    constexpr std::size_t kOptions = 4;
    std::vector<int> ranks{startRank};
    std::vector<ExpectedFinish> finishes{Club::GetExpectedFinish(startRank, tier, country)};
    const auto isNew = [&](int rank) {
        return std::ranges::count(finishes, Club::GetExpectedFinish(rank, tier, country)) == 0;
    };
    const auto add = [&](int rank) {
        ranks.push_back(rank);
        finishes.push_back(Club::GetExpectedFinish(rank, tier, country));
    };
    for (int rank = startRank - 1; rank >= 1 && finishes.size() < kOptions; --rank)
        if (isNew(rank))
            add(rank);

    const League* league = CompetitionManager::GetLeague(country, tier);
    const int lastPlace = league ? league->GetTeamCount() : 0;
    int humbler = 0;
    for (int rank = startRank + 1; rank <= lastPlace && (humbler < 2 || finishes.size() < kOptions); ++rank)
    {
        if (!isNew(rank))
            continue;
        if (finishes.size() >= kOptions)
            ranks.erase(ranks.end() - 1 - humbler);
        add(rank);
        ++humbler;
    }
    std::ranges::sort(ranks);
    return ranks;
}

std::string Club::GetPositionString(int position) { return Utils::StringFormat(Terms::Get("LeaguePlace"), position); }

std::string Club::GetExpectedFinishAsString() const
{
    return Utils::GetExpectedFinishAsString(GetExpectedFinish(), _countryID);
}

std::string Club::GetBoardStyleString() const
{
    constexpr const char* kStyles[] = {"Loyal", "Supportive", "Expectant", "Impatient", "Erratic"};
    return Terms::Get(Money::Step(kStyles, _boardStyle, ""));
}

std::string Club::GetBoardTypeString() const
{
    constexpr const char* kOwners[] = {"Supporters Owned", "Privately Owned", "Public Company", "Wealthy Owners",
                                       "Billionaire Owners"};
    return Terms::Get(Money::Step(kOwners, _boardType, ""));
}
