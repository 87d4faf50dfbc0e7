/*
 * Checks UserMessageData, the memory behind the news, the press and the board: what was asked or
 * printed lately, recent results, running boosts, and the duties given to players. The fixture
 * holds a reference to the user's own instance, so what the tests do to state is seen by the user
 * as well. Time moves in two ways: the press reads DateManager::dayIndex, while boosts, cooldowns
 * and the badge count down with DailyUpdate. Other tests follow what is kept and what is forgotten
 * at a new season, a new role or a new club.
 */
#include "messages/newspaper_headline.h"
#include "messages/press_question.h"
#include "squad/morale/user_morale_data.h"
#include "world/small_world.h"

class UserMessageUpdates : public SmallWorld
{
protected:
    void Days(int days)
    {
        // Nothing happens for 0 days, which lets a case look at the state before the first update.
        while (days-- > 0)
            state.DailyUpdate();
    }

    UserMessageData& state = user->userMessageData;
};

TEST_F(UserMessageUpdates, ThePressDoesNotRepeatItselfTooSoon)
{
    state.PrepareNewSeason();
    DateManager::dayIndex = 70; // week 10
    struct Question
    {
        PreConferenceType question;
        int weeks;
    };
    // The number is the pause in weeks before the same question may come again; 0 means that it
    // has none.
    for (const auto& [question, weeks] :
         {Question{PreConferenceType::LowPlayerMorale1, 4}, Question{PreConferenceType::ManagerMorale, 6},
          Question{PreConferenceType::PressConfPlInj1, 9}, Question{PreConferenceType::PressConfCongestion, 4},
          Question{PreConferenceType::General1, 0}})
    {
        // dayIndex is static and was moved by the pass before, so every question has to start
        // again from week 10.
        DateManager::dayIndex = 70;
        EXPECT_TRUE(state.CanAskPreMatchQuestion(question));
        state.PreMatchQuestionTriggered(question);
        // Goes to the day before the pause ends. For 4 weeks that is day 97, still in week 13, and
        // the next day, 98, begins week 14. For a question without a pause it is day 69, where
        // asking is allowed too.
        DateManager::dayIndex += 7 * weeks - 1;
        EXPECT_EQ(state.CanAskPreMatchQuestion(question), weeks == 0);
        ++DateManager::dayIndex;
        EXPECT_TRUE(state.CanAskPreMatchQuestion(question));
    }
    DateManager::dayIndex = 70;
    state.HeadlineTriggered(NewsPaperHeadline::FansWantYouSacked);
    EXPECT_FALSE(state.CanTriggerHeadline(NewsPaperHeadline::FansWantYouSacked));
    EXPECT_TRUE(state.CanTriggerHeadline(NewsPaperHeadline::BoringFootball));
    // Day 105 is the start of week 15, five weeks after the headline. The other headline was free
    // throughout, since each has its own pause.
    DateManager::dayIndex = 105;
    EXPECT_TRUE(state.CanTriggerHeadline(NewsPaperHeadline::FansWantYouSacked));
}

TEST_F(UserMessageUpdates, TenMatchesAreRemembered)
{
    // With no match played the average is 0 and nothing is divided.
    EXPECT_EQ(state.GetPointsPerGameFromHistory(5), 0);
    // Eleven results, oldest first, of which the first defeat drops out. One defeat, six draws and
    // three wins remain.
    for (const int result : {-1, -1, 0, 0, 0, 0, 0, 0, 1, 1, 1})
        state.UpdateMatchHistory(result);
    EXPECT_EQ(state.GetMatchHistoryLength(), 10);
    int result = 0, length = 0;
    state.GetCurrentStreak(result, length);
    EXPECT_EQ(result, 1);
    // Three wins at the end give a length of 2, one less than the number of equal results.
    EXPECT_EQ(length, 2);
    // Three wins and a draw make 3 * 3 + 1 = 10 points.
    EXPECT_EQ(state.GetPointsFromLastFewFixtures(4), 10);
    // -1 says that fewer matches are remembered than were asked for.
    EXPECT_EQ(state.GetPointsFromLastFewFixtures(11), -1);
    // Asking for 20 isn't an error here: the average is taken over the ten that exist, 6 + 9 = 15
    // points, or 1.5 a game.
    EXPECT_FLOAT_EQ(state.GetPointsPerGameFromHistory(20), 1.5f);
}

TEST_F(UserMessageUpdates, DaysRunDownBoostsCooldownsAndTheBadge)
{
    Player& player = AddPlayer(1, nullptr);
    state.OnPurchaseClubRepBoost();
    state.OnPurchaseTicketSalesBoost();
    state.PlayerStartsSpecialistManagerTraining(&player);
    user->currentBadge = 2;
    state.daysRemainingUntilBadgeUpgrade = 30;
    struct Case
    {
        int days;
        float reputation, tickets;
        int badge;
        bool canTrain;
    };
    // The days add up from case to case, so the states are those after 0, 29, 30 and 70 days. The
    // badge rises on day 30 and by one step only, as it is still 3 after 70 days. On that same day
    // 30 the player may train again.
    for (const Case& c : {Case{0, 4, 1.1f, 2, false}, Case{29, 2, 1.06f, 2, false}, Case{1, 2, 1.06f, 3, true},
                          Case{40, 0, 1, 3, true}})
    {
        Days(c.days);
        EXPECT_FLOAT_EQ(state.GetClubRepBoostPoints(), c.reputation);
        EXPECT_FLOAT_EQ(state.GetTicketSalesBoostMultiplier(), c.tickets);
        EXPECT_EQ(user->currentBadge, c.badge);
        EXPECT_EQ(state.CanPlayerCompleteSpecialistManagerTraining(&player), c.canTrain);
    }
}

TEST_F(UserMessageUpdates, ANewRoleKeepsWhatANewClubForgets)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Manager);
    // Sets values that a reset would have to change, so that each of the three calls starts from
    // the same full state.
    const auto fill = [&] {
        state.UserSetClubCaptain = 7;
        state.clubRepBoostDaysRemaining = 20;
        state.OverdraftDefaultStatus = 3;
        state.NumManagerBackings = 2;
        state.ManagerHiredMidSeason = true;
        state.UpdateMatchHistory(1);
        state.lastMatchLineup = {1, 2, 3};
    };
    fill();
    // True stands for a new role at the same club. Captain, boost and last lineup belong to the
    // club and stay, while the overdraft status and the results go.
    state.NewClub(true);
    EXPECT_EQ(state.UserSetClubCaptain, 7);
    EXPECT_EQ(state.clubRepBoostDaysRemaining, 20);
    EXPECT_EQ(state.NumManagerBackings, 2);
    EXPECT_EQ(state.lastMatchLineup.size(), 3u);
    EXPECT_EQ(state.OverdraftDefaultStatus, 0);
    EXPECT_EQ(state.GetMatchHistoryLength(), 0);

    fill();
    state.PrepareNewSeason();
    EXPECT_EQ(state.UserSetClubCaptain, 7);
    EXPECT_EQ(state.OverdraftDefaultStatus, 3);
    EXPECT_EQ(state.NumManagerBackings, 0);
    EXPECT_FALSE(state.ManagerHiredMidSeason) << "his board speaks about him again";
    // A new season keeps the results. There is one because the change of role emptied the history
    // before the second fill.
    EXPECT_EQ(state.GetMatchHistoryLength(), 1);

    fill();
    state.NewClub(false);
    // -1 stands for no captain chosen, and the lineup is gone as well, since both named players of
    // the club he left.
    EXPECT_EQ(state.UserSetClubCaptain, -1);
    EXPECT_EQ(state.clubRepBoostDaysRemaining, 0);
    EXPECT_EQ(state.OverdraftDefaultStatus, 0);
    EXPECT_TRUE(state.lastMatchLineup.empty());
}

TEST_F(UserMessageUpdates, TheBoardTrustsAManagerWithDealsOnlyWhenItTrustsHim)
{
    Club& club = AddClub(1); // its board is of style 3
    struct Case
    {
        UserRole role;
        float confidence;
        bool mayDeal;
    };
    user->sportingDirectorStyle = 5;
    // The limits fit nine times a style: 3 * 9 = 27 for the manager, from the club's board, and 5
    // * 9 = 45 for the coach, from sportingDirectorStyle. Director and chairman need no confidence
    // at all.
    for (const Case& c :
         {Case{UserRole::Director, 0, true}, Case{UserRole::Chairman, 0, true}, Case{UserRole::Manager, 26, false},
          Case{UserRole::Manager, 27, true}, Case{UserRole::Coach, 44, false}, Case{UserRole::Coach, 45, true}})
    {
        GiveUser(club, c.role);
        user->userMoraleData.boardConfidenceInYou = c.confidence;
        EXPECT_EQ(state.WillClubLetPlayerManagerHandleTransaction(), c.mayDeal) << c.confidence;
    }
}

TEST_F(UserMessageUpdates, APlayerWhoLeavesLosesHisDuties)
{
    Player& player = AddPlayer(7, nullptr);
    state.UserSetClubCaptain = state.UserSetClubPenaltyTaker = 7;
    // Belongs to a different player and must stay, which shows that duties are compared by id and
    // not simply wiped.
    state.UserSetClubFreeKickTaker = 8;
    state.AddToMonthlyPlayerGrowth(7, 0.5f);
    state.PlayerStartsSpecialistManagerTraining(&player);
    state.OnPlayerLeavesClub(&player);
    EXPECT_EQ(state.UserSetClubCaptain, -1);
    EXPECT_EQ(state.UserSetClubPenaltyTaker, -1);
    EXPECT_EQ(state.UserSetClubFreeKickTaker, 8);
    EXPECT_TRUE(state.monthlyPlayerGrowth.IsEmpty());
    // His training pause is dropped with him; without that he would still be barred, as no day has
    // passed.
    EXPECT_TRUE(state.CanPlayerCompleteSpecialistManagerTraining(&player));
}
