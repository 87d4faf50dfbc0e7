#include "engine/text/terms.h"
#include "match/commentary/commentator.h"
#include "match/day/after_the_match.h"
#include "match/day/match_day_controller.h"
#include "match/match_world.h"
#include "show/match_day.h"
#include "world/util/utils.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
class MatchDayRules : public MatchWorld
{
protected:
    using Steps = std::vector<MatchDayStep>;

    ~MatchDayRules() override
    {
        for (Show::Step* cue : kCues)
            *cue = {};
    }

    /// With screens that do nothing but say twice that they are done. A cup tie stays level.
    Steps GoThroughTheDay(FixtureType type)
    {
        for (Show::Step* cue : kCues)
            cue->Answer([] { return true; });
        controller->_todaysFixture = &NewMatch(type);
        engine::Node& scene = engine::Stage::Root().AddChild("Match day");
        MatchDay_Controller& day = scene.Add<MatchDay_Controller>();
        scene.RunFirstRuns();
        Steps steps;
        for (MatchDayStep step; (step = day.CurrentStep()) != MatchDayStep::Home && steps.size() < 40;)
        {
            steps.push_back(step);
            if (step == MatchDayStep::Live)
                PlayAPeriod(*day.GetEngine());
            if (step == MatchDayStep::HalfTime && day.MaySideBeChanged())
            {
                day.Done(step, MatchDayStep::Changes);
                EXPECT_EQ(day.CurrentStep(), MatchDayStep::Changes);
                day.Done(MatchDayStep::Changes); // and back to the break
                ++changesAtBreaks;
            }
            day.Done(step);
            day.Done(step);
        }
        scene.DestroyNow();
        return steps;
    }

    int changesAtBreaks = 0;

private:
    static void PlayAPeriod(MatchEngine& match)
    {
        bool isBreak = false;
        const auto whistle = match.EndOfHalf_Event.Subscribe([&](int) { isBreak = true; });
        const auto level = match.MatchUpdated_Event.Subscribe([&] { match._hGoals = match._aGoals = 0; });
        match.SetSpeed(MatchSpeed::Ultra);
        match.StartMatch();
        StepUntil(match, [&] { return isBreak; });
    }

    static constexpr Show::Step* kCues[] = {
        &Show::TeamSelection, &Show::MatchPreview,  &Show::TodaysFixtures, &Show::HomeLineUp,
        &Show::AwayLineUp,    &Show::KickOffBumper, &Show::LiveMatch,      &Show::HalfTime,
        &Show::StaffMessages, &Show::TeamTalk,      &Show::MatchChanges,   &Show::MatchSummary,
        &Show::MatchFeedback, &Show::MediaPost,     &Show::PostMatchPress, &Show::MatchResults};
};
}

TEST_F(MatchDayRules, LeadEachRoleThroughEachKindOfMatchAndPassAStepThatNobodyTakes)
{
    using enum MatchDayStep;
    GiveUser(*home, UserRole::Manager);
    user->_managerHireConditions = RUDUser::ManagerControl::None;
    EXPECT_THAT(GoThroughTheDay(FixtureType::League),
                ElementsAre(TeamSelection, Preview, TodaysFixtures, HomeLineUp, AwayLineUp, Bumper, Live, HalfTime,
                            StaffMessages, TeamTalk, Changes, Live, Summary, PostMatchPress, Results));
    EXPECT_EQ(home->_leagueInfo.played, 1);
    EXPECT_EQ(user->userMessageData.lastMatchLineup.size(), 11u);
    EXPECT_FALSE(MatchDay::IsLossForced()) << "the draw stands";
    EXPECT_EQ(changesAtBreaks, 1);
    EXPECT_THAT(GoThroughTheDay(FixtureType::U23), ElementsAre(TeamSelection, Live, HalfTime, Live));
    EXPECT_EQ(changesAtBreaks, 1) << "the under-23 side is its coach's";

    user->userRole = UserRole::Director;
    EXPECT_THAT(GoThroughTheDay(FixtureType::Friendly),
                ElementsAre(TeamSelection, Preview, Live, HalfTime, StaffMessages, Live));
    EXPECT_THAT(GoThroughTheDay(FixtureType::SuperCup),
                ElementsAre(TeamSelection, Preview, TodaysFixtures, HomeLineUp, AwayLineUp, Bumper, Live, HalfTime,
                            StaffMessages, Live, HalfTime, Live, HalfTime, Live, HalfTime, Live, Summary,
                            PostMatchPress, Results));
    EXPECT_EQ(changesAtBreaks, 1 + 1 + 3) << "none before a shoot-out";
    user->_managerHireConditions = RUDUser::ManagerControl::TeamSelection;
    GoThroughTheDay(FixtureType::Friendly);
    EXPECT_EQ(changesAtBreaks, 5) << "his manager alone picks the side";
}

TEST_F(MatchDayRules, LeaveADirectorWhoBecomesManagerToBeginWithWhatSuitsHisSquad)
{
    GiveUser(*home, UserRole::Director);
    user->userFormation = FormationID::Preset_4222; // drawn when his career began
    GoThroughTheDay(FixtureType::League);
    controller->SetClub(away, 3, UserRole::Manager);
    EXPECT_EQ(away->GetStaffMember(StaffType::Manager)->_preferredFormation, FormationID::Preset_442);
}

TEST_F(MatchDayRules, RewardTheResultAndHowMuchOfItAManagerHasWatched)
{
    constexpr int kWatched = -1;
    struct Case
    {
        UserRole role;
        int skippedAt;
        bool skipsTalk;
        std::array<int, 3> xpForDefeatDrawAndWin;
        bool hasBonus;
    };
    constexpr Case kCases[] = {
        {UserRole::Manager, kWatched, false, {25, 40, 130}, true},
        {UserRole::Coach, kWatched, true, {25, 30, 120}, true},
        {UserRole::Manager, 600, false, {0, 30, 100}, true},
        {UserRole::Manager, 610, false, {25, 30, 100}, true},
        {UserRole::Manager, 300, false, {0, 20, 60}, false},
        {UserRole::Manager, 459, false, {0, 20, 80}, true},
        {UserRole::Manager, 460, false, {0, 30, 90}, true},
        {UserRole::Manager, 1100, false, {25, 40, 130}, true},
        {UserRole::Director, 0, true, {0, 30, 100}, false},
        {UserRole::Chairman, kWatched, false, {0, 30, 100}, false},
    };
    GiveUser(*home, UserRole::Manager);
    user->winBonus = 70;
    for (const Case& each : kCases)
        for (std::uint8_t goals = 0; goals < 3; ++goals)
        {
            SCOPED_TRACE(fmt::format("skipped at {}, {}-1", each.skippedAt, goals));
            user->userRole = each.role;
            Fixture& match = NewMatch();
            match._played = true, match._homeScore = goals, match._awayScore = 1;
            MatchRewards rewards;
            if (each.skippedAt != kWatched)
                rewards.MatchSkipped(each.skippedAt);
            if (each.skipsTalk)
                rewards.HalfTimeTeamTalkSkipped();
            rewards.Award(match);
            EXPECT_EQ(rewards.xpAwarded.amount, each.xpForDefeatDrawAndWin[goals]);
            EXPECT_EQ(rewards.coinsAwarded.amount, goals == 2 ? 70 : 0);
            EXPECT_EQ(bool(rewards.tacticalBonus), each.hasBonus);
        }

    user->AddCoins(user->GetCoinLimit() - user->GetCoinBalance() - 30);
    MatchPrize won{MatchPrize::Coins, 70};
    won.Pay();
    EXPECT_EQ(won.amount, 30) << "what fits into his wallet";
}

TEST_F(MatchDayRules, TakeMoneyAndCountRecordCrowdsOnlyWherePeoplePay)
{
    GiveUser(*home, UserRole::Director);
    using enum FixtureType;
    for (const auto& [type, isWatched, isPaidFor] : {std::tuple(League, true, true),
                                                     {League, false, true},
                                                     {Friendly, true, true},
                                                     {Friendly, false, false},
                                                     {U23, true, false}})
    {
        int &hosted = home->_financeController->_homeGateReceiptsCollected = 0,
            &record = home->_clubHistoryStats._highestAttendance = 0;
        Restore(home);
        MatchEngine match;
        if (isWatched)
            Start(match, NewMatch(type)), match.SkipToEnd();
        else
            match.QuickSimFixture(&NewMatch(type));
        EXPECT_EQ(std::pair(hosted == 1, record > 0), std::pair(isPaidFor, isPaidFor)) << int(type) << isWatched;
    }
}

TEST_F(MatchDayRules, DressTheVisitorsInTheirAwayKitOrElseInTheirOwnColours)
{
    GiveUser(*away, UserRole::Manager);
    const auto visitorsWear = [&](const char* hosts, const char* awayKit, const char* ownColour,
                                  const char* pattern = nullptr) {
        home->_color1 = hosts;
        away->_color1 = ownColour;
        away->_color2 = pattern ? pattern : ownColour;
        user->userMessageData.awayKitColor1 = awayKit;
        const auto [hostsKit, visitorsKit] = MatchKit::ForMatch(*home, *away);
        EXPECT_EQ(hostsKit.color1, Utils::HexToColor(hosts));
        return visitorsKit.color1;
    };
    const auto kRed = "C8102E", kWhite = "FFFFFF", kBlue = "0033A0", kGreen = "008A3C";
    user->userMessageData.awayKitStyle = 1;
    EXPECT_EQ(visitorsWear(kRed, kGreen, kBlue), Utils::HexToColor(kGreen));
    EXPECT_EQ(visitorsWear(kRed, "B01020", kBlue), Utils::HexToColor(kBlue));
    EXPECT_EQ(visitorsWear(kRed, "B01020", "C02030", kGreen), Utils::HexToColor(kGreen)) << "their own turned round";
    EXPECT_GT(visitorsWear(kRed, "B01020", "C02030").b, 0.9f) << "white";
    EXPECT_LT(visitorsWear(kWhite, "FFFFF0", "F0F0F0").r, 0.1f) << "black";
    const engine::Color beige = visitorsWear(kRed, "FDD899", kBlue);
    EXPECT_TRUE(beige.r == beige.g && beige.b < 0.5f) << "a pale yellow, or it would look like skin";

    home->_kitStyle = user->userMessageData.awayKitStyle = 2;
    home->_color2 = kRed;
    user->userMessageData.awayKitColor2 = kWhite;
    EXPECT_EQ(visitorsWear(kWhite, kRed, kBlue), Utils::HexToColor(kBlue)) << "sooner than white stripes on red";
    EXPECT_LT(visitorsWear(kWhite, kRed, kWhite).r, 0.1f) << "black, as white is too close to the stripes";
}

TEST_F(MatchDayRules, CountTheThirdsFromTheHomeEndInBothHalves)
{
    MatchEngine match;
    MatchStory story;
    Start(match, NewMatch());
    const auto siege =
        match.MatchUpdated_Event.Subscribe([&] { match._ballLoc = Cell(10, match._teamOnBall ? 9 : 19); });
    story.Follow(match);
    StepUntil(match, [] { return false; });
    EXPECT_THAT(story.GetThirdsPossessions(), ElementsAre(0, 0, 100));
    EXPECT_GT(story.Pressure(), 0.65f);
}

TEST_F(MatchDayRules, TellOfEveryPenaltyWhetherItGoesInOrNot)
{
    using Incident = MatchStory::Incident;
    std::map<Incident::Kind, int> told;
    for (int given = 1; given <= 40; ++given)
    {
        MatchEngine match;
        MatchStory story;
        Start(match, NewMatch());
        story.Follow(match);
        match._ballLoc = Cell(10, 26);
        match.Foul(match.GetTeam(match._teamOnBall)->_activePlayers[9],
                   match.GetTeam(1 - match._teamOnBall)->_activePlayers[3], MatchEngine::NoCard);
        StepUntil(match, [&] { return !match.IsPenaltyDue(); });
        for (const Incident& incident : story.incidents)
            ++told[incident.kind];
        EXPECT_EQ(told[Incident::PenaltyGoal] + told[Incident::PenaltyMiss], given);
    }
    EXPECT_GT(told[Incident::PenaltyMiss], 0);
}

TEST_F(MatchDayRules, GiveTheCommentatorATrueLineForWhateverHappens)
{
    Player &striker = *PlayersOf(home)[10], &other = *PlayersOf(away)[3];
    striker._playerName = "A.Striker", other._playerName = "B.Other";
    CommentaryLines lines(1);
    std::set<std::string> said;
    for (int round = 0; round < 200; ++round)
    {
        for (int type = 0; type <= static_cast<int>(ShotType::Rebound); ++type)
            said.insert(lines.Shot(striker, static_cast<ShotType>(type), round % 2 ? &other : nullptr));
        for (int plan = 0; plan <= static_cast<int>(GamePlan::AllOutAttack); ++plan)
            said.insert(lines.GamePlanChanged(*home, round % 3 ? home->GetStaffMember(StaffType::Manager) : nullptr,
                                              static_cast<GamePlan>(plan), round % 2));
        said.insert({lines.Miss(), lines.Goal(striker), lines.Save(other, round % 2), lines.CornerTaken(striker),
                     lines.CornerCleared(other), lines.CornerCaught(other),
                     lines.Foul(round % 5 == 0, round % 4, other, striker)});
    }
    EXPECT_EQ(said.size(), 213u + 1) << "every line of play, and silence";
    for (const std::string& line : said)
        EXPECT_THAT(line, testing::Not(testing::ContainsRegex("[_{}]|^ |  | [!.,]"))) << "a key, or a name is missing";
    EXPECT_THAT(said, testing::IsSupersetOf({"Other picks out Striker!", "Striker meets the ball from Other!",
                                             "Striker is tripped in the area by Other!",
                                             "Other brings down Striker in the box!",
                                             "Striker is chopped down, and Other sees red!"}));
}

TEST_F(MatchDayRules, LetTheCommentatorTellACornerInOrderAndKeepAChangeOfPlanForAQuietMoment)
{
    MatchEngine match;
    MatchStory story;
    Start(match, NewMatch());
    Commentator commentator(match, story);
    std::vector<std::pair<int, int>> heard; // the tenth of a second, and the side
    int tenth = 0;
    const auto listening = commentator.Spoke.Subscribe([&](const Commentator::Line& line) {
        if (!line.text.empty())
            heard.emplace_back(tenth, line.team);
    });
    const auto listenFor = [&](int tenths) {
        for (const int end = tenth + tenths; tenth < end;)
            ++tenth, commentator.Step(0.101f);
    };
    const auto scoreFromCorner = [&] {
        match.CornerTaken_Event.Raise(SideOf(home)._activePlayers[7]);
        match.GoalScored_Event.Raise(SideOf(home)._activePlayers[3], ShotType::Corner);
    };

    scoreFromCorner();
    match.GamePlan_Event.Raise(away, nullptr, GamePlan::Normal, false);
    match.GamePlan_Event.Raise(away, nullptr, GamePlan::AllOutAttack, false);
    listenFor(50);
    using testing::Pair;
    EXPECT_THAT(heard, ElementsAre(Pair(0, 0), Pair(8, 0), Pair(15, 0), Pair(25, 1)));

    scoreFromCorner();
    heard.clear();
    match.SkipToEnd();
    listenFor(50);
    EXPECT_THAT(heard, testing::IsEmpty());
}

TEST_F(MatchDayRules, TourTheUsersCountryFirstAndThenEveryOtherLeague)
{
    const int tiers = CompetitionManager::GetLeagueCountForCountry(Country::England);
    LeagueTour tour(Country::England, 2);
    std::vector<std::pair<Country, int>> shown;
    for (std::size_t step = 0; step < CompetitionManager::Leagues.size() + tiers; ++step, tour.GetNextLeague())
        shown.emplace_back(tour.currentCountry, tour.currentTier);
    EXPECT_EQ(shown[1], std::pair(Country::England, 3));
    EXPECT_EQ(shown[tiers - 1], std::pair(Country::England, 1));
    EXPECT_NE(shown[tiers].first, Country::England);
    EXPECT_EQ(std::set(shown.begin(), shown.end()).size(), CompetitionManager::Leagues.size());
}
