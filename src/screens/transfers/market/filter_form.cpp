#include "screens/transfers/market/filter_form.h"

#include "engine/text/terms.h"
#include "presentation/scouting/scout_widgets.h"
#include "screens/transfers/market/market_views.h"
#include "transfers/browsing/player_lists.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;
using MarketViews::Edit;
using MarketViews::Options;

namespace
{
constexpr int kNoUpperBound = 100;

constexpr std::pair<Country, const char*> kRegionTerms[] = {
    {Country::Count, "MarketAnywhere"},        {Country::ACP, "ACP States"},
    {Country::Africa, "Central African"},      {Country::Asia, "Asia"},
    {Country::Australasia, "Australasia"},     {Country::EuropeEU, "Europe - EU"},
    {Country::EuropeNonEU, "Europe - Non EU"}, {Country::MiddleEast, "Middle East"},
    {Country::NorthAmerica, "North America"},  {Country::SouthAmerica, "South America"},
    {Country::RestOfWorld, "RestOfTheWorld"},
};

std::string GetRegionString(Country region)
{
    const auto* row = std::ranges::find(kRegionTerms, region, [](const auto& known) { return known.first; });
    return row == std::end(kRegionTerms) ? Utils::GetCountryString(region) : Terms::Get(row->second);
}

Options<PlayingPosition> PositionOptions()
{
    Options<PlayingPosition> options = {{PlayingPosition::Count, BriefWords::Of(PlayingPosition::Count)}};
    for (int index = 0; index < static_cast<int>(PlayingPosition::Count); ++index)
    {
        const auto position = static_cast<PlayingPosition>(index);
        options.push_back({position, BriefWords::Of(position)});
    }
    return options;
}

Options<PlayerFilterStatus> StatusOptions(bool withExpiring)
{
    using enum PlayerFilterStatus;
    Options<PlayerFilterStatus> options = {{All, Terms::Get("MarketAllPlayers")},
                                           {Free, Terms::Get("FreeAgents")},
                                           {Listed, Terms::Get("Transferlisted")},
                                           {Loanable, Terms::Get("Loanable")}};
    if (withExpiring)
        options.push_back({Expiring, Terms::Get("MarketExpiring")});
    return options;
}

/// Among those who could be borrowed, nobody is asked whether he would sign.
Options<InterestedFilterStatus> InterestOptions(PlayerFilterStatus status)
{
    using enum InterestedFilterStatus;
    if (status == PlayerFilterStatus::Loanable)
        return {{Persuadable, Terms::Get("Loanable")}, {NotInterested, Terms::Get("MarketKeenOrNot")}};
    return {{Interested, Terms::Get(status == PlayerFilterStatus::All ? "MarketKeenOrLoan" : "MarketOnlyKeen")},
            {Persuadable, Terms::Get("MarketKeenOrPersuadable")},
            {NotInterested, Terms::Get("MarketKeenOrNot")}};
}

Options<Country> RegionOptions(bool isMarket)
{
    Options<Country> options;
    if (!isMarket)
        for (const auto& [region, term] : kRegionTerms)
            options.push_back({region, Terms::Get(term)});
    else
        for (const Country region : PlayerLists::RegionsOnOffer())
            options.push_back(
                {region, region == Country::Count ? Terms::Get("MarketWithinReach") : GetRegionString(region)});
    return options;
}

Options<PlayStyle> StyleOptions()
{
    Options<PlayStyle> options = {{PlayStyle::max, Terms::Get("MarketAny")}};
    for (const PlayStyle style : {PlayStyle::Possession, PlayStyle::Direct, PlayStyle::LongBall, PlayStyle::Counter})
        options.push_back({style, Utils::GetPlayingStyleString(style)});
    return options;
}

Options<int> FinderOptions()
{
    using enum StaffType;
    Options<int> options = {{-1, Terms::Get("MarketAnybody")}, {static_cast<int>(Max), Terms::Get("You")}};
    for (const StaffType role : {Manager, HeadScout, OverseasScout, YouthScout, U23Manager})
        if (role != Manager || HasHiredManager())
            options.push_back({static_cast<int>(role), Utils::GetRoleString(role)});
    return options;
}

/// "From" and "to" between two numbers, each open at its own end. Where they would cross, one takes the other along.
void EditRange(View range, int& lowest, int& highest, int first, int last, const std::function<void()>& changed)
{
    Options<int> from = {{0, Terms::Get("MarketNoLimit")}}, to = {{kNoUpperBound, Terms::Get("MarketNoLimit")}};
    for (int value = first; value < last; ++value)
    {
        from.push_back({value + 1, std::to_string(value + 1)});
        to.push_back({value, std::to_string(value)});
    }
    Edit(range["from"], lowest, from, [=, &lowest, &highest] {
        if (highest < lowest)
            highest = lowest < last ? lowest : kNoUpperBound;
        changed();
    });
    Edit(range["to"], highest, to, [=, &lowest, &highest] {
        if (lowest > highest)
            lowest = highest > first ? highest : 0;
        changed();
    });
}
}

void EditPlayerFilter(View form, PlayerFilter& filter, const std::function<void()>& changed)
{
    const bool isMarket = filter.transferWindowNotShortlist;
    form.Mode(isMarket ? "market" : "shortlist");
    Edit(form["position"], filter._playingPosition, PositionOptions(), changed);
    Edit(form["status"], filter._status, StatusOptions(!isMarket || PlayerLists::CanSeeExpiringContracts()), changed);
    Edit(form["interest"], filter._interested, InterestOptions(filter._status), changed);
    Edit(form["region"], filter.region, RegionOptions(isMarket), changed);
    form["reach"].Show(isMarket && PlayerLists::RegionsOnOffer().size() == 1);
    Edit(form["style"], filter._playStyle, StyleOptions(), changed);
    Edit(form["finder"], filter.shortlistedBy, FinderOptions(), changed);
    Edit(form["order"], filter.sortOrder, {{0, Terms::Get("HighToLow")}, {1, Terms::Get("LowToHigh")}}, changed);
    EditRange(form["ages"], filter._minAge, filter._maxAge, 15, 40, changed);
    EditRange(form["ratings"], filter._minRating, filter._maxRating, 40, 90, changed);
    form["secondary"].Show(isMarket && filter._playingPosition != PlayingPosition::Count);
    form["secondary"].Switch(filter.includeSecondaryPosition).OnChange([&filter, changed](int isOn) {
        filter.includeSecondaryPosition = isOn;
        changed();
    });
}
