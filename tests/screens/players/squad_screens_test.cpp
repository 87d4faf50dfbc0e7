#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "driven_test.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/date_manager.h"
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

TEST_F(SquadScreens, NameWhoIsBannedFromTheNextMatchAndNobodyElse)
{
    Play("career manager\n push #primary #answers/button until #advance\n do wear-out-squad");
    Fixture& next = *FixtureManager::GetNextFixtureForClub(MyClub());
    std::tie(next._compID, next._fixtureType, next._round) =
        std::tuple(CompetitionID::EnglandCup1, FixtureType::DomCup, 1);
    for (const CompetitionID competition : {MyClub()->_currentLeague->_compID, next._compID})
    {
        for (Player* player : MyClub()->_squadController->_allPlayers)
            MyClub()->AddSuspension(*player, competition, 1);
        const std::string word = competition == next._compID ? "see Suspended\n" : "miss Suspended\n";
        Play("tap #preparation\n" + word + "back\n tap #more\n tap #Medical\n tap Treatments\n" + word);
        Play("tap #squad\n" + word + "tap #home");
    }
}

TEST_F(SquadScreens, TheAcademyOpensAtWhoMustSignOrLeaveThisSummerOrHasJustBeenPraised)
{
    Play("career chairman 2027-05-27\n size 1280x800\n push #primary #answers/button until #advance");
    const Player &boy = *YouthManager::GetFirstYearScholars().front(),
                 &leaver = *YouthManager::GetSecondYearScholars().front();
    const auto opensAt = [this] {
        const std::string page = Play("tap #more\n tap #Academy\n look\n flawless\n tap #home");
        return page.substr(page.find("#detail.body"));
    };
    EXPECT_THAT(opensAt(), testing::HasSubstr(leaver._playerName));
    DateManager::SetDate(Date(2027, July, 1));
    EXPECT_THAT(opensAt(), testing::HasSubstr(boy._playerName));

    Player& talent = *YouthManager::GetSecondYearScholars().back();
    talent._overall = 99;
    GameController::Instance()->CheckAcademyForFirstTeamPlayers();
    TickerTapeList::ShowNextMessage();
    const std::string page = Play("push \"Youth academy\" until @YouthAcademyPanel\n look");
    EXPECT_THAT(page.substr(page.find("#detail.body")), testing::HasSubstr(talent._playerName));
}
