#include "engine/core/random.h"
#include "transfers/deals/borrowing_talks.h"
#include "transfers/talks_world.h"

class Borrowing : public TalksWorld
{
protected:
    using enum BorrowingTalks::LoanNegState;

    Player& AddTheirs(SquadStatus status, float rating = 68)
    {
        Player& player = AddForward(&theirs, rating, status == SquadStatus::Prospects ? 19 : 26);
        player._squadStatus = status;
        return player;
    }
    const std::vector<LoanAgreement>& Agreements() const { return user->loanAgreementManager.loanAgreements; }
};

TEST_F(Borrowing, AProspectCostsMoreForHalfASeasonAndMostInJanuary)
{
    Player& prospect = AddTheirs(SquadStatus::Prospects);
    engine::Random::Seed(1);
    const float estimate = Utils::RoundFigure(prospect.GetWageEstimateForClub(&mine, false));
    const float wage = std::min(estimate + (6'000 - estimate) / 6, 18'000.0f);

    engine::Random::Seed(1);
    BorrowingTalks summer(prospect);
    ASSERT_EQ(summer.options.size(), 2u);
    EXPECT_EQ(summer.options[0].wage, Utils::RoundFigure(1.25f * wage));
    EXPECT_EQ(summer.options[1].wage, Utils::RoundFigure(wage));
    EXPECT_EQ(summer.options[1].loanType, LoanType::standard);

    DateManager::SetDate(Date(2027, 1, 10));
    engine::Random::Seed(1);
    const BorrowingTalks winter(prospect);
    ASSERT_EQ(winter.options.size(), 1u);
    EXPECT_GT(winter.options[0].wage, summer.options[0].wage);
    EXPECT_EQ(winter.options[0].expiry, Date(2027, 6, 7));
}

TEST_F(Borrowing, OnlyTheLongLoanBringsAnOptionToBuy)
{
    for (const bool isLong : {false, true})
    {
        Player& player = AddTheirs(SquadStatus::Reserves);
        BorrowingTalks talks(player);
        Listen(talks);
        ASSERT_EQ(talks.negState, loanTermQuestion);
        isLong ? talks.OnLongterm() : talks.OnShortTerm();
        const int shownWage = talks.options.front().wage;
        talks.OnAcceptOption1();
        talks.OnAcceptOption1();
        Listen(talks);

        EXPECT_EQ(talks.ending, Talks::Ending::Back);
        EXPECT_TRUE(player.IsOnLoan() && player.GetClub() == &mine && player._canRecallFromLoan);
        EXPECT_EQ(player.Wage(), shownWage);
        EXPECT_EQ(player._loanExpiryMonth, isLong ? 6 : 12);
        ASSERT_EQ(Agreements().size(), isLong ? 1u : 0u);
    }
    EXPECT_FALSE(Agreements().front().agreementAccepted);
}

TEST_F(Borrowing, AnObligationIsAgreedOnlyOnTheTermsThatTheAgentShowed)
{
    Player& player = AddTheirs(SquadStatus::Surplus, 76);
    player.TransferListPlayer(player.GetGenericPlayerValuation());
    for (const bool accepts : {false, true})
    {
        BorrowingTalks talks(player);
        Listen(talks);
        ASSERT_EQ(talks.negState, showOffers);
        talks.OnAcceptOption1();
        talks.OnAcceptOption1(); // while the agent still speaks
        Listen(talks);
        ASSERT_EQ(talks.negState, showObligationToBuyTerms);
        EXPECT_TRUE(player.GetClub() == &theirs && Agreements().empty());

        LoanAgreement shown = *talks.loanAgreement;
        accepts ? talks.OnAcceptOption1() : talks.Leave();
        shown.AcceptedAgreement();
        EXPECT_EQ(Agreements(), accepts ? std::vector{shown} : std::vector<LoanAgreement>{});
        EXPECT_EQ(player.GetClub(), accepts ? &mine : &theirs);
    }
    EXPECT_FALSE(player._canRecallFromLoan);

    Player& prospect = AddTheirs(SquadStatus::Prospects, 76);
    prospect.TransferListPlayer(prospect.GetGenericPlayerValuation());
    const BorrowingTalks::Option season = BorrowingTalks(prospect).options.back();
    EXPECT_TRUE(season.loanType == LoanType::ObligationToBuy && !season.canRecall) << "whoever is sold stays";
}

TEST_F(Borrowing, ALoanWhosePlayerWindowOrPlaceHasGoneIsRefused)
{
    Club& third = AddTeam();
    const auto borrow = [](Club& club, Player& player) {
        club._squadController->Loan(&player, 1'000, true, LoanType::standard, 6, nullptr);
    };
    const std::pair<const char*, std::function<void(Player&)>> mishaps[] = {
        {"DealOffPersonGone", [&](Player& player) { borrow(third, player); }},
        {"DealOffWindowShut", [](Player&) { DateManager::SetDate(Date(2026, 9, 2)); }},
        {"DealOffNoLoanPlace",
         [&](Player&) {
             while (mine._squadController->CanLoan())
                 borrow(mine, AddTheirs(SquadStatus::Reserves));
         }},
    };
    for (const auto& [reason, happen] : mishaps)
    {
        DateManager::SetDate(Date(2026, 7, 20));
        Player& player = AddTheirs(SquadStatus::Surplus);
        BorrowingTalks talks(player);
        Listen(talks);
        happen(player);
        talks.OnAcceptOption1();
        ExpectWords(talks);
        EXPECT_EQ(talks.refusal.term, reason);
        EXPECT_TRUE(player.GetClub() != &mine && Agreements().empty());
    }
}
