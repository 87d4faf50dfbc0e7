#include "presentation/scouting/scout_widgets.h"

#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "show/goals.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "transfers/scouting/scout_briefing.h"
#include "transfers/transfer_market.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
std::vector<View::Fact> FactsOfSearch(const UserPlayerSearchRequest& search)
{
    return {{"ScoutCountry", BriefWords::Of(search._country)},
            {"ScoutDivision", BriefWords::OfTier(search._country, search.tier)},
            {"ScoutDeal", BriefWords::OfDeal(search._transferNotLoan)},
            {"MarketAge", BriefWords::OfAge(search._age, search._transferNotLoan)},
            {"MarketContract", BriefWords::Of(search._contractStatus)},
            {"MarketValue", BriefWords::OfLimit(search._maxPrice)},
            {"Wage_PW", BriefWords::OfLimit(search._maxWage)},
            {"ScoutCharacter", BriefWords::Of(search._mentalityAttributes)},
            {"MarketStyle", BriefWords::Of(search.playStyle)}};
}

std::string DaysInWords(int days)
{
    return Utils::StringFormat(engine::Terms::Get(days == 1 ? "ScoutOneDay" : "NumDays"), days);
}

const char* FieldOf(StaffType role)
{
    return role == StaffType::HeadScout       ? "ScoutFieldHome"
           : role == StaffType::OverseasScout ? "ScoutFieldAbroad"
                                              : "ScoutFieldYouth";
}
}

void SearchDisplay::Created()
{
    _searchCreated = TransferMarket::OnScoutSearchCreated.Subscribe([this] { SetSearch(scoutRole); });
}

Staff* SearchDisplay::Scout() const
{
    Staff* scout = MyClub() ? MyClub()->GetStaffMember(scoutRole) : nullptr;
    return scout && scout->_staffID != Staff::kCaretaker ? scout : nullptr;
}

SearchDisplay::State SearchDisplay::GetState() const
{
    return !Scout() ? State::Vacant : TransferMarket::GetScoutSearch(scoutRole) ? State::Searching : State::Free;
}

void SearchDisplay::SetSearch(StaffType role)
{
    scoutRole = role;
    const View card = *this;
    const Staff* scout = Scout();
    const State state = GetState();
    card.Mode(state == State::Searching ? "searching" : state == State::Free ? "free" : "vacant");
    card["who"].Text(scout ? scout->_name : engine::Terms::Get("ScoutVacant")).OnClick([this] {
        OnClickStaffMember();
    });
    card["who"]["caption"].Text(Utils::GetRoleString(role));
    card["face"].As<Avatar>().SetFromStaff(Scout());
    card["rating"].Show(scout).Value(scout ? scout->GetRating() : 0);
    card["field"].Term(FieldOf(role));
    card["cancel"].OnClick([this] { CancelSearch(); });
    for (const char* button : {"start", "finds", "hire"})
        card[button].OnClick([this] { SearchPressed(); });
    card["finds"].Show(role != StaffType::YouthScout); // his go to the academy

    const std::optional<int> level = MyClub() ? ScoutBriefing::ScoutingLevelNeeded(*MyClub(), role) : std::nullopt;
    card["hire"].OffUnless(!level,
                           Utils::StringFormat(engine::Terms::Get("ScoutFacilitiesLevelRequired"), level.value_or(0)));
    if (state != State::Searching)
        return;
    const UserPlayerSearchRequest& search = *TransferMarket::GetScoutSearch(role);
    const int price = ScoutBriefing::GetPriceOfHurry();
    card["hurry"].Show(ScoutBriefing::CanHurry(role)).Coins(price).OnClick([this, price] {
        Confirmation::Ask("ScoutHurry", Utils::StringFormat(engine::Terms::Get("ScoutHurryQuestion"), price),
                          "ScoutHurry", [this] { HurrySearch(); });
    });
    card["positions"].Text(BriefWords::Of(search._positions));
    card["brief"].Facts(FactsOfSearch(search));
    // In a window's first week he gets on three times as fast, so it isn't counted in days.
    const int duration = role == StaffType::YouthScout ? TransferMarket::GetYouthScoutSearchDuration()
                                                       : TransferMarket::GetSearchDuration(role, MyClub());
    card["progress"].Facts({{"ScoutAwayFor", engine::PerCent(100.0 * search._searchDuration / std::max(duration, 1))},
                            {"ScoutFound", static_cast<int>(search.playersFound.size())}});
}

void SearchDisplay::SearchPressed() const
{
    switch (GetState())
    {
    case State::Searching:
        return Show::Shortlist();
    case State::Free:
        return Show::ScoutSearch(Scout());
    case State::Vacant:
        return OnClickStaffMember();
    }
}

void SearchDisplay::CancelSearch()
{
    TransferMarket::CancelScoutSearch(scoutRole);
    BasePanel::IgnoreDoubleTap();
    SetSearch(scoutRole);
}

void SearchDisplay::HurrySearch()
{
    if (!ScoutBriefing::Hurry(scoutRole))
        Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    SetSearch(scoutRole);
}

void SearchDisplay::OnClickStaffMember() const
{
    if (Scout())
        Show::StaffProfile(Scout());
    else if (MyClub() && !ScoutBriefing::ScoutingLevelNeeded(*MyClub(), scoutRole))
        Show::StaffMarketForRole(scoutRole);
}

void ScoutedPlayersCard::SetupScoutedPlayers()
{
    View(*this)["rows"].Rows(ScoutBriefing::ReportsInProgress(), [](View row, const PlayerScoutReport& report) {
        Player* player = DataManager::Instance()->FindPlayer(report.playerID);
        const bool isOnPotential = report.reportType == PlayerScoutReportType::PotentialReport;
        row.Text(player->_playerName).OnClick([player] { Show::PlayerProfile(player); });
        row["caption"].Term(isOnPotential ? "ScoutPotentialDue" : "ScoutReportDue", DaysInWords(report.daysRemaining));
        row["face"].As<Avatar>().SetFromPlayer(player);
        row["position"]
            .Text(Player::GetExactRoleString(player->_position))
            .Tone(Utils::GetRoleColour(player->_position));
        row["rating"].Value(player->GetRoundedOverallRating());
    });
}
