#include "seasons/season_report.h"

#include "calendar/shipped_game.h"

using ReportOfSeasons = ShippedGame;

TEST_F(ReportOfSeasons, CountsErrorsAtItsTopAndFailsTheRun)
{
    const TemporaryFolder folder;
    const auto fault = DateManager::DateChanged.Subscribe([] {
        if (DateManager::gameDate == Date(2026, 12, 24))
            engine::Log::Error("An error that the test asked for");
    });
    EXPECT_FALSE(PlaySeasons(1, 1, folder.Path() / "report.json", std::nullopt));

    const auto report = nlohmann::ordered_json::parse(engine::Files::ReadText(folder.Path() / "report.json"));
    EXPECT_EQ(report.begin().key(), "errors");
    EXPECT_EQ(report.at("errors"), 1);
    const auto& matches = report.at("seasons").at(0).at("matches");
    EXPECT_GT(matches.at("simulated").at("played").get<int>() + matches.at("instant").at("played").get<int>(), 10000);
    EXPECT_EQ(matches.at("league").at("played"), 0) << "without a club of his own no league is played in full";
    EXPECT_GT(matches.at("simulated").at("substitutions"), matches.at("simulated").at("injuries"));
    for (const auto& league : report.at("seasons").at(0).at("leagues"))
        EXPECT_GT(league.at("topScorer").at("goals"), 5) << league.at("name");
}
