#include "engine/text/terms.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <cctype>

using engine::Terms;

namespace
{
/// Countries are numbered in regions of a hundred. What belongs to none is the rest of the world.
constexpr int RegionOf(Country country)
{
    const int number = static_cast<int>(country);
    return number >= 0 && number < 900 ? number / 100 * 100 : 900;
}

bool IsIn(Country country, Country region) { return RegionOf(country) == static_cast<int>(region); }

/// Nations whose term isn't called like the member; "" for what is no nation.
std::string TermOf(Country country)
{
    switch (country)
    {
    case Country::US:
        return "USA";
    case Country::NewCaledonian:
        return "NewCaledonia";
    case Country::CoteDIvoire:
        return "IvoryCoast";
    case Country::Martinica:
        return "Martiniquais";
    case Country::SaoTomeAndPrincipe:
        return "SaoTomeEPrincipe";
    case Country::TrinidadAndTobago:
        return "Trinidad & Tobago";
    case Country::RestOfWorld:
        return "RestOfTheWorld";
    case Country::SintMartin:
    case Country::Bonaire:
    case Country::Count:
        return {};
    default:
        return static_cast<int>(country) % 100 == 0 ? std::string() : engine::NameOf(country);
    }
}
}

std::string Utils::GetCountryString(Country country)
{
    const std::string term = TermOf(country);
    const bool hasName = !term.empty() && std::isalpha(static_cast<unsigned char>(term.front()));
    return hasName ? Terms::Get(term) : std::string();
}

Country Utils::GetRegionFromCountry(Country country) { return static_cast<Country>(RegionOf(country)); }
bool Utils::IsEUCountry(Country country) { return IsIn(country, Country::EuropeEU); }
bool Utils::IsEUPlayer(const Player& player) { return IsEUCountry(player._countryID); }
bool Utils::IsAfricanCountry(Country country) { return IsIn(country, Country::Africa) || IsIn(country, Country::ACP); }
bool Utils::IsAfricanPlayer(const Player& player) { return IsAfricanCountry(player._countryID); }

float Utils::GetRegionValue(Country country)
{
    switch (GetRegionFromCountry(country))
    {
    case Country::Africa:
        return 2.5f;
    case Country::SouthAmerica:
    case Country::Asia:
    case Country::ACP:
    case Country::RestOfWorld:
        return 2;
    default:
        return 1;
    }
}

/// The same in every division of a country.
Utils::ForeignPlayerPolicy Utils::GetLeagueForeignPolicy(Country country, int)
{
    using enum ForeignPlayerPolicy;
    switch (country)
    {
    case Country::England:
    case Country::Scotland:
        return WorkPermit;
    case Country::Germany:
        return Min12NationalPlayers;
    case Country::France:
        return Max6NonEU;
    case Country::Spain:
        return Max8NonEU;
    case Country::Argentina:
    case Country::Brazil:
        return Max8Foreign;
    case Country::Mexico:
    case Country::Russia:
    case Country::US:
        return Max10Foreign;
    default:
        return NoRestriction;
    }
}

std::string Utils::GetLeagueForeignPolicyString(Country country, int tier)
{
    using enum ForeignPlayerPolicy;
    const std::string nation = GetCountryString(country);
    const auto rule = [&nation](const char* term, int most = 0) {
        return StringFormat(Terms::Get(term), nation, most);
    };
    switch (GetLeagueForeignPolicy(country, tier))
    {
    case WorkPermit:
        return rule("RulesEng/Sco");
    case Min12NationalPlayers:
        return rule("RulesGer");
    case Max6NonEU:
        return rule("RulesFR/SPA", 6);
    case Max8NonEU:
        return rule("RulesFR/SPA", 8);
    case Max6Foreign:
        return rule("RulesForeignPlayers", 6);
    case Max8Foreign:
        return rule("RulesForeignPlayers", 8);
    case Max10Foreign:
        return rule("RulesForeignPlayers", 10);
    case Max14Foreign:
        return rule("RulesForeignPlayers", 14);
    default:
        return rule("RulesIta/por/Hol");
    }
}

/// Players of strong nations must be better, because there are so many of them.
int Utils::GetRatingNeededForWorkPermit(Country country)
{
    switch (country)
    {
    case Country::Brazil:
        return 78;
    case Country::Argentina:
        return 77;
    case Country::Uruguay:
    case Country::Mexico:
    case Country::Turkey:
        return 74;
    case Country::Norway:
    case Country::Russia:
    case Country::Sweden:
    case Country::Denmark:
        return 72;
    default:
        return 69;
    }
}

/// Who already plays where permits are needed keeps his. Others must be good enough, the young by what they may become.
bool Utils::WillPlayerBeGrantedWorkPermit(Player& player)
{
    const Club* club = player.HomeClub();
    if (club && GetLeagueForeignPolicy(club->_countryID, club->_tier) == ForeignPlayerPolicy::WorkPermit)
        return true;
    int rating = player.GetRoundedOverallRating();
    if (player.GetAge() <= 20)
        rating = (3 * static_cast<int>(player.GetPotential()) + 2 * rating) / 5;
    return rating > GetRatingNeededForWorkPermit(player._countryID);
}
