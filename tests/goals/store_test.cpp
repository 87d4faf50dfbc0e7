#include "calendar/diary/diary_manager.h"
#include "competitions/competition_manager.h"
#include "finance/construction_controller.h"
#include "goals/store/coaching_badge.h"
#include "goals/store/exchange.h"
#include "goals/store/upgrades.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"

namespace
{
using Kind = StoreManager::PurchaseID;

class Store : public SmallWorld
{
protected:
    Store()
    {
        GiveUser(club, UserRole::Director);
        DateManager::SetDate(Date(2026, 10, 20));
        user->diary.thisMonthsDiary.resize(31);
        user->diary.nextMonthsDiary.resize(30);
    }
    void Holds(int coins, int points)
    {
        user->_coins = coins;
        user->_directorsPoints = points;
    }
    static bool Buy(Kind kind) { return StoreManager::MakeCurrencyPurchase(StoreManager::GetPurchaseData(kind)); }

    Club& club = AddClub(1, Country::England, 2);
    Staff& manager = AddStaff(1, &club, StaffType::Manager);
    Staff& coach = AddStaff(2, &club, StaffType::HeadCoach);
    Player& player = AddPlayer(1, &club);
};
}

TEST_F(Store, PricesAreFourFifthsOfTheListAndRiseForTheRich)
{
    const struct
    {
        Kind kind;
        int coins, price;
    } cases[] = {
        {Kind::MoraleCamp, 400'000, 5440},        {Kind::MoraleCamp, 400'001, 10'880},
        {Kind::StadiumExpedite, 2'000'000, 0},    {Kind::PlayerMoraleBoost, 0, 1},
        {Kind::SquadRehabilitation, 0, 800},      {Kind::PlayerMoraleBoost, 1'000'001, 20},
        {Kind::BillionaireInvestment, 0, 24'000}, {static_cast<Kind>(41), 0, 0},
    };
    for (const auto& c : cases)
    {
        Holds(c.coins, 0);
        EXPECT_EQ(StoreManager::GetBasePrice(c.kind), c.price) << static_cast<int>(c.kind);
    }
    user->userMessageData.BillionaireInvestmentsThisSeason = 1;
    EXPECT_EQ(StoreManager::GetBasePrice(Kind::BillionaireInvestment), 48'000);

    player._injuryIndex = 0;
    player._fitness = 20;
    const int days = player.GetEstimatedDaysLeftUntilRecovery();
    ASSERT_GT(days, 0);
    Holds(500'000, 0); // the day's rate and the whole are both doubled
    EXPECT_EQ(StoreManager::GetBasePrice(Kind::SquadRehabilitation), (days * 40 + 1000) * 4 / 5 * 2);
}

TEST_F(Store, EveryWareCostsWhatItShowsOrChangesNothing)
{
    int sold = 0;
    for (int i = -1; i <= 41; ++i)
    {
        const auto kind = static_cast<Kind>(i);
        Holds(0, 0);
        for (DiaryEntry& day : user->diary.thisMonthsDiary)
            day = {};
        const auto offer = StoreManager::GetPurchaseData(kind);
        EXPECT_EQ(offer._info.find('{'), std::string::npos);
        const bool isOnSale = StoreManager::IsOnSale(kind);
        if (offer._basePrice > 0 || !isOnSale)
        {
            Holds(isOnSale ? offer._basePrice - 1 : 100'000, isOnSale ? 0 : 50);
            const Bytes userBefore = engine::ToBytes(*user), clubBefore = engine::ToBytes(club);
            EXPECT_FALSE(StoreManager::MakeCurrencyPurchase(offer)) << i;
            EXPECT_TRUE(engine::ToBytes(*user) == userBefore && engine::ToBytes(club) == clubBefore) << i;
        }
        Holds(offer._basePrice, 0);
        if (!isOnSale)
            continue;
        sold += StoreManager::MakeCurrencyPurchase(offer);
        EXPECT_EQ(user->GetCoinBalance(), 0) << i;
    }
    EXPECT_EQ(sold, 25);
    EXPECT_TRUE(ConstructionController::JobExists(club._clubID, ConstructionType::stadium));
    EXPECT_GT(club._fanbase, 500'000);
    EXPECT_EQ(user->userMessageData.ticketDemandBoostDaysRemaining, 70);
}

TEST_F(Store, NothingIsPaidForWhatCannotBeDelivered)
{
    Holds(user->GetCoinLimit(), 10);
    club._fanbase = 4'500'000;
    EXPECT_FALSE(Buy(Kind::FanbaseIncrease));
    EXPECT_FALSE(StoreManager::PurchasePlayerRehab(&player));
    EXPECT_FALSE(StoreManager::PurchasePersuadePlayerToBeFit(&player));
    EXPECT_FALSE(StoreManager::PurchaseExpediteScoutReport(&player));
    EXPECT_FALSE(StoreManager::PurchasePotentialReport(&player, -3, 0, StaffType::HeadScout));
    EXPECT_FALSE(Exchange::BuyCoins(Exchange::CoinsForPoints()[0]));
    EXPECT_FALSE(CoachingBadge::FinishCourse());
    SetMyClub(nullptr);
    user->SetReputation(RUDUser::maxReputation - 0.1f);
    for (const Kind kind : {Kind::LuxuryStay, Kind::MoraleCamp, Kind::LocalInvestment, Kind::StadiumUpgrade,
                            Kind::ClubRepBoost, Kind::TicketSalesBoost, Kind::BoostReputation})
        EXPECT_FALSE(Buy(kind));
    EXPECT_TRUE(Upgrades::OnOfferToday().empty());
    EXPECT_EQ(user->GetCoinBalance(), user->GetCoinLimit());
    EXPECT_EQ(user->GetDPBalance(), 10);
}

TEST_F(Store, PointsBringAsManyCoinsAsTheBestExchangesDo)
{
    Holds(1000, 17);
    const int reach = Exchange::CoinsWithinReach();
    for (const int offer : {2, 1, 0, 0})
        EXPECT_TRUE(Exchange::BuyCoins(Exchange::CoinsForPoints()[offer]));
    EXPECT_EQ(user->GetDPBalance(), 0);
    EXPECT_EQ(user->GetCoinBalance(), reach);

    Holds(user->GetCoinLimit() - 100, 17);
    EXPECT_EQ(Exchange::CoinsWithinReach(), user->GetCoinLimit()) << "nobody exchanges points for what stays too dear";
}

TEST_F(Store, SeveralLevelsOfAStadiumAreOneJobAReportCostsItsJourneyAndACoachCanBeCheeredUp)
{
    const int now = club.GetStadiumTier(), price = StoreManager::GetBasePrice(Kind::StadiumUpgrade);
    Holds(2 * price, 0);
    for (const int levels : {0, -1, 3, Club::GetMaxStadiumTier()})
        EXPECT_FALSE(StoreManager::PurchaseStadiumUpgrade(levels)) << levels;
    ASSERT_TRUE(StoreManager::PurchaseStadiumUpgrade(2));
    EXPECT_EQ(user->GetCoinBalance(), 0);
    ASSERT_EQ(user->constructionJobs.size(), 1);
    EXPECT_EQ(user->constructionJobs[0]._newLevel, now + 2);

    const auto cost = [&](Player& his) { return StoreManager::GetPotentialReportCost(&his); };
    Player &neighbour = AddPlayer(2, &AddClub(2, Country::England, 2)), &free = AddPlayer(3, nullptr);
    free._countryID = Country::Spain;
    EXPECT_EQ(cost(player), 400);
    EXPECT_EQ(cost(neighbour), 800);
    EXPECT_EQ(cost(free), 1200);

    Holds(1000, 0);
    coach._morale = 30;
    EXPECT_TRUE(StoreManager::PurchaseStaffMoraleBoost(&coach));
    EXPECT_EQ(std::tuple(coach._morale, user->GetCoinBalance()), std::tuple(70, 800));
}

TEST_F(Store, WhoFindsNoCampTodayIsToldOfTheNextDayThatHasRoom)
{
    Date day(2026, 10, 1);
    while (!CompetitionManager::IsInternationalBreak(day, false))
        day = day.AddDays(1);
    DateManager::SetDate(day);
    EXPECT_EQ(std::ranges::count(Upgrades::OnOfferToday(), Kind::MoraleCamp), 1) << "few of ours are called up";
    club.SetTier(1);
    EXPECT_EQ(std::ranges::count(Upgrades::OnOfferToday(), Kind::MoraleCamp), 0);

    const Date next = Upgrades::NextDayForCamp().value();
    EXPECT_FALSE(CompetitionManager::IsInternationalBreak(next, false));
    DateManager::SetDate(next);
    EXPECT_FALSE(Upgrades::OnOfferToday().empty());
    DateManager::SetDate(next.AddDays(-1));
    EXPECT_EQ(std::ranges::count(Upgrades::OnOfferToday(), Kind::MoraleCamp), 0);

    AddStaff(1, &club, StaffType::Manager);
    DateManager::SetDate(Date(2026, 6, 20));
    const auto inSummer = Upgrades::OnOfferToday();
    EXPECT_EQ(std::ranges::count(inSummer, Kind::ManagerAwayTrip), 1);
    EXPECT_FALSE(Upgrades::HasCampForSquad(inSummer)) << "the manager's trip is no help to the players";
    EXPECT_EQ(Upgrades::NextDayForCamp().value().Month(), July);
}

TEST_F(Store, ACampIsBookedTodayAndWorksWhenItsDayIsRun)
{
    Holds(6000, 0);
    player._morale = 40;
    ASSERT_EQ(std::ranges::count(Upgrades::OnOfferToday(), Kind::MoraleCamp), 1);
    ASSERT_TRUE(Upgrades::Buy(StoreManager::GetPurchaseData(Kind::MoraleCamp)));
    EXPECT_EQ(player._morale, 40);
    EXPECT_EQ(std::ranges::count(Upgrades::OnOfferToday(), Kind::MoraleCamp), 0);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerThanksSupport));
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::SquadMoraleCamp));

    DiaryManager::RunEvent(user->diary.GetScheduleForToday()->todaysEvent);
    EXPECT_GT(player._morale, 70);
    EXPECT_EQ(player._fitness, 90);
    EXPECT_EQ(user->userMessageData.SquadMoraleCampsThisSeason, 1);
}

TEST_F(Store, ACampNeedsRoomInTheDiaryAndComesBackAtThePriceThatWasPaid)
{
    Holds(20'000, 0);
    ASSERT_TRUE(Buy(Kind::MoraleCamp));
    EXPECT_EQ(user->GetCoinBalance(), 20'000 - 5440);
    EXPECT_FALSE(Buy(Kind::ManagerAwayTrip)) << "the squad is away";
    user->diary.RefundBookings();
    EXPECT_EQ(user->GetCoinBalance(), 20'000);
    EXPECT_TRUE(Buy(Kind::ManagerAwayTrip));

    user->diary.SetEventOnDate(DateManager::gameDate, DiaryEvent::spaDay, 0); // a gift
    user->diary.RefundBookings();
    EXPECT_EQ(user->GetCoinBalance(), 20'000 - 2560);
}

TEST_F(Store, OnePlayerIsHelpedWithinLimits)
{
    Holds(20'000, 0);
    player._behaviour = 95;
    player._personality = 88;
    player._matchSharpness = 92;
    EXPECT_TRUE(StoreManager::PurchasePlayerPsychologyBoost(&player));
    EXPECT_TRUE(StoreManager::PurchasePlayerPsychologyBoost(&player));
    EXPECT_TRUE(StoreManager::PurchasePlayerSharpnessProgram(&player));
    EXPECT_EQ(std::tuple(player._behaviour, player._personality, player._matchSharpness), std::tuple(90, 90, 99));
    EXPECT_EQ(user->userMessageData.PlayerPsychologyBoostsThisSeason.size(), 1u);

    player._injuryIndex = 0;
    player._fitness = 20;
    EXPECT_TRUE(StoreManager::PurchasePlayerRehab(&player));
    EXPECT_EQ(player._fitness, 40);
    EXPECT_FALSE(StoreManager::PurchasePersuadePlayerToBeFit(&player));
    Holds(0, 1);
    EXPECT_TRUE(StoreManager::PurchasePersuadePlayerToBeFit(&player));
    EXPECT_FALSE(player.IsInjured());

    Holds(0, 3);
    Player& target = AddPlayer(2, &AddClub(2));
    AddStaff(3, &club, StaffType::HeadScout);
    TransferMarket::AddShortlistedPlayer(&target, StaffType::Manager);
    ASSERT_TRUE(StoreManager::PurchaseScoutAndPotentialReport(&target, 0, 9, StaffType::HeadScout));
    DateManager::SetDate(DateManager::gameDate.AddDays(15));
    TransferMarket::UpdateShortListedPlayers();
    EXPECT_TRUE(TransferMarket::IsShortlisted(&target)) << "the manager's wish goes stale, the user's money doesn't";
    EXPECT_TRUE(StoreManager::PurchaseExpediteScoutReport(&target));
    EXPECT_FALSE(TransferMarket::IsScoutReportInProgress(2, PlayerScoutReportType::PotentialReport));
    EXPECT_EQ(user->GetDPBalance(), 0);
}

TEST_F(Store, ABadgeIsPaidForOnceAndStudiedFor)
{
    user->currentBadge = 1;
    Holds(25'000, 1);
    EXPECT_TRUE(CoachingBadge::StartCourse());
    EXPECT_FALSE(CoachingBadge::StartCourse());
    EXPECT_EQ(user->userMessageData.daysRemainingUntilBadgeUpgrade, 30);
    user->userMoraleData.boardConfidenceInYou = 50;
    EXPECT_TRUE(CoachingBadge::FinishCourse());
    EXPECT_GT(user->userMoraleData.boardConfidenceInYou, 60) << "his board is proud of him";
    EXPECT_GT(user->userMoraleData.BoardMoraleChange, 0);
    EXPECT_EQ(std::tuple(user->currentBadge, user->_coins, user->_directorsPoints), std::tuple(2, 15'000, 0));
    CoachingBadge::Award(RUDUser::kBestBadge);
    EXPECT_EQ(user->currentBadge, RUDUser::kBestBadge);
    EXPECT_FALSE(CoachingBadge::StartCourse());
}

TEST_F(Store, AGoodNameIsBoughtAsOftenAsHeCanPay)
{
    Holds(10'000, 0);
    user->userMoraleData.boardConfidenceInYou = 40;
    ASSERT_TRUE(Upgrades::Buy(StoreManager::GetPurchaseData(Kind::PRCampaign)));
    ASSERT_TRUE(Upgrades::Buy(StoreManager::GetPurchaseData(Kind::PRCampaign)));
    EXPECT_EQ(user->userMoraleData.boardConfidenceInYou, 80);
}

TEST_F(Store, WhatTheClubBooksByItselfIsToldWithItsPrice)
{
    using enum DiaryEvent;
    AddStaff(3, &club, StaffType::AssistantManager1);
    user->userMessageData.UserSetClubCaptain = player._pID;
    for (const UserRole role : {UserRole::Director, UserRole::Manager})
        for (const DiaryEvent event :
             {squadStaffLuxuryBreak, squadMoraleCamp, squadRecoveryResort, teamBuildingBreak, staffBreak, teamNightOut})
        {
            SCOPED_TRACE(fmt::format("{} {}", engine::NameOf(role), engine::NameOf(event)));
            user->userRole = role;
            TickerTapeList::ClearAllMessages();
            user->diary.SetEventOnDate(DateManager::gameDate, event, DiaryEntry::kBookedByClub);
            DiaryManager::RunEvent(event);
            ASSERT_FALSE(TickerTapeList::tickerMessages.empty());
            TickerTapeEntry told = TickerTapeList::Take(TickerTapeList::tickerMessages.front());
            told.wording = 0; // of several
            EXPECT_EQ(told.param1, DiaryManager::GetActivityCostToClub(event, -1));
            EXPECT_FALSE(told.GetMsgPlayer()) << "players see no bills";
            EXPECT_EQ(TickerTapeEntry::GetMessage(told).value_or("").ends_with("Just don't expect fresher legs."),
                      event != squadStaffLuxuryBreak && event != squadRecoveryResort);
        }
}
