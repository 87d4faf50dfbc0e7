#include "competitions/overview/rounds.h"
#include "engine/text/terms.h"
#include "finance/construction_controller.h"
#include "finance/money_world.h"
#include "goals/board/building_target.h"
#include "squad/morale/trust_points.h"

#include <gmock/gmock.h>

namespace
{
using Target = TargetsController::TargetType;
using CupRun = TargetsController::CupTarget;
using testing::ElementsAre;
}

class BoardTargets : public MoneyWorld
{
protected:
    BoardTargets()
    {
        user->currentBadge = RUDUser::kBestBadge;
        accounts->_wageBudget = 100'000'000;
    }

    void Meet(int boardType, UserRole role)
    {
        club->_boardType = static_cast<std::int8_t>(boardType);
        GiveUser(*club, role);
        targets.SetupSeasonTargets();
    }

    void SetOnly(Target target, int value)
    {
        GiveUser(*club, UserRole::Director);
        targets.ClearTargets();
        targets.SetNewTarget(target, value);
    }

    /// The club's rating puts it in this place among the others, counted from 1.
    void RateAs(int place, const std::vector<Club*>& among)
    {
        int next = 0;
        for (Club* other : among)
            if (other != club)
                other->_clubRating = ++next < place ? 80 : 60;
    }

    TargetsController& targets = user->targets;
};

TEST_F(BoardTargets, EachBoardAsksForWhatItCaresAboutAndTheUserCanDecide)
{
    using enum Target;
    accounts->_lastYearsNet = -4'000'000;
    accounts->_balance = -4 * accounts->GetThreshold(); // very poor, whatever it was in June
    club->_staffRating = 60;
    RateAs(1, club->_currentLeague->_teams);

    Meet(1, UserRole::Director);
    EXPECT_THAT(targets.targets, ElementsAre(FinancialHealth, LeagueTarget, TransferFees, Profit, TransferProfit));
    EXPECT_THAT(targets.targetValues, ElementsAre(4, 10, 0, 2'000'000, 0));

    Meet(1, UserRole::Coach);
    EXPECT_THAT(targets.targets, ElementsAre(LeagueTarget, ImproveStaffRating, CupTarget, PromoteYouthPlayers, None));
    EXPECT_EQ(targets.targetValues[1], 65);

    user->currentBadge = 2;
    accounts->_wageBudget = 0;
    AddPlayer(1, club).SetWage(10'000);
    club->_staffRating = 70;
    Meet(3, UserRole::Manager);
    EXPECT_THAT(targets.targets, ElementsAre(LeagueTarget, WageBill, CupTarget, UpgradeBadge, TransferProfit));
    EXPECT_EQ(targets.targetValues[3], 3);

    SetMyClub(nullptr);
    targets.SetupSeasonTargets();
    EXPECT_TRUE(targets.AreTargetsSet()) << "without a club nothing is decided";
    Meet(0, UserRole::Manager);
    EXPECT_FALSE(targets.AreTargetsSet());
}

TEST_F(BoardTargets, TheBetterTheClubIsRatedTheFurtherItShouldGoInACup)
{
    GiveUser(*club, UserRole::Manager);
    std::vector<Club*> english;
    std::ranges::copy_if(data->Clubs, std::back_inserter(english),
                         [](Club* each) { return each->_countryID == Country::England; });
    for (const auto& [place, round] : {std::pair{4, CupRun::Final},
                                       {5, CupRun::SemiFinals},
                                       {32, CupRun::Last16},
                                       {50, CupRun::ThirdRound},
                                       {51, CupRun::FirstRound}})
    {
        RateAs(place, english);
        EXPECT_EQ(targets.GetDomesticCupTarget(), round) << place;
    }
    const CompetitionID cup = TargetsController::GetCupOfTarget(Target::CupTarget);
    for (const auto& [tier, round] : {std::pair(1, 6), {2, 6}, {3, 4}, {5, 3}})
    {
        club->_tier = static_cast<std::int8_t>(tier);
        EXPECT_EQ(TargetsController::GetCupTargetString(cup, CupRun::ThirdRound),
                  CompetitionManager::GetRoundName(cup, round))
            << "the division joins then";
    }
    club->_tier = 1;
    RateAs(27, english);
    EXPECT_EQ(targets.GetContinentalCupTarget(english, CompetitionID::EuropaLeague), CupRun::Last16);

    const std::vector<Club*> champions = ChampionsLeague::GetThisSeasonsQualifiers();
    club = champions.back();
    club->_clubRating = 70;
    RateAs(26, champions);
    Meet(5, UserRole::Coach);
    EXPECT_EQ(targets.GetTarget(0), Target::ChampsLeagueTarget);
    EXPECT_EQ(targets.targetValues[0], static_cast<int>(CupRun::Last16));
    RateAs(27, champions);
    Meet(5, UserRole::Coach);
    EXPECT_EQ(targets.GetTarget(0), Target::LeagueTarget);
}

TEST_F(BoardTargets, ACupTargetIsMetByBeingDrawnInItsRound)
{
    StartSeason(true);
    PlaySeason();
    std::string title, expectation, current;

    Club* const champion = CompetitionManager::GetCompetitionWinner(CompetitionID::EnglandCup1);
    club = champion;
    SetOnly(Target::CupTarget, static_cast<int>(CupRun::Final));
    EXPECT_TRUE(targets.HasHitTarget(0, title, expectation, current));
    EXPECT_EQ(current, engine::Terms::Get("RewardCupWin"));

    int finalists = 0, semiFinalists = 0;
    for (Club* each : data->Clubs)
        if (each->_countryID == Country::England)
        {
            club = each;
            SetOnly(Target::CupTarget, static_cast<int>(CupRun::Final));
            finalists += targets.HasHitDomesticCupTarget();
            SetOnly(Target::CupTarget, static_cast<int>(CupRun::SemiFinals));
            semiFinalists += targets.HasHitDomesticCupTarget();
            if (!FixtureManager::GetAllFixturesForClubInCompetition(each->_clubID, CompetitionID::EnglandCup1).empty())
            {
                EXPECT_NE(Rounds::IsKnockedOut(*each, CompetitionID::EnglandCup1), each == champion);
            }
        }
    EXPECT_EQ(finalists, 2);
    EXPECT_EQ(semiFinalists, 4);

    int slot = 0;
    Target kind{};
    EXPECT_FALSE(targets.HasHitInternationalCupTarget(kind, slot));
    EXPECT_EQ(slot, -1);
    club = CompetitionManager::GetCompetitionWinner(CompetitionID::EuropaLeague);
    SetOnly(Target::LeagueTarget, 1);
    targets.SetNewTarget(Target::EuropaLeagueTarget, static_cast<int>(CupRun::Final));
    EXPECT_TRUE(targets.HasHitInternationalCupTarget(kind, slot));
    EXPECT_EQ(slot, 1);
}

TEST_F(BoardTargets, WhoComesInWinterIsAskedForNoCupThatHisClubIsOutOf)
{
    const Date winter(2027, 2, 10);
    StartSeason(true);
    PlayUntil(winter);
    std::vector<std::pair<Club*, CompetitionID>> asked;
    for (Club* each : data->Clubs)
        if (each->_currentLeague)
        {
            club = each;
            Meet(5, UserRole::Coach);
            for (const Target kind : {Target::CupTarget, Target::ChampsLeagueTarget, Target::EuropaLeagueTarget,
                                      Target::CopaLibertadoresTarget})
                if (std::ranges::count(targets.targets, kind) > 0)
                    asked.emplace_back(each, TargetsController::GetCupOfTarget(kind));
        }
    PlaySeason();
    for (const auto& [each, cup] : asked)
        EXPECT_GE(std::ranges::max(FixtureManager::GetAllFixturesForClubInCompetition(each->_clubID, cup), {},
                                   &Fixture::GetMatchDate)
                      ->GetMatchDate(),
                  winter)
            << each->_clubName << ", " << CompetitionManager::GetCompetitionName(cup);
    EXPECT_GT(asked.size(), 100u);
}

TEST_F(BoardTargets, DeedsAreTickedOffAndFiguresAreJudgedAsTheyStand)
{
    SetOnly(Target::RecordSigning, 1);
    targets.OnSignPlayer(0);
    EXPECT_FALSE(targets.HasHitTarget(0));
    targets.OnSignPlayer(2);
    targets.OnSignPlayer(0);
    targets.OnSignPlayer(5);
    EXPECT_TRUE(targets.HasHitTarget(0));

    SetOnly(Target::RunCommunityCampaign, 1);
    user->campaignController.StartCampaign(FanbaseCampaignController::CampaignType::SocialMedia);
    EXPECT_FALSE(targets.HasHitTarget(0));
    user->campaignController.StartCampaign(FanbaseCampaignController::CampaignType::Community);
    EXPECT_TRUE(targets.HasHitTarget(0));

    SetOnly(Target::IncreaseGateReceipts, 10);
    accounts->_lastYearsGateReceipts = 1'000'000;
    accounts->_netGateIncome = 1'100'000;
    EXPECT_TRUE(targets.HasHitTarget(0));
    accounts->_netGateIncome = 1'099'999;
    EXPECT_FALSE(targets.HasHitTarget(0));

    SetOnly(Target::ImproveAcademyManager, 0);
    std::string title, expectation, current;
    EXPECT_FALSE(targets.HasHitTarget(0, title, expectation, current)) << "an empty seat meets nothing";
    EXPECT_EQ(current, engine::Terms::Get("StaffVacant"));

    user->currentBadge = 2;
    SetOnly(Target::UpgradeBadge, 3);
    EXPECT_FALSE(targets.HasHitTarget(0));
    EXPECT_THAT(targets.GetBoardTargetString(0),
                testing::HasSubstr(Staff::GetCoachingStringForLevel(RUDUser::GetBadgeRequiredForJob(club, false))))
        << "the review asks for more than the next course";
    user->userMessageData.daysRemainingUntilBadgeUpgrade = 20;
    EXPECT_TRUE(targets.HasHitTarget(0));

    user->hitTargetBonus = 999;
    EXPECT_EQ(targets.GetTargetReward(1), 0) << "a free slot";
    EXPECT_EQ(targets.GetRewardOfAll(), 601);
    while (targets.SetNewTarget(Target::Profit, 1))
    {
    }
    std::vector<int> rewards;
    for (int slot = -1; slot <= TargetsController::maxSlots; ++slot)
        rewards.push_back(targets.GetTargetReward(slot));
    EXPECT_THAT(rewards, ElementsAre(0, 601, 299, 99, 0, 0, 0));
    EXPECT_EQ(targets.GetRewardOfAll(), 999);
}

TEST_F(BoardTargets, ABuildingThatTakesTooLongHasToBeSpedUp)
{
    DateManager::SetDate(Date(2026, 8, 1));
    SetOnly(Target::DevelopTrainingGround, 5);
    const auto pace = [&] { return PaceOfTarget(*club, targets, 0); };
    club->_trainingLevel = 1;
    EXPECT_EQ(pace(), BuildingPace::InTime);
    club->_trainingLevel = 4;
    EXPECT_EQ(pace(), BuildingPace::InTimeIfSpedUp);
    ConstructionController::BeginNewConstructionJob(club, ConstructionType::trainingGround, 5, 0, false, 1);
    EXPECT_EQ(pace(), BuildingPace::InTimeIfSpedUp);
    ConstructionController::ExpediteConstruction(club->_clubID, ConstructionType::trainingGround);
    EXPECT_EQ(pace(), BuildingPace::InTime);
    const int days =
        ConstructionController::FindJob(club->_clubID, ConstructionType::trainingGround)->GetRemainingJobDuration();
    for (const int opening : {3, 4}) // the targets are judged on the evening of 2 June
    {
        DateManager::SetDate(Date(2027, 6, opening).AddDays(-days));
        EXPECT_EQ(pace(), opening == 3 ? BuildingPace::InTime : BuildingPace::TooLate);
    }
    club->_trainingLevel = 5;
    EXPECT_EQ(pace(), BuildingPace::InTime) << "it stands";
}

TEST_F(BoardTargets, WhatIsLateWarnsAndWhatCanStillBeMetDoesnt)
{
    using enum TargetsController::Outlook;
    club->_trainingLevel = 4;
    const struct
    {
        Target target;
        TargetsController::Outlook inAugust;
    } cases[] = {{Target::RecordSigning, Open},
                 {Target::DevelopTrainingGround, Behind},
                 {Target::LeagueTarget, Behind},
                 {Target::TransferFees, Lost}};
    for (const auto& test : cases)
    {
        SetOnly(test.target, 5);
        DateManager::SetDate(Date(2026, 8, 1));
        EXPECT_EQ(targets.GetOutlook(0), test.inAugust) << static_cast<int>(test.target);
        DateManager::SetDate(Date(2027, 6, 3)); // the season was paid for on the day before
        EXPECT_EQ(targets.GetOutlook(0), Lost) << static_cast<int>(test.target);
    }
}

TEST_F(BoardTargets, NoMoreIsHopedForOnceTheWindowHasShutAndTheLastGateIsCounted)
{
    using enum TargetsController::Outlook;
    const auto outlookOn = [&](Date day) {
        DateManager::SetDate(day);
        return targets.GetOutlook(0);
    };
    SetOnly(Target::RecordSigning, 5);
    EXPECT_EQ(outlookOn({2026, 10, 1}), Open);
    EXPECT_EQ(outlookOn({2027, 1, 31}), Open);
    EXPECT_EQ(outlookOn({2027, 2, 1}), Lost);

    SetOnly(Target::IncreaseGateReceipts, 10);
    EXPECT_EQ(outlookOn({2027, 2, 1}), Open);
    for (const auto& [thisWeeksGate, outlook] : {std::pair(50'000, Open), {0, Lost}})
    {
        accounts->_twGateIncome = thisWeeksGate;
        EXPECT_EQ(outlookOn({2027, 5, 20}), outlook) << "all has been played";
    }
}

TEST_F(BoardTargets, EveryKindHasItsWordsAndAnUnknownOneIsLoadedAsNone)
{
    const auto missing = engine::Terms::Missing();
    for (int kind = 0; kind < static_cast<int>(Target::Max); ++kind)
    {
        SetOnly(static_cast<Target>(kind), 3);
        std::string title, expectation, current;
        bool complete = false;
        ASSERT_TRUE(targets.GetTargetInfo(0, title, expectation, current, complete));
        for (const std::string& text : {title, expectation, targets.GetBoardTargetString(0)})
            EXPECT_TRUE(!text.empty() && text.find('{') == std::string::npos) << kind << ": " << text;
    }
    SetOnly(Target::LeagueTarget, 3);
    EXPECT_THAT(targets.GetBoardTargetString(0), testing::ContainsRegex(": (finish|win|avoid|reach)"));
    EXPECT_EQ(engine::Terms::Missing(), missing);

    targets.targets = {Target::Profit, Target::Max, static_cast<Target>(-7), static_cast<Target>(900), Target::None};
    targets.targetValues.fill(5);
    const auto loaded = engine::FromBytes<TargetsController>("targets", engine::ToBytes(targets));
    EXPECT_THAT(loaded.targets, ElementsAre(Target::Profit, Target::None, Target::None, Target::None, Target::None));
}

TEST_F(BoardTargets, NoSquadEarnsTrustThatTheBoardWantsStronger)
{
    RateAs(1, club->_currentLeague->_teams);
    for (const int rating : {1, 99})
    {
        SetOnly(Target::ImproveSquadRating, rating);
        const std::vector<TrustPoint> told = WhatBoardWeighs(*club);
        EXPECT_EQ(std::ranges::count(told, std::string_view("BoardSquadAgainstTarget"), &TrustPoint::name),
                  targets.HasHitTarget(0));
    }
}
