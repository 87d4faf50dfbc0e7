#include "calendar/diary/diary_world.h"
#include "goals/store/exchange.h"
#include "messages/dialogues/dialogues.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/training.h"
#include "squad/injury_data.h"
#include "squad/match_readiness.h"
#include "squad/medical/treatment_plan.h"
#include "squad/youth/under_23_approval.h"

#include <gmock/gmock.h>

class PlayerCare : public DiaryWorld
{
protected:
    PlayerCare()
    {
        for (Player* player : squad)
        {
            player->_matchSharpness = 90;
            player->_squadStatus = SquadStatus::FirstString;
        }
    }
    std::vector<Player*>& squad = mine._squadController->_allPlayers;
};

TEST_F(PlayerCare, TreatmentsAreProposedByNeedAndPaidBeforeTheyWork)
{
    using enum TreatmentType;
    using testing::ElementsAre;
    for (int id = 21; id <= 36; ++id)
        AddPlayer(id, &rival);
    rival.UpdateClubRating();
    const Fixture* match = &AddMatch(Date(2026, 9, 2), mine, rival);
    EXPECT_FALSE(MatchReadiness::DoPlayersNeedPreMatchTreatments(match));
    squad[0]->_fitness = 70;
    squad[1]->_morale = 10;
    squad[2]->InjurePlayer(0);
    squad[3]->_fitness = 10;
    squad[3]->_onInternationalDuty = true;
    EXPECT_TRUE(MatchReadiness::DoPlayersNeedPreMatchTreatments(match));
    EXPECT_FALSE(MatchReadiness::DoPlayersNeedPreMatchTreatments(nullptr));

    TreatmentPlan plan = TreatmentPlan::GetPlayerTreatmentList(match);
    ASSERT_EQ(plan.rows.size(), 2u);
    EXPECT_THAT(plan.rows[0].availableTreatments, ElementsAre(Max, SportsPsychology));
    EXPECT_THAT(plan.rows[1].availableTreatments, ElementsAre(Max, SportsMassage));
    user->_coins = 1649;
    EXPECT_FALSE(plan.OnTreatPlayers());
    EXPECT_EQ(squad[0]->_fitness, 70);
    EXPECT_FALSE(user->userMessageData.managerHandledMatchTreatment);

    plan.rows[0].Step(-1);
    plan.rows[1].Step(1);
    plan.Reassess(match);
    EXPECT_TRUE(plan.OnTreatPlayers());
    EXPECT_EQ(user->_coins, 1499);
    EXPECT_EQ(squad[0]->_fitness, 80);
    EXPECT_EQ(squad[1]->_morale, 10);
    EXPECT_TRUE(user->userMessageData.managerHandledMatchTreatment);

    // Tokens are the other way to pay: 150 coins are two of them. Whoever buys some doesn't lose by it.
    for (const Exchange::Rate& rate : Exchange::TokensForCoins())
        EXPECT_GE(rate.amount * TreatmentPlan::kCoinsAToken, rate.cost);
    user->_tokens = 1;
    EXPECT_FALSE(plan.OnTreatPlayers(true));
    EXPECT_EQ(Treatment::GetRunsToday(SportsMassage), 1);
    user->_tokens = 3;
    EXPECT_TRUE(plan.OnTreatPlayers(true));
    EXPECT_EQ(std::pair(user->_tokens, user->_coins), std::pair(1, 1499));
    EXPECT_EQ(squad[0]->_fitness, 90);
    EXPECT_EQ(Treatment::GetRunsToday(SportsMassage), 2);
    user->userMessageData.DailyUpdate();
    EXPECT_EQ(Treatment::GetRunsToday(SportsMassage), 0);

    Fixture& playoff = AddMatch(Date(2026, 9, 3), mine, rival);
    playoff._fixtureType = FixtureType::Playoffs;
    playoff.SetClubs(&mine, nullptr);
    EXPECT_FALSE(TreatmentPlan::GetPlayerTreatmentList(&playoff).rows.empty()) << "whoever the opponents will be";
}

TEST_F(PlayerCare, OnlyALongInjuryIsOfferedASpecialist)
{
    using enum TickerTapePanelType;
    Player& patient = *squad[0];
    patient.InjurePlayer(std::ranges::min(std::views::iota(0, 48), {}, InjuryData::GetInjuryHealRate));
    EXPECT_FALSE(AskForSpecialistRehab(patient));
    AddStaff(3, &mine, StaffType::Physiotherapist);
    const auto answer = [&] {
        TickerTapeList::ClearAllMessages();
        EXPECT_TRUE(AskForSpecialistRehab(patient));
        return TickerTapeList::tickerMessages.at(0).panelType;
    };
    EXPECT_EQ(answer(), SpecialistRehab);
    mine._medicalLevel = 5;
    EXPECT_THAT(answer(), testing::Not(testing::AnyOf(SpecialistRehab, SpecialistRehabNo)));
    while (patient.GetEstimatedDaysLeftUntilRecovery() > 55)
        patient.HalfDaysToRecovery();
    EXPECT_EQ(answer(), SpecialistRehabNo);

    // On his own card the physiotherapist also shows the way to the medical centre.
    TickerTapeList::ClearAllMessages();
    EXPECT_TRUE(AskForSpecialistRehab(patient, true));
    bool isThere = false;
    const auto answered = std::exchange(Show::TreatmentCentre, {});
    Show::TreatmentCentre.Answer([&] { isThere = true; });
    const auto outcome = Dialogues::OnAccept(TickerTapeList::tickerMessages.at(0), 0);
    ASSERT_TRUE(outcome.show);
    outcome.show();
    EXPECT_TRUE(isThere);
    Show::TreatmentCentre = answered;
}

TEST_F(PlayerCare, TheUnder23sTakeFiveSeniorsAtMost)
{
    std::vector<int>& approved = user->userMessageData.PlayersApprovedForNextU23Match;
    AddPlayer(17, &mine, PlayingPosition::CM, 60, 22);
    EXPECT_EQ(Under23Approval::OfThisWeek().Count(), 17);
    Under23Approval::OfThisWeek().Submit();
    EXPECT_TRUE(approved.empty());
    EXPECT_TRUE(mine._squadController->GetAllPlayersInU23Match(false).empty()) << "nobody means nobody";

    approved = {1, 2, 3, 4, 5, 6, 17};
    squad[0]->InjurePlayer(0);
    Letter{
        .kind = MailType::U23GameThisWeekToManager, .sender = "Assistant", .club = &rival, .urgency = AnswerWithin(1)}
        .Send();
    ASSERT_TRUE(MailManager::DoesMailExist(MailType::U23GameThisWeekToManager));
    Under23Approval::OfThisWeek().Submit();
    EXPECT_THAT(approved, testing::ElementsAre(2, 3, 4, 5, 6, 17));
    EXPECT_FALSE(MailManager::DoesMailExist(MailType::U23GameThisWeekToManager));
}

TEST_F(PlayerCare, AScholarIsPromotedOnceAndOnTheTermsShown)
{
    Player& scholar = AddPlayer(60, nullptr, PlayingPosition::CF, 75, 17);
    scholar.SetAsUserYouth(2);
    YouthManager::RefreshPlayerList();
    const YouthManager::FirstContract terms = YouthManager::GetFirstContract(scholar, mine);
    YouthManager::Promote(scholar);
    YouthManager::Promote(scholar);
    EXPECT_EQ(scholar._currentClub, &mine);
    EXPECT_TRUE(YouthManager::youthPlayers.empty());
    EXPECT_EQ(scholar.Wage(), terms.wage);
    EXPECT_EQ(mine._financeController->_twTransferCosts, terms.signingOnFee);
}
