#include "messages/dialogues/dialogues.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/staff.h"
#include "squad/morale/user_morale_data.h"
#include "squad/spoken_name.h"
#include "staff/desk/manager_meeting.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/selection_orders.h"
#include "staff/desk/staff_listing.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/talks/contract_talks.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"
#include "world/util/utils.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

/// A director hires, keeps and steers his staff.
class StaffDesk : public SmallWorld
{
protected:
    using Kind = TickerTapePanelType;
    using Topic = ManagerMeeting::Topic;

    StaffDesk() : club(AddClub(1)), manager(AddStaff(1, &club, StaffType::Manager, 77))
    {
        DateManager::SetDate(Date(2026, 10, 1));
        club._clubRating = 70;
        club._financeController->_financialHealth = 2;
        AddPlayer(1, &club);
        GiveUser(club, UserRole::Director);
        user->hireMinorStaff = user->hireSupportStaff = true;
        Utils::ResetAllAgentsConfidenceInYou();
        Show::StaffRoles.Answer([this](Staff*) { opened = "roles"; });
        Show::StaffContractTalks.Answer([this](Staff*, StaffType) { opened = "talks"; });
    }
    ~StaffDesk() override
    {
        Show::StaffRoles.Answer({});
        Show::StaffContractTalks.Answer({});
    }

    /// A born coach, whom the manager thinks beneath him.
    Staff& AddWeakCoach()
    {
        Staff& coach = AddStaff(2, nullptr, StaffType::HeadCoach, 65);
        coach._attribute4 = 66;
        return coach;
    }
    /// The screen that has opened, or else the words of the warning.
    std::string Outcome()
    {
        const auto waiting = std::exchange(TickerTapeList::tickerMessages, {});
        return waiting.empty() ? std::exchange(opened, {}) : waiting.front().stringParam;
    }
    std::string Approach(Staff& candidate)
    {
        StaffRecruitment::OnMakeApproach(candidate);
        return Outcome();
    }
    static std::vector<Kind> Dialogues()
    {
        std::vector<Kind> kinds;
        for (const TickerTapeEntry& entry : std::exchange(TickerTapeList::tickerMessages, {}))
            kinds.push_back(entry.panelType);
        return kinds;
    }
    static std::string Said(const char* term) { return engine::Terms::Get(term); }

    Club& club;
    Staff& manager;
    std::string opened;
};

TEST_F(StaffDesk, AnApproachNeedsTheManagerTheBoardAndTime)
{
    Staff& weak = AddWeakCoach();
    Staff& able = AddStaff(3, nullptr, StaffType::HeadCoach, 67);
    Staff& physio = AddStaff(4, nullptr, StaffType::Physiotherapist, 20);
    EXPECT_EQ(Approach(weak), Said("ManagerNoHire"));
    EXPECT_EQ(Approach(able), "roles");

    user->userMessageData.DaysOverTransferBudget = 1;
    EXPECT_EQ(Approach(able), "roles");
    EXPECT_EQ(Approach(physio), Said("BoardBlocksOffers"));
    user->userMessageData.DaysOverTransferBudget = 0;

    for (int offers = 0; offers < 3; ++offers)
        TransferMarket::PlayerOrStaffOfferMade();
    EXPECT_EQ(Approach(able), Said("NoMoreOffersCanBeMadeToday"));
    EXPECT_STREQ(StaffRecruitment::ObstacleToApproach(able), "NoMoreOffersCanBeMadeToday");
    EXPECT_EQ(StaffRecruitment::ObstacleToApproach(physio), nullptr);
    EXPECT_EQ(Approach(physio), "roles") << "though there is only one";
    AddStaff(5, &club, StaffType::Physiotherapist);
    EXPECT_EQ(Approach(physio), Said("NoRolesAvailable"));

    club._scoutingLevel = 1;
    Staff& scout = AddStaff(6, nullptr, StaffType::HeadScout);
    AddStaff(7, &club, StaffType::HeadScout);
    EXPECT_THAT(Approach(scout), testing::HasSubstr("would have to leave first"))
        << "no larger network has to be built for him";
}

TEST_F(StaffDesk, NobodyPaysToBeHeardByAManWhoWouldStillSayNo)
{
    Staff& weak = AddWeakCoach();
    weak._lastClub = club._clubID; // he never comes back
    StaffRecruitment::OnMakeApproach(weak);
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::NoInterestInJoiningClubOfYourSize));
    weak._lastClub = 0;
    EXPECT_EQ(Approach(weak), Said("ManagerNoHire"));

    Club& rich = AddClub(2);
    rich._boardType = 0;
    Staff& treasured = AddStaff(3, &rich, StaffType::HeadCoach, 65);
    treasured._attribute4 = 66;
    treasured.SetContract(DateManager::gameDate, DateManager::gameDate.AddDays(365));
    StaffRecruitment::OnMakeApproach(treasured);
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::StaffApproachDeclined)) << "his club won't let him go";
    EXPECT_EQ(user->paidToApproachStaff, -1);
}

TEST_F(StaffDesk, WhoPaysToBeHeardByAManagerIsToldOfHisConditionsFirst)
{
    club._staffController->Fire(&manager, {});
    std::vector<TickerTapeEntry>& said = TickerTapeList::tickerMessages;
    for (int rating = 50; said.empty() || said.front().panelType != Kind::ThanksPersuade; ++rating)
    {
        ASSERT_LT(rating, 95);
        said.clear();
        Staff& candidate = AddStaff(rating, nullptr, StaffType::Manager, rating);
        candidate._personality = 9; // a forceful man
        StaffRecruitment::OnDoGoToSalary(candidate, StaffType::Manager);
        const bool isWarned = std::ranges::any_of(StaffNotes::BoardReport(candidate), [](const auto& finding) {
            return finding.text.find("director point") != std::string::npos;
        });
        ASSERT_EQ(isWarned, !said.empty() && said.front().panelType == Kind::ThanksPersuade)
            << "his card says beforehand who has to be persuaded, and for how much";
    }
    ::Dialogues::OnAccept(TickerTapeList::Take(said.front()), 0);
    ASSERT_FALSE(said.empty());
    EXPECT_EQ(TickerTapeEntry::GetMessage(said.front()), Said("PersuadeAgentOfManager"));
}

TEST_F(StaffDesk, TheCardOfAManFoundInASearchSpeaksOfThePostThatWasSearchedFor)
{
    using enum StaffType;
    club._financeController->_wageBudget = 10'000'000; // over budget, the board lets him persuade nobody
    std::set<std::pair<bool, bool>> seen;
    for (int rating = 45; rating < 90; ++rating)
    {
        Staff& candidate = AddStaff(rating, nullptr, Manager);
        candidate.SetRating(rating, AssistantManager1);
        const auto wantsInfluence = [&](StaffType role) {
            TickerTapeList::tickerMessages.clear();
            StaffRecruitment::OnDoGoToSalary(candidate, role);
            const bool asks = !TickerTapeList::tickerMessages.empty() &&
                              TickerTapeList::tickerMessages.front().panelType == Kind::ThanksPersuade;
            const bool isWarned =
                std::ranges::any_of(StaffNotes::BoardReport(candidate, role), [](const auto& finding) {
                    return finding.text.find("director point") != std::string::npos;
                });
            EXPECT_EQ(isWarned, asks) << rating;
            for (const TickerTapeEntry& said : TickerTapeList::tickerMessages)
                EXPECT_EQ(said.panelType == Kind::NoInterestInJoiningClubOfYourSize && role != Manager,
                          TickerTapeEntry::GetMessage(said)->find("kind of job: assistant") != std::string::npos)
                    << "he declines that post, not the club";
            return asks;
        };
        seen.emplace(wantsInfluence(Manager), wantsInfluence(AssistantManager1));
    }
    EXPECT_TRUE(seen.contains({false, true})) << "a free man would lead the side, but has to be talked into assisting";
}

TEST_F(StaffDesk, WhoeverLeftAPostToHisManagerHearsOfItBeforeHePaysForAManOfHisOwn)
{
    Staff& coach = AddWeakCoach();
    club._financeController->_wageBudget = club._financeController->_transferBudget = 50'000'000;
    const auto isTold = [&] {
        ContractTalks talks(coach, StaffType::HeadCoach);
        while (talks.backButton.empty())
            talks.Update(1);
        const bool inTalks = talks.Caution().term == "StaffLeftToManager";
        const bool onCard = std::ranges::count(StaffNotes::BoardReport(coach), Said("StaffLeftToManager"),
                                               &StaffNotes::Finding::text) > 0;
        return std::pair(onCard, inTalks);
    };
    user->_managerHireConditions = RUDUser::ManagerControl::HireMajorStaff;
    EXPECT_EQ(isTold(), std::pair(true, true));
    user->_managerHireConditions = RUDUser::ManagerControl::ReleaseStaff;
    EXPECT_EQ(isTold(), std::pair(false, false));
}

TEST_F(StaffDesk, NobodyReplacesABetterStandInUnawares)
{
    Staff& coach = AddWeakCoach();
    Staff& standIn = *club.GetStaffMember(StaffType::HeadCoach);
    for (const int lead : {-5, 5})
    {
        standIn.SetRating(coach.GetRating() + lead, StaffType::HeadCoach);
        const std::string warning = Utils::StringFormat(Said("StaffStandInIsBetter"), standIn.GetRating());
        EXPECT_EQ(std::ranges::count(StaffNotes::BoardReport(coach), warning, &StaffNotes::Finding::text), lead > 0);
    }
}

TEST_F(StaffDesk, TheBoardWaitsForAnAnswerOnlyWhereAnOfferWasLeft)
{
    Staff& assistant = AddStaff(2, &AddClub(77), StaffType::AssistantManager1, 77);
    StaffTransferMarket::PlayerWagesProposed(assistant, false, StaffType::AssistantManager1);
    EXPECT_EQ(Approach(assistant), Said("TalksWithStaffBrokenOff"));
    StaffTransferMarket::MakeOffer(&assistant, StaffTransferOffer(club, StaffType::AssistantManager1, nullptr));
    EXPECT_EQ(Approach(assistant), Said("OfferForStaffMemberPending"));

    Staff& free = AddStaff(3, nullptr, StaffType::AssistantManager1, 77);
    StaffTransferMarket::PlayerWagesProposed(free, false, StaffType::AssistantManager1);
    EXPECT_EQ(Approach(free), "roles") << "he can be met again";
    StaffTransferMarket::MakeOffer(&free, StaffTransferOffer(club, StaffType::AssistantManager1, nullptr));
    EXPECT_EQ(Approach(free), Said("OfferForStaffMemberPending"));
    EXPECT_EQ(StaffNotes::BoardReport(free).front().text, Said("OfferForStaffMemberPending"));
}

TEST_F(StaffDesk, ACandidateHearsNoMoreOffersAfterThreeRefusals)
{
    Staff& assistant = AddStaff(2, &AddClub(77), StaffType::AssistantManager1, 77);
    for (int refusals = 0; refusals < 3; ++refusals)
    {
        EXPECT_TRUE(StaffRecruitment::HearsOffers(assistant));
        StaffTransferMarket::PlayerBidMade(assistant, 1'000, false);
    }
    EXPECT_FALSE(StaffRecruitment::HearsOffers(assistant));
    StaffTransferMarket::PlayerBidMade(assistant, 1'000'000, true);
    EXPECT_TRUE(StaffRecruitment::HearsOffers(assistant)) << "his terms are still to be agreed";
}

TEST_F(StaffDesk, OffersThatAreOutCountAgainstTheTwoAssistantsSeats)
{
    Staff& coach = AddStaff(2, &club, StaffType::HeadCoach);
    AddStaff(3, &club, StaffType::AssistantManager1);
    EXPECT_THAT(StaffRecruitment::RolesOnOffer(coach), Contains(StaffType::AssistantManager1));
    StaffTransferMarket::MakeOffer(&AddStaff(4, nullptr, StaffType::AssistantManager1),
                                   StaffTransferOffer(club, StaffType::AssistantManager1, nullptr));
    EXPECT_THAT(StaffRecruitment::RolesOnOffer(coach), ElementsAre(StaffType::AcademyManager, StaffType::U23Manager));
}

TEST_F(StaffDesk, WhatACandidateDoesBestIsOfferedFirst)
{
    Staff& coach = AddStaff(2, nullptr, StaffType::HeadCoach);
    coach._attribute4 = 95; // coaching
    EXPECT_EQ(StaffRecruitment::RolesOnOffer(coach).at(0), StaffType::HeadCoach);
}

TEST_F(StaffDesk, TheMarketNamesTheWageForAPostThatIsFree)
{
    Staff& scout = AddStaff(2, nullptr, StaffType::HeadScout);
    const int asHeadScout = StaffRecruitment::WageAsked(scout);
    AddStaff(3, &club, StaffType::HeadScout);
    int asked = 0, least = 0;
    scout.GetNewMinimumAndAgentDemands(&club, StaffRecruitment::RolesOnOffer(scout).at(0), asked, least);
    EXPECT_EQ(StaffRecruitment::WageAsked(scout), asked);
    EXPECT_NE(asked, asHeadScout);
    scout.GetNewMinimumAndAgentDemands(&club, StaffType::HeadScout, asked, least);
    EXPECT_EQ(StaffRecruitment::WageAsked(scout, StaffType::HeadScout), asked);
}

TEST_F(StaffDesk, APaidApproachGoesOnOnceAndNotWithARoleMeantForAnother)
{
    Staff& weak = AddWeakCoach();
    PaidApproach::SetupPaidForBidRole = StaffType::YouthScout;
    EXPECT_EQ(Approach(weak), Said("ManagerNoHire"));
    user->paidToApproachStaff = weak._staffID;
    PaidApproach::SetupPaidForBid = true;
    for (const char* expected : {"roles", ""})
    {
        StaffRecruitment::ResumePaidApproach(weak);
        EXPECT_EQ(Outcome(), expected);
    }
}

TEST_F(StaffDesk, AManagerWhoIsBigForTheClubDemandsToRunIt)
{
    club._staffController->Fire(&manager);
    Dialogues();
    const int rating = static_cast<int>(club.GetClubAttractiveness()) + 2;
    Staff& candidate = AddStaff(2, nullptr, StaffType::Manager, rating);
    user->paidToApproachStaff = candidate._staffID;

    candidate._personality = 2;
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::Manager);
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::ManagerIntInterested));

    candidate._personality = 3;
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::Manager);
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::ManagerIntInterested)) << "there is nobody to make way for his men";
    const Staff &assistant = AddStaff(3, &club, StaffType::AssistantManager1),
                &youthCoach = AddStaff(5, &club, StaffType::U23Manager);
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::Manager);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 3u);
    EXPECT_THAT(TickerTapeEntry::GetMessage(TickerTapeList::tickerMessages[1]).value(),
                HasSubstr(SpokenName(assistant) + " would have to go"));
    Dialogues();

    candidate._personality = 5;
    const Staff& academy = AddStaff(4, &club, StaffType::AcademyManager);
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::Manager);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 5u);
    EXPECT_THAT(TickerTapeEntry::GetMessage(TickerTapeList::tickerMessages[1]).value(),
                HasSubstr(SpokenName(assistant) + " and " + SpokenName(youthCoach) + " would have to go"));
    EXPECT_THAT(TickerTapeEntry::GetMessage(TickerTapeList::tickerMessages[3]).value(),
                HasSubstr(SpokenName(academy) + ", would make way"));
    EXPECT_EQ(TickerTapeList::tickerMessages.back().param2, static_cast<int>(RUDUser::ManagerControl::HireMinorStaff));
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::ManagerIntDemandIntro, Kind::ManagerIntDemandsStaffLeave,
                                         Kind::ManagerIntDemandsHireKeyStaff, Kind::ManagerIntDemandsHireKeyStaff2,
                                         Kind::ManagerIntSummary));
}

TEST_F(StaffDesk, ACoachIsAskedForHisInfluenceOnlyWhenTheBoardCouldPay)
{
    user->userRole = UserRole::Coach;
    const int rating = static_cast<int>(AddStaff(2, nullptr, StaffType::HeadCoach).GetAttractiveness(&club)) + 1;
    Staff& candidate = AddStaff(3, nullptr, StaffType::HeadCoach, rating);
    candidate._attribute4 += 1; // a born coach
    club._financeController->_transferBudget = club._financeController->_wageBudget = 10'000'000;
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::HeadCoach);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 1u);
    EXPECT_THAT(TickerTapeEntry::GetMessage(TickerTapeList::tickerMessages[0]).value(),
                HasSubstr("in all, and you have"));
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::DirectorPlayerNeedsPersuading));

    club._financeController->_transferBudget = club._financeController->_wageBudget = 0;
    StaffRecruitment::OnDoGoToSalary(candidate, StaffType::HeadCoach);
    EXPECT_TRUE(Dialogues().empty());
}

TEST_F(StaffDesk, AQuickHireFillsOnlyAVacantSeatThatTheClubMayHave)
{
    Staff& first = AddStaff(2, nullptr, StaffType::Physiotherapist);
    Staff& second = AddStaff(3, nullptr, StaffType::Physiotherapist);
    const auto offer = StaffRecruitment::DrawQuickHire(first).value();
    const auto costs = StaffRecruitment::CostsOf(first, offer);
    club.UpdateStaffRating(); // seats the caretakers, who earn something too
    const std::int64_t fundsLeft = costs.signing.FundsLeft();
    EXPECT_TRUE(StaffRecruitment::OnQuickHire(first, offer));
    EXPECT_GT(costs.agentFee, 0);
    EXPECT_NEAR(Talks::AvailableFunds(), fundsLeft, 1'000) << "he was told what it would take";
    EXPECT_FALSE(StaffRecruitment::OnQuickHire(second, offer));
    EXPECT_EQ(club.GetStaffMember(StaffType::Physiotherapist), &first);
    EXPECT_EQ(first.GetContractExpiryYear(), 2026 + offer.term);

    Staff& scout = AddStaff(4, nullptr, StaffType::OverseasScout);
    EXPECT_FALSE(StaffRecruitment::OnQuickHire(scout, offer));
    club._scoutingLevel = 4;
    EXPECT_TRUE(StaffRecruitment::OnQuickHire(scout, offer));
    EXPECT_FALSE(StaffRecruitment::DrawQuickHire(AddStaff(5, nullptr, StaffType::HeadCoach)));
}

TEST_F(StaffDesk, TheRetiredAndTheHiredLeaveTheMarket)
{
    Staff& best = AddStaff(2, nullptr, StaffType::GKCoach, 80);
    Staff& old = AddStaff(3, nullptr, StaffType::GKCoach, 75);
    old._clubID = Staff::kRetired;
    StaffListing listing;
    listing.SearchForName("b.staff");
    EXPECT_THAT(listing._validTargets, ElementsAre(&best, &manager));
    EXPECT_FALSE(StaffRecruitment::CanQuickHire(old));

    listing._filter._interested = InterestedFilterStatus::NotInterested;
    listing.RefineSearch();
    EXPECT_THAT(listing._validTargets, ElementsAre(&best));
    ASSERT_TRUE(StaffRecruitment::OnQuickHire(best, {1000, 1}));
    listing.RefreshStaff();
    EXPECT_TRUE(listing._validTargets.empty());
}

TEST_F(StaffDesk, AnUnhappyManCanBeCheeredUpForCoins)
{
    OwnStaff::OnCheerUp(manager);
    EXPECT_EQ(manager._morale, 70) << "he is happy enough";
    manager._morale = 30;
    user->_coins = 0;
    OwnStaff::OnCheerUp(manager);
    EXPECT_EQ(manager._morale, 30);
    user->_coins = 1000;
    OwnStaff::OnCheerUp(manager);
    EXPECT_EQ(manager._morale, 70);
    EXPECT_EQ(user->_coins, 800);
}

TEST_F(StaffDesk, NoAgentIsPaidToHearTermsThatTheBoardWillNotSign)
{
    DateManager::SetDate(Date(2027, 6, 9));
    Staff& coach = AddStaff(2, &club, StaffType::HeadCoach, 66);
    coach.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    const int listens = static_cast<int>(coach.GetAttractiveness(&club)) + 1;
    Staff& stranger = AddStaff(3, nullptr, StaffType::HeadCoach, listens);
    stranger._attribute4 += 1; // a born coach
    for (const auto& [budget, answer] :
         {std::pair(50'000'000, "ThankYouClientNotInterestedWillLeave"), std::pair(-50'000'000, "BoardBlocksOffers")})
    {
        club._financeController->_wageBudget = club._financeController->_transferBudget = budget;
        OwnStaff::OnClickRenewContract(coach);
        EXPECT_EQ(Outcome(), Said(answer));
        StaffRecruitment::OnDoGoToSalary(stranger, StaffType::HeadCoach);
        EXPECT_EQ(Dialogues().back() == Kind::ThanksPersuade, budget > 0);
    }
}

TEST_F(StaffDesk, NobodyPaysForACaretakersCourseAndAPaidRenewalWaitsForTheLast18Months)
{
    EXPECT_FALSE(OwnStaff::CanBeTrained(*club.GetStaffMember(StaffType::HeadCoach)));
    EXPECT_TRUE(OwnStaff::CanBeTrained(manager));

    user->paidToApproachStaff = manager._staffID;
    OwnStaff::OnClickRenewContract(manager);
    EXPECT_EQ(Outcome(), Said("ThankYouClientNotInterestedYearsLeft"));
    DateManager::SetDate(Date(2027, 2, 1));
    OwnStaff::OnClickRenewContract(manager);
    EXPECT_EQ(Outcome(), "talks");
}

TEST_F(StaffDesk, AnOrderOnSelectionCostsAPointUnlessItIsRefusedOrWithdrawn)
{
    const SelectionPreference& order = user->userMessageData.OverrideSelectionPref;
    manager._personality = 5;
    user->_directorsPoints = 1;
    ManagerMeeting::Raise(Topic::RestKeyPlayers, manager);
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::SelectionChangeNo));
    EXPECT_EQ(order, SelectionPreference::None);
    EXPECT_LT(manager._morale, 70);

    manager._personality = 2;
    EXPECT_TRUE(ManagerMeeting::Raise(Topic::RestKeyPlayers, manager));
    EXPECT_FALSE(ManagerMeeting::Raise(Topic::PlayYoungPlayers, manager));
    EXPECT_THAT(Dialogues(), ElementsAre(Kind::SelectionChangeOkay));
    EXPECT_EQ(order, SelectionPreference::RestPlayers);
    SelectionOrders::EndWithMatch();
    EXPECT_EQ(order, SelectionPreference::RestPlayers);
    EXPECT_TRUE(ManagerMeeting::Raise(Topic::PlayStrongestTeam, manager));
    EXPECT_EQ(order, SelectionPreference::None);

    SelectionOrders::GiveForOneMatch(SelectionPreference::RestPlayers);
    EXPECT_EQ(ManagerMeeting::PolicyInForce(manager), SelectionPreference::RestPlayers);
    SelectionOrders::EndWithMatch();
    EXPECT_EQ(order, SelectionPreference::None);
}

TEST_F(StaffDesk, AManagerRemarksOnAnImposedStyleOnlyWhenItIsNotHisOwn)
{
    const Staff& coach = *club.GetStaffMember(StaffType::HeadCoach);
    const std::vector<std::string> whenFree = StaffNotes::Remarks(manager), coachsWhenFree = StaffNotes::Remarks(coach);
    user->ForceManagerToMatchYourPlayStyle = 1;
    user->PreferredPlaystyle = static_cast<int>(manager.GetPreferredPlaystyle(true));
    EXPECT_EQ(StaffNotes::Remarks(manager), whenFree);
    user->PreferredPlaystyle = user->PreferredPlaystyle == 2 ? 3 : 2;
    EXPECT_NE(StaffNotes::Remarks(manager), whenFree);
    EXPECT_NE(StaffNotes::Remarks(coach), coachsWhenFree) << "he is measured by what is played";
}

TEST_F(StaffDesk, TalksWithTheManagerHaveTheirTime)
{
    club._leagueInfo.played = 4;
    user->userMoraleData.boardConfidenceInManager = 24;
    for (const Topic topic : {Topic::DemandImprovements, Topic::VoteOfConfidence})
    {
        EXPECT_THAT(ManagerMeeting::Agenda(manager), Contains(topic));
        ManagerMeeting::Raise(topic, manager);
        ManagerMeeting::Raise(topic, manager);
        EXPECT_EQ(Dialogues().size(), 1u);
    }
    EXPECT_FLOAT_EQ(user->userMoraleData.boardConfidenceInManager, 29);
    DateManager::SetDate(DateManager::gameDate.AddDays(7));
    EXPECT_THAT(ManagerMeeting::Agenda(manager), Not(Contains(Topic::DemandImprovements)));
    DateManager::SetDate(DateManager::gameDate.AddDays(7));
    EXPECT_THAT(ManagerMeeting::Agenda(manager), Contains(Topic::DemandImprovements));
}
