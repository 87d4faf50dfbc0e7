#include "finance/season_projection.h"
#include "goals/targets_controller.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/talks/contract_talks.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/player_approach.h"
#include "transfers/talks_world.h"

/// The user talks terms with an agent.
class Contracts : public TalksWorld
{
protected:
    using enum ContractTalks::WageOfferState;

    /// Over two years he wants a twentieth less than his minimum.
    int WantedBy(Staff& person, StaffType role)
    {
        int demand = 0, minimum = 0;
        person.GetNewMinimumAndAgentDemands(&mine, role, demand, minimum);
        return Utils::RoundFigure(0.95f * minimum);
    }
    static void Propose(ContractTalks& talks, int wage, int term = 2)
    {
        Listen(talks);
        talks.wage.amount = wage;
        talks.term.amount = term;
        talks.OnAccept();
        ExpectWords(talks);
    }
    static int WageNamedAsAvailable(const ContractTalks& talks)
    {
        std::string figure = talks.AvailableWagesText().Text();
        std::erase_if(figure, [](char each) { return each < '0' || each > '9'; });
        return std::stoi(figure);
    }
    static int Confidence() { return Utils::GetAgentConfidenceInYou(PlayStyle::Possession); }
    Staff& AddCoach(Club* club, int rating = 69) { return AddStaff(++lastStaff, club, StaffType::HeadCoach, rating); }

    int lastStaff = 100;
};

TEST_F(Contracts, TheAgentAnswersByWhatTheOfferIsWorthAndRemembersIt)
{
    struct Case
    {
        float share;
        int term, confidence;
        ContractTalks::WageOfferState answer;
        int confidenceOnLeaving;
    };
    for (const auto& [share, term, confidence, answer, after] : {
             Case{0.7f, 2, 70, ultimatum, 30},
             {0.82f, 2, 70, improveWageOffer, 60},
             {0.82f, 2, 45, ultimatumThreshold, 35},
             {0.95f, 2, 70, finalOffer, 30},
             {2, 1, 70, increaseTerm, 70},
             {1, 2, 50, feeAgreed, 90},
         })
    {
        Utils::SetAgentConfidenceInYou(PlayStyle::Possession, confidence);
        Staff& coach = AddCoach(nullptr);
        const int wanted = WantedBy(coach, StaffType::HeadCoach);
        ContractTalks talks(coach, StaffType::HeadCoach);
        Propose(talks, ContractTalks::RoundWage(share * wanted), term);
        EXPECT_EQ(talks.currentState, answer) << share;
        EXPECT_TRUE(talks.isAdjustable || talks.GetActualWageOffer() >= wanted) << share;
        EXPECT_EQ(talks.signingOnFeeAmount.amount, 0);
        talks.Leave();
        EXPECT_EQ(Confidence(), after) << share;
        EXPECT_EQ(coach.GetClub() == &mine, answer == feeAgreed) << share;
    }
}

TEST_F(Contracts, AnAgentWhoseLastWordIsDearerThanHisFirstSaysSo)
{
    Player& free = AddForward(nullptr, 68);
    int demand = 0, minimum = 0;
    free.GetNewMinimumAndAgentDemands(&mine, demand, minimum);
    ContractTalks talks(free);
    Propose(talks, ContractTalks::RoundWage(0.96f * minimum), 3);
    ASSERT_EQ(talks.currentState, finalOffer);
    ASSERT_GT(talks.GetActualWageOffer(), demand);
    EXPECT_EQ(talks.line.front().term, "AgentFinalOfferDearer");
    EXPECT_THAT(talks.agentDemandsText.Text(), testing::HasSubstr(Cash(talks.GetActualWageOffer())));
    EXPECT_EQ(talks.Caution().term, "TalksLeavingCostsTrust");

    // Who leaves has lost some of his trust, and no more.
    talks.Leave();
    EXPECT_NE(PlayerApproach::Standing(free).term, "DealBrokenOff");
    ContractTalks again(free);
    Listen(again);
    EXPECT_TRUE(again.isAdjustable);
    EXPECT_EQ(again.GetActualWageOffer(), demand);
}

TEST_F(Contracts, WhoeverGetsWhatHeAskedForSigns)
{
    const auto meet = [this](ContractTalks& talks) {
        Listen(talks);
        int wage = 0, least = 0;
        if (talks.player)
            talks.player->GetNewMinimumAndAgentDemands(&mine, wage, least);
        else
            talks.staff->GetNewMinimumAndAgentDemands(&mine, talks.staffRole, wage, least);
        const int years = static_cast<int>(talks.agentDemandsText.arguments.at(1).Count().value());
        const int signingOnFee = talks.player ? ContractTerms::GetUsualSigningOnFee(52.0f * years * wage) : 0;
        EXPECT_LE(signingOnFee, talks.signingOnFeeAmount.highest);
        talks.wage.amount = wage;
        talks.term.amount = years;
        talks.signingOnFeeAmount.amount = signingOnFee;
        talks.OnAccept();
        EXPECT_EQ(talks.currentState, feeAgreed) << wage << " for " << years;
    };
    for (const int rating : {58, 63, 68, 73})
        for (const int wage : {1'000, 20'000})
        {
            Player &own = AddForward(&mine, rating), &free = AddForward(nullptr, rating);
            own.SetWage(wage);
            Staff& coach = AddCoach(nullptr, rating);
            ContractTalks renewal(own), signing(free), hiring(coach, StaffType::HeadCoach);
            for (ContractTalks* talks : {&renewal, &signing, &hiring})
                meet(*talks);
            mine._staffController->Fire(&coach);
        }
}

TEST_F(Contracts, WhoCostsTheBoardsTrustIsNamedBeforeHeSigns)
{
    const int level = mine.GetClubRating();
    for (const auto& [rating, age, disappoints] : {std::tuple{-2, 25, true}, {-2, 20, false}, {1, 25, false}})
    {
        Player& free = AddForward(nullptr, level + rating, age);
        ContractTalks talks(free);
        Listen(talks);
        EXPECT_EQ(talks.Caution().term, disappoints ? "TalksBelowOurLevel" : "");
        const float trust = user->userMoraleData.boardConfidenceInYou = 80;
        mine._squadController->Hire(&free, 1'000, 0, 2, 0);
        EXPECT_EQ(user->userMoraleData.boardConfidenceInYou < trust, disappoints);
    }
    for (const auto& [rating, disappoints] : {std::pair{-4, true}, {4, false}})
    {
        Staff& free = AddCoach(nullptr, level + rating);
        ContractTalks talks(free, StaffType::HeadCoach);
        Listen(talks);
        EXPECT_EQ(talks.Caution().term == "StaffBelowOurLevel", disappoints);
        const float trust = user->userMoraleData.boardConfidenceInYou = 80;
        MoraleManager::UpdateMoraleAfterHiringStaff(&free);
        EXPECT_EQ(user->userMoraleData.boardConfidenceInYou < trust, disappoints);
    }
}

TEST_F(Contracts, AnAgentWithOtherOffersSaysWhetherTheFeeDecidesOrTheWage)
{
    for (Player* wanted : {&AddForward(&theirs, 66), &AddListedForward(theirs, 66, 100'000)})
    {
        TransferMarket::PlayerTransferBidAccepted(wanted, 500'000);
        TransferMarket::MakeOffer(wanted, PlayerTransferOffer(AddTeam(), 1'000));
        ContractTalks talks(*wanted);
        Listen(talks);
        EXPECT_EQ(talks.line.back().term, wanted->IsTransferListed() ? "AgentOtherWages" : "AgentOtherFees");
    }
}

TEST_F(Contracts, WhoeverMeetsAFreeAgentAgainReplacesHisOffer)
{
    Player& free = AddForward(nullptr, 66);
    TransferMarket::MakeOffer(&free, PlayerTransferOffer(AddTeam(), 500));
    for (const auto& [wage, term] : {std::pair{20'000, 3}, {15'000, 2}})
    {
        ContractTalks talks(free);
        Propose(talks, wage, term);
        ASSERT_EQ(talks.currentState, consideringBids);
    }
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(free.GetClub(), &mine);
    EXPECT_EQ(free.Wage(), 15'000);
    EXPECT_EQ(free.GetContractExpiry(), Date(2028, 6, 30));
}

TEST_F(Contracts, WhatALetterAsksForIsNamedInItAndTheBoardsTargetBeforeItIsMissed)
{
    Player& own = AddForward(&mine, 66);
    Letter{.kind = MailType::PlayerWantsImprovedContract, .player = &own, .values = {5'000, 3}}.Send();
    Mail& letter = *MailManager::GetMail(MailType::PlayerWantsImprovedContract);
    const std::int64_t cost = CostOfRenewal(own, 5'000, 3).paidAtOnce;
    EXPECT_THAT(letter.GetBody(), testing::HasSubstr(Cash(cost)));

    const FinanceController& accounts = *mine._financeController;
    const int before = accounts.GetTransferOutgoings();
    user->targets.SetNewTarget(TargetsController::TargetType::TransferFees, before + 1);
    ContractTalks talks(AddForward(nullptr, 62, 20));
    Listen(talks);
    EXPECT_EQ(talks.Caution().term, "TalksBreaksTarget");
    MailReader::OnAccept(letter);
    EXPECT_EQ(accounts.GetTransferOutgoings() - before, cost);
    EXPECT_EQ(talks.Caution().term, "") << "it can't be missed twice";
}

TEST_F(Contracts, ACoachIsPrisedFromHisClubOnceTheSeatIsFreeAndHisContractEndsInJune)
{
    Staff& incumbent = AddCoach(&mine);
    Staff& coach = AddCoach(&theirs);
    EXPECT_EQ(ContractTalks(coach, StaffType::HeadCoach).refusal.term, "DealOffNoFee");
    StaffTransferMarket::PlayerBidMade(coach, 400'000, true);

    ContractTalks talks(coach, StaffType::HeadCoach);
    Propose(talks, 50);
    EXPECT_EQ(talks.currentState, makeInitialOffer);
    EXPECT_EQ(OffersToday(), 0);
    mine._staffController->Fire(&incumbent, {.withSeverance = true});
    Propose(talks, 50);
    ASSERT_EQ(talks.currentState, ultimatum);
    const ContractTalks::Costs told = talks.GetCosts();
    const auto paid = [&] {
        return mine._financeController->_twTransferCosts + mine._financeController->_twAgentCosts;
    };
    const int paidBefore = paid();
    talks.OnAccept();
    EXPECT_EQ(paid() - paidBefore, told.firstYear - told.annualWage);
    talks.OnAccept(); // too soon to be meant
    EXPECT_FALSE(talks.IsOver());

    EXPECT_EQ(mine.GetStaffMember(StaffType::HeadCoach), &coach);
    EXPECT_EQ(coach.Wage(), talks.GetActualWageOffer());
    EXPECT_EQ(coach.GetContractExpiry(), Date(2028, 6, 30));
    EXPECT_EQ(theirs._financeController->_twTransferFeesIncome, 400'000);
    EXPECT_EQ(StaffTransferMarket::GetNumPlayerBids(&coach), 0);
}

TEST_F(Contracts, AnAgreedCompensationHoldsForThreeDays)
{
    Staff& coach = AddCoach(&theirs);
    StaffTransferMarket::PlayerBidMade(coach, 400'000, true);
    for (int day = 1; day <= 4; ++day)
    {
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        StaffTransferMarket::PlayerWagesProposed(coach, false, StaffType::HeadCoach);
        StaffTransferMarket::DailyUpdate();
        EXPECT_EQ(StaffTransferMarket::GetLastPlayerBidAmount(&coach), day < 4 ? 400'000 : 0) << day;
    }
}

TEST_F(Contracts, AgainstOtherBidsTheOfferIsFiledCountedAndDecidedByTheMarketOnItsTerms)
{
    Player& free = AddForward(nullptr, 68);
    TransferMarket::MakeOffer(&free, PlayerTransferOffer(theirs, 1'000));
    ContractTalks talks(free);
    Listen(talks);
    EXPECT_EQ(talks.line.size(), 3u);
    const int usualTerm = talks.term.amount, usualFee = talks.signingOnFeeAmount.amount;
    talks.DecreaseTerm();
    talks.IncreaseSigningFee();
    ASSERT_LT(talks.term.amount, usualTerm);
    ASSERT_GT(talks.signingOnFeeAmount.amount, usualFee);
    const int spent = mine._financeController->_twTransferCosts;
    talks.OnAccept();
    EXPECT_EQ(talks.currentState, consideringBids);
    EXPECT_EQ(free.GetClub(), nullptr);
    EXPECT_EQ(OffersToday(), 1);
    EXPECT_TRUE(TransferMarket::HasHadBidAccepted(&free));
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(free.GetClub(), &mine);
    EXPECT_EQ(free.GetContractExpiry(), ContractTerms::EndAfter(talks.term.amount));
    EXPECT_EQ(mine._financeController->_twTransferCosts - spent, talks.signingOnFeeAmount.amount);
}

TEST_F(Contracts, TheFiguresStayWithinTheirLimitsAndTheBoardWithinItsBudget)
{
    Player& player = AddForward(&mine, 70);
    player.SetWage(1'200);
    ContractTalks talks(player);
    Listen(talks);
    const int usualFee = talks.signingOnFeeAmount.amount;
    for (int i = 0; i < 200; ++i)
    {
        talks.DecreaseWage();
        talks.DecreaseTerm();
        talks.DecreaseSigningFee();
    }
    EXPECT_EQ(talks.GetActualWageOffer(), 700);
    EXPECT_EQ(YearsText(talks.term.amount).Text(), "1 year");
    EXPECT_EQ(talks.signingOnFeeAmount.amount, Utils::RoundFigure(usualFee / 2.0f));
    EXPECT_EQ(talks.Caution().term, "TalksFarBelowDemand");

    Player& star = AddForward(&mine, 70);
    star.SetWage(50'000);
    ContractTalks dear(star);
    Listen(dear);
    std::vector<int> wages;
    for (const auto press : {&ContractTalks::IncreaseWage, &ContractTalks::IncreaseWage, &ContractTalks::DecreaseWage,
                             &ContractTalks::DecreaseWage, &ContractTalks::DecreaseWage})
    {
        (dear.*press)();
        wages.push_back(dear.GetActualWageOffer());
        star.SetWage(static_cast<float>(wages.back()));
        EXPECT_EQ(star.Wage(), wages.back()) << "he is paid what he was offered";
    }
    EXPECT_THAT(wages, testing::ElementsAre(55'000, 60'000, 55'000, 50'000, 49'000));

    int lastWords = 0;
    LeaveFunds(50'000'000);
    for (int present = 20'000; present <= 50'000; present += 1'000)
    {
        Utils::ResetAllAgentsConfidenceInYou();
        star.SetWage(static_cast<float>(present));
        ContractTalks renewal(star);
        Propose(renewal, 48'000, 3);
        if (renewal.currentState != finalOffer)
            continue;
        ++lastWords;
        const int asked = renewal.GetActualWageOffer();
        renewal.OnAccept();
        EXPECT_EQ(star.Wage(), asked) << "his agent's last word";
    }
    EXPECT_GT(lastWords, 3);

    LeaveFunds(-50'000'000);
    EXPECT_EQ(talks.Caution().term, "TalksBeyondBudget");
    Propose(talks, talks.wage.highest);
    EXPECT_TRUE(talks.IsOver());
    EXPECT_EQ(player.Wage(), 1'200);
    user->userRole = UserRole::Chairman;
    ContractTalks again(player);
    Listen(again);
    again.wage.amount = again.wage.highest;
    EXPECT_EQ(again.Caution().term, "TalksOverTransferBudget");
    mine._financeController->_transferBudget = kPlentyOfMoney;
    EXPECT_EQ(again.Caution().term, "");
    mine._financeController->_wageBudget = 0;
    EXPECT_EQ(again.Caution().term, "TalksOverWageBudget") << "nobody stops a chairman, but he is told";
    Propose(again, again.wage.highest);
    EXPECT_EQ(player.Wage(), again.wage.highest);
    EXPECT_EQ(player.GetContractExpiry(), Date(2030, 6, 30));
}

TEST_F(Contracts, TheBoardLetsALittleMorePassThanThereIsButNotEverything)
{
    LeaveFunds(200'000);
    ContractTalks forPlayer(AddForward(nullptr, 62)), forCoach(AddCoach(nullptr), StaffType::HeadCoach);
    for (ContractTalks* talks : {&forPlayer, &forCoach})
    {
        Listen(*talks);
        const int limit = Talks::BoardsWageLimit(talks == &forCoach);
        EXPECT_GT(limit, Talks::AvailableWages());
        talks->wage.amount = 50;
        EXPECT_EQ(talks->Caution().term, "TalksFarBelowDemand");
        talks->wage.amount = limit / 50 * 50;
        EXPECT_EQ(talks->Caution().term, "TalksOverBudgetSummer");
        talks->wage.amount += 50;
        EXPECT_EQ(talks->Caution().term, "TalksBeyondBudget");
    }
}

TEST_F(Contracts, InJuneTheWagesOfThoseWhoLeaveSoonAreNoReasonToFearTheBoard)
{
    DateManager::SetDate(Date(2027, 6, 10));
    Player &leaver = AddForward(&mine, 62), &renewed = AddForward(&mine, 62);
    for (Player* player : {&leaver, &renewed})
    {
        player->SetWage(20'000);
        player->SetContract(Date(2024, 7, 1), Date(2027, 6, 30));
    }
    LeaveFunds(0);
    const SigningCost affordable{.paidAtOnce = 900'000}, dear{.paidAtOnce = 1'100'000};
    EXPECT_EQ(CautionOfCost(affordable, &renewed).term, "TalksWagesSoonFree");
    EXPECT_EQ(CautionOfCost(dear, &renewed).term, "TalksOverBudgetSummer") << "who signs anew isn't among them";
    EXPECT_EQ(CautionOfCost(dear).term, "TalksWagesSoonFree");

    // A newcomer takes the place of one of them.
    user->preContractManager.AddPreContractAgreement(leaver, &theirs, mine, 20'000, 3, 100'000);
    EXPECT_EQ(CautionOfCost(dear).term, "TalksOverBudgetSummer");
    user->preContractManager = {};
    user->loanAgreementManager.loanAgreements = {
        LoanAgreement(leaver, &theirs, mine, 0, 20'000, 3, 100'000, LoanType::ObligationToBuy)};
    EXPECT_EQ(CautionOfCost(dear).term, "TalksOverBudgetSummer");
}

TEST_F(Contracts, TheWageNamedAsAvailableCanBePaidOnTopOfTheFee)
{
    LeaveFunds(1'000'000);
    ContractTalks talks(AddForward(nullptr, 62));
    Listen(talks);
    const int withoutFee = WageNamedAsAvailable(talks);
    talks.fee = 600'000;
    talks.wage.amount = WageNamedAsAvailable(talks);
    EXPECT_GT(talks.wage.amount, 0);
    EXPECT_LT(talks.wage.amount, withoutFee / 2);
    EXPECT_NE(talks.Caution().term, "TalksOverBudgetSummer");
}

TEST_F(Contracts, ARenewalCountsThePresentWageAndWarnsOfALowFeeToo)
{
    Player& own = AddForward(&mine, 68);
    own.SetWage(2000);
    ContractTalks talks(own);
    Listen(talks);
    EXPECT_GT(WageNamedAsAvailable(talks), own.Wage());
    talks.signingOnFeeAmount.amount = talks.signingOnFeeAmount.highest;
    while (!talks.Caution().term.empty() && talks.wage.CanIncrease())
        talks.wage.Increase();
    EXPECT_EQ(talks.Caution().term, "");
    ++talks.term.amount;
    EXPECT_EQ(talks.Caution().term, "TalksLongTermCosts");
    --talks.term.amount;
    talks.signingOnFeeAmount.amount = talks.signingOnFeeAmount.lowest;
    EXPECT_EQ(talks.Caution().term, "TalksBelowDemand");
}

TEST_F(Contracts, TheCautionAboutALongTermGoesOutOnceTheWageIsEnough)
{
    Player& own = AddForward(&mine, 68, 21);
    own.SetWage(2000);
    ContractTalks talks(own);
    Listen(talks);
    LeaveFunds(50'000'000);
    ++talks.term.amount;
    while (talks.Caution().term != "" && talks.wage.CanIncrease())
        talks.wage.Increase();
    talks.OnAccept();
    EXPECT_EQ(talks.currentState, feeAgreed);
}

TEST_F(Contracts, TheAvailableWagesCarryTheBonusThatTheSquadWasPromised)
{
    user->hittingTargetBonus = 0.1f;
    LeaveFunds(200'000);
    const int available = Talks::AvailableWages();
    EXPECT_NEAR(1.1 * 52 * available, Talks::AvailableFunds(), 60);

    user->userRole = UserRole::Chairman;
    const FinanceController& accounts = *mine._financeController;
    Player& newcomer = AddForward(&mine, 62);
    mine._financeController->_wageBudget += accounts.GetProjectedAnnualWage() - accounts.GetTotalWageBudget() + 200'000;
    newcomer.SetWage(newcomer.Wage() + Talks::AvailableWages());
    EXPECT_LE(accounts.GetProjectedAnnualWage(), accounts.GetTotalWageBudget());
}

TEST_F(Contracts, WhatIsLeftInMayIsNoWageForYears)
{
    DateManager::SetDate(Date(2027, 5, 29));
    LeaveFunds(520'000);
    EXPECT_NEAR(Talks::AvailableWages(), 10'000, 5);
}

TEST_F(Contracts, AnEmptyBudgetStillPaysANewManagerTheUsualWageAndNobodyElse)
{
    LeaveFunds(-50'000'000);
    Staff& candidate = AddStaff(++lastStaff, nullptr, StaffType::Manager, 69);
    ContractTalks forManager(candidate, StaffType::Manager), forCoach(AddCoach(nullptr), StaffType::HeadCoach);
    Listen(forManager);
    Listen(forCoach);
    EXPECT_EQ(forManager.Caution().term, "TalksOverBudgetSummer");
    EXPECT_EQ(forCoach.Caution().term, "TalksBeyondBudget");
    forManager.wage.amount *= 2;
    EXPECT_EQ(forManager.Caution().term, "TalksBeyondBudget");
}

TEST_F(Contracts, TheAgentsDemandIsTheSameFromHisGreetingToHisUltimatum)
{
    for (int client = 0; client < 10; ++client)
    {
        ContractTalks talks(AddForward(nullptr, 62 + client));
        const int asked = talks.GetActualWageOffer();
        Listen(talks);
        EXPECT_THAT(talks.displayText, testing::HasSubstr(Cash(asked)));
        EXPECT_THAT(talks.agentDemandsText.Text(), testing::HasSubstr(Cash(asked)));
        Propose(talks, 50, talks.term.amount);
        ASSERT_EQ(talks.currentState, ultimatum);
        EXPECT_EQ(talks.GetActualWageOffer(), asked);
    }
}

TEST_F(Contracts, ItIsTheOwnerWhoRenewsAPlayerOnLoanAndPaysForIt)
{
    Player& lent = AddForward(&mine, 66);
    theirs._squadController->Loan(&lent, 3'000, true, LoanType::standard, 0, nullptr);
    const int borrowersCosts = theirs._financeController->_twTransferCosts;
    ContractTalks talks(lent);
    EXPECT_EQ(talks.wage.amount, 6'000);
    Propose(talks, talks.wage.highest);
    EXPECT_EQ(lent.WageAtOwnClub(), talks.wage.highest);
    EXPECT_EQ(lent.Wage(), 3'000);
    EXPECT_EQ(mine._financeController->_loanedOutWages, talks.wage.highest - 3'000);
    EXPECT_EQ(mine._financeController->_twTransferCosts, talks.signingOnFeeAmount.amount);
    EXPECT_EQ(theirs._financeController->_twTransferCosts, borrowersCosts);

    GiveUser(theirs, UserRole::Director);
    EXPECT_TRUE(ContractTalks(lent).IsOver());
}

TEST_F(Contracts, ADealLeavesTheFundsThatTheUserWasShown)
{
    const auto sign = [this](Player& player) {
        ContractTalks talks(player);
        Listen(talks);
        talks.wage.amount = talks.wage.highest;
        const ContractTalks::Costs costs = talks.GetCosts();
        const std::int64_t fundsLeft = costs.signing.FundsLeft();
        const int forecast =
            SeasonProjection::Of(mine, costs.signing.paidAtOnce, costs.signing.newWages).closingBalance;
        talks.OnAccept();
        ASSERT_EQ(talks.currentState, feeAgreed);
        EXPECT_NEAR(Talks::AvailableFunds(), fundsLeft, 2);
        EXPECT_NEAR(SeasonProjection::Of(mine).closingBalance, forecast, 20'000)
            << "but for what a new man earns the club";
    };
    Player& player = AddForward(&mine, 66);
    player.SetWage(30'000); // they are in the budget already
    sign(player);

    user->hittingTargetBonus = 0.05f; // whoever comes has a share in what the squad was promised
    sign(AddForward(nullptr, 60));

    const auto hireWhoClearsOut = [&] {
        for (const StaffType role : {StaffType::AssistantManager1, StaffType::HeadCoach})
            AddStaff(++lastStaff, &mine, role).SetWage(1'000);
        mine._staffController->Fire(mine.GetStaffMember(StaffType::Manager));
        user->managerInterviewConditions = RUDUser::ManagerControl::ReleaseStaff;
        ContractTalks talks(AddStaff(++lastStaff, nullptr, StaffType::Manager, 66), StaffType::Manager);
        Listen(talks);
        talks.wage.amount = talks.wage.highest;
        const ContractTalks::Costs costs = talks.GetCosts();
        const std::int64_t fundsLeft = costs.signing.FundsLeft();
        talks.OnAccept();
        ASSERT_EQ(talks.currentState, feeAgreed);
        constexpr int kCaretakersForAYear = 2 * 52 * Staff::minStaffWage;
        EXPECT_GT(costs.payOffs, 2 * kCaretakersForAYear);
        EXPECT_EQ(Talks::AvailableFunds(), fundsLeft);
    };
    hireWhoClearsOut();

    user->userRole = UserRole::Chairman; // his bank pays wages week by week
    sign(AddForward(&mine, 66));
    sign(AddForward(nullptr, 60));
    hireWhoClearsOut();
}

TEST_F(Contracts, AScholarIsNeverAskedForAFeeThatHeCannotBeOffered)
{
    Player& scholar = AddForward(nullptr, 55, 17, 66);
    scholar._clubID = Player::kSecondYearScholar;
    std::vector<ContractTalks::WageOfferState> answers;
    for (int wage = 50; !scholar.GetClub() && wage < 50'000; wage += 50)
    {
        Utils::ResetAllAgentsConfidenceInYou();
        ContractTalks talks(scholar);
        Propose(talks, wage, 1);
        answers.push_back(talks.currentState);
    }
    EXPECT_THAT(answers, testing::Contains(improveWageOffer));
    EXPECT_THAT(answers, testing::Not(testing::Contains(improveSignOnFeeOffer)));
    EXPECT_EQ(scholar.GetClub(), &mine);
}

TEST_F(Contracts, AManMovesToAnotherSeatOnlyWhenItIsVacantAndNeverForLess)
{
    Staff& assistant = AddStaff(50, &mine, StaffType::AssistantManager1, 69);
    Staff& youthCoach = AddStaff(51, &mine, StaffType::AcademyManager, 69);
    youthCoach.SetWage(40'000);
    ContractTalks coup(youthCoach, StaffType::Manager);
    Propose(coup, coup.wage.highest);
    EXPECT_EQ(youthCoach._position, StaffType::AcademyManager);

    ContractTalks talks(youthCoach, StaffType::AssistantManager1);
    Propose(talks, 38'000);
    ASSERT_EQ(talks.currentState, finalOffer);
    talks.OnAccept();
    EXPECT_GE(youthCoach.Wage(), 40'000);
    EXPECT_EQ(mine.GetAssistantManager(), &assistant);
    EXPECT_EQ(mine._staffController->GetStaffMember(StaffType::AssistantManager2), &youthCoach);
}

TEST_F(Contracts, HowLongAManSignsForDependsOnHowGoodHeIsForTheClub)
{
    using Range = ContractTerms::Range;
    const auto terms = [&](int rating, int personality) {
        Staff& manager = AddStaff(++lastStaff, nullptr, StaffType::Manager, rating);
        manager._personality = static_cast<std::int8_t>(personality);
        return ContractTerms::GetDesiredStaffTerms(manager, StaffType::Manager);
    };
    EXPECT_EQ(terms(78, 3), (Range{1, 4}));
    EXPECT_EQ(terms(75, 3), (Range{3, 5}));
    EXPECT_EQ(terms(75, 4), (Range{1, 3}));
    EXPECT_EQ(terms(68, 3), (Range{2, 5}));
    DateManager::SetDate(Date(2027, 1, 31));
    EXPECT_EQ(terms(68, 3), (Range{0, 5}));
}

TEST_F(Contracts, TheDirectorKeepsAPlayerForHisCoachUnlessHeAsksFarTooMuch)
{
    Player& modest = AddForward(&mine, 68);
    Player& greedy = AddForward(&mine, 90);
    const std::int64_t dearest = ContractTerms::DearestRenewalForCoach(modest, 2).Total();
    const std::int64_t funds = Talks::AvailableFunds();
    for (Player* player : {&modest, &greedy})
        ContractTerms::ExtendPlayerContractAsDirectorForCoach(*player, 2, player == &modest);
    EXPECT_GT(funds, Talks::AvailableFunds());
    EXPECT_GE(dearest, funds - Talks::AvailableFunds()) << "the coach was told how much it could be";
    EXPECT_EQ(modest.GetContractExpiryYear(), 2030);
    EXPECT_EQ(greedy.GetContractExpiryYear(), 2028);
}

TEST_F(Contracts, APostIsWrittenSmallUnlessItBeginsASentence)
{
    Staff& keepersCoach = AddStaff(++lastStaff, &mine, StaffType::GKCoach, 60);
    for (const auto& [language, words] : {std::pair("en-GB", "mind for my client: head coach. A new"),
                                          {"fr-FR", "Entraîneur de terrain"},
                                          {"de-DE", "Posten für meinen Klienten: Cheftrainer."}})
    {
        engine::Terms::SetLanguage(language);
        ContractTalks talks(keepersCoach, StaffType::HeadCoach);
        talks.Update(1);
        EXPECT_THAT(talks.displayText, testing::HasSubstr(words));
    }
    engine::Terms::SetLanguage("en-GB");
}
