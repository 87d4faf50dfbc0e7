#include "driven_test.h"
#include "finance/finance_controller.h"
#include "messages/dialogues/dialogues.h"
#include "show/career.h"
#include "show/players.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/world_search.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using PlayerProfileScreen = DrivenTest;

TEST_F(PlayerProfileScreen, FollowsAPlayerWhoIsLentSoldAndRetiredWhileItIsOpen)
{
    Play("career manager\n push #primary #answers/button until #advance");
    Player& player = Sample::OwnPlayer();
    SquadController& rivals = *Sample::OtherClub()._squadController;
    const auto thenSee = [&](const std::string& lines) {
        Dialogues::OnPlayerDataChange.Raise();
        Play("wait 0.5\n push #answers/button until #tabs\n" + lines);
    };
    Show::PlayerProfile(&player);
    thenSee("tap Contract\n see #release");

    rivals.Loan(&player, player.Wage(), true, LoanType::standard, kToEndOfSeason, nullptr);
    thenSee("see Recall from loan\n miss #release");
    rivals.Hire(&player, player.Wage(), 1'000'000, 3, 0);
    thenSee("see #approach\n miss #renew");
    rivals.ReleasePlayer(&player, false, nullptr, 0);
    player.Retire();
    thenSee("see Retired\n miss #approach\n miss #star\n flawless");
}

TEST_F(PlayerProfileScreen, LeadsToHisClubPastAllThatLiesBelow)
{
    Play("career manager\n push #primary #answers/button until #advance");
    Player& player = Sample::OtherPlayer();
    Show::ClubOverview(player.GetClub());
    Show::PlayerProfile(&player);
    Play("wait 0.5\n tap Contract\n tap #club\n see @SquadList_Panel");
}

TEST_F(PlayerProfileScreen, SignsAFreeAgentOnTheTermsThatItShows)
{
    Play("screen PlayerInfo_Panel:free\n tap Contract\n wait 1"); // the offer comes under the same finger
    const std::string offer = Play("look");
    const std::vector<Player*>& squad = Sample::OwnClub()._squadController->GetPlayers();
    const std::vector<Player*> before = squad;
    Play("tap #buy\n miss @PlayerInfo_Panel\n until has joined");

    ASSERT_EQ(squad.size(), before.size() + 1);
    const Player* signing =
        *std::ranges::find_if(squad, [&](Player* each) { return !std::ranges::count(before, each); });
    EXPECT_THAT(offer, testing::HasSubstr("deal on " + Utils::GetFormattedCurrency(signing->Wage()) + " a week"));
}

TEST_F(PlayerProfileScreen, WhoPaysForAHearingHearsAtOnceWhatFollows)
{
    Play("career coach 2026-07-06\n push #primary #answers/button until #advance");
    User()._directorsPoints = 50;
    MyClub()->_financeController->_transferBudget = 50'000'000; // or the director can't afford anybody
    using Answer = Player::ClubApproachResponse;
    const std::vector<Player*> doubters = PlayersWho([](Player& he) {
        return he.GetClub() && he.GetClub() != MyClub() && !he.IsOnLoan() && !he.IsTransferLocked() &&
               he.GetApproachResponseForRole(MyClub()) == Answer::Persuadable &&
               GetClubResponseToApproach(&he, MyClub()) != Answer::NotInterested;
    });
    ASSERT_FALSE(doubters.empty());
    Show::PlayerProfile(*std::ranges::min_element(doubters, {}, &Player::GetGenericPlayerValuation));
    Play("wait 0.5\n tap #approach\n wait 0.5\n see His agent could talk him round\n tap Yes\n wait 1\n see "
         "@TickerTapePopUp");
}

TEST_F(PlayerProfileScreen, SaysOfHisRoleWhatTheRulesGoByWhereverTheManagerWouldPlayHim)
{
    Play("career manager\n push #primary #answers/button until #advance\n size 1280x800");
    Sample::OwnClub().GetStaffMember(StaffType::Manager)->_preferredFormation = FormationID::Preset_442;
    std::vector<Player*> forwards = Sample::OwnClub()._squadController->GetPlayers();
    std::erase_if(forwards, [](Player* he) { return he->_position != PlayingPosition::CF; });
    for (Player* forward : forwards)
    {
        forward->_position = PlayingPosition::RW; // which the formation lacks
        forward->_secondaryPosition = PlayingPosition::CF;
    }
    Player& winger = **std::ranges::max_element(forwards, {}, &Player::GetRoundedOverallRating);
    winger._squadStatus = SquadStatus::Surplus;
    ASSERT_EQ(std::ranges::count(SquadAdvice(Sample::OwnClub())._wantedPlayers, &winger), 1);
    Show::PlayerProfile(&winger);
    Play("wait 0.5\n see isn't in the club's plans");
}

TEST_F(PlayerProfileScreen, SellsNoNewsOfAYoungsterWhoHasStoppedGrowing)
{
    Play("career director\n push #primary #answers/button until #advance\n size 1280x800");
    Player& youngster =
        *PlayersWho([](Player& he) {
             return he.GetClub() && he.GetClub() != MyClub() && he.GetAge() < 23 && !he.CanSeePotential();
         }).front();
    for (const auto& [growth, worth] : {std::pair(0.5f, "how far he could still go"), std::pair(1.0f, "nothing new")})
    {
        youngster._cumulativeGrowth = growth;
        Show::PlayerProfile(&youngster);
        Play(std::string("wait 0.5\n see ") + worth + "\n back");
    }
}

TEST_F(PlayerProfileScreen, WagesThatItHidesAreNotOnARivalsCardsEither)
{
    Play("career manager\n push #primary #answers/button until #advance\n size 1280x800");
    Sample::OwnClub()._scoutingLevel = 1;
    Show::SquadOfClub(&Sample::OtherClub());
    Play("wait 0.5\n tap #ByRole\n flawless");

    // Only those on whom the scouts have reported show theirs.
    const std::string cards = Play("look");
    int hidden = 0;
    for (const Player* rival : Sample::OtherClub()._squadController->GetPlayers())
        if (const std::size_t at = cards.find(rival->_playerName + " |"); at != std::string::npos) // in sight
        {
            const bool isHidden = cards.find("? a week", at) < cards.find('\n', at);
            EXPECT_NE(isHidden, rival->PlayerScouted()) << rival->_playerName;
            hidden += isHidden;
        }
    EXPECT_GT(hidden, 0);
}
