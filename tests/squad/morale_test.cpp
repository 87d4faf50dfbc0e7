#include "calendar/diary/diary_manager.h"
#include "career/desk/club_health.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/board_mood.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/trust_points.h"
#include "squad/morale/user_morale_data.h"
#include "squad/team_world.h"
#include "world/records/fixture.h"

#include <gmock/gmock.h>

namespace
{
class Morale : public TeamWorld
{
protected:
    Club& club = AddFullTeam(1);
    Club& rival = AddFullTeam(2);
    Staff& manager = ManagerOf(club);
    Player& player = PlayerOf(club, CM);
    UserMoraleData& trust = user->userMoraleData;

    Morale() { DateManager::SetDate(Date(2026, 11, 1)); }

    void Become(UserRole role)
    {
        GiveUser(club, role);
        trust.ResetConfidenceForNewJob();
        club._expectedRank = club._leagueRank = 10;
        for (Player* member : club._squadController->_allPlayers)
            member->_morale = 65;
    }

    void Play(int goalsFor, int goalsAgainst)
    {
        Fixture match;
        match.SetClubs(&rival, &club);
        match._fixtureType = FixtureType::League;
        match._awayScore = static_cast<std::uint8_t>(goalsFor);
        match._homeScore = static_cast<std::uint8_t>(goalsAgainst);
        match._played = true;
        MoraleManager::UpdateMoralePostMatch(&match);
        MoraleManager::UpdateAIMoralePostMatch(&rival, &match);
    }
};
}

TEST_F(Morale, KeepsWithinItsBounds)
{
    const struct
    {
        const char* why;
        UserRole role;
        float anchor; // the board's trust in a user who is the manager, else the manager's morale
        bool isInjured;
        float from, change, to;
    } cases[] = {
        {"a fifth counts below 25", UserRole::Manager, 99, false, 30, -10, 24},
        {"good news draws him back", UserRole::Manager, 99, false, 10, 5, 23},
        {"a fifth counts above 85", UserRole::Manager, 99, false, 90, 5, 91},
        {"bad news ends the rapture", UserRole::Manager, 99, false, 95, -5, 86},
        {"no news doesn't", UserRole::Manager, 99, false, 95, 0, 95},
        {"up to 25 above the board's trust", UserRole::Manager, 50, false, 70, 10, 75},
        {"nothing beyond it", UserRole::Coach, 50, false, 80, 10, 80},
        {"up to 15 above a hired manager", UserRole::Director, 50, false, 60, 10, 65},
        {"the injured fall no lower than 40", UserRole::Manager, 99, true, 45, -10, 40},
        {"nor any further below it", UserRole::Manager, 99, true, 38, -10, 38},
    };
    for (const auto& test : cases)
    {
        Become(test.role);
        (IsFootballRole(test.role) ? trust.boardConfidenceInYou : manager._morale) = test.anchor;
        player._injuryIndex = test.isInjured ? 3 : -1;
        player._morale = test.from;
        MoraleManager::AdjustPlayersMorale(&player, test.change);
        EXPECT_FLOAT_EQ(player._morale, test.to) << test.why;
    }
}

TEST_F(Morale, AMatchIsFeltByThePartOnePlayedInIt)
{
    Become(UserRole::Manager);
    Player &star = PlayerOf(club, CF), &sentOff = PlayerOf(club, CB), &unused = PlayerOf(club, GK, 1);
    Player &leftOut = PlayerOf(club, LB), &youngster = PlayerOf(club, RB), &loser = PlayerOf(rival, CM);
    club._squadController->_lastStartingEleven = {&star, &sentOff};
    club._squadController->_lastStartingSubs = {&unused};
    star._matchRating[0] = unused._matchRating[0] = 850;
    sentOff._lastMatchStats._redCards = 1;
    youngster._squadStatus = Prospects;
    loser._morale = 20;
    Play(1, 0);

    EXPECT_FLOAT_EQ(star._morale, 65 + 4 + 0.5f + 3 + 1);
    EXPECT_FLOAT_EQ(sentOff._morale, 65 + 4 + 0.5f);
    EXPECT_FLOAT_EQ(unused._morale, 65 + 4 + 0.5f - 1) << "his old rating doesn't count";
    EXPECT_FLOAT_EQ(leftOut._morale, 65 + 2 - 3);
    EXPECT_FLOAT_EQ(youngster._morale, 65 + 2 - 1.5f);
    EXPECT_FLOAT_EQ(trust.boardConfidenceInYou, 79);
    EXPECT_FLOAT_EQ(trust.lastPostMatchFansConfBoost, 4);
    EXPECT_FLOAT_EQ(loser._morale, 70) << "at a computer club nobody is unhappy";

    Become(UserRole::Director);
    Play(0, 1);
    EXPECT_FLOAT_EQ(trust.fansConfidenceInYou, 74);
    EXPECT_FLOAT_EQ(trust.boardConfidenceInYou, 74.4f);
    EXPECT_FLOAT_EQ(trust.boardConfidenceInManager, 71);

    Become(UserRole::Director);
    rival._clubRating = 40;
    club._leagueRank = 1;
    rival._leagueRank = 20;
    club._leagueInfo.played = 12;
    Play(1, 0);
    EXPECT_FLOAT_EQ(trust.fansConfidenceInManager, 74) << "a win that anybody would have had";
    EXPECT_FLOAT_EQ(trust.fansConfidenceInYou, 75) << "but no win is held against the user";
    EXPECT_EQ(trust.lastPostMatchFansConfBoost, 0);
}

TEST_F(Morale, TheBoardWarnsItsManagerTwiceAndThenSacksHim)
{
    Become(UserRole::Director);
    club._leagueRank = 18;
    trust.boardConfidenceInManager = 21.5f;
    for (const int step : {1, 2, 3})
    {
        DateManager::SetDate(DateManager::gameDate.AddDays(7));
        for (int match = 0; match < 2 && ManagerOf(club)._staffID == 1; ++match)
        {
            engine::Random::Script({0});
            Play(0, 3);
        }
        EXPECT_EQ(user->userMessageData.ConfidenceInManagerQuestioned, step) << "one step a week";
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerRequestsSupport), step == 2);
        EXPECT_EQ(manager._currentClub, step < 3 ? &club : nullptr);
    }
    EXPECT_EQ(trust.boardConfidenceInManager, 70) << "the next man starts afresh";
}

TEST_F(Morale, NobodySellsARestThatHelpsNobody)
{
    using enum TickerTapePanelType;
    Become(UserRole::Director);
    AddStaff(50, &club, StaffType::AssistantManager1);
    user->diary.thisMonthsDiary.assign(30, {});
    const auto lookAround = [&] {
        TickerTapeList::ClearAllMessages();
        user->userMessageData.LastSquadMoraleMessage = 0;
        for (Player* member : club._squadController->_allPlayers)
            member->_morale = 40;
        manager._morale = 30;
        MoraleManager::PostMoraleUpdateChecks();
    };
    const auto addMatch = [&](int inDays) -> Fixture& {
        auto match = std::make_unique<Fixture>();
        match->_fixtureType = FixtureType::League;
        match->_matchDate = DateManager::gameDate.AddDays(inDays);
        match->SetClubs(&club, &rival);
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match)));
    };
    addMatch(-1)._played = true;
    Fixture& last = addMatch(12);
    lookAround();
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(ManagerRequestMoraleCamp));
    ASSERT_TRUE(TickerTapeList::IsTickerTapePending(ManagerMoraleLow));
    const TickerTapeEntry worry =
        *std::ranges::find(TickerTapeList::tickerMessages, ManagerMoraleLow, &TickerTapeEntry::panelType);
    EXPECT_TRUE(TickerTapeEntry::GetMessage(worry));
    last._played = true;
    lookAround();
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(ManagerRequestMoraleCamp)) << "the season is over";
    club._staffController->Fire(&manager);
    EXPECT_FALSE(TickerTapeEntry::GetMessage(worry)) << "a stand-in needs no holiday";
}

TEST_F(Morale, TheTelephoneRingsOnlyForAUserWhoCanBeSacked)
{
    const struct
    {
        const char* why;
        UserRole role;
        int days, rank, month;
        bool rings;
        float before = 30, change = -10;
    } cases[] = {
        {"a failing manager", UserRole::Manager, 121, 12, 11, true},
        {"too new", UserRole::Manager, 120, 12, 11, false},
        {"close to his target", UserRole::Manager, 121, 11, 11, false},
        {"too early in the season", UserRole::Manager, 121, 12, 9, false},
        {"a director gets away with more", UserRole::Director, 121, 12, 11, false},
        {"a chairman is the board", UserRole::Chairman, 121, 12, 11, false},
        {"he has just won a match", UserRole::Manager, 121, 12, 11, false, 10, 2},
    };
    for (const auto& test : cases)
    {
        Become(test.role);
        DateManager::SetDate(Date(2026, test.month, 1));
        user->_currentClubRecords.emplace()._startDate = DateManager::gameDate.AddDays(-test.days).ToText();
        user->userMessageData.PendingPhoneCall = PhoneCallType::None;
        club._leagueRank = static_cast<std::int8_t>(test.rank);
        trust.boardConfidenceInYou = test.before;
        MoraleManager::UpdateBoardConfidenceInYou(test.change);
        EXPECT_EQ(user->userMessageData.PendingPhoneCall == PhoneCallType::SackedByBoard, test.rings) << test.why;
        if (test.rings)
        {
            EXPECT_EQ(TickerTapeEntry::GetMessage(TickerTapeList::tickerMessages.back()),
                      engine::Terms::Get("BoardConfidenceGone"))
                << "nobody is told to improve who has no time left";
        }
    }
}

TEST_F(Morale, ReviewsWeighTheManagerTheTableAndTheSummer)
{
    const auto afterFortnight = [&](UserRole role, float managersMorale) {
        Become(role);
        manager._morale = managersMorale;
        player._morale = 45;
        MoraleManager::UpdateMoraleBiWeekly();
        return player._morale;
    };
    AddStaff(9, &club, StaffType::HeadCoach, club.GetClubRating());
    EXPECT_NEAR(afterFortnight(UserRole::Director, 40), afterFortnight(UserRole::Director, 60) - 5, 0.01);
    EXPECT_NEAR(afterFortnight(UserRole::Manager, 40), afterFortnight(UserRole::Manager, 60), 0.01);

    for (const auto& [rank, left] : {std::pair(10, 78.75f), {11, 71.25f}, {17, 67.5f}, {23, 60.0f}})
    {
        Become(UserRole::Manager);
        club._leagueRank = static_cast<std::int8_t>(rank);
        MoraleManager::UpdateMoraleBoardReview();
        EXPECT_FLOAT_EQ(trust.boardConfidenceInYou, left) << rank;
    }

    trust.fansConfidenceInYou = 90;
    trust.fansConfidenceInManager = 10;
    user->userMessageData.ConfidenceInManagerQuestioned = 2;
    MoraleManager::UpdateMoraleAfterSeasonFinish();
    EXPECT_EQ(trust.fansConfidenceInYou, 75);
    EXPECT_EQ(trust.fansConfidenceInManager, 40);
    EXPECT_EQ(trust.boardConfidenceInYou, 60) << "a missed target is remembered";
    EXPECT_THAT(player._morale, testing::AllOf(testing::Ge(50), testing::Le(66)));
    EXPECT_EQ(user->userMessageData.ConfidenceInManagerQuestioned, 0);
}

TEST_F(Morale, TheBoardsArrowGoesWithTheWholeReview)
{
    for (const UserRole role : {UserRole::Manager, UserRole::Chairman})
        for (const auto review : {MoraleManager::UpdateMoraleBiWeekly, MoraleManager::UpdateMoraleAfterSeasonFinish})
        {
            Become(role);
            const float before = MoodOfBoard(trust);
            review();
            EXPECT_NE(MoodOfBoard(trust), before);
            EXPECT_FLOAT_EQ(trust.BoardMoraleChange, MoodOfBoard(trust) - before);
        }
}

TEST_F(Morale, TheArrowFollowsInjuriesAndTheSummerToo)
{
    Become(UserRole::Director);
    const auto follows = [](auto& person, const auto& event) {
        const float before = person._morale;
        event();
        EXPECT_NE(person._morale, before);
        return (person._morale > before) == (person._moraleChange > 0);
    };
    manager._morale = 50;
    manager._moraleChange = player._moraleChange = -1;
    EXPECT_TRUE(follows(manager, [&] { club._staffController->BoostStaffMoraleByAmount(4); }));
    EXPECT_TRUE(follows(manager, [&] { club._staffController->MaxStaffMorale(); }));
    EXPECT_EQ(manager._morale, 100);
    EXPECT_TRUE(follows(player, [&] { player.InjurePlayer(5); }));
    player._fitness = 99;
    EXPECT_TRUE(follows(player, [&] { player.CheckForReturnFromInjury(); }));
    EXPECT_TRUE(follows(player, MoraleManager::UpdateMoraleAfterSeasonFinish));
}

TEST_F(Morale, NothingIsSaidToEarnTrustThatIsCalledPoorElsewhere)
{
    Become(UserRole::Director);
    const auto earnsTrust = [&](std::string_view name) {
        return std::ranges::any_of(WhatFansWeigh(club),
                                   [&](const TrustPoint& point) { return point.name == name && point.confidence > 0; });
    };
    const auto isPoor = [] {
        return ClubHealth::GetHealth(ClubHealth::HintType::YourRating) == ClubHealth::Health::Poor;
    };
    bool wasPoor = false, wasGood = false;
    for (int reputation = RUDUser::minReputation; reputation <= RUDUser::maxReputation; ++reputation)
    {
        user->SetReputation(static_cast<float>(reputation));
        EXPECT_EQ(earnsTrust("HintYourRating"), !isPoor()) << reputation;
        (isPoor() ? wasPoor : wasGood) = true;
    }
    EXPECT_TRUE(wasPoor && wasGood);
}

TEST_F(Morale, TheBoardsReasonsAddUpToItsReviewTheHeaviestFirst)
{
    for (const UserRole role : {UserRole::Director, UserRole::Manager, UserRole::Coach})
    {
        Become(role);
        club._leagueRank = 20;
        trust.boardConfidenceInYou = 50;
        const std::vector<TrustPoint> told = WhatBoardWeighs(club);
        MoraleManager::UpdateMoraleBiWeekly();
        float sum = 0, last = 99;
        for (const TrustPoint& point : told)
        {
            EXPECT_LE(std::abs(point.confidence), last) << point.name;
            last = std::abs(point.confidence);
            sum += point.confidence;
        }
        EXPECT_NEAR(trust.boardConfidenceInYou, 50 + sum, 0.001) << static_cast<int>(role);
    }
}

TEST_F(Morale, TheDressingRoomNoticesWhoComesGoesAndIsFined)
{
    Become(UserRole::Director);
    const auto level = static_cast<float>(club.GetClubRating());
    MoraleManager::UpdateMoraleAfterHiringPlayer(&AddPlayer(1, &club, CF, level + 10, 21));
    EXPECT_EQ(player._morale, 65) << "nobody judges a youngster";
    MoraleManager::UpdateMoraleAfterHiringPlayer(&AddPlayer(2, &club, CF, level + 10, 22));
    EXPECT_EQ(player._morale, 70);
    EXPECT_EQ(trust.fansConfidenceInYou, 80);

    Player& fined = PlayerOf(club, GK);
    MoraleManager::OnAcceptPlayerFine(&fined, -20);
    EXPECT_FLOAT_EQ(fined._morale, 50);
    EXPECT_FLOAT_EQ(player._morale, 67);

    manager._morale = 40;
    SendStaffAndPlayersOnMoraleCamp();
    EXPECT_FLOAT_EQ(manager._morale, 86) << "the last steps to the top are short";
    EXPECT_FLOAT_EQ(fined._morale, 86) << "nobody is happier than his manager";

    Player& star = PlayerOf(rival, GK);
    star.m_goalkeeping = 255;
    for (int sold = 1; sold <= 7; ++sold)
    {
        if (sold == 7)
            MoraleManager::AdvanceDay();
        player._morale = 65;
        MoraleManager::UpdateMoraleAfterLosingPlayer(&star);
        EXPECT_EQ(player._morale, sold == 6 ? 65 : 57) << "the sixth of a day is not missed";
    }

    for (Player* leaver : {&star, &AddPlayer(3, &club, CF, level - 10, 28)})
    {
        player._morale = 65;
        MoraleManager::UpdateMoraleAfterLosingPlayer(leaver);
        EXPECT_EQ(!WarningOfLoss(*leaver).empty(), player._morale < 65) << "whoever sells him knows";
    }
}
