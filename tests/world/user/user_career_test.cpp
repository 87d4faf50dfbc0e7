/*
 * Checks the course of a user's career: his level and reputation, which jobs he may take or leave
 * and when, what is remembered of past clubs, and the staff member that stands for him. UserCareer
 * adds a league of twenty clubs, clubs of one quality and past jobs to what SmallWorld offers. The
 * tests write fields of the user, a club or the static DateManager::gameDate directly and then ask
 * the user a question, so the date has to be set before the call that depends on it. Results go
 * from AddResultToRecords into the current spell, and ClearCurrentClubRecords moves that spell to
 * the list of past clubs when the next job begins.
 */
#include "competitions/leagues/league.h"

#include "squad/morale/user_morale_data.h"
#include "world/small_world.h"

class UserCareer : public SmallWorld
{
protected:
    /// The top division: clubs 101 to 120.
    std::unique_ptr<League> MakeLeague()
    {
        // The clubs must not be added by the test as well: after this call the ids 101 to 120 are
        // taken. The caller owns the league and has to keep it alive while a club points to it.
        for (int id = 101; id <= 120; ++id)
            AddClub(id);
        return std::make_unique<League>(CompetitionID::EnglandLeague1, "Top League", "TL", Country::England, 1, 20, 3,
                                        0, CompetitionID::None, League::PlayoffType::None, false, false);
    }
    /// A club whose players are all of this quality.
    Club& AddClubRated(int id, float rating, int tier = 1)
    {
        Club& club = AddClub(id, Country::England, tier);
        // Fifteen players get the ids id * 100 to id * 100 + 14, so club 20 holds players 2000 to
        // 2014 and clubs with different ids never share a player.
        for (int i = 0; i < 15; ++i)
            AddPlayer(id * 100 + i, &club, PlayingPosition::CM, rating);
        // The rating is worked out from the squad, so this has to come after the players have been
        // added.
        club.UpdateClubRating();
        return club;
    }
    // Appends a finished job. The order of calls matters, because the job added last counts as the
    // user's latest club.
    ClubRecord& AddPastJob(int clubID, Date start, Date end)
    {
        ClubRecord job;
        job._clubID = clubID;
        // A ClubRecord keeps its dates as text, hence the conversion; the club is known to it by
        // id alone.
        job._startDate = start.ToText();
        job._endDate = end.ToText();
        return user->_playerClubRecords.emplace_back(job);
    }
};

TEST_F(UserCareer, ExperienceLiftsTheUserThroughTheLevels)
{
    struct Case
    {
        int xp, level;
        float progress;
    };
    // The cases sit on the edges of levels. 499 of the 500 points of level 1 make 99.8 percent,
    // and one point more starts level 2 at 0. Level 51 is the end of the ladder and reports 100
    // percent.
    for (const Case& c : {Case{0, 1, 0}, Case{499, 1, 99.8f}, Case{500, 2, 0}, Case{14999, 10, 99.95f},
                          Case{42500, 21, 0}, Case{160000, 46, 71.4286f}, Case{215000, 51, 100}})
    {
        user->userXP = c.xp;
        EXPECT_EQ(user->GetXPLevel(), c.level) << c.xp;
        EXPECT_NEAR(user->GetProgressTowardsNextXPLevel(), c.progress, 0.001f) << c.xp;
    }
    // The cases above wrote userXP directly and so went round the cap. AddXP adds and then stops
    // at maxXP.
    user->userXP = 159990;
    user->AddXP(100);
    EXPECT_EQ(user->userXP, RUDUser::maxXP);
}

TEST_F(UserCareer, ReputationFollowsResultsAndTheClub)
{
    struct Case
    {
        const char* what;
        float clubRating; // 0: no club
        float reputation, amount;
        bool useModifiers;
        float after;
    };
    // With modifiers a gain of 1 at the club rated 80 becomes 80 / 60 = 1.33, so 59 rises to 60.33
    // and not to 60. The loss of 1 at the club rated 60 becomes 90 / 40 * 1.5 = 3.375, so 89 falls
    // to 85.63. The other cases show the limits: 74 + 5 stops at 60 + 15 = 75, but a reputation of
    // 80, already above that limit, is left alone and not pulled down. 44 - 5 ends at the floor of
    // 45, and 79 - 60 = 19 ends at 30.
    for (const Case& c : {
             Case{"plain", 80, 59, 1, false, 60},
             Case{"a small name at a big club rises fast", 80, 59, 1, true, 59 + 1.0f * 80 / 60},
             Case{"a big name at a small club falls fast", 60, 89, -1, true, 89 - 90 / 40.0f * 1.5f},
             Case{"without a club defeats count as they are", 0, 59, -1, true, 58},
             Case{"a name outgrows its club by 15", 60, 74, 5, false, 75},
             Case{"and then grows no more", 60, 80, 5, false, 80},
             Case{"a beginner doesn't sink below 45", 60, 44, -5, false, 45},
             Case{"a known name may", 60, 79, -60, false, 30},
             Case{"nobody is better known than 95", 90, 94, 5, false, 95},
         })
    {
        SetMyClub(c.clubRating > 0 ? &AddClubRated(static_cast<int>(c.clubRating), c.clubRating) : nullptr);
        // The role decides which of the two reputations is adjusted. As a manager he moves
        // managerReputation, and the 50 set for the boardroom has to survive.
        user->userRole = UserRole::Manager;
        user->managerReputation = c.reputation;
        user->dirChairReputation = 50;
        user->AdjustReputation(c.amount, c.useModifiers);
        EXPECT_NEAR(user->managerReputation, c.after, 0.01f) << c.what;
        EXPECT_EQ(user->dirChairReputation, 50); // the boardroom doesn't read the match reports
    }
}

TEST_F(UserCareer, ClubsAskForABadgeAndFootballMenAlsoForAName)
{
    struct Case
    {
        int tier, required, afterPromotion;
    };
    // These cases fit a badge of 6 minus the tier, but at least 1. With the flag set the club
    // counts as one tier higher, though never above the first: tier 4 asks for 2 and then 3, tier
    // 6 for 1 both times.
    for (const Case& c : {Case{1, 5, 5}, Case{2, 4, 5}, Case{4, 2, 3}, Case{5, 1, 2}, Case{6, 1, 1}})
    {
        Club& club = AddClub(c.tier, Country::France, c.tier);
        EXPECT_EQ(RUDUser::GetBadgeRequiredForJob(&club, false), c.required) << c.tier;
        EXPECT_EQ(RUDUser::GetBadgeRequiredForJob(&club, true), c.afterPromotion) << c.tier;
    }

    // The strongest club possible for this check, with a rating of 90 and the largest fanbase, so
    // that it asks a lot of an applicant.
    Club& giant = AddClubRated(20, 90, 9);
    giant._fanbase = Club::maxFanbase;
    EXPECT_FALSE(user->CanApplyForJob(&giant)); // it plays nowhere
    const auto league = MakeLeague();
    giant._currentLeague = league.get();
    giant._tier = 1;
    // Both reputations are equally low, so a different answer for manager and director comes from
    // the role and not from the numbers.
    user->managerReputation = user->dirChairReputation = 31;
    const auto canApply = [&](UserRole role, int badge) {
        user->userRole = role;
        user->currentBadge = static_cast<std::int8_t>(badge);
        return user->CanApplyForJob(&giant);
    };
    // Badge 5 is what a club of tier 1 requires, so here it is the reputation of 31 that is too
    // small. The director below gets in with the same badge and the same reputation, and fails
    // when the badge is 4.
    EXPECT_FALSE(canApply(UserRole::Manager, 5));
    EXPECT_TRUE(canApply(UserRole::Manager, 6)); // the best badge opens every door
    EXPECT_TRUE(canApply(UserRole::Director, 5));
    EXPECT_FALSE(canApply(UserRole::Director, 4));
    // This mode lifts both conditions: badge 1 and reputation 31 are now enough.
    user->playingAnyClubMode = true;
    EXPECT_TRUE(canApply(UserRole::Manager, 1));
}

TEST_F(UserCareer, JobsAreTakenAndLeftAtTheRightTime)
{
    const auto league = MakeLeague();
    Club& club = *data->FindClub(101);
    struct Case
    {
        Date today;
        int rank, expected;
        bool canTake;
    };
    // From 1 December to 6 June a club is open only if its season goes badly. Rank 12 with 5
    // expected is seven places short and enough, while 12 with 8 expected is four short and isn't.
    // Rank 10 stays closed although it is nine places short, and rank 16 is open although the club
    // expected 18.
    for (const Case& c : {
             Case{Date(2026, 11, 30), 1, 1, true},
             Case{Date(2026, 12, 1), 1, 1, false},
             Case{Date(2027, 4, 5), 10, 1, false},
             Case{Date(2027, 4, 5), 12, 5, true},
             Case{Date(2027, 4, 5), 12, 8, false},
             Case{Date(2027, 4, 5), 16, 18, true},
             Case{Date(2027, 6, 6), 1, 1, false},
             Case{Date(2027, 6, 7), 1, 1, true},
         })
    {
        DateManager::gameDate = c.today;
        club._leagueRank = static_cast<std::int8_t>(c.rank);
        club._expectedRank = static_cast<std::int8_t>(c.expected);
        EXPECT_EQ(user->CanTakeJobAtThisStageOfSeason(&club), c.canTake) << c.today.ToText() << " " << c.rank;
    }

    EXPECT_FALSE(user->CanResignFromJob()); // no job
    GiveUser(club, UserRole::Manager);
    // The date must be moved back before the records are cleared, since the last case left it in
    // June. The new spell then starts on 10 January.
    DateManager::gameDate = Date(2027, 1, 10);
    user->ClearCurrentClubRecords();
    // 9 April is day 89 of the spell and 10 April day 90, the first on which he may go. The end of
    // the season closes the door again until 8 June. Writing std::pair once fixes the type for the
    // other braces.
    for (const auto& [today, can] : {std::pair{Date(2027, 4, 9), false},
                                     {Date(2027, 4, 10), true},
                                     {Date(2027, 5, 31), false},
                                     {Date(2027, 6, 7), false},
                                     {Date(2027, 6, 8), true}})
    {
        DateManager::gameDate = today;
        EXPECT_EQ(user->CanResignFromJob(), can) << today.ToText();
    }
}

TEST_F(UserCareer, PastClubsAreRemembered)
{
    Club& first = AddClub(1, Country::France);
    Club& second = AddClub(2);
    Club& last = AddClub(3);
    DateManager::gameDate = Date(2030, 1, 1);
    AddPastJob(1, Date(2026, 7, 1), Date(2028, 6, 1));
    AddPastJob(2, Date(2028, 7, 1), Date(2029, 1, 2));
    // Here the second club is still his latest, which alone would be enough. The same question
    // after the third job tests the one-year limit by itself.
    EXPECT_TRUE(user->HasManagedClubInTheLastYear(&second));
    AddPastJob(3, Date(2029, 2, 1), Date(2029, 3, 1));
    EXPECT_FALSE(user->HasManagedClubInTheLastYear(&first));
    EXPECT_TRUE(user->HasManagedClubInTheLastYear(&second)); // 364 days ago
    DateManager::gameDate = Date(2031, 1, 2);
    EXPECT_FALSE(user->HasManagedClubInTheLastYear(&second));
    EXPECT_TRUE(user->HasManagedClubInTheLastYear(&last)); // his last club doesn't want him back, however long ago
    // The first club is in France, so one job there is enough when England is asked about.
    EXPECT_TRUE(user->HasManagedInAnotherCountry(Country::England));
}

TEST_F(UserCareer, ResultsAndTitlesAddUpOverAllClubs)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Director);
    Staff& manager = AddStaff(5, &club, StaffType::Manager);
    EXPECT_EQ(user->GetCareerPointsPerGame(), 0);
    // Two wins and a draw in the league give 7 points from 3 games.
    for (const int result : {1, 1, 0})
        user->AddResultToRecords(result, true, 1, 0);
    user->IncreaseLeagueTitles(CompetitionID::EnglandLeague1, 2027);
    EXPECT_EQ(user->_currentClubRecords->longestManagerName, manager._name);
    user->CheckManagersCareerForRecords(&manager);
    EXPECT_FLOAT_EQ(user->_currentClubRecords->mostSuccessfulManagerPtsPerGame, 7 / 3.0f);
    club._staffController->Fire(&manager);
    // A conspicuous count left over from the dismissed manager. It must not turn up as a record at
    // the next job.
    user->_currentManagerRecords->_played = 99;

    user->ClearCurrentClubRecords(); // on to the next job
    // A defeat outside the league: it counts as a game played but not for the points per game.
    user->AddResultToRecords(-1, false, 0, 2);
    EXPECT_EQ(user->_currentClubRecords->longestManagerGames, 0) << "nobody was appointed";
    user->IncreaseCupWins(CompetitionID::EnglandCup1, 2028);
    EXPECT_EQ(user->GetCareerGamesPlayed(), 4);
    EXPECT_EQ(user->GetCareerWinRatio(), 50);
    // Still 7 points over 3 league games, although 4 were played. The win ratio does count the
    // fourth: 2 of 4 is 50.
    EXPECT_FLOAT_EQ(user->GetCareerPointsPerGame(), 7 / 3.0f);
    EXPECT_EQ(user->GetCareerTrophies(), 2);
    EXPECT_EQ(user->trophiesWon.size(), 2u);
    // The spell that is still running isn't in the list, yet the career totals above include it.
    ASSERT_EQ(user->_playerClubRecords.size(), 1u);
    EXPECT_EQ(user->_playerClubRecords[0]._endDate, "6/23/2026");
}

TEST_F(UserCareer, TheUserStandsOnTheStaffOfHisClub)
{
    Club& club = AddClub(1);
    GiveUser(club, UserRole::Manager);
    user->_firstName = "Ada";
    user->_lastName = "Lund";
    user->managerReputation = 60;
    user->userFormation = FormationID::Preset_433;
    // Three years and a wage of 5000. The rating comes out one above the reputation, 61 for 60.
    Staff* you = user->GetYourselfAsManager(3, 5000);
    EXPECT_EQ(you->_staffID, Staff::kUser);
    EXPECT_EQ(you->_name, "A.Lund");
    EXPECT_EQ(you->_rating, 61);
    EXPECT_EQ(you->_currentClub, &club);
    EXPECT_EQ(you->_preferredFormation, FormationID::Preset_433);
    EXPECT_EQ(you->Wage(), 5000);
    EXPECT_EQ(you->GetContractExpiry(), Date(2029, 6, 30));
    // Later calls return the same staff member, and -1 leaves his contract and wage as they were.
    EXPECT_EQ(user->GetYourselfAsManager(-1, -1), you);
    EXPECT_EQ(you->Wage(), 5000);
    user->SignContract(3);
    // The extension is added to the signed end of 2029, which gives 2030.
    user->ExtendContract(1);
    EXPECT_EQ(you->GetContractExpiry(), Date(2030, 6, 30));
    user->SetReputation(70);
    user->AddXP(0);
    EXPECT_NEAR(you->GetRatingForRole(StaffType::Manager), 71, 1) << "he has learnt";

    // The board holds on to a man it trusts, the more so in his first 90 days.
    user->userMoraleData.fansConfidenceInYou = user->userMoraleData.boardConfidenceInYou = 60;
    Club& suitor = AddClub(2);
    // Starts the spell afresh, so that he is in his first days and the 90 points apply.
    user->ClearCurrentClubRecords();
    const int months = you->GetRemainingContractMonths();
    // The months are divided as whole numbers, so 46 of them would count 15. Reading them from the
    // contract keeps the expected score right if the dates above change.
    EXPECT_EQ(user->GetBoardResponseScoreToManagerApproach(&suitor), 20 + 6 + months / 3 + 90);
}
