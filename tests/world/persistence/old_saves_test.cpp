#include "calendar/unattended_play.h"
#include "goals/achievement_manager.h"
#include "messages/mail_manager.h"
#include "messages/mail_type.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "transfers/transfer_market.h"
#include "world/persistence/career_file.h"
#include "world/persistence/save_folder.h"
#include "world/persistence/saves.h"

#include <nlohmann/json.hpp>

using engine::Files;
using engine::Settings;
using Json = nlohmann::json;

class OldSaves : public Saves
{
protected:
    static std::vector<Files::Path> All() { return Files::List(OldOnes()); }
    static Files::Path OfThisVersion() { return OldOnes() / fmt::format("{}.tar.xz", kSaveVersion); }
    static int VersionOf(const Files::Path& packed) { return std::stoi(packed.filename()); }

    /// What the newest save says in words, by its text files and the variables in Career.txt.
    static Json Words()
    {
        Json words;
        for (const Files::Path& file : Files::List(Newest()))
        {
            const std::string name = file.filename();
            if (!name.ends_with(".txt") || name == SaveFolder::kContents || name == save_slot::kNumber)
                continue;
            std::istringstream lines(Files::ReadText(file));
            for (std::string line; std::getline(lines, line);)
            {
                const std::size_t start = name == CareerFile::kFileName ? line.find(' ') : 0;
                words[name + ' ' + line.substr(0, start)] = Json::parse(line.substr(start));
            }
        }
        return words;
    }

    bool Load()
    {
        const bool isLoaded = save_slot::HasSave(1) && Saves::Load();
        SetMyClub(isLoaded ? data->FindClub(User()._club) : nullptr);
        return isLoaded;
    }
};

TEST_F(OldSaves, LoadAndPlayOn)
{
    EXPECT_TRUE(Files::Exists(OfThisVersion())) << "docs/saves.md says how one is kept";
    using enum AchievementManager::Achievement;
    for (const Files::Path& packed : All())
    {
        SCOPED_TRACE(packed.filename());
        Unpack(packed);
        ASSERT_TRUE(Load());
        EXPECT_EQ(DataManager::GetSaveVersion(1), VersionOf(packed));
        EXPECT_EQ(data->notice, "");
        EXPECT_EQ(Mark(), 7);
        const RUDUser& user = User();
        EXPECT_EQ(std::tuple(user.GetFullName(), user._bankLoanOutstanding, user.competitionNames[99]),
                  std::tuple("Ada Öst", 90'000, "Lantern Cup"));
        const UserPlayerSearchRequest& search = *TransferMarket::headScoutSearch;
        EXPECT_EQ(std::pair(search._searchDuration, search._mentalityAttributes),
                  std::pair(9, UserPlayerSearchRequest::Character::Leader));
        EXPECT_TRUE(TransferMarket::playerShortlist.Find(502));
        EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::AcademyFacilitiesPoor));
        EXPECT_TRUE(Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::TicketPricesChange));
        EXPECT_TRUE(MailManager::DoesMailExist(MailType::RefWarning));
        EXPECT_TRUE(MailManager::DoesMailExist(MailType::TransferWindowClosing)) << "on its way";
        EXPECT_EQ(data->FindPlayer(503)->LoanOwner(), MyClub());

        if (packed == OfThisVersion())
        {
            const Json before = Words();
            data->SaveGame();
            for (const Json& change : Json::diff(before, Words()))
                EXPECT_EQ(change["op"], "add") << "A career loses this by being loaded: " << change;
        }
        ASSERT_TRUE(UnattendedPlay::Until(DateManager::gameDate.AddDays(3)));
        data->SaveGame();
        ASSERT_TRUE(Load());
        EXPECT_EQ(DateManager::gameDate, Date(2026, 6, 26));
        EXPECT_EQ(MyClub()->_squadController->_allPlayers.size(), 19u);
        for (const auto feat : {WinEuropaLeague, ReachTheEndOfCareerMode, KeepCleanSheet})
            EXPECT_EQ(AchievementManager::IsCompleted(feat), feat != KeepCleanSheet);
        EXPECT_FALSE(AchievementManager::CanClaim(WinEuropaLeague)) << "he has had its reward";
    }
}

TEST_F(OldSaves, OfTheFirstVersionLackWhatCameLaterAndStandInForADamagedNewOne)
{
    Unpack(OldOnes() / "10.tar.xz");
    const std::string userFile = save_slot::Folder(1, 1) + DataManager::userBinary;
    Bytes user = Files::Read(userFile);
    const auto drop = [&user](auto marker, std::ptrdiff_t from, int count) {
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(&marker);
        const auto place = std::search(user.begin(), user.end(), bytes, bytes + sizeof marker);
        ASSERT_NE(place, user.end());
        user.erase(place + from, place + from + count);
    };
    user.resize(user.size() - 4); // the club with his badge
    drop(12'345, 13, 1);          // his defensive formation
    drop(1'234, 6, 13);           // starters of his own, refusals and an order for one match
    drop(1.625f, 11, 2);          // two weeks of his manager's
    drop(54'321, 10, 1);          // a headline's competition
    drop(4'321, -9, 1);           // whether he wants advice
    drop(61.25f, 0, 4);           // his name with the press
    Files::Write(userFile, user);
    std::filesystem::remove(save_slot::Folder(1, 1) + SaveFolder::kContents);
    EXPECT_TRUE(save_slot::Summarise(1)->isReadable);
    EXPECT_EQ(DataManager::GetSaveVersion(1), 1);

    Save(2);
    EXPECT_EQ(DataManager::GetSaveVersion(1), kSaveVersion);
    Files::Write(Newest() + DataManager::clubsBinary, Bytes(1));
    ASSERT_TRUE(Load());
    EXPECT_EQ(Mark(), 7);
    const RUDUser& read = User();
    EXPECT_EQ(std::tuple(read.mediaRating, read.showActionableAdvice, read.userDefensiveFormation),
              std::tuple(0, true, FormationID::Preset_451));
    EXPECT_EQ(std::tuple(read.reviewScoreOneYearAgo, read.managerModeWages, read.hireMinorStaff, read.clubWithHisBadge),
              std::tuple(4'321, 12'345, true, 12));
}

TEST_F(OldSaves, BesideANewOneAreToldFromItWithoutTheSettings)
{
    for (const Files::Path& packed : All())
        for (const int oldOne : {1, 2})
        {
            SCOPED_TRACE(fmt::format("{} in folder {}", packed.filename().string(), oldOne));
            Unpack(packed);
            if (oldOne == 2)
                std::filesystem::rename(Files::SaveFolder() / "1", Files::SaveFolder() / "1_2");
            ASSERT_TRUE(Load());
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
            Save(8);
            Settings::DeleteAll();
            ASSERT_TRUE(Load());
            EXPECT_EQ(Mark(), 8);
            EXPECT_EQ(data->notice, "");
        }
}

/// docs/saves.md says when to run it. What is new since the last one can be set here first.
TEST_F(OldSaves, DISABLED_KeepOneOfThisVersion)
{
    const Files::Path packed = OfThisVersion();
    Unpack(All().back());
    if (!Load()) // this version's own, from before a record got another field
    {
        std::filesystem::remove(packed);
        Unpack(All().back());
        ASSERT_TRUE(Load());
    }
    data->SaveGame();
    Run(fmt::format("cd '{}' && cmake -E tar cJf '{}' .", Newest(), packed.string()));
}
