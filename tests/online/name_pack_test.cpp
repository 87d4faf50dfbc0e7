/*
 * Follows a set of names out of a world and back in: exported, uploaded, published, found by a
 * search and imported. The fixture builds a league world with a fake service in use, which answers
 * uploads and searches within the call, so a test can check the result on its next line. An upload
 * the fake has stored is not offered to a search until a test copies it among the published files.
 * One test puts the real service in the fake's place, and the last ones give damaged or unfit
 * packs to Read and Import.
 */
#include "online/packs/pack_shelf.h"

#include "career/creation/typed_name.h"
#include "competitions/league_world.h"
#include "engine/text/text_util.h"
#include "online/fake_service.h"
#include "online/loopback_service.h"

#include <gmock/gmock.h>

namespace
{
using engine::Files;

/// Keeps one upload, publishes what it is given, and can be made to fail at one step.
struct PackService : FakeService
{
    // Answers before it returns, like the other steps here. A begin that is made to fail leaves
    // nothing pending.
    void BeginUpload(const Names&, Answer<Names> answer) override
    {
        // The refusal leaves isPending set, so the next begin is refused too until AbortUpload or
        // a successful FinishUpload has cleared it.
        if (isPending)
            return answer(Refusal{Refusal::FileOperationPending, "pending"});
        isPending = failsAt != "begin";
        isPending ? answer(Names{"somewhere"}) : answer(Failure());
    }
    void Send(Text, const Bytes& bytes, Answer<> answer) override
    {
        // Kept even when the step then fails. Only FinishUpload moves it on to stored, so an empty
        // stored means that no upload was completed.
        sent = bytes;
        failsAt == "send" ? answer(Failure()) : answer(std::monostate());
    }
    void FinishUpload(const Names&, const Values& with, Answer<> answer) override
    {
        // Comes before any change: a failed finish leaves stored and values as they were and the
        // upload pending, for the caller to abort.
        if (failsAt == "finish")
            return answer(Failure());
        stored = sent;
        values = with;
        isPending = false;
        answer(std::monostate());
    }
    void AbortUpload(Text, Answer<>) override { isPending = false; }
    void GetPublishedAddress(Text file, Answer<std::string> answer) override
    {
        // The address is the file's own name, which is why Fetch can look it up in the same map.
        published.contains(file) ? answer(file) : answer(Refusal{Refusal::NotFound, "none"});
    }
    void Fetch(Text address, Answer<Bytes> answer) override
    {
        // An address that was not given out by GetPublishedAddress makes at() throw.
        failsAt == "fetch" ? answer(Failure()) : answer(published.at(address));
    }
    // Carries the name of the failing step as its text, so a test can tell from the message which
    // step the caller heard about.
    Refusal Failure() const { return {Refusal::Offline, failsAt}; }

    // The step that fails: begin, send, finish or fetch. With no such name in it, they all
    // succeed.
    std::string failsAt;
    bool isPending = false;
    Bytes sent, stored;
    std::map<std::string, Bytes> published;
};

class NamePacks : public LeagueWorld
{
protected:
    // Runs after the members below are initialised, so the player, the manager and the service
    // exist by now. The clubs all get the same ground and kit, which gives later comparisons a
    // known start.
    NamePacks()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        for (Club* each : data->Clubs)
            std::tie(each->_ground, each->_kitStyle, each->_color1, each->_color2, each->_color3) =
                std::tuple("The Old Ground", 1, "111111", "222222", "333333");
    }
    // A successful export leaves a file in this folder, which the search of the next test would
    // find.
    ~NamePacks() override { Files::DeleteFolder(PackShelf::Folder()); }

    /// All that the caller was told.
    static std::string Export(const std::string& title)
    {
        // Both callbacks add to one text, so a second call would show: "donedone" is not "done".
        // The callbacks refer to this local, which works because the fake answers before
        // ExportNames returns.
        std::string heard;
        CloudDataManager::ExportNames(
            title, [&] { heard += "done"; }, [&](const std::string& why) { heard += why; });
        return heard;
    }

    Club& club = *data->Clubs.front();
    Player& player = AddPlayer(30000, &club);
    Staff& manager = AddStaff(30000, &club, StaffType::Manager);
    PackService service;
};
}

TEST_F(NamePacks, GoOutAndComeInAgainInAllTwelveLanguages)
{
    // Needs an entry for each language the engine lists, since at() throws for one that is absent.
    const std::map<std::string_view, std::string> names = {
        {"de-DE", "Größenwahn Müller"}, {"en-GB", "O'Neill-Smythe"}, {"en-US", "St. Louis & Sons"},
        {"es", "Muñoz Peñarol"},        {"fr-FR", "Cœur d'Évreux"},  {"it-IT", "Niccolò Città"},
        {"ko", "김민준 축구단"},        {"nl", "IJsbrand Zoë"},      {"pt", "João Conceição"},
        {"ru", "Фёдор Щербаков"},       {"tr", "İğdır Şıkoğlu"},     {"zh-CN", "王小明足球队"}};
    Staff& physio = AddStaff(30001, &club, StaffType::Physiotherapist);
    // Changes everything a pack can carry in one go. The face -7 gives kit style 7, and it is
    // negative so that a lost sign would be noticed.
    const auto nameAll = [&](const std::string& name, int face, const char* colour) {
        player._playerName = manager._name = physio._name = club._clubName = club._ground = name;
        player._avatarID = manager._avatarID = face;
        club._kitStyle = static_cast<std::int8_t>(std::abs(face));
        club._color3 = colour;
        CompetitionManager::SetCompetitionName(CompetitionID::SpainCup1, name);
    };
    for (const std::string_view language : engine::Terms::Languages())
    {
        const std::string& name = names.at(language);
        nameAll(name, -7, "0A0B0C");
        ASSERT_EQ(Export(name), "done");
        EXPECT_EQ(service.values.at("EditorExport"), name);
        // Does by hand what the operator does at a real service: the stored upload becomes the
        // first published file.
        service.published["Exports/EditorExport1.txt"] = service.stored;

        const auto shelf = PackShelf::Search();
        ASSERT_EQ(shelf->entries.size(), 2u) << "the file for a friend, and the published one";
        for (const PackShelf::Entry& entry : shelf->entries)
        {
            // Wipes out the names before each import, so that whatever matches afterwards must
            // have come from this entry and not from the one before.
            nameAll("Other", 2, "FFFFFF");
            entry.pack->Import();
            EXPECT_THAT((std::vector{entry.pack->Title(), player._playerName, manager._name, club._clubName,
                                     club._ground, CompetitionManager::GetCompetitionName(CompetitionID::SpainCup1)}),
                        testing::Each(name));
            // Writes the world out again and compares the bytes, which covers the faces, kit
            // styles and colours that the list above leaves out.
            EXPECT_EQ(NamePack::OfWorld(name), service.stored) << "faces and kits too";
            EXPECT_EQ(physio._name, "Other") << "only key staff travel";
        }
        // Otherwise the search for the next language could find this file as well, and its count
        // would no longer be two.
        Files::DeleteFolder(PackShelf::Folder());
    }
    // Twelve languages with two imports each. The file from the shelf's own folder counts like the
    // published one.
    EXPECT_EQ(user->userMessageData.NamePacksDownloaded, 24);
}

TEST_F(NamePacks, TheFilesBesideTheSavesAreOfferedAsOne)
{
    const Files::Path players = Files::SaveFolder() / "PlayerNamesBinary.txt",
                      clubs = Files::SaveFolder() / "ClubNamesBinary.txt";
    Files::CreateFolder(Files::SaveFolder());
    player._playerName = "J.Beside";
    club._clubName = "Beside Rovers";
    // Each file is written while the names are still the wanted ones. They are overwritten below,
    // so only an import can bring them back.
    Files::Replace(players, Player::SerializeEditorExportData(player));
    Files::Replace(clubs, Club::SerializeEditorExportData(club));
    player._playerName = club._clubName = "Other";

    const auto shelf = PackShelf::Search();
    ASSERT_EQ(shelf->entries.size(), 1u);
    shelf->entries[0].pack->Import();
    EXPECT_EQ(player._playerName, "J.Beside");
    EXPECT_EQ(club._clubName, "Beside Rovers");

    // With one of the two unreadable the entry is still listed, but it has no pack to import.
    Files::Replace(clubs, std::string_view("no names at all"));
    EXPECT_FALSE(PackShelf::Search()->entries.at(0).pack) << "half of them would leave two kinds of names";
    // The fixture clears only the shelf's folder. These lie in the save folder and would turn up
    // in the searches of other tests.
    for (const Files::Path& file : {players, clubs})
        Files::Delete(file);
}

TEST_F(NamePacks, ReachAnotherPlayerOnceTheOperatorHasPublishedThem)
{
    const LoopbackService loopback;
    ServiceConnection author(loopback.Address()), reader(loopback.Address());
    std::string authorID;
    // The service gives out the ID at login. The publish command below needs it to find whose
    // upload is meant.
    author.LoginWithDevice("author", [&](const Reply<LoginSession>& login) { authorID = login.value().playerID; });
    reader.LoginWithDevice("reader", [](const auto&) {});
    author.WaitForAnswers();
    reader.WaitForAnswers();
    // Use it only while the reader is the service in use, as it is the reader's answers it waits
    // for. The real service answers after Search has returned, and the shelf is filled during the
    // wait.
    const auto search = [&] {
        const auto shelf = PackShelf::Search();
        reader.WaitForAnswers();
        EXPECT_EQ(shelf->failure, "");
        return shelf->entries;
    };

    OnlineService::Use(&author);
    club._clubName = "Фёдор 足球 Kulübü";
    CloudDataManager::ExportNames(
        "Mine", [] {}, [](const std::string& why) { ADD_FAILURE() << why; });
    author.WaitForAnswers();
    // The export has also put a file here, which would be offered to the reader without any
    // publishing.
    Files::DeleteFolder(PackShelf::Folder());
    club._clubName = "Other";

    OnlineService::Use(&reader);
    // The author's upload is complete by now, yet nobody else is offered it before it is
    // published.
    EXPECT_TRUE(search().empty());
    const std::string publish = fmt::format("'{}' --data '{}' publish EditorExport.txt --player {} --as '{}'",
                                            LoopbackService::Program().string(), loopback.Folder().string(), authorID,
                                            "Exports/EditorExport#.txt");
    // Runs the same program a second time on the folder of the service that is still serving,
    // which then has to offer the new file without a restart.
    ASSERT_EQ(std::system(publish.c_str()), 0);
    search().at(0).pack->Import();
    EXPECT_EQ(club._clubName, "Фёдор 足球 Kulübü");
}

TEST_F(NamePacks, AnExportThatFailsSaysSoOnceAndStoresNothing)
{
    for (const char* step : {"begin", "send", "finish"})
    {
        service.failsAt = step;
        EXPECT_EQ(Export("Mine"), step);
        // After a failed send or finish only AbortUpload clears this in the fake, so the export
        // must have called it.
        EXPECT_FALSE(service.isPending);
    }
    service.failsAt = "";
    // As if an earlier upload had been left open. BeginUpload then refuses with its own text
    // instead of the name of a step.
    service.isPending = true;
    EXPECT_EQ(Export("Mine"), "pending");
    EXPECT_TRUE(service.stored.empty() && service.values.empty() && PackShelf::Search()->entries.empty());

    // BeginUpload refuses for as long as something is pending, so this succeeds only because
    // AbortUpload has been called since.
    EXPECT_EQ(Export("../../Mine"), "done") << "what stood in the way has been cleared";
    EXPECT_EQ(Files::List(PackShelf::Folder()).size(), 1u) << "a title is no path";
}

TEST_F(NamePacks, AreListedUpToTheFirstThatIsMissingOrFails)
{
    const Bytes empty(20);
    // The first cannot be read, the second can but holds no names, and the third is absent, so the
    // search must not reach the fourth.
    service.published = {{"Exports/EditorExport1.txt", {1, 2, 3}},
                         {"Exports/EditorExport2.txt", empty},
                         {"Exports/EditorExport4.txt", empty}};
    auto shelf = PackShelf::Search();
    ASSERT_EQ(shelf->entries.size(), 2u);
    // A file that cannot be read keeps its place in the list without a pack, and does not stop the
    // search.
    EXPECT_FALSE(shelf->entries[0].pack || shelf->searching);
    // Running out of numbers is how a search normally ends, so the NotFound is not reported.
    EXPECT_EQ(shelf->failure, "");
    const Bytes before = NamePack::OfWorld("");
    shelf->entries[1].pack->Import();
    EXPECT_EQ(NamePack::OfWorld(""), before);

    // Publishes 999 files without a gap, so that only the limit can end the list.
    for (int number = 1; number < 1000; ++number)
        service.published[fmt::format("Exports/EditorExport{}.txt", number)] = empty;
    EXPECT_EQ(std::ssize(PackShelf::Search()->entries), PackShelf::kMostPacks);

    service.failsAt = "fetch";
    shelf = PackShelf::Search();
    EXPECT_EQ(shelf->failure, "fetch");
    EXPECT_FALSE(shelf->searching);
}

TEST_F(NamePacks, AHostileOneIsCutToWhatIsSound)
{
    // The user's own club: its name has to survive an import that names it.
    Club& own = *data->Clubs.back();
    user->CustomClub = own._clubID;
    const std::string ownName = own._clubName, clubName = club._clubName;
    const auto kit = [&] {
        return fmt::format("{} {} {} {}", club._kitStyle, club._color1, club._color2, club._color3);
    };
    // 0x080000 is 524,288, which is eight bytes for each of the 65,536 players.
    Bytes crowd(20 + 0x080000); // a block of 65,536 nameless players
    crowd[6] = 0x08;
    EXPECT_FALSE(NamePack::Read(crowd));

    // Filled in directly and not through Read, so the checks on names, kits and IDs have to be
    // made by Import itself.
    NamePack pack;
    pack.players = {{player._pID, "A.\x1b\xff\u202eLong" + std::string(30000, 'g'), 5}, {-1, "Nobody", 5}};
    pack.staff = {{manager._staffID, "{0}<b>", 5}};
    pack.clubs = {{own._clubID, "Taken", "Over", 2, "000000", "000000", "000000"}};
    // Styles run from 1 to 10. The colours are valid here, so the style alone must make Import
    // leave the whole kit as it was.
    for (const int style : {0, -1, 11, 127})
        pack.clubs.push_back({club._clubID, "", "New Ground", style, "000000", "000000", "000000"});
    // The other way round: the style and two colours are valid, and the third colour is too short,
    // too long or not hexadecimal.
    for (const char* colour : {"", "00000", "0000000", "#00000", "GGGGGG"})
        pack.clubs.push_back({club._clubID, " ", "New Ground", 2, "000000", "000000", colour});
    pack.competitions = {{CompetitionID::ClubWC, "No place"}, {static_cast<CompetitionID>(255), "None such"}};
    pack.Import();
    // The control character, the stray byte and the direction mark are dropped, and the rest is
    // cut to 48 characters: 6 for "A.Long" and 42 of the 30,000 letters.
    EXPECT_EQ(player._playerName, "A.Long" + std::string(42, 'g'));
    EXPECT_EQ(manager._name, "B.Staff30000");
    // The fields of one entry are judged apart: the club refuses the empty and the blank name but
    // takes the ground that came with them.
    EXPECT_EQ(std::tie(own._clubName, club._clubName, club._ground), std::tie(ownName, clubName, "New Ground"));
    EXPECT_EQ(kit(), "1 111111 222222 333333");
    EXPECT_THAT(user->competitionNames, testing::Each(""));

    // A player may end up with no name, unlike a club.
    pack.players = {{player._pID, "", 5}};
    pack.clubs = {{club._clubID, "Fine", "Fine", 10, "abcdef", "000000", "FFFFFF"}};
    pack.Import();
    EXPECT_EQ(player._playerName, "");
    // 10 is the highest style allowed, and small letters in a colour are turned into capitals.
    EXPECT_EQ(kit(), "10 ABCDEF 000000 FFFFFF");
}

/// Each repetition has another seed: --gtest_repeat makes a long run of it.
TEST_F(NamePacks, NoMutationOfAFileHarmsTheWorld)
{
    // Static, so that it goes on counting from one repetition to the next within the same process.
    static std::uint64_t seed = 0;
    engine::RandomStream chance(++seed);
    data->Clubs.resize(3); // in a short file most changes hit a length or a count
    const Bytes good = NamePack::OfWorld("Füße 足球");
    // Tries every shorter beginning of a good file, down to none at all. Each must be refused, not
    // read as a smaller pack.
    for (std::size_t size = 0; size < good.size(); ++size)
        ASSERT_FALSE(NamePack::Read(Bytes(good.begin(), good.begin() + static_cast<std::ptrdiff_t>(size)))) << size;

    int accepted = 0;
    constexpr int kFiles = 400;
    for (int round = 0; round < kFiles; ++round)
    {
        Bytes file = good;
        for (int changes = chance.Between(1, 3); changes > 0; --changes)
        {
            constexpr std::uint8_t kEdges[] = {0, 1, 0x7F, 0x80, 0xFF, '<', '{'};
            const auto at = file.begin() + chance.Below(0, static_cast<int>(file.size()));
            // 0 removes a byte, 1 inserts one, 2 to 5 write an edge value and the rest a random
            // one. Most changes thus keep the length, and the bytes behind them stay in place.
            const int kind = chance.Below(0, 10);
            if (kind == 0)
                file.erase(at);
            else if (kind == 1)
                file.insert(at, static_cast<std::uint8_t>(chance.Next()));
            else
                *at = kind < 6 ? kEdges[chance.Next() % std::size(kEdges)] : static_cast<std::uint8_t>(chance.Next());
        }
        const std::optional<NamePack> pack = NamePack::Read(file);
        if (!pack)
            continue;
        ++accepted;
        // The imports pile up in one world, so the checks also cover what earlier files have left
        // there.
        pack->Import();
        SCOPED_TRACE(fmt::format("seed {}, file {}", seed, round));
        for (const std::string& name : {pack->Title(), player._playerName, manager._name, club._clubName, club._ground})
        {
            // A name is sound if typing it, with at most 48 characters, would leave it unchanged.
            const TypedName sound(name, true, 48);
            ASSERT_TRUE(sound.IsFit() && sound.Text() == name) << name;
        }
        ASSERT_TRUE(club._kitStyle >= 1 && club._kitStyle <= 10);
        // Three colours of six digits each make 18.
        ASSERT_THAT(club._color1 + club._color2 + club._color3, testing::MatchesRegex("[0-9A-F]{18}"));
    }
    // Of 400 files, 21 to 379 must be accepted. Beyond that, either the refusals or the imports
    // would hardly be tested.
    EXPECT_TRUE(accepted > kFiles / 20 && accepted < kFiles - kFiles / 20) << accepted << " tries only one side";
}
