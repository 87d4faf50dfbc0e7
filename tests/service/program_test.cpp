#include "engine/storage/files.h"
#include "online/listener.h"
#include "online/loopback_service.h"
#include "service/backend/message.h"
#include "service/mutator.h"

#include <gmock/gmock.h>

class ServiceProgram : public testing::Test
{
protected:
    using Message = service::Message;

    ServiceProgram() { ticket = Ask({{"call", "LoginWithDevice"}, {"device", std::string(64, 'k')}}).Text("ticket"); }
    ~ServiceProgram() override { EXPECT_EQ(loopback.Kill(SIGTERM), 0) << "it ends in good order"; }

    Message Ask(Message::Fields fields, const std::string& file = {})
    {
        fields["ticket"] = ticket;
        return Message::Decode(CarrierOverHttp(loopback.Address())(Message{fields, file}.Encode(), {}));
    }
    /// Returns when the service has hung up.
    std::string Exchange(const std::string& request, bool isCutOff = false)
    {
        const Wire wire(loopback.Address());
        wire.Write(request);
        if (isCutOff)
            wire.StopWriting();
        return wire.ReadUntil("</html>");
    }
    static std::string FormTo(const std::string& link, const std::string& form)
    {
        return fmt::format("POST {} HTTP/1.1\r\nContent-Type: application/x-www-form-urlencoded\r\n"
                           "Content-Length: {}\r\n\r\n{}",
                           link, form.size(), form);
    }
    static std::string CallWith(const std::string& heads, const std::string& body)
    {
        return fmt::format("POST /v1 HTTP/1.1\r\nContent-Type: {}\r\n{}\r\n\r\n{}", service::kMessageType, heads, body);
    }
    bool Operate(const std::string& orders)
    {
        return std::system(fmt::format("'{}' --data '{}' {} >/dev/null 2>&1", LoopbackService::Program().string(),
                                       loopback.Folder().string(), orders)
                               .c_str()) == 0;
    }

    LoopbackService loopback;
    std::string ticket;
};

static std::string TakeLetter(const Listener& mailServer)
{
    const Wire wire = mailServer.Accept();
    std::string heard;
    for (const char* answer : {"220 hello", "250 hello", "250 sender", "250 recipient"})
    {
        wire.Write(std::string(answer) + "\r\n");
        heard += wire.ReadUntil("\r\n");
    }
    wire.Write("354 go on\r\n");
    heard += wire.ReadUntil("\r\n.\r\n");
    wire.Write("250 taken\r\n");
    return heard;
}

TEST_F(ServiceProgram, TheMailedLinkLeadsToAPageThatSetsThePasswordOnce)
{
    using testing::HasSubstr;
    const Listener mailServer;
    EXPECT_FALSE(Ask({{"call", "Ping"}}).Flag("recoveryMail"));
    engine::Files::Replace(loopback.Folder() / "settings.json",
                           Message::Fields{{"publicAddress", "https://example.org/"},
                                           {"mailServer", "smtp://" + mailServer.Address()},
                                           {"mailFrom", "game@example.org"}}
                               .dump());
    loopback.Kill();
    loopback.Start();
    EXPECT_TRUE(Ask({{"call", "Ping"}}).Flag("recoveryMail"));
    Ask({{"call", "AddEmailAndPassword"}, {"email", "kim@example.org"}, {"password", "forgotten"}});
    Ask({{"call", "SendRecoveryMail"}, {"email", "kim@example.org"}});

    const std::string letter = TakeLetter(mailServer);
    EXPECT_THAT(letter, HasSubstr("RCPT TO:<kim@example.org>"));
    ASSERT_THAT(letter, HasSubstr("https://example.org/recover?"));
    const std::size_t start = letter.find("/recover?");
    const std::string link = letter.substr(start, letter.find('\r', start) - start);
    const auto look = [&] { return Exchange("GET " + link + " HTTP/1.1\r\n\r\n"); };
    const auto submit = [&](const char* form) { return Exchange(FormTo(link, form)); };
    EXPECT_THAT(look(), HasSubstr("<form"));
    EXPECT_THAT(submit("password=one+password&again=another"), HasSubstr("not the same"));
    EXPECT_THAT(submit("password=a+%26+b+%2B+%C3%A9&again=a+%26+b+%2B+%C3%A9"), HasSubstr("has been changed"));
    EXPECT_THAT(submit("password=once+more&again=once+more"), HasSubstr("no longer works"));
    EXPECT_THAT(look(), HasSubstr("no longer works"));
    EXPECT_TRUE(Ask({{"call", "LoginWithEmail"}, {"email", "kim@example.org"}, {"password", "a & b + é"}})
                    .fields.contains("ticket"));
}

TEST_F(ServiceProgram, TheOperatorPublishesWhileItRuns)
{
    const auto published = [&](const char* name) {
        const Message found = Ask({{"call", "GetPublishedAddress"}, {"file", name}});
        return Ask({{"call", "Fetch"}, {"address", found.fields.value("address", "")}}).file;
    };
    const std::string address = Ask({{"call", "BeginUpload"}, {"files", {"pack"}}}).Texts("addresses").at(0);
    Ask({{"call", "Send"}, {"address", address}}, "a player's");
    Ask({{"call", "FinishUpload"}, {"files", {"pack"}}, {"values", Message::Fields::object()}});
    const std::filesystem::path own = loopback.Folder() / "own";
    engine::Files::Replace(own, "the operator's");

    ASSERT_TRUE(
        Operate("publish pack --as 'Packs/#.txt' --player " + Ask({{"call", "GetAccountInfo"}}).Text("player")));
    ASSERT_TRUE(Operate("publish " + own.string() + " --as 'Packs/#.txt'"));
    EXPECT_FALSE(Operate("publish pack --as 'Packs/#.txt' --player nobody"));
    EXPECT_FALSE(Operate("--listen " + loopback.Address().substr(7))) << "the port is taken";
    EXPECT_EQ(published("Packs/1.txt"), "a player's");
    EXPECT_EQ(published("Packs/2.txt"), "the operator's");
    ASSERT_TRUE(Operate("withdraw Packs/2.txt"));
    EXPECT_EQ(published("Packs/2.txt"), "");
    EXPECT_TRUE(Operate("accounts --unused"));
    EXPECT_TRUE(Operate("events"));
    ASSERT_TRUE(Operate("remove " + Ask({{"call", "GetAccountInfo"}}).Text("player")));
    EXPECT_EQ(Ask({{"call", "GetAccountInfo"}}).Text("refused"), "NotLoggedIn");
}

TEST_F(ServiceProgram, BodiesThatAreCutUnboundedOrDamagedChangeNothing)
{
    const std::string body =
        Message{{{"call", "WriteValues"}, {"ticket", ticket}, {"values", {{"a", "b"}}}}, "rest"}.Encode();
    const std::string length = fmt::format("Content-Length: {}", body.size());
    for (const std::string& request :
         {CallWith(length, body.substr(0, body.size() - 1)), CallWith(length + "\r\nContent-Encoding: gzip", body),
          CallWith("Transfer-Encoding: chunked", fmt::format("{:x}\r\n{}\r\n0\r\n\r\n", body.size(), body)),
          CallWith("Content-Length: 99999999999", body), CallWith("Host: no length", body)})
        Exchange(request, true);
    EXPECT_THAT(Ask({{"call", "ReadValues"}}).NamedTexts("values"), testing::IsEmpty());
    Exchange(CallWith(length, body), true);
    EXPECT_THAT(Ask({{"call", "ReadValues"}}).NamedTexts("values"), testing::SizeIs(1));

    const std::string requests[] = {CallWith(length, body),
                                    "GET /recover?token=%41 HTTP/1.1\r\nRange: bytes=0-9,9-\r\n\r\n",
                                    "GET /recover?token=a HTTP/1.1\r\nAccept-Encoding: gzip, br\r\n\r\n",
                                    FormTo("/recover?token=a", "password=a&again=a")};
    Mutator mutator;
    for (int round = Mutator::Rounds(200); round > 0; --round)
        Exchange(mutator.Damage(mutator.AnyOf(requests)), true);
    EXPECT_TRUE(Ask({{"call", "Ping"}}).Flag("done"));
}
