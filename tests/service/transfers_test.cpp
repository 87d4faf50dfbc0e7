#include "service/test_backend.h"

using namespace std::chrono_literals;
using ServiceTransfers = BackendTest;

TEST_F(ServiceTransfers, ASecondPlayerReachesNothingOfTheFirst)
{
    Store(kim, "save", "hers");
    backend.Publish("pack", "everybody's");
    const std::string player = Ask(kim, "GetAccountInfo").Text("player");
    const std::string up = Begin(kim, {"save"}).at(0), down = AddressOf(kim, "save");
    const std::string published = Ask(kim, "GetPublishedAddress", {{"file", "pack"}}).Text("address");
    Store(sam, "own", "his");
    const std::string his = AddressOf(sam, "own");
    const std::string forged = down.substr(0, down.find('.')) + his.substr(his.find('.'));

    for (const std::string& address : {up, down, published, forged})
        for (const char* call : {"Send", "Fetch"})
            EXPECT_EQ(Outcome(sam, call, {{"address", address}}), "NotFound") << call << " " << address;
    EXPECT_EQ(Outcome(kim, "Send", {{"address", down}}), "NotFound");
    EXPECT_EQ(Outcome(kim, "Send", {{"address", published}}), "NotFound");
    EXPECT_EQ(Finish(sam, {"save"}), "NotFound");
    EXPECT_EQ(Outcome(sam, "GetPublishedAddress", {{"file", "save"}}), "NotFound");

    // He names her wherever he can; without a ticket, or with her public id for one, he isn't even heard.
    const Fields hers = {
        {"player", player}, {"file", "save"}, {"files", {"save", "pack"}}, {"address", down}, {"name", "Wins"},
        {"value", 1},       {"rows", 1},      {"values", {{"about", "x"}}}};
    for (const char* call :
         {"GetAccountInfo", "SetDisplayName", "AddEmailAndPassword", "LinkDevice", "ReadValues", "WriteValues",
          "BeginUpload", "Send", "FinishUpload", "AbortUpload", "ListFiles", "DeleteFiles", "GetPublishedAddress",
          "Fetch", "TrackEvent", "UpdateStatistic", "GetLeaderboard", "GetLeaderboardAroundPlayer", "DeleteAccount"})
    {
        EXPECT_EQ(Outcome("", call, hers), "NotLoggedIn") << call;
        EXPECT_EQ(Outcome(player, call, hers), "NotLoggedIn") << call;
        const std::string answer = Ask(sam, call, hers).Encode();
        EXPECT_TRUE(answer.find("hers") == answer.npos && answer.find(player) == answer.npos) << answer;
    }
    EXPECT_EQ(Belongings(kim), "about=hers save=hers");
    EXPECT_EQ(Ask(kim, "Fetch", {{"address", published}}).file, "everybody's");
    EXPECT_EQ(Outcome(kim, "Send", {{"address", up}}, "still hers"), "done");
}

TEST_F(ServiceTransfers, AnUploadShowsAllAtOnceOrNotAtAll)
{
    Store(kim, "a", "old"), Store(kim, "b", "old");
    const std::string old = "about=old a=old b=old", oldAddress = AddressOf(kim, "a");
    const Names aborted = Begin(kim, {"a", "b"});
    Ask(kim, "Send", {{"address", aborted[0]}}, "lost");
    EXPECT_EQ(Outcome(kim, "BeginUpload", {{"files", {"c", "b"}}}), "FileOperationPending");
    Ask(kim, "AbortUpload", {{"file", "b"}});
    EXPECT_EQ(Finish(kim, {"a", "b"}, {{"about", "lost"}}), "NotFound");
    Ask(kim, "AbortUpload", {{"file", "a"}});
    EXPECT_EQ(Belongings(kim), old);

    const std::string otherLogin = Login('k');
    const Names addresses = Begin(otherLogin, {"a", "b"});
    EXPECT_EQ(Outcome(kim, "Send", {{"address", aborted[0]}}, "lost"), "NotFound");
    Ask(otherLogin, "Send", {{"address", addresses[0]}}, "new");
    EXPECT_EQ(Finish(kim, {"a", "b"}), "NotFound");
    EXPECT_EQ(Finish(otherLogin, {"a", "b"}, {{"about", "new"}, {"z", std::string(5000, 'z')}}), "TooLarge");
    EXPECT_EQ(Belongings(kim), old);

    EXPECT_EQ(Finish(otherLogin, {"a", "b"}, {{"about", "new"}}), "done");
    EXPECT_EQ(Outcome(otherLogin, "Send", {{"address", addresses[0]}}, "late"), "NotFound");
    EXPECT_EQ(Belongings(kim), "about=new a=new");
    EXPECT_EQ(Outcome(kim, "Fetch", {{"address", oldAddress}}), "NotFound"); // or a download could mix two backups
}

TEST_F(ServiceTransfers, AddressesUploadsAndTicketsExpire)
{
    Store(kim, "save", "old");
    const std::string up = Begin(kim, {"save"}).at(0), down = AddressOf(kim, "save");
    now += 1h;
    std::string prolonged = down;
    prolonged[prolonged.find('.') + 1] = '2';
    for (const std::string& address : {down, prolonged})
        EXPECT_EQ(Outcome(kim, "Fetch", {{"address", address}}), "NotFound");
    EXPECT_EQ(Outcome(kim, "Send", {{"address", up}}, "late"), "NotFound");
    EXPECT_EQ(Finish(kim, {"save"}), "NotFound");
    EXPECT_EQ(Outcome(kim, "BeginUpload", {{"files", {"save"}}}), "done");

    now += 30 * 24h;
    EXPECT_EQ(Outcome(kim, "ReadValues"), "NotLoggedIn");
    EXPECT_EQ(Belongings(Login('k')), "about=old save=old");
}

TEST_F(ServiceTransfers, SizesAndNumbersAreLimited)
{
    Names names;
    Fields values;
    for (int index = 0; index <= 64; ++index)
        values[names.emplace_back(std::to_string(index))] = "";
    EXPECT_EQ(Outcome(kim, "BeginUpload", {{"files", names}}), "TooLarge");
    EXPECT_EQ(Outcome(kim, "WriteValues", {{"values", values}}), "TooLarge");
    EXPECT_EQ(Outcome(kim, "SetDisplayName", {{"name", std::string(200, 'x')}}), "TooLarge");
    EXPECT_EQ(Belongings(kim), "");

    const std::string half(512 << 10, 'x');
    const Names addresses = Begin(kim, {"1", "2", "3"});
    for (const int index : {0, 1, 1})
        EXPECT_EQ(Outcome(kim, "Send", {{"address", addresses[index]}}, half), "done");
    EXPECT_EQ(Outcome(kim, "Send", {{"address", addresses[2]}}, "x"), "TooLarge");
    EXPECT_EQ(Outcome(kim, "Ping", Fields::object(), std::string(service::kLargestFile + 1, 'x')), "TooLarge");
}

TEST_F(ServiceTransfers, AFullServiceStillLetsPlayersInToFetchWhatIsTheirs)
{
    Store(kim, "save", "kim's career");
    const auto send = [&](char device, const std::string& name) {
        const std::string ticket = Login(device);
        return Outcome(ticket, "Send", {{"address", Begin(ticket, {name}).at(0)}}, std::string(900 << 10, 'x'));
    };
    for (const char device : {'a', 'b', 'c'})
        EXPECT_EQ(send(device, "save"), "done");
    EXPECT_EQ(send('s', "save"), "ServiceFull");
    EXPECT_EQ(Outcome("", "LoginWithDevice", {{"device", Device('z')}}), "ServiceFull");
    EXPECT_EQ(Belongings(Login('k')), "about=kim's career save=kim's career");

    const auto accounts = backend.Accounts(service::Backend::Order::Largest, 1);
    EXPECT_EQ(accounts.at(0).size, 900 << 10);
    EXPECT_EQ(accounts.at(0).lastLogin, std::chrono::system_clock::to_time_t(now));
    backend.RemoveAccount(accounts.at(0).player);
    EXPECT_EQ(send('s', "another"), "done");
}
