#include "calendar/diary/diary_manager.h"
#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"
#include "world/records/fixture.h"
#include "world/small_world.h"

#include <set>

namespace
{
using Slots = WeeklyTargetsController;
constexpr Date kAMonday(2031, 3, 3);

class Challenges : public SmallWorld
{
protected:
    Challenges()
    {
        GiveUser(club, UserRole::Manager);
        Slots::deviceClock = [this] { return engine::DateTime{device, 3600}; };
    }
    ~Challenges() override { Slots::deviceClock = engine::DateTime::Now; }

    void Reach(Date day)
    {
        DateManager::SetDate(day);
        all.AdvanceDay();
    }
    void SetPrimary(PrimaryTargetType kind)
    {
        all.primaryTarget = PrimaryTarget::After({}, kind);
        all.primaryTargetMatchesRemaining = 6;
    }
    WeeklyTarget& SetWeekly(WeeklyTargetType kind) { return all.weeklyTargets[1] = WeeklyTarget::After({}, kind); }
    /// The user's club plays away.
    void Play(int scored, int conceded, FixtureType type = FixtureType::League, int times = 1)
    {
        Fixture match;
        match.SetClubs(&rival, &club);
        match._fixtureType = type;
        match._played = true;
        match._awayScore = static_cast<std::uint8_t>(scored);
        match._homeScore = static_cast<std::uint8_t>(conceded);
        for (int i = 0; i < times; ++i)
            all.OnMatchFinished(&match);
    }
    std::set<WeeklyTargetType> Kinds() const
    {
        return {all.weeklyTargets[0].targetType, all.weeklyTargets[1].targetType, all.weeklyTargets[2].targetType};
    }

    Club &club = AddClub(1, Country::England, 2), &rival = AddClub(2);
    Slots& all = user->weeklyTargets;
    Date device = kAMonday;
};
}

TEST_F(Challenges, StartOnTheFirstOfAugustAndChangeOnTheDevicesMonday)
{
    Reach(Date(2026, 7, 31));
    EXPECT_FALSE(all.AreChallengesAvailable());
    Reach(Date(2026, 8, 1));
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::NewPrimaryTarget));
    const auto first = Kinds();
    EXPECT_EQ(first.size(), 3u);
    EXPECT_EQ(all.SecondsLeft(), 7 * 86400 - 3600);

    device = kAMonday.AddDays(6);
    Reach(Date(2026, 9, 1));
    EXPECT_EQ(Kinds(), first);
    device = kAMonday.AddDays(7);
    Reach(Date(2026, 9, 2));
    for (const WeeklyTargetType kind : Kinds())
        EXPECT_FALSE(first.contains(kind));
}

TEST_F(Challenges, AClockSetForwardAndBackNeitherFreezesThemNorPaysTwice)
{
    Reach(Date(2026, 8, 1));
    device = kAMonday.AddYears(3);
    Reach(Date(2026, 8, 2));
    all.weeklyTargets.fill(WeeklyTarget::After({}, WeeklyTargetType::HireAgent)); // nobody else asks for the same
    SetWeekly(WeeklyTargetType::PromoteYouthPlayer);
    all.OnPromoteYouthPlayer();
    EXPECT_TRUE(all.Claim(1));

    device = kAMonday.AddDays(2);
    Reach(Date(2026, 8, 3));
    EXPECT_EQ(all.targetsExpiryDate, kAMonday.AddDays(7));
    EXPECT_FALSE(all.Claim(1));
    EXPECT_FALSE(all.Claim(0));
    EXPECT_EQ(user->GetCoinBalance(), 500);
}

TEST_F(Challenges, ThePrimaryOneRunsOverSixMatchesThatCount)
{
    SetPrimary(PrimaryTargetType::EarnPoints);
    Play(1, 0, FixtureType::Friendly);
    Play(1, 0, FixtureType::DomCup);
    Play(0, 1);
    Play(1, 1);
    Play(2, 0, FixtureType::League, 3);
    EXPECT_EQ(all.Progress(Slots::kPrimary).progress1Str, "10/12");
    Play(2, 0);
    EXPECT_TRUE(all.AreRewardsWaitingToBeClaimed());
    const TickerTapeEntry* praise = TickerTapeList::GetNextEntryOfType(TickerTapePanelType::PrimaryTargetAchieved);
    ASSERT_TRUE(praise);
    EXPECT_THAT(*TickerTapeEntry::GetMessage(*praise), testing::HasSubstr("today")) << "it was the last match";
    EXPECT_TRUE(all.primaryTargetRecords[0].GetLastTargetCompleted());
    Reach(Date(2026, 7, 1));
    EXPECT_NE(all.primaryTarget.targetType, PrimaryTargetType::EarnPoints);
    EXPECT_EQ(all.GetPrimaryTargetMatchesRemaining(), 6);

    SetPrimary(PrimaryTargetType::GoStreak);
    all.primaryTargetRecords[2].completedInARow = 2;
    Play(0, 1, FixtureType::DomCup);
    Play(0, 0, FixtureType::League, 5);
    EXPECT_FALSE(all.primaryTarget.completed);
    EXPECT_EQ(all.primaryTargetRecords[2].completedInARow, 0);
}

TEST_F(Challenges, CountNoKickOfAShootOutAsAGoal)
{
    SetPrimary(PrimaryTargetType::ScoreGoals);
    const WeeklyTarget& cleanSheets = SetWeekly(WeeklyTargetType::CleanSheetStreak);
    Fixture tie;
    tie.SetClubs(&rival, &club);
    tie._fixtureType = FixtureType::DomCup;
    tie._played = true;
    tie._homeScore = tie._homePenalties = 3;
    tie._awayScore = tie._awayPenalties = 4;
    all.OnMatchFinished(&tie);
    EXPECT_EQ(all.primaryTarget.progress1, 0);
    EXPECT_EQ(cleanSheets.progress1, 1);
}

TEST_F(Challenges, WeeklyOnesCompleteWithTheDeedThatMeetsThem)
{
    using enum WeeklyTargetType;
    Player &ours = AddPlayer(1, &club), &theirs = AddPlayer(2, &rival);
    const struct
    {
        WeeklyTargetType kind;
        std::function<void()> almost, last;
    } cases[] = {
        {ScoreGoalsInAMatch, [&] { Play(4, 0); }, [&] { Play(5, 6); }},
        {WinningStreak, [&] { Play(1, 0), Play(1, 1), Play(1, 0, FixtureType::Friendly, 3); }, [&] { Play(1, 0); }},
        {PlayMatches, [&] { Play(0, 0, FixtureType::League, 49), Play(0, 0, FixtureType::Friendly); },
         [&] { Play(0, 1); }},
        {WinRate, [&] { Play(1, 0, FixtureType::League, 20), Play(0, 1, FixtureType::League, 29); },
         [&] { Play(0, 1); }},
        {Play50GamesConcedingLessThanGoals, [&] { Play(0, 2, FixtureType::League, 49); }, [&] { Play(0, 1); }},
        {SpendCoins, [&] { user->AddCoins(50'000), user->SpendCoins(49'999), user->SpendCoins(2); },
         [&] { user->SpendCoins(1); }},
        {TransferWindowProfit, [&] { all.OnSellPlayer(5), all.OnSignPlayer(6), all.OnTransferWindowClosed(); },
         [&] { all.OnTransferWindowOpen(), all.OnTransferWindowClosed(); }},
        {PlayersInTeamOfTheWeek, [&] { all.OnTeamOfTheWeekAnnounced({&theirs}, {}, nullptr); },
         [&] { all.OnTeamOfTheWeekAnnounced({&ours}, {&ours}, nullptr); }},
    };
    for (const auto& c : cases)
    {
        const WeeklyTarget& challenge = SetWeekly(c.kind);
        c.almost();
        EXPECT_FALSE(challenge.completed) << challenge.GetWeeklyTargetString();
        c.last();
        EXPECT_TRUE(challenge.completed) << challenge.GetWeeklyTargetString();
        EXPECT_EQ(all.weeklyTargetRecords[static_cast<int>(c.kind)].timesTargetReached, 1);
    }
}

TEST_F(Challenges, ThatAreDrawnAnewHaveNotFailed)
{
    Reach(Slots::kFirstDay);
    all.weeklyTargets[2].completed = true;
    const auto primary = all.primaryTarget.targetType;
    const auto weekly = all.weeklyTargets;
    for (TargetRecord& record : all.weeklyTargetRecords)
        record.completedInARow = 1;
    all.RerollTargets(false);
    EXPECT_NE(all.primaryTarget.targetType, primary);
    for (int slot = 0; slot < Slots::weeklyTargetSlots; ++slot)
        EXPECT_EQ(all.weeklyTargets[slot].targetType == weekly[slot].targetType, weekly[slot].completed) << slot;
    for (const TargetRecord& record : all.weeklyTargetRecords)
        EXPECT_EQ(record.completedInARow, 1);
}

TEST_F(Challenges, GrowHarderWithSuccessAndAskWhatTheyShow)
{
    TargetRecord record;
    for (int i = 0; i < 3; ++i)
    {
        record.TargetSet(WeeklyTarget::After(record, WeeklyTargetType::WinRate).targetValue);
        record.TargetCompleted();
    }
    all.weeklyTargets[0] = WeeklyTarget::After(record, WeeklyTargetType::WinRate);
    EXPECT_EQ(all.Progress(0).description, "Win 70% of 50 matches");
    Play(1, 0, FixtureType::League, 35);
    Play(0, 0, FixtureType::League, 15);
    EXPECT_TRUE(all.weeklyTargets[0].completed);
    record.TargetFailed();
    EXPECT_EQ(WeeklyTarget::After(record, WeeklyTargetType::WinRate).targetValue, 0.5f);

    for (int kind = 0; kind < static_cast<int>(WeeklyTargetType::Max); ++kind)
        EXPECT_NE(SetWeekly(static_cast<WeeklyTargetType>(kind)).Progress().description.find(' '), std::string::npos);
}

TEST_F(Challenges, AskNobodyToWatchUnder23sWhoHasNone)
{
    std::set<WeeklyTargetType> drawn;
    for (const bool hasUnder23s : {false, true})
    {
        if (hasUnder23s)
            AddStaff(1, &club, StaffType::U23Manager);
        Reach(Date(2026, 8, 1));
        for (int week = 0; week < 50; ++week)
        {
            device = device.AddDays(7);
            Reach(Date(2026, 9, 1));
            drawn.merge(Kinds());
        }
        EXPECT_EQ(drawn.contains(WeeklyTargetType::WatchU23Match), hasUnder23s);
    }
}

TEST_F(Challenges, AMysteryRewardIsSomethingThatIsNeeded)
{
    using enum MysteryRewardType;
    DateManager::SetDate(Date(2027, 5, 10)); // no treats in May
    user->diary.thisMonthsDiary.resize(31);
    user->diary.nextMonthsDiary.resize(30);
    SetMyClub(nullptr);
    user->_coins = user->GetCoinLimit();
    user->_directorsPoints = 10;
    user->userMoraleData.boardConfidenceInYou = 60;
    user->userMoraleData.fansConfidenceInYou = 59;
    EXPECT_EQ(MysteryReward::Give().type, FanConfidenceBoost);
    EXPECT_EQ(MysteryReward::Give().type, None);

    SetMyClub(&club);
    const Staff& physio = AddStaff(1, &club, StaffType::Physiotherapist, 60);
    const int rating = physio.GetRating();
    club._fanbase = 4'500'000;
    engine::Random::Script({1}); // after the scholar
    EXPECT_EQ(MysteryReward::Give().type, StaffUpgrade);
    EXPECT_EQ(physio.GetRating(), rating + 2);

    DateManager::SetDate(Date(2026, 10, 10));
    engine::Random::Script({0});
    const MysteryReward treat = MysteryReward::Give();
    EXPECT_EQ(treat.day, Date(2026, 10, 11));
    EXPECT_EQ(static_cast<int>(user->diary.GetDaysEvent(treat.day)->todaysEvent), treat.value);
    user->_coins = 0;
    user->diary.RefundBookings();
    EXPECT_GT(user->GetCoinBalance(), 0) << "a match may take its day, but not what it is worth";
}

TEST_F(Challenges, ASavedOneOfAnUnknownKindIsNone)
{
    Reach(Date(2026, 8, 1));
    Bytes saved = engine::ToBytes(all);
    saved[0] = saved[72] = 200;
    saved[13] = 1; // completed
    Slots loaded;
    engine::ByteReader reader("user", saved);
    loaded.Fields(reader);
    EXPECT_EQ(loaded.primaryTarget.targetType, PrimaryTargetType::Max);
    EXPECT_EQ(loaded.weeklyTargets[0].targetType, WeeklyTargetType::Max);
    EXPECT_EQ(loaded.Progress(1).description, all.Progress(1).description);
    EXPECT_FALSE(loaded.AreRewardsWaitingToBeClaimed());

    saved.resize(300);
    engine::ByteReader cutShort("user", saved);
    EXPECT_ANY_THROW(loaded.Fields(cutShort));
}
