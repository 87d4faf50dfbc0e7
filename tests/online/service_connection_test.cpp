/*
 * Runs the game's side of the online service against a service inside the game, the real program
 * on the loopback address, a silent listener and made-up answers. Requests return at once, and
 * their answers arrive during WaitForAnswers or a frame, so the helpers pair each request with a
 * wait. The tests cover accounts shared by two computers, backups that meet a kill or damage,
 * answers that make no sense, and what may be sent to which host.
 */
#include "online/loopback_service.h"

#include "engine/scene/stage.h"
#include "engine/storage/files.h"
#include "online/listener.h"
#include "service/backend/message.h"
#include "show/notices.h"

#include <gmock/gmock.h>

namespace
{
using Names = OnlineService::Names;
using Values = OnlineService::Values;

/// Asks, and waits for the answer.
template <class T, class... Parameters, class... Arguments>
Reply<T> Await(ServiceConnection& game, void (ServiceConnection::*request)(Parameters...), Arguments... arguments)
{
    // Starts with code 0, so a refusal that arrives inside the call is caught by the check below.
    // The callback writes to this local, so the wait has to come before the return.
    Reply<T> heard = Refusal{0, "no answer"};
    std::invoke(request, game, arguments..., [&](const Reply<T>& reply) { heard = reply; });
    EXPECT_EQ(heard.refusal.code, 0) << "it was answered before the call had returned";
    game.WaitForAnswers();
    return heard;
}
using Game = ServiceConnection;
using Done = std::monostate;

engine::Bytes StoredFile(Game& game, const std::string& name)
{
    // A stored file is reached through the address that ListFiles gives for its name. A name that
    // is not listed makes at() throw.
    return Await<engine::Bytes>(game, &Game::Fetch, Await<Values>(game, &Game::ListFiles).value().at(name)).value();
}

// Unlike Await, it does not insist that the answer comes after the call has returned.
Reply<> Finish(Game& game, const Names& files, const Values& values)
{
    Reply<> heard;
    game.FinishUpload(files, values, [&](const Reply<>& reply) { heard = reply; });
    game.WaitForAnswers();
    return heard;
}
}

TEST(ServiceConnection, TwoComputersShareAnAccountAlikeInsideTheGameAndOverHttp)
{
    const LoopbackService loopback;
    // The empty address stands for the service inside the game. The slash at the end of the other
    // must do no harm.
    for (const std::string& address : {std::string(), loopback.Address() + "/"})
    {
        SCOPED_TRACE(address);
        Game home(address), away(address);
        EXPECT_EQ(Await<Values>(home, &Game::ReadValues).refusal.code, Refusal::NotLoggedIn);
        const LoginSession first = Await<LoginSession>(home, &Game::LoginWithDevice, "home").value();
        EXPECT_FALSE(home.OffersRecoveryMail());
        EXPECT_EQ(Await<engine::DateTime>(home, &Game::GetTime).value().date.Year(), engine::Date::Today().Year());
        EXPECT_EQ(Await<Done>(home, &Game::AddEmailAndPassword, "kim@example.org", "short").refusal.report,
                  "Choose a password of 8 to 256 characters.");
        ASSERT_TRUE(Await<Done>(home, &Game::AddEmailAndPassword, "kim@example.org", "long enough"));

        // One name looks like a path and the other file has no content. Both must come back under
        // exactly these names.
        const Names files = {"../a", "empty"};
        // A zero, a line break and a byte that is not valid text: the content has to pass
        // unchanged through messages that are themselves made of lines.
        const engine::Bytes bytes = {0, '\n', 255};
        const Names addresses = Await<Names>(home, &Game::BeginUpload, files).value();
        // The refused second begin must not spoil the first, whose addresses are used right after
        // it.
        EXPECT_EQ(Await<Names>(home, &Game::BeginUpload, files).refusal.code, Refusal::FileOperationPending);
        ASSERT_TRUE(Await<Done>(home, &Game::Send, addresses[0], bytes));
        ASSERT_TRUE(Await<Done>(home, &Game::Send, addresses[1], engine::Bytes()));
        ASSERT_TRUE(Finish(home, files, {{"club", "북런던"}}));
        home.SetDisplayName("Kim", {});
        home.UpdateStatistic("Wins", 3);
        home.TrackEvent("NewJobEvent308");
        home.WaitForAnswers();

        ASSERT_TRUE(Await<LoginSession>(away, &Game::LoginWithDevice, "away"));
        // Counts for the account that this device has just opened for itself, not for the one it
        // joins below.
        away.UpdateStatistic("Wins", 5);
        // The address is recognised in spite of the space and the capital letter.
        EXPECT_EQ(Await<LoginSession>(away, &Game::LoginWithEmail, " Kim@Example.org", "long enough").value().playerID,
                  first.playerID);
        // The device still opens its own first account. It is moved only when the last argument is
        // true, and from then on it opens the shared one.
        EXPECT_EQ(Await<Done>(away, &Game::LinkDevice, "away", false).refusal.code, Refusal::DeviceLinkedElsewhere);
        ASSERT_TRUE(Await<Done>(away, &Game::LinkDevice, "away", true));
        EXPECT_EQ(Await<LoginSession>(away, &Game::LoginWithDevice, "away").value().account->email, "kim@example.org");
        EXPECT_EQ(StoredFile(away, "../a"), bytes);
        EXPECT_THAT(StoredFile(away, "empty"), testing::IsEmpty());
        EXPECT_EQ(Await<Values>(away, &Game::ReadValues).value().at("club"), "북런던");
        // The 3 is what the shared account has sent. The 5 from the other computer stayed with
        // that computer's earlier account.
        EXPECT_THAT(Await<std::vector<LeaderboardRow>>(away, &Game::GetLeaderboardAroundPlayer, "Wins", 1).value(),
                    testing::ElementsAre(testing::FieldsAre(first.playerID, "Kim", 1, 3)));

        ASSERT_TRUE(Await<DeletionReceipt>(away, &Game::DeleteAccount));
        EXPECT_FALSE(away.IsLoggedIn());
        // The other computer is not told of the deletion. It finds out when its next request is
        // refused, and is logged out by that.
        EXPECT_FALSE(Await<AccountInfo>(home, &Game::GetAccountInfo));
        EXPECT_FALSE(home.IsLoggedIn());
    }
    engine::Files::DeleteFolder(Game::OwnFolder());
}

TEST(ServiceConnection, AServiceKilledAtAnyMomentOfAnUploadKeepsOneWholeBackup)
{
    LoopbackService loopback;
    Game game(loopback.Address());
    ASSERT_TRUE(Await<LoginSession>(game, &Game::LoginWithDevice, "home"));
    const Names files = {"one", "two"};
    // Each byte holds the version, so a file mixed from two uploads would be noticed.
    const auto filled = [](int version) { return engine::Bytes(400'000, static_cast<std::uint8_t>(version)); };

    int kept = 0;
    for (int version = 1; version <= 8; ++version)
    {
        // A kill can leave the last upload open, and BeginUpload would then be refused as pending.
        for (const std::string& file : files)
            game.AbortUpload(file, {});
        const Names addresses = Await<Names>(game, &Game::BeginUpload, files).value();
        bool wasReportedDone = false;
        // The three requests go out without a wait between them, so that the kill can fall before,
        // between or after them.
        game.Send(addresses[0], filled(version), {});
        game.Send(addresses[1], filled(version), {});
        game.FinishUpload(files, {{"version", std::to_string(version)}},
                          [&](const Reply<>& reply) { wasReportedDone = reply.has_value(); });
        // The first backup is completed, so that each later round has a whole one to fall back on.
        if (version == 1)
            game.WaitForAnswers();
        // The pause grows with the version: none for 2, then 1, 4, 9, 16, 25 and 36 milliseconds.
        // The kill thus comes at different stages of the upload.
        std::this_thread::sleep_for(std::chrono::milliseconds((version - 2) * (version - 2)));
        loopback.Kill();
        // Settles wasReportedDone: what the service can no longer answer is answered with a
        // refusal.
        game.WaitForAnswers();
        EXPECT_EQ(Await<Done>(game, &Game::Ping).refusal.code, Refusal::Offline);
        loopback.Start();

        const int found = std::stoi(Await<Values>(game, &Game::ReadValues).value().at("version"));
        // The new backup may be there although its answer was lost, but the old one may be there
        // only if the new one was never reported as done.
        EXPECT_TRUE(found == version || (found == kept && !wasReportedDone)) << found << " after " << version;
        kept = found;
        // Values and files must belong to the same version, for both files.
        for (const std::string& file : files)
            EXPECT_TRUE(StoredFile(game, file) == filled(kept)) << file << " after " << version;
    }
}

TEST(ServiceConnection, BackupsThatAreDamagedOrRemovedMakeWayForNewOnesAndTheUserIsTold)
{
    int told = 0;
    const auto notification = Show::Notification;
    Show::Notification.Answer([&](const std::string&, const std::string&, bool) { ++told; });
    const std::filesystem::path file = Game::OwnFolder() / "service.db";
    const auto backUp = [](Game& game) {
        const Names addresses = Await<Names>(game, &Game::BeginUpload, Names{"save"}).value();
        return Await<Done>(game, &Game::Send, addresses.at(0), engine::Bytes(400'000)) &&
               Finish(game, {"save"}, {{"club", "Norhallow"}});
    };
    // One file cut to half its length, and one replaced by something that is no database at all.
    const std::function<void()> accidents[] = {
        [&] { std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2); },
        [&] { engine::Files::Replace(file, std::string(100'000, '?')); },
    };
    for (const auto& happen : accidents)
    {
        {
            // The block closes this game before its file is touched.
            Game game;
            ASSERT_TRUE(Await<LoginSession>(game, &Game::LoginWithDevice, "home"));
            ASSERT_TRUE(backUp(game));
        }
        happen();
        told = 0;
        Game game;
        // The replies of these two are ignored, as the damage may show at either. After them a
        // login has to work again, and the user must have been told exactly once.
        Await<LoginSession>(game, &Game::LoginWithDevice, "home");
        Await<Values>(game, &Game::ListFiles);
        ASSERT_TRUE(Await<LoginSession>(game, &Game::LoginWithDevice, "home"));
        EXPECT_EQ(told, 1);
        EXPECT_TRUE(backUp(game));
        EXPECT_EQ(StoredFile(game, "save").size(), 400'000u);
    }

    Game game;
    ASSERT_TRUE(Await<LoginSession>(game, &Game::LoginWithDevice, "home"));
    // Removed under a game that is still open and logged in.
    engine::Files::DeleteFolder(Game::OwnFolder());
    told = 0;
    EXPECT_FALSE(Finish(game, {}, {{"club", "Norhallow"}})) << "nobody could ever read it";
    EXPECT_EQ(told, 1);
    Show::Notification = notification;
    engine::Files::DeleteFolder(Game::OwnFolder());
}

TEST(ServiceConnection, AServiceThatNeverAnswersHoldsUpNeitherAFrameNorTheEnd)
{
    const Listener silent;
    const auto start = std::chrono::steady_clock::now();
    // Optional, so that it can be destroyed before the time is taken: ending with requests still
    // open must not wait for their answers.
    std::optional<Game> game(std::in_place, "http://" + silent.Address());
    for (int request = 0; request < 3; ++request)
        game->Ping([](const Reply<>&) { ADD_FAILURE() << "nothing has come"; });
    // Makes sure that a request is really under way, and not merely queued, when the frames pass.
    const Wire waiting = silent.Accept();
    EXPECT_THAT(waiting.ReadUntil("\r\n"), testing::StartsWith("POST"));
    for (int frame = 0; frame < 10; ++frame)
        engine::Stage::Frame(0.02);
    game.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

TEST(ServiceConnection, AnAnswerThatIsCutShortOrMakesNoSenseIsNoSuccess)
{
    // Nothing, an object that says neither done nor refused, a web page, a list, a size of 9 with
    // only 5 bytes after it, and a refusal that is mere text.
    for (const char* said : {"", "{}\n", "<html>\n", "[]\n",
                             R"({"done":true,"size":9})"
                             "\nshort",
                             R"({"refused":"Buy coins at example.org"})"
                             "\n"})
    {
        // The function takes the place of the network, so the host is never called. Its answer is
        // held back until the next frame.
        Game game(
            "https://example.org", [=](const std::string&, std::stop_token) { return said; }, Game::Pace::NextFrame);
        std::optional<int> code;
        game.Fetch("address", [&](const Reply<engine::Bytes>& reply) { code = reply ? 0 : reply.refusal.code; });
        EXPECT_FALSE(code);
        engine::Stage::Frame(0);
        EXPECT_EQ(code, Refusal::ServiceFault) << said;
    }
}

TEST(ServiceConnection, NothingGoesInTheClearToAnotherMachine)
{
    // Several only look local: in one the loopback address is the start of a longer host name, and
    // in others it stands before an @, where it is a user name and not the host.
    for (const char* address : {"http://example.org", "http://127.0.0.1.example.org", "http://127.0.0.1@example.org",
                                "http://localhost:80@example.org", "http://192.168.0.2:7350", "example.org",
                                "ftp://127.0.0.1", "file:///etc/passwd"})
    {
        EXPECT_THROW(Game::ChooseAddress(address), std::invalid_argument) << address;
        // The constructor accepts what ChooseAddress would not, so the request itself has to be
        // refused.
        Game game(address); // written into the settings by hand
        EXPECT_EQ(Await<LoginSession>(game, &Game::LoginWithEmail, "kim@example.org", "secret").refusal.code,
                  Refusal::NotEncrypted);
    }
    // Encrypted to any host, or in the clear to this machine alone. The empty one comes last and
    // leaves the settings at the service inside the game.
    for (const char* address : {"https://example.org/game", "http://localhost:1", "http://[::1]:1", ""})
    {
        Game::ChooseAddress(address);
        EXPECT_EQ(Game::ChosenAddress(), address);
    }
}

TEST(ServiceConnection, NoHostLearnsWhatOpensTheAccountAtAnother)
{
    // Holds the true secret from the start, so sending it unchanged would add nothing and the
    // count at the end would fall short.
    std::set<std::string> heard = {"secret"};
    const auto listen = [&](const std::string& request, std::stop_token) {
        heard.insert(service::Message::Decode(request).Text("device"));
        return "";
    };
    for (const char* address : {"https://one.example", "https://one.example:8443", "https://two.example"})
    {
        Game game(address, listen, Game::Pace::NextFrame);
        Await<LoginSession>(game, &Game::LoginWithDevice, "secret");
    }
    // The secret itself, one value for both ports of one.example and another for two.example. The
    // value depends on the host, not on the port.
    EXPECT_EQ(heard.size(), 3u);
}
