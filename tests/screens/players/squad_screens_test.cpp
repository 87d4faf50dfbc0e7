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
