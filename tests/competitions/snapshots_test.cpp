#include "competitions/snapshots.h"

#include "competitions/league_world.h"
#include "messages/news_lines.h"
#include "messages/social_media_news.h"
#include "transfers/transfer_market.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
class AtAGlance : public LeagueWorld
{
protected:
    AtAGlance()
    {
        StartNewGame();
        CompetitionManager::UpdateClubRanks();
        table = CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable();
    }
    std::vector<Club*> table;
};
}

TEST_F(AtAGlance, TheTableIsCutAroundTheUsersClub)
{
    EXPECT_EQ(Snapshots::OfLeague(Country::Count, 0, 30).clubs, table) << "without a club, his country's best";
    for (const auto& [rank, rows, first] : {std::tuple(1, 5, 1), {10, 5, 8}, {20, 5, 16}, {2, 4, 1}, {10, 4, 9}})
    {
        GiveUser(*table[rank - 1], UserRole::Manager);
        MyClub()->SetCurrentRank(21 - rank); // last season's, until its first match
        const Snapshots::Table cut = Snapshots::OfLeague(Country::Count, 0, rows);
        EXPECT_EQ(cut.firstPosition, first) << rank;
        EXPECT_EQ(cut.clubs, std::vector(table.begin() + first - 1, table.begin() + first - 1 + rows)) << rank;
    }
    EXPECT_EQ(Snapshots::OfLeague(Country::England, 1, 5).firstPosition, 1);
}

TEST_F(AtAGlance, TheNextMatchDayIsShownFromTwoDaysBeforeIt)
{
    const League& league = *CompetitionManager::GetLeague(Country::England, 1);
    FixtureManager::Fixtures season = FixtureManager::GetAllFixturesForCompetition(league._compID);
    const Date first = std::ranges::min(season, {}, &Fixture::GetMatchDate)->GetMatchDate();
    for (const int daysBefore : {3, 2, 0})
    {
        DateManager::SetDate(first.AddDays(-daysBefore));
        const std::vector<Fixture*> shown = Snapshots::OfMatchDay(league);
        EXPECT_EQ(shown.empty(), daysBefore == 3);
        for (const Fixture* match : shown)
            EXPECT_EQ(match->GetMatchDate(), first);
    }
}

TEST_F(AtAGlance, ResultsFillUpWhereFixturesRunOut)
{
    const auto played = [&] {
        const std::vector<Fixture*> shown = Snapshots::OfFixtures(*table[0], 4);
        EXPECT_EQ(shown.size(), 4u);
        EXPECT_TRUE(std::ranges::is_sorted(shown, {}, &Fixture::GetMatchDate));
        return std::ranges::count(shown, true, &Fixture::_played);
    };
    EXPECT_EQ(played(), 0);
    PlayUntil(Date(2026, 10, 1));
    EXPECT_EQ(played(), 1);
    PlaySeason();
    EXPECT_EQ(played(), 4);
}

TEST_F(AtAGlance, TheNewsTellOfTheLastFiveDaysMoves)
{
    const Date today(2026, 10, 20);
    DateManager::SetDate(today);
    const auto move = [&](int id, int daysAgo, int fee, int loanEnds = 0) {
        Player& player = AddPlayer(id, table[1]);
        player._loanExpiryMonth = static_cast<std::int8_t>(loanEnds);
        TransferMarket::globalTransferHistory.emplace_back().AddTransfer(&player, today.AddDays(-daysAgo), table[0],
                                                                         table[1], fee);
    };
    move(1, 6, 500'000);
    move(2, 5, 500'000);
    move(3, 0, TransferHistory::PreContract);
    move(4, 0, TransferHistory::Loan, 11);
    move(5, 0, TransferHistory::Loan, 1);
    EXPECT_THAT(NewsLines::OfTransfers(),
                ElementsAre(HasSubstr("£500,000"), HasSubstr("a month's loan"), HasSubstr("a short loan")));

    // Who comes out of the user's academy steps up there, and nowhere else.
    TransferMarket::ClearGlobalTransferHistory();
    GiveUser(*table[0], UserRole::Manager);
    Player& scholar = AddPlayer(6, nullptr);
    scholar._lastClubID = Player::kSecondYearScholar;
    for (Club* club : {table[0], table[1]})
        TransferMarket::globalTransferHistory.emplace_back().AddTransfer(&scholar, today, nullptr, club, 0);
    EXPECT_THAT(NewsLines::OfTransfers(), ElementsAre(HasSubstr("steps up"), HasSubstr("free transfer")));
    scholar.SetAsUserYouth(2);
    table[1]->_squadController->Hire(&scholar, 500, 300'000, 4, -1);
    EXPECT_THAT(SocialMediaNews::GetNewsFeed().back().GetNews(), HasSubstr("from " + table[0]->_clubName));
}

TEST_F(AtAGlance, TheNewsOfACupDayKeepToThatCup)
{
    const auto all = FixtureManager::GetAllFixtures();
    Fixture& tie =
        **std::ranges::find_if(all, [](const Fixture* match) { return match->IsCup() && match->HasClubs(); });
    DateManager::SetDate(tie.GetMatchDate());
    GiveUser(*tie._homeTeam, UserRole::Manager);
    controller->_todaysFixture = &tie;
    tie._played = true;
    tie._homeScore = 1 + (tie._homePenalties = 3);
    tie._awayScore = 1 + (tie._awayPenalties = 4);

    const std::vector<std::string> lines = NewsLines::OfResults();
    EXPECT_EQ(lines.at(0), CompetitionManager::GetCompetitionName(tie._compID));
    EXPECT_EQ(lines.size(),
              1 + FixtureManager::GetFixturesForCompetitionForDate(tie._compID, tie.GetMatchDate()).size());
    EXPECT_THAT(lines, testing::Contains(fmt::format("{0} 1 – 1 {1} ({1} win 4 – 3 on penalties)",
                                                     tie._homeTeam->_clubName, tie._awayTeam->_clubName)));
}
