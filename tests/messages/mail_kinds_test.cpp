#include "messages/post_room.h"
#include "messages/well_written.h"

#include "competitions/cups/cup_data.h"
#include "competitions/cups/knockout_round.h"
#include "engine/core/enum_names.h"
#include "messages/mail/table/mail_row.h"
#include "messages/samples/samples.h"

#include <regex>

namespace
{
using MailKinds = PostRoom;

/// In each wording, and with all sorts of sums and years.
void ExpectWellWritten(Mail mail)
{
    const bool choosesByNumber =
        mail._mailType == MailType::PremiumAdvertisingOffer || mail._mailType == MailType::AllBudgetsIncreaseRequest;
    for (mail._wording = 0; mail._wording < 8; ++mail._wording)
        for (const int number : {1, 8, 11})
        {
            mail._value2 = mail._value4 = mail._value5 = number;
            mail._value3 = choosesByNumber ? 1 : number;
            EXPECT_TRUE(IsWellWritten(mail.GetHeader()));
            EXPECT_TRUE(IsWellWritten(mail.GetBody()));
        }
}
}

TEST_F(MailKinds, EveryKindReadsAndEveryAnswerSettlesIt)
{
    const auto errors = engine::Log::ErrorCount();
    const auto missing = engine::Terms::Missing();
    for (const UserRole role : {UserRole::Director, UserRole::Chairman, UserRole::Manager, UserRole::Coach})
        for (const MailType kind : engine::MembersOf<MailType>())
            for (const bool accepts : {true, false})
            {
                const letters::Row& row = letters::RowOf(kind);
                if (!accepts && !row.back.caption)
                    continue;
                SCOPED_TRACE(
                    fmt::format("{} for a {}, accepted: {}", engine::NameOf(kind), engine::NameOf(role), accepts));
                Settle(role);
                const std::shared_ptr<Mail> mail = Post(samples::MailOf(kind));
                const MailPage page = MailReader::Open(*mail);
                EXPECT_TRUE(IsWellWritten(mail->GetHeader()));
                EXPECT_TRUE(IsWellWritten(page.body));
                EXPECT_NE(mail->GetHeader(), engine::Terms::Get("MailNoSubject"));
                EXPECT_NE(page.body, engine::Terms::Get("MailOutdated"));
                EXPECT_FALSE(page.hasLapsed);
                MailReader::GetSenderLook(*mail);
                if (accepts)
                    ExpectWellWritten(*mail);

                const std::optional<MailAnswer>& answer = accepts ? page.accept : page.back;
                const bool hasAnswer = kind != MailType::MultipleStaffJobApply; // none while people apply
                ASSERT_EQ(answer.has_value(), hasAnswer && (accepts ? row.accept : row.back).caption);
                accepts ? MailReader::OnAccept(*mail) : MailReader::OnBack(*mail);
                EXPECT_EQ(mail->HoldsUpAdvance(), row.waitsForDeed);
                EXPECT_EQ(std::ranges::count(MailManager::GetMail(false), mail.get()), !answer || !answer->isDecision);
                EXPECT_EQ(std::max(kCoins - User()._coins, 0), answer ? answer->coins : 0);
                for (Mail* reply : MailManager::GetMail(true))
                    EXPECT_NE(MailReader::Open(*reply).body, engine::Terms::Get("MailOutdated"));
            }
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
    EXPECT_EQ(engine::Terms::Missing(), missing);
}

TEST_F(MailKinds, GermansGreetBySurnameThoseTheyCallSie)
{
    Settle();
    User()._firstName = "Jens";
    User()._lastName = "Moss";
    engine::Terms::SetLanguage("de-DE");
    const std::regex isClose("[ „](du|dich|dir|deine?[mnrs]?)[ ,.?!]"),
        isPolite("[a-zäöü,] (Sie|Ihnen|Ihre?[mnrs]?)[ ,.?!]");
    for (const MailType kind : engine::MembersOf<MailType>())
    {
        SCOPED_TRACE(engine::NameOf(kind));
        const std::shared_ptr<Mail> mail = Post(samples::MailOf(kind));
        const std::string greeting = engine::FormatText(engine::Terms::Get(MailReader::GetSalutation(*mail)),
                                                        User()._firstName, User()._lastName);
        for (mail->_wording = 0; mail->_wording < 8; ++mail->_wording)
        {
            const std::string body = mail->GetBody();
            const bool isToFriend = std::regex_search(body, isClose);
            if (isToFriend || std::regex_search(body, isPolite))
            {
                EXPECT_THAT(greeting, testing::EndsWith(isToFriend ? "Hallo Jens!" : " Herr Moss!")) << body;
            }
        }
    }
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(MailKinds, NoKindDoesHarmWhenItsPeopleOrTheJobAreGone)
{
    Settle();
    std::vector<std::shared_ptr<Mail>> mails;
    for (const MailType kind : engine::MembersOf<MailType>())
        mails.push_back(Post(samples::MailOf(kind)));
    const auto errors = engine::Log::ErrorCount();
    const auto expectHarmless = [&](Mail& mail) {
        SCOPED_TRACE(engine::NameOf(mail._mailType));
        const MailPage page = MailReader::Open(mail);
        EXPECT_TRUE(IsWellWritten(mail.GetHeader()));
        EXPECT_TRUE(IsWellWritten(page.body));
        MailReader::GetSenderLook(mail);
        EXPECT_FALSE(page.accept && page.accept->isDecision);
        MailReader::OnAccept(mail);
        EXPECT_FALSE(mail.HoldsUpAdvance());
        EXPECT_EQ(User()._coins, kCoins);
    };

    // The records of all whom they name serve for new people.
    const int wages = Accounts().GetTotalWageBill(true), squad = Us()._squadController->GetPlayerCount();
    for (const auto& mail : mails)
    {
        const std::string name = mail->GetPlayer() ? mail->GetPlayer()->_playerName : "";
        const bool namedHim = !name.empty() && mail->GetHeader().find(name) != std::string::npos;
        mail->_namedPlayer.born = mail->_namedStaff.born = Date(1950, 1, 1);
        EXPECT_FALSE(MailReader::Compose(*mail).player || MailReader::Compose(*mail).staff);
        if (namedHim)
        {
            EXPECT_THAT(mail->GetHeader(), testing::HasSubstr(name));
            expectHarmless(*mail);
        }
    }
    EXPECT_EQ(Accounts().GetTotalWageBill(true), wages);
    EXPECT_EQ(Us()._squadController->GetPlayerCount(), squad);

    Club* const formerClub = MyClub();
    SetMyClub(nullptr);
    for (const auto& mail : mails)
        expectHarmless(*mail);
    SetMyClub(formerClub);
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}

TEST_F(MailKinds, NoAnswerTouchesSomebodyWhoHasMovedOnMeanwhile)
{
    const auto errors = engine::Log::ErrorCount();
    for (const MailType kind : engine::MembersOf<MailType>())
        for (const bool accepts : {true, false})
        {
            if (!(accepts ? letters::RowOf(kind).accept : letters::RowOf(kind).back).consequence)
                continue;
            SCOPED_TRACE(fmt::format("{}, accepted: {}", engine::NameOf(kind), accepts));
            Settle();
            const std::shared_ptr<Mail> mail = Post(samples::MailOf(kind));
            Player* player = mail->GetPlayer();
            Staff* staff = player ? nullptr : mail->GetStaff();
            if (!player && !staff)
                continue;
            Club& third = **std::ranges::find_if(DataManager::Instance()->Clubs | std::views::reverse, [&](Club* club) {
                return club->_currentLeague && club != MyClub() && club != mail->GetClub() &&
                       club->_squadController->GetPlayerCount() < 26;
            });
            if (player)
                third._squadController->Hire(player, 1000, 0, 2, 0);
            else
                third._staffController->Hire(*staff, 1000, 0, 2, -1, StaffType::HeadCoach);
            const auto standing = [](const auto* person) {
                return std::tuple(person->_clubID, person->Wage(), person->GetContractExpiryYear(), person->_morale,
                                  person->GetWontRenewContract(), Accounts().GetTransferIncome(),
                                  Accounts()._twTransferCosts);
            };
            const auto before = player ? standing(player) : standing(staff);
            ASSERT_EQ(std::get<0>(before), third._clubID);

            EXPECT_TRUE(IsWellWritten(MailReader::Open(*mail).body));
            accepts ? MailReader::OnAccept(*mail) : MailReader::OnBack(*mail);
            EXPECT_EQ(player ? standing(player) : standing(staff), before);
            EXPECT_NE(GameController::GetMailHoldingUpAdvance(), mail.get());
        }
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}

TEST_F(MailKinds, WhoIsCalledInForWantOfMenJoinsTheAcademyOrNamesHisContract)
{
    Settle(UserRole::Manager);
    SquadController& squad = *Us()._squadController;
    for (Player* player : squad._allPlayers)
        player->_injuryIndex = 0;
    squad.AutoSelectSquad(SelectionPreference::Default, CompetitionID::Friendly, false);
    int scholars = 0, signings = 0;
    for (const Mail* mail : MailManager::GetMail(true))
        if (mail->_mailType == MailType::YouthPlayerPromoted)
        {
            const bool isScholar = mail->GetPlayer()->IsAcademyPlayer();
            const std::string body = MailReader::Compose(*mail).body;
            EXPECT_EQ(body.find("academy") != std::string::npos, isScholar) << body;
            EXPECT_EQ(body.find("signed until") != std::string::npos, !isScholar) << body;
            ++(isScholar ? scholars : signings);
        }
    EXPECT_GT(scholars, 0);
    EXPECT_GT(signings, 0) << "when the academy is full";

    const auto unknown = Post({.kind = MailType::YouthPlayerPromoted, .player = squad._allPlayers.front()});
    EXPECT_THAT(unknown->GetBody(), testing::Not(testing::HasSubstr("academy"))) << "an older save doesn't say";
}

TEST_F(MailKinds, WhoIsDrawnForTwoLegsIsToldWhichIsWhich)
{
    Settle();
    const CompetitionID cup = CompetitionID::EnglandCup2;
    const int semiFinal = CompetitionManager::GetCupByID(cup)->GetRoundCount() - 1;
    const FixtureManager::Fixtures legs = GetRound(cup, semiFinal);
    legs[0]->SetClubs(&Us(), &Them());
    legs[2]->SetClubs(&Them(), &Us());
    legs[2]->_replay = legs[0]->_gameID;
    for (const auto& [leg, words] : {std::pair(legs[0], "first leg"), {legs[2], "second leg"}})
    {
        const auto letter =
            Post({.kind = MailType::CupDraw, .club = &Them(), .competition = cup, .values = {semiFinal, leg->_gameID}});
        EXPECT_THAT(letter->GetBody(), testing::HasSubstr(words));
        EXPECT_THAT(letter->GetHeader(), testing::EndsWith(words)) << "both lie in the inbox on one day";
    }
}
