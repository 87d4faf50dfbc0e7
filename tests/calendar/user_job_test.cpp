#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/storage/settings.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_offer.h"
#include "goals/rewards_list.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "staff/desk/own_staff.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/records/fixture.h"
#include "world/small_world.h"

namespace
{
class UserJob : public SmallWorld
{
protected:
    ~UserJob() override { engine::Settings::DeleteAll(); }

    Club& AddRatedClub(int id, int rating)
    {
        Club& club = AddClub(id);
        for (int i = 0; i < 25; ++i)
            AddPlayer(100 * id + i, &club, static_cast<PlayingPosition>(i % 14), static_cast<float>(rating));
        EXPECT_EQ(club.GetClubRating(), rating);
        return club;
    }

    /// The user has worked here as manager for so many days.
    void Employ(Club& club, int days, float reputation)
    {
        GiveUser(club, UserRole::Manager);
        user->SetReputation(reputation);
        user->jobStartReputation = reputation;
        user->_currentClubRecords.emplace();
        user->_currentClubRecords->_clubID = club._clubID;
        user->_currentClubRecords->_startDate = DateManager::gameDate.AddDays(-days).ToText();
        club._staffController->_allStaff[0] = user->GetYourselfAsManager(3, 1000);
    }
};
}

TEST_F(UserJob, CostsANameWhenItIsLeftForNone)
{
    Club& club = AddRatedClub(1, 70);
    for (const auto& [days, cost] : {std::pair(50, 3), {150, 2}, {1000, 2}})
    {
        Employ(club, days, 70);
        controller->LeaveClub();
        EXPECT_NEAR(user->GetReputation(false), 70 - cost, 0.01) << days << " days";
        EXPECT_EQ(MyClub(), nullptr);
        EXPECT_EQ(user->_club, RUDUser::kNoClub);
        EXPECT_TRUE(controller->IsAdvancing()) << "a day passes at once";
        for (int frame = 0; frame < 20; ++frame)
            engine::Stage::Frame(0.1);
        EXPECT_FALSE(controller->IsAdvancing());
    }
}

TEST_F(UserJob, TellsNobodyWhoHasANewClubToLookForOne)
{
    const auto isToldToLook = [] {
        return std::ranges::any_of(RewardsList::rewards, [](const Reward& reward) {
            return reward.rewardtype == RewardType::JobChange && reward.extraRewardInfoString.empty();
        });
    };
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 80);
    Employ(old, 300, 70);
    controller->LeaveClub();
    for (int frame = 0; frame < 20; ++frame)
        engine::Stage::Frame(0.1);
    ASSERT_TRUE(isToldToLook());
    controller->SetClub(&next, 3, UserRole::Manager);
    EXPECT_FALSE(isToldToLook());
}

TEST_F(UserJob, BringsTheMatchOfItsFirstDayUnlessThatIsPlayed)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    DateManager::SetDate(Date(2026, 9, 12));
    auto added = std::make_unique<Fixture>();
    Fixture& match = *added;
    match._fixtureType = FixtureType::League;
    match.SetClubs(&next, &AddRatedClub(3, 70));
    match._matchDate = DateManager::gameDate;
    FixtureManager::AddFixture(std::move(added));
    for (const bool isPlayed : {false, true})
    {
        Employ(old, 300, 70);
        match._played = isPlayed;
        controller->SetClub(&next, 3, UserRole::Manager);
        EXPECT_EQ(controller->IsMatchDay(), !isPlayed);
    }
}

TEST_F(UserJob, LeavesTheSquadOnHolidayUntilJulyEvenBeforeAFriendly)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    for (const Date day : {Date(2026, 6, 27), Date(2026, 7, 11)})
    {
        FixtureManager::AddFixture(FixtureManager::NewFriendly(day, &next, &old));
        DateManager::SetDate(day.AddDays(-2));
        Employ(old, 300, 70);
        controller->SetClub(&next, 3, UserRole::Manager);
        const DiaryEntry& eve = *user->diary.GetDaysEvent(day.AddDays(-1));
        EXPECT_EQ(eve.todaysSessions[0] != DiarySession::none, day.Month() == 7);
    }
}

TEST_F(UserJob, TrainsFromItsFirstDayWhateverMonthItsWeekBeganIn)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    FixtureManager::AddFixture(FixtureManager::NewFriendly(Date(2026, 9, 19), &next, &old));
    for (const int day : {1, 3, 6, 7}) // a Tuesday, a Thursday, a Sunday and a Monday
    {
        DateManager::SetDate(Date(2026, 9, day));
        Employ(old, 300, 70);
        controller->SetClub(&next, 3, UserRole::Manager);
        const DiaryEntry& today = *user->diary.GetScheduleForToday();
        EXPECT_EQ(today.todaysEvent, DiaryEvent::training) << day;
        EXPECT_TRUE(today.IsDayOff() || today.todaysSessions[0] != DiarySession::none) << day;
    }
}

TEST_F(UserJob, BeginsWithTheTargetsOfTheSeasonThatIsToCome)
{
    using Dialogue = TickerTapePanelType;
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    const struct
    {
        int day;
        bool hasTargets;
        std::optional<int> daysToTalk; // until the board speaks of the new season
    } firstDays[] = {{6, false, {}}, {7, false, 1}, {8, true, 0}};
    for (const auto& [day, hasTargets, daysToTalk] : firstDays)
    {
        DateManager::SetDate(Date(2027, 6, day));
        Employ(old, 300, 70);
        controller->SetClub(&next, 3, UserRole::Director);
        EXPECT_EQ(user->targets.AreTargetsSet(), hasTargets) << day;
        const auto& words = TickerTapeList::tickerMessages;
        const auto talk = std::ranges::find(words, Dialogue::BoardIntroShort, &TickerTapeEntry::panelType);
        EXPECT_EQ(talk == words.end() ? std::nullopt : std::optional(talk->delay), daysToTalk) << day;
    }
}

TEST_F(UserJob, ArrangesFriendliesUnlessTheNewSeasonIsAboutToBringThem)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    for (const int rating : {62, 70, 73})
        AddRatedClub(rating, rating)._tier = 5;
    for (const int day : {7, 9}) // a season ends only when no match is left
    {
        DateManager::SetDate(Date(2027, 6, day));
        Employ(old, 300, 70);
        controller->SetClub(&next, 3, UserRole::Manager);
        EXPECT_EQ(FixtureManager::GetAllFixturesForClub(&next).empty(), day == 7) << day;
    }
}

TEST_F(UserJob, MovesANameTowardsTheNewClub)
{
    Club &old = AddRatedClub(1, 70), &bigger = AddRatedClub(2, 80), &equal = AddRatedClub(3, 70);
    Employ(old, 300, 70);
    controller->SetClub(&bigger, 3, UserRole::Manager);
    EXPECT_NEAR(user->GetReputation(false), 73, 0.01);
    EXPECT_EQ(MyClub(), &bigger);

    Employ(old, 300, 70);
    controller->SetClub(&equal, 3, UserRole::Manager);
    EXPECT_NEAR(user->GetReputation(false), 70, 0.01);
    Employ(old, 60, 70);
    controller->SetClub(&equal, 3, UserRole::Manager);
    EXPECT_NEAR(user->GetReputation(false), 67, 0.01) << "after a short job";
}

TEST_F(UserJob, ReplacesTheManagerOnlyInAFootballRole)
{
    Club& club = AddRatedClub(1, 70);
    Staff& manager = AddStaff(10, &club, StaffType::Manager);
    controller->SetClub(&club, 3, UserRole::Director);
    EXPECT_EQ(club.GetStaffMember(StaffType::Manager), &manager);
    EXPECT_EQ(user->CustomClub, -1000);

    user->diary.preSeasonStart = PreSeasonStart::late;
    user->CustomClub = club._clubID;
    TransferMarket::transferHistory.emplace_back();
    controller->SetClub(&club, 3, UserRole::Manager);
    EXPECT_EQ(TransferMarket::transferHistory.size(), 1u);
    EXPECT_EQ(user->diary.preSeasonStart, PreSeasonStart::late) << "at the same club his plans go on";
    EXPECT_EQ(user->CustomClub, club._clubID);
    EXPECT_EQ(user->userRole, UserRole::Manager);
}

TEST_F(UserJob, CostsTheClubAboutWhatTheUserWasShown)
{
    Club& club = AddRatedClub(1, 70);
    FinanceController& accounts = *club._financeController;
    accounts._wageBudget = 30'000'000;
    accounts._directorSalary = FinanceController::GetBoardRecommendWageForDirector(&club);
    user->userRole = UserRole::Director;
    const int wages = WeeklyWagesAt(club), funds = FundsAvailableAt(club), before = accounts.GetTotalWageBill(true);
    const int ownPay = UsersPayAt(club);
    user->userRole = UserRole::Chairman;
    EXPECT_EQ(FundsOfPostAt(club), funds) << "without his club an owner would be no more than its director";
    controller->SetClub(&club, 3, UserRole::Director);
    const int risen = accounts.GetTotalWageBill(true) - before;
    EXPECT_GT(risen, 0);
    EXPECT_NEAR(OwnStaff::UsersPay(club), ownPay, 0.05 * ownPay) << "as the interview has it";
    EXPECT_NEAR(WeeklyWagesAt(club), wages, 0.1 * risen);
    EXPECT_NEAR(FundsAvailableAt(club), funds, 0.1 * risen * DateManager::GetWeeksUntilEndOfSeason());

    Club& next = AddRatedClub(2, 70);
    next._financeController->_directorSalary = 2000;
    next._financeController->_wageBudget = 30'000'000;
    user->userRole = UserRole::Manager;
    const int asManager = UsersPayAt(next);
    EXPECT_GT(asManager, 6000) << "a manager is paid for the dugout, too";
    controller->SetClub(&next, 3, UserRole::Manager);
    EXPECT_NEAR(OwnStaff::UsersPay(next), asManager, 0.05 * asManager);
}

TEST_F(UserJob, LeavesBehindWhatTheOldClubWasPromisedAndOffered)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    Employ(old, 300, 70);
    const float cap = next._financeController->GetWageCapMultiplier();
    user->hittingTargetBonus = 0.1f;
    user->userMessageData.BillionaireInvestmentsThisSeason = 1;
    user->userMessageData.ConfidenceInManagerQuestioned = 2;
    user->userMessageData.sponsorshipOffers.push_back({.sponsor = 4, .daysRemaining = 7, .offerLength = 2});

    user->TeamMeddlingCostToDate = 40;
    user->AddResultToRecords(1, true, 2, 0);
    next._squadController->_allPlayers.front()->SetWage(10'000);
    DateManager::SetDate(Date(2026, 10, 1));

    controller->SetClub(&next, 3, UserRole::Director);
    const auto& words = TickerTapeList::tickerMessages;
    const auto welcome =
        std::ranges::find(words, TickerTapePanelType::TargetsSetMidSeason, &TickerTapeEntry::panelType);
    ASSERT_NE(welcome, words.end());
    EXPECT_EQ(welcome->param1, next._financeController->GetProjectedSurplusDeficit()) << "the funds that he is told of";
    EXPECT_TRUE(user->userMessageData.sponsorshipOffers.empty());
    EXPECT_EQ(next._financeController->GetEndOfSeasonRewardBonus(), 0);
    EXPECT_EQ(next._financeController->GetWageCapMultiplier(), cap);
    EXPECT_EQ(user->userMessageData.ConfidenceInManagerQuestioned, 0) << "there is another manager";
    EXPECT_EQ(user->TeamMeddlingCostToDate, 0) << "whom nobody has bothered yet";
    EXPECT_EQ(user->_currentManagerRecords->_played, 0) << "and who has won nothing for the user";
}

TEST_F(UserJob, BringsNobodyWhomTheUserHasNotChosen)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    DateManager::SetDate(Date(2026, 7, 10));
    GiveUser(old, UserRole::Director);
    Player &wanted = AddPlayer(901, nullptr), &ours = AddPlayer(902, nullptr);
    Staff& assistant = AddStaff(901, nullptr, StaffType::AssistantManager1);
    TransferMarket::MakeOffer(&wanted, {next, 50'000});
    StaffTransferOffer post(next, StaffType::AssistantManager1, nullptr);
    post._wageAmount = 50'000;
    ASSERT_TRUE(StaffTransferMarket::MakeOffer(&assistant, post));
    TransferMarket::PlayerWagesProposed(&ours, false);
    TransferMarket::_prevManagerRequests.push_back({ours._pID, TransferPrio::FirstString});

    controller->SetClub(&next, 3, UserRole::Director);
    TransferMarket::ProcessOffers(false);
    StaffTransferMarket::ProcessOffers();
    EXPECT_EQ(wanted.GetClub(), nullptr);
    EXPECT_EQ(assistant.GetClub(), nullptr);
    EXPECT_FALSE(TransferMarket::HasHadBidAccepted(&ours)) << "he has heard the old club's terms";
    EXPECT_FALSE(TransferMarket::WasPlayerRecentManagerRequest(ours._pID)) << "nor has this manager asked for him";
}

TEST_F(UserJob, IntroducesTheStaffToNewcomersOnly)
{
    Club& club = AddRatedClub(1, 70);
    AddStaff(10, &club, StaffType::HeadScout);
    for (const UserRole role : {UserRole::Director, UserRole::Chairman}) // who buys the club where he works
    {
        controller->SetClub(&club, 3, role);
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ScoutIntroduction),
                  role == UserRole::Director);
    }
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::AdvisorIntroduction));
}

TEST_F(UserJob, IsPaidTheStadiumsNameOnceThoughTheRoleChangesInJune)
{
    Club& club = AddRatedClub(1, 70);
    DateManager::SetDate(Date(2027, 6, 14));
    controller->SetClub(&club, 3, UserRole::Director);
    FinanceController& accounts = *club._financeController;
    accounts.UpdateSponsorship(SponsorshipType::NamingRights, 29, 2029, 9'000'000);
    const int booked = accounts._twSponsorshipIncome;
    controller->SetClub(&club, 3, UserRole::Chairman);
    EXPECT_EQ(accounts._twSponsorshipIncome, booked);
}

TEST_F(UserJob, PaysBackWhatWasBookedForTheOldSquad)
{
    Club &old = AddRatedClub(1, 70), &next = AddRatedClub(2, 70);
    Employ(old, 300, 70);
    user->diary.InitialiseDiary();
    const Date booked = DateManager::gameDate.AddDays(20);
    user->diary.SetEventOnDate(booked, DiaryEvent::spaDay, -1);
    user->diary.SetEventOnDate(booked.AddDays(5), DiaryEvent::teamNightOut, DiaryEntry::kBookedByClub);
    const int coins = user->_coins;

    controller->SetClub(&next, 3, UserRole::Manager);
    EXPECT_NE(user->diary.GetDaysEvent(booked)->todaysEvent, DiaryEvent::spaDay);
    EXPECT_EQ(user->_coins, coins + 1600);
}
