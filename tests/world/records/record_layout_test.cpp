#include "finance/finance_controller.h"
#include "world/records/fixture.h"
#include "world/small_world.h"

#include <cmath>
#include <cstring>

using engine::ToBytes;

namespace
{
/// The stored number at a place of a record.
template <class Number>
Number At(const Bytes& record, std::size_t place)
{
    Number number{};
    EXPECT_LE(place + sizeof number, record.size());
    std::memcpy(&number, record.data() + place, sizeof number);
    return number;
}

template <class Record>
void Read(Record& record, const Bytes& bytes)
{
    engine::ByteReader reader("test", bytes);
    record.Fields(reader);
    EXPECT_TRUE(reader.AtEnd());
}

/// Written, read and written again, a record keeps every byte.
template <class Record>
void ExpectSameAgain(const Record& record)
{
    const Bytes bytes = ToBytes(record);
    Record again;
    Read(again, bytes);
    EXPECT_EQ(ToBytes(again), bytes);
}
}

using RecordLayout = SmallWorld;

TEST_F(RecordLayout, AFixtureTakes28Bytes)
{
    Fixture fixture;
    fixture._compID = CompetitionID::ChampionsLeague;
    fixture._gameID = 70000;
    fixture._matchDate = Date(2026, 6, 23);
    fixture._round = 3;
    fixture._homeScore = 2;
    fixture._played = true;
    fixture._homeTeamID = 139;
    fixture._awayTeamID = 3;
    fixture._fixtureType = FixtureType::Champs;

    const Bytes record = ToBytes(fixture);
    ASSERT_EQ(record.size(), 28u);
    EXPECT_EQ(At<int>(record, 5), 46196);
    EXPECT_EQ(At<int>(record, 10), -1);
    EXPECT_EQ(record[15], 2);
    EXPECT_EQ(At<int>(record, 23), 3);
    EXPECT_EQ(record[27], 6);
    ExpectSameAgain(fixture);
}

TEST_F(RecordLayout, APlayerTakes130BytesAndHisName)
{
    Player& player = AddPlayer(900, &AddClub(7));
    player._playerName = "É.Ndiaye"; // nine bytes
    player._crossing = 61;
    player.m_pace = 62;
    player.SetWage(12000);
    player._weight = 80;
    player._height = 184;
    player._canRecallFromLoan = true;
    player._seasonStats._starPlayer = 4;
    player._careerStats._matchesPlayed = 300;
    player._contractStartDate = Date(2025, 7, 1);

    const Bytes record = ToBytes(player);
    const std::size_t n = 9;
    ASSERT_EQ(record.size(), 130 + n);
    EXPECT_EQ(At<std::int16_t>(record, 2), 9);
    EXPECT_EQ(At<std::int16_t>(record, 10 + n), 7);
    EXPECT_EQ(At<int>(record, 12 + n), 12000);
    EXPECT_EQ(record[47 + n], 61);
    EXPECT_EQ(record[48 + n], 62);
    EXPECT_EQ(record[73 + n], 0xff);
    EXPECT_EQ(record[95 + n], 4);
    EXPECT_EQ(At<std::uint16_t>(record, 104 + n), 300);
    EXPECT_EQ(At<std::int16_t>(record, 116 + n), 650);
    EXPECT_EQ(record[129 + n], 1 << 4);
    ExpectSameAgain(player);

    // What no player can be is put right on reading.
    player._morale = player._fitness = player._matchSharpness = std::nanf("");
    player._preferredPlaystyle = 5;
    player._weight = player._height = 0;
    player._position = static_cast<PlayingPosition>(200);
    Bytes damaged = ToBytes(player);
    const int oddWage = 123456;
    std::memcpy(damaged.data() + 12 + n, &oddWage, sizeof oddWage);
    Player read;
    Read(read, damaged);
    EXPECT_EQ(read._morale, 50);
    EXPECT_EQ(read._fitness, 60);
    EXPECT_EQ(read._matchSharpness, 70);
    EXPECT_EQ(read._position, PlayingPosition::CM);
    EXPECT_EQ(read.Wage(), 120000);
    EXPECT_TRUE(read._preferredPlaystyle >= 1 && read._preferredPlaystyle <= 4);
    EXPECT_TRUE(read._weight >= 75 && read._height >= 150);
}

TEST_F(RecordLayout, AStaffMemberTakes83BytesAndHisTexts)
{
    Club& club = AddClub(7);
    Staff& manager = AddStaff(50, &club, StaffType::Manager);
    manager._name.clear();
    manager._contractStart.clear();
    manager._selection = 4;
    manager._attribute5 = 71;
    manager._careerStats._managerOfTheMonthAwards = 9;
    EXPECT_EQ(ToBytes(manager).size(), 83u);

    manager._name = "B.Oak";
    manager._contractStart = "7/1/2025";
    const Bytes record = ToBytes(manager);
    const std::size_t n = 5, m = 8;
    ASSERT_EQ(record.size(), 83 + n + m);
    EXPECT_EQ(record[19 + n], 1);
    EXPECT_EQ(At<std::int16_t>(record, 34 + n), 8);
    EXPECT_EQ(record[42 + n + m], 4);
    EXPECT_EQ(At<float>(record, 59 + n + m), 71);
    EXPECT_EQ(record[74 + n + m], 9);
    ExpectSameAgain(manager);

    // Who must play the user's style still has his own.
    GiveUser(club, UserRole::Director);
    user->PreferredPlaystyle = 4;
    user->ForceManagerToMatchYourPlayStyle = 1;
    EXPECT_EQ(ToBytes(manager)[19 + n], 1);
}

TEST_F(RecordLayout, AClubEndsWithItsHistoryAnd550BytesOfAccounts)
{
    const std::size_t emptyClub = ToBytes(Club()).size();
    EXPECT_EQ(ToBytes(FinanceController()).size(), 550u);
    EXPECT_EQ(At<int>(ToBytes(FinanceController()), 302), -1);
    EXPECT_EQ(At<int>(ToBytes(FinanceController()), 398 + 9 * 4), -1);

    Club& club = AddClub(7);
    club._ground = "Mill Lane";
    club._color2 = "ff0000";
    club._seasonStats.goalsScored[CompetitionID::EnglandCup1] = 300;
    club._suspensions.push_back({900, CompetitionID::EnglandCup1, 2});
    club._clubHistoryStats._highestAttendanceOpponent = 139;
    club._financeController->_lastYearsHomeAttendance = 1;
    club._financeController->_thisYearsHomeAttendance = 2;
    club._financeController->_netLoansReceived = 3;

    const Bytes record = ToBytes(club);
    ASSERT_EQ(record.size(), emptyClub + 6 + 9 + 6 + 3 + 7); // name, ground, colour, goals, ban
    const std::size_t accounts = record.size() - 550;
    EXPECT_EQ(At<std::int16_t>(record, accounts - 2), 139);
    EXPECT_EQ(At<int>(record, accounts + 293), 1);
    EXPECT_EQ(At<int>(record, accounts + 297), 2);
    EXPECT_EQ(At<int>(record, accounts + 546), 3);
    ExpectSameAgain(club);

    club._boardType = 0;
    club._facilitiesLevel = static_cast<std::int8_t>(200);
    club._trainingLevel = 0;
    club._medicalLevel = 9;
    Club read;
    Read(read, ToBytes(club));
    EXPECT_TRUE(read._boardType >= 1 && read._boardType <= 5);
    EXPECT_EQ(read._facilitiesLevel, 30);
    EXPECT_EQ(read._trainingLevel, 1);
    EXPECT_EQ(read._medicalLevel, 6);
    EXPECT_EQ(*read._seasonStats.goalsScored.Find(CompetitionID::EnglandCup1), 300);
}

TEST_F(RecordLayout, StaffMoveBetweenClubsAndRemember)
{
    Club& club = AddClub(7);
    Staff& coach = AddStaff(50, &club, StaffType::HeadCoach);
    coach.SetWage(3000);
    coach.SetClub(&club);
    EXPECT_EQ(coach._lastClub, 0);
    EXPECT_EQ(coach.Wage(), 3000);

    coach.SetClub(nullptr);
    EXPECT_EQ(coach._clubID, Club::FREE_AGENT);
    EXPECT_EQ(coach._lastClub, 7);
    EXPECT_EQ(coach.Wage(), 0);

    coach._mentality = Mentality::Attacking;
    EXPECT_EQ(coach.GetBuildTactic(), BuildTactic::BuildPlay);
    coach.SetPreferredPlaystyle(PlayStyle::Counter);
    EXPECT_EQ(coach.GetCreateTactic(), CreateTactic::PlayItOver);
}
