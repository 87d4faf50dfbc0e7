#include "calendar/game_controller.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "staff/market/staff_approach.h"
#include "staff/market/staff_transfer_market.h"
#include "test_folders.h"
#include "world/small_world.h"

#include <algorithm>

/// Clubs that look for people and win them from each other.
class StaffMarket : public SmallWorld
{
protected:
    StaffMarket()
    {
        DateManager::SetDate(Date(2026, 10, 1));
        for (int id : {1, 2, 3})
        {
            Club& club = AddClub(id);
            club._clubRating = 70;
            club._expectedRank = 10;
            club._financeController->_financialHealth = 2;
            club._financeController->_wageBudget = 40'000'000;
            club._financeController->_transferBudget = 50'000'000;
        }
    }

    Club& At(int id) { return *data->FindClub(id); }
    StaffController& StaffOf(int id) { return *At(id)._staffController; }
    Staff* ManagerOf(int id) { return StaffOf(id)._allStaff[0]; }

    void PassDays(int days)
    {
        for (; days > 0; --days)
        {
            data->GatherManagers();
            if (DateManager::dayIndex % 3 == 0)
                StaffTransferMarket::ProcessOffers();
            else
                StaffTransferMarket::ProcessSearches();
            for (Club* club : data->Clubs)
                club->_staffController->ProcessStaffActions(club == MyClub());
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
            StaffTransferMarket::DailyUpdate();
        }
    }

    static StaffTransferOffer Offer(Club& club, StaffType role, int wage, int fee = 0)
    {
        StaffTransferOffer offer(club, role, nullptr);
        offer._wageAmount = wage;
        offer._feeAmount = fee;
        return offer;
    }
};

TEST_F(StaffMarket, AClubWithoutAManagerHiresTheBestFreeOneWithinTwoWeeks)
{
    AddStaff(1, &At(2), StaffType::Manager, 70);
    AddStaff(2, &At(3), StaffType::Manager, 70);
    AddStaff(3, nullptr, StaffType::Manager, 60); // too weak
    Staff& good = AddStaff(4, nullptr, StaffType::Manager, 71);
    Staff& former = AddStaff(5, nullptr, StaffType::Manager, 72);
    former._lastClub = 1;
    PassDays(14);

    ASSERT_TRUE(ManagerOf(1));
    EXPECT_EQ(ManagerOf(1), &good);
    EXPECT_EQ(good._currentClub, &At(1));
    EXPECT_GT(good.GetContractExpiry(), Date(2027, 6, 1));
    EXPECT_FALSE(StaffTransferMarket::DoesRequestExistForClub(At(1), StaffType::Manager));
    EXPECT_FALSE(StaffTransferMarket::DoesRequestExistForClub(At(1), StaffType::Physiotherapist));
    EXPECT_TRUE(StaffTransferMarket::DoesRequestExistForClub(At(1), StaffType::HeadCoach)); // nobody there
}

TEST_F(StaffMarket, TheBetterOfferWinsAndTheOldClubIsPaidAndGoesOnWithACaretaker)
{
    Staff& coach = AddStaff(1, &At(1), StaffType::AssistantManager1, 70);
    coach.SetWage(5000);
    FinanceController& buyer = *At(2)._financeController;
    buyer.WithholdTransferFunds(200'000);
    At(3)._financeController->WithholdTransferFunds(100'000);
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&coach, Offer(At(3), StaffType::Manager, 30'000, 100'000)));
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&coach, Offer(At(2), StaffType::Manager, 40'000, 200'000)));
    StaffTransferMarket::ProcessOffers();

    EXPECT_EQ(ManagerOf(2), &coach);
    EXPECT_EQ(coach._position, StaffType::Manager);
    EXPECT_EQ(coach.Wage(), 40'000);
    EXPECT_EQ(coach._lastClub, 1);
    EXPECT_EQ(buyer._withheldTransfer, 0);
    EXPECT_GE(buyer._twTransferCosts, 200'000);
    EXPECT_EQ(At(3)._financeController->_withheldTransfer, 0);
    EXPECT_EQ(At(1)._financeController->_twTransferFeesIncome, 200'000);
    Staff* caretaker = StaffOf(1)._allStaff[static_cast<int>(StaffType::AssistantManager1)];
    ASSERT_NE(caretaker, nullptr);
    EXPECT_EQ(caretaker->_position, StaffType::AssistantManager1);
    EXPECT_TRUE(StaffOf(1).IsVacant(StaffType::AssistantManager1));
    EXPECT_TRUE(StaffTransferMarket::ActiveOffers.IsEmpty());
}

TEST_F(StaffMarket, TermsThatAManIsWeighingOutlastTheThreeDaysOfTheAgreedFee)
{
    GiveUser(At(1), UserRole::Director);
    Staff& coach = AddStaff(10, &At(2), StaffType::HeadCoach, 70);
    StaffTransferMarket::PlayerBidMade(coach, 300'000, true);
    StaffTransferMarket::MakeOffer(&coach, Offer(At(1), StaffType::HeadCoach, 9'000, 300'000));
    DateManager::SetDate(DateManager::gameDate.AddDays(4));
    StaffTransferMarket::DailyUpdate();
    EXPECT_TRUE(StaffTransferMarket::HasHadBidAccepted(&coach));
    EXPECT_FALSE(MailManager::DoesMailExist(MailType::StaffTransferFailed));

    StaffTransferMarket::ActiveOffers.Clear();
    StaffTransferMarket::DailyUpdate();
    EXPECT_TRUE(MailManager::DoesMailExist(MailType::StaffTransferFailed));
}

TEST_F(StaffMarket, AnAgreedCompensationStopsTheDaysOnTheLastOneForTerms)
{
    GiveUser(At(1), UserRole::Director);
    Staff& coach = AddStaff(10, &At(2), StaffType::HeadCoach, 70);
    StaffTransferMarket::PlayerBidMade(coach, 300'000, true);
    for (int day = 1; day <= 3; ++day)
    {
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        StaffTransferMarket::DailyUpdate();
        EXPECT_EQ(GameController::GetMailHoldingUpAdvance() != nullptr, day == 3) << day;
    }
    EXPECT_TRUE(StaffTransferMarket::HasHadBidAccepted(&coach));
}

TEST_F(StaffMarket, AManWantedAsSecondAssistantLeavesTheFirstOneHisSeat)
{
    GiveUser(At(1), UserRole::Director);
    Staff& ours = AddStaff(10, &At(1), StaffType::AssistantManager1, 70);
    Staff& theirs = AddStaff(11, &At(2), StaffType::AssistantManager1, 70);
    Letter{.kind = MailType::StaffApproachRequest,
           .staff = &ours,
           .club = &At(2),
           .values = {50'000, 90'000, static_cast<int>(StaffType::AssistantManager2)}}
        .Send();
    MailReader::OnAccept(*MailManager::GetMail(MailType::StaffApproachRequest));
    EXPECT_EQ(StaffOf(2)._allStaff[static_cast<int>(StaffType::AssistantManager1)], &theirs);
    EXPECT_EQ(StaffOf(2)._allStaff[static_cast<int>(StaffType::AssistantManager2)], &ours);
}

TEST_F(StaffMarket, WhoeverJoinsAnotherClubBringsTheUsersCompensationForHimToAnEnd)
{
    GiveUser(At(1), UserRole::Director);
    Staff& coach = AddStaff(1, &At(2), StaffType::HeadCoach, 70);
    StaffTransferMarket::PlayerBidMade(coach, 100'000, true);
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&coach, Offer(At(3), StaffType::HeadCoach, 30'000)));
    StaffTransferMarket::ProcessOffers();
    ASSERT_EQ(coach._currentClub, &At(3));
    EXPECT_FALSE(StaffTransferMarket::HasHadBidAccepted(&coach));
    EXPECT_TRUE(MailManager::DoesMailForStaffExist(MailType::YourTransferFailed, &coach));
}

TEST_F(StaffMarket, AFreeManagerWhoTakesAPostOnTheEveOfTheSeasonTellsTheUserSo)
{
    GiveUser(At(1), UserRole::Director);
    AddStaff(2, &At(3), StaffType::Manager, 70);
    Staff& free = AddStaff(1, nullptr, StaffType::Manager, 70);
    StaffTransferMarket::PlayerWagesProposed(free, false, StaffType::Manager);
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&free, Offer(At(1), StaffType::Manager, 30'000)));
    StaffOf(2).ForceHireManagerIfPositionVacant();
    ASSERT_EQ(free.GetClub(), &At(2));
    DateManager::SetDate(DateManager::gameDate.AddDays(4));
    StaffTransferMarket::DailyUpdate();
    EXPECT_TRUE(MailManager::DoesMailForStaffExist(MailType::ContractRejectedOutBid, &free));
    EXPECT_FALSE(MailManager::DoesMailForStaffExist(MailType::StaffTransferFailed, &free)) << "he hasn't stayed put";
}

TEST_F(StaffMarket, AManWhomNobodyHasTakenHadNoBetterOffer)
{
    GiveUser(At(1), UserRole::Director);
    Staff& assistant = AddStaff(1, &At(1), StaffType::AssistantManager1, 70);
    Staff& candidate = AddStaff(2, nullptr, StaffType::Manager, 72);
    StaffTransferMarket::MakeOffer(&candidate, Offer(At(1), StaffType::Manager, 90'000));
    StaffOf(1).PromoteAssistantManagerToManager(assistant._position);
    StaffTransferMarket::ProcessOffers();
    EXPECT_EQ(candidate.GetClub(), nullptr);
    EXPECT_TRUE(MailManager::DoesMailForStaffExist(MailType::YourTransferFailed, &candidate));
    EXPECT_FALSE(MailManager::DoesMailForStaffExist(MailType::ContractRejectedOutBid, &candidate));
}

TEST_F(StaffMarket, AHappyManOfTheUsersClubCannotBeApproachedAndHisAgentWarnsOfNoOtherClub)
{
    GiveUser(At(1), UserRole::Director);
    const auto isWarnedOf = [](Staff& member) {
        member._contractEndDate = Date(2027, 6, 30);
        Letter{.kind = MailType::PlayerWantsDeal, .staff = &member}.Send();
        return MailManager::GetMail(false).back()->GetBody().ends_with(engine::Terms::Get("MailMayBePoached"));
    };
    EXPECT_FALSE(isWarnedOf(AddStaff(2, &At(1), StaffType::Physiotherapist, 70)));
    Staff& coach = AddStaff(1, &At(1), StaffType::HeadCoach, 70);
    for (const int morale : {80, 60})
    {
        coach._morale = static_cast<float>(morale);
        EXPECT_EQ(isWarnedOf(coach), morale == 60);
        EXPECT_EQ(StaffTransferMarket::MakeOffer(&coach, Offer(At(2), StaffType::HeadCoach, 20'000)), morale == 60);
    }
    StaffTransferMarket::ProcessOffers(); // the club resists, or the user is asked
    EXPECT_EQ(coach._currentClub, &At(1));
}

TEST_F(StaffMarket, AManagerReadsEachTimeThatHisDirectorKeepsACoach)
{
    GiveUser(At(1), UserRole::Manager);
    Staff& coach = AddStaff(1, &At(1), StaffType::HeadCoach, 70);
    coach._contractEndDate = Date(2027, 6, 30);
    coach._morale = 60;
    for (int id : {2, 3})
    {
        ASSERT_TRUE(StaffTransferMarket::MakeOffer(&coach, Offer(At(id), StaffType::HeadCoach, 20'000)));
        StaffTransferMarket::ProcessOffers();
    }
    EXPECT_EQ(coach._currentClub, &At(1));
    EXPECT_EQ(MailManager::GetMail(false).size(), 2u);
    EXPECT_TRUE(MailManager::DoesMailForStaffExist(MailType::StaffApproachDirDenied, &coach));
}

TEST_F(StaffMarket, WhoeverLosesHisAssistantReadsUntilWhenHeMayChooseAnother)
{
    GiveUser(At(1), UserRole::Director);
    user->_managerHireConditions = RUDUser::ManagerControl::ReleaseStaff;
    AddStaff(2, &At(1), StaffType::Manager, 70);
    Staff& assistant = AddStaff(1, &At(1), StaffType::AssistantManager1, 70);
    for (int id = 10; id < 18; ++id) // they'd come, but for wages that the club can't pay
    {
        constexpr StaffType kSeats[] = {StaffType::AssistantManager1, StaffType::AssistantManager2,
                                        StaffType::HeadCoach, StaffType::AcademyManager};
        Staff& dear = AddStaff(id, &At(id < 14 ? 2 : 3), kSeats[id % 4]);
        dear.SetRating(65, StaffType::AssistantManager1);
        dear._contractEndDate = Date(2027, 6, 30);
        dear.SetWage(1'000'000);
    }
    Staff& modest = AddStaff(7, nullptr, StaffType::AssistantManager1);
    modest.SetRating(58, StaffType::AssistantManager1); // from 60 on he'd look for a better club
    StaffApproach::Grant(assistant, Offer(At(2), StaffType::Manager, 20'000));
    ASSERT_EQ(assistant._currentClub, &At(2));
    PassDays(1);
    MailManager::AdvanceDate();
    const std::string deadline = StaffTransferMarket::WhoFills(StaffType::AssistantManager1);
    ASSERT_NE(deadline, "");
    Mail* letter = MailManager::GetMail(MailType::StaffApproachSuccess);
    ASSERT_TRUE(letter);
    const int post = static_cast<int>(StaffType::AssistantManager1);
    Letter{.kind = MailType::MultipleStaffJobApply, .values = {post}, .text = "10,"}.Send(); // who has a club again
    for (Mail* mail : MailManager::GetMail(false))
        EXPECT_THAT(MailReader::Open(*mail).body, testing::HasSubstr(deadline));

    const std::optional<Date> lastDay = StaffTransferMarket::LastDayToFill(StaffType::AssistantManager1);
    while (DateManager::gameDate < lastDay)
    {
        PassDays(1);
        MailManager::AdvanceDate();
    }
    ASSERT_EQ(MailManager::GetMail(MailType::StaffApproachSuccess), letter);
    Letter{.kind = MailType::ManagerStaffRecommend, .staff = &modest, .values = {post}}.Send();
    EXPECT_EQ(MailManager::GetMail(false).size(), 3u);
    for (Mail* mail : MailManager::GetMail(false))
    {
        EXPECT_FALSE(MailReader::Open(*mail).hasLapsed);
        EXPECT_TRUE(MailReader::IsPressing(*mail)) << "as the days stop for it";
    }
    PassDays(1);
    EXPECT_EQ(StaffOf(1).GetAssistantManager(), &modest);
    EXPECT_FALSE(MailReader::IsPressing(*letter));
}

TEST_F(StaffMarket, AClubGivesUpAManWhoseUserNeverAnswersAndKeepsWhomItFindsInstead)
{
    GiveUser(At(1), UserRole::Director);
    AddStaff(9, &At(3), StaffType::Manager, 70);
    Staff& manager = AddStaff(1, &At(1), StaffType::Manager, 70);
    manager._contractEndDate = Date(2027, 6, 30);
    manager._morale = 20;
    PassDays(1);
    const StaffSearch search = StaffTransferMarket::DoesRequestExistForClub(At(2), StaffType::Manager);
    ASSERT_TRUE(search);
    StaffTransferOffer offer(At(2), StaffType::Manager, search);
    offer._wageAmount = 40'000;
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&manager, offer));
    search->_active = false;
    search->_stage = TransferStage::OfferMade;
    StaffTransferMarket::ProcessOffers();
    Mail* request = MailManager::GetMail(MailType::StaffApproachRequest);
    ASSERT_TRUE(request);
    PassDays(14);
    EXPECT_TRUE(StaffOf(2).IsVacant(StaffType::Manager)) << "it waits for the answer";
    EXPECT_FALSE(MailReader::Open(*request).hasLapsed);

    StaffOf(1).Fire(&manager);
    manager.SetClub(&At(3)); // so that he isn't the one whom it finds
    Staff& other = AddStaff(2, nullptr, StaffType::Manager, 70);
    PassDays(14);
    EXPECT_EQ(ManagerOf(2), &other);

    Staff& coach = AddStaff(3, &At(1), StaffType::HeadCoach, 70);
    Letter{.kind = MailType::StaffApproachStaffRequest, .staff = &coach, .club = &At(2), .values = {0, 40'000, 0, 0, 1}}
        .Send();
    const std::shared_ptr<Mail> plea = MailManager::GetMail(MailType::StaffApproachStaffRequest)->shared_from_this();
    EXPECT_TRUE(MailReader::Open(*plea).hasLapsed);
    MailReader::OnAccept(*plea);
    EXPECT_EQ(ManagerOf(2), &other);
}

TEST_F(StaffMarket, ASavedMarketGoesOnWhereItStopped)
{
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    Staff& free = AddStaff(7, nullptr, StaffType::Manager, 69);
    PassDays(1);
    const StaffSearch search = StaffTransferMarket::DoesRequestExistForClub(At(2), StaffType::Manager);
    ASSERT_TRUE(search);
    search->_rejectees = {5};
    search->_totalDays = 12;
    StaffTransferOffer offer(At(2), StaffType::Manager, search);
    offer._wageAmount = 12'000;
    StaffTransferMarket::MakeOffer(&free, offer);
    const int nextID = StaffTransferMarket::IDIter;
    ASSERT_TRUE(StaffTransferMarket::Save());

    for (Club* club : data->Clubs)
        club->_staffController->ClearSearchRequests(false);
    StaffTransferMarket::Load(engine::Files::ReadText(folder.Path() / StaffTransferMarket::kFileName));

    EXPECT_EQ(StaffTransferMarket::IDIter, nextID);
    const StaffSearch loaded = StaffTransferMarket::DoesRequestExistForClub(At(2), StaffType::Manager);
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->_rejectees, std::vector{5});
    EXPECT_EQ(loaded->_totalDays, 12);
    EXPECT_EQ(StaffOf(2)._currentSearches.front(), loaded);
    const StaffOfferList* list = StaffTransferMarket::ActiveOffers.Find(7);
    ASSERT_TRUE(list && list->offers.size() == 1);
    EXPECT_EQ(list->offeree, &free);
    EXPECT_EQ(list->offers[0]._linkedRequest, loaded);
    EXPECT_EQ(list->offers[0]._club, &At(2));
}

TEST_F(StaffMarket, AFileThatNamesWhatIsNotThereLoadsWithoutIt)
{
    AddStaff(7, nullptr, StaffType::Manager, 69);
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    for (const int clubID : {1, 99})
    {
        const auto search = std::make_shared<StaffSearchRequest>(At(1), StaffType::Manager);
        StaffTransferMarket::AddSearchRequest(search);
        search->_requesteeID = clubID;
        search->_active = false;
        search->_stage = TransferStage::ApplicantsFound;
        search->_applicants.emplace_back()._staffID = 404;
    }
    StaffTransferMarket::openPlayerBids[7] = {StaffTransferState::wagesProposed, Date(2026, 9, 1), 0, 1, StaffType{99}};
    ASSERT_TRUE(StaffTransferMarket::Save());
    StaffTransferMarket::Load(engine::Files::ReadText(folder.Path() / StaffTransferMarket::kFileName));

    ASSERT_EQ(StaffTransferMarket::SearchRequests[0].size(), 1u);
    EXPECT_TRUE(StaffTransferMarket::SearchRequests[0][0]->_active); // or it would wait for ever for its choice
    EXPECT_TRUE(StaffTransferMarket::openPlayerBids.IsEmpty());
}

/// What the end of a contract brings at a computer club, by how good the man is for it.
TEST_F(StaffMarket, ClubsKeepWhomTheyNeedAndPartFromTheOthers)
{
    DateManager::SetDate(Date(2027, 6, 9));
    struct Case
    {
        int rating, years; // 0 for somebody who leaves
    };
    for (const auto [rating, years] : {Case{79, 0}, {74, 3}, {71, 2}, {69, 1}, {60, 0}})
    {
        StaffController& staff = StaffOf(1);
        staff._allStaff.fill(nullptr);
        Staff& member = AddStaff(100 + rating, &At(1), StaffType::HeadCoach, rating);
        member._dob = Date(1985, 1, 1);
        member._contractEndDate = Date(2027, 6, 30);
        member.SetWage(static_cast<float>(staff.GetDefaultWage(member, false)));
        const int wage = member.Wage();
        engine::Random::Script({2, 99}); // a good offer
        staff.RenegotiateContractsAndDetermineRetirees(false);
        const int added = member._currentClub ? member.GetContractExpiryYear() - 2027 : 0;
        EXPECT_TRUE(added == years || (years > 1 && added == years + 1)) << rating << " got " << added;
        EXPECT_TRUE(!added || (member.Wage() > wage && member.Wage() <= wage * 1.11f)) << rating;
        EXPECT_EQ(staff.IsVacant(StaffType::HeadCoach), !years) << rating;
    }
}

TEST_F(StaffMarket, WhoHasAnnouncedThatHeGoesIsKeptByNobody)
{
    GiveUser(At(1), UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 9));
    int id = 100;
    for (const int club : {1, 2}) // the user's, and one that he has left
        for (const StaffType role : {StaffType::HeadCoach, StaffType::AcademyManager, StaffType::Physiotherapist})
            for (const bool retires : {true, false})
            {
                if (club == 2 && !retires)
                    continue;
                Staff& member = AddStaff(++id, &At(club), role, 70);
                member._contractEndDate = Date(2027, 6, 30);
                retires ? member.SetRetiring(true) : member.SetWontRenewContract();
                engine::Random::Script({99}); // not by chance
                StaffOf(club).RenegotiateContractsAndDetermineRetirees(false);
                EXPECT_EQ(member._currentClub, nullptr) << id;
                EXPECT_EQ(member._clubID == Staff::kRetired, retires) << id;
            }
}

TEST_F(StaffMarket, TheUsersClubLosesWhomItDidNotRenewAndPaysWhomItSacks)
{
    GiveUser(At(1), UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 9));
    StaffController& staff = StaffOf(1);
    Staff& coach = AddStaff(1, &At(1), StaffType::HeadCoach, 70);
    Staff& manager = AddStaff(2, &At(1), StaffType::Manager, 70);
    Staff& physio = AddStaff(3, &At(1), StaffType::Physiotherapist, 70);
    coach._contractEndDate = physio._contractEndDate = manager._contractEndDate = Date(2027, 6, 30);
    manager.SetWage(10'000);
    const auto lastCall = [&staff] {
        staff.FinalStaffContractsExpiringReminder();
        return MailManager::GetMail(false).back()->_fixedString1;
    };
    EXPECT_EQ(lastCall(), engine::Terms::Row(std::vector{manager._name, coach._name, physio._name}))
        << "the board sees to the physio, and may let him go";
    staff.ManagerContractReminder(1);
    EXPECT_EQ(lastCall(), engine::Terms::Row(std::vector{coach._name, physio._name})) << "he goes before it is read";
    manager._contractEndDate = Date(2029, 6, 30);
    staff.RenegotiateContractsAndDetermineRetirees(false);
    EXPECT_EQ(coach._clubID, Club::FREE_AGENT);
    EXPECT_EQ(coach.Wage(), 0);
    EXPECT_EQ(manager._currentClub, &At(1));
    ASSERT_EQ(physio.GetContractExpiryYear(), 2029);
    ASSERT_TRUE(MailManager::DoesMailExist(MailType::ClubRenewedStaff));
    const FinanceController& accounts = *At(1)._financeController;
    EXPECT_EQ(MailManager::GetMail(false).back()->_value1, accounts._twAgentCosts + accounts._twTransferCosts);

    const int severance = manager.GetDefaultSeverance();
    ASSERT_GT(severance, 0);
    const int before = At(1)._financeController->_twTransferCosts;
    staff.Fire(&manager, {.withSeverance = true});
    EXPECT_EQ(At(1)._financeController->_twTransferCosts, before + severance);
    EXPECT_EQ(manager._clubID, Club::FREE_AGENT);
    EXPECT_TRUE(staff.IsVacant(StaffType::Manager));
    EXPECT_NE(staff.GetStaffMember(StaffType::Manager), nullptr); // a caretaker holds the fort
}
