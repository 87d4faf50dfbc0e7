#pragma once

#include "service/backend/backend.h"
#include "service/backend/message.h"
#include "test_folders.h"

#include <gmock/gmock.h>

/// A backend with a clock that only moves when told, a mailbox, and two players who are logged in.
class BackendTest : public testing::Test
{
protected:
    using Message = service::Message;
    using Fields = Message::Fields;
    using Names = std::vector<std::string>;

    Message Ask(const std::string& ticket, const char* call, Fields fields = Fields::object(), std::string file = {})
    {
        fields["call"] = call;
        fields["ticket"] = ticket;
        return Message::Decode(backend.Answer(Message{fields, std::move(file)}.Encode()));
    }
    /// "done", or why not.
    std::string Outcome(const std::string& ticket, const char* call, Fields fields = Fields::object(),
                        std::string file = {})
    {
        return Ask(ticket, call, std::move(fields), std::move(file)).fields.value("refused", "done");
    }

    static std::string Device(char letter) { return std::string(64, letter); }
    std::string Login(char device) { return Ask("", "LoginWithDevice", {{"device", Device(device)}}).Text("ticket"); }
    Names Begin(const std::string& ticket, const Names& files)
    {
        return Ask(ticket, "BeginUpload", {{"files", files}}).Texts("addresses");
    }
    std::string Finish(const std::string& ticket, const Names& files, const Fields& values = Fields::object())
    {
        return Outcome(ticket, "FinishUpload", {{"files", files}, {"values", values}});
    }
    void Store(const std::string& ticket, const std::string& name, const std::string& bytes)
    {
        Ask(ticket, "Send", {{"address", Begin(ticket, {name}).at(0)}}, bytes);
        ASSERT_EQ(Finish(ticket, {name}, {{"about", bytes}}), "done");
    }
    std::string AddressOf(const std::string& ticket, const std::string& name)
    {
        return Ask(ticket, "ListFiles").NamedTexts("addresses").at(name);
    }
    /// "about=old save=old": his values, then his files.
    std::string Belongings(const std::string& ticket)
    {
        std::string all;
        for (const auto& [name, value] : Ask(ticket, "ReadValues").NamedTexts("values"))
            all += " " + name + "=" + value;
        for (const auto& [name, address] : Ask(ticket, "ListFiles").NamedTexts("addresses"))
            all += " " + name + "=" + Ask(ticket, "Fetch", {{"address", address}}).file;
        return all.erase(0, 1);
    }

    TemporaryFolder folder;
    std::chrono::system_clock::time_point now = std::chrono::system_clock::from_time_t(1'800'000'000);
    Names mailedTokens;
    service::Backend backend{
        {.folder = folder.Path(),
         .mostMegabytes = 4,
         .mostMegabytesOfPlayer = 1,
         .mostMailsAnHour = 3,
         .sendRecoveryMail = [this](const std::string&, const std::string& token) { mailedTokens.push_back(token); },
         .now = [this] { return now; }}};
    const std::string kim = Login('k'), sam = Login('s');
};
