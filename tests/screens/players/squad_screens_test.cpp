#include "competitions/fixtures/fixture_manager.h"
#include "driven_test.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

using SquadScreens = DrivenTest;

TEST_F(SquadScreens, AgreeOnTheSquadsDepthWhateverWasThoughtOfThePlayersBefore)
{
    Play("career manager\n size 1280x800\n push #primary #answers/button until #advance");
    const auto depthOn = [this](const std::string& way) {
        for (Player* player : MyClub()->_squadController->_allPlayers)
            player->_squadStatus = SquadStatus::Reserves;
        const std::string seen = Play(way + "\n look"), label = "text \"Depth\"\n";
        const std::size_t at = seen.find(label);
        return at == std::string::npos ? "" : seen.substr(at + label.size(), sizeof "text \"00\"" - 1);
    };
    const std::string depth = depthOn("tap #squad");
    EXPECT_THAT(depth, testing::StartsWith("text \""));
    EXPECT_EQ(depthOn("tap #Overview"), depth);
    EXPECT_EQ(depthOn("tap #SquadReport"), depth);
}

TEST_F(SquadScreens, NameWhoIsBannedFromTheMatchThatHeIsMadeReadyFor)
{
    Play("career manager\n push #primary #answers/button until #advance\n do wear-out-squad");
    const CompetitionID cup = FixtureManager::GetNextFixtureForClub(MyClub())->_compID;
    for (const bool isBanned : {false, true})
    {
        if (isBanned)
            for (Player* player : MyClub()->_squadController->_allPlayers)
                MyClub()->AddSuspension(*player, cup, 1);
        const std::string word = isBanned ? "see Suspended\n" : "miss Suspended\n";
        Play("tap #preparation\n" + word + "back\n tap #more\n tap #Medical\n tap Treatments\n" + word + "tap #home");
    }
}
