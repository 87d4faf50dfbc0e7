#include "calendar/diary/diary_manager.h"
#include "calendar/training/drills.h"
#include "competitions/league_world.h"
#include "match/tactics/suggested_tactics.h"
#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "squad/eleven.h"
#include "staff/desk/manager_meeting.h"

#include <numeric>

namespace
{
class ManagersTactics : public LeagueWorld
{
protected:
    ManagersTactics()
    {
        StartNewGame();
        GiveUser(Ranked(20), UserRole::Director);
        club = MyClub();
        manager = &AddStaff(1, club, StaffType::Manager);
        for (int place = 1; place <= 20; ++place)
            Ranked(place)._financeController->_wageBudget = 1'000'000 * (30 - place);
    }
    /// By last season's table, which is also the order of the squads.
    Club& Ranked(int place)
    {
        const auto& clubs = CompetitionManager::GetLeague(Country::England, 1)->_teams;
        return **std::ranges::find(clubs, place, &Club::_lastSeasonRank);
    }

    Club* club;
    Staff* manager;
};
}

TEST_F(ManagersTactics, ChangeWhenAStrongManagerHasReasonTo)
{
    using enum FormationID;
    const auto summer = &Club::CheckManagersTacticsStartOfSeason, winter = &Club::CheckManagersTacticsMidSeason;
    const struct
    {
        const char* why;
        void (Club::*check)();
        int personality, days, lastTier, missedBy, luck;
        FormationID from, to;
    } cases[] = {
        {"a promoted underdog", summer, 4, 30, 2, 0, 25, Preset_433, Preset_451},
        {"one in four carries on", summer, 4, 30, 2, 0, 24, Preset_433, Preset_433},
        {"too new", summer, 4, 29, 2, 0, 99, Preset_433, Preset_433},
        {"too timid", summer, 3, 30, 2, 0, 99, Preset_433, Preset_433},
        {"a bad season", summer, 5, 30, 1, 5, 50, Preset_433, Preset_4141},
        {"not bad enough", summer, 5, 30, 1, 4, 50, Preset_433, Preset_433},
        {"he knows nothing else", summer, 5, 30, 1, 5, 50, Preset_4132, Preset_4132},
        {"far behind in January", winter, 3, 30, 1, 9, 19, Preset_433, Preset_4141},
        {"within reach", winter, 3, 30, 1, 8, 19, Preset_433, Preset_433},
    };
    club->_expectedRank = 1;
    for (const auto& test : cases)
    {
        manager->_personality = static_cast<std::int8_t>(test.personality);
        manager->_preferredFormation = test.from;
        manager->_mentality = Mentality::Attacking;
        manager->SetContract(DateManager::gameDate.AddDays(-test.days), Date(2029, 6, 30));
        club->_lastTier = static_cast<std::int8_t>(test.lastTier);
        club->_leagueRank = static_cast<std::int8_t>(1 + test.missedBy);
        user->LastSeasonTargetRankDiff = -test.missedBy;
        engine::Random::Script({static_cast<double>(test.luck)});
        TickerTapeList::ClearAllMessages();
        std::invoke(test.check, club);
        const auto& said = TickerTapeList::tickerMessages;
        ASSERT_EQ(said.size(), test.days >= 30 && test.missedBy != 8) << test.why;
        if (!said.empty())
        {
            EXPECT_EQ(said[0].param1, test.to == test.from ? -1 : static_cast<int>(test.to)) << test.why;
        }
        EXPECT_EQ(manager->_preferredFormation, test.to) << test.why;
        EXPECT_EQ(manager->_mentality == Mentality::Cautious, test.missedBy > 0 && test.to != test.from) << test.why;
    }
}

TEST_F(ManagersTactics, AManagerKeepsHisWordOnATrialAndHisOwnSystemOutlivesIt)
{
    using enum FormationID;
    using enum TickerTapePanelType;
    StaffController& staff = *club->_staffController;
    const auto tryOut = [&](FormationID formation) {
        TickerTapeList::ClearAllMessages();
        TickerTapeList::NewMessage(manager, ManagerTacticsChangeAccept, "Cancel", "ButtonOkay", -1, 0,
                                   static_cast<int>(formation), static_cast<int>(PlayStyle::Counter));
        Dialogues::OnAccept(TickerTapeList::Take(TickerTapeList::tickerMessages.at(0)), 0);
        TickerTapeList::ClearAllMessages();
    };
    user->_directorsPoints = 100;
    club->_expectedRank = 1;
    user->LastSeasonTargetRankDiff = -9;
    const std::function<void()> endings[] = {[&] { staff.Fire(manager); },
                                             [&] { staff.ChangeStaffRole(*manager, StaffType::HeadCoach); },
                                             [&] { staff.RestoreManagerToAssistantManager(); }};
    for (int id = 10; const auto& end : endings)
    {
        manager = &AddStaff(++id, club, StaffType::Manager);
        manager->_personality = 4;
        manager->_preferredFormation = Preset_433;
        tryOut(Preset_352);
        club->_leagueRank = 20;
        engine::Random::Script({0});
        club->CheckManagersTacticsMidSeason();
        engine::Random::Script({99});
        club->CheckManagersTacticsStartOfSeason();
        EXPECT_EQ(manager->_preferredFormation, Preset_352) << "he gives it six matches";
        ASSERT_EQ(TickerTapeList::tickerMessages.size(), 2u);
        EXPECT_EQ(TickerTapeList::tickerMessages[0].panelType, ManagerNoNewTacticsBehindTarget);
        EXPECT_EQ(TickerTapeList::tickerMessages[1].panelType, ManagerSameTactics);

        tryOut(Preset_442);
        end();
        EXPECT_EQ(std::pair(manager->_preferredFormation, manager->GetPreferredPlaystyle(true)),
                  std::pair(Preset_433, PlayStyle::Possession));
        EXPECT_EQ(user->userMessageData.MatchesRemainingForManagersForcedChange, 0) << "the next one agreed to nothing";
    }
}

TEST_F(ManagersTactics, NothingIsSoldThatNoMatchIsLeftFor)
{
    using enum ManagerMeeting::Topic;
    const auto matches = FixtureManager::GetAllFixturesForClubInCompetitionBetweenDates(
        club->_clubID, club->_currentLeague->_compID, DateManager::gameDate, DateManager::GetEndOfSeasonDate());
    ASSERT_EQ(matches.size(), 38u);
    const auto isOfferedAfter = [&](std::size_t played, ManagerMeeting::Topic topic) {
        for (Fixture* match : FixtureManager::GetAllFixturesForClub(club))
            match->_played = match->GetMatchDate() <= matches[played - 1]->GetMatchDate();
        DateManager::SetDate(matches[played - 1]->GetMatchDate());
        club->_leagueInfo.played = club->_seasonStats.played = static_cast<std::int8_t>(played);
        return std::ranges::count(ManagerMeeting::Agenda(*manager), topic) > 0;
    };
    EXPECT_TRUE(isOfferedAfter(32, SetTarget));
    EXPECT_FALSE(isOfferedAfter(33, SetTarget)) << "it is for the next six";
    EXPECT_TRUE(isOfferedAfter(37, RestKeyPlayers));
    EXPECT_FALSE(isOfferedAfter(38, RestKeyPlayers)) << "a new season forgets the orders";
}

TEST_F(ManagersTactics, TheSideFallsBackAsWhoeverRunsItLikes)
{
    manager->_preferredFormation = FormationID::Preset_442;
    user->userDefensiveFormation = FormationID::Preset_4132;
    EXPECT_EQ(TacticSettings::Of(*manager).defensiveFormation, FormationID::Preset_541);
    user->userRole = UserRole::Coach;
    EXPECT_EQ(TacticSettings::Of(*manager).defensiveFormation, FormationID::Preset_4132);
}

TEST_F(ManagersTactics, ANewManagerTakesWhatHeWasPromised)
{
    const Staff &coach = AddStaff(2, club, StaffType::HeadCoach),
                &academy = AddStaff(3, club, StaffType::AcademyManager);
    manager->SetPreferredPlaystyle(PlayStyle::Counter);
    user->PreferredPlaystyle = 1;
    user->_managerHireConditions = RUDUser::ManagerControl::ReleaseStaff;
    club->CarryOutNewManagersInterviewRequests();
    EXPECT_EQ(coach._currentClub, nullptr);
    EXPECT_EQ(academy._currentClub, club);
    EXPECT_EQ(user->PreferredPlaystyle, 1);

    user->_managerHireConditions = RUDUser::ManagerControl::Philosophy;
    user->ForceManagerToMatchYourPlayStyle = 1;
    club->CarryOutNewManagersInterviewRequests();
    EXPECT_EQ(academy._currentClub, nullptr);
    EXPECT_EQ(static_cast<PlayStyle>(user->PreferredPlaystyle), PlayStyle::Counter);
}

TEST_F(ManagersTactics, AnAverageJobIsALittleEasierThanHalf)
{
    club->_clubRating = club->_staffRating = club->_currentLeague->GetAverageSquadRating();
    club->_staffRating = club->_clubRating = club->_currentLeague->GetAverageSquadRating();
    club->_financeController->_financialHealth = 3;
    club->_expectedRank = 10;
    club->ResetJobDifficulty();
    EXPECT_EQ(club->GetJobDifficulty(), 43);
    club->_expectedRank = 1;
    club->ResetJobDifficulty();
    EXPECT_EQ(club->GetJobDifficulty(), 62);
}

TEST_F(ManagersTactics, WhoLeavesTheSideToOthersHasItDrilledAsOpponentsAre)
{
    const auto sum = [](const auto& drills) { return std::reduce(drills.begin(), drills.end()); };
    auto& ours = user->diary.tacticalEffectiveness;
    float gap = 0;
    const auto playOn = [&](int matches) {
        for (gap = 0; matches > 0; --matches)
        {
            club->CheckForNextFixtureMessages();
            gap += (sum(ours) - sum(user->userMessageData.nextOppTacticalEffectiveness)) / 15 / 20;
        }
    };
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(club))
        match->_played = match->_fixtureType != FixtureType::League;
    user->diary.ApplyWeeklyTacticalEffectAndPlaystyleFatigue();
    playOn(10); // it takes a few matches to catch up
    playOn(20);
    EXPECT_NEAR(gap, 0, 0.03f);
    const auto finishingIn = [&](TrainingFocus focus) {
        constexpr int kMatches = 20'000;
        user->TrainingFocus = static_cast<int>(focus);
        double average = 0;
        for (int match = 0; match < kMatches; ++match)
        {
            Drills::LeaveToStaff(*club, Ranked(1));
            average += ours[DiaryManager::ShootingFinishing] / kMatches;
        }
        return average;
    };
    EXPECT_GT(finishingIn(TrainingFocus::Finishing), finishingIn(TrainingFocus::Balanced) + 0.0015);

    const auto left = ours;
    user->userRole = UserRole::Manager; // now it is his work
    playOn(5);
    EXPECT_EQ(ours, left);
}

TEST_F(ManagersTactics, ANewcomerBeginsWithWhatSuitsHisSquad)
{
    int id = 90'000;
    for (const FormationID formation : {FormationID::Preset_442, FormationID::Preset_352, FormationID::Preset_433})
    {
        club->_squadController->_allPlayers.clear();
        for (const PlayingPosition position : PositionsOf(formation))
            AddPlayer(++id, club, position, 80)._preferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Counter);
        const TacticSettings suggested = SuggestTacticsFor(*club);
        EXPECT_EQ(suggested.formation, formation);
        EXPECT_EQ(suggested.playStyle, PlayStyle::Counter);
    }
}

TEST_F(ManagersTactics, WhatGoesWithAStyleChangesWithItAndTheUsersOwnChoiceStays)
{
    user->userRole = UserRole::Manager;
    Staff& you = *club->GetStaffMember(StaffType::Manager);
    you.SetPreferredPlaystyle(PlayStyle::LongBall);
    std::tie(user->userBuildTactic, user->userCreateTactic) = CraftOf(PlayStyle::LongBall);
    ChangeUsersStyle(you, PlayStyle::Possession);
    EXPECT_EQ(user->userBuildTactic, BuildTactic::BuildPlay);
    EXPECT_EQ(user->userCreateTactic, CreateTactic::KeepBall);
    user->userBuildTactic = BuildTactic::PlayUpToStriker;
    ChangeUsersStyle(you, PlayStyle::LongBall);
    EXPECT_EQ(user->userBuildTactic, BuildTactic::PlayUpToStriker);
}

TEST_F(ManagersTactics, TheNextOpponentIsDrilledByItsClassAndAgainstTheUsersStrengths)
{
    const auto& drilled = user->userMessageData.nextOppTacticalEffectiveness;
    const auto prepare = [&](Club& opponent, int times) {
        std::array<float, DiaryManager::kTacticalAreas> mean{};
        for (int i = 0; i < times; ++i)
        {
            club->CalculateAITacticsAndTacticalEffectivenessForOurNextMatch(FixtureManager::GetNextFixtureForClub(club),
                                                                            &opponent);
            for (std::size_t area = 0; area < mean.size(); ++area)
                mean[area] += drilled[area] / static_cast<float>(times);
        }
        return mean;
    };
    const auto sum = [](const auto& values) { return std::reduce(values.begin(), values.end()); };
    Club &leader = Ranked(1), &struggler = Ranked(19);
    leader._leagueRank = 1;
    struggler._leagueRank = 19;
    leader._playingStyle = static_cast<std::int8_t>(PlayStyle::LongBall);
    user->diary.tacticalEffectiveness.fill(0.95f);
    const auto usual = prepare(leader, 100);
    EXPECT_GT(sum(usual), sum(prepare(struggler, 100)) + 0.1f);
    EXPECT_GT(usual[DiaryManager::LongPassing], usual[DiaryManager::CounterAttacking] + 0.08f);
    user->diary.tacticalEffectiveness[DiaryManager::AttackingCrosses] = 1.05f;
    EXPECT_GT(prepare(leader, 100)[DiaryManager::DefendingCrosses], usual[DiaryManager::DefendingCrosses] + 0.015f);

    user->userRole = UserRole::Manager;
    AddStaff(2, club, StaffType::HeadScout);
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(club))
        match->_played = match->_fixtureType != FixtureType::League;
    club->CheckForNextFixtureMessages();
    const Fixture& next = *FixtureManager::GetNextFixtureForClub(club);
    EXPECT_EQ(user->userMessageData.pendingScoutReport, next._homeTeam == club ? next._awayTeamID : next._homeTeamID);
}
