#include "messages/post_room.h"

#include "engine/core/enum_names.h"
#include "staff/contract_terms.h"

/// What was asked about somebody before he signed, left or came back.
class Settled : public PostRoom
{
protected:
    enum class Answer { Yes, No, None };

    Settled() { Settle(); }

    template <class Person>
    static auto ContractOf(const Person& person)
    {
        return std::tuple(person._clubID, person.Wage(), person.GetContractExpiryYear(), person.GetWontRenewContract());
    }

    static void Renew(Player& player) { ContractTerms::AcceptContractOffer(player, player.Wage() + 50'000, 2, 0); }
    static void Renew(Staff& person)
    {
        ContractTerms::AcceptContractOffer(person, person.Wage() + 50'000, 2, 0, person._position);
    }

    /// Whoever is still with us afterwards is on the terms that he has signed, and thinks no worse of us.
    template <class Person>
    static void ExpectAtPeace(Person& person, auto answer, bool mayMind = false)
    {
        person.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
        Renew(person);
        const auto signedFor = ContractOf(person);
        const float mood = person._morale;
        answer();
        if (person.GetClub() != &Us())
            return;
        EXPECT_EQ(ContractOf(person), signedFor);
        EXPECT_TRUE(mayMind || person._morale >= mood);
    }
};

TEST_F(Settled, WhoHasSignedIsAskedNoMoreAboutHisContract)
{
    const auto errors = engine::Log::ErrorCount();
    for (const UserRole role : {UserRole::Director, UserRole::Coach})
        for (const MailType kind : engine::MembersOf<MailType>())
            for (const Answer answer : {Answer::Yes, Answer::No, Answer::None})
            {
                SCOPED_TRACE(fmt::format("{} for a {}, answer {}", engine::NameOf(kind), engine::NameOf(role),
                                         static_cast<int>(answer)));
                Settle(role);
                const std::shared_ptr<Mail> mail = Post(samples::MailOf(kind));
                Player* player = mail->GetPlayer();
                Staff* staff = player ? nullptr : mail->GetStaff();
                const auto reply = [&] {
                    MailReader::Open(*mail);
                    if (answer == Answer::None)
                        MailManager::ClearMailOfType(kind);
                    else
                        answer == Answer::Yes ? MailReader::OnAccept(*mail) : MailReader::OnBack(*mail);
                };
                if (player && player->GetClub() == &Us())
                    ExpectAtPeace(*player, reply, kind == MailType::OfferWithNoFee); // he would have liked to go
                else if (staff && staff->GetClub() == &Us())
                    ExpectAtPeace(*staff, reply);
            }
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}

TEST_F(Settled, WhoeverSignsWithdrawsWhatHeMeantToSayTomorrow)
{
    using enum TickerTapePanelType;
    const StaffType manager = StaffType::Manager, coach = StaffType::HeadCoach,
                    assistant = StaffType::AssistantManager1;
    const std::pair<TickerTapePanelType, StaffType> cases[] = {
        {ManagerWantsImprovedDeal, manager},
        {ManagerContractExpireRenew, manager},
        {ManagerContractExpireWontRenew, manager},
        {CoachResigns, coach},
        {AssistantResigns, assistant},
    };
    for (const auto& [kind, post] : cases)
    {
        Settle();
        Staff& person = samples::Ours(post);
        const bool isBoards = kind == ManagerContractExpireRenew || kind == ManagerContractExpireWontRenew;
        TickerTapeList::NewMessage(isBoards ? DialogueSpeaker(&Us()) : &person, kind, "Decline", "AGREE", 1,
                                   isBoards ? person._staffID : 1);
        Renew(OurPlayer());
        EXPECT_TRUE(TickerTapeList::IsTickerTapePending(kind));
        Renew(person);
        EXPECT_FALSE(TickerTapeList::IsTickerTapePending(kind)) << engine::NameOf(kind);
    }
}

TEST_F(Settled, NothingWaitsToBeSaidByOrAboutAManWhoIsNoLongerHere)
{
    using enum TickerTapePanelType;
    for (const bool isLent : {true, false})
    {
        Settle();
        Player& player = OurPlayer();
        player.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
        Renew(player);
        TickerTapeList::NewMessage(&player, PLLoanReq, "", "ButtonOkay", 1);
        if (isLent)
            Them()._squadController->Loan(&player, 100, true, LoanType::standard, 12, nullptr);
        else
            Us()._squadController->ReleasePlayer(&player, false, nullptr, 0);
        EXPECT_FALSE(TickerTapeList::IsTickerTapePending(PLLoanReq));
        PassDays(1);
        EXPECT_EQ(MailManager::DoesMailForPlayerExist(MailType::ContractRenewalAccepted, &player), isLent);
    }
}

TEST_F(Settled, NobodyIsOfferedAPostOrAnApplicantThatIsGone)
{
    using enum MailType;
    const auto apply = [](StaffType post, const std::vector<Staff*>& applicants) {
        std::string ids;
        for (const Staff* person : applicants)
            ids += std::to_string(person->_staffID) + ",";
        return Post({.kind = MultipleStaffJobApply,
                     .staff = applicants.front(),
                     .values = {static_cast<int>(post)},
                     .text = ids,
                     .urgency = Urgency::MustBeAnswered});
    };
    Staff& first = Jobless();
    Us()._staffController->Fire(&samples::Ours(StaffType::Physiotherapist));
    MailManager::ClearMail(true);
    const auto vacancy = apply(StaffType::Physiotherapist, {&first});
    EXPECT_THAT(MailReader::Open(*vacancy).applicants, testing::ElementsAre(&first));
    EXPECT_TRUE(vacancy->HoldsUpAdvance());
    Them()._staffController->Hire(first, 1000, 0, 2, -1, StaffType::Physiotherapist);
    EXPECT_THAT(MailReader::Open(*vacancy).applicants, testing::IsEmpty());
    EXPECT_TRUE(vacancy->CanBeDeleted());

    Us()._scoutingLevel = 1;
    Us()._staffController->_allStaff[static_cast<int>(StaffType::OverseasScout)] = nullptr;
    const auto abroad = apply(StaffType::OverseasScout, {&Jobless()});
    MailReader::Open(*abroad);
    EXPECT_TRUE(abroad->CanBeDeleted()) << "nobody could be taken on";

    Player& target = TheirPlayer();
    target.ResetPlayerTransferState();
    const auto wish = Post({.kind = ManagerSigningReq1stString, .player = &target});
    EXPECT_FALSE(MailReader::Compose(*wish).hasLapsed);
    DataManager::Instance()->Clubs.back()->_squadController->Hire(&target, 1000, 0, 3, 0);
    EXPECT_TRUE(MailReader::Compose(*wish).hasLapsed);

    MailManager::ClearMail(true);
    Club& theirs = Them();
    theirs._staffController->Fire(theirs.GetStaffMember(StaffType::Manager));
    Post({.kind = JobAvailable, .club = &theirs});
    theirs._staffController->Hire(Jobless(), 1000, 0, 2, -1, StaffType::Manager);
    EXPECT_THAT(Inbox(), testing::IsEmpty());
}
