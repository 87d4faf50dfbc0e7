#include "finance/finance_controller.h"
#include "world/small_world.h"
#include "world/util/utils.h"

using enum PlayingPosition;

class PlayerCareer : public SmallWorld
{
protected:
    Club& RatedClub(int id, int rating, int wageBudget = 40'000'000)
    {
        Club& club = AddClub(id);
        club._clubRating = rating;
        club._financeController->_wageBudget = wageBudget;
        club._financeController->_financialHealth = 3;
        return club;
    }
};

TEST_F(PlayerCareer, MatchRatingsRewardEachRoleForItsWork)
{
    using enum Player::MatchRatingEvent;
    struct Case
    {
        PlayerRole role;
        int before;
        Player::MatchRatingEvent event;
        int after;
    };
    Player& player = AddPlayer(1, nullptr);
    for (const Case& c : {
             Case{PlayerRole::Forward, 850, Goal, 925},
             Case{PlayerRole::Forward, 925, Goal, 950},
             Case{PlayerRole::Defender, 905, FailedPass, 903},
             Case{PlayerRole::Midfielder, 650, RedCard, 450},
             Case{PlayerRole::Midfielder, 450, RedCard, 400},
             Case{PlayerRole::GoalKeeper, 650, Conceded, 570},
             Case{PlayerRole::Forward, 650, Conceded, 650},
             Case{PlayerRole::Forward, 650, Foul, 640},
             Case{PlayerRole::None, 650, Goal, 650},
         })
    {
        player._lastActiveRole = c.role;
        player.ForceSetMatchRating(c.before);
        player.AdjustMatchRating(c.event);
        EXPECT_EQ(player._matchRating[0], c.after) << static_cast<int>(c.event);
    }
    player.ForceSetMatchRating(700);
    player.NewMatchRating();
    EXPECT_EQ(player.GetAverageMatchRatingString(), "6.7");
}

TEST_F(PlayerCareer, AMatchIsWrittenIntoSeasonAndCareer)
{
    for (const PlayingPosition position : {GK, CF})
    {
        Player& player = AddPlayer(1, &AddClub(1), position);
        player._lastClubMatchStartTime = 4200;
        player._lastMatchStats._goals = 2;
        player._lastMatchStats._fouls = 3;
        player._lastMatchStats._redCards = 1;
        player.UpdateSeasonStats(true, false, 5400);
        player.IncrementCleanSheetsStat();
        EXPECT_EQ(player._seasonStats._leagueGoals, 2);
        EXPECT_EQ(player._seasonStats._subbedOn, 1);
        EXPECT_EQ(player._careerStats._redCards, 1);
        // A goalkeeper's fouls are his clean sheets, and nothing else is counted there.
        EXPECT_EQ(player._seasonStats._fouls, position == GK ? 1 : 3);

        player.ClearLastMatchStats();
        player.UpdateSeasonStats(false, false, 5400); // on the bench
        EXPECT_EQ(player._seasonStats._matchesPlayed, 1);
        player.NewSeason();
        EXPECT_EQ(player._seasonStatsHistorical._goals, position == GK ? 1 : 2);
        EXPECT_EQ(player._seasonStats._matchesPlayed, 0);
    }
}

TEST_F(PlayerCareer, ANewGameGivesEverybodyAPastThatFits)
{
    Club& club = RatedClub(1, 70);
    for (int i = 0; i < 200; ++i)
    {
        Player& veteran = AddPlayer(1, &club, i % 2 ? CF : GK, 70, 30);
        veteran._personality = 80;
        veteran._behaviour = 95;
        veteran._aggression = 20;
        veteran.ResetCareerStats();
        EXPECT_GE(veteran._careerStats._matchesPlayed, 396);
        EXPECT_LE(veteran._careerStats._matchesPlayed, 548);
        EXPECT_EQ(veteran._careerStats._redCards, 0); // a gentle player has none, never 254
        EXPECT_LT(veteran._seasonStatsHistorical._matchesPlayed, 70);
        EXPECT_LE(veteran._careerStats._assists, veteran._position == GK ? 0 : 100);
        if (veteran._position == CF) // a good striker scores more than a goal in four matches
        {
            EXPECT_GT(4 * veteran._careerStats._goals, veteran._careerStats._matchesPlayed);
        }
    }
    Player& boy = AddPlayer(2, &club, CF, 60, 17);
    boy._careerStats._goals = 9;
    boy.ResetCareerStats();
    EXPECT_EQ(boy._careerStats._goals, 0);
}

TEST_F(PlayerCareer, ManagersChooseByHabit)
{
    Player& fresh = AddPlayer(1, nullptr, CM, 70, 30);
    Player& sharp = AddPlayer(2, nullptr, CM, 70, 24);
    fresh._fitness = 99;
    fresh._matchSharpness = 55;
    sharp._fitness = 80;
    sharp._matchSharpness = 95;
    fresh._statModifier = sharp._statModifier = 1;
    sharp._matchRating[0] = 850;
    const auto prefersSharp = [&](SelectionPreference habit) {
        return sharp.GetSelectionRating({10, 14}, habit) > fresh.GetSelectionRating({10, 14}, habit);
    };
    EXPECT_FALSE(prefersSharp(SelectionPreference::Default));
    EXPECT_FALSE(prefersSharp(SelectionPreference::RestPlayers));
    EXPECT_FALSE(prefersSharp(SelectionPreference::RaiseSharpness));
    sharp._dob = Date(2007, 1, 1);
    EXPECT_TRUE(prefersSharp(SelectionPreference::Tinkerer));

    sharp._dominantFoot = Side::Left;
    const auto score = [&](std::uint8_t x) { return sharp.GetSelectionRating({x, 14}, SelectionPreference::None); };
    EXPECT_EQ(score(7) - score(8), 100);

    sharp._activeRating = 0;
    EXPECT_EQ(sharp.GetActiveRating(), 70);
    EXPECT_EQ(sharp.GetDefense(true, 2), 95);
    EXPECT_EQ(Player::GetDefenseWeighting(0), Player::GetDefenseWeighting(7));
    EXPECT_EQ(Player::GetAttackWeighting(30), 100);
}

TEST_F(PlayerCareer, WagesRiseWithQuality)
{
    struct Case
    {
        float overall;
        int wage;
    };
    Player& player = AddPlayer(1, nullptr);
    for (const auto [overall, wage] : {Case{40, 250}, Case{70, 3200}, Case{82, 60'000}, Case{95, 120'000}})
    {
        player._overall = overall;
        EXPECT_EQ(player.GetMinimumWage(), wage) << overall;
    }
    EXPECT_EQ(Player::RoundWage(1025, 0), 1000);
    EXPECT_EQ(Player::RoundWage(1075, 0), 1100);

    // The same player costs more where he improves the team, and always his minimum.
    Club& small = RatedClub(1, 60);
    Club& big = RatedClub(2, 80);
    player._overall = 70;
    EXPECT_GT(player.GetWageEstimateForClub(&small, false), player.GetWageEstimateForClub(&big, false));
    int agent = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(&small, agent, least);
    EXPECT_GE(least, player.GetMinimumWage());
    EXPECT_GE(agent, player.GetMinimumWage());
}

TEST_F(PlayerCareer, ContractsRunToTheEndOfJune)
{
    Club& club = RatedClub(1, 75);
    Player& player = AddPlayer(1, &club, CM, 70.9f, 25);
    player.InitialiseContract();
    EXPECT_EQ(player.GetContractExpiry(), Date(2028, 6, 30));
    EXPECT_EQ(player.GetDaysToContractDeadline(), 110);
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::UnderContract);
    player.SetContract(Date(2025, 7, 1), Date(2027, 5, 30));
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::Expiring);
    DateManager::gameDate = Date(2027, 4, 1);
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::WontRenew);
    GiveUser(club, UserRole::Manager);
    EXPECT_EQ(player.GetDaysToContractDeadline(), 0);
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::Expiring);

    player.SetClub(nullptr);
    EXPECT_EQ(player.GetRemainingContractDays(), 0);
    EXPECT_EQ(player.GetTimeInJob(), -1);
    EXPECT_EQ(player._lastClubID, 1);
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::FreeAgent);
}

TEST_F(PlayerCareer, LoansAndListsExcludeEachOther)
{
    Player& player = AddPlayer(1, &AddClub(1));
    player.BlockTransfers();
    player.TransferListPlayer(1'000'000);
    EXPECT_FALSE(player.IsTransferListed());
    player.LoanOut();
    EXPECT_TRUE(player.IsOnLoan() && player.IsTransferLocked());
    player.RemoveFromLoan();
    EXPECT_TRUE(!player.IsOnLoan() && player.IsTransferLocked());
    player.ResetPlayerTransferState();
    player.TransferListPlayer(1'000'000);
    EXPECT_TRUE(player.IsTransferListed());

    DateManager::gameDate = Date(2026, 9, 10);
    player._loanExpiryMonth = 2;
    EXPECT_EQ(player.GetLoanExpiryDate(), Date(2027, 2, 28));
    player._loanExpiryMonth = 12;
    EXPECT_EQ(player.GetLoanExpiryDate(), Date(2026, 12, 31));
}

TEST_F(PlayerCareer, PricesFollowStatusAgeAndContract)
{
    Club& club = RatedClub(1, 70);
    Player& player = AddPlayer(1, &club, CM, 72, 25);
    EXPECT_EQ(player.GetMinTransferFee(false), 72 * 20'000 * 6); // the squad isn't sorted yet
    player._squadStatus = SquadStatus::FirstString;
    const int price = player.GetMinTransferFee(false);
    EXPECT_GT(price, player.GetMinTransferFee(true));
    EXPECT_GT(player.GetGenericPlayerValuation(), 5'000'000);

    player._squadStatus = SquadStatus::Surplus;
    EXPECT_LT(player.GetMinTransferFee(false), price);
    player._squadStatus = SquadStatus::FirstString;
    player._dob = Date(1991, 1, 1);
    EXPECT_LT(player.GetMinTransferFee(false), price / 2);

    player.TransferListPlayer(1'000'000);
    EXPECT_LE(player.GetMinFeeThatTheClubWillAccept(false), 1'000'000);
    player._listedValue = 100;
    EXPECT_EQ(player.GetMinFeeThatTheClubWillAccept(true), 20'000);

    Player& free = AddPlayer(2, nullptr);
    EXPECT_EQ(free.GetGenericPlayerValuation(), 0);
    EXPECT_EQ(free.GetMinTransferFee(false), 0);
}

TEST_F(PlayerCareer, AnApproachIsHeardOnlyWhenItMayBe)
{
    using enum Player::ClubApproachResponse;
    Club& club = RatedClub(1, 70);
    GiveUser(club, UserRole::Manager);
    Player& player = AddPlayer(1, &RatedClub(2, 70), CM, 94);
    EXPECT_EQ(player.GetApproachResponseForRole(nullptr), NotInterested);
    EXPECT_EQ(player.GetApproachResponseForRole(&club), NotInterested);
    user->paidToApproachPlayer = 1;
    EXPECT_EQ(player.GetApproachResponseForRole(&club), Interested);
    player.BlockTransfers();
    EXPECT_EQ(player.GetApproachResponseForRole(&club), NotInterested);
}
