#include "competitions/competition_manager.h"
#include "engine/text/text_util.h"
#include "presentation/scouting/scout_widgets.h"
#include "world/util/utils.h"

using engine::Terms;

/// The first stands for any, and for a number that is none of them.
template <std::size_t N>
static std::string WordAt(auto index, const char* const (&terms)[N])
{
    const auto place = static_cast<std::size_t>(index);
    return Terms::Get(terms[place < N ? place : 0]);
}

std::string BriefWords::Of(PlayingPosition position)
{
    return WordAt(static_cast<int>(position) + 1,
                  {"MarketAnyPosition", "GKGoalkeepers", "CBCentreBacks", "LBLeftBacks", "RBRightBacks",
                   "LWBLeftWingBacks", "RWBRightWingBacks", "CDMDefensiveMids", "CMCentreMids", "LMLeftMids",
                   "RMRightMids", "CAMAttackingMids", "LWLeftWingers", "RWRightWingers", "CFCentreForwards"});
}

std::string BriefWords::Of(const std::vector<PlayingPosition>& positions)
{
    std::vector<std::string> words;
    for (const PlayingPosition position : positions)
        words.push_back(words.empty() ? Of(position) : engine::SmallInitial(Of(position)));
    return Terms::Row(words);
}

std::string BriefWords::Of(Country country)
{
    return country == Country::Count ? Terms::Get("MarketAnywhere") : CompetitionManager::GetCountryName(country);
}

std::string BriefWords::Of(PlayStyle style)
{
    return style == PlayStyle::max ? Terms::Get("MarketAny") : Utils::GetPlayingStyleString(style);
}

std::string BriefWords::Of(UserPlayerSearchRequest::Contract contract)
{
    return WordAt(contract, {"MarketAny", "MarketExpiring", "Won'tRenew"});
}

std::string BriefWords::Of(UserPlayerSearchRequest::Character character)
{
    return WordAt(character, {"MarketAny", "PersonalityLeader", "BehaviourProfessional", "High Work Rate"});
}

std::string BriefWords::OfAge(UserPlayerSearchRequest::Age age, bool transferNotLoan)
{
    const int grownUp = transferNotLoan ? 22 : 21;
    return Utils::StringFormat(WordAt(age, {"MarketAny", "ScoutVeterans", "ScoutPrime", "ScoutYoung", "ScoutScholars"}),
                               grownUp);
}

std::string BriefWords::OfDeal(bool transferNotLoan)
{
    return Terms::Get(transferNotLoan ? "MarketTransfer" : "MarketLoan");
}

std::string BriefWords::OfLimit(int sum)
{
    return sum > 0 ? Utils::StringFormat(Terms::Get("ScoutUpTo"), Utils::GetFormattedCurrency(sum))
                   : Terms::Get("ScoutNoLimit");
}

/// A search of every country has no division, whatever its record says.
std::string BriefWords::OfTier(Country country, int tier)
{
    if (tier < 1 || tier > CompetitionManager::GetLeagueCountForCountry(country))
        return Terms::Get("MarketAny");
    return CompetitionManager::GetCompetitionName(CompetitionManager::GetLeagueID(country, tier));
}
