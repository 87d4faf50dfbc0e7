#include "screens/transfers/market/scout_search_panel.h"

#include "competitions/competition_manager.h"
#include "presentation/emblems/flag.h"
#include "presentation/people/avatar.h"
#include "presentation/scouting/scout_widgets.h"
#include "screens/transfers/market/market_views.h"
#include "transfers/transfer_market.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
// Along and across the pitch, in the order of PlayingPosition.
constexpr std::pair<float, float> kSpotsOfPositions[] = {
    {0.07f, 0.5f}, {0.24f, 0.5f},  {0.24f, 0.16f}, {0.24f, 0.84f}, {0.41f, 0.16f}, {0.41f, 0.84f}, {0.41f, 0.5f},
    {0.58f, 0.5f}, {0.58f, 0.16f}, {0.58f, 0.84f}, {0.75f, 0.5f},  {0.75f, 0.16f}, {0.75f, 0.84f}, {0.92f, 0.5f}};

/// Each value in the words in which a running search shows it.
template <class Values>
auto InWordsOfBrief(const Values& values)
{
    MarketViews::Options<std::ranges::range_value_t<Values>> options;
    for (const auto value : values)
        options.push_back({value, BriefWords::Of(value)});
    return options;
}

MarketViews::Options<int> LimitOptions(const std::vector<int>& limits)
{
    MarketViews::Options<int> options;
    for (const int limit : limits)
        options.push_back({limit, BriefWords::OfLimit(limit)});
    return options;
}
}

void ScoutSearch_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Send", [this] { SearchClicked(); });
}

void ScoutSearch_Panel::SetStaff(Staff* scoutStaff)
{
    if (!scoutStaff || !MyClub())
        return;
    _briefing.emplace(*scoutStaff, *MyClub());
    View(*this)["page"]["body"].ScrollTo(0);
    RefreshSoon();
    BringIn();
}

void ScoutSearch_Panel::RefreshPanel()
{
    if (!_briefing)
        return;
    const View screen = *this;
    Staff* scout = _briefing->scout;
    screen.Mode(_briefing->IsForYouthScout() ? "youth" : "senior");
    screen["page"]["subtitle"].Text(scout->_name);
    screen["face"].As<Avatar>().SetFromStaff(scout);
    screen["speech"]["who"].Text(Utils::GetRoleString(scout->GetStaffRole(true)));
    screen["speech"].Term(_briefing->IsForYouthScout() ? "ScoutAsksForPosition" : "ScoutAsksForBrief");
    screen["send"].OffUnless(!_briefing->request._positions.empty(), engine::Terms::Get("ScoutNeedsPosition"));
    ShowPositions();
    ShowPlace();
    ShowWishes();
}

void ScoutSearch_Panel::ShowPositions()
{
    const View screen = *this;
    const int most = _briefing->positionsAvailable;
    screen["limit"].Term(most == 1 ? "ScoutSelectOne" : "SelectUpTo", most);
    screen["positions"].Repeat(static_cast<int>(PlayingPosition::Count), [this](View chip, int index) {
        const auto position = static_cast<PlayingPosition>(index);
        chip.At(kSpotsOfPositions[index].first, kSpotsOfPositions[index].second);
        chip.Text(Player::GetExactRoleString(position)).Switch(_briefing->Wants(position));
        chip.OnChange([this, position](int) {
            if (!_briefing->TogglePosition(position))
                Toast::Warn(engine::Terms::Get("ScoutPositionsFull"));
            RefreshSoon();
        });
    });
    screen["chosen"].Text(BriefWords::Of(_briefing->request._positions));
}

void ScoutSearch_Panel::ShowPlace()
{
    const View screen = *this;
    UserPlayerSearchRequest& request = _briefing->request;
    auto countries = InWordsOfBrief(ScoutBriefing::kCountries);
    for (auto& country : countries)
        country.image = Flag::ImageOf(country.value);
    MarketViews::Edit(screen["country"], request._country, countries, [this] {
        _briefing->SetCountry(_briefing->request._country);
        RefreshSoon();
    });

    MarketViews::Options<int> tiers;
    for (int tier = 0; tier <= CompetitionManager::GetLeagueCountForCountry(request._country); ++tier)
        tiers.push_back({tier, BriefWords::OfTier(request._country, tier)});
    screen["tier"].Usable(tiers.size() > 1);
    MarketViews::Edit(screen["tier"], request.tier, tiers, [] {});
}

void ScoutSearch_Panel::ShowWishes()
{
    using Age = UserPlayerSearchRequest::Age;
    using Character = UserPlayerSearchRequest::Character;
    const View screen = *this;
    UserPlayerSearchRequest& request = _briefing->request;
    const auto edit = [&]<class Value>(const char* id, Value& value, MarketViews::Options<Value> options) {
        MarketViews::Edit(screen[id], value, std::move(options), [this] { RefreshSoon(); });
    };
    MarketViews::Options<Age> ages;
    for (const Age age : {Age::Any, Age::Young, Age::Prime, Age::Veteran})
        ages.push_back({age, BriefWords::OfAge(age, request._transferNotLoan)});

    edit("deal", request._transferNotLoan, {{true, BriefWords::OfDeal(true)}, {false, BriefWords::OfDeal(false)}});
    screen["noLoansNow"].Show(!request._transferNotLoan && !TransferMarket::IsOpen());
    edit("contract", request._contractStatus, InWordsOfBrief(_briefing->contractOptions));
    edit("age", request._age, ages);
    edit("character", request._mentalityAttributes,
         InWordsOfBrief(std::array{Character::Any, Character::Leader, Character::Professional, Character::HardWorker}));
    edit("style", request.playStyle, InWordsOfBrief(_briefing->playStyleOptions));
    edit("wage", request._maxWage, LimitOptions(_briefing->wageLimits));
    edit("fee", request._maxPrice, LimitOptions(_briefing->affordableValueLimits));
}

void ScoutSearch_Panel::SearchClicked()
{
    if (_briefing && _briefing->Send())
        Dismiss();
}
