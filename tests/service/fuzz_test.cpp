#include "service/mutator.h"
#include "service/test_backend.h"

using ServiceFuzz = BackendTest;

TEST_F(ServiceFuzz, NoRequestBreaksTheServiceOrTouchesAnotherPlayer)
{
    Store(kim, "save", "hers");
    backend.Publish("pack", "everybody's");
    const Names calls = {"Ping",
                         "GetTime",
                         "LoginWithDevice",
                         "LoginWithEmail",
                         "SendRecoveryMail",
                         "SetNewPassword",
                         "GetAccountInfo",
                         "SetDisplayName",
                         "AddEmailAndPassword",
                         "LinkDevice",
                         "DeleteAccount",
                         "ReadValues",
                         "WriteValues",
                         "BeginUpload",
                         "Send",
                         "FinishUpload",
                         "AbortUpload",
                         "ListFiles",
                         "DeleteFiles",
                         "GetPublishedAddress",
                         "Fetch",
                         "TrackEvent",
                         "UpdateStatistic",
                         "GetLeaderboard",
                         "GetLeaderboardAroundPlayer",
                         "CheckRecoveryLink"};
    Fields oddities = Fields::parse(R"([null, true, 0, -1, 1.5, 1e300, 2147483648, 18446744073709551615,
        -9223372036854775808, "", "\u0000", "../../save", "'; DROP TABLE players; --", "%", "9223372036854775807.-1.",
        [], {}, [[]], [1], ["save", "save"], [""], {"": ""}, {"a": 1}, [[[[[[]]]]]]])");
    oddities.insert(oddities.end(), {AddressOf(kim, "save"), std::string(300, 'x'), Names(70, "x")});
    Fields sound = {{"ticket", sam},       {"device", Device('s')},
                    {"force", true},       {"email", "sam@example.org"},
                    {"password", "short"}, {"token", "none"},
                    {"name", "Wins"},      {"value", 3},
                    {"rows", 5},           {"values", {{"about", "his"}}},
                    {"files", {"save"}},   {"file", "pack"},
                    {"address", ""}};

    Mutator mutator;
    std::map<std::string, int> outcomes;
    for (int round = Mutator::Rounds(1500); round > 0; --round)
    {
        Message request{sound, mutator.Below(2) ? "bytes" : ""};
        request.fields["call"] = mutator.AnyOf(calls);
        for (std::size_t odd = mutator.Below(4); odd > 0; --odd)
            *std::next(request.fields.begin(), mutator.Below(request.fields.size())) = mutator.AnyOf(oddities);
        const std::string encoded = mutator.Below(3) ? request.Encode() : mutator.Damage(request.Encode());

        const Message answer = Message::Decode(backend.Answer(encoded));
        const std::string outcome = answer.fields.value("refused", "done");
        ASSERT_NE(outcome, "ServiceFault") << encoded;
        ASSERT_EQ(answer.Encode().find("hers"), std::string::npos) << encoded;
        ++outcomes[outcome];

        // What it has learnt takes later requests further.
        if (const Fields addresses = answer.fields.value("addresses", Fields()); !addresses.empty())
            sound["address"] = addresses.front();
        if (outcome == "NotLoggedIn")
            sound["ticket"] = Login('s');
    }
    EXPECT_EQ(Belongings(kim), "about=hers save=hers");
    EXPECT_GT(outcomes["done"], 250) << testing::PrintToString(outcomes);
}
