/*
 * Checks that the user's record survives being saved, as bytes and as text, and that its names and
 * club spells are read correctly. ToBytes writes a record, and Read fills a fresh one through its
 * Fields and insists that nothing is left over. LiveAFullLife loads a user with values that are
 * easily lost on the way, and the tests compare the bytes before and after a round trip. The text
 * tests go through User.txt in a temporary folder, change the file and load it again.
 */
#include "calendar/diary/diary_manager.h"
#include "competitions/competition_history_manager.h"
#include "finance/construction_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"
#include "match/custom_formation_manager.h"
#include "messages/newspaper_data.h"
#include "squad/morale/user_morale_data.h"
#include "test_folders.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/small_world.h"

using engine::ToBytes;

namespace
{
// Leftover bytes mean that reading and writing disagree about the layout, even if the fields that
// were read look right.
template <class Record>
void Read(Record& record, const Bytes& bytes)
{
    engine::ByteReader reader("test", bytes);
    record.Fields(reader);
    EXPECT_TRUE(reader.AtEnd());
}
}

class UserRecord : public SmallWorld
{
protected:
    // Also sets the static game date, which the saved record carries as text.
    static void LiveAFullLife(RUDUser& user)
    {
        DateManager::gameDate = Date(2031, 2, 9);
        user._firstName = "Ada";
        user._lastName = "Öst";
        user.currentBadge = -1;
        user.PreferredPlaystyle = 2;
        user.reservedLedgers = {7, 8};
        user.reservedBytes.fill(9);
        // The French cup goes in first on purpose: the order of the keys is checked after loading.
        user.SetDomCupWinner(CompetitionID::FranceCup1, 3);
        user.SetDomCupWinner(CompetitionID::EnglandCup1, 139);
        user.competitionNames[99] = "Lantern Cup";
        user.overdraftExpiryDate = Date(2032, 1, 31);
        user._retrainingTimers.push_back(
            {900, 12, PlayingPosition::RW, PlayerRetrainingTimer::TrainingType::attributeFin});
        user.trophiesWon.push_back({CompetitionID::EnglandCup1, 2030});
        user.IntTournamentQualifiers = {Country::France, Country::Brazil};
        user.diary.thisMonthsDiary.resize(28);
        // Needs the 28 days created on the line above. The list holds 300 entries of player 900,
        // so its length has to be stored in more than a byte.
        user.diary.thisMonthsDiary[3].playersInvolved[1].assign(300, 900); // more than one byte can count
        user.userMessageData.matchHistory = {1, 0, -1};
        user.userMessageData.monthlyPlayerGrowth[900] = 0.25f;
        user.userMessageData.newspaperData.resize(2);
        user._playerClubRecords.resize(2);
        user.competitionHistoryManager.cupWinners = {{7}};
    }
};

TEST_F(UserRecord, BlocksHaveTheirDocumentedLengths)
{
    // Adding, dropping or resizing a field changes a length here, and careers saved with the old
    // layout could then no longer be read in step.
    ClubRecord spell;
    EXPECT_EQ(ToBytes(spell).size(), 212u);
    spell.Reset();
    // Reset makes the record nine bytes longer, as much as a date like 6/23/2026 takes as text.
    EXPECT_EQ(ToBytes(spell).size(), 221u);

    EXPECT_EQ(ToBytes(ConstructionJob()).size(), 11u);
    EXPECT_EQ(ToBytes(TargetsController()).size(), 40u);
    EXPECT_EQ(ToBytes(FanbaseCampaignController()).size(), 42u);
    EXPECT_EQ(ToBytes(UserMoraleData()).size(), 68u);
    EXPECT_EQ(ToBytes(RUDAchievement()).size(), 9u);
    EXPECT_EQ(ToBytes(WeeklyTargetsController()).size(), 460u + 8u);
    EXPECT_EQ(ToBytes(CustomFormationManager()).size(), 66u);
    EXPECT_EQ(ToBytes(LoanOffer()).size(), 33u);
    // The inner braces give a count and a value, so this is a loan with three equal matches.
    EXPECT_EQ(ToBytes(LoanedPlayerData{1, {3, LoanedPlayerMatchStats()}}).size(), 57u);
    EXPECT_EQ(ToBytes(MonthlyLeagueAwards{{}, 1, {2, TopScorerInfo()}}).size(), 31u);
    EXPECT_EQ(ToBytes(PreContractManager{{PreContractAgreement()}}).size(), 17u);
    EXPECT_EQ(ToBytes(LoanAgreementManager{{LoanAgreement()}}).size(), 23u);

    CompetitionHistoryManager history;
    // One competition has two winners and the other none, so an empty inner list is written as
    // well.
    history.leagueWinners = {{10, 12}, {}};
    history.cupWinners = {{7}};
    EXPECT_EQ(ToBytes(history).size(), 35u);
}

TEST_F(UserRecord, ACareerComesBackWhole)
{
    LiveAFullLife(*user);
    const Bytes saved = ToBytes(*user);
    // Writing changes the user himself, because the missing price is filled in. That is why this
    // is checked after ToBytes.
    EXPECT_EQ(user->gatePrice, 100); // the standard is written out
    RUDUser again;
    Read(again, saved);
    // Equal bytes cover whatever is written but not a mistake made the same way in both
    // directions, so single fields are checked as well.
    EXPECT_EQ(ToBytes(again), saved);
    EXPECT_EQ(again._gameDate, "2/9/2031");
    EXPECT_EQ(again.overdraftExpiryDate, Date(2032, 1, 31));
    EXPECT_EQ(again.currentBadge, -1);
    // The first cup entered is still the first, so the order of entry survives the trip.
    EXPECT_EQ(again.domCupWinners.Keys().front(), CompetitionID::FranceCup1);
    EXPECT_EQ(again.diary.thisMonthsDiary[3].playersInvolved[1].size(), 300u);
    EXPECT_EQ(again.GetFormalName(), "A.Öst");

    // Values outside the enums are replaced on the way through the save, and by a default of the
    // field: 77 becomes 4 as the preferred style but 0 as that of the last match.
    user->PreferredPlaystyle = user->lastMatchPlaystyle = 77; // no style
    user->userExploitTactic = user->lastMatchExploitTactic = static_cast<ExploitTactic>(77);
    user->userBuildTactic = user->lastMatchBuildTactic = static_cast<BuildTactic>(77);
    RUDUser sane;
    Read(sane, ToBytes(*user));
    EXPECT_EQ(sane.PreferredPlaystyle, 4);
    EXPECT_EQ(sane.lastMatchPlaystyle, 0);
    EXPECT_EQ(std::pair(sane.userExploitTactic, sane.userBuildTactic),
              std::pair(ExploitTactic::Balanced, BuildTactic::Count));
    EXPECT_EQ(std::pair(sane.lastMatchExploitTactic, sane.lastMatchBuildTactic),
              std::pair(ExploitTactic::Balanced, BuildTactic::BuildPlay));
}

TEST_F(UserRecord, ACareerCanBeReadAndChangedAsText)
{
    const TemporaryFolder save;
    // File names are appended directly, so the path has to end with a slash. The folder object
    // must live as long as the test reads from it.
    data->GlobalFilePath = save.Path().string() + "/";
    // A missing file gives an empty result and no exception, unlike the damaged files further
    // down.
    EXPECT_FALSE(RUDUser::LoadUser());
    LiveAFullLife(*user);
    user->_coins = 4321;
    // These two are hard for text: 0.1 has no exact binary form, and 2 to the power of 40 doesn't
    // fit in 32 bits.
    user->mediaRating = 0.1f;
    user->dpSpent = std::uint64_t{1} << 40;
    const Bytes saved = ToBytes(*user);
    // Asserted, as the rest of the test works on this file.
    ASSERT_TRUE(user->SaveClassObject());
    EXPECT_EQ(ToBytes(*RUDUser::LoadUser()), saved);

    // Replaces the first match in the file. If the text isn't found, replace throws
    // std::out_of_range, so a changed file format ends the test and can't go unnoticed. The
    // changes build on one another.
    const auto change = [&](const std::string& from, const std::string& to) {
        std::string text = data->ReadTextFile("User.txt");
        text.replace(text.find(from), from.size(), to);
        data->WriteDataFile("User.txt", text);
    };
    change("\"_coins\": 4321", "\"_coins\": 99");
    // Takes the comma along, so that the text stays valid and the field is simply absent.
    change("\"mediaRating\": 0.1,", "");
    const auto changed = RUDUser::LoadUser();
    EXPECT_EQ(changed->_coins, 99);
    EXPECT_EQ(changed->mediaRating, 0) << "as in a new record";
    EXPECT_EQ(changed->_lastName, "Öst");
    change("\"_coins\": 99", "\"_coins\": \"many\"");
    EXPECT_THROW(RUDUser::LoadUser(), std::runtime_error);
    // Repairs the file, and the load that follows proves it. The next exception can then only come
    // from the version.
    change("\"many\"", "99");
    EXPECT_TRUE(RUDUser::LoadUser());
    change(fmt::format("\"saveVersion\": {}", kSaveVersion), "\"saveVersion\": 10");
    EXPECT_THROW(RUDUser::LoadUser(), std::runtime_error);
}

TEST_F(UserRecord, NobodyCallsAChineseOrAKoreanByHalfOfHisName)
{
    const auto names = [&](const char* first, const char* last) {
        user->_firstName = first, user->_lastName = last;
        // The four forms have one type, so they fit in an array and can be matched together.
        return std::array{user->GetFullName(), user->GetFormalName(), user->GetFirstName(), user->GetSurname()};
    };
    using testing::Each, testing::ElementsAre;
    EXPECT_THAT(names("Robin", "Ashgrove"), ElementsAre("Robin Ashgrove", "R.Ashgrove", "Robin", "Ashgrove"));
    // For these names family name and given name are joined without a space, and every form
    // returns the whole. That holds for a family name of two characters as well, as the last of
    // the three shows.
    EXPECT_THAT(names("伟", "张"), Each("张伟"));
    EXPECT_THAT(names("민준", "김"), Each("김민준"));
    EXPECT_THAT(names("娜娜", "欧阳"), Each("欧阳娜娜"));
    // A foreign name in these scripts keeps the given name first, joined by a dot in Chinese and a
    // space in Korean. It isn't shortened to an initial, so the formal name equals the full one,
    // but its halves can be used alone.
    const std::string robin = "罗宾·阿什格罗夫", korean = "로빈 애시그로브";
    EXPECT_THAT(names("罗宾", "阿什格罗夫"), ElementsAre(robin, robin, "罗宾", "阿什格罗夫")) << "a foreigner's";
    EXPECT_THAT(names("로빈", "애시그로브"), ElementsAre(korean, korean, "로빈", "애시그로브"));
}

TEST_F(UserRecord, ASpellAtAClubCountsItsResults)
{
    ClubRecord spell;
    spell.AddResult(1, true, 3, 1);
    spell.AddResult(0, true, 1, 1);
    // A 2 counts as a defeat here, as the totals below show.
    spell.AddResult(2, true, 0, 3);
    spell.AddResult(1, false, 2, 0);
    EXPECT_EQ(spell._played, 4);
    EXPECT_EQ(spell._won, 2);
    EXPECT_EQ(spell._lost, 1);
    EXPECT_EQ(spell._leaguePlayed, 3);
    // A win and a draw in the league make 3 + 1. The last win was outside the league, so it counts
    // in _won but brings no points.
    EXPECT_EQ(spell._points, 4);
    EXPECT_EQ(spell._goalsAgainst, 5);

    // A copy, so adding the spell to it doubles the points to 8 and leaves the spell as it was.
    ClubRecord career = spell;
    career.AddToRecord(spell);
    EXPECT_EQ(career._points, 8);

    // The test never set this winner, so 139 is known from the start. A cup without an entry gives
    // -1.
    EXPECT_EQ(user->GetDomCupWinner(CompetitionID::EnglandCup1), 139);
    EXPECT_EQ(user->GetDomCupWinner(CompetitionID::EnglandCup2), -1);
}
