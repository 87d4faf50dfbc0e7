#include "engine/text/terms.h"
#include "messages/dialogues/manager_talks.h"
#include "messages/dialogues/table/talk.h"
#include "messages/letter.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "staff/desk/staff_notes.h"
#include "staff/market/staff_filter.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_teams.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

/// The staff of the user's club.
class MyStaff : public SmallWorld
{
protected:
    MyStaff() : club(AddClub(1)), staff(*club._staffController)
    {
        DateManager::SetDate(Date(2026, 10, 1));
        club._clubRating = 70;
        club._financeController->_financialHealth = 2;
        club._financeController->_wageBudget = 40'000'000;
        club._financeController->_transferBudget = 50'000'000;
        AddPlayer(1, &club, PlayingPosition::CF, 90, 36);
        GiveUser(club, UserRole::Director);
        user->hireMinorStaff = user->hireSupportStaff = true;
    }

    Staff* In(StaffType role) { return staff._allStaff[static_cast<int>(role)]; }
    void PassDays(int days)
    {
        for (; days > 0; --days)
        {
            staff.ProcessStaffActions(true);
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
        }
    }

    Club& club;
    StaffController& staff;
};

TEST_F(MyStaff, ADirectorWhoFindsNoManagerGetsOneAfterTwoWeeks)
{
    Staff& free = AddStaff(1, nullptr, StaffType::Manager, 65);
    user->userMessageData.MatchesRemainingForSetTarget = 3;
    PassDays(14);
    EXPECT_TRUE(staff.IsVacant(StaffType::Manager));
    PassDays(1);
    EXPECT_EQ(In(StaffType::Manager), &free);
    EXPECT_EQ(MailManager::GetMail(MailType::ManagerForceHire)->_value2, free.Wage());
    EXPECT_EQ(user->userMessageData.MatchesRemainingForSetTarget, 0) << "it was set to another";
    EXPECT_FALSE(StaffTransferMarket::DoesRequestExistForClub(club, StaffType::Manager));
}

TEST_F(MyStaff, TheClubFillsASeatOnTheDayThatTheUserWasTold)
{
    DateManager::SetDate(Date(2026, 6, 23)); // it waits until the summer rush is over
    Staff& free = AddStaff(1, nullptr, StaffType::Manager, 65);
    PassDays(1);
    const std::optional<Date> lastDay = StaffTransferMarket::LastDayToFill(StaffType::Manager);
    ASSERT_EQ(lastDay, Date(2026, 7, 8));
    PassDays(*lastDay - DateManager::gameDate);
    EXPECT_TRUE(staff.IsVacant(StaffType::Manager));
    PassDays(1);
    EXPECT_EQ(In(StaffType::Manager), &free);
    EXPECT_EQ(StaffTransferMarket::LastDayToFill(StaffType::Manager), std::nullopt);
}

TEST_F(MyStaff, TheUserHearsOnceTheClubHasFoundNobody)
{
    PassDays(2);
    const std::string deadline = StaffTransferMarket::WhoFills(StaffType::Manager);
    PassDays(10);
    const std::string laterOn = StaffTransferMarket::WhoFills(StaffType::Manager);
    EXPECT_EQ(laterOn, deadline);
    PassDays(10);
    EXPECT_NE(StaffTransferMarket::WhoFills(StaffType::Manager), deadline);
    EXPECT_TRUE(StaffTransferMarket::LastDayToFill(StaffType::Manager));
    const std::string nobody = StaffTransferMarket::WhoFills(StaffType::Manager);
    PassDays(2);
    EXPECT_EQ(StaffTransferMarket::WhoFills(StaffType::Manager), nobody);
}

TEST_F(MyStaff, AChairmanIsLeftToChooseHisManager)
{
    user->userRole = UserRole::Chairman;
    AddStaff(1, nullptr, StaffType::Manager, 65);
    PassDays(60);
    EXPECT_TRUE(staff.IsVacant(StaffType::Manager));
}

TEST_F(MyStaff, AnAssistantStandsInAndGoesBackToHisSeat)
{
    Staff& manager = AddStaff(1, &club, StaffType::Manager, 75);
    Staff& assistant = AddStaff(2, &club, StaffType::AssistantManager1, 70);
    assistant.SetWage(5000);
    assistant._contractEndDate = Date(2027, 6, 30);
    user->_managerHireConditions = RUDUser::ManagerControl::HireMajorStaff;
    staff.Fire(&manager, {.withSeverance = true});
    EXPECT_EQ(user->_managerHireConditions, RUDUser::ManagerControl::None);
    TickerTapeList::NewMessage(&assistant, TickerTapePanelType::AssistantResigns, "", "");
    const TickerTapeEntry notice = TickerTapeList::tickerMessages.back();
    EXPECT_TRUE(TickerTapeEntry::GetMessage(notice));
    staff.PromoteAssistantManagerToManager(StaffType::AssistantManager1);
    EXPECT_FALSE(TickerTapeEntry::GetMessage(notice)) << "he has that job himself now";
    EXPECT_EQ(In(StaffType::Manager), &assistant);
    EXPECT_EQ(assistant.Wage(), 10'000);
    EXPECT_EQ(assistant.GetContractExpiryYear(), 2028);
    EXPECT_TRUE(staff.IsVacant(StaffType::AssistantManager1));
    EXPECT_TRUE(user->userMessageData.PromotedAssistantManagerToManager);
    EXPECT_EQ(club.GetStaffRating(), staff.GetStaffRating());

    staff.RestoreManagerToAssistantManager();
    EXPECT_EQ(club.GetStaffRating(), staff.GetStaffRating());
    EXPECT_EQ(In(StaffType::AssistantManager1), &assistant);
    EXPECT_EQ(assistant._position, StaffType::AssistantManager1);
    EXPECT_EQ(assistant.Wage(), 5000);
    EXPECT_TRUE(staff.IsVacant(StaffType::Manager));
    EXPECT_FALSE(user->userMessageData.PromotedAssistantManagerToManager);
}

TEST_F(MyStaff, WhoeverFollowsAManagerStartsAfresh)
{
    UserMessageData& memory = user->userMessageData;
    Player& wanted = AddPlayer(9, nullptr);
    user->receivePlayerRecommendations = true;
    const std::function<void(Staff&)> ways[] = {
        [&](Staff&) { staff.PromoteAssistantManagerToManager(StaffType::AssistantManager1); },
        [&](Staff& successor) { staff.ChangeStaffRole(successor, StaffType::Manager); },
        [&](Staff& successor) { staff.Hire(successor, 10'000, 0, 2, -1, StaffType::Manager); }};
    for (int id = 0; const auto& takesOver : ways)
    {
        Staff& manager = AddStaff(++id, &club, StaffType::Manager, 75);
        Staff& successor = AddStaff(++id, &club, StaffType::AssistantManager1, 70);
        ManagerTalks::DoPraisePerformance(manager);
        ManagerTalks::DoDemandImprovement(manager);
        TransferMarket::SetManagerRequest(&wanted, TransferPrio::FirstString, nullptr);
        Letter{.kind = MailType::TransferTargets, .sender = manager._name, .text = "9"}.Send();
        memory.ConfidenceInManagerQuestioned = 2;
        memory.NumManagerBackings = 1;
        memory.ManagerQuitThreatInterferenceIssued = true;
        memory.DaysWithoutKeyStaff = 41;
        user->TeamMeddlingCostToDate = 60;

        staff.Fire(&manager, {.withSeverance = true});
        takesOver(successor);
        ASSERT_EQ(In(StaffType::Manager), &successor);
        EXPECT_EQ(std::tuple(memory.ConfidenceInManagerQuestioned + 0, memory.NumManagerBackings + 0,
                             memory.ManagerQuitThreatInterferenceIssued, memory.DaysWithoutKeyStaff,
                             user->TeamMeddlingCostToDate),
                  std::tuple(0, 0, false, 0, 0));
        EXPECT_FALSE(TransferMarket::WasPlayerRecentManagerRequest(wanted._pID)) << "he has nobody to give thanks for";
        EXPECT_FALSE(TransferMarket::WasTransferTarget(wanted._pID));
        TickerTapeList::tickerMessages.clear();
        for (int chance = 0; chance < 10; ++chance)
            for (Mail* mail : MailManager::GetMail(false))
                mail->OnDestroy();
        EXPECT_THAT(TickerTapeList::tickerMessages, testing::IsEmpty()) << "nor is he still waiting for anybody";
        successor._morale = 50;
        ManagerTalks::DoPraisePerformance(successor);
        EXPECT_GT(successor._morale, 50);
    }
}

TEST_F(MyStaff, AnAssistantWhoBecomesManagerEarnsWhatHeNamed)
{
    Staff& assistant = AddStaff(2, &club, StaffType::AssistantManager1, 70);
    assistant._attribute1 = 80; // more of a manager than of an assistant
    assistant.SetWage(5000);
    staff.AskToMakeAssistantManagerPromotionPermanent(false, StaffType::AssistantManager1);
    const TickerTapeEntry terms = TickerTapeList::Take(TickerTapeList::tickerMessages.at(0));
    const std::string words = TickerTapeEntry::GetMessage(terms).value_or("");
    Dialogues::OnAccept(terms, 0);
    EXPECT_EQ(In(StaffType::Manager), &assistant);
    EXPECT_THAT(words, testing::HasSubstr(dialogue::MoneyText(assistant.Wage())));
}

TEST_F(MyStaff, AnInterimManagerWhoTakesAnotherPostLeavesNoInterimBehind)
{
    AddStaff(1, &club, StaffType::Manager, 75);
    Staff& assistant = AddStaff(2, &club, StaffType::AssistantManager1, 70);
    staff.PromoteAssistantManagerToManager(StaffType::AssistantManager1);
    staff.ChangeStaffRole(assistant, StaffType::HeadCoach);
    EXPECT_FALSE(user->userMessageData.PromotedAssistantManagerToManager);
    EXPECT_EQ(In(StaffType::HeadCoach), &assistant);
}

TEST_F(MyStaff, TheUserTakesTheManagersSeatAndLeavesIt)
{
    Staff& predecessor = AddStaff(1, &club, StaffType::Manager, 75);
    user->userRole = UserRole::Manager;
    staff.Fire(&predecessor);
    staff.SetPlayerAsManager(2, 20'000);
    EXPECT_EQ(In(StaffType::Manager)->_staffID, Staff::kUser);
    EXPECT_EQ(user->managerModeWages, 20'000);
    EXPECT_EQ(club.GetStaffRating(), staff.GetStaffRating()); // he counts at once, not only after loading

    Staff& successor = AddStaff(2, &club, StaffType::Manager, 75);
    staff.RestoreNonPlayerManager();
    EXPECT_EQ(In(StaffType::Manager)->_staffID, Staff::kUser);
    user->userRole = UserRole::Director;
    staff.RestoreNonPlayerManager();
    EXPECT_EQ(In(StaffType::Manager), &successor);
}

TEST_F(MyStaff, ACourseRaisesTheClubsStaffRatingAtOnce)
{
    Staff& coach = AddStaff(1, &club, StaffType::HeadCoach, 60);
    const int before = club.GetStaffRating();
    coach.IncreaseStaffRatingAfterTraining();
    EXPECT_GT(club.GetStaffRating(), before);
}

TEST_F(MyStaff, ASackedPhysioLeavesFootballAndSixOthersApply)
{
    Staff& physio = AddStaff(10, &club, StaffType::Physiotherapist, 70);
    Staff& former = AddStaff(11, nullptr, StaffType::Physiotherapist, 68);
    former._lastClub = club._clubID;
    former._name = "O.Former";
    staff.Fire(&physio, {.withSeverance = true});

    EXPECT_EQ(data->FindStaff(10), nullptr);
    EXPECT_TRUE(staff.IsVacant(StaffType::Physiotherapist));
    EXPECT_NE(former._name, "O.Former"); // nobody comes back: the record is somebody else now
    const auto isApplicant = [&](const Staff* person) {
        return person->_position == StaffType::Physiotherapist && person->_clubID == Club::FREE_AGENT;
    };
    EXPECT_EQ(std::ranges::count_if(data->Staffs, isApplicant), 6);

    user->userRole = UserRole::Manager; // who lets the board hire the minor staff
    user->hireMinorStaff = false;
    EXPECT_TRUE(staff.GenerateApplicantsForSupportStaffRole(StaffType::Physiotherapist, true, 6));
    EXPECT_FALSE(staff.IsVacant(StaffType::Physiotherapist));
    const Mail* letter = MailManager::GetMail(MailType::NewContractOfferConfirmed);
    ASSERT_TRUE(letter); // and the manager hears what he costs
    EXPECT_EQ(letter->_value1, In(StaffType::Physiotherapist)->Wage());
    EXPECT_EQ(std::ranges::count_if(data->Staffs, isApplicant), 5);
    EXPECT_FALSE(staff.GenerateApplicantsForSupportStaffRole(StaffType::Manager, true, 6));
}

TEST_F(MyStaff, PeopleApplyForAKeyPostHoweverItFallsOpen)
{
    using enum StaffType;
    const auto haveApplied = [] {
        return MailManager::DoesMailWithArgExist(MailType::MultipleStaffJobApply, static_cast<int>(Manager));
    };
    DateManager::SetDate(Date(2027, 6, 9));
    AddStaff(1, nullptr, Manager, 65);
    AddStaff(2, &club, Manager, 65)._contractEndDate = Date(2027, 6, 30);
    staff.RenegotiateContractsAndDetermineRetirees(false);
    EXPECT_TRUE(haveApplied());

    MailManager::ClearMail(true);
    AddClub(2)._staffController->Hire(AddStaff(3, &club, Manager, 65), 1000, 0, 1, -1, Manager);
    EXPECT_TRUE(haveApplied());
}

TEST_F(MyStaff, WhoeverHasAppliedIsWillingToTalk)
{
    using enum StaffType;
    constexpr auto kKeen = Staff::ClubApproachResponse::Interested;
    const auto letters = [](StaffType role) {
        MailManager::AdvanceDate();
        std::vector<Mail*> mails = MailManager::GetMail(false);
        std::erase_if(mails, [role](const Mail* mail) {
            return mail->_mailType != MailType::MultipleStaffJobApply || mail->_value1 != static_cast<int>(role);
        });
        return mails;
    };
    Staff& applicant = AddStaff(1, nullptr, Manager, 65);
    StaffTransferMarket::SetUpStaffApplicants(Manager);
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    ASSERT_EQ(letters(Manager).size(), 1u);
    club._clubRating = 50; // a bad week puts off everybody else
    const Staff& other = AddStaff(2, nullptr, Manager, 65);
    EXPECT_EQ(StaffNotes::InterestIn(Manager, applicant), kKeen);
    EXPECT_EQ(StaffNotes::InterestIn(Max, applicant), kKeen);
    EXPECT_NE(StaffNotes::InterestIn(Manager, other), kKeen);
    letters(Manager)[0]->_read = true;
    for (int day = 0; day < 14; ++day)
        EXPECT_EQ(letters(Manager).size(), 1u) << "he is willing as long as the post is open";

    AddStaff(3, &club, Manager, 80); // who would have no weak man beside him
    AddStaff(4, nullptr, HeadCoach, 65);
    club._clubRating = 70;
    StaffTransferMarket::SetUpStaffApplicants(HeadCoach);
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    EXPECT_TRUE(letters(HeadCoach).empty());

    club._clubRating = 45;
    staff.Fire(&AddStaff(10, &club, GKCoach), {.withSeverance = true});
    StaffTransferMarket::SetUpStaffApplicants(GKCoach); // as after any dismissal
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    ASSERT_EQ(letters(GKCoach).size(), 1u);
    const std::vector<int> ids = letters(GKCoach)[0]->GetListedIDs();
    EXPECT_EQ(ids.size(), 6u);
    for (const int id : ids)
        for (const StaffType role : {GKCoach, Max})
            EXPECT_EQ(StaffNotes::InterestIn(role, *data->FindStaff(id)), kKeen);
    EXPECT_NE(StaffNotes::InterestIn(GKCoach, AddStaff(90, nullptr, GKCoach, 86)), kKeen); // far above the club
}

TEST_F(MyStaff, ANewBossFindsHisSupportStaffAndTheyGoWithHim)
{
    Club& other = AddClub(2);
    Staff& theirs = AddStaff(20, &other, StaffType::Physiotherapist, 70);
    const Staff& predecessor = AddStaff(21, &club, StaffType::CommercialManager, 70);
    staff.GenerateSupportingStaffWhenPlayerJoinsClub();
    for (const StaffType role : {StaffType::Physiotherapist, StaffType::HeadScout, StaffType::CommercialManager,
                                 StaffType::SportsScientist, StaffType::GKCoach})
    {
        ASSERT_FALSE(staff.IsVacant(role));
        EXPECT_EQ(In(role)->_currentClub, &club);
        EXPECT_NEAR(In(role)->GetRating(), staff.GetBaseSupportStaffRating(role), 4);
    }
    EXPECT_EQ(theirs._currentClub, &other);
    EXPECT_EQ(predecessor.GetClub(), nullptr);
    const auto brought = staff._allStaff;
    staff.Initialise(&club); // as loading does
    EXPECT_EQ(In(StaffType::CommercialManager), brought[static_cast<int>(StaffType::CommercialManager)]);

    staff.DestroySupportStaffUponLeavingYourClub();
    EXPECT_TRUE(staff.IsVacant(StaffType::GKCoach));
}

TEST_F(MyStaff, PlayersGoOnAsStaff)
{
    Player& star = *data->FindPlayer(1);
    Staff& retired = AddStaff(1, nullptr, StaffType::HeadCoach);
    retired._clubID = Staff::kRetired;
    retired._name = "R.Etired";
    retired._careerStats._leaguesWon = 3;
    Staff* manager = StaffController::CreateStaffMemberFromPlayer(&star, StaffType::Manager, true);
    EXPECT_EQ(manager, &retired);
    EXPECT_EQ(manager->_name, "A.Player1");
    EXPECT_EQ(star._playerName, "R.Etired"); // somebody new will play under this name
    EXPECT_EQ(manager->_careerStats._leaguesWon, 0);
    EXPECT_EQ(manager->_clubID, Club::FREE_AGENT);

    AddStaff(2, &club, StaffType::Manager).SetWage(8000);
    Player& veteran = AddPlayer(2, &club, PlayingPosition::CB, 65, 35);
    veteran.SetWage(100'000);
    Staff* coach = staff.MovePlayerIntoStaffRoleWithinClub(veteran, StaffType::HeadCoach);
    EXPECT_EQ(In(StaffType::HeadCoach), coach);
    EXPECT_EQ(coach->Wage(), 3600); // half as much again as the manager, and of that a coach's share
    EXPECT_EQ(coach->GetContractExpiry(), Date(2027, 6, 30)) << "as a save remembers it";
    EXPECT_NE(veteran._currentClub, &club);
}

TEST_F(MyStaff, APotentialReportFromAbroadIsCheaperWithAScoutThere)
{
    Player& foreigner = AddPlayer(9, &AddClub(5, Country::Spain));
    int coins = -1, days, expedited;
    float expeditedDays;
    EXPECT_FALSE(staff.GetPotentialReportDetails(foreigner, coins, days, expedited, expeditedDays));
    AddStaff(1, &club, StaffType::HeadScout);
    EXPECT_TRUE(staff.GetPotentialReportDetails(foreigner, coins, days, expedited, expeditedDays));
    EXPECT_EQ(coins, 2);
    AddStaff(2, &club, StaffType::OverseasScout);
    staff.GetPotentialReportDetails(foreigner, coins, days, expedited, expeditedDays);
    EXPECT_EQ(coins, 1);
    club._scoutingLevel = 6;
    staff.GetPotentialReportDetails(foreigner, coins, days, expedited, expeditedDays);
    EXPECT_EQ(coins, 0);
}

TEST_F(MyStaff, SpecialistsLiftTheCoachingAndAssistantsTheManagement)
{
    constexpr StaffType kSecond = StaffType::AssistantManager2;
    AddStaff(1, &club, StaffType::HeadCoach, 100);
    EXPECT_FLOAT_EQ(GetCoachingTeamRating(staff).goalkeeping, 100);
    AddStaff(2, &club, StaffType::GKCoach, 90);
    EXPECT_FLOAT_EQ(GetCoachingTeamRating(staff).goalkeeping, 99.75f);
    AddStaff(3, &club, StaffType::GKCoach, 95);
    EXPECT_FLOAT_EQ(GetCoachingTeamRating(staff).goalkeeping, 100) << "nobody coaches better than that";
    EXPECT_FLOAT_EQ(GetCoachingTeamRating(staff).attack, 100);

    for (const auto& [id, role] :
         {std::pair(4, StaffType::Manager), {5, StaffType::AssistantManager1}, {6, StaffType::AcademyManager}})
        AddStaff(id, &club, role, 60);
    const auto management = [this] { return GetManagementTeamRating(staff); };
    EXPECT_FLOAT_EQ(management().tactical, 60);
    EXPECT_FLOAT_EQ(management().coaching, 80) << "half of it is the coaches' work";
    AddStaff(7, &club, kSecond, 60);
    EXPECT_FLOAT_EQ(management().tactical, 61.5f);
    EXPECT_FLOAT_EQ(GetCoachingLevel(staff, PlayerRole::Forward), (100 + management().playerDevelopment) / 2);
}

TEST_F(MyStaff, CaretakersComeAndGoWithoutPilingUp)
{
    std::set<const Staff*> records;
    for (int id = 1; id <= 20; ++id)
    {
        Staff* leaving = staff.GetStaffMember(StaffType::HeadCoach);
        staff.Fire(leaving);
        EXPECT_NE(In(StaffType::HeadCoach), leaving);
        EXPECT_EQ(In(StaffType::HeadCoach)->GetClub(), &club);
        records.insert(In(StaffType::HeadCoach));
        if (id % 2)
            staff.Hire(AddStaff(id, nullptr, StaffType::HeadCoach), 1'000, 0, 2, -1);
    }
    EXPECT_LE(records.size(), 2u);
}

TEST_F(MyStaff, NewSupportStaffAreNeverMadeOfAnotherClubsPeople)
{
    Club& other = AddClub(2);
    const Staff& theirs = AddStaff(1, &other, StaffType::Physiotherapist);
    EXPECT_NE(staff.CreateSupportStaff(club, StaffType::Physiotherapist), &theirs);
    EXPECT_EQ(theirs.GetClub(), &other);
}

TEST_F(MyStaff, TheMarketListsWhomTheFilterAsksForAndThePapersNameTheLeastLikely)
{
    Club& other = AddClub(2);
    other._clubRating = 70;
    AddStaff(1, &club, StaffType::Manager);
    Staff& employed = AddStaff(2, &other, StaffType::Manager);
    Staff& good = AddStaff(3, nullptr, StaffType::Manager, 67);
    Staff& modest = AddStaff(4, nullptr, StaffType::Manager, 64);
    Staff& coach = AddStaff(5, nullptr, StaffType::HeadCoach, 60);
    AddStaff(6, nullptr, StaffType::Manager, 63).Retire();
    EXPECT_EQ(StaffTransferMarket::FindRumouredManagerForRole(club), &modest);

    StaffFilter filter;
    const auto listed = [&] { return StaffTransferMarket::GetAvailableStaff(&filter); };
    EXPECT_EQ(listed(), (std::vector{&good, &modest, &coach}));
    filter._interested = InterestedFilterStatus::NotInterested;
    filter._minRating = 65;
    EXPECT_EQ(listed(), (std::vector{&employed, &good}));
    filter.contractStatus = StaffFilter::Contract::Undercontract;
    EXPECT_EQ(listed(), std::vector{&employed});
    filter = {};
    filter._interested = InterestedFilterStatus::NotInterested;
    filter._staffRole = StaffType::Physiotherapist;
    EXPECT_EQ(listed().size(), 6u);                                                   // they apply when he looks
    staff.GenerateApplicantsForSupportStaffRole(StaffType::Physiotherapist, true, 6); // now he has their letter, too
    user->userRole = UserRole::Manager;
    user->hireMinorStaff = false;
    EXPECT_EQ(listed().size(), 6u);
    EXPECT_TRUE(staff.IsVacant(StaffType::Physiotherapist)) << "to look is not to hire, whoever it is for";
}

TEST_F(MyStaff, NobodyBesideAHeadCoachBearsHisTitle)
{
    EXPECT_EQ(StaffNotes::TitleOf(StaffType::HeadCoach, &club), "Head coach");
    user->userRole = UserRole::Coach;
    EXPECT_EQ(StaffNotes::TitleOf(StaffType::Manager, &club), "Head coach");
    EXPECT_EQ(StaffNotes::TitleOf(StaffType::HeadCoach, &club), "Coach");
    engine::Terms::SetLanguage("fr-FR"); // his own title is another there, and he keeps it
    EXPECT_EQ(StaffNotes::TitleOf(StaffType::HeadCoach, &club), "Entraîneur de terrain");
    engine::Terms::SetLanguage("en-GB");
}
