#include "finance/fanbase_campaign_controller.h"
#include "finance/sponsorship_manager.h"
#include "goals/achievement_manager.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "money_world.h"

#include <numeric>
#include <set>

class Sponsors : public MoneyWorld
{
protected:
    static constexpr SponsorshipType kShirt = SponsorshipType::Shirt;

    void Until(Date day)
    {
        PassDays(day, [this] {
            accounts->CheckSponsorshipRenewals();
            accounts->UpdateStadiumAdvertiserEmails();
        });
    }
};

TEST_F(Sponsors, CourtADirectorAllSummerAndSignInAutumnIfHeWaits)
{
    GiveUser(*club, UserRole::Director);
    club->_facilitiesLevel = 9;
    engine::Random::Script({0, 0, 0.7, 99});
    accounts->GenerateNewSponsorshipOffers(kShirt, false);
    const SponsorshipOffer first = *SponsorshipManager::GetPendingSponsorshipOffer(kShirt);
    EXPECT_EQ(first.amount, 30'700) << "seven tenths of a fifth of 219,666";
    EXPECT_EQ(first.userRewardAmount, 8000);
    Until(Date(2026, 6, 29));
    EXPECT_EQ(SponsorshipManager::GetNumOffersExpiring(), 1);
    Until(Date(2026, 6, 30));
    EXPECT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(), 0);

    Until(Date(2026, 7, 12));
    ASSERT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(), 2) << "the second round, for two kinds of deal";
    EXPECT_FALSE(SponsorshipManager::HasEverybodyCalled(SponsorshipType::Regional));
    const SponsorshipOffer offer = *SponsorshipManager::GetPendingSponsorshipOffer(kShirt);
    const int coins = user->GetCoinBalance();
    SponsorshipManager::AcceptOffer(offer);
    EXPECT_EQ(user->GetCoinBalance(), coins + offer.userRewardAmount);
    Until(Date(2026, 9, 29));
    EXPECT_EQ(accounts->GetSponsorshipRevenue(SponsorshipType::Max, false), offer.amount);
    EXPECT_TRUE(SponsorshipManager::HasEverybodyCalled(SponsorshipType::Regional)) << "which he is told in time";

    Until(Date(2026, 9, 30));
    EXPECT_EQ(accounts->GetSponsorExpiry(SponsorshipType::Regional), Date(2027, 6, 30));
    EXPECT_EQ(accounts->GetSponsorshipRevenue(SponsorshipType::Regional, false), 13'200);
    const Mail* letter = MailManager::GetMail(MailType::SponsorOfferFinal);
    EXPECT_EQ(std::pair(letter->_value2, letter->_value3),
              std::pair(accounts->GetSponsor(SponsorshipType::Regional), 13'200));
    EXPECT_EQ(accounts->GetSponsor(SponsorshipType::Matchday), -1);
}

TEST_F(Sponsors, WaitForANewCommercialManagerButNotBeyondTheDayOnWhichTheClubSigns)
{
    GiveUser(*club, UserRole::Director);
    Staff*& seat = club->_staffController->_allStaff[static_cast<int>(StaffType::CommercialManager)];
    Staff* successor = std::exchange(seat, nullptr);
    Until(Date(2026, 9, 27));
    EXPECT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(), 0);

    seat = successor;
    Until(Date(2026, 9, 28));
    ASSERT_TRUE(SponsorshipManager::GetPendingSponsorshipOffer(kShirt));
    EXPECT_EQ(SponsorshipManager::GetPendingSponsorshipOffer(kShirt)->daysRemaining, 2);
    EXPECT_TRUE(SponsorshipManager::HasEverybodyCalled(kShirt)) << "it is too late for the others";

    user->userMessageData.sponsorshipOffers.push_back({kShirt, 4, 7}); // as older careers have them
    Until(Date(2026, 9, 30));
    EXPECT_NE(accounts->GetSponsor(kShirt), FinanceController::kNoSponsor);
    EXPECT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(), 0) << "the place is taken";
}

TEST_F(Sponsors, StayOrLeaveByTheSeasonThatAManagerHad)
{
    GiveUser(*club, UserRole::Manager);
    user->ClearCurrentClubRecords();
    constexpr int kUsual = 43'900;
    const struct
    {
        int placesBehind, before, after;
    } seasons[] = {{7, 100'000, 0}, {2, 100'000, 80'000}, {2, 10'000, kUsual * 8 / 10}};
    for (const auto& [placesBehind, before, after] : seasons)
    {
        DateManager::SetDate(Date(2027, 6, 22));
        user->LastSeasonTargetRankDiff = -placesBehind;
        club->_leagueRank = 20 - club->_leagueRank; // of the new table, in which nobody has played
        accounts->UpdateSponsorship(kShirt, 4, 2027, before);
        Until(Date(2027, 7, 1));
        EXPECT_NEAR(accounts->GetSponsorshipRevenue(kShirt, false), after, after / 7) << before;
    }
}

TEST_F(Sponsors, NeverPayBeyondTheirDeal)
{
    GiveUser(*club, UserRole::Director);
    club->_facilitiesLevel = 30;
    DateManager::SetDate(Date(2026, 6, 23)); // a career's first day
    accounts->SetSponsorsForNewManager();
    EXPECT_EQ(std::ranges::count(accounts->_sponsorshipExpiryYears, 2026), 2);
    DateManager::SetDate(Date(2026, 10, 10));
    club->_fanbase = Club::maxFanbase;
    accounts->SetSponsorsForNewManager();
    EXPECT_FALSE(AchievementManager::IsCompleted(AchievementManager::Achievement::Sign10MillSponsorshipDeal))
        << "he has signed none of them";
    accounts->UpdateSponsorship(SponsorshipType::NamingRights, 29, 2027, 3'000'000);
    for (const auto& [day, lost] : {std::pair(Date(2027, 6, 29), 0), {Date(2027, 7, 1), 6}})
    {
        Until(day);
        EXPECT_EQ(std::ranges::count(accounts->_sponsorshipIds, -1), lost) << day.ToText();
    }

    accounts->GenerateNewSponsorshipOffers(SponsorshipType::GlobalSponsor, false);
    club->_facilitiesLevel = 0; // sold by an administrator
    Until(DateManager::gameDate.AddDays(1));
    EXPECT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(), 0) << "for a place that has closed";
    Until(Date(2029, 7, 1));
    EXPECT_EQ(accounts->GetSponsorshipRevenue(SponsorshipType::Max, true), 0);
}

TEST_F(Sponsors, PayForTheStadiumsNameInThirdsAndNoMore)
{
    constexpr int kWorth = 9'000'000;
    GiveUser(*club, UserRole::Director);
    DateManager::SetDate(Date(2026, 11, 1));
    accounts->UpdateSponsorship(SponsorshipType::NamingRights, 29, 2029, kWorth);
    int paid = kWorth / 3; // on signing
    for (const int year : {2027, 2028, 2029})
    {
        DateManager::SetDate(Date(year, 6, 7));
        accounts->_twSponsorshipIncome = 0;
        accounts->StartSeasonSponsorship();
        paid += accounts->_twSponsorshipIncome;
    }
    EXPECT_EQ(paid, kWorth);
}

TEST_F(Sponsors, FillTheBoardsDuringASeasonWithDifferentCompanies)
{
    GiveUser(*club, UserRole::Coach);
    accounts->SetSponsorsForNewManager();
    accounts->StartSeasonSponsorship();
    Until(Date(2027, 6, 1));
    std::set<int> companies{accounts->GetSponsor(kShirt)};
    int paid = 0;
    for (int board = 0; board < accounts->GetNumStadiumAdvertisingSlots(); ++board)
    {
        companies.insert(accounts->GetStadiumAdvertiser(board));
        paid += accounts->GetStadiumAdvertiserRevenue(board);
    }
    EXPECT_EQ(companies.size(), 5u);
    EXPECT_FALSE(companies.contains(-1));
    EXPECT_EQ(accounts->GetCurrentWeekPending(), paid);
    EXPECT_FALSE(companies.contains(SponsorshipManager::GetNextRandomSponsor(club, 29)));

    std::vector<int> everybody(SponsorshipManager::sponsors.size());
    std::iota(everybody.begin(), everybody.end(), 0);
    EXPECT_EQ(SponsorshipManager::GenerateRandomSponsor(everybody), -1);
    everybody[7] = 8;
    EXPECT_EQ(SponsorshipManager::GenerateRandomSponsor(everybody), 7);
}

TEST_F(Sponsors, WriteToADirectorWhoSellsTheBoardsHimself)
{
    GiveUser(*club, UserRole::Director);
    accounts->StartSeasonSponsorship();
    for (Date day(2026, 8, 1); !MailManager::GetMail(MailType::AdvertisingOffer); day = day.AddDays(1))
        Until(day);
    const Mail& letter = *MailManager::GetMail(MailType::AdvertisingOffer);
    EXPECT_EQ(letter._sender, SponsorshipManager::GetSponsorAgentName(letter._value1)) << "he speaks for his company";
}

TEST_F(Sponsors, HaveLeftTheBoardsWhenTheUserComesBackInALaterSeason)
{
    GiveUser(*club, UserRole::Director);
    accounts->UpdateStadiumAdvertiser(4, 1000);
    accounts->UpdatePremiumStadiumAdvertiser(PremiumAdvertisingType::DigitalPartner, 5, 1000);
    GiveUser(*rival, UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 8));
    accounts->CalculateBudgets(BudgetsFor::NewSeason);
    GiveUser(*club, UserRole::Director);
    EXPECT_EQ(accounts->GetStadiumAdvertisingSlotsAvailable(), accounts->GetNumStadiumAdvertisingSlots());
    EXPECT_EQ(accounts->GetStadiumAdvertiser(PremiumAdvertisingType::DigitalPartner), FinanceController::kNoSponsor);
}

TEST_F(Sponsors, CampaignsWinFansMonthByMonthOrForFourWeeks)
{
    using Campaign = FanbaseCampaignController::CampaignType;
    FanbaseCampaignController& campaigns = user->campaignController;
    club->_fanbase = 200'000;
    campaigns.StartCampaign(Campaign::SocialMedia);
    campaigns.MonthlyUpdate(club);
    campaigns.MonthlyUpdate(club);
    EXPECT_NEAR(club->_fanbase, 201'904, 2);
    campaigns.EndOfSeason(club);
    EXPECT_EQ(campaigns.GetWeeklyCosts(club), 0);

    campaigns.StartCampaign(Campaign::EmergingMarkets);
    std::vector<int> goodDays;
    for (int day = 1; day <= 60; ++day)
    {
        const int fans = club->_fanbase;
        campaigns.DailyUpdate(club);
        if (club->_fanbase > fans)
            goodDays.push_back(day);
    }
    EXPECT_EQ(goodDays, (std::vector{7, 14, 21, 28}));
    EXPECT_EQ(campaigns.emergingMarketsCampaignTotalFanbase, 0);

    constexpr int kNearlyFull = Club::maxFanbase - 10'000;
    club->_fanbase = kNearlyFull;
    campaigns.StartCampaign(Campaign::EmergingMarkets);
    for (int day = 1; day <= 28; ++day)
        campaigns.DailyUpdate(club);
    EXPECT_EQ(campaigns.emergingMarketsCampaignTotalFanbase, club->_fanbase - kNearlyFull) << "nobody else came";
}
