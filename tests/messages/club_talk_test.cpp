#include "messages/club/club_talk.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/shipped_game.h"
#include "calendar/training/training_intensity.h"
#include "career/press_statements.h"
#include "career/rate_app_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/enum_names.h"
#include "engine/storage/settings.h"
#include "messages/mail_manager.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "squad/spoken_name.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"

namespace
{
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;
using Names = std::vector<std::string>;

/// The dialogues that wait, which are then forgotten.
Names Heard()
{
    Names kinds;
    for (const TickerTapeEntry& entry : std::exchange(TickerTapeList::tickerMessages, {}))
        kinds.push_back(engine::NameOf(entry.panelType));
    return kinds;
}

Names Headlines()
{
    Names kinds;
    for (const NewspaperData& headline : std::exchange(User().userMessageData.newspaperData, {}))
        kinds.push_back(engine::NameOf(headline.PendingNewsPaperHeadline));
    return kinds;
}

bool HasAchieved(AchievementManager::Achievement achievement) { return AchievementManager::IsCompleted(achievement); }

class ClubTalk : public SmallWorld
{
protected:
    ClubTalk()
    {
        DateManager::SetDate(Date(2026, 8, 1));
        manager = &AddStaff(1, &us, StaffType::Manager);
        for (int id = 1; id <= 11; ++id)
            us._squadController->_lastStartingEleven.push_back(&AddPlayer(id, &us));
        us._clubRating = them._clubRating = 70;
        us._expectedRank = 1;
        GiveUser(us, UserRole::Director);
    }

    /// Tomorrow, at home. A shoot-out's goals come on top.
    Fixture& Play(int ours, int theirs, std::pair<int, int> penalties = {}, int meddling = 0,
                  FixtureType type = FixtureType::League)
    {
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        auto made = std::make_unique<Fixture>();
        Fixture& match = *made;
        match.SetMatchDate(DateManager::gameDate);
        match._compID = CompetitionID::Friendly; // the only competition that a small world has
        match._fixtureType = type;
        match.SetClubs(&us, &them);
        FixtureManager::AddFixture(std::move(made), true);
        match._played = true;
        match._homePenalties = static_cast<std::uint8_t>(penalties.first);
        match._awayPenalties = static_cast<std::uint8_t>(penalties.second);
        match._homeScore = static_cast<std::uint8_t>(ours + penalties.first);
        match._awayScore = static_cast<std::uint8_t>(theirs + penalties.second);
        match.SetMatchStats(&figures, &figures);
        controller->_todaysFixture = &match;
        us.CheckForPostMatchMessages((match.GetWinner() == &us) - (match.GetLoser() == &us), 90, meddling);
        return match;
    }

    Club &us = AddClub(1, Country::England, 2), &them = AddClub(2);
    Staff* manager;
    MatchStats figures;
};

TEST_F(ClubTalk, RunsMakeHeadlinesAchievementsAndRecords)
{
    using enum AchievementManager::Achievement;
    std::map<std::string, std::vector<int>> printedAfter;
    const auto run = [&](int matches, int ours, int theirs) {
        for (int match = 1; match <= matches; ++match)
        {
            Play(ours, theirs);
            for (const std::string& kind : Headlines())
                printedAfter[kind].push_back(match);
        }
    };
    Player& striker = *us._squadController->_allPlayers.back();
    striker._seasonStats._leagueGoals = 9;
    striker._totalMatchesPlayedForClub = 120;
    Player& borrowed = *us._squadController->_allPlayers.front();
    borrowed._totalMatchesPlayedForClub = 300; // at his own club
    borrowed.LoanOut();

    run(9, 3, 1);
    EXPECT_TRUE(HasAchieved(GiantKiller) && HasAchieved(WinLeagueGame));
    for (const auto feat : {Win10GamesInARow, TenGamesUnbeaten, KeepCleanSheet, WinOnPenalties, Make500PassesInMatch,
                            Have20ShotsOnTargetInAMatch})
        EXPECT_FALSE(HasAchieved(feat)) << engine::NameOf(feat);
    figures._successfulPasses = 500;
    figures._shotsOnTarget = 20;
    Play(0, 0, {3, 0});
    EXPECT_THAT(Headlines(), ElementsAre("WinStreak", "Win"));
    for (const auto feat : {Win10GamesInARow, TenGamesUnbeaten, KeepCleanSheet, WinOnPenalties, Make500PassesInMatch,
                            Have20ShotsOnTargetInAMatch})
        EXPECT_TRUE(HasAchieved(feat)) << engine::NameOf(feat);
    run(6, 0, 4);
    Play(1, 0, {}, 0, FixtureType::Friendly); // which ends a run like any other match
    Headlines();
    run(5, 0, 4);

    EXPECT_THAT(printedAfter["WinStreak"], ElementsAre(4, 6, 8));
    EXPECT_THAT(printedAfter["UnbeatenRun"], ElementsAre(6, 9));
    EXPECT_THAT(printedAfter["WinlessRun"], ElementsAre(5, 5));
    for (const ClubRecord& record : {*user->_currentClubRecords, *user->_currentManagerRecords})
    {
        EXPECT_THAT((std::array{record.longestwinningStreak, record.longestUnbeatenStreak, record.recordWinHomeScore,
                                record.recordWinAwayScore, record.recordLossAwayScore, record.leadingScorerGoals,
                                record.mostPlayedGamesAmount}),
                    ElementsAre(10, 10, 3, 1, 4, 9, 120)); // a shoot-out is no record win
        EXPECT_EQ(record.leadingScorerName, striker._playerName);
    }
}

TEST_F(ClubTalk, APoorRunMakesFansRestlessAndTheBoardSeesTheWinThatEndsIt)
{
    auto next = std::make_unique<Fixture>();
    next->SetMatchDate(DateManager::gameDate.AddDays(90));
    next->SetClubs(&us, &them);
    FixtureManager::AddFixture(std::move(next), true);
    us._seasonStats.played = 8;
    for (int match = 0; match < 12; ++match)
    {
        Headlines();
        Play(0, 1);
    }
    EXPECT_THAT(Headlines(), Contains("FansUnrest"));
    const auto board = [&](int goals) {
        Play(goals, 1);
        const auto& waiting = TickerTapeList::tickerMessages;
        return TickerTapeEntry::GetMessage(
            *std::ranges::find(waiting, TickerTapePanelType::BoardConcernedWithForm, &TickerTapeEntry::panelType));
    };
    us._leagueRank = 1;
    EXPECT_THAT(board(0).value(), HasSubstr("still on target"));
    us._leagueRank = 24;
    EXPECT_THAT(board(0).value(), Not(HasSubstr("That win")));
    EXPECT_THAT(board(2).value(), HasSubstr("That win")) << "it ended the run that worries the board";
}

TEST_F(ClubTalk, FansBooTheManagerOnlyWhileThereIsOne)
{
    Play(0, 1);
    const auto isBooed = [&] {
        user->userMoraleData.fansConfidenceInManager = 24;
        MoraleManager::UpdateFansConfidenceInManager(-5);
        return std::ranges::count(Headlines(), "FansBooManager") > 0;
    };
    us._staffController->Fire(manager);
    EXPECT_FALSE(isBooed());
    AddStaff(2, &us, StaffType::Manager);
    EXPECT_TRUE(isBooed());
}

TEST_F(ClubTalk, AManagerWhoIsMeddledWithThreatensThenQuitsAndJudgesForcedTactics)
{
    UserMessageData& memory = user->userMessageData;
    manager->_personality = 5;
    manager->_mentality = Mentality::Attacking;
    memory.MatchesRemainingForManagersForcedChange = 2;
    memory.ManagerPreferredPlaystyleBeforeForceChange = PlayStyle::max;
    us._leagueRank = them._leagueRank = 5;
    const auto meddle = [&](int cost) {
        Play(1, 1, {}, cost);
        return Heard();
    };
    EXPECT_THAT(meddle(20), IsEmpty());
    EXPECT_THAT(meddle(20), ElementsAre("ManagerTacticsChangeNotWorked"));
    EXPECT_EQ(manager->_mentality, Mentality::Cautious);
    EXPECT_EQ(manager->_morale, 55);
    EXPECT_THAT(meddle(20), ElementsAre("ManagerQuitThreatInterference"));
    memory.ManagerQuitThreatInterferenceIssued = true;
    meddle(0);
    EXPECT_THAT(meddle(12), IsEmpty());
    EXPECT_THAT(meddle(12), ElementsAre("ManagerQuitsInterference"));

    us._staffController->Fire(manager);
    Heard();
    for (int match = 0; match < 12; ++match)
        EXPECT_THAT(meddle(20), IsEmpty()) << "who else picks the side while nobody is in charge?";
}

TEST_F(ClubTalk, WhatWasAgreedGoesOnWhileAManagersTemperWeighsOnHisPlayers)
{
    UserMessageData& memory = user->userMessageData;
    DateManager::SetDate(Date(2027, 1, 9)); // when players no longer complain of each other first
    manager->_morale = 32;
    memory.MatchesRemainingForManagersForcedChange = memory.MatchesRemainingForSetTarget = 5;
    const auto lose = [&](FixtureType type) {
        Play(0, 1, {}, 0, type);
        return std::tuple(std::ranges::count(Heard(), "ManagersMoodNotHelping"),
                          memory.MatchesRemainingForManagersForcedChange + 0, memory.MatchesRemainingForSetTarget + 0);
    };
    EXPECT_EQ(lose(FixtureType::League), std::tuple(1L, 4, 4));
    EXPECT_EQ(lose(FixtureType::DomCup), std::tuple(1L, 3, 4)) << "a target is for the league";
}

TEST_F(ClubTalk, AManagerWhoHasHadEnoughGoesBeforeAnybodyComplainsOfHisMood)
{
    DateManager::SetDate(Date(2027, 1, 9));
    us._leagueRank = 15;
    manager->_morale = 25;
    manager->SetRating(90, StaffType::Manager);
    for (const auto& [trust, heard] : {std::pair(20.0f, "ManagerResignsUnhappy"), {50.0f, "ManagersMoodNotHelping"}})
    {
        user->userMoraleData.boardConfidenceInManager = trust;
        Play(0, 1);
        EXPECT_THAT(Heard(), ElementsAre(heard)) << trust;
    }
}

TEST_F(ClubTalk, AFineCostsWhatItsLetterSays)
{
    FinanceController& accounts = *us._financeController;
    accounts._netTransferFeesIncome = 3 * accounts.GetThreshold();
    DateManager::SetDate(Date(2026, 9, 1));
    const int costs = accounts._twOperatingCosts;
    club_talk::CheckFinesAndIncidents(us);
    ASSERT_GT(accounts._twOperatingCosts, costs);
    EXPECT_EQ(MailManager::GetMail(false).at(0)->_value2, accounts._twOperatingCosts - costs);
}

TEST_F(ClubTalk, TheSportsScientistGivesTheSameAdviceOnceInFourWeeks)
{
    AddStaff(2, &us, StaffType::SportsScientist);
    for (Player* player : us._squadController->_lastStartingEleven)
        player->_fitness = 60;
    int plans = 0;
    for (int week = 0; week < 12; ++week)
    {
        auto next = std::make_unique<Fixture>();
        next->SetMatchDate(DateManager::gameDate.AddDays(2));
        next->SetClubs(&us, &them);
        FixtureManager::AddFixture(std::move(next), true);
        us.CheckDailyMessage();
        plans += static_cast<int>(std::ranges::count(Heard(), "SStreatmentplan"));
        DateManager::SetDate(DateManager::gameDate.AddDays(7));
    }
    EXPECT_EQ(plans, 3);
}

TEST_F(ClubTalk, ThePlayersWorkHardOnlyUntilAWeekOfPreSeasonHasBegun)
{
    for (const auto& [start, changes] :
         {std::pair(PreSeasonStart::early, std::vector{Date(2027, 6, 22), Date(2027, 7, 5)}),
          {PreSeasonStart::standard, {Date(2027, 6, 29), Date(2027, 7, 5)}},
          {PreSeasonStart::late, {Date(2027, 7, 6), Date(2027, 7, 12)}}})
    {
        user->diary.preSeasonStart = start;
        user->trainingIntensity = kBalancedTraining;
        std::vector<Date> changed;
        for (Date day(2027, 6, 15); day < Date(2027, 8, 1); day = day.AddDays(1))
        {
            DateManager::SetDate(day);
            const int before = user->trainingIntensity;
            us.CheckDailyMessage();
            if (user->trainingIntensity != before)
                changed.push_back(day);
        }
        EXPECT_EQ(changed, changes) << engine::NameOf(start);
    }
}

TEST_F(ClubTalk, ATargetIsMetByThePointsThatWereNamed)
{
    League league(CompetitionID::Friendly, "League", "L", Country::England, 1, 1, 0, 0, CompetitionID::None,
                  League::PlayoffType{}, false, false);
    us._currentLeague = &league;
    UserMessageData& memory = user->userMessageData;
    for (const auto& [wins, reply] : {std::pair(2, "SixGameTargetAchieved"), std::pair(1, "SixGameTargetFailed")})
    {
        memory.MatchesRemainingForSetTarget = 6;
        memory.PtsPerGameSetTarget = 2.4f - 0.1f * 14; // a hair above 1
        for (int match = 0; match < 6; ++match)
            Play(match < wins, match >= wins);
        EXPECT_THAT(Heard(), Contains(reply));
    }
    us._currentLeague = nullptr;
}

TEST_F(ClubTalk, ThePhysioReportsOnEachWhoWasHurtAndThenSaysWhoIsTreatedHere)
{
    GiveUser(us, UserRole::Coach);
    us._medicalLevel = Club::medicalLevelForFreeSpecialistRehab;
    Staff& physio = AddStaff(2, &us, StaffType::Physiotherapist);
    for (Player* player : us._squadController->_lastStartingEleven | std::views::take(3))
        player->InjurePlayer(1);
    Play(1, 1);
    club_talk::Say(&physio, TickerTapePanelType::PlayerInjuredTraining, 1);
    TickerTapeList::AdvanceDay();
    const Names heard = Heard();
    EXPECT_THAT(std::vector(std::ranges::find(heard, "PlayerInjuredTraining"), heard.end()),
                ElementsAre("PlayerInjuredTraining", "PhysioSendPlayerRehab", "PhysioSendPlayerRehab",
                            "PhysioSendPlayerRehab"));
    EXPECT_EQ(std::ranges::count(heard, "PlayerInjured1"), 3);
}

TEST_F(ClubTalk, NobodyIsHurtInTrainingWhileHeIsWithHisCountry)
{
    DateManager::SetDate(Date(2026, 9, 10));
    user->trainingIntensity = 0;
    const std::vector<Player*>& squad = us._squadController->_allPlayers;
    for (Player* player : squad)
        player->_onInternationalDuty = player != squad.front();
    for (int thursday = 0; thursday < 100; ++thursday)
        club_talk::CheckSeasonDay(us);
    for (const Player* player : squad)
        EXPECT_EQ(player->IsInjured(), player == squad.front());
}

TEST_F(ClubTalk, TheWorstBehavedIsBlamedMostOften)
{
    const std::vector<Player*> three(us._squadController->_allPlayers.begin(),
                                     us._squadController->_allPlayers.begin() + 3);
    three[0]->_behaviour = 90, three[1]->_behaviour = 10, three[2]->_behaviour = 50;
    std::map<int, int> blamed;
    for (int draw = 0; draw < 36; ++draw)
    {
        engine::Random::Script({static_cast<double>(draw)});
        ++blamed[Club::GetRandomPoorlyBehavedPlayer(three)->_behaviour];
    }
    EXPECT_EQ(blamed, (std::map<int, int>{{10, 27}, {50, 8}, {90, 1}}));
}

TEST_F(ClubTalk, WhoCameAfterTheWarningLosesTrustOnlyOverWhatHeHasSpentHimselfButHearsOfAForcedSale)
{
    struct Case
    {
        int daysInJob, daysOver, bought, financialHealth;
        bool isBlamed, isTold;
    };
    for (const Case& its : {Case{50, 60, 0, 1, true, true},
                            {9, 9, 0, 1, false, false},
                            {9, 9, 0, 5, false, true},
                            {15, 9, 0, 1, false, false},
                            {9, 5, 0, 1, true, true},
                            {9, 10, 1'000'000, 1, true, true}})
    {
        const Date lastWeek = TransferMarket::GetSummerWindowEndDate().AddDays(-7);
        DateManager::SetDate(lastWeek.AddDays(-its.daysInJob));
        user->_currentClubRecords.reset();
        ClubRecord::Started(user->_currentClubRecords).transfersInValue = its.bought;
        user->userMessageData.DaysOverTransferBudget = its.daysOver;
        us._financeController->_financialHealth = its.financialHealth;
        const float trust = user->userMoraleData.boardConfidenceInYou = 70;
        DateManager::SetDate(lastWeek);
        us.CheckDailyMessage();
        const std::string about = fmt::format("{} days in the job, {} over budget", its.daysInJob, its.daysOver);
        EXPECT_EQ(user->userMoraleData.boardConfidenceInYou < trust, its.isBlamed) << about;
        EXPECT_EQ(Heard(), its.isTold ? Names{"OverBudgetAvailableFunds2"} : Names{}) << about;
    }
}

TEST_F(ClubTalk, WhoGoesOverBudgetAfterTheFirstWarningHearsOfItWhileHeCanStillSell)
{
    const Date dayAfter(2026, 8, Club::tighterBudgetDay + 1);
    for (const auto& [daysInJob, daysOver, isWarned] :
         {std::tuple(50, 1, true), {50, 13, true}, {50, 14, false}, {5, 1, false}})
    {
        DateManager::SetDate(dayAfter.AddDays(-daysInJob));
        user->_currentClubRecords.reset();
        ClubRecord::Started(user->_currentClubRecords);
        user->userMessageData.DaysOverTransferBudget = daysOver;
        DateManager::SetDate(dayAfter);
        us.CheckDailyMessage();
        EXPECT_EQ(Heard(), isWarned ? Names{"OverBudgetAvailableFunds"} : Names{})
            << fmt::format("{} days in the job, {} over budget", daysInJob, daysOver);
    }
}

TEST_F(ClubTalk, AChairmanWithoutKeyStaffHearsOfItUntilHisManagerQuits)
{
    GiveUser(us, UserRole::Chairman);
    user->userMessageData.UserSetClubCaptain = 1;
    DateManager::SetDate(Date(2026, 7, 21));
    std::map<int, Names> heardOn;
    for (int day = 1; day <= 56; ++day)
    {
        us.CheckDailyMessage();
        if (const Names heard = Heard(); !heard.empty())
            heardOn[day] = heard;
    }
    EXPECT_EQ(heardOn, (std::map<int, Names>{{14, {"KeyStaffInPlace"}},
                                             {28, {"KeyStaffNotInPlacePlayer"}},
                                             {42, {"KeyStaffInPlace"}},
                                             {56, {"ManagerQuitsNoStaff"}}}));
}

TEST_F(ClubTalk, AManagerWhoFillsThePostsHimselfBlamesNobodyForThem)
{
    GiveUser(us, UserRole::Chairman);
    user->_managerHireConditions = RUDUser::ManagerControl::HireMinorStaff;
    user->userMessageData.UserSetClubCaptain = 1;
    user->userMoraleData.fansConfidenceInYou = 80;
    DateManager::SetDate(Date(2026, 7, 21));
    for (int day = 1; day <= 56; ++day)
        us.CheckDailyMessage();
    EXPECT_EQ(Heard(), Names{});
    EXPECT_EQ(user->userMoraleData.fansConfidenceInYou, 80);
}

using ClubsYear = ShippedGame;

TEST_F(ClubsYear, EachThingIsSaidOnItsDay)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    Club& us = *MyClub();
    const auto on = [&](Date day) {
        TickerTapeList::ClearAllMessages();
        DateManager::SetDate(day);
        us.CheckDailyMessage();
        return Heard();
    };
    us._expectedRank = 10;
    for (const auto& [rank, verdict] : {std::pair(9, "Pleased"), {13, "Satisfied"}, {14, "Concerns"}})
    {
        us.SetCurrentRank(rank);
        EXPECT_THAT(on(Date(2026, 12, 2)), Contains(std::string("BoardProgress") + verdict + "Dec"));
    }
    League* own =
        std::exchange(us._currentLeague, CompetitionManager::GetLeagueByID(CompetitionID::NetherlandsLeague2));
    us._expectedRank = us._leagueRank = static_cast<std::int8_t>(us._currentLeague->GetTeamCount());
    EXPECT_THAT(on(Date(2026, 12, 2)), Contains("BoardProgressConcernsDec")) << "last, though nobody goes down";
    us._currentLeague = own;

    EXPECT_THAT(on(Date(2027, 5, 31)), Contains("AcademyManagerRemind")) << "long after the last match";

    User().userRole = UserRole::Chairman;
    us._financeController->_balance = -1'000'000'000;
    User().userMessageData.OverdraftWarningsTriggered = 3;
    EXPECT_THAT(on(Date(2026, 10, 24)), Contains("AdministrationWarning"));
    EXPECT_THAT(Headlines(), Contains("Bankruptlooms"));
    EXPECT_THAT(on(Date(2026, 10, 25)), Not(Contains(testing::StartsWith("Administration"))));
    EXPECT_THAT(on(Date(2026, 10, 30)), Contains("AdministrationWarning2"));

    User().userRole = UserRole::Director;
    DateManager::SetDate(Date(2026, 10, 5)); // week 17
    TickerTapeList::ClearRestrictedMessages();
    us.CheckForBiWeeklyFeedbackMessages(false);
    EXPECT_EQ(Heard().back(), "ScoutPotentialReport");
    SquadController& squad = *us._squadController;
    squad._lastStartingEleven = {squad._allPlayers.begin(), squad._allPlayers.begin() + 11};
    engine::Settings::SetText("StorePageAddress", "https://example.org/store");
    engine::Settings::SetInt("RatingWins", 10);
    for (const auto& [result, mark, headline] : {std::tuple(-1, 400, "CriticisesTeammates"),
                                                 {-1, 600, ""},
                                                 {1, 950, "ManagerPraisesImpressive"},
                                                 {1, 800, ""}})
    {
        User().userMessageData.currentStreak = static_cast<std::int8_t>(result);
        User().userMessageData.streakLength = 2;
        us._leagueRank = result > 0 ? 1 : 10;
        for (Player* player : squad._lastStartingEleven)
            std::ranges::fill(player->_matchRating, static_cast<std::int16_t>(mark));
        Headlines();
        us.CheckForBiWeeklyFeedbackMessages(false);
        EXPECT_EQ(Headlines(), *headline ? Names{headline} : Names()) << mark;
        EXPECT_EQ(RateAppManager::ratingPending, mark == 800) << "a good run, and nobody who stands out";
    }
    engine::Settings::Delete("StorePageAddress");
    engine::Settings::Delete("RatingWins");
    Heard();
    DateManager::SetDate(Date(2026, 10, 12));
    us.CheckForBiWeeklyFeedbackMessages(false);
    EXPECT_THAT(Heard(), IsEmpty());

    DateManager::SetDate(Date(2026, 9, 30));
    us.CheckForMonthlyMessages();
    EXPECT_TRUE(MailManager::DoesMailExist(MailType::QtrBudgetReview));

    DateManager::SetDate(Date(2027, 3, 31));
    const auto isAskedToPraiseManager = [&] {
        Heard();
        User().userMoraleData.boardConfidenceInManager = 20;
        us.CheckForMonthlyPressStatements(DateManager::gameDate);
        return std::ranges::count(Heard(), "ManagerGoodIntro") == 1;
    };
    EXPECT_TRUE(isAskedToPraiseManager() && isAskedToPraiseManager()) << "until he does it";
    PressStatements::OnManagerDoingGood();
    EXPECT_FALSE(isAskedToPraiseManager());
    User().userMessageData.PressStatementManagerDoingGoodTriggered = 0;
    us._staffController->Fire(us.GetStaffMember(StaffType::Manager));
    EXPECT_FALSE(isAskedToPraiseManager()) << "praise for an empty chair";

    us._leagueRank = 10;
    for (Date monday(2026, 9, 7); monday < Date(2027, 4, 1); monday = monday.AddDays(7))
    {
        DateManager::SetDate(monday);
        TickerTapeList::ClearRestrictedMessages();
        us.CheckForBiWeeklyFeedbackMessages(false);
    }
    const Names heard = Heard();
    EXPECT_THAT(heard, Contains("PlayerDislikesCoach"));
    EXPECT_THAT(heard, Not(Contains(testing::AnyOf("PlayerDislikesManager", "PlayerLikesManager",
                                                   "PlayerLikesManagerStyle", "CoachDoesntSuitManager"))));
}

TEST_F(ClubsYear, TrophiesAreReportedWhoeverPlaysLastAndCountForTheManager)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    Club& us = *MyClub();
    League& league = *us._currentLeague;
    Headlines();
    us.SetPoints(200);
    league.matchesRemaining = 1;
    const auto matches = FixtureManager::GetAllFixturesForCompetition(league._compID);
    Fixture& ofOthers = **std::ranges::find_if(matches, [&](const Fixture* match) { return !match->Involves(&us); });
    ofOthers._played = true;
    CompetitionManager::ReportMatchResult(ofOthers, false);
    EXPECT_THAT(Headlines(), ElementsAre("TeamwinsLeague"));

    for (const CompetitionID cup : {CompetitionID::ChampionsLeague, CompetitionID::EuropaLeague})
    {
        const auto final = FixtureManager::NewMatch(cup, DateManager::gameDate, CompetitionManager::GetRoundCount(cup));
        for (const int result : {1, -1})
            us.CheckForCompetitionMessages(result, *final, 20, *ofOthers._homeTeam, 20);
        EXPECT_THAT(Headlines(), ElementsAre("TeamWinsCups", "CupFinalLoss"));
    }

    DateManager::SetDate(Date(2027, 7, 1));
    const int before = us.GetManagerHonorsScore();
    User().SetDomCupWinner(CompetitionManager::GetCupID(us._countryID, 1), us._clubID);
    EXPECT_EQ(us.GetManagerHonorsScore(), before + 1);
}

TEST_F(ClubsYear, TheAcademyNamesWhoIsReadyAndElseWhoMayBeOneDay)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    MyClub()->_clubRating = 50;
    const std::vector<Player*> scholars = YouthManager::GetFirstYearScholars();
    for (const auto& year : {scholars, YouthManager::GetSecondYearScholars()})
        for (Player* scholar : year)
            scholar->_overall = 40;
    Player& best = *std::ranges::max(scholars, {}, &Player::GetPotential);
    const auto heard = [] {
        TickerTapeList::ClearAllMessages();
        GameController::Instance()->CheckAcademyForFirstTeamPlayers();
        return TickerTapeList::tickerMessages.back();
    };
    const std::string promising = heard().stringParam;
    EXPECT_THAT(promising, HasSubstr(SpokenName(best)));
    EXPECT_EQ(heard().param1, 0);
    best._overall = 45;
    EXPECT_EQ(heard().stringParam, SpokenName(best));
    EXPECT_EQ(heard().param1, 1);
    MyClub()->_squadController->_allPlayers.front()->_playerName = "X." + SpokenName(best);
    EXPECT_EQ(heard().stringParam, best._playerName) << "the first team has known his namesake for years";
}

TEST_F(ClubsYear, AManagerLeavesTheFocusAloneInPreSeasonAndWhileTheCoachAsksForAnother)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    const auto isFocusKept = [&](Date from = Date(2026, 9, 1)) {
        Fixture& next = *FixtureManager::GetFixturesForClubFromDate(MyClub(), from, false).front();
        DateManager::SetDate(next.GetMatchDate().AddDays(-5));
        User().TrainingFocus = static_cast<int>(TrainingFocus::Morale);
        for (int monday = 0; monday < 100; ++monday)
            MyClub()->CheckTrainingFocus(&next);
        return User().TrainingFocus == static_cast<int>(TrainingFocus::Morale);
    };
    EXPECT_TRUE(isFocusKept(Date(2026, 7, 1))) << "nothing of it would be trained";
    EXPECT_FALSE(isFocusKept());
    TickerTapeList::NewMessage(MyClub()->GetStaffMember(StaffType::HeadCoach), TickerTapePanelType::TrainingFocusChange,
                               "BtnNo", "BtnYes");
    EXPECT_TRUE(isFocusKept());
}
}
