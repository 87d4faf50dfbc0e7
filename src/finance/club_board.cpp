#include "competitions/competition_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

bool Club::IsCustomClub() const { return _clubID == User().CustomClub; }
bool Club::IsDummy() const { return _tier > CompetitionManager::GetLeagueCountForCountry(_countryID); }

/// The most ambitious finish that the rank still meets. Clubs below the leagues hope for the upper half.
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
    return AvoidRelegation;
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
    const int lastSafePlace = teams - league->_automaticRelegation;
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
