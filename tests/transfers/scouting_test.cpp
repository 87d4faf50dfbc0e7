#include "messages/ticker_tape_list.h"
#include "transfers/market_world.h"
#include "transfers/scouting/scouting_reach.h"

using Brief = UserPlayerSearchRequest;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace
{
class Scouting : public MarketWorld
{
protected:
    Scouting() { GiveUser(mine, UserRole::Director); }

    static Brief ForwardsToBuy()
    {
        Brief brief;
        brief._positions = {PlayingPosition::CF};
        brief._country = Country::England;
        brief._transferNotLoan = true;
        return brief;
    }
    /// Whom the head scout names in a whole search.
    std::vector<int> Finds(const Brief& brief)
    {
        TransferMarket::ClearShortlistedPlayers();
        TransferMarket::AddScoutSearch(&scout, brief);
        while (TransferMarket::DoesScoutSearchAlreadyExist(StaffType::HeadScout))
            TransferMarket::OutOfTransferWindowUpdate();
        return TransferMarket::GetShortlistedPlayerIDs();
    }
    /// A rating that the user's club attracts and its scouts look at.
    float OurClass() { return std::floor(mine.GetClubAttractiveness()) - 3; }

    Club &mine = AddTeam(), &other = AddTeam(66);
    Staff& scout = AddStaff(100, &mine, StaffType::HeadScout);
};
}

TEST_F(Scouting, NeedsNoIntroductionToAScoutWhoIsOnTheRoad)
{
    TickerTapeList::NewMessage(&scout, TickerTapePanelType::ScoutIntroduction, "", "ButtonOkay", 10);
    TransferMarket::AddScoutSearch(&scout, ForwardsToBuy());
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ScoutIntroduction));
}

TEST_F(Scouting, BringsNamesOnEveryThirdStepAndTheLast)
{
    for (int i = 0; i < 30; ++i)
        AddForward(&other, OurClass());
    const std::pair<float, std::vector<std::size_t>> cases[] = {
        {70, {0, 0, 7, 14}}, {80, {0, 10}}, {50, {0, 0, 2, 2, 2, 4, 6}}};
    for (const auto& [eye, names] : cases)
    {
        TransferMarket::ClearShortlistedPlayers();
        scout._attribute1 = eye;
        TransferMarket::AddScoutSearch(&scout, ForwardsToBuy());
        TransferMarket::AddScoutSearch(&scout, {}); // he is busy
        std::vector<std::size_t> found;
        while (TransferMarket::GetActiveScoutSearchCount(&scout) > 0)
        {
            TransferMarket::OutOfTransferWindowUpdate();
            found.push_back(TransferMarket::playerShortlist.Count());
        }
        EXPECT_EQ(found, names) << eye;
    }
    EXPECT_TRUE(data->FindPlayer(TransferMarket::GetShortlistedPlayerIDs().front())->PlayerScouted());
}

TEST_F(Scouting, KeepsToItsBrief)
{
    Player &veteran = AddForward(&other, OurClass(), 29), &leader = AddForward(&other, OurClass(), 28);
    Player &leaving = AddForward(&other, OurClass()), &prospect = AddForward(&other, 69, 21);
    Player& abroad = AddForward(&AddTeam(66, Country::Scotland), OurClass());
    AddForward(nullptr, OurClass());
    AddForward(&other, 50);
    AddListedForward(other, OurClass(), 1);
    leader._personality = 71;
    leaving._contractEndDate = Date(2027, 6, 30);
    const auto findsWith = [&](auto Brief::*criterion, auto value) {
        Brief brief = ForwardsToBuy();
        brief.*criterion = value;
        return Finds(brief);
    };
    EXPECT_THAT(findsWith(&Brief::_age, Brief::Age::Veteran), ElementsAre(veteran._pID));
    EXPECT_THAT(findsWith(&Brief::_age, Brief::Age::Prime), UnorderedElementsAre(leader._pID, leaving._pID));
    EXPECT_THAT(findsWith(&Brief::_mentalityAttributes, Brief::Character::Leader), ElementsAre(leader._pID));
    EXPECT_THAT(findsWith(&Brief::_contractStatus, Brief::Contract::Expiring), ElementsAre(leaving._pID));
    EXPECT_THAT(findsWith(&Brief::_country, Country::Scotland), ElementsAre(abroad._pID));
    EXPECT_THAT(findsWith(&Brief::_maxWage, 5'999), ElementsAre());
    EXPECT_THAT(findsWith(&Brief::_transferNotLoan, false), ElementsAre(prospect._pID));
    DateManager::SetDate(Date(2026, 9, 1));
    EXPECT_THAT(findsWith(&Brief::_transferNotLoan, false), ElementsAre());
}

TEST_F(Scouting, ReportsTakeTheirDaysAndCostByTheFacilities)
{
    using enum PlayerScoutReportType;
    Player &player = AddForward(&other, 70), &foreigner = AddForward(&AddTeam(70, Country::Spain), 70);
    TransferMarket::AddScoutReport(player._pID, PotentialReport, StaffType::HeadScout, 2);
    TransferMarket::AddScoutReport(foreigner._pID, ScoutReport, StaffType::HeadScout, 9);
    TransferMarket::UpdateScoutReports();
    EXPECT_FALSE(player.PlayerScouted());
    TransferMarket::UpdateScoutReports();
    EXPECT_TRUE(player.PlayerScouted() && player.CanSeePotential());
    EXPECT_EQ(TransferMarket::GetRemainingScoutingReportDuration(foreigner._pID, ScoutReport), 7);
    TransferMarket::ExpediteScoutingReport(foreigner._pID, ScoutReport);
    EXPECT_TRUE(foreigner.PlayerScouted() && !foreigner.CanSeePotential());

    for (const auto& [level, home] : {std::pair(0, 100), {1, 700}, {6, 200}})
    {
        mine._scoutingLevel = static_cast<std::int8_t>(level);
        EXPECT_EQ(TransferMarket::GetScoutReportCost(&player, StaffType::HeadScout), home);
        EXPECT_EQ(TransferMarket::GetScoutReportCost(&foreigner, StaffType::HeadScout), home + 200);
    }
}

TEST_F(Scouting, StaffRecommendPlayersOfTheirOwnField)
{
    Club& abroad = AddTeam(60, Country::Scotland, 3);
    AddStaff(101, &mine, StaffType::OverseasScout);
    Player& find = AddForward(&abroad, 70);
    AddForward(&abroad, 68);
    AddForward(&other, 70);
    Club& spanish = AddTeam(60, Country::Spain, 3);
    for (int i = 0; i < 9; ++i)
        AddForward(&spanish, 70)._countryID = Country::Brazil; // he wouldn't get a work permit
    DateManager::dayIndex = 49;
    TransferMarket::RecommendOverseasPlayer();
    EXPECT_THAT(TransferMarket::GetShortlistedPlayerIDs(), ElementsAre());
    DateManager::dayIndex = 50;
    const int fee = find._listedValue = find.GetGenericPlayerValuation();
    for (const auto& [funds, names] : {std::pair(fee / 2, 0u), {2 * fee, 1u}})
    {
        mine._financeController->_transferBudget +=
            funds - mine._financeController->GetProjectedSurplusDeficitWithThreshold(1, 1);
        TransferMarket::RecommendOverseasPlayer();
        EXPECT_EQ(TransferMarket::GetShortlistedPlayerIDs().size(), names);
    }
    EXPECT_THAT(TransferMarket::GetShortlistedPlayerIDs(), ElementsAre(find._pID));

    TransferMarket::playerShortlist[find._pID].listedBy = StaffType::Manager;
    TransferMarket::RecommendOverseasPlayer();
    DateManager::SetDate(DateManager::gameDate.AddDays(15));
    TransferMarket::UpdateShortListedPlayers();
    EXPECT_TRUE(TransferMarket::IsShortlisted(&find)) << "the manager's wish goes stale, the scout's advice doesn't";

    AddStaff(102, &mine, StaffType::U23Manager)._preferredFormation = FormationID::Preset_442;
    Player &free = AddForward(nullptr, 50, 18, 72), &employed = AddForward(&other, 50, 18, 72);
    AddForward(nullptr, 50, 18, 72).Retire();
    for (const auto& [inWindow, pick] : {std::pair(false, &free), {false, nullptr}, {true, &employed}, {true, nullptr}})
    {
        TransferMarket::ClearShortlistedPlayers();
        TransferMarket::FindU23PlayerToRecommend(inWindow);
        EXPECT_EQ(TransferMarket::GetShortlistedPlayerIDs(), pick ? std::vector<int>{pick->_pID} : std::vector<int>());
    }
}

TEST_F(Scouting, ReachesFurtherWithItsFacilitiesAndSoDoesTheMarketsList)
{
    Player& listed = AddListedForward(other, 60, 1);
    std::vector<Player*> free;
    for (const Country country : {Country::England, Country::Wales, Country::Spain, Country::Brazil, Country::China})
    {
        free.push_back(&AddForward(nullptr, 60));
        free.back()->_countryID = country;
    }
    AddForward(nullptr, 60).Retire();
    PlayerFilter filter;
    filter._interested = InterestedFilterStatus::NotInterested;
    filter._status = PlayerFilterStatus::Free;
    for (const auto& [level, known] : {std::pair(1, 1), {2, 2}, {4, 3}, {5, 4}, {6, 5}})
    {
        mine._scoutingLevel = static_cast<std::int8_t>(level);
        EXPECT_EQ(TransferMarket::GetAvailablePlayers(&filter), std::vector(free.begin(), free.begin() + known))
            << level;
    }
    filter._status = PlayerFilterStatus::All;
    filter._playingPosition = PlayingPosition::CF;
    filter.region = Country::England;
    EXPECT_THAT(TransferMarket::GetAvailablePlayers(&filter), ElementsAre(&listed, free[0]));
    free.push_back(&listed);
    EXPECT_EQ(TransferMarket::GetAvailablePlayers(nullptr), free);
}
