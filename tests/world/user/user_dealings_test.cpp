/*
 * Checks what the user of a club does with single players: loan offers that run out, players
 * followed while on loan, and training courses. The fixture makes him manager of the club mine and
 * keeps a second club as the other side of a deal. Time passes only when a test calls
 * AdvanceLoanOffers or UpdateRetraining, so the number of calls is the number of days. Each list
 * is kept by the user himself and is inspected directly.
 */
#include "world/small_world.h"

using TrainingType = PlayerRetrainingTimer::TrainingType;

class UserDealings : public SmallWorld
{
protected:
    // The clubs are declared below but are initialised before this body runs, so mine can be used
    // here.
    UserDealings() { GiveUser(mine, UserRole::Manager); }

    Club& mine = AddClub(1);
    Club& other = AddClub(2);
};

TEST_F(UserDealings, LoanOffersLiveForThreeDays)
{
    Club& third = AddClub(3);
    Player& player = AddPlayer(10, &mine);
    Player& teammate = AddPlayer(11, &mine);
    const auto offer = [&](Club* from, Player* who) {
        user->AddLoanOffer(who, from, 5, 1000, 100, 1500, LoanType::standard, 0);
    };
    offer(&other, &player);
    offer(&other, &player); // the same club again: still one offer
    offer(&third, &player);
    offer(&third, &teammate);
    // An offer without a club is ignored. With the repeated one dropped and the teammate's not
    // counted, two remain for this player.
    offer(nullptr, &player);
    EXPECT_EQ(user->GetNumLoanOffersForPlayer(&player), 2);

    user->RemoveLoanOffer(&player, &third);
    EXPECT_FALSE(user->DoesLoanOfferExistForPlayer(&third, &player));
    user->AdvanceLoanOffers(1);
    user->AdvanceLoanOffers(1);
    EXPECT_TRUE(user->DoesLoanOfferExistForPlayer(&other, &player));
    // Made after two days, so one more day brings the older offers to their third and last while
    // this one is a day old.
    offer(&third, &player);
    user->AdvanceLoanOffers(1);
    ASSERT_EQ(user->loanOffers.size(), 1u); // only the newest
    user->ClearLoanOffersForPlayer(&player);
    EXPECT_TRUE(user->loanOffers.empty());
}

TEST_F(UserDealings, PlayersOutOnLoanAreFollowedUntilTheyReturn)
{
    Player& player = AddPlayer(10, &other);
    // Must leave no trace: the list of matches below holds one entry, the later one with 2 goals.
    user->AddLoanedPlayerMatchData(&player, 90, 1, 0, true, 8.1f); // nobody follows him yet
    user->LoanOutPlayer(&player);
    // Lending him out twice must not create a second entry.
    user->LoanOutPlayer(&player);
    ASSERT_EQ(user->loanedPlayerData.size(), 1u);
    user->AddLoanedPlayerMatchData(&player, 75, 2, 1, false, 7.4f);
    ASSERT_EQ(user->loanedPlayerData[0].matchStats.size(), 1u);
    EXPECT_EQ(user->loanedPlayerData[0].matchStats[0].goals, 2);
    user->RecallLoanedPlayer(&player);
    EXPECT_TRUE(user->loanedPlayerData.empty());
}

TEST_F(UserDealings, ACourseEndsOnItsDayAndPausesDuringALoan)
{
    Player& student = AddPlayer(10, &mine);
    Player& scholar = AddPlayer(11, nullptr);
    Player& onLoan = AddPlayer(12, &mine);
    Player& sold = AddPlayer(13, &other);
    scholar._clubID = Player::kFirstYearScholar;
    // Marks him as lent out, which stops the clock of his course.
    onLoan._transferState = 3;
    // Four courses of two days each. An attribute course has no target position, so Count fills
    // the place.
    for (const Player* player : {&student, &scholar, &onLoan, &sold})
        user->AddRetrainingTimer(player->_pID, 2, TrainingType::attributeFin, PlayingPosition::Count);
    // The four players were made alike, so one starting value serves for them all.
    const float before = student.GetFinishing();
    int completed = 0;
    const auto subscription = RUDUser::retrainCompleted.Subscribe([&] { ++completed; });

    user->UpdateRetraining();
    EXPECT_EQ(completed, 0);
    EXPECT_TRUE(user->IsPlayerRetraining(student._pID));
    user->UpdateRetraining();
    // Student, scholar and sold player are through. The sold player's course ends too, but without
    // effect, and the one on loan still waits.
    EXPECT_EQ(completed, 3);
    EXPECT_NEAR(student.GetFinishing(), before + 1, 0.35f);
    EXPECT_NEAR(scholar.GetFinishing(), before + 1, 0.35f);
    EXPECT_EQ(sold.GetFinishing(), before); // he took nothing along
    // The scholar comes before the student although his course was added later, so the order
    // matters in this comparison.
    EXPECT_EQ(user->userMessageData.playersTrainedThisSeason, (std::vector<int>{scholar._pID, student._pID}));

    ASSERT_EQ(user->_retrainingTimers.size(), 1u);
    // Finishes the course at once, even during the loan, and takes the timer off the list. The
    // reference passed in is of no use afterwards.
    user->ForceCompleteTraining(*user->GetPlayerRetrainingTimer(onLoan._pID));
    EXPECT_NEAR(onLoan.GetFinishing(), before + 1, 0.35f);
    EXPECT_TRUE(user->_retrainingTimers.empty());
}

TEST_F(UserDealings, APlayerLearnsANewPosition)
{
    Player& student = AddPlayer(10, &mine, PlayingPosition::CM);
    // A course of one day, so a single update completes it and changes his position from CM to CB.
    user->AddRetrainingTimer(student._pID, 1, TrainingType::newPosition, PlayingPosition::CB);
    user->UpdateRetraining();
    EXPECT_EQ(student._position, PlayingPosition::CB);
}
