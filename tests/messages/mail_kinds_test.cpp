#include "messages/post_room.h"
#include "messages/well_written.h"

#include "engine/core/enum_names.h"
#include "messages/mail/table/mail_row.h"
#include "squad/youth/youth_manager.h"
#include "world/records/fixture.h"

namespace
{
class MailKinds : public PostRoom
{
protected:
    /// With the people and values that its rule would give it, in a world in which it applies.
    static std::shared_ptr<Mail> Arrange(MailType kind);
};

std::shared_ptr<Mail> MailKinds::Arrange(MailType kind)
{
    using enum MailType;
    const auto is = [kind](auto... kinds) { return ((kind == kinds) || ...); };
    const auto within = [kind](MailType first, MailType last) { return kind >= first && kind <= last; };
    const std::string name = engine::NameOf(kind);
    const Fixture& match = *FixtureManager::GetNextFixtureForClubInCompetition(&Us(), Us()._currentLeague->_compID);
    Letter mail{.kind = kind,
                .sender = "A. Sender",
                .player = &OurPlayer(),
                .club = &Them(),
                .values = {1, 2, 1, 1, 1},
                .urgency = Urgency::MustBeAnswered};
    std::string text = "As given";

    if (within(ScoutYouthPlayerRecommend2, ManagerSigningReqReserveUpgrade) ||
        within(AcademyPlayerSearch, OurApproachRejected) ||
        is(U23ManagerSigningReq, U23ManagerSigningReqSS, PlayerPreInterest, ContractOfferInterested, LoanOfferClub,
           LoanToBuy))
        mail.player = &TheirPlayer();
    if (name.find("Staff") != std::string::npos || within(MediaReportsManagerInDemand, BoardSacksManager) ||
        is(ManagerForceHire, AssistantManagerReturns, InterimManagerReturns))
        mail.player = nullptr, mail.staff = &OurCoach();
    if (is(LoanEnquiryPlayerBlocked))
        mail.staff = &OurCoach();
    if (within(AdvertisingEmailGreat, NamingRightsOffer) || is(AllBudgetsIncreaseRequest, SponsorshipRenewalAgreed))
        mail.club = &Us(), Accounts().ClearAllAdvertiseringSlots();
    if (name.find("Offer") != std::string::npos && name.starts_with("Transfer"))
        mail.values = {500'000, 50'000, 1, 300'000};
    if (is(Fixtures, Friendlies, CupGameTV))
        mail.values = {match._gameID, match._gameID, match._gameID};
    if (is(U23Game))
        mail.values = {OurPlayer()._pID, TheirPlayer()._pID};
    if (is(Leaguealloc))
        mail.values = {static_cast<int>(match._compID)};
    if (letters::RowOf(kind).ListsPlayers() || is(TeamOfTheWeek))
        text = fmt::format("{},,x,{}", OurPlayer()._pID, TheirPlayer()._pID);
    if (is(MultipleStaffJobApply))
    {
        StaffController& staff = *Us()._staffController;
        if (!staff.IsVacant(StaffType::AssistantManager2))
            staff.Fire(staff.GetStaffMember(StaffType::AssistantManager2));
        mail.values = {static_cast<int>(StaffType::AssistantManager2)}, text = std::to_string(Jobless()._staffID);
    }
    if (is(AcadPlayerApproach))
    {
        mail.player = YouthManager::GenerateNewYouthPlayer(2);
        mail.club = *std::ranges::find_if(DataManager::Instance()->Clubs,
                                          [](const Club* club) { return club->GetTier(true) == 3; });
    }
    if (within(AcademyPlayerSearch, AcadPlayerOurApproachEPR))
        YouthManager::ReleaseAllYouth(1, false);
    if (is(LoanOffers, LoanFinishedNewOffer))
        User().AddLoanOffer(&OurPlayer(), &Them(), 5, 900, 100, 1500, LoanType::standard, 0);
    if (is(LoanToBuy))
        User().loanAgreementManager.AddLoanAgreement(
            {TheirPlayer(), &Them(), Us(), -1, 900, 2, 50'000, LoanType::optionToBuy});
    User().userMessageData.PromotedAssistantManagerToManager = is(InterimManagerReturns);
    User().userMessageData.pendingScoutReport = User().U23OpponentClubID = Them()._clubID;

    const auto cupTie =
        std::ranges::find(FixtureManager::GetAllFixtures(), FixtureType::DomCup, &Fixture::_fixtureType);
    if (is(CupDraw, CupDrawFinal))
        mail.values = {1, match._gameID};
    if (is(CupGameAutoTV))
        mail.values = {(*cupTie)->_gameID}, (*cupTie)->SetClubs(&Us(), &Them());
    const std::shared_ptr<Mail> posted = Post(mail);
    posted->_fixedString1 = text;
    posted->_compID = (*cupTie)->_compID;
    return posted;
}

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
        for (int number = 0; number < Mail::kKinds; ++number)
            for (const bool accepts : {true, false})
            {
                const auto kind = static_cast<MailType>(number);
                const letters::Row& row = letters::RowOf(kind);
                if (!accepts && !row.back.caption)
                    continue;
                SCOPED_TRACE(
                    fmt::format("{} for a {}, accepted: {}", engine::NameOf(kind), engine::NameOf(role), accepts));
                Settle(role);
                const std::shared_ptr<Mail> mail = Arrange(kind);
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
                ASSERT_EQ(answer.has_value(), (accepts ? row.accept : row.back).caption != nullptr);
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

TEST_F(MailKinds, NoKindDoesHarmWhenItsPeopleOrTheJobAreGone)
{
    Settle();
    std::vector<std::shared_ptr<Mail>> mails;
    for (int number = 0; number < Mail::kKinds; ++number)
        mails.push_back(Arrange(static_cast<MailType>(number)));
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
    for (int number = 0; number < Mail::kKinds; ++number)
        for (const bool accepts : {true, false})
        {
            const auto kind = static_cast<MailType>(number);
            if (!(accepts ? letters::RowOf(kind).accept : letters::RowOf(kind).back).consequence)
                continue;
            SCOPED_TRACE(fmt::format("{}, accepted: {}", engine::NameOf(kind), accepts));
            Settle();
            const std::shared_ptr<Mail> mail = Arrange(kind);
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
