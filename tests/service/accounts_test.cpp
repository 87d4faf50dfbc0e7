#include "service/test_backend.h"

#include "engine/storage/files.h"

#include <thread>

using namespace std::chrono_literals;

class ServiceAccounts : public BackendTest
{
protected:
    const Fields kimsLogin = {{"email", "kim@example.org"}, {"password", "kim's password"}};

    std::string TryPassword(const char* password, const char* email = "kim@example.org")
    {
        return Outcome("", "LoginWithEmail", {{"email", email}, {"password", password}});
    }
    std::string AllOnDisk() const
    {
        std::string all;
        for (const auto& file : engine::Files::ListBelow(folder.Path()))
            all += engine::Files::ReadText(file);
        return all;
    }
};

TEST_F(ServiceAccounts, AnAddressBelongsToOneAccountAndCannotSmuggleAHeadIntoAMail)
{
    ASSERT_EQ(Outcome(kim, "AddEmailAndPassword", kimsLogin), "done");
    const auto add = [&](const std::string& ticket, const char* email) {
        return Outcome(ticket, "AddEmailAndPassword", {{"email", email}, {"password", "another one"}});
    };
    EXPECT_EQ(add(sam, "KIM@example.org"), "EmailTaken");
    EXPECT_EQ(add(kim, "thief@example.org"), "EmailAlreadyLinked");
    for (const char* email : {"", "a@", "@b", "a@b@c", "a@b\r\nBcc: c", "a@b>, <c"})
        EXPECT_EQ(add(sam, email), "InvalidEmail") << email;
    EXPECT_EQ(Outcome("", "LoginWithDevice", {{"device", "1234"}}), "BadRequest");
}

TEST_F(ServiceAccounts, WrongPasswordsAreSlowedEvenWhenTheyComeAtOnceOrMeanNobody)
{
    ASSERT_EQ(Outcome(kim, "AddEmailAndPassword", kimsLogin), "done");
    for (const char* email : {"kim@example.org", "nobody@example.org"})
    {
        Names outcomes(12);
        {
            std::vector<std::jthread> guessers;
            for (std::string& outcome : outcomes)
                guessers.emplace_back([&] { outcome = TryPassword("a guess", email); });
        }
        EXPECT_EQ(std::ranges::count(outcomes, "WrongPassword"), 5) << email;
        EXPECT_EQ(std::ranges::count(outcomes, "TooManyAttempts"), 7) << email;
    }
    EXPECT_EQ(TryPassword("kim's password"), "TooManyAttempts");
    now += 30s;
    EXPECT_EQ(TryPassword("a guess"), "WrongPassword");
    now += 30s;
    EXPECT_EQ(TryPassword("kim's password"), "TooManyAttempts");
    now += 30s;
    EXPECT_EQ(TryPassword("kim's password"), "done");
    EXPECT_EQ(TryPassword("a slip"), "WrongPassword");
}

TEST_F(ServiceAccounts, WhatHappenedWhileTheClockWasAheadLocksNobodyOut)
{
    ASSERT_EQ(Outcome(kim, "AddEmailAndPassword", kimsLogin), "done");
    now += 12h;
    for (int guess = 0; guess < 6; ++guess)
        TryPassword("a guess");
    Ask("", "SendRecoveryMail", kimsLogin);
    now -= 12h;
    EXPECT_EQ(TryPassword("kim's password"), "done");
    Ask("", "SendRecoveryMail", kimsLogin);
    EXPECT_EQ(mailedTokens.size(), 2u);
}

TEST_F(ServiceAccounts, ARecoveryLinkWorksOnceWithinItsHourAndPutsEverybodyOut)
{
    ASSERT_EQ(Outcome(kim, "AddEmailAndPassword", kimsLogin), "done");
    const Fields player = Ask(kim, "GetAccountInfo").fields["player"];
    const auto set = [&](const std::string& token, const char* password) {
        return Outcome("", "SetNewPassword", {{"token", token}, {"password", password}});
    };
    for (const char* email : {"kim@example.org", "kim@example.org", "nobody@example.org"})
        EXPECT_EQ(Outcome("", "SendRecoveryMail", {{"email", email}}), "done");
    ASSERT_EQ(mailedTokens.size(), 1u);
    now += 1h;
    EXPECT_EQ(set(mailedTokens[0], "too late for it"), "NotFound");

    Ask("", "SendRecoveryMail", kimsLogin);
    EXPECT_EQ(set(mailedTokens.at(1), "short"), "InvalidPassword");
    EXPECT_EQ(set(mailedTokens.at(1), "a new password"), "done");
    EXPECT_EQ(set(mailedTokens.at(1), "and another one"), "NotFound");
    EXPECT_EQ(TryPassword("kim's password"), "WrongPassword");
    EXPECT_EQ(TryPassword("a new password"), "done");
    EXPECT_EQ(Outcome(kim, "ReadValues"), "NotLoggedIn");
    EXPECT_NE(Ask(Login('k'), "GetAccountInfo").fields["player"], player);
}

TEST_F(ServiceAccounts, NeitherNewAccountsNorVariedAddressesSendAStrangerLettersWithoutEnd)
{
    const auto annoy = [&](const std::string& email) {
        const std::string ticket = Login('x');
        Ask(ticket, "AddEmailAndPassword", {{"email", email}, {"password", "long enough"}});
        Ask("", "SendRecoveryMail", {{"email", email}});
        Ask(ticket, "DeleteAccount");
        return mailedTokens.size();
    };
    EXPECT_EQ(annoy("stranger@example.org"), 1u);
    EXPECT_EQ(annoy("stranger@example.org"), 1u);
    now += 10min;
    EXPECT_EQ(annoy("stranger@example.org"), 2u);
    EXPECT_EQ(annoy("stranger+1@example.org"), 3u);
    EXPECT_EQ(annoy("stranger+2@example.org"), 3u) << "the limit of all letters";
    now += 1h;
    EXPECT_EQ(annoy("stranger+2@example.org"), 4u);
}

TEST_F(ServiceAccounts, NoSecretReachesTheDiskAndOfADeletedAccountNothingStaysThere)
{
    const std::string player = Ask(kim, "GetAccountInfo").Text("player");
    Ask(kim, "AddEmailAndPassword", kimsLogin);
    Ask("", "SendRecoveryMail", kimsLogin);
    TryPassword("a slip");
    Ask(kim, "SetDisplayName", {{"name", "K.Brandt"}});
    Ask(kim, "UpdateStatistic", {{"name", "her statistic"}, {"value", 1}});
    Store(kim, "her file", "her old career");
    Store(kim, "her file", "her new career");
    Ask(kim, "Send", {{"address", Begin(kim, {"her file"}).at(0)}}, "her next career");
    Store(sam, "save", "his");

    const std::string before = AllOnDisk();
    for (const std::string& secret : {kim, Device('k'), mailedTokens.at(0), std::string("kim's password")})
        EXPECT_EQ(before.find(secret), before.npos) << secret;
    ASSERT_EQ(Outcome(kim, "DeleteAccount"), "done");

    const std::string after = AllOnDisk();
    for (const std::string& trace : Names{player, "kim@example.org", "$argon2id$v=19$m=65536", "K.Brandt",
                                          "her statistic", "her file", "her old", "her new", "her next"})
        EXPECT_TRUE(before.find(trace) != before.npos && after.find(trace) == after.npos) << trace;
    EXPECT_EQ(Outcome(kim, "ListFiles"), "NotLoggedIn");
    EXPECT_EQ(Belongings(Login('k')), "");
    EXPECT_EQ(Belongings(sam), "about=his save=his");
}

TEST_F(ServiceAccounts, EventsAreCountedForAllTogether)
{
    for (const std::string& ticket : {kim, sam, kim})
        EXPECT_EQ(Outcome(ticket, "TrackEvent", {{"name", "NewJobEvent308"}}), "done");
    Ask(sam, "TrackEvent", {{"name", "NewJobEvent336"}});
    Ask(kim, "DeleteAccount");
    EXPECT_THAT(backend.Events(),
                testing::ElementsAre(testing::Pair("NewJobEvent308", 3), testing::Pair("NewJobEvent336", 1)));
}

TEST_F(ServiceAccounts, RankingsHoldTheLatestValuesAndEqualsKeepTheirOrder)
{
    const std::string lee = Login('l');
    const auto post = [&](const std::string& ticket, const char* name, int value) {
        Ask(ticket, "SetDisplayName", {{"name", name}});
        Ask(ticket, "UpdateStatistic", {{"name", "Wins"}, {"value", value}});
    };
    const auto rows = [&](const std::string& ticket, const char* call, int count) {
        std::string all;
        for (const Message& row : Ask(ticket, call, {{"name", "Wins"}, {"rows", count}}).Parts("rows"))
            all += fmt::format("{}:{}:{} ", row.Whole("place", 0, 9), row.Text("name"), row.Whole("value", -9, 9));
        return all;
    };
    post(kim, "Kim", 9), post(sam, "Sam", 4);
    EXPECT_EQ(rows(lee, "GetLeaderboardAroundPlayer", 1), "");
    post(lee, "Lee", 4), post(sam, "Sam", 4), post(kim, "Kim", -1);
    EXPECT_EQ(rows(kim, "GetLeaderboard", 2), "0:Sam:4 1:Lee:4 ");
    EXPECT_EQ(rows(lee, "GetLeaderboardAroundPlayer", 1), "1:Lee:4 ");
    EXPECT_EQ(rows(kim, "GetLeaderboardAroundPlayer", 3), "1:Lee:4 2:Kim:-1 ");
}
