#include "finance/board/board_expectations.h"
#include "finance/board/contract_verdict.h"
#include "finance/board/job_terms.h"
#include "finance/board/new_board.h"
#include "finance/board/season_review.h"
#include "messages/ticker_tape_list.h"
#include "money_world.h"
#include "squad/morale/user_morale_data.h"

#include <set>

using Board = MoneyWorld;

TEST_F(Board, SetsNextSeasonsTargetByTheLastTable)
{
    const struct
    {
        bool isUsers;
        int expected, rank, balance, next;
    } seasons[] = {
        {false, 10, 4, 0, 7},
        {false, 4, 9, 0, 6},
        {true, 10, 10, 0, 6},
        {true, 10, 2, 0, 2},
        {true, 10, 19, 0, 10},
        {true, 10, 10, -20'000'000, 12},
        {true, 18, 19, -20'000'000, 18},
    };
    DateManager::SetDate(Date(2027, 6, 4));
    for (const auto& season : seasons)
    {
        GiveUser(season.isUsers ? *club : *rival, UserRole::Chairman);
        club->_expectedRank = static_cast<std::int8_t>(season.expected);
        club->_leagueRank = static_cast<std::int8_t>(season.rank);
        accounts->_balance = season.balance;
        club->FinalWeeklyUpdate();
        EXPECT_EQ(club->_expectedRank, season.next) << &season - seasons;
    }
    EXPECT_EQ(GetExpectedFinishOptions(10, Country::England, 1), (std::vector{6, 10, 13, 17}));
    EXPECT_EQ(GetExpectedFinishOptions(1, Country::England, 1), (std::vector{1, 2, 5, 7}));
}

TEST_F(Board, HoldsNoFinishedSeasonAgainstItsNextTarget)
{
    GiveUser(*club, UserRole::Manager);
    club->_expectedRank = club->_leagueRank = 10;
    club->_leagueInfo.played = 38;
    DateManager::SetDate(Date(2027, 6, 4));
    EXPECT_TRUE(IsTargetUnderWay(*club) && HasReachedTarget(*club));

    club->FinalWeeklyUpdate();
    DateManager::SetDate(Date(2027, 6, 7));
    EXPECT_FALSE(HasReachedTarget(*club)) << "the board asks for more";
    EXPECT_FALSE(IsTargetUnderWay(*club));
}

TEST_F(Board, OffersOnlyTargetsThatDifferFromTheUsers)
{
    for (const auto& league : CompetitionManager::Leagues)
    {
        Club& any = *league->_teams.front();
        const auto targetAt = [&](int rank) { // by the worst place that meets it
            const ExpectedFinish target = Club::GetExpectedFinish(rank, league->_tier, league->_country);
            return Club::GetExpectedFinishLowerBound(target, league->_tier, league->_country);
        };
        const int last = league->GetTeamCount();
        for (int rank = 1; rank <= last; ++rank)
        {
            any._expectedRank = static_cast<std::int8_t>(rank);
            if (targetAt(rank) != targetAt(1))
            {
                EXPECT_LT(targetAt(GetRankOfBolderTarget(any)), targetAt(rank)) << league->Name() << ", " << rank;
            }
            EXPECT_EQ(HasHumblestTarget(any), targetAt(rank) == targetAt(last)) << league->Name() << ", " << rank;
            if (!HasHumblestTarget(any))
            {
                EXPECT_GT(targetAt(GetRankOfHumblerTarget(any)), targetAt(rank)) << league->Name() << ", " << rank;
            }
        }
    }
}

TEST_F(Board, FearsRelegationOnlyWhereSomebodyGoesDown)
{
    using enum CompetitionID;
    const std::set keepTheirClubs{MexicoLeague1, NetherlandsLeague2, BelgiumLeague2, ScotlandLeague3,
                                  USALeague2,    RoWLeague3,         RoELeague2};
    for (const auto& league : CompetitionManager::Leagues)
    {
        Club& last = *league->_teams.back();
        last._expectedRank = last._leagueRank = static_cast<std::int8_t>(league->GetTeamCount());
        const bool isInDanger = !keepTheirClubs.contains(league->_compID);
        EXPECT_EQ(last.GetExpectedFinish() == ExpectedFinish::AvoidRelegation, isInDanger) << league->Name();
        EXPECT_LT(last.GetExpectedFinishLowerBound(), last._leagueRank) << "a target that can be missed";
    }
}

TEST_F(Board, ScoresASeasonAndRemembersIt)
{
    GiveUser(*club, UserRole::Director);
    user->playingAnyClubMode = true;
    user->ClearCurrentClubRecords();
    DateManager::SetDate(Date(2027, 6, 4));
    for (const auto& [rank, score] : {std::pair(12, 10), {1, 21 + 24 + 15}, {13, 0}, {20, -5}})
    {
        club->_leagueRank = static_cast<std::int8_t>(rank);
        EXPECT_EQ(GetSeasonReviewScore(*club), score) << rank;
    }

    club->_leagueRank = 11;
    accounts->_netOtherIncome = accounts->_balance = 16'000'000;
    user->upgradesThisSeason[static_cast<int>(ConstructionType::medical)] = true;
    user->reviewScoreOneYearAgo = 7;
    EndOfSeasonReview(*club);
    EXPECT_EQ(user->reviewScoreOneYearAgo, 11 + 8 + 5 + 4);
    EXPECT_EQ(user->reviewScoreTwoYearsAgo, 7);
    EXPECT_TRUE(user->HitTargets && user->FinanceSuitableForJobOffers);

    DateManager::SetDate(Date(2028, 3, 15));
    user->ClearCurrentClubRecords();
    DateManager::SetDate(Date(2028, 6, 2));
    club->_leagueRank = 15;
    EndOfSeasonReview(*club);
    EXPECT_EQ(user->reviewScoreTwoYearsAgo, 7) << "who came in March isn't judged";
    EXPECT_FALSE(user->HitTargets);
    EXPECT_EQ(user->LastSeasonTargetRankDiff, -5);
}

TEST_F(Board, NeverPrefersAMissedTargetOfALatecomer)
{
    GiveUser(*club, UserRole::Director);
    user->playingAnyClubMode = true;
    DateManager::SetDate(Date(2027, 1, 20));
    user->ClearCurrentClubRecords();
    DateManager::SetDate(Date(2027, 6, 4));
    int scoreBelow = -5;
    for (int rank = 20; rank >= 1; --rank)
    {
        club->_leagueRank = static_cast<std::int8_t>(rank);
        EXPECT_GE(GetSeasonReviewScore(*club), scoreBelow) << rank;
        scoreBelow = GetSeasonReviewScore(*club);
    }
}

TEST_F(Board, DecidesTheUsersContractByScoreAndGoodwill)
{
    using Dialogue = TickerTapePanelType;
    const struct
    {
        int yearsLeft, wage, score;
        float goodwill;
        ContractVerdict verdict;
        bool hasChosenClub = false;
    } seasons[] = {
        {2, 1000, 15, 12, {Dialogue::EndSeasonContractDismiss, {20'000, -1, -1}}},
        {2, 1000, 15, 13, {Dialogue::EndOfSeasonBoardBenefit, {2, -1, -1}}},
        {2, 1000, 16, 0, {Dialogue::EndSeasonContractNoDeal, {2, -1, -1}}},
        {1, 1000, 32, 0, {Dialogue::ImprovedContractOffer, {32, 0, 2}}},
        {1, 1500, 32, 0, {Dialogue::EndSeasonContractNoDeal, {1, -1, -1}}}, // all that his agent can get
        {0, 1000, 24, 0, {Dialogue::ContractExpireNewDealOffer, {24, 1, 2}}},
        {0, 1000, 16, 0, {Dialogue::EndSeasonContractNewDeal, {-1, -1, -1}, true}},
        {0, 1000, 15, 14, {Dialogue::EndOfSeasonBoardBenefit1YearDeal, {15, 0, 1}, true}},
        {0, 1000, 15, 13, {Dialogue::EndSeasonExpireDismiss}},
        {2, 0, 25, 0, {Dialogue::ContractExpireNewDealOffer, {25, 2, 1}}, true},
        {2, 0, 24, 0, {Dialogue::EndSeasonContractNewDeal, {24, 2, 1}, true}, true},
        {2, 0, 16, 99, {Dialogue::EndSeasonExpireDismiss}, true},
    };
    GiveUser(*club, UserRole::Manager);
    for (const auto& season : seasons)
    {
        user->SignContract(season.yearsLeft);
        user->monthlyWage = season.wage;
        user->playingAnyClubMode = season.hasChosenClub;
        EXPECT_TRUE(ContractVerdict::Of(*club, season.score, season.goodwill, 0) == season.verdict)
            << &season - seasons;
    }

    user->playingAnyClubMode = false;
    user->SignContract(2);
    user->monthlyWage = 1200;
    user->winBonus = 250;
    user->hitTargetBonus = 20'000;
    EXPECT_EQ(ContractVerdict::Of(*club, 20, 0, 1).dialogue, Dialogue::ImprovedContractOffer);
    EXPECT_EQ(ContractVerdict::Of(*club, 20, 0, -1).dialogue, Dialogue::EndSeasonContractNoDeal)
        << "relegation has eaten up the rise";
}

TEST_F(Board, LooksAtMoreThanTheLeagueTargetAndWarnsInTime)
{
    using Dialogue = TickerTapePanelType;
    GiveUser(*club, UserRole::Coach);
    user->playingAnyClubMode = true;
    user->ClearCurrentClubRecords();
    club->_boardStyle = 5;
    DateManager::SetDate(Date(2027, 6, 4));
    for (const auto& [rank, verdict] :
         {std::pair(1, Dialogue::ContractExpireNewDealOffer), {12, Dialogue::EndSeasonExpireDismiss}})
    {
        TickerTapeList::ClearAllMessages();
        club->_leagueRank = static_cast<std::int8_t>(rank);
        for (const int month : {5, 6})
        {
            DateManager::SetDate(Date(2027, month, 4));
            EXPECT_EQ(IsUsersJobAtRisk(*club), verdict == Dialogue::EndSeasonExpireDismiss)
                << "he reads it a month before, and until then";
        }
        EndOfSeasonReview(*club);
        EXPECT_TRUE(user->HitTargets && TickerTapeList::IsTickerTapePending(verdict)) << rank;
        club->_leagueRank = static_cast<std::int8_t>(13 - rank);
        for (const int day : {5, 7})
        {
            DateManager::SetDate(Date(2027, 6, day));
            EXPECT_EQ(IsUsersJobAtRisk(*club), verdict == Dialogue::EndSeasonExpireDismiss) << "what is decided stands";
        }
    }

    TickerTapeList::ClearAllMessages();
    Club& last = *CompetitionManager::GetLeague(Country::Argentina, 1)->_teams.back();
    last._leagueRank = static_cast<std::int8_t>(last.GetCurrentLeague()->GetTeamCount());
    GiveUser(last, UserRole::Coach);
    user->playingAnyClubMode = false;
    user->SignContract(2);
    user->monthlyWage = 7000; // a dear man is kept
    DateManager::SetDate(Date(2027, 5, 4));
    EXPECT_TRUE(IsUsersJobAtRisk(last)) << "there is no division below";
}

TEST_F(Board, WarnsOfWhatClosingTheBooksWillCost)
{
    GiveUser(*club, UserRole::Director);
    user->playingAnyClubMode = true;
    DateManager::SetDate(Date(2026, 7, 1));
    user->ClearCurrentClubRecords();
    club->_boardStyle = 5;
    for (const int budget : {0, 30'000'000})
    {
        TickerTapeList::ClearAllMessages();
        club->_expectedRank = 10;
        club->_leagueRank = 7;
        accounts->_balance = -13'000'000; // not yet a weak club
        accounts->_transferBudget = budget;
        DateManager::SetDate(Date(2027, 5, 4));
        EXPECT_EQ(IsUsersJobAtRisk(*club), budget > 0);
        DateManager::SetDate(Date(2027, 6, 4));
        club->FinalWeeklyUpdate();
        EXPECT_EQ(IsUsersJobAtRisk(*club), budget > 0) << "so it has come";
    }
}

TEST_F(Board, PaysNoSigningOnBonusAfterAShortJob)
{
    const int full = GetSigningOnBonusCalc(*club, nullptr, 0);
    EXPECT_GE(full, 500);
    EXPECT_EQ(GetSigningOnBonusCalc(*club, rival, 180), 0);
    EXPECT_NEAR(GetSigningOnBonusCalc(*club, rival, 300), full / 2, 50);

    GiveUser(*rival, UserRole::Manager);
    user->ClearCurrentClubRecords();
    DateManager::SetDate(DateManager::gameDate.AddDays(100));
    GiveUser(*club, UserRole::Manager);
    user->ClearCurrentClubRecords();
    EXPECT_EQ(GetSigningOnBonusCalc(*club, nullptr, 0), 0);
}

TEST_F(Board, ChangesHandsWithNewMoneyButOnlyOnceInTheUsersJob)
{
    GiveUser(*club, UserRole::Director);
    rival->_financeController->_balance = -40'000'000;
    SetupNewBoard(*rival, 3);
    EXPECT_GE(rival->_financeController->_balance, -1'000'000);
    EXPECT_LE(rival->_financeController->_financialHealth, 3);

    user->SignContract(2);
    club->_boardStyle = 5;
    accounts->_initialTransferBudget = 8'000'000;
    for (int takeover = 0; takeover < 2; ++takeover)
    {
        engine::Random::Script({100, 0});
        SetupNewBoard(*club, -1);
        EXPECT_EQ(club->_boardStyle, 1);
        EXPECT_EQ(accounts->_transferBudget, 4'000'000);
    }
    engine::Random::Script({});
    EXPECT_EQ(user->userMoraleData.boardConfidenceInYou, 70);
}
